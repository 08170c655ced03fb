// The analytics and attribution events, judged by what reaches the two services.
import { appConfig } from '@/config/appConfig';
import { share } from '@/platform/share';
import { shareByLine } from '@/platform/shareByLine';
import { shareByMessenger } from '@/platform/shareByMessenger';
import { onPressInviteByLINE, onPressInviteByMessenger } from '@/screens/followers/invite/inviteChannels';
import { inviteMethods } from '@/screens/shared/invitations/inviteMethods';
import * as sharing from '@/screens/shared/sharing/share';
import { type AppStore, configureStore } from '@/store';
import { settled, signedIn } from './signedIn';

// Jest moves these calls above the imports, so the app's modules receive the mocks too. Each row
// then decides whether sharing succeeds, and no share sheet or other app is opened.
jest.mock('@/platform/share', () => ({ share: jest.fn() }));
jest.mock('@/platform/shareByLine', () => ({ shareByLine: jest.fn() }));
jest.mock('@/platform/shareByMessenger', () => ({ shareByMessenger: jest.fn() }));

/**
 * Kept from before the spy is installed; calling the global `fetch` inside the spy would call the
 * spy again.
 */
const { standIn, fetch: realFetch } = globalThis;
/**
 * Every event has its own token, so an event sent under another one's token fails the comparison.
 * Both addresses begin with the same host, by which the spy recognises them.
 */
const settings = {
  analyticsEventsURL: 'https://services.example/analytics',
  attributionURL: 'https://services.example/attribution',
  ADJUST_APP_TOKEN: 'app',
  ADJUST_EVENT_LOGIN: 'login1',
  ADJUST_EVENT_SIGNUP: 'signup',
  ADJUST_EVENT_CREATE_TEAM: 'team01',
  ADJUST_EVENT_CREATE_EVENT: 'event1',
  ADJUST_EVENT_POST: 'post01',
  ADJUST_EVENT_INVITE: 'invite',
  ADJUST_EVENT_SHARE: 'share1',
};
/**
 * Expected messages have the shape in which the spy records them: the address as `to`, with the
 * fields of the JSON body beside it.
 */
const logged = (name: string, params: object) => ({ to: settings.analyticsEventsURL, name, params });
const attributed = (eventToken: string) => ({ to: settings.attributionURL, appToken: 'app', eventToken });

let sent: object[];
beforeEach(() => {
  sent = [];
  // Written anew before each test, because the last test in the file removes two of these
  // settings.
  Object.assign(appConfig, settings);
  // Requests to the two services are recorded and then fail; all others go on to the former
  // `fetch`. Recording has to come before the error, or `sent` would stay empty.
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (to, request) => {
    if (!String(to).startsWith('https://services.example')) return realFetch(to, request);
    sent.push({ to, ...JSON.parse(String(request?.body)) });
    throw new Error('offline'); // which must not disturb the app
  });
});
afterEach(() => jest.restoreAllMocks());

/**
 * One way to trigger events. The test below calls `arrange`, `fail`, `run` and `run` again, so the
 * first run fails and the second succeeds.
 */
interface Row {
  /** Default: signed in. */
  arrange?: () => Promise<AppStore>;
  /** Makes the next `run` fail. */
  fail: () => unknown;
  /**
   * Called twice on the same store, so it must fill in whatever a form needs each time.
   */
  run: (store: AppStore) => Promise<unknown>;
  /**
   * Evaluated after the successful run, as some expected values, such as a new team's id, don't
   * exist earlier.
   */
  events: (store: AppStore) => object[];
}

/**
 * Returns a function, so the refusal is set up when the test calls `fail` and not while the table
 * is built.
 */
const refuse = (request: RegExp) => () => standIn.refuseNext(request, 503);
const signedOut = async () => configureStore();
const identity = { idStr: '77', email: 'zoe@example.com', name: 'Zoe' } as never;
type SocialLogin = 'fblogin' | 'appleLogin' | 'twitterLogin';

/**
 * Spreads the form as it is, which keeps everything an earlier social login may have put there.
 */
function signUp({ actions, getState }: AppStore) {
  actions.change('signupForm', {
    ...getState().signupForm,
    email: 'zoe@example.com',
    name: 'Zoe',
    password: 'long enough',
  });
  return actions.signup();
}
/**
 * An identity without an account must not count as a login. The store is handed on so that a
 * sign-up can follow in the same state.
 */
