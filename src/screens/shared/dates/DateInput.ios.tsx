/*
 * Keeps the turned date apart from the form's value until "ok" hands it to `onPick`. The turned
 * date is held through `useInput` as an ISO string, and it decides both whether the sheet starts
 * open and what the picker shows. Closing the sheet in another way drops it, so the form keeps its
 * value.
 */
import DateTimePicker from '@react-native-community/datetimepicker';
import { useState } from 'react';
import { Pressable, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { BottomModal } from '@/components/dialogs/BottomModal';
import { useIsFocused } from '@/navigation/focus';
import { useInput } from '@/navigation/useInput';
import { useTheme } from '@/theme/theme';
import type { DateInputProps } from './DateInput';

/**
 * A tap on the children opens the native date or time picker in a sheet. What was turned there outlasts an interruption,
 * and the sheet opens again with it.
 */
export function DateInput({ mode, id, name, value, minuteInterval, disabled, onPick, children }: DateInputProps) {
  const colors = useTheme();
  const isInView = useIsFocused();
  // With the mode in the key, a date and a time input may share an `id`.
  const [turned, setTurned] = useInput<string | undefined>(`${mode}: ${id}`, undefined);
  const [isOpen, setOpen] = useState(!!turned);
  // If nothing was turned, "ok" picks `value` as it is.
  const shown = turned ? new Date(turned) : value;
  const clear = () => {
    setOpen(false);
    setTurned(undefined);
  };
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
      {isOpen && isInView && (
        <BottomModal name={name} keepsInput onClosed={clear}>
          {(close) => (
            <>
              <DateTimePicker
                mode={mode}
                value={shown}
                display={mode === 'date' ? 'inline' : 'spinner'}
                minuteInterval={minuteInterval}
                accentColor={colors.mainColor}
                themeVariant={colors.drawerTheme}
                onValueChange={(_, date) => setTurned(date.toISOString())}
              />
              <Button
                text="ok"
                onPress={() => {
                  onPick(shown);
                  // Cleared before the sheet closes, as a date left here would open it again on
                  // the next mount.
                  setTurned(undefined);
                  close();
                }}
              />
            </>
          )}
        </BottomModal>
      )}
    </View>
  );
}
