// Fabric, the native side of the renderer: it keeps the tree of views and sends their events.
import type { Clock } from '../clock.ts';
import { type Device, safeArea } from '../device.ts';
import { withFallback } from './fallback.ts';
import { createLayout, type Frame, NO_FRAME } from './layout.ts';

export type Props = Record<string, unknown>;

/** The fields of a React fiber that are read here. */
export interface Fiber {
  type: unknown;
  return: Fiber | null;
  memoizedProps: Props | null;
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

interface Point {
  x: number;
  y: number;
}
type Measured = (...numbers: number[]) => void;

export const flatten = (views: View[]): View[] => views.flatMap((view) => [view, ...flatten(view.children)]);

export async function createViews(clock: Clock, device: Device, onBareString: (text: string, parent?: View) => void) {
  const layOut = await createLayout(device);
  let roots: View[] = [];
  let frames = new Map<number, Frame>();
  let dispatch = (_fiber: Fiber, _event: string, _payload: object) => {};
  /** By tag, the layouts that JavaScript has been told of. */
  const toldLayouts = new Map<number, string>();

  /** By tag, where the app has scrolled to. */
  const offsets = new Map<number, Point>();

  const frameOf = ({ tag }: View) => frames.get(tag) ?? NO_FRAME;
  /** How far a scroll view has been scrolled. */
  function offsetOf(scroller: View): Point {
    const wanted = offsets.get(scroller.tag) ?? (scroller.props.contentOffset as Point | undefined);
    const content = scroller.children.at(-1); // the first may be the spinner that a pull shows
    if (!wanted || !content) return { x: 0, y: 0 };
    const [page, whole] = [frameOf(scroller), frameOf(content)];
    const inRange = (offset: number, room: number) => Math.max(0, Math.min(offset, room));
    return { x: inRange(wanted.x, whole.width - page.width), y: inRange(wanted.y, whole.height - page.height) };
  }
  const measuring = {
    measure(view: View, done: Measured) {
      const { x, y, width, height, pageX, pageY } = frameOf(view);
      done(x, y, width, height, pageX, pageY);
    },
    measureInWindow(view: View, done: Measured) {
      const { width, height, pageX, pageY } = frameOf(view);
      done(pageX, pageY, width, height);
    },
    measureLayout(view: View, from: View, _failed: unknown, done: Measured) {
      const { width, height, pageX, pageY } = frameOf(view);
      done(pageX - frameOf(from).pageX, pageY - frameOf(from).pageY, width, height);
    },
    getBoundingClientRect(view: View) {
      const { width, height, pageX, pageY } = frameOf(view);
      return [pageX, pageY, width, height];
    },
  };

  const send = (view: View, event: string, payload = {}) =>
    dispatch(view.fiber, event, { target: view.tag, ...payload });

  /** Lists draw their rows, and the safe area its children, only after a layout event. */
  function tellLayout(view: View) {
    const { x, y, width, height, pageTop } = frameOf(view);
    const key = [x, y, width, height].join();
    if (toldLayouts.get(view.tag) === key) return;
    toldLayouts.set(view.tag, key);
    // A view that has been removed meanwhile has lost its node, and gets no event.
    const sendSoon = (event: string, payload: object) =>
      clock.after(0, () => view.fiber.stateNode && send(view, event, payload));
    if (view.type === 'RNCSafeAreaProvider') sendSoon('topInsetsChange', safeArea(device, pageTop));
    if (view.props.onLayout) sendSoon('topLayout', { layout: { x, y, width, height } });
  }

  function commit(views: View[], parent?: View) {
    for (const view of views) {
      if (view.type === 'RCTRawText' && !parent?.type.endsWith('Text')) onBareString(String(view.props.text), parent);
      tellLayout(view);
      commit(view.children, view);
    }
  }

  const clone = (view: View, children: View[], props?: Props) => ({
    ...view,
    children,
    props: props ? { ...view.props, ...props } : view.props,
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
      frames = layOut(roots);
      commit(roots);
    },
    dispatchCommand({ tag }: View, command: string, [x, y]: number[]) {
      if (command === 'scrollTo') offsets.set(tag, { x: x!, y: y! });
    },
    registerEventHandler(handler: typeof dispatch) {
      dispatch = handler;
    },
    unstable_getCurrentEventPriority: () => undefined,
  });

  return {
    roots: () => roots,
    frameOf,
    offsetOf,
    measuring,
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
export type Views = Awaited<ReturnType<typeof createViews>>;
