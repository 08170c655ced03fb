/** For inputs in browsers: no frame of their own, and one of several lines grows with its text, as on phones. */
export const webInputStyle = { fieldSizing: 'content', outlineStyle: 'none' } as object;
