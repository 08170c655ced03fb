/** Styles for inputs in browsers only (webInputStyle.web.ts): phones log them as errors. */
export const webInputStyle: object = {};
