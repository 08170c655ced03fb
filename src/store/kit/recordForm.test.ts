/*
 * Checks how a form over a record takes over a newer copy: field by field, and only while the ids
 * agree.
 */
import { fillForm, refillForm } from './recordForm';

const record = { id: 1, title: 'Practice', place: 'Park', tags: ['cup', 'away'] };
const newer = { id: 1, title: 'Game', place: 'Hall', tags: ['cup', 'away', 'final'] };

test('a newer copy changes what the user has left alone, and only adds to a list that they have changed', () => {
  const form = { ...fillForm(record), formData: { ...record, title: 'Mine', tags: ['away'] } };
  const next = refillForm(form, newer);
  expect(next).toEqual({ formData: { ...newer, title: 'Mine', tags: ['away', 'final'] }, formOriginal: newer });
  // Another id means another record, so no field is to change.
  expect(refillForm(form, { ...newer, id: 2 })).toEqual({});
});
