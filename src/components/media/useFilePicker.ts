import { createContext, useContext } from 'react';
import { t } from '@/i18n/t';
import { pickPdf } from '@/platform/documents';
import { type Picture, pickPictures } from '@/platform/pictures';
import { type DialogOption, showActionSheet } from '../dialogs/dialogs';

/** A picker's result in the shape that the `files` slice takes. A document has only a name and a path. */
type PickedFile = Pick<Picture, 'path' | 'filename'> & Partial<Picture>;

/** The form that the files are picked for. A push may cover or close it during the picking. */
interface PickerHost {
  /** Keeps the form until `run` has resolved, although it may be empty. */
  whilePicking: (run: () => Promise<unknown>) => Promise<void>;
  /** Runs what changes the form once that is in view. */
  whenInView: (run: () => unknown) => void;
}
export const PickerHostContext = createContext<PickerHost>({
  whilePicking: (run) => run().then(() => {}),
  whenInView: (run) => void run(),
});

/**
 * Lets the user pick files for the screen's form. `onPick` gets them once the form is in view, and isn't called if the user
 * cancels.
 */
export function useFilePicker() {
  const { whilePicking, whenInView } = useContext(PickerHostContext);

  const pick = <File>(open: () => Promise<File[]>, onPick: (files: File[]) => unknown) =>
    whilePicking(async () => {
      const files = await open();
      if (!files.length) return;
      await new Promise<void>((resolve) =>
        whenInView(() => {
          onPick(files);
          resolve();
        }),
      );
    });

  function photoSources(
    options: Parameters<typeof pickPictures>[1],
    onPick: (pictures: Picture[]) => unknown,
  ): readonly DialogOption[] {
    const from = (source: 'camera' | 'library') => () => pick(() => pickPictures(source, options), onPick);
    return [
      { text: t('takePhoto'), icon: 'photo-camera', run: from('camera') },
      { text: t('chooseFromLibrary'), icon: 'photo', run: from('library') },
    ];
  }

  return {
    /** Offers the camera and the photo library. */
    pickPhotos: (onPick: (pictures: Picture[]) => unknown) =>
      showActionSheet(t('selectImage'), photoSources({ many: true }, onPick)),
    /** One square picture, for a logo or a portrait. */
    pickSquarePhoto: (onPick: (picture: Picture) => unknown) =>
      showActionSheet(
        t('selectImage'),
        photoSources({ square: true }, ([picture]) => onPick(picture!)),
      ),
    /** Pictures, or a PDF. */
    pickAttachments(onPick: (files: PickedFile[]) => unknown) {
      const openDocuments = async () => [await pickPdf()].filter((file) => file !== undefined);
      showActionSheet(t('selectFile'), [
        ...photoSources({ many: true }, onPick),
        { text: t('selectPdf'), icon: 'picture-as-pdf', run: () => pick(openDocuments, onPick) },
      ]);
    },
  };
}
