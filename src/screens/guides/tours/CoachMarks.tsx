import { useEffect, useEffectEvent, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { Cover } from '@/components/dialogs/Cover';
import type { TextKey } from '@/i18n/t';
import type { Frame, Spot } from '@/screens/kit/spots';
import { Congratulation } from './Congratulation';
import { frameInView } from './restingFrame';
import { TutorialStep } from './TutorialStep';

export interface CoachMark {
  tooltip: TextKey;
  /** What it points at. Where that isn't in view, the mark is left out. */
  target: Spot;
  /** Where it may lie further down the page. */
  scrollTo?: (frame: Frame) => unknown;
  /** Where only a part of the spot is meant. */
  part?: (frame: Frame) => Frame;
  /** Frames it as it is, not in a circle. */
  isRow?: boolean;
  /** False where only a tap on the target leads on. */
  okEnable?: boolean;
  /** Makes the target tappable; runs when the mark has been left that way. */
  onPressMark?: () => unknown;
  /** Runs whichever way the mark is left. */
  onPressOK?: () => unknown;
  /** Has a way to skip in place of the "OK". */
  endModal?: boolean;
}

interface CoachMarksProps {
  /** Stands on a card before the first mark, from where the tour can be skipped. */
  congratsText?: string;
  coachMarks: readonly CoachMark[];
  /** The last mark has been left, or somebody had enough. */
  onClose: () => unknown;
  /** It has left the screen. */
  onClosed: () => unknown;
}

/** Leads through what is on the screen, one hint after the other. */
export function CoachMarks({ congratsText, coachMarks, onClose, onClosed }: CoachMarksProps) {
  const { width, height } = useWindowDimensions();
  const [isOpen, setOpen] = useState(true);
  const [step, setStep] = useState(congratsText ? -1 : 0);
  const [shown, setShown] = useState<{ step: number; frame: Frame }>();
  const mark = shown && coachMarks[shown.step];

  const close = () => {
    if (!isOpen) return;
    setOpen(false);
    onClose();
  };
  const next = () => (step < coachMarks.length - 1 ? setStep(step + 1) : close());
  const show = useEffectEvent((frame?: Frame) => {
    if (!frame || frame.y + frame.height > height) return next();
    setShown({ step, frame: coachMarks[step]?.part?.(frame) ?? frame });
  });
  const markAt = useEffectEvent((at: number) => coachMarks[at]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: in a window of another size it lies elsewhere
  useEffect(() => {
    const coming = markAt(step);
    if (!coming) return;
    let isWanted = true;
    void frameInView(coming.target, coming.scrollTo).then((frame) => isWanted && show(frame));
    return () => {
      isWanted = false;
    };
  }, [step, width, height]);

  const leave = (press?: () => unknown) => () => {
    if (shown?.step !== step) return; // a second tap, while the next one is looked for
    next();
    mark?.onPressOK?.();
    press?.();
  };
  return (
    <Cover open={isOpen} onClose={close} onClosed={onClosed}>
      {() => (
        <View style={{ flex: 1 }}>
          {step < 0 && <Congratulation text={congratsText ?? ''} onStart={next} onSkip={close} />}
          {mark && (
            <TutorialStep
              tooltip={mark.tooltip}
              target={shown.frame}
              isRow={mark.isRow}
              onPressOK={mark.okEnable === false || mark.endModal ? undefined : leave()}
              onPressMark={mark.onPressMark && leave(mark.onPressMark)}
              onSkip={mark.endModal ? leave() : undefined}
            />
          )}
        </View>
      )}
    </Cover>
  );
}
