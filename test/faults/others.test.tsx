// Somebody else changes another field, or adds a row, while a form is open. Both changes must be on the server once it
// has been saved.
import { act, fireEvent, screen, userEvent, waitFor } from '@testing-library/react-native';
import type { Pair } from '@/api/records';
import { appConstants } from '@/config/appConstants';
import { toLocalISOString } from '@/utils/dates';
import type { Row, Table } from '../../standin/tables';
import { addAlbumFiles } from '../album';
import { FUTSAL } from '../football';
import { HANDBALL, openGoalGame, RUGBY } from '../goalGame';
import { markGuidesSeen } from '../markGuidesSeen';
import { measureViews } from '../measureViews';
import { addOffer, joinOffers } from '../seedOffers';
import { mountSmallTeam } from '../smallTeam';
import { type FaultApp, openApp, untilQuiet } from './faultTable';

const { standIn } = globalThis;
const { store } = standIn;
const [VOLLEYBALL, TENNIS, KENDO, SOFTBALL] = [1000, 2025, 3000, 10_000];
const ATTACK = 100_040; // a stat of volleyball
const up = { nativeEvent: { actionName: 'up' } };

// A date or time picker offers one choice.
jest.mock('@react-native-community/datetimepicker', () => {
  // Jest hoists this mock above the imports, so the factory has to require what it needs itself
  // and keep its constant inside.
  const { Button } = jest.requireActual('react-native');
  const HALF_AN_HOUR = 30 * 60_000;
  return ({ value, onValueChange }: { value: Date; onValueChange: (event: object, date: Date) => void }) => (
    <Button title="Half an hour later" onPress={() => onValueChange({}, new Date(value.getTime() + HALF_AN_HOUR))} />
  );
});

beforeEach(async () => {
  measureViews();
  await markGuidesSeen();
});

interface Game {
  teamId: number;
  eventId: number;
}
/**
 * Screens that are not about one game return no gameId, and testForms then passes 0 as the
 * eventId.
 */
type Opened = Pick<FaultApp, 'getState'> & { gameId?: number };
interface Form {
  /** Changes the server's data before the app starts. */
  prepare?: () => unknown;
  /** Opens the app; by default, as Ann at the Comets' home screen. */
  open?: () => Promise<Opened>;
  /** What the user presses, or types into the fields with these labels. The last step saves. */
  steps: (string | RegExp | Record<string, string> | (() => Promise<unknown>))[];
  /** The other person's change, just before the last step. */
  theirs: (game: Game) => unknown;
  /**
   * Read repeatedly until it matches `both`. An object may have more fields than `both` names, but
   * an array must agree in length and order, which is why many entries sort their result.
   */
  stored: (game: Game) => unknown;
  both: object;
}

/** If several match, the last is on the top screen. The tabs are below it. */
async function press(name: string | RegExp) {
  // Buttons go first; links, tabs, switches and radios are tried when no button has the name. The
  // lookup is a function because a render can replace the control between the wait and the press.
  // If nothing matches, getAllByRole throws and waitFor tries again.
  const control = () =>
    (screen.queryAllByRole('button', { name }).at(-1) ??
      screen.getAllByRole(/^(link|tab|switch|radio)$/, { name }).at(-1))!;
  await waitFor(() => expect(control()).toBeEnabled());
  await userEvent.press(control());
}

async function type(label: string, text: string) {
  // A label can match more than the text field, so other elements are passed over. While no field
  // matches, findLast gives undefined, the expectation below fails and waitFor looks again.
  const input = () => screen.getAllByLabelText(label).findLast((it) => it.type === 'TextInput')!;
  await waitFor(() => expect(input()).toBeOnTheScreen());
  await userEvent.paste(input(), text);
}

/** A step that waits, such as for a sheet to close. */
function until(name: string | RegExp, role = 'button') {
  // Returns a function instead of a promise, so that the search starts when testForms reaches this
  // step and not when the table is built.
  return () => screen.findByRole(role, { name });
}

/**
 * Makes one test of each form. It prepares the data, opens the app, goes through the steps, lets
 * the other person's change land around the last one, and then waits until the store holds both
 * changes. The fault decides when that change lands and whether the save gets its reply.
 */
function testForms(forms: Record<string, Form>, fault?: 'replyLost' | 'slow') {
  test.each(Object.entries(forms))('%s', async (_, { prepare, open = openApp, steps, theirs, stored, both }) => {
    await prepare?.();
    const { gameId: eventId = 0 }: Opened = await open();
    const game = { eventId, teamId: store.rows('teams')[0]!.id };
    for (const [i, step] of steps.entries()) {
      // The form must have finished loading before the other person's change. Otherwise it would
      // start from the new values, and there would be no conflict to test.
      await untilQuiet();
      if (i === steps.length - 1) {
        // Without a delay, the change lands after the form has loaded and before the save starts,
        // so the form holds an outdated copy while the server already has the new one.
        if (fault !== 'slow') theirs(game);
        // The server carries out the save but its answer gets lost, so the app cannot tell from
        // the reply whether its change was stored.
        if (fault === 'replyLost') standIn.failNext(/^PUT| update/, fault);
        // The save reads the record first. Its reply is on its way while the other person saves.
        if (fault === 'slow') standIn.afterNext(/^GET| (get|fetch)/i, () => theirs(game));
      }
      if (typeof step === 'function') await step();
      else if (typeof step === 'string' || step instanceof RegExp) await press(step);
      else for (const [label, text] of Object.entries(step)) await type(label, text);
    }
    await untilQuiet();
    // The first write may have undone the other person's change, and putting it back takes further
    // requests. Hence the store is polled here instead of being read once.
    await waitFor(() => expect(stored(game)).toMatchObject(both));
    // Matching data is not enough: a leftover Retry button would mean that the app still counts
    // the save as failed.
    expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
  });
}

