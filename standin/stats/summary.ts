// The team's statistics of a season, a tournament or all time: totals, and who leads in what.
import type { StatsLeader, StatsSummary } from '../../src/api/records/index.ts';
import { found } from '../kit/refusal.ts';
import type { Asking, Router } from '../kit/router.ts';
import { nullText } from '../kit/wire.ts';
import { percent, sum } from '../scores/pairs.ts';
import { outcome, resultOf } from '../scores/scoreboard.ts';
import { scoreSetting } from '../scores/settings.ts';
import type { Row } from '../tables.ts';
import { nameOf, pictureOf, present } from '../teams/people.ts';
import { type Family, familyOf } from '../teams/sports.ts';
import { baseballRates, type Figures, gameFigures, sumOf } from './figures.ts';

type Event = Row<'events'>;
type Asked = Pick<Asking, 'store' | 'teamId'>;

/** How many events a member came to; `count` of `total`. */
export const attended = ({ store }: Asked, events: Event[], teamMemberId: number) =>
  events.filter(({ id }) => store.find('attendances', { teamMemberId, eventId: id })?.going).length;

/** Each member's figures over some games. */
export function memberFigures({ store }: Asked, events: Event[]): Map<number, Figures> {
  const all = new Map<number, Figures[]>();
  for (const event of events)
    for (const [id, figures] of gameFigures(store, event)) all.set(id, [...(all.get(id) ?? []), figures]);
  return new Map([...all].map(([id, list]) => [id, sumOf(list)]));
}

interface Leading {
  count: number;
  /** Above 0: `count` is a part of it. */
  total?: number;
  rate?: number;
}
const SHOWN = 10;

/** The best members; whoever has nothing isn't ranked. */
function leaders(asked: Asked, of: (member: Row<'members'>) => Leading | undefined, lowest = false): StatsLeader[] {
  const { store } = asked;
  const value = ({ count, rate }: Leading) => rate ?? count;
  const ranked = present(asked)
    .map((member) => ({ member, leading: of(member) }))
    .filter(
      (row): row is { member: Row<'members'>; leading: Leading } => !!row.leading && (lowest || value(row.leading) > 0),
    )
    .sort((a, b) => (lowest ? 1 : -1) * (value(a.leading) - value(b.leading)))
    .slice(0, SHOWN);
  return ranked.map(({ member, leading: { count, total = 0, rate = 0 } }) => ({
    rank: ranked.findIndex(({ leading }) => value(leading) === (rate || count)) + 1,
    userId: member.userId,
    teamMemberId: member.id,
    userName: nameOf(store, member),
    userProfileImage: nullText(pictureOf(store, member)),
    count,
    total,
    rate,
  }));
}

type Period = { games: Event[]; events: Event[]; sportId: number; figures: Map<number, Figures> };
/** Each list by its name without "Leaders". */
type Lists = Record<string, StatsLeader[]>;

function listsOf(asked: Asked, { games, figures, sportId }: Period): Lists {
  const family = familyOf(sportId);
  const n = (id: number, name: string) => figures.get(id)?.[name] ?? 0;
  const counts = (...names: string[]) =>
    Object.fromEntries(names.map((name) => [name, leaders(asked, ({ id }) => ({ count: n(id, name) }))]));
  const share = (part: string, whole: string) =>
    leaders(asked, ({ id }) => {
      const total = n(id, whole);
      return total ? { count: n(id, part), total, rate: percent([n(id, part), total]) } : undefined;
    });

  if (family === 'football') return counts('goal', 'assist', 'card');
  if (family === 'lacrosse') {
    const women = sportId === 4;
    return {
      ...counts('goal', 'assist'),
      shotSuccessRate: share('goal', 'shot'),
      ...(women ? counts('draw') : counts('faceOff')),
      ...counts('groundBall'),
      ...(women && { ...counts('intercept'), interceptSuccessRate: share('intercept', 'interceptAttempted') }),
      ...counts('clear'),
      clearSuccessRate: share('clear', 'clearAttempted'),
      ...counts('foul', 'save'),
      savingPercentage: share('save', 'saveAttempted'),
    };
  }
  if (family === 'baseball') return baseballLists(asked, games, figures);
  const { scoreMethods, statsCriteria } = scoreSetting(sportId);
  return {
    ...Object.assign(
      {},
      ...scoreMethods.map(({ name, success }) =>
        success
          ? {
              [name]: leaders(asked, ({ id }) => ({ count: n(id, `${name}Made`) })),
              [`${name}SuccessRate`]: share(`${name}Made`, `${name}Attempted`),
            }
          : counts(name),
      ),
    ),
    ...(scoreMethods.some(({ assist }) => assist) && counts('assist')),
    ...Object.assign(
      {},
      ...statsCriteria.map(({ name, failure }) => ({
        ...counts(name),
        ...(failure && { [`${name}SuccessRate`]: share(name, `${name}Attempted`) }),
      })),
    ),
  };
}

