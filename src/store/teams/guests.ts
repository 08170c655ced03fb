import type { TeamMemberRecord } from '@/api/records';
import { type Loads, loads } from '../kit/loads';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { ofTeam } from '../shared/subjects';

/** Players who help out without belonging to the team. */
const initial = (): Loads<TeamMemberRecord[]> => ({ loaded: false, data: [] });

const guests = slice('guests', initial, loads<Loads<TeamMemberRecord[]>>());

export { guests as guestsSlice };

export const fetchGuests = (): Thunk => read(guests, { begin: 'LOAD', ...ofTeam('guestMembers') });
