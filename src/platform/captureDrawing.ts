/** A picture of a view that holds one `Svg` and nothing else. In browsers it needs no library, unlike `capture`. */
export { capture as captureDrawing } from './viewShot';
