// Who plays a game of an individual sport, and how a game of bouts is set up.
import type { GameOpponentPlayer, GamePlayer, GameSettings } from '../../src/api/records/index.ts';
import { list, whole } from '../kit/kinds.ts';
import { found } from '../kit/refusal.ts';
import { given } from '../kit/resource.ts';
import type { Call, Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { blank } from '../tables.ts';
import { player } from '../teams/people.ts';
import { scoreSetting } from './settings.ts';

const E = 'teams/:teamId/events/:eventId';
type EventCall = Call<{ eventId: number }>;

const players = (store: Store, eventId: number): GamePlayer[] =>
  store.where('players', { eventId }).map((row) => {
    const member = store.get('members', row.player);
    const { name, picture } = player(store, row.player);
    const { id, createdAt, updatedAt } = row;
    const shown = { position: row.position || (member?.position ?? ''), number: row.number || (member?.number ?? '') };
    return { id, playerId: row.player, playerName: name, playerProfileImage: picture, ...shown, createdAt, updatedAt };
  });
const opponentPlayers = (store: Store, eventId: number): GameOpponentPlayer[] =>
  store.where('opponentPlayers', { eventId }).map((row) => {
    const member = store.get('opponentMembers', row.opponentPlayer);
    const { id, createdAt, updatedAt } = row;
    return {
      id,
      playerId: row.opponentPlayer,
      playerName: member?.name ?? '',
      playerProfileImage: member?.profileImage ?? '',
      position: row.position || (member?.position ?? ''),
      number: row.number || (member?.number ?? ''),
      teamName: store.get('opponents', member?.opponentId ?? 0)?.name ?? '',
      createdAt,
      updatedAt,
    };
  });

const settings = ({ store, params: { eventId } }: EventCall): GameSettings => {
  const { competition, teamCompetition, playerNum, extraPeriod } =
    store.find('gameSettings', { eventId }) ?? blank('gameSettings');
  return { competition, teamCompetition, playerNum: playerNum || 1, extraPeriod };
};

export function playerPaths({ route }: Router) {
  route('GET', `${E}/players`, ({ store, params }) => players(store, params.eventId));
  route('POST', `${E}/players`, ({ store, teamId, params: { eventId }, body }) => {
    store.remove('players', { eventId });
    for (const row of list(whole({})).read(body))
      store.add('players', { ...given('players', ['player', 'position', 'number'], row), teamId, eventId });
    return players(store, eventId);
  });
  route('GET', `${E}/opponentPlayers`, ({ store, params }) => opponentPlayers(store, params.eventId));
  route('POST', `${E}/opponentPlayers`, ({ store, teamId, params: { eventId }, body }) => {
    store.remove('opponentPlayers', { eventId });
    for (const row of list(whole({})).read(body)) {
      const one = given('opponentPlayers', ['opponentPlayer', 'position', 'number'], row);
      store.add('opponentPlayers', { ...one, teamId, eventId });
    }
    return opponentPlayers(store, eventId);
  });

  route('GET', `${E}/gameSettings`, settings);
  for (const method of ['POST', 'PUT'])
    route(method, `${E}/gameSettings`, (call) => {
      const { store, teamId, body, params } = call;
      const { eventId } = params;
      const sent = given('gameSettings', ['competition', 'teamCompetition', 'playerNum', 'extraPeriod'], body);
      const old = store.find('gameSettings', { eventId });
      if (old) store.change('gameSettings', old, sent);
      else store.add('gameSettings', { ...sent, teamId, eventId });
      return settings(call);
    });
  route('GET', 'teams/:teamId/scoreSettings', ({ store, teamId }) =>
    scoreSetting(found(store.get('teams', teamId)).sportId),
  );
}
