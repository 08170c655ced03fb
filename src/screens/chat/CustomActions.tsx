/*
 * Offers the attachments of a chat message and turns the chosen one into message content. Pictures
 * and PDFs pass through `toFileContent`, a location is sent as it is. Each handler calls `onSend`
 * only if it got something, so a picker that returns nothing sends nothing.
 */
import { IconButton } from '@/components/buttons/IconButton';
import { showActionSheet } from '@/components/dialogs/dialogs';
import { showSnackbar } from '@/components/feedback/snackbar';
import { t } from '@/i18n/t';
import { pickPdf } from '@/platform/documents';
import { pickPictures } from '@/platform/pictures';
import { getLocation } from '@/platform/position';
import type { MessageContent } from '@/store/chat/chatOutbox';
import { getFileName, getFileType } from '@/utils/files';

function toFileContent({ path, filename, mime }: { path: string; filename?: string; mime?: string }): MessageContent {
  const name = getFileName({ fileName: filename, uri: path });
  // A missing or empty type is worked out from the file name.
  const type = mime || getFileType(name);
  // The url is still the local path at this point. An `image/jpeg` gets it as `image` as well,
  // which makes the bubble draw a picture; a PDF gets `file` alone.
  return { file: { name, type, url: path }, ...(type.startsWith('image') && { image: path }) };
}

/** The "+" beside the input: it sends a photo, a PDF or the user's location. */
export function CustomActions({ onSend }: { onSend: (content: MessageContent) => void }) {
  // Returns the handler instead of running it, so building the choices doesn't open the camera.
  const sendPicture = (source: 'camera' | 'library') => async () => {
    const [picture] = await pickPictures(source);
    if (picture) onSend(toFileContent(picture));
  };
  const sendPdf = async () => {
    const document = await pickPdf();
    if (document) onSend(toFileContent({ ...document, mime: 'application/pdf' }));
  };
  const sendLocation = async () => {
    // After a failure the snackbar is shown and `void` makes the result undefined, so the check
    // below stops the sending.
    const location = await getLocation().catch(() => void showSnackbar('notSaved.chatLocation'));
    if (location) onSend({ location });
  };
  const showChoices = () =>
    showActionSheet('', [
      { text: t('takePhoto'), icon: 'photo-camera', run: sendPicture('camera') },
      { text: t('chooseFromLibrary'), icon: 'photo', run: sendPicture('library') },
      { text: t('selectPdf'), icon: 'picture-as-pdf', run: sendPdf },
      { text: t('sendLocation'), icon: 'place', run: sendLocation },
    ]);
  return <IconButton icon="add-circle-outline" size={26} name={t('label.attach')} onPress={showChoices} />;
}
