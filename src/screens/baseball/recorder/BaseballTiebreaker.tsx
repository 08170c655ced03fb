/*
 * Lets the scorer set up a half that starts with runners on base: the count, the first batter of
 * each team and the occupied bases. The rows write to the baseballTiebreaker form in the store,
 * which is filled and loaded here, and the start button sends it. Both lineups have to be there
 * first, since the batter choices come from them.
 */
import { ChoiceRow, SwitchRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { lacksLastPlay } from '@/store/baseball/baseballPlaysState';
import type { LineupRow } from '@/store/baseball/lineupRows';
import { useStore } from '@/store/kit/hooks';
import { useLineup } from '../useLineup';
import { loadLastPlay } from './useRecordedGame';

/**
 * Counts from zero and includes the last number: upTo(2) gives the choices 0, 1 and 2, hence the
 * extra one in the length.
 */
const upTo = (last: number) => Array.from({ length: last + 1 }, (_, count) => [count, `${count}`] as const);
/** A team without a batting order can only start with its first batter. */
function toChoices(lineup: readonly LineupRow[]) {
  // Rows with a batting order of 0 or less are left out, and the set merges rows that share an
  // order. Orders 2, 0, 1 and 2 become the choices 1 and 2, while an empty lineup yields the
  // single choice 1.
  const orders = new Set(lineup.map(({ battingOrder }) => battingOrder).filter((order) => order > 0));
  return [...(orders.size ? orders : [1])].sort((a, b) => a - b).map((order) => [order, `${order}`] as const);
}

/** How the coming half starts in a game that needs a decision: with runners on base. */
export const BaseballTiebreaker: Screen<{ gameId: number }> = ({ route: { gameId }, ...context }) => {
  const { actions } = context;
  useRecordForm('baseballTiebreaker', gameId, {
    fill: () => actions.setBaseballTiebreakerFormData(gameId),
    load: () => actions.fetchBaseballTiebreaker(gameId),
  });
  // Whoever has signed in again gets this form back before the recorder beneath it has loaded.
  const ours = useLineup(context, 'us', gameId);
  // Both hooks run before either placeholder is looked at, because React needs the same hooks in
  // the same order on each render.
  const theirs = useLineup(context, 'opponent', gameId);
  useOwnRecord('baseballPlays', gameId, { load: () => loadLastPlay(context, gameId), isMissing: lacksLastPlay });
  const placeholder = ours.placeholder ?? theirs.placeholder;
  const isOurTop = useStore(({ baseballGameSettings }) => baseballGameSettings.data.half);
  // The form asks by half and not by team, so the lineups are swapped to fit. When half is true
  // our batters are the choices for the top, otherwise the opponent's are.
  const [top, bottom] = isOurTop ? [ours, theirs] : [theirs, ours];
  const { save } = useSave({
    keys: ['baseballTiebreaker'],
    isSingle: true,
    send: () => actions.startBaseballTiebreaker(gameId),
  });
  // The button is disabled while a placeholder shows, as the choices cannot be seen or changed
  // yet. This call stands before the early return so that the bar is set up in either case.
  useTopBar({ right: [{ text: 'startNavButton', disabled: !!placeholder }], onPressAction: save });
  if (placeholder) return placeholder;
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
          choices={toChoices(top.rows)}
        />
        <ChoiceRow
          model="baseballTiebreaker.formData.battingOrderBottom"
          label="battingOrderBottom"
          choices={toChoices(bottom.rows)}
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
