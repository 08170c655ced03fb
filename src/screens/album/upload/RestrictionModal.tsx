/*
 * Opens a dialog with the upload's limits unless the device's storage says that it was hidden. It
 * starts closed and opens only after the stored choice is read, so it doesn't flash up for users
 * who have hidden it. Both ways of closing it run `close`, which stores the checkbox.
 */
import { useEffect, useState } from 'react';
import { Pressable, Text } from 'react-native';
import { storage } from '@/api/storage';
import { Button } from '@/components/buttons/Button';
import { ModalBox } from '@/components/dialogs/ModalBox';
import { Icon } from '@/components/icons/Icon';
import { t } from '@/i18n/t';
import { SELECTABLE_ALBUM_FILES_LIMIT } from '@/store/album/fileModel';
import { styles, useTheme } from '@/theme/theme';
import { MAX_DURATION } from './limits';

/**
 * Under another key no earlier choice would be found, and the dialog would open again for everyone
 * who has hidden it.
 */
const STORAGE_KEY = 'mediaUploader/restrictModalKey_221118';

/** Names the upload's limits each time the uploader opens, until the user has hidden it for good. */
export function RestrictionModal() {
  const s = useStyles();
  const colors = useTheme();
  const [isOpen, setOpen] = useState(false);
  const [checked, setChecked] = useState(false);
  // Without a stored choice `stored?.hidden` is undefined, so the dialog opens, as it does for a
  // stored false.
  useEffect(() => void storage.get<{ hidden: boolean }>(STORAGE_KEY).then((stored) => setOpen(!stored?.hidden)), []);
  const close = () => {
    // Saves an unticked box too, as false. The dialog closes without waiting for the storage.
    void storage.save(STORAGE_KEY, { hidden: checked });
    setOpen(false);
  };
  return (
    <ModalBox
      isOpen={isOpen}
      title={t('mediaUploader.restrictModalTitle', { maxUpload: SELECTABLE_ALBUM_FILES_LIMIT })}
      onClose={close}
    >
      <Text style={s.text}>{t('mediaUploader.restrictForSelectVideo', { maxDurationMinutes: MAX_DURATION / 60 })}</Text>
      <Pressable role="checkbox" aria-checked={checked} style={s.row} onPress={() => setChecked(!checked)}>
        <Icon name={checked ? 'check-box' : 'check-box-outline-blank'} color={colors.mainText} />
        <Text style={s.text}>{t('dontShowThisAgain')}</Text>
      </Pressable>
      <Button text="mediaUploader.restrictGotIt" onPress={close} />
    </ModalBox>
  );
}

const useStyles = styles((colors) => ({
  text: { flexShrink: 1, fontSize: 14, lineHeight: 20, color: colors.primaryText },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
}));
