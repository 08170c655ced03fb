/*
 * Runs the whole app against a test server and checks what becomes of unfinished input when a form
 * closes. The usual path is to open a form, type, let something close it, and then look for the
 * "Continue" button, press it and find the input again. Server replies are held back, refused or
 * lost on purpose, so that saves, pushes and sign-outs overlap in a fixed order. Rows of the
 * server are also changed directly, to act as another user. Many tests prove an absence, so they
 * first wait until the app is quiet.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { launchImageLibraryAsync } from 'expo-image-picker';
import { storage } from '@/api/storage';
import { appConstants } from '@/config/appConstants';
import { addAlbumFiles } from '../../test/album';
import { mountApp } from '../../test/app';
import { type FaultApp, openApp, untilQuiet } from '../../test/faults/faultTable';
import { openFootballGame } from '../../test/football';
import { HANDBALL, openGoalGame } from '../../test/goalGame';
import { markGuidesSeen } from '../../test/markGuidesSeen';
import { tapPush } from '../../test/pushAndLinkMocks';
import { mountSmallTeam } from '../../test/smallTeam';

// Just the call that opens the photo library is replaced; the rest of the module stays real. The
// mock returns undefined until a test gives it a result.
jest.mock('expo-image-picker', () => ({
  ...jest.requireActual<object>('expo-image-picker'),
  launchImageLibraryAsync: jest.fn(),
}));

/**
 * The `mock` prefix lets Jest's hoisted factory below refer to this variable. It is read only when
 * the app registers a check, by which time it has been initialised.
 */
const mockChecks: (() => boolean)[] = [];
/**
 * One check that says yes is enough, because several parts of the app may register their own. The
 * checks are run on each call, so the answer is that of the moment.
 */
const isAsked = () => mockChecks.some((isNeeded) => isNeeded());
// The real function would talk to the browser. This one collects the callbacks, so that a test can
// ask at any moment whether a warning would be due.
jest.mock('@/platform/askBeforeLeaving', () => ({
  askBeforeLeaving(isNeeded: () => boolean) {
    mockChecks.push(isNeeded);
  },
}));
// Emptied in place, as the mock above keeps pushing into this same array. Checks of an earlier
// test's app would otherwise still answer in the next one.
beforeEach(() => void mockChecks.splice(0));

const { standIn } = globalThis;
const [SOFTBALL, LACROSSE, RUGBY, TENNIS, VOLLEYBALL] = [10_000, 5, 46, 2025, 1000];

/**
 * Signs in through the store's actions and not through the fields of the sign-in page. It resolves
 * once tabs are shown and the app is quiet, so a caller can look for an offer right away.
 */
async function signIn({ actions }: FaultApp, email: string) {
  await act(async () => {
    actions.change('credentials', { email, password: 'demo' });
    await actions.postLogin();
  });
  await screen.findAllByRole('tab');
  await untilQuiet();
}
/**
 * A function and not a constant, so that the id is looked up when a test runs and not when this
 * module loads.
 */
const owls = () => standIn.store.find('teams', { name: 'Night Owls' })!.id;

/** A form in a modal, and one that is pushed onto the tab's screens. */
const forms = {
  modal: {
    title: 'Add Equipment',
    label: 'Equipment Name',
    open: ({ openModal }: FaultApp) => openModal('addEquipment'),
  },
  event: {
    title: 'Edit Event',
    label: 'Title',
    // Resolves only when the stored title is shown, so that what a test types next changes a
    // loaded record and not a form that is still empty.
    async open({ openModal }: FaultApp) {
      await openModal('editEvent', { eventId: standIn.store.find('events', { title: 'Season picnic' })!.id });
      await screen.findByDisplayValue('Season picnic');
    },
  },
  post: {
    title: 'Edit Post',
    label: 'Title',
    async open({ openModal }: FaultApp) {
      await openModal('editPost', { postId: standIn.store.find('posts', { title: 'Dues for the summer' })!.id });
      await screen.findByDisplayValue('Dues for the summer');
    },
  },
  stored: {
    title: 'Edit Team Profile',
    label: 'Description',
    open: ({ openModal }: FaultApp) => openModal('editTeamProfile'),
  },
  reloaded: {
    title: 'Edit Choice',
    label: 'Choice',
    // Creates what it edits: a poll with the single choice "Navy" is posted first. Both ids are
    // then read from the stored choice, since the route needs the poll's id as well as that of the
    // choice.
    async open({ openModal, getState }: FaultApp) {
      const poll = { title: 'Which caps?', postType: 'poll', choiceType: 'text', choices: ['Navy'] };
      await standIn.as('ann@example.com', 'POST', `teams/${getState().currentTeam.id}/posts`, poll);
      const { id: choiceId, postId } = standIn.store.find('choices', { title: 'Navy' })!;
      await openModal('editChoice', { postId, choiceId });
      await screen.findByDisplayValue('Navy');
    },
  },
  pushed: { title: 'Add Team', label: 'Name', open: ({ open }: FaultApp) => open('addTeam') },
  cleared: {
    title: 'Edit Comment',
    label: 'Content',
    // Adds a comment to the team's first post and loads the comments before it opens the form.
    // Each call posts another "Yes", so a test that opens this form twice has two such comments on
    // the server.
    async open({ actions, getState, open }: FaultApp) {
      const { id: teamId } = getState().currentTeam;
      const { id: postId } = standIn.store.where('posts', { teamId })[0]!;
      await standIn.as('ann@example.com', 'POST', `teams/${teamId}/posts/${postId}/comments`, { content: 'Yes' });
      const { id: commentId } = standIn.store.find('comments', { content: 'Yes' })!;
      await act(() => actions.fetchPostComments(postId));
      await open('editComment', { parent: 'post', parentId: postId, commentId });
      await screen.findByDisplayValue('Yes');
    },
  },
};

