/*
 * Opens an action sheet for an unfinished upload. One choice leads to the inquiry form, already
 * filled in with the file's id, and the other cancels the upload after a further question. Nothing
 * is changed until one of them is picked.
 */
import { confirm, showActionSheet } from '@/components/dialogs/dialogs';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import type { AlbumFileRecord } from '@/store/album/fileModel';

/** What can be done with an album file that is still being processed: ask support, or cancel the upload. */
export function showEncodingFileActions(
  { actions, navigator }: Pick<ScreenContext, 'actions' | 'navigator'>,
  file: AlbumFileRecord,
) {
  const { id, metadata } = file;
  const askSupport = () =>
    navigator.showModal('inquirySheet', {
      inquiryType: 'inquiry',
      subject: 'お問い合わせ: メディアアップロード', // for support, so never translated
      enableSubjectField: false,
      ticketKey: 'video_uploading',
      ticketValue: id,
      category: 'video',
      placeholder: t('albumFile.uploadInquiryPlaceholder'),
      submitConfirmation: t('sendInquiryConfirmation'),
    });
  // The action gets the whole record, not only its id, and runs only if the user confirms.
  const cancelUpload = () =>
    confirm(t('albumFile.cancelUploadConfirm'), () => actions.cancelEncodingAlbumFile(file), {
      yes: 'albumFile.cancelUploadYes',
      no: 'albumFile.cancelUploadNotYet',
      danger: true,
    });
  // An origin type such as `video/mp4` gives the word for a video, and one without "video" in it
  // gives that for a photo. If the type is missing, the sheet's message gets an empty word.
  const type = metadata?.originType;
  const target = type ? t(type.includes('video') ? 'video' : 'photo') : '';
  showActionSheet(
    '',
    [
      { text: t('inquiry'), run: askSupport },
      { text: t('albumFile.cancelUpload'), run: cancelUpload, danger: true },
    ],
    t('albumFile.uploadNotCompleted', { target }),
  );
}
