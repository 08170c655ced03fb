// Opens a game of the demo's futsal team, or of the same team playing football. It was won 3–1.
import { act, screen, waitFor } from '@testing-library/react-native';
import { openScore } from '@/navigation/openers/openScore';
import { buildDemoTeam } from '../standin/demo/demoTeam';
import { smallTeams } from '../standin/demo/smallTeams';
import type { Row } from '../standin/tables';
import { mountApp } from './app';

export const FUTSAL = 2;
export const FOOTBALL = 3;

interface Options {
  sportId?: number;
  as?: string;
  /** Changes the server's data before the app starts. */
  prepare?: (game: Row<'events'>) => void;
}

export async function openFootballGame({ sportId = FOOTBALL, as = 'futsal@example.com', prepare }: Options = {}) {
  const { standIn } = globalThis;
  const plan = smallTeams.find(({ team }) => team.sportId === FUTSAL)!;
  standIn.reset((seeding, now) => void buildDemoTeam(seeding, now, { ...plan, team: { ...plan.team, sportId } }));
  const game = standIn.store.rows('events')[0]!;
  prepare?.(game);
  const app = await mountApp({ as });
  await act(async () => openScore(app, { gameId: game.id }));
  await screen.findByLabelText(/^FT /);

  /** The last button of that name, or the one at `index`. */
  async function press(name: string | RegExp, index = -1) {
    const button = () => screen.getAllByRole('button', { name }).at(index)!;
    await waitFor(() => expect(button()).toBeEnabled());
    await app.user.press(button());
  }
  return {
    ...app,
    game,
    press,
    sees: (text: string | RegExp) => screen.findAllByText(text),
    toggle: async (name: string) => app.user.press(await screen.findByRole('switch', { name })),
    async chooseInMenu(name: string) {
      await press('More actions');
      await app.user.press(await screen.findByText(name));
    },
  };
}

/** Waits for the scoreboard's columns, such as "1H 2 - 0". */
export const expectBoard = (...columns: string[]) =>
  waitFor(() => {
    const shown = screen.getAllByLabelText(/^(1H|2H|ET1|ET2|PK|FT) \S+ - /);
    expect(shown.map(({ props }) => props['aria-label'] ?? props.accessibilityLabel)).toEqual(columns);
  });
