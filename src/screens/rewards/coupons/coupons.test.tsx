import { act, screen, waitFor } from '@testing-library/react-native';
import { getBrightnessAsync } from 'expo-brightness';
import { Linking } from 'react-native';
import { storage } from '@/api/storage';
import * as analytics from '@/platform/analytics';
import { getCoupons } from '../../../../standin/rewards/coupons';
import { mountApp } from '../../../../test/app';
import { codeTextSize } from './CodeView';
import { truncateTail } from './CouponDetails';

const { standIn } = globalThis;
const { store } = standIn;
const CODE = 'A29012345678B';
/**
 * Polls, because the brightness changes some time after the tap that causes it.
 */
const expectBrightness = (level: number) => waitFor(async () => expect(await getBrightnessAsync()).toBe(level));

/** The next list holds the stand-in's first coupon, once for each of these changes. */
function serveCoupons(...changes: object[]) {
  // The position becomes the id, which keeps the ids distinct and lets a test predict them: the
  // third change is "Coupon-2" in the activity log.
  const edges = changes.map((change, i) => ({ node: { ...getCoupons()[0], couponId: `${i}`, ...change } }));
  // With status 200 this is an ordinary answer put in place of the server's own, for one request
  // only.
  standIn.refuseNext(/fetchCoupons/, 200, { data: { coupons: { edges } } });
}
async function openCoupons() {
  const app = await mountApp();
  await app.open('coupon');
  // Waits until the coupons have been asked for, not until they are shown, so tests still look for
  // their rows with `find` queries.
  await waitFor(() => expect(standIn.calls.join()).toMatch(/fetchCoupons/));
  return app;
}
type App = Awaited<ReturnType<typeof openCoupons>>;

// Marks the greeting as seen, so that it doesn't come up in tests that aren't about it.
beforeEach(() => storage.save('couponFirstTime', false));
afterEach(() => jest.restoreAllMocks());

// Each row pairs a label for the test's title with a way to make the unfolded coupon go away.
test.each<[string, (app: App) => Promise<unknown>]>([
  ['its button', ({ press }) => press('Close')],
  ['leaving the screen', ({ goHome }) => goHome()],
  ['another screen over it', ({ open }) => open('campaigns')],
  ['signing out', ({ actions }) => act(() => actions.logout())],
])('an unfolded coupon is bright until it is closed by %s', async (_, close) => {
  const app = await openCoupons();
  await app.press(/試合球/);
  await screen.findByText(CODE);
  expect(screen.getByText('他の割引との併用はできません。')).toBeOnTheScreen();
  await expectBrightness(1);
  await close(app);
  // 0.4 is the level from before the coupon was opened, so closing has to restore it.
  await expectBrightness(0.4);
  await waitFor(() => expect(screen.queryByText(CODE)).toBeNull());
});

test('the greeting shows once, also when a link opens the screen', async () => {
  // Undoes the `beforeEach` above. It has to come before the app mounts and reads the flag.
  await storage.delete('couponFirstTime');
  const { press, back, open } = await openCoupons();
  await press('Redeem Coupon');
  expect(await storage.get('couponFirstTime')).toBe(false);
  await back();
  // Set before the second visit, so that its request fails and the coupons on screen can only be
  // those of the first.
  standIn.failNext(/fetchCoupons/, 'offline');
  await open('coupon');
  await screen.findByRole('button', { name: 'Retry' });
  expect(screen.queryByText('Redeem Coupon')).toBeNull();
  await press(/試合球/); // the coupons of the last visit still work
  await screen.findByText(CODE);
});

// A gap in the user's answers, in the team's, or in both decides which questionnaire comes first.
test.each([
  [{ gender: '' }, {}, 'questionnaireUser'],
  [{}, { levelId: 1 }, 'questionnaireTeam'],
  [{ gender: '' }, { levelId: 1 }, 'questionnaireFirst'],
] as const)('with user %j and team %j a coupon leads to %s', async (user, team, route) => {
  // The gaps are made before the app mounts, so it loads the user and the team with them.
  store.update('users', store.find('users', { email: 'ann@example.com' })!, user);
  store.update('teams', store.rows('teams')[0]!, team);
  const { press, getState } = await openCoupons();
  await press(/試合球/);
  await press('Answer Questionnaires');
  expect(getState().route.names.at(-1)).toBe(route);
  expect(screen.queryByText(CODE)).toBeNull();
});

