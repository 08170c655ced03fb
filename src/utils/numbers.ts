/** Adds thousands separators: "1,234". */
export const currencyFormat = (number: number) => String(number).replace(/\d(?=(\d{3})+$)/g, '$&,');

const notDigits = /[^0-9０-９]/g;
/** Without anything else. A Japanese keyboard writes wide digits: "２５". */
export const onlyDigits = (text: string) => text.replace(notDigits, '');
export const digitsIn = (text: string) => onlyDigits(text).normalize('NFKC');

/** A typed count as a whole number; null if it is empty or no number. */
export function commonParseInt(value: unknown): number | null {
  const number = Number.parseInt(String(value), 10);
  return Number.isSafeInteger(number) ? number : null;
}
