/*
 * Loads a team's point card over GraphQL or has one issued, and keeps it in one slice with the
 * flag of a terms dialog. Loading and creating both put their result into `data`. Creating hands
 * `sendOnce` a query for an existing card along with the request that issues one.
 */
import { CreateTeamCardDocument, GetTeamCardDocument, type GetTeamCardQuery } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeData, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { sendOnce } from '../kit/writeRecipes';
import { currentTeamId } from '../shared/paths';

type TeamPointCard = NonNullable<GetTeamCardQuery['getTeamCard']>;

/** `data` is null for a team without a card, and after a failed load. `error` is only ever that of a load. */
interface TeamCardState extends LoadState<TeamPointCard | null> {
  isOpenTermsModal: boolean;
}
const initial = (): TeamCardState => ({
  loaded: false,
  loading: false,
  data: null,
  isOpenTermsModal: false,
});

/**
 * The `LOAD_FAIL` here replaces the shared one because it comes later. `CREATE` and `CREATE_FAIL`
 * change no field, so a failed creation leaves the card and `error` as they were.
 */
const teamCard = slice('teamCard', initial, {
  ...loadReducers<TeamCardState>(),
  LOAD_FAIL: storeError({ loading: false, loaded: false, data: null }),
  CREATE: {},
  CREATE_SUCCESS: storeData({ loaded: true, error: undefined }),
  CREATE_FAIL: {},
  SET_IS_OPEN_TERMS_MODAL: (s, { isOpenTermsModal }: { isOpenTermsModal: boolean }) => set(s, { isOpenTermsModal }),
  CLEAR_TEAM_CARD: initial,
});

export { teamCard as teamCardSlice };
/**
 * Closes the terms dialog too, as the whole state starts over.
 */
export const clearTeamCard = () => teamCard.CLEAR_TEAM_CARD();
export const setIsOpenTeamCardTermsModal = (isOpenTermsModal: boolean) =>
  teamCard.SET_IS_OPEN_TERMS_MODAL({ isOpenTermsModal });

const requestCard = async (teamId?: number) => (await request(GetTeamCardDocument, {}, teamId)).getTeamCard;
const issueCard = async (teamId?: number) => (await request(CreateTeamCardDocument, {}, teamId)).createTeamCard;

export const fetchTeamCard = (): Thunk =>
  read(teamCard, { begin: 'LOAD', need: currentTeamId, send: (s) => requestCard(currentTeamId(s)) });

export const createTeamCard = (): WriteThunk =>
  write(teamCard, {
    // Nothing that the user typed goes into this request.
    input: () => [],
    failureText: 'teamCard.createFail',
    canRepeat: 'once',
    begin: 'CREATE',
    need: currentTeamId,
    ...sendOnce({
      // The same query as for loading; it gives null for a team without a card.
      find: (s, readReply) => readReply(requestCard(currentTeamId(s))),
      send: (s) => issueCard(currentTeamId(s)),
    }),
  });