/** Two people change different fields of the record that has these `fields`. */
function record<Name extends Table>(
  table: Name,
  fields: Partial<Row<Name>>,
  mine: Partial<Row<Name>>,
  theirs: Partial<Row<Name>>,
) {
  // Set by theirs() and used by stored(), so theirs() has to run first. The row is remembered by
  // id because the change may rename it: once Bats has become Wooden bats, a search by the old
  // name would find nothing. `mine` and `theirs` should name different fields, since on a clash
  // the spread keeps theirs.
  let id = 0;
  return {
    theirs() {
      ({ id } = store.update(table, store.find(table, fields)!, theirs));
    },
    stored: () => store.get(table, id),
    both: { ...mine, ...theirs },
  };
}

const teamSettings = ['Menu', 'Team Settings'];
const information = [...teamSettings, 'Information'];
const member = [...teamSettings, /^Members/, /^Team Members/, /^Cy Diaz/, 'Edit'];
const comets = { name: 'Alder Park Comets' };
const description = 'We play on Sundays';
const ann = { email: 'ann@example.com' };
const picnic = { title: 'Season picnic' };

// The whole table runs three times: with the other change made before the save, with that and a
// lost reply to the save, and with the change landing while the save is reading the record.
describe.each([undefined, 'replyLost', 'slow'] as const)('fields of a record; fault: %s', (fault) => {
  const offers = ['Events', 'List', 'Offers', 'More actions: Friendly'];
  // The offer is stored under Ann's user id and the team that joinOffers returns, before the app
  // starts. Both forms about offers use it.
  const prepareOffer = () => {
    const { id: teamId } = joinOffers();
    addOffer('Friendly', {}, { teamId, userId: store.find('users', ann)!.id });
  };
  testForms(
    {
      event: {
        steps: ['Events', 'List', /^Season picnic/, 'More actions', 'Edit', { Title: 'Barbecue' }, 'SAVE'],
        ...record('events', { title: 'Season picnic' }, { title: 'Barbecue' }, { content: 'Bring chairs' }),
      },
      'an event’s notes, to which both add a line': {
        // The stored notes have Windows line ends, while the text typed below has plain ones. The
        // merge must therefore not take every line for a changed one.
        prepare: () =>
          store.update('events', store.find('events', picnic)!, { content: 'Who brings what?\r\n\r\nSee you!' }),
        steps: [
          ...['Events', 'List', /^Season picnic/, 'More actions', 'Edit'],
          ...[{ Content: 'Who brings what?\nAnn: salad\n\nSee you!' }, 'SAVE'],
        ],
        // Lee's line goes into the very place where Ann adds hers, right after the question, so
        // the merge has to keep two insertions at one spot.
        theirs: () =>
          store.update('events', store.find('events', picnic)!, {
            content: 'Who brings what?\r\nLee: drinks\r\n\r\nSee you!',
          }),
        // Sorted, because either added line may come first. Splitting at \r\n also checks the line
        // ends: a plain \n left in the text would keep two lines together in one element. The
        // merged notes give five elements, one of them the empty line.
        stored: () => store.find('events', picnic)!.content.split('\r\n').sort(),
        both: ['', 'Ann: salad', 'Lee: drinks', 'See you!', 'Who brings what?'],
      },
      post: {
        steps: [/^See All: Posts/, 'Dues for the summer', 'More actions', 'Edit', { Content: 'By all' }, 'SAVE'],
        ...record('posts', { title: 'Dues for the summer' }, { content: 'By all' }, { title: 'Dues' }),
      },
      member: {
        steps: [...member, { Position: 'Umpire' }, 'SAVE'],
        ...record('members', { name: 'Cy Diaz' }, { position: 'Umpire' }, { number: '44', role: 'administrator' }),
      },
      'member who has left': {
        steps: [...member, 'Member has left your team', 'Delete Directly', 'OK'],
        ...record('members', { name: 'Cy Diaz' }, { leftAt: expect.stringMatching(/./) }, { bio: 'Ten seasons' }),
      },
      'team profile': {
        steps: [...teamSettings, /^Team Profile/, /^Edit/, { Description: description }, 'SAVE'],
        ...record('teams', comets, { description }, { instagramUsername: 'comets', city: 'Yokohama' }),
      },
      'chat settings': {
        steps: [...teamSettings, /^Manage Chat Room/, /^Manage Chat Room/, 'Member', until(/Room.*Member$/), 'SAVE'],
        ...record('teams', comets, { manageChatRoom: 'member' }, { description }),
      },
      'privacy settings': {
        steps: [...teamSettings, /^Public Setting/, 'Public Team Information', 'SAVE'],
        ...record('teams', comets, { teamType: 'public' }, { description }),
      },
      'team made public to invite followers': {
        steps: ['Menu', 'Invite Followers', /^Share Invitation Link/, 'Public Team Information', 'OK'],
        ...record('teams', comets, { teamType: 'public' }, { description }),
      },
      equipment: {
        steps: [...information, /^Equipment/, /^Bats/, 'More actions', 'Edit', { Description: 'Six' }, 'SAVE'],
        ...record('equipments', { name: 'Bats' }, { description: 'Six' }, { name: 'Wooden bats', required: true }),
      },
      location: {
        steps: [...information, /^Locations/, /^Willow Creek Stadium/, 'Edit', { Description: 'Park behind' }, 'SAVE'],
        ...record(
          'locations',
          { name: 'Willow Creek Stadium' },
          { description: 'Park behind' },
          { name: 'Willow Park' },
        ),
      },
      opponent: {
        steps: [
          ...[...information, /^Opponents/, /Harbor Hawks/, 'More actions', 'Edit Opponent'],
          ...[{ Description: 'Fast' }, 'SAVE'],
        ],
        ...record('opponents', { name: 'Harbor Hawks' }, { description: 'Fast' }, { name: 'Bay Hawks' }),
      },
      'opponent’s player': {
        steps: [
          ...[...information, /^Opponents/, /Harbor Hawks/, 'Members', /^Cole Reyes/, 'Edit'],
          ...[{ Position: 'Catcher' }, 'SAVE'],
        ],
        ...record('opponentMembers', { name: 'Cole Reyes' }, { position: 'Catcher' }, { number: '44' }),
      },
      season: {
        steps: [...information, /^Seasons/, /^This season/, 'Edit', { Description: 'Ten games' }, 'SAVE'],
        ...record('seasons', { name: 'This season' }, { description: 'Ten games' }, { name: 'Spring' }),
      },
      tournament: {
        steps: [...information, /^Tournaments/, /^Rose Cup/, 'Edit', { Description: 'Eight teams' }, 'SAVE'],
        ...record('tournaments', { name: 'Rose Cup' }, { description: 'Eight teams' }, { name: 'Tulip Cup' }),
      },
      'own profile': {
        steps: ['Menu', 'Settings', /^Account Settings/, { Name: 'Ann Moore' }, 'SAVE'],
        ...record('users', ann, { name: 'Ann Moore' }, { gender: 'male' }),
      },
      'match offer': {
        prepare: prepareOffer,
        steps: [...offers, 'Edit', { Title: 'Friendly game' }, 'SAVE'],
        ...record('matchOffers', { title: 'Friendly' }, { title: 'Friendly game' }, { maxTeams: 3 }),
      },
      'match offer’s status': {
        prepare: prepareOffer,
        steps: [...offers, 'Edit Status', /^Closed/, 'Save'],
        ...record('matchOffers', { title: 'Friendly' }, { isOpen: false }, { title: 'Friendly game' }),
      },
      'album photo': {
        prepare: () => addAlbumFiles(1, () => ({ publishLevel: 'fan' })),
        steps: ['Album', 'All Media', 'Photo 1', 'More actions', 'Edit', { Title: 'Dugout' }, 'SAVE'],
        ...record('albumFiles', { title: 'Photo 1' }, { title: 'Dugout' }, { publishLevel: 'private' }),
      },
      'photo linked to an event': {
        prepare: () => addAlbumFiles(1, () => ({ publishLevel: 'fan' })),
        steps: [
          ...['Album', 'All Media'],
          () => userEvent.longPress(screen.getByRole('button', { name: 'Photo 1' })),
          ...['Link to Event', /^League game: Hill Bears/, 'SAVE'],
        ],
        // Changes two fields of the photo that linking it to an event has nothing to do with, so
        // record() isn't enough: the expected event is known by its title, not by its id.
        theirs: () =>
          store.update('albumFiles', store.rows('albumFiles')[0]!, { title: 'Dugout', publishLevel: 'private' }),
        // Until the link is stored no event may be found, and the title is then undefined. That
        // fails the match, and the caller tries again.
        stored() {
          const { title, publishLevel, eventId } = store.rows('albumFiles')[0]!;
          return [title, publishLevel, store.get('events', eventId)?.title];
        },
        both: ['Dugout', 'private', 'League game: Hill Bears'],
      },
      'thresholds of the stats': {
        // The other person's change updates the first row of this table, so a row has to exist
        // before the app starts.
        prepare: () => store.add('baseballSettings', { teamId: store.find('teams', comets)!.id }),
        steps: [...teamSettings, 'Stats', /^Min IP/, '0.7', until('Min IP 0.7'), 'SAVE'],
        // Both people change the same settings row: the user sets the innings pitched to 0.7, the
        // other person the innings per game to 9.
        theirs: () => store.update('baseballSettings', store.rows('baseballSettings')[0]!, { inningsPerGame: 9 }),
        stored: () => store.rows('baseballSettings')[0],
        both: { minInningsPitched: 0.7, inningsPerGame: 9 },
      },
    },
    fault,
  );
});

