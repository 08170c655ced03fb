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

/** One of a few fixed values, for what is not part of a form. */
export function ChoiceField<V>({ label, choices, value, onChange, disabled }: ChoiceFieldProps<V>) {
  const pick = () =>
    choose(
      say(label),
      choices.map(([choice, text]) => ({ text, selected: choice === value, run: () => onChange(choice) })),
    );
  const chosen = value === '' ? undefined : choices.find(([choice]) => choice === value); // '' stands for none
  return <SelectRow label={label} value={chosen?.[1]} disabled={disabled} onPress={pick} />;
}

interface ChoiceRowProps<P extends string> {
  model: P;
  label: Words;
  choices: Choices<At<RootState, P>>;
  disabled?: boolean;
  onChanged?: (value: At<RootState, P>) => void;
}

/** One of a few fixed values of the form. */
export function ChoiceRow<P extends string>({ model, onChanged, ...look }: ChoiceRowProps<P>) {
  const [value, write] = useField<At<RootState, P>>(model);
  const change = (next: At<RootState, P>) => {
    write(next);
    onChanged?.(next);
  };
  return <ChoiceField {...look} value={value} onChange={change} />;
}
