// The days of a month as a calendar lays them out. A month is its number since the year 0, a day "2026-12-31".
import dayjs, { type ConfigType } from 'dayjs';
import { locale } from '@/i18n/t';
import { dayText } from '@/utils/dates';

export function monthOf(day: ConfigType) {
  const at = dayjs(day);
  return at.year() * 12 + at.month();
}
/** The first day of a month. */
export const dayOf = (month: number) => new Date(Math.floor(month / 12), month % 12, 1);

/** How many weeks it touches. They begin with Sunday. */
export function weekCount(month: number) {
  const first = dayOf(month);
  const length = new Date(first.getFullYear(), first.getMonth() + 1, 0).getDate();
  return Math.ceil((first.getDay() + length) / 7);
}

/** One of its weeks: seven days, the first and the last week with some of the neighbouring months. */
export function weekOf(month: number, index: number): string[] {
  const first = dayOf(month);
  const sunday = 1 - first.getDay() + index * 7;
  return Array.from({ length: 7 }, (_, i) => dayText(new Date(first.getFullYear(), first.getMonth(), sunday + i)));
}
/** Which of its month's weeks a day is in. */
export const weekIndex = (day: string) => Math.floor((dayOf(monthOf(day)).getDay() + dayjs(day).date() - 1) / 7);

const formats = new Map<string, Intl.DateTimeFormat>();
/** A day or month in words: "December 2026". */
function say(day: ConfigType, parts: Intl.DateTimeFormatOptions) {
  const key = locale.tag + JSON.stringify(parts);
  const format = formats.get(key) ?? new Intl.DateTimeFormat(locale.tag, parts);
  formats.set(key, format);
  return format.format(dayjs(day).toDate());
}

/** What a screen reader calls a day: "Thursday, December 31". */
export const spokenDay = (day: string) => say(day, { weekday: 'long', month: 'long', day: 'numeric' });
/** A month as the heading of a calendar. */
export const headingOf = (day: ConfigType, parts: Intl.DateTimeFormatOptions) => capital(say(day, parts));
/** The name that a calendar's column or month has there: "Sun", "Diciembre". */
export const nameOf = (day: ConfigType, form: 'MMMM' | 'ddd') => capital(dayjs(day).format(form).replace('.', ''));

/** Spanish writes the names small elsewhere. */
const capital = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);
