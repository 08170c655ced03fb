import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { mountApp } from '../../../../test/app';

const { standIn } = globalThis;
const { store } = standIn;

/** The recorder of a game in which the opponent bats first. */
async function record() {
  const { teamId, id: eventId } = store.rows('events').findLast(({ eventType }) => eventType === 'game')!;
  store.add('baseballGameSettings', { teamId, eventId, half: false });
  for (const ours of [true, false])
    for (const place of [1, 2, 3, 4, 5, 6, 7, 8, 9]) {
      const playerName = `${ours ? 'Home' : 'Guest'} ${place}`;
      store.add('baseballLineups', { teamId, eventId, ours, playerName, battingOrder: place, position: place });
    }
  const app = await mountApp();
  const open = async () => {
    await app.open('baseballPlayByPlayScore', { gameId: eventId });
    fireEvent(await screen.findByTestId('recorderField'), 'layout', {
      nativeEvent: { layout: { x: 0, y: 0, width: 375, height: 443 } },
    });
    await screen.findByRole('button', { name: 'PITCH' });
  };
  const press = async (...names: (string | RegExp)[]) => {
    for (const name of names) await app.user.press((await screen.findAllByRole('button', { name })).at(-1)!);
  };
  const count = () => screen.getByLabelText(/^(TOP|BOT) /).props['aria-label'];
  const moves = () => store.where('baseballMoves', { eventId });
  await open();
  return { ...app, open, press, count, moves };
}

test('a play that fails to send keeps its pitches, and a retry stores it once', async () => {
  const { press, count, moves } = await record();
  await press('PITCH', 'Ball', 'Called Strike', 'Called Strike');
  expect(count()).toBe('TOP 1ST, Ball 1, Strike 2, Out 0');
  standIn.failNext(/POST .*plays/, 'offline');
  await press('Called Strike');
  await screen.findByRole('button', { name: 'Retry' });
  expect(count()).toBe('TOP 1ST, Ball 1, Strike 2, Out 0');
  await press('Retry');
  await waitFor(() => expect(count()).toBe('TOP 1ST, Ball 0, Strike 0, Out 1'));

  // The server has stored this one, so the scorer simply goes on.
  await press('PITCH', 'Ball');
  standIn.failNext(/POST .*plays/, 'replyLost');
  await press('Hit by Pitch');
  await screen.findByRole('button', { name: 'Retry' });
  await waitFor(() => expect(count()).toBe('TOP 1ST, Ball 0, Strike 0, Out 1, First Base'));
  await press('PITCH', 'Intentional Walk');
  await waitFor(() => expect(count()).toBe('TOP 1ST, Ball 0, Strike 0, Out 1, First Base, Second Base'));
  expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
  expect(moves().map(({ play }) => play?.pitchings.length)).toEqual([4, 2, 0]);
});
