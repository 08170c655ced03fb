/*
 * Checks what a page shows when the app has meanwhile read another record of the same kind.
 * Typically a test opens a record, covers or replaces it with another through a tapped push, cuts
 * the connection and returns to the first. With the line dead nothing can be read anew, so what is
 * on the screen then must have been kept from earlier. Other cases turn this round: a record that
 * was deleted or refused must not come back from what was kept, and an answer or vote that ended
 * under cover must show its real outcome.
 */
import { act, screen } from '@testing-library/react-native';
import { appConstants } from '@/config/appConstants';
import { openScore } from '@/navigation/openers/openScore';
import { addAlbumFiles } from '../../test/album';
import { mountApp } from '../../test/app';
import { untilQuiet } from '../../test/faults/faultTable';
import { markGuidesSeen } from '../../test/markGuidesSeen';
import { measureViews } from '../../test/measureViews';
import { tapPush } from '../../test/pushAndLinkMocks';

const { standIn } = globalThis;
const { store } = standIn;
const { RELOAD_DELAY } = appConstants;
// RELOAD_DELAY is read once, before a test changes it. appConstants is one shared object, so
// without this the 50 set below would carry over into the later tests.
afterEach(() => void Object.assign(appConstants, { RELOAD_DELAY }));

const idOf = (name: string) => store.find('users', { name })!.id;

test.each([
  {
    type: 'events',
    open: (app: App) => app.open('event', { eventId: store.find('events', { title: 'Season picnic' })!.id }),
    shown: ['Season picnic', 'Season party'],
    other: () => store.find('events', { title: 'League game: Hill Bears' })!.id,
    change: () => store.update('events', store.find('events', { title: 'Season picnic' })!, { title: 'Season party' }),
  },
  {
    type: 'teamMembers',
    // The page is opened by the user's id, while the push below names a row of members. The two
    // ids come from different tables.
    open: (app: App) => app.open('teamMember', { userId: idOf('Cy Diaz') }),
    shown: ['Pitcher', 'Umpire'],
    other: () => store.find('members', { name: 'Bob Cole' })!.id,
    change: () => store.update('members', store.find('members', { name: 'Cy Diaz' })!, { position: 'Umpire' }),
  },
])('a page of $type that another has covered shows on a dead line what was read, and then the newest', async (row) => {
  const { type, open, shown, other, change } = row;
  Object.assign(appConstants, { RELOAD_DELAY: 50 });
  // The photo belongs to the event that covers the page. If that event's album were still in the
  // store after going back, a 'Photo 1' button would give it away.
  addAlbumFiles(1, () => ({ eventId: other() }));
  await markGuidesSeen();
  const app = await mountApp();
  await open(app);
  await screen.findByText(shown[0]!);
  await act(async () => tapPush({ teamId: `${app.getState().currentTeam.id}`, type, id: `${other()}` }));
  await untilQuiet();
  // Proves that the covering page has really taken over. Otherwise the text found after going back
  // might never have left the screen.
  expect(screen.queryByText(shown[0]!)).toBeNull();
  // The record changes after the app has read it and before the line is cut. So the first text can
  // only come from what was kept, and the second only from a read after the reconnect.
  change();
  const reconnect = standIn.cutLine();
  await app.back();
  await untilQuiet();
  expect(screen.getByText(shown[0]!)).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: 'Photo 1' })).toBeNull(); // the other event's
  reconnect();
  await screen.findByText(shown[1]!);
});

