import DateTimePicker from '@react-native-community/datetimepicker';
import { type ReactNode, useState } from 'react';
import { Platform, Pressable, View } from 'react-native';

export interface DateInputProps {
  mode: 'date' | 'time';
  name: string;
  value: Date;
  onPick: (date: Date) => void;
  children: ReactNode;
}

// Shows its children; a tap opens the phone's own picker, which keeps the other half of the value.
export function DateInput({ mode, name, value, onPick, children }: DateInputProps) {
  const [open, setOpen] = useState(false);
  const picker = (
    <DateTimePicker
      mode={mode}
      value={value}
      display={Platform.OS === 'ios' ? 'compact' : 'default'}
      accessibilityLabel={name}
      onValueChange={(_, date) => {
        setOpen(false);
        onPick(date);
      }}
      onDismiss={() => setOpen(false)}
    />
  );
  if (Platform.OS === 'ios') return picker; // the compact picker is itself the shown value
  return (
    <View>
      <Pressable accessibilityRole="button" accessibilityLabel={name} hitSlop={12} onPress={() => setOpen(true)}>
        {children}
      </Pressable>
      {open && picker}
    </View>
  );
}
