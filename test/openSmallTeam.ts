import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { View } from 'react-native';
import { buildClub } from '../standin/demo/club';
import { smallTeams } from '../standin/demo/smallTeams';
import { mountApp } from './app';
import { markGuidesSeen } from './markGuidesSeen';

const { standIn } = globalThis;
afterEach(() => jest.restoreAllMocks());

/** Mounts the app for the demo's small team of that sport. `prepare` can change the server's data first. */
export async function openSmallTeam(
  sportId: number,
  { prepare, doubleTap }: { prepare?: (games: Games) => unknown; doubleTap?: number } = {},
) {
  const plan = smallTeams.find(({ team }) => team.sportId === sportId)!;
  standIn.reset((seeding, now) => void buildClub(seeding, now, plan));
  const [won, lost, unscored] = standIn.store.rows('events').map(({ id }) => id) as [number, number, number];
  const games = { won, lost, unscored };
  prepare?.(games);
  const fetch = jest.spyOn(globalThis, 'fetch');
  // The floating button measures itself before it unfolds.
  const { measureInWindow } = (View as unknown as { prototype: { measureInWindow: jest.Mock } }).prototype;
  measureInWindow.mockImplementation((onMeasured) => onMeasured(0, 0, 56, 56));
  await markGuidesSeen();
  const app = await mountApp({ as: plan.people[0]!.email, doubleTap });
  async function press(name: string | RegExp, role = 'button') {
    const find = async () => (await screen.findAllByRole(role, { name })).at(-1)!;
    await waitFor(async () => expect(await find()).toBeEnabled());
    await app.user.press(await find());
  }
  return {
    ...app,
    games,
    press,
    /** The JSON bodies of the requests that match, such as /PUT .*boxScores/. */
    bodiesOf: (pattern: RegExp) =>
      fetch.mock.calls
        .filter(([url, init]) => pattern.test(`${init?.method} ${url}`))
        .map(([, init]) => JSON.parse(String(init?.body))),
    /** Replaces the text of the input with this label. */
    type: async (label: string, text: string) =>
      fireEvent.changeText((await screen.findAllByLabelText(label)).at(-1)!, text),
    isGone: (text: string | RegExp) => waitFor(() => expect(screen.queryByText(text)).toBeNull()),
  };
}
type Games = Record<'won' | 'lost' | 'unscored', number>;
