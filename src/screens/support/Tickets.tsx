/*
 * Shows the tickets held in the store as a list, fetching them on first focus and again on
 * refresh. The top bar's action opens the inquiry form. A tap on a row selects the ticket,
 * requests its comments and opens its page. Both taps are also recorded for analytics.
 */
import type { SupportTicket } from '@/api/records';
import { List } from '@/components/lists/List';
import { ItemRow } from '@/components/rows/ItemRow';
import { useOnFirstFocus } from '@/navigation/focus';
import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { useStore } from '@/store/kit/hooks';

const recordTap = (component: string, target: string) =>
  void addUserActivity('inquiryHistory', `Zendesk/tickets/${component}`, target, ActionType.Tap);

/** The user's tickets. */
export const Tickets: Screen = ({ actions, navigator }) => {
  useOnFirstFocus(actions.fetchZendeskTickets);
  const list = useStore((state) => state.zendeskTickets);
  useTopBar({
    onPressAction() {
      void navigator.push('inquiryForm');
      recordTap('NavigationBar/RightButton', 'CreateZendeskTicket');
    },
  });
  const open = (ticket: SupportTicket) => {
    actions.selectZendeskTicket(ticket);
    // Not awaited, so the page opens while the comments may still be on their way.
    void actions.fetchZendeskTicketComment(ticket.id);
    void navigator.push('ticket', { ticketId: ticket.id });
    recordTap('FlatList/Row', 'ZendeskTicketDetail');
  };
  // A ticket with no subject shows its description as the title, and the subtitle then stays
  // empty, so the text isn't shown twice.
  return (
    <List
      of={list}
      rows={list.data.tickets}
      row={(ticket) => (
        <ItemRow
          title={ticket.subject || ticket.description}
          subtitle={ticket.subject && ticket.description}
          subtitleLines={1}
          onPress={() => open(ticket)}
        />
      )}
      empty={{ title: 'emptyTicket' }}
      onRefresh={actions.fetchZendeskTickets}
    />
  );
};
