/*
 * Hands `testFaults` one edit, of the team's name. A team called "Park Comets" on the server is
 * the sign that the save was stored.
 */
import { testFaults } from './faultTable';

const { store } = globalThis.standIn;
const name = 'Park Comets';

testFaults('the team’s profile', {
  call: /PUT .*teams\/\d+$/,
  lookUp: /GET .*teams\/\d+$/,
  async prepare({ openModal, type }) {
    await openModal('editTeamProfile');
    await type('Name', name);
    return 'SAVE';
  },
  stored: () => store.where('teams', { name }).length,
  failureText: /^Failed to update the team profile/,
  field: { name: 'name', value: name },
  hasOneValue: true,
});