test('an event that is opened again after another shows all that was read of it on a dead line', async () => {
  const [own, other] = ['Season picnic', 'League game: Hill Bears'].map((title) => store.find('events', { title })!.id);
  addAlbumFiles(1, () => ({ eventId: own }));
  await markGuidesSeen();
  const app = await mountApp();
  // A push carries its ids as text, hence the templates.
  const follow = async (id?: number) => {
    await act(async () => tapPush({ teamId: `${app.getState().currentTeam.id}`, type: 'events', id: `${id}` }));
    await untilQuiet();
  };
  await follow(own);
  await follow(other);
  const reconnect = standIn.cutLine();
  await follow(own);
  // The answers and the photo are checked besides the event, because a page that kept only the
  // event itself would lack them here. No 'Retry' means that nothing on the page reports a failed
  // load.
  expect(screen.getByRole('checkbox', { name: 'Theo Baker: Going' })).toBeEnabled();
  expect(screen.getByRole('button', { name: 'Photo 1' })).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
  reconnect();
});

test('an event beneath another game’s score still has its answers on a dead line', async () => {
  await markGuidesSeen();
  const app = await mountApp();
  const [own, game] = ['Season picnic', 'League game: Hill Bears'].map((title) => store.find('events', { title })!.id);
  await act(async () => tapPush({ teamId: `${app.getState().currentTeam.id}`, type: 'events', id: `${own}` }));
  await untilQuiet();
  // The score belongs to the other game, so loading it brings a different event into play while
  // the first page stays open beneath.
  await act(async () => openScore(app, { gameId: game! }));
  await untilQuiet();
  const reconnect = standIn.cutLine();
  await app.back();
  await untilQuiet();
  expect(screen.getByRole('checkbox', { name: 'Theo Baker: Going' })).toBeEnabled();
  reconnect();
});

test('an event that its user has deleted isn’t there again on a dead line', async () => {
  await markGuidesSeen();
  const app = await mountApp();
  const [own, other] = ['Season picnic', 'League game: Hill Bears'].map((title) => store.find('events', { title })!);
  const follow = async ({ id, teamId }: { id: number; teamId: number }) => {
    await act(async () => tapPush({ teamId: `${teamId}`, type: 'events', id: `${id}` }));
    await untilQuiet();
  };
  await follow(own!);
  await app.back();
  // The event is deleted from the app itself after its page has closed. What was read of it must
  // go then, since the dead line below can't tell the app that it no longer exists.
  await act(async () => void (await app.actions.deleteEvent(own!)));
  await follow(other!);
  const reconnect = standIn.cutLine();
  await follow(own!);
  // 'Retry' shows that the page did open and found nothing to show, so the missing title isn't
  // just a push that led nowhere.
  expect(screen.getByRole('button', { name: 'Retry' })).toBeOnTheScreen();
  expect(screen.queryByText('Season picnic')).toBeNull();
  reconnect();
});

test('an event that its user may no longer see isn’t shown as it was read before', async () => {
  await markGuidesSeen();
  await mountApp();
  const [own, other] = ['Season picnic', 'League game: Hill Bears'].map((title) => store.find('events', { title })!);
  const follow = async ({ id, teamId }: { id: number; teamId: number }) => {
    await act(async () => tapPush({ teamId: `${teamId}`, type: 'events', id: `${id}` }));
    await untilQuiet();
  };
  await follow(own!);
  await follow(other!);
  // The pattern ends after the number, so it fits a read of the event itself but not one of a path
  // below it, such as its answers. The line stays up here: the server replies, and its 403 has to
  // win over what was read before.
  standIn.refuseNext(/GET .*events\/\d+$/, 403, { message: 'For coaches only' });
  await follow(own!);
  expect(screen.getByText('For coaches only')).toBeVisible();
  expect(screen.queryByText('Season picnic')).toBeNull();
});

