import { appConstants } from '@/config/appConstants';

/** Resolves with true once `promise` has settled, or with false after `ms`. It never rejects. */
export const waitAtMost = (promise: Promise<unknown>, ms: number) =>
  new Promise<boolean>((resolve) => {
    const timer = setTimeout(resolve, ms, false);
    const settle = () => {
      clearTimeout(timer);
      resolve(true);
    };
    promise.then(settle, settle);
  });

/** For a look at what is stored, for which somebody or something waits: undefined if it takes long or fails. */
export const inTime = async <Data>(reading: Promise<Data>) =>
  (await waitAtMost(reading, appConstants.LOOK_UP_TIMEOUT)) ? reading.catch(() => undefined) : undefined;
