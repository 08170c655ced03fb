const ADDRESS = /(https?:\/\/|www\.)[^\s<>"「」（）、。]+|[\w.+-]+@[\w-]+(\.[\w-]+)+/gi;

interface Piece {
  text: string;
  /** What opens when it is pressed. */
  address?: string;
  /** Where it stands in the whole. */
  at: number;
}

/** A text cut at the web and e-mail addresses in it. What ends the sentence is no part of an address. */
export function linksIn(text: string): Piece[] {
  const pieces: Piece[] = [];
  let end = 0;
  const upTo = (at: number) => {
    if (at > end) pieces.push({ text: text.slice(end, at), at: end });
  };
  for (const { 0: found, index } of text.matchAll(ADDRESS)) {
    const link = found.replace(/[.,:;!?'")\]]+$/, '');
    upTo(index);
    pieces.push({ text: link, address: addressOf(link), at: index });
    end = index + link.length;
  }
  upTo(text.length);
  return pieces;
}

function addressOf(link: string) {
  if (/^https?:/i.test(link)) return link;
  return /^www\./i.test(link) ? `https://${link}` : `mailto:${link}`;
}
