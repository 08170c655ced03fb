/*
 * Puts the change of the user's own password through the fault table, where the store is searched
 * for the new password to tell whether the write arrived.
 */
import { testFaults } from './faultTable';

const { store } = globalThis.standIn;

testFaults('a new password', {
  call: /PUT .*changePassword/,
  async prepare({ open, press, type }) {
    await open('accountSettings');
    await press('Change Password');
    await type('New Password', 'a new secret');
    return 'SAVE';
  },
  stored: () => store.where('users', { password: 'a new secret' }).length,
  failureText: /^Your password was not changed/,
  isRepeated: true,
  field: { name: 'password', value: 'a new secret' },
  isAboutUser: true,
  hasOneValue: true,
});
