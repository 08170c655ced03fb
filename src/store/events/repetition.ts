import dayjs from 'dayjs';
import { t } from '@/i18n/t';
import { weekdaysString } from '@/utils/dates';
import type { RootState } from '../kit/types';

export const RepetitionType = { Day: 'repetitionDay', Week: 'repetitionWeek' } as const;
export type RepetitionType = (typeof RepetitionType)[keyof typeof RepetitionType];

export interface RepetitionSettings {
  isRepetition: boolean;
  repetitionType: RepetitionType;
  /** Monday is 0, in the order in which they were chosen. */
  weekdays: number[];
  /** The number of days or weeks between repetitions. */
  period: number;
}

/** How the event in the form repeats. */
export function repetitionOf({ event, eventRepetitionSettings: { data } }: RootState): RepetitionSettings {
  return { ...data, weekdays: withOwnDay(data.weekdays, event.formData.startsAt) };
}
/** The first weekday is the event's own. Its date may have changed since the others were chosen. */
export function withOwnDay([chosen, ...others]: readonly number[], startsAt: string): number[] {
  if (chosen === undefined) return [];
  const own = weekdayOf(startsAt);
  return [own, ...others.filter((day) => day !== own)];
}
/** Monday is 0. */
export const weekdayOf = (date: string) => (dayjs(date).day() + 6) % 7;

/** Says how the event in the form repeats. */
export function repetitionText(s: RootState): string {
  const { isRepetition, repetitionType, weekdays, period } = repetitionOf(s);
  return eventRepetitionSettingValue(isRepetition, repetitionType, weekdays, period);
}
/** "Every 2 weeks on Mon, Fri". A single day of the week isn't named: the event's own date shows it. */
export function eventRepetitionSettingValue(
  isRepetition: boolean,
  repetitionType: RepetitionType,
  weekdays: readonly number[],
  period: number,
): string {
  if (!isRepetition) return t('eventForm.repetitionSettings.notRepeat');
  if (repetitionType === RepetitionType.Day)
    return period === 1
      ? t('eventRepetitionSettings.daily')
      : t('eventRepetitionSettings.custom.countDaily', { count: period });
  const days = weekdaysString([...weekdays].sort(), 'mediumName').join(t('comma'));
  if (period === 1)
    return weekdays.length > 1
      ? t('eventRepetitionSettings.custom.dayOfWeekly', { days })
      : t('eventRepetitionSettings.weekly');
  return weekdays.length > 1
    ? t('eventRepetitionSettings.custom.dayOfCountWeekly', { days, count: period })
    : t('eventRepetitionSettings.custom.countWeekly', { count: period });
}

/** The fields for the server, whose weeks begin on Sunday. */
export const repetitionFields = ({ isRepetition, repetitionType, period, weekdays }: RepetitionSettings) =>
  isRepetition
    ? {
        repetition: true as const,
        repetitionType,
        period,
        weekDays: JSON.stringify(weekdays.map((day) => (day + 1) % 7)),
      }
    : {};
