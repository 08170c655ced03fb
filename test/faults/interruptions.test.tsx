// Edits that meet something else on their way: a push over the form, or another write of the same record.
import { act, screen, waitFor } from '@testing-library/react-native';
import { appConstants } from '@/config/appConstants';
import { markGuidesSeen } from '../markGuidesSeen';
import { tapPush } from '../pushAndLinkMocks';
import { joinOffers } from '../seedOffers';
import { type FaultApp, openApp, untilQuiet } from './faultTable';

const { standIn } = globalThis;
const { store } = standIn;
/**
 * The patterns are tested against strings of method and path. The `$` straight after the id keeps
 * out longer paths: "/events/7" matches, "/events/7/followers" does not. There is no `g` flag, so
 * `test()` keeps no position and one pattern can be reused for many calls.
 */
const PUT = /PUT .*\/events\/\d+$/;
const GET = /GET .*\/events\/\d+$/;
const PUT_POST = /PUT .*\/posts\/\d+$/;
/**
 * A string given to a text query has to match the whole text, so the curly quotes and the final
 * full stop count. The title in it is the one the event has at the start of a test.
 */
const NOT_SAVED = 'The event “Season picnic” was not saved.';
/**
 * Each call looks the row up afresh, so an expectation sees what is stored at that moment. It goes
 * by title: once a test has stored "Barbecue", this finds nothing. Tests that rename the event
 * therefore take its id beforehand and read it with `store.get`.
 */
const picnic = () => store.find('events', { title: 'Season picnic' })!;

async function chooseFromMenu(app: FaultApp, item: string) {
  await app.press('More actions');
  await app.press(item);
}

/** Opens the picnic's editor, types a new content, arranges the fault and presses SAVE. */
async function saveEdit<R>(arrange: () => R) {
  // The level is set before the app opens, so the app starts from 'fan'. A later choice of
  // 'private' is then a real change, and a result of 'private' cannot be left over from the start.
  store.update('events', picnic(), { publishLevel: 'fan' });
  await markGuidesSeen();
  const app = await openApp();
  await app.open('event', { eventId: picnic().id });
  await screen.findByRole('heading', { name: 'Season picnic' });
  await chooseFromMenu(app, 'Edit');
  await app.type('Content', 'Bring water');
  // The fault is arranged after the page and the editor have loaded and the text is typed, and
  // before SAVE. Arranged any earlier, it could be used up by a request of the loading. What
  // `arrange` returns, often the function that lets a held request go on, is handed back as
  // `arranged`.
  const arranged = arrange();
  await app.press('SAVE');
  // This has to return while a held request is still waiting, because the caller gets the function
  // that releases it only from the return value below.
  await untilQuiet();
  return { app, arranged };
}

/**
 * Opens a post of the picnic's team over whatever is in front, so the form beneath stays on the
 * route. The ids go into the push as strings. The team needs at least one post, otherwise the
 * destructuring throws.
 */
async function pushPost() {
  const { teamId, id } = store.where('posts', { teamId: picnic().teamId })[0]!;
  await act(async () => tapPush({ teamId: `${teamId}`, type: 'posts', id: `${id}` }));
  await untilQuiet();
}

/**
 * Saves the privacy through its own dialog, apart from the editor. It starts from the page's menu,
 * so the event page must be in front, not the form. The pattern `/^Save/` minds capitals and
 * cannot hit the editor's SAVE.
 */
async function makePrivate(app: FaultApp) {
  await chooseFromMenu(app, 'Edit Privacy');
  await app.user.press(await screen.findByText('Only your team members'));
  await app.press(/^Save/);
  await untilQuiet();
}

test('a save that succeeds under a push is on the page afterwards', async () => {
  const { app, arranged: release } = await saveEdit(() => standIn.holdNext(PUT));
  await pushPost();
  release();
  await untilQuiet();
  await app.back();
  // One step back removes the post. That 'editEvent' is missing too shows that the editor was
  // closed by its successful save while it lay beneath the push.
  await waitFor(() => expect(app.getState().route.names).toEqual(['feed', 'event']));
  expect(screen.getByText('Bring water')).toBeOnTheScreen();
});

test('an edit whose reply and look-up were lost is no longer called unsaved once the server answers, and is sent once', async () => {
  // The cast is for the compiler alone, as the constant has the literal type 4000; at run time the
  // value is 200. The shorter delay lets the repeated look-up fall within the time that `waitFor`
  // allows.
  const delay = jest.replaceProperty(appConstants, 'REPEAT_DELAY', 200 as 4000);
  const { app } = await saveEdit(() => standIn.failNext(PUT, 'replyLost', GET));
  expect(screen.getByText(NOT_SAVED)).toBeOnTheScreen();
  await app.press('Close');
  // Each attempt makes a request that has nothing to do with the event. An answer to it is the
  // sign that the server can be reached again, after which the notice has to go without a tap on
  // "Retry".
  await waitFor(async () => {
    await act(() => app.actions.fetchSports());
    expect(screen.queryByText(NOT_SAVED)).toBeNull();
  });
  // The lost reply belongs to a PUT that is in the list of calls. A length of 1 shows that the
  // notice went because the edit was found to be stored; sending it again would make 2.
  expect(standIn.calls.filter((call) => PUT.test(call))).toHaveLength(1);
  delay.restore();
});

