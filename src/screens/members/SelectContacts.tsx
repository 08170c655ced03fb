/*
 * Lets the user tick contacts and sends the ticked ones as invitations. The store holds two lists:
 * `data` with the contacts and `dataSource` with the rows on show, which a search narrows.
 * `prepare` empties the old state and starts the fetch, and after that the screen shows an error,
 * an empty notice or the list. The first two offer typing addresses as the way on.
 */
import { Empty } from '@/components/feedback/Empty';
import { ErrorView } from '@/components/feedback/ErrorView';
import { List } from '@/components/lists/List';
import { SearchBar } from '@/components/lists/SearchBar';
import { ItemRow } from '@/components/rows/ItemRow';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';

/** Invites people from the phone's contacts. Without access to them, it offers to type addresses. */
export const SelectContacts: Screen = ({ actions, getState, navigator }) => {
  const contacts = useStore((state) => state.contacts);
  const isChosen = contacts.data.some(({ selected }) => selected);
  const { save } = useSave({
    keys: ['teamMembers', 'contacts'],
    // Filters `data` and not the rows on show, so a ticked contact is still sent when the current
    // search hides it.
    send: () => actions.updateTeamMembers(getState().contacts.data.filter(({ selected }) => selected)),
    closes: 'atOnce',
    isApart: true,
  });
  // Resets the query and its results both on opening and on closing, so an old search doesn't keep
  // narrowing the list after its bar has gone.
  const toggleSearch = () => {
    actions.change('contacts.showSearch', !contacts.showSearch);
    actions.change('contacts.query', '');
    actions.clearSearchContacts();
  };
  // The query has to be stored first, because `searchContacts` is given no text.
  const search = (text: string) => {
    actions.change('contacts.query', text);
    actions.searchContacts();
  };
  // Before the contacts are loaded the bar has no buttons. After that search is there, and "done"
  // joins it once something is ticked.
  useTopBar({
    right: contacts.loaded ? [...(isChosen ? [{ text: 'doneNavButton' } as const] : []), 'search'] : [],
    onPressAction: save,
    onPressSearch: toggleSearch,
  });

  const type = () => void navigator.push('addTeamMembers');
  if (contacts.error) return <ErrorView error={contacts.error} buttonText={typing} handleOnPress={type} />;
  if (contacts.loaded && !contacts.data.length)
    return <Empty title="label.noContacts" button={typing} onPress={type} />;
  // A row's position in `dataSource` is both its id and the argument of `selectContact`, so
  // sorting or filtering the rows here would tick the wrong person. A contact without a name shows
  // the address once, as its title.
  return (
    <>
      {contacts.showSearch && <SearchBar autoFocus text={contacts.query} placeholder="search" onChange={search} />}
      <List
        of={contacts}
        rows={contacts.dataSource.map((contact, id) => ({ ...contact, id }))}
        row={({ name, email, thumbnailPath, selected }, i) => (
          <ItemRow
            title={name || email}
            subtitle={name && email}
            icon="person"
            picture={thumbnailPath}
            selected={!!selected}
            onPress={() => actions.selectContact(i)}
          />
        )}
        empty={{ title: 'noResultsFound' }}
      />
    </>
  );
};
SelectContacts.prepare = ({ actions }) => {
  // Clears before fetching, as the other order could wipe out contacts that have just arrived.
  actions.clearContacts();
  void actions.fetchContactsIfNeeded();
};

const typing = 'selectAddingTeamMembersModal.email.title';
