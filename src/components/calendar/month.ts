// Calendar arithmetic. A month is a number (year * 12 + month index); a day is a string like "2026-12-31".
import dayjs, { type ConfigType } from 'dayjs';
import { locale } from '@/i18n/t';
import { formatDay } from '@/utils/dates';
import { capitalizeFirstLetter } from '@/utils/text';

export function monthOf(day: ConfigType) {
  const at = dayjs(day);
  return at.year() * 12 + at.month();
}
/** The first day of a month. */
export const firstDayOfMonth = (month: number) => new Date(Math.floor(month / 12), month % 12, 1);

/** The number of calendar rows in a month. Weeks start on Sunday. */
export function weekCount(month: number) {
  const first = firstDayOfMonth(month);
  const length = new Date(first.getFullYear(), first.getMonth() + 1, 0).getDate();
  return Math.ceil((first.getDay() + length) / 7);
}

/** The seven days of a month's nth week, including days of the neighbouring months. */
export function daysOfWeek(month: number, index: number): string[] {
  const first = firstDayOfMonth(month);
  const sunday = 1 - first.getDay() + index * 7;
  return Array.from({ length: 7 }, (_, i) => formatDay(new Date(first.getFullYear(), first.getMonth(), sunday + i)));
}
/** The index of the day's week within its month. */
export const weekIndex = (day: string) =>
  Math.floor((firstDayOfMonth(monthOf(day)).getDay() + dayjs(day).date() - 1) / 7);

const formats = new Map<string, Intl.DateTimeFormat>();
function formatDate(day: ConfigType, parts: Intl.DateTimeFormatOptions) {
  const key = locale.tag + JSON.stringify(parts);
  const format = formats.get(key) ?? new Intl.DateTimeFormat(locale.tag, parts);
  formats.set(key, format);
  return format.format(dayjs(day).toDate());
}

/** A day's accessibility label: "Thursday, December 31". */
export const dayAccessibilityLabel = (day: string) =>
  formatDate(day, { weekday: 'long', month: 'long', day: 'numeric' });
/** "December 2026". Spanish names of months and weekdays are lower case by default. */
export const formatHeading = (day: ConfigType, parts: Intl.DateTimeFormatOptions) =>
  capitalizeFirstLetter(formatDate(day, parts));
/** A capitalized weekday or month name: "Sun", "Diciembre". */
export const formatCalendarName = (day: ConfigType, form: 'MMMM' | 'ddd') =>
  capitalizeFirstLetter(dayjs(day).format(form).replace('.', ''));