test('a refusal that comes under a push is shown at its field afterwards', async () => {
  const { app, arranged: release } = await saveEdit(() => {
    // Both arrangements meet the same PUT: it is held first, and gets its 422 when it is released.
    // So the refusal arrives while the post covers the form.
    standIn.refuseNext(PUT, 422, [{ fieldNames: ['content'], message: 'That will not do' }]);
    return standIn.holdNext(PUT);
  });
  await pushPost();
  release();
  await screen.findByText(NOT_SAVED);
  // This "Edit" belongs to the notice. The menu item of the same name would need "More actions"
  // first.
  await app.press('Edit');
  expect(await screen.findByRole('alert')).toHaveTextContent('That will not do');
  expect(screen.getByDisplayValue('Bring water')).toBeOnTheScreen();
});

test('"Retry" sends the edit also while a push covers its form', async () => {
  const { app } = await saveEdit(() => standIn.failNext(PUT, 'offline'));
  await pushPost();
  await app.press('Retry');
  await waitFor(() => expect(picnic().content).toBe('Bring water'));
});

test('"Retry" stores what was typed since, although a push has opened another event', async () => {
  const { app } = await saveEdit(() => standIn.failNext(PUT, 'offline'));
  // The id is taken now, since a successful retry stores the title "Barbecue" and `picnic()` would
  // then find no row.
  const { id, teamId } = picnic();
  // The title is typed after the failure, so it was not part of the request that failed. "Retry"
  // has to read the form again: repeating the old request would store "Bring water" under the old
  // title.
  await app.type('Title', 'Barbecue');
  const other = store.find('events', { teamId, title: 'League game: Hill Bears' })!;
  await act(async () => tapPush({ teamId: `${teamId}`, type: 'events', id: `${other.id}` }));
  await untilQuiet();
  await app.press('Retry');
  await waitFor(() => expect(store.get('events', id)).toMatchObject({ title: 'Barbecue', content: 'Bring water' }));
});

test('"Retry" closes a picker over the form, so that nothing is picked for a form that is saved', async () => {
  const { app } = await saveEdit(() => standIn.failNext(PUT, 'offline'));
  await app.press(/^Location/);
  await screen.findByRole('heading', { name: 'Select Location' });
  await app.press('Retry');
  await waitFor(() => expect(picnic().content).toBe('Bring water'));
  expect(screen.queryByRole('heading', { name: 'Select Location' })).toBeNull();
});

test('"Retry" also saves the new location that is being entered for the form', async () => {
  const { app } = await saveEdit(() => standIn.failNext(PUT, 'offline'));
  await app.press(/^Location/);
  await screen.findByRole('heading', { name: 'Select Location' });
  await app.press('Add');
  await app.type('Name', 'Boat house');
  // The new location has not been saved by a button of its own. "Retry" has to store it first, as
  // the event can refer to it only by the id it gets then; the check of `locationId` below
  // compares the two rows.
  await app.press('Retry');
  await waitFor(() => expect(picnic().content).toBe('Bring water'));
  expect(picnic().locationId).toBe(store.find('locations', { name: 'Boat house' })!.id);
  await waitFor(() => expect(app.getState().route.names).toEqual(['feed', 'event']));
});

test('"Retry" sends no invitation that is being typed over the form', async () => {
  const { app } = await saveEdit(() => standIn.failNext(PUT, 'offline'));
  await app.press('Manage Followers');
  await app.openModal('addFollowers');
  await app.user.paste((await screen.findAllByLabelText('Email'))[0]!, 'bob@exam.co');
  await app.press('Retry');
  await waitFor(() => expect(picnic().content).toBe('Bring water'));
  // The next check is that something did not happen, which proves nothing while requests may still
  // follow. Hence the wait until things are quiet, even though the content has been stored.
  await untilQuiet();
  expect(standIn.calls.filter((call) => /PUT .*followers/.test(call))).toEqual([]);
  expect(screen.getByDisplayValue('bob@exam.co')).toBeOnTheScreen();
});

test('a new event keeps its photo while the team is published for its followers', async () => {
  const app = await openApp();
  await app.openModal('addEvent');
  await untilQuiet();
  await act(() => {
    // The level and the photo are put in through actions instead of taps. The photo lands in
    // `files.data`, a list that serves the other forms in these tests as well, so a screen opened
    // over this form could empty it.
    app.actions.change('event.formData.publishLevel', 'fan');
    app.actions.readFile({ path: 'data:image/png,1', filename: 'caps.png', mime: 'image/png' });
  });
  await app.press('Manage Followers');
  await app.openModal('publishTeam');
  await untilQuiet();
  await app.press('Close');
  await app.back();
  expect(app.getState().files.data).toMatchObject([{ fileName: 'caps.png' }]);
});

