// The navigation state as plain data: tabs with their stacks, and the modals above them. Every function here returns
// the next state, or the same object if nothing changes.
import { shallowEqual } from '@/utils/shallowEqual';

/** A screen on a stack. */
export interface StackEntry {
  /** Unique, also when the same component is on a stack twice. */
  readonly key: string;
  readonly component: string;
  readonly route: { readonly name: string };
}

export interface Stack<P extends StackEntry = StackEntry> {
  readonly key: string;
  /** A tab's route name. */
  readonly name: string;
  readonly screens: readonly P[];
}

export interface Modal<P extends StackEntry = StackEntry> extends Stack<P> {
  readonly options: ModalOptions;
  /** Dismissed while another modal is above it. iOS can only dismiss the topmost one, so it waits. */
  readonly closing?: true;
}
export interface ModalOptions {
  /** Fills the screen instead of being a page sheet. */
  readonly isFull?: boolean;
  /** Can't be swiped down, or back if it is pushed. */
  readonly isFixed?: boolean;
}

export interface Layers<P extends StackEntry = StackEntry> {
  /** A layout without a tab bar has a single tab. */
  readonly tabs: readonly Stack<P>[];
  readonly tab: number;
  readonly modals: readonly Modal<P>[];
}

/** The current tab's stack and the modals' stacks, lowest first. */
const visibleStacks = <P extends StackEntry>({ tabs, tab, modals }: Layers<P>): readonly Stack<P>[] => [
  ...tabs.slice(tab, tab + 1),
  ...modals.filter(({ closing }) => !closing),
];
/** The screens from the current tab's first to the one in view. */
export const pathOf = <P extends StackEntry>(layers: Layers<P>): readonly P[] =>
  visibleStacks(layers).flatMap(({ screens }) => screens);
export const topOf = <P extends StackEntry>(layers: Layers<P>): P | undefined => pathOf(layers).at(-1);

type Edit<P extends StackEntry> = (screens: readonly P[]) => readonly P[];

/** Changes one stack. A modal without screens is removed; a tab keeps its first screen. */
function edit<P extends StackEntry>(layers: Layers<P>, stack: Stack<P> | undefined, change: Edit<P>): Layers<P> {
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

const stackOf = <P extends StackEntry>(layers: Layers<P>, key: string) =>
  [...layers.tabs, ...layers.modals].find(({ screens }) => screens.some((it) => it.key === key));

/** If the screen `from` has closed, this pushes onto the stack in view. */
export const push = <P extends StackEntry>(layers: Layers<P>, from: string, ...screens: P[]): Layers<P> =>
  edit(layers, stackOf(layers, from) ?? visibleStacks(layers).at(-1), (old) => [...old, ...screens]);

/** Closes that screen, and the modal with its last screen. One that another was pushed over stays, and so does that. */
export const pop = <P extends StackEntry>(layers: Layers<P>, key: string): Layers<P> => {
  const stack = stackOf(layers, key);
  const isLast = stack?.screens.length === 1 && layers.tabs.includes(stack);
  return isLast || stack?.screens.at(-1)?.key !== key ? layers : edit(layers, stack, (old) => old.slice(0, -1));
};

export const popToTop = <P extends StackEntry>(layers: Layers<P>, from: string): Layers<P> =>
  edit(layers, stackOf(layers, from), (old) => old.slice(0, 1));

/** Closes everything above that screen, modals too. */
export function popTo<P extends StackEntry>(layers: Layers<P>, key: string): Layers<P> {
  const stack = stackOf(layers, key);
  const above = stack ? visibleStacks(layers).slice(visibleStacks(layers).indexOf(stack) + 1) : [];
  const left = above.reduceRight((now, modal) => dismiss(now, modal.key), layers);
  return edit(left, stack, (old) => old.slice(0, old.findIndex((it) => it.key === key) + 1));
}

/** Shows a tab's first screen with `above` pushed onto it. The previous tab also returns to its first screen. */
export function showTab<P extends StackEntry>(layers: Layers<P>, name: string, above: readonly P[] = []): Layers<P> {
  const tab = layers.tabs.findIndex((it) => it.name === name);
  if (tab < 0) return layers;
  const tabs = layers.tabs.map((it, i) => {
    const screens = [...it.screens.slice(0, 1), ...(i === tab ? above : [])];
    return it.screens.length === 1 && screens.length === 1 ? it : { ...it, screens };
  });
  const isSame = tab === layers.tab && shallowEqual(tabs, layers.tabs);
  return isSame ? layers : { ...layers, tabs, tab };
}

export const showModal = <P extends StackEntry>(layers: Layers<P>, screen: P, options: ModalOptions): Layers<P> => ({
  ...layers,
  modals: [...layers.modals, { key: `modal ${screen.key}`, name: screen.component, screens: [screen], options }],
});

/** Closes the modal that has this key, or that holds a screen with this key. */
export function dismiss<P extends StackEntry>(layers: Layers<P>, key: string): Layers<P> {
  const at = layers.modals.findIndex((it) => it.key === key || it.screens.some((screen) => screen.key === key));
  if (at < 0) return layers;
  const modals = layers.modals.map((it, i): Modal<P> => (i === at ? { ...it, closing: true } : it));
  return { ...layers, modals: modals.slice(0, modals.findLastIndex(({ closing }) => !closing) + 1) };
}

/** Every screen that is open, in view or not. */
export const allScreens = <P extends StackEntry>({ tabs, modals }: Layers<P>): readonly P[] =>
  [...tabs, ...modals.filter(({ closing }) => !closing)].flatMap(({ screens }) => screens);

export const isInModal = <P extends StackEntry>({ modals }: Layers<P>, key: string) =>
  modals.some(({ screens }) => screens.some((it) => it.key === key));

/** The screens that can't be seen, even during a swipe back. */
export const coveredScreens = <P extends StackEntry>({ tabs, modals }: Layers<P>): readonly P[] =>
  [...tabs, ...modals].flatMap(({ screens }) => screens.slice(0, -2));
