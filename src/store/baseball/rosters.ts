/*
 * Keeps the attendees, members and guests of one game in a store slice, and adds guests to the
 * team. A load fills the three lists from the game's event. Creating a guest posts to the team
 * instead, and the reply is merged into the loaded guests, so the lists needn't be read again.
 */
import type { RosterMember, Rosters } from '@/api/records';
import { get, post } from '@/api/rest';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { sendOnce } from '../kit/writeRecipes';
import { notSavedText } from '../shared/failureTexts';
import { findSentRecord } from '../shared/findSentRecord';
import { currentTeamId, eventPath, eventRequest, teamPath } from '../shared/paths';
import type { NameAndNumber } from './lineupRows';

/** Who could play for us in the game that was opened last. */
interface RostersState extends LoadState<Rosters> {
  /** The game's event. */
  subject?: number;
  /**
   * True from `CREATE` until the write succeeds or fails, and undefined before the first one.
   */
  creating?: boolean;
}
const initial = (): RostersState => ({ loaded: false, data: { attendees: [], members: [], guests: [] } });

const rosters = slice('rosters', initial, {
  ...loadReducers<RostersState>(),
  CREATE: { creating: true, error: undefined },
  CREATE_SUCCESS: (s, { data }: { data: RosterMember }) => {
    // A guest who is listed already is replaced and moves to the end: with ids 4 and 7, a reply
    // for 4 gives 7, 4. So no id appears twice.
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
export const createGuestTeamMember = (gameId: number, { name, number }: NameAndNumber): WriteThunk<RosterMember> =>
  write(rosters, {
    subject: () => gameId,
    input: () => [name, number],
    failureText: () => notSavedText(name),
    changes: 'member',
    begin: 'CREATE',
    need: currentTeamId,
    ...sendOnce({
      async find(s, readReply, info) {
        const { guests } = await readReply<Rosters>(get(eventPath(s, '/rosters', gameId)));
        // `loaded` goes along because the list is also empty before the first load, which doesn't
        // mean that there are no guests.
        const getKnown = ({ rosters: { loaded, data } }: RootState) => ({ loaded, data: data.guests });
        return findSentRecord(guests, getKnown, info, { name, number });
      },
      send: (s) => post(teamPath(s, 'teamMembers'), { index: -1, name, number, role: 'guest' }),
    }),
  });
