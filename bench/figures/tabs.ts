/*
 * Times the first and second tap on the Stats tab against taps on Events and Scores, for a team
 * with a long history. The server is seeded once with 40 games, whose lineups are then spread over
 * all players. Each run opens a fresh phone, so its first taps really are the first, and the
 * medians over the runs give the ratios.
 */
import { buildDemoTeam } from '../../standin/demo/demoTeam.ts';
import type { Day, TeamPlan } from '../../standin/demo/plan.ts';
import { smallTeams } from '../../standin/demo/smallTeams.ts';
import type { Content } from '../pageHelpers.ts';
import { type Bench, readHome, tapTab, withPhone } from '../phone.ts';
import { aim, type Figure, median, ms } from '../report.ts';
import { app, appScreens } from '../sites.ts';

const SOFTBALL = 10000;
const PLAYERS = 60;
/**
 * How far the lineup moves on through the members from one game to the next.
 */
const PLAYERS_PER_GAME = 11;
const SEASONS = 5;
const GAMES_PER_SEASON = 8;
const RUNS = 5;

/** A softball team of 60 players with five seasons, in each of which they have taken turns. */
function seedSoftballTeam({ server: { standIn } }: Bench) {
  const small = smallTeams.find(({ team }) => team.sportId === SOFTBALL)!;
  const game = small.events.find(({ result }) => result)!;
  const result = { ...game.result, mvp: undefined }; // who is not one of these players
  const people: TeamPlan['people'] = Array.from({ length: PLAYERS }, (_, i) =>
    i ? { name: `Player ${i + 1}` } : { name: 'Ann Baker', email: 'ann@example.com', role: 'administrator' },
  );
  // Counts down, so index 0 is "Season 5", the latest.
  const names = Array.from({ length: SEASONS }, (_, i) => `Season ${SEASONS - i}`);
  const day = (week: number, weekday: 'mon' | 'sat' | 'sun'): Day => `${week} ${weekday}`;
  // Season 5 starts in week -8 and Season 1 in week -40. Each ends on the Sunday before the next
  // one starts.
  const firstWeek = (season: number) => -(season + 1) * GAMES_PER_SEASON;
  const seasons = names.map((name, i) => ({
    name,
    from: day(firstWeek(i), 'mon'),
    to: day(firstWeek(i) + GAMES_PER_SEASON - 1, 'sun'),
  }));
  // One Saturday game in each week of a season, all copies of the same finished game.
  const events = names.flatMap((season, i) =>
    Array.from({ length: GAMES_PER_SEASON }, (_, week) => ({
      ...game,
      result,
      season,
      day: day(firstWeek(i) + week, 'sat'),
    })),
  );
  standIn.reset((seeding, now) => void buildDemoTeam(seeding, now, { ...small, people, seasons, events }));

  // The plan's lineups always begin with the same players.
  const { store } = standIn;
  const members = store.rows('members');
  // Runs after the reset, which creates the rows that it changes.
  store.rows('events').forEach(({ id: eventId }, gameIndex) => {
    store.where('baseballLineups', { eventId, ours: true }).forEach((entry, i) => {
      // Wraps around at the end: with 60 members, game 5 starts at member 55 and its sixth entry
      // is member 0 again. Eight games of 11 make 88 places, enough for everyone to play in each
      // season.
      const { id: player, name: playerName } = members[(gameIndex * PLAYERS_PER_GAME + i) % members.length]!;
      store.update('baseballLineups', entry, { player, playerName });
    });
  });
}

/**
 * The keys are the tabs' labels and also name the times. Their order must match the destructuring
 * in `tabs`.
 */
const contents: Record<string, Content> = {
  Events: app.events,
  Scores: appScreens.scores,
  Stats: { selector: '[role=button]', text: 'AVG' },
};

const timeTabs = (bench: Bench) =>
  withPhone(bench, app, async (phone) => {
    await readHome(phone, app);
    const times: Record<string, number> = {};
    // All first taps come before any second one, so each tab has been visited once by then.
    for (const visit of ['first', 'second'])
      for (const [name, content] of Object.entries(contents)) {
        times[`${visit} ${name}`] = await tapTab(phone, name, content);
        // Every timed tap starts from the home screen. The time of this one is dropped.
        await tapTab(phone, 'Home', app.home);
      }
    return times;
  });

/** The first and second tap on the stats tab, beside those on the tabs next to it. */
export const tabs: Figure = async (bench) => {
  seedSoftballTeam(bench);
  const runs: Record<string, number>[] = [];
  for (let run = 0; run < RUNS; run++) runs.push(await timeTabs(bench));
  return ['first', 'second'].map((visit) => {
    const [events, scores, stats] = Object.keys(contents).map((name) =>
      median(runs.map((run) => run[`${visit} ${name}`]!)),
    );
    // With 300 ms for Stats, 250 ms for Scores and 200 ms for Events, the ratio is 300 / 250 =
    // 1.20.
    const ratio = stats! / Math.max(events!, scores!);
    return `${visit} tap on Stats: ${ms(stats!)}, on Scores ${ms(scores!)}, on Events ${ms(events!)}; ${ratio.toFixed(2)} times the slower one ${aim(ratio, 1)}`;
  });
};
