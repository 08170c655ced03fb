/*
 * These tests compare the helpers for dates, files, e-mail addresses and texts with fixed expected
 * results. The date tests run against a faked Wednesday noon, so that phrases such as "Yesterday"
 * stay true whenever they run. The language of the texts is shared state, which one test switches
 * and puts back. Tables hold the cases that sit at a limit, such as a week's age or a file name's
 * greatest length.
 */
import { loadTranslations } from '@/i18n/t';
import { formatSeasonDate, formatTime, formatUpdatedDate, fromNow, parseTime, weekdaysString } from './dates';
import { downloadFileName, getFileName, getFileType, replaceFilename } from './files';
import { hashEmail } from './hashEmail';
import {
  getInitial,
  isEmailAddress,
  isJapaneseCharacter,
  isJPLocale,
  matchEmailRegex,
  shortNames,
  textWidth,
} from './text';

describe('dates', () => {
  beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 4, 20, 12, 0) })); // a Wednesday
  afterEach(() => jest.useRealTimers());
  // The Date constructor carries over parts that are out of range: ago(-2) lies two days ahead,
  // and ago(1, -11) is 23:00 on the 19th, 13 hours before the faked noon.
  const ago = (days: number, hours = 0, minutes = 0) => new Date(2026, 4, 20 - days, 12 - hours, -minutes);

  // Updates go by calendar day and comments by elapsed time: ago(6, 12) is Thursday at 0:00, while
  // ago(6, 23) is 13:00 on the 13th and already a date, though both round to 7 days.
  test.each([
    [ago(0, 2, 55), '9:05', '3 hours ago'],
    [ago(-2), '12:00', 'in 2 days'],
    [ago(1, -11), 'Yesterday', '13 hours ago'],
    [ago(6, 12), 'Thursday', '7 days ago'],
    [ago(6, 23), '2026/05/13', '7 days ago'],
    [ago(7, 0, 1), '2026/05/13', '2026/05/13'],
  ])('%s is "%s" among updates and "%s" among comments', (date, updated, comment) => {
    expect(formatUpdatedDate(date)).toBe(updated);
    expect(fromNow(date)).toBe(comment);
  });

  test('speak the language of the texts', async () => {
    await loadTranslations('ja-JP');
    expect(formatUpdatedDate(ago(3))).toBe('日曜日');
    expect(fromNow(ago(0, 1))).toBe('1時間前');
    // The loaded language outlasts this test, and the next one expects English names.
    await loadTranslations('en');
  });

  test('days of the week go by their numbers, Monday first', () => {
    expect(weekdaysString([2, 0, 6], 'mediumName')).toEqual(['Wed', 'Mon', 'Sun']);
  });

  test('clocks count minutes past the hour, and read what was typed', () => {
    // 4530 seconds are 75 * 60 + 30, so minutes run past 59, and the fraction of 61.9 is dropped.
    expect([0, 59, 4530, 61.9].map(formatTime)).toEqual(['00:00', '00:59', '75:30', '01:01']);
    expect([parseTime('75', '30'), parseTime('', undefined), parseTime('08', 9)]).toEqual([4530, 0, 489]);
  });

  test('a season shows both its days or none', () => {
    expect(formatSeasonDate({ startsAt: '2026-01-01T00:00:00', endsAt: '2026-12-31T23:59:59' })).toBe(
      '2026/01/01 - 2026/12/31',
    );
    expect(formatSeasonDate({ startsAt: '2026-01-01T00:00:00', endsAt: null })).toBe('');
  });
});

test('one person has one hash, however the address is written', async () => {
  // A fixed hash also catches a change of the hashing itself, which comparing two spellings with
  // each other would miss.
  const ann = '71d4f55f72fa128dfb468a1a3901507c804b74316488744d769d7f4b16696476';
  expect(await hashEmail('ann@example.com')).toBe(ann);
  expect(await hashEmail(' Ann+club@Example.com ')).toBe(ann);
  expect(await hashEmail('+ann@example.com')).not.toBe(ann);
});

