// Fabric, the native side of the renderer: it keeps the tree of views and sends their events.
import type { Clock } from '../clock.ts';
import { withFallback } from './fallback.ts';

type Props = Record<string, unknown>;

/** The fields of a React fiber that are read here. */
export interface Fiber {
  type: unknown;
  return: Fiber | null;
  stateNode: { canonical?: { currentProps: Props } };
}

export interface View {
  tag: number;
  type: string;
  props: Props;
  children: View[];
  fiber: Fiber;
}

/** The props as React has them. Unlike `view.props`, they include handlers and what the native view doesn't know. */
export const elementProps = (view: View): Props => view.fiber.stateNode.canonical?.currentProps ?? {};

/** Nothing is laid out: every view but a list's row is as large as the window. */
export const FRAME = { x: 0, y: 0, width: 390, height: 844 };
export const SAFE_AREA = { frame: FRAME, insets: { top: 47, bottom: 34, left: 0, right: 0 } };

/** FlashList draws only as many rows as fit. It gives each row's view an `index`. */
const heightOf = (view: View) => (elementProps(view).index === undefined ? FRAME.height : 100);

type Measured = (...numbers: number[]) => void;
export const measuring = {
  measure: (_: View, done: Measured) => done(0, 0, FRAME.width, FRAME.height, 0, 0),
  measureInWindow: (_: View, done: Measured) => done(0, 0, FRAME.width, FRAME.height),
  measureLayout: (view: View, _in: View, _failed: unknown, done: Measured) => done(0, 0, FRAME.width, heightOf(view)),
  getBoundingClientRect: () => [0, 0, FRAME.width, FRAME.height],
};

export const flatten = (views: View[]): View[] => views.flatMap((view) => [view, ...flatten(view.children)]);

export function createViews(clock: Clock, onBareString: (text: string, parent?: View) => void) {
  let roots: View[] = [];
  let dispatch = (_fiber: Fiber, _event: string, _payload: object) => {};
  const mounted = new Set<number>();

  const send = (view: View, event: string, payload = {}) =>
    dispatch(view.fiber, event, { target: view.tag, ...payload });

  /** Lists draw their rows, and the safe area its children, only after a layout event. */
  function mount(view: View) {
    mounted.add(view.tag);
    if (view.type === 'RNCSafeAreaProvider') clock.after(0, () => send(view, 'topInsetsChange', SAFE_AREA));
    const layOut = () => send(view, 'topLayout', { layout: { ...FRAME, height: heightOf(view) } });
    // A view that has been removed meanwhile has lost its node, and gets no event.
    if (view.props.onLayout) clock.after(0, () => view.fiber.stateNode && layOut());
  }

  function commit(views: View[], parent?: View) {
    for (const view of views) {
      if (view.type === 'RCTRawText' && !parent?.type.endsWith('Text')) onBareString(String(view.props.text), parent);
      if (!mounted.has(view.tag)) mount(view);
      commit(view.children, view);
    }
  }

  const clone = (view: View, children: View[], props?: Props) => ({
    ...view,
    children,
    props: { ...view.props, ...props },
  });
  const nativeFabricUIManager = withFallback({
    ...measuring,
    createNode: (tag: number, type: string, _root: number, props: Props | null, fiber: Fiber): View => ({
      tag,
      type,
      props: props ?? {},
      children: [],
      fiber,
    }),
    cloneNodeWithNewProps: (view: View, props: Props) => clone(view, view.children, props),
    cloneNodeWithNewChildren: (view: View) => clone(view, []),
    cloneNodeWithNewChildrenAndProps: (view: View, props: Props) => clone(view, [], props),
    appendChild: (parent: View, child: View) => parent.children.push(child),
    createChildSet: () => [],
    appendChildToSet: (set: View[], child: View) => set.push(child),
    completeRoot(_root: number, set: View[]) {
      roots = set;
      commit(roots);
    },
    registerEventHandler(handler: typeof dispatch) {
      dispatch = handler;
    },
    unstable_getCurrentEventPriority: () => undefined,
  });

  return {
    roots: () => roots,
    send,
    globals: {
      nativeFabricUIManager,
      __nativeComponentRegistry__hasComponent: () => true,
      RN$LegacyInterop_UIManager_getConstants: () => ({
        ViewManagerNames: [],
        genericBubblingEventTypes: {},
        genericDirectEventTypes: {},
      }),
    },
  };
}
