/*
 * Opens each kind of overlay from a row of its own: a dialog box, a bottom sheet, the terms, a
 * menu and the progress toast. The first three share one local state. The menu is opened by a call
 * to openMenu and the toast by a store action, so they don't touch that state. ProgressToast is
 * placed on this page, whereas the gallery's root holds the menu host.
 */
import { useState } from 'react';
import { Text } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { IconButton } from '@/components/buttons/IconButton';
import { BottomModal } from '@/components/dialogs/BottomModal';
import { ModalBox } from '@/components/dialogs/ModalBox';
import { TermsModal } from '@/components/dialogs/TermsModal';
import { ProgressToast } from '@/components/feedback/ProgressToast';
import { showSnackbar } from '@/components/feedback/snackbar';
import { RadioButton } from '@/components/fields/RadioButton';
import { Form, Section } from '@/components/layout/Form';
import { NavigationBar } from '@/components/layout/NavigationBar';
import { MoreMenu } from '@/components/menus/MoreMenu';
import { type MenuItem, openMenu } from '@/components/menus/menu';
import { ActionRow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import { useAppStore } from '@/store/kit/hooks';
import { useTheme } from '@/theme/theme';

/**
 * Shared by the button in the navigation bar and the "openMenu" row, so both ways of opening show
 * the same entries.
 */
const items: readonly MenuItem[] = [
  { label: 'edit', icon: 'edit', action: () => showSnackbar('edit') },
  { label: 'delete', icon: 'delete', danger: true, action: () => showSnackbar('delete') },
];

/** Dialogs, sheets, menus and the progress toast. */
export function Overlays() {
  const { primaryText, navigationText } = useTheme();
  const { actions } = useAppStore();
  // One value for three overlays, so at most one of them is open. Each has to call close when it
  // goes: if the value stayed at "sheet", pressing that row again would set the same state and
  // nothing would happen.
  const [open, setOpen] = useState<'box' | 'sheet' | 'terms'>();
  const close = () => setOpen(undefined);
  const textStyle = { fontSize: 16, lineHeight: 23, color: primaryText } as const;
  // Starts no upload. The toast gets fixed figures, 46.67 percent in file 2 of 3, and nothing here
  // moves them on; cancelling hides it through the store.
  const upload = () =>
    actions.showProgressToast({
      icon: 'cloud-upload',
      text: 'albumFile.nowUploading',
      progress: 46.67,
      inProgressNumber: 2,
      total: 3,
      cancelConfirmationText: 'albumFile.cancelUploadConfirm',
      cancelConfirmationYes: 'albumFile.cancelUploadYes',
      cancelConfirmationNo: 'albumFile.cancelUploadNotYet',
      handleCancel: actions.hideProgressToast,
    });
  // ModalBox and TermsModal stay mounted and follow isOpen. BottomModal is mounted while its turn
  // lasts, and its onClosed clears the state and so unmounts it. For that reason the button inside
  // doesn't call close: it asks the sheet to close through closeSheet and passes along what should
  // follow.
  return (
    <Form>
      <ProgressToast />
      <NavigationBar
        title="NavigationBar"
        left={<IconButton icon="close" name={t('label.close')} color={navigationText} onPress={() => {}} />}
        right={<MoreMenu items={items} color={navigationText} />}
      />
      <Section>
        <ActionRow label={{ text: 'showProgressToast' }} onPress={upload} />
        <ActionRow label={{ text: 'openMenu' }} onPress={() => openMenu(items)} />
        <ActionRow label={{ text: 'ModalBox' }} onPress={() => setOpen('box')} />
        <ActionRow label={{ text: 'BottomModal' }} onPress={() => setOpen('sheet')} />
        <ActionRow label={{ text: 'TermsModal' }} onPress={() => setOpen('terms')} />
      </Section>
      <ModalBox isOpen={open === 'box'} title={t('confirmation')} onClose={close}>
        <Text style={textStyle}>{t('attachFileGuideText')}</Text>
        <Button text="ok" onPress={close} />
      </ModalBox>
      {open === 'sheet' && (
        <BottomModal name="BottomModal" onClosed={close}>
          {(closeSheet) => (
            <>
              <RadioButton
                items={['Followers', 'Members only'].map((value) => ({
                  value,
                  label: <Text style={textStyle}>{value}</Text>,
                }))}
                onChange={(value) => showSnackbar(value)}
              />
              <Button type="flat" text="label.close" onPress={() => closeSheet(() => showSnackbar('label.close'))} />
            </>
          )}
        </BottomModal>
      )}
      <TermsModal isOpen={open === 'terms'} termsUrl="/terms.html" onPressCancel={close} onPressAgree={close} />
    </Form>
  );
}
