import { runInContext, type Script } from 'node:vm';
import { createClock } from './clock.ts';
import { START_TIME, withCurrentTime } from './date.ts';
import { createHermesContext } from './hermes.ts';
import { installAnimations } from './native/animations.ts';
import { expoModules } from './native/expoModules.ts';
import type { PushMessage } from './native/firebase.ts';
import { createHttpClient, type Emit } from './native/network.ts';
import { turboModules } from './native/turboModules.ts';
import { createViews } from './native/views.ts';
import { createRandom } from './random.ts';
import { type Control, componentsAround, readScreen } from './screen.ts';
import { setServerTime } from './server.ts';

interface LaunchOptions {
  bundle: Script;
  /** AsyncStorage, which the phone keeps from one launch to the next. */
  storage: Map<string, string>;
  cookie: string;
  onError: (error: unknown) => void;
  /** The push message that starts the app. Without one, push messaging is off. */
  push?: PushMessage;
}

/** Long enough for requests, transitions and the work that the app defers until it is idle. */
const SETTLE_MS = 1500;

/** Starts the bundle in a global scope of its own, with only the native side faked. */
export async function launch({ bundle, storage, cookie, onError, push }: LaunchOptions) {
  const context = createHermesContext();
  const clock = createClock(onError, (elapsed) => setServerTime(START_TIME + elapsed));
  const http = createHttpClient(clock, cookie);
  const views = createViews(clock, (text, parent) =>
    onError(`The string "${text}" is outside <Text>, in ${componentsAround(parent).join(' < ')}`),
  );
  const callableModules = new Map<string, () => { emit: Emit }>();
  const emit: Emit = (event, payload) => callableModules.get('RCTDeviceEventEmitter')?.().emit(event, payload);

  Object.assign(context, clock.globals, views.globals, {
    Date: withCurrentTime(runInContext('Date', context), () => START_TIME + clock.now()),
    RN$Bridgeless: true,
    RN$registerCallableModule: callableModules.set.bind(callableModules),
    nativeLoggingHook() {},
    nativeModuleProxy: turboModules({ clock, storage, http, emit, onError, push }),
    expo: expoModules(http),
  });
  runInContext('Math', context).random = createRandom(0);
  installAnimations(context, clock);

  /** Runs the action on the phone's clock, which reports what it throws, and lets the app settle. */
  function act(action: () => void) {
    clock.after(0, action);
    return clock.advance(SETTLE_MS);
  }

  await act(() => {
    bundle.runInContext(context);
    context.RN$AppRegistry.runApplication('main', { rootTag: 1, initialProps: {}, fabric: true });
  });
  return {
    readScreen: () => readScreen(views.roots()),
    press: ({ view, event, payload }: Control) => act(() => views.send(view, event, payload)),
    openLink: (url: string) => act(() => emit('url', { url })),
    tapPush: (message: PushMessage) => act(() => emit('rnfb_messaging_notification_opened', message)),
  };
}
export type Phone = Awaited<ReturnType<typeof launch>>;
