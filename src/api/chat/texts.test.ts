/*
 * Checks how member names are shortened and which preview a message without text gets, against the
 * English texts.
 */
import { abbreviateNames, getMessageText } from './texts';

// The full-width space separates names too; six members give four names and 6 - 4 = +2.
test.each([
  [[], ''],
  [[' Mary Ann Lee', '佐藤　由紀', 'Cy', 'Dee'], 'Mary, 佐藤, Cy, Dee'],
  [['Ann', 'Bob', 'Cy', 'Dee', 'Eve', 'Fay'], 'Ann, Bob, Cy, Dee, +2'],
])('the members %j are named "%s"', (names, text) => {
  expect(abbreviateNames(names.map((name) => ({ name })))).toBe(text);
});

test.each([
  [{ file: { name: 'a.pdf', type: 'application/pdf', url: '' } }, 'Mary sent an attachment.'],
  [{}, 'Mary sent something.'],
])('the preview of %j is "%s"', (content, text) => {
  const user = { _id: 1, name: 'Mary Ann Lee', avatar: '' };
  expect(getMessageText({ _id: '', createdAt: 0, user, ...content })).toBe(text);
});
