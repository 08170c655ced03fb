/** A short random id, for rows that exist on this phone only. */
export const shortId = () => Math.random().toString(36).slice(2, 11);
