import { act, fireEvent, screen, userEvent, waitFor } from '@testing-library/react-native';
import type { DestinationObject } from '@/api/records';
import { storage } from '@/api/storage';
import { mountApp } from '../../../test/app';
import { untilQuiet } from '../../../test/faults/faultTable';
import { markGuidesSeen } from '../../../test/markGuidesSeen';
import { signedIn } from '../../../test/signedIn';
import { openDestination } from './openDestination';

const { standIn } = globalThis;
const { store } = standIn;
const team = () => store.rows('teams')[0]!;
/**
 * Takes the last match, so several elements of the same name do not make the query throw, as
 * findByRole would.
 */
const press = async (name: string | RegExp, role: 'button' | 'switch' = 'button') =>
  fireEvent.press((await screen.findAllByRole(role, { name })).at(-1)!);
/**
 * Adds the row on the server only. The app learns of it with its next request, which the tests use
 * to let news arrive between two loads. The cast lets a test pass a kind as a plain string.
 */
const notifyAnn = (content: string, destinationObject: string, destinationId = 0) =>
  store.add('notifications', {
    teamId: team().id,
    userId: store.find('users', { email: 'ann@example.com' })!.id,
    content,
    destinationObject: destinationObject as DestinationObject,
    destinationId,
  });

beforeEach(markGuidesSeen);

test('the bell marks all as seen; a tap marks one as read and opens it, or says that it is gone', async () => {
  const post = store.find('posts', { title: 'Dues for the summer' })!;
  const { id } = notifyAnn('About dues', 'post', post.id);
  // No event has this id, so opening it must end in the message that it is gone.
  notifyAnn('About a deleted event', 'event', 999_999);
  const { back } = await mountApp();
  await press('Notifications: 2');
  await press(/^About dues.*Unread/);
  await screen.findByText(/^Please pay the \$40/);
  await back();
  await screen.findByRole('button', { name: /^About dues.*ago$/ });
  expect(store.get('notifications', id)).toMatchObject({ isRead: true });

  // The digit in the pattern limits the failure to the request that reads one notification. The
  // bell's request has no id and still succeeds.
  standIn.failNext(/PUT .*notifications\/\d/, 'offline');
  await press(/^About a deleted event/);
  await screen.findByText('The requested resource is not available.');
  await back();
  // As the request failed, the row has to be unread again.
  await screen.findByRole('button', { name: /^About a deleted event.*Unread/ });
  await back();
  // The name has no number although one row is still unread: the bell counts what is unseen, not
  // what is unread.
  await screen.findByRole('button', { name: 'Notifications' });
});

test('what has arrived since the bell’s last load is not counted once it was in view', async () => {
  const { actions, back } = await mountApp();
  notifyAnn('About dues', 'post');
  await press('Notifications');
  await screen.findByText('About dues');
  notifyAnn('About caps', 'post');
  // The refresh brings a row that is not yet seen while the list is open. The screen itself must
  // then send the update, as nobody presses the bell again.
  await act(() => actions.refreshNotifications());
  await screen.findByText('About caps');
  await waitFor(() => expect(store.rows('notifications').every(({ isSeen }) => isSeen)).toBe(true));
  await back();
  await screen.findByRole('button', { name: 'Notifications' });
});

test('what is read before the bell has its reply stays read', async () => {
  notifyAnn('About dues', 'post', store.find('posts', { title: 'Dues for the summer' })!.id);
  const { back } = await mountApp();
  // The $ keeps the hold to the bell's request. The one that marks a single row as read ends with
  // an id and goes through.
  const release = standIn.holdNext(/PUT .*notifications$/);
  await press('Notifications: 1');
  await press(/^About dues/);
  await waitFor(() => expect(store.rows('notifications')).toMatchObject([{ isRead: true }]));
  // The bell is answered only now, after the row was read. Its reply must not bring "Unread" back.
  await act(async () => release());
  await back();
  await screen.findByRole('button', { name: /^About dues.*ago$/ });
});

