// Draws a phone's screen as a web page. Worklets don't run, so what they move or fade in is drawn where it ends.
import { pathToFileURL } from 'node:url';
import { fittingScale, isText } from './native/layout.ts';
import { TEXT_FONTS } from './native/textSize.ts';
import { elementProps, flatten, type Props, type View } from './native/views.ts';
import type { Phone } from './phone.ts';
import { DIALOG, visibleChildren } from './screen.ts';

/**
 * The styles that are copied to CSS. Position, size and margins are absent because the computed
 * frame already contains their effect.
 */
const STYLE =
  /^(color|backgroundColor|opacity|zIndex|lineHeight|font\w+|textAlign|textDecorationLine|border\w+|padding\w*)$/;
const SHAPE = /^(d|[cr]?[xy]|[xy][12]|r|width|height|opacity)$/;
/**
 * Kept apart from `SHAPE` because a paint is written only if the shape sets it itself.
 */
const PAINT = /^(fill|stroke)(Opacity|Width)?$/;
/** Views that aren't drawn. Their names are shown instead. */
const UNDRAWN = /Switch|Indicator|Progress|Picker|WebView|Map|Video|Camera/;

/**
 * The result is used inside double-quoted attributes as well as in text, so a quote has to be
 * replaced too: it becomes `&#34;`.
 */
