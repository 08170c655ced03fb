import { errors } from '@/api/errors';
import { multipart } from '@/api/multipart';
import type { OpponentMemberInput, OpponentMemberRecord, OpponentRecord } from '@/api/records';
import { del, get, post, put } from '@/api/rest';
import { sportFamily } from '@/sports/families';
import { editRecord } from '../kit/editRecord';
import { read } from '../kit/read';
import type { ReadReply } from '../kit/request';
import { slice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type SendInfo, type WriteThunk, write } from '../kit/write';
import { createRecord, deleteRecord, sendOnce } from '../kit/writeRecipes';
import { notDeletedText, notSavedText } from '../shared/failureTexts';
import { findSentRecord, knownOrNone } from '../shared/findSentRecord';
import { currentTeamId, teamPath } from '../shared/paths';
import { refuseDeleted, type TeamEntryState, teamEntryReducers, teamEntryState } from './teamEntry';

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
const path = (s: RootState, { opponentId, id }: Pick<OpponentMemberRecord, 'id' | 'opponentId'>) =>
  `${membersOf(s, opponentId)}/${id}`;

const isLoaded = ({ opponentMember: { loaded, record } }: RootState, id: number) => loaded && record.id === id;
const aboutMember = (id: number) => ({
  subject: () => id,
  need: (s: RootState) => currentTeamId(s) && isLoaded(s, id),
});

const body = ({ opponentMember, files }: RootState) => {
  const { name, number, position, bio } = opponentMember.data;
  const input: OpponentMemberInput = { name, number, position, bio };
  return { ...input, files: files.data.filter(({ id }) => id === undefined) };
};

const sendOver = (s: RootState, stored: OpponentMemberRecord) =>
  put(path(s, stored), multipart({ ...body(s), opponentId: s.opponentMember.data.opponentId ?? '' }));

const ofForm = {
  input: (s: RootState) => [s.opponentMember.data, s.files.data],
  failureText: (s: RootState) => notSavedText(s.opponentMember.data.name),
  changes: 'opponentMember',
} as const;

export const fetchOpponentMember = (id: number): Thunk =>
  read(member, {
    subject: () => id,
    begin: 'LOAD',
    need: currentTeamId,
    send: (s, readReply) => readMember(s, readReply, id),
  });
/** Fills the form with the player of this id, as far as they are loaded. */
export const setOpponentMemberFormData = (id: number) => member.SET_FORM_DATA({ id });

/** The player, if an earlier attempt has added them to this opponent and only the reply was lost. */
async function findSentMember(
  s: RootState,
  readReply: ReadReply,
  info: SendInfo,
  opponentId: number | undefined,
  typed: Partial<OpponentMemberRecord>,
  hasPhoto = false,
) {
  const members = await readReply<OpponentMemberRecord[]>(get(membersOf(s, opponentId)));
  const alike = members.filter(({ profileImage }) => profileImage || !hasPhoto);
  return findSentRecord(alike, ({ opponentMembers }) => knownOrNone(opponentMembers, info), info, typed);
}

/** Nobody would find the player there. */
async function refuseDeletedOpponent(s: RootState, readReply: ReadReply) {
  const { opponentId } = s.opponentMember.data;
  const readOpponent = () => get(teamPath(s, `opponents/${opponentId}`));
  if (opponentId) refuseDeleted(await readReply.first<OpponentRecord>(readOpponent));
}

export const createOpponentMember = (): WriteThunk =>
  write(member, {
    ...ofForm,
    changes: ['opponentMember', 'opponent'], // a player without a team becomes an opponent too
    begin: 'CREATE',
    // In baseball every player belongs to an opponent.
    need: (s) =>
      currentTeamId(s) && (s.opponentMember.data.opponentId || !sportFamily(s.currentTeam).hasOpponentMembers),
    ...createRecord({
      form: 'opponentMember.data',
      find(s, ...about) {
        const { files, ...typed } = body(s);
        return findSentMember(s, ...about, s.opponentMember.data.opponentId, typed, files.length > 0);
      },
      async send(s, readReply) {
        await refuseDeletedOpponent(s, readReply);
        return post(membersOf(s, s.opponentMember.data.opponentId), multipart(body(s)));
      },
      update: sendOver,
    }),
    clearForm: (actions) => {
      actions.clearFiles();
      actions.clearOpponentMember();
    },
  });

/** Adds a player to a game's opponent while its lineup is made, with only a name and a number. */
export const createBaseballOpponentMember = (
  opponentId: number | undefined,
  player: Pick<OpponentMemberRecord, 'name' | 'number'>,
): WriteThunk =>
  write(member, {
    input: () => [opponentId, player.name, player.number],
    failureText: () => notSavedText(player.name),
    changes: 'opponentMember',
    begin: 'CREATE',
    need: (s) => currentTeamId(s) && opponentId,
    ...sendOnce({
      find: (s, ...about) => findSentMember(s, ...about, opponentId, player),
      send: (s) => post(membersOf(s, opponentId), { index: -1, name: player.name, number: player.number }),
    }),
  });

/**
 * The player as they are stored. Somebody may have moved them to another opponent since they were loaded. Those who were
 * deleted are still on the server, for their games, but not in its list.
 */
async function readMember(s: RootState, readReply: ReadReply, id: number) {
  const members = await readReply<OpponentMemberRecord[]>(get(membersOf(s)));
  const stored = members.find((row) => row.id === id);
  if (!stored) throw errors(404);
  return stored;
}

export const updateOpponentMember = (id: number): WriteThunk =>
  write(member, {
    ...aboutMember(id),
    ...ofForm,
    changes: ['opponentMember', 'opponent'], // one who leaves their team becomes an opponent
    begin: 'UPDATE',
    ...editRecord({
      record: () => `opponentMember/${id}`,
      form: 'opponentMember.data',
      pictureOf: () => 'portrait',
      load: (s, readReply) => readMember(s, readReply, id),
      async send(s, { stored, readReply }) {
        if (s.opponentMember.data.opponentId !== stored.opponentId) await refuseDeletedOpponent(s, readReply);
        return sendOver(s, stored);
      },
    }),
  });

export const deleteOpponentMember = (id: number): WriteThunk =>
  write(member, {
    ...aboutMember(id),
    failureText: (s) => notDeletedText(s.opponentMember.record.name),
    ...deleteRecord('opponentMember', `opponentMember/${id}`),
    begin: 'UPDATE',
    send: async (s, readReply) => del(path(s, await readMember(s, readReply, id))),
    clearForm: (actions) => actions.clearOpponentMember(),
  });
