/*
 * Builds the thunks that change one album file at the server: saving its edit form, setting its
 * publish level, deleting it and stopping its processing. Each hands `write` a set of options,
 * with the file's id as the subject and a current team as a need, and mixes in a recipe for its
 * kind of change. The two saves from the form share `editOptions` and also need the form in the
 * store to hold the same file. A full save then checks the file against the filter of each album
 * list, since new tags or another event can take it out of one.
 */
import { PublishFileDocument, UnpublishFileDocument, UpdateFileDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { ContentPublicLevel } from '@/api/records';
import { t } from '@/i18n/t';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { editRecord } from '../kit/editRecord';
import type { ReadReply } from '../kit/request';
import type { RootState } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { deleteRecord, replaceValues } from '../kit/writeRecipes';
import { currentTeamId } from '../shared/paths';
import { albumFileSlice as albumFile } from './albumFile';
import { type OpenAlbumFile, toAlbumFileForm, type UpdatedFields } from './albumFileForm';
import { needToRemoveFileFromList } from './fileCriteria';
import { type AlbumFileRecord, fileTypeOf, translateFileType } from './fileModel';
import { albumNamespaces } from './namespaces';
import { cancelEncodingFile, deleteFile } from './removeFile';
import { requestFile } from './requests';

/**
 * Edits, level changes and removals all take the record's name from here, so they agree on it: id
 * 12 gives `files/12`.
 */
const recordName = (id: string) => `files/${id}`;
const failureText = (key: 'editFail' | 'deleteFail', file: Pick<AlbumFileRecord, 'metadata'>) => () =>
  t(`albumFile.${key}`, { target: translateFileType(fileTypeOf(file)) });
/**
 * Not awaited, so that neither a save nor a deletion waits for the analytics call.
 */
const logActivity = (id: string, result: string) =>
  void addUserActivity('albumFile', '', `AlbumFile-${id}`, ActionType.None, result);

/** How each save of an edited record finds it and its form. */
const editOptions = (id: string) => ({
  record: () => recordName(id),
  form: 'albumFile.formData' as const,
  // Reads the file anew and brings it into the shape of the form, so that `sendForm` can lay the
  // form over it field by field.
  load: async (s: RootState, readReply: ReadReply) => toAlbumFileForm(await readReply(requestFile(s, id))),
});

async function sendForm(s: RootState, stored: ReturnType<typeof toAlbumFileForm>): Promise<UpdatedFields> {
  // The form's fields win even where they are undefined, because a spread copies such keys too. A
  // field that the form lacks keeps its stored value.
  const form = { ...stored, ...s.albumFile.formData };
  // True if the stored file has event 7 and the form's `eventId` was set to undefined. A move from
  // event 7 to 8 gives false, as does a file that had no event.
  const removeEvent = !!stored.eventId && !form.eventId;
  // An empty title falls back to the stored one.
  const InputUpdateFile = { ...form, title: form.title || stored.title, removeEvent };
  return (await request(UpdateFileDocument, { InputUpdateFile }, currentTeamId(s))).updateFile;
}

/** Sends the edit form, which must hold this file. */
export const updateAlbumFile = (file: Pick<OpenAlbumFile, 'id' | 'metadata'>): WriteThunk =>
  write(albumFile, {
    subject: () => file.id,
    input: (s) => [s.albumFile.formData],
    failureText: failureText('editFail', file),
    changes: 'albumFile',
    begin: 'UPDATE',
    need: (s) => currentTeamId(s) && s.albumFile.formData.id === file.id,
    ...editRecord({
      ...editOptions(file.id),
      // Leaves out `eventId`: `then` lays the reply over a list's row, and event filters are
      // matched against `eventMetadata`, not against this id.
      toReply: ({ eventId: _, ...fields }): UpdatedFields => fields,
      send: (s, { stored }) => sendForm(s, stored),
    }),
    clearForm: (actions) => actions.clearAlbumFileForm(),
    then(saved, actions, _, before) {
      logActivity(file.id, 'UPDATE');
      // It leaves the lists whose filter it no longer matches, and a swiper over such a list closes.
      for (const namespace of albumNamespaces) {
        const { data, filter } = before[namespace];
        const row = data.find(({ id }) => id === file.id);
        // Fields that the reply lacks keep the row's values. In a list filtered by the tag 'cup',
        // a row with that tag goes once its saved tags are empty, but a row that didn't match
        // before the save stays.
        if (row && needToRemoveFileFromList(filter, row, { ...row, ...saved }))
          actions.onDeletedForAlbumFiles(file.id, namespace);
      }
    },
  });

export const deleteAlbumFile = (file: OpenAlbumFile): WriteThunk =>
  write(albumFile, {
    subject: () => file.id,
    failureText: failureText('deleteFail', file),
    ...deleteRecord('albumFile', recordName(file.id)),
    begin: 'DELETE',
    need: currentTeamId,
    send: (s) => deleteFile(file.id, currentTeamId(s)),
    then: () => logActivity(file.id, 'DELETE'),
  });

/**
 * Level 'fan' goes through the publish mutation, any other level through the unpublish one.
 */
async function sendLevel(s: RootState, id: string, level: ContentPublicLevel) {
  const changed =
    level === 'fan'
      ? (await request(PublishFileDocument, { id }, currentTeamId(s))).publishFile
      : (await request(UnpublishFileDocument, { id }, currentTeamId(s))).unpublishFile;
  // A falsy result arrives without an error of its own, so throwing is what turns it into a
  // failure.
  if (!changed) throw new Error(`failed to mutate: result=${changed}`);
  return { id, publishLevel: level };
}

const changeLevel = (file: OpenAlbumFile, level: ContentPublicLevel): WriteThunk =>
  write(albumFile, {
    subject: () => file.id,
    input: () => [],
    failureText: failureText('editFail', file),
    ...replaceValues(recordName(file.id), () => ['publishLevel']),
    canRepeat: 'once',
    changes: 'albumFile',
    begin: level === 'fan' ? 'PUBLISH' : 'UNPUBLISH',
    need: currentTeamId,
    send: (s) => sendLevel(s, file.id, level),
  });
export const publishAlbumFile = (file: OpenAlbumFile) => changeLevel(file, 'fan');
export const unpublishAlbumFile = (file: OpenAlbumFile) => changeLevel(file, 'private');

/** Sends the level in the edit form, which must hold this file. */
export const updateAlbumFileLevel = (file: OpenAlbumFile): WriteThunk =>
  write(albumFile, {
    subject: () => file.id,
    // Only the level counts as input here, as `sendLevel` takes nothing else from the form.
    input: ({ albumFile }) => [albumFile.formData.publishLevel],
    failureText: failureText('editFail', file),
    changes: 'albumFile',
    begin: 'PUBLISH',
    need: (s) => currentTeamId(s) && s.albumFile.formData.id === file.id,
    ...editRecord({
      ...editOptions(file.id),
      fields: ['publishLevel'],
      send: (s) => sendLevel(s, file.id, s.albumFile.formData.publishLevel!),
    }),
  });

/** Stops the processing of an uploaded file, which removes it. */
export const cancelEncodingAlbumFile = (file: Pick<AlbumFileRecord, 'id' | 'metadata'>): WriteThunk =>
  write(albumFile, {
    subject: () => file.id,
    failureText: failureText('deleteFail', file),
    ...deleteRecord('albumFile', recordName(file.id)),
    begin: 'CANCEL_ENCODE',
    need: currentTeamId,
    send: (s) => cancelEncodingFile(file.id, currentTeamId(s)),
  });
