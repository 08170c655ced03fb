/*
 * Shows the current choice in a row and opens an action sheet on a tap to pick another. The
 * controlled picker reports a pick to its caller. The bound one wraps it, writes the pick to the
 * form and only then calls `onChanged`, so that callback can rely on the write having been made.
 */
import { useField } from '@/store/kit/hooks';
import type { At } from '@/store/kit/pathTypes';
import type { RootState } from '@/store/kit/types';
import { showActionSheet } from '../dialogs/dialogs';
import { SelectRow } from '../rows/Row';
import { type DisplayText, resolveText } from '../text/displayText';

export type Choices<V> = readonly (readonly [value: V, text: string])[];

interface ChoiceFieldProps<V> {
  label: DisplayText;
  choices: Choices<V>;
  value: V | undefined;
  onChange: (value: V) => void;
  disabled?: boolean;
}

/** A controlled picker for a few fixed values. */
export function ChoiceField<V>({ label, choices, value, onChange, disabled }: ChoiceFieldProps<V>) {
  const pick = () =>
    showActionSheet(
      resolveText(label),
      choices.map(([choice, text]) => ({ text, selected: choice === value, run: () => onChange(choice) })),
    );
  // Values are compared with `===`, so objects must be the same reference. With choices for 1 and
  // 2, a value of 3 finds nothing and the row gets no text.
  const chosen = value === '' ? undefined : choices.find(([choice]) => choice === value); // '' means nothing is selected
  return <SelectRow label={label} value={chosen?.[1]} disabled={disabled} onPress={pick} />;
}

interface ChoiceRowProps<P extends string> {
  model: P;
  label: DisplayText;
  choices: Choices<At<RootState, P>>;
  disabled?: boolean;
  onChanged?: (value: At<RootState, P>) => void;
}

/** A picker for a few fixed values, bound to a form path. */
export function ChoiceRow<P extends string>({ model, onChanged, ...rest }: ChoiceRowProps<P>) {
  const [value, write] = useField<At<RootState, P>>(model);
  const change = (next: At<RootState, P>) => {
    write(next);
    onChanged?.(next);
  };
  return <ChoiceField {...rest} value={value} onChange={change} />;
}