test('a profile that another has covered shows its own career on a dead line', async () => {
  standIn.loadDemo();
  measureViews();
  const app = await mountApp();
  const [bob, cy] = ['Bob Cole', 'Cy Diaz'].map((name) => store.find('members', { name })!.id);
  await app.open('teamMember', { teamMemberId: bob! });
  await app.user.press(await screen.findByRole('tab', { name: 'CAREER STATS' }));
  await untilQuiet();
  // Fits a text that is just a point and three digits, such as .333, but not 1.000. The texts are
  // compared in the order in which they are drawn.
  const averages = async () => (await screen.findAllByText(/^\.\d{3}$/)).map(({ props }) => props.children);
  // Taken before the other profile covers this one, as the value to compare with. findAllByText
  // fails if there is no match, so the list can't be empty.
  const own = await averages();
  await act(async () => tapPush({ teamId: `${app.getState().currentTeam.id}`, type: 'teamMembers', id: `${cy}` }));
  await untilQuiet();
  const reconnect = standIn.cutLine();
  await app.back();
  await untilQuiet();
  expect(await averages()).toEqual(own);
  reconnect();
});

test('an answer that was on its way when another event covered its page follows the server', async () => {
  await markGuidesSeen();
  const app = await mountApp();
  const [eventId, other] = ['Season picnic', 'League game: Hill Bears'].map(
    (title) => store.find('events', { title })!.id,
  );
  await app.open('event', { eventId: eventId! });
  const button = () => screen.findByRole('checkbox', { name: 'Theo Baker: Going' });
  await untilQuiet();
  // The pattern leaves out the first letter, so that it fits a path with either 'attendance' or
  // 'Attendance'.
  const answer = standIn.holdNext(/POST .*ttendance/);
  await app.user.press(await button());
  // The reply is still held back, so the tick is shown before the server has confirmed it.
  expect(await button()).toBeChecked();
  await act(async () => tapPush({ teamId: `${app.getState().currentTeam.id}`, type: 'events', id: `${other}` }));
  answer();
  await untilQuiet();
  // The server's row is changed after the reply has arrived. A box that is still ticked after
  // going back would show the app's own earlier answer, and an unticked one what the server holds
  // now.
  store.update('attendances', store.rows('attendances').at(-1)!, { going: false });
  await app.back();
  await untilQuiet();
  expect(await button()).not.toBeChecked();
});

test('a vote that has failed while another poll covered its page is no longer shown', async () => {
  await markGuidesSeen();
  const app = await mountApp();
  const teamId = `${app.getState().currentTeam.id}`;
  const addPoll = async (title: string) => {
    const poll = { title, postType: 'poll', choiceType: 'text', choices: [`${title}: yes`] };
    return ((await standIn.as('bob@example.com', 'POST', `teams/${teamId}/posts`, poll)) as { id: number }).id;
  };
  const [postId, other] = [await addPoll('Caps'), await addPoll('Socks')];
  await app.open('post', { postId });
  const answer = standIn.holdNext(/POST .*votes/);
  // The failures are set up before the press, while the reply is held, so the box can be seen
  // ticked first and the vote fails only once the other poll is in view.
  for (let i = 0; i < 2; i++) standIn.failNext(/POST .*votes/, 'offline');
  await app.user.press(await screen.findByRole('checkbox', { name: 'Caps: yes' }));
  expect(screen.getByRole('checkbox', { name: 'Caps: yes' })).toBeChecked();
  await act(async () => tapPush({ teamId, type: 'posts', id: `${other}` }));
  // Waiting for the other poll makes sure that it covers the page before the held reply is let go.
  await screen.findByRole('checkbox', { name: 'Socks: yes' });
  answer();
  await untilQuiet();
  const reconnect = standIn.cutLine();
  await app.back();
  await untilQuiet();
  expect(screen.queryByRole('checkbox', { checked: true })).toBeNull();
  reconnect();
});

type App = Awaited<ReturnType<typeof mountApp>>;

