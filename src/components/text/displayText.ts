import { type TextKey, t } from '@/i18n/t';

/** A translation key, or `{ text }` for a string that needs no translation, such as a name or a server message. */
export type DisplayText = TextKey | { readonly text: string };

export const resolveText = (value: DisplayText) => (typeof value === 'string' ? t(value) : value.text);