test('a failed edit outlasts a change of privacy, and its retry leaves that change alone', async () => {
  const { app } = await saveEdit(() => standIn.failNext(PUT, 'offline'));
  await app.press('Close');
  await makePrivate(app);
  // The dialog must be gone before "Retry" is pressed, so that the privacy is saved first and the
  // older edit is sent last. If the retry carried the level its form had loaded, 'fan' would
  // overwrite 'private'.
  await waitFor(() => expect(screen.queryByText('Only your team members')).toBeNull());
  await app.press('Retry');
  await waitFor(() => expect(picnic()).toMatchObject({ content: 'Bring water', publishLevel: 'private' }));
});

test('a change of privacy during a slow edit leaves the edit alone', async () => {
  const { app, arranged: release } = await saveEdit(() => standIn.holdNext(PUT));
  await app.press('Close');
  // The edit has already used up the hold, so the requests of the privacy save are not caught by
  // it. The edit is released afterwards and finishes last, and it must not bring back 'fan'.
  await makePrivate(app);
  release();
  await waitFor(() => expect(picnic()).toMatchObject({ content: 'Bring water', publishLevel: 'private' }));
});

describe('an editor that is opened again during a slow edit waits for that', () => {
  // Leaves an edit waiting in the middle of its save, opens the editor again and lets the save
  // end. `arrange` may add a fault for that save and does nothing by default. The app is returned
  // with the second editor in front.
  async function reopen(arrange = () => {}) {
    const { app, arranged: release } = await saveEdit(() => {
      arrange();
      return standIn.holdNext(/GET .*events\/\d+$/); // the edit's own
    });
    await app.press('Close');
    await chooseFromMenu(app, 'Edit');
    await screen.findByText('Saving…');
    // While "Saving…" shows, the form behind it may be hidden from accessibility, and queries can
    // pass over such elements. The option lets the check find the field and prove that it already
    // holds the sent text.
    expect(screen.getByDisplayValue('Bring water', { includeHiddenElements: true })).toBeOnTheScreen();
    await act(async () => release());
    await untilQuiet();
    return app;
  }

  test('and shows what it has stored, which can be put back', async () => {
    const { content } = picnic();
    const app = await reopen();
    expect(picnic().content).toBe('Bring water');
    // The original text equals what the app had loaded before the first edit. The form must
    // compare it with "Bring water", which is now stored; compared with the older copy it would
    // count as no change, and nothing would be sent.
    await app.type('Content', content);
    await app.press('SAVE');
    await untilQuiet();
    expect(picnic().content).toBe(content);
  });

  test('or else saves that too', async () => {
    const app = await reopen(() => standIn.failNext(PUT, 'offline'));
    expect(screen.getByText(NOT_SAVED)).toBeOnTheScreen();
    await app.type('Title', 'Barbecue');
    await app.press('SAVE');
    // Until the save has arrived no event is called "Barbecue", so `find` gives undefined; the
    // `?.` turns that into a failed attempt which `waitFor` repeats. Finding the content there
    // shows that the failed edit went along with the new title.
    await waitFor(() => expect(store.find('events', { title: 'Barbecue' })?.content).toBe('Bring water'));
    expect(screen.queryByText('Retry')).toBeNull();
  });
});

const CONTENT_REFUSED = [{ fieldNames: ['content'], message: 'That will not do' }];
// The number is how many field messages the opened form must show. It also picks the way on: 0
// stands for a failure that "Retry" can send again, 1 for a refusal that has to be continued in
// the form.
test.each([
  ['fails', 0, () => standIn.failNext(PUT, 'offline')],
  ['gets no reply', 0, () => standIn.failNext(PUT, 'replyLost', GET)],
  ['is refused', 1, () => standIn.refuseNext(PUT, 422, CONTENT_REFUSED)],
])('an edit that %s once its editor has closed is there when that is opened again', async (_, errors, arrange) => {
  const { app, arranged: fail } = await saveEdit(() => {
    arrange();
    return standIn.holdNext(PUT);
  });
  await app.press('Close');
  // Lets the held PUT go on into its fault, now that the editor is closed.
  await act(async () => fail());
  await untilQuiet();
  await chooseFromMenu(app, 'Edit');
  await screen.findByLabelText('Content');
  expect(screen.getByText(NOT_SAVED)).toBeOnTheScreen();
  expect(screen.queryAllByRole('alert', { name: 'That will not do' })).toHaveLength(errors);
  await app.press('Close');
  // After a refusal "Continue" leads back into the form. After a failure "Retry" stores the edit
  // without a form, so the editor is opened from the menu below before more is typed.
  await app.press(errors ? 'Continue' : 'Retry');
  if (!errors) {
    await waitFor(() => expect(picnic().content).toBe('Bring water'));
    await chooseFromMenu(app, 'Edit');
  }
  await app.type('Content', 'Bring water\nand chairs');
  await app.press('SAVE');
  // The pattern covers the whole content and allows any white space between the lines. If the
  // first line were merged in a second time, as in "Bring water, Bring water, and chairs", it
  // would not match.
  await waitFor(() => expect(picnic().content).toMatch(/^Bring water\s+and chairs$/));
  expect(screen.queryByText(/^(Retry|Edit|Continue)$/)).toBeNull();
});