test('texts', () => {
  expect([getInitial('Ann'), getInitial('🦊 Foxes'), getInitial(null)]).toEqual(['A', '🦊', '']);
  // The comparison is case-sensitive, so "ja-JP" fails while "ja-jp" passes.
  expect(['ja', 'ja-jp', 'en-jp', 'ja-JP', 'en-us'].map(isJPLocale)).toEqual([true, true, true, false, false]);
  expect(['ann@example.com', 'ann@example.c', 'ann', '', undefined].map(matchEmailRegex)).toEqual([
    true,
    false,
    false,
    false,
    false,
  ]);
  // The looser matchEmailRegex would accept all four of these; here a space, comma, colon or angle
  // bracket rules them out.
  const several = ['a@example.com, b@example.com', 'a@example.com b@example.com', 'Ann <ann@example.com>'];
  expect([...several, 'mailto:ann@example.com'].filter(isEmailAddress)).toEqual([]);
  expect(isEmailAddress('ann.o’hara+team@mail.example.com')).toBe(true);
  expect(['Team', 'チーム', 'No.1★'].map(isJapaneseCharacter)).toEqual([false, true, true]);
});

test.each([
  ['IMG_0001.JPG', 'IMG_0001.JPG', 'image/jpeg'],
  ['my photo.jpg', 'file.jpg', 'image/jpeg'],
  ['archive.tar.gz', 'file.gz', 'application/octet-stream'],
  ['image', 'file.image', 'application/octet-stream'],
  ['', 'picked.pdf', 'application/pdf'],
])('a file picked as "%s" goes up as %s, %s', (fileName, name, type) => {
  const uri = 'file:///tmp/picked.pdf';
  expect(getFileName({ fileName, uri })).toBe(name);
  // An empty name falls through to the URI, as the last row needs to get application/pdf.
  expect(getFileType(fileName || uri)).toBe(type);
});

test('a renamed picture keeps all from the first dot on', () => {
  expect(replaceFilename({ filename: 'abc.def.jpg' }, 'photo')).toBe('photo.def.jpg');
  // Only the file's own name is searched for a dot, not the folder "a.b".
  expect(replaceFilename({ path: '/tmp/a.b/abc' }, 'logo')).toBe('logo');
});

test('a received file stays in its folder, whatever its sender called it', () => {
  const stamp = '_\\d{14}';
  expect(downloadFileName('report.final.pdf')).toMatch(new RegExp(`^report\\.final${stamp}\\.pdf$`));
  expect(downloadFileName('../../data/app.db')).toMatch(new RegExp(`^_\\.\\._data_app${stamp}\\.db$`));
  expect(downloadFileName('LICENSE')).toMatch(new RegExp(`^LICENSE${stamp}$`));
  // 84 characters of 3 bytes each and ".pdf" make 256 bytes, one too many even before the stamp.
  expect(downloadFileName(`${'試'.repeat(84)}.pdf`)).toMatch(new RegExp(`^試{50}${stamp}\\.pdf$`)); // 255 bytes are the most
});

test.each([
  ['Message to followers', 9.9],
  ['Nombre o número de jugador', 13.5],
  ['選手名または背番号', 9],
  ['WILLIAM MAMMON', 9.2],
  ['maximilian.okonkwo@example.com', 16.5],
  ['2026/12/29 18:30', 8.2],
])('"%s" is about %d times as wide as its letters are high, as in the fonts of phones', (text, measured) => {
  // One decimal place means a ratio within 0.05 of 1: the date row gives 12 * 0.56 + 4 * 0.3 =
  // 7.92, and 7.92 / 8.2 is about 0.97.
  expect(textWidth(text) / measured).toBeCloseTo(1, 1);
});

test('short names that would be the same are the rest of the name', () => {
  const names = ['Maximilian Okonkwo', 'Ann Baker', 'Maximilian Weber', 'Maximilian', 'Ann Baker'];
  // Identical names don't count as rivals, so both stay "Ann"; the lone "Maximilian" has no word
  // of its own and falls back to its first.
  expect(shortNames(names)).toEqual(['Okonkwo', 'Ann', 'Weber', 'Maximilian', 'Ann']);
  expect(shortNames(['Juan García López', 'Juan García Pérez', 'Juan Ruiz'])).toEqual(['López', 'Pérez', 'Ruiz']);
  expect(shortNames(['佐々木　健', '佐々木　翔', '森　亮'])).toEqual(['健', '翔', '森']); // with Japanese spaces
});
