/*
 * Opens a game of a goal sport for tests, on data built from the demo's rugby team. The server is
 * reset and its rows adjusted first, then the app is mounted and taken to the score screen, so the
 * app loads the finished data. The helpers returned work on that one mounted app.
 */
import { act, screen } from '@testing-library/react-native';
import { openScore } from '@/navigation/openers/openScore';
import { buildDemoTeam } from '../standin/demo/demoTeam';
import { smallTeams } from '../standin/demo/smallTeams';
import { mountApp } from './app';

export const HANDBALL = 10;
export const ICE_HOCKEY = 14;
export const BASKETBALL = 35;
export const RUGBY = 46;
export const US = 'Old Quarry Rugby';
export const THEM = 'Valley Rams';

export const findButton = async (name: string | RegExp) => (await screen.findAllByRole('button', { name })).at(-1)!;
export const sees = (text: string | RegExp) => screen.findAllByText(text);

/** Lets the demo's rugby team play that sport, and opens the score screen of a game without entries. */
export async function openGoalGame(sportId: number, { hasScore = true, hasLineup = true, hasOpponent = true } = {}) {
  const { standIn } = globalThis;
  const { store } = standIn;
  const plan = smallTeams.find(({ team }) => team.sportId === RUGBY)!;
  // Keeps just the games against `THEM` that have no result, so the first event in the store is
  // the wanted one.
  const events = plan.events.filter(({ result, opponentName }) => !result && opponentName === THEM);
  // The plan is copied with the other sport rather than changed, as `smallTeams` is shared by
  // later calls.
  standIn.reset(
    (seeding, now) => void buildDemoTeam(seeding, now, { ...plan, events, team: { ...plan.team, sportId } }),
  );
  const game = store.rows('events')[0]!;
  const ids = { teamId: game.teamId, eventId: game.id };
  const memberId = (name: string) => store.find('members', { name })!.id;
  if (!hasOpponent) store.update('events', game, { opponentId: 0 });
  if (hasScore) store.add('scores', ids);
  // The lineup needs a score as well: with `hasScore` false, `hasLineup` has no effect.
  if (hasScore && hasLineup)
    for (const name of ['Huw Bevan', 'Tama Reid', 'Finn Casey'])
      store.add('lineups', { ...ids, teamMemberId: memberId(name) });

  const app = await mountApp({ as: plan.people[0]!.email });
  await act(async () => openScore(app, { gameId: game.id }));
  await sees('Recap');
  return {
    ...app,
    game,
    memberId,
    /** Presses these buttons, one after the other. */
    async press(...names: (string | RegExp)[]) {
      // Each button is looked up only after the press before it, since it may not exist earlier,
      // as with "+1P" after "Goal: Valley Rams".
      for (const name of names) await app.user.press(await findButton(name));
    },
    selectTab: async (name: string) => app.user.press((await screen.findAllByRole('tab', { name })).at(-1)!),
    routeName: () => app.navigator.getCurrentRoutes().at(-1)?.name,
  };
}
