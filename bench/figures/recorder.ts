/*
 * Compares the cost of scoring a pitch in a new game with that in a game of 300 plays. Two phones
 * stay open together and walk batters in turns, while a counter in each page adds up renders. The
 * new game's phone then drags a runner and a glove, which relies on the walks having put a batter
 * on first base. Last, the drawings found on its screen are searched for in the scripts loaded
 * before and after the recorder opened.
 */
import { countRenders } from '../countRenders.ts';
import type { Content } from '../pageHelpers.ts';
import { type Bench, type Phone, readHome, tap, waitFor, withPhone } from '../phone.ts';
import { aim, type Figure, inTurns, median, ms } from '../report.ts';
import { app } from '../sites.ts';
import { fetchScripts } from './start.ts';

const AIM_MS = 100;
const PLAY_COUNT = 300;
const AT_BATS = 5;
const MOVE_COUNT = 20;
/** In browsers, an animated view renders itself and the view in it whenever it moves. */
const RENDERS_FOR_MOVE = 2;
/** Long enough for the picker to have opened, and for the screens below the recorder to have settled. */
const READING_MS = 1500;

/**
 * Takes the last match in the document, since screens opened earlier can remain beneath. The
 * locator is looked up anew at each use, so it survives rerenders.
 */
const button = ({ page }: Phone, name: string | RegExp) => page.getByRole('button', { name, exact: true }).last();
/** The top bar's label reads "TOP 1ST, Ball 2, Strike 0, Out 0". */
const ballCount = (count: number): Content => ({ selector: `[aria-label*=", Ball ${count},"]`, mayBeBusy: true });

/** Gives both sides their lineups, and starts the score. */
function prepareGame({ server: { standIn } }: Bench, title: string): number {
  // Writes straight into the server's store, so it has to run before a phone loads the game. Of
  // several events with this title the last one counts, and without one the destructuring throws.
  const { store } = standIn;
  const { teamId, id: eventId } = store.where('events', { title }).at(-1)!;
  store.add('scores', { teamId, eventId });
  for (const ours of [true, false])
    for (let position = 1; position <= 9; position++)
      store.add('baseballLineups', {
        teamId,
        eventId,
        ours,
        playerName: `Player ${position}`,
        battingOrder: position,
        position,
      });
  return eventId;
}

/** Opens the recorder over a score page that has shown its plays, and so keeps rendering them. */
async function openRecorder(phone: Phone, gameId: number) {
  const { page } = phone;
  // The page's promise is awaited, so the tabs are tapped only once the push has resolved.
  await page.evaluate((id) => pushScreen('score', { gameId: id }), gameId);
  await page.getByRole('tab', { name: 'Plays' }).click();
  await page.waitForTimeout(READING_MS);
  await page.getByRole('tab', { name: 'Matchup' }).click();
  await button(phone, 'Edit').click();
  await button(phone, 'Edit in Play-by-Play Mode').click();
  await waitFor(phone, ballCount(0));
  await page.evaluate(() => {
    const { actions } = screenProps();
    actions.setBaseballFieldingGuide!();
    actions.setBaseballBaserunningGuide!();
  });
  await page.waitForTimeout(READING_MS);
}

/** Hits one batter after the other, and then loads the plays, as the recorder's list of them does. */
const recordPlays = ({ page }: Phone, gameId: number) =>
  page.evaluate(
    async ([id, count]) => {
      // Looked up once, because `screenProps` searches React's tree and the loop would repeat that
      // 300 times.
      const { actions } = screenProps();
      for (let i = 0; i < count; i++) {
        actions.setBaseballResult!('hitByPitch');
        // Awaited, so that a play is finished before the next batter's result is set.
        await actions.createBaseballPlays!();
        actions.closeBaseballRunningAnimation!();
      }
      await actions.fetchBaseballPlaysByGameId!(id);
    },
    [gameId, PLAY_COUNT] as const,
  );

