// What the app shows, as plain data: tabs with their stacks, and the modals above them. Every function here gives the
// next state, or the same one where there is nothing to do.
import { shallowEqual } from '@/utils/shallowEqual';

/** A place on a stack. */
export interface Place {
  /** Its own, however often the same component stands on a stack. */
  readonly key: string;
  readonly component: string;
  readonly route: { readonly name: string };
}

export interface Stack<P extends Place = Place> {
  readonly key: string;
  /** A tab's route name. */
  readonly name: string;
  readonly screens: readonly P[];
}

export interface Modal<P extends Place = Place> extends Stack<P> {
  readonly look: ModalLook;
  /** Dismissed while another stands on it: iPhones can take away the topmost alone. */
  readonly closing?: true;
}
export interface ModalLook {
  readonly isFull?: boolean;
  readonly isFixed?: boolean;
}

export interface Layers<P extends Place = Place> {
  /** One where there is no tab bar. */
  readonly tabs: readonly Stack<P>[];
  readonly tab: number;
  readonly modals: readonly Modal<P>[];
}

/** The stacks in view, the lowest first. */
export const shownStacks = <P extends Place>({ tabs, tab, modals }: Layers<P>): readonly Stack<P>[] => [
  ...tabs.slice(tab, tab + 1),
  ...modals.filter(({ closing }) => !closing),
];
/** The way that the user has come: from the tab's first screen to the one in view. */
export const pathOf = <P extends Place>(layers: Layers<P>): readonly P[] =>
  shownStacks(layers).flatMap(({ screens }) => screens);
export const topOf = <P extends Place>(layers: Layers<P>): P | undefined => pathOf(layers).at(-1);

type Edit<P extends Place> = (screens: readonly P[]) => readonly P[];

/** Changes one stack; a modal without screens goes, a tab keeps its first. */
function edit<P extends Place>(layers: Layers<P>, stack: Stack<P> | undefined, change: Edit<P>): Layers<P> {
  if (!stack) return layers;
  const screens = change(stack.screens);
  if (shallowEqual(screens, stack.screens)) return layers;
  if (layers.modals.includes(stack as Modal<P>)) {
    if (!screens.length) return dismiss(layers, stack.key);
    return { ...layers, modals: layers.modals.map((it) => (it === stack ? { ...it, screens } : it)) };
  }
  const kept = screens.length ? screens : stack.screens.slice(0, 1);
  return { ...layers, tabs: layers.tabs.map((it) => (it === stack ? { ...it, screens: kept } : it)) };
}

const stackOf = <P extends Place>(layers: Layers<P>, key: string) =>
  [...layers.tabs, ...layers.modals].find(({ screens }) => screens.some((it) => it.key === key));

/** From a screen that has gone itself, onto the stack in view. */
export const push = <P extends Place>(layers: Layers<P>, from: string, ...screens: P[]): Layers<P> =>
  edit(layers, stackOf(layers, from) ?? shownStacks(layers).at(-1), (old) => [...old, ...screens]);

/** Takes the top from the screen's stack; a modal's last screen takes the modal with it. */
export const pop = <P extends Place>(layers: Layers<P>, from: string): Layers<P> => {
  const stack = stackOf(layers, from);
  const isLast = stack?.screens.length === 1 && layers.tabs.includes(stack);
  return isLast ? layers : edit(layers, stack, (old) => old.slice(0, -1));
};

export const popToTop = <P extends Place>(layers: Layers<P>, from: string): Layers<P> =>
  edit(layers, stackOf(layers, from), (old) => old.slice(0, 1));

/** Back to that screen: what stands above it goes, modals too. */
export function popTo<P extends Place>(layers: Layers<P>, key: string): Layers<P> {
  const stack = stackOf(layers, key);
  const above = stack ? shownStacks(layers).slice(shownStacks(layers).indexOf(stack) + 1) : [];
  const left = above.reduceRight((now, modal) => dismiss(now, modal.key), layers);
  return edit(left, stack, (old) => old.slice(0, old.findIndex((it) => it.key === key) + 1));
}

/** Shows a tab at its first screen, with `above` on it; the tab that is left goes back to its first screen too. */
export function showTab<P extends Place>(layers: Layers<P>, name: string, above: readonly P[] = []): Layers<P> {
  const tab = layers.tabs.findIndex((it) => it.name === name);
  if (tab < 0) return layers;
  const tabs = layers.tabs.map((it, i) => {
    const screens = [...it.screens.slice(0, 1), ...(i === tab ? above : [])];
    return it.screens.length === 1 && screens.length === 1 ? it : { ...it, screens };
  });
  const isSame = tab === layers.tab && shallowEqual(tabs, layers.tabs);
  return isSame ? layers : { ...layers, tabs, tab };
}

export const showModal = <P extends Place>(layers: Layers<P>, screen: P, look: ModalLook): Layers<P> => ({
  ...layers,
  modals: [...layers.modals, { key: `modal ${screen.key}`, name: screen.component, screens: [screen], look }],
});

/** Takes away the modal of that key, or the one that holds a screen of that key. */
export function dismiss<P extends Place>(layers: Layers<P>, key: string): Layers<P> {
  const at = layers.modals.findIndex((it) => it.key === key || it.screens.some((screen) => screen.key === key));
  if (at < 0) return layers;
  const modals = layers.modals.map((it, i): Modal<P> => (i === at ? { ...it, closing: true } : it));
  return { ...layers, modals: modals.slice(0, modals.findLastIndex(({ closing }) => !closing) + 1) };
}

/** Every screen that is open, in view or not. */
export const allScreens = <P extends Place>({ tabs, modals }: Layers<P>): readonly P[] =>
  [...tabs, ...modals.filter(({ closing }) => !closing)].flatMap(({ screens }) => screens);

export const isInModal = <P extends Place>({ modals }: Layers<P>, key: string) =>
  modals.some(({ screens }) => screens.some((it) => it.key === key));

/** Screens deep under others: nobody sees them, not even while the finger swipes back. */
export const covered = <P extends Place>({ tabs, modals }: Layers<P>): readonly P[] =>
  [...tabs, ...modals].flatMap(({ screens }) => screens.slice(0, -2));
