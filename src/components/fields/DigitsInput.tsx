import { type Ref, useState } from 'react';
import { TextInput, type TextInputInstance, type TextInputProps } from 'react-native';
import { useTheme } from '@/theme/theme';
import { commonParseInt, digitsIn, onlyDigits } from '@/utils/numbers';

export interface DigitsInputProps
  extends Omit<TextInputProps, 'value' | 'onChange' | 'onChangeText' | 'onBlur' | 'keyboardType'> {
  value: string | number | null | undefined;
  onChange: (digits: string) => void;
  /** Shown in place of a lower count, but not while that is typed. */
  least?: number;
  ref?: Ref<TextInputInstance>;
}

/** The text input of all counts. */
export function DigitsInput({ value, onChange, least = 0, ...input }: DigitsInputProps) {
  const colors = useTheme();
  /** Stays as it is while it is typed: a Japanese keyboard is still composing its wide digits. */
  const [typed, setTyped] = useState<string>();
  const digits = String(value ?? '');
  const raised = (commonParseInt(value) ?? 0) < least ? String(least) : digits;
  return (
    <TextInput
      {...input}
      keyboardType="number-pad"
      value={typed !== undefined && digitsIn(typed) === digits ? typed : raised}
      onChangeText={(text) => {
        setTyped(onlyDigits(text));
        onChange(digitsIn(text));
      }}
      onBlur={() => setTyped(undefined)}
      placeholderTextColor={colors.hintText}
      selectionColor={colors.mainColor}
    />
  );
}
