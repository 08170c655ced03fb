/*
 * Loads a list, changes one stored row, loads again and checks which row objects have survived.
 * Each case signs in and returns its own `load`, `rows` and `change` for the shared test.
 * Locations are a plain array, team members an object of arrays that `rows` flattens.
 */
import { signedIn } from '../../../test/signedIn';

const { store } = globalThis.standIn;

test.each([
  [
    'of locations',
    async () => {
      const { actions, getState } = await signedIn();
      const teamId = getState().currentTeam.id ?? 0;
      const [changed] = ['Alder Park', 'Old Mill', 'Riverside'].map((name) => store.add('locations', { teamId, name }));
      return {
        load: actions.fetchLocations,
        rows: () => getState().locations.data,
        change: () => store.update('locations', changed!, { name: 'Alder Park, field 2' }),
      };
    },
  ],
  [
    'in groups',
    async () => {
      const { actions, getState } = await signedIn();
      return {
        load: actions.fetchTeamMembers,
        rows: () => Object.values(getState().teamMembers.data).flat(),
        change: () => store.update('members', store.find('members', { name: 'Cy Diaz' })!, { number: '33' }),
      };
    },
  ],
])('a list %s that loads again has new objects only for the rows that have changed', async (_, open) => {
  const { load, rows, change } = await open();
  await load();
  // A set compares by reference, so an equal copy of a row counts as new.
  const before = new Set<object>(rows());
  change();
  await load();
  expect(rows()).toHaveLength(before.size);
  expect(rows().filter((row) => !before.has(row))).toHaveLength(1);
});
