/*
 * Sets up the starting state for the help desk: its user, the list of tickets and a single ticket
 * with its attachments.
 */
import type { SupportTicket, SupportUser } from '@/api/records';
import type { LoadState } from '../kit/loads';
import { slice } from '../kit/slice';

/**
 * In the root state this is found under the plural `zendeskUsers`.
 */
export const zendeskUserSlice = slice(
  'zendeskUsers',
  (): LoadState<Partial<SupportUser>> => ({ loading: false, loaded: false, data: {} }),
  {},
);

interface Tickets extends LoadState<{ tickets: SupportTicket[] }> {
  menuVisible: boolean;
}
export const zendeskTicketsSlice = slice(
  'zendeskTickets',
  (): Tickets => ({ menuVisible: false, loading: false, loaded: false, data: { tickets: [] } }),
  {},
);

/** An image that has been uploaded to the help desk. */
interface AttachFile {
  token: string;
  fileName: string;
  url: string;
  thumbnail: string;
  localPath: string;
}
interface Ticket extends LoadState<Partial<SupportTicket>> {
  /**
   * Kept apart from `loading` and `loaded`, so an attachment's progress doesn't make the ticket
   * itself look unloaded.
   */
  attachLoading: boolean;
  attachLoaded: boolean;
  /**
   * `attachFiles` is missing at first, so check for it before appending.
   */
  ticketParam: { attachFiles?: AttachFile[] };
}
export const zendeskTicketSlice = slice(
  'zendeskTicket',
  (): Ticket => ({
    loading: false,
    loaded: false,
    attachLoading: false,
    attachLoaded: false,
    data: {},
    ticketParam: {},
  }),
  {},
);
