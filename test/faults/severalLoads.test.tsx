// Pages that need several loads, opened without a signal.
import { screen, waitFor } from '@testing-library/react-native';
import { openApp, untilQuiet } from './faultTable';

const { standIn } = globalThis;
const { store } = standIn;

test.each([
  'baseballPlayByPlayScore',
  'baseballSelectResultPlayer',
  'editBaseballFinalScore',
  'individualSportsAddPlayers',
] as const)('%s is complete after one "Retry"', async (route) => {
  const app = await openApp();
  const { id: gameId } = store.rows('events').findLast(({ eventType }) => eventType === 'game')!;
  // The line is cut after the app has started, so what fails are the loads that the page itself
  // asks for.
  const reconnect = standIn.cutLine();
  await app.openModal(route, { gameId, slot: 'win', result: 'win' });
  await untilQuiet();
  reconnect();
  await app.press('Retry');
  // "Retry" is pressed just once. A page that repeated only some of its failed loads would keep
  // showing "Retry" or "Loading", and this wait would time out.
  await waitFor(() => {
    expect(screen.queryByLabelText('Loading')).toBeNull();
    expect(screen.queryByText('Retry')).toBeNull();
  });
});
