import { createContext } from 'react';
import { t } from '@/i18n/t';
import { pickPdf } from '@/platform/documents';
import { type Picture, pickPictures } from '@/platform/pictures';
import { type DialogOption, showActionSheet } from '../dialogs/dialogs';

/** A picker's result in the shape that the `files` slice takes. A document has only a name and a path. */
type PickedFile = Pick<Picture, 'path' | 'filename'> & Partial<Picture>;

/** Runs what changes a screen's form once that is in view: a push may have covered or closed it during the picking. */
export const WhenInViewContext = createContext<(run: () => unknown) => void>((run) => void run());

/** Offers the camera and the photo library. `onPick` isn't called if the user cancels. */
export function pickPhotos(onPick: (pictures: Picture[]) => unknown) {
  showActionSheet(t('selectImage'), photoSources({ many: true }, onPick));
}

/** One square picture, for a logo or a portrait. */
export function pickSquarePhoto(onPick: (picture: Picture) => unknown) {
  showActionSheet(
    t('selectImage'),
    photoSources({ square: true }, ([picture]) => picture && onPick(picture)),
  );
}

/** Pictures, or a PDF. */
export function pickAttachments(onPick: (files: PickedFile[]) => unknown) {
  const document = async () => {
    const picked = await pickPdf();
    if (picked) onPick([picked]);
  };
  showActionSheet(t('selectFile'), [
    ...photoSources({ many: true }, onPick),
    { text: t('selectPdf'), icon: 'picture-as-pdf', run: document },
  ]);
}

function photoSources(
  options: Parameters<typeof pickPictures>[1],
  onPick: (pictures: Picture[]) => unknown,
): readonly DialogOption[] {
  const from = (source: 'camera' | 'library') => async () => {
    const pictures = await pickPictures(source, options);
    if (pictures.length) onPick(pictures);
  };
  return [
    { text: t('takePhoto'), icon: 'photo-camera', run: from('camera') },
    { text: t('chooseFromLibrary'), icon: 'photo', run: from('library') },
  ];
}
