/*
 * Tests the step between form and request for stats, mainly the arithmetic around saves, empty
 * fields and time. The table overrides a base criterion and a blank form per case and compares
 * just the fields it names. The other two tests cover the way back from a stored stat to a form,
 * and the shorter request of net sports.
 */
import type { GameStat, StatsCriterion } from '@/api/records';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { nullId, nullInt, nullString } from '../../../../standin/kit/nullable';
import { netStatKind } from '../net/netStatKind';
import { type StatForm, statKind } from './statKind';

const game = { scoreSetting: {}, isIndividual: true } as Game;
/**
 * With both `bulkEdit` and `failure` on, the two counts are sent as typed unless a case overrides
 * the criterion.
 */
const criterion: StatsCriterion = { id: 7, name: 'block', unit: '', failure: true, bulkEdit: true, player: true };
const player = { teamMemberId: 5, userName: 'Ann' };

test.each<[string, Partial<StatsCriterion>, Partial<StatForm>, object]>([
  ['empty counts are 0', {}, { success: '', failure: '' }, { success: 0, failure: 0 }],
  ['a single entry counts once', { bulkEdit: false }, { success: '4' }, { success: 1, failure: undefined }],
  ['shots on target become goals conceded', { name: 'save' }, { success: '3', failure: '5' }, { failure: 2 }],
  ['goals conceded are never negative', { name: 'save' }, { success: '5', failure: '3' }, { failure: 0 }],
  ['seconds without minutes', {}, { minutes: '', seconds: '45' }, { time: 45 }],
  ['minutes without seconds', {}, { minutes: '2' }, { time: 120 }],
])('the request: %s', (_, setting, typed, body) => {
  // The typed values are spread last, so fields a case leaves out keep the defaults of `newForm`.
  const kind = statKind(game, { ...criterion, ...setting });
  expect(kind.toBody({ ...kind.newForm(1, false), ...typed })).toMatchObject(body);
});

test('saves are edited with the shots on target', () => {
  // The 2 goals conceded and 3 saves must come back as 5 shots on target, and 125 seconds as 2
  // minutes and 5 seconds.
  const stat = {
    opponentId: nullId(0),
    opponentPlayerId: nullId(0),
    opponentPlayer: nullString(''),
    playerId: nullId(5),
    playerName: nullString('Ann'),
    success: nullInt(3),
    failure: nullInt(2),
    time: nullInt(125),
  } as GameStat;
  const form = statKind(game, { ...criterion, name: 'save' }).toForm(stat);
  expect(form).toMatchObject({ player, success: '3', failure: '5', minutes: '2', seconds: '5' });
});

test("an individual net sport sends neither time nor period, nor an opponent's player who isn't listed", () => {
  const kind = netStatKind(game, criterion);
  const form = { ...kind.newForm(2, true), player, opponentPlayer: 'Somebody', minutes: '3' };
  // `toEqual` and not `toMatchObject`, since the test is about keys that must be absent: an extra
  // time, period or player with a value would fail it.
  expect(kind.toBody(form)).toEqual({ success: 0, failure: 0, criterion: 7, description: '' });
});
