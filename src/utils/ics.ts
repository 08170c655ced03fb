import dayjs from 'dayjs';

/** What a calendar outside the app is to take over. */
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

/** A calendar file with one entry. */
export function icsOf({ uid, title, startsAt, endsAt, allDay, location, notes }: CalendarEntry): string {
  const lines = [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//Kolvane//Events//EN',
    'BEGIN:VEVENT',
    `UID:${text(uid)}`,
    `DTSTAMP:${moment(new Date())}`,
    // The end is where the entry no longer is: of whole days the day after the last.
    ...(allDay
      ? [`DTSTART;VALUE=DATE:${day(startsAt)}`, `DTEND;VALUE=DATE:${day(dayjs(endsAt).add(1, 'day'))}`]
      : [`DTSTART:${moment(startsAt)}`, `DTEND:${moment(endsAt)}`]),
    `SUMMARY:${text(title)}`,
    ...(location ? [`LOCATION:${text(location)}`] : []),
    `DESCRIPTION:${text(notes)}`,
    'END:VEVENT',
    'END:VCALENDAR',
  ];
  return `${lines.map(folded).join('\r\n')}\r\n`;
}

const day = (at: dayjs.ConfigType) => dayjs(at).format('YYYYMMDD');
const moment = (at: string | Date) => new Date(at).toISOString().replace(/[-:]|\.\d+/g, '');
const text = (words: string) => words.replace(/[\\;,]/g, '\\$&').replace(/\r?\n/g, '\\n');

/** No line may be longer than 75 bytes; what is over goes on in the next, behind a space. */
function folded(line: string): string {
  let [out, room] = ['', 75];
  for (const letter of line) {
    const size = new TextEncoder().encode(letter).length;
    if (size > room) [out, room] = [`${out}\r\n `, 74];
    out += letter;
    room -= size;
  }
  return out;
}
