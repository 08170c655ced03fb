/** The browser's language, or the one that the address asks for: "?lang=ja". */
export const deviceLanguage = (): string => new URLSearchParams(location.search).get('lang') ?? navigator.language;
