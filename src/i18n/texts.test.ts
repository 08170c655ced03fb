/*
 * Checks the rows of texts.json, each a key with its text per language, for gaps, repeated keys
 * and placeholders that nothing would fill. Each test gathers the offenders in a list and compares
 * it with the accepted exceptions, so a failure names the rows and languages concerned.
 */
import { readFileSync } from 'node:fs';
import { appConfig } from '@/config/appConfig';

type Row = { key: string } & Record<'en' | 'ja' | 'es', string | null>;
const rows: Row[] = JSON.parse(readFileSync(`${__dirname}/texts.json`, 'utf8'));
const languages = ['en', 'ja', 'es'] as const;
/**
 * Returns what the pattern's first group captures, for each match. The pattern needs the `g` flag,
 * or matchAll throws. A null text has no names.
 */
const names = (text: string | null, pattern: RegExp) => [...(text ?? '').matchAll(pattern)].map((match) => match[1]!);

test('a text stands in every language, but for what a language has no use for', () => {
  const missing = rows.flatMap((row) =>
    languages.filter((language) => typeof row[language] !== 'string').map((language) => `${language} ${row.key}`),
  );
  // The order counts: by row, then en, ja, es. Filling one of these gaps fails the test too, until
  // its entry is removed here.
  expect(missing).toEqual([
    // The columns of pitchers' stats that Japanese writes downwards.
    'en baseballPitchingStatsTBJp',
    'es baseballPitchingStatsTBJp',
    'en baseballPitchingStatsBKJp',
    'es baseballPitchingStatsBKJp',
    // The columns that only the other languages have.
    'ja baseballBattingStatsH_R',
    'ja baseballBattingStatsAB_R',
  ]);
});

test('a key stands once', () => {
  const keys = rows.map((row) => row.key);
  expect(keys.filter((key, i) => keys.indexOf(key) !== i)).toEqual([]);
});

test('translations name the parameters that English names', () => {
  const strange = rows.flatMap((row) => {
    // Where English has no text this is empty, so any parameter in the row's other texts is
    // reported.
    const known = names(row.en, /{{(\w+)}}/g);
    return languages.flatMap((language) =>
      names(row[language], /{{(\w+)}}/g)
        .filter((name) => !known.includes(name))
        .map((name) => `${language} ${row.key}: ${name}`),
    );
  });
  // Screens pass these whatever the language.
  expect(strange).toEqual(['ja setPlaceholderPlayer: count', 'ja albumFile.shareDenied.title: target']);
});

test('every setting that a text names is set', () => {
  const named = rows.flatMap((row) => languages.flatMap((language) => names(row[language], /\[\[(\w+)\]\]/g)));
  expect([...new Set(named)].filter((name) => !appConfig.textSettings[name])).toEqual([]);
});
