// Lays the views out with React Native's own engine.
import {
  Align,
  Display,
  Edge,
  Errata,
  FlexDirection,
  Gutter,
  Justify,
  loadYoga,
  type Node,
  Overflow,
  PositionType,
  Wrap,
} from 'yoga-layout/load';
import { type Device, PIXELS_PER_POINT } from '../device.ts';
import { type Run, textSize } from './textSize.ts';
import type { Props, View } from './views.ts';

/** Where a view is in its parent, and on the page, which is the window or the sheet that it is in. */
export interface Frame {
  x: number;
  y: number;
  width: number;
  height: number;
  pageX: number;
  pageY: number;
  /** The page's upper edge in the window. React Native leaves it out when it measures. */
  pageTop: number;
}
export const NO_FRAME: Frame = { x: 0, y: 0, width: 0, height: 0, pageX: 0, pageY: 0, pageTop: 0 };

/** The engine's values for the keywords of a style: `flex-start` is `FlexStart`. */
const KEYWORDS: Record<string, object> = {
  alignContent: Align,
  alignItems: Align,
  alignSelf: Align,
  display: Display,
  flexDirection: FlexDirection,
  flexWrap: Wrap,
  justifyContent: Justify,
  overflow: Overflow,
  position: PositionType,
};
const SIZE = /^((min|max)?(width|height)|flex(Basis|Grow|Shrink)?|aspectRatio)$/i;
const GAP = /^(column|row|)gap$/i;
const SPACE = /^(margin|padding|border|inset|)(left|top|right|bottom|start|end|horizontal|vertical|)(width)?$/i;

/** The engine has a method for each style: `paddingTop: 8` is `setPadding(Edge.Top, 8)`. */
function setStyle(node: Node, props: Props) {
  const methods = node as unknown as Record<string, (...values: unknown[]) => void>;
  const capitalize = (name: string) => name.replace(/(^|-)(.)/g, (_all, _dash, letter: string) => letter.toUpperCase());
  const set = (name: string, ...values: unknown[]) => methods[`set${capitalize(name)}`]!(...values);
  const pick = (values: object, name: string) => Reflect.get(values, capitalize(name || 'all'));
  for (const [name, value] of Object.entries(props)) {
    const keywords = KEYWORDS[name];
    const [, gutter] = GAP.exec(name) ?? [];
    const [, kind, edge = ''] = SPACE.exec(name) ?? [];
    if (typeof value !== 'number' && typeof value !== 'string') continue;
    // The keywords that the engine lacks, such as `nowrap`, are the defaults.
    if (keywords) set(name === 'position' ? 'positionType' : name, pick(keywords, String(value)) ?? 0);
    else if (SIZE.test(name)) set(name, value);
    else if (gutter !== undefined) set('gap', pick(Gutter, gutter), value);
    else if (kind !== undefined) set(/^(inset|)$/.test(kind) ? 'position' : kind, pick(Edge, edge), value);
  }
}

/** What some native views decide themselves. */
function nativeStyle({ type, props }: View, { width, height, sheetTop }: Device): Props {
  const top = type === 'RNSModalScreen' && props.stackPresentation === 'pageSheet' ? sheetTop : 0;
  if (/RNSModalScreen|ModalHostView/.test(type))
    return { position: 'absolute', left: 0, top, width, height: height - top };
  if (type === 'RNSScreen') return { position: 'absolute', left: 0, top: 0, width: '100%', height: '100%' };
  if (type.includes('Switch')) return { width: 51, height: 31 };
  return type.includes('DatePicker') ? { height: 216 } : {};
}

/** A text or a text field. What is in it has no frame of its own. */
export const isText = ({ type }: View) => /Text$|TextInput/.test(type);

function runsOf(view: View, device: Device, inherited: Props = {}): Run[] {
  const style = { ...inherited, ...view.props };
  if (view.children.length) return view.children.flatMap((child) => runsOf(child, device, style));
  const maxScale = style.allowFontScaling === false ? 1 : Number(style.maxFontSizeMultiplier) || Infinity;
  const scale = Math.min(device.fontScale, maxScale);
  const fontSize = Number(style.fontSize ?? 14) * scale;
  const lineHeight = style.lineHeight ? Number(style.lineHeight) * scale : fontSize * device.lineHeight;
  const text = String(style.text || style.placeholder || ' ');
  return [{ text, fontSize, lineHeight, isBold: /bold|[6-9]00/.test(String(style.fontWeight)) }];
}

/** How much smaller a text is drawn that adjusts its size to its width. */
export function fittingScale(view: View, { width }: Frame, device: Device): number {
  if (!view.props.adjustsFontSizeToFit || view.props.numberOfLines !== 1) return 1;
  const fitting = width / textSize(runsOf(view, device), Infinity, 1).width;
  return Math.min(1, Math.max(fitting, Number(view.props.minimumFontScale ?? 0)));
}

/** Returns a function that gives each view's frame by its tag. Only what has changed is laid out again. */
export async function createLayout(device: Device) {
  // Each phone has an engine of its own, whose memory goes with it.
  const { Config, Node } = await loadYoga();
  const config = Config.create();
  config.setErrata(Errata.All);
  config.setPointScaleFactor(PIXELS_PER_POINT);
  const noStyle = Node.create(config);
  const known = new Map<number, { view: View; node: Node }>();

  function update(view: View): Node {
    const last = known.get(view.tag);
    if (last?.view === view) return last.node;
    const node = last?.node ?? Node.create(config);
    known.set(view.tag, { view, node });
    if (last?.view.props !== view.props) {
      node.copyStyle(noStyle);
      setStyle(node, { ...view.props, ...nativeStyle(view, device) });
    }
    if (isText(view)) {
      const runs = runsOf(view, device);
      const isOneLine = view.type.includes('TextInput') && !view.props.multiline;
      const maxLines = isOneLine ? 1 : Number(view.props.numberOfLines) || Infinity;
      node.setMeasureFunc((width) => textSize(runs, width || Infinity, maxLines));
      node.markDirty();
      return node;
    }
    const before = last?.view.children ?? [];
    const children = view.children.map(update);
    if (before.map(({ tag }) => tag).join() !== view.children.map(({ tag }) => tag).join()) {
      for (const { tag } of before) node.removeChild(known.get(tag)!.node);
      for (const [index, child] of children.entries()) node.insertChild(child, index);
    }
    return node;
  }

  return (roots: View[]): Map<number, Frame> => {
    const frames = new Map<number, Frame>();
    function read(view: View, { pageX, pageY, pageTop }: Frame) {
      const { left: x, top: y, width, height } = known.get(view.tag)!.node.getComputedLayout();
      const isPage = /RNSModalScreen|ModalHostView|FullWindowOverlay/.test(view.type);
      const page = isPage ? { pageX: 0, pageY: 0, pageTop: y } : { pageX: pageX + x, pageY: pageY + y, pageTop };
      const frame = { x, y, width, height, ...page };
      frames.set(view.tag, frame);
      if (!isText(view)) for (const child of view.children) read(child, frame);
    }
    for (const root of roots) {
      update(root).calculateLayout(device.width, device.height);
      read(root, NO_FRAME);
    }
    for (const [tag, { node }] of known) {
      if (frames.has(tag)) continue;
      node.free();
      known.delete(tag);
    }
    return frames;
  };
}
