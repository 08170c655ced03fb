import { type CalendarEntry, icsOf } from '@/utils/ics';
import { keepFile } from './files.web';

/** Browsers download an .ics file instead. */
export const exportToCalendar = (entry: CalendarEntry): Promise<void> =>
  keepFile(`data:text/calendar;charset=utf-8,${encodeURIComponent(icsOf(entry))}`, `${fileName(entry.title)}.ics`);

const fileName = (title: string) => title.replace(/[\\/:*?"<>|]+/g, ' ').trim() || 'event';
