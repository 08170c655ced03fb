import { TextInput } from 'react-native';
import { isPassing } from '@/api/errors';
import { alert, confirm } from '@/components/dialogs/dialogs';
import { showFailure } from '@/components/feedback/showFailure';
import { TextField } from '@/components/fields/TextField';
import { webInputStyle } from '@/components/fields/webInputStyle';
import { Form, Section } from '@/components/layout/Form';
import { AttachedFile } from '@/components/media/Attachments';
import { ActionRow, Row } from '@/components/rows/Row';
import { type TextKey, t } from '@/i18n/t';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useTopBar } from '@/navigation/useTopBar';
import { getDeviceFacts } from '@/platform/deviceFacts';
import { type WriteFailure, withFailureHandler } from '@/store/kit/failures';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { isStored, type Outcome } from '@/store/kit/outcome';
import type { RootState } from '@/store/kit/types';
import type { TicketRequest } from '@/store/support/ticketRequest';
import { styles, useTheme } from '@/theme/theme';
import { isEmailAddress } from '@/utils/text';
import { useTicketDraft } from './useTicketDraft';

export type InquiryType = 'inquiry' | 'report' | 'addSports';

interface TicketComposerProps {
  /** Picks the texts of the result. A sport request needs its subject, the others their body. */
  type: InquiryType;
  /** Without it there is no subject field. */
  subjectPlaceholder?: TextKey;
  placeholder: string;
  /** The question to ask before sending. */
  confirmation?: string;
  toTicket: (subject: string, body: string) => Pick<TicketRequest, 'subject' | 'content' | 'category' | 'options'>;
}

/** The page on which a ticket is written. It closes once the help desk has the ticket, and otherwise keeps it all. */
export function TicketComposer(props: TicketComposerProps) {
  const { type, subjectPlaceholder, placeholder, confirmation, toTicket } = props;
  const s = useStyles();
  const colors = useTheme();
  const { actions, getState } = useAppStore();
  const draftId = draftIdOf(toTicket('', ''));
  const { draft, isBusy, change, attach, remove, keepSaved } = useTicketDraft(draftId);
  const { email = '', subject = '', content: body = '', attachFiles } = draft;
  const path = `zendeskTicket.ticketParam.${draftId}` as const;
  const page = useOwnForm([`${path}.content`, `${path}.subject`, `${path}.email`]);
  // An error view offers an inquiry before sign-in too. The help desk then needs an address to answer to.
  const needsEmail = useStore(({ auth }) => !auth.user?.email);

  async function awaitOutcome(sending: Promise<Outcome<unknown>>) {
    page.setCover('saving');
    const outcome = await sending;
    if (isStored(outcome)) keepSaved();
    page.setCover(undefined);
    if (outcome.ok) alert(t(`${type}SuccessMessage`), t(`${type}SuccessTitle`), () => page.isOpen() && page.close());
    return outcome;
  }
  const tellFailure = () => alert(t(`${type}FailureMessage`), t(`${type}FailureTitle`));
  function reportFailure(failure: WriteFailure) {
    if (!page.isOpen()) {
      page.whenInView(failure.close); // continued, it has a SEND of its own
      return showFailure({ ...failure, retry: () => awaitOutcome(failure.retry()) });
    }
    failure.close();
    tellFailure();
    actions.clearZendeskTicketError();
  }
  async function submit() {
    if (page.isCovered()) return;
    page.setCover('saving');
    const userId = getState().auth.user?.id;
    // If the reply is lost, the new ticket can be told from the older ones only by these.
    if (!needsEmail && !getState().zendeskTickets.loaded) {
      await actions.fetchZendeskTickets();
      const { error } = getState().zendeskTickets;
      if (error && isPassing(error)) {
        page.setCover(undefined);
        return tellFailure();
      }
    }
    const request = {
      ...toTicket(subject, body),
      ...describeSender(getState(), email.trim()),
      ...(await getDeviceFacts()),
      attachFiles,
    };
    // Once the session has ended, nobody could tell whether it has arrived. Its author can go on with it.
    if (getState().auth.user?.id !== userId) return page.setCover(undefined);
    await awaitOutcome(withFailureHandler(reportFailure, () => actions.createZendeskTicket(draftId, request)));
  }

  const isComplete = !!(type === 'addSports' ? subject : body).trim() && (!needsEmail || isEmailAddress(email.trim()));
  useTopBar({
    right: isComplete ? [{ text: 'sendNavButton', disabled: isBusy }] : [],
    onPressAction: () => (confirmation ? confirm(confirmation, submit) : submit()),
  });

  return (
    <Form>
      <Section>
        {needsEmail && (
          <TextField
            placeholder="email"
            keyboardType="email-address"
            autoCapitalize="none"
            value={email}
            onChange={(text) => change({ email: text })}
          />
        )}
        {subjectPlaceholder && (
          <TextField
            autoFocus
            placeholder={subjectPlaceholder}
            value={subject}
            onChange={(text) => change({ subject: text })}
          />
        )}
        <Row>
          {/* Not a TextField, which would cut the long hint as soon as it has the focus. */}
          <TextInput
            multiline
            autoFocus={!subjectPlaceholder}
            value={body}
            onChangeText={(text) => change({ content: text })}
            placeholder={placeholder}
            accessibilityLabel={placeholder}
            placeholderTextColor={colors.hintText}
            selectionColor={colors.mainColor}
            style={[s.body, webInputStyle]}
          />
        </Row>
        <ActionRow label="attachFile" icon="attach-file" loading={isBusy} onPress={attach} />
        {attachFiles?.map((file) => (
          <AttachedFile
            key={file.token}
            uri={file.localPath}
            name={file.fileName}
            type="image"
            onRemove={() => remove(file)}
          />
        ))}
      </Section>
    </Form>
  );
}

/** The same for every ticket about the same thing. */
const draftIdOf = ({ category, options = [] }: ReturnType<TicketComposerProps['toTicket']>) =>
  ['new', category, ...options.flatMap(({ key, value }) => [key, value])].join('-').replace(/\W+/g, '-');

const describeSender = ({ auth: { user }, currentTeam: team }: RootState, typedEmail: string) => ({
  email: user?.email || typedEmail,
  name: user?.name || typedEmail,
  userId: user?.id,
  teamId: team.id,
  teamName: team.name,
  teamPrefectures: team.city,
  role: team.role,
});

const useStyles = styles((colors) => ({
  body: {
    flex: 1,
    minHeight: 128,
    maxHeight: 256,
    paddingHorizontal: 0,
    paddingVertical: 10,
    fontSize: 16,
    lineHeight: 22,
    textAlignVertical: 'top',
    color: colors.primaryText,
  },
}));
