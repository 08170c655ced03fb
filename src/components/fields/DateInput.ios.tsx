/*
 * Opens the native picker in a bottom sheet and reports a date only once the button in it is
 * pressed. A tap on the children takes the current value as a draft, and the picker changes
 * nothing but that draft. Closing the sheet in another way drops it without a call to `onPick`.
 */
import DateTimePicker from '@react-native-community/datetimepicker';
import { useState } from 'react';
import { Pressable, View } from 'react-native';
import { useTheme } from '@/theme/theme';
import { Button } from '../buttons/Button';
import { BottomModal } from '../dialogs/BottomModal';
import type { DateInputProps } from './DateInput';

/** A tap on the children opens the native date or time picker in a sheet. */
export function DateInput({ mode, name, value, minuteInterval, disabled, onPick, children }: DateInputProps) {
  const colors = useTheme();
  // As the draft is taken at the tap, a new `value` from outside doesn't move an open picker.
  // `onClosed` has to clear it, since the sheet is rendered for as long as it is set.
  const [picked, setPicked] = useState<Date>(); // set while the sheet is open
  return (
    <View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={name}
        disabled={disabled}
        hitSlop={12}
        onPress={() => setPicked(value)}
      >
        {children}
      </Pressable>
      {picked && (
        <BottomModal name={name} onClosed={() => setPicked(undefined)}>
          {(close) => (
            <>
              <DateTimePicker
                mode={mode}
                value={picked}
                display={mode === 'date' ? 'inline' : 'spinner'}
                minuteInterval={minuteInterval}
                accentColor={colors.mainColor}
                themeVariant={colors.drawerTheme}
                onValueChange={(_, date) => setPicked(date)}
              />
              <Button text="ok" onPress={() => close(() => onPick(picked))} />
            </>
          )}
        </BottomModal>
      )}
    </View>
  );
}
