/*
 * Shows dates, with or without a time of day, as labelled rows that open a DateInput. DateField
 * holds no value of its own: it turns the stored string into a Date for the pickers and hands each
 * pick to its caller. DateRow binds it to one form path. DateRangeRows binds two of them to a
 * start and an end, and passes each pick through moveDateRange, so that one pick can change both
 * paths. Values go back to the form through toLocalISOString.
 */
import dayjs from 'dayjs';
import { Platform, Text } from 'react-native';
import { LabelledControls, Row } from '@/components/rows/Row';
import { type DisplayText, resolveText } from '@/components/text/displayText';
import { t } from '@/i18n/t';
import { useField } from '@/store/kit/hooks';
import type { PathOf } from '@/store/kit/pathTypes';
import { styles } from '@/theme/theme';
import { formatDay, formatTimeOfDay, toLocalISOString } from '@/utils/dates';
import { endOnDay, moveDateRange } from '@/utils/moveDateRange';
import { DateInput, type DateInputProps } from './DateInput';

interface DateOptions {
  label: DisplayText;
  /** Adds a time picker. */
  time?: boolean;
  /** The picker's initial date while there is no value. */
  start?: string;
  minuteInterval?: DateInputProps['minuteInterval'];
  disabled?: boolean;
}
interface DateFieldProps extends DateOptions {
  /**
   * Null, undefined and an empty string all count as no date, and the time picker is left out
   * until there is one.
   */
  value: string | null | undefined;
  /**
   * The Date holds both day and time of day, and `part` tells which of the two pickers it came
   * from.
   */
  onPick: (date: Date, part: 'date' | 'time') => void;
  /**
   * Goes to the date picker only: a time is never cleared by itself.
   */
  onClear?: () => void;
  /**
   * Set where no second date depends on this one. The web input may then report a complete date
   * after a pause, while it is still being typed.
   */
  isAlone?: boolean;
}

/** A controlled date or date-time picker. */
export function DateField({ value, onPick, onClear, label, time, start, ...input }: DateFieldProps) {
  const s = useStyles();
  // The label is also the id of both inputs. On the web the mode is put before it, which keeps a
  // half-typed date apart from a half-typed time.
  const name = resolveText(label);
  // Without a value this is only where the picker starts. The row still shows the "please select"
  // text, because that goes by `value`.
  const date = new Date(value || start || Date.now());
  return (
    <Row>
      <LabelledControls text={name}>
        <DateInput
          {...input}
          mode="date"
          id={name}
          name={`${name}: ${value ? formatDay(date) : t('pleaseSelect')}`}
          value={date}
          isEmpty={!value}
          onPick={(picked) => onPick(picked, 'date')}
          onClear={onClear}
        >
          <Text style={[s.date, !value && s.placeholder]}>{value ? formatDay(date) : t('pleaseSelect')}</Text>
        </DateInput>
        {time && value ? (
          <DateInput
            {...input}
            mode="time"
            id={name}
            name={`${name}, ${t('label.time')}: ${formatTimeOfDay(date)}`}
            value={date}
            onPick={(picked) => onPick(picked, 'time')}
          >
            <Text style={s.date}>{formatTimeOfDay(date)}</Text>
          </DateInput>
        ) : null}
      </LabelledControls>
    </Row>
  );
}

interface DateRowProps<P extends string> extends DateOptions {
  model: PathOf<P, string>;
  /** Once picked, the date can only be changed. */
  isKept?: boolean;
}

/**
 * A picker for an optional date or date and time, bound to a form path. A date without a time is stored as the start of
 * its day.
 */
export function DateRow<P extends string>({ model, isKept, ...options }: DateRowProps<P>) {
  const [value, write] = useField<string | null | undefined>(model);
  // Without `time` the hours are cut off: 15:30 on May 1 is written as 00:00 on May 1, local time.
  const pick = (date: Date) => write(toLocalISOString(options.time ? date : dayjs(date).startOf('day')));
  return (
    <DateField isAlone {...options} value={value} onPick={pick} onClear={isKept ? undefined : () => write(null)} />
  );
}

interface DateRangeRowsProps<A extends string, B extends string> {
  from: PathOf<A, string>;
  to: PathOf<B, string>;
  time?: boolean;
  minuteInterval?: DateInputProps['minuteInterval'];
}

/** Start and end pickers, bound to two form paths. The end never precedes the start. */
export function DateRangeRows<A extends string, B extends string>({ from, to, ...options }: DateRangeRowsProps<A, B>) {
  const [start, writeStart] = useField<string>(from);
  const [end, writeEnd] = useField<string>(to);
  const move = (side: 'from' | 'to') => (picked: Date, part: 'date' | 'time') => {
    // A picked time counts to the minute. A picked date counts as a whole day, except on iOS,
    // where it goes to the minute too.
    const unit = part === 'date' && Platform.OS !== 'ios' ? 'day' : 'minute';
    // Only a picked end date is fitted to the start by endOnDay. A start, or a time on either
    // side, is used as it was picked.
    const moment = side === 'to' && part === 'date' ? endOnDay(picked, new Date(start)) : picked;
    // Returns both ends, since moving one may take the other along: in a range from 10:00 to
    // 12:00, a start turned to 13:00 gives an end of 15:00.
    const next = moveDateRange(new Date(start), new Date(end), side, moment, unit, !options.time);
    writeStart(toLocalISOString(next.from));
    writeEnd(toLocalISOString(next.to));
  };
  return (
    <>
      <DateField {...options} label="from" value={start} onPick={move('from')} />
      <DateField {...options} label="to" value={end} onPick={move('to')} />
    </>
  );
}

const useStyles = styles((colors) => ({
  date: { fontSize: 16, lineHeight: 24, color: colors.secondaryText },
  placeholder: { color: colors.hintText },
}));
