import { ChoiceRow, SwitchRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import type { LineupSide } from '@/store/baseball/lineups';
import { selectLineup } from '@/store/baseball/lineups';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';

const upTo = (last: number) => Array.from({ length: last + 1 }, (_, count) => [count, `${count}`] as const);
const battingOrders = (state: RootState, side: LineupSide) =>
  [...new Set(selectLineup(state, side).data.map(({ battingOrder }) => battingOrder))]
    .filter((order) => order > 0)
    .sort((a, b) => a - b)
    .join();
/** A team without a batting order can only start with its first batter. */
const toChoices = (orders: string) => (orders || '1').split(',').map((order) => [Number(order), order] as const);

/** How the coming half starts in a game that needs a decision: with runners on base. */
export const BaseballTiebreaker: Screen<{ gameId: number }> = ({ route: { gameId }, actions }) => {
  useRecordForm('baseballTiebreaker', gameId, {
    fill: () => actions.setBaseballTiebreakerFormData(gameId),
    load: () => actions.fetchBaseballTiebreaker(gameId),
  });
  const { top, bottom } = useStore((state) => {
    const isOurTop = state.baseballGameSettings.data.half;
    return {
      top: battingOrders(state, isOurTop ? 'us' : 'opponent'),
      bottom: battingOrders(state, isOurTop ? 'opponent' : 'us'),
    };
  });
  const { save } = useSave({
    keys: ['baseballTiebreaker'],
    isSingle: true,
    send: () => actions.startBaseballTiebreaker(gameId),
  });
  useTopBar({ right: [{ text: 'startNavButton' }], onPressAction: save });
  return (
    <Form>
      <Section>
        <ChoiceRow
          model="baseballTiebreaker.formData.out"
          label="outCount"
          choices={[
            [0, t('NoOut')],
            [1, t('OneOut')],
            [2, t('TwoOut')],
          ]}
        />
        <ChoiceRow model="baseballTiebreaker.formData.ball" label="ball" choices={upTo(3)} />
        <ChoiceRow model="baseballTiebreaker.formData.strike" label="strike" choices={upTo(2)} />
        <ChoiceRow
          model="baseballTiebreaker.formData.battingOrderTop"
          label="battingOrderTop"
          choices={toChoices(top)}
        />
        <ChoiceRow
          model="baseballTiebreaker.formData.battingOrderBottom"
          label="battingOrderBottom"
          choices={toChoices(bottom)}
        />
      </Section>
      <Section>
        <SwitchRow model="baseballTiebreaker.formData.firstBase" label="firstBase" />
        <SwitchRow model="baseballTiebreaker.formData.secondBase" label="secondBase" />
        <SwitchRow model="baseballTiebreaker.formData.thirdBase" label="thirdBase" />
      </Section>
    </Form>
  );
};
