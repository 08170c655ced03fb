import dayjs from 'dayjs';
import { appConfig } from '@/config/appConfig';
import type { FilledTexts, TextKey } from './tables/keys';

export type { TextKey };

type Value = string | number;
type Table = Record<string, string>;

type Language = 'en' | 'ja' | 'es';
export const langs: readonly Language[] = ['en', 'ja', 'es'];
/** The texts of each language, and the names that dates take in it. Only the one that is shown is ever read. */
const sources: Record<Language, () => Promise<[{ default: Table }, unknown?]>> = {
  en: () => Promise.all([import('./tables/en.json')]),
  ja: () => Promise.all([import('./tables/ja.json'), import('dayjs/locale/ja')]),
  es: () => Promise.all([import('./tables/es.json'), import('dayjs/locale/es')]),
};
let table: Table = {};

/** The device's language and region, as "ja-JP"; the same for the whole run. */
export const locale = { tag: 'en', language: 'en' as Language };

/** Loads the texts of one language, before anything is drawn. A language without a table is shown English. */
export async function loadTranslations(tag: string) {
  locale.tag = tag;
  locale.language = langs.find((language) => tag.toLowerCase().split('-')[0] === language) ?? 'en';
  const [texts] = await sources[locale.language]();
  table = texts.default;
  dayjs.locale(locale.language);
}

/** A text in the user's language. A plural group is named without its forms and takes a `count`. */
export function t(key: TextKey): string;
export function t<K extends keyof FilledTexts>(key: K, params: Record<FilledTexts[K], Value>): string;
export function t(key: string, params?: Record<string, Value>): string {
  return look(key, params) ?? key;
}

/** The text of a key that is put together at run time from what the server sends, or `otherwise`. */
export const textOf = (key: string, otherwise = '', params?: Record<string, Value>): string =>
  look(key, params) ?? otherwise;

function look(key: string, params: Record<string, Value> = {}): string | undefined {
  const text = at(key) ?? (params.count === undefined ? undefined : form(key, Number(params.count)));
  // In one go: what a person has typed may itself hold brackets.
  return text?.replace(/{{(\w+)}}|\[\[(\w+)\]\]/g, (_, name: string, setting: string) =>
    String((name ? params[name] : appConfig.textSettings[setting]) ?? ''),
  );
}

function form(key: string, count: number): string | undefined {
  if (count === 1) return at(`${key}.one`);
  return (count === 0 ? at(`${key}.zero`) : undefined) ?? at(`${key}.other`);
}

/** Keys made from what the server sends may be anything, "constructor" too. */
const at = (key: string) => (Object.hasOwn(table, key) ? table[key] : undefined);
