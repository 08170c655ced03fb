/*
 * Turns the entry into iCalendar text, packs that into a data URL and hands it to `saveFile`, so
 * no server is needed.
 */
import { type CalendarEntry, toICalendar } from '@/utils/ics';
import { saveFile } from './files.web';

/** Browsers download an .ics file instead. */
export const exportToCalendar = (entry: CalendarEntry): Promise<void> =>
  saveFile(
    `data:text/calendar;charset=utf-8,${encodeURIComponent(toICalendar(entry))}`,
    `${fileName(entry.title)}.ics`,
  );

/**
 * Each run of characters that file names can't hold becomes one space: "A/B" gives "A B", while
 * "???" leaves nothing and gives "event".
 */
const fileName = (title: string) => title.replace(/[\\/:*?"<>|]+/g, ' ').trim() || 'event';
