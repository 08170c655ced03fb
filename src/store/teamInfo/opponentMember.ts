import { multipart } from '@/api/multipart';
import type { OpponentMemberRecord } from '@/api/records';
import { del, get, post, put } from '@/api/rest';
import { sportFamily } from '@/sports/families';
import { ignoreNotFound } from '../kit/ignoreNotFound';
import { read } from '../kit/read';
import type { ReadReply } from '../kit/request';
import { slice, subjectOf } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type ResendInfo, type WriteThunk, write } from '../kit/write';
import { notDeletedText, notSavedText } from '../shared/failureTexts';
import { findSentRecord } from '../shared/findSentRecord';
import { currentTeamId, teamPath } from '../shared/paths';
import { type TeamEntryState, teamEntryReducers, teamEntryState } from './teamEntry';

/** An opponent's player. A new one has no id, and may have no opponent yet. */
type MemberForm = Omit<OpponentMemberRecord, 'id' | 'opponentId'> & Partial<OpponentMemberRecord>;
type OpponentMemberState = TeamEntryState<MemberForm>;
const initial = (): OpponentMemberState =>
  teamEntryState({ name: '', number: '', position: '', bio: '', profileImage: '', opponentName: '' });

const member = slice('opponentMember', initial, {
  ...teamEntryReducers(initial),
  CREATE: { created: false, creating: true, error: undefined },
});

export { member as opponentMemberSlice };
export const clearOpponentMember = () => member.CLEAR();

const membersOf = (s: RootState, opponentId?: number) =>
  teamPath(s, opponentId ? `opponents/${opponentId}/opponentMembers` : 'opponentMembers');
const path = (s: RootState, opponentId: number, id: number) => `${membersOf(s, opponentId)}/${id}`;
const aboutMember = (id: number) => ({
  subject: () => id,
  overwrites: () => `opponentMember/${id}`,
  need: (s: RootState) => currentTeamId(s) && s.opponentMember.loaded && s.opponentMember.data.id === id,
});

const form = ({ opponentMember, files }: RootState) => {
  const { name, number, position, bio } = opponentMember.data;
  return { name, number, position, bio, files: files.data.filter(({ id }) => id === undefined) };
};

const ofForm = {
  input: (s: RootState) => [s.opponentMember.data, s.files.data],
  failureText: (s: RootState) => notSavedText(s.opponentMember.data.name),
};

// By the time of a write's reply another opponent's page may be open, which these two must not take the slices from.

/** Loads the list that the store holds again, or else this opponent's. */
const reloadMembers =
  (opponentId?: number): Thunk =>
  (_, getState, actions) => {
    const shown = subjectOf(getState().opponentMembers) ?? opponentId;
    return actions.fetchOpponentMembers(typeof shown === 'number' ? shown : undefined);
  };
const reloadOpponent =
  (id: number): Thunk =>
  async (_, getState, actions) => {
    if ((subjectOf(getState().opponent) ?? id) === id) await actions.fetchOpponent(id);
  };

export const fetchOpponentMember = (opponentId: number, id: number): Thunk =>
  read(member, {
    subject: () => id,
    begin: 'LOAD',
    need: currentTeamId,
    send: (s) => get(path(s, opponentId, id)),
  });

/** The player, if the server has added them and only the reply was lost. */
async function findSentMember(
  s: RootState,
  readReply: ReadReply,
  info: ResendInfo,
  opponentId: number | undefined,
  { name, number }: Pick<OpponentMemberRecord, 'name' | 'number'>,
) {
  const members = await readReply<OpponentMemberRecord[]>(get(membersOf(s, opponentId)));
  return findSentRecord(members, s.opponentMembers, info, (row) => row.name === name && row.number === number);
}

const sendMember = (s: RootState) => post(membersOf(s, s.opponentMember.data.opponentId), multipart(form(s)));

/** `fromGame`: for a game that is being set up, which lists the members of every opponent. */
export const createOpponentMember = (fromGame = false): WriteThunk =>
  write(member, {
    ...ofForm,
    begin: 'CREATE',
    // In baseball every player belongs to an opponent.
    need: (s) =>
      currentTeamId(s) && (s.opponentMember.data.opponentId || !sportFamily(s.currentTeam).hasOpponentMembers),
    send: sendMember,
    resend: async (s, readReply, info) =>
      (await findSentMember(s, readReply, info, s.opponentMember.data.opponentId, s.opponentMember.data)) ??
      sendMember(s),
    clearForm: (actions) => {
      actions.clearFiles();
      actions.clearOpponentMember();
    },
    then: ({ opponentId }, _, dispatch) => {
      dispatch(reloadMembers(fromGame ? undefined : opponentId));
      if (opponentId) dispatch(reloadOpponent(opponentId)); // an individual player has none
    },
  });

/** Adds a player to a game's opponent while its lineup is made, with only a name and a number. */
export function createBaseballOpponentMember(
  opponentId: number | undefined,
  { name, number }: Pick<OpponentMemberRecord, 'name' | 'number'>,
): WriteThunk {
  const send = (s: RootState) => post(membersOf(s, opponentId), { index: -1, name, number });
  return write(member, {
    input: () => [opponentId, name, number],
    failureText: () => notSavedText(name),
    begin: 'CREATE',
    need: (s) => currentTeamId(s) && opponentId,
    send,
    resend: async (s, ...about) => (await findSentMember(s, ...about, opponentId, { name, number })) ?? send(s),
    then: (_, actions) => actions.fetchOpponentMembers(opponentId),
  });
}

/** `opponentId`: the opponent that the member belongs to before this change. */
export const updateOpponentMember = (opponentId: number, id: number): WriteThunk =>
  write(member, {
    ...aboutMember(id),
    ...ofForm,
    begin: 'UPDATE',
    send: (s) =>
      put(path(s, opponentId, id), multipart({ ...form(s), opponentId: s.opponentMember.data.opponentId ?? '' })),
    then: (_, _actions, dispatch) => dispatch(reloadMembers(opponentId)),
  });

export const deleteOpponentMember = (opponentId: number, id: number): WriteThunk =>
  write(member, {
    ...aboutMember(id),
    input: () => [],
    failureText: (s) => notDeletedText(s.opponentMember.data.name),
    begin: 'UPDATE',
    send: (s) => del(path(s, opponentId, id)),
    resend: (s) => ignoreNotFound(del(path(s, opponentId, id))),
    clearForm: (actions) => actions.clearOpponentMember(),
    then: (_, _actions, dispatch) => dispatch(reloadMembers(opponentId)),
  });
