/*
 * Shows a list of options of which one is checked, each with free content for a label. The pick is
 * kept in local state, so the parent hears of changes through `onChange` but is not told of the
 * choice shown at first.
 */
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { useTheme } from '@/theme/theme';
import { Icon } from '../icons/Icon';
import { Row } from '../rows/Row';

interface RadioButtonProps<V extends string> {
  items: readonly { value: V; label: ReactNode }[];
  /** Defaults to the first item. */
  defaultValue?: V;
  onChange: (value: V) => void;
}

/** A radio group, for options that need more than a one-line label. */
export function RadioButton<V extends string>({ items, defaultValue, onChange }: RadioButtonProps<V>) {
  const { mainColor, hintText } = useTheme();
  const [picked, setPicked] = useState<V>();
  // A pick outranks the default, so a `defaultValue` that changes later has no effect once the
  // user has picked. With no items and no default, nothing is checked.
  const chosen = picked ?? defaultValue ?? items[0]?.value;
  const choose = (value: V) => {
    // Pressing the checked row again reports nothing.
    if (value === chosen) return;
    setPicked(value);
    onChange(value);
  };
  return (
    <View role="radiogroup">
      {items.map(({ value, label }) => {
        const checked = value === chosen;
        return (
          <Row key={value} role="radio" state={{ checked }} onPress={() => choose(value)}>
            <View style={{ flex: 1 }}>{label}</View>
            <Icon name={checked ? 'radio-button-on' : 'radio-button-off'} color={checked ? mainColor : hintText} />
          </Row>
        );
      })}
    </View>
  );
}
