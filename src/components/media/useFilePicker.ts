import { useContext } from 'react';
import { t } from '@/i18n/t';
import { pickPdf } from '@/platform/documents';
import { type Picture, pickPictures } from '@/platform/pictures';
import { type DialogOption, showActionSheet } from '../dialogs/dialogs';
import { PickerHostContext } from './PickerHost';

/** A picker's result in the shape that the `files` slice takes. A document has only a name and a path. */
type PickedFile = Pick<Picture, 'path' | 'filename'> & Partial<Picture>;

/**
 * Lets the user pick files for the screen's form. `onPick` gets them once the form is in view, and isn't called if the user
 * cancels.
 */
export function useFilePicker() {
  const { pickFiles } = useContext(PickerHostContext);

  function photoSources(
    options: Parameters<typeof pickPictures>[1],
    onPick: (pictures: Picture[]) => unknown,
    field?: string,
  ): readonly DialogOption[] {
    const from = (source: 'camera' | 'library') => () => pickFiles(() => pickPictures(source, options), onPick, field);
    return [
      { text: t('takePhoto'), icon: 'photo-camera', run: from('camera') },
      { text: t('chooseFromLibrary'), icon: 'photo', run: from('library') },
    ];
  }

  return {
    /** Offers the camera and the photo library. */
    pickPhotos: (onPick: (pictures: Picture[]) => unknown) =>
      showActionSheet(t('selectImage'), photoSources({ many: true }, onPick)),
    /** One square picture for this field, such as a logo or a portrait. */
    pickSquarePhoto: (field: string, onPick: (picture: Picture) => unknown) =>
      showActionSheet(
        t('selectImage'),
        photoSources({ square: true }, ([picture]) => onPick(picture!), field),
      ),
    /** Pictures, or a PDF. */
    pickAttachments(onPick: (files: PickedFile[]) => unknown) {
      const openDocuments = async () => [await pickPdf()].filter((file) => file !== undefined);
      showActionSheet(t('selectFile'), [
        ...photoSources({ many: true }, onPick),
        { text: t('selectPdf'), icon: 'picture-as-pdf', run: () => pickFiles(openDocuments, onPick) },
      ]);
    },
  };
}
