/*
 * Opens each kind of dialog and snackbar from a row of its own, with a snackbar to report the
 * choice made. The samples cover a selected option, dangerous ones and a snackbar that carries an
 * action.
 */
import { alert, confirm, showActionSheet } from '@/components/dialogs/dialogs';
import { showSnackbar } from '@/components/feedback/snackbar';
import { Form, Section } from '@/components/layout/Form';
import { ActionRow } from '@/components/rows/Row';
import { t } from '@/i18n/t';

/**
 * Returns a handler instead of showing the text. The calls below run while a dialog is being set
 * up, so showing it directly would report a choice before the user had made one.
 */
const showText = (text: string) => () => showSnackbar(text);

/** Confirmations, choices and snackbars. */
export const Dialogs = () => (
  <Form>
    <Section title="label.more">
      <ActionRow
        label={{ text: 'choose' }}
        onPress={() =>
          showActionSheet(t('selectFile'), [
            { text: t('takePhoto'), icon: 'photo-camera', run: showText('1') },
            { text: t('chooseFromLibrary'), icon: 'photo', selected: true, run: showText('2') },
            { text: t('delete'), icon: 'delete', danger: true, run: showText('3') },
          ])
        }
      />
      <ActionRow
        label={{ text: 'confirm' }}
        onPress={() => confirm(t('deletePostConfirmation'), showText('Deleted'), { yes: 'delete', danger: true })}
      />
      <ActionRow label={{ text: 'alert' }} onPress={() => alert(t('attachFileGuideText'))} />
      <ActionRow label={{ text: 'snackbar' }} onPress={() => showSnackbar('changePasswordSuccess')} />
      <ActionRow
        label={{ text: 'snackbar with an action' }}
        onPress={() => showSnackbar('errorOccurred', { action: { text: 'retry', run: showText('Again') } })}
      />
    </Section>
  </Form>
);
