/*
 * Exercises the event actions of the app's store (lists, answers, the event form, edits, likes,
 * comments and search) against `standIn`, which the tests drive as the server. A test signs in,
 * starts an action and compares getState() with the expected state or with the rows in
 * standIn.store, which it can also alter behind the app's back to play another member. Faults and
 * delays apply to requests that come next, so they are set up just before the action meant to meet
 * them. An action left without await lets a test look at what shows before the reply;
 * settled(store) is awaited where follow-up loads matter.
 */
import { waitFor } from '@testing-library/react-native';
import dayjs from 'dayjs';
import type { EventRecord } from '@/api/records';
import { settled, signedIn } from '../../../test/signedIn';
import type { AppStore } from '..';
import { newEvent } from './eventForm';

const { standIn } = globalThis;
/**
 * Worked out when the module loads, because the table of a test.each, where it is used, is
 * evaluated before the first test runs.
 */
const nextYear = dayjs().add(1, 'year').format();
/**
 * Counts over the whole call log, so a test that cares about one step subtracts an earlier count.
 * Pass patterns without the g flag: test() would then remember lastIndex between calls and miss
 * matches.
 */
const asked = (call: RegExp) => standIn.calls.filter((one) => call.test(one)).length;

/** Another member adds an event. */
async function add({ getState }: AppStore, title: string, days = 1) {
  // Both times fall on the same day and keep the current minutes: called at 09:41 with days = 1,
  // this gives tomorrow 18:41 to 20:41 in local time.
  const [startsAt, endsAt] = [18, 20].map((hour) => dayjs().add(days, 'day').hour(hour).format());
  const event = { eventType: 'event', title, startsAt, endsAt, publishLevel: 'fan' };
  // Goes straight to the server under another account and not through the store's actions, so the
  // lists in getState() don't have the event until they are loaded again.
  return (await standIn.as(
    'bob@example.com',
    'POST',
    `teams/${getState().currentTeam.id}/events`,
    event,
  )) as EventRecord;
}

/** Shows a list's event as its page does. */
function showPage({ actions, freshness, getState }: AppStore, event: EventRecord) {
  const { id } = event;
  actions.selectEvent(event);
  // The page is noted under the event's id, and `again` closes over that id rather than over the
  // row, so a repeated load asks for the current version of the same event.
  freshness.notePage('event', { teamId: getState().currentTeam.id, subject: id, again: () => actions.fetchEvent(id) });
}

/** Opens an event that the user hasn't answered, with all that its page loads. */
async function open(store: AppStore, index = 0): Promise<EventRecord> {
  const { actions, getState } = store;
  // The index counts in the list as it is now, not as it was at sign-in. Past its end the row is
  // undefined and showPage() fails when it reads the id.
  const event = getState().unrespondedEvents.data[index]!;
  showPage(store, event);
  // None of these loads is awaited by itself; they run side by side, and settled() below waits for
  // them together.
  actions.fetchAttendance(event.id);
  actions.fetchMyFamilyAttendances(event.id);
  actions.fetchAttendees(event.id);
  actions.fetchAbsentees(event.id);
  actions.fetchNonrespondents(event.id);
  await settled(store);
  // This is the row from the list as it was before the page loaded, so its attendeesCount can
  // serve as the count before an answer.
  return event;
}

test('the list of past events goes on page by page, also where rows were deleted, until it ends', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  const all = standIn.store.where('events', { teamId: getState().currentTeam.id });
  // The expected number comes from the server's rows and not from the app's list, which holds just
  // the first ten at this point.
  const { length } = all.filter(({ endsAt }) => Date.parse(endsAt) < Date.now());
  const ids = () => getState().pastEvents.data.map(({ id }) => id);
  expect(ids()).toHaveLength(10);
  await actions.deleteEvent(getState().pastEvents.data[2]!);
  // The list has already closed up after the first deletion: index 5 now is the row that was at
  // index 6. Both gaps lie inside the first page, so the rows that follow move up by two on the
  // server, and paging by a fixed offset would skip two of them.
  await actions.deleteEvent(getState().pastEvents.data[5]!);
  expect(ids()).toHaveLength(8);
  const before = asked(/pastEvents/);
  // One request more than the full count needs, for noticing the end. With 25 past events that is
  // 3 + 1 = 4, while the loop below calls seven times, so the surplus calls have to stop without
  // asking the server.
  const pages = Math.ceil(length / 10) + 1;
  for (let page = 0; page < pages + 3; page++) await actions.fetchMorePastEvents();
  // The set catches a row that was loaded twice, the plain length below one that was skipped;
  // neither check is enough alone.
  expect(new Set(ids()).size).toBe(length - 2);
  expect(ids()).toHaveLength(length - 2);
  expect(asked(/pastEvents/) - before).toBeLessThanOrEqual(pages);
});

test('a list that is brought up to date while the user scrolls on loses no row and no tick', async () => {
  const isOver = ({ endsAt }: { endsAt: string }) => Date.parse(endsAt) < Date.now();
  // The id is left out so that the copies added below don't share the model's id.
  const { id: _, ...model } = standIn.store.rows('events').find(isOver)!;
  // Fifteen copies make sure that the list runs over a page of ten. They also end at the same
  // moment, so their times alone can't tell where one page stops and the next begins.
  for (let i = 0; i < 15; i++) standIn.store.add('events', model);
  const store = await signedIn();
  const { actions, getState } = store;
  const { length } = standIn.store.where('events', { teamId: model.teamId }).filter(isOver);
  actions.selectUpcomingEvent(3);
  await actions.fetchMorePastEvents();
  // Has to be in place before the lists are marked as changed, since it is the reload started by
  // that which is to be held back.
  const release = standIn.holdNext(/GET .*pastEvents/);
  store.freshness.changed(['event']);
  // Gives the reload a turn to send its request. Otherwise the scroll below could be the one that
  // is caught, and its await would wait for a release that comes only after it.
  await new Promise((done) => setTimeout(done));
  await actions.fetchMorePastEvents();
  release();
  await settled(store);
  // Loads the rest: for 23 rows the loop runs three times. Calls after the end are harmless, as
  // the first test checks.
  for (let page = 0; page < length / 10; page++) await actions.fetchMorePastEvents();
  expect(getState().pastEvents.data).toHaveLength(length);
  // Rows that aren't ticked may have no `selected` at all, hence the double negation before
  // looking for true. Index 3 is the row picked before the reload.
  expect(
    getState()
      .upcomingEvents.data.map(({ selected }) => !!selected)
      .indexOf(true),
  ).toBe(3); // picked for a post
});

