/*
 * Places an undo and a redo button in the bottom corners of the field. The selectors tell whether
 * there is a step and of which kind: the rendered value enables the button, and the kind picks the
 * action.
 */
import { StyleSheet, View } from 'react-native';
import { selectRedo, selectUndo } from '@/store/baseball/recorder/selectors';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { FieldButton } from './FieldButton';

/** They take back and bring back the last step: a counted pitch, or else a play. */
export function UndoButtons() {
  const { actions, getState } = useAppStore();
  const undoes = useStore(selectUndo);
  const redoes = useStore(selectRedo);
  // Reads the state at the press rather than the rendered value, which may be a step behind after
  // quick taps.
  const undo = () =>
    selectUndo(getState()) === 'pitch' ? actions.undoBaseballPitching() : actions.undoBaseballPlays();
  const redo = () =>
    selectRedo(getState()) === 'pitch' ? actions.redoBaseballPitching() : actions.redoBaseballPlays();
  return (
    <>
      <View style={[s.corner, s.undo]}>
        <FieldButton text="undo" icon="undo" disabled={!undoes} onPress={() => void undo()} />
      </View>
      <View style={[s.corner, s.redo]}>
        <FieldButton text="redo" icon="redo" disabled={!redoes} onPress={() => void redo()} />
      </View>
    </>
  );
}

const s = StyleSheet.create({
  corner: { position: 'absolute', bottom: 12 },
  undo: { left: 10 },
  redo: { right: 10 },
});