test('rows that the bell could not bring up to date say so, and "Retry" loads the new ones', async () => {
  notifyAnn('Old news', 'post');
  await mountApp();
  // Found before the second row is added, so the app has loaded only "Old news" when the bell is
  // pressed.
  const bell = await screen.findByRole('button', { name: 'Notifications: 1' });
  notifyAnn('Fresh news', 'post');
  standIn.failNext(/PUT .*notifications/, 'offline');
  await fireEvent.press(bell);
  await screen.findByText('Old news');
  await press('Retry');
  await screen.findByText('Fresh news');
});

test('no page is skipped after a failure or after the bell, and a new row comes with the next page', async () => {
  // 250 rows make two full pages of 100 and one of 50.
  for (let i = 0; i < 250; i++) notifyAnn(`News ${i}`, 'post');
  const { actions, getState } = await signedIn();
  const count = () => getState().notifications.data.length;
  // Holding the bell's answer makes the request for more overlap with it. Together they must leave
  // just the first 100 rows, not a gap or a second page.
  const answerBell = standIn.holdNext(/PUT .*notifications/);
  const bell = actions.updateNotifications();
  await actions.fetchMoreNotifications();
  answerBell();
  await bell;
  expect(count()).toBe(100);

  notifyAnn('Moves every row down by one', 'post');
  // The first of the next two calls fails, and the second has to load the page that was missed:
  // 100 + 100 = 200. The third brings the rest, 250 + 1 new row = 251.
  standIn.failNext(/GET .*notifications/, 'offline');
  await actions.fetchMoreNotifications();
  await actions.fetchMoreNotifications();
  expect(count()).toBe(200);
  await actions.fetchMoreNotifications();
  expect(count()).toBe(251);
});

test('a to-do opens its event, and goes once that is answered', async () => {
  const { getState } = await mountApp();
  await press(/^To-Do List: \d/);
  await waitFor(() => expect(getState().todos).toMatchObject({ loading: false, loaded: true }));
  const { content, destinationId } = getState().todos.data.find((it) => it.destinationObject === 'event')!;
  await fireEvent.press((await screen.findAllByRole('button', { name: content }))[0]!);
  // Wait for the event that the to-do names, so that the answer below is not given on another
  // record.
  await waitFor(() => expect(getState().event.data.id).toBe(destinationId));
  await fireEvent.press(await screen.findByRole('checkbox', { name: 'Ann Baker: Going' }));
  // The to-do must leave the app's own list without a refresh by the test.
  await waitFor(() => expect(getState().todos.data.map((it) => it.destinationId)).not.toContain(destinationId));
});