test('a search keeps the rows until its reply comes, and a late one doesn’t replace a newer', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  await add(store, 'Chess & cake');
  // Returns the promise without awaiting it, so that two searches can overlap.
  const search = (text: string) => {
    actions.change('upcomingEvents.showSearch', true);
    actions.change('upcomingEvents.query', text);
    return actions.fetchUpcomingEvents();
  };
  // Delays the reply to the first search by 30 ms, so that the second, sent right after it, is
  // answered first.
  standIn.slowNext(/upcomingEvents/, 30);
  const slow = search('a');
  // Checked while the first search is still out: the ten old rows stay and no loading state is
  // shown.
  expect(getState().upcomingEvents).toMatchObject({ loading: false, data: { length: 10 } });
  // The ampersand belongs to the text that is searched for; put into a URL without encoding, it
  // would end the parameter there.
  await Promise.all([slow, search('Chess & c')]);
  expect(getState().upcomingEvents.data.map(({ title }) => title)).toEqual(['Chess & cake']);
});

test('a team’s first game, created with its score, makes its home screen more than an invitation', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  // Without a current team the name typed next goes into a new team rather than into the one from
  // sign-in.
  actions.clearTeam();
  actions.change('team.data.name', 'Owls');
  await actions.createTeam();
  await settled(store);
  expect(getState().currentTeam).toMatchObject({ name: 'Owls', hasCreatedEvent: false });
  // Empties the form first, since it lives in the store and outlasts the page that used it.
  actions.clearEventForm();
  actions.change('event.formData.title', 'vs Seals');
  await actions.createGame();
  await settled(store);
  expect(getState().currentTeam).toMatchObject({ name: 'Owls', hasCreatedEvent: true });
});

