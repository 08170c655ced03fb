import type { RosterMember, Rosters } from '@/api/records';
import { get, post } from '@/api/rest';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { notSavedText } from '../shared/failureTexts';
import { currentTeamId, eventPath, eventRequest, teamPath } from '../shared/paths';
import type { NameAndNumber } from './lineupRows';

/** Who could play for us in the game that was opened last. */
interface RostersState extends LoadState<Rosters> {
  /** The game's event. */
  subject?: number;
  creating?: boolean;
}
const initial = (): RostersState => ({ loaded: false, data: { attendees: [], members: [], guests: [] } });

const rosters = slice('rosters', initial, {
  ...loadReducers<RostersState>(),
  CREATE: { creating: true, error: undefined },
  CREATE_SUCCESS: (s, { data }: { data: RosterMember }) => {
    const guests = [...s.data.guests.filter(({ id }) => id !== data.id), data];
    return set(s, { creating: false, data: { ...s.data, guests } });
  },
  CREATE_FAIL: storeError({ creating: false }),
  CLEAR: initial,
});

export { rosters as rostersSlice };

export const fetchBaseballRosters = (gameId: number): Thunk =>
  read(rosters, { begin: 'LOAD', ...eventRequest('/rosters', gameId) });

/** Adds a guest to the team, who can then be picked for this game. */
export function createGuestTeamMember(gameId: number, { name, number }: NameAndNumber): WriteThunk<RosterMember> {
  const send = (s: RootState) => post(teamPath(s, 'teamMembers'), { index: -1, name, number, role: 'guest' });
  return write(rosters, {
    subject: () => gameId,
    input: () => [name, number],
    failureText: () => notSavedText(name),
    begin: 'CREATE',
    need: currentTeamId,
    send,
    /** After a lost reply the guest may have been added. */
    async resend(s, readReply) {
      const { guests } = await readReply<Rosters>(get(eventPath(s, '/rosters', gameId)));
      const isNew = ({ id }: RosterMember) => !s.rosters.data.guests.some((guest) => guest.id === id);
      return guests.find((guest) => isNew(guest) && guest.name === name && guest.number === number) ?? send(s);
    },
  });
}
