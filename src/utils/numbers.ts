/** Adds thousands separators: "1,234". */
export const currencyFormat = (number: number) => String(number).replace(/\d(?=(\d{3})+$)/g, '$&,');

/** A typed count as a whole number; null if it is empty or no number. */
export function commonParseInt(value: unknown): number | null {
  const number = Number.parseInt(String(value), 10);
  return Number.isSafeInteger(number) ? number : null;
}