// Each row gives the origin, the kind, the expected push and, where one is due, the action that
// loads the record with its id. The last two are taken as rest parameters to keep the function's
// length at 3. With five plain parameters Jest would pass a done callback to the shorter rows and
// wait for it.
test.each([
  ['Notifications', 'event', ['event', { eventId: 7, from: 'Notifications' }], 'fetchEvent', 7],
  ['Todos', 'event', ['event', { eventId: 7, from: 'Todos' }], 'fetchEvent', 7],
  [
    'Notifications',
    'team_member',
    ['teamMember', { teamMemberId: 7, fromNewNotification: true }],
    'fetchTeamMember',
    7,
  ],
  ['Notifications', 'final_score', ['score'], 'fetchScoreById', 7],
  ['Todos', 'team_member_application', ['teamMemberApplication'], 'fetchTeamMemberApplication', 7],
  ['Todos', 'follower_application', ['followerApplication'], 'fetchFollowerApplication', 7],
  ['Notifications', 'referrals', ['referralList']],
  ['Notifications', 'follower_message', ['giftMessageDetail', { messageId: 'abc' }]],
  ['Notifications', 'follower_message_comment', ['giftComments', { messageId: 'abc' }]],
  ['Notifications', 'match_offer', ['matchOfferDetail'], 'fetchMatchOffer', 'abc'],
  ['Notifications', 'chats', []],
  ['Todos', 'post', ['post', { postId: 7 }], 'fetchPost', 7],
] as [from: 'Notifications' | 'Todos', kind: string, opens: unknown[], load?: string, id?: unknown][])(
  'in %s, "%s" opens %j',
  (from, kind, opens, ...[load, id]) => {
    const loads: unknown[] = [];
    // Runs its callback at once, so that loads begun inside a reload are recorded too.
    const reload = (begin: () => unknown) => begin();
    const get = (_: object, name: string) =>
      name === 'reload' ? reload : (first: unknown) => loads.push([name, first]);
    // Answers to whatever action name is asked for, so the test needs no list of actions. Each
    // call is noted as its name and first argument.
    const actions = new Proxy({}, { get });
    const push = jest.fn();
    const context = { actions, navigator: { push }, getState: () => ({ currentTeam: { id: 1, sportId: 6 } }) };
    // The two ids differ, 7 and 'abc', so a kind that reads the wrong field fails its row.
    // Referrals get 0, as those items carry no id.
    const item = { destinationObject: kind, destinationId: kind === 'referrals' ? 0 : 7, destinationStrId: 'abc' };
    openDestination(context as never, item as never, { from, isUnread: true });
    // Only as many arguments are compared as the row lists, so ['score'] checks the screen's name
    // alone. For "chats" the list is empty and no push at all is allowed: even one would give [[]]
    // instead of [].
    expect(push.mock.calls.map((call) => call.slice(0, opens.length))).toEqual(opens.length ? [opens] : []);
    if (load) expect(loads).toContainEqual([load, id]);
  },
);

