import { Form } from '@/components/layout/Form';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import { formResult } from './formTotals';
import { MvpRows, ResultPlayerRows } from './ResultPlayerRows';
import { formKeys, saveScoreBoard, useScoreBoard } from './useScoreBoard';

/** The end of a game that was recorded play by play: its credited players and MVPs. Saving them closes the recorder. */
export const BaseballEditResultPlayer: Screen<{ gameId: number }> = ({ route: { gameId }, ...context }) => {
  const { navigator } = context;
  const { half, placeholder } = useScoreBoard(context, gameId);
  const result = useStore((s) => formResult(s, half));
  const { save, isSaving } = useSave({
    keys: formKeys,
    closes: 'never',
    send: () => saveScoreBoard(context, gameId),
    onSaved: navigator.dismissModal,
  });
  useTopBar({ right: [{ text: 'doneNavButton', disabled: isSaving || !!placeholder }], onPressAction: save });
  if (placeholder) return placeholder;
  return (
    <Form busy={isSaving}>
      <ResultPlayerRows gameId={gameId} navigator={navigator} result={result} />
      <MvpRows gameId={gameId} navigator={navigator} />
    </Form>
  );
};
