/*
 * Keeps the state of match offers: the searched list with its filters, the current team's own
 * offers, a single offer with its form, and the comments, applications and team profiles around
 * them. Only the current team's offers are requested from the server here, by a load and a refresh
 * that share one first-page request. The tutorial hint and the clearing of the form work through
 * slice actions. The remaining creators are no-ops, so the slices they are meant for keep their
 * initial states.
 */
import {
  type GetMatchOfferApplicationsQuery,
  type GetMatchOfferCommentsQuery,
  GetMatchOffersDocument,
  type GetMatchOffersQuery,
  type GetTeamProfileQuery,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { LocationRecord } from '@/api/records';
import { hint } from '../kit/hint';
import { type LoadState, type RefreshState, refreshReducers } from '../kit/loads';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { currentTeamId } from '../shared/paths';
import { noopActionCreator } from './noopActionCreator';

/**
 * The record types are taken from the generated query types, so a change to the query shows up
 * here as a type error. A `node` is the record itself; the edge only wraps it.
 */
type Page = GetMatchOffersQuery['getMatchOffers'];
export type MatchOfferRecord = Page['edges'][number]['node'];
interface Offers extends RefreshState<MatchOfferRecord[]> {
  /**
   * Partial because it starts as `{}`: its fields read as undefined until a page is stored.
   */
  pageInfo: Partial<Page['pageInfo']>;
}
/**
 * Spread into several states below, so each gets its own copy of the flags.
 */
const idle = { loading: false, loaded: false, refreshing: false, refreshed: false };
/**
 * A function, so that the searched list and the current team's list don't share one `data` array
 * or `pageInfo` object.
 */
const initialOffers = (): Offers => ({ ...idle, data: [], pageInfo: {} });

interface Filters {
  count: number;
  /** Kilometres; 101 is the whole country. */
  distance: number;
  sports: number[];
  /** 0 is any date. */
  withinDays: number;
  weekDays: number[];
  levels: number[];
  genders: string[];
  ageGroups: string[];
  totalCount: number;
}
/**
 * `filters` and `filtersFormData` both start as this object. Edits to the form must build a new
 * object, or the filters in force would change along with it.
 */
const defaultFilters: Filters = {
  count: 0,
  distance: 101,
  sports: [],
  withinDays: 0,
  weekDays: [],
  levels: [],
  genders: [],
  ageGroups: [],
  totalCount: 0,
};
interface MatchOffers extends Offers {
  totalCountEstimating: boolean;
  totalCountEstimated: boolean;
  filters: Filters;
  filtersFormData: Filters;
  tutorialHidden: boolean;
}
/**
 * The last argument spells out the type strings of two tutorial actions. Their prefix is
 * `matchOffer`, while the slice is called `matchOffers`, so code that matches these types by
 * string needs the exact values.
 */
const matchOffers = slice(
  'matchOffers',
  (): MatchOffers => ({
    ...initialOffers(),
    totalCountEstimating: false,
    totalCountEstimated: false,
    filters: defaultFilters,
    filtersFormData: defaultFilters,
    tutorialHidden: false,
  }),
  {
    SHOW_MATCH_OFFER_TUTORIAL: { tutorialHidden: false },
    HIDE_MATCH_OFFER_TUTORIAL: { tutorialHidden: true },
    SET_MATCH_OFFER_TUTORIAL_HIDDEN: { tutorialHidden: true },
  },
  {
    SHOW_MATCH_OFFER_TUTORIAL: 'kolvane/matchOffer/SHOW_MATCH_OFFER_TUTORIAL',
    HIDE_MATCH_OFFER_TUTORIAL: 'kolvane/matchOffer/HIDE_MATCH_OFFER_TUTORIAL',
  },
);

export { matchOffers as matchOffersSlice };
/**
 * Gives `hint` its key and the three actions it can use. Hiding and closing both set
 * `tutorialHidden` to true but remain separate action types.
 */
export const [getShownMatchOfferTutorial, setMatchOfferTutorialHidden] = hint('isShownMatchOfferTutorial', {
  show: matchOffers.SHOW_MATCH_OFFER_TUTORIAL,
  hide: matchOffers.HIDE_MATCH_OFFER_TUTORIAL,
  close: matchOffers.SET_MATCH_OFFER_TUTORIAL_HIDDEN,
});
export const fetchMatchOffers = noopActionCreator();
export const refreshMatchOffers = noopActionCreator();
export const clearMatchOffers = noopActionCreator();
export const clearFiltersFormData = noopActionCreator();
export const estimateMatchOffers = noopActionCreator();

/**
 * Has the same shape as the searched list but its own slice, so loading a team's offers leaves the
 * search results and filters alone.
 */
const currentTeamOffers = slice('currentTeamMatchOffers', initialOffers, refreshReducers<Offers>());

export { currentTeamOffers as currentTeamMatchOffersSlice };

/**
 * Shared by the load and the refresh below, which differ only in the action that begins them.
 * `need` names the team id as a precondition, which is why `send` can use it with `!`.
 */
const firstPage = {
  need: currentTeamId,
  send: async (s: RootState) => {
    // A null cursor with `before: false` and size 10 asks for the first ten offers of the list.
    const variables = {
      queryParam: { teamId: currentTeamId(s)! },
      pageParam: { cursor: null, before: false, size: 10 },
    };
    // The team id is used twice: `queryParam` limits the offers to that team, and the third
    // argument tells `request` which team is asking.
    const { getMatchOffers } = await request(GetMatchOffersDocument, variables, currentTeamId(s));
    // Unwraps the edges into plain records. `pageInfo` isn't passed on, so this list holds one
    // page and has no cursor for a next one.
    return getMatchOffers.edges.map(({ node }) => node);
  },
};
export const fetchCurrentTeamMatchOffers = (): Thunk => read(currentTeamOffers, { begin: 'LOAD', ...firstPage });
export const refreshCurrentTeamMatchOffers = (): Thunk => read(currentTeamOffers, { begin: 'REFRESH', ...firstPage });

interface OfferForm {
  title?: string;
  allDay?: boolean;
  eventStartsAt?: string;
  eventEndsAt?: string;
  offerEndsAt?: string;
  location?: Pick<LocationRecord, 'id' | 'name'>;
  fee?: string;
  maxTeams: number;
  content?: string;
  isOpen?: boolean;
  id?: string;
}
interface MatchOffer extends LoadState<Partial<MatchOfferRecord>> {
  /**
   * Kept apart from `data`, so a form can be filled in while a loaded offer stays as it is.
   */
  formData: OfferForm;
  menuVisible: boolean;
  fillProfileModalVisible: boolean;
  applicationListTabIndex: number;
  createSuccess: boolean;
}
/**
 * `maxTeams` is the one required field of the form and starts at 1; the optional fields are absent
 * until they are filled in.
 */
const initialOffer = (): MatchOffer => ({
  loaded: false,
  loading: false,
  data: {},
  formData: { maxTeams: 1 },
  menuVisible: false,
  fillProfileModalVisible: false,
  applicationListTabIndex: 0,
  createSuccess: false,
});
/**
 * The patch names only `formData`, so clearing the form leaves the loaded offer, the menu and the
 * selected tab as they are. Its value has to match the form in `initialOffer`.
 */
const matchOffer = slice('matchOffer', initialOffer, { CLEAR_MATCH_OFFER_FORMDATA: { formData: { maxTeams: 1 } } });

export { matchOffer as matchOfferSlice };
export const clearMatchOfferFormData = () => matchOffer.CLEAR_MATCH_OFFER_FORMDATA();
export const fetchMatchOffer = noopActionCreator<[id: string]>();
export const createMatchOffer = noopActionCreator();
export const updateMatchOffer = noopActionCreator();
export const toggleMatchOfferMenu = noopActionCreator<[visible: boolean]>();
/**
 * The date is required but either time may be null, so an offer can be started from a day without
 * set hours.
 */
export const createMatchOfferFromSchedule =
  noopActionCreator<[selectedDate: { date: string; startsAt: string | null; endsAt: string | null }]>();

type Comment = GetMatchOfferCommentsQuery['getMatchOfferComments']['edges'][number]['node'];
/**
 * Borrows the type of `pageInfo` from the offers, so the comments must be paged by the same
 * fields.
 */
export const matchOfferCommentsSlice = slice(
  'matchOfferComments',
  (): RefreshState<Comment[]> & Pick<Offers, 'pageInfo'> => ({ ...idle, data: [], pageInfo: {} }),
  {},
);
export const fetchMatchOfferComments = noopActionCreator<[matchOfferId: string]>();
export const matchOfferCommentSlice = slice(
  'matchOfferComment',
  (): LoadState<Partial<Comment>> => ({ loading: false, loaded: false, data: {} }),
  {},
);

type Application = GetMatchOfferApplicationsQuery['getMatchOfferApplications']['edges'][number]['node'];
/**
 * Each outcome has its own flag, so a screen can tell an approval from a refusal or a cancellation
 * without comparing records.
 */
interface MatchOfferApplication extends LoadState<Partial<Application>> {
  applySuccess: boolean;
  approveSuccess: boolean;
  disapproveSuccess: boolean;
  cancelByHostSuccess: boolean;
}
export const matchOfferApplicationSlice = slice(
  'matchOfferApplication',
  (): MatchOfferApplication => ({
    loading: false,
    loaded: false,
    applySuccess: false,
    approveSuccess: false,
    disapproveSuccess: false,
    cancelByHostSuccess: false,
    data: {},
  }),
  {},
);
export const matchOfferApplicationsSlice = slice(
  'matchOfferApplications',
  (): LoadState<Application[]> & Pick<Offers, 'pageInfo'> => ({
    loading: false,
    loaded: false,
    data: [],
    pageInfo: {},
  }),
  {},
);

/**
 * Carries two complete offer lists per team, each with its own load flags and paging, so one can
 * load while the other is idle.
 */
interface TeamProfile extends LoadState<Partial<GetTeamProfileQuery['getTeamProfile']>> {
  matchOffers: Offers;
  appliedMatchOffers: Offers;
}
/**
 * Keyed by team id and empty at first, so looking up a team whose profile hasn't been stored gives
 * undefined, although the value type doesn't say so.
 */
export const teamsProfileSlice = slice('teamsProfile', () => ({ data: {} as Record<number, TeamProfile> }), {});
export const fetchTeamProfile = noopActionCreator<[teamId: number, useCache?: boolean]>();
export const clearTeamProfile = noopActionCreator();
