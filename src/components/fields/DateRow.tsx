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

interface DateLook {
  label: Words;
  /** With the time of day. */
  time?: boolean;
  /** Where the picker opens while there is no date. */
  start?: string;
  minuteInterval?: DateInputProps['minuteInterval'];
  disabled?: boolean;
}
interface DateFieldProps extends DateLook {
  value: string | null | undefined;
  onPick: (date: Date, part: 'date' | 'time') => void;
}

/** A day, or a day and a time, for what is not part of a form. */
export function DateField({ value, onPick, label, time, start, ...input }: DateFieldProps) {
  const s = useStyles();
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
        <Text style={[s.date, !value && s.faint]}>{value ? dayText(date) : t('pleaseSelect')}</Text>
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

interface DateRowProps<P extends string> extends DateLook {
  model: PathOf<P, string>;
  /** In place of writing the date. */
  onPick?: (date: Date) => void;
}

/** A day of the form, with `time` also the time of day. */
export function DateRow<P extends string>({ model, onPick, ...look }: DateRowProps<P>) {
  const [value, write] = useField<string | null | undefined>(model);
  return <DateField {...look} value={value} onPick={onPick ?? ((date) => write(local(date)))} />;
}

interface SpanRowsProps<A extends string, B extends string> {
  from: PathOf<A, string>;
  to: PathOf<B, string>;
  time?: boolean;
  minuteInterval?: DateInputProps['minuteInterval'];
}

/** From when to when: two dates of the form, of which the second never lies before the first. */
export function SpanRows<A extends string, B extends string>({ from, to, ...look }: SpanRowsProps<A, B>) {
  const [start, writeStart] = useField<string>(from);
  const [end, writeEnd] = useField<string>(to);
  const move = (side: 'from' | 'to') => (picked: Date, part: 'date' | 'time') => {
    const unit = part === 'date' && Platform.OS !== 'ios' ? 'day' : 'minute';
    const next = moveSpan(new Date(start), new Date(end), side, picked, unit, !look.time);
    writeStart(local(next.from));
    writeEnd(local(next.to));
  };
  return (
    <>
      <DateField {...look} label="from" value={start} onPick={move('from')} />
      <DateField {...look} label="to" value={end} onPick={move('to')} />
    </>
  );
}

const useStyles = styles((colors) => ({
  label: { flex: 1 },
  date: { fontSize: 16, lineHeight: 24, color: colors.secondaryText },
  faint: { color: colors.hintText },
}));
