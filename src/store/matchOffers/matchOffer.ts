import { errors } from '@/api/errors';
import {
  CreateMatchOfferDocument,
  DeleteMatchOfferDocument,
  GetMatchOfferDocument,
  UpdateMatchOfferDocument,
  type UpdateMatchOfferMutation,
  UploadMatchOfferFilesCompletedDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { t } from '@/i18n/t';
import { editRecord, hasFileChanges } from '../kit/editRecord';
import { ifSubject } from '../kit/ifSubject';
import type { Failed, LoadState } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeData } from '../kit/slice';
import type { Actions, RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentTeamId } from '../shared/paths';
import { timesOfVotedDate, type VotedDate } from '../shared/times';
import { requestOwnOffers } from './currentTeamMatchOffers';
import {
  emptyMatchOfferForm,
  type MatchOfferForm,
  newPhotos,
  toMatchOfferForm,
  toMatchOfferInput,
} from './matchOfferForm';
import type { MatchOfferRecord } from './offerModel';

/** The open offer, and the form of a new or changed one. */
interface MatchOffer extends LoadState<MatchOfferRecord | null> {
  formData: MatchOfferForm;
}
const initial = (): MatchOffer => ({
  loaded: false,
  loading: false,
  data: null,
  formData: emptyMatchOfferForm,
});

type SavedOffer = UpdateMatchOfferMutation['updateMatchOffer'];
const isGone = (error: unknown) => (error as { code?: number } | undefined)?.code === 404;
/** A list's row and the reply to a change lack the current team's application. */
const withRecord = (s: MatchOffer, data: MatchOfferRecord) =>
  set(s, {
    loading: false,
    loaded: true,
    error: undefined,
    updatedAt: Date.now(),
    data: s.data?.id === data.id ? { ...s.data, ...data } : data,
  });

const matchOffer = slice('matchOffer', initial, {
  LOAD: { loading: true, error: undefined },
  LOAD_SUCCESS: storeData({ loading: false, loaded: true, error: undefined }),
  LOAD_FAIL: (s, { error }: Failed) =>
    set(s, { loading: false, loaded: false, error, data: isGone(error) ? null : s.data }),
  REFRESH_FAIL: {},
  SELECT: (s, { data }: { data: MatchOfferRecord }) => withRecord(s, data),
  CREATE: {},
  CREATE_SUCCESS: (s, _: { data: SavedOffer }) => s, // another offer may be open
  CREATE_FAIL: {},
  UPDATE: {},
  UPDATE_SUCCESS: (s, { data }: { data: SavedOffer }) => withRecord(s, data),
  UPDATE_FAIL: {},
  DELETE: {},
  DELETE_SUCCESS: {},
  DELETE_FAIL: {},
  SET_APPLICATION: (s, { application }: Pick<MatchOfferRecord, 'application'>) => {
    if (!s.data) return s;
    const appliedTeamsCount = Math.max(0, s.data.appliedTeamsCount + (application ? 1 : -1));
    return set(s, { data: { ...s.data, application, appliedTeamsCount } });
  },
  SET_FORMDATA: (s) => set(s, { formData: s.data ? toMatchOfferForm(s.data) : emptyMatchOfferForm }),
  CLEAR_FORMDATA: { formData: emptyMatchOfferForm },
  CREATE_FROM_SCHEDULE: (s, { selectedDate }: { selectedDate: VotedDate }) => {
    const { allDay, startsAt, endsAt } = timesOfVotedDate(selectedDate);
    return set(s, { formData: { ...s.formData, allDay, eventStartsAt: startsAt, eventEndsAt: endsAt } });
  },
});

export { matchOffer as matchOfferSlice };

/** Opens an offer that a list has loaded. */
export const selectMatchOffer = (data: MatchOfferRecord) => matchOffer.SELECT({ data, subject: data.id });
/** Fills the form with the open offer. */
export const setMatchOfferFormData = () => matchOffer.SET_FORMDATA();
export const clearMatchOfferFormData = () => matchOffer.CLEAR_FORMDATA();
export const createMatchOfferFromSchedule = (selectedDate: VotedDate) =>
  matchOffer.CREATE_FROM_SCHEDULE({ selectedDate });

