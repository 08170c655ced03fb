/*
 * Runs the contacts slice in a configured store, with the device's contacts module mocked. Each
 * test sets the answer to the permission request before it fetches, since the fetch asks for it.
 */
import { Contact, requestPermissionsAsync } from 'expo-contacts';
import { configureStore } from '..';

// Jest hoists this call above the imports, so the store gets the mock as well.
jest.mock('expo-contacts', () => ({
  ContactField: {},
  Contact: { getAllDetails: jest.fn() },
  requestPermissionsAsync: jest.fn(),
}));
const person = (familyName: string, givenName: string, ...addresses: string[]) => ({
  familyName,
  givenName,
  emails: addresses.map((address) => ({ address })),
});

test('people with an address are found, chosen, and stay chosen while a search hides them', async () => {
  jest.mocked(requestPermissionsAsync).mockResolvedValue({ granted: true } as never);
  jest
    .mocked(Contact.getAllDetails)
    .mockResolvedValue([
      person('Ito', 'Hal', 'hal@example.com', 'hal@work.example'),
      person('Phone', 'Only'),
      person('', 'Kit', 'KIT@example.com'),
      person('Lopez', '', 'lopez@example.com'),
    ] as never);
  const { actions, getState } = configureStore();
  await actions.fetchContacts();
  const shown = () => getState().contacts.dataSource.map(({ name }) => name);
  // Hal's two addresses make one row, somebody without an address makes none, and a missing half
  // of a name leaves no stray space.
  expect(shown()).toEqual(['Ito Hal', 'Kit', 'Lopez']);
  actions.selectContact(0);
  actions.change('contacts.query', 'kit@');
  actions.searchContacts();
  expect(shown()).toEqual(['Kit']);
  // The index counts the rows in view, so 0 is now Kit. There is no row 5, and choosing it changes
  // nothing.
  actions.selectContact(0);
  actions.selectContact(5);
  const chosen = getState().contacts.data.filter(({ selected }) => selected);
  expect(chosen.map(({ email }) => email)).toEqual(['hal@example.com', 'KIT@example.com']);
  actions.clearSearchContacts();
  expect(shown()).toHaveLength(3);
});

test('without the permission the user reads why there is nobody', async () => {
  jest.mocked(requestPermissionsAsync).mockResolvedValue({ granted: false } as never);
  const { actions, getState } = configureStore();
  await actions.fetchContacts();
  expect(getState().contacts).toMatchObject({
    loaded: false,
    error: { code: 403, message: expect.stringMatching(/\w/) },
  });
});
