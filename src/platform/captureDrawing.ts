/** A picture of a view that holds one `Svg` and nothing else. Unlike `capture`, it also works in browsers. */
export { capture as captureDrawing } from './viewShot';
