/*
 * Times how fast a large box score opens, beside a plain settings screen on the same phone. Each
 * run resets the server's data, builds the game anew and opens a fresh phone, which visits the
 * screens in turns and ends in the editor with a tab change and a typed digit. The medians over
 * all runs become ratios to the plain screen or are held against a fixed time.
 */
import type { Content } from '../pageHelpers.ts';
import { type Bench, type Phone, push, readHome, tap, withPhone } from '../phone.ts';
import { aim, type Figure, median, ms } from '../report.ts';
import { app } from '../sites.ts';

const PLAYERS = 25;
const RUNS = 5;
/**
 * Of the eight rounds in a run the first two are dropped, which leaves 5 × 6 = 30 times for each
 * screen.
 */
const COLD_VISITS = 2;
const VISITS = 6;
const AIM_MS = 100;
/** What "as fast as a plain screen" allows for the machine's noise. */
const SAME_SPEED = 1.1;

/** A game whose lineups have 25 players a side, all with positions and without stats. */
function addLargeGame({ server: { standIn } }: Bench) {
  // The game is recognized by its moves, which are removed below, so a second run needs the
  // original rows back.
  standIn.reset();
  const { store } = standIn;
  const game = store.rows('events').find(({ id }) => store.find('baseballMoves', { eventId: id }))!;
  const ids = { teamId: game.teamId, eventId: game.id };
  for (const table of ['baseballMoves', 'baseballLineups'] as const) store.remove(table, { eventId: game.id });
  for (const ours of [true, false])
    for (let i = 0; i < PLAYERS; i++)
      store.add('baseballLineups', {
        ...ids,
        ours,
        player: 0,
        playerName: `${ours ? 'Our' : 'Their'} player ${i + 1}`,
        battingOrder: i + 1,
        position: (i % 9) + 1,
      });
  return game.id;
}

/** Types a digit into the focused input. Resolves with the time until it is painted. */
async function typeDigit({ page }: Phone, digit: number) {
  // The promise is wrapped in an object, because `evaluateHandle` would wait for a bare one, and
  // the digit is typed only afterwards.
  const measurement = await page.evaluateHandle(() => ({
    time: new Promise<number>((resolve) => {
      // The first callback runs before the frame with the digit is painted, the second in the
      // frame after it.
      const begin = ({ timeStamp }: Event) =>
        requestAnimationFrame(() => requestAnimationFrame(() => resolve(performance.now() - timeStamp)));
      // `insertText` sends no key events, so a `keydown` listener would never fire.
      addEventListener('beforeinput', begin, { capture: true, once: true });
    }),
  }));
  await page.keyboard.insertText(String(digit));
  return measurement.evaluate((it) => it.time);
}

const playerButton: Content = { selector: '[role=button]', text: 'Our player 1', mayBeBusy: true };
const firstFigure: Content = { selector: '[aria-label^="AB: "]', mayBeBusy: true };
const firstInput = 'input[aria-label=PA]';

function timeStats(bench: Bench) {
  const gameId = addLargeGame(bench);
  return withPhone(bench, app, async (phone) => {
    const { page } = phone;
    // The exact name matters, as "Our player 2" is also the beginning of "Our player 20".
    const tapTab = (name: string, content: Content) =>
      tap(phone, page.getByRole('tab', { name, exact: true }).first(), content);
    // Returns to the home screen, so that every opening starts from the same place, and lets the
    // closed screen settle.
    const pop = async () => {
      await page.evaluate(() => screenProps().navigator.pop());
      await page.waitForTimeout(1000);
    };
    const openEditor = () => push(phone, 'baseballEditBattingStats', { selector: firstInput }, { gameId, side: 'us' });
    const openers = {
      // The yardstick: `stats` divides the other times by this one.
      plain: () => push(phone, 'settings', app.settings),
      // Ends at the first player's button, whereas `figures` opens the same screen and waits for a
      // figure.
      tables: () => push(phone, 'baseballAddStats', playerButton, { gameId }),
      figures: () => push(phone, 'baseballAddStats', firstFigure, { gameId }),
      editor: openEditor,
    };

    await readHome(phone, app);
    const times = { plain: [], tables: [], figures: [], editor: [] } as Record<keyof typeof openers, number[]>;
    // The first openings load and compile the code. The others take turns, so the machine's load meets them all.
    for (let visit = 0; visit < COLD_VISITS + VISITS; visit++) {
      for (const name of ['plain', 'tables', 'figures', 'editor'] as const) {
        const time = await openers[name]();
        if (visit >= COLD_VISITS) times[name].push(time);
        await pop();
      }
    }
    await openEditor();
    // Matches only an input that comes after a hidden sibling, so the first player's page, which
    // has the same input, can't end the wait.
    const nextPlayer = await tapTab('Our player 2', { selector: `[aria-hidden=true] ~ div ${firstInput}` });
    await page.locator(firstInput).last().focus();
    // Single times are put in arrays so that `timeOf` can pool them like the others. They give
    // five values over all runs.
    return { ...times, nextPlayer: [nextPlayer], typing: [await typeDigit(phone, 7)] };
  });
}

/** A box score of 25 players a side: the time until its tables and its editor show, and until a typed digit does. */
export const stats: Figure = async (bench) => {
  const runs: Awaited<ReturnType<typeof timeStats>>[] = [];
  for (let run = 0; run < RUNS; run++) runs.push(await timeStats(bench));
  const timeOf = (step: keyof (typeof runs)[number]) => median(runs.flatMap((run) => run[step]));
  const plain = timeOf('plain');
  // With 200 ms for the plain screen and 210 ms for the tables, the ratio is 1.05, within their
  // limit of 1.1.
  const compare = (label: string, step: keyof (typeof runs)[number], limit = 2) => {
    const time = timeOf(step);
    return `${label}: ${ms(time)}, ${(time / plain).toFixed(2)} times a plain screen's ${ms(plain)} ${aim(time / plain, limit)}`;
  };
  const timeToAim = (step: keyof (typeof runs)[number]) => `${ms(timeOf(step))} ${aim(timeOf(step), AIM_MS)}`;
  return [
    compare('the tables', 'tables', SAME_SPEED),
    `with all figures in sight: ${timeToAim('figures')}`,
    compare('the editor', 'editor'),
    compare("the next player's page", 'nextPlayer'),
    `a typed digit: ${timeToAim('typing')}`,
  ];
};
