/*
 * Mounts the app and checks the home screen by what stands on it: the order of its sections, what
 * hanging or refused requests leave visible, pulls, reminders and ads. The standIn global plays
 * the server: its store holds the records, and its methods delay, hold or refuse requests. Trouble
 * meant for the first load must be set up before mountApp, and trouble meant for a pull after the
 * page has loaded. Tests that mount twice unmount in between to check what a fresh start shows.
 * The last two tests call plain functions and mount nothing.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import dayjs from 'dayjs';
import { Linking } from 'react-native';
import { storage } from '@/api/storage';
import { appConfig } from '@/config/appConfig';
import { appConstants } from '@/config/appConstants';
import { pointsOf } from '@/screens/shared/scores/pointsOf';
import { mountApp } from '../../../test/app';
import { formatGameTime } from './widgets/RecentEndGameWidget';

const { standIn } = globalThis;
const { store } = standIn;
beforeEach(() => storage.save('isShownEventCoachMarks', 'ALL_SHOWN')); // its coach marks would cover an event's page

/** Presses the first button of that name. */
const press = async ({ user }: Awaited<ReturnType<typeof mountApp>>, name: string | RegExp, role = 'button') =>
  user.press((await screen.findAllByRole(role, { name }))[0]!);
/** The matching texts, from top to bottom. */
const order = (names: RegExp) => screen.getAllByText(names).map((it) => it.props.children);
/** Pulls to refresh the page with this text. */
async function pull(text: RegExp | string) {
  // Climbs from the text to the nearest native scroll view, whose refreshControl holds the
  // handler. The text must lie inside one: with no such ancestor the parent becomes null and the
  // loop throws.
  let page = screen.getAllByText(text)[0]!;
  while (page.type !== 'RCTScrollView') page = page.parent!;
  // The async act lets the state changes that the refresh sets off settle before the test goes on.
  await act(async () => page.props.refreshControl.props.onRefresh());
}

test('a team finds what comes next, its posts and the game without a score, and the way to each', async () => {
  const app = await mountApp();
  await press(app, /^League game: River Foxes/);
  await screen.findByRole('heading', { name: 'League game: River Foxes' });
  await app.back();
  await press(app, /Extra batting practice/);
  expect(await screen.findAllByRole('checkbox')).toHaveLength(3);
  await app.back();
  await press(app, 'Keep Score');
  // The editor must lie on top of 'feed' rather than replace it, since the single back below has
  // to return to the home screen for the next press.
  await waitFor(() => expect(app.getState().route.names).toEqual(['feed', 'editBaseballFinalScore']));
  await app.back();
  await press(app, 'See All: Upcoming Events', 'link');
  expect(screen.getByRole('tab', { name: 'Events' })).toBeSelected();
});

test('a result stands above the posts for a day, then with the season and the album below them', async () => {
  standIn.loadDemo();
  const shown = /^(Upcoming Events|Posts|Harbor Hawks|This season|Latest Albums)$/;
  standIn.slowNext(/GET .*\/stats$/, 200); // the album files come before the season
  const { getState } = await mountApp();
  await screen.findByText('Latest Albums');
  expect(order(shown)).toEqual(['Upcoming Events', 'Posts', 'Harbor Hawks', 'This season', 'Latest Albums']);
  await screen.unmount();

  // This getState belongs to the app just unmounted, but it still returns that app's last state,
  // which names the event of the shown result.
  const { eventId } = getState().recentCreatedFinalScore.data;
  // A change 23 hours old is still within the day. The next mount therefore puts Harbor Hawks
  // second and Posts third, the reverse of the first mount.
  store.update('scores', store.find('scores', { eventId })!, {
    updatedAt: dayjs().subtract(23, 'hours').toISOString(),
  });
  await mountApp();
  await screen.findByText('Latest Albums');
  expect(order(shown).slice(0, 3)).toEqual(['Upcoming Events', 'Harbor Hawks', 'Posts']);
});

test.each([
  [/GET .*\/posts/, 'Posts'],
  [/GET .*\/upcomingEvents/, 'Upcoming Events'],
  [/GET .*\/stats$/, 'This season'],
])('while %s hangs, the rest of the home screen shows; what comes late stands last', async (call, late) => {
  standIn.loadDemo();
  const shown = /^(Upcoming Events|Posts|Harbor Hawks|This season|Latest Albums)$/;
  const held = [standIn.holdNext(call), standIn.holdNext(call)]; // the events tab has a request of the same name
  await mountApp();
  await screen.findByText('Latest Albums');
  // Taken while the request is still held, so it lists the four other sections in the order the
  // user already sees.
  const before = order(shown);
  expect(before).toHaveLength(4);
  for (const release of held) release();
  await screen.findByText(late);
  // A late section must not push the others around. With the posts held, 'Posts' ends up fifth,
  // although the test above finds it second.
  expect(order(shown)).toEqual([...before, late]);
});

