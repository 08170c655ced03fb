import { useEffect, useEffectEvent, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { Overlay } from '@/components/dialogs/Overlay';
import type { TextKey } from '@/i18n/t';
import type { CoachMarkTarget, Frame } from '@/screens/shared/guides/coachMarkTarget';
import { Congratulation } from './Congratulation';
import { scrollAndMeasure } from './scrollAndMeasure';
import { TutorialStep } from './TutorialStep';

export interface CoachMark {
  tooltip: TextKey;
  /** If the target isn't in view, the mark is skipped. */
  target: CoachMarkTarget;
  /** For a target that may be further down the page. */
  scrollTo?: (frame: Frame) => unknown;
  /** Narrows the target's frame to a part of it. */
  part?: (frame: Frame) => Frame;
  /** Outlines the target as a rectangle, not a circle. */
  isRow?: boolean;
  /** False if only a tap on the target continues. */
  okEnable?: boolean;
  /** Makes the target pressable, and runs after the press. */
  onPressMark?: () => unknown;
  /** Runs however the mark is closed. */
  onPressOK?: () => unknown;
  /** Shows "Skip" in place of "OK". */
  endModal?: boolean;
}

interface CoachMarksProps {
  /** Shown on a card before the first mark, where the tour can be skipped. */
  congratsText?: string;
  coachMarks: readonly CoachMark[];
  /** The last mark was closed, or the tour was skipped. */
  onClose: () => unknown;
  /** The closing animation has ended. */
  onClosed: () => unknown;
}

/** Shows coach marks one after the other. */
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
    void scrollAndMeasure(coming.target, coming.scrollTo).then((frame) => isWanted && show(frame));
    return () => {
      isWanted = false;
    };
  }, [step, width, height]);

  const leave = (press?: () => unknown) => () => {
    if (shown?.step !== step) return; // a second tap while the next target is being measured
    next();
    mark?.onPressOK?.();
    press?.();
  };
  return (
    <Overlay open={isOpen} onClose={close} onClosed={onClosed}>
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
    </Overlay>
  );
}
