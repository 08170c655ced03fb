// The line-ups of both sides of a baseball game, its settings, and who could play.
import type {
  BaseballGameSettings,
  BaseballLineup,
  PositionChange,
  RosterMember,
  Rosters,
} from '../../src/api/records/index.ts';
import { respondents } from '../events/attendance.ts';
import { fields, flag, list, number, text, whole } from '../kit/kinds.ts';
import { found } from '../kit/refusal.ts';
import { given } from '../kit/resource.ts';
import type { Call, Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { nullId } from '../kit/wire.ts';
import { touch } from '../scores/entries.ts';
import type { Row } from '../tables.ts';
import { pictureOf as memberPicture, members, nameOf, present } from '../teams/people.ts';
import { pictureOf } from './boxScore.ts';
import { entriesOf, forgetPlays, gameOf, isLatter, situationOf } from './game.ts';
import { type Entry, replay } from './replay.ts';

const E = 'teams/:teamId/events/:eventId';
type EventCall = Call<{ eventId: number }>;

export const lineupRecord = (entry: Entry, store: Store): BaseballLineup => ({
  id: entry.id,
  playerId: entry.player,
  playerName: entry.playerName,
  playerProfileImage: pictureOf(store, entry),
  number: entry.number,
  battingOrder: entry.battingOrder,
  position: entry.position,
});

const sent = {
  player: number,
  opponentPlayer: number,
  playerName: text,
  number: text,
  battingOrder: number,
  position: number,
};

/** The list is always sent whole and without ids: an entry keeps its own as long as its player stays. */
function setLineup({ store, teamId, body, params: { eventId } }: EventCall, ours: boolean) {
  const old = entriesOf(store, eventId, ours);
  const kept = new Set<number>();
  for (const item of list(whole({})).read(body)) {
    const { opponentPlayer, ...rest } = fields(sent, item);
    const player = ours ? rest.player : opponentPlayer;
    const same = old.find(
      (entry) =>
        !kept.has(entry.id) &&
        (player ? entry.player === player : !entry.player && entry.playerName === rest.playerName),
    );
    const entry = { ...rest, player, teamId, eventId, ours };
    kept.add(same ? store.change('baseballLineups', same, entry).id : store.add('baseballLineups', entry).id);
  }
  for (const { id } of old) if (!kept.has(id)) store.remove('baseballLineups', { id });
}

const settingsRecord = ({ half, extraInnings, useDH }: Row<'baseballGameSettings'>): BaseballGameSettings => ({
  half,
  extraInnings,
  useDH,
});

export function lineupPaths({ route }: Router) {
  const shown = ({ store, params: { eventId } }: EventCall, ours: boolean) =>
    entriesOf(store, eventId, ours).map((entry) => lineupRecord(entry, store));

  for (const [side, ours] of [
    ['baseball', true],
    ['baseballOpponent', false],
  ] as const) {
    route('GET', `${E}/${side}Lineups`, (call) => shown(call, ours));
    route('PUT', `${E}/${side}Lineups`, (call) => {
      setLineup(call, ours);
      if (call.query.get('resetPlays') === 'true') forgetPlays(call.store, call.params.eventId);
      return shown(call, ours);
    });
    const restored = ours ? 'restoreBaseballLineups' : 'restoreBaseballOpponentLineups';
    route('GET', `${E}/${restored}`, (call) => {
      forgetPlays(call.store, call.params.eventId);
      return shown(call, ours);
    });
    /** Who is in the game at a play, and who may still come in. */
    const lists = ({ store }: Call, eventId: number, playId?: number) => {
      const { sides } = situationOf(store, eventId, playId);
      const { order, field, gone } = sides[ours === isLatter(store, eventId) ? 1 : 0];
      const inGame = new Set([...order.map(({ player }) => player), ...field]);
      const entries = entriesOf(store, eventId, ours).map((entry) => ({
        ...entry,
        battingOrder: order.find(({ player }) => player === entry.id)?.slot ?? 0,
        position: Math.max(0, field.indexOf(entry.id)),
      }));
      const records = (some: Entry[]) => some.map((entry) => lineupRecord(entry, store));
      return {
        replaceable: records(entries.filter(({ id }) => inGame.has(id))),
        substitutes: records(entries.filter(({ id }) => !inGame.has(id) && !gone.has(id))),
      };
    };
    for (const [name, kind] of [
      ['ReplaceablePlayers', 'replaceable'],
      ['Substitutes', 'substitutes'],
    ] as const) {
      route('GET', `${E}/${side}${name}`, (call) => lists(call, call.params.eventId)[kind]);
      route(
        'GET',
        `${E}/plays/:playId/${side}${name}`,
        (call) => lists(call, call.params.eventId, call.params.playId)[kind],
      );
    }
  }
  /** Entries of either side. */
  const entryOf = ({ store, params }: EventCall, id: number) =>
    found(store.find('baseballLineups', { eventId: params.eventId, id }));
  route('PUT', `${E}/baseballLineups/:id`, (call) => {
    const change = given('baseballLineups', ['playerName', 'number'], call.body);
    const entry = call.store.change('baseballLineups', entryOf(call, call.params.id), change);
    const { id, playerName, ours, player } = entry;
    return { id, playerName, number: entry.number, opponentPlayer: { ...nullId(player), Valid: !ours } };
  });

  route('GET', `${E}/baseballGameSettings`, ({ store, params }) =>
    settingsRecord(found(store.find('baseballGameSettings', { eventId: params.eventId }))),
  );
  for (const method of ['POST', 'PUT'])
    route(method, `${E}/baseballGameSettings`, ({ store, teamId, body, params: { eventId } }) => {
      const wanted = fields({ half: flag, extraInnings: flag, useDH: flag }, body);
      const old = store.find('baseballGameSettings', { eventId });
      if (old && (old.half !== wanted.half || old.useDH !== wanted.useDH)) forgetPlays(store, eventId);
      return settingsRecord(
        old
          ? store.change('baseballGameSettings', old, wanted)
          : store.add('baseballGameSettings', { ...wanted, teamId, eventId }),
      );
    });

  route('GET', `${E}/rosters`, (call): Rosters => {
    const { store, params } = call;
    const { attendees } = respondents(call, found(store.get('events', params.eventId)));
    const show = (member: Row<'members'>): RosterMember => ({
      id: member.id,
      name: nameOf(store, member),
      profileImage: memberPicture(store, member),
      number: member.number,
      position: member.position,
      role: member.role,
      memberType: member.memberType,
    });
    const coming = new Set(attendees.map(({ id }) => id));
    return {
      attendees: attendees.map(show),
      members: members(call)
        .filter(({ id }) => !coming.has(id))
        .map(show),
      guests: present(call)
        .filter(({ role }) => role === 'guest')
        .map(show),
    };
  });

  route('GET', `${E}/baseballLineups/:lineupId/positionChanges`, (call): PositionChange[] => {
    const { store, params } = call;
    const when = new Map<number, { inning: number; half: boolean; outCount: number }>();
    replay(gameOf(store, params.eventId), undefined, ({ id }, _, { inning, half, out }) => {
      when.set(id, { inning, half, outCount: out });
    });
    return store.where('baseballMoves', { eventId: params.eventId }).flatMap(({ id, substitution, undone }) => {
      if (!substitution || undone || ![substitution.in, substitution.out].includes(params.lineupId)) return [];
      const comes = store.get('baseballLineups', substitution.in ?? 0);
      const typed = { inning: substitution.inning ?? 0, half: !comes?.ours, outCount: substitution.outCount ?? 0 };
      return {
        id,
        inName: comes?.playerName ?? '',
        inProfileImage: comes ? pictureOf(store, comes) : '',
        ...(when.get(id) ?? typed),
        position: substitution.position ?? 0,
      };
    });
  });
}

/** A substitution or a change of positions; with the box score it stands beside the record. */
export function substitute({ store, teamId, body, params: { eventId } }: EventCall) {
  const substitution = body as Row<'baseballMoves'>['substitution'];
  const box = substitution?.scoreType === 'box';
  if (!box) store.remove('baseballMoves', { eventId, undone: true });
  touch(store, { teamId, eventId });
  return store.add('baseballMoves', { eventId, substitution, box });
}
