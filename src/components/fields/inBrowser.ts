/** Makes a browser input behave as on phones: no focus outline, and a multiline one grows with its text. */
export const inBrowser = { fieldSizing: 'content', outlineStyle: 'none' } as object;
