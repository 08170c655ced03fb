const EXCERPT_LENGTH = 40;

/** The start of a text, to name it in a failure message. */
export function excerpt(text: string) {
  const letters = [...text.trim().replace(/\s+/g, ' ')];
  return letters.slice(0, EXCERPT_LENGTH).join('') + (letters.length > EXCERPT_LENGTH ? '…' : '');
}
