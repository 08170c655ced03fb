const two = (n: number) => String(n).padStart(2, '0');

export const dayText = (date: Date, between = '-') =>
  [date.getFullYear(), two(date.getMonth() + 1), two(date.getDate())].join(between);
export const timeText = (date: Date) => `${two(date.getHours())}:${two(date.getMinutes())}`;

// 2026-01-01T00:00:00+09:00: the local time and its offset.
export function local(date: Date): string {
  const offset = -date.getTimezoneOffset();
  const hours = Math.floor(Math.abs(offset) / 60);
  return `${dayText(date)}T${timeText(date)}:${two(date.getSeconds())}${offset < 0 ? '-' : '+'}${two(hours)}:${two(Math.abs(offset) % 60)}`;
}

export const span = (from?: string, to?: string) =>
  from && to ? `${dayText(new Date(from), '/')} - ${dayText(new Date(to), '/')}` : '';

const units = [
  ['day', 86_400],
  ['hour', 3600],
  ['minute', 60],
] as const;
export function ago(at: string, language: string): string {
  const seconds = (Date.parse(at) - Date.now()) / 1000;
  const [unit, size] = units.find(([, each]) => Math.abs(seconds) >= each) ?? ['second', 1];
  return new Intl.RelativeTimeFormat(language, { numeric: 'auto' }).format(Math.round(seconds / size), unit);
}