test.each(['Close', 'the back button'])('so is one that has failed in view, after %s', async (way) => {
  const { app } = await saveEdit(() => standIn.failNext(PUT, 'offline'));
  const { id } = picnic();
  // The two ways out differ: one is the notice's or form's "Close", the other a step back in the
  // navigation. The failed edit has to survive both.
  await (way === 'Close' ? app.press(way) : app.back());
  await chooseFromMenu(app, 'Edit');
  await app.type('Title', 'Barbecue');
  await app.press('SAVE');
  await waitFor(() => expect(store.get('events', id)).toMatchObject({ title: 'Barbecue', content: 'Bring water' }));
  expect(screen.queryByText(/^(Retry|Continue)$/)).toBeNull();
});

test('an edit that was looked at after it had failed, and is then refused, is still there', async () => {
  const { app } = await saveEdit(() => standIn.failNext(PUT, 'offline'));
  await app.press('Close');
  await chooseFromMenu(app, 'Edit');
  await app.press('Close');
  // This refusal names no field, so the edit can be recognised only by its text. The notice
  // changes from "Retry" to "Edit" once the refusal is in, which is what the next wait relies on.
  standIn.refuseNext(PUT, 422);
  await app.press('Retry');
  await screen.findByText('Edit');
  await app.openModal('editEvent', { eventId: picnic().id });
  expect(await screen.findByLabelText('Content')).toHaveDisplayValue('Bring water');
});

test('a form that goes on from a failed edit shows what others have saved meanwhile', async () => {
  const app = await openApp();
  const { id } = store.rows('equipments')[0]!;
  await app.openModal('editEquipment', { equipmentId: id });
  await app.type('Equipment Name', 'Old bats');
  standIn.failNext(/PUT .*equipments/, 'offline');
  await app.press('SAVE');
  await screen.findByText('Retry');
  // Another field of the same record changes after the save has failed. The form opened next must
  // join both: the name from the failed edit and the description from the server.
  store.update('equipments', store.get('equipments', id)!, { description: 'In the shed' });
  await app.openModal('editEquipment', { equipmentId: id });
  await screen.findByDisplayValue('In the shed');
  expect(screen.getByLabelText('Equipment Name')).toHaveDisplayValue('Old bats');
});

test('a profile that a tap on a tab has closed with its pages while it was being saved is shown as it was sent', async () => {
  const app = await openApp();
  const open = async () => {
    for (const button of ['Menu', 'Settings', /^Account Settings/]) await app.press(button);
  };
  await open();
  await app.type('Name', 'Ann Moore');
  const release = standIn.holdNext(/PUT .*\/users\/\d+$/);
  await app.press('SAVE');
  // The tap on another tab closes the settings pages together with the form, while its PUT is
  // still held.
  await app.user.press(screen.getAllByRole('tab')[1]!);
  await open();
  await screen.findByText('Saving…');
  await act(async () => release());
  expect(await screen.findByLabelText('Name')).toHaveDisplayValue('Ann Moore');
});

test('a privacy that is put back during the slow save of another one counts', async () => {
  store.update('events', picnic(), { publishLevel: 'private' });
  await markGuidesSeen();
  const app = await openApp();
  await app.open('event', { eventId: picnic().id });
  await screen.findByRole('heading', { name: 'Season picnic' });
  const choose = async (level: RegExp) => {
    await chooseFromMenu(app, 'Edit Privacy');
    await app.user.press(await screen.findByText(level));
    await untilQuiet();
    // The hold is set after the dialog has loaded, so that it catches a request of the save and
    // not one of the opening.
    const release = standIn.holdNext(/GET .*events\/\d+$/); // the save's own
    await app.press(/^Save/);
    await untilQuiet();
    return release;
  };
  // The array is built completely before the loop body runs, so both saves are under way before
  // either is released. They run private, then fan, then private. The second choice equals what is
  // stored at the start, and were it skipped as no change, the first save would leave 'fan'.
  for (const release of [await choose(/^Your team members and follower/), await choose(/^Only your team members/)])
    await act(async () => release());
  await untilQuiet();
  expect(picnic().publishLevel).toBe('private');
});

