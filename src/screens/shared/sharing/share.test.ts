/*
 * Runs the sharing functions against a mocked share sheet and a mocked activity log. The table
 * gives each case a call, the part of the content that the sheet must get, and the target under
 * which the tap must be counted. Two tests after it cover timing and failure: a double press while
 * a picture is being taken, and a sheet that is closed without sharing. The texts are built by the
 * real code, so a change of wording or spacing in it shows up here.
 */
import { appConfig } from '@/config/appConfig';
import { addUserActivity } from '@/platform/analytics';
import { share } from '@/platform/share';
import * as sharing from './share';

// Resolves without a `target`, so a share counts as completed while the events that need a target
// are not logged.
jest.mock('@/platform/share', () => ({ share: jest.fn(async () => ({ method: 'shared' })) }));
// The rest of the module stays real, because the code under test reads `ActionType` from it.
jest.mock('@/platform/analytics', () => ({
  ...jest.requireActual('@/platform/analytics'),
  addUserActivity: jest.fn(),
}));
// Clears the recorded calls but keeps the implementations, so each test counts from zero and
// `share` still resolves.
beforeEach(() => jest.clearAllMocks());

const { shareURL } = appConfig;
const tap = { screen: 'score', component: 'NavBar' };
/**
 * Without an argument this gives `Valid: false` with a 9 inside. A 9 in a result would show that
 * `Valid` was ignored.
 */
const number = (Int64?: number) => ({ Valid: Int64 !== undefined, Int64: Int64 ?? 9 });
const game = {
  title: '',
  teamName: 'Tigers',
  scoreUs: number(3),
  scoreOpponent: number(2),
  opponent: { name: 'Lions' },
};
const training = { id: 5, title: 'Training', content: 'Bring water.' };
/**
 * Has the same id as `training`. Spread after it, this replaces the title but leaves `content` as
 * it was.
 */
const followers = {
  id: 5,
  title: 'Final',
  messageToFollowers: 'Come!',
  fenwixTeamEventDetailURL: 'https://fans.example/5',
};

// Each row holds the name, the call, the expected part of the content and the target. An empty
// target means that no tap may be counted.
test.each<[string, () => unknown, object, string]>([
  [
    'an invitation leads to the team’s page',
    () => sharing.onPressShareInviteLink({ id: 7, name: 'Tigers' }),
    { text: expect.stringMatching(/the team Tigers\..*ID: 7 /s), link: `${shareURL}7/invite` },
    '',
  ],
  [
    'of a referral text the first marks are filled in, as they are',
    () => sharing.onPressShareReferralCode({ name: '$& Co', referralCode: 'T1' }, 'TeamName: ReferralCode. TeamName'),
    { text: '$& Co: T1. TeamName' },
    '',
  ],
  [
    'a score without a title goes by its result',
    () => sharing.onPressShareTeamHomePageScore(game as never, { id: 8 }, 'file:a.png', tap),
    { text: 'Tigers 3 - 2 Lions', title: 'Tigers 3 - 2 Lions', picture: 'file:a.png' },
    'ShareTeamHomePageScore',
  ],
  [
    'the score’s own result counts, as the event may have an older one',
    () => {
      // The totals expected here are the full-time fields, 7 and 1. Neither the zeros beside them
      // nor the event's 3 - 2 may appear.
      const football = { id: 8, sportId: 3, us: 0, opponent: 0, usFullTime: 7, opponentFullTime: 1 };
      return sharing.onPressShareTeamHomePageScore(game as never, football, 'file:a.png', tap);
    },
    { text: 'Tigers 7 - 1 Lions' },
    'ShareTeamHomePageScore',
  ],
  [
    'a score that isn’t there counts as none',
    () =>
      sharing.onPressShareTeamHomePageScore(
        { ...game, title: 'Final', scoreUs: number(), opponent: undefined },
        { id: 8 },
        'file:a.png',
        tap,
      ),
    { text: 'Tigers 0 - 2 ', title: 'Final' },
    'ShareTeamHomePageScore',
  ],
  [
    'the formation of a public team has a page',
    () => sharing.onPressShareFormation({ id: 7, teamType: 'public' }, game as never, { id: 8 }, 'file:a.png'),
    { text: `Tigers 3 - 2 Lions\n ${shareURL}7/scores/8` },
    '',
  ],
  [
    'an event of a private team has none',
    () => sharing.onPressShareTeamHomePageEvent({ id: 7, teamType: 'private' }, training, 'file:a.png', tap),
    { text: 'Training\n\nBring water.' },
    'ShareTeamHomePageEvent',
  ],
  [
    'followers have a page of their own',
    () => sharing.onPressShareFenwixEvent(followers, tap, true),
    { text: 'Final\n\nCome!', link: 'https://fans.example/5?origin=kolvane-app' },
    'ShareFenwixScore',
  ],
  [
    'what is for the team alone is shared without a question',
    () =>
      sharing.onPressShareEvent(
        { id: 7, teamType: 'public' },
        { ...training, ...followers, publishLevel: 'private' } as never,
        async () => 'file:a.png',
        tap,
      ),
    { text: `Final\n\nBring water.\n ${shareURL}7/events/5` },
    'ShareTeamHomePageEvent',
  ],
])('%s', async (_, run, sent, target) => {
  await run();
  expect(share).toHaveBeenCalledWith(expect.objectContaining(sent));
  // Drops the fourth argument, the action type, from the comparison.
  const counted = jest.mocked(addUserActivity).mock.calls.map(([screen, component, what]) => [screen, component, what]);
  expect(counted).toEqual(target ? [[tap.screen, tap.component, target]] : []);
});

test('what is pressed again while its picture is taken is shared once', async () => {
  // A private event skips the question of which page to share, so the press goes straight to the
  // picture.
  const press = () =>
    sharing.onPressShareScore(
      { ...game, ...followers, publishLevel: 'private' } as never,
      { id: 8 },
      async () => 'file:a.png',
      tap,
    );
  // The second press starts while the first still waits for its picture, and returns without
  // sharing.
  await Promise.all([press(), press()]);
  expect(share).toHaveBeenCalledTimes(1);
  // A later press must work again, which shows that the lock was released.
  await press();
  expect(share).toHaveBeenCalledTimes(2);
});

test('a closed share sheet counts for nothing', async () => {
  // `undefined` stands for a sheet that the user closed. It holds for one call, then the default
  // returns.
  jest.mocked(share).mockResolvedValueOnce(undefined);
  await sharing.onPressShareGiftRequest('A gift', 'Please', tap);
  expect(addUserActivity).not.toHaveBeenCalled();
});
