import { alert, confirm } from '@/components/dialogs/dialogs';
import { t } from '@/i18n/t';
import { openSettings } from '@/platform/CameraPreview';

/** Says that the camera or microphone was refused, and leads to the settings where the system has them. */
export function showNoCameraAccess() {
  const text = t('mediaUploader.unauthorizedDescription');
  if (openSettings) confirm(text, openSettings, { title: 'mediaUploader.unauthorizedTitle', yes: 'settings' });
  else alert(text, t('mediaUploader.unauthorizedTitle'));
}
