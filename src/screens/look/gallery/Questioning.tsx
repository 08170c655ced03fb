/*
 * Shows one row for each way of asking or telling the user something, so that each can be tried by
 * hand. Nothing is really deleted or picked: the choices, the confirmation and the snackbar's
 * action answer with a snackbar of their own.
 */
import { alert, choose, confirm, snackbar } from '@/components/ask';
import { Form, Section } from '@/components/Form';
import { ActionRow } from '@/components/Row';
import { t } from '@/i18n/t';

/**
 * Returns a handler instead of showing the text at once. say('2') stays silent until its choice is
 * run; calling snackbar directly there would show it while the choices are being built.
 */
const say = (text: string) => () => snackbar(text);

/** Confirmations, choices and snackbars. */
export const Questioning = () => (
  <Form>
    <Section title="label.more">
      <ActionRow
        label={{ text: 'choose' }}
        onPress={() =>
          choose(t('selectFile'), [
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
      <ActionRow label={{ text: 'snackbar' }} onPress={() => snackbar('changePasswordSuccess')} />
      <ActionRow
        label={{ text: 'snackbar with an action' }}
        onPress={() => snackbar('errorOccurred', { action: { text: 'retry', run: say('Again') } })}
      />
    </Section>
  </Form>
);
