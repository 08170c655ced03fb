import { appConfig } from '@/config/appConfig';
import type { FilledTexts, TextKey } from './tables/keys';

export type { TextKey };

type Value = string | number;

type Language = 'en' | 'ja' | 'es';
export const langs: readonly Language[] = ['en', 'ja', 'es'];
const tables: Record<Language, () => Promise<{ default: Record<string, string> }>> = {
  en: () => import('./tables/en.json'),
  ja: () => import('./tables/ja.json'),
  es: () => import('./tables/es.json'),
};
let table: Record<string, string> = {};

/** The device's language and region, as "ja-JP"; the same for the whole run. */
export const locale = { tag: 'en', language: 'en' as Language };

/** Loads the texts of one language, before anything is drawn. A language without a table is shown English. */
export async function loadTranslations(tag: string) {
  locale.tag = tag;
  locale.language = langs.find((language) => tag.toLowerCase().split('-')[0] === language) ?? 'en';
  table = (await tables[locale.language]()).default;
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
  const text = table[key] ?? (params.count === undefined ? undefined : form(key, Number(params.count)));
  return text
    ?.replace(/{{(\w+)}}/g, (_, name: string) => String(params[name] ?? ''))
    .replace(/\[\[(\w+)\]\]/g, (_, name: string) => String(appConfig.textSettings[name] ?? ''));
}

function form(key: string, count: number): string | undefined {
  if (count === 1) return table[`${key}.one`];
  return (count === 0 ? table[`${key}.zero`] : undefined) ?? table[`${key}.other`];
}
