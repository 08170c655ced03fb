/*
 * Checks which language a device's tag selects, how counts and parameters fill a text, and that a
 * start reads one table only. The current table, `locale` and dayjs's locale are shared state that
 * loadTranslations replaces, so each test loads its language before it looks at a text.
 */
import dayjs from 'dayjs';
import { loadTranslations, locale, t, translateDynamic } from './t';

afterAll(() => loadTranslations('en'));

// Only the part before the first hyphen decides: "ja-US" is Japanese, and "zh-Hant-TW" falls back
// to English though `locale.tag` keeps it whole. 2026-01-05 is a Monday.
test.each([
  ['ja-JP', '再試行', '月曜日'],
  ['ja-US', '再試行', '月曜日'],
  ['es-MX', 'Reintentar', 'lunes'],
  ['en-GB', 'Retry', 'Monday'],
  ['fr-FR', 'Retry', 'Monday'],
  ['zh-Hant-TW', 'Retry', 'Monday'],
])('a phone set to %s reads "%s", and "%s" in its dates', async (tag, text, day) => {
  await loadTranslations(tag);
  expect(t('retry')).toBe(text);
  expect(dayjs('2026-01-05').format('dddd')).toBe(day);
  expect(locale.tag).toBe(tag);
});

/**
 * A name that looks like both kinds of placeholder must come out as it went in. If the result were
 * searched a second time, its `{{count}}` would be replaced with nothing.
 */
const userName = '{{count}} [[webSite]]';
test.each([
  ['en', 'mvpTitle', { count: 0 }, 'Most Valuable Players'],
  ['en', 'mvpTitle', { count: 1 }, 'Most Valuable Player'],
  ['en', 'matchmaking.filter.showResultButton', { count: 0 }, 'Show 0 Result'],
  ['en', 'matchmaking.filter.showResultButton', { count: 3 }, 'Show 3 Results'],
  ['ja', 'matchmaking.filter.showResultButton', { count: 0 }, '0件の募集を表示する'],
  ['es', 'teamProfile.tab.applied', { count: 2 }, 'Aplicaciones (2)'],
  // A count fills a text that has no forms.
  ['en', 'albumFile.commentsCount', { count: 1 }, 'Comments: 1'],
  ['en', 'learnMoreTips', {}, ''],
  // Japanese has no word of its own for this column.
  ['ja', 'baseballBattingStatsAB_R', {}, 'AB/R'],
  ['en', 'registrationNotes.items.1.text', {}, '"Invalid email address"'],
  ['en', 'approvedApplication', { userName }, `Approved application from ${userName}`],
  ['en', 'approvedApplication', {}, 'Approved application from '],
  ['en', 'notSaved.event', { title: '' }, 'The event was not saved.'],
  ['ja', 'notSaved.event', { title: ' ' }, 'イベントを保存できませんでした。'],
  ['en', 'nowhere', {}, 'otherwise'],
  ['en', 'constructor', {}, 'otherwise'],
])('%s %s %j', async (tag, key, params, text) => {
  await loadTranslations(tag);
  expect(translateDynamic(key, 'otherwise', params)).toBe(text);
});

test('a name is filled in wherever the text has it', async () => {
  await loadTranslations('en');
  expect(t('memberHasLeftYourTeamConfirmation', { userName: 'Ann' }).match(/Ann/g)).toHaveLength(3);
});

test('only the language that is shown is read', async () => {
  const read: string[] = [];
  // A mock's factory runs when its table is first imported, not here, so `read` records which
  // tables were really loaded.
  for (const language of ['en', 'ja', 'es'])
    jest.doMock(`./tables/${language}.json`, () => {
      read.push(language);
      return { retry: language };
    });
  // Without this, `require` would return the module that the tests above have already used, with
  // its table filled.
  jest.resetModules();
  const fresh: typeof import('./t') = require('./t');
  await fresh.loadTranslations('ja-JP');
  expect(fresh.t('retry')).toBe('ja');
  expect(read).toEqual(['ja']);
});
