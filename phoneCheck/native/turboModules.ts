// React Native's own native modules, and those of the packages that are built like them.
import type { Clock } from '../clock.ts';
import { type Device, PIXELS_PER_POINT, safeArea } from '../device.ts';
import { moduleRegistry } from './fallback.ts';
import { firebaseModules, type PushMessage } from './firebase.ts';
import { type Emit, type HttpClient, networkingModule, webSocketModule } from './network.ts';
import type { Views } from './views.ts';

/** Modules that only development builds have, and older names of modules that are faked under their current one. */
const ABSENT = /^Dev(Settings|Menu|Loading)|LogBox|FeatureFlags|ObserverCxx|^Expo|^EX|Unimodule|LocalStorage|AsyncSQL/;

interface Options {
  clock: Clock;
  device: Device;
  /**
   * The measuring functions of the same views that the renderer fills, so `NativeDOMCxx` and
   * Fabric give the same sizes.
   */
  measuring: Views['measuring'];
  storage: Map<string, string>;
  http: HttpClient;
  emit: Emit;
  onError: (error: unknown) => void;
  /**
   * Only with a message do the Firebase modules join the fakes.
   */
  push?: PushMessage;
}

interface Exception {
  message: string;
  extraData?: { rawStack?: string };
}

export function turboModules({ clock, device, measuring, storage, http, emit, onError, push }: Options) {
  const { width, height, fontScale } = device;
  // One object serves as both the window and the screen, so the app sees no difference between
  // their sizes.
  const window = { width, height, scale: PIXELS_PER_POINT, fontScale };
  // The app never starts from a link here. A link arrives later, as the `url` event that
  // `openLink` in phone.ts emits.
  const linking = { getInitialURL: async () => null };
  // Opening a picker resolves at once as dismissed, so the app's code for a chosen date doesn't
  // run through it.
  const datePicker = { open: async () => ({ action: 'dismissedAction' }) };
  const fakes = {
    // Errors that a boundary caught arrive here too. A `console.error` is ignored: a fake may be its only cause.
    ExceptionsManager: {
      reportException({ message, extraData }: Exception) {
        // Wrapped as an object with a `stack`, which is the field that `fail` in report.ts looks
        // at first. Without a raw stack the message takes its place.
        if (!message.startsWith('console.error')) onError({ stack: extraData?.rawStack ?? message });
      },
    },
    PlatformConstants: constants({
      reactNativeVersion: { major: 0, minor: 0, patch: 0 },
      Version: 35,
      osVersion: '26.0',
      interfaceIdiom: 'phone',
    }),
    DeviceInfo: constants({ Dimensions: { window, screen: window }, isEdgeToEdge: true }),
    SourceCode: constants({ scriptURL: 'file:///main.jsbundle' }),
    AppState: constants({ initialAppState: 'active' }),
    BlobModule: constants({ BLOB_URI_SCHEME: 'blob' }),
    RNCSafeAreaContext: constants({ initialWindowMetrics: safeArea(device) }),
    Appearance: { getColorScheme: () => 'light' },
    LinkingManager: linking,
    IntentAndroid: linking,
    RNCDatePicker: datePicker,
    RNCTimePicker: datePicker,
    RNViewShot: { captureRef: async () => 'file:///cache/shot.png' },
    NativeMicrotasksCxx: { queueMicrotask: (task: () => void) => void Promise.resolve().then(task).catch(onError) },
    NativeIdleCallbacksCxx: {
      // The time remaining never falls, so a task that works until its time is up does all its
      // work in one call.
      requestIdleCallback: (task: (deadline: object) => void) =>
        clock.after(0, () => task({ timeRemaining: () => 50 })),
    },
    NativePerformanceCxx: { now: clock.now, timeOrigin: () => 0, getSupportedPerformanceEntryTypes: () => [] },
    NativeDOMCxx: { ...measuring, getParentNode: () => null, getChildNodes: () => [], getOffset: () => [null, 0, 0] },
    RNCAsyncStorage: asyncStorage(storage),
    Networking: networkingModule(http, emit),
    WebSocketModule: webSocketModule(clock, emit),
    ...(push && firebaseModules(push)),
  };
  return moduleRegistry(fakes, constants({}), ABSENT);
}

/**
 * The values can be read from the module itself or through `getConstants`. Being a `const`, this
 * is ready only once the file has loaded, which is early enough because `turboModules` is called
 * later.
 */
const constants = (values: object) => ({ ...values, getConstants: () => values });

/**
 * Works directly on the caller's map, so what one launch writes is there for the next launch that
 * gets the same map. The callbacks run before the methods return.
 */
const asyncStorage = (storage: Map<string, string>) => ({
  // Answers in the order of the keys, with null for a missing one: asked for "theme" and "x" when
  // only "theme" is stored, it gives the theme's pair and ["x", null].
  multiGet: (keys: string[], done: (error: null, entries: unknown[]) => void) =>
    done(
      null,
      keys.map((key) => [key, storage.get(key) ?? null]),
    ),
  multiSet(entries: [string, string][], done: () => void) {
    for (const [key, value] of entries) storage.set(key, value);
    done();
  },
  // A key that isn't stored is passed over, and `done` is called all the same.
  multiRemove(keys: string[], done: () => void) {
    for (const key of keys) storage.delete(key);
    done();
  },
});
