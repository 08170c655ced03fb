/*
 * Measures the time from a touch to the content it leads to, in the app and in the baseline page.
 * One part visits the Events tab twice and then opens Settings, first on a fresh phone and again
 * after a reload. The other opens a game and an event from their cards as a footballer and
 * compares the two. The figure repeats each measurement five times and turns the times into lines
 * of text.
 */
import type { Content } from '../pageHelpers.ts';
import { type Bench, type Phone, push, readHome, tap, tapTab, withPhone } from '../phone.ts';
import { aim, compareTimes, type Figure, inTurns, median, ms } from '../report.ts';
import { app, appScreens, baseline, type Site } from '../sites.ts';

/** How long a user looks at a list before tapping a card. */
const CHOOSING_MS = 2000;

/**
 * The order gives the steps their meaning. The first tap on Events must be the first since the
 * page loaded, the return to Home lets the second tap find Events already visited, and Settings
 * must not have been opened before. The times of the taps on Home are dropped.
 */
async function visitScreens(phone: Phone, site: Site) {
  await readHome(phone, site);
  const firstTap = await tapTab(phone, 'Events', site.events);
  await tapTab(phone, 'Home', site.home);
  const secondTap = await tapTab(phone, 'Events', site.events);
  await tapTab(phone, 'Home', site.home);
  const firstOpening = await push(phone, 'settings', site.settings);
  return { firstTap, secondTap, firstOpening };
}

const timeVisits = (bench: Bench, site: Site) =>
  withPhone(bench, site, async (phone) => {
    // Both visits use the same phone, so the reload finds the code that the first visit left in
    // the browser's cache. It returns once the new page is committed, and readHome then waits for
    // the content.
    const firstVisit = await visitScreens(phone, site);
    await phone.page.reload({ waitUntil: 'commit' });
    return { firstVisit, cached: await visitScreens(phone, site) };
  });

/** Tom plays football. */
const footballer: Site = { ...app, email: 'tom@example.com' };

/**
 * The content passed in decides when the clock stops: at the game's result, or at its whole page.
 * The pause before the tap is not timed.
 */
const timeGameFromCard = (bench: Bench, content: Content) =>
  withPhone(bench, footballer, async (phone) => {
    await readHome(phone, app);
    await tapTab(phone, 'Scores', appScreens.scores);
    await phone.page.waitForTimeout(CHOOSING_MS);
    return tap(phone, phone.page.getByRole('button', { name: /^\d.*Eastbank Rovers/ }).first(), content);
  });

/**
 * The tap on List only brings up the cards, and its time is dropped. The event may be a league
 * game, a practice or a training, whichever card comes first.
 */
const timeEventFromCard = (bench: Bench) =>
  withPhone(bench, footballer, async (phone) => {
    await readHome(phone, app);
    await tapTab(phone, 'Events', app.events);
    await tap(phone, phone.page.getByRole('tab', { name: 'List' }), appScreens.eventList);
    await phone.page.waitForTimeout(CHOOSING_MS);
    return tap(
      phone,
      phone.page.getByRole('button', { name: /^(League|Practice|Training)/i }).first(),
      appScreens.event,
    );
  });

/** The time until a tab or a pushed screen shows its content. */
export const open: Figure = async (bench) => {
  const times = await inTurns(
    5,
    () => timeVisits(bench, app),
    () => timeVisits(bench, baseline),
  );
  // The last argument is 1.5 for cached code and 2 for a first visit, so the cached steps are held
  // to the stricter number.
  const compare = (visit: 'firstVisit' | 'cached', step: 'firstTap' | 'secondTap' | 'firstOpening') =>
    compareTimes(
      times.app.map((run) => run[visit][step]),
      times.baseline.map((run) => run[visit][step]),
      visit === 'cached' ? 1.5 : 2,
    );
  // The results come back under the names app and baseline, but here app holds the games and
  // baseline the events.
  const cards = await inTurns(
    5,
    () => timeGameFromCard(bench, appScreens.scoreResult),
    () => timeEventFromCard(bench),
  );
  const [game, event] = [median(cards.app), median(cards.baseline)];
  // The whole page has no counterpart to take turns with, so it runs alone and its line carries no
  // aim.
  const wholePages: number[] = [];
  for (let run = 0; run < 5; run++) wholePages.push(await timeGameFromCard(bench, appScreens.score));
  // The card's line divides the two medians: 300 ms for a game and 250 ms for an event give 1.20,
  // which is over the aim of 1.
  return [
    `first opening of Settings, first visit: ${compare('firstVisit', 'firstOpening')}`,
    `first opening of Settings, code cached: ${compare('cached', 'firstOpening')}`,
    `first tap on Events, first visit: ${compare('firstVisit', 'firstTap')}`,
    `first tap on Events, code cached: ${compare('cached', 'firstTap')}`,
    `second tap on Events: ${compare('cached', 'secondTap')}`,
    `a game's result from its card: ${ms(game)}, ${(game / event).toFixed(2)} times an event's ${ms(event)} ${aim(game / event, 1)}`,
    `its whole page, which waits for the server: ${ms(median(wholePages))}`,
  ];
};