/** How often Cy was told of the picnic's new title. */
function countNotifications() {
  // Notifications belong to users and not to members, so Cy's user id is looked up first. The
  // content has to match exactly, which leaves out notices about anything else.
  const { userId } = store.find('members', { name: 'Cy Diaz' })!;
  return store.where('notifications', { userId, content: 'Event changed: Barbecue' }).length;
}

test('a save that is sent again, as it has undone somebody else’s, notifies the team once', async () => {
  const { openModal } = await openApp();
  const { id } = store.find('events', picnic)!;
  await openModal('editEvent', { eventId: id });
  await untilQuiet();
  await type('Title', 'Barbecue');
  // Lands just after the save has read the event, so the write that follows still carries the old
  // content and removes Chairs. The app has to notice this and send the event again.
  standIn.afterNext(/^GET .*events\/\d+$/, () =>
    store.update('events', store.get('events', id)!, { content: 'Chairs' }),
  );
  await press('SAVE');
  // Title and content are together in the store only after the repeated save, so the count below
  // includes whatever that repetition has sent.
  await waitFor(() => expect(store.get('events', id)).toMatchObject({ title: 'Barbecue', content: 'Chairs' }));
  expect(countNotifications()).toBe(1);
});

test('whoever signs out while a reminder is being saved for which others have left no room reads that on the sign-in page', async () => {
  const { getState, goHome, open } = await openApp();
  const ofTeam = { teamId: getState().currentTeam.id!, type: 'event' } as const;
  // Starts from a single known reminder, so that the form sees room for another one when it loads.
  store.remove('reminders', {});
  store.add('reminders', { ...ofTeam, interval: 24 });
  await open('reminderSetting');
  await untilQuiet();
  await press('Add Notification');
  await press(/Please Select/);
  await press('1 week before');
  // Added after the form has loaded, so the form doesn't know of them. With the one at 24 hours,
  // the team now has three event reminders, and the user's fourth finds no room.
  for (const interval of [48, 72]) store.add('reminders', { ...ofTeam, interval });
  // Keeps the save waiting for its read of the reminders, so that the user can leave the form and
  // press Logout before it learns that there is no room.
  const answer = standIn.holdNext(/GET .*reminderSettings/);
  await press('SAVE');
  await goHome();
  await press('Menu');
  await press('Logout');
  // Released only after Logout was pressed. The refusal therefore arrives while the user is
  // signing out, and the message has to outlast the signed-in screens.
  await act(async () => answer());
  await waitFor(() => expect(getState().auth.user).toBeNull());
  await screen.findByText(/1 week before.* not saved/);
});

