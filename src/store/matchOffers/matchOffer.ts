import { isGone } from '@/api/errors';
import type { UpdateMatchOfferMutation } from '@/api/graphql/operations';
import type { Failed, LoadState } from '../kit/loads';
import { read } from '../kit/read';
import { fillForm, refillForm } from '../kit/recordForm';
import { set, slice, storeData } from '../kit/slice';
import type { Actions, Dispatch, RootState, Thunk } from '../kit/types';
import { timesOfVotedDate, type VotedDate } from '../shared/eventTimes';
import { currentTeamId } from '../shared/paths';
import { tellIfMoved } from '../shared/tellMoved';
import { emptyMatchOfferForm, type MatchOfferForm, toMatchOfferForm } from './matchOfferForm';
import { formatMatchOfferDate, isAppliedApplication, type MatchOfferRecord } from './offerModel';
import { requestOffer } from './requests';

/** The open offer, and the form of a new or changed one. */
interface MatchOffer extends LoadState<MatchOfferRecord | null> {
  formData: MatchOfferForm;
  formOriginal?: MatchOfferForm;
}
const initial = (): MatchOffer => ({
  loaded: false,
  loading: false,
  data: null,
  formData: emptyMatchOfferForm,
});

export type SavedOffer = UpdateMatchOfferMutation['updateMatchOffer'];

const matchOffer = slice('matchOffer', initial, {
  LOAD: { loading: true, error: undefined },
  LOAD_SUCCESS: (s, { data }: { data: MatchOfferRecord }) =>
    set(s, {
      loading: false,
      loaded: true,
      error: undefined,
      updatedAt: Date.now(),
      data,
      ...refillForm(s, toMatchOfferForm(data)),
    }),
  LOAD_FAIL: (s, { error }: Failed) =>
    set(s, { loading: false, loaded: false, error, data: isGone(error) ? null : s.data }),
  SELECT: storeData({ loading: false, loaded: true, error: undefined }),
  CREATE: {},
  CREATE_SUCCESS: (s, _: { data: SavedOffer }) => s, // another offer may be open
  CREATE_FAIL: {},
  UPDATE: {},
  UPDATE_SUCCESS: (s, _: { data: SavedOffer }) => s, // what holds the offer takes over its new values
  UPDATE_FAIL: {},
  DELETE: {},
  DELETE_SUCCESS: {},
  DELETE_FAIL: {},
  SET_APPLICATION: (s, { application }: Pick<MatchOfferRecord, 'application'>) => {
    if (!s.data) return s;
    // A reload may have brought and counted the change already.
    const change = Number(isAppliedApplication({ application })) - Number(isAppliedApplication(s.data));
    return set(s, { data: { ...s.data, application, appliedTeamsCount: s.data.appliedTeamsCount + change } });
  },
  SET_FORMDATA: (s, { id }: { id: string }) =>
    set(s, fillForm(s.data?.id === id ? toMatchOfferForm(s.data) : { ...emptyMatchOfferForm, id })),
  CLEAR_FORMDATA: { formData: emptyMatchOfferForm, formOriginal: undefined },
  CREATE_FROM_SCHEDULE: (s, { selectedDate }: { selectedDate: VotedDate }) => {
    const { allDay, startsAt, endsAt } = timesOfVotedDate(selectedDate);
    return set(s, { formData: { ...s.formData, allDay, eventStartsAt: startsAt, eventEndsAt: endsAt } });
  },
});

export { matchOffer as matchOfferSlice };

/** Opens an offer that a list has loaded. */
export const selectMatchOffer = (data: MatchOfferRecord) => matchOffer.SELECT({ data, subject: data.id });
/** Fills the form with the offer of this id, as far as it is loaded. */
export const setMatchOfferFormData = (id: string) => matchOffer.SET_FORMDATA({ id });
export const clearMatchOfferFormData = () => matchOffer.CLEAR_FORMDATA();
export const createMatchOfferFromSchedule = (selectedDate: VotedDate) =>
  matchOffer.CREATE_FROM_SCHEDULE({ selectedDate });

/** Shows the current team's new application on its offer. */
export const setApplySuccessData = (application: MatchOfferRecord['application'], id: string) =>
  matchOffer.SET_APPLICATION({ application, forSubject: id });
export const setWithdrawApplicationSuccessData = (id: string) =>
  matchOffer.SET_APPLICATION({ application: null, forSubject: id });

const ofOffer = (id: string) => ({
  subject: () => id,
  need: currentTeamId,
  send: (s: RootState) => requestOffer(s, id),
  then: (offer: MatchOfferRecord, _: Actions, dispatch: Dispatch, { matchOffer: { data } }: RootState) =>
    dispatch(tellIfMoved(offer, data, formatMatchOfferDate)),
});
export const fetchMatchOffer = (id: string): Thunk => read(matchOffer, { begin: 'LOAD', ...ofOffer(id) });
/** Reloads the offer without a spinner, if it is still the open one. */
export const refreshMatchOffer = (id: string): Thunk =>
  read(matchOffer, { ...ofOffer(id), ok: 'LOAD_SUCCESS', fail: 'LOAD_FAIL' });
