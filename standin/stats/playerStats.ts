// Players' stats in one game of a general sport: counted from its entries, or edited by hand.
import { orNotFound } from '../kit/httpError.ts';
import type { RequestContext } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { removeLineupEntry } from '../scores/lineups.ts';
import { percent } from '../scores/pairs.ts';
import { getScoreSetting } from '../scores/settings.ts';
import { getMemberProfile } from '../teams/memberQueries.ts';
import { getSportFamily } from '../teams/sports.ts';
import { getPoints, hasPoints } from './figures.ts';
import { getGameStats, type Stats } from './gameStats.ts';

/**
 * Turns the stats of one game into table rows and takes corrections to them. toStatColumns lays
 * out the columns from the sport's setting, and getPlayerStatRows fills them for each lineup
 * entry. The resolvers first write to the store and then build all rows anew, so a reply shows the
 * state after the change. A correction is saved as a difference from the counted value, which lets
 * entries that are added later still count.
 */
export const isGeneralSport = (sportId: number) => ['goal', 'net', 'combat'].includes(getSportFamily(sportId));

type StatType = 'ScoreMethod' | 'StatsCriterion' | 'Card';

/** The sport's stat columns in display order, filled with a player's values. */
export function toStatColumns(sportId: number, stats: Stats, goalie: boolean, edited: ReadonlySet<string> = new Set()) {
  // Column ids are given in the order in which the columns are built, and every column takes one,
  // rates and points included. The goalie columns come last and are built even when they aren't
  // returned, so a field player's ids are the same with or without them.
  const { scoreMethods, statsCriteria, cardTypes } = getScoreSetting(sportId);
  let id = 0;
  const stat = (name: string) => stats[name] ?? 0;
  // Failures are no stat of their own but attempts minus successes, so a failure column counts as
  // edited when the Attempted stat was.
  const count = (type: StatType, name: string, value = stat(name), onlyEdit = false) => ({
    id: ++id,
    name,
    type,
    value,
    valueType: 'Count',
    editable: true,
    edited: edited.has(name.replace(/Failure$/, 'Attempted')),
    onlyEdit,
  });
  // Goes through `count` to take its id, then overrides the fields that differ. A rate follows
  // from its two counts and can't be edited itself.
  const rate = (type: StatType, name: string, pair: [number, number]) => ({
    ...count(type, `${name}SuccessRate`, percent(pair)),
    valueType: 'Percentage',
    editable: false,
  });
  // Points are derived too and so aren't editable. With 5 attempts and 3 successes a failure
  // column shows 2; the lower limit of 0 guards against more successes than attempts. The single
  // assist column stands for all score methods and gives way to a criterion named assist. Saves
  // are left to the goalie columns.
  const fieldPlayerColumns = [
    ...(hasPoints(sportId) ? [{ ...count('ScoreMethod', 'points', getPoints(sportId, stats)), editable: false }] : []),
    ...scoreMethods.flatMap(({ name, success }) =>
      success
        ? [
            count('ScoreMethod', `${name}Made`),
            count('ScoreMethod', `${name}Attempted`),
            rate('ScoreMethod', name, [stat(`${name}Made`), stat(`${name}Attempted`)]),
          ]
        : [count('ScoreMethod', name)],
    ),
    ...(scoreMethods.some(({ assist }) => assist) && !statsCriteria.some(({ name }) => name === 'assist')
      ? [count('StatsCriterion', 'assist')]
      : []),
    ...statsCriteria
      .filter(({ name, player }) => player && name !== 'save')
      .flatMap(({ name, failure }) => [
        count('StatsCriterion', name),
        ...(failure
          ? [
              count('StatsCriterion', `${name}Failure`, Math.max(0, stat(`${name}Attempted`) - stat(name)), true),
              rate('StatsCriterion', name, [stat(name), stat(`${name}Attempted`)]),
            ]
          : []),
      ]),
    ...(cardTypes.length ? [count('Card', 'card')] : []),
  ];
  // Depends on the sport alone. Whether the player is shown as a goalie is decided in the return
  // below.
  const goalieColumns = statsCriteria.some(({ name }) => name === 'save')
    ? [
        count('StatsCriterion', 'save'),
        count('StatsCriterion', 'saveAttempted'),
        rate('StatsCriterion', 'save', [stat('save'), stat('saveAttempted')]),
      ]
    : [];
  return { stats: fieldPlayerColumns, goalieStats: goalie ? goalieColumns : [] };
}

