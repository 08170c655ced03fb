import type { TeamMemberRecord } from '@/api/records';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { teamRequest } from '../shared/paths';
import type { MemberGroups } from './memberGroups';

/** Players who help out without belonging to the team. */
const initial = (): LoadState<TeamMemberRecord[]> => ({ loaded: false, data: [] });

const guests = slice('guests', initial, loadReducers<LoadState<TeamMemberRecord[]>>());

export { guests as guestsSlice };

export const fetchGuests = (): Thunk => read(guests, { begin: 'LOAD', ...teamRequest('guestMembers') });

/** Everybody who can play, apart from the list of members, which a page over a picker may load. */
const membersAndGuests = slice(
  'membersAndGuests',
  (): LoadState<MemberGroups> => ({ loaded: false, data: {} }),
  loadReducers<LoadState<MemberGroups>>(),
);

export { membersAndGuests as membersAndGuestsSlice };

export const fetchTeamMembersAndGuests = (): Thunk =>
  read(membersAndGuests, { begin: 'LOAD', ...teamRequest('teamMembersAndGuestsByTypes') });
