/*
 * Runs edits of a game's score through a real store and checks how the form merges them with
 * records that are loaded while it is open. Each case fills the form from a record, edits it
 * through the bound actions, then mostly feeds in a second record as another scorer's save and
 * reads the form again. The first pair of a score list is the total and periods start at index 1,
 * so several checks leave out or ignore index 0.
 */
import type { BoxScoreBatting, BoxScorePitching } from '@/api/records';
import { configureStore } from '..';
import type { Actions } from '../kit/types';
import { loadStats, toStatsBody } from './boxScoreRows';
import { savedMeanwhile, scoreForm } from './scoreForm';
import type { LoadedScore } from './scoreSlice';

const BASEBALL = 6;
const HANDBALL = 10;
const VOLLEYBALL = 1000;

/**
 * Each call makes its own store, so no edits leak between tests. `form` is a function because
 * edits replace the state: a form that was read earlier keeps its old values.
 */
function formOf(fields: Partial<LoadedScore>) {
  const { actions, dispatch, getState } = configureStore();
  const record = { gameId: 1, recap: '', ...fields } as LoadedScore;
  actions.setScoreFormData(record);
  return { actions, dispatch, record, form: () => getState().scoreForm };
}

// Expected texts join each pair with a dash, and `null` joins as nothing, so `1-` is [1, null].
// Focus starts at period 1. In the first case the top half goes 1, 0, 0, and the bottom half goes
// from null to 0.
test.each<[string, number, 'scores' | 'boxScores', (actions: Actions) => unknown[], string]>([
  [
    'runs never go below 0',
    BASEBALL,
    'scores',
    (a) => [a.baseballCountDownTopHalf(), a.baseballCountDownTopHalf(), a.baseballCountDownBottomHalf()],
    '1-0 0-0',
  ],
  ['a half that was not played counts from 0', BASEBALL, 'scores', (a) => [a.baseballCountUpBottomHalf()], '1-0 1-1'],
  [
    'the next inning is added',
    BASEBALL,
    'scores',
    (a) => [a.baseballFocusFollowingInning(), a.baseballCountUpTopHalf()],
    '1-0 1- 1-0',
  ],
  [
    'the last inning is deleted',
    BASEBALL,
    'scores',
    (a) => [a.baseballFocusFollowingInning(), a.baseballDeleteInning()],
    '1-0 1-',
  ],
  ['a set is typed', VOLLEYBALL, 'scores', (a) => [a.setMyTeamSetScore(25), a.setOpponentSetScore(23)], '1-0 25-23'],
  ['the only period stays', HANDBALL, 'boxScores', (a) => [a.deleteScoresPeriod()], '1-0 1-'],
  [
    'the focused period is deleted',
    HANDBALL,
    'boxScores',
    (a) => [a.focusFollowingSet(), a.focusPreviousSet(), a.deleteScoresPeriod()],
    '1-0 0-0',
  ],
])('%s, and the saved record stays as it is', (_, sportId, list, edit, expected) => {
  // Makes new arrays on each call. With one shared array, an edit that changed it in place would
  // also change what the record is compared with.
  const pairs = (): LoadedScore['scores'] => [
    [1, 0],
    [1, null],
  ];
  const { actions, record, form } = formOf({ sportId, [list]: pairs() });
  edit(actions);
  expect(
    form()
      .data[list].map((pair) => pair.join('-'))
      .join(' '),
  ).toBe(expected);
  expect(record[list]).toEqual(pairs());
});

test('an edited inning stays when the score is loaded again, and what others have entered meanwhile comes', () => {
  const toScores = (text: string) => text.split(' ').map((pair) => pair.split('-').map(Number) as [number, number]);
  const { actions, record, form } = formOf({ sportId: BASEBALL, scores: toScores('1-0 1-0 0-0') });
  // Inning 1 goes from 1-0 to 2-0. Only its top half counts as edited, so the first reload can't
  // replace that 2 with its 8, while the other innings follow the reload.
  actions.baseballCountUpTopHalf();
  actions.syncScoreFormData({ ...record, scores: toScores('8-3 8-0 0-2 0-1') });
  expect(form().data.scores.slice(1)).toEqual(toScores('2-0 0-2 0-1'));
  actions.syncScoreFormData({ ...record, scores: toScores('2-3 2-0 0-2 0-1') });
  // Identity matters here: score lists count as edited if they aren't the same array as in
  // `original`, even with equal points.
  expect(form().data.scores).toBe(form().original.scores); // it has been saved
});

test.each([
  ['another scorer’s', [25, 22], [{ period: 1, pair: [25, 22] }]],
  ['those that were sent from here', [11, 0], []],
] as const)(
  'of points that come while others are typed, only %s count as saved by somebody else',
  (_, set, expected) => {
    const { actions, dispatch, record, form } = formOf({
      sportId: VOLLEYBALL,
      scores: [
        [1, 0],
        [0, 0],
      ],
    });
    actions.setMyTeamSetScore(11);
    // Remembers 11-0 as sent before 14 is typed. A reload with 11 then matches a sent value and is
    // no rival, whereas 25 matches none.
    dispatch(scoreForm.KEEP_SENT_PERIODS());
    actions.setMyTeamSetScore(14);
    actions.syncScoreFormData({ ...record, scores: [[1, 0], [...set]] });
    expect(savedMeanwhile(form())).toMatchObject(expected);
  },
);

