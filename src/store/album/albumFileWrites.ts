import { PublishFileDocument, UnpublishFileDocument, UpdateFileDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { ContentPublicLevel } from '@/api/records';
import { t } from '@/i18n/t';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { editRecord } from '../kit/editRecord';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentTeamId } from '../shared/paths';
import { albumFileSlice as albumFile } from './albumFile';
import { type OpenAlbumFile, requestFile, toAlbumFileForm, type UpdatedFields } from './albumFileForm';
import { matchesFilter, needToRemoveFileFromList } from './fileCriteria';
import { type AlbumFileRecord, fileTypeOf, translateFileType } from './fileModel';
import { albumNamespaces } from './namespaces';
import { cancelEncodingFile, deleteFile } from './removeFile';

const recordName = (id: string) => `files/${id}`;
const failureText = (key: 'editFail' | 'deleteFail', file: Pick<AlbumFileRecord, 'metadata'>) => () =>
  t(`albumFile.${key}`, { target: translateFileType(fileTypeOf(file)) });
const logActivity = (id: string, result: string) =>
  void addUserActivity('albumFile', '', `AlbumFile-${id}`, ActionType.None, result);

async function sendForm(s: RootState, file: OpenAlbumFile) {
  const { title, description, tags, publishLevel, eventId, removeEvent } = s.albumFile.formData;
  const InputUpdateFile = {
    id: file.id,
    title: title || file.title,
    description: description ?? file.description,
    tags: tags ?? file.tags,
    publishLevel: publishLevel ?? file.publishLevel,
    eventId,
    removeEvent,
  };
  return (await request(UpdateFileDocument, { InputUpdateFile }, currentTeamId(s))).updateFile;
}

/** An edited file leaves the lists whose filter it no longer matches. */
const updateLists =
  (file: OpenAlbumFile, saved: UpdatedFields): Thunk<void> =>
  (_, getState, actions) => {
    for (const namespace of albumNamespaces) {
      const { filter } = getState()[namespace];
      if (needToRemoveFileFromList(filter, file, saved)) actions.onDeletedForAlbumFiles(file.id, namespace);
      else actions.onUpdatedForAlbumFiles(file.id, saved, namespace);
    }
    if (file.eventMetadata?.id !== saved.eventMetadata?.id) void actions.refreshAllAlbumFileFolders();
    // The event's page doesn't load its files again while it holds the event.
    const { filter } = getState().eventAlbumFiles;
    if (!matchesFilter(file, filter) && matchesFilter(saved, filter)) void actions.refreshAlbumFiles('eventAlbumFiles');
  };

/** Sends the edit form, which `setAlbumFileForm` has filled from `file`. */
export const updateAlbumFile = (file: OpenAlbumFile): WriteThunk =>
  write(albumFile, {
    subject: () => file.id,
    input: (s) => [s.albumFile.formData],
    failureText: failureText('editFail', file),
    begin: 'UPDATE',
    need: currentTeamId,
    ...editRecord({
      record: () => recordName(file.id),
      form: 'albumFile.formData',
      original: () => toAlbumFileForm(file),
      load: async (s) => toAlbumFileForm(await requestFile(s, file.id)),
      send: (s) => sendForm(s, file),
    }),
    clearForm: (actions) => actions.clearAlbumFileForm(),
    then(saved, _, dispatch) {
      logActivity(file.id, 'UPDATE');
      dispatch(updateLists(file, saved));
    },
  });

export const deleteAlbumFile = (file: OpenAlbumFile): WriteThunk =>
  write(albumFile, {
    subject: () => file.id,
    input: () => [],
    failureText: failureText('deleteFail', file),
    record: () => recordName(file.id),
    overwrites: () => recordName(file.id),
    begin: 'DELETE',
    need: currentTeamId,
    send: (s) => deleteFile(file.id, currentTeamId(s)),
    then(_, actions) {
      logActivity(file.id, 'DELETE');
      for (const namespace of albumNamespaces) actions.onDeletedForAlbumFiles(file.id, namespace);
      if (file.eventMetadata) void actions.refreshAllAlbumFileFolders();
    },
  });

async function sendLevel(s: RootState, id: string, level: ContentPublicLevel) {
  const changed =
    level === 'fan'
      ? (await request(PublishFileDocument, { id }, currentTeamId(s))).publishFile
      : (await request(UnpublishFileDocument, { id }, currentTeamId(s))).unpublishFile;
  if (!changed) throw new Error(`failed to mutate: result=${changed}`);
  return undefined;
}

const changeLevel = (file: OpenAlbumFile, level: ContentPublicLevel): WriteThunk =>
  write(albumFile, {
    subject: () => file.id,
    input: () => [],
    failureText: failureText('editFail', file),
    record: () => recordName(file.id),
    overwrites: () => `${recordName(file.id)}/publishLevel`,
    begin: level === 'fan' ? 'PUBLISH' : 'UNPUBLISH',
    need: currentTeamId,
    send: (s) => sendLevel(s, file.id, level),
    then(_, actions) {
      for (const namespace of albumNamespaces) actions.onUpdatedPublicLevelForAlbumFiles(file.id, level, namespace);
    },
  });
export const publishAlbumFile = (file: OpenAlbumFile) => changeLevel(file, 'fan');
export const unpublishAlbumFile = (file: OpenAlbumFile) => changeLevel(file, 'private');

/** Stops the processing of an uploaded file, which removes it. */
export const cancelEncodingAlbumFile = (
  file: Pick<AlbumFileRecord, 'id' | 'metadata'>,
  onSuccess?: () => unknown,
): WriteThunk =>
  write(albumFile, {
    subject: () => file.id,
    input: () => [],
    failureText: failureText('deleteFail', file),
    begin: 'CANCEL_ENCODE',
    need: currentTeamId,
    send: (s) => cancelEncodingFile(file.id, currentTeamId(s)),
    then: () => onSuccess?.(),
  });
