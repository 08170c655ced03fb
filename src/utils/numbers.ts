/** 1234 is written 1,234. */
export const currencyFormat = (number: number) => String(number).replace(/\d(?=(\d{3})+$)/g, '$&,');
