import {
  CreateMatchOfferDocument,
  DeleteMatchOfferDocument,
  UpdateMatchOfferDocument,
  UploadMatchOfferFilesCompletedDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { t } from '@/i18n/t';
import { getFileName } from '@/utils/files';
import { editRecord, hasFileChanges } from '../kit/editRecord';
import { ifSubject } from '../kit/ifSubject';
import { ignoreRefusalIfGone } from '../kit/ignoreNotFound';
import type { Actions, RootState, Thunk } from '../kit/types';
import { type ResendInfo, type WriteThunk, write } from '../kit/write';
import { currentTeamId } from '../shared/paths';
import { matchOfferSlice, type SavedOffer } from './matchOffer';
import { type MatchOfferForm, newPhotos, toMatchOfferForm, toMatchOfferInput } from './matchOfferForm';
import { isUploadedFile, type MatchOfferFile, type MatchOfferRecord } from './offerModel';
import { isGone, requestOffer, requestOwnOffers } from './requests';

/** Reloads the lists that show the current team's offers. */
function reloadOwnOffers(actions: Actions) {
  void actions.refreshCurrentTeamMatchOffers();
  void actions.refreshCalendarMatchOffers();
  void actions.refreshTeamProfileMatchOffers();
}

/** The files that the offer had when its form was sent. */
const formerFiles = ({ matchOffer: { data } }: RootState, offerId: string) =>
  data?.id === offerId ? data.attachFiles : [];

/**
 * Uploads the photos of a save. `sent` is the state that was saved: by now its form has closed, and another may be open
 * with photos of its own.
 */
const uploadPhotos =
  (sent: RootState, { id: offerId, title, attachFiles }: SavedOffer): Thunk<unknown> =>
  async (dispatch, _, actions) => {
    const formerIds = formerFiles(sent, offerId).map(({ id }) => id);
    const targets = attachFiles.flatMap(({ id, uploadUrl }) =>
      uploadUrl && !formerIds.includes(id) ? [{ id, uploadUrl }] : [],
    );
    if (!targets.length) return;
    await actions.uploadFiles(newPhotos(sent), targets, {
      onUploaded: (filesId) => request(UploadMatchOfferFilesCompletedDocument, { filesId }, currentTeamId(sent)),
      failureText: t('notSaved.matchOfferPhotos', { title }),
    });
    dispatch(ifSubject('matchOffer', offerId, () => actions.refreshMatchOffer(offerId)));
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

const input = (s: RootState) => [s.matchOffer.formData, s.files.data];
const failureText = (s: RootState) => t('notSaved.matchOffer', { title: s.matchOffer.formData.title ?? '' });
const idsOf = (rows: readonly { id: string }[] = []) => rows.map(({ id }) => id);

/** Creates the offer in the form. */
export const createMatchOffer = (): WriteThunk<SavedOffer> =>
  withUploads((sendForm) =>
    write(matchOfferSlice, {
      input,
      failureText,
      record: () => 'newMatchOffer', // so that an attempt with a corrected form reads first too
      begin: 'CREATE',
      need: currentTeamId,
      send: (s) => sendForm(s),
      async resend(s, _, info) {
        const stored = await findSentOffer(s, info);
        return sendForm(s, stored, idsOf(stored?.attachFiles)); // nothing was uploaded for those files
      },
      clearForm: (actions) => actions.clearMatchOfferFormData(),
      then(_, actions) {
        void actions.refreshMatchOffers();
        reloadOwnOffers(actions);
      },
    }),
  );

/** The form's offer, if the server has created it and only the reply was lost. It is above those listed before. */
async function findSentOffer(s: RootState, { isSaved }: ResendInfo) {
  const { rows } = await requestOwnOffers(s);
  const listedIds = idsOf(s.currentTeamMatchOffers.data);
  const firstListed = rows.findIndex(({ id }) => listedIds.includes(id));
  const sentValues = s.matchOffer.sentForms.map(comparableValues);
  return rows
    .slice(0, firstListed < 0 ? rows.length : firstListed)
    .find(
      (row) =>
        row.user.id === s.auth.user?.id &&
        row.isOpen &&
        !isSaved(row.id) &&
        !row.attachFiles.some(isUploadedFile) &&
        sentValues.includes(comparableValues(toMatchOfferForm(row))),
    );
}

/** The server may write a time in another zone. */
const comparableValues = ({ title, content, fee, allDay, maxTeams, location, ...dates }: MatchOfferForm) =>
  JSON.stringify([
    [title, content ?? '', fee ?? '', !!allDay, maxTeams, location?.id],
    [dates.eventStartsAt, dates.eventEndsAt, dates.offerEndsAt].map((time) => Date.parse(time ?? '')),
  ]);

const recordOf = (id: string) => `matchOffers/${id}`;

/** After a failed update: another administrator may have deleted the offer. */
const reloadIfGone = (error: unknown, actions: Actions) => isGone(error) && reloadOwnOffers(actions);

function afterUpdate(saved: SavedOffer, actions: Actions) {
  actions.updateItemOfMatchOffers(saved);
  reloadOwnOffers(actions);
}

/** Saves the form, which must hold a copy of this offer. */
export const updateMatchOffer = (id: string): WriteThunk<SavedOffer> =>
  withUploads((sendForm) =>
    write(matchOfferSlice, {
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
        readsFirst: true,
        async load(s) {
          const stored = await requestOffer(s, id);
          return { ...toMatchOfferForm(stored), attachFiles: stored.attachFiles };
        },
        send: (s, merge) => {
          const abandoned = idsOf(merge?.stored.attachFiles.filter((file) => isAbandoned(file, s)));
          return sendForm(s, s.matchOffer.data!, [...s.files.deleteFiles.map(String), ...abandoned]);
        },
      }),
      clearForm: (actions) => actions.clearMatchOfferFormData(),
      then: afterUpdate,
      otherwise: reloadIfGone,
    }),
  );

