/** The demo is laid out around today, so a run on the real date would press other buttons every day. A Wednesday. */
export const START_TIME = Date.parse('2027-03-17T12:00:00+09:00');
export const TIME_ZONE = 'Asia/Tokyo';

/** A `Date` class for which the current time is `now()`. */
export const withCurrentTime = (RealDate: DateConstructor, now: () => number): DateConstructor =>
  new Proxy(RealDate, {
    construct: (target, args, newTarget) => Reflect.construct(target, args.length ? args : [now()], newTarget),
    get: (target, name) => (name === 'now' ? now : Reflect.get(target, name)),
  });
