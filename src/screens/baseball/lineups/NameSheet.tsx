/*
 * Asks for a name and a number in a modal box, for adding a player or renaming one. `NameForm`
 * holds the text in its own state and reports each change upwards, where `useInput` keeps it. When
 * the form is mounted anew, it starts from that typed text, or from `player` if nothing was typed.
 */
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { ModalBox } from '@/components/dialogs/ModalBox';
import { TextField } from '@/components/fields';
import { type TextKey, t } from '@/i18n/t';
import { useIsFocused } from '@/navigation/focus';
import { useInput } from '@/navigation/useInput';
import type { NameAndNumber } from '@/store/baseball/lineupRows';

interface NameSheetProps {
  title: TextKey;
  isOpen: boolean;
  /** What the fields hold at first. */
  player?: NameAndNumber;
  onClose: () => void;
  onSubmit: (player: NameAndNumber) => unknown;
}

/** Asks for a player's name and number. Keep what `isOpen` comes from with `useInput`, like what is typed here. */
export function NameSheet({ title, isOpen, player, onClose, onSubmit }: NameSheetProps) {
  // Hides the box while another screen is in front. `isOpen` and the typed text stay as they are,
  // so the box comes back filled in.
  const isInView = useIsFocused();
  // The title is also the key of what is kept. Two sheets on one screen need different titles, as
  // in `LineupList`, or they would share their text.
  const [typed, setTyped] = useInput<NameAndNumber | undefined>(title, undefined);
  // Forgets the text, so that the next opening starts from `player` again.
  const close = () => {
    setTyped(undefined);
    onClose();
  };
  return (
    <ModalBox isOpen={isOpen && isInView} title={t(title)} keepsInput onClose={close}>
      <NameForm player={typed ?? player} onType={setTyped} onClose={close} onSubmit={onSubmit} />
    </ModalBox>
  );
}

interface NameFormProps extends Omit<NameSheetProps, 'title' | 'isOpen'> {
  onType: (player: NameAndNumber) => void;
}

function NameForm({ player, onType, onClose, onSubmit }: NameFormProps) {
  // `useState` takes this value at mounting and ignores later ones, so a new `player` doesn't
  // overwrite what is being typed.
  const [name, setName] = useState(player?.name.trim() ?? '');
  const [number, setNumber] = useState(player?.number ?? '');
  const numberField = useRef<{ focus: () => void }>(null);
  const hasName = !!name.trim();
  function submit() {
    // The keyboard's "done" key gets here too, even while the OK button is disabled.
    if (!hasName) return;
    // The typed text is cleared before the caller gets the player. The values sent come from this
    // render's state, so clearing doesn't empty them.
    onClose();
    onSubmit({ name: name.trim(), number: number.trim() });
  }
  return (
    <>
      <View style={{ marginHorizontal: -16 }}>
        <TextField
          placeholder="name"
          value={name}
          onChange={(next) => {
            setName(next);
            // Both fields are reported together, as what is kept is replaced and not merged.
            onType({ name: next, number });
          }}
          autoFocus
          returnKeyType="next"
          submitBehavior="submit"
          onSubmitEditing={() => numberField.current?.focus()}
        />
        <TextField
          ref={numberField}
          placeholder="number"
          value={number}
          onChange={(next) => {
            setNumber(next);
            onType({ name, number: next });
          }}
          maxLength={3}
          returnKeyType="done"
          onSubmitEditing={submit}
        />
      </View>
      <View style={{ flexDirection: 'row', gap: 12 }}>
        <Button fills type="secondary" text="cancel" onPress={onClose} />
        <Button fills text="ok" disabled={!hasName} onPress={submit} />
      </View>
    </>
  );
}
