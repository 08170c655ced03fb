/*
 * Lets a user pick a date, with or without a time, or a start and an end that depend on each
 * other. All rows draw the same controlled field, which keeps no value of its own. The single row
 * writes the picked date to its form path, while the pair passes each pick through `moveSpan` and
 * writes both ends.
 */
import { Platform, Text, View } from 'react-native';
import { t } from '@/i18n/t';
import type { PathOf } from '@/store/kit/paths';
import { useField } from '@/store/kit/use';
import { styles } from '@/theme/theme';
import { dayText, local, timeText } from '@/utils/dates';
import { moveSpan } from '@/utils/moveSpan';
import { Label, Row } from '../Row';
import { say, type Words } from '../words';
import { DateInput, type DateInputProps } from './DateInput';

interface DateOptions {
  label: Words;
  /** Adds a time picker. */
  time?: boolean;
  /** The picker's initial date while there is no value. */
  start?: string;
  minuteInterval?: DateInputProps['minuteInterval'];
  disabled?: boolean;
}
interface DateFieldProps extends DateOptions {
  value: string | null | undefined;
  /**
   * `part` tells which of the two pickers was used.
   */
  onPick: (date: Date, part: 'date' | 'time') => void;
}

/** A controlled date or date-time picker. */
export function DateField({ value, onPick, label, time, start, ...input }: DateFieldProps) {
  const s = useStyles();
  // Anything empty falls through to `start` and then to now. The texts test `value` instead, so
  // this fallback is never shown as if it had been picked. The time picker also waits for a value.
  const date = new Date(value || start || Date.now());
  return (
    <Row>
      <View style={s.label}>
        <Label text={say(label)} />
      </View>
      <DateInput
        {...input}
        mode="date"
        name={`${say(label)}: ${value ? dayText(date) : t('pleaseSelect')}`}
        value={date}
        isEmpty={!value}
        onPick={(picked) => onPick(picked, 'date')}
      >
        <Text style={[s.date, !value && s.placeholder]}>{value ? dayText(date) : t('pleaseSelect')}</Text>
      </DateInput>
      {time && value ? (
        <DateInput
          {...input}
          mode="time"
          name={`${say(label)}, ${t('label.time')}: ${timeText(date)}`}
          value={date}
          onPick={(picked) => onPick(picked, 'time')}
        >
          <Text style={s.date}>{timeText(date)}</Text>
        </DateInput>
      ) : null}
    </Row>
  );
}

interface DateRowProps<P extends string> extends DateOptions {
  model: PathOf<P, string>;
  /** Called instead of writing the date to the form. */
  onPick?: (date: Date) => void;
}

/** A date or date-time picker, bound to a form path. */
export function DateRow<P extends string>({ model, onPick, ...options }: DateRowProps<P>) {
  const [value, write] = useField<string | null | undefined>(model);
  return <DateField {...options} value={value} onPick={onPick ?? ((date) => write(local(date)))} />;
}

interface SpanRowsProps<A extends string, B extends string> {
  from: PathOf<A, string>;
  to: PathOf<B, string>;
  time?: boolean;
  minuteInterval?: DateInputProps['minuteInterval'];
}

/** Start and end pickers, bound to two form paths. The end never precedes the start. */
export function SpanRows<A extends string, B extends string>({ from, to, ...options }: SpanRowsProps<A, B>) {
  const [start, writeStart] = useField<string>(from);
  const [end, writeEnd] = useField<string>(to);
  // Takes the side first, so that each field gets a handler of its own. Both ends are read from
  // this render's values, before either is written.
  const move = (side: 'from' | 'to') => (picked: Date, part: 'date' | 'time') => {
    // A date picked outside iOS counts by the day. Picked times, and all picks on iOS, count by
    // the minute.
    const unit = part === 'date' && Platform.OS !== 'ios' ? 'day' : 'minute';
    const next = moveSpan(new Date(start), new Date(end), side, picked, unit, !options.time);
    // Both ends are written on each pick, as moving one may have moved the other.
    writeStart(local(next.from));
    writeEnd(local(next.to));
  };
  return (
    <>
      <DateField {...options} label="from" value={start} onPick={move('from')} />
      <DateField {...options} label="to" value={end} onPick={move('to')} />
    </>
  );
}

const useStyles = styles((colors) => ({
  label: { flex: 1 },
  date: { fontSize: 16, lineHeight: 24, color: colors.secondaryText },
  placeholder: { color: colors.hintText },
}));
