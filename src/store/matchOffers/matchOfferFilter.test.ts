/*
 * Checks how choices in the filter form become the input of an offer search, and how many of them
 * the form counts. Most cases are rows of a table; the one that depends on the clock has a test of
 * its own.
 */
import { type MatchOfferFilterForm, noFilter, withFilter } from './matchOfferFilter';
import { setFilter } from './setFilter';

/**
 * The coordinates are strings here, while the expected input has numbers, so the distance case
 * covers the conversion too.
 */
const yokohama = { locationLatitude: '35.44', locationLongitude: '139.64', locationCountryCode: 'JP' };
const countries = ['JP'];

// The columns are the name, the choices, the team, the expected count and the expected input. The
// country comes from the team and isn't counted. `toEqual` ignores keys that are undefined, so an
// unused group may be undefined or left out.
test.each<[string, Partial<MatchOfferFilterForm>, object, number, object]>([
  ['nothing chosen', {}, yokohama, 0, { countries }],
  ['nothing known of the team', {}, {}, 0, {}],
  ['only a time zone known', {}, { timeZone: 'Asia/Tokyo' }, 0, { countries }],
  [
    'a distance',
    { distance: 30 },
    yokohama,
    1,
    { countries, location: { distance: 30, centerPoint: { latitude: 35.44, longitude: 139.64 } } },
  ],
  ['a distance from a place without coordinates', { distance: 30 }, { locationCountryCode: 'JP' }, 1, { countries }],
  [
    'two choices in one group count once',
    { levels: [3, 4], weekDays: [6], genders: [] },
    yokohama,
    2,
    { countries, levelIds: [3, 4], wdays: [6] },
  ],
  [
    'the other groups',
    { sports: [6], genders: ['coed'], ageGroups: ['adult'] },
    yokohama,
    3,
    { countries, sportIds: [6], genders: ['coed'], ageGroups: ['adult'] },
  ],
])('a search with %s', (_, choices, team, count, input) => {
  const form = withFilter(noFilter, choices);
  expect(form.count).toBe(count);
  expect(setFilter(team, form)).toEqual(input);
});

// The date has no offset and is read as local time, so the patterns accept any offset. Three days
// from 3 May end on 6 May. The real clock returns before the checks, so a failed one can't leave
// the fake clock running.
test('“within 3 days” means from now to the end of the third day', () => {
  jest.useFakeTimers({ now: new Date('2024-05-03T10:20:30') });
  const { eventPeriod } = setFilter({}, withFilter(noFilter, { withinDays: 3 }));
  jest.useRealTimers();
  expect([eventPeriod?.from, eventPeriod?.to]).toEqual([
    expect.stringMatching(/^2024-05-03T10:20:30[+-]/),
    expect.stringMatching(/^2024-05-06T23:59:59[+-]/),
  ]);
});
