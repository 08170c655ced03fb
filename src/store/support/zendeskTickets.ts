/*
 * Loads the tickets of the user's help desk account. Listing them takes the account's id, so the
 * load first waits for requireZendeskUser, which may have to create the account; if that throws,
 * no list is requested.
 */
import { listTickets } from '@/api/helpDesk';
import type { SupportTicket } from '@/api/records';
import type { LoadState } from '../kit/loads';
import { read } from '../kit/read';
import { slice, storeData, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';

/** The user's tickets, the last updated first. */
type ZendeskTicketsState = LoadState<{ tickets: SupportTicket[] }>;
/**
 * The list is empty rather than missing, so `loaded` is what tells "no tickets" from "not fetched
 * yet".
 */
const initial = (): ZendeskTicketsState => ({ loading: false, loaded: false, data: { tickets: [] } });

const zendeskTickets = slice(
  'zendeskTickets',
  initial,
  {
    LOAD: { loading: true, error: undefined },
    LOAD_SUCCESS: storeData<ZendeskTicketsState>({ loading: false, loaded: true }),
    LOAD_FAIL: storeError<ZendeskTicketsState>({ loading: false, loaded: false }),
  },
  {
    LOAD: 'kolvane/zendeskTickets/FETCH_TICKETS',
    LOAD_SUCCESS: 'kolvane/zendeskTickets/FETCH_TICKETS_SUCCESS',
    LOAD_FAIL: 'kolvane/zendeskTickets/FETCH_TICKETS_FAIL',
  },
);

export { zendeskTickets as zendeskTicketsSlice };

export const fetchZendeskTickets = (): Thunk => (dispatch, _getState, actions) =>
  dispatch(
    read(zendeskTickets, {
      begin: 'LOAD',
      // Wrapped as `tickets`, the key under which createZendeskTicket looks up the known ones.
      send: async () => ({ tickets: (await listTickets(await actions.requireZendeskUser())).requests }),
    }),
  );