/** Taps "Ball" four times. The fourth stores a play. */
async function walkBatter(phone: Phone) {
  // Expects a count without balls and leaves one behind, so calls can follow each other.
  const { page } = phone;
  await button(phone, 'PITCH').click();
  await page.waitForTimeout(READING_MS);
  const ball = button(phone, 'Ball');
  const rendersBefore = await page.evaluate(() => renderCount);
  const taps: number[] = [];
  // These taps wait for Ball 1, 2 and 3. Only they enter the tap figures, because the fourth also
  // goes to the server.
  for (let count = 1; count <= 3; count++) taps.push(await tap(phone, ball, ballCount(count)));
  const renders = (await page.evaluate(() => renderCount)) - rendersBefore;

  // Without this, `find` below could pick the request of an earlier walk. The browser's buffer
  // also holds a limited number of entries and drops new ones when full.
  await page.evaluate(() => performance.clearResourceTimings());
  // Not awaited yet: it has to be watching before the fourth tap. The count still shows Ball 3
  // then, so waiting for Ball 0 can't end early.
  const stored = page.evaluate(async (it) => {
    const before = renderCount;
    const shownAt = await whenPainted(it);
    const requests = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
    // `responseEnd` and `whenPainted` use the same clock, so their difference is the time that the
    // page itself took after the reply.
    const repliedAt = requests.find(({ name }) => name.endsWith('/plays'))!.responseEnd;
    return { reply: shownAt - repliedAt, playRenders: renderCount - before };
  }, ballCount(0));
  await tap(phone, ball, ballCount(0));
  // The next walk begins with this button.
  await button(phone, 'PITCH').waitFor();
  return { tap: median(taps), tapRenders: renders / taps.length, ...(await stored) };
}

/** Drags a player or glove there, and then to and fro over the same target. */
async function drag({ page, devtools }: Phone, player: ReturnType<typeof button>, by: { x: number; y: number }) {
  // Measured once, before the touch. All later points are offsets from this centre, even when the
  // player has moved.
  const box = (await player.boundingBox())!;
  const touch = (type: 'touchStart' | 'touchMove', x: number, y: number) =>
    devtools.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: [{ x: box.x + box.width / 2 + x, y: box.y + box.height / 2 + y }],
    });
  // A handle keeps the state object in the page. A copy sent to Node and back would never be
  // identical to the current state.
  const state = await page.evaluateHandle(() => screenProps().getState());
  await touch('touchStart', 0, 0);
  // Approaches in quarters: for a `y` of -32 the touch passes -8, -16 and -24 first.
  for (const part of [0.25, 0.5, 0.75, 1]) await touch('touchMove', by.x * part, by.y * part);
  // Lets the renders of the approach finish, so that they aren't counted with the moves below.
  await page.waitForTimeout(100);
  const rendersBefore = await page.evaluate(() => renderCount);
  // Alternates between the target and 6 pixels beside it, so for an `x` of 20 between 20 and 26.
  for (let move = 0; move < MOVE_COUNT; move++) await touch('touchMove', by.x + (move % 2) * 6, by.y);
  await page.waitForTimeout(100);
  const renders = ((await page.evaluate(() => renderCount)) - rendersBefore) / MOVE_COUNT;
  // A touch that missed the player would otherwise report zero renders, which looks like a perfect
  // result.
  if (!renders) throw new Error('The drag moved nothing');
  // Compares identity, so this is 1 if the state was replaced at all and 0 if not. It is read
  // before the touch ends, which leaves out whatever the end of a drag does.
  const changes = await state.evaluate((before) => Number(before !== screenProps().getState()));
  await devtools.send('Input.dispatchTouchEvent', { type: 'touchCancel', touchPoints: [] });
  return `${renders.toFixed(1)} components for a move ${aim(renders, RENDERS_FOR_MOVE)}, ${changes} changes of the store ${aim(changes, 0)}`;
}

