/** The browser's language, or the one that the address asks for: "?lang=ja". */
export function deviceLanguage(): string {
  const language = new URLSearchParams(location.search).get('lang') ?? navigator.language;
  document.documentElement.lang = language; // for screen readers, and for the glyphs of Chinese characters
  return language;
}