describe('an answer', () => {
  test('shows at once, counts everywhere, and is taken back by giving it again', async () => {
    const store = await signedIn();
    const { actions, getState } = store;
    const { id, attendeesCount } = await open(store);
    // Not awaited, so that the next line sees the state between tap and reply. An id of 0 marks an
    // answer that has no row on the server yet; the real number arrives with the reply.
    const sent = actions.createAttendance(id, true);
    expect(getState().attendance).toMatchObject({ creating: true, data: { id: 0, going: true } });
    await sent;
    await settled(store);
    // One snapshot taken after the follow-up loads, so the page, the attendees and both lists are
    // compared at the same moment.
    const { attendance, event, attendees, unrespondedEvents, upcomingEvents } = getState();
    expect(attendance.data).toMatchObject({ id: expect.any(Number), going: true });
    expect(event.data.attendeesCount).toBe(attendeesCount + 1);
    expect(attendees.data.player).toContainEqual(expect.objectContaining({ userName: 'Ann Baker' }));
    expect(unrespondedEvents.data.map((row) => row.id)).not.toContain(id);
    expect(upcomingEvents.data.find((row) => row.id === id)).toMatchObject({ attendeesCount: attendeesCount + 1 });

    // Giving the value that is already stored takes the answer back. No answer then looks like id
    // 0 with going false, whereas a real refusal to come has an id above 0 with going false.
    const withdrawn = actions.updateAttendance(id, true);
    expect(getState().attendance.data).toMatchObject({ id: 0, going: false });
    await withdrawn;
    await settled(store);
    expect(getState().attendance.data).toMatchObject({ id: 0, going: false });
    expect(getState().event.data.attendeesCount).toBe(attendeesCount);
  });

  test('that the server refuses is as before, and the next one is sent', async () => {
    const store = await signedIn();
    const { actions, getState } = store;
    const { id } = await open(store);
    await actions.createAttendance(id, true);
    // Limited to PUT, the request that changes an existing answer; the answer itself was created
    // by a POST just before.
    standIn.refuseNext(/PUT .*attendances/, 409);
    await actions.updateAttendance(id, false);
    expect(getState().attendance).toMatchObject({ loading: false, data: { going: true }, error: { code: 409 } });
    // The same call as the refused one. It succeeds only if the refusal put `going` back to true:
    // had false stayed, this would count as giving false twice and withdraw the answer.
    await actions.updateAttendance(id, false);
    expect(getState().attendance).toMatchObject({ loaded: true, data: { going: false }, error: undefined });
  });

  test('to one event never shows as the answer to the next', async () => {
    const store = await signedIn();
    const { actions, getState } = store;
    const { id } = await open(store, 0);
    // The delay keeps the answer to the first event under way while the second event is opened.
    standIn.slowNext(/POST .*attendances/, 40);
    const late = actions.createAttendance(id, true);
    const next = await open(store, 1);
    await late;
    // The late reply belongs to the first event, so neither its answer nor its raised count may
    // land in the slices, which by now hold the second.
    expect(getState().attendance.data).toMatchObject({ eventId: next.id, id: 0, going: false });
    expect(getState().event.data).toMatchObject({ id: next.id, attendeesCount: next.attendeesCount });
  });

  test.each([undefined, 409])('on its way shows also when its event is opened again; refused: %j', async (refusal) => {
    const store = await signedIn();
    const { actions, getState } = store;
    // Removes everybody's answers, so that the user and the family member both start from none and
    // true can come only from the answers given here.
    standIn.store.remove('attendances', {});
    const { id } = await open(store, 0);
    // Two refusals, one for the user's own answer and one for the family member's, as both are
    // sent by POST.
    if (refusal) for (let i = 0; i < 2; i++) standIn.refuseNext(/POST .*attendances/, refusal);
    const releases = [1, 2].map(() => standIn.holdNext(/POST .*attendances/));
    // Looked up again on each call, because the state is replaced as answers and loads come in and
    // a kept row would be out of date.
    const child = () => getState().myFamilyAttendances.data.at(-1)!;
    const sent = [actions.createAttendance(id, true), actions.createMyFamilyAttendance(id, child(), true)];
    const shown = () => [getState().attendance.data.going, child().going.Bool];
    // Not awaited, because open() ends by waiting for the store to settle while two requests are
    // still held back.
    void open(store, 1);
    await waitFor(() => expect(shown()).toEqual([false, false]));
    void open(store, 0);
    await new Promise((done) => setTimeout(done, 50)); // its page loads the answers from before
    // The page has just loaded the server's answers, which were read before these two arrived. The
    // answers on their way have to be laid over what was loaded, or the taps would seem to be
    // lost.
    expect(shown()).toEqual([true, true]);
    for (const release of releases) release();
    await Promise.all(sent);
    // Without a refusal both stay true; with 409 both fall back to false, although the event was
    // left and opened again in between.
    expect(shown()).toEqual([!refusal, !refusal]);
  });

  test('that arrives while its event’s answers can’t be read isn’t on its way for ever', async () => {
    const store = await signedIn();
    const { actions, getState } = store;
    standIn.store.remove('attendances', {});
    const { id } = await open(store);
    const releases = [1, 2].map(() => standIn.holdNext(/POST .*attendances/));
    const child = () => getState().myFamilyAttendances.data.at(-1)!;
    const sent = [actions.createAttendance(id, true), actions.createMyFamilyAttendance(id, child(), true)];
    // What is held back is the reply, not the request: the rows appear on the server while the app
    // still waits. Only then are the reads refused, so the failed loads fall between storing and
    // confirming.
    await waitFor(() => expect(standIn.store.where('attendances', { eventId: id })).toHaveLength(2));
    // The pattern ends in $, so it fits the reads of the user's answer and of the family's, one
    // refusal for each.
    for (let i = 0; i < 2; i++) standIn.refuseNext(/GET .*(attendance|myFamilyAttendances)$/, 403);
    await Promise.all([actions.fetchAttendance(id), actions.fetchMyFamilyAttendances(id)]);
    for (const release of releases) release();
    await Promise.all(sent);
    await open(store);
    // An id above 0 shows that the stored answer was taken over, and an absent `sending` that it
    // no longer counts as on its way.
    for (const answer of [getState().attendance.data, child()]) {
      expect(answer.id).toBeGreaterThan(0);
      expect(answer.sending).toBeUndefined();
    }
  });

  test('that is changed while it is on its way, once its event is opened again, ends with the last one', async () => {
    const store = await signedIn();
    const { actions, getState } = store;
    standIn.store.remove('attendances', {});
    const { id } = await open(store, 0);
    const child = () => getState().myFamilyAttendances.data.at(-1)!;
    const release = standIn.holdNext(/POST .*attendances/);
    const sent = [actions.createMyFamilyAttendance(id, child(), true)];
    void open(store, 1);
    // A family row keeps its answer as a pair: Valid says whether there is one, Bool what it is.
    // Valid false here means that the second event's rows have replaced the first's.
    await waitFor(() => expect(child().going.Valid).toBe(false));
    void open(store, 0);
    await waitFor(() => expect(child().going).toEqual({ Valid: true, Bool: true }));
    // Given while the first answer is still held back, so the app has to keep the order of the
    // two; both promises are collected to be awaited together after the release.
    sent.push(actions.createMyFamilyAttendance(id, child(), false));
    release();
    await Promise.all(sent);
    standIn.store.remove('attendances', {}); // somebody else takes it back
    await open(store, 0);
    // With the server's rows gone, an answer could only come from the app's own note of what was
    // on its way. Showing none proves that the note was dropped once both answers had ended.
    expect(child().going.Valid).toBe(false);
  });

  test('whose reply is lost counts as given, and isn’t withdrawn if it is given again', async () => {
    const store = await signedIn();
    const { actions, getState } = store;
    standIn.store.remove('attendances', {});
    const { id } = await open(store);
    const give = (index: number) =>
      actions.createMyFamilyAttendance(id, getState().myFamilyAttendances.data[index]!, true);
    // The answer is stored but its reply doesn't arrive. As the reads still work, the action can
    // look the answer up and report success.
    standIn.failNext(/POST .*attendances/, 'replyLost');
    expect(await give(0)).toMatchObject({ ok: true });
    // The second pattern makes the look-up fail too, so the action can't tell whether the answer
    // was stored and reports failure, though it was.
    standIn.failNext(/POST .*attendances/, 'replyLost', /GET .*myFamilyAttendances/);
    expect(await give(1)).toMatchObject({ ok: false });
    // The server already holds this answer. Taken as a second tap on a stored answer it would be
    // withdrawn, and the count below would be one instead of two.
    await give(1);
    expect(standIn.store.where('attendances', { eventId: id, going: true })).toHaveLength(2);
  });

  // `shown` is what the screen has, `stored` what the server has by the time of the tap, undefined
  // meaning no answer. In the first row a yes meets a stored yes and must not toggle it off. In
  // the third the user withdraws a yes that has become a no, and the other person's no stays.
  test.each([
    { shown: undefined, stored: true, tap: true, result: true },
    { shown: true, stored: false, tap: false, result: false },
    { shown: true, stored: false, tap: true, result: false },
    { shown: true, stored: undefined, tap: true, result: undefined },
  ])('that somebody else has changed meanwhile: %j', async ({ shown, stored, tap, result }) => {
    const store = await signedIn();
    const { actions, getState } = store;
    const members = ['Ann Baker', 'Theo Baker'].map((name) => standIn.store.find('members', { name })!);
    const { id: eventId, teamId } = getState().unrespondedEvents.data[0]!;
    // Brings the event's answers on the server to one given state. The old rows go first, so there
    // is at most one per member, and without a value none are left.
    const answer = (going?: boolean) => {
      standIn.store.remove('attendances', { eventId });
      if (going === undefined) return;
      for (const { id, userId } of members)
        standIn.store.add('attendances', { teamId, eventId, teamMemberId: id, userId, going });
    };
    answer(shown);
    await open(store);
    // Changes the server after the page has loaded, without telling the app, so the tap below
    // starts from an outdated screen.
    answer(stored);
    const theo = () => getState().myFamilyAttendances.data.find(({ userName }) => userName === 'Theo Baker')!;
    // The call follows from what is shown and not from what is stored, as on a page: create where
    // no answer is visible, update otherwise.
    await (shown === undefined ? actions.createAttendance : actions.updateAttendance)(eventId, tap);
    await actions.updateMyFamilyAttendance(eventId, theo(), tap);
    await settled(store);
    const kept = standIn.store.where('attendances', { eventId });
    expect(kept.map(({ going }) => going)).toEqual(result === undefined ? [] : [result, result]);
    expect(theo().going).toEqual({ Valid: result !== undefined, Bool: !!result });
    const { id, going } = getState().attendance.data;
    // Turns id 0 into undefined, since `going` is false both for a no and for no answer.
    expect(id ? going : undefined).toBe(result);
  });

  test('of a family member goes into their row, and out of it again', async () => {
    const store = await signedIn();
    const { actions, getState } = store;
    standIn.store.remove('attendances', {});
    const { id } = await open(store);
    const child = () => getState().myFamilyAttendances.data.at(-1)!;
    // Chooses by the id that shows now. The first two rounds find 0 and create; the third finds
    // the stored id and gives the same value again, which withdraws it.
    const answer = () =>
      child().id
        ? actions.updateMyFamilyAttendance(id, child(), false)
        : actions.createMyFamilyAttendance(id, child(), false);
    standIn.refuseNext(/attendances/, 409);
    // Kept as a promise so that the row can be checked before the refusal arrives; after it the
    // row has to be without an answer again.
    const refused = answer();
    expect(child().going).toEqual({ Valid: true, Bool: false });
    await refused;
    expect(child().going.Valid).toBe(false);
    await answer();
    expect(child()).toMatchObject({ id: expect.any(Number), going: { Valid: true, Bool: false } });
    await answer();
    expect(child()).toMatchObject({ id: 0, going: { Valid: false } });
  });
});