/** Shows the current team's new application on its offer. */
export const setApplySuccessData = (application: MatchOfferRecord['application'], id: string) =>
  matchOffer.SET_APPLICATION({ application, forSubject: id });
export const setWithdrawApplicationSuccessData = (id: string) =>
  matchOffer.SET_APPLICATION({ application: null, forSubject: id });

export async function requestOffer(s: RootState, id: string) {
  const { getMatchOffer } = await request(GetMatchOfferDocument, { id }, currentTeamId(s));
  if (!getMatchOffer) throw errors(404);
  return getMatchOffer;
}
const ofOffer = (id: string) => ({
  subject: () => id,
  need: currentTeamId,
  send: (s: RootState) => requestOffer(s, id),
});
export const fetchMatchOffer = (id: string): Thunk => read(matchOffer, { begin: 'LOAD', ...ofOffer(id) });
/** Reloads the offer without a spinner, if it is still the open one. */
export const refreshMatchOffer = (id: string): Thunk =>
  read(matchOffer, { ...ofOffer(id), ok: 'LOAD_SUCCESS', fail: 'REFRESH_FAIL' });

/** Reloads the lists that show the current team's offers. */
function reloadOwnOffers(actions: Actions) {
  void actions.refreshCurrentTeamMatchOffers();
  void actions.refreshCalendarMatchOffers();
  void actions.refreshTeamProfileMatchOffers();
}

/**
 * Uploads the photos of a save. `sent` is the state that was saved: by now its form has closed, and another may be open
 * with photos of its own.
 */
const uploadPhotos =
  (sent: RootState, { id: offerId, attachFiles }: SavedOffer): Thunk<unknown> =>
  async (dispatch, _, actions) => {
    const targets = attachFiles.flatMap(({ id, uploadUrl }) => (uploadUrl ? [{ id, uploadUrl }] : []));
    if (!targets.length) return;
    await actions.uploadFiles(newPhotos(sent), targets, {
      onUploaded: (filesId) => request(UploadMatchOfferFilesCompletedDocument, { filesId }, currentTeamId(sent)),
      failureText: t('notSaved.matchOfferPhotos', { title: sent.matchOffer.formData.title ?? '' }),
    });
    dispatch(ifSubject('matchOffer', offerId, () => actions.refreshMatchOffer(offerId)));
  };

/** Runs `save` with a function that sends the form and then starts its uploads. They go on after a team switch. */
const withUploads =
  (save: (sendForm: typeof sendOffer) => WriteThunk<SavedOffer>): WriteThunk<SavedOffer> =>
  (dispatch, _getState, _actions, context) => {
    const { session } = context;
    return dispatch(
      save(async (s, ...about) => {
        const saved = await sendOffer(s, ...about);
        if (context.session === session) void dispatch(uploadPhotos(s, saved));
        return saved;
      }),
    );
  };

/** Creates an offer from the form, or changes the one that is `stored`. */
async function sendOffer(s: RootState, stored?: MatchOfferRecord, deleteFiles: string[] = []): Promise<SavedOffer> {
  const { formData } = s.matchOffer;
  const offer = toMatchOfferInput(s, formData, stored);
  if (!stored) return (await request(CreateMatchOfferDocument, { input: offer }, currentTeamId(s))).createMatchOffer;
  const changes = { ...offer, isOpen: formData.isOpen ?? true, deleteFiles };
  const variables = { id: stored.id, input: changes };
  return (await request(UpdateMatchOfferDocument, variables, currentTeamId(s))).updateMatchOffer;
}

const input = (s: RootState) => [s.matchOffer.formData, s.files.data];
const failureText = (s: RootState) => t('notSaved.matchOffer', { title: s.matchOffer.formData.title ?? '' });

