import dayjs, { type ConfigType } from 'dayjs';
import relativeTime from 'dayjs/plugin/relativeTime';
import { appConstants } from '@/config/appConstants';
import { t } from '@/i18n/t';

// `loadTranslations` sets the dayjs locale.
dayjs.extend(relativeTime);

const DAY = 'YYYY/MM/DD';

export const formatDay = (date: ConfigType, separator = '-') => dayjs(date).format(`YYYY${separator}MM${separator}DD`);
export const formatTimeOfDay = (date: ConfigType) => dayjs(date).format('HH:mm');
/** ISO 8601 with the device's UTC offset: 2026-01-01T00:00:00+09:00. */
export const toLocalISOString = (date: ConfigType) => dayjs(date).format();
export const currentDate = () => dayjs().format('YYYY-MM-DD HH:mm:ss');

/** "5 minutes ago", or the date once it is a week old. */
export const fromNow = (date: ConfigType) =>
  dayjs(date).isAfter(dayjs().subtract(7, 'day')) ? dayjs(date).fromNow() : dayjs(date).format(DAY);

/** By calendar days: 9:05, Yesterday, Tuesday, 2026/01/01. */
export function formatUpdatedDate(date: ConfigType): string {
  const days = dayjs().startOf('day').diff(dayjs(date).startOf('day'), 'day');
  if (days <= 0) return dayjs(date).format('H:mm');
  if (days === 1) return t('yesterday');
  return dayjs(date).format(days < 7 ? 'dddd' : DAY);
}

/** "2026/01/01 - 2026/12/31". */
export const formatSeasonDate = ({ startsAt, endsAt }: { startsAt?: string | null; endsAt?: string | null }) =>
  startsAt && endsAt ? `${dayjs(startsAt).format(DAY)} - ${dayjs(endsAt).format(DAY)}` : '';

/** A game clock; minutes go on past the hour: 75:30. */
export const formatTime = (seconds: number) =>
  [seconds / 60, seconds % 60].map((part) => String(Math.floor(part)).padStart(2, '0')).join(':');
export const formatVideoDuration = formatTime;

type Digits = string | number | null | undefined;
/** Converts typed minutes and seconds to seconds. */
export const parseTime = (minutes: Digits, seconds: Digits) => toInteger(minutes) * 60 + toInteger(seconds);
const toInteger = (digits: Digits) => Number.parseInt(String(digits), 10) || 0;

/** Translates the server's weekday numbers. */
export function weekdaysString(days: readonly number[], form: 'shortName' | 'mediumName'): string[] {
  const names = Object.entries(appConstants.Weekdays) as [keyof typeof appConstants.Weekdays, number][];
  return days.flatMap((day) =>
    names.filter(([, number]) => number === day).map(([name]) => t(`weekdays.${name}.${form}`)),
  );
}