test.each([
  [/GET .*\/posts/, 'Upcoming Events', 'Posts'],
  [/GET .*\/upcomingEvents/, 'Posts', 'Upcoming Events'],
])('a pull while %s hangs does not say that there is nothing', async (call, shown, late) => {
  // The pull asks again, so the holds have to cover the requests of the first load and those of
  // the refresh. With too few, an answer could slip through and the late heading would appear
  // before the check.
  const held = [1, 2, 3, 4].map(() => standIn.holdNext(call));
  await mountApp();
  await screen.findByText(shown);
  await pull(shown);
  // Neither the first load nor the pull has an answer yet, so the section must be absent rather
  // than shown as empty.
  expect(screen.queryByText(late)).toBeNull();
  for (const release of held) release();
  await screen.findByText(late);
});

test('a new team is led to its first members, events and posts', async () => {
  const { id: teamId } = store.find('teams', { name: 'Alder Park Comets' })!;
  store.remove('events', { teamId });
  store.remove('posts', { teamId });
  // Bob goes first, while the team still has its other members. They are removed further down,
  // before Ann's turn.
  const bob = await mountApp({ as: 'bob@example.com' });
  await press(bob, 'Add Post');
  await screen.findByText('Attendance');
  await screen.unmount();

  const ann = store.find('users', { email: 'ann@example.com' })!;
  // Leaves Ann as the only member, the state in which the home screen offers to invite others.
  for (const { id, userId } of store.where('members', { teamId }))
    if (userId !== ann.id) store.remove('members', { id });
  const app = await mountApp();
  await screen.findByText('Add an Event First');
  // The ad that another test finds under this name must not appear for a team this new.
  expect(screen.queryByText('Riverside Sports')).toBeNull();
  await press(app, 'Invite Members');
  await waitFor(() => expect(app.getState().route.names.at(-1)).toBe('selectAddingTeamMembersMethods'));
  await screen.unmount();

  // Adds a post straight on the server. The next mount finds a team with a post but no events, so
  // the suggestion changes from 'Add an Event First' to 'Add Events!'.
  await standIn.as('ann@example.com', 'POST', `teams/${teamId}/posts`, {
    title: 'Hello',
    content: '',
    postType: 'post',
  });
  await mountApp();
  await screen.findByText('Add Events!');
  expect(screen.getByRole('button', { name: /Hello/ })).toBeOnTheScreen();
});

test('a pull on a dead line says so, and takes nothing away', async () => {
  standIn.loadDemo();
  await mountApp();
  await screen.findByText('This season');
  // Cut only after the season has come, so that the pull is what fails and 'This season' has to
  // survive from the earlier load.
  standIn.cutLine();
  await pull('Posts');
  await screen.findByText('Network request failed');
  expect(screen.getByText('This season')).toBeOnTheScreen();
});

test('a pull brings what others have written meanwhile; a switch of teams leaves nothing of the old one', async () => {
  standIn.loadDemo();
  const { actions, getState } = await mountApp();
  const { id } = getState().currentTeam;
  await screen.findByRole('button', { name: /Extra batting practice/ });
  // Sent as another user and past the mounted app, which can learn of the post only by asking the
  // server again.
  await standIn.as('bob@example.com', 'POST', `teams/${id}/posts`, {
    title: 'Lost glove',
    content: '',
    postType: 'post',
  });
  await pull('Posts');
  expect(await screen.findByRole('button', { name: /Lost glove/ })).toBeOnTheScreen();

  const other = getState().myTeams.data.find((team) => team.id !== id)!;
  await act(async () => void actions.setCurrentTeamIfNeeded(other));
  // Checked at once, with no waiting: the old team's posts must go with the switch itself, not
  // when the new team's posts arrive.
  expect(screen.queryByText('Lost glove')).toBeNull();
  expect(await screen.findByRole('button', { name: /Christmas dinner/ })).toBeOnTheScreen();
});

test('a hint that was closed stays away', async () => {
  store.remove('posts', { teamId: store.find('teams', { name: 'Alder Park Comets' })!.id });
  const app = await mountApp();
  // ReminderBanner builds this name from the close label and its own title, which tells its button
  // from other close buttons.
  await press(app, 'Close: Add Posts!');
  expect(await screen.findByText('No Post Yet')).toBeOnTheScreen();
  await screen.unmount();
  // A second start shows that the dismissal outlives the mounted app and is not just a flag in its
  // memory.
  await mountApp();
  expect(await screen.findByText('No Post Yet')).toBeOnTheScreen();
});

