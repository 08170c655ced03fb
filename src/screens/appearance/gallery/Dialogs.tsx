import { alert, confirm, showActionSheet, showSnackbar } from '@/components/dialogs/dialogs';
import { Form, Section } from '@/components/layout/Form';
import { ActionRow } from '@/components/rows/Row';
import { t } from '@/i18n/t';

const say = (text: string) => () => showSnackbar(text);

/** Confirmations, choices and snackbars. */
export const Dialogs = () => (
  <Form>
    <Section title="label.more">
      <ActionRow
        label={{ text: 'choose' }}
        onPress={() =>
          showActionSheet(t('selectFile'), [
            { text: t('takePhoto'), icon: 'photo-camera', run: say('1') },
            { text: t('chooseFromLibrary'), icon: 'photo', selected: true, run: say('2') },
            { text: t('delete'), icon: 'delete', danger: true, run: say('3') },
          ])
        }
      />
      <ActionRow
        label={{ text: 'confirm' }}
        onPress={() => confirm(t('deletePostConfirmation'), say('Deleted'), { yes: 'delete', danger: true })}
      />
      <ActionRow label={{ text: 'alert' }} onPress={() => alert(t('attachFileGuideText'))} />
      <ActionRow label={{ text: 'snackbar' }} onPress={() => showSnackbar('changePasswordSuccess')} />
      <ActionRow
        label={{ text: 'snackbar with an action' }}
        onPress={() => showSnackbar('errorOccurred', { action: { text: 'retry', run: say('Again') } })}
      />
    </Section>
  </Form>
);
