/*
 * Writes a saved state into a temporary folder, loads it under a later, faked clock and checks
 * which dates have moved.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { createPersistence } from '../standin/kit/persistence';
import { inZone } from './timeZone';

test('after weeks, the demo’s events have moved to these weeks at the same hours, and nobody’s birthday has', () => {
  const folder = mkdtempSync(`${tmpdir()}/standin-`);
  const lists = {
    events: [{ startsAt: '2027-03-11T02:30:00.000Z' }], // 18:30
    users: [{ birthday: '1991-04-12T00:00:00.000Z' }],
  };
  const savedAt = Date.parse('2027-03-10T12:00:00-08:00');
  writeFileSync(`${folder}/data.json`, JSON.stringify({ version: '1', savedAt, state: { lists } }));
  // Fifteen days have passed, but the event moves by two whole weeks, from 10 to 24 March, and so
  // keeps its weekday.
  jest.useFakeTimers({ now: new Date('2027-03-25T12:00:00-07:00') });
  inZone('America/Los_Angeles', () =>
    expect(createPersistence(folder, '1').load()).toEqual({
      lists: { ...lists, events: [{ startsAt: '2027-03-25T01:30:00.000Z' }] }, // 18:30 in summer time
    }),
  );
  jest.useRealTimers();
  rmSync(folder, { recursive: true });
});
