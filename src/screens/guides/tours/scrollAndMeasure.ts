import { type CoachMarkTarget, type Frame, measureTarget } from '@/screens/shared/guides/coachMarkTarget';

const POLL_MS = 50;
const SETTLE_TIMEOUT_MS = 1500;
/** A target that hasn't appeared by then is skipped. */
const APPEAR_TIMEOUT_MS = 500;

/** A target's frame once it has stopped moving, as a menu slides in first. Undefined if it isn't shown. */
async function measureSettled(target: CoachMarkTarget): Promise<Frame | undefined> {
  let before: Frame | undefined;
  for (let waited = 0; waited < SETTLE_TIMEOUT_MS; waited += POLL_MS) {
    const frame = await measureTarget(target);
    if (!frame && waited >= APPEAR_TIMEOUT_MS) break;
    if (frame?.width && frame.x === before?.x && frame.y === before.y) return frame;
    before = frame;
    await new Promise((done) => setTimeout(done, POLL_MS));
  }
  return undefined;
}

/** The same, after scrolling the target into view. */
export async function scrollAndMeasure(
  target: CoachMarkTarget,
  scrollTo?: (frame: Frame) => unknown,
): Promise<Frame | undefined> {
  const frame = await measureSettled(target);
  if (!frame || !scrollTo) return frame;
  scrollTo(frame);
  return measureSettled(target);
}
