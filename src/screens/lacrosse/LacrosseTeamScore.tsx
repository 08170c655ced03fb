/*
 * Lists the rates of the side chosen in the store, one row per stat, and pushes the stat's entry
 * list with the same game id on a tap. Unlike a page that relies on the open game, it gets its
 * game by the id in the route.
 */
import { Form } from '@/components/layout/Form';
import { LinkRow } from '@/components/rows/Row';
import type { Screen } from '@/navigation/screen';
import { SavingNotice } from '@/screens/shared/scoreEntries/SavingNotice';
import { SideSwitch } from '@/screens/shared/scoreEntries/SideSwitch';
import { StaleScoreNotice } from '@/screens/shared/scoreEntries/StaleScoreNotice';
import { useGame } from '@/screens/shared/scoreEntries/useGame';
import { useStore } from '@/store/kit/hooks';
import { rateText, statNamesOf, stats } from './stats';

/** One side's percentages over the whole game. Each leads to its entries; saves have none to edit. */
export const LacrosseTeamScore: Screen<{ gameId: number }> = ({ route: { gameId }, ...context }) => {
  const { game, placeholder } = useGame(context, gameId);
  // A flipped view reads index 1 of each pair, otherwise index 0. The hook must stay above the
  // placeholder's return, so that it runs on every render.
  const side = useStore(({ isFlipped }) => (isFlipped ? 1 : 0));
  if (placeholder) return placeholder;
  return (
    <>
      <StaleScoreNotice />
      <Form>
        <SideSwitch />
        {statNamesOf(game.score)
          .filter((stat) => stat !== 'save')
          .map((stat) => (
            <LinkRow
              key={stat}
              label={stats[stat].label}
              value={rateText(game.score, stat, { period: 0, side })}
              onPress={() => context.navigator.push(stats[stat].list, { gameId })}
            />
          ))}
      </Form>
      <SavingNotice />
    </>
  );
};