test.each<[string, (reconnect: () => void, app: FaultApp) => unknown]>([
  [
    'with the SAVE after one that didn’t reach the server',
    async (reconnect) => {
      // This SAVE is pressed while the line is cut. The button becoming enabled again shows that
      // the attempt is over, and only then does the connection return for the second SAVE.
      await press('SAVE');
      await waitFor(() => expect(screen.getByRole('button', { name: 'SAVE' })).toBeEnabled());
      reconnect();
      await press('SAVE');
    },
  ],
  [
    'behind the message, once the form has closed and the server answers',
    async (reconnect, { actions }) => {
      // Here the form is gone, so there is no SAVE left to press. The follow-up has to happen by
      // itself once the line is back.
      await press('Close');
      reconnect();
      await waitFor(async () => {
        // Any request that gets an answer would do; it lets the app see that the server can be
        // reached. It is sent again on each try, until the Retry button has gone.
        await act(() => actions.fetchSports());
        expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
      });
    },
  ],
])('what a save without a reply has undone of somebody else’s comes back %s', async (_, goOn) => {
  // Shortens the waits to 300 and 200 milliseconds, so that the test needn't sit through the real
  // ones. The casts concern the types alone; the numbers on the left are what the app reads.
  const times = [
    jest.replaceProperty(appConstants, 'TIMEOUT', 300 as 30_000),
    jest.replaceProperty(appConstants, 'REPEAT_DELAY', 200 as 4000),
  ];
  const app = await openApp();
  const { id } = store.find('events', picnic)!;
  await app.openModal('editEvent', { eventId: id });
  await untilQuiet();
  await type('Title', 'Barbecue');
  // The other person's content arrives between the save's read and its write, so the write puts
  // the old content back.
  standIn.afterNext(/^GET .*events\/\d+$/, () =>
    store.update('events', store.get('events', id)!, { content: 'Chairs' }),
  );
  // Does nothing until the PUT has gone through, as cutLine is called only then and returns the
  // function that restores the connection.
  let reconnect = () => {};
  standIn.failNext(/^PUT .*events/, 'replyLost');
  // Cutting the line right after the write keeps the app from finding out what became of it: the
  // reply is lost, and further requests don't get through either.
  standIn.afterNext(/^PUT .*events/, () => {
    reconnect = standIn.cutLine();
  });
  await press('SAVE');
  await screen.findByRole('button', { name: 'Retry' });
  // Proves the starting point: the write did reach the server and did remove Chairs, although the
  // app shows Retry as if nothing had been saved.
  expect(store.get('events', id)).toMatchObject({ title: 'Barbecue', content: expect.not.stringMatching('Chairs') });
  // The arrow looks up `reconnect` when it is called, so it uses the function that cutLine
  // returned and not the empty one from the start.
  await goOn(() => reconnect(), app);
  await waitFor(() => expect(store.get('events', id)).toMatchObject({ title: 'Barbecue', content: 'Chairs' }));
  // The event was saved more than once, but the team is told of its new title a single time.
  expect(countNotifications()).toBe(1);
  for (const time of times) time.restore();
});

// The follow-up of the first save compares the event with what that save sent. Season picnic, put
// back by the second save, must not look to it like somebody else's change that has undone
// Barbecue.
test('whoever puts a value back with a second save has it so, although the first is still being followed up', async () => {
  const { openModal } = await openApp();
  const { id } = store.find('events', picnic)!;
  async function save(fields: Record<string, string>) {
    await openModal('editEvent', { eventId: id });
    await untilQuiet();
    for (const [label, text] of Object.entries(fields)) {
      await userEvent.clear(screen.getByLabelText(label));
      await type(label, text);
    }
    await press('SAVE');
    // The SAVE button disappears with the form. The slowed request takes two seconds, longer than
    // waitFor's usual limit of one, so the limit is raised.
    await waitFor(() => expect(screen.queryByRole('button', { name: 'SAVE' })).toBeNull(), { timeout: 5000 });
  }
  standIn.slowNext(/^PUT .*events/, 2000); // it is looked at again after as long as it took
  await save({ Title: 'Barbecue' });
  await save({ Title: picnic.title, Content: 'Chairs' });
  // Outlasts the moment at which the first save is looked at again. Checking earlier could pass
  // before the follow-up had a chance to bring Barbecue back. It runs inside act because the app
  // may update its state meanwhile.
  await act(() => new Promise((done) => setTimeout(done, 2000)));
  expect(store.get('events', id)).toMatchObject({ ...picnic, content: 'Chairs' });
});

const memberId = (name: string) => store.find('members', { name })!.id;
/**
 * Sorted by name, so comparisons don't depend on the order in which the rows were stored. An id
 * without a member gives undefined instead of an error.
 */
const namesOf = (ids: number[]) => ids.map((id) => store.get('members', id)?.name).sort();

