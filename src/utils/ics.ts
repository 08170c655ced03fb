import dayjs from 'dayjs';

/** An event to export to an external calendar. */
export interface CalendarEntry {
  /** The same on every export of an event, so that a calendar updates its entry instead of adding another. */
  uid: string;
  title: string;
  startsAt: string;
  endsAt: string;
  allDay: boolean;
  location: string;
  notes: string;
}

/** An iCalendar file with one event. */
export function toICalendar({ uid, title, startsAt, endsAt, allDay, location, notes }: CalendarEntry): string {
  const lines = [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//Kolvane//Events//EN',
    'BEGIN:VEVENT',
    `UID:${text(uid)}`,
    `DTSTAMP:${utcTimestamp(new Date())}`,
    // DTEND is exclusive, so an all-day event ends on the day after its last.
    ...(allDay
      ? [`DTSTART;VALUE=DATE:${day(startsAt)}`, `DTEND;VALUE=DATE:${day(dayjs(endsAt).add(1, 'day'))}`]
      : [`DTSTART:${utcTimestamp(startsAt)}`, `DTEND:${utcTimestamp(endsAt)}`]),
    `SUMMARY:${text(title)}`,
    ...(location ? [`LOCATION:${text(location)}`] : []),
    `DESCRIPTION:${text(notes)}`,
    'END:VEVENT',
    'END:VCALENDAR',
  ];
  return `${lines.map(foldLine).join('\r\n')}\r\n`;
}

const day = (at: dayjs.ConfigType) => dayjs(at).format('YYYYMMDD');
const utcTimestamp = (at: string | Date) => new Date(at).toISOString().replace(/[-:]|\.\d+/g, '');
const text = (value: string) => value.replace(/[\\;,]/g, '\\$&').replace(/\r?\n/g, '\\n');

/** iCalendar limits lines to 75 bytes. The rest continues on the next line, after a space. */
function foldLine(line: string): string {
  let [out, bytesLeft] = ['', 75];
  for (const letter of line) {
    const size = new TextEncoder().encode(letter).length;
    if (size > bytesLeft) [out, bytesLeft] = [`${out}\r\n `, 74];
    out += letter;
    bytesLeft -= size;
  }
  return out;
}
