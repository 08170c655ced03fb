/*
 * Changes an event's privacy through its page and checks the result in the data held by standIn.
 * The first test plants leftovers of another form and expects only the level and message to be
 * saved; the second has the server refuse the save and expects a report once the sheet is gone.
 * Both store the coach mark setting before the app is mounted.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { storage } from '@/api/storage';
import { mountApp } from '../../../test/app';

const { standIn } = globalThis;
const GAME = 'Rose Cup, second round: Harbor Hawks';

test('who may see an event is changed from its page; nothing else of a form that was given up goes with it', async () => {
  await storage.save('isShownEventCoachMarks', 'ALL_SHOWN');
  const { actions, open, user } = await mountApp();
  // A function, so that each call finds the event as it is then, also after the save.
  const game = () => standIn.store.find('events', { title: GAME })!;
  await open('event', { eventId: game().id });
  await screen.findByRole('heading', { name: GAME });
  // Plants a changed title and, with the next step, a chosen file, as a form that was given up
  // would leave them.
  await act(async () => actions.change('event.formData.title', 'Given up'));
  await act(async () =>
    actions.readFile({ path: 'data:image/png;base64,AA==', filename: 'old.png', mime: 'image/png' }),
  );

  const press = async (role: 'button' | 'radio', name: string | RegExp) =>
    user.press(await screen.findByRole(role, { name }));
  await press('button', 'More actions');
  await press('button', 'Edit Privacy');
  const message = await screen.findByLabelText(/^Message to followers/);
  await user.type(message, 'Come and shout');
  await press('radio', /Only your team members/);
  // The message field is hidden at the team level, but its text must survive the way there and
  // back.
  expect(screen.queryByLabelText(/^Message to followers/)).toBeNull();
  await press('radio', /followers/);
  expect(screen.getByLabelText(/^Message to followers/)).toHaveDisplayValue('Come and shout');
  await press('button', 'Save and Share');
  await waitFor(() => expect(game().messageToFollowers).toBe('Come and shout'));
  // The old title and the empty file list show that neither leftover was sent.
  expect(game()).toMatchObject({ publishLevel: 'fan', title: GAME, files: [] });
});

test('a change of privacy that the server refuses while the sheet slides out is reported', async () => {
  await storage.save('isShownEventCoachMarks', 'ALL_SHOWN');
  const { open, user } = await mountApp();
  await open('event', { eventId: standIn.store.find('events', { title: GAME })!.id });
  await user.press(await screen.findByRole('button', { name: 'More actions' }));
  await user.press(await screen.findByRole('button', { name: 'Edit Privacy' }));
  await user.press(await screen.findByRole('radio', { name: /Only your team members/ }));
  // Set up just before Save, so the 422 meets the PUT of this event.
  standIn.refuseNext(/PUT .*\/events\/\d+$/, 422);
  await user.press(await screen.findByRole('button', { name: /^Save/ }));
  // Waits until the sheet's radio buttons are gone, so the report is looked for on the page
  // beneath.
  await waitFor(() => expect(screen.queryByRole('radio')).toBeNull());
  expect(await screen.findByText(/^The privacy of .* was not changed/)).toBeOnTheScreen();
});