test('a title that has loaded during an edit without a reply isn’t sent with the next one', async () => {
  store.update('events', picnic(), { publishLevel: 'fan' });
  const { id } = picnic();
  await markGuidesSeen();
  const app = await openApp();
  await app.open('event', { eventId: id });
  await screen.findByRole('heading', { name: 'Season picnic' });
  // From here on the server has "Barbecue" while the page still shows the old title. The request
  // that would bring the new title is held by the next statement, before the editor opens.
  store.update('events', picnic(), { title: 'Barbecue' });
  const load = standIn.holdNext(/GET .*events\/\d+$/);
  await chooseFromMenu(app, 'Edit');
  await app.type('Content', 'Bring water');
  standIn.failNext(PUT, 'replyLost', GET);
  const fail = standIn.holdNext(PUT);
  await app.press('SAVE');
  await untilQuiet();
  // The order matters: the new title reaches the form first, while the edit is still waiting, and
  // only then does the edit lose its reply. The form now shows a title that its user never typed.
  for (const release of [load, fail]) {
    await act(async () => release());
    await untilQuiet();
  }
  // The title changes once more on the server. The next save may send the content alone; if it
  // took the loaded "Barbecue" for an edit, it would overwrite "Autumn picnic".
  store.update('events', store.get('events', id)!, { title: 'Autumn picnic' });
  await app.type('Content', 'Bring chairs');
  await app.press('SAVE');
  await waitFor(() =>
    expect(store.get('events', id)).toMatchObject({ title: 'Autumn picnic', content: 'Bring chairs' }),
  );
});

test('a privacy that is chosen during a slow edit counts, although another coach has changed it since', async () => {
  const { app, arranged: release } = await saveEdit(() => {
    // The app still has 'fan' from loading the event, while the server now has 'private'. The user
    // then chooses 'fan', which looks unchanged next to the app's copy but has to be sent all the
    // same.
    store.update('events', picnic(), { publishLevel: 'private' });
    return standIn.holdNext(PUT);
  });
  await app.press('Close');
  await chooseFromMenu(app, 'Edit Privacy');
  await untilQuiet();
  await app.user.press(await screen.findByText(/^Your team members and follower/));
  await app.press(/^Save/);
  await act(async () => release());
  await waitFor(() => expect(picnic()).toMatchObject({ content: 'Bring water', publishLevel: 'fan' }));
});

test('a privacy that was chosen after a failed edit stays when that edit is gone on with', async () => {
  const { app } = await saveEdit(() => standIn.failNext(PUT, 'offline'));
  const { id } = picnic();
  // This makes the level part of the failed edit. The second failure keeps content and 'public'
  // waiting together; the later choice of 'private' must win over that 'public' when the edit is
  // continued with a new title.
  await act(async () => app.actions.change('event.formData.publishLevel', 'public'));
  standIn.failNext(PUT, 'offline');
  await app.press('SAVE');
  await app.press('Close');
  await makePrivate(app);
  await chooseFromMenu(app, 'Edit');
  await app.type('Title', 'Barbecue');
  await app.press('SAVE');
  const expected = { title: 'Barbecue', content: 'Bring water', publishLevel: 'private' };
  await waitFor(() => expect(store.get('events', id)).toMatchObject(expected));
});

test.each([
  ['once another form has added one', 1],
  ['also if another form has failed to add one', 2],
])('a line of notes that has failed to save can still be stored %s', async (_, failureCount) => {
  const { id, content } = picnic();
  const app = await openApp();
  // `content` was read once at the start, so each form holds the original notes plus its own line
  // and knows nothing of the other's. Both lines can be stored in the end only if saves merge them
  // instead of replacing the whole field.
  const add = async (line: string) => {
    await app.openModal('editEvent', { eventId: id });
    await app.type('Content', `${content}\n${line}`);
  };
  await add('Ann: salad');
  await app.back();
  await add('Bus leaves at nine');
  // With 1, the bus line fails while the salad line, continued from the form left earlier, gets
  // through. With 2, both fail, and "Retry" is pressed once for each below.
  for (let i = 0; i < failureCount; i++) standIn.failNext(PUT, 'offline');
  const fail = standIn.holdNext(PUT);
  await app.press('SAVE');
  await app.press('Close');
  await app.press('Continue');
  await app.press('SAVE');
  await act(async () => fail());
  await untilQuiet();
  for (let i = 0; i < failureCount; i++) await app.press('Retry');
  await waitFor(() => expect(picnic().content).toContain('Bus leaves at nine'));
  await waitFor(() => expect(picnic().content).toContain('Ann: salad'));
});

test.each([
  ['fails', 'offline', [{ interval: 7200 }]],
  ['gets no reply', 'replyLost', []],
] as const)('reminders opened again during a save that %s are stored as they are there', async (_, fault, times) => {
  const app = await openApp();
  const change = (next: readonly object[]) =>
    act(async () => app.actions.change('eventReminderSetting.formData', next));
  await app.openModal('reminderSetting');
  await untilQuiet();
  await change([{ interval: 7200 }]);
  const release = standIn.holdNext(/PUT .*reminderSettings/);
  standIn.failNext(/PUT .*reminderSettings/, fault, /GET .*reminderSettings/);
  await app.press('SAVE');
  await app.openModal('reminderSetting');
  await act(async () => release());
  await untilQuiet();
  // For 'offline' this sets the same list that failed to save, and it must be stored although the
  // form shows it already. For 'replyLost' it empties a list whose save got no answer, and the
  // empty list has to win.
  await change(times);
  await app.press('SAVE');
  await untilQuiet();
  // `toMatchObject` also compares the length of arrays, so `[]` passes only if no reminder is
  // left.
  expect(store.where('reminders', { teamId: picnic().teamId })).toMatchObject(times);
});