test('the questions can be answered later, from another page', async () => {
  store.update('teams', store.rows('teams')[0]!, { ageGroup: '' });
  const { press, back, getState } = await openCoupons();
  await press(/試合球/);
  await press('Answer Questionnaires');
  await press(/^Age Group/);
  await press('Adult');
  await screen.findByRole('button', { name: 'SEND' });
  // Leaves the form half done. Its "Continue" on the feed must bring the chosen age group back,
  // ready to send.
  await goBackTo('coupon');
  await goBackTo('feed');
  await press('Continue');
  await press('SEND');
  await waitFor(() => expect(getState().route.names).toEqual(['feed']));
  expect(store.rows('teams')[0]!.ageGroup).toBe('adult');
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();

  async function goBackTo(route: string) {
    while (getState().route.names.at(-1) !== route) await back(); // the sheet takes a moment to close
  }
});

test('coupons from before the answers load again in place of asking once more', async () => {
  const ann = store.find('users', { email: 'ann@example.com' })!;
  store.update('users', ann, { gender: '' });
  serveCoupons({ name: 'Dummy', dummy: true });
  const { press, actions } = await openCoupons();
  await screen.findByText('Dummy');
  store.update('users', store.get('users', ann.id)!, { gender: 'female' });
  // Meant for the request that follows `fetchMeOnly`: the changed user makes the screen ask for
  // its coupons again. As that fails, the dummy stays on screen although the questions are
  // answered.
  standIn.failNext(/fetchCoupons/, 'offline');
  await act(() => actions.fetchMeOnly());
  await screen.findByRole('button', { name: 'Retry' });
  // This tap must load the list again, which now succeeds, and not open the questionnaire dialog.
  await press(/Dummy/);
  await screen.findByText('試合球・練習球');
  expect(screen.queryByText('Answer Questionnaires')).toBeNull();
});

test('what each kind of coupon opens, and the activity that it records', async () => {
  const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  const record = jest.spyOn(analytics, 'addUserActivity');
  serveCoupons(
    { name: 'Unknown', couponType: 'scratch' },
    { name: 'Script', couponType: 'banner', code: 'javascript:alert(1)' },
    { name: 'Shop', couponType: 'banner', code: 'https://shop.example/a', url: 'https://shop.example/b' },
    { name: 'Dummy', dummy: true },
    { name: 'Plain', code: null },
  );
  const { press, user } = await openCoupons();
  for (const name of ['Script', 'Shop']) await user.press(await screen.findByRole('link', { name }));
  // Only one address is opened: the one in the shop's `code`, not the one in its `url`, and
  // nothing for the `javascript:` code.
  expect(openURL.mock.calls).toEqual([['https://shop.example/a']]);
  expect(screen.queryByText('Unknown')).toBeNull();
  await press(/Dummy/);
  await press('Answer Questionnaires');
  // The tap on the dummy opened a dialog, not a coupon, so the display stays as it was.
  await expectBrightness(0.4);
  await press(/Plain/);
  // The coupon has no code of its own, so the barcode shows the app's default one.
  await screen.findByText('A8029157462091853A');
  // The last three entries leave out the tap on "Script", which is recorded as well, although no
  // page opened.
  expect(record.mock.calls.slice(-3)).toEqual([
    ['coupon', 'coupons/imageBanner', 'Coupon-2', 'tap'],
    ['coupon', 'coupons/questionnaireModal', 'Coupon-3', 'tap'],
    ['coupon', 'coupons/coupon', 'Coupon-4', 'tap'],
  ]);
});

test('long names are cut, and long codes drawn smaller', () => {
  expect([18, 19].map((length) => truncateTail('x'.repeat(length)))).toEqual(['x'.repeat(18), `${'x'.repeat(16)}...`]);
  // Seven characters give 72 - 8 = 64 and nine give 48. Three would give 96 and are held at 72;
  // fourteen would give 8 and are raised to 40.
  expect([3, 6, 7, 9, 10, 14].map((length) => codeTextSize('x'.repeat(length)))).toEqual([72, 72, 64, 48, 40, 40]);
});
