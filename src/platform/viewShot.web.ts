import type { RefObject } from 'react';

const MIN_SCALE = 2;

/** A screenshot of the view as a PNG data URL, or an empty string if it failed. */
export async function capture(view: RefObject<HTMLElement | null>): Promise<string> {
  const element = view.current;
  if (!element) return '';
  try {
    const { default: html2canvas } = await import('html2canvas-pro');
    const canvas = await html2canvas(element, {
      scale: Math.max(devicePixelRatio, MIN_SCALE),
      backgroundColor: null,
      useCORS: true,
      logging: false,
      // The page is copied to be drawn. The other screens and rows would only make that slow.
      ignoreElements: (other) => document.body.contains(other) && !other.contains(element) && !element.contains(other),
    });
    return canvas.toDataURL('image/png');
  } catch {
    return '';
  }
}