/** Creates the offer in the form. */
export const createMatchOffer = (): WriteThunk<SavedOffer> =>
  withUploads((sendForm) =>
    write(matchOffer, {
      input,
      failureText,
      begin: 'CREATE',
      need: currentTeamId,
      send: (s) => sendForm(s),
      async resend(s) {
        const stored = await findSentOffer(s);
        return sendForm(
          s,
          stored,
          stored?.attachFiles.map(({ id }) => id),
        ); // no photo was uploaded to those
      },
      clearForm: (actions) => actions.clearMatchOfferFormData(),
      then(_, actions) {
        void actions.refreshMatchOffers();
        reloadOwnOffers(actions);
      },
    }),
  );

/** After a lost reply: the offer is above those that were listed before, which are the older ones. */
async function findSentOffer(s: RootState) {
  const { rows } = await requestOwnOffers(s);
  const listed = new Set(s.currentTeamMatchOffers.data.map(({ id }) => id));
  const firstListed = rows.findIndex(({ id }) => listed.has(id));
  const { title = '', content = '' } = s.matchOffer.formData;
  const isSame = (row: MatchOfferRecord) => row.user.id === s.auth.user?.id && row.title === title;
  return rows
    .slice(0, firstListed < 0 ? rows.length : firstListed)
    .find((row) => isSame(row) && row.content === content);
}

/** Saves the form, which must hold a copy of this offer. */
export const updateMatchOffer = (id: string): WriteThunk<SavedOffer> =>
  withUploads((sendForm) =>
    write(matchOffer, {
      subject: () => id,
      input,
      failureText,
      begin: 'UPDATE',
      need: (s) => currentTeamId(s) && s.matchOffer.formData.id === id,
      ...editRecord({
        record: () => recordOf(id),
        form: 'matchOffer.formData',
        original: (s) => (s.matchOffer.data ? toMatchOfferForm(s.matchOffer.data) : undefined),
        hasOtherChanges: hasFileChanges,
        load: async (s) => toMatchOfferForm(await requestOffer(s, id)),
        send: (s) => sendForm(s, s.matchOffer.data!, s.files.deleteFiles.map(String)),
      }),
      clearForm: (actions) => actions.clearMatchOfferFormData(),
      then: afterUpdate,
    }),
  );
const recordOf = (id: string) => `matchOffers/${id}`;

function afterUpdate(saved: SavedOffer, actions: Actions) {
  actions.updateItemOfMatchOffers(saved);
  reloadOwnOffers(actions);
}

/** Opens an offer for applications, or closes it. Offers are saved whole, so it is read first. */
export const updateMatchOfferStatus = (
  { id, title }: Pick<MatchOfferRecord, 'id' | 'title'>,
  isOpen: boolean,
): WriteThunk<SavedOffer> =>
  write(matchOffer, {
    subject: () => id,
    input: () => [isOpen],
    failureText: () => t('notSaved.matchOfferStatus', { title }),
    record: () => recordOf(id),
    overwrites: () => `${recordOf(id)}/isOpen`,
    begin: 'UPDATE',
    need: currentTeamId,
    async send(s) {
      const stored = await requestOffer(s, id);
      const form = { ...toMatchOfferForm(stored), isOpen };
      return sendOffer(
        { ...s, files: { ...s.files, data: [] }, matchOffer: { ...s.matchOffer, formData: form } },
        stored,
      );
    },
    then: afterUpdate,
  });

export const deleteMatchOffer = ({ id, title }: Pick<MatchOfferRecord, 'id' | 'title'>): WriteThunk => {
  const send = async (s: RootState) => {
    await request(DeleteMatchOfferDocument, { matchOfferId: id }, currentTeamId(s));
    return undefined;
  };
  return write(matchOffer, {
    subject: () => id,
    input: () => [],
    failureText: () => t('notDeleted.matchOffer', { title }),
    overwrites: () => recordOf(id),
    begin: 'DELETE',
    need: currentTeamId,
    send,
    resend: (s) =>
      requestOffer(s, id).then(
        () => send(s),
        (error) => (isGone(error) ? undefined : Promise.reject(error)),
      ),
    then(_, actions) {
      actions.deleteMatchOfferById(id);
      reloadOwnOffers(actions);
    },
  });
};