describe('settings', () => {
  // Cuts the first 21 characters off each type, which leaves the short keys Push, Email and
  // Distance. The values are strings, such as 'true' or '51'.
  const stored = () =>
    Object.fromEntries(store.rows('settings').map((it) => [it.notificationType.slice(21), it.value]));
  const toggle = (name: string) => screen.getByRole('switch', { name });
  // Changes the team before the app mounts, so that its first load already has the Japanese
  // locale. It returns once the match offer section is there, but the values in it may still be
  // loading.
  async function openInJapan(place: { city?: string; placeId?: string } = {}) {
    store.update('teams', team(), { locale: 'ja', city: 'Yokohama', placeId: 'city-yokohama', ...place });
    const app = await mountApp();
    await app.open('teamNotifications');
    await screen.findByText('Recommended Match Offer Notification');
    return app;
  }

  test('a team outside Japan has only the main switches, and gets no defaults', async () => {
    const { open, getState } = await mountApp();
    await open('teamNotifications');
    await press('All Email Notification', 'switch');
    await waitFor(() => expect(getState().currentTeam.emailNotification).toBe(false));
    // Just the two main switches: the match offer section would add more.
    expect(screen.getAllByRole('switch')).toHaveLength(2);
    expect(stored()).toEqual({});
  });

  test.each([
    ['All Push Notification', /updatePushNotification/],
    ['All Email Notification', /emailNotification/],
    ['Push Notification', /updateTeamMemberNotificationSetting/],
  ])('%s is on if turning it off and on again has failed, also after "Retry"', async (name, call) => {
    await openInJapan();
    // The defaults are saved with the same request as the match offer switches. Wait until they
    // show before holding or failing requests.
    await screen.findByText('0 ~ 50 km');
    // The first press stays unanswered, so the second one comes while it is still under way.
    const release = standIn.holdNext(call);
    for (let i = 0; i < 4; i++) standIn.failNext(call, 'offline');
    await press(name, 'switch');
    await press(name, 'switch');
    await act(async () => release());
    await untilQuiet();
    // The last choice was "on", which is also what the server still has, so the failures must not
    // leave the switch off.
    expect(toggle(name)).toBeChecked();
    await userEvent.press(screen.getByRole('button', { name: 'Retry' }));
    await untilQuiet();
    expect(toggle(name)).toBeChecked();
  });

  test.each([
    ['All Push Notification', /updatePushNotification/],
    ['All Email Notification', /emailNotification/],
    ['Email Notification', /updateTeamMemberNotificationSetting/],
  ])('%s is off if the reply to turning it off was lost', async (name, call) => {
    await openInJapan();
    await screen.findByText('0 ~ 50 km');
    // The server carries out the change and only the reply is lost. One such loss must be made
    // good without the user, hence no "Retry" below.
    standIn.failNext(call, 'replyLost');
    await press(name, 'switch');
    // There is nothing on screen to wait for, as the check is that "Retry" does not appear. So
    // some time is let pass instead.
    await act(() => new Promise((done) => setTimeout(done, 100)));
    expect(toggle(name)).not.toBeChecked();
    expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
  });

  test('a main switch follows the team’s record if all replies to it were lost', async () => {
    const { actions, open } = await mountApp();
    await open('teamNotifications');
    // Loses two replies in a row, then loads the teams again, as their record is the one way left
    // to learn what the server has.
    const tapAndLoseReplies = async () => {
      for (let i = 0; i < 2; i++) standIn.failNext(/emailNotification/, 'replyLost');
      await press('All Email Notification', 'switch');
      await untilQuiet();
      await act(() => actions.refreshMyTeams());
    };
    await tapAndLoseReplies();
    await waitFor(() => expect(toggle('All Email Notification')).not.toBeChecked());

    standIn.failNext(/GET .*myteams/, 'offline'); // so the record in the store is older than what the switch shows
    await press('All Email Notification', 'switch');
    await untilQuiet();
    // By now the server went from on to off and back to on, and this turns it off again. The
    // switch has to follow the newly loaded record, not the older one.
    await tapAndLoseReplies();
    await waitFor(() => expect(toggle('All Email Notification')).not.toBeChecked());
  });

  test('a match offer switch shows what the server has once all replies to it were lost', async () => {
    await openInJapan();
    await screen.findByText('0 ~ 50 km');
    // Two lost replies, unlike the single one above, do bring up "Retry". The server has still
    // taken the change, so the switch must show off.
    for (let i = 0; i < 2; i++) standIn.failNext(/updateTeamMemberNotificationSetting/, 'replyLost');
    await press('Email Notification', 'switch');
    await screen.findByRole('button', { name: 'Retry' });
    await untilQuiet();
    expect(toggle('Email Notification')).not.toBeChecked();
  });

  test('a Japanese team starts with the defaults; changes are saved, and a failed one goes back until retried', async () => {
    await openInJapan();
    await screen.findByText('0 ~ 50 km');
    // One step up from the default of 50 gives 51.
    await fireEvent(screen.getByRole('slider'), 'accessibilityAction', { nativeEvent: { actionName: 'increment' } });
    await waitFor(() => expect(stored().Distance).toBe('51'));
    for (let i = 0; i < 2; i++) standIn.failNext(/updateTeamMemberNotificationSetting/, 'offline');
    await press('Email Notification', 'switch');
    await screen.findByText('The match offer notification setting was not saved.');
    // The failed change is undone on screen, and "Retry" then sends it again.
    expect(toggle('Email Notification')).toBeChecked();
    await press('Retry');
    await waitFor(() => expect(toggle('Email Notification')).not.toBeChecked());
    expect(stored()).toEqual({ Push: 'true', Email: 'false', Distance: '51' });

    // Turning off the main switch disables the match offer controls and shows them as off. The
    // choice beneath is kept: once the main switch is on again, Push is checked without being
    // pressed.
    await press('All Push Notification', 'switch');
    expect(toggle('Push Notification')).toBeDisabled();
    expect(toggle('Push Notification')).not.toBeChecked();
    expect(screen.getByRole('slider')).toBeDisabled();
    await press('All Push Notification', 'switch');
    await waitFor(() => expect(toggle('Push Notification')).toBeChecked());
  });

  test('if the defaults were not saved, the next start adds them to what was chosen since', async () => {
    // Three defaults at two tries each use up the six failures, so nothing is stored when the test
    // goes on.
    for (let i = 0; i < 6; i++) standIn.failNext(/updateTeamMemberNotificationSetting/, 'offline');
    const { actions } = await openInJapan();
    await untilQuiet();
    await press('Push Notification', 'switch');
    await waitFor(() => expect(stored().Push).toBe('true'));
    await fireEvent(screen.getByRole('slider'), 'accessibilityAction', { nativeEvent: { actionName: 'increment' } });
    // With no default stored, the distance starts at 0, and one step makes it 1.
    await waitFor(() => expect(stored().Distance).toBe('1'));
    // Loading again must fill in only what is missing. Email gets its default, while the chosen
    // distance stays 1 and does not become 50.
    await act(actions.fetchNotificationSetting);
    await waitFor(() => expect(stored()).toEqual({ Push: 'true', Email: 'true', Distance: '1' }));
  });

  test('a setting that is still being saved shows as it was chosen when its page is opened again', async () => {
    const { back, open } = await openInJapan();
    await screen.findByText('0 ~ 50 km');
    // The save is held across leaving and reopening the page, so the server still has the old
    // value when the switch is first checked.
    const release = standIn.holdNext(/updateTeamMemberNotificationSetting/);
    await press('Email Notification', 'switch');
    await back();
    await open('teamNotifications');
    expect(toggle('Email Notification')).not.toBeChecked();
    await act(async () => release());
    await waitFor(() => expect(stored().Email).toBe('false'));
    expect(toggle('Email Notification')).not.toBeChecked();
  });

  test('a drag that its page’s end interrupts chooses no distance', async () => {
    const { back, open } = await openInJapan();
    const slider = await screen.findByRole('slider');
    // Tests have no real layout, so the slider is told its width before a drag can be turned into
    // a distance.
    await fireEvent(slider, 'layout', { nativeEvent: { layout: { width: 324 } } });
    // A move without a release: the label changes, but nothing has been chosen yet when the page
    // closes.
    await fireEvent(slider, 'responderMove', { nativeEvent: { pageX: 300 } });
    expect(screen.queryByText('0 ~ 50 km')).toBeNull();
    await back();
    await open('teamNotifications');
    expect(await screen.findByText('0 ~ 50 km')).toBeVisible();
  });

  test('settings that failed to load offer "Retry"; without a place the slider leads to the team profile', async () => {
    standIn.failNext(/getTeamMemberNotificationSetting/, 'offline');
    const { getState } = await openInJapan({ placeId: '' });
    // Without loaded settings there is no slider, until "Retry" has fetched them.
    expect(screen.queryByRole('slider')).toBeNull();
    await press('Retry');
    await press("Set Team's Location");
    await press("Reset Team's Location");
    expect(getState().route.names.at(-1)).toBe('teamProfile.editTitle');
  });

  test('the prompt waits for the home tour, shows once, and leads to the settings', async () => {
    store.update('teams', team(), { locale: 'ja' });
    // Makes the prompt count as not yet shown.
    await storage.delete('isShownSetNotificationModal');
    const { actions, getState } = await mountApp();
    // Asks for the prompt anew each time and then reads the flag that the feed would act on.
    const isPrompted = async () => {
      await act(actions.getShownSetNotificationModal);
      return getState().notificationSetting.setNotificationModalVisible;
    };
    expect(await isPrompted()).toBe(false);
    await storage.save('isShownCoachMarks', true);
    // While the tour is on screen the prompt must still wait, even though the tour is already
    // stored as shown.
    await act(async () => void actions.showCoachMarks());
    expect(await isPrompted()).toBe(false);
    await act(async () => void actions.hideCoachMarks());
    // Nothing asks for the prompt between hiding the tour and this press, so the end of the tour
    // must bring it up.
    await press('Set Notification');
    await screen.findByText('Recommended Match Offer Notification');
    expect(await isPrompted()).toBe(false);
  });
});
