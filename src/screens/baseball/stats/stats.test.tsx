import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { openScore } from '@/navigation/openers/openScore';
import { mountApp } from '../../../../test/app';
import { measureViews } from '../../../../test/measureViews';

const { standIn } = globalThis;
const { store } = standIn;

/** Guests all have the player id 0. The third player came in for the second. */
const lineup = [
  { playerName: 'Kim', battingOrder: 1, position: 1 },
  { playerName: 'Lee', battingOrder: 2, position: 0 },
  { playerName: 'Lee', battingOrder: 2, position: 2 },
];

/** The score page of a game without plays. */
async function openGame({ ours = lineup, theirs = lineup.slice(0, 1) } = {}) {
  const event = store.rows('events').findLast(({ eventType }) => eventType === 'game')!;
  const ids = { teamId: event.teamId, eventId: event.id };
  store.add('scores', { ...ids, new: false });
  for (const entry of ours) store.add('baseballLineups', { ...ids, ...entry, ours: true });
  for (const entry of theirs) store.add('baseballLineups', { ...ids, ...entry, ours: false });
  measureViews();

  const app = await mountApp();
  await act(async () => openScore(app, { gameId: event.id }));
  const find = async (role: string, name: string | RegExp) => (await screen.findAllByRole(role, { name })).at(-1)!;
  const stored = (list: 'batting' | 'pitching' | 'fielding') =>
    store.where('boxScoreRows', { eventId: event.id, list });
  return {
    ...app,
    gameId: event.id,
    stored,
    async press(name: string | RegExp) {
      await waitFor(async () => expect(await find('button', name)).toBeEnabled());
      await app.user.press(await find('button', name));
    },
    tab: async (name: string) => app.user.press(await find('tab', name)),
    /** The tab bar at the bottom has "Stats" too. */
    async showStats() {
      const scoreTabs = within((await find('tab', 'Matchup')).parent!);
      await app.user.press(await scoreTabs.findByRole('tab', { name: 'Stats' }));
    },
    type: async (label: string, text: string) => fireEvent.changeText(await screen.findByLabelText(label), text),
    isAt: (name: string) => waitFor(() => expect(app.navigator.getCurrentRoutes().at(-1)?.name).toBe(name)),
  };
}

test('a scorer enters our stats and then the opponent’s, and the score shows the rates', async () => {
  const { open, gameId, press, type, tab, isAt, showStats } = await openGame();
  await open('baseballAddStats', { gameId });
  await press(/Kim/);
  for (const [label, count] of Object.entries({ AB: '4', H: '2', '1B': '1', HR: '1', BB: '1' }))
    await type(label, count);
  await press('DONE');
  await isAt('baseballAddStats');
  expect(await screen.findByLabelText('AVG: .500')).toBeOnTheScreen();

  await press('NEXT');
  await press('Continue');
  await isAt('baseballAddOpponentStats');
  await tab('Pitching');
  await press(/Kim/);
  await type('IP: Inning', '5');
  await type('IP: Out Count', '2');
  await type('IP: Out Count', '3');
  expect(screen.getByText('Please enter the out counts less than three.')).toBeOnTheScreen();
  await type('ER', '3');
  await type('H', '6');
  await type('BB', '0x');
  await press('DONE');
  await isAt('baseballAddOpponentStats');
  await press('DONE');
  await isAt('score');

  await showStats();
  for (const rate of ['OBP: .600', 'SLG: 1.250', 'OPS: 1.850']) expect(screen.getByLabelText(rate)).toBeOnTheScreen();
  await tab('Pitching');
  // 3 earned runs in 17 outs, by 9 innings
  for (const figure of ['IP: 5.2', 'ERA: 4.76', 'WHIP: 1.06'])
    expect(await screen.findByLabelText(figure)).toBeOnTheScreen();
});
