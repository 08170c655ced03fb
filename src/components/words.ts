import { type TextKey, t } from '@/i18n/t';

/** What a component says: the key of a text, or in braces what is already worded: names, numbers, server texts. */
export type Words = TextKey | { readonly text: string };

export const say = (words: Words) => (typeof words === 'string' ? t(words) : words.text);
