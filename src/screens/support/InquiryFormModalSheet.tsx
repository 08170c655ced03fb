import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { type InquiryType, TicketComposer } from './TicketComposer';

interface InquiryOptions {
  inquiryType: InquiryType;
  subject: string;
  /** With `ticketValue`, tells the support staff what the ticket is about. */
  ticketKey: string;
  ticketValue: string | number;
  category: string;
  placeholder: string;
  /** The question to ask before sending. */
  submitConfirmation?: string;
  /** Lets the user type the subject or, for "addSports", the sport's name. */
  enableSubjectField?: boolean;
}

/** A ticket about one particular thing: a report, an inquiry, or the request for a missing sport. */
export const InquiryFormModalSheet: Screen<InquiryOptions> = ({ route }) => {
  const { inquiryType, subject, ticketKey, ticketValue, category, enableSubjectField } = route;
  const isSportRequest = inquiryType === 'addSports';
  const subjectPlaceholder = isSportRequest ? 'addSportsSubject' : 'inquirySubject';
  return (
    <TicketComposer
      type={inquiryType}
      subjectPlaceholder={enableSubjectField ? subjectPlaceholder : undefined}
      placeholder={route.placeholder}
      confirmation={route.submitConfirmation}
      toTicket={(typed, body) => ({
        subject: isSportRequest ? subject : typed.trim() || subject,
        content: isSportRequest ? `${t('addSportsSubject')}: ${typed}\n\n${body}` : body,
        category,
        options: [{ key: ticketKey, value: ticketValue }],
      })}
    />
  );
};