test('a form beneath a link keeps to its own changes, whatever becomes of a save from there', async () => {
  const { id } = picnic();
  const { app } = await saveEdit(() => standIn.failNext(PUT, 'offline'));
  const notes = picnic().content;
  // Another line is added on the server after the edit has failed. The form beneath does not have
  // it: what is typed there later is the old notes plus the salad line, and its save must still
  // leave the drinks in place.
  store.update('events', picnic(), { content: `${notes}\nLee: drinks` });
  await act(async () => tapPush({ teamId: `${picnic().teamId}`, type: 'events', id: `${id}` }));
  await untilQuiet();
  standIn.failNext(PUT, 'replyLost', GET);
  await makePrivate(app);
  // The link and the privacy dialog have put pages of the same event over the form, so this goes
  // back until the first editor is in front.
  while (app.getState().route.names.at(-1) !== 'editEvent') await app.back();
  await app.type('Content', `${notes}\nAnn: salad`);
  await app.press('SAVE');
  await waitFor(() => expect(app.getState().route.names.at(-1)).toBe('event'));
  for (const line of ['Lee: drinks', 'Ann: salad']) expect(store.get('events', id)!.content).toContain(line);
});

test('a form over the one whose "Retry" gets no reply leaves in place what that has stored', async () => {
  const { content, teamId, id } = picnic();
  const { app } = await saveEdit(() => standIn.failNext(PUT, 'offline'));
  await act(async () => tapPush({ teamId: `${teamId}`, type: 'events', id: `${id}` }));
  await untilQuiet();
  await chooseFromMenu(app, 'Edit');
  await app.type('Content', `${content}\nBob: buns`);
  // With 'replyLost' the edit is stored but its answer is missing. The upper form started from the
  // older notes, so its SAVE must add the buns without removing the "Bring water" that it was
  // never told of.
  standIn.failNext(PUT, 'replyLost', GET);
  await app.press('Retry');
  await untilQuiet();
  await app.press('SAVE');
  await waitFor(() => expect(picnic().content).toContain('Bob: buns'));
  expect(picnic().content).toContain('Bring water');
});

test('an edit that has failed can still be retried once the privacy was saved from the same form', async () => {
  const { app, arranged: fail } = await saveEdit(() => {
    standIn.failNext(PUT, 'offline');
    return standIn.holdNext(PUT);
  });
  await app.back();
  await makePrivate(app);
  await act(async () => fail());
  await waitFor(() => expect(picnic().publishLevel).toBe('private'));
  await app.press('Retry');
  await waitFor(() => expect(picnic().content).toBe('Bring water'));
});

test.each(['in view', 'under a push'])(
  'a field that is put back after a lost reply is saved as the form shows it: its save failed %s',
  async (where) => {
    const { content } = picnic();
    const { app, arranged: release } = await saveEdit(() => {
      standIn.failNext(PUT, 'replyLost', GET);
      return standIn.holdNext(PUT);
    });
    if (where === 'under a push') await pushPost();
    await act(async () => release());
    await untilQuiet();
    if (where === 'under a push') await app.back();
    // The form shows its original text again, yet the server may have stored "Bring water" before
    // the reply was lost. SAVE has to send the old text; taking the form for unchanged would leave
    // the edit on the server.
    await app.type('Content', content);
    await app.press('SAVE');
    await waitFor(() => expect(app.getState().route.names.at(-1)).toBe('event'));
    expect(picnic().content).toBe(content);
  },
);

test.each([
  ['fails', () => standIn.failNext(PUT_POST, 'offline')],
  ['is refused', () => standIn.refuseNext(PUT_POST, 422)],
])('an attendance call whose save %s under a push shows that save once its user is back', async (_, arrange) => {
  await markGuidesSeen();
  const titles = ['League game: River Foxes', 'Movie night at the hall', 'Season picnic'];
  const events = titles.map((title) => store.find('events', { title })!.id);
  const path = `teams/${picnic().teamId}/posts`;
  const body = { title: 'Who comes?', postType: 'attendance', events };
  // The post is created before the app opens, so it is in the feed from the start and can be
  // pressed there.
  const { id } = (await standIn.as('ann@example.com', 'POST', path, body)) as { id: number };
  const app = await openApp();
  await app.press(/Who comes/);
  await chooseFromMenu(app, 'Edit');
  await app.press(`Remove: ${titles[0]}`);
  arrange();
  const fail = standIn.holdNext(PUT_POST);
  await app.press('SAVE');
  await chooseFromMenu(app, 'Edit');
  await screen.findByText('Saving…');
  await pushPost();
  await act(async () => fail());
  await screen.findByText(/was not saved/);
  while (app.getState().route.names.at(-1) !== 'editAttendance') await app.back();
  // The second removal builds on the first, whose save has failed. Of the three events the first
  // and the third are now gone, so `slice(1, 2)` leaves just the middle one. If the failed save
  // were dropped, the first would be back.
  await app.press(`Remove: ${titles[2]}`);
  await app.press('SAVE');
  await waitFor(() => expect(store.get('posts', id)!.events).toEqual(events.slice(1, 2)));
  expect(screen.queryByText(/^(Retry|Edit|Continue)$/)).toBeNull();
});

