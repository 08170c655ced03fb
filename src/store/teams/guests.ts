import type { TeamMemberRecord } from '@/api/records';
import { type Loads, loads } from '../kit/loads';
import { read } from '../kit/request';
import { fails, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { ofTeam } from '../shared/subjects';

/** Players who help out without belonging to the team. */
const initial = (): Loads<TeamMemberRecord[]> => ({ loaded: false, data: [] });

const guests = slice('guests', initial, {
  ...loads<Loads<TeamMemberRecord[]>>(),
  LOAD: { loaded: false, loading: true, error: undefined },
  LOAD_FAIL: fails({ loaded: true, loading: false }), // the screens go on with what they have
});

export { guests as guestsSlice };

export const fetchGuests = (): Thunk => read(guests, { begin: 'LOAD', ...ofTeam('guestMembers') });
