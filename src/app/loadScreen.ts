import { NetworkError } from '@/api/errors';
import { appConstants } from '@/config/appConstants';
import type { Screen } from '@/navigation/screen';
import type { ComponentName } from '@/navigation/screenParams';
import { screens as feed } from '@/screens/feed';
import { waitAtMost } from '@/utils/waitAtMost';
import { Root } from './Root';

/** What the app may start with. The table of all others names hundreds of files, so it loads after the first of these. */
export const firstScreens = {
  /** A part of the app's first script: each start draws it first, and its few lines would take a round trip. */
  Root: async () => Root,
  Login: () => import('@/screens/account/Login').then((m) => m.Login),
  ...feed,
};

/** The navigator has checked each screen's parameters, so the host can treat all screens alike. */
type Rows = Record<ComponentName, () => Promise<Screen>>;

async function rowOf(component: ComponentName) {
  const rows = component in firstScreens ? firstScreens : (await import('./screens')).screens;
  return (rows as unknown as Rows)[component];
}

const loaded = new Map<string, Screen>();

/** The screen, if its code has been loaded: it can then render without a spinner first. */
export const loadedScreen = (component: ComponentName) => loaded.get(component);

async function load(component: ComponentName) {
  const row = await rowOf(component);
  const screen = await row();
  loaded.set(component, screen);
  return screen;
}

/** Loads a screen's code, which a browser fetches. A failure is not cached, so the next call tries again. */
export async function loadScreen(component: ComponentName): Promise<Screen> {
  const loading = load(component);
  if (!(await waitAtMost(loading, appConstants.TIMEOUT))) throw new NetworkError();
  return loading;
}

/** Preloads a screen's code. A failure is ignored: opening the screen tries again. */
export const preloadScreen = (component: ComponentName) => loadScreen(component).catch(() => {});

/** Milliseconds between two screens, for whatever the user waits for. */
const PAUSE_MS = 200;

/** Preloads the code of all screens, one after the other. */
export async function preloadAllScreens() {
  const table = await import('./screens').catch(() => undefined);
  // While there is no connection, it waits longer and longer for one.
  for (const component of Object.keys(table?.screens ?? {}) as ComponentName[])
    for (let pause = PAUSE_MS; !loaded.has(component); pause *= 2) {
      await new Promise((resolve) => setTimeout(resolve, pause));
      await preloadScreen(component);
    }
}