describe('a new event', () => {
  test('is stored as it was typed, with its pictures and repetition, and leaves an empty form', async () => {
    const store = await signedIn();
    const { actions, getState } = store;
    actions.clearEventForm();
    actions.change('event.formData.title', 'Speed training');
    actions.change('event.formData.publishLevel', 'private');
    actions.setEventRepetitionSettings('repetitionWeek', [5, 0, 2], 1); // the day that the event had when they were chosen
    actions.readFile({ path: 'data:image/png;base64,AAAA', filename: 'My Photo.PNG', mime: 'image/png', width: 4 });
    // Read before saving, because a successful save empties the form.
    const { startsAt } = getState().event.formData;
    await actions.createEvent();
    await settled(store);
    const made = standIn.store.where('events', { title: 'Speed training' });
    expect(made.length).toBeGreaterThan(1);
    // The settings count the days from Monday as 0, getDay() from Sunday as 0: the chosen 0 and 2
    // become 1 and 3. The 5 would be Saturday, 6, which isn't expected; the day on which the event
    // really starts takes its place.
    expect(new Set(made.map((event) => new Date(event.startsAt).getDay()))).toEqual(
      new Set([new Date(startsAt).getDay(), 1, 3]),
    );
    // The picked name isn't sent as it was: "My Photo.PNG" becomes "file.PNG", keeping just the
    // ending with its case.
    expect(made[0]).toMatchObject({ publishLevel: 'private', files: [{ name: 'file.PNG' }] });
    const { files, eventRepetitionSettings, event, calendar } = getState();
    // What was typed is spread over three slices, the pictures, the repetition and the event, and
    // each has to be reset by the save.
    expect([files.data, eventRepetitionSettings.data.isRepetition, event.loaded]).toEqual([[], false, false]);
    expect(calendar.data.filter(({ title }) => title === 'Speed training').length).toBeGreaterThan(0);
    actions.clearEventForm();
    // A new form starts without a title but takes over the publish level of the event saved last.
    expect(getState().event.formData).toMatchObject({ title: '', publishLevel: 'private' });
  });

  test('that is still on its way leaves the next form alone', async () => {
    const store = await signedIn();
    const { actions, getState } = store;
    actions.clearEventForm();
    actions.change('event.formData.title', 'First');
    standIn.slowNext(/POST .*events/, 30);
    const first = actions.createEvent();
    // The next form is begun while the first event is still being sent. When that reply arrives,
    // the clean-up after a save has to notice that the form is no longer the one it belongs to.
    actions.clearEventForm();
    actions.clearFiles();
    actions.change('event.formData.title', 'Second');
    actions.readFile({ path: 'data:image/png;base64,AAAA', filename: 'second.png' });
    await first;
    expect(getState().event.formData.title).toBe('Second');
    expect(getState().files.data).toHaveLength(1);
  });

  test.each(['event', 'game'] as const)('that copies an %s is one too', async (eventType) => {
    const { actions, getState } = await signedIn();
    const model = getState().calendar.data.find((event) => event.eventType === eventType) as EventRecord;
    actions.selectEvent(model);
    // Fills the form from the selected event. Saving it through createEvent() and not
    // updateEvent() is what makes a second event of it.
    actions.setEventFormData();
    actions.change('event.formData.title', 'A copy');
    await actions.createEvent();
    // Taken from the server's row, so the copy is compared with what is stored for the model and
    // not with what the list happens to carry.
    const { locationId, opponentId } = standIn.store.get('events', model.id)!;
    const [copy] = standIn.store.where('events', { title: 'A copy' });
    expect(copy).toMatchObject({ eventType, locationId, opponentId });
    // Compared as moments, since the same time can be written with different offsets.
    expect(Date.parse(copy!.startsAt)).toBe(Date.parse(model.startsAt));
  });

  test('is stored once and reported as saved, though the event slice is asked to reload meanwhile', async () => {
    const { actions } = await signedIn();
    actions.clearEventForm();
    actions.change('event.formData.title', 'Once');
    // The three start in the same turn, before any reply. The second save must not store a second
    // event, and the load must not take the first save's outcome from it.
    const [outcome] = await Promise.all([actions.createEvent(), actions.fetchEvent(), actions.createEvent()]);
    expect([outcome.ok, standIn.store.where('events', { title: 'Once' }).length]).toEqual([true, 1]);
  });

  test('sends each file with its own size and date', async () => {
    const { actions, getState } = await signedIn();
    for (const filename of ['a.png', 'b.png'])
      actions.readFile({ path: `data:image/png;base64,${filename[0]}AAA`, filename });
    // newEvent() returns a list of objects, and joining their keys in order gives the sequence in
    // which the fields are sent.
    const names = newEvent(getState()).flatMap(Object.keys).join(' ');
    // The order matters: the size and date come straight after the `files` entry they describe and
    // before the next one, which is how they can be matched to their file.
    expect(names).toContain(
      'notifyTeam equipment publishLevel messageToFollowers files imageWidth imageHeight creationDate files',
    );
  });

  test('that fails can be sent again', async () => {
    const store = await signedIn();
    const { actions, getState } = store;
    actions.clearEventForm();
    actions.change('event.formData.title', 'Again');
    standIn.refuseNext(/POST .*events/, 503, { message: 'Back in a minute' });
    await actions.createEvent();
    // After a failure the form keeps its content, so the second call can send the same event
    // without anything being typed again.
    expect(getState().event).toMatchObject({ loading: false, error: { message: 'Back in a minute' } });
    await actions.createEvent();
    expect(standIn.store.where('events', { title: 'Again' })).toHaveLength(1);
  });

  test('is stored once, though the reply was lost and it was saved again', async () => {
    const { actions, requests } = await signedIn();
    // Closes each failure as it is reported, so that the second save is the test's own call and
    // not a retry of the first.
    requests.failures.subscribe((failure) => failure.close());
    actions.clearEventForm();
    actions.change('event.formData.title', 'Lost reply');
    // The POST is stored, but its reply is lost and so is the read that would have found the
    // event. The first save therefore ends in doubt, and the second has to find the stored event
    // instead of adding another.
    standIn.failNext(/POST .*events/, 'replyLost', /GET .*events/);
    expect(await actions.createEvent()).toMatchObject({ ok: false });
    expect(await actions.createEvent()).toMatchObject({ ok: true });
    expect(standIn.store.where('events', { title: 'Lost reply' })).toHaveLength(1);
  });

  test('of single players is stored once too, and not taken for that of others at the same time', async () => {
    const { store } = standIn;
    const { id: teamId } = store.update('teams', store.rows('teams')[0]!, { sportId: 2000 });
    const opponentId = store.rows('opponents')[0]!.id;
    const { actions, requests } = await signedIn();
    const retries: (() => unknown)[] = [];
    // Collects the retries with the newest first, so they run below in the reverse order of the
    // saves and can't rely on the last saved event being their own.
    requests.failures.subscribe(({ retry }) => void retries.unshift(retry));
    const own = store.where('members', { teamId }).slice(0, 2);
    // Both opponents have the same name, so only their ids can tell the two matches apart.
    const namesakes = [1, 2].map(() => store.add('opponentMembers', { teamId, opponentId, name: 'Max Power' }));
    // Four matches as pairs of own and opposing players: two with one own player, two with one
    // opponent. The title is the same for all four.
    const matches = [...own.map(({ id }) => [[id], []]), ...namesakes.map(({ id }) => [[], [id]])];
    for (const [i, [players = [], others = []]] of matches.entries()) {
      actions.clearEventForm();
      actions.change('event.formData.title', 'Singles');
      actions.change('event.formData.isGame', true);
      actions.setSelectedPlayers(players.map((id) => ({ id, userName: '' })));
      actions.setSelectedOpponentPlayers(others.map((id) => ({ id, name: 'Max Power' })));
      // Even rounds are stored without the app knowing, odd ones never arrive, and the look-up
      // fails in both. The retries thus have to recognise matches 0 and 2 as stored and add just 1
      // and 3.
      standIn.failNext(/POST .*events/, i % 2 ? 'offline' : 'replyLost', /GET .*events/);
      await actions.createEvent();
    }
    for (const retry of retries) await retry();
    const stored = store
      .where('events', { title: 'Singles' })
      .map(({ id: eventId }) => [
        store.where('players', { eventId }).map(({ player }) => player),
        store.where('opponentPlayers', { eventId }).map(({ opponentPlayer }) => opponentPlayer),
      ]);
    // Turned into text to compare without regard to order: own player 5 gives "5," and opponent 7
    // gives ",7", so the comma keeps the two sides apart.
    expect(stored.map(String).sort()).toEqual(matches.map(String).sort());
  });

  test('is corrected on the server if the form was changed after a lost reply', async () => {
    const { actions } = await signedIn();
    // The highest id so far. Whatever lies above it was made by this test, under whichever title,
    // so a leftover with the old spelling would be found too.
    const lastId = Math.max(...standIn.store.rows('events').map(({ id }) => id));
    actions.clearEventForm();
    actions.change('event.formData.title', 'Practise');
    // In the first round the misspelt event is stored but the app can't find out. In the second
    // the corrected one doesn't get through at all; the pattern allows for POST and PUT, as that
    // save may already be a correction.
    for (const [fault, ...next] of [['replyLost', /GET .*events/], ['offline']] as const) {
      standIn.failNext(/(POST|PUT) .*events/, fault, ...next);
      await actions.createEvent();
      actions.change('event.formData.title', 'Practice');
      actions.change('event.equipment', false);
    }
    const outcome = await actions.createEvent();
    expect(outcome).toMatchObject({ ok: true, data: { title: 'Practice' } });
    // toMatchObject() also compares the length of an array, so this demands exactly one new row,
    // carrying the latest title and equipment.
    expect(standIn.store.rows('events').filter(({ id }) => id > lastId)).toMatchObject([
      { title: 'Practice', equipment: false },
    ]);
  });

  test('is stored as often as it repeats, though that was changed after lost replies', async () => {
    const { actions } = await signedIn();
    const lastId = Math.max(...standIn.store.rows('events').map(({ id }) => id));
    // The event is stored but its reply is lost, together with the look-ups named by the caller.
    // Without any, the app can still check what became of the save.
    const saveInVain = (...lookUps: RegExp[]) => {
      standIn.failNext(/POST .*events/, 'replyLost', ...lookUps);
      return actions.createEvent();
    };
    actions.clearEventForm();
    actions.change('event.formData.title', 'Practise');
    await saveInVain(/GET .*events/);
    // The single event from the first save is already on the server when the repetition is
    // switched on, so the series has to include or replace it.
    actions.setEventRepetitionSettings('repetitionWeek', [], 1);
    await saveInVain();
    actions.change('event.formData.title', 'Practice');
    await actions.createEvent();
    const made = standIn.store.rows('events').filter(({ id }) => id > lastId);
    // Five rows, not six: the event stored first may not remain beside the series, nor may a row
    // keep the old spelling.
    expect(made.map(({ title }) => title)).toEqual(Array(5).fill('Practice'));
  });

  test('keeps what others have answered to its repetitions, if its title is corrected after a lost reply', async () => {
    const { actions } = await signedIn();
    // Fits both spellings, so rows that weren't corrected, or were added a second time, would show
    // up in the count.
    const made = () => standIn.store.rows('events').filter(({ title }) => /^Practi[cs]e$/.test(title));
    const series = () => made().map(({ id, startsAt }) => [id, startsAt]);
    actions.clearEventForm();
    actions.change('event.formData.title', 'Practise');
    actions.setEventRepetitionSettings('repetitionWeek', [], 1);
    standIn.failNext(/POST .*events/, 'replyLost', /GET .*events/);
    await actions.createEvent();
    const stored = series();
    actions.change('event.formData.title', 'Practice');
    await actions.createEvent();
    expect(made().map(({ title }) => title)).toEqual(Array(5).fill('Practice'));
    // The same ids at the same times prove that the rows were changed in place. Answers refer to
    // an event by its id, so deleting and adding the series anew would lose them.
    expect(series()).toEqual(stored);
  });
});

