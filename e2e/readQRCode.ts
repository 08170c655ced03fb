import { readFileSync } from 'node:fs';
import { initWasm, Resvg } from '@resvg/resvg-wasm';
import { BinaryBitmap, HybridBinarizer, QRCodeReader, RGBLuminanceSource } from '@zxing/library';

let started: Promise<void> | undefined;

/** Draws the SVG at this width and scans the pixels, with a decoder that shares no code with the app's encoder. */
export async function readQRCode(svg: string, width: number) {
  // It rejects if the stand-in's pictures have started it already.
  started ??= initWasm(readFileSync('node_modules/@resvg/resvg-wasm/index_bg.wasm')).catch(() => {});
  await started;
  const { pixels, height } = new Resvg(svg, { fitTo: { mode: 'width', value: width } }).render();
  const green = Uint8ClampedArray.from({ length: width * height }, (_, i) => pixels[i * 4 + 1]!);
  const source = new RGBLuminanceSource(green, width, height);
  return new QRCodeReader().decode(new BinaryBitmap(new HybridBinarizer(source))).getText();
}
