// The stats editor's form holds only what was typed, so a reload changes the other values and leaves these alone.
import type { GetPlayerGeneralStatsQuery, InputPlayerGeneralStats } from '@/api/graphql/operations';
import { toStatColumn } from '@/sports/statColumns';
import { commonParseInt } from '@/utils/numbers';
import { isSame } from '../kit/merge';
import type { RemovedPlayer } from './removedStats';

/** `player.id` is that of the lineup entry. A row with the id 0 is no player: it only names the game's stats. */
export type PlayerGeneralStats = GetPlayerGeneralStatsQuery['getPlayerGeneralStats'][number];
type GeneralStatItem = PlayerGeneralStats['stats'][number];
export type StatList = 'stats' | 'goalieStats';
/** The typed digits, by the stat's name. */
export type TypedStats = Partial<Record<string, string>>;
/** By `player.teamMemberId`: who is taken out of the lineup and added again has another `id`. */
export type PlayerStatsForm = Partial<Record<number, Partial<Record<StatList, TypedStats>> & { name: string }>>;

/** The rows that a table or an editor of this list shows. */
export const playersOf = (rows: readonly PlayerGeneralStats[], list: StatList) =>
  rows.filter((row) => row.player.id > 0 && (list === 'stats' || row.goalieStats.length > 0));

export function filterForm(
  form: PlayerStatsForm,
  isWanted: (memberId: string, stat: string) => boolean,
): PlayerStatsForm {
  const players = Object.entries(form).map(([memberId, lists]) => {
    const wanted = (typed: TypedStats = {}) =>
      Object.fromEntries(Object.entries(typed).filter(([stat]) => isWanted(memberId, stat)));
    return [memberId, { ...lists, stats: wanted(lists?.stats), goalieStats: wanted(lists?.goalieStats) }];
  });
  return Object.fromEntries(players);
}

/** What is typed in `older` and not in `newer`. */
export function withoutNewer(older: PlayerStatsForm, newer: PlayerStatsForm): PlayerStatsForm {
  const typedIn = (lists: PlayerStatsForm[number]) => ({ ...lists?.stats, ...lists?.goalieStats });
  const rest = filterForm(older, (memberId, stat) => typedIn(newer[Number(memberId)])[stat] === undefined);
  return Object.fromEntries(Object.entries(rest).filter(([, lists]) => Object.keys(typedIn(lists)).length));
}

/** The editable stats with the typed values. An emptied input counts as 0. */
const withTyped = (items: readonly GeneralStatItem[], typed: TypedStats = {}) =>
  items
    .filter(({ editable }) => editable)
    .map(({ id, name, type, value }) => ({
      id,
      name,
      type,
      value: typed[name] === undefined ? value : (commonParseInt(typed[name]) ?? 0),
    }));

/** What was typed, with attempts raised where they are fewer than the successes ("goalMade", or "save"). */
export function raiseAttempts(items: readonly GeneralStatItem[], typed: TypedStats = {}): TypedStats {
  const counts = withTyped(items, typed);
  const raised = counts.flatMap(({ name, value }) => {
    const base = /^(.+)Attempted$/.exec(name)?.[1];
    const made = base && counts.find((it) => it.name === `${base}Made` || it.name === base);
    return made && made.value > value ? [[name, String(made.value)]] : [];
  });
  return raised.length ? { ...typed, ...Object.fromEntries(raised) } : typed;
}

/** The server sends failures but takes attempts: 3 of "attackFailure" beside 5 of "attack" are 8 of "attackAttempted". */
const failuresToAttempts = (counts: ReturnType<typeof withTyped>) =>
  counts.map((item) => {
    const base = /^(.+)Failure$/.exec(item.name)?.[1];
    const successes = counts.find(({ name }) => name === base)?.value ?? 0;
    return base ? { ...item, name: `${base}Attempted`, value: item.value + successes } : item;
  });

function toPlayerInput({ player, stats, goalieStats }: PlayerGeneralStats, typed: PlayerStatsForm[number]) {
  const countsOf = (items: readonly GeneralStatItem[], list: StatList) =>
    failuresToAttempts(withTyped(items, raiseAttempts(items, typed?.[list])));
  return { playerId: player.id, stats: countsOf(stats, 'stats'), goalieStats: countsOf(goalieStats, 'goalieStats') };
}

/** Only the players whose stats change, each with all their stats: the server may not keep those that are missing. */
export const toStatsInput = (rows: readonly PlayerGeneralStats[], form: PlayerStatsForm): InputPlayerGeneralStats[] =>
  playersOf(rows, 'stats').flatMap((row) => {
    const input = toPlayerInput(row, form[row.player.teamMemberId]);
    return isSame(input, toPlayerInput(row, undefined)) ? [] : [input];
  });

/** For whom something was typed who is no longer in these `rows`, or no longer as a goalie. */
export const findRemoved = (rows: readonly PlayerGeneralStats[], form: PlayerStatsForm): RemovedPlayer[] =>
  Object.entries(form).map(([memberId, lists]) => {
    const row = rows.find(({ player }) => String(player.teamMemberId) === memberId);
    const lost = { ...(!row?.stats.length && lists?.stats), ...(!row?.goalieStats.length && lists?.goalieStats) };
    const figures = Object.entries(lost).map(
      ([stat, typed]) => [toStatColumn(stat).title, commonParseInt(typed) ?? 0] as const,
    );
    return { name: lists?.name ?? '', figures };
  });