test('an edit from a copy that is older than the last save leaves that save alone', async () => {
  const { app } = await saveEdit(() => {});
  // Puts an outdated copy into the app's state, after "Bring water" has been stored. The edit that
  // follows touches the title only, so the 'Old' in that copy must not be sent along.
  await act(async () => void app.actions.selectEvent({ ...app.getState().event.data, content: 'Old' }));
  await chooseFromMenu(app, 'Edit');
  const { id } = picnic();
  await app.type('Title', 'Barbecue');
  await app.press('SAVE');
  await waitFor(() => expect(store.get('events', id)).toMatchObject({ title: 'Barbecue', content: 'Bring water' }));
});

test('a failure that waits for "Retry" is named on the sign-in page after a 401', async () => {
  const { app } = await saveEdit(() => standIn.failNext(PUT, 'offline'));
  standIn.refuseNext(/GET .*myteams/, 401);
  await act(() => app.actions.fetchMyTeams());
  await screen.findByRole('button', { name: 'Log In with Email' });
  expect(screen.getByText(NOT_SAVED)).toBeOnTheScreen();
});

test('a refused form that was opened from another form comes back without it', async () => {
  const { app } = await saveEdit(() => standIn.failNext(PUT, 'offline'));
  await app.press(/^Reminder Settings/);
  await app.press(/^Notification/);
  await app.press('2 hours before');
  standIn.refuseNext(/PUT .*reminderSettings/, 422);
  await app.press('SAVE');
  await untilQuiet();
  await app.press('Close');
  await app.press('Edit');
  await screen.findByText('Event Reminder');
  await app.press('Close');
  // The event's form was open beneath the reminders when they were saved, with a failed edit of
  // its own. The notice's "Edit" brings back the reminders alone: after "Close", no 'editEvent' is
  // left on the route.
  await waitFor(() => expect(app.getState().route.names).toEqual(['feed', 'event']));
});

const file = (name: string) => ({ path: `data:image/png;base64,${name}`, filename: `${name}.png`, mime: 'image/png' });

describe.each([
  ['post', 'editPost'],
  ['event', 'editEvent'],
] as const)('the pictures of the %s whose editor is opened again while they are being sent', (kind, editor) => {
  const table = `${kind}s` as const;
  // Picked files carry `fileName`, stored ones `name`. Taking whichever is there lets both lists
  // be compared with the same expected names.
  const namesOf = (files: readonly { fileName?: string; name?: string }[]) => files.map((it) => it.fileName ?? it.name);

  async function reopen(fault: string) {
    const { teamId } = picnic();
    const path = `teams/${teamId}/${table}/`;
    const { id } = kind === 'event' ? picnic() : store.where('posts', { teamId, postType: 'post' })[0]!;
    // The record begins with one old picture, which is then deleted and replaced by another. An
    // expected list of just 'caps.png' thus checks the removal as well as the addition.
    store.update(table, store.get(table, id)!, {
      files: [{ id: 900, name: 'old.png', url: 'x', fileType: 'image/png' }],
    });
    const app = await openApp();
    const open = async () => {
      // Both ids are passed so that one call serves either editor.
      await app.openModal(editor, { eventId: id, postId: id });
      await untilQuiet();
    };
    await open();
    await act(async () => {
      app.actions.deleteFile(0);
      app.actions.readFile(file('caps'));
    });
    const put = new RegExp(`PUT .*${path}\\d+$`);
    // 'none' and 'push' arrange no fault for the PUT: the first lets the save succeed in view, the
    // second covers the form with a post while it ends.
    if (fault === 'offline') standIn.failNext(put, fault);
    if (fault === 'refused') standIn.refuseNext(put, 422);
    const release = standIn.holdNext(new RegExp(`GET .*${path}\\d+$`));
    await app.press('SAVE');
    if (kind === 'event') await app.press('Close');
    await open();
    expect(screen.getByText('Saving…')).toBeOnTheScreen();
    if (fault === 'push') await pushPost();
    await act(async () => release());
    await untilQuiet();
    if (fault === 'push') await app.back();
    await untilQuiet();
    expect(screen.queryByText('Saving…')).toBeNull();
    expect(namesOf(app.getState().files.data)).toEqual(['caps.png']);
    // `stored` is a function, so a test reads the record when it asks, after its own saves.
    return { ...app, stored: () => namesOf(store.get(table, id)!.files ?? []) };
  }

  test.each([
    ['none', 'SAVE'],
    ['push', 'SAVE'],
    ['offline', 'SAVE'],
    ['refused', 'SAVE'],
  ])('are in it, and are stored once (fault: %s), by %s', async (fault, ...buttons) => {
    const { actions, press, stored } = await reopen(fault);
    await act(async () => actions.readFile(file('socks')));
    for (const button of buttons) {
      await press(button);
      await untilQuiet();
    }
    // One entry for each picture, in the order picked. If the form took 'caps.png' for new after
    // the first save, it would be sent again and appear twice.
    expect(stored()).toEqual(['caps.png', 'socks.png']);
    expect(screen.queryByText(/^(Retry|Edit)$/)).toBeNull();
  });

  test('can be gone on with if they were refused, and the form is left', async () => {
    const app = await reopen('refused');
    await pushPost();
    await app.goHome();
    await app.press('Continue');
    await app.press('SAVE');
    await waitFor(() => expect(app.stored()).toEqual(['caps.png']));
  });
});

