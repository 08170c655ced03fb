import { seedLargeTeam } from '../../standin/demo/large.ts';
import { type Bench, type Phone, push, readHome, tapTab, withPhone } from '../phone.ts';
import { aim, type Figure, ms } from '../report.ts';
import { app, appScreens, baseline, baselineRow, type Site } from '../sites.ts';

const SLOW_FRAME_MS = 50;
const DISTANCE = 16_000;
const POINTS_PER_SECOND = 5000;
const RUNS = 3;
const finger = { x: 195, y: 600 };

interface Frame {
  duration: number;
  /** Points scrolled in this frame. */
  moved: number;
  /** Part of the list's visible area had no row. */
  isBlank: boolean;
  /** The list stood at the end of its loaded rows. */
  isAtEnd: boolean;
}

/** Runs in the page. Records every frame of the list under the finger until `stop` is called. */
function recordFrames({ x, y }: typeof finger) {
  const scrolls = (element: Element) =>
    /auto|scroll/.test(getComputedStyle(element).overflowY) && element.scrollHeight > element.clientHeight;
  let candidate = document.elementFromPoint(x, y);
  while (candidate && !scrolls(candidate)) candidate = candidate.parentElement;
  const list = candidate;
  if (!list) throw new Error('No list is under the finger');

  // Where a row is missing, the topmost element is a container or spacer, which is taller than any row.
  const hasBlank = () => {
    const { top, height } = list.getBoundingClientRect();
    return [0.2, 0.5, 0.8].some((part) => document.elementFromPoint(x, top + part * height)!.clientHeight >= height);
  };

  const frames: Frame[] = [];
  let isRecording = true;
  let last: { time: number; offset: number } | undefined;
  requestAnimationFrame(function record(time) {
    const offset = list.scrollTop;
    const isAtEnd = offset + list.clientHeight >= list.scrollHeight - 1;
    if (last) frames.push({ duration: time - last.time, moved: offset - last.offset, isBlank: hasBlank(), isAtEnd });
    last = { time, offset };
    if (isRecording) requestAnimationFrame(record);
  });
  return {
    stop() {
      isRecording = false;
      return frames;
    },
  };
}

async function flingList({ page, devtools }: Phone) {
  await page.waitForTimeout(1000); // the screen finishes its background renders
  const recorder = await page.evaluateHandle(recordFrames, finger);
  await devtools.send('Input.synthesizeScrollGesture', { ...finger, yDistance: -DISTANCE, speed: POINTS_PER_SECOND });
  const frames = await recorder.evaluate((it) => it.stop());
  const sum = (pick: (frame: Frame) => number) => frames.reduce((total, frame) => total + pick(frame), 0);
  const slowFrames = frames.filter(({ duration }) => duration > SLOW_FRAME_MS).length;
  const text = [
    `${slowFrames} of ${frames.length} frames over ${SLOW_FRAME_MS} ms`,
    `the longest ${ms(Math.max(...frames.map(({ duration }) => duration)))}`,
    `got ${Math.round(sum(({ moved }) => moved))} of ${DISTANCE} points`,
    `blank rows for ${ms(sum(({ isBlank, duration }) => (isBlank ? duration : 0)))}`,
    `waited for a page ${ms(sum(({ isAtEnd, duration }) => (isAtEnd ? duration : 0)))}`,
  ].join(', ');
  return { slowFrames, text };
}

const lists: Record<string, [Site, openList: (phone: Phone) => Promise<unknown>]> = {
  baseline: [baseline, (phone) => push(phone, 'longList', baselineRow('Long'))],
  posts: [app, (phone) => push(phone, 'posts', appScreens.posts)],
  members: [app, (phone) => push(phone, 'teamMembers', appScreens.teamMembers)],
  events: [app, (phone) => tapTab(phone, 'Events', app.events)],
  scores: [app, (phone) => tapTab(phone, 'Scores', appScreens.scores)],
  album: [app, (phone) => push(phone, 'albumFiles', appScreens.albumFiles)],
};

const openAndFling = (bench: Bench, [site, openList]: (typeof lists)[string]) =>
  withPhone(bench, site, async (phone) => {
    await readHome(phone, site);
    await openList(phone);
    return flingList(phone);
  });

/**
 * Flings long lists in a team with 1,000 members, 500 posts, 740 events, a season of 200 games and 2,000 album files.
 * Reports each list's median run.
 */
export const fling: Figure = async (bench) => {
  bench.server.standIn.reset(seedLargeTeam);
  const runs = [];
  for (let run = 0; run < RUNS; run++)
    for (const [name, list] of Object.entries(lists)) runs.push({ name, ...(await openAndFling(bench, list)) });
  const sorted = runs.toSorted((a, b) => a.slowFrames - b.slowFrames);
  const medianRun = (name: string) => sorted.filter((run) => run.name === name)[RUNS >> 1]!;
  return Object.keys(lists).map((name) => {
    const { slowFrames, text } = medianRun(name);
    return `${name}: ${text} ${name === 'baseline' ? '' : aim(slowFrames, medianRun('baseline').slowFrames)}`;
  });
};
