import { runInContext, type Script } from 'node:vm';
import { createClock } from './clock.ts';
import { START_TIME, withCurrentTime } from './date.ts';
import type { Device } from './device.ts';
import { createHermesContext } from './hermes.ts';
import { installAnimations } from './native/animations.ts';
import { expoModules } from './native/expoModules.ts';
import type { PushMessage } from './native/firebase.ts';
import { createHttpClient, type Emit } from './native/network.ts';
import { turboModules } from './native/turboModules.ts';
import { createViews, type Fiber, flatten, type View } from './native/views.ts';
import { createRandom } from './random.ts';
import { type Control, componentsAround, isCut, readScreen } from './screen.ts';
import { setServerTime } from './server.ts';

interface LaunchOptions {
  bundle: Script;
  device: Device;
  /** AsyncStorage, which the phone keeps from one launch to the next. */
  storage: Map<string, string>;
  cookie: string;
  onError: (error: unknown) => void;
  /** The push message that starts the app. Without one, push messaging is off. */
  push?: PushMessage;
}

/** Long enough for requests, transitions and the work that the app defers until it is idle. */
const SETTLE_MS = 1500;

type Navigator = Record<'push' | 'showModal', (route: string, params: object) => void>;

/** The app gives its navigator to every screen. */
function navigatorIn(roots: View[]): Navigator {
  for (const view of flatten(roots).reverse())
    for (let fiber: Fiber | null = view.fiber; fiber; fiber = fiber.return)
      if (fiber.memoizedProps?.navigator) return fiber.memoizedProps.navigator as Navigator;
  throw new Error('No screen is open');
}

/** Starts the bundle in a global scope of its own, with only the native side faked. */
export async function launch({ bundle, device, storage, cookie, onError, push }: LaunchOptions) {
  const context = createHermesContext();
  const clock = createClock(onError, (elapsed) => setServerTime(START_TIME + elapsed));
  const http = createHttpClient(clock, cookie);
  const views = await createViews(clock, device, (text, parent) =>
    onError(`The string "${text}" is outside <Text>, in ${componentsAround(parent).join(' < ')}`),
  );
  const fonts = new Map<string, string>();
  const callableModules = new Map<string, () => { emit: Emit }>();
  const emit: Emit = (event, payload) => callableModules.get('RCTDeviceEventEmitter')?.().emit(event, payload);

  Object.assign(context, clock.globals, views.globals, {
    Date: withCurrentTime(runInContext('Date', context), () => START_TIME + clock.now()),
    RN$Bridgeless: true,
    RN$registerCallableModule: callableModules.set.bind(callableModules),
    nativeLoggingHook() {},
    nativeModuleProxy: turboModules({ clock, device, measuring: views.measuring, storage, http, emit, onError, push }),
    expo: expoModules({ http, fonts, language: device.language }),
  });
  runInContext('Math', context).random = createRandom(0);
  installAnimations(context, clock);

  /** Runs the action on the phone's clock, which reports what it throws, and lets the app settle. */
  function act(action: () => void) {
    clock.after(0, action);
    return clock.advance(SETTLE_MS);
  }

  function moveKeyboard(change: 'Show' | 'Hide') {
    const { width, height, keyboardHeight } = device;
    const endCoordinates = { screenX: 0, screenY: height - keyboardHeight, width, height: keyboardHeight };
    return act(() => {
      for (const moment of ['Will', 'Did']) emit(`keyboard${moment}${change}`, { endCoordinates });
    });
  }

  await act(() => {
    bundle.runInContext(context);
    context.RN$AppRegistry.runApplication('main', { rootTag: 1, initialProps: {}, fabric: true });
  });
  return {
    device,
    views,
    fonts,
    readScreen: () => readScreen(views, device),
    press: ({ view, event, payload }: Control) => act(() => views.send(view, event, payload)),
    openLink: (url: string) => act(() => emit('url', { url })),
    openRoute: (method: keyof Navigator, route: string, params: object) =>
      act(() => navigatorIn(views.roots())[method](route, params)),
    openKeyboard: () => moveKeyboard('Show'),
    /** Whether the keyboard covers a text field that it opens for. */
    async isCoveredByKeyboard(field: View) {
      await moveKeyboard('Show');
      const height = device.height - device.keyboardHeight;
      const isCovered = isCut(field, views.frameOf(field), { ...device, height, bottom: 0 });
      await moveKeyboard('Hide');
      return isCovered;
    },
    tapPush: (message: PushMessage) => act(() => emit('rnfb_messaging_notification_opened', message)),
  };
}
export type Phone = Awaited<ReturnType<typeof launch>>;
