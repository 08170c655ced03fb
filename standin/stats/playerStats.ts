// The players' statistics of one game of the general sports: counted from its entries, or changed by hand.
import { found } from '../kit/refusal.ts';
import type { Asking } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { percent } from '../scores/pairs.ts';
import { scoreSetting } from '../scores/settings.ts';
import { player } from '../teams/people.ts';
import { familyOf } from '../teams/sports.ts';
import { type Figures, gameFigures } from './figures.ts';

export const isGeneral = (sportId: number) => ['goal', 'net', 'combat'].includes(familyOf(sportId));

type Kind = 'ScoreMethod' | 'StatsCriterion' | 'Card';

/** The columns of a sport, in their order, filled with a player's figures. */
export function gameStats(sportId: number, figures: Figures, goalie: boolean, edited: ReadonlySet<string> = new Set()) {
  const { scoreMethods, statsCriteria, cardTypes } = scoreSetting(sportId);
  let id = 0;
  const n = (name: string) => figures[name] ?? 0;
  const count = (type: Kind, name: string, value = n(name), onlyEdit = false) => ({
    id: ++id,
    name,
    type,
    value,
    valueType: 'Count',
    editable: true,
    edited: edited.has(name),
    onlyEdit,
  });
  const rate = (type: Kind, name: string, pair: [number, number]) => ({
    ...count(type, `${name}SuccessRate`, percent(pair)),
    valueType: 'Percentage',
    editable: false,
  });
  const field = [
    ...scoreMethods.flatMap(({ name, success }) =>
      success
        ? [
            count('ScoreMethod', `${name}Made`),
            count('ScoreMethod', `${name}Attempted`),
            rate('ScoreMethod', name, [n(`${name}Made`), n(`${name}Attempted`)]),
          ]
        : [count('ScoreMethod', name)],
    ),
    ...(scoreMethods.some(({ assist }) => assist) && !statsCriteria.some(({ name }) => name === 'assist')
      ? [count('StatsCriterion', 'assist')]
      : []),
    ...statsCriteria
      .filter(({ name }) => name !== 'save')
      .flatMap(({ name, failure }) => [
        count('StatsCriterion', name),
        ...(failure
          ? [
              count('StatsCriterion', `${name}Failure`, Math.max(0, n(`${name}Attempted`) - n(name)), true),
              rate('StatsCriterion', name, [n(name), n(`${name}Attempted`)]),
            ]
          : []),
      ]),
    ...(cardTypes.length ? [count('Card', 'card')] : []),
  ];
  const saves = statsCriteria.some(({ name }) => name === 'save')
    ? [
        count('StatsCriterion', 'save'),
        count('StatsCriterion', 'saveAttempted'),
        rate('StatsCriterion', 'save', [n('save'), n('saveAttempted')]),
      ]
    : [];
  return { stats: field, goalieStats: goalie ? saves : [] };
}

function rows(store: Store, gameId: number) {
  const event = found(store.get('events', gameId));
  const { sportId } = found(store.get('teams', event.teamId));
  const figures = gameFigures(store, event);
  const goalies = new Set(store.where('goalies', { eventId: gameId }).map(({ playerId }) => playerId));
  const players = store.where('lineups', { eventId: gameId }).flatMap(({ id, teamMemberId }) => {
    const own = figures.get(teamMemberId);
    if (!own && !goalies.has(id)) return [];
    const edits = store.where('playerStats', { eventId: gameId, playerId: id }).map(({ name }) => name);
    const { name, picture } = player(store, teamMemberId);
    const memberType = store.get('members', teamMemberId)?.memberType ?? '';
    return {
      player: { id, name, teamMemberId, memberType, profileImage: picture },
      ...gameStats(sportId, own ?? {}, goalies.has(id), new Set(edits)),
    };
  });
  // Names the columns while there is nobody to show.
  const nobody = { id: 0, name: '', teamMemberId: 0, memberType: '', profileImage: '' };
  return players.length ? players : [{ player: nobody, ...gameStats(sportId, {}, true) }];
}

interface Change {
  playerId: number;
  stats: { name: string; value: number | string }[];
  goalieStats: { name: string; value: number | string }[];
}

export const playerStatsFields = {
  getPlayerGeneralStats: ({ gameId }: { gameId: number }, { store }: Asking) => rows(store, gameId),
  updatePlayerGeneralStats: ({ gameId, input }: { gameId: number; input: Change[] }, { store }: Asking) => {
    const event = found(store.get('events', gameId));
    for (const { playerId, stats, goalieStats } of input) {
      const { teamMemberId } = found(store.get('lineups', playerId));
      const before = gameFigures(store, event).get(teamMemberId) ?? {};
      for (const [goalie, list] of [[false, stats] as const, [true, goalieStats] as const])
        for (const { name, value } of list) {
          const old = store.where('playerStats', { eventId: gameId, playerId }).find((row) => row.name === name);
          if (old) store.change('playerStats', old, { value: Number(value) || 0 });
          else if ((before[name] ?? 0) !== Number(value))
            store.add('playerStats', { eventId: gameId, playerId, goalie, name, value: Number(value) || 0 });
        }
    }
    return rows(store, gameId);
  },
  /** Back to what the entries count. */
  deletePlayerGeneralStats: ({ gameId, playerId }: { gameId: number; playerId: number }, { store }: Asking) => {
    store.remove('playerStats', { eventId: gameId, playerId });
    store.remove('goalies', { eventId: gameId, playerId });
    return rows(store, gameId);
  },
  createGoaliePlayers: ({ gameId, lineups }: { gameId: number; lineups: { id: number }[] }, { store }: Asking) => {
    store.remove('goalies', { eventId: gameId });
    for (const { id } of lineups) store.add('goalies', { eventId: gameId, playerId: id });
    return rows(store, gameId);
  },
};
