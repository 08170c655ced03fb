/*
 * Holds the search for other teams' offers: the rows found so far, the filter that produced them
 * and a second filter that is being edited. Edits touch the second one alone, and an estimate
 * counts its results without changing the rows. Applying a filter empties the rows but sends
 * nothing, so the caller has to fetch afterwards. Pages, refreshes and estimates all go through
 * `search`, which sends the current team along with the filter. Replies then pass through the
 * reducers, which also keep the totals of both filters.
 */
import { SearchMatchOffersDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { cursorActionCreators, type PageReply } from '../kit/cursorList';
import { refreshActions } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { currentTeamId } from '../shared/paths';
import { type ListGroup, type MatchOfferFilterForm, noFilter, withFilter } from './matchOfferFilter';
import { emptyOfferList, type OfferList, offerListReducers, offerPageParam, toOfferPage } from './offerList';
import type { MatchOfferSummary } from './offerModel';

/** The search for other teams' offers. */
interface MatchOffers extends OfferList<MatchOfferSummary> {
  /** The applied filter. */
  filters: MatchOfferFilterForm;
  /** The filter that is being edited. Its `totalCount` is an estimate. */
  filtersFormData: MatchOfferFilterForm;
  totalCountEstimating: boolean;
  /** Whether the edited filter's `totalCount` is known. */
  totalCountEstimated: boolean;
}
const initial = (): MatchOffers => ({
  ...emptyOfferList,
  filters: noFilter,
  filtersFormData: noFilter,
  totalCountEstimating: false,
  totalCountEstimated: false,
});

const list = offerListReducers<MatchOfferSummary, MatchOffers>();
type Page = PageReply<MatchOfferSummary>;
/**
 * The total belongs to the applied filter and is no group of it, so `count` stays as it is. A
 * reply without a total counts as 0.
 */
const withTotal = (s: MatchOffers, { data: { total = 0 } }: Page) =>
  set(s, { filters: { ...s.filters, totalCount: total } });
/**
 * Goes through `withFilter`, so `count` follows each edit. The form becomes a new object each
 * time, and `ESTIMATE_SUCCESS` relies on that.
 */
const editFilter = (s: MatchOffers, changes: Partial<MatchOfferFilterForm>) =>
  set(s, { filtersFormData: withFilter(s.filtersFormData, changes) });

interface Estimate {
  /** The filter that was counted for. */
  form: MatchOfferFilterForm;
  totalCount: number;
}
interface Choice<Value> {
  value: Value;
  isSelected: boolean;
}
/**
 * Genders and age groups are strings and the other groups are numbers, hence the wide value type.
 * `chooseIn` narrows it for callers.
 */
interface ListChoice extends Choice<number | string> {
  group: ListGroup;
}

const matchOffers = slice('matchOffers', initial, {
  ...list,
  LOAD_SUCCESS: (s, reply: Page) => withTotal(list.LOAD_SUCCESS(s, reply), reply),
  LOAD_MORE_SUCCESS: (s, reply: Page) => withTotal(list.LOAD_MORE_SUCCESS(s, reply), reply),
  ESTIMATE: { totalCountEstimating: true, totalCountEstimated: false },
  // Compares objects, not contents. If sports go from [1] to [1, 2] while [1] is being counted,
  // the form is a new object by the time the reply comes, and the number for [1] is dropped.
  ESTIMATE_SUCCESS: (s, { data: { form, totalCount } }: { data: Estimate }) =>
    form === s.filtersFormData // otherwise it was closed, and opened anew
      ? set(s, {
          totalCountEstimating: false,
          totalCountEstimated: true,
          filtersFormData: { ...form, totalCount },
        })
      : s,
  ESTIMATE_FAIL: { totalCountEstimating: false, totalCountEstimated: false },
  // The rows of the former filter would pass for results of the new one.
  SET_FILTERS: (s, { data }: { data: Partial<MatchOfferFilterForm> }) =>
    set(s, { filters: { ...s.filters, ...data }, data: [], pageInfo: {}, loaded: false }),
  // The applied filter's total comes from its search, so it is known only if that has loaded.
  // `SET_FILTERS` resets `loaded`, and the total counts as unknown until the next reply.
  SET_FILTERS_FORM_DATA: (s) =>
    set(s, { filtersFormData: s.filters, totalCountEstimating: false, totalCountEstimated: s.loaded }),
  CHANGE_FILTERS_FORM_DATA: (s, { data }: { data: Partial<MatchOfferFilterForm> }) => editFilter(s, data),
  // The value is taken out first, so choosing it twice can't list it twice. With [1, 2], choosing
  // 1 gives [2, 1], and then deselecting 2 gives [1].
  CHOOSE_IN_FILTERS_FORM_DATA: (s, { group, value, isSelected }: ListChoice) => {
    const others = (s.filtersFormData[group] as (number | string)[]).filter((one) => one !== value);
    return editFilter(s, { [group]: isSelected ? [...others, value] : others });
  },
  // Keeps the last total, as the 0 in `noFilter` would read as no results until a new estimate
  // arrives.
  CLEAR_FILTERS_FORM_DATA: (s) =>
    set(s, { filtersFormData: { ...noFilter, totalCount: s.filtersFormData.totalCount } }),
  CLEAR: initial,
});

export { matchOffers as matchOffersSlice };

async function search(s: RootState, form: MatchOfferFilterForm, pageParam: ReturnType<typeof offerPageParam>) {
  // Kept out of the first bundle, as it comes with a table of time zones. The screens that search have loaded it.
  const { setFilter } = await import('./setFilter');
  const variables = { filter: setFilter(s.currentTeam, form), pageParam };
  return (await request(SearchMatchOffersDocument, variables, currentTeamId(s))).searchMatchOffers;
}
/**
 * Uses the applied filter, not the edited one. The server's `totalCount` is passed on as `total`,
 * the name under which `withTotal` reads it.
 */
async function pageOf(s: RootState, after?: MatchOffers['pageInfo']) {
  const reply = await search(s, s.matchOffers.filters, offerPageParam(after));
  return toOfferPage({ ...reply, total: reply.totalCount });
}

export const { fetch: fetchMatchOffers, fetchMore: fetchMoreMatchOffers } = cursorActionCreators<MatchOfferSummary>(
  matchOffers,
  (s) => s.matchOffers,
  pageOf,
);
export const refreshMatchOffers = (): Thunk =>
  read(matchOffers, {
    ...refreshActions,
    need: currentTeamId,
    // Asks for at least as many rows as are loaded, so a list that was scrolled to 40 rows isn't
    // cut back to its first page.
    send: (s) => pageOf(s, { atLeast: s.matchOffers.data.length }),
  });

/** Counts the results of the filter that is being edited. */
export const estimateMatchOffers = (): Thunk =>
  read(matchOffers, {
    begin: 'ESTIMATE',
    need: currentTeamId,
    // The form is kept from before the request and returned with its count, so the reducer can
    // tell whether it is still the one being edited. The reply's rows aren't used.
    async send(s) {
      const form = s.matchOffers.filtersFormData;
      return { form, totalCount: (await search(s, form, offerPageParam({}, 0))).totalCount };
    },
  });

/** Applies a filter. The caller starts the search. */
export const setMatchOfferFilter = (data: Partial<MatchOfferFilterForm>) => matchOffers.SET_FILTERS({ data });
/** Begins to edit the applied filter. */
export const setMatchOfferFilterFormData = () => matchOffers.SET_FILTERS_FORM_DATA();
export const clearFiltersFormData = () => matchOffers.CLEAR_FILTERS_FORM_DATA();

export const setDistanceForMatchOfferFilterFormData = (distance: number) =>
  matchOffers.CHANGE_FILTERS_FORM_DATA({ data: { distance } });
export const setWithinDaysForMatchOfferFilterFormData = (withinDays: number) =>
  matchOffers.CHANGE_FILTERS_FORM_DATA({ data: { withinDays } });
const chooseIn =
  <Value extends number | string>(group: ListGroup) =>
  (choice: Choice<Value>) =>
    matchOffers.CHOOSE_IN_FILTERS_FORM_DATA({ group, ...choice });
export const setSportsForMatchOfferFilterFormData = chooseIn<number>('sports');
export const setWeekDaysForMatchOfferFilterFormData = chooseIn<number>('weekDays');
export const setLevelsForMatchOfferFilterFormData = chooseIn<number>('levels');
export const setGendersForMatchOfferFilterFormData = chooseIn<string>('genders');
export const setAgeGroupsForMatchOfferFilterFormData = chooseIn<string>('ageGroups');

/**
 * Resets both filters along with the rows, not just the results.
 */
export const clearMatchOffers = () => matchOffers.CLEAR();
