// Native modules and methods without a fake answer harmlessly, so that most new packages need none.

/** Reads as an empty list, a record without fields, a granted permission and a dialog that was cancelled. */
export const answerHarmlessly = async () => Object.assign([], { granted: true, status: 'granted', canceled: true });

/** Names that JavaScript and React probe any object for, and private fields. */
const PROBED = /^(then|toJSON|\$\$typeof|_.*)$/;

/** Gives an object every member it lacks: a class for a name with a capital, else a method. */
export function withFallback<Fake extends object>(fake: Fake): Fake {
  return new Proxy(fake, {
    get(target, name, receiver) {
      if (name in target || typeof name !== 'string' || PROBED.test(name)) return Reflect.get(target, name, receiver);
      return /^[A-Z]/.test(name) ? nativeClass() : answerHarmlessly;
    },
  });
}

/** An emitter that never emits. */
export const silentEmitter = { addListener: () => ({ remove() {} }) };

/** Packages extend these, so the fallback is at the end of the prototype chain. */
export function nativeClass() {
  class NativeObject {}
  Object.setPrototypeOf(NativeObject.prototype, withFallback(silentEmitter));
  return withFallback(NativeObject);
}

/** Returns a module for any name that isn't `absent`: the `common` members, then its fake, then the fallback. */
export function moduleRegistry(fakes: Record<string, object>, common: object, absent: RegExp) {
  const modules = new Map<string, object>();
  return new Proxy(fakes, {
    get(_, name) {
      if (typeof name !== 'string' || absent.test(name)) return undefined;
      if (!modules.has(name)) modules.set(name, withFallback({ ...common, ...fakes[name] }));
      return modules.get(name);
    },
  });
}
