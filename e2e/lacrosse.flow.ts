/*
 * Enters two shots in a window 340 wide, then opens the same score in one 460 wide and checks that
 * the marks are at the same fractions of each drawing. Positions are measured through boxes, which
 * place uses to aim and expectMarkAt to compare, so no pixel value is carried from one width to
 * the other.
 */
import assert from 'node:assert/strict';
import type { Locator, Page } from 'playwright-core';
import type { FlowContext } from './flowContext.ts';
import { tap } from './tap.ts';

/** A place on a drawing, as fractions of its width and height. */
type Spot = [x: number, y: number];

const press = (page: Page, name: string | RegExp) => tap(page.getByRole('button', { name, exact: true }).last());
const drawing = (page: Page, name: string) => page.getByRole('img', { name, exact: true }).last();

async function boxes(picture: Locator) {
  // Bounding boxes and the mouse both count from the window's corner, so the drawing must be in
  // view before it is measured.
  await picture.evaluate((element) => element.scrollIntoView({ block: 'center' }));
  const mark = picture.getByTestId('mark');
  await mark.hover(); // waits until it has stopped moving
  return { frame: (await picture.boundingBox())!, star: (await mark.boundingBox())! };
}

/**
 * A drag has no move to its start: boxes leaves the mouse over the mark, and the press picks it up
 * there. With a frame at 20 that is 300 wide, x = 0.3 aims at 20 + 90 = 110.
 */
async function place(picture: Locator, how: 'tap' | 'drag', [x, y]: Spot) {
  const { frame } = await boxes(picture);
  const { mouse } = picture.page();
  const target = [frame.x + x * frame.width, frame.y + y * frame.height] as const;
  if (how === 'tap') return mouse.click(...target);
  await mouse.down();
  await mouse.move(...target, { steps: 5 });
  await mouse.up();
}

async function expectMarkAt(picture: Locator, [x, y]: Spot) {
  const { frame, star } = await boxes(picture);
  const dx = star.x + star.width / 2 - (frame.x + x * frame.width);
  const dy = star.y + star.height / 2 - (frame.y + y * frame.height);
  assert(Math.hypot(dx, dy) < 3, `The mark is off by ${dx}, ${dy}`);
}

/**
 * Shots are placed on the field and in the goal, and are at the same spots in a window of another width. The next shot
 * begins where the last one was.
 */
export default async ({ open, standIn: { store } }: FlowContext) => {
  const team = store.find('teams', { sportId: 4 })!;
  const path = `teams/${team.id}/scores/${store.find('scores', { teamId: team.id })!.id}`;
  const openShots = async (width: number) => {
    const page = await open('womenslacrosse@example.com', { path, size: { width, height: 844 } });
    await press(page, /Shot\s*Details/);
    return page;
  };
  // Between them the shots try both ways of placing on both drawings.
  const shots = [
    { minutes: '41', field: 'tap', goal: 'drag', from: [0.3, 0.25], to: [0.7, 0.3] },
    { minutes: '42', field: 'drag', goal: 'tap', from: [0.2, 0.7], to: [0.45, 0.5] },
  ] satisfies { minutes: string; field: 'tap' | 'drag'; goal: 'tap' | 'drag'; from: Spot; to: Spot }[];

  const narrow = await openShots(340);
  for (const { minutes, field, goal, from, to } of shots) {
    await press(narrow, 'Add');
    await narrow.getByLabel('Time, Min').fill(minutes);
    await place(drawing(narrow, 'Shot'), field, from);
    await place(drawing(narrow, 'Goal'), goal, to);
    await press(narrow, 'SAVE');
    await narrow.getByText(`${minutes}:00`).waitFor();
    // Another new shot is opened just to see where its mark begins, and is left without SAVE.
    await press(narrow, 'Add');
    await expectMarkAt(drawing(narrow, 'Shot'), from);
    await press(narrow, 'Back');
  }

  const wide = await openShots(460);
  for (const { minutes, from, to } of shots) {
    await press(wide, new RegExp(`^${minutes}:00`));
    await expectMarkAt(drawing(wide, 'Shot'), from);
    await expectMarkAt(drawing(wide, 'Goal'), to);
    await press(wide, 'Back');
  }
};