test('of two forms over one post that are being saved, a third one goes on with the one that fails', async () => {
  const { id } = store.where('posts', { teamId: picnic().teamId, postType: 'post' })[0]!;
  const app = await openApp();
  const open = async () => {
    await app.openModal('editPost', { postId: id });
    await untilQuiet();
  };
  await open();
  await act(async () => app.actions.readFile(file('caps')));
  // The push and the way home leave the first form with its picture unsaved. It is taken up again
  // by "Continue" below, while the second form's save is held.
  await pushPost();
  await app.goHome();
  await open();
  await app.type('Title', 'Caps');
  standIn.failNext(PUT_POST, 'offline');
  const fail = standIn.holdNext(PUT_POST);
  await app.press('SAVE');
  await app.press('Continue');
  await app.press('SAVE');
  // The third form opens with both saves begun. After the release it has to carry on the failed
  // title, not the picture, and its own SAVE adds the content. The final row joins the work of the
  // three forms, with the picture there once.
  await open();
  await act(async () => fail());
  await untilQuiet();
  await app.type('Content', 'For all');
  await app.press('SAVE');
  const expected = { title: expect.stringMatching(/Caps$/), content: expect.stringMatching(/For all$/) };
  await waitFor(() => expect(store.get('posts', id)).toMatchObject(expected));
  expect(store.get('posts', id)!.files).toMatchObject([{ name: 'caps.png' }]);
});

const user = () => store.find('users', { email: 'ann@example.com' })!;
// The last column reads what the server has stored, as a list in each case, so that one comparison
// can serve them. For match offers a file row that was not marked as sent yields a falsy value
// instead of its name and fails the check.
describe.each([
  ['editTeamProfile', /PUT .*\/teams\/\d+$/, () => [store.get('teams', picnic().teamId)!.photo]],
  ['editProfile', /PUT .*\/users\/\d+$/, () => [user().profileImage]],
  ['editMatchOffer', /updateMatchOffer/, () => store.rows('matchOfferFiles').map(({ name, sent }) => sent && name)],
] as const)('%s, opened again while its new picture is being sent', (editor, call, stored) => {
  async function reopen(fault: 'offline' | 'replyLost' | undefined) {
    const { id: teamId } = joinOffers();
    const { id } = store.add('matchOffers', {
      teamId,
      userId: user().id,
      title: 'Friendly',
      maxTeams: 1,
      isOpen: true,
    });
    const app = await openApp();
    const open = async () => {
      await app.openModal(editor, { matchOfferId: `${id}` });
      await untilQuiet();
    };
    const picked = () => app.getState().files.data.map(({ fileName }) => fileName);
    await open();
    await act(async () => app.actions.readFile(file('photo')));
    if (fault) standIn.failNext(call, fault);
    const release = standIn.holdNext(call);
    await app.press('SAVE');
    await untilQuiet();
    await app.back();
    await open();
    // The picture and the notice are compared as one pair, so a failure shows the state of both.
    expect([picked(), !!screen.queryByText('Saving…')]).toEqual([['photo.png'], true]);
    await act(async () => release());
    await untilQuiet();
    if (fault) expect(picked()).toEqual(['photo.png']);
    // A further change of another field gives the following SAVE something to send besides the
    // picture, also where the first save has succeeded.
    await app.type(editor === 'editMatchOffer' ? 'Title' : 'Name', ' and more');
    return app;
  }

  test.each([
    [undefined, ['SAVE']],
    ['offline', ['SAVE']],
    ['replyLost', ['SAVE']],
  ] as const)('shows that, and stores it once (fault: %s), by %j', async (fault, buttons) => {
    const app = await reopen(fault);
    for (const button of buttons) {
      await app.press(button);
      await untilQuiet();
    }
    // Exactly one entry is allowed, so a second upload of the same offer file would show. The
    // pattern fixes only the end of the name, as a stored value may have a path before it.
    expect(stored()).toEqual([expect.stringMatching(/photo\.png$/)]);
    expect(screen.queryByText('Retry')).toBeNull();
  });
});
