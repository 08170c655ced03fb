/*
 * Provides the sheets that explain or change who can see a file. One only displays the level, one
 * changes it and sends it, and one changes it for the edit form. The two that change it write to
 * `albumFile.formData.publishLevel`, and show the file's own level as long as the form has none.
 */
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';
import { EditPublishStatusModal } from '@/screens/shared/publishing/EditPublishStatusModal';
import { PublishStatusModal } from '@/screens/shared/publishing/PublishStatusModal';
import { type OpenAlbumFile, publishLevelOf } from '@/store/album/albumFileForm';
import { useStore } from '@/store/kit/hooks';
import { kindOf } from '../viewer/openFile';

/**
 * The route carries the file itself and not its id, so a sheet has something to show before any
 * request is answered.
 */
type FileSheet = Screen<{ file: OpenAlbumFile }>;

/** The explanation of the publish levels. Only the English text has `targetTitle`. */
function sharingOptions(file: OpenAlbumFile) {
  const kind = kindOf(file);
  const words = { target: t(kind), targetTitle: kind === 'photo' ? 'Photo' : 'Video' };
  // The first three texts name the kind of file and need `words`; the last one doesn't. `as const`
  // keeps the numbers as literal types, so that the text keys built from them can be type-checked.
  return [...([0, 1, 2] as const).map((i) => t(`albumSharingOptionSpec.${i}`, words)), t('albumSharingOptionSpec.3')];
}

export const AlbumFilePublishStatusModal: FileSheet = ({ navigator, route: { file } }) => (
  <PublishStatusModal
    title={`publishStatus.${kindOf(file)}.title`}
    about={sharingOptions(file)}
    level={publishLevelOf(file)}
    onClosed={navigator.dismissOverlay}
  />
);

export const EditFilePublishStatusModal: FileSheet = ({ actions, navigator, route: { file } }) => {
  // A choice in the form comes first. Until there is one, the sheet shows the level that the file
  // had when it was opened.
  const level = useStore(({ albumFile }) => albumFile.formData.publishLevel) ?? publishLevelOf(file);
  // The form belongs to this file's id, so an unsaved choice isn't applied to another photo that
  // is opened later. The heading and picture below tell the user which one it is for.
  useRecordForm('albumFile', file.id, {
    fill: () => actions.setAlbumFileForm(file.id),
    load: () => actions.fetchAlbumFile(file.id),
  });
  // Saving here goes through `updateAlbumFileLevel`, and not through the `updateAlbumFile` that
  // the edit form uses.
  const { save } = useSave({
    keys: ['albumFile'],
    closes: 'byItself',
    send: () => actions.updateAlbumFileLevel(file),
  });
  return (
    <EditPublishStatusModal
      title={`editPublishStatusModal.${kindOf(file)}.title`}
      record={file.title}
      picture={file.thumbnail?.url}
      about={sharingOptions(file)}
      level={level}
      onChange={(next) => actions.change('albumFile.formData.publishLevel', next)}
      onSave={save}
      onClosed={navigator.dismissOverlay}
    />
  );
};

/** Chooses the level for the edit form, which sends it. */
export const EditFilePublishStatusSimpleModal: FileSheet = ({ actions, navigator, route: { file } }) => {
  // There is no `useRecordForm` here, because the edit form underneath already manages the form
  // for this file. Without an `onSave`, the choice simply waits in the form.
  const level = useStore(({ albumFile }) => albumFile.formData.publishLevel);
  return (
    <EditPublishStatusModal
      title={`editPublishStatusModal.${kindOf(file)}.title`}
      level={level ?? publishLevelOf(file)}
      onChange={(next) => actions.change('albumFile.formData.publishLevel', next)}
      onClosed={navigator.dismissOverlay}
    />
  );
};