/**
 * Two kinds of id meet here: goalies and edits refer to the lineup entry, the counted stats to the
 * team member.
 */
function getPlayerStatRows(store: Store, gameId: number) {
  const event = orNotFound(store.get('events', gameId));
  const { sportId } = orNotFound(store.get('teams', event.teamId));
  const statsByMember = getGameStats(store, event);
  const goalies = new Set(store.where('goalies', { eventId: gameId }).map(({ playerId }) => playerId));
  const players = store.where('lineups', { eventId: gameId }).map(({ id, teamMemberId }) => {
    const playerStats = statsByMember.get(teamMemberId) ?? {};
    // A player counts as a goalie when chosen as one or when attempted saves were counted, even if
    // their number is 0.
    const isGoalie = goalies.has(id) || 'saveAttempted' in playerStats;
    // Only the names are needed, to mark the columns; the differences themselves are already part
    // of the counted stats.
    const edits = store.where('playerStats', { eventId: gameId, playerId: id }).map(({ name }) => name);
    const { name, picture } = getMemberProfile(store, teamMemberId);
    const memberType = store.get('members', teamMemberId)?.memberType ?? '';
    return {
      player: { id, name, teamMemberId, memberType, profileImage: picture },
      ...toStatColumns(sportId, playerStats, isGoalie, new Set(edits)),
    };
  });
  // The app takes its columns from the first row, the goalies' too, so a placeholder row always leads.
  const placeholder = { id: 0, name: '', teamMemberId: 0, memberType: '', profileImage: '' };
  return [{ player: placeholder, ...toStatColumns(sportId, {}, true) }, ...players];
}

/**
 * `playerId` is the id of a lineup entry. Values may arrive as text, and text that is no number is
 * taken as 0.
 */
interface PlayerStatsInput {
  playerId: number;
  stats: { name: string; value: number | string }[];
  goalieStats: { name: string; value: number | string }[];
}

export const playerStatsResolvers = {
  getPlayerGeneralStats: ({ gameId }: { gameId: number }, { store }: RequestContext) =>
    getPlayerStatRows(store, gameId),
  updatePlayerGeneralStats: (
    { gameId, input }: { gameId: number; input: PlayerStatsInput[] },
    { store }: RequestContext,
  ) => {
    const event = orNotFound(store.get('events', gameId));
    for (const { playerId, stats, goalieStats } of input) {
      const { teamMemberId } = orNotFound(store.get('lineups', playerId));
      // A correction that isn't sent again is dropped.
      const sent = new Set([...stats, ...goalieStats].map(({ name }) => name));
      // Must come before the stats are read below, or they would still contain the dropped
      // corrections.
      for (const { name } of store.where('playerStats', { eventId: gameId, playerId }))
        if (!sent.has(name)) store.remove('playerStats', { eventId: gameId, playerId, name });
      // The value includes the corrections that remain. It is read once per player, and each sent
      // value is compared with it.
      const before = getGameStats(store, event).get(teamMemberId) ?? {};
      for (const [goalie, list] of [[false, stats] as const, [true, goalieStats] as const])
        for (const { name, value } of list) {
          // The new difference is added to the old one. With 2 counted goals and a correction of
          // 1, `before` is 3; sending 5 gives 2, the saved difference becomes 3, and 2 + 3 is the
          // 5 that was sent.
          const difference = (Number(value) || 0) - (before[name] ?? 0);
          const old = store.find('playerStats', { eventId: gameId, playerId, name });
          // A value sent unchanged creates no correction, so its column isn't marked as edited.
          if (old) store.update('playerStats', old, { difference: old.difference + difference });
          else if (difference) store.add('playerStats', { eventId: gameId, playerId, goalie, name, difference });
        }
    }
    return getPlayerStatRows(store, gameId);
  },
  /** Every member of the lineup has a row, so the player leaves the lineup. */
  deletePlayerGeneralStats: ({ gameId, playerId }: { gameId: number; playerId: number }, { store }: RequestContext) => {
    removeLineupEntry(store, gameId, playerId);
    return getPlayerStatRows(store, gameId);
  },
  createGoaliePlayers: (
    { gameId, lineups }: { gameId: number; lineups: { id: number }[] },
    { store }: RequestContext,
  ) => {
    // The list replaces the earlier choice, so an empty one clears it. The ids are those of lineup
    // entries, which getPlayerStatRows compares them with.
    store.remove('goalies', { eventId: gameId });
    for (const { id } of lineups) store.add('goalies', { eventId: gameId, playerId: id });
    return getPlayerStatRows(store, gameId);
  },
};