/** An attempt whose reply was lost has announced this photo, and will never upload it. */
const isAbandoned = (file: MatchOfferFile, s: RootState) =>
  !isUploadedFile(file) &&
  !idsOf(formerFiles(s, file.matchOfferId)).includes(file.id) &&
  newPhotos(s).some((photo) => getFileName(photo) === file.name);

/** Opens an offer for applications, or closes it. Offers are saved whole, so it is read first. */
export const updateMatchOfferStatus = (
  { id, title }: Pick<MatchOfferRecord, 'id' | 'title'>,
  isOpen: boolean,
): WriteThunk<SavedOffer> =>
  write(matchOfferSlice, {
    subject: () => id,
    input: () => [isOpen],
    failureText: () => t('notSaved.matchOfferStatus', { title }),
    record: () => recordOf(id),
    overwrites: () => `${recordOf(id)}/isOpen`,
    begin: 'UPDATE',
    need: currentTeamId,
    async send(s) {
      const stored = await requestOffer(s, id);
      const formData = { ...toMatchOfferForm(stored), isOpen };
      return sendOffer({ ...s, files: { ...s.files, data: [] }, matchOffer: { ...s.matchOffer, formData } }, stored);
    },
    then: afterUpdate,
    otherwise: reloadIfGone,
  });

export const deleteMatchOffer = ({ id, title }: Pick<MatchOfferRecord, 'id' | 'title'>): WriteThunk =>
  write(matchOfferSlice, {
    subject: () => id,
    input: () => [],
    failureText: () => t('notDeleted.matchOffer', { title }),
    overwrites: () => recordOf(id),
    begin: 'DELETE',
    need: currentTeamId,
    // It may be refused because another administrator has deleted it.
    send: (s) =>
      ignoreRefusalIfGone(request(DeleteMatchOfferDocument, { matchOfferId: id }, currentTeamId(s)), () =>
        requestOffer(s, id).then(() => false, isGone),
      ),
    then(_, actions) {
      actions.deleteMatchOfferById(id);
      reloadOwnOffers(actions);
    },
  });
