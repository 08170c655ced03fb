/*
 * Lays a transparent native input over the children, so a tap on them opens the browser's picker.
 * The picked text is joined with the other half of `value` before it goes to `onPick`.
 */
import { View } from 'react-native';
import { dayText, timeText } from '@/utils/dates';
import type { DateInputProps } from './DateInput';

// The browser's own picker, laid unseen over the shown value.
export function DateInput({ mode, name, value, onPick, children }: DateInputProps) {
  const pick = (text: string) => {
    const date = new Date(mode === 'date' ? `${text}T${timeText(value)}` : `${dayText(value)}T${text}`);
    // Clearing a date field yields an empty text, so '' with 14:30 gives 'T14:30', an invalid date
    // whose number is NaN; the old value then stays.
    if (+date) onPick(date);
  };
  return (
    <View style={{ minHeight: 44, minWidth: 44, justifyContent: 'center' }}>
      {children}
      <input
        type={mode}
        aria-label={name}
        value={mode === 'date' ? dayText(value) : timeText(value)}
        onChange={(e) => pick(e.target.value)}
        onClick={(e) => e.currentTarget.showPicker?.()}
        style={{
          position: 'absolute',
          inset: 0,
          width: '100%',
          height: '100%',
          opacity: 0,
          cursor: 'pointer',
          border: 0,
          padding: 0,
        }}
      />
    </View>
  );
}
