// Reads the tree of native views as a screen reader would: only what is on top.
import type { Device } from './device.ts';
import { type Frame, isText } from './native/layout.ts';
import { elementProps, flatten, type View, type Views } from './native/views.ts';

/** A button, a switch or a text field. */
export interface Control {
  view: View;
  /** The native event that operates it. */
  event: string;
  payload?: object;
  label: string;
  /** The same for all rows of a list. */
  kind: string;
}

export interface Screen {
  title: string;
  texts: string[];
  controls: Control[];
  /** What the screen's edge or a system bar cuts, and where it is in the code. */
  cutTexts: string[];
}

export const DIALOG = /ModalHostView|FullWindowOverlay/;
/** Valid as a name, a comment and a number. */
const TYPED_TEXT = '12';

export function readScreen({ roots, frameOf }: Views, device: Device): Screen {
  const views = visibleViews(roots());
  const heading = views.find(({ props }) => props.role === 'heading' || props.accessibilityRole === 'header');
  // A toast is in an overlay too, but has nothing to press and covers nothing.
  const dialog = views.findLast((view) => DIALOG.test(view.type) && visibleViews([view]).flatMap(controlOf).length);
  return {
    title: (heading && textIn(heading)) || '(untitled)',
    texts: textsOf(views),
    controls: (dialog ? visibleViews([dialog]) : views).flatMap(controlOf),
    cutTexts: views
      .filter((view) => isText(view) && textIn(view) && frameOf(view).width && isCut(view, frameOf(view), device))
      .map(describe),
  };
}

/** Whether a view sticks out of the window or lies behind the system's bars, and no scrolling helps. */
export function isCut(view: View, { width, height, pageX, pageY, pageTop }: Frame, device: Device): boolean {
  const top = pageTop + pageY;
  let isBeside = pageX < -1 || pageX + width > device.width + 1;
  let isAboveOrBelow = top < device.top - 1 || top + height > device.height - device.bottom + 1;
  for (let fiber = view.fiber.return; fiber; fiber = fiber.return) {
    if (typeof fiber.type !== 'string' || !fiber.type.includes('ScrollView')) continue;
    isAboveOrBelow = false;
    if (fiber.memoizedProps?.horizontal) isBeside = false;
  }
  return isBeside || isAboveOrBelow;
}

/** Leaves out inactive tabs, all but the last screen of a stack, and the closed side drawer or what the open one covers. */
const visibleViews = (views: View[]): View[] =>
  views
    .filter(({ props }) => props.display !== 'none' && props.activityState !== 0)
    .flatMap((view) => [view, ...visibleViews(visibleChildren(view))]);

export function visibleChildren({ type, children }: View): View[] {
  if (type === 'RNSScreenStack') return children.slice(-1);
  // A worklet moves the drawer, so it stays in place here. Only its backdrop is told whether it is open.
  const [content, drawer] = children;
  const [screens, backdrop] = content?.children ?? [];
  const isOpen = backdrop && elementProps(backdrop).open;
  if (!drawer || !screens || !backdrop || typeof isOpen !== 'boolean') return children;
  return isOpen ? [backdrop, drawer] : [screens];
}

function controlOf(view: View): Control | [] {
  const { type, props } = view;
  const { onClick, onRequestClose, onAccessibilityEscape } = elementProps(view);
  const label = () => String(props.accessibilityLabel ?? props.placeholder ?? textIn(view)).slice(0, 40);
  const control = (event: string, label: string, payload?: object) => ({
    view,
    event,
    payload,
    label,
    kind: componentsAround(view).join(),
  });
  // Some dialogs have no button that closes them.
  if (onRequestClose) return control('topRequestClose', '(escape)');
  if (onAccessibilityEscape) return control('topAccessibilityEscape', '(escape)');
  if ((props.accessibilityState as { disabled?: boolean } | undefined)?.disabled) return [];
  if (type.includes('TextInput')) {
    if (props.editable === false) return [];
    const eventCount = Number(props.mostRecentEventCount ?? 0) + 1;
    return control('topChange', `(type) ${label()}`, { text: TYPED_TEXT, eventCount });
  }
  // Unlike a touch, a click needs no coordinates.
  return onClick ? control('topClick', label()) : [];
}

const textsOf = (views: View[]) =>
  views.filter(({ type }) => type === 'RCTRawText').map(({ props }) => `${props.text}`);

/** In one line, and without the glyphs of icons. */
const textIn = (view: View) =>
  textsOf(flatten([view]))
    .join(' ')
    .replace(/[\s\p{Private_Use}]+/gu, ' ')
    .trim();

const describe = (view: View) => `"${textIn(view)}" in ${componentsAround(view).join(' < ')}`;

/** The names of the five nearest components that contain a view. */
export function componentsAround(view?: View): string[] {
  const names = [];
  for (let fiber = view?.fiber.return; fiber && names.length < 5; fiber = fiber.return)
    if (typeof fiber.type === 'function' && fiber.type.name) names.push(fiber.type.name);
  return names;
}
