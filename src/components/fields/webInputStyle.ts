/** Styles for inputs in browsers only (inBrowser.web.ts): phones log them as errors. */
export const webInputStyle: object = {};
