/*
 * Prepares a lacrosse game on the test team and opens its score. The rows are changed on the
 * server and the phone's storage is set before the app mounts, so it starts with the new sport.
 * The returned helpers find rows and inputs by label.
 */
import { screen } from '@testing-library/react-native';
import { storage } from '@/api/storage';
import { mountApp } from './app';
import { markGuidesSeen } from './markGuidesSeen';

const { store } = globalThis.standIn;
export const WOMEN = 4;
export const MEN = 5;

/** Turns Ann's team into a lacrosse team, and opens the score of a new game with everybody in its lineup. */
export async function openLacrosseGame(sportId: number, fields: object = {}) {
  const team = store.update('teams', store.rows('teams')[0]!, { sportId });
  // 86,400,000 ms is one day, so the game began and ended at this time yesterday.
  const at = new Date(Date.now() - 86_400_000).toISOString();
  const opponent = store.add('opponents', { teamId: team.id, name: 'Herons' });
  // `fields` comes last, so a test can replace any of these values.
  const game = { title: 'Derby', startsAt: at, endsAt: at, opponentId: opponent.id, ...fields };
  const { id: gameId } = store.add('events', { teamId: team.id, eventType: 'game', ...game });
  for (const { id } of store.where('members', { teamId: team.id }))
    store.add('lineups', { teamId: team.id, eventId: gameId, teamMemberId: id });
  // A team kept in storage could still have the sport from before the update.
  await storage.delete('currentTeam');
  await markGuidesSeen();
  const app = await mountApp();
  await app.open('score', { gameId });

  const { press } = app;
  return {
    ...app,
    gameId,
    opponentId: opponent.id,
    openList: (stat: string) => press(new RegExp(`${stat}\\s*Details`)),
    toggle: (name: string) => press(name, 'switch'),
    // Other elements can carry the same label, so the last real text input is taken.
    type: async (label: string, text: string) =>
      app.user.paste((await screen.findAllByLabelText(label)).findLast(({ type }) => type === 'TextInput')!, text),
    async pick(row: string, choice: string) {
      await press(new RegExp(`^${row}`));
      await press(new RegExp(choice));
    },
  };
}
export type LacrosseApp = Awaited<ReturnType<typeof openLacrosseGame>>;
