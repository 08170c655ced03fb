import DateTimePicker from '@react-native-community/datetimepicker';
import { type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { Pressable, View } from 'react-native';

export interface DateInputProps {
  mode: 'date' | 'time';
  /** Tells it from the screen's other inputs of this mode. */
  id: string;
  /** The accessibility label. */
  name: string;
  /** The picker's initial value. */
  value: Date;
  /** Nothing has been chosen yet. */
  isEmpty?: boolean;
  minuteInterval?: 1 | 5 | 10 | 15 | 30;
  disabled?: boolean;
  /** No other date moves along with it, so it can be reported while it is still being typed. */
  isAlone?: boolean;
  /** Gets `value` with only its date or only its time replaced, depending on `mode`. */
  onPick: (date: Date) => void;
  /** Browser fields can be emptied. Without this, the form then can't be saved. */
  onClear?: () => void;
  children: ReactNode;
}

/** A tap on the children opens the native date or time dialog. */
export function DateInput({ mode, name, value, minuteInterval, disabled, onPick, children }: DateInputProps) {
  const [isOpen, setOpen] = useState(false);
  // The dialog keeps the handler that it was opened with, but the form may have changed meanwhile.
  const pick = useRef(onPick);
  useLayoutEffect(() => {
    pick.current = onPick;
  });
  return (
    <View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={name}
        disabled={disabled}
        hitSlop={12}
        onPress={() => setOpen(true)}
      >
        {children}
      </Pressable>
      {isOpen && (
        <DateTimePicker
          mode={mode}
          value={value}
          is24Hour
          minuteInterval={minuteInterval}
          onValueChange={(_, date) => {
            setOpen(false);
            pick.current(date);
          }}
          onDismiss={() => setOpen(false)}
        />
      )}
    </View>
  );
}
