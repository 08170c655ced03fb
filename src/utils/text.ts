export const capitalizeFirstLetter = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);
export const uncapitalizeFirstLetter = (text: string) => text.charAt(0).toLowerCase() + text.slice(1);
/** A statistic's code as it stands in its text key: AB/RISP is ABRISP. */
export const removeSlashToString = (text: string) => text.replace(/[/\\]/g, '');
/** The letter of a person or team without a picture; an emoji is one letter. */
export const getInitial = (text?: string | null) => [...(text ?? '')][0] ?? '';

export const isJapaneseCharacter = (text: string) =>
  /[\u3000-\u30ff\uff00-\uffef\u4e00-\u9faf\u2605\u2606\u2190-\u2195\u203b]/.test(text);
export const matchEmailRegex = (text?: string | null) => /^.+@.+\..{2,}$/.test(text ?? '');
/** Of a team's locale, as the server writes it. The device's own language is in i18n. */
export const isJPLocale = (locale: string) => locale === 'ja' || locale.endsWith('-jp');