// Each row holds the words for the test's name, the key of the form to open, and the action that
// closes it. The same kind of form recurs with different actions, because modals, pushed pages and
// forms over stored records leave the screen in different ways.
test.each<[string, keyof typeof forms, (app: FaultApp) => unknown]>([
  ['a push of another team', 'modal', () => act(async () => tapPush({ teamId: `${owls()}`, type: 'posts', id: '1' }))],
  [
    'a push of another team, over a page of a tab',
    'pushed',
    () => act(async () => tapPush({ teamId: `${owls()}`, type: 'posts', id: '1' })),
  ],
  [
    'a push of another team over a form of this one',
    'stored',
    () => act(async () => tapPush({ teamId: `${owls()}`, type: 'posts', id: '1' })),
  ],
  [
    'a push without a target',
    'modal',
    ({ getState }) => act(async () => tapPush({ teamId: `${getState().currentTeam.id}` })),
  ],
  [
    'a push without a target over a form that loads its record again',
    'reloaded',
    ({ getState }) => act(async () => tapPush({ teamId: `${getState().currentTeam.id}` })),
  ],
  ['the back button of a phone or browser', 'modal', ({ back }) => back()],
  ['the back button of a phone or browser, over a stored event,', 'event', ({ back }) => back()],
  ['the back button of a phone or browser, on a pushed page,', 'pushed', ({ back }) => back()],
  ['a swipe', 'modal', ({ swipe }) => swipe()],
  ['a swipe on a pushed page', 'pushed', ({ swipe }) => swipe()],
  ['a swipe on a page that clears its fields', 'cleared', ({ swipe }) => swipe()],
  ['a tap on a tab', 'pushed', ({ user }) => user.press(screen.getAllByRole('tab')[0]!)],
  [
    'the end of the session',
    'modal',
    async (app) => {
      // The refusal waits for the next GET, and the following line makes sure that there is one.
      // The 401 then ends the session while the form is open.
      standIn.refuseNext(/GET/, 401);
      await act(() => app.actions.fetchPosts());
      await screen.findByText('Your session has ended. Please sign in again.');
      expect(isAsked()).toBe(true); // a reload of the sign-in page would lose it
      // The same user comes back. Another one would be offered nothing, which a later test checks.
      await signIn(app, 'ann@example.com');
    },
  ],
])('%s closes a form, and its user can go on with it', async (_, kind, close) => {
  const { title, label, open } = forms[kind];
  const app = await openApp();
  await open(app);
  await app.type(label, 'Half written');
  await close(app);
  // Without this wait, the check below could pass or fail by chance while the closing or a page
  // change is still going on.
  await untilQuiet();
  expect(screen.queryByDisplayValue('Half written')).toBeNull();
  await screen.findByText(`“${title}” was closed. You can go on where you were.`);
  await app.press('Continue');
  await untilQuiet();
  await screen.findByDisplayValue('Half written');
  // Going on has to lead back to the form's own team as well, also where the push had opened
  // another one. The route must be the feed with exactly one page over it, so nothing of the
  // push's target may remain.
  const { currentTeam, route } = app.getState();
  expect([currentTeam.name, route.names]).toEqual(['Alder Park Comets', ['feed', expect.any(String)]]);
  // An open form is no longer one that was left, so its offer has to disappear with the press.
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

// One step back leads from the form to the settings, so the button that is pressed here is one
// that shows while that menu is on view.
test('the menu of the team’s settings offers a form that was opened from it', async () => {
  const app = await openApp();
  await app.open('teamSettings');
  await forms.pushed.open(app);
  await app.type('Name', 'Half written');
  await app.back();
  await app.press('Continue');
  await screen.findByDisplayValue('Half written');
});

// The way of leaving is also the name of the helper's method, which the test calls as
// `app[leave]()`.
test.each(['back', 'swipe'] as const)(
  'after a %s, a new e-mail address can be gone on with, although the settings beneath are a form too, but not a password',
  async (leave) => {
    const app = await openApp();
    await app.open('accountSettings');
    await app.press('Change Password');
    await app.type('New Password', 'secret');
    await app[leave]();
    await untilQuiet();
    // This does two jobs: it shows that a password isn't kept, and it makes sure that the offer
    // found further down can only come from the e-mail form.
    expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
    await app.press('Update Email');
    await app.type('Email', 'new.');
    await app[leave]();
    await app.press('Continue');
    await screen.findByDisplayValue(/new\./);
  },
);

test('who is ticked for the family stays so when a new member, who is saved first, closes the list', async () => {
  const app = await openApp();
  await app.open('addMyFamilyMembers');
  await app.press(/Cy Diaz/);
  await app.press('Add New Member');
  await app.type('Nickname', 'Mia Baker');
  // Saves the new member alone. The tick in the list beneath has not been sent, so there is still
  // something to go on with.
  await app.press('SAVE');
  await app.press('Continue');
  expect(await app.button(/Cy Diaz/)).toBeSelected();
});

test('a profile can be continued after a change of the theme', async () => {
  const app = await openApp();
  await app.open('accountSettings');
  await app.type('Name', 'Ann Bakerson');
  await app.press(/^Theme/);
  // Pressing any choice will do, as the test is about the profile that was left for it. The first
  // one is taken because the radios are found as a list.
  await app.user.press((await screen.findAllByRole('radio'))[0]!);
  await app.press('Continue');
  await screen.findByDisplayValue(/Ann Bakerson/);
});

test('what is typed as soon as a form has opened can be continued too', async () => {
  // The constants are one object that the app's modules share, so the old value is kept to be put
  // back below. Raising it to 1000 makes the typing and the push fall within that time.
  const { DRAWING_TIME } = appConstants;
  Object.assign(appConstants, { DRAWING_TIME: 1000 });
  const app = await openApp();
  await forms.modal.open(app);
  await app.type('Equipment Name', 'Half written');
  await act(async () => tapPush({ teamId: `${owls()}` }));
  // Put back before "Continue", so that the continued form opens under the usual timing and later
  // tests aren't affected.
  Object.assign(appConstants, { DRAWING_TIME });
  await app.press('Continue');
  await screen.findByDisplayValue('Half written');
});

test.each(['openModal', 'open'] as const)(
  'on a link’s page over another form, one that the back button has closed is gone on with once it is opened anew (%s)',
  async (open) => {
    const app = await openApp();
    await forms.event.open(app);
    // Puts a link's page between the event form and the one that is opened next, so there are two
    // forms in play, of which only the upper one is closed.
    await act(async () => tapPush({ teamId: `${app.getState().currentTeam.id}`, type: 'matchOffersList' }));
    await app[open]('addEquipment');
    await app.type('Equipment Name', 'Cones');
    await app.back();
    // No "Continue" is pressed here. Opening the same route again has to bring the input back by
    // itself.
    await app[open]('addEquipment');
    await screen.findByDisplayValue('Cones');
    await app.press('SAVE');
    // The third opening comes after a save, so nothing is left to go on with and the field has to
    // be empty.
    await app[open]('addEquipment');
    expect(screen.queryByDisplayValue('Cones')).toBeNull();
  },
);

test('what was left over a form outlasts the save of that', async () => {
  const app = await openApp();
  await forms.event.open(app);
  await app.user.press(screen.getByRole('switch', { name: 'Equipments required?' }));
  await app.press('Manage Equipments');
  await app.open('addEquipment');
  await app.type('Equipment Name', 'Cones');
  // The first step back closes the new equipment's form and the second the list beneath it, so the
  // SAVE that follows is that of the event.
  await app.back();
  await app.back();
  await app.press('SAVE');
  // The event's save must not clear away the other form that was left while the event was open,
  // since that one was never sent.
  await app.press('Continue');
  await screen.findByDisplayValue('Cones');
});

test('a link that is tapped again shows its page, and not the form that was left over that', async () => {
  const app = await openApp();
  // Used twice with the same target: the first time to cover the event form, the second time to
  // check that the page appears without the equipment form over it.
  const followLink = async () => {
    await act(async () => tapPush({ teamId: `${app.getState().currentTeam.id}`, type: 'matchOffersList' }));
    await untilQuiet();
  };
  await forms.event.open(app);
  await app.type('Title', 'Picnic');
  // Two orders for one request: its reply is held until `reply` is called, and it will then be a
  // refusal. In between, the link is followed and a second form is filled in.
  const reply = standIn.holdNext(/PUT .*events/);
  standIn.refuseNext(/PUT .*events/, 422, [{ fieldNames: ['title'], message: 'That will not do' }]);
  await app.press('SAVE');
  await followLink();
  await app.open('addEquipment');
  await app.type('Equipment Name', 'Cones');
  await act(async () => reply());
  // This button belongs to the message about the refused save and leads back to the event's form,
  // so the link's page has been left when the link is tapped again.
  await app.press('Edit');
  await followLink();
  expect(screen.queryByDisplayValue('Cones')).toBeNull();
});

test('what such a form adds to the one beneath is there; a copy of another event is a form of its own', async () => {
  // Saved before the app starts, so that the coach marks of the event page count as shown already.
  await storage.save('isShownEventCoachMarks', 'ALL_SHOWN');
  const app = await openApp();
  const [picnic, game] = ['Season picnic', 'League game: Hill Bears'].map((title) =>
    standIn.store.find('events', { title }),
  );
  // Reaches the copy the way a user would, from a push to the event and its menu. Several title
  // fields may be mounted at once, as forms can lie beneath, hence the search for all of them.
  const duplicate = async (id: number) => {
    await act(async () => tapPush({ teamId: `${app.getState().currentTeam.id}`, type: 'events', id: `${id}` }));
    for (const button of ['More actions', 'Duplicate']) await app.press(button);
    await screen.findAllByLabelText('Title');
  };
  await app.openModal('editEvent', { eventId: game!.id });
  await app.press(/^Opponent/);
  await app.press('Add');
  await app.type('Name', 'Kites');
  await app.back();
  // Opening the same form again over the game has to bring back the name. Its SAVE must then hand
  // the new opponent to the game's form, as the check on the button shows.
  await app.press('Add');
  await screen.findByDisplayValue('Kites');
  await app.press('SAVE');
  await screen.findByRole('button', { name: /^Opponent.*Kites/ });
  await duplicate(picnic!.id);
  await app.type('Title', 'Picnic again');
  await app.back();
  // Both copies have the same route, so the route can't tell them apart. Showing the picnic's text
  // here would mean that the input of one copy had been put into the other.
  await duplicate(game!.id);
  await screen.findByDisplayValue(game!.title);
});

test('what is being added for a form goes on over that, which gets it, also after a push of another team', async () => {
  const app = await openApp();
  await app.openModal('editEvent', { eventId: standIn.store.find('events', { title: 'Season picnic' })!.id });
  await app.type('Title', 'Autumn picnic');
  await app.press(/^Location/);
  await app.press('Add');
  await app.type('Name', 'Mill Field');
  await act(async () => tapPush({ teamId: `${owls()}`, type: 'posts', id: '1' }));
  // "Continue" has to bring back two forms, the location on top and the event beneath. If it
  // opened the location alone, its SAVE would have no field of the event to fill.
  for (const button of ['Continue', 'SAVE']) await app.press(button);
  await screen.findByRole('button', { name: /^Location.*Mill Field/ });
});

// Three layers build up: a changed event, a page that a push opened over it, and the form of a
// second event over that. Both forms keep their input in the same place of the store, so each
// one's text has to be kept apart.
test('a form to which a push had led goes on over the one beneath, which keeps its own input', async () => {
  await markGuidesSeen();
  const app = await openApp();
  const idOf = (title: string) => standIn.store.find('events', { title })!.id;
  const bears = idOf('League game: Hill Bears');
  await app.openModal('editEvent', { eventId: idOf('Season picnic') });
  await app.type('Title', 'Autumn picnic');
  await act(async () => tapPush({ teamId: `${app.getState().currentTeam.id}`, type: 'events', id: `${bears}` }));
  await app.openModal('editEvent', { eventId: bears });
  await untilQuiet();
  await app.type('Title', 'Cup game');
  await act(async () => tapPush({ teamId: `${owls()}`, type: 'posts', id: '1' }));
  // Saving the upper form closes it. What shows next is the first event, whose unsaved title must
  // not have been replaced by that of the second.
  for (const button of ['Continue', 'SAVE']) await app.press(button);
  await screen.findByDisplayValue('Autumn picnic');
});

test('a form that was continued can be closed and continued again', async () => {
  const app = await openApp();
  await forms.pushed.open(app);
  await app.type('Name', 'Half written');
  // The second pass closes the form that the first pass has continued, so it covers input that was
  // restored and not typed again. A different tab is tapped each time.
  for (const tab of [0, 1]) {
    await app.user.press(screen.getAllByRole('tab')[tab]!);
    await untilQuiet();
    expect(screen.queryByDisplayValue('Half written')).toBeNull();
    await app.press('Continue');
    await screen.findByDisplayValue('Half written');
  }
});

test.each(['openModal', 'open'] as const)(
  'of two forms of one kind, one over the other (%s), each keeps its own',
  async (open) => {
    const app = await openApp();
    const { teamId } = standIn.store.find('events', { title: 'Rose Cup, second round: Harbor Hawks' })!;
    // Two events of one team are taken, so that the link to the second one doesn't change the team
    // and both forms use the same key of the store.
    const [first, second] = standIn.store.where('events', { teamId }).map(({ id }) => id) as [number, number];
    await app.openModal('editEvent', { eventId: first });
    await app.type('Title', 'First title');
    await act(async () => tapPush({ teamId: `${teamId}`, type: 'events', id: `${second}` }));
    await untilQuiet();
    await app[open]('editEvent', { eventId: second });
    await app.type('Title', 'Second title');
    // A push without a target closes everything at once, so both forms are left at the same moment
    // and have to be offered one after the other.
    await act(async () => tapPush({ teamId: `${teamId}` }));
    await untilQuiet();
    await app.user.press(screen.getByRole('button', { name: 'Continue' })); // one at a time, the newest first
    await screen.findByDisplayValue('Second title');
    // While the newer form is open, the older one isn't offered. It has its turn only after that
    // one was closed.
    expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
    // A form that was pushed takes two steps to leave, "Back" and then "Dismiss"; one that was
    // opened as a modal takes a single "Close".
    for (const button of open === 'open' ? ['Back', 'Dismiss'] : ['Close']) await app.press(button);
    await untilQuiet();
    await app.press('Continue');
    await screen.findByDisplayValue('First title');
  },
);

test.each([
  [
    'a link',
    ({ getState }: FaultApp) =>
      act(async () => tapPush({ teamId: `${getState().currentTeam.id}`, type: 'matchOffersList' })),
  ],
  ['the back button', (app: FaultApp) => app.back()],
])('%s closes a sheet, and its user can go on with it', async (_, close) => {
  await storage.save('isShownEventCoachMarks', 'ALL_SHOWN');
  const app = await openApp();
  const game = standIn.store.find('events', { title: 'Rose Cup, second round: Harbor Hawks' })!;
  await app.open('event', { eventId: game.id });
  await screen.findByRole('heading', { name: game.title });
  await app.press('More actions');
  await app.press('Edit Privacy');
  await app.user.type(await screen.findByLabelText(/^Message to followers/), 'Half written');
  await close(app);
  await untilQuiet();
  // `getByText` throws if nothing matches, so this line is a check although it has no `expect`.
  // The title is left open by the pattern.
  screen.getByText(/^“.+” was closed/);
  await app.press('Continue');
  await screen.findByDisplayValue('Half written');
  await app.press(/^Save/);
  await untilQuiet();
  // Looks at the server's row, because a continued sheet must still be able to save and not just
  // show its old text.
  expect(standIn.store.get('events', game.id)!.messageToFollowers).toBe('Half written');
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('a form in which nothing was typed, one that was saved and one that its user has closed are over', async () => {
  const app = await openApp();
  await forms.pushed.open(app);
  // This form is left untouched. The next one is typed in and cleared again, and a single check
  // afterwards covers both, since either would show the same button.
  await app.user.press(screen.getAllByRole('tab')[0]!);
  await forms.pushed.open(app);
  await app.type('Name', 'x');
  await app.user.clear(screen.getByDisplayValue('x'));
  await app.user.press(screen.getAllByRole('tab')[0]!);
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  await forms.modal.open(app);
  await app.type('Equipment Name', 'Half written');
  // "Close" is the user's own decision to end the form. The same text would still be offered had
  // the back button closed it, as the table at the top shows.
  await app.press('Close');
  await forms.modal.open(app);
  await app.type('Equipment Name', 'Cones');
  await app.press('SAVE');
  await untilQuiet();
  // Moves to another tab before the last check, so that the offer is looked for on a page other
  // than the one the forms were opened from.
  await app.user.press(screen.getAllByRole('tab')[1]!);
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('so is a new location whose address was erased again', async () => {
  const app = await openApp();
  await app.openModal('addLocation');
  await app.type('Address', 'Mill Road');
  // Clearing brings the field back to the empty text that it began with, so the form as a whole
  // counts as unchanged although its field was edited twice.
  await app.user.clear(screen.getByDisplayValue('Mill Road'));
  await app.back();
  await untilQuiet();
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('so is a profile whose user has put back all, although cities were suggested meanwhile', async () => {
  const app = await openApp();
  await app.openModal('editTeamProfile');
  await untilQuiet();
  // Read from the field before anything is changed, so the test doesn't depend on which city the
  // team has. The last match is taken, as more than one field can carry this label.
  const city = (await screen.findAllByLabelText('Location')).at(-1)!.props.value;
  const change = async (label: string, text: string) =>
    fireEvent.changeText((await screen.findAllByLabelText(label)).at(-1)!, text);
  // The location is put back while the number still differs, and the number only after the app has
  // become quiet. So the form is unchanged as a whole only after the last step, 187 back to 18.
  await change('Location', `${city}7`);
  await change('Number of Members', '187');
  await change('Location', city);
  await untilQuiet();
  await change('Number of Members', '18');
  await app.back();
  await untilQuiet();
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('so is one whose user has taken back what they typed, although its record was changed meanwhile', async () => {
  const app = await openApp();
  await forms.event.open(app);
  await app.type('Title', 'Half written');
  const event = standIn.store.find('events', { title: 'Season picnic' })!;
  // Changed on the server and then fetched, as if another user had saved it. The open form has to
  // take over the new content and still keep the title that is being typed.
  standIn.store.update('events', event, { content: 'Bring a chair' });
  await act(() => app.actions.fetchEvent(event.id));
  await screen.findByDisplayValue('Bring a chair');
  await app.user.clear(screen.getByDisplayValue('Half written'));
  // Back to the stored title. Compared with the record as it was when the form opened, the content
  // would still differ, so the comparison has to use the newer record.
  await app.type('Title', 'Season picnic');
  await app.back();
  await untilQuiet();
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

/**
 * What a test needs of an open form: a change, its exact reverse, and the ways to press and to go
 * back. The results are `unknown`, as a caller simply awaits them, whether or not they are
 * promises.
 */
interface OpenForm extends Pick<FaultApp, 'back'> {
  press: (name: string | RegExp) => unknown;
  edit: () => unknown;
  putBack: () => unknown;
}
async function openPicnic() {
  const app = await openApp();
  await forms.event.open(app);
  return app;
}
/**
 * Each entry opens its own form and returns the two steps for it. The table below is built from
 * the keys, so a new entry is tested with both ways of leaving without further work.
 */
const edits: Record<string, () => Promise<OpenForm>> = {
  async 'an event’s title'() {
    const app = await openPicnic();
    return {
      ...app,
      edit: () => app.type('Title', 'Season picnics'),
      putBack: () => app.type('Title', 'Season picnic'),
    };
  },
  async 'its whole day'() {
    const app = await openPicnic();
    // A switch is its own reverse: pressing it twice gives the value it had, so one function
    // serves for both steps.
    const toggle = () => app.user.press(screen.getByRole('switch', { name: 'All Day' }));
    return { ...app, edit: toggle, putBack: toggle };
  },
  async 'a location'() {
    const app = await openApp();
    const name = 'Willow Creek Stadium';
    await app.openModal('editLocation', { entryId: standIn.store.find('locations', { name })!.id });
    await screen.findByDisplayValue(name);
    return { ...app, edit: () => app.type('Name', 'Willow'), putBack: () => app.type('Name', name) };
  },
  async 'a lineup'() {
    const app = await openGoalGame(HANDBALL);
    await app.open('selectLineups', { gameId: app.game.id });
    // Pressing a player changes whether they are in the lineup, so a second press takes the first
    // one back.
    const toggle = () => app.press(/^Marc Duval/);
    return { ...app, edit: toggle, putBack: toggle };
  },
  async 'a player’s stats'() {
    const app = await openGoalGame(HANDBALL);
    await app.open('editIndividualStats', { gameId: app.game.id });
    // Takes the first of the fields with this label and sets its whole text at once. The change is
    // taken back with an empty text here, while the next test of stats does it with "0".
    const type = async (count: string) => fireEvent.changeText((await screen.findAllByLabelText('BLK'))[0]!, count);
    return { ...app, edit: () => type('3'), putBack: () => type('') };
  },
  async 'a formation'() {
    const app = await openFootballGame({
      // Removes the game's stored formation before the page is opened, so that the player used
      // below is still waiting to be added.
      prepare: ({ id: eventId }) => standIn.store.remove('formations', { eventId }),
    });
    await app.open('editFormation', { gameId: app.game.id });
    return {
      ...app,
      edit: () => app.press('Add: Ken Abe'),
      async putBack() {
        // The player stands on the field by now, and the way back to the bench opens with an
        // accessibility tap. Waiting for the "Add" button shows that the change has been undone
        // before the test leaves the page.
        await fireEvent(screen.getByRole('button', { name: /^Ken Abe/ }), 'accessibilityTap');
        await app.press('Return to Sub');
        await screen.findByRole('button', { name: 'Add: Ken Abe' });
      },
    };
  },
};

// Pairs each kind of form with both ways of leaving it: six entries and two ways make twelve
// tests.
test.each(
  Object.keys(edits).flatMap((what) => [
    [what, 'the back button'],
    [what, 'its own button'],
  ]),
)('what was taken back after a save that never left is over (%s, %s)', async (what, way) => {
  const app = await edits[what]!();
  await app.edit();
  // The line is cut before the save, so nothing can have reached the server. That is why a form
  // that was put back is over here, whereas after a lost reply it has to be offered.
  const reconnect = standIn.cutLine();
  // The forms name their button differently, hence the pattern. The same goes for "Close" and
  // "Back" further down.
  await app.press(/^(SAVE|DONE)$/);
  await screen.findByRole('button', { name: 'Retry' });
  reconnect();
  await app.putBack();
  await (way === 'its own button' ? app.press(/^(Close|Back)$/) : app.back());
  await untilQuiet();
  // Both buttons have to be gone. A "Retry" that stayed would send a change that its user has
  // taken back.
  expect(screen.queryByRole('button', { name: /Retry|Continue/ })).toBeNull();
});

test.each([
  ['can be gone on with after a lost reply', true, false],
  ['also once they have loaded again', true, true],
  ['but not if only another coach has changed them', false, true],
])('a player’s stats that were put back before "Close" %s', async (_, isSent, isLoadedAgain) => {
  const { actions, game, openModal, press } = await openGoalGame(HANDBALL);
  await openModal('editIndividualStats', { gameId: game.id });
  const type = async (count: string) => fireEvent.changeText((await screen.findAllByLabelText('BLK'))[0]!, count);
  await type('3');
  if (isSent) {
    // With a lost reply, the app can't know whether the 3 was stored. Typing 0 afterwards is then
    // a real change, although the form looks as it did at the start.
    standIn.failNext(/updatePlayerGeneralStats/, 'replyLost');
    await press('DONE');
    await screen.findByRole('button', { name: 'Retry' });
  } else {
    // The other case: nothing was sent from here, and another coach has recorded five blocks for
    // each player in the lineup. Once loaded, these make the stored stats differ from the start,
    // but not through this form.
    for (const { id: playerId } of standIn.store.rows('lineups'))
      standIn.store.add('playerStats', { eventId: game.id, playerId, name: 'block', difference: 5 });
  }
  if (isLoadedAgain) await act(() => actions.fetchPlayerGeneralStats(game.id));
  await type('0');
  await press('Close');
  await untilQuiet();
  // One offer if a save was sent, none otherwise. In the last row the 0 merely takes back the
  // user's own 3, so there is nothing to go on with.
  expect(screen.queryAllByRole('button', { name: 'Continue' })).toHaveLength(isSent ? 1 : 0);
});

test.each(['the back button', 'Close'])(
  'a copy that failed to save is still offered after %s, also if a slip was taken back in it',
  async (way) => {
    // Saved before the app starts, so that the pop-up about publishing counts as shown and doesn't
    // come between SAVE and its result.
    await storage.save('isShowedEventPublishSettingPop', true);
    const app = await openApp();
    await app.open('event', { eventId: standIn.store.find('events', { title: 'Season picnic' })!.id });
    await screen.findByRole('heading', { name: 'Season picnic' });
    await app.press('More actions');
    await app.press('Duplicate');
    await screen.findByDisplayValue('Season picnic');
    standIn.failNext(/POST .*events$/, 'offline');
    await app.press('SAVE');
    await app.button('Retry');
    // A slip and its correction leave the copy as it was when it was sent. It still isn't stored,
    // so being unchanged since then must not end it.
    await app.type('Title', 'Season picnicc');
    await app.type('Title', 'Season picnic');
    await (way === 'Close' ? app.press(way) : app.back());
    // The form has been left by now, so this "Retry" has to work without it.
    await app.press('Retry');
    await untilQuiet();
    // Exactly two: the event itself and one copy. One would mean that the copy was lost, and three
    // that it was stored twice.
    expect(standIn.store.where('events', { title: 'Season picnic' })).toHaveLength(2);
  },
);

test('an event’s old title can be saved again after a lost reply, also once its form was closed', async () => {
  const app = await openApp();
  await forms.event.open(app);
  await app.type('Title', 'Season picnics');
  // The request gets through but its answer doesn't, so the server may hold "Season picnics" while
  // the app has heard nothing of it.
  standIn.failNext(/PUT .*events.\d+$/, 'replyLost', /GET .*events.\d+$/);
  await app.press('SAVE');
  await app.button('Retry');
  // The title as it was when the form opened. Compared with that, nothing has changed; compared
  // with what the server may have by now, it has, so the form must still be offered after "Close".
  await app.type('Title', 'Season picnic');
  await app.press('Close');
  await untilQuiet();
  expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
  await app.press('Continue');
  await app.press('SAVE');
  await untilQuiet();
  // If this title is gone, the second save was really sent and has overwritten what the first one
  // had stored.
  expect(standIn.store.find('events', { title: 'Season picnics' })).toBeUndefined();
});

test('a profile that may be stored can be gone on with, although what was typed was taken back', async () => {
  const app = await openApp();
  // Read before anything is typed, since this is the name that the test types back and expects to
  // be stored at the end.
  const { name } = standIn.store.find('users', { email: 'ann@example.com' })!;
  await app.open('accountSettings');
  await app.type('Name', 'Ann Moore');
  standIn.failNext(/PUT .*users/, 'replyLost', /GET .*users.me/);
  await app.press('SAVE');
  await app.button('Retry');
  await app.type('Name', name);
  await app.back();
  await app.press('Continue');
  await app.press('SAVE');
  await untilQuiet();
  // The lost save may have stored the other name. The old one is there again only if the continued
  // form sends it, although it equals what the form began with.
  expect(standIn.store.find('users', { email: 'ann@example.com' })!.name).toBe(name);
});

test('a location that was taken out is gone once "Retry" has saved that', async () => {
  const app = await openApp();
  const event = standIn.store.find('events', { title: 'Season picnic' })!;
  const [location] = standIn.store.where('locations', { teamId: event.teamId });
  // The event gets a location before its form is opened, as there would otherwise be none to take
  // out.
  standIn.store.update('events', event, { locationId: location!.id });
  await forms.event.open(app);
  await app.press(/^Location/);
  // The location is already the chosen one, so pressing it in the list takes it out instead of
  // picking it.
  await app.press(new RegExp(`^${location!.name}`));
  standIn.failNext(/PUT .*events.\d+$/, 'offline');
  await app.press('SAVE');
  await app.press('Retry');
  await untilQuiet();
  // Accepts null as well as a missing value. A "Retry" that left out the emptied field would leave
  // the old id in the row.
  expect(standIn.store.get('events', event.id)!.locationId).toBeFalsy();
});

test('a page beneath a form that was continued keeps what it has loaded since', async () => {
  await storage.save('isShownEventCoachMarks', 'ALL_SHOWN');
  const app = await openApp();
  const event = standIn.store.find('events', { title: 'Season picnic' })!;
  await app.open('event', { eventId: event.id });
  await app.openModal('addEvent');
  await app.type('Title', 'Half written');
  await app.back();
  // The event that is shown beneath changes while the form is closed, so the state kept with the
  // form holds the older title.
  standIn.store.update('events', event, { title: 'Season finale' });
  await act(() => app.actions.fetchEvent(event.id));
  await app.press('Continue');
  await screen.findByDisplayValue('Half written');
  // Going on may put back the form's own input only. If it restored the whole kept state, the
  // heading would say "Season picnic" again.
  await app.back();
  await screen.findByRole('heading', { name: 'Season finale' });
});

test.each([
  ['event', 'events', 'title'],
  ['post', 'posts', 'title'],
  ['cleared', 'comments', 'content'],
] as const)(
  'a form that the back button has closed is over once its record was saved in one that was opened anew (%s)',
  async (kind, table, field) => {
    await storage.save('isShowedEventPublishSettingPop', true);
    const app = await openApp();
    // The first text is left by the back button and the second is saved in a form that was opened
    // anew. They differ by one letter, so what was left is an older value for the same field and
    // not something still to be stored.
    for (const text of ['See you at noom', 'See you at noon']) {
      await forms[kind].open(app);
      await app.type(forms[kind].label, text);
      if (text.endsWith('noom')) await app.back();
    }
    await app.press('SAVE');
    await untilQuiet();
    expect(standIn.store.find(table, { [field]: 'See you at noon' })).toBeTruthy();
    // Besides the missing offer, the absence of SAVE shows that the form itself has closed after
    // the save.
    expect(screen.queryByRole('button', { name: /SAVE|Continue/ })).toBeNull();
  },
);

test('what was picked in the team’s profile is over once a coupon’s question about it was answered', async () => {
  // Empties the age group, so that the questionnaire on the way to the coupon has it to ask for.
  standIn.store.update('teams', standIn.store.rows('teams')[0]!, { ageGroup: '' });
  const app = await openApp();
  await app.open('coupon');
  // The same field is picked in two different forms, first in the profile, which is left, and then
  // in the questionnaire, which is sent. The older pick has to give way although it belongs to
  // another route.
  for (const [route, ageGroup] of [
    ['editTeamProfile', 'College'],
    ['questionnaireTeamOnly', 'Adult'],
  ] as const) {
    await app.open(route);
    await app.press(/^Age Group/);
    await app.press(ageGroup);
    // The other choices disappear when the list has closed. Going back before that would leave the
    // list and not the form.
    await waitFor(() => expect(screen.queryByRole('button', { name: 'Under 13' })).toBeNull());
    if (route === 'editTeamProfile') await app.back();
  }
  await app.press('SEND');
  await untilQuiet();
  // The store keeps the value in lower case, unlike the label that was pressed.
  expect(app.getState().currentTeam.ageGroup).toBe('adult');
  expect(screen.queryByRole('button', { name: /SEND|Continue/ })).toBeNull();
});

test('what was typed in other fields than the next save has changed can be gone on with, and undoes nothing', async () => {
  const app = await openApp();
  const { id } = standIn.store.find('members', { name: 'Cy Diaz' })!;
  // Kept as a function because the same member's form is opened twice, once to be left and once to
  // be saved.
  const open = () => app.openModal('editTeamMember', { teamMemberId: id });
  await open();
  // The form that is left holds two changes, an emptied number and a new position. Only the
  // position may survive, as the number is saved anew below.
  await app.user.clear((await screen.findAllByLabelText('Number')).at(-1)!);
  await app.type('Position', 'Umpire');
  await app.back();
  await open();
  await app.type('Number', '44');
  // Holds the second form's save, so that "Continue" is pressed while it is under way. What is
  // left then has to be worked out against a value that the server hasn't confirmed yet.
  const release = standIn.holdNext(/PUT .*teamMembers/);
  await app.press('SAVE');
  await app.press('Continue');
  release();
  await untilQuiet();
  // The continued form must show the 44 that was just saved and not the emptied number it was left
  // with.
  await screen.findByDisplayValue('44');
  await app.press('SAVE');
  await untilQuiet();
  // Both fields prove the merge: 44 comes from the form that was saved and the position from the
  // one that was continued.
  expect(standIn.store.get('members', id)).toMatchObject({ number: '44', position: 'Umpire' });
  expect(screen.queryByRole('button', { name: /SAVE|Continue/ })).toBeNull();
});

test('so can the lines of a comment that the one which was saved doesn’t have', async () => {
  const app = await openApp();
  // Two forms over the same comment are left, each with one line added below the common "Yes".
  // Neither has been saved so far.
  for (const line of ['I bring cones', 'Kit is in my car']) {
    await forms.cleared.open(app);
    await app.type('Content', `Yes\n${line}`);
    await app.back();
  }
  // Two rounds, one for each of the forms. After the first save, the other one must be offered
  // with its own line added to the stored text and not in place of it.
  for (const button of ['Continue', 'SAVE', 'Continue', 'SAVE']) await app.press(button);
  await untilQuiet();
  // The lines are sorted before the comparison, so that the order in which the two additions were
  // merged doesn't matter.
  const comments = standIn.store.rows('comments').map(({ content }) => content.split('\n').sort());
  // Looks for one matching comment among all, since opening the form twice has posted more than
  // one.
  expect(comments).toContainEqual(['I bring cones', 'Kit is in my car', 'Yes']);
  expect(screen.queryByRole('button', { name: /SAVE|Continue/ })).toBeNull();
});

test('so can the points of another set than the one that was saved', async () => {
  const { back, games, getState, open, openScore, press, type } = await mountSmallTeam(VOLLEYBALL);
  await openScore(games.lost);
  // The first set gets 21 points and is left, the second gets 22 and is saved. Both belong to one
  // stored score, so the later save must not swallow the other set's points.
  for (const [set, points] of [
    [/^Set 1/, '21'],
    [/^Set 2/, '22'],
  ] as const) {
    await open('editSetScore', { gameId: games.lost });
    await press(set);
    await type(getState().currentTeam.name!, points);
    if (points === '21') await back();
  }
  for (const button of ['SAVE', 'Continue', 'SAVE']) await press(button);
  await untilQuiet();
  const { boxScores } = standIn.store.find('scores', { eventId: games.lost })!;
  // The entries at the indexes 1 and 2 belong to the two sets. The 25 in each pair was there
  // before and has to survive both saves.
  expect(boxScores.slice(1, 3)).toEqual([
    [21, 25],
    [22, 25],
  ]);
});

test.each([
  ['selectLineups', RUGBY, /^Marc Duval/, /^Joe Tanner/, 'DONE'],
  ['individualSportsKeepScoreSelectPlayers', TENNIS, /^Beth Okafor/, /^Dora Weiss/, 'NEXT'],
  ['editEvent', TENNIS, /^Beth Okafor/, /^Dora Weiss/, 'SAVE'],
] as const)('so can other ticks than those that were saved (%s)', async (route, sport, first, second, save) => {
  await storage.save('isShowedEventPublishSettingPop', true);
  const { back, games, open, openScore, press } = await mountSmallTeam(sport);
  await openScore(games.won);
  // Just the event form keeps its players behind a list. For the other routes this yields false,
  // and awaiting that does nothing.
  const openPicker = () => route === 'editEvent' && press(/^Players/);
  for (const name of [first, second]) {
    // The routes name the game's id differently, so it is passed under both names.
    await open(route, { gameId: games.won, eventId: games.won });
    await untilQuiet();
    await openPicker();
    await press(name);
    // Leads from the list of players back to the event's form, which is the one that is then left
    // or saved.
    if (route === 'editEvent') await press('Back');
    if (name === first) await back();
  }
  await press(save);
  await press('Continue');
  await untilQuiet();
  await openPicker();
  // Both players must end in the state that pressing them produced: out of the lineup in the first
  // row, ticked in the others.
  const selected = route !== 'selectLineups'; // there, both were in the lineup
  for (const name of [first, second]) await screen.findByRole('button', { name, selected });
});

test('so can goalies, who are picked over another form, without those whom another coach has taken out since', async () => {
  const { game, press, back, user } = await openGoalGame(HANDBALL);
  const goalies = () => standIn.store.where('goalies', { eventId: game.id });
  for (const name of [/^Huw Bevan/, /^Tama Reid/]) {
    await user.press((await screen.findAllByRole('tab', { name: 'Stats' }))[0]!);
    await user.press((await screen.findAllByRole('tab', { name: 'Goalie' })).at(-1)!);
    // `press` takes several names and presses them in turn, from the goalie page down to the
    // player.
    await press('Add', 'Select Goalie', name);
    // Picks out the first of the two passes by its player. Two steps back are needed, as the list
    // of goalies lies over another form.
    if (name.test('Huw Bevan')) for (const _ of [1, 2]) await back();
  }
  await press('DONE');
  await waitFor(() => expect(goalies()).toHaveLength(1));
  // Acts as another coach who takes out the goalie that was just saved. The continued form must
  // not bring that one back, since its own input was the other player alone.
  standIn.store.remove('goalies', { eventId: game.id });
  await press('Continue', 'DONE');
  await waitFor(() => expect(goalies()).toHaveLength(1));
  // A goalie's row names a row of the lineup, which in turn names the member, so two lookups lead
  // to the name.
  const { teamMemberId } = standIn.store.get('lineups', goalies()[0]!.playerId)!;
  expect(standIn.store.get('members', teamMemberId)!.name).toBe('Huw Bevan');
});

test('so can who bats first, if only the runs were saved since', async () => {
  const { back, games, openModal, press, user } = await mountSmallTeam(SOFTBALL);
  const open = () => openModal('editBaseballFinalScore', { gameId: games.unscored });
  await open();
  // The choice of who bats first is made and left without a save. The second visit enters only the
  // runs, so the two never touch the same field.
  await user.press((await screen.findAllByRole('radio'))[1]!);
  await back();
  await open();
  fireEvent.changeText((await screen.findAllByPlaceholderText('0'))[0]!, '7');
  for (const button of ['SAVE', 'Continue']) await press(button);
  // The 7 has been saved and the second radio was left, so a form that shows both has combined the
  // stored record with what remained.
  await screen.findByDisplayValue('7');
  expect(screen.getAllByRole('radio')[1]).toBeChecked();
});

test('so can the team’s reminders, which have no id, beside those of another coach', async () => {
  const app = await openApp();
  // The first reminder is picked and left, the second is picked and saved. Without ids, rows like
  // these can be told apart only by what they hold.
  for (const time of ['1 week before', '1 day before']) {
    await app.open('reminderSetting');
    await app.user.press((await screen.findAllByRole('button', { name: /^Notification/ }))[0]!);
    await app.press(time);
    if (time.startsWith('1 week')) await app.back();
  }
  await app.press('SAVE');
  await untilQuiet();
  // Another coach's reminder of 48 hours arrives on the server after the save and before the form
  // is continued.
  standIn.store.add('reminders', { teamId: app.getState().currentTeam.id!, type: 'event', interval: 48 });
  for (const button of ['Continue', 'SAVE']) await app.press(button);
  await untilQuiet();
  // All three have to be there, in whatever order: 24 for the day, 48 from the other coach, and
  // 168 for the week, which is 7 times 24.
  expect(standIn.store.rows('reminders').map(({ interval }) => interval)).toEqual(
    expect.arrayContaining([24, 48, 168]),
  );
});

// Each row gives the route, the sport of the team, the control to press, and the buttons that
// save, which are pressed one after the other.
test.each([
  ['baseballEditScoreSettings', SOFTBALL, 'switch', 'DP/FLX', ['SAVE', 'OK']],
  ['selectLineups', RUGBY, 'button', /^Huw Bevan/, ['DONE']],
  ['selectGoalieLineups', RUGBY, 'button', /^Huw Bevan/, ['DONE']],
  ['individualSportsKeepScoreSelectPlayers', TENNIS, 'button', /^Beth Okafor/, ['NEXT']],
] as const)(
  'a part of a game, which has no id either, is over once the same was saved (%s)',
  async (route, sport, role, name, saves) => {
    const { back, games, open, openScore, press, user } = await mountSmallTeam(sport);
    await openScore(games.won);
    // The same control is pressed in both passes, first in a form that is left and then in one
    // that is saved. As the second pass stores just what the first had entered, nothing remains.
    for (const isLast of [false, true]) {
      await open(route, { gameId: games.won });
      await user.press(await screen.findByRole(role, { name }));
      if (!isLast) await back();
    }
    for (const button of saves) await press(button);
    await untilQuiet();
    expect(screen.queryByRole('button', { name: /SAVE|DONE|Continue/ })).toBeNull();
  },
);

test('so is a game’s first result', async () => {
  const { back, games, openModal, press, type } = await mountSmallTeam(LACROSSE);
  // Two results for a game that had none: 12 is left and 21 is saved. The older number is a value
  // for the same field, so it must not be offered as something still missing.
  for (const points of ['12', '21']) {
    await openModal('editLacrosseFinalScore', { gameId: games.unscored });
    await type('Cedar Hill Men’s Lacrosse', points);
    if (points === '12') await back();
  }
  await press('SAVE');
  await untilQuiet();
  expect(standIn.store.find('scores', { eventId: games.unscored })).toMatchObject({ us: 21 });
  expect(screen.queryByRole('button', { name: /SAVE|Continue/ })).toBeNull();
});

// The last two columns are the texts of the form that is closed and of the one that is saved. An
// empty second text means that another field is filled in instead.
test.each([
  ['over', 'a new record', 'modal', 'Cones', 'Cones '],
  ['over', 'a stored one', 'event', 'See you at noon', 'See you at noon'],
  ['still offered', 'a longer text', 'modal', 'Balls', 'Balls for kids'],
  ['over', 'a newer text for the same field', 'event', 'Bring your own cup', 'See you at noon'],
  ['still offered', 'only something else of it', 'event', 'Season', ''],
] as const)(
  'a form that a push has closed is %s once its user has saved %s anew',
  async (outcome, _, kind, ...texts) => {
    await storage.save('isShowedEventPublishSettingPop', true);
    const app = await openApp();
    for (const [i, text] of texts.entries()) {
      await forms[kind].open(app);
      // For the empty text this types into "Content", so the title that was left in the first form
      // isn't touched by the save.
      await app.type(text ? forms[kind].label : 'Content', text || 'Bring chairs');
      // The push comes after the first pass alone; the second form stays open to be saved.
      if (!i) await act(async () => tapPush({ teamId: `${app.getState().currentTeam.id}` }));
    }
    await app.press('SAVE');
    await untilQuiet();
    // "Cones" is over after "Cones " because texts are compared without the spaces around them.
    // "Balls" stays, as a new record with a longer name may be a different one, and "Season"
    // stays, as the save didn't contain a title.
    expect(!!screen.queryByRole('button', { name: 'Continue' })).toBe(outcome === 'still offered');
  },
);

test('so are ticks that were made again, in whatever order', async () => {
  const { games, getState, open, openScore, press, user } = await mountSmallTeam(RUGBY);
  await openScore(games.won);
  const names = [/^Marc Duval/, /^Joe Tanner/];
  for (const isLast of [false, true]) {
    await open('selectLineups', { gameId: games.won });
    // The second pass presses the same players in reverse. `toReversed` returns a copy, so the
    // list itself keeps its order.
    for (const name of isLast ? names.toReversed() : names)
      await user.press(await screen.findByRole('button', { name }));
    if (!isLast) await act(async () => tapPush({ teamId: `${getState().currentTeam.id}` }));
  }
  await press('DONE');
  await untilQuiet();
  // Ticked rows are matched by their ids and not by their place in the list, so the other order
  // doesn't count as a difference.
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('a copy of an event can still be gone on with once one of another event was saved with the same note', async () => {
  await storage.save('isShowedEventPublishSettingPop', true);
  const app = await openApp();
  // Both copies have the same route and get the same note, so only the event they began from tells
  // them apart. The first is left and the second saved.
  for (const title of ['Season picnic', 'League game: Hill Bears']) {
    await app.open('event', { eventId: standIn.store.find('events', { title })!.id });
    await screen.findByRole('heading', { name: title });
    await app.press('More actions');
    await app.press('Duplicate');
    await app.type('Content', 'Bring chairs');
    if (title === 'Season picnic') await app.back();
  }
  await app.press('SAVE');
  await app.press('Continue');
  // The title belongs to the first event, so the offer is the copy that was never stored.
  await screen.findByDisplayValue('Season picnic');
});

test('a search that the back button has closed is over', async () => {
  const app = await openApp();
  await app.openModal('filter');
  // The filter is changed before it is left, so it isn't over merely because it was untouched.
  await app.user.press(screen.getByRole('checkbox', { name: 'Female' }));
  await app.back();
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('a browser asks before a reload cuts off a save, but not what the app sends by itself', async () => {
  const { actions, getState } = await openApp();
  // Both replies are held, so that each request is still under way when the question is asked.
  const release = [standIn.holdNext(/PUT .*notifications/), standIn.holdNext(/POST .*reactions/)];
  void actions.updateNotifications();
  expect(isAsked()).toBe(false);
  // The first request is still waiting, so the answer can change from no to yes only through this
  // one, which the user has caused.
  void actions.createPostReaction(getState().homePosts.data[0]!.id, 'like');
  expect(isAsked()).toBe(true);
  // Lets both requests finish. The warning has to end with them, or each later reload would ask
  // for nothing.
  await act(async () => release.forEach((it) => void it()));
  await untilQuiet();
  expect(isAsked()).toBe(false);
});

test('a browser asks before a reload loses what was typed to sign up', async () => {
  // Starts without a signed-in user, so that the sign-up form can be reached.
  const { user } = await mountApp({ as: null });
  await user.press(await screen.findByRole('button', { name: 'Sign Up with Email' }));
  // An open but empty form isn't worth a question. This first answer also shows that the yes
  // further down comes from the typing.
  expect(isAsked()).toBe(false);
  await user.type(screen.getByLabelText('Email'), 'nora@example.com');
  expect(isAsked()).toBe(true);
  await user.press(screen.getByRole('button', { name: 'Cancel' }));
  // Cancelling gives up what was typed, so the warning must not outlast the form.
  expect(isAsked()).toBe(false);
});

test('a form can be continued although another of its kind, which was saved before, arrives only now', async () => {
  const app = await openApp();
  await forms.modal.open(app);
  await app.type('Equipment Name', 'Batons');
  // The first form's save is held while a second form of the same kind is filled in and closed.
  // Its reply then arrives when only the closed form's state holds the second name.
  const release = standIn.holdNext(/POST .*equipments/);
  await app.press('SAVE');
  await forms.modal.open(app);
  await app.type('Equipment Name', 'Balls');
  await act(async () => tapPush({ teamId: `${owls()}` }));
  release();
  await untilQuiet();
  // Makes sure that the first save did finish. Otherwise the check of the second name would prove
  // nothing about a late reply.
  expect(standIn.store.find('equipments', { name: 'Batons' })).toBeTruthy();
  await app.press('Continue');
  expect(await screen.findByDisplayValue('Balls')).toBeTruthy();
});

// With a target, the push opens a page over the form and "Retry" stays at hand. Without one, it
// closes the form, which then has to be continued.
test.each([
  ['covers', 'Retry', { type: 'matchOffersList' }],
  ['closes', 'Continue', {}],
] as const)(
  'what was typed after a failed save is stored with the rest, if a push %s the form',
  async (_, button, target) => {
    const app = await openApp();
    const teamId = app.getState().currentTeam.id!;
    await app.openModal('addSeason');
    await app.type('Name', 'Spring');
    standIn.failNext(/POST .*seasons/, 'offline');
    await app.press('SAVE');
    await screen.findByRole('button', { name: 'Retry' });
    // Typed after the failed attempt, so the request that failed holds "Spring" and the form "Late
    // spring". Whatever is sent next has to carry the newer name.
    await app.type('Name', 'Late spring');
    await act(async () => tapPush({ teamId: `${teamId}`, ...target }));
    await app.press(button);
    // "Retry" sends by itself, while "Continue" just opens the form again, which still has to be
    // saved.
    if (button === 'Continue') await app.press('SAVE');
    await untilQuiet();
    expect(screen.queryByRole('button', { name: /Retry|Continue|SAVE/ })).toBeNull();
    const names = standIn.store.where('seasons', { teamId }).map(({ name }) => name);
    // Comparing the whole list catches both mistakes: an old name that was sent again, and a
    // second season beside the right one.
    expect(names.filter((name) => /spring/i.test(name))).toEqual(['Late spring']);
  },
);

test.each<[string, (app: FaultApp) => unknown]>([
  ['a push', () => act(async () => tapPush({ teamId: `${owls()}` }))],
  ['a swipe', ({ swipe }) => swipe()],
])(
  'after %s, a failed form that is continued has no "Retry" beside it, which would store it twice',
  async (_, close) => {
    const app = await openApp();
    await app.openModal('addSeason');
    await app.type('Name', 'Spring');
    standIn.failNext(/POST .*seasons/, 'offline');
    await app.press('SAVE');
    await screen.findByRole('button', { name: 'Retry' });
    await close(app);
    await app.press('Continue');
    await screen.findByDisplayValue('Spring');
    // The continued form has its own SAVE. A "Retry" next to it would send the earlier attempt as
    // a record of its own.
    expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
  },
);

test('what the server refuses of a form that has closed stands in that form, not in one that is open by then', async () => {
  const app = await openApp();
  const refusal = 'That will not do';
  await forms.modal.open(app);
  await app.type('Equipment Name', 'Batons');
  // The save's reply is held and will be a refusal for the field "name". By the time it comes,
  // another form with a field of that name is open.
  const reply = standIn.holdNext(/POST .*equipments/);
  standIn.refuseNext(/POST .*equipments/, 422, [{ fieldNames: ['name'], message: refusal }]);
  await app.press('SAVE');
  await forms.modal.open(app);
  await app.type('Equipment Name', 'Balls');
  await act(async () => reply());
  // This button is part of the message about the refusal, so once it is there the reply has been
  // dealt with. Only then does the missing alert mean something.
  await screen.findByRole('button', { name: 'Edit' });
  expect(screen.queryByRole('alert')).toBeNull();
  await app.press('Edit');
  await screen.findByDisplayValue('Batons');
  expect(screen.getByRole('alert')).toHaveTextContent(refusal);
  // Back from the refused form to the one beneath. It must show its own text and still no alert,
  // as both forms use the same place of the store.
  await app.back();
  await screen.findByDisplayValue('Balls');
  expect(screen.queryByRole('alert')).toBeNull();
  await app.press('SAVE');
  // After the second form is saved, the refused one is still left over. It has to come back with
  // its refusal as well as its text.
  await app.press('Continue');
  await screen.findByDisplayValue('Batons');
  expect(screen.getByRole('alert')).toHaveTextContent(refusal);
});

/** Opens the photo library over the form of a new post. */
async function pickPhoto(title: string, openForm: (app: FaultApp) => unknown = (app) => app.openModal('addPost')) {
  const app = await openApp();
  await openForm(app);
  // With an empty title the form stays untouched, so a test can see what the picking alone does.
  if (title) await app.type('Title', title);
  // The photo library is "open" for as long as this promise is pending. The test decides when it
  // ends, and so whether that is before or after a push.
  const { promise, resolve } = Promise.withResolvers<Awaited<ReturnType<typeof launchImageLibraryAsync>>>();
  // `mockReset` drops the calls and results of earlier tests, without which the wait below could
  // be satisfied by an old call.
  const open = jest.mocked(launchImageLibraryAsync).mockReset().mockReturnValueOnce(promise);
  await app.press('Attach File');
  await app.press('Choose Photo');
  // The picking must have begun before a caller goes on, or a push might come first and nothing
  // would be pending for the form.
  await waitFor(() => expect(open).toHaveBeenCalled());
  const choose = () =>
    act(async () =>
      resolve({ canceled: false, assets: [{ uri: 'file:///caps.jpg', fileName: 'caps.jpg', width: 4, height: 3 }] }),
    );
  const cancel = () => act(async () => resolve({ canceled: true, assets: null }));
  return { app, choose, cancel };
}

// The last row types nothing, so the pending photo is the only reason to offer the form again.
test.each([
  ['covers', 'Back', 'New caps', { type: 'matchOffersList' }],
  ['closes', 'Continue', 'New caps', {}],
  ['closes', 'Continue', '', {}],
])(
  'a photo that is still being picked when a push %s its form is attached to that (%s, "%s")',
  async (_, wayBack, title, target) => {
    const { app, choose } = await pickPhoto(title);
    await act(async () => tapPush({ teamId: `${app.getState().currentTeam.id}`, ...target }));
    await untilQuiet();
    // The photo arrives when its form is covered or gone, so it can't simply be put into whatever
    // form is on view.
    await choose();
    await app.press(wayBack);
    expect(await screen.findByText('caps.jpg')).toBeOnTheScreen();
    expect(screen.getByLabelText('Title')).toHaveDisplayValue(title);
  },
);

test.each(['open', 'closed by a push'])(
  'a photo that comes when its user has gone back a page is in the form, which is %s',
  async (state) => {
    const { app, choose } = await pickPhoto('Which day?', async ({ openModal, press, user }) => {
      await openModal('selectSchedule');
      await press('Next');
      // Picks the first two Sundays that are shown, after which the next step of this flow leads
      // to the form with the attachments.
      for (const day of (await screen.findAllByRole('button', { name: /^Sunday/ })).slice(0, 2)) await user.press(day);
      await press('NEXT');
    });
    // Leaves the page with the attachments for the one before it while the photo is still being
    // picked.
    await app.press('Back');
    if (state !== 'open') await act(async () => tapPush({ teamId: `${owls()}` }));
    await choose();
    if (state !== 'open') await app.press('Continue');
    // Goes forward again, as the file shows on the later page and not on the one that was on view
    // when it came.
    await app.press('NEXT');
    await screen.findByText('caps.jpg');
  },
);

test('a photo that is still on its way stays with its form, although its user has saved the record anew', async () => {
  // No title is typed, so the pending photo is all that this form has to keep.
  const { app, choose } = await pickPhoto('', forms.post.open);
  await app.back();
  await forms.post.open(app);
  await app.type('Title', 'Dues');
  // Saves another form over the same post. The first one must outlast that, because its photo
  // hasn't come and so can't be part of what was saved.
  await app.press('SAVE');
  await untilQuiet();
  await choose();
  await app.press('Continue');
  await screen.findByText('caps.jpg');
});

test('a post isn’t sent before the photo that was picked for it has come from the cloud', async () => {
  const { app, choose } = await pickPhoto('New caps');
  // Pressed too early on purpose. The message tells the user to wait, and the form stays open with
  // the picking going on.
  await app.press('POST');
  await screen.findByText(/^The file you picked isn’t here yet/);
  await choose();
  await app.press('POST');
  await untilQuiet();
  // One file in the stored post shows that the first press sent nothing without it. The second
  // press is the one that counts.
  expect(standIn.store.find('posts', { title: 'New caps' })!.files).toHaveLength(1);
});

test('a photo that is picked for a continued form outlasts the next push', async () => {
  const { app, choose } = await pickPhoto('');
  // The picking began in the form that this push closes, but the photo arrives only after the form
  // was continued. It has to reach the newer form and be kept with it.
  await act(async () => tapPush({ teamId: `${owls()}` }));
  await app.press('Continue');
  await choose();
  await screen.findByText('caps.jpg');
  await act(async () => tapPush({ teamId: `${owls()}` }));
  await untilQuiet();
  await app.press('Continue');
  await screen.findByText('caps.jpg');
});

test('an empty form for which no photo was picked after all is over', async () => {
  const { app, cancel } = await pickPhoto('');
  await act(async () => tapPush({ teamId: `${owls()}` }));
  // Waits until the form is offered on account of the pending photo. The check after the
  // cancelling would otherwise pass without an offer ever having been there.
  await app.button('Continue');
  await cancel();
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('a form can be continued from the album’s list, but not while photos are ticked there', async () => {
  addAlbumFiles(1);
  const app = await openApp();
  await forms.modal.open(app);
  await app.type('Equipment Name', 'Half written');
  await act(async () => tapPush({ teamId: `${app.getState().currentTeam.id}` }));
  await app.open('allAlbumFiles');
  // A long press begins the selection and ticks the photo. Going on with another form now would
  // lose these ticks, so the offer is withdrawn.
  await app.user.longPress(await screen.findByRole('button', { name: 'Photo 1' }));
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull());
  // Takes out the only tick. With nothing selected any more, the offer has to come back by itself.
  await app.user.press(screen.getByRole('checkbox', { name: 'Photo 1' }));
  await app.press('Continue');
  await screen.findByDisplayValue('Half written');
});

test('photos that are ticked stay so, and with them the event that was picked to link them to', async () => {
  addAlbumFiles(3);
  const app = await openApp();
  await app.open('allAlbumFiles');
  await app.user.longPress(await screen.findByRole('button', { name: 'Photo 1' }));
  await app.user.press(screen.getByRole('checkbox', { name: 'Photo 2' }));
  await app.press('Link to Event');
  // The event is picked but not saved, so there are two things to keep: the ticked photos and this
  // choice.
  await app.press(/^League game: Hill Bears/);
  await act(async () => tapPush({ teamId: `${owls()}` }));
  await untilQuiet();
  await app.press('Continue');
  await screen.findByText('2 Items Selected');
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  // The event isn't picked a second time. SAVE can link the photos only if the earlier choice has
  // come back along with the ticks.
  await app.press('Link to Event');
  await app.press('SAVE');
  await screen.findByText('Media have been successfully linked to the event');
  const { id: eventId } = standIn.store.find('events', { title: 'League game: Hill Bears' })!;
  // Two of the three photos were ticked, so the third must not be linked.
  expect(standIn.store.where('albumFiles', { eventId })).toHaveLength(2);
  await app.user.press(screen.getAllByRole('tab')[0]!);
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('photos that "Retry" has linked after an interruption are no longer offered', async () => {
  addAlbumFiles(1);
  const app = await openApp();
  await app.open('allAlbumFiles');
  await app.user.longPress(await screen.findByRole('button', { name: 'Photo 1' }));
  await app.press('Link to Event');
  await app.press(/^League game: Hill Bears/);
  // Two requests are refused with a 503, and a reply is held so that the push arrives while the
  // save is still under way.
  for (let i = 2; i; i--) standIn.refuseNext(/updateFiles/, 503);
  const release = standIn.holdNext(/updateFiles/);
  await app.press('SAVE');
  await act(async () => tapPush({ teamId: `${app.getState().currentTeam.id}` }));
  release();
  // The offer appears once the save has failed, and shows that the failure was noticed before
  // "Retry" is pressed.
  await screen.findByRole('button', { name: 'Continue' });
  await app.press('Retry');
  await untilQuiet();
  expect(standIn.store.rows('albumFiles')[0]!.eventId).toBeTruthy();
  // "Retry" has done what the closed selection was for, so going on with it would link the same
  // photos again.
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('an event that is picked for one photo stays so', async () => {
  const [file] = addAlbumFiles(1);
  const app = await openApp();
  await app.open('albumFileDetail', { fileId: `${file!.id}` });
  await app.press('More actions');
  await app.press('Link to Event');
  await app.press(/^League game: Hill Bears/);
  await act(async () => tapPush({ teamId: `${owls()}` }));
  await untilQuiet();
  await app.press('Continue');
  // Saved straight after "Continue", without picking the event again, so the link in the row below
  // can come only from the restored choice.
  await app.press('SAVE');
  await untilQuiet();
  const { id: eventId } = standIn.store.find('events', { title: 'League game: Hill Bears' })!;
  expect(standIn.store.where('albumFiles', { eventId })).toHaveLength(1);
});

test('the days that are being picked for a search stay so', async () => {
  const app = await openApp();
  await app.openModal('mediaUploader');
  await app.press('Add Media to Existing Event');
  await app.press('Filter');
  // The word boundaries keep the 10 from matching inside a longer number. The last match is taken,
  // as several months may be drawn at once.
  await app.user.press((await screen.findAllByRole('button', { name: /\b10\b/ })).at(-1)!);
  // The year and the month are left open, because they depend on the day on which the test runs.
  const day = /^\d{4}-\d\d-10$/;
  await screen.findByText(day);
  await act(async () => tapPush({ teamId: `${owls()}` }));
  await untilQuiet();
  await app.press('Continue');
  // "Continue" leads to the list of events and not to its filter, so that is opened again to read
  // the chosen day.
  await app.press('Filter');
  await screen.findByText(day);
});

test('the privacy that is picked for one photo stays so', async () => {
  const [file] = addAlbumFiles(1);
  const app = await openApp();
  await app.open('albumFileDetail', { fileId: `${file!.id}` });
  await app.press('More actions');
  await app.press('Edit Privacy');
  // `findByRole` fails unless there is exactly one match, so this presses the single choice that
  // isn't active.
  await app.user.press(await screen.findByRole('radio', { checked: false }));
  await act(async () => tapPush({ teamId: `${owls()}` }));
  await untilQuiet();
  await app.press('Continue');
  await app.press(/^Save/);
  await untilQuiet();
  // The stored level has to differ from the one the photo had at first, which shows that the
  // restored choice was really sent.
  expect(standIn.store.rows('albumFiles')[0]!.publishLevel).not.toBe(file!.publishLevel);
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('a picker that is continued with its form gives it what is picked', async () => {
  const [file] = addAlbumFiles(1);
  const app = await openApp();
  await app.openModal('editPhoto', { fileId: `${file!.id}` });
  await app.type('Title', 'Dugout');
  // The function that would release the reply is dropped, so this search stays without an answer.
  // After "Continue" the list has to load with a request of its own.
  standIn.holdNext(/searchEvent/);
  await app.press(/^Linked Event/);
  await screen.findByLabelText('Enter Event...');
  await act(async () => tapPush({ teamId: `${owls()}` }));
  await untilQuiet();
  await app.press('Continue');
  await app.press(/^League game: Hill Bears/);
  // The picker alone isn't enough: the form beneath has to be there too and receive the event that
  // was picked.
  await screen.findByRole('button', { name: /^Linked Event.*Hill Bears/ });
});

test.each([
  ['editPhoto', /^Linked Event/],
  ['mediaUploader', 'Add Media to Existing Event'],
] as const)('a search for an event without a pick is no edit of %s', async (route, list) => {
  const [file] = addAlbumFiles(1);
  const app = await openApp();
  await app.openModal(route, { fileId: `${file!.id}` });
  await app.press(list);
  await screen.findByRole('button', { name: /^League game: Hill Bears/ });
  await app.type('Enter Event...', 'Hill');
  // One step back leaves the list and the next the form. The text in the search field is no input
  // of the form, so nothing is offered.
  await app.back();
  await app.back();
  await untilQuiet();
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('events that are ticked for an attendance call stay so', async () => {
  const app = await openApp();
  await app.openModal('addAttendance');
  await app.type('Title', 'Who can come?');
  await app.press('Select Events');
  await app.press(/^Season picnic/);
  await act(async () => tapPush({ teamId: `${owls()}` }));
  await untilQuiet();
  await app.press('Continue');
  // Hands the restored ticks to the form. Only then does the form show a button to remove the
  // event.
  await app.press('DONE');
  await screen.findByRole('button', { name: /^Remove: Season picnic/ });
  // The title was typed before the list was opened, so it shows that the form beneath the list was
  // restored as well.
  expect(screen.getByDisplayValue('Who can come?')).toBeOnTheScreen();
});

test.each(['back', 'swipe'] as const)('so do they after a %s from the list and one from the form', async (leave) => {
  const app = await openApp();
  await app.openModal('addAttendance');
  await app.press('Select Events');
  await app.press(/^Season picnic/);
  // Leaves the list without "DONE" and then the form. The tick hasn't been handed over, so it is
  // the only thing there is to keep.
  await app[leave]();
  await app[leave]();
  await app.press('Continue');
  // The form is what "Continue" opens here, and the tick waits in its list. "DONE" can be pressed
  // at once because the event is still selected.
  await app.press('Select Events');
  await app.press('DONE');
  await screen.findByRole('button', { name: /^Remove: Season picnic/ });
  // Opened once more after the hand-over, to see that the same tick doesn't stay behind in the
  // list.
  await app.press('Select Events');
  await untilQuiet();
  expect(screen.queryByText('DONE')).toBeNull(); // nothing is ticked any more
});

test('the stored files of a form don’t count as picked', async () => {
  const app = await openApp();
  const picnic = standIn.store.find('events', { title: 'Season picnic' })!;
  const files = [{ id: 1, name: 'map.pdf', url: 'media:map.pdf', fileType: 'application/pdf' }];
  standIn.store.update('events', picnic, { files });
  // The record arrives only after the form has opened, as a picked file would. The form has to
  // tell the two apart.
  const release = standIn.holdNext(/GET .*events\/\d+$/);
  await app.openModal('editEvent', { eventId: picnic.id });
  await untilQuiet();
  release();
  await screen.findByText('map.pdf');
  await act(async () => tapPush({ teamId: `${picnic.teamId}` }));
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test.each([
  ['its own team', 'Alder Park Comets'],
  ['another team', 'Night Owls'],
])(
  'a form that a push of %s closes during its save isn’t offered, so that nothing is stored twice',
  async (_, name) => {
    const app = await openApp();
    await app.openModal('addEvent');
    await app.type('Title', 'Summer party');
    // Set directly in the store, under the path at which the form keeps its input.
    await act(() => app.actions.change('event.formData.publishLevel', 'private'));
    const release = standIn.holdNext(/POST .*\/events$/);
    await app.press('SAVE');
    await act(async () => tapPush({ teamId: `${standIn.store.find('teams', { name })!.id}` }));
    await untilQuiet();
    // Asked twice. Here the save is still under way, and an offer would invite the user to send
    // the event a second time.
    expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
    release();
    await untilQuiet();
    expect(standIn.store.where('events', { title: 'Summer party' })).toHaveLength(1);
    // After the release the event is stored, so there is still nothing to go on with.
    expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  },
);

test.each<[string, () => unknown]>([
  ['a save that the end of the session cuts off', () => standIn.refuseNext(/POST .*equipments/, 401)],
  [
    'a failed save that the end of the session keeps from being retried',
    () => {
      // Two separate failures: the save itself doesn't get through, and a later request finds that
      // the session is over.
      standIn.failNext(/POST .*equipments/, 'offline');
      standIn.refuseNext(/GET .*posts/, 401);
    },
  ],
])('after %s, the form can be continued', async (_, arrange) => {
  const app = await openApp();
  await forms.modal.open(app);
  await app.type('Equipment Name', 'Cones');
  arrange();
  await app.press('SAVE');
  await untilQuiet();
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  // In the first row the save's own 401 has already signed the user out. In the second they are
  // still signed in, so this request is needed to end the session.
  if (app.getState().auth.user) await act(() => app.actions.fetchPosts());
  await signIn(app, 'ann@example.com');
  await app.press('Continue');
  await screen.findByDisplayValue('Cones');
});

test.each([
  { route: 'addEquipment', label: 'Equipment Name', button: 'SAVE', table: 'equipments', field: 'name' },
  { route: 'addPost', label: 'Title', button: 'POST', table: 'posts', field: 'title' },
  { route: 'addTeam', label: 'Name', button: 'SAVE', table: 'teams', field: 'name' },
] as const)(
  '$route: what was stored before the session ended isn’t stored again by the continued form',
  async ({ route, label, button, table, field }) => {
    const app = await openApp();
    await app.openModal(route);
    await app.type(label, 'Sent once');
    // The record reaches the server, but the app doesn't hear of it, so to the user the save has
    // failed and the form is worth continuing.
    standIn.failNext(new RegExp(`POST .*/${table}$`), 'replyLost', /GET/);
    await app.press(button);
    await untilQuiet();
    standIn.refuseNext(/GET/, 401);
    await act(() => app.actions.fetchPosts());
    await signIn(app, 'ann@example.com');
    await app.press('Continue');
    await screen.findByDisplayValue('Sent once');
    // Sends the same record again after a new sign-in. Whatever marks it as the same save has to
    // survive both the closing and the change of session.
    await app.press(button);
    await untilQuiet();
    expect(standIn.store.where(table, { [field]: 'Sent once' })).toHaveLength(1);
    // The field is gone, so the second attempt ended as a success and closed its form.
    expect(screen.queryByDisplayValue('Sent once')).toBeNull();
  },
);

test('a form of a team that its user is no longer in can’t be continued, and the app says why', async () => {
  const app = await openApp();
  const { currentTeam, auth } = app.getState();
  await forms.modal.open(app);
  await app.type('Equipment Name', 'Half written');
  await act(async () => tapPush({ teamId: `${owls()}` }));
  await untilQuiet();
  // Removed on the server after the form was closed. The refresh that follows is how the app
  // learns of it, before "Continue" is pressed.
  standIn.store.remove('members', { teamId: currentTeam.id, userId: auth.user!.id });
  await act(() => app.actions.refreshMyTeams());
  await app.press('Continue');
  await screen.findByText(/you are no longer in its team/);
});

test.each([
  ['addPost', 'Title', 'posts'],
  ['addEquipment', 'Equipment Name', 'equipments'],
] as const)('what was typed in a form (%s) stays when another record is deleted', async (route, label, table) => {
  const app = await openApp();
  await app.openModal(route);
  await app.type(label, 'Ball');
  await app.back();
  const { id } = standIn.store.find(table, { teamId: app.getState().currentTeam.id })!;
  await (table === 'posts' ? app.open('posts') : app.open('equipment', { equipmentId: id }));
  // Holds the deletion, so that its reply comes when the continued form is open. Both the form and
  // the deleted record are of one kind, whose input has a single place in the store.
  const answer = standIn.holdNext(new RegExp(`DELETE .*${table}`));
  for (const name of [/^More actions/, /^Delete/, 'OK', 'Continue']) await app.press(name);
  await act(async () => answer());
  await untilQuiet();
  // Clearing up after the deletion must not empty the form. The last field with this label is the
  // one on top.
  expect((await screen.findAllByLabelText(label)).at(-1)).toHaveDisplayValue('Ball');
});

test('a form can be gone on with only once a log-out has failed, which can still be repeated then', async () => {
  const app = await openApp();
  await app.open('settings');
  // The first visit leaves a changed name. The second types nothing and is left again, which must
  // not do away with what the first has left.
  for (const name of ['Anna', '']) {
    await app.open('accountSettings');
    if (name) await app.type('Name', name);
    await app.back();
  }
  standIn.failNext(/POST .*logout/, 'offline');
  const answer = standIn.holdNext(/POST .*logout/);
  await app.press(/^Log ?out/i);
  // While the log-out is under way there may soon be no user to go on, so nothing is offered until
  // its reply is there.
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  answer();
  await app.press('Continue');
  // The failed log-out can still be repeated after a form was continued, and this time it has to
  // go through.
  await app.press('Retry');
  await waitFor(() => expect(app.getState().auth.user).toBeNull());
});

test('what is typed over the spinner of a log-out that fails can be gone on with', async () => {
  const app = await openApp();
  standIn.refuseNext(/POST .*logout/, 500);
  const answer = standIn.holdNext(/POST .*logout/);
  // Started without waiting for it, as its reply is held. The form is then opened while the
  // log-out is still going on.
  await act(async () => void app.actions.logout());
  await forms.modal.open(app); // as "Edit" in a message does
  await app.type('Equipment Name', 'Half written');
  // The reply is a refusal, so the user stays signed in and what they typed meanwhile still
  // belongs to them.
  answer();
  await app.press('Continue');
  await screen.findByDisplayValue('Half written');
});

test('a form over which a link was opened before its record had loaded loads it on the way back', async () => {
  const app = await openApp();
  const [own, other] = standIn.store.where('events', { teamId: app.getState().currentTeam.id });
  // Holds the first form's record, so that the link covers a form that has nothing in it yet.
  const answer = standIn.holdNext(/GET .*events\/\d+$/);
  await app.openModal('editEvent', { eventId: own!.id });
  await act(async () => tapPush({ teamId: `${own!.teamId}`, type: 'events', id: `${other!.id}` }));
  await untilQuiet();
  // Steps back for as long as an event page is on top, whatever their number, until the form is
  // reached.
  while (app.getState().route.names.at(-1) === 'event') await app.back();
  answer();
  // The state that was kept when the link opened has an empty form in it. Putting that back over
  // the record would hide this title.
  await screen.findByDisplayValue(own!.title);
});

test('the next user gets nothing of it', async () => {
  const app = await openApp();
  await forms.modal.open(app);
  await app.type('Equipment Name', 'Half written');
  await act(() => app.actions.endSession());
  await signIn(app, 'bob@example.com');
  // The other user is fully signed in and the app is quiet by now, so a missing button isn't just
  // a late one.
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  await act(() => app.actions.endSession());
  await signIn(app, 'ann@example.com');
  // The same form is offered again to its own user. It was kept for them in the meantime and not
  // thrown away.
  await waitFor(() => expect(screen.getByRole('button', { name: 'Continue' })).toBeOnTheScreen());
});

test('a comment that is stored while a push opens another team isn’t offered again', async () => {
  const app = await openApp();
  const { id: postId } = standIn.store.where('posts', { teamId: app.getState().currentTeam.id! })[0]!;
  await app.openModal('postComments', { postId });
  await app.type('Write a comment...', 'On my way');
  const release = standIn.holdNext(/POST .*comments/);
  await app.press('Send');
  // The push opens another team while the comment is on its way, so the reply arrives after the
  // page was closed.
  await act(async () => tapPush({ teamId: `${owls()}` }));
  await act(async () => release());
  await untilQuiet();
  expect(standIn.store.where('comments', { content: 'On my way' })).toHaveLength(1);
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('once "Retry" has stored a comment that was offered, the form that was left before it is offered', async () => {
  const app = await openApp();
  const { id: postId, teamId } = standIn.store.where('posts', { teamId: app.getState().currentTeam.id! })[0]!;
  const goHome = () => act(async () => tapPush({ teamId: `${teamId}` }));
  // Two things are left in turn, first this form and then a comment. The newer one is offered
  // first, so the form has to wait behind it.
  await forms.modal.open(app);
  await app.type('Equipment Name', 'Half written');
  await goHome();
  await app.openModal('postComments', { postId });
  await app.type('Write a comment...', 'On my way');
  standIn.failNext(/POST .*comments/, 'offline', /GET .*comments/);
  await app.press('Send');
  await screen.findByRole('button', { name: 'Retry' });
  await goHome();
  // Stores the comment without opening its page again. That settles the newer offer, and the next
  // "Continue" must lead to the older form.
  await app.press('Retry');
  await app.press('Continue');
  await screen.findByDisplayValue('Half written');
});

/** A push has closed the form, and then somebody else has deleted its event. */
async function leaveFormOfDeletedEvent() {
  const app = await openApp();
  const { id, teamId } = standIn.store.find('events', { title: 'Season picnic' })!;
  await app.openModal('editEvent', { eventId: id });
  await app.type('Title', 'Half written');
  await act(async () => tapPush({ teamId: `${teamId}` }));
  // Removed after the push has closed the form, so the app still takes the event for an existing
  // one when the helper returns.
  standIn.store.remove('events', { id });
  return { app, id, teamId };
}

test('a form whose record somebody else has deleted closes again, and its user is told', async () => {
  const { app } = await leaveFormOfDeletedEvent();
  // The form opens on the input that was kept, and only loading the event shows that it is gone.
  // The form then has to close by itself.
  await app.press('Continue');
  await screen.findByText(/has been deleted meanwhile/);
  expect(screen.queryByDisplayValue('Half written')).toBeNull();
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test.each([
  ['a changed', 'Half written'],
  ['an untouched', ''],
])('what was being added for %s form stays when the event of that was deleted', async (_, title) => {
  // The location's form lies over the event's. In the second row the event's own form is
  // unchanged, so the location is all there is to keep.
  const app = await openApp();
  const { id, teamId } = standIn.store.find('events', { title: 'Season picnic' })!;
  await app.openModal('editEvent', { eventId: id });
  if (title) await app.type('Title', title);
  for (const button of [/^Location/, 'Add']) await app.press(button);
  await app.type('Name', 'Mill Field');
  await act(async () => tapPush({ teamId: `${teamId}` }));
  standIn.store.remove('events', { id });
  await app.press('Continue');
  await screen.findByText(/has been deleted meanwhile/);
  await untilQuiet();
  expect(screen.queryByDisplayValue('Mill Field')).toBeNull();
  // The first "Continue" failed because of the event. This one has to offer the location by
  // itself, as it can be stored without the event.
  for (const button of ['Continue', 'SAVE']) await app.press(button);
  await untilQuiet();
  expect(standIn.store.find('locations', { name: 'Mill Field' })).toBeDefined();
});

test('a form whose record turns out to be deleted is no longer offered, and its user is told', async () => {
  const { id, teamId } = await leaveFormOfDeletedEvent();
  // No "Continue" this time: a link to the event is what reveals the deletion, and the closed form
  // has to be dropped because of it.
  await act(async () => tapPush({ teamId: `${teamId}`, type: 'events', id: `${id}` }));
  await screen.findByText(/has been deleted meanwhile/);
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test.each([
  ['season', 'seasons', ['Edit']],
  ['opponent', 'opponents', ['More actions', 'Edit Opponent']], // the server keeps a deleted one, as games name it
] as const)(
  'a form whose save has shown that its %s was deleted isn’t offered either',
  async (page, table, buttons) => {
    const app = await openApp();
    const { id, teamId } = standIn.store.rows(table)[0]!;
    // The two pages name their id differently, so it is passed under both names.
    await app.open(page, { entryId: id, opponentId: id });
    for (const button of buttons) await app.press(button);
    await app.type('Name', 'Half written');
    // Deleted by another member through the server's own route and not by removing the row, as the
    // server itself decides what a deletion leaves behind.
    await standIn.as('lee@example.com', 'DELETE', `teams/${teamId}/${table}/${id}`);
    await app.press('SAVE');
    await screen.findByText('“Half written” was not saved.');
    await untilQuiet();
    // While the form is open, its input can still be read. The message about the deletion and the
    // end of the form come with leaving it.
    await app.back();
    await screen.findByText(/has been deleted meanwhile/);
    expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  },
);

// Each row opens its form and returns a function that deletes the record. The test calls that only
// after it has typed, so the form has loaded the record by then.
test.each<[string, string | RegExp, (app: FaultApp) => Promise<() => unknown>]>([
  [
    'post',
    'Content',
    async ({ open, press }) => {
      const { id } = standIn.store.find('posts', { title: 'Dues for the summer' })!;
      await open('post', { postId: id });
      for (const button of ['More actions', 'Edit']) await press(button);
      return () => standIn.store.remove('posts', { id });
    },
  ],
  [
    'photo',
    'Title',
    async ({ openModal }) => {
      const [file] = addAlbumFiles(1);
      await openModal('editPhoto', { fileId: `${file!.id}` });
      // An empty condition matches every row; the one photo added above is the one that is meant.
      return () => standIn.store.remove('albumFiles', {});
    },
  ],
  [
    'event, in a sheet',
    /^Message to followers/,
    async ({ open, press }) => {
      await storage.save('isShownEventCoachMarks', 'ALL_SHOWN');
      const { id } = standIn.store.find('events', { title: 'Rose Cup, second round: Harbor Hawks' })!;
      await open('event', { eventId: id });
      for (const button of ['More actions', 'Edit Privacy']) await press(button);
      return () => standIn.store.remove('events', { id });
    },
  ],
])('what was typed for the %s that somebody else has deleted can be read after SAVE', async (_, label, openForm) => {
  const app = await openApp();
  const remove = await openForm(app);
  await app.user.paste(await screen.findByLabelText(label), 'Half written');
  remove();
  // Two rounds of saving and returning to the form. The text has to survive the first failure as
  // well as the second.
  for (const button of [/^save/i, 'Edit', /^save/i, 'Edit']) await app.press(button);
  await screen.findByDisplayValue('Half written');
  await untilQuiet();
  expect(screen.queryByText(/has been deleted meanwhile/)).toBeNull(); // the message about the save has told it
  await app.back();
  await screen.findByText(/has been deleted meanwhile/);
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('a comment is no longer offered once its user has deleted the post', async () => {
  const app = await openApp();
  const post = standIn.store.where('posts', { teamId: app.getState().currentTeam.id! })[0]!;
  await app.openModal('postComments', { postId: post.id });
  await app.type('Write a comment...', 'Half written');
  await act(async () => tapPush({ teamId: `${post.teamId}` }));
  await screen.findByRole('button', { name: 'Continue' });
  // The deletion takes the post from the store, so the post has to be loaded there first.
  await act(() => app.actions.fetchPost(post.id));
  await act(() => app.actions.deletePost(app.getState().post.data));
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('a guest whose form was continued in another team is stored once, although a reply is lost', async () => {
  const app = await openApp();
  await app.openModal('addTeamMember', { addAs: 'guest' });
  await app.type('Nickname', 'Gil');
  // Closes the form by opening another team, so that "Continue" has to change the team back before
  // the guest can be saved.
  await act(async () => tapPush({ teamId: `${owls()}` }));
  await untilQuiet();
  await app.press('Continue');
  await untilQuiet();
  // The guest is stored although the reply is lost, so "Retry" sends a record that the server
  // already has.
  standIn.failNext(/POST .*teamMembers$/, 'replyLost', /GET .*teamMembers/);
  await app.press('SAVE');
  await app.press('Retry');
  await untilQuiet();
  // One guest and not two: the repeated request must be recognised as the same one, also when it
  // comes from a form that was continued.
  expect(standIn.store.where('members', { name: 'Gil' })).toHaveLength(1);
});