const playersOf = (eventId: number) => namesOf(store.where('players', { eventId }).map(({ player }) => player));
/**
 * Opens the small tennis team and takes the last event in the store as the game. Saving is left to
 * the caller, so that each test can first set up what happens during the save.
 */
async function openTennisGame() {
  const { actions, openModal } = await mountSmallTeam(TENNIS);
  const { id: eventId, teamId } = store.rows('events').at(-1)!;
  // Opens the editor and presses Beth's name in the list of players, which adds her if she is out
  // and takes her out if she is in. It ends back on the form with nothing saved yet.
  async function toggleBeth() {
    await openModal('editEvent', { eventId });
    for (const name of [/^Players/, /^Beth Okafor/, 'Back']) {
      await untilQuiet();
      await press(name);
    }
  }
  return { eventId, teamId, actions, openModal, toggleBeth };
}

test.each<[string, boolean, () => unknown]>([
  ['has them still', true, () => expect(playersOf(store.rows('events').at(-1)!.id)).toContain('Beth Okafor')],
  ['is told that they have no room', false, () => screen.getByText(/^Only 2 can play.*Not added yet: Beth Okafor$/)],
])('who picks a player, and somebody’s older copy with another lands just after, %s', async (_, hasRoom, check) => {
  const { eventId, teamId, toggleBeth } = await openTennisGame();
  // Empties the game before the editor loads, so that Beth is the only player whom this save
  // sends.
  if (hasRoom) store.remove('players', { eventId });
  await toggleBeth();
  // Runs right after Beth has been saved and replaces all players, as an older copy would that
  // doesn't know of her. With Cara alone there is one place left for Beth; with Cara and Dora the
  // limit of two is reached, and the user has to be told.
  standIn.afterNext(/^PUT .*events/, () => {
    store.remove('players', { eventId });
    for (const name of hasRoom ? ['Cara Lind'] : ['Cara Lind', 'Dora Weiss'])
      store.add('players', { eventId, teamId, player: memberId(name) });
  });
  await press('SAVE');
  await waitFor(check, { timeout: 5000 });
  // Bringing Beth back must not cost the other person their own pick, whether or not there was
  // room.
  expect(playersOf(eventId)).toContain('Cara Lind');
});

test('what a save has undone of somebody else’s is put back, although its user signs out at once', async () => {
  const { actions, eventId, toggleBeth } = await openTennisGame();
  await toggleBeth();
  // The save that follows carries the content read before this change, so Chairs is lost until the
  // app puts it back.
  standIn.afterNext(/^GET .*events\/\d+$/, () =>
    store.update('events', store.get('events', eventId)!, { content: 'Chairs' }),
  );
  // The slow reply makes sure that the work is still going on when the form has closed and the
  // user signs out.
  standIn.slowNext(/^PUT .*events/, 500);
  await press('SAVE');
  await waitFor(() => expect(screen.queryByRole('button', { name: 'SAVE' })).toBeNull());
  // The store is read right after this without waitFor, so logout may not resolve before Chairs
  // has been put back.
  await act(() => actions.logout());
  expect(store.get('events', eventId)).toMatchObject({ content: 'Chairs' });
});

test('who takes out a game’s last player while somebody changes its privacy has them out', async () => {
  const { eventId, actions, openModal } = await openTennisGame();
  await openModal('editEvent', { eventId });
  await untilQuiet();
  // Sets the form's value through the store's action instead of the screen, as this test is about
  // the request and not about the control.
  await act(async () => actions.change('event.formData.publishLevel', 'private'));
  // The other person empties the game after the save has begun reading, so the app still holds the
  // old list of players.
  standIn.afterNext(/^GET .*opponentPlayers$/, () => store.remove('players', { eventId }));
  await act(() => actions.updateEventPrivacy(eventId));
  // Saving the privacy must not send the old list back for good: the game has to end up without
  // players and with the new level.
  await waitFor(() => expect(playersOf(eventId)).toEqual([]), { timeout: 5000 });
  expect(store.get('events', eventId)).toMatchObject({ publishLevel: 'private' });
});

test('a player whom a second save takes out of a game stays out, although the first is still being followed up', async () => {
  const { eventId, toggleBeth } = await openTennisGame();
  const isPlaying = () => !!store.find('players', { eventId, player: memberId('Beth Okafor') });
  // Polls for up to five seconds, as the first save below is slowed to three.
  const isStored = (playing: boolean) => waitFor(() => expect(isPlaying()).toBe(playing), { timeout: 5000 });
  await toggleBeth();
  standIn.afterNext(/^GET .*events\/\d+$/, () =>
    store.update('events', store.get('events', eventId)!, { content: 'Chairs' }),
  );
  // Leaves a long gap before the first save is looked at again, in which the second one can take
  // Beth out.
  standIn.slowNext(/^PUT .*events/, 3000); // it is looked at again after as long as it took
  await press('SAVE');
  await isStored(true);
  await waitFor(() => expect(screen.queryByRole('button', { name: 'SAVE' })).toBeNull(), { timeout: 5000 });
  // Beth is in the game by now, so the same presses take her out.
  await toggleBeth();
  await press('SAVE');
  await isStored(false);
  // Chairs coming back shows that the follow-up of the first save has done its work. Only after
  // that does the check below mean something: Beth was out before, and the follow-up has not added
  // her again.
  await waitFor(() => expect(store.get('events', eventId)).toMatchObject({ content: 'Chairs' }), { timeout: 5000 });
  expect(isPlaying()).toBe(false);
});

