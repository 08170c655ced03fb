/** Runs it once the next frame has been painted, so that a screen doesn't wait for it. Returns how to call it off. */
export function afterPaint(run: () => void) {
  let timer: ReturnType<typeof setTimeout>;
  const frame = requestAnimationFrame(() => {
    timer = setTimeout(run);
  });
  return () => {
    cancelAnimationFrame(frame);
    clearTimeout(timer);
  };
}
