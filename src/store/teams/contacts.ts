/*
 * Loads the device's contacts and lets the user search and choose among them. `data` holds all
 * rows, and `dataSource` is derived from it whenever rows are loaded, toggled or filtered, so both
 * must be changed through `withContacts`.
 */
import { t } from '@/i18n/t';
import type { EmailContact } from '@/platform/contacts';
import { type LoadState, loadReducers, unlessLoaded } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';

/** `filter` is false while a search hides the row, which stays selected. */
type Contact = EmailContact & { selected?: boolean; filter?: boolean };

interface Contacts extends LoadState<Contact[]> {
  /** The rows in view. */
  dataSource: Contact[];
  showSearch: boolean;
  query: string;
}
const initial = (): Contacts => ({ loaded: false, data: [], dataSource: [], showSearch: false, query: '' });

/**
 * Rows fresh from the device have no `filter` yet and count as shown.
 */
const isShown = ({ filter }: Contact) => filter !== false;
const withContacts = (s: Contacts, data: Contact[]) => set(s, { data, dataSource: data.filter(isShown) });

const contacts = slice('contacts', initial, {
  ...loadReducers<Contacts>(),
  LOAD_SUCCESS: (s, { data }: { data: Contact[] }) =>
    withContacts(set(s, { loading: false, loaded: true, updatedAt: Date.now() }), data),
  SELECT: (s, { rowIndex }: { rowIndex: number }) => {
    // `dataSource` shares its row objects with `data`, so identity finds the row even when a
    // search has shifted the positions. An index out of range gives undefined, which equals no
    // row.
    const chosen = s.dataSource[rowIndex];
    return withContacts(
      s,
      s.data.map((row) => (row === chosen ? { ...row, selected: !row.selected } : row)),
    );
  },
  SEARCH: (s) => {
    const wanted = s.query.toLowerCase();
    const matches = ({ name, email }: Contact) => [name, email].some((text) => text.toLowerCase().includes(wanted));
    return withContacts(
      s,
      s.data.map((row) => ({ ...row, filter: matches(row) })),
    );
  },
  CLEAR_SEARCH: (s) =>
    withContacts(
      s,
      s.data.map((row) => ({ ...row, filter: true })),
    ),
  CLEAR: initial,
});

export { contacts as contactsSlice };

export const clearContacts = () => contacts.CLEAR();
/** Toggles a visible row's selection. */
export const selectContact = (rowIndex: number) => contacts.SELECT({ rowIndex });
/** Shows the contacts whose name or address matches the query. */
export const searchContacts = () => contacts.SEARCH();
export const clearSearchContacts = () => contacts.CLEAR_SEARCH();

export const fetchContacts = (): Thunk =>
  read(contacts, {
    begin: 'LOAD',
    // Without a list of people the read fails with code 403, and the message ends up in `error`
    // while `loaded` stays false.
    send: async () => {
      const { readContacts } = await import('@/platform/contacts'); // kept out of the first bundle
      const people = await readContacts();
      if (!people) throw { code: 403, message: t('contactsPermissionDenied') };
      return people;
    },
  });
export const fetchContactsIfNeeded = () => unlessLoaded((s) => s.contacts, fetchContacts);
