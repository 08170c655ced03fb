/*
 * Finds the help desk account that belongs to the signed-in user's e-mail address, and creates it
 * when the search comes back empty. Search and creation store their user in the same way, so
 * readers needn't know which one took place. Requests that depend on the account call
 * requireZendeskUser, which runs this path and then takes the id from the slice.
 */
import { errors } from '@/api/errors';
import { createUser, searchUsers } from '@/api/helpDesk';
import type { SupportUser } from '@/api/records';
import type { LoadState } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { write } from '../kit/write';

/** The signed-in user's account at the help desk. */
type ZendeskUserState = LoadState<Partial<SupportUser>>;

const started = { loading: true, loaded: false };
const failed = storeError<ZendeskUserState>({ loading: false, loaded: false });
/**
 * Without a user the state is not loaded and its data is emptied, so an empty search doesn't pass
 * for a known account.
 */
const withUser = (s: ZendeskUserState, user?: SupportUser) =>
  set(s, { loading: false, loaded: !!user, data: user ?? {}, error: undefined });

const zendeskUser = slice('zendeskUsers', (): ZendeskUserState => ({ loading: false, loaded: false, data: {} }), {
  FETCH_USER: started,
  FETCH_USER_SUCCESS: (s, { data }: { data: { users: SupportUser[] } }) => withUser(s, data.users[0]),
  FETCH_USER_FAIL: failed,
  CREATE_USER: started,
  CREATE_USER_SUCCESS: (s, { data }: { data: { user: SupportUser } }) => withUser(s, data.user),
  CREATE_USER_FAIL: failed,
});

export { zendeskUser as zendeskUserSlice };

/**
 * The addresses are compared so that an account found for another user, or before the address
 * changed, is searched for again. So is one whose last request failed.
 */
const isKnown = ({ zendeskUser: { data, error }, auth }: RootState) =>
  !error && !!data.id && data.email === auth.user?.email;

/** Finds the account by the user's e-mail address, or creates it. */
export const fetchZendeskUser = (): Thunk =>
  read(zendeskUser, {
    when: (s) => !isKnown(s),
    begin: 'FETCH_USER',
    need: ({ auth }) => auth.user?.email,
    // The `!` relies on `need` above, which asks for the address.
    send: ({ auth }) => searchUsers(auth.user!.email),
    then: ({ users }, actions) => !users.length && actions.createZendeskUser(),
  });

/** The account's id, for requests that can't be made without it. */
export const requireZendeskUser = (): Thunk<Promise<number>> => async (_dispatch, getState, actions) => {
  await actions.fetchZendeskUser();
  // Read only after the wait, because the outcome is in the slice. A stored error is thrown as it
  // is; no error but no id either becomes a 404.
  const { error, data } = getState().zendeskUser;
  if (error || !data.id) throw error ?? errors(404);
  return data.id;
};

export const createZendeskUser = (): Thunk =>
  write(zendeskUser, {
    // The address identifies the write: the same address means the same account.
    input: ({ auth }) => [auth.user?.email],
    failureText: null,
    begin: 'CREATE_USER',
    need: ({ auth }) => auth.user?.email,
    send: ({ auth }) => createUser({ email: auth.user!.email, name: auth.user!.name }),
  });
