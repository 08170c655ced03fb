import { type Bench, type Phone, readHome, tap, waitFor, withPhone } from '../phone.ts';
import { aim, type Figure, median, ms } from '../report.ts';
import { app } from '../sites.ts';

const AIM_MS = 100;
const RUNS = 3;
const TAP_COUNT = 100;
/** Long enough for the counter to have mounted its scorer picker. */
const READING_MS = 2500;
const GAME = 'Rainier HC away';

/**
 * A string matches any part of a button's name, whatever its case, so short names such as Add and
 * Back are given as anchored expressions. Of several matches the last in the document is taken.
 */
const button = ({ page }: Phone, name: string | RegExp) => page.getByRole('button', { name }).last();

/** An opponent's stat is recorded at once. Two take turns, so that the last tap's notice can't pass for the answer. */
function tapStat(phone: Phone, count: number) {
  // Count 0 is a Steal and count 99 a Block, so a hundred taps make fifty of each.
  const stat = count % 2 ? 'Block' : 'Steal';
  return tap(phone, button(phone, `${stat}: Rainier HC`), { selector: '[role=status]', text: stat, mayBeBusy: true });
}

/**
 * Returns the time until a player's name shows. Going back without choosing a scorer and the pause
 * come after that, so neither is counted.
 */
async function openPicker(phone: Phone) {
  const player = { selector: '[role=button]', text: 'Clara Berg', mayBeBusy: true };
  const time = await tap(phone, button(phone, 'Goal: Willow Creek Foxes'), player);
  await button(phone, /^Back$/).click();
  await phone.page.waitForTimeout(READING_MS);
  return time;
}

/**
 * The lineup and the score are stored before the phone opens, with every member of the team in the
 * lineup. The reset comes first, or it would wipe them.
 */
function timeTaps(bench: Bench) {
  const { standIn } = bench.server;
  standIn.reset();
  const { id: gameId, teamId } = standIn.store.find('events', { title: GAME })!;
  for (const { id } of standIn.store.where('members', { teamId }))
    standIn.store.add('lineups', { teamId, eventId: gameId, teamMemberId: id });
  standIn.store.add('scores', { teamId, eventId: gameId });

  return withPhone(bench, { ...app, email: 'mia@example.com' }, async (phone) => {
    await readHome(phone, app);
    await phone.page.evaluate((id) => screenProps().navigator.push('score', { gameId: id }), gameId);
    await button(phone, /^Add$/).click();
    await button(phone, 'Edit in Play-by-Play Mode').click();
    await waitFor(phone, { selector: '[role=heading]', text: '0 - 0' });
    await phone.page.waitForTimeout(READING_MS);

    const firstPicker = await openPicker(phone);
    const stats: number[] = [];
    for (let count = 0; count < TAP_COUNT; count++) stats.push(await tapStat(phone, count));
    const lastPicker = await openPicker(phone);
    const countStored = () => standIn.store.where('stats', { eventId: gameId }).length;
    // The taps are answered before they are saved, so this waits up to 50 × 200 ms, or 10 seconds,
    // for the store to catch up. A count other than 100, lower or higher, fails the run, since its
    // times would describe taps that were lost or doubled.
    for (let wait = 0; wait < 50 && countStored() < TAP_COUNT; wait++) await phone.page.waitForTimeout(200);
    const stored = countStored();
    if (stored !== TAP_COUNT) throw new Error(`${TAP_COUNT} taps were stored as ${stored} stats`);
    return { firstStat: stats[0]!, lastStat: stats.at(-1)!, anyStat: median(stats), firstPicker, lastPicker };
  });
}

/** The time until the live counter answers a tap. No tap waits for the one before to be saved. */
export const counter: Figure = async (bench) => {
  const runs: Awaited<ReturnType<typeof timeTaps>>[] = [];
  for (let run = 0; run < RUNS; run++) runs.push(await timeTaps(bench));
  // Each line takes the median of its own step, so the five lines may come from different runs.
  const line = (label: string, step: keyof (typeof runs)[number]) => {
    const time = median(runs.map((run) => run[step]));
    return `${label}: ${ms(time)} ${aim(time, AIM_MS)}`;
  };
  return [
    line('first tap on a stat', 'firstStat'),
    line('hundredth tap on a stat', 'lastStat'),
    line('median of the hundred', 'anyStat'),
    line('the scorer picker, first opening', 'firstPicker'),
    line('the scorer picker, after the hundred', 'lastPicker'),
  ];
};
