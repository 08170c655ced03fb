/*
 * Describes two edits, of a location and of a piece of equipment, to `testFaults`. Each gives the
 * request to disturb, the steps up to the "SAVE" button and a count of the rows that hold the new
 * text. `variant` picks both the record and its note, so variant 0 and variant 1 change different
 * rows and are counted apart.
 */
import { act } from '@testing-library/react-native';
import { testFaults } from './faultTable';

const { store } = globalThis.standIn;
const notes = ['Gate code 1234', 'Park at the back'] as const;

testFaults('an edited location', {
  call: /PUT .*\/locations\/\d+$/,
  lookUp: /GET .*\/locations\/\d+$/,
  async prepare({ actions, getState, open, press, type }, variant) {
    // The names are read from the app's state below, so the list has to be loaded first.
    await act(() => actions.fetchLocations());
    await open('locations');
    await press(new RegExp(`^${getState().locations.data[variant]!.name}`));
    await press('Edit');
    await type('Description', notes[variant]);
    return 'SAVE';
  },
  stored: (variant) => store.where('locations', { description: notes[variant] }).length,
  failureText: /^“.+” was not saved/,
  field: { name: 'description', value: notes[0] },
});

testFaults('edited equipment', {
  call: /PUT .*\/equipments\/\d+$/,
  lookUp: /GET .*\/equipments\/\d+$/,
  async prepare({ actions, getState, open, press, type }, variant) {
    await act(() => actions.fetchEquipments());
    await open('equipments');
    await press(new RegExp(`^${getState().equipments.data[variant]!.name}`));
    await press('More actions');
    await press('Edit');
    await type('Description', notes[variant]);
    return 'SAVE';
  },
  stored: (variant) => store.where('equipments', { description: notes[variant] }).length,
  failureText: /^“.+” was not saved/,
  field: { name: 'description', value: notes[0] },
});
