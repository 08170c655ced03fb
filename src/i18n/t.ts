import dayjs from 'dayjs';
import { appConfig } from '@/config/appConfig';
import { untilLoaded } from '@/utils/untilLoaded';
import type { FilledTexts, TextKey } from './tables/keys';

export type { TextKey };

type Value = string | number;
type Table = Record<string, string>;

type Language = 'en' | 'ja' | 'es';
export const langs: readonly Language[] = ['en', 'ja', 'es'];
/** Each language's texts and dayjs locale. Only the user's language is ever loaded. */
const loaders: Record<Language, () => Promise<[{ default: Table }, unknown?]>> = {
  en: () => Promise.all([import('./tables/en.json')]),
  ja: () => Promise.all([import('./tables/ja.json'), import('dayjs/locale/ja')]),
  es: () => Promise.all([import('./tables/es.json'), import('dayjs/locale/es')]),
};
let table: Table = {};

/** The device's language and region (`tag` is like "ja-JP"). Set once at start-up. */
export const locale = { tag: 'en', language: 'en' as Language };

/** Must finish before anything is rendered. An unsupported language falls back to English. */
export async function loadTranslations(tag: string) {
  locale.tag = tag;
  locale.language = langs.find((language) => tag.toLowerCase().split('-')[0] === language) ?? 'en';
  const [texts] = await untilLoaded(loaders[locale.language]);
  table = texts.default;
  dayjs.locale(locale.language);
}

/** Translates a key. For a plural, pass the key without `.one` or `.other`, and a `count`. */
export function t(key: TextKey): string;
export function t<K extends keyof FilledTexts>(key: K, params: Record<FilledTexts[K], Value>): string;
export function t(key: string, params?: Record<string, Value>): string {
  return translate(key, params) ?? key;
}

/** Like `t`, for a key that is built at run time from server data. Returns `fallback` for an unknown key. */
export const translateDynamic = (key: string, fallback = '', params?: Record<string, Value>): string =>
  translate(key, params) ?? fallback;

function translate(key: string, params: Record<string, Value> = {}): string | undefined {
  const text = lookUp(key) ?? (params.count === undefined ? undefined : pluralText(key, Number(params.count)));
  if (!text?.includes('{{') && !text?.includes('[[')) return text; // most texts, on every screen
  const isEmpty = (name: string) => !String(params[name] ?? '').trim();
  return (
    text
      // A record without a title is not named: "The event was not saved."
      .replace(/ ?[“「«]{{(\w+)}}[”」»]/g, (quoted, name: string) => (isEmpty(name) ? '' : quoted))
      // One pass for both kinds of placeholder, because a parameter may be user input that contains brackets.
      .replace(/{{(\w+)}}|\[\[(\w+)\]\]/g, (_, name: string, setting: string) =>
        String((name ? params[name] : appConfig.textSettings[setting]) ?? ''),
      )
  );
}

function pluralText(key: string, count: number): string | undefined {
  if (count === 1) return lookUp(`${key}.one`);
  return (count === 0 ? lookUp(`${key}.zero`) : undefined) ?? lookUp(`${key}.other`);
}

/** A key built from server data can be anything, even "constructor". */
const lookUp = (key: string) => (Object.hasOwn(table, key) ? table[key] : undefined);
