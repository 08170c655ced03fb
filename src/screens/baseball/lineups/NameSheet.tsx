import { useRef, useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { ModalBox } from '@/components/dialogs/ModalBox';
import { TextField } from '@/components/fields';
import { type TextKey, t } from '@/i18n/t';
import type { NameAndNumber } from '@/store/baseball/lineupRows';

interface NameSheetProps {
  title: TextKey;
  isOpen: boolean;
  /** What the fields hold at first. */
  player?: NameAndNumber;
  onClose: () => void;
  onSubmit: (player: NameAndNumber) => unknown;
}

/** Asks for a player's name and number. */
export const NameSheet = ({ title, isOpen, onClose, ...form }: NameSheetProps) => (
  <ModalBox isOpen={isOpen} title={t(title)} onClose={onClose}>
    <NameForm {...form} onClose={onClose} />
  </ModalBox>
);

function NameForm({ player, onClose, onSubmit }: Omit<NameSheetProps, 'title' | 'isOpen'>) {
  const [name, setName] = useState(player?.name.trim() ?? '');
  const [number, setNumber] = useState(player?.number ?? '');
  const numberField = useRef<{ focus: () => void }>(null);
  const hasName = !!name.trim();
  function submit() {
    if (!hasName) return;
    onClose();
    onSubmit({ name: name.trim(), number: number.trim() });
  }
  return (
    <>
      <View style={{ marginHorizontal: -16 }}>
        <TextField
          placeholder="name"
          value={name}
          onChange={setName}
          autoFocus
          returnKeyType="next"
          submitBehavior="submit"
          onSubmitEditing={() => numberField.current?.focus()}
        />
        <TextField
          ref={numberField}
          placeholder="number"
          value={number}
          onChange={setNumber}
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
