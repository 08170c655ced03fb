import { type Context, createContext, runInContext } from 'node:vm';

/** What Node has and Hermes lacks; biome.json forbids most of it in `src`. Review both with each new React Native. */
const MISSING = [
  'Array.prototype.toSorted',
  'Array.fromAsync',
  'ArrayBuffer.prototype.transfer',
  'Intl.DisplayNames',
  'Intl.DurationFormat',
  'Intl.ListFormat',
  'Intl.Locale',
  'Intl.PluralRules',
  'Intl.RelativeTimeFormat',
  'Intl.Segmenter',
  'Map.prototype.getOrInsert',
  'Map.prototype.getOrInsertComputed',
  'RegExp.escape',
  'Temporal',
  'Uint8Array.fromBase64',
  'WebAssembly',
  'console', // React Native brings its own
];

/** A global scope with the built-ins that a phone has. */
export function createHermesContext(): Context {
  const context = createContext({ TextEncoder, TextDecoder, atob, btoa, HermesInternal: { hasPromise: () => true } });
  for (const path of MISSING) runInContext(`delete globalThis.${path}`, context);
  return context;
}
