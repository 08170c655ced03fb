import { errors } from '@/api/errors';
import { listTickets } from '@/api/helpDesk';
import type { SupportTicket } from '@/api/records';
import type { LoadState } from '../kit/loads';
import { read } from '../kit/read';
import { slice, storeData, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';

/** The user's tickets, the last updated first. */
type ZendeskTicketsState = LoadState<{ tickets: SupportTicket[] }>;
const initial = (): ZendeskTicketsState => ({ loading: false, loaded: false, data: { tickets: [] } });

const zendeskTickets = slice('zendeskTickets', initial, {
  FETCH_TICKETS: { loading: true, error: undefined },
  FETCH_TICKETS_SUCCESS: storeData<ZendeskTicketsState>({ loading: false, loaded: true }),
  FETCH_TICKETS_FAIL: storeError<ZendeskTicketsState>({ loading: false, loaded: false }),
});

export { zendeskTickets as zendeskTicketsSlice };

export const fetchZendeskTickets = (): Thunk => (dispatch, getState, actions) =>
  dispatch(
    read(zendeskTickets, {
      begin: 'FETCH_TICKETS',
      async send() {
        await actions.fetchZendeskUser();
        const { error, data: user } = getState().zendeskUser;
        if (error || !user.id) throw error ?? errors(404);
        return { tickets: (await listTickets(user.id)).requests };
      },
    }),
  );
