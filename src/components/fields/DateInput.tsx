import DateTimePicker from '@react-native-community/datetimepicker';
import { type ReactNode, useState } from 'react';
import { Pressable, View } from 'react-native';

export interface DateInputProps {
  mode: 'date' | 'time';
  /** What a screen reader calls it. */
  name: string;
  /** Where the picker opens. */
  value: Date;
  /** Nothing has been chosen yet. */
  isEmpty?: boolean;
  minuteInterval?: 1 | 5 | 10 | 15 | 30;
  disabled?: boolean;
  /** The picked day or time, with the other half of the value as it was. */
  onPick: (date: Date) => void;
  children: ReactNode;
}

/** Shows its children; a tap opens the phone's own dialog. */
export function DateInput({ mode, name, value, minuteInterval, disabled, onPick, children }: DateInputProps) {
  const [isOpen, setOpen] = useState(false);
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
            onPick(date);
          }}
          onDismiss={() => setOpen(false)}
        />
      )}
    </View>
  );
}
