import { Button } from '@/components/buttons/Button';
import { confirm } from '@/components/dialogs/dialogs';
import { Form, Note, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';

/** Explains what is lost, and asks twice. After the deletion the app returns to sign-in by itself. */
export const DeleteAccount: Screen = ({ actions }) => {
  const isBusy = useStore(({ auth }) => !!auth.deleting);
  return (
    <Form>
      <Section note="notesOnAccountDeletion" />
      <Note>{t('label.lastAdministrator')}</Note>
      <Button
        type="flat"
        danger
        text="deleteAccountFinalConfirmationBtnTxt"
        busy={isBusy}
        onPress={() => confirm(t('deleteAccountFinalConfirmationTxt'), actions.deleteAccount, { danger: true })}
      />
    </Form>
  );
};