describe('an edited event', () => {
  /** Opens the edit form over the next event, in a team whose clocks differ from the phone's. */
  async function openForm() {
    // Set before signing in, so that the app gets the team's time zone with its first load.
    for (const team of standIn.store.rows('teams')) standIn.store.update('teams', team, { timeZone: 'Asia/Tokyo' });
    const store = await signedIn();
    const { actions, getState } = store;
    const row = getState().upcomingEvents.data[0]!;
    actions.selectEvent(row);
    actions.setEventFormData(row.id);
    // Reads the row anew on each call, so an expectation sees the server as it is then.
    const stored = () => standIn.store.get('events', row.id)!;
    // Plays another member: only the server's row changes, and the app learns of it with its next
    // read.
    const change = (fields: Partial<ReturnType<typeof stored>>) => standIn.store.update('events', stored(), fields);
    // Counts from the start that the event had when the form was opened, also after it has been
    // moved on the server: at(24) stays the same moment throughout a test.
    const at = (hours: number) => dayjs(row.startsAt).add(hours, 'hour');
    return { ...store, store, row, stored, change, at };
  }

  test('has one start and end, those of whoever changed them last; who changed neither leaves them alone', async () => {
    const { actions, store, row, stored, change, at } = await openForm();
    change({ startsAt: at(24).toISOString(), endsAt: at(25).toISOString() });
    actions.change('event.formData.title', 'Moved');
    await actions.updateEvent(row.id);
    // The form still holds the old times, but the user didn't touch them, so sending them as they
    // are would undo the other member's move.
    expect(stored()).toMatchObject({ title: 'Moved', startsAt: at(24).toISOString(), endsAt: at(25).toISOString() });

    await settled(store);
    actions.change('event.formData.endsAt', at(28).format());
    change({ startsAt: at(26).toISOString(), endsAt: at(27).toISOString() });
    await actions.fetchEvent(row.id);
    await actions.updateEvent(row.id);
    // The user changed only the end, to 28 hours, while the form's start was 24; the other member
    // has moved both to 26 and 27. Start and end count as one value, so the user's pair wins whole
    // and the result isn't a mixture of 26 and 28.
    expect(stored()).toMatchObject({ startsAt: at(24).toISOString(), endsAt: at(28).toISOString() });
  });

  test('isn’t said to have been moved to whoever has moved it, also if the reply was lost', async () => {
    const { actions, requests, row, stored, at } = await openForm();
    const messages: string[] = [];
    requests.failures.subscribe(({ text }) => messages.push(text));
    actions.change('event.formData.endsAt', at(28).format());
    // The move is stored, but neither the reply nor the read after it gets through, so the app
    // reports the save as failed.
    standIn.failNext(/PUT .*events/, 'replyLost', /GET .*events\/\d+$/);
    await actions.updateEvent(row.id);
    await actions.fetchEvent(row.id);
    expect(stored().endsAt).toBe(at(28).toISOString());
    // The load above finds the event moved by the user's own save. The one message about the save
    // is expected, and no second one about a move by somebody else.
    expect(messages).toEqual([expect.stringContaining('was not saved')]);
  });

  // Three kinds of change that must be recognised in what the server returns: text with a line
  // break, a time together with allDay, and a value that was taken out.
  test.each([{ content: 'Bring water\nand a hat' }, { allDay: true, endsAt: nextYear }, { location: undefined }])(
    'is saved although the reply is lost, but not if it hasn’t arrived: %j',
    async (fields) => {
      const { actions, requests, row } = await openForm();
      for (const [field, value] of Object.entries(fields))
        actions.change(`event.formData.${field}` as never, value as never);
      // Here the change doesn't reach the server, so the look-up finds the old event and the save
      // must not be reported as done.
      standIn.failNext(/PUT .*events/, 'offline');
      expect(await actions.updateEvent(row.id)).toMatchObject({ ok: false });
      standIn.failNext(/PUT .*events/, 'replyLost');
      const countReads = () => asked(/GET .*events\/\d+$/);
      const readsBefore = countReads();
      // This time the change is stored and only the reply is missing; reading the event back shows
      // the new values, which is enough for success.
      expect(await actions.updateEvent(row.id)).toMatchObject({ ok: true });
      expect(countReads() - readsBefore).toBe(3);
      // The success has to clear away the failure left by the first attempt, which was about the
      // same edit.
      expect(requests.openFailures.size).toBe(0);
    },
  );

  test('loses a place that somebody else has taken out, also in a form that was open before', async () => {
    const { actions, getState, row, stored, change } = await openForm();
    expect(getState().event.formData.location).toBeDefined();
    change({ locationId: 0 });
    await actions.fetchEvent(row.id);
    // The user hasn't touched the place, so the open form follows the server; a locationId of 0
    // stands for none.
    expect(getState().event.formData.location).toBeUndefined();
    actions.change('event.formData.title', 'Anywhere');
    await actions.updateEvent(row.id);
    expect(stored()).toMatchObject({ title: 'Anywhere', locationId: 0 });
  });

  test('keeps a line that somebody else adds to its notes while the user has no connection', async () => {
    const { actions, row, stored, change } = await openForm();
    change({ content: 'Bring:\nSee you!' });
    await actions.fetchEvent(row.id);
    actions.change('event.formData.content', 'Bring:\nSee you!\nAnn: salad');
    // Fails a read, not the PUT, and the save still doesn't go through: the event is read before
    // it is written, so that changes by others can be taken into account.
    standIn.failNext(/GET .*events\/\d+$/, 'offline');
    expect(await actions.updateEvent(row.id)).toMatchObject({ ok: false });
    change({ content: 'Lee: drinks\nBring:\nSee you!' });
    await actions.updateEvent(row.id);
    // Merged by lines against the text that both started from: one side added a line at the top,
    // the other at the bottom, and both survive. The split accepts either kind of line break.
    expect(stored().content.split(/\r?\n/)).toEqual(['Lee: drinks', 'Bring:', 'See you!', 'Ann: salad']);
  });

  test.each([
    ['', false],
    [' and was loaded again', true],
  ])(
    'whose notes are corrected after a lost reply%s keeps a line that somebody else has added',
    async (_, isReloaded) => {
      const { actions, getState, row, stored, change } = await openForm();
      change({ content: 'Bring:\nSee you!' });
      await actions.fetchEvent(row.id);
      actions.change('event.formData.content', 'Bring:\n...\nSee you!');
      // Each round corrects the line written in the round before. The first two saves are stored
      // without the app learning of it, so in the next round it has to take the stored line for
      // its own and not for somebody else's.
      for (const [before, after, isLost] of [
        ['...', 'Ann: sald', true],
        ['sald', 'salade', true],
        ['salade', 'salad', false],
      ] as const) {
        // replace() with a string changes the first occurrence only. The user's line stands above
        // those that the other member appends, so those stay as they are even when a reload has
        // brought them into the form.
        actions.change('event.formData.content', getState().event.formData.content.replace(before, after));
        if (isLost) standIn.failNext(/PUT .*events/, 'replyLost', /GET .*events.\d+$/);
        await actions.updateEvent(row.id);
        // Appends a line quoting the current word, which makes the three additions distinct and
        // shows in the end that each was kept.
        change({ content: `${stored().content}\nLee: ${after}?` });
        if (isReloaded) await actions.fetchEvent(row.id);
      }
      expect(stored().content.split(/\r?\n/)).toEqual([
        ...['Bring:', 'Ann: salad', 'See you!'],
        ...['Lee: Ann: sald?', 'Lee: salade?', 'Lee: salad?'],
      ]);
    },
  );

  test('gets each photo once, though a reply was lost, the event was loaded again and names are alike', async () => {
    const { actions, row, stored } = await openForm();
    // Both photos are three bytes long and differ in their names only at the start, next to
    // characters outside ASCII. Neither the size nor a simplified name is enough to tell the
    // second from the first.
    const attach = (name: string) =>
      actions.readFile({
        path: `data:image/png;base64,${btoa(name)}`,
        filename: `${name} 写真.png`,
        mime: 'image/png',
      });
    attach('one');
    standIn.failNext(/PUT .*events/, 'replyLost');
    await actions.updateEvent(row.id);
    // The loaded event already contains the first photo, whose upload the app had to confirm
    // without a reply. The next save may send just the second.
    await actions.fetchEvent(row.id);
    attach('two');
    expect(await actions.updateEvent(row.id)).toMatchObject({ ok: true });
    expect(stored().files).toHaveLength(2);
  });

  test('that was opened from a list shows what others have changed once the user comes back to the app', async () => {
    const { freshness, getState, store, row, change } = await openForm();
    change({ title: 'Moved indoors' });
    // Marks what was loaded as out of date, as on coming back to the app. showPage() then puts the
    // old row from the list on the page, and noting the page has to bring the new title.
    freshness.markAll();
    showPage(store, row);
    await settled(store);
    expect(getState().event).toMatchObject({ loading: false, data: { title: 'Moved indoors' } });
  });

  // In the first case a further attempt or look-up can settle the matter. In the second another
  // DELETE fails as well, so the outcome is a failure, yet the event has to vanish from the list
  // once it has been loaded again.
  test.each([
    ['one reply was lost', true, []],
    ['the connection stays dead after that', false, [/DELETE .*events/]],
  ])('whose deletion is stored leaves the lists, though %s', async (_, ok, next) => {
    const { actions, getState, store, row } = await openForm();
    standIn.failNext(/DELETE .*events/, 'replyLost', ...next);
    expect(await actions.deleteEvent(row)).toMatchObject({ ok });
    await settled(store);
    expect(getState().upcomingEvents.data.map(({ id }) => id)).not.toContain(row.id);
  });

  test('for which somebody has entered a score meanwhile stays', async () => {
    const { actions, row } = await openForm();
    const { id, teamId } = row;
    // Entered on the server only; the app's row knows nothing of the score, so deleteEvent() can't
    // decide from its own data.
    standIn.store.add('scores', { eventId: id, teamId, new: false });
    expect(await actions.deleteEvent(row, { keepsIfScored: true })).toMatchObject({ ok: false });
    expect(standIn.store.get('events', id)).toBeDefined();
  });

  test('that somebody else has deleted is deleted', async () => {
    const { actions, getState, row } = await openForm();
    standIn.store.remove('events', { id: row.id });
    // The aim, that the event be gone, is already reached, so a missing event counts as success
    // and its row leaves the list.
    expect(await actions.deleteEvent(row, { keepsIfScored: true })).toMatchObject({ ok: true });
    expect(getState().upcomingEvents.data.map(({ id }) => id)).not.toContain(row.id);
  });
});