test.each(['at once', 'by “Retry” over another one'])(
  'an event that was deleted %s is not shown again',
  async (how) => {
    const [own, other] = ['League game: Hill Bears', 'Season picnic'].map((title) => store.find('events', { title })!);
    await markGuidesSeen();
    const app = await mountApp();
    const follow = async ({ id }: { id: number }) => {
      await act(async () => tapPush({ teamId: `${app.getState().currentTeam.id}`, type: 'events', id: `${id}` }));
      await untilQuiet();
    };
    await follow(own!);
    await app.goHome();
    // Only in the second case does the deletion fail at first. Its 'Retry' is then pressed while
    // the other event is open, so the deletion succeeds when the page in view is about a different
    // record.
    if (how !== 'at once') standIn.failNext(/DELETE/, 'offline', /DELETE/);
    await act(async () => void app.actions.deleteEvent(own!));
    await untilQuiet();
    await follow(other!);
    if (how !== 'at once') await app.user.press(screen.getByRole('button', { name: 'Retry' }));
    await untilQuiet();
    // Makes sure that the deletion has reached the server in both cases. Without it, the last
    // check would say nothing about deleted events.
    expect(store.get('events', own!.id)).toBeUndefined();
    const reconnect = standIn.cutLine();
    await follow(own!);
    expect(screen.queryByText('League game: Hill Bears')).toBeNull();
    reconnect();
  },
);

test('an event shows all that was read of it, also if another one has covered it while an answer was being sent', async () => {
  await markGuidesSeen();
  const app = await mountApp();
  const [eventId, other] = ['Season picnic', 'League game: Hill Bears'].map(
    (title) => store.find('events', { title })!.id,
  );
  await app.open('event', { eventId: eventId! });
  await untilQuiet();
  const button = (name: string) => screen.getByRole('checkbox', { name });
  const answer = standIn.holdNext(/POST .*ttendance/);
  await app.user.press(button('Theo Baker: Going'));
  await act(async () => tapPush({ teamId: `${app.getState().currentTeam.id}`, type: 'events', id: `${other}` }));
  await untilQuiet();
  await act(async () => answer());
  await untilQuiet();
  const reconnect = standIn.cutLine();
  await app.back();
  await untilQuiet();
  // The first box holds the answer that was confirmed under cover. The second belongs to somebody
  // who wasn't touched, so it shows that the rest of the answers are kept too, and not just the
  // one that was sent.
  expect(button('Theo Baker: Going')).toBeChecked();
  expect(button('Ann Baker: Going')).toBeEnabled();
  reconnect();
});

test.each([
  { type: 'videos', idsOf: () => addAlbumFiles(2) },
  {
    type: 'scores',
    // Adds a score for every event in the store. The test uses the first two ids.
    idsOf: () => store.rows('events').map(({ id: eventId, teamId }) => store.add('scores', { teamId, eventId, us: 1 })),
  },
])('what a push of $type has opened before is there on a dead line', async ({ type, idsOf }) => {
  const [own, other] = idsOf().map(({ id }) => id);
  await markGuidesSeen();
  const app = await mountApp();
  const follow = async (id?: number) => {
    await act(async () => tapPush({ teamId: `${app.getState().currentTeam.id}`, type, id: `${id}` }));
    await untilQuiet();
  };
  await follow(own);
  await follow(other);
  const reconnect = standIn.cutLine();
  await follow(own);
  expect(screen.getByRole('switch', { name: 'Like' })).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
  reconnect();
});

test('a tournament that is opened again after another shows its results on a dead line', async () => {
  standIn.loadDemo();
  const app = await mountApp();
  const teamId = app.getState().currentTeam.id!;
  const seasonId = store.where('seasons', { teamId }).at(-1)!.id;
  const open = async (name: string) => {
    // The tournament is handed over with no scores, so the results that are counted below must
    // have been loaded by the page.
    const tournament = { id: store.find('tournaments', { teamId, name })!.id, name, scores: [] };
    await app.open('byTournament', { seasonId, tournament });
    await untilQuiet();
  };
  await open('Eastside League');
  // getAllByText throws if nothing matches, so the count is at least 1 and the comparison at the
  // end can't pass with two empty pages.
  const results = screen.getAllByText(/^Likes: /).length;
  await open('Rose Cup');
  const reconnect = standIn.cutLine();
  await open('Eastside League');
  expect(screen.getAllByText(/^Likes: /)).toHaveLength(results);
  reconnect();
});
