import type { At } from '@/store/kit/paths';
import type { RootState } from '@/store/kit/types';
import { useField } from '@/store/kit/use';
import { choose } from '../ask';
import { SelectRow } from '../Row';
import { say, type Words } from '../words';

export type Choices<V> = readonly (readonly [value: V, text: string])[];

interface ChoiceFieldProps<V> {
  label: Words;
  choices: Choices<V>;
  value: V | undefined;
  onChange: (value: V) => void;
  disabled?: boolean;
}

/** A controlled picker for a few fixed values. */
export function ChoiceField<V>({ label, choices, value, onChange, disabled }: ChoiceFieldProps<V>) {
  const pick = () =>
    choose(
      say(label),
      choices.map(([choice, text]) => ({ text, selected: choice === value, run: () => onChange(choice) })),
    );
  const chosen = value === '' ? undefined : choices.find(([choice]) => choice === value); // '' means nothing is selected
  return <SelectRow label={label} value={chosen?.[1]} disabled={disabled} onPress={pick} />;
}

interface ChoiceRowProps<P extends string> {
  model: P;
  label: Words;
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
