import { ChoiceRow, SwitchRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import type { LineupSide } from '@/store/baseball/lineups';
import { selectLineup } from '@/store/baseball/lineups';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { useGameRecord } from '../useLineup';

const upTo = (last: number) => Array.from({ length: last + 1 }, (_, count) => [count, `${count}`] as const);
const battingOrders = (state: RootState, side: LineupSide) =>
  [...new Set(selectLineup(state, side).data.map(({ battingOrder }) => battingOrder))]
    .filter((order) => order > 0)
    .sort((a, b) => a - b)
    .join();
const toChoices = (orders: string) => orders.split(',').map((order) => [Number(order), order] as const);

/** How the coming half starts in a game that needs a decision: with runners on base. */
export const BaseballTiebreaker: Screen<{ gameId: number }> = ({ route: { gameId }, actions }) => {
  const placeholder = useGameRecord('baseballTiebreaker', gameId, () => actions.fetchBaseballTiebreaker(gameId));
  const { top, bottom } = useStore((state) => {
    const isOurTop = state.baseballGameSettings.data.half;
    return {
      top: battingOrders(state, isOurTop ? 'us' : 'opponent'),
      bottom: battingOrders(state, isOurTop ? 'opponent' : 'us'),
    };
  });
  const { save, isSaving } = useSave({
    keys: ['baseballTiebreaker'],
    send: () => actions.startBaseballTiebreaker(gameId),
  });
  useTopBar({ right: [{ text: 'startNavButton', disabled: isSaving || !!placeholder }], onPressAction: save });
  if (placeholder) return placeholder;
  return (
    <Form busy={isSaving}>
      <Section>
        <ChoiceRow
          model="baseballTiebreaker.data.out"
          label="outCount"
          choices={[
            [0, t('NoOut')],
            [1, t('OneOut')],
            [2, t('TwoOut')],
          ]}
        />
        <ChoiceRow model="baseballTiebreaker.data.ball" label="ball" choices={upTo(3)} />
        <ChoiceRow model="baseballTiebreaker.data.strike" label="strike" choices={upTo(2)} />
        <ChoiceRow model="baseballTiebreaker.data.battingOrderTop" label="battingOrderTop" choices={toChoices(top)} />
        <ChoiceRow
          model="baseballTiebreaker.data.battingOrderBottom"
          label="battingOrderBottom"
          choices={toChoices(bottom)}
        />
      </Section>
      <Section>
        <SwitchRow model="baseballTiebreaker.data.firstBase" label="firstBase" />
        <SwitchRow model="baseballTiebreaker.data.secondBase" label="secondBase" />
        <SwitchRow model="baseballTiebreaker.data.thirdBase" label="thirdBase" />
      </Section>
    </Form>
  );
};