test.each([
  ['', false],
  [', also while the event was being loaded', true],
])('an edit that began with an old copy in a list changes only what was edited%s', async (_, isLoading) => {
  const { actions, getState } = await signedIn();
  const row = getState().upcomingEvents.data[0]!;
  // Changes the event after sign-in has loaded the lists, so the selected row carries the older
  // content.
  standIn.store.update('events', standIn.store.get('events', row.id)!, { content: 'The north gate is closed' });
  actions.selectEvent(row);
  // Either false or a running load, and awaiting false does nothing. In the second case the form
  // is filled while the load is still out, so the newer content arrives under an open form.
  const loaded = isLoading && actions.fetchEvent(row.id);
  actions.setEventFormData();
  await loaded;
  actions.change('event.formData.title', 'Moved indoors');
  await actions.updateEvent(row.id);
  expect(standIn.store.get('events', row.id)).toMatchObject({
    title: 'Moved indoors',
    content: 'The north gate is closed',
  });
});

test('a form that stays open after its save keeps what others have changed when it is saved again', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  const row = getState().upcomingEvents.data[0]!;
  actions.selectEvent(row);
  actions.setEventFormData();
  // The change comes after the form was filled, so the form's copy is behind from the start.
  standIn.store.update('events', standIn.store.get('events', row.id)!, { content: 'The north gate is closed' });
  // The second round is the critical one: the first save has made the newer content known to the
  // store, and the form's older copy must not then pass for an edit by the user.
  for (const title of ['Moved', 'Moved indoors']) {
    actions.change('event.formData.title', title);
    await actions.updateEvent(row.id);
    await settled(store);
  }
  expect(standIn.store.get('events', row.id)).toMatchObject({
    title: 'Moved indoors',
    content: 'The north gate is closed',
  });
});

