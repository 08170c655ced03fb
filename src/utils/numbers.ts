/** Adds thousands separators: "1,234". */
export const currencyFormat = (number: number) => String(number).replace(/\d(?=(\d{3})+$)/g, '$&,');
