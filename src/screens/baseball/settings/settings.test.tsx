import { screen, waitFor } from '@testing-library/react-native';
import { mountApp } from '../../../../test/app';

const { standIn } = globalThis;

async function openSettings() {
  const { open, press } = await mountApp();
  await open('baseballSettings');
  return { press, openAgain: () => open('baseballSettings') };
}
/**
 * A function, so that each try of `waitFor` reads the rows anew.
 */
const saved = () => standIn.store.rows('baseballSettings');

test('the thresholds are saved, and a choice that is left with the back button is not', async () => {
  const { teamId } = standIn.store.rows('members')[0]!;
  standIn.store.add('baseballSettings', { teamId, minPlateAppearance: 3.1, minInningsPitched: 1, inningsPerGame: 7 });
  const { press, openAgain } = await openSettings();
  await screen.findByRole('button', { name: 'Min PA 3.1' });
  await screen.findByRole('button', { name: 'Min IP 1.0' });
  // Has to come after the form has shown 1.0. Min IP isn't touched in the form, so 0.5 in the
  // saved row proves that the save didn't write the old 1.0 back.
  standIn.store.update('baseballSettings', saved()[0]!, { minInningsPitched: 0.5 }); // by somebody else
  await press(/^Min PA/);
  await press('Unspecified');
  await press(/^Innings\/Game 7/);
  await press('9');
  await screen.findByRole('button', { name: 'Innings/Game 9' });
  await press('SAVE');
  await waitFor(() =>
    expect(saved()).toMatchObject([{ minPlateAppearance: 0, minInningsPitched: 0.5, inningsPerGame: 9 }]),
  );

  // The form now loads 0.5 for Min IP. 1.5 is chosen but left with Back, so 0.5 has to show again.
  await openAgain();
  await screen.findByRole('button', { name: 'Innings/Game 9' });
  await press(/^Min IP/);
  await press('1.5');
  await screen.findByRole('button', { name: 'Min IP 1.5' });
  await press('Back');
  await openAgain();
  await screen.findByRole('button', { name: 'Min IP 0.5' });
});

test('thresholds that could not be loaded can’t be saved over the server’s, and can be loaded again', async () => {
  // Queued before the screen opens, to hit its first load. Retry then gets a normal answer.
  standIn.failNext(/GET .*baseballSettings/, 'offline');
  const { press } = await openSettings();
  expect(await screen.findByRole('button', { name: 'SAVE' })).toBeDisabled();
  await press('Retry');
  await waitFor(() => expect(screen.getByRole('button', { name: 'SAVE' })).toBeEnabled());
});

test('a save that the server refuses can be mended: the form opens again with what was chosen', async () => {
  // One refusal only: the second SAVE sends the same 0.7 and is stored.
  standIn.refuseNext(/PUT .*baseballSettings/, 422);
  const { press } = await openSettings();
  await press(/^Min IP/);
  await press('0.7');
  await screen.findByRole('button', { name: 'Min IP 0.7' });
  await press('SAVE');
  await screen.findByText('The stats settings were not saved.');
  await press('Edit');
  await screen.findByRole('button', { name: 'Min IP 0.7' });
  await press('SAVE');
  await waitFor(() => expect(saved()).toMatchObject([{ minInningsPitched: 0.7 }]));
});