test('what was asked of an event that is no longer open doesn’t replace the one that is', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  const [first, second] = getState().upcomingEvents.data as [EventRecord, EventRecord];
  // The $ keeps the pattern to the event itself, leaving out calls for its comments or answers.
  standIn.slowNext(new RegExp(`GET .*events/${first.id}$`), 30);
  const late = actions.fetchEvent(first.id);
  actions.selectEvent(second);
  await late;
  // The late reply is dropped, but it must not leave `loading` behind either.
  expect(getState().event).toMatchObject({ loading: false, loaded: true, data: { id: second.id } });
  // Asking for a fresh copy of an event that isn't open leaves the page slice alone.
  await actions.refreshEvent(first.id);
  expect(getState().event.data.id).toBe(second.id);
});

test('a like shows in every list, and goes again when the server refuses it', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  const event = getState().upcomingEvents.data[0]!;
  const other = getState().upcomingEvents.data[1]!;
  actions.selectEvent(other);
  // Gives false for a list in which the event isn't liked and its count otherwise, so one
  // comparison covers both fields in three lists.
  const likes = () => {
    const { upcomingEvents, upcomings, calendar } = getState();
    return [upcomingEvents, upcomings, calendar].map(({ data }) => {
      const row = data.find(({ id }) => id === event.id) as EventRecord;
      return row.liked && row.likesCount;
    });
  };
  // Both refusals have to be used up by the first like, or the one given further down would be
  // refused too.
  for (let i = 0; i < 2; i++) standIn.refuseNext(/likeEvent/, 503);
  const refused = actions.likeEvent(event);
  expect(likes()).toEqual(Array(3).fill(event.likesCount + 1));
  await refused;
  expect(likes()).toEqual([false, false, false]);
  await actions.likeEvent(event);
  expect(likes()).toEqual(Array(3).fill(event.likesCount + 1));
  // The page shows another event, whose count must stay as it was although the lists changed.
  expect(getState().event.data).toMatchObject({ id: other.id, likesCount: other.likesCount });
  await actions.fetchEventLikes(event.id);
  expect(getState().eventLikes).toMatchObject({ subject: event.id, total: event.likesCount + 1 });
  expect(getState().eventLikes.data.map(({ user }) => user.userName)).toContain('Ann Baker');
});