describe('rows of a list', () => {
  const post = (title: string) => store.find('posts', { title })!.id;
  const eventId = (title: string) => store.find('events', { title })!.id;
  testForms({
    reminders: {
      steps: [...teamSettings, 'Reminder Settings', /^Notification None/, '2 hours before', 'SAVE'],
      // A reminder of another type, added while the user sets one for equipment. A save that
      // replaced the team's whole list would delete it.
      theirs: ({ teamId }) => store.add('reminders', { teamId, type: 'event', interval: 24 }),
      stored: () =>
        store
          .rows('reminders')
          .map(({ type, interval }) => `${type} ${interval}`)
          .sort(),
      both: ['equipment 2', 'event 24'],
    },
    'choices of a poll': {
      // Creates the poll through the server's own request, sent as Ann. The promise is returned so
      // that testForms waits for it before it opens the app.
      prepare() {
        const poll = { title: 'Which caps?', postType: 'poll', choiceType: 'text', choices: ['Navy', 'Gold'] };
        return standIn.as(ann.email, 'POST', `teams/${store.find('teams', comets)!.id}/posts`, poll);
      },
      steps: [
        ...[/Which caps/, 'More actions', 'Edit'],
        until('Edit Poll', 'heading'),
        ...['More actions: Gold', 'Edit', { Choice: 'Yellow' }, 'SAVE'],
      ],
      theirs: () => store.add('choices', { postId: post('Which caps?'), title: 'Red' }),
      // The order counts here: Yellow has to stand where Gold was, with the other person's Red
      // after it.
      stored: () => store.where('choices', { postId: post('Which caps?') }).map(({ title }) => title),
      both: ['Navy', 'Yellow', 'Red'],
    },
    'events of an attendance call': {
      prepare() {
        const events = ['League game: River Foxes', 'Movie night at the hall'].map(eventId);
        const call = { title: 'Who comes?', postType: 'attendance', events };
        return standIn.as(ann.email, 'POST', `teams/${store.find('teams', comets)!.id}/posts`, call);
      },
      steps: [/Who comes/, 'More actions', 'Edit', /^Remove: League game/, 'SAVE'],
      // Reads the call at the moment of the change and appends the picnic to its events. The
      // user's form still has the two old events and removes the league game, so the movie night
      // and the picnic must remain.
      theirs() {
        const call = store.get('posts', post('Who comes?'))!;
        store.update('posts', call, { events: [...call.events, eventId('Season picnic')] });
      },
      stored: () => store.get('posts', post('Who comes?'))!.events.map((id) => store.get('events', id)!.title),
      both: ['Movie night at the hall', 'Season picnic'],
    },
    comments: {
      steps: [
        ...[/^See All: Posts/, 'Dues for the summer', /^Comments: /],
        ...[{ 'Write a comment...': 'Mine' }, 'Send'],
      ],
      // Stored before the user presses Send, and therefore listed ahead of the user's own comment.
      theirs: () => store.add('comments', { about: 'post', aboutId: post('Dues for the summer'), content: 'Theirs' }),
      stored: () => store.where('comments', { aboutId: post('Dues for the summer') }).map(({ content }) => content),
      both: ['Theirs', 'Mine'],
    },
  });
});

