import { getLocales } from 'expo-localization';

/** The device's language and region, as "ja-JP". */
export const deviceLanguage = (): string => getLocales()[0]?.languageTag ?? 'en';