const readDrawings = ({ page }: Phone) =>
  page.evaluate(() => [...document.querySelectorAll('path')].map((path) => path.getAttribute('d')!));

/** Needs a runner on first base. */
async function dragBoth(phone: Phone) {
  const runner = await drag(phone, button(phone, /^First Base, /), { x: 0, y: -32 });
  // Read before the taps below change what is on the screen. The set at the end merges both
  // readings without duplicates.
  const fieldDrawings = await readDrawings(phone);
  await button(phone, 'PITCH').click();
  for (const choice of ['Ball In Play', 'Ground Ball', 'Single']) await button(phone, choice).click();
  await phone.page.waitForTimeout(READING_MS); // the closing picker still takes touches
  const glove = await drag(phone, button(phone, 'SS'), { x: 20, y: 30 });
  return { runner, glove, drawings: new Set([...fieldDrawings, ...(await readDrawings(phone))]) };
}

/** The pitch-by-pitch recorder, in a new game and after 300 plays. */
export const recorder: Figure = (bench) => {
  const newGame = prepareGame(bench, 'League game: Hill Bears');
  const longGame = prepareGame(bench, 'Rose Cup, second round: Harbor Hawks');
  return withPhone(bench, app, (first) =>
    withPhone(bench, app, async (last) => {
      for (const { page } of [first, last]) {
        // An init script runs only in documents loaded after it was added, hence the reload.
        await page.addInitScript(countRenders);
        await page.reload({ waitUntil: 'commit' });
      }
      // `waitFor` returns the time when the home screen was painted, so scripts requested later,
      // such as the recorder's, are left out.
      const firstScripts = await fetchScripts(first, await waitFor(first, app.home));
      await readHome(last, app);
      await openRecorder(first, newGame);
      const allScripts = await fetchScripts(first, Number.POSITIVE_INFINITY);
      await openRecorder(last, longGame);
      await recordPlays(last, longGame);

      for (const phone of [first, last]) await walkBatter(phone); // warm-up
      // The long game fills the `app` side of the result and the new game the `baseline` side,
      // which `medians` reads as late and early.
      const walks = await inTurns(
        AT_BATS,
        () => walkBatter(last),
        () => walkBatter(first),
      );
      // A median of 100 ms in the new game and 110 ms in the long one gives 1.10, within the limit
      // of 1.2.
      const medians = (step: keyof Awaited<ReturnType<typeof walkBatter>>) => {
        const [late, early] = [median(walks.app.map((it) => it[step])), median(walks.baseline.map((it) => it[step]))];
        return {
          early,
          growth: `after ${PLAY_COUNT} plays ${(late / early).toFixed(2)} times that ${aim(late / early, 1.2)}`,
        };
      };
      const [taps, tapRenders] = [medians('tap'), medians('tapRenders')];
      const [replies, playRenders] = [medians('reply'), medians('playRenders')];

      const { runner, glove, drawings } = await dragBoth(first);
      // Counts path strings that occur literally in a script. The count over all scripts shows how
      // many can be found this way, without which a zero for the first ones would prove nothing.
      const drawingsIn = (scripts: string[]) =>
        [...drawings].filter((drawing) => scripts.some((script) => script.includes(drawing))).length;
      return [
        `a tap on "Ball" until the count shows: ${ms(taps.early)} ${aim(taps.early, AIM_MS)}; ${taps.growth}`,
        `components that it renders: ${tapRenders.early}; ${tapRenders.growth}`,
        `a stored play, from the reply until the count shows: ${ms(replies.early)}; ${replies.growth}`,
        `components that a stored play renders: ${playRenders.early}; ${playRenders.growth}`,
        `dragging a runner over one target renders ${runner}`,
        `dragging a glove renders ${glove}`,
        `its drawings in the first script: ${drawingsIn(firstScripts)} of ${drawingsIn(allScripts)} ${aim(drawingsIn(firstScripts), 0)}`,
      ];
    }),
  );
};