async function withUnknownIdentity(login: SocialLogin) {
  const store = configureStore();
  await store.actions[login](identity);
  expect(sent).toEqual([]); // no account yet, so no sign-in
  return store;
}
const socialLogin = (login: SocialLogin, method: string): Row => ({
  // Makes the identity known first: sign-up creates the account, and logging out leaves it for the
  // login under test. The sign-up's own events are cleared by the test afterwards.
  async arrange() {
    const store = await withUnknownIdentity(login);
    await signUp(store);
    await store.actions.logout();
    return store;
  },
  fail: refuse(/POST .*login/),
  run: ({ actions }) => actions[login](identity),
  events: () => [logged('login', { method }), attributed('login1')],
});
const signUpEvents = () => [logged('sign_up', { method: 'Email' }), attributed('signup')];

/**
 * Both ways of creating an event must send the same single attribution event and nothing to
 * analytics.
 */
const newEvent = (create: 'createEvent' | 'createGame'): Row => ({
  fail: refuse(/POST .*events$/),
  run({ actions }) {
    // Starts from an empty form on each run, so nothing from the refused attempt is carried over.
    actions.clearEventForm();
    actions.change('event.formData.title', 'Training');
    return actions[create]();
  },
  events: () => [attributed('event1')],
});

const team = { id: 7, name: 'Tigers', teamType: 'public', referralCode: 'T1' } as const;
const points = { Valid: true, Int64: 1 };
const game = { id: 5, title: 'Final', scoreUs: points, scoreOpponent: points } as never;
const tap = { screen: 'score', component: 'NavBar' };
/** `target` is what the share sheet reports. */
const shared = (target: string | undefined, run: () => Promise<unknown>, ...events: object[]): Row => ({
  // Sets the lasting answer of the share sheet; `fail` then puts a single empty answer in front of
  // it.
  async arrange() {
    jest.mocked(share).mockResolvedValue({ method: 'shared', target });
    return configureStore();
  },
  // Undefined stands for a share that didn't happen. It is used up by the first run, and the
  // second gets the answer from `arrange`.
  fail: () => jest.mocked(share).mockResolvedValueOnce(undefined),
  run,
  // A row without events expects an empty list, so even a successful share must send nothing
  // there, as with an invitation whose target app is unknown.
  events: () => events,
});
const invitation = (method: string) => [logged('invite', { method }), attributed('invite')];
/**
 * The item's id is expected as text, so a score with the number 8 is reported as '8'. The method
 * is the target that these rows pass to `shared`.
 */
const content = (content_type: string, item_id: string) => [
  logged('share', { content_type, item_id, method: 'mail' }),
  attributed('share1'),
];

