/*
 * Checks which links are found in a text, and that splitting loses nothing: punctuation trimmed
 * from a link has to come back in the plain piece after it.
 */
import { splitLinks } from './links';

test.each([
  ['See https://example.com/a?b=1.', ['https://example.com/a?b=1']],
  ['地図はhttps://example.com/map。雨なら中止', ['https://example.com/map']],
  ['(www.example.com)', ['https://www.example.com']],
  ['(see https://example.com/Foo_(bar)).', ['https://example.com/Foo_(bar)']],
  ['ann@example.com, bob@club.example.jp!', ['mailto:ann@example.com', 'mailto:bob@club.example.jp']],
  ['javascript:alert(1) 3:2 a@b', []],
])('%s', (text, addresses) => {
  const pieces = splitLinks(text);
  // A plain piece has no address; the default `[]` makes `flatMap` skip it.
  expect(pieces.flatMap(({ address = [] }) => address)).toEqual(addresses);
  expect(pieces.map((piece) => piece.text).join('')).toBe(text);
});

test.each([
  ['letters', 'a'.repeat(200_000)],
  ['punctuation in a link', `https://example.com/${'.'.repeat(200_000)}a`],
])('a very long word of %s does not freeze the app', (_, text) => {
  // The limit is generous for linear work, but not for work that is quadratic in 200,000 letters.
  const start = performance.now();
  splitLinks(text);
  expect(performance.now() - start).toBeLessThan(2000);
});
