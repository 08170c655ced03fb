// Mounts the app for one of the demo's small teams, each of which plays another sport.
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { openScore } from '@/navigation/openers/openScore';
import { buildDemoTeam } from '../standin/demo/demoTeam';
import { smallTeams } from '../standin/demo/smallTeams';
import { mountApp } from './app';
import { markGuidesSeen } from './markGuidesSeen';
import { measureViews } from './measureViews';

interface Options {
  person?: number;
  doubleTap?: number;
  /** Changes the server's data before the app starts. */
  prepare?: (games: Record<'won' | 'lost' | 'unscored', number>) => unknown;
}

/** Signed in as the team's administrator, or with `person` as the member at that index of its plan. */
export async function mountSmallTeam(sportId: number, { person = 0, doubleTap, prepare }: Options = {}) {
  const { standIn } = globalThis;
  const plan = smallTeams.find(({ team }) => team.sportId === sportId)!;
  standIn.reset((seeding, now) => void buildDemoTeam(seeding, now, plan));
  const [won, lost, unscored] = standIn.store.rows('events').map(({ id }) => id) as [number, number, number];
  const games = { won, lost, unscored };
  prepare?.(games);
  const fetch = jest.spyOn(globalThis, 'fetch').mockClear();
  measureViews();
  await markGuidesSeen();
  const app = await mountApp({ as: plan.people.at(person)!.email, doubleTap });
  return {
    ...app,
    /** The ids of the finished games' events. */
    scoredGameIds: standIn.store.rows('scores').map(({ eventId }) => eventId),
    openScore: (gameId: number) => act(async () => openScore(app, { gameId })),
    press: app.pressEnabled,
    /** The ids of the past games' events. */
    games,
    /** Replaces the text of the input with this label. */
    type: async (label: string, text: string) =>
      fireEvent.changeText((await screen.findAllByLabelText(label)).at(-1)!, text),
    isGone: (text: string | RegExp) => waitFor(() => expect(screen.queryByText(text)).toBeNull()),
    /** The JSON bodies of the requests that match, such as /PUT .*boxScores/. */
    bodiesOf: (pattern: RegExp) =>
      fetch.mock.calls
        .filter(([url, init]) => pattern.test(`${init?.method} ${url}`))
        .map(([, init]) => JSON.parse(String(init?.body))),
    pressTab: async (name: string) => app.user.press((await screen.findAllByRole('tab', { name })).at(-1)!),
  };
}
