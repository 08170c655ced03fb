/*
 * Shows a question in a modal box with two buttons, and tells the caller which one was pressed.
 */
import { View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { ModalBox } from '@/components/dialogs/ModalBox';
import { type TextKey, t } from '@/i18n/t';

interface SkipOrContinueProps {
  question: TextKey;
  isOpen: boolean;
  onClose: () => void;
  onAnswer: (answer: 'skip' | 'continue') => unknown;
}

/** Asks whether to enter something about the opponent too, or to leave out the steps for it. */
export function SkipOrContinue({ question, isOpen, onClose, onAnswer }: SkipOrContinueProps) {
  const answerWith = (answer: 'skip' | 'continue') => () => {
    // The box is told to close before the answer goes out, so whatever `onAnswer` starts comes
    // after `onClose`. Closing the box in another way calls `onClose` alone: the caller gets no
    // answer then.
    onClose();
    onAnswer(answer);
  };
  return (
    <ModalBox isOpen={isOpen} title={t(question)} onClose={onClose}>
      <View style={{ flexDirection: 'row', gap: 12 }}>
        <Button fills type="secondary" text="skip" onPress={answerWith('skip')} />
        <Button fills text="continue" onPress={answerWith('continue')} />
      </View>
    </ModalBox>
  );
}
