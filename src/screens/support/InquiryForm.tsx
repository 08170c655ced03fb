import { useEffect } from 'react';
import { t, translateDynamic } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { appName } from '@/platform/device';
import type { TicketOption } from '@/store/support/ticketRequest';
import { TicketComposer } from './TicketComposer';

interface InquiryFormParams {
  category?: string;
  /** Sent in place of a typed subject. */
  subject?: string;
  options?: readonly TicketOption[];
  isReport?: boolean;
  disableSubjectField?: boolean;
}

/** A new ticket from the ticket history or, under the route "report", one about a post, a comment or an error. */
export const InquiryForm: Screen<InquiryFormParams> = ({ actions, route }) => {
  const { category, subject, options, isReport, disableSubjectField } = route;
  useEffect(() => () => void actions.clearZendeskTicket(), [actions]);
  return (
    <TicketComposer
      type={isReport ? 'report' : 'inquiry'}
      subjectPlaceholder={disableSubjectField ? undefined : 'inquirySubject'}
      placeholder={
        isReport
          ? t('reportPlaceholder', { title: translateDynamic(`report${category}`, category), appName })
          : t('inquiryContent')
      }
      confirmation={route.name === 'report' ? t('sendReportConfirmation') : undefined}
      toTicket={(typed, content) => ({ subject: subject || typed.trim() || t('inquiry'), content, category, options })}
    />
  );
};
