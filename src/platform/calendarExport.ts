import dayjs from 'dayjs';
import { createEventInCalendarAsync, requestCalendarPermissionsAsync } from 'expo-calendar/legacy';
import { Platform } from 'react-native';
import type { CalendarEntry } from '@/utils/ics';

/** Opens the phone's own form for a new entry, filled in. Whether it is saved is between the user and the phone. */
export async function exportToCalendar({ uid: _uid, startsAt, endsAt, ...entry }: CalendarEntry): Promise<void> {
  try {
    if (Platform.OS === 'ios' && Number.parseInt(Platform.Version, 10) < 17) await requestCalendarPermissionsAsync();
    const isCounted = Platform.OS === 'android' && entry.allDay;
    await createEventInCalendarAsync({
      ...entry,
      startDate: isCounted ? dayInUTC(startsAt) : new Date(startsAt),
      endDate: isCounted ? dayInUTC(endsAt, 1) : new Date(endsAt),
    });
  } catch {} // no calendar app, or the permission was refused
}

/** Android stores all-day entries from midnight to midnight in UTC, whatever the time zone. */
const dayInUTC = (at: string, later = 0) => new Date(`${dayjs(at).add(later, 'day').format('YYYY-MM-DD')}T00:00:00Z`);
