import { locale, t } from '@/i18n/t';

const DAY = 24;
const WEEK = 7 * DAY;
const isJapanese = () => locale.language === 'ja';
const plural = (unit: string, count: number) => (count > 1 && !isJapanese() ? `${unit}s` : unit);

/** The unit names, pluralized for `count`. */
export const getReminderUnits = (count: number) => ({
  hour: plural(t('reminderHour'), count),
  day: plural(t('reminderDay'), count),
  week: plural(t('reminderWeek'), count),
});

/**
 * Rounds down to the largest unit: 36 hours give "1 " and "day ". The spaces are included so that the parts can be
 * joined.
 */
export function getReminderIntervalAndUnit(hours: number): { interval: string; unit: string } {
  const [unit, size] =
    hours >= WEEK ? (['week', WEEK] as const) : hours >= DAY ? (['day', DAY] as const) : (['hour', 1] as const);
  const count = Math.floor(hours / size);
  const gap = isJapanese() ? '' : ' ';
  return { interval: `${count}${gap}`, unit: `${getReminderUnits(count)[unit]}${gap}` };
}

/** "2 hours before". */
export function reminderText(hours: number): string {
  const { interval, unit } = getReminderIntervalAndUnit(hours);
  return `${interval}${unit}${t('reminderBefore')}`;
}