test('whoever corrects points while they are being saved isn’t asked again about those that they replace', () => {
  const { actions, record, form } = formOf({
    sportId: VOLLEYBALL,
    scores: [
      [1, 0],
      [0, 0],
    ],
  });
  actions.setMyTeamSetScore(11);
  actions.syncScoreFormData({
    ...record,
    scores: [
      [1, 0],
      [9, 0],
    ],
  });
  expect(savedMeanwhile(form())).toHaveLength(1);
  // From here on the stored points of the edited side count as unknown and the rivals are cleared,
  // so typing 12 over the other scorer's 9 raises no new question.
  actions.goOnWithScoreForm(form());
  actions.setMyTeamSetScore(12);
  expect(savedMeanwhile(form())).toEqual([]);
});

test('a total that changes while points are saved doesn’t count as saved by somebody else', () => {
  const { actions, dispatch, record, form } = formOf({
    sportId: VOLLEYBALL,
    scores: [
      [0, 0],
      [0, 0],
    ],
  });
  actions.setMyTeamSetScore(11);
  // Taken before the reload, as a save under way would have them. `MARK_SAVED` ignores a key that
  // isn't the current form's.
  const { key, data } = form();
  actions.syncScoreFormData({
    ...record,
    scores: [
      [0, 1],
      [0, 0],
    ],
  });
  dispatch(scoreForm.MARK_SAVED({ key, sent: { scores: data.scores } }));
  actions.setMyTeamSetScore(12);
  // The total now differs in all three places: 0-1 in the form, 0-0 as sent, 0-2 as stored. Only
  // periods from index 1 on can be rivals, and set 1 has the 11 that was sent.
  actions.syncScoreFormData({
    ...record,
    scores: [
      [0, 2],
      [11, 0],
    ],
  });
  expect(savedMeanwhile(form())).toEqual([]);
});

test('a set that another scorer has emptied stays empty', () => {
  const { actions, record, form } = formOf({
    sportId: VOLLEYBALL,
    scores: [
      [1, 1],
      [25, 20],
      [18, 25],
    ],
  });
  actions.setMyTeamSetScore(26);
  actions.syncScoreFormData({
    ...record,
    scores: [
      [1, 0],
      [25, 20],
      [null, null],
    ],
  });
  // An untouched set is taken whole from the stored record. Merged side by side, its nulls would
  // fall back to the form's 18-25.
  expect(form().data.scores.slice(1)).toEqual([
    [26, 20],
    [null, null],
  ]);
});

/**
 * `fields` is spread last, so a batter's own `teamId` replaces the default one.
 */
const row = (playerId: number, fields: object) => ({ playerId, positions: [], teamId: { Valid: true }, ...fields });
const batter = (playerId: number, battingOrder: number, isOurs = true) =>
  row(playerId, { battingOrder, teamId: { Valid: isOurs }, H: 0 }) as unknown as BoxScoreBatting;
const pitcher = (playerId: number, IP: number) => row(playerId, { IP, K: 1 }) as unknown as BoxScorePitching;

test('a batter is a substitute only after another of the same order and side', () => {
  // Batter 3 has the order of batter 2 but is on the other side, and batter 4 shares that side but
  // not the order, so neither is a substitute.
  const { batting } = loadStats({ batting: [batter(1, 1), batter(2, 1), batter(3, 1, false), batter(4, 2, false)] });
  expect(batting.map(({ substitution }) => substitution)).toEqual([false, true, false, false]);
});

test('typed stats survive a reload with another lineup, take in what others entered, and are sent as numbers', () => {
  const stats = loadStats({ pitching: [pitcher(7, 1), pitcher(8, 2), pitcher(9, 5.2)] });
  const { actions, record, form } = formOf({ sportId: BASEBALL, stats });
  // These indexes are places in the first lineup: 1 is player 8 and 2 is player 9. After the
  // reload they stand at 2 and 0, so edits have to follow the player and not the place.
  actions.change('scoreForm.data.stats.pitching[1].IPText', { innings: '6', outCounts: '3' });
  actions.change('scoreForm.data.stats.pitching[2].K', '');
  const reloaded = [pitcher(9, 6), pitcher(6, 0), { ...pitcher(8, 3), K: 4 }];
  actions.syncScoreFormData({ ...record, stats: loadStats({ pitching: reloaded }) });

  // Player 8 keeps the typed innings over the stored 3 but takes the new K of 4. Player 9 takes
  // the new IP, and the emptied K is sent as 0.
  expect(toStatsBody(form().data.stats!, 'pitching')).toMatchObject([
    { player: 9, index: 0, IP: 6, K: 0 },
    { player: 6, index: 1, IP: 0 },
    { player: 8, index: 2, IP: 6, K: 4 },
  ]);
});