const batting = 'HR RBI H Single Double Triple R BB SO HBP SB CS SAC SF'.split(' ');
const pitching = 'BF #P HA RA ER BBA K HB W L SV WP HRA'.split(' ');
const columnOf: Record<string, string> = { Single: '1B', Double: '2B', Triple: '3B' };

/** Averages count from so many appearances a game on; lists name the member as `userId`. */
function baseballLists(asked: Asked, games: Event[], figures: Map<number, Figures>): Lists {
  const settings = asked.store.find('baseballSettings', { teamId: asked.teamId });
  const rates = new Map([...figures].map(([id, f]) => [id, baseballRates(f, settings?.inningsPerGame || 9)]));
  const n = (id: number, name: string) => figures.get(id)?.[name] ?? 0;
  const count = (name: string) => leaders(asked, ({ id }) => ({ count: n(id, columnOf[name] ?? name) }));
  const rate = (name: string, of: string, least: number, lowest = false) =>
    leaders(
      asked,
      ({ id }) => {
        const total = n(id, of);
        return total && total >= least ? { count: n(id, 'H'), total, rate: rates.get(id)?.[name] ?? 0 } : undefined;
      },
      lowest,
    );
  const appearances = (settings?.minPlateAppearance ?? 0) * games.length;
  const outs = (settings?.minInningsPitched ?? 0) * 3 * games.length;
  const lists: Lists = {
    AVG: rate('AVG', 'PA', appearances),
    ...Object.fromEntries(batting.map((name) => [name, count(name)])),
    ...Object.fromEntries(['OBP', 'SLG', 'OPS', 'BARISP'].map((name) => [name, rate(name, 'PA', appearances)])),
    SBPCT: rate('SBPCT', 'SB', 1),
    IP: rate('IP', 'outs', 1),
    ...Object.fromEntries(pitching.map((name) => [name, count(name)])),
    ...Object.fromEntries(['ERA', 'WHIP', 'BAA'].map((name) => [name, rate(name, 'outs', outs, true)])),
    FPCT: rate('FPCT', 'TC', 1),
    ...Object.fromEntries(['E', 'PB', 'CSC'].map((name) => [name, count(name)])),
    'CS%': rate('CS%', 'SBATT', 1),
  };
  return Object.fromEntries(
    Object.entries(lists).map(([name, rows]) => [name, rows.map((row) => ({ ...row, userId: row.teamMemberId }))]),
  );
}