describe.each([undefined, 'slow'] as const)('parts of an event or a game; fault: %s', (fault) => {
  const movie = { title: 'Movie night at the hall' };
  const HOUR = 3_600_000;
  // Months count from zero, so this is ten in the morning on the first of June 2030, local time.
  const start = new Date(2030, 5, 1, 10).getTime();
  /** Written as the form does, so that a time which the user hasn't changed stays the same text. */
  const hour = (hours: number) => toLocalISOString(start + hours * HOUR);

  const lineup = ({ eventId }: Game) => store.where('lineups', { eventId });
  // Gives the id of the member's row in the game's lineup, not of the member. Goalies and MVPs
  // refer to these rows, and namesOfEntries goes the same way back from row to member to name.
  const entryId = (game: Game, name: string) => lineup(game).find((it) => it.teamMemberId === memberId(name))!.id;
  const namesOfEntries = (rows: { playerId: number }[]) =>
    namesOf(rows.map(({ playerId }) => store.get('lineups', playerId)!.teamMemberId));

  const scoreOf = ({ eventId }: Pick<Game, 'eventId'>) => store.find('scores', { eventId })!;
  /** Each line is a pair of points, ours first. The whole game comes before its periods. */
  const enterPeriods =
    (...lines: string[]) =>
    (game: Pick<Game, 'eventId'>) =>
      store.update('scores', scoreOf(game), { boxScores: lines.map((line) => line.split('-').map(Number) as Pair) });
  const periods = (game: Game) =>
    scoreOf(game)
      .boxScores.slice(1, 5)
      .map((pair) => pair.join('-'));
  /** A baseball score that was typed, not counted from plays. */
  const typeScore =
    (fields: Partial<Row<'scores'>>) =>
    ({ won: eventId }: { won: number }) => {
      // Plays left in the store would count towards the score, so they go before the numbers are
      // set.
      store.remove('baseballMoves', { eventId });
      store.update('scores', scoreOf({ eventId }), fields);
    };

  /** The score of the game that one of the demo's small teams has won. */
  const openWon =
    (...args: Parameters<typeof mountSmallTeam>) =>
    async () => {
      // Runs inside the test, since openWon returns a function. The id of the won game is passed
      // on as gameId, from which testForms makes the eventId that theirs() and stored() receive.
      const app = await mountSmallTeam(...args);
      await app.openScore(app.games.won);
      return { ...app, gameId: app.games.won };
    };
  const addToLineup = (eventId: number, playerName: string, battingOrder: number) =>
    store.add('baseballLineups', { eventId, ours: true, player: memberId(playerName), playerName, battingOrder });
  async function openHandball() {
    const app = await openGoalGame(HANDBALL);
    return { ...app, gameId: app.game.id };
  }
  testForms(
    {
      'times of an event, which are one value': {
        // The event starts out from 10:00 to 13:00. The user moves its start to 10:30, while the
        // other person moves both times to the next day.
        prepare: () => store.update('events', store.find('events', movie)!, { startsAt: hour(0), endsAt: hour(3) }),
        steps: [
          ...['Events', 'List', /^Movie night/, 'More actions', 'Edit'],
          ...[/^From, /, 'Half an hour later', 'OK', until(/^From, .* 10:30/), 'SAVE'],
        ],
        theirs: () => store.update('events', store.find('events', movie)!, { startsAt: hour(24), endsAt: hour(27) }),
        stored() {
          const { startsAt, endsAt } = store.find('events', movie)!;
          // Counts hours from the original start. The expected 0.5 and 3 mean 10:30 to 13:00, both
          // from the user's form. Merging the two times separately would give 0.5 and 27, an event
          // that nobody has entered.
          return [startsAt, endsAt].map((time) => (Date.parse(time) - start) / HOUR);
        },
        both: [0.5, 3],
      },
      'players of an individual sport': {
        open: () => mountSmallTeam(TENNIS),
        steps: ['Events', 'List', /^vs Hilltop Rackets/, 'More actions', 'Edit', { Title: 'Derby' }, 'SAVE'],
        // Replaces the players while the user changes just the title. The old players in the
        // user's form must not come back with the save.
        theirs() {
          const { id: eventId, teamId } = store.rows('events').at(-1)!;
          store.remove('players', { eventId });
          store.add('players', { eventId, teamId, player: memberId('Beth Okafor') });
        },
        stored() {
          const { id: eventId, title } = store.rows('events').at(-1)!;
          return [title, ...namesOf(store.where('players', { eventId }).map(({ player }) => player))];
        },
        both: ['Derby', 'Beth Okafor'],
      },

      'picked players of an individual sport': {
        open: () => mountSmallTeam(TENNIS),
        steps: [
          ...['Events', 'List', /^vs Hilltop Rackets/, 'More actions', 'Edit'],
          ...[/^Players/, /^Beth Okafor/, 'Back', 'SAVE'],
        ],
        // Both people pick somebody: the user adds Beth in the form, and the other person replaces
        // everybody with Cara. The two picks stay, and whoever was in the game before does not
        // return.
        theirs() {
          const { id: eventId, teamId } = store.rows('events').at(-1)!;
          store.remove('players', { eventId });
          store.add('players', { eventId, teamId, player: memberId('Cara Lind') });
        },
        stored: () =>
          namesOf(store.where('players', { eventId: store.rows('events').at(-1)!.id }).map((it) => it.player)),
        both: ['Beth Okafor', 'Cara Lind'],
      },

      lineup: {
        open: openHandball,
        steps: ['Lineups', 'Add', 'Select Lineups', /^Marc Duval/, 'DONE'],
        // Spreading the game supplies the teamId and eventId of the new row. The expected list
        // holds Joe from here, Marc from the user, and the three who were in the lineup from the
        // start.
        theirs: (game) => store.add('lineups', { ...game, teamMemberId: memberId('Joe Tanner') }),
        stored: (game) => namesOf(lineup(game).map(({ teamMemberId }) => teamMemberId)),
        both: ['Finn Casey', 'Huw Bevan', 'Joe Tanner', 'Marc Duval', 'Tama Reid'],
      },
      goalies: {
        async open() {
          const app = await openHandball();
          await userEvent.press(screen.getAllByRole('tab', { name: 'Stats' })[0]!); // the other is the app's
          return app;
        },
        steps: ['Goalie', 'Add', 'Select Goalie', /^Huw Bevan/, 'DONE'],
        // Refers to Tama's row in the lineup, so Tama has to be in the lineup of this game
        // already.
        theirs: (game) => store.add('goalies', { ...game, playerId: entryId(game, 'Tama Reid') }),
        stored: ({ eventId }) => namesOfEntries(store.where('goalies', { eventId })),
        both: ['Huw Bevan', 'Tama Reid'],
      },
      MVPs: {
        open: openHandball,
        steps: ['Add', 'Select MVP', /^MVP/, /^Huw Bevan/, 'SAVE'],
        theirs: (game) => store.add('mvps', { ...game, playerId: entryId(game, 'Tama Reid') }),
        stored: ({ eventId }) => namesOfEntries(store.where('mvps', { eventId })),
        both: ['Huw Bevan', 'Tama Reid'],
      },
      formation: {
        open: openWon(FUTSAL, { prepare: () => store.remove('formations', {}) }),
        steps: ['Formations', 'Edit Formations', 'Add: Ken Abe', 'SAVE'],
        // Here playerId is the member's own id, unlike in goalies and MVPs, so stored() can look
        // up the names directly.
        theirs: (game) =>
          store.add('formations', { ...game, playerId: memberId('Rui Lima'), pointX: 0.5, pointY: 0.5 }),
        stored: ({ eventId }) => namesOf(store.where('formations', { eventId }).map(({ playerId }) => playerId)),
        both: ['Ken Abe', 'Rui Lima'],
      },
      'batting order': {
        open: openWon(SOFTBALL, {
          // Replaces the lineup by two players, Jo first and Lily second, so that moving Lily up
          // one place swaps them.
          prepare({ won: eventId }) {
            for (const table of ['baseballMoves', 'baseballLineups'] as const) store.remove(table, { eventId });
            addToLineup(eventId, 'Jo Harper', 1);
            addToLineup(eventId, 'Lily Chen', 2);
          },
        }),
        steps: [
          ...['More actions', 'My Team Lineups'],
          async () =>
            fireEvent(await screen.findByRole('button', { name: /^Move Lily Chen/ }), 'accessibilityAction', up),
          'SAVE',
        ],
        theirs: ({ eventId }) => addToLineup(eventId, 'Ruth Adler', 0),
        // The names are compared in the order in which the rows come, so Lily has to stand before
        // Jo, and Ruth, whom the user's form didn't know, has to be there too.
        stored: ({ eventId }) => store.where('baseballLineups', { eventId }).map(({ playerName }) => playerName),
        both: ['Lily Chen', 'Jo Harper', 'Ruth Adler'],
      },
      'final score': {
        open: openWon(SOFTBALL, { prepare: typeScore({ boxScores: [], us: 2, opponent: 1 }) }),
        steps: ['Edit', 'Edit Final Score', { 'Birch Lane Softball': '4' }, 'SAVE'],
        // From 2 to 1, the user raises our score to 4 and the other person the opponent's to 3.
        // Each side is merged by itself, which makes 4 to 3.
        theirs: (game) => store.update('scores', scoreOf(game), { opponent: 3 }),
        stored: scoreOf,
        both: { us: 4, opponent: 3 },
      },
      'points of a period': {
        open: openWon(RUGBY),
        steps: ['Add', 'Edit Final Score', { 'Old Quarry Rugby': '13' }, 'DONE'],
        theirs: enterPeriods('22-13', '12-10', '10-3'),
        stored: periods,
        both: ['13-10', '10-3'],
      },
      'runs of an inning': {
        open: openWon(SOFTBALL, {
          prepare: typeScore({
            boxScores: [
              [2, 1],
              [2, 1],
            ],
          }),
        }),
        steps: ['Edit', 'Edit Scoreboard', 'TOP 1ST: One more', 'SAVE'],
        theirs: enterPeriods('2-3', '2-3'),
        stored: periods,
        both: ['3-3'],
      },
      'points of a set': {
        open: openWon(VOLLEYBALL),
        steps: ['Add', 'Edit Score', { 'Sunset Volleyball': '26' }, 'SAVE'],
        theirs: enterPeriods('3-1', '25-24', '22-25', '25-18', '25-23'),
        stored: periods,
        both: ['26-24', '22-25', '25-18', '25-23'],
      },
      'score entry': {
        open: openWon(VOLLEYBALL, {
          // Leaves one entry in the whole table, so that theirs() and stored() can take the first
          // row.
          prepare({ won: eventId }) {
            store.remove('stats', {});
            const entry = { teamId: store.rows('teams')[0]!.id, eventId, period: 1, player: memberId('Noor Aziz') };
            store.add('stats', { ...entry, criterion: ATTACK, success: 2 });
          },
        }),
        steps: [/Attack/, /Noor Aziz/, 'Edit', { Notes: 'Two in a row' }, 'SAVE'],
        // Corrects the count from 2 to 5 while the user writes a note. The save has to keep the 5,
        // although the form was loaded with the 2.
        theirs: () => store.update('stats', store.rows('stats')[0]!, { success: 5 }),
        stored: () => store.rows('stats')[0],
        both: { description: 'Two in a row', success: 5 },
      },
      recap: {
        open: openWon(FUTSAL),
        steps: ['Recap', 'Edit Recap', { 'Wrap up how the game went': 'Late winner' }, 'SAVE'],
        // Adds a line below the old recap and marks extra time. The user meanwhile replaces the
        // old text with Late winner, so the result is that line followed by Good crowd.
        theirs: (game) =>
          store.update('scores', scoreOf(game), { extraTime: true, recap: `${scoreOf(game).recap}\nGood crowd` }),
        stored: scoreOf,
        both: { recap: expect.stringMatching(/^Late winner\r?\nGood crowd$/), extraTime: true },
      },
      bouts: {
        open: openWon(KENDO, { prepare: () => store.remove('matchups', {}) }),
        steps: ['Add Matchup', /^Player/, /^Sho Murata/, 'SAVE'],
        // Takes the first place while the user's form, opened without any bouts, is about to fill
        // the same one. The user's bout has to move to the second place instead of replacing this
        // one.
        theirs: (game) => store.add('matchups', { ...game, period: 1, player: memberId('Ian Frost') }),
        stored: ({ eventId }) =>
          store.where('matchups', { eventId }).map(({ period, player }) => `${period}. ${namesOf([player])}`),
        both: ['1. Ian Frost', '2. Sho Murata'],
      },
      'settings of a baseball game': {
        open: openWon(SOFTBALL, {
          // Sets useDH to false, so that pressing DP/FLX turns it on and the expected true can
          // come only from the user's save.
          prepare({ won: eventId }) {
            store.update('baseballGameSettings', store.find('baseballGameSettings', { eventId })!, { useDH: false });
          },
        }),
        steps: ['More actions', 'Edit Score Settings', 'DP/FLX', 'SAVE', 'OK'],
        // Comes just before OK, the last step, and thus after SAVE was pressed. The user is still
        // being asked to confirm when the other person's change lands.
        theirs: ({ eventId }) =>
          store.update('baseballGameSettings', store.find('baseballGameSettings', { eventId })!, { half: true }),
        stored: ({ eventId }) => store.find('baseballGameSettings', { eventId }),
        both: { useDH: true, half: true },
      },
      'settings of a match': {
        open: openWon(KENDO),
        steps: ['More actions', 'Edit Score Settings', { 'Num of Players': '5' }, 'SAVE'],
        theirs: ({ eventId }) =>
          store.update('gameSettings', store.find('gameSettings', { eventId })!, { extraPeriod: true }),
        // The 5 is typed as text but must be stored as a number, as the comparison doesn't convert
        // between the two.
        stored: ({ eventId }) => store.find('gameSettings', { eventId }),
        both: { playerNum: 5, extraPeriod: true },
      },
    },
    fault,
  );
});
