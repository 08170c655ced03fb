/*
 * Checks what becomes of a time that has been turned in the picker but not yet confirmed. Each
 * test starts with turnStart, which leaves the picker at 13:00, and ends with confirmStart, which
 * presses OK and looks at the button and the form. Between the two, a push may close or cover the
 * form.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { type FaultApp, openApp, untilQuiet } from '../../../../test/faults/faultTable';
import { tapPush } from '../../../../test/pushAndLinkMocks';

const { standIn } = globalThis;

/**
 * Holds the props of the latest render, so a test calls the current handler.
 */
const mockPicker: { onValueChange?: (event: object, date: Date) => void } = {};
jest.mock('@react-native-community/datetimepicker', () => (props: typeof mockPicker) => {
  Object.assign(mockPicker, props);
  return null;
});

/** Opens the form of an event from 10:00 to 12:00, and turns its start to 13:00. */
async function turnStart() {
  const picnic = standIn.store.find('events', { title: 'Season picnic' })!;
  // The times have no zone and are read as local time, so the form shows 10:00 wherever the test
  // runs.
  standIn.store.update('events', picnic, {
    allDay: false,
    startsAt: new Date('2026-05-01T10:00:00').toISOString(),
    endsAt: new Date('2026-05-01T12:00:00').toISOString(),
  });
  const app = await openApp();
  await app.openModal('editEvent', { eventId: picnic.id });
  await untilQuiet();
  await app.press('From, Time of day: 10:00');
  // Only turns the picker. The form takes the time over with OK.
  await act(async () => mockPicker.onValueChange?.({}, new Date('2026-05-01T13:00:00')));
  return { app, teamId: `${picnic.teamId}` };
}

async function confirmStart({ press, getState }: FaultApp) {
  await press('OK');
  await screen.findByRole('button', { name: 'From, Time of day: 13:00' });
  await waitFor(() => expect(screen.queryByRole('button', { name: 'OK' })).toBeNull());
  // The start moved by three hours, from 10:00 to 13:00, so the end goes from 12:00 to 15:00 and
  // the event still lasts two hours.
  expect(getState().event.formData.endsAt).toMatch(/^2026-05-01T15:00/);
}

test('an event that is moved past its end keeps its length', async () => {
  const { app } = await turnStart();
  await confirmStart(app);
});

// Each row has the push's extra target and the way back to the form.
test.each<[string, object, (app: FaultApp) => Promise<unknown>]>([
  ['has closed the form', {}, ({ press }) => press('Continue')],
  ['has opened something over the form', { type: 'matchOffersList' }, ({ back }) => back()],
])('a time that was turned before a push %s can still be confirmed', async (_, target, goBack) => {
  const { app, teamId } = await turnStart();
  await act(async () => tapPush({ teamId, ...target }));
  await untilQuiet();
  // The picker must not stay open over what the push has shown.
  expect(screen.queryByRole('button', { name: 'OK' })).toBeNull();
  await goBack(app);
  await confirmStart(app);
});
