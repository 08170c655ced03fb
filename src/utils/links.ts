// Without the bound on an e-mail address's local part, matching is quadratic in the length of a word.
const ADDRESS = /(https?:\/\/|www\.)[^\s<>"「」（）、。]+|[\w.+-]{1,64}@[\w-]+(\.[\w-]+)+/gi;

interface Piece {
  text: string;
  /** The URL to open, if this piece is a link. */
  address?: string;
  /** The offset in the whole text. */
  at: number;
}

/** Splits a text into plain pieces and web or e-mail links. */
export function splitLinks(text: string): Piece[] {
  const pieces: Piece[] = [];
  let end = 0;
  const upTo = (at: number) => {
    if (at > end) pieces.push({ text: text.slice(end, at), at: end });
  };
  for (const { 0: found, index } of text.matchAll(ADDRESS)) {
    const link = trimPunctuation(found);
    upTo(index);
    pieces.push({ text: link, address: addressOf(link), at: index });
    end = index + link.length;
  }
  upTo(text.length);
  return pieces;
}

/** Drops trailing punctuation, but keeps a bracket that closes one opened in the link: …/Foo_(bar). */
function trimPunctuation(link: string) {
  let end = link.length;
  while (end > 0 && `.,:;!?'")]`.includes(link[end - 1]!)) end--;
  const count = (bracket: string) => link.slice(0, end).split(bracket).length - 1;
  let unclosed = count('(') - count(')');
  for (let i = end; i < link.length && unclosed > 0; i++) {
    if (link[i] !== ')') continue;
    end = i + 1;
    unclosed--;
  }
  return link.slice(0, end);
}

function addressOf(link: string) {
  if (/^https?:/i.test(link)) return link;
  return /^www\./i.test(link) ? `https://${link}` : `mailto:${link}`;
}
