// Mounts the app for one of the demo's small teams, each of which plays another sport.
import { act, screen, waitFor } from '@testing-library/react-native';
import { openScore } from '@/navigation/openers/openScore';
import { buildClub } from '../standin/demo/club';
import { smallTeams } from '../standin/demo/smallTeams';
import { mountApp } from './app';
import { markGuidesSeen } from './markGuidesSeen';

/** Signed in as the team's administrator, or with `person` as the member at that index of its plan. */
export async function mountSmallTeam(sportId: number, { person = 0 } = {}) {
  const { standIn } = globalThis;
  const plan = smallTeams.find(({ team }) => team.sportId === sportId)!;
  standIn.reset((seeding, now) => void buildClub(seeding, now, plan));
  await markGuidesSeen();
  const app = await mountApp({ as: plan.people.at(person)!.email });
  const button = async (name: string | RegExp) => (await screen.findAllByRole('button', { name })).at(-1)!;
  return {
    ...app,
    /** The ids of the finished games' events. */
    scoredGameIds: standIn.store.rows('scores').map(({ eventId }) => eventId),
    openScore: (gameId: number) => act(async () => openScore(app, { gameId })),
    /** Presses the last button of that name, once it is enabled. */
    async press(name: string | RegExp) {
      await waitFor(async () => expect(await button(name)).toBeEnabled());
      await app.user.press(await button(name));
    },
    pressTab: async (name: string) => app.user.press((await screen.findAllByRole('tab', { name })).at(-1)!),
  };
}