const escaped = (text: unknown) => String(text ?? '').replace(/[&<"]/g, (letter) => `&#${letter.charCodeAt(0)};`);
const kebab = (name: string) => name.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`);

/** Native colors start with their opacity. */
function colorOf(color: unknown): string {
  // Turns a signed number into eight hex digits and moves the first two to the end, where CSS
  // expects the opacity. 0x80ff0000 becomes `#ff000080`, and a missing color becomes `#00000000`,
  // which is transparent.
  const digits = (Number(color) >>> 0).toString(16).padStart(8, '0');
  return `#${digits.slice(2)}${digits.slice(0, 2)}`;
}

/**
 * Builds the content of a `style` attribute. Font sizes and line heights stay multiples of
 * `--text`, so one variable scales a text and what is nested in it.
 */
function cssOf(props: Props, fittingScale = 1): string {
  const rules = Object.entries(props).map(([name, value]) => {
    if (!STYLE.test(name) || value === null) return '';
    // An opacity of 0 is drawn as 1, since the view would fade in. What is really hidden has been
    // left out by `draw` before.
    if (name === 'opacity') return `opacity:${value || 1};`;
    // CSS names the two axes differently: `paddingHorizontal` becomes `padding-inline`.
    const property = kebab(name.replace('Horizontal', 'Inline').replace('Vertical', 'Block'));
    if (/color$/i.test(name)) return `${property}:${colorOf(value)};`;
    // Keywords need no unit, and these two numbers must not get one. Other numbers are lengths in
    // pixels.
    if (typeof value !== 'number' || /^(zIndex|fontWeight)$/.test(name)) return `${property}:${value};`;
    return `${property}:calc(${value}px * ${/^(fontSize|lineHeight)$/.test(name) ? 'var(--text)' : 1});`;
  });
  const steps = (props.transform ?? []) as Record<string, unknown>[];
  // Merges the steps into one object, so the last value counts if an axis is moved twice.
  const { translateX, translateY } = Object.assign({}, ...steps);
  const transforms = steps.map(({ rotate, scale, scaleY }) => {
    if (rotate) return `rotate:${rotate};`;
    return scaleY === -1 || scale === -1 ? `scale:${scale ?? 1} -1;` : ''; // lists that start at their lower end
  });
  // What slides in moves along one axis, and is drawn where it ends. What stands somewhere, like a player, has both.
  if (translateX !== undefined && translateY !== undefined)
    transforms.push(`translate:${translateX}px ${translateY}px;`);
  const maxScale = props.allowFontScaling === false ? 1 : props.maxFontSizeMultiplier;
  // Replaces the page's `--text` for this element. With a user scale of 2, a limit of 1.5 and a
  // fitting scale of 0.8, the text is drawn at 1.5 * 0.8 = 1.2 times its size.
  const textSize =
    maxScale || fittingScale < 1 ? `--text:calc(min(var(--scale), ${maxScale ?? 9}) * ${fittingScale});` : '';
  return escaped([textSize, ...rules, ...transforms].join(''));
}

function drawText({ type, props, children }: View): string {
  if (type === 'RCTRawText') return escaped(props.text);
  return `<span style="${cssOf(props)}">${children.map(drawText).join('')}</span>`;
}

/** A color, or the name of a gradient. */
type Brush = { payload?: number; brushRef?: string } | null;

function drawShape({ type, props, children }: View): string {
  // Writing out a paint that isn't in `propList` would override what the shape gets from the group
  // around it.
  const ownPaint = ((props.propList ?? []) as string[]).filter((name) => PAINT.test(name)); // the rest is inherited
  const attributes = [...Object.keys(props).filter((name) => !PAINT.test(name)), ...ownPaint].map((name) => {
    const value = props[name];
    if (name === 'matrix') return `transform="matrix(${value})"`;
    // Gives a gradient the id that `url(#…)` refers to when a shape is painted with it.
    if (name === 'name') return `id="${value}"`;
    if (name === 'gradientUnits') return value ? 'gradientUnits="userSpaceOnUse"' : '';
    if (!SHAPE.test(name) && !PAINT.test(name)) return '';
    const { payload, brushRef } = (value as Brush) ?? {};
    // A paint is an object with either a color or a gradient's name. Plain values such as a width
    // of 2 have neither field and are written as they are, and null becomes `none`.
    const paint = payload === undefined ? brushRef && `url(#${brushRef})` : colorOf(payload);
    return `${kebab(name)}="${paint ?? escaped(value ?? 'none')}"`;
  });
  for (const [name, value] of Object.entries((props.font ?? {}) as Props)) attributes.push(`${kebab(name)}="${value}"`);
  // Lower case is enough, even for gradients: the HTML parser restores the capitals in SVG names.
  const tag = type === 'RNSVGGroup' ? 'g' : type.replace('RNSVG', '').toLowerCase();
  // The list alternates between place and color. For `[0, a, 1, b]` the odd indexes 1 and 3 each
  // give a stop, with the entry before as its offset.
  const colors = (props.gradient ?? []) as number[]; // each after its place
  const stops = colors.map((color, i) =>
    i % 2 ? `<stop offset="${colors[i - 1]}" stop-color="${colorOf(color)}"/>` : '',
  );
  const content = [escaped(props.content), ...stops, ...children.map(drawShape)].join('');
  return `<${tag} ${attributes.join(' ')}>${content}</${tag}>`;
}

/**
 * The first matching type decides. Text fields have to come first, because `isText` accepts them
 * too and would draw their children instead of their `text` prop.
 */
function contentOf(view: View, drawView: (view: View) => string): string {
  const { type, props, children } = view;
  if (type.includes('TextInput')) {
    const color = props.text ? '' : `color:${colorOf(props.placeholderTextColor)};`;
    // A field with one line centers its text vertically and doesn't wrap it. One with several
    // lines starts at the top.
    const centered = props.multiline ? '' : 'display:grid;align-content:center;height:100%;white-space:nowrap';
    return `<p style="${color}${centered}">${escaped(props.text || props.placeholder)}</p>`;
  }
  if (isText(view)) {
    const wrap = props.textBreakStrategy === 'balanced' ? 'text-wrap:balance;' : '';
    return `<p style="${wrap}-webkit-line-clamp:${props.numberOfLines || 'none'}">${children.map(drawText).join('')}</p>`;
  }
  if (type.startsWith('RNSVGSvgView')) {
    const { minX = 0, minY = 0, vbWidth, vbHeight, align, meetOrSlice } = props;
    const viewBox = vbWidth ? `viewBox="${minX} ${minY} ${vbWidth} ${vbHeight}"` : '';
    const fit = `preserveAspectRatio="${align ?? 'xMidYMid'} ${meetOrSlice ? 'slice' : 'meet'}"`;
    return `<svg width="100%" height="100%" ${viewBox} ${fit}>${children.map(drawShape).join('')}</svg>`;
  }
  if (type.endsWith('Image')) {
    // The source can be one object or a list. Either way the first is drawn, and without one the
    // address is empty.
    const [source] = [elementProps(view).source].flat() as { uri?: string }[];
    return `<img src="${escaped(source?.uri)}">`;
  }
  // `drawPage` draws the dialogs itself. Here they would appear a second time, shifted and clipped
  // by the views around them.
  const inside = visibleChildren(view).filter((child) => !DIALOG.test(child.type));
  const name = UNDRAWN.exec(type);
  return (name ? `<p class="system">${name}</p>` : '') + inside.map(drawView).join('');
}

/**
 * Draws each view as a `div` inside its parent's, so that the frames, which count from the parent,
 * can be used directly.
 */
export function drawPage({ device, views, fonts }: Phone, isKeyboardOpen: boolean): string {
  function draw(view: View, parent: Props = {}): string {
    const { type, props } = view;
    const isHidden = props.opacity === 0 && props.pointerEvents === 'none'; // by a `Hideable`
    if (isHidden || props.display === 'none' || props.activityState === 0) return '';
    const frame = views.frameOf(view);
    const { x, y, width, height } = frame;
    // CSS places a child from the inner edge of its parent's border, but the frame counts from the
    // outer edge. With a border of 2, a child at x 10 gets `left:8px`. Roots and dialogs have no
    // parent here, so nothing is subtracted.
    const borderOf = (edge: string) => Number(parent[`border${edge}Width`] ?? parent.borderWidth ?? 0);
    const place = `left:${x - borderOf('Left')}px;top:${y - borderOf('Top')}px;width:${width}px;height:${height}px;`;
    const css = cssOf(props, isText(view) ? fittingScale(view, frame, device) : 1);
    const isScroller = type.endsWith('ScrollView');
    const colors = type.includes('LinearGradient') && (elementProps(view).colors as number[]);
    // Stands before `css` in the style, since the `background` shorthand would reset a background
    // color set earlier.
    const background = colors ? `background:linear-gradient(${colors.map(colorOf)});` : '';
    const clips = isScroller || (props.overflow === 'hidden' && !isText(view));
    const { x: left, y: top } = isScroller ? views.offsetOf(view) : { x: 0, y: 0 };
    const content = contentOf(view, (child) => draw(child, props));
    // Shifts the content against the scroll offset: scrolled down by 120, it starts at
    // `top:-120px`, and the scroller clips the rest.
    const scrolled = left || top ? `<div style="left:${-left}px;top:${-top}px">${content}</div>` : content;
    return `<div style="${place}${clips ? 'overflow:hidden;' : ''}${background}${css}">${scrolled}</div>`;
  }

  const fontFace = (path: string, name: string, weight = '') =>
    `@font-face { font-family: ${name}; ${weight} src: url(${pathToFileURL(path)}) }`;
  const roots = views.roots();
  // Dialogs follow the roots in the page, so they cover them.
  const dialogs = flatten(roots).filter(({ type }) => DIALOG.test(type));
  return `<!doctype html>
<meta charset="utf-8">
<style>
${Object.entries(TEXT_FONTS)
  .map(([weight, path]) => fontFace(path, 'text', `font-weight: ${weight};`))
  .join('\n')}
${[...fonts].map(([name, path]) => fontFace(path, name)).join('\n')}
body { --scale: ${device.fontScale}; --text: var(--scale); margin: 0; background: #000; font: calc(14px * var(--text)) / ${device.lineHeight} text }
div { position: absolute; box-sizing: border-box; border: 0 solid; isolation: isolate }
p { display: -webkit-box; -webkit-box-orient: vertical; margin: 0 -1px 0 0; padding-bottom: .2em; overflow: hidden; white-space: pre-wrap; overflow-wrap: anywhere }
img { width: 100%; height: 100%; object-fit: cover; border-radius: inherit }
.system { left: 0; right: 0; outline: 1px dashed #f0f; color: #f0f; font-size: 12px; text-align: center }
</style>
${[...roots, ...dialogs].map((view) => draw(view)).join('\n')}
<div class="system" style="top: 0; height: ${device.top}px">9:41</div>
<div class="system" style="bottom: 0; height: ${device.bottom}px"></div>
${isKeyboardOpen ? `<div class="system" style="bottom: 0; height: ${device.keyboardHeight}px; background: #ccc">Keyboard</div>` : ''}`;
}
