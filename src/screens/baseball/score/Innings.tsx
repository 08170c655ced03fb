/*
 * Edits the runs of one inning at a time, with the whole line score above as overview and as a way
 * to change the focus. The innings, the focused inning and the totals come from the score form in
 * the store, and the buttons change it through actions, so the board and the counters stay in
 * step.
 */
import { View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { CountButtons } from '@/components/fields';
import { Avatar, avatarURL } from '@/components/icons/Avatar';
import { Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import { inningLabel } from '@/sports/baseball';
import { only, useAppStore, useStore } from '@/store/kit/hooks';
import { formTotals } from './formTotals';
import { LineScore } from './LineScore';

/** The score form's innings, with buttons that count the runs of the focused one. `half`: our team bats first. */
export function Innings({ half }: { half: boolean }) {
  const { actions } = useAppStore();
  const innings = useStore(({ scoreForm }) => scoreForm.data.scores);
  // An inning number that is also its index in `innings`, since index 0 is not an inning.
  const focused = useStore(({ scoreForm }) => scoreForm.forcusingInning);
  // The totals depend on `half` because the pair must follow the batting order, like the innings
  // beside it.
  const totals = useStore((state) => formTotals(state, half));
  const event = useStore((s) => only(s.event.data, 'teamName', 'teamLogo', 'opponent'));
  // With 10 entries the last inning is 9. A press on a column beyond it is ignored, because the
  // form has no inning there to focus.
  const lastInning = innings.length - 1;
  // The counters always edit index 0, the top half, and then index 1, the bottom half. Only the
  // avatars change places with `half`, so a changed batting order hands the same runs to the other
  // team.
  const us = <Avatar text={event.teamName} picture={avatarURL(event.teamLogo)} />;
  const opponent = <Avatar text={event.opponent?.name ?? t('tbd')} />;
  // A half without a value shows '-' rather than 0, which keeps it apart from a half without runs.
  // Deleting is offered only while the last inning is focused, and not for inning 1, so at least
  // one inning remains.
  return (
    <>
      <LineScore
        ours={half ? 'top' : 'bottom'}
        innings={innings.slice(1)}
        totals={totals}
        focused={focused}
        onPressInning={(inning) => inning <= lastInning && actions.change('scoreForm.forcusingInning', inning)}
      />
      <Section>
        <CountButtons
          avatar={half ? us : opponent}
          label={{ text: inningLabel(focused, true) }}
          value={innings[focused]?.[0] ?? '-'}
          onLess={() => actions.baseballCountDownTopHalf()}
          onMore={() => actions.baseballCountUpTopHalf()}
        />
        <CountButtons
          avatar={half ? opponent : us}
          label={{ text: inningLabel(focused, false) }}
          value={innings[focused]?.[1] ?? '-'}
          onLess={() => actions.baseballCountDownBottomHalf()}
          onMore={() => actions.baseballCountUpBottomHalf()}
        />
      </Section>
      <View style={{ flexDirection: 'row', gap: 16, margin: 16 }}>
        <Button
          fills
          type="normal"
          text="baseballPreviousInning"
          disabled={focused <= 1}
          onPress={() => actions.baseballFocusPreviousInning()}
        />
        <Button
          fills
          type="normal"
          text="baseballFollowingInning"
          onPress={() => actions.baseballFocusFollowingInning()}
        />
      </View>
      {focused === lastInning && focused > 1 && (
        <Button type="flat" danger text="baseballDeleteInning" onPress={() => actions.baseballDeleteInning()} />
      )}
    </>
  );
}
