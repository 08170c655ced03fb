/*
 * Leads the scorer through pages of choices until a pitch or a play is complete. Each tap may
 * store a detail, open a further page or set a result. After a result, the number of pitches
 * before and after tells whether the at-bat goes on, with the box left open, or the play is to be
 * created and the box closed. A small ball flies across the title as a sign that a pitch was
 * counted, and flies back on undo.
 */
import { useState } from 'react';
import { t } from '@/i18n/t';
import { Animated, useReducedMotion } from '@/platform/animated';
import { isRecorderBusy } from '@/store/baseball/baseballPlaysState';
import { selectSituation, selectUndo } from '@/store/baseball/recorder/selectors';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { Ball } from '../field/Ball';
import { PickerBox, PickerGap, PickerRow } from './PickerBox';
import { labelOf, type PageName, type PlayChoice, pages, possibleChoices, toPickerSituation } from './playChoices';

interface SelectPlayProps {
  isOpen: boolean;
  isSoftball: boolean;
  onClose: () => void;
}

/**
 * Asks what happened on a pitch. It stays open while pitches only change the count, and closes with the play that ends
 * the at-bat or that is completed on the field.
 */
export function BaseballSelectPlayModal({ isOpen, isSoftball, onClose }: SelectPlayProps) {
  const { actions, getState } = useAppStore();
  // The pages opened so far, with the one on show at the end. It never gets empty, as going back
  // is offered only from the second page on.
  const [path, setPath] = useState<readonly PageName[]>(['pitch']);
  const isStill = useReducedMotion();
  // The id grows by one with each flight and is the key of the animated view: a new key mounts it
  // afresh, and so the same animation plays again.
  const [flight, setFlight] = useState<{ id: number; isBack: boolean }>();
  const next = useStore(selectSituation);
  const undoes = useStore(selectUndo);
  const ballType = useStore(({ baseballPlays }) => baseballPlays.ballType);
  const isBusy = useStore(isRecorderBusy);
  const page = path.at(-1)!;
  const fly = (isBack = false) => setFlight((last) => ({ id: (last?.id ?? 0) + 1, isBack }));

  async function choose({ play, opens, ballType: type, thirdStrike }: PlayChoice) {
    // The rows of a closing box can still be tapped.
    if (!isOpen || isRecorderBusy(getState())) return;
    // Details are stored before anything else, since the same choice may open a page whose rows
    // depend on the type of ball.
    if (type) actions.selectBattingBallType(type);
    if (thirdStrike) actions.change('baseballPlays.drop3rdStrikeType', thirdStrike);
    if (opens) return setPath([...path, opens]);
    if (!play) return;
    if (page === 'pitch') actions.clearBaseballBallType(); // a foul there is never a bunt, whatever was tapped before
    // The count is taken before the result is set, and read from the store again afterwards,
    // because the values from the hooks are still those of the last render.
    const before = getState().baseballPlays.pitchings.length;
    actions.setBaseballResult(play);
    const { pitchings, lastPitch } = getState().baseballPlays;
    // The ball also flies when the count didn't grow but there is a last pitch, as a pitch may end
    // the at-bat instead of adding to the count.
    if (pitchings.length > before || lastPitch) fly();
    // No pitch was added, so the result is a whole play: it is sent first, and the box closes when
    // that is done. With 2 pitches before and 3 after, this is skipped and the box stays open.
    if (pitchings.length === before) {
      await actions.createBaseballPlays();
      return onClose();
    }
    // Some pages make no sense for the next pitch, so the scorer is taken back to the first one.
    if (pages[page].leavesAfterFoul) setPath(['pitch']);
  }

  return (
    <PickerBox
      isOpen={isOpen}
      title={t(pages[page].title)}
      isBusy={isBusy}
      onBack={path.length > 1 ? () => setPath(path.slice(0, -1)) : undefined}
      onUndo={
        undoes === 'pitch'
          ? () => {
              // After an undo the page on show may no longer fit the count, so the choice starts
              // over.
              actions.undoBaseballPitching();
              setPath(['pitch']);
              fly(true);
            }
          : undefined
      }
      animation={
        flight &&
        !isStill && (
          <Animated.View
            key={flight.id}
            pointerEvents="none"
            style={[ball, flight.isBack ? flights.back : flights.forward]}
          >
            <Ball size={20} isSoftball={isSoftball} />
          </Animated.View>
        )
      }
      onClose={() => isBusy || onClose()}
      onClosed={() => setPath(['pitch'])}
    >
      {possibleChoices(page, toPickerSituation(next, ballType)).map((section, i) => [
        i > 0 && <PickerGap key={`above ${labelOf(section[0]!)}`} />,
        ...section.map((choice) => (
          <PickerRow
            key={labelOf(choice)}
            text={labelOf(choice)}
            badge={choice.badge}
            tone={choice.isOut ? 'out' : choice.opens === 'ballInPlay' ? 'main' : undefined}
            leads={!!choice.opens}
            disabled={isBusy}
            onPress={() => choose(choice)}
          />
        )),
      ])}
    </PickerBox>
  );
}

/**
 * Invisible by itself: the ball is seen only while the animation sets its opacity, and is gone
 * when that ends.
 */
const ball = { position: 'absolute', left: 0, top: 12, opacity: 0 } as const;
/**
 * Moves the ball between two distances from the left edge of the bar. It stays fully visible for
 * 70% of the way and fades over the rest.
 */
const flightTo = (from: number, to: number) =>
  ({
    animationName: {
      '0%': { opacity: 1, transform: [{ translateX: from }] },
      '70%': { opacity: 1 },
      '100%': { opacity: 0, transform: [{ translateX: to }] },
    },
    animationDuration: '300ms',
  }) as const;
/**
 * The same stretch in both directions, so an undo looks like the pitch in reverse.
 */
const flights = { forward: flightTo(16, 240), back: flightTo(240, 16) };
