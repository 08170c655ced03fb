interface Size {
  width: number;
  height: number;
}

/** The player's size within its page. A rotated box is turned by 90° around its centre, and then fills the page. */
export function getVideoBox({ width, height }: Size, isLandscape: boolean, isFullScreen: boolean) {
  if (isLandscape && !isFullScreen) return { width, height: Math.min(height, (width * 9) / 16), isRotated: false };
  const isRotated = isLandscape && height > width;
  return isRotated ? { width: height, height: width, isRotated } : { width, height, isRotated };
}
