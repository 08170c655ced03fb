import { type Frame, frameOf, type Spot } from '@/screens/kit/spots';

const PAUSE = 50;
const PATIENCE = 1500;
/** A target that hasn't appeared by then is skipped. */
const ABSENCE = 500;

/** A target's frame once it has stopped moving, as a menu slides in first. Undefined if it isn't shown. */
export async function restingFrame(spot: Spot): Promise<Frame | undefined> {
  let before: Frame | undefined;
  for (let waited = 0; waited < PATIENCE; waited += PAUSE) {
    const frame = await frameOf(spot);
    if (!frame && waited >= ABSENCE) break;
    if (frame?.width && frame.x === before?.x && frame.y === before.y) return frame;
    before = frame;
    await new Promise((done) => setTimeout(done, PAUSE));
  }
  return undefined;
}

/** The same, after scrolling the target into view. */
export async function frameInView(spot: Spot, scrollTo?: (frame: Frame) => unknown): Promise<Frame | undefined> {
  const frame = await restingFrame(spot);
  if (!frame || !scrollTo) return frame;
  scrollTo(frame);
  return restingFrame(spot);
}
