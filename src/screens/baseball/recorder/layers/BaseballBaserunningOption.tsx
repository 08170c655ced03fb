/*
 * Puts a small panel with answers at the base of each runner whose fate is open. The moves come
 * from the store, `findAskedMoves` picks those to ask about now, and an answer is written back to
 * the store before the plays are created from it. While the recorder is busy the questions are
 * hidden, and cancelling clears the whole sequence.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Icon, type IconName } from '@/components/icons/Icon';
import { t } from '@/i18n/t';
import { isRecorderBusy } from '@/store/baseball/baseballPlaysState';
import { isOpen, type RunnerAnswer, type RunnerMove } from '@/store/baseball/recorder/runners';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { basePlaces, type FieldLayout, toPoint } from '../field/fieldLayout';
import { describePlayer, isPlayer, PlayerBadge } from '../field/PlayerBadge';
import { Dimmed } from './Dimmed';

/**
 * The buttons appear in this order; `back` is left out unless the move allows it.
 */
const answers: readonly { answer: RunnerAnswer; icon: IconName; color: string }[] = [
  { answer: 'out', icon: 'close', color: '#D32F2F' },
  { answer: 'safe', icon: 'check', color: '#2E7D32' },
  { answer: 'back', icon: 'keyboard-backspace', color: '#1976D2' },
];

/** The runner on his way home alone, or else all who run to a base. */
function findAskedMoves(moves: readonly RunnerMove[]) {
  const open = moves.filter((move) => move.option && isOpen(move));
  // Home is destination 0, hence the negation. With open moves to home and to second, only the one
  // to home is asked about; the other has its turn once that one is no longer open.
  const toHome = open.find(({ destination }) => !destination);
  return toHome ? [toHome] : open;
}

interface BaserunningOptionProps {
  layout: FieldLayout;
  isOurs: boolean;
}

/** Asks which of the runners were safe, where the play alone doesn't tell. */
export function BaseballBaserunningOption({ layout, isOurs }: BaserunningOptionProps) {
  const { actions, getState } = useAppStore();
  const moves = useStore(({ baseballPlays }) => baseballPlays.baserunningsOption);
  const isBusy = useStore(isRecorderBusy);
  function answer(move: RunnerMove, result: RunnerAnswer) {
    // `isBusy` is from the last render, so a second tap could come before the questions disappear.
    // The current state stops it.
    if (isRecorderBusy(getState())) return;
    // Must come first: `createBaseballPlays` gets no arguments, so the answer has to be in the
    // store by then.
    actions.updateBaseballRunningOption(result, move);
    void actions.createBaseballPlays();
  }
  return (
    <Dimmed layout={layout} isBusy={isBusy} onCancel={() => actions.clearBaseballSequence()}>
      {!isBusy &&
        findAskedMoves(moves).map((move) => (
          <RunnerQuestion
            key={move.runner.id}
            layout={layout}
            move={move}
            isOurs={isOurs}
            onAnswer={(result) => answer(move, result)}
          />
        ))}
    </Dimmed>
  );
}

interface RunnerQuestionProps extends BaserunningOptionProps {
  move: RunnerMove;
  onAnswer: (answer: RunnerAnswer) => void;
}

const BUTTON_WIDTH = 54;

function RunnerQuestion({ layout, move, isOurs, onAnswer }: RunnerQuestionProps) {
  const { runner, destination, option } = move;
  // Besides skipping an unfilled runner, this narrows the type for `describePlayer` and
  // `PlayerBadge`.
  if (!isPlayer(runner)) return null;
  // The centre of the base he runs to, not of the one he left.
  const { x, y } = toPoint(layout, basePlaces[destination]!);
  const offered = answers.filter(({ answer }) => answer !== 'back' || option?.back);
  const width = layout.playerSize + 28 + offered.length * BUTTON_WIDTH;
  // Puts the badge's centre on the base, but keeps the panel 4 points inside the field. On a field
  // 390 wide with players of 46, two answers make a panel of 46 + 28 + 108 = 182. At first base, x
  // is about 295, so left would be 258 and is held at 390 - 182 - 4 = 204. If the panel is too
  // wide for the field, the left limit wins.
  const left = Math.max(4, Math.min(x - layout.playerSize / 2 - 14, layout.width - width - 4));
  return (
    <View
      role="group"
      aria-label={describePlayer(runner)}
      style={[s.question, { left, top: y - layout.playerSize / 2 - 6, width }]}
    >
      <View style={{ width: layout.playerSize + 28 }}>
        <PlayerBadge player={runner} isOurs={isOurs} size={layout.playerSize} />
      </View>
      {offered.map(({ answer, icon, color }) => (
        <Pressable
          key={answer}
          role="button"
          aria-label={`${t(answer)}, ${describePlayer(runner)}`}
          style={({ pressed }) => [s.answer, pressed && s.pressed]}
          onPress={() => onAnswer(answer)}
        >
          <View style={[s.disc, { backgroundColor: color }]}>
            <Icon name={icon} color="white" />
          </View>
          <Text allowFontScaling={false} numberOfLines={1} style={s.text}>
            {t(answer)}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

const s = StyleSheet.create({
  question: {
    position: 'absolute',
    flexDirection: 'row',
    paddingVertical: 6,
    borderRadius: 10,
    backgroundColor: '#263238', // covers the runner where he has run to
  },
  answer: { width: BUTTON_WIDTH, alignItems: 'center' },
  pressed: { opacity: 0.6 },
  disc: { width: 44, height: 44, borderRadius: 22, alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: 'white' },
});
