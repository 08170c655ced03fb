import { isGone, SessionEndedError } from '@/api/errors';
import {
  CreateMatchOfferDocument,
  DeleteMatchOfferDocument,
  UpdateMatchOfferDocument,
  UploadMatchOfferFilesCompletedDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { t } from '@/i18n/t';
import type { FormFile } from '@/utils/files';
import { editRecord, hasFileChanges } from '../kit/editRecord';
import { ignoreRefusalIfGone } from '../kit/ignoreNotFound';
import type { ReadReply } from '../kit/request';
import type { RootState, Thunk } from '../kit/types';
import { type SendInfo, type WriteThunk, write } from '../kit/write';
import { deleteRecord } from '../kit/writeRecipes';
import { currentTeamId } from '../shared/paths';
import { matchOfferSlice, type SavedOffer } from './matchOffer';
import { type MatchOfferForm, sentTimes, toMatchOfferForm, toMatchOfferInput } from './matchOfferForm';
import { isUploadedFile, type MatchOfferRecord } from './offerModel';
import { requestOffer, requestOwnOffers } from './requests';
import { replaceReservedFiles } from './reservedFiles';

interface OfferToSend {
  form: MatchOfferForm;
  photos?: readonly FormFile[];
  /** The offer as it is stored. A new one has none. */
  stored?: MatchOfferRecord;
  deleteFiles?: readonly string[];
}

async function sendOffer(s: RootState, { form, photos = [], stored, deleteFiles = [] }: OfferToSend) {
  const input = toMatchOfferInput(s, form, photos);
  if (!stored) return (await request(CreateMatchOfferDocument, { input }, currentTeamId(s))).createMatchOffer;
  const locationId = input.locationId === stored.location?.id ? undefined : input.locationId;
  const changes = { ...input, locationId, isOpen: form.isOpen ?? true, deleteFiles: [...deleteFiles] };
  return (await request(UpdateMatchOfferDocument, { id: stored.id, input: changes }, currentTeamId(s)))
    .updateMatchOffer;
}

const newPhotos = ({ files }: RootState) => files.data.filter(({ id }) => id === undefined);
const idsOf = (rows: readonly { id: string }[] = []) => rows.map(({ id }) => id);

/** Uploads the photos that were sent with an offer. By now its form has closed, and another may be open. */
const uploadPhotos =
  (s: RootState, { id, title, attachFiles }: SavedOffer, { photos = [], stored }: OfferToSend): Thunk<unknown> =>
  async (_dispatch, _getState, actions) => {
    const formerIds = idsOf(stored?.attachFiles);
    const targets = attachFiles.flatMap((file) =>
      file.uploadUrl && !formerIds.includes(file.id) ? [{ id: file.id, uploadUrl: file.uploadUrl }] : [],
    );
    if (!targets.length) return;
    await actions.uploadFiles(photos, targets, {
      onUploaded: (filesId) => request(UploadMatchOfferFilesCompletedDocument, { filesId }, currentTeamId(s)),
      failureText: t('notSaved.matchOfferPhotos', { title }),
    });
    await actions.refreshMatchOffer(id);
  };

/** Runs `save` with a function that sends an offer and then starts its uploads. They go on after a team switch. */
const withUploads =
  (save: (send: typeof sendOffer) => WriteThunk<SavedOffer>): WriteThunk<SavedOffer> =>
  (dispatch, _getState, _actions, context) => {
    const { session } = context;
    return dispatch(
      save(async (s, offer) => {
        const saved = await sendOffer(s, offer);
        if (context.session === session) void dispatch(uploadPhotos(s, saved, offer));
        else if (offer.photos?.length) throw new SessionEndedError(); // so that its form can be continued with them
        return saved;
      }),
    );
  };

const ofForm = {
  input: (s: RootState) => [s.matchOffer.formData, s.files.data],
  failureText: (s: RootState) => t('notSaved.matchOffer', { title: s.matchOffer.formData.title ?? '' }),
  changes: 'matchOffer',
} as const;

/** Creates the offer in the form. */
export const createMatchOffer = (): WriteThunk<SavedOffer> =>
  withUploads((send) =>
    write(matchOfferSlice, {
      ...ofForm,
      begin: 'CREATE',
      need: currentTeamId,
      draft: 'matchOffer.formData',
      find: (...sent) => findSentOffer(...sent).then((stored) => stored && toSavedOffer(stored)),
      hasFurtherSteps: true,
      async send(s, readReply, info) {
        const offer = { form: s.matchOffer.formData, photos: newPhotos(s) };
        const stored = info.mayBeStored && (await findSentOffer(s, readReply, info));
        // No photo was uploaded for the one that an earlier attempt has created.
        return send(s, stored ? { ...offer, stored, deleteFiles: idsOf(stored.attachFiles) } : offer);
      },
      clearForm: (actions) => actions.clearMatchOfferFormData(),
    }),
  );

/**
 * The form's offer, if the server has created it and only the reply was lost. It is above those listed before. If none had
 * loaded, an earlier one that looks the same counts only at a retry.
 */
async function findSentOffer(s: RootState, readReply: ReadReply, { attempts, isOther, mayBeStored }: SendInfo) {
  const listed = attempts[0].currentTeamMatchOffers;
  if (!listed.loaded && !mayBeStored) return undefined;
  const { rows } = await readReply(requestOwnOffers(s));
  const listedIds = idsOf(listed.data);
  const firstListed = rows.findIndex(({ id }) => listedIds.includes(id));
  const sentValues = attempts.map(({ matchOffer }) => comparableValues(s, matchOffer.formData));
  return rows
    .slice(0, firstListed < 0 ? rows.length : firstListed)
    .find(
      (row) =>
        row.user.id === s.auth.user?.id &&
        row.isOpen &&
        !isOther(row.id) &&
        !row.attachFiles.some(isUploadedFile) &&
        sentValues.includes(comparableValues(s, toMatchOfferForm(row))),
    );
}

/** The server may write a time in another zone. */
function comparableValues(s: RootState, form: MatchOfferForm) {
  const { title, content, fee, allDay, maxTeams, location, offerEndsAt } = form;
  const { eventStartsAt, eventEndsAt } = sentTimes(s, form);
  return JSON.stringify([
    [title, content ?? '', fee ?? '', !!allDay, maxTeams, location?.id],
    [eventStartsAt, eventEndsAt, offerEndsAt].map((time) => Date.parse(time ?? '')),
  ]);
}

/** What a save would reply. Nothing is to be uploaded any more. */
const toSavedOffer = (offer: MatchOfferRecord): SavedOffer => ({
  ...offer,
  attachFiles: offer.attachFiles.map((file) => ({ ...file, uploadUrl: null })),
});

const recordOf = (id: string) => `matchOffers/${id}`;

/** How each save of an edited record finds it and its form. */
const editOptions = (id: string) => ({
  record: () => recordOf(id),
  form: 'matchOffer.formData' as const,
  async load(s: RootState, readReply: ReadReply) {
    const offer = await readReply(requestOffer(s, id));
    return { ...toMatchOfferForm(offer), offer };
  },
  toReply: ({ offer }: { offer: MatchOfferRecord }) => toSavedOffer(offer),
});

/** Saves the form, which must hold this offer. */
export const updateMatchOffer = (id: string): WriteThunk<SavedOffer> =>
  withUploads((send) =>
    write(matchOfferSlice, {
      subject: () => id,
      ...ofForm,
      begin: 'UPDATE',
      need: (s) => currentTeamId(s) && s.matchOffer.formData.id === id,
      ...editRecord({
        ...editOptions(id),
        hasOtherChanges: hasFileChanges,
        send(s, { stored: { offer } }) {
          const photos = newPhotos(s);
          return replaceReservedFiles(offer, photos, (abandonedIds) => {
            const deleteFiles = [...s.files.deleteFiles.map(String), ...abandonedIds];
            return send(s, { form: s.matchOffer.formData, photos, stored: offer, deleteFiles });
          });
        },
      }),
      clearForm: (actions) => actions.clearMatchOfferFormData(),
    }),
  );

/** Saves whether the form's offer takes applications, and leaves the files alone that were picked for another form. */
export const updateMatchOfferStatus = ({ id, title }: Pick<MatchOfferRecord, 'id' | 'title'>): WriteThunk<SavedOffer> =>
  write(matchOfferSlice, {
    subject: () => id,
    input: ({ matchOffer }) => [matchOffer.formData.isOpen],
    failureText: () => t('notSaved.matchOfferStatus', { title }),
    changes: 'matchOffer',
    begin: 'UPDATE',
    need: (s) => currentTeamId(s) && s.matchOffer.formData.id === id,
    ...editRecord({
      ...editOptions(id),
      send: (s, { stored: { offer } }) => sendOffer(s, { form: s.matchOffer.formData, stored: offer }),
    }),
  });

export const deleteMatchOffer = ({ id, title }: Pick<MatchOfferRecord, 'id' | 'title'>): WriteThunk =>
  write(matchOfferSlice, {
    subject: () => id,
    failureText: () => t('notDeleted.matchOffer', { title }),
    ...deleteRecord('matchOffer', recordOf(id)),
    begin: 'DELETE',
    need: currentTeamId,
    // It may be refused because another administrator has deleted it.
    send: (s) =>
      ignoreRefusalIfGone(request(DeleteMatchOfferDocument, { matchOfferId: id }, currentTeamId(s)), () =>
        requestOffer(s, id).then(() => false, isGone),
      ),
  });
