import type { RefObject } from 'react';

const SCALE = 3;

/** Resolves with a PNG as a data URL, or with an empty string if it failed. */
export async function captureDrawing(view: RefObject<HTMLElement | null>): Promise<string> {
  const svg = view.current?.querySelector('svg');
  if (!svg) return '';
  try {
    const image = new Image();
    image.src = `data:image/svg+xml,${encodeURIComponent(new XMLSerializer().serializeToString(svg))}`;
    await image.decode();
    const canvas = document.createElement('canvas');
    canvas.width = image.width * SCALE;
    canvas.height = image.height * SCALE;
    canvas.getContext('2d')?.drawImage(image, 0, 0, canvas.width, canvas.height);
    return canvas.toDataURL('image/png');
  } catch {
    return '';
  }
}