test('the likes of others still show when a load ends that is older than the user’s like', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  const [event] = getState().upcomingEvents.data as [EventRecord];
  // Keeps back a reply that dates from before both likes, to be let in after newer data has been
  // shown.
  const release = standIn.holdNext(/getOpenEventComments/i);
  const olderLoad = actions.fetchOpenEventComments(event.id);
  await actions.likeEvent(event);
  const userId = standIn.store.find('users', { email: 'bob@example.com' })!.id;
  standIn.store.add('likes', { about: 'event', aboutId: event.id, userId });
  // This load is newer than both likes, so the count now is two above the start: the user's like
  // and the other member's.
  await actions.fetchUpcomingEvents();
  const shown = new Set<number>();
  // Records each count that shows from here on, so even a brief step back to an older number would
  // be noticed. An empty set would fail as well.
  store.watch((_, after) => void shown.add(after.upcomingEvents.data[0]!.likesCount));
  release();
  await olderLoad;
  await settled(store);
  expect([...shown]).toEqual([event.likesCount + 2]);
});

test('a like and its withdrawal that both fail leave the event as it was', async () => {
  const { actions, getState } = await signedIn();
  const shown = () => getState().upcomingEvents.data[0]!;
  const { likesCount } = shown();
  const reconnect = standIn.cutLine();
  // The second argument is evaluated after likeEvent() has begun, so unlikeEvent() gets the row as
  // the like has left it.
  const outcomes = await Promise.all([actions.likeEvent(shown()), actions.unlikeEvent(shown())]);
  reconnect();
  expect(outcomes.map(({ ok }) => ok)).toEqual([false, false]);
  // Undoing the two in the wrong way could leave the count one too high or too low, or the heart
  // set.
  expect(shown()).toMatchObject({ liked: false, likesCount });
});

test.each([
  ['eventComments', 'fetchEventComments', /GET .*comments/],
  ['openEventComments', 'fetchOpenEventComments', /getOpenEventComments/i],
  ['eventLikes', 'fetchEventLikes', /getEventLikes/i],
] as const)('%s holds no rows of the previous event when the next one’s fail to load', async (key, fetch, call) => {
  const { actions, getState } = await signedIn();
  const [first, second] = getState().upcomingEvents.data as [EventRecord, EventRecord];
  // This and the next two calls give the first event a comment of each kind and a like, so that
  // each of the three lists has a row to leave behind.
  await standIn.as('bob@example.com', 'POST', `teams/${first.teamId}/events/${first.id}/comments`, { content: 'Hi' });
  await actions.createOpenEventComment(first.id, 'Hi');
  await actions.likeEvent(first);
  await actions[fetch](first.id);
  // Makes sure that there are rows to get rid of; otherwise the empty list below would prove
  // nothing.
  expect(getState()[key].data).not.toEqual([]);
  standIn.failNext(call, 'offline');
  await actions[fetch](second.id);
  expect(getState()[key]).toMatchObject({ data: [], loaded: false, error: expect.anything() });
});

test('refreshes that a load overtakes stop their spinners', async () => {
  const { actions, getState } = await signedIn();
  // Each refresh is followed at once by a load of the same list. The refresh's own reply may be
  // ignored as outdated, but its `refreshing` flag still has to be cleared.
  await Promise.all([
    actions.refreshEvents(),
    actions.refreshUpcomingEvents(),
    actions.fetchEvents(),
    actions.fetchUpcomingEvents(),
  ]);
  expect([getState().calendar.refreshing, getState().upcomingEvents.refreshing]).toEqual([false, false]);
});

test('a comment stays in the thread although a slow load had read it before', async () => {
  const store = await signedIn();
  const { id } = store.getState().upcomingEvents.data[0]!;
  // The held reply was read before the comment existed. Taken as the whole truth when it arrives,
  // it would remove the comment from the thread.
  const release = standIn.holdNext(/getOpenEventComments/i);
  void store.actions.fetchOpenEventComments(id);
  await store.actions.createOpenEventComment(id, 'On my way');
  release();
  await settled(store);
  expect(store.getState().openEventComments.data).toMatchObject([{ content: 'On my way' }]);
});

test('comments are news until the user has looked; their own never are', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  const { id } = await open(store);
  const news = () => [getState().eventComments.isLatestBatch, getState().openEventComments.isLatestBatch];
  const load = () => Promise.all([actions.fetchEventComments(), actions.fetchOpenEventComments(id)]);
  await load();
  // Before the user has looked, a thread counts as news exactly if it has any comments.
  expect(news()).toEqual([getState().eventComments.data.length > 0, getState().openEventComments.data.length > 0]);
  await standIn.as('bob@example.com', 'POST', `teams/${getState().currentTeam.id}/events/${id}/comments`, {
    content: 'Who drives?',
  });
  await load();
  expect(news()[0]).toBe(true);
  // Records that the user has seen the event's comments, so loading the same ones again is no
  // longer news.
  actions.setShownEventComments(id);
  await load();
  expect(news()[0]).toBe(false);
  await actions.createOpenEventComment(id, 'Me');
  await settled(store);
  await load();
  expect(getState().openEventComments.data[0]).toMatchObject({ content: 'Me', user: { id: getState().auth.user!.id } });
  // The newest open comment is the user's own, which doesn't count as news although it came after
  // the last look.
  expect(news()).toEqual([false, false]);
});

test('the event search lists the chosen event first, and once', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  await add(store, 'Chess night');
  const find = async (word: string) => {
    actions.change('searchEvents.filter.word', word);
    await actions.searchEvents();
    return getState().searchEvents.data;
  };
  const chess = (await find('Chess'))[0]!;
  actions.selectEventSearchResult(chess.id);
  // The chosen title contains an "e" as well, so the event is both put first and found by the
  // search; it may still appear only once.
  const others = await find('e');
  expect(others[0]).toEqual(chess);
  await actions.loadMoreEventsSearchResult();
  const ids = getState().searchEvents.data.map(({ id }) => id);
  // Checked after a further page, since that may bring the chosen event again at its regular
  // place.
  expect(new Set(ids).size).toBe(ids.length);
  // Selecting the chosen event a second time cancels the choice.
  actions.selectEventSearchResult(chess.id);
  expect(getState().searchEvents.selectedEvent).toBeUndefined();
});
