import dayjs, { type ConfigType } from 'dayjs';
import relativeTime from 'dayjs/plugin/relativeTime';
import { appConstants } from '@/config/appConstants';
import { t } from '@/i18n/t';

// dayjs speaks the language that loadTranslations chose.
dayjs.extend(relativeTime);

const DAY = 'YYYY/MM/DD';

export const dayText = (date: ConfigType, between = '-') => dayjs(date).format(`YYYY${between}MM${between}DD`);
export const timeText = (date: ConfigType) => dayjs(date).format('HH:mm');
/** A moment as the server stores it, with the phone's own offset: 2026-01-01T00:00:00+09:00. */
export const local = (date: ConfigType) => dayjs(date).format();
export const currentDate = () => dayjs().format('YYYY-MM-DD HH:mm:ss');

/** "5 minutes ago"; from a week on the day. */
export const fromNow = (date: ConfigType) =>
  dayjs(date).isAfter(dayjs().subtract(7, 'day')) ? dayjs(date).fromNow() : dayjs(date).format(DAY);

/** By calendar days: 9:05, Yesterday, Tuesday, 2026/01/01. */
export function formatUpdatedDate(date: ConfigType): string {
  const days = dayjs().startOf('day').diff(dayjs(date).startOf('day'), 'day');
  if (days <= 0) return dayjs(date).format('H:mm');
  if (days === 1) return t('yesterday');
  return dayjs(date).format(days < 7 ? 'dddd' : DAY);
}

/** From when to when a season goes on: 2026/01/01 - 2026/12/31. */
export const formatSeasonDate = ({ startsAt, endsAt }: { startsAt?: string | null; endsAt?: string | null }) =>
  startsAt && endsAt ? `${dayjs(startsAt).format(DAY)} - ${dayjs(endsAt).format(DAY)}` : '';

/** A game clock; minutes go on past the hour: 75:30. */
export const formatTime = (seconds: number) =>
  [seconds / 60, seconds % 60].map((part) => String(Math.floor(part)).padStart(2, '0')).join(':');
export const formatVideoDuration = formatTime;

type Digits = string | number | null | undefined;
/** What was typed into a clock's two fields, in seconds. */
export const parseTime = (minutes: Digits, seconds: Digits) => whole(minutes) * 60 + whole(seconds);
const whole = (digits: Digits) => Number.parseInt(String(digits), 10) || 0;

/** The names of days of the week, by the numbers that the server has for them. */
export function weekdaysString(days: readonly number[], form: 'shortName' | 'mediumName'): string[] {
  const names = Object.entries(appConstants.Weekdays) as [keyof typeof appConstants.Weekdays, number][];
  return days.flatMap((day) =>
    names.filter(([, number]) => number === day).map(([name]) => t(`weekdays.${name}.${form}`)),
  );
}
