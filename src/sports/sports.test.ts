/*
 * Checks how a sport id is sorted into families, and what a team's sport, kind, score setting and
 * profile then allow. It also checks the country found for a team. The functions are pure, so the
 * tests need no setup and can run in any order.
 */
import { countryCodes } from './countryCodes';
import {
  getSportIconName,
  isBaseball,
  isCombatSports,
  isFootball,
  isGeneralSports,
  isGoalSports,
  isNetSports,
} from './sports';
import { canUseGameMvp, canUseGeneralScorePBP, isExistRequiredTeamInfo } from './team';

test('each id belongs to its families', () => {
  const families = { isFootball, isBaseball, isGoalSports, isNetSports, isCombatSports, isGeneralSports };
  // Names come out in the order of the object above, which the expected lists must follow.
  const of = (id: number) =>
    Object.entries(families)
      .filter(([, holds]) => holds(id))
      .map(([name]) => name);
  // The ids lie on both sides of each range's edge. A range excludes its end, so 999 is a goal
  // sport and 1000 a net sport.
  expect(Object.fromEntries([1, 2, 6, 7, 999, 1000, 2500, 3000, 9999, 10000].map((id) => [id, of(id)]))).toEqual({
    1: [],
    2: ['isFootball'],
    6: ['isBaseball'],
    7: ['isGoalSports', 'isGeneralSports'],
    999: ['isGoalSports', 'isGeneralSports'],
    1000: ['isNetSports', 'isGeneralSports'],
    2500: ['isNetSports', 'isGeneralSports'],
    3000: ['isCombatSports', 'isGeneralSports'],
    9999: ['isCombatSports', 'isGeneralSports'],
    10000: ['isBaseball'],
  });
  // An id without an icon gives the text 'undefined', not the value.
  expect([4, 5, 2004, 10000].map(getSportIconName)).toEqual(['Lacrosse', 'Lacrosse', 'undefined', 'Softball']);
});

test('what a team may use follows from its sport, its kind and the score setting', () => {
  expect(canUseGameMvp({ sportId: 3000, sportType: 'team' })).toBe(true);
  expect(canUseGameMvp({ sportId: 2025, sportType: 'individual' })).toBe(false);
  expect(canUseGameMvp({ sportId: 1, sportType: 'team' })).toBe(false);
  const method = { id: 1, name: '', point: 1, assist: 0, onTarget: false, extraMan: false, player: true };
  // Only the first method is looked at. If it is a goalie's, it must also allow bulk editing.
  const setting = (goalie: boolean, bulkEdit: boolean) => ({
    scoreMethods: [{ ...method, success: true, goalie, bulkEdit }],
  });
  expect(canUseGeneralScorePBP({ sportId: 35 }, setting(false, false))).toBe(true);
  expect(canUseGeneralScorePBP({ sportId: 35 }, setting(true, false))).toBe(false);
  expect(canUseGeneralScorePBP({ sportId: 35 }, setting(true, true))).toBe(true);
  expect(canUseGeneralScorePBP({ sportId: 6 }, setting(false, false))).toBe(false);
  expect(canUseGeneralScorePBP({ sportId: 35 }, {})).toBe(false);
});

test('a team tells other teams where and how it plays', () => {
  const team = { city: 'Osaka', levelId: 3, ageGroup: 'adult', gender: 'coed' } as const;
  expect(isExistRequiredTeamInfo(team)).toBe(true);
  // Each gap replaces one field of a complete team, so each is enough to fail alone.
  for (const gap of [{ city: '' }, { levelId: 1 }, { levelId: 0 }, { ageGroup: '' }, { gender: '' }] as const)
    expect(isExistRequiredTeamInfo({ ...team, ...gap })).toBe(false);
  expect(countryCodes({ locationCountryCode: 'US', timeZone: 'Asia/Tokyo' })).toEqual(['US']);
  expect(countryCodes({ locationCountryCode: '', timeZone: 'Asia/Calcutta' })).toEqual(['IN']); // as phones still call it
  // A zone that is not in the list gives no country instead of an error.
  expect(countryCodes({ timeZone: 'Mars/Olympus' })).toEqual([]);
  expect(countryCodes({})).toEqual([]);
});