function totalsOf({ store, teamId }: Asked, { games, figures, sportId }: Period): Figures {
  const results = games.map((event) => resultOf(store, event)!);
  const count = (wanted: string) => results.filter((result) => outcome(result) === wanted).length;
  const [scored, conceded] = [sum(results, ({ us }) => us), sum(results, ({ opponent }) => opponent)];
  const record = { Wins: count('win'), Draws: count('draw'), Losses: count('loss') };
  const all = sumOf([...figures.values()]);
  const family: Family = familyOf(sportId);
  if (family === 'football') {
    const penalties = games.flatMap(({ id }) => store.where('goals', { eventId: id }));
    const ours = penalties.filter(({ penaltyKick, opponentGoal }) => penaltyKick && !opponentGoal);
    return { ...record, GoalsFor: scored, GoalsAgainst: conceded, GoalsByPK: ours.length };
  }
  if (family === 'lacrosse') {
    const share = (part: string, whole: string) => percent([all[part] ?? 0, all[whole] ?? 0]);
    const rows = (table: 'draws' | 'faceOffs') => games.flatMap(({ id }) => store.where(table, { eventId: id }));
    const won = (table: 'draws' | 'faceOffs') =>
      percent([rows(table).filter((row) => row.won).length, rows(table).length]);
    const ours = (table: 'groundBalls' | 'fouls' | 'possessions') => {
      const entries = games.flatMap(({ id }) => store.where(table, { eventId: id }));
      return percent([entries.filter(({ opponentId }) => !opponentId).length, entries.length]);
    };
    return {
      ...record,
      GoalsFor: scored,
      GoalsAgainst: conceded,
      ShootingPercentage: share('goal', 'shot'),
      ...(sportId === 4
        ? {
            DrawPercentage: won('draws'),
            PossessionPercentage: ours('possessions'),
            InterceptPercentage: share('intercept', 'interceptAttempted'),
          }
        : { FaceOffPercentage: won('faceOffs') }),
      GroundBallPercentage: ours('groundBalls'),
      ClearPercentage: share('clear', 'clearAttempted'),
      FoulPercentage: ours('fouls'),
      SavingPercentage: share('save', 'saveAttempted'),
    };
  }
  if (family === 'baseball') {
    const rates = baseballRates(all, store.find('baseballSettings', { teamId })?.inningsPerGame || 9);
    const counted = 'AB H R RBI 1B 2B 3B HR SO BB HBP SB CS SAC SF HA RA ER BBA K HRA E PB CSC'.split(' ');
    const rated = 'AVG OBP SLG OPS ERA WHIP BAA FPCT'.split(' ');
    return {
      ...record,
      ...Object.fromEntries(counted.map((name) => [name, all[name] ?? 0])),
      ...Object.fromEntries(rated.map((name) => [name, rates[name] ?? 0])),
      CSPCT: rates['CS%'] ?? 0,
    };
  }
  return { ...record, PointsFor: scored, PointsAgainst: conceded };
}

function summary(asked: Asked, wanted: (event: Event) => boolean, more: Partial<StatsSummary> = {}): StatsSummary {
  const { store, teamId } = asked;
  const { sportId } = found(store.get('teams', teamId));
  const events = store
    .where('events', { teamId })
    .filter((event) => Date.parse(event.endsAt) < Date.now() && wanted(event));
  const games = events.filter((event) => event.eventType === 'game' && resultOf(store, event));
  const attendance = leaders(asked, ({ id }) => {
    const count = attended(asked, events, id);
    return events.length ? { count, total: events.length, rate: percent([count, events.length]) } : undefined;
  });
  const named = (figures: Figures, lists: Lists): StatsSummary => ({
    sportId,
    ...more,
    ...Object.fromEntries(Object.entries(figures).map(([name, value]) => [`total${name}`, value])),
    ...Object.fromEntries(Object.entries(lists).map(([name, rows]) => [`${name}Leaders`, rows])),
  });
  if (familyOf(sportId) === 'other') {
    const posts = store.where('posts', { teamId });
    const comments = store.where('comments', { teamId });
    const by = (rows: { userId: number }[]) =>
      leaders(asked, ({ userId }) => ({ count: userId ? rows.filter((row) => row.userId === userId).length : 0 }));
    const totals = { Events: events.length, Posts: posts.length, Comments: comments.length };
    return named(totals, { attendance, post: by(posts), comment: by(comments) });
  }
  const period = { games, events, sportId, figures: memberFigures(asked, games) };
  const gameMvp = leaders(asked, ({ id }) => ({ count: period.figures.get(id)?.gameMvp ?? 0 }));
  return named(totalsOf(asked, period), { ...listsOf(asked, period), attendance, gameMvp });
}

/** A game belongs to the season that it names, any other event to the one it falls into. */
export const inSeason =
  ({ id, startsAt, endsAt }: Row<'seasons'>) =>
  (event: Event) =>
    event.seasonId ? event.seasonId === id : event.startsAt >= startsAt && event.startsAt <= endsAt;
export const seasonsOf = ({ store, teamId }: Asked) =>
  store.where('seasons', { teamId }).sort((a, b) => (a.startsAt < b.startsAt ? 1 : -1));

export function statsPaths({ route }: Router) {
  route('GET', 'teams/:teamId/stats', (call) =>
    seasonsOf(call).map((season) => summary(call, inSeason(season), { seasonId: season.id, seasonName: season.name })),
  );
  route('GET', 'teams/:teamId/statsByTournaments', (call) =>
    call.store
      .where('tournaments', { teamId: call.teamId })
      .map(({ id, name }) =>
        summary(call, ({ tournamentId }) => tournamentId === id, { tournamentId: id, tournamentName: name }),
      ),
  );
  route('GET', 'teams/:teamId/totalStats', (call) => summary(call, () => true));
}
