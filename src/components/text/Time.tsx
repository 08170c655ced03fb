/*
 * Formats a timestamp as a relative time or a localized date, and shows it in a small text that
 * `useTimeDependent` supplies.
 */
import dayjs from 'dayjs';
import localizedFormat from 'dayjs/plugin/localizedFormat';
import relativeTime from 'dayjs/plugin/relativeTime';
import { type StyleProp, Text, type TextStyle } from 'react-native';
import { styles } from '@/theme/theme';
import { useTimeDependent } from '@/utils/useTimeDependent';

dayjs.extend(localizedFormat);
// `fromNow` exists only after this call, so it must run before any formatting.
dayjs.extend(relativeTime);

const TEN_DAYS_IN_SECONDS = 864_000;

/** A relative time, or the date once it is ten days old. */
export function Time({ date, style }: { date?: string; style?: StyleProp<TextStyle> }) {
  const s = useStyles();
  const time = useTimeDependent(() => formatPostedTime(date));
  return <Text style={[s.time, style]}>{time}</Text>;
}

/**
 * Dates in the future also count as recent and stay relative. Without a date, dayjs takes the
 * current time.
 */
export function formatPostedTime(date?: string): string {
  const at = dayjs(date);
  return at.isAfter(dayjs().subtract(TEN_DAYS_IN_SECONDS, 'second')) ? at.fromNow() : at.format('L');
}

const useStyles = styles((colors) => ({ time: { fontSize: 12, color: colors.secondaryText } }));