const rows: Record<string, Row> = {
  'sign-in by e-mail': {
    arrange: signedOut,
    fail: refuse(/POST .*login/),
    run({ actions }) {
      actions.change('credentials', { email: 'ann@example.com', password: 'demo' });
      return actions.postLogin();
    },
    events: () => [logged('login', { method: 'Email' }), attributed('login1')],
  },
  'sign-in by Facebook': socialLogin('fblogin', 'Facebook'),
  'sign-in by Apple': socialLogin('appleLogin', 'Apple'),
  'sign-in by Twitter': socialLogin('twitterLogin', 'Twitter'),
  'sign-up by e-mail': { arrange: signedOut, fail: refuse(/confirmEmail/), run: signUp, events: signUpEvents },
  'sign-up with a social identity': {
    // The identity is met before the sign-up, and `fail` refuses a different request from the row
    // above. The sign-up events must wait until that one succeeds too.
    arrange: () => withUnknownIdentity('appleLogin'),
    fail: refuse(/applelink/),
    run: signUp,
    events: signUpEvents,
  },
  'a new team': {
    fail: refuse(/POST .*teams$/),
    run({ actions }) {
      actions.change('team.data.name', 'Owls');
      return actions.createTeam();
    },
    events: ({ getState }) => [
      logged('create_team', {
        team_id: standIn.store.where('teams', { name: 'Owls' })[0]!.id,
        user_id: getState().auth.user!.id,
      }),
      attributed('team01'),
    ],
  },
  'a new event': newEvent('createEvent'),
  'a new game for a score': newEvent('createGame'),
  'a new post': {
    fail: refuse(/POST .*posts$/),
    run({ actions }) {
      actions.change('post.formData.title', 'Dues');
      actions.change('post.formData.content', 'Please pay.');
      return actions.createPost();
    },
    events: () => [attributed('post01')],
  },
  'an invitation by LINE': {
    arrange: signedOut,
    // The first call reports false and later ones true, so an invitation that wasn't sent goes
    // uncounted.
    fail: () => jest.mocked(shareByLine).mockResolvedValueOnce(false).mockResolvedValue(true),
    run: async () => inviteMethods.line.invite(undefined as never, team),
    events: () => invitation('LINE'),
  },
  'an invitation link': shared('mail', () => sharing.onPressShareInviteLink(team), ...invitation('mail')),
  'a referral code': shared('mail', () => sharing.onPressShareReferralCode(team, ''), ...invitation('mail')),
  'a follower invitation': shared('mail', () => sharing.onPressInviteFollowerByUrl('', team), ...invitation('mail')),
  'a follower invitation by LINE': {
    arrange: signedOut,
    fail: () => jest.mocked(shareByLine).mockResolvedValueOnce(false).mockResolvedValue(true),
    run: () => onPressInviteByLINE({ teamName: 'Comets', url: '' }),
    // Invitations to followers have an analytics name of their own but share the attribution token
    // with the team invitations.
    events: () => [logged('invite/follower', { method: 'LINE' }), attributed('invite')],
  },
  'a follower invitation by Messenger': {
    arrange: signedOut,
    fail: () => jest.mocked(shareByMessenger).mockResolvedValueOnce(false).mockResolvedValue(true),
    run: () => onPressInviteByMessenger({ teamName: 'Comets', url: '' }),
    events: () => [logged('invite/follower', { method: 'Facebook' }), attributed('invite')],
  },
  'an invitation to an unknown app': shared(undefined, () => sharing.onPressShareInviteLink(team)),
  'a shared event': shared(
    'mail',
    () => sharing.onPressShareTeamHomePageEvent(team, game, '', tap),
    ...content('event', '5'),
  ),
  'an event shared to an unknown app': shared(
    undefined,
    () => sharing.onPressShareTeamHomePageEvent(team, game, '', tap),
    attributed('share1'),
  ),
  'a shared score': shared(
    'mail',
    () => sharing.onPressShareTeamHomePageScore(game, { id: 8 }, '', tap),
    ...content('score', '8'),
  ),
  'a shared formation': shared(
    'mail',
    () => sharing.onPressShareFormation(team, game, { id: 8 }, ''),
    ...content('score', '8'),
  ),
  'a score’s page for followers': shared(
    'mail',
    () => sharing.onPressShareFenwixEvent(game, tap, true),
    ...content('event', '5'),
  ),
  'a gift request': shared('mail', () => sharing.onPressShareGiftRequest('A gift', 'Please', tap)),
};

test.each(Object.entries(rows))('%s: sends its events once, and only on success', async (_, row) => {
  const store = await (row.arrange ?? signedIn)();
  // Drops what `arrange` has sent, for example the sign-up events before a social login.
  sent = [];
  row.fail();
  await row.run(store);
  expect(sent).toEqual([]);
  await row.run(store);
  await settled(store);
  // Number and order of the messages must match, while a message may hold further fields.
  expect(sent).toMatchObject(row.events(store));
});

test('without settings nothing is sent, and the log says so once for each service', async () => {
  const info = jest.spyOn(console, 'info').mockImplementation();
  // Both addresses are taken away after `beforeEach` has set them, so each service has to notice
  // it by itself.
  Object.assign(appConfig, { analyticsEventsURL: undefined, attributionURL: undefined });
  // Called twice on purpose: the second call must add no further line to the log.
  sharing.trackInvitation('LINE');
  sharing.trackInvitation('LINE');
  expect(fetch).not.toHaveBeenCalled();
  expect(info.mock.calls).toEqual([
    [expect.stringContaining('Analytics events: off')],
    [expect.stringContaining('Attribution events: off')],
  ]);
});