test('what failed to load says so, and comes at another try', async () => {
  standIn.refuseNext(/GET .*\/posts/, 422);
  standIn.refuseNext(/GET .*upcomingEvents/, 503); // the events tab's request
  standIn.refuseNext(/GET .*upcomingEvents/, 503);
  const app = await mountApp();
  // One button for the posts and one for the upcoming events, each in its own section.
  await waitFor(() => expect(screen.getAllByRole('button', { name: 'Retry' })).toHaveLength(2));
  // A failed load must not pass for an empty list; PostsWidget shows either the error or the empty
  // text.
  expect(screen.queryByText('No Post Yet')).toBeNull();
  // Only the first of the two buttons is pressed, yet both sections must recover below.
  await press(app, 'Retry');
  expect(await screen.findByRole('button', { name: /Extra batting practice/ })).toBeOnTheScreen();
  expect(await screen.findByRole('button', { name: /^League game: River Foxes/ })).toBeOnTheScreen();
});

test('what is missing without a word comes by itself', async () => {
  // Shortened so that the repeated requests come while the queries below are still waiting. The
  // cast only satisfies the constant's literal type.
  const delay = jest.replaceProperty(appConstants, 'RELOAD_DELAY', 20 as 2000);
  standIn.refuseNext(/getRecentGames/, 503);
  standIn.refuseNext(/GET .*todos/, 503);
  await mountApp();
  expect(await screen.findByRole('button', { name: 'Keep Score' })).toBeOnTheScreen();
  expect(await screen.findByRole('button', { name: /^To-Do List: \d/ })).toBeOnTheScreen();
  delay.restore();
});

test('an ad counts each time it is shown, and leads out of the app', async () => {
  // Replaced by a mock, so the press below opens nothing and the address can be checked.
  const open = jest.spyOn(Linking, 'openURL').mockResolvedValue();
  const seen = () => standIn.calls.filter((call) => call.includes('seen')).length;
  await mountApp();
  await screen.findByText('Riverside Sports');
  expect(screen.queryByText('Recommended for Your Team')).toBeNull(); // only in Japan
  await waitFor(() => expect(seen()).toBeGreaterThan(1));
  // The count is compared with the one before the second mount: if 2 views were recorded by then,
  // exactly 4 are expected after it. A view counted once per session, or twice per showing, would
  // fail.
  const before = seen();
  await screen.unmount();
  const app = await mountApp();
  await waitFor(() => expect(seen()).toBe(before + 2));
  await press(app, 'Learn More', 'link');
  await waitFor(() => expect(open).toHaveBeenCalledWith(expect.stringMatching(/ad$/)));
});

test('without an ad server, or when it fails, the home screen is there all the same', async () => {
  standIn.refuseNext(/v2$/, 500);
  await mountApp();
  await screen.findByText('Posts');
  expect(screen.queryByText('Riverside Sports')).toBeNull();
  await screen.unmount();
  // The first half had a server that answered with an error; from here on none is configured. Both
  // must leave the posts in place and show no ad.
  const server = jest.replaceProperty(appConfig, 'AD_SERVER', undefined);
  await mountApp();
  await screen.findByText('Posts');
  expect(screen.queryByText('Riverside Sports')).toBeNull();
  server.restore();
});

test('when a game was, in a word where there is one', () => {
  // Fixes the hour at 18:00 local time, so the expected words do not depend on when the test runs.
  // at(0) may even lie later today.
  const at = (daysAgo: number, allDay = false) =>
    formatGameTime({ startsAt: dayjs().subtract(daysAgo, 'days').hour(18).minute(0).toISOString(), allDay });
  expect([at(0), at(1), at(1, true)]).toEqual(['Today 18:00', 'Yesterday 18:00', 'Yesterday']);
  // Five days back there is no word for the day, so the date is written out. The brackets make
  // dayjs print 18:00 as it stands.
  expect(at(5)).toBe(dayjs().subtract(5, 'days').format('YYYY/MM/DD (ddd) [18:00]'));
});

test('each kind of sport counts its own points', () => {
  const common = { id: 1, createdAt: '' };
  // The pair is always our points, then theirs. The baseball score has latter set and still gives
  // [3, 1], so the batting order does not swap it, and a 0 stays a 0.
  expect([
    pointsOf({ __typename: 'BaseballScore', usRun: 3, opponentRun: 1, latter: true, ...common }),
    pointsOf({ __typename: 'FootballScore', usFullTime: 2, opponentFullTime: 2, ...common }),
    pointsOf({ __typename: 'WomensLacrosseScore', us: 0, opponent: 7, ...common }),
  ]).toEqual([
    [3, 1],
    [2, 2],
    [0, 7],
  ]);
});
