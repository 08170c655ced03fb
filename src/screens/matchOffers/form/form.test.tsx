import { act, screen, waitFor } from '@testing-library/react-native';
import { pickPictures } from '@/platform/pictures';
import { mountApp } from '../../../../test/app';
import { markGuidesSeen } from '../../../../test/markGuidesSeen';
import { joinOffers } from '../../../../test/seedOffers';
import { isDueTooLate, pickGameDate } from './gameDates';

// The device's photo picker can't open in a test. With this mock it returns nothing until `attach`
// queues a picture.
jest.mock('@/platform/pictures', () => ({ pickPictures: jest.fn() }));
const { standIn } = globalThis;
const { store } = standIn;
beforeEach(markGuidesSeen);

/**
 * Mounts the app and adds two helpers that the tests below share.
 */
async function openApp() {
  const app = await mountApp();
  const { press } = app;
  async function attach(filename: string) {
    // The content is made from the file name, so two pictures differ in their data as well. It is
    // no real PNG.
    const picture = { path: `data:image/png;base64,${btoa(filename)}`, mime: 'image/png', width: 640, height: 640 };
    // Queued before the taps, for one pick only. Each further picture needs its own `attach`.
    jest.mocked(pickPictures).mockResolvedValueOnce([{ ...picture, filename, modificationDate: '' }]);
    await press('Attach File');
    await press('Choose Photo');
    await screen.findByText(filename);
  }
  // Pasting enters the text in one go instead of key by key.
  const type = async (label: string, text: string) => app.user.paste(await screen.findByLabelText(label), text);
  return { ...app, attach, type };
}
/**
 * Pairs of name and upload state. A row with `false` is a photo that the server knows of but has
 * not received.
 */
const storedFiles = (matchOfferId: number) =>
  store.where('matchOfferFiles', { matchOfferId }).map(({ name, sent }) => [name, sent]);

test('a team fills in its profile, then offers a match with the photo that it had picked before', async () => {
  // The missing gender makes the profile incomplete, so the first SAVE leads to the profile
  // instead of storing the offer.
  const team = joinOffers({ gender: '' });
  const { open, press, attach, type, getState } = await openApp();
  await open('matchOffers');
  await press('Add');
  expect(await screen.findByRole('button', { name: 'SAVE' })).toBeDisabled();
  await type('Title', 'Friendly on Sunday');
  await attach('pitch.png');
  await press('SAVE');
  await press('Fill Profile');
  await press(/^Gender/);
  await press('Male');
  await press('NEXT');
  // The profile can't be saved while the line is cut. The gender is then changed from Male to Coed
  // before "Retry", which must send the present value and not the one of the failed attempt.
  const reconnect = standIn.cutLine();
  await press('SAVE');
  await screen.findByText('Retry');
  reconnect();
  await press('Back');
  await press(/^Gender/);
  await press('Coed');
  await screen.findByRole('button', { name: /^Gender.*Coed/ });
  await press('Retry');
  await waitFor(() => expect(store.get('teams', team.id)).toMatchObject({ gender: 'coed' }));
  await press('NEXT');
  await press('SAVE');

  // The photo was picked before the detour through the profile and has to be there still.
  await screen.findByText('pitch.png');
  // The answer to the first create request gets lost, so the app can't know whether the offer was
  // stored. It must still report success, and the count of offers at the end shows that trying
  // again made no second one.
  standIn.failNext(/createMatchOffer/, 'replyLost');
  await press('SAVE');
  await screen.findByText('Match offer has been successfully created');
  const offer = store.find('matchOffers', { title: 'Friendly on Sunday' })!;
  // Photos are uploaded after the offer is stored, so the success message may come before them.
  await waitFor(() => expect(storedFiles(offer.id)).toEqual([['pitch.png', true]]));
  expect(getState().files.data).toEqual([]);
  await screen.findByText('Friendly on Sunday');
  expect(store.rows('matchOffers')).toHaveLength(1);
});

test('a photo that was not uploaded is reported, and goes with its own offer although another form is open', async () => {
  joinOffers();
  const app = await openApp();
  await app.openModal('addMatchOffer');
  await app.type('Title', 'Friendly');
  await app.attach('pitch.png');
  // Only the upload fails. The offer itself is stored, which is why its photo is found with
  // `false` below.
  standIn.failNext(/PUT .*pitch\.png/, 'offline');
  await app.press('SAVE');
  await screen.findByText('The photos of the match offer “Friendly” were not uploaded.');
  const offer = store.find('matchOffers', { title: 'Friendly' })!;
  expect(storedFiles(offer.id)).toEqual([['pitch.png', false]]);

  // A second offer is begun with a photo of its own. "Retry" must send pitch.png to the first
  // offer and leave other.png waiting in the open form.
  await app.openModal('addMatchOffer');
  await app.attach('other.png');
  await app.press('Retry');
  await waitFor(() => expect(storedFiles(offer.id)).toEqual([['pitch.png', true]]));
  expect(app.getState().files.data).toMatchObject([{ fileName: 'other.png' }]);
});

test('the form of a new event offers a match too, at a place that is picked or added', async () => {
  const team = joinOffers();
  store.add('locations', { teamId: team.id, name: 'Harbor field' });
  const app = await openApp();
  await app.openModal('addEvent');
  await app.user.press(await screen.findByRole('tab', { name: 'Match Offer' }));
  await app.type('Title', 'Friendly');
  // First an existing place is picked. Then the list is opened again from the filled row and a new
  // place is added, which has to replace the first choice by itself.
  await app.press(/^Location/);
  await app.press('Harbor field');
  await app.press(/^Location.*Harbor field/);
  await app.press('Add');
  await app.type('Name', 'Dock ground');
  await app.press('SAVE');
  await screen.findByRole('button', { name: /^Location.*Dock ground/ });
  await app.press('SAVE');
  await waitFor(() => expect(store.rows('matchOffers')).toHaveLength(1));
  const { id } = store.find('locations', { name: 'Dock ground' })!;
  // The stored offer refers to the added place, so the choice was sent and not just displayed.
  expect(store.rows('matchOffers')).toMatchObject([{ title: 'Friendly', locationId: id }]);
});

test('a place that is added for an event goes to that, also if an offer was begun before its form is continued', async () => {
  // `joinOffers` also seeds an event for the team, which this test edits.
  const eventId = store.find('events', { teamId: joinOffers().id })!.id;
  const app = await openApp();
  await app.openModal('editEvent', { eventId });
  // Any change will do: it makes the form worth continuing after it is left.
  await app.type('Title', '!');
  await app.back();
  // Opening this form marks the offer as the active form. "Continue" has to mark the event again,
  // or the new place would go to the offer and the event's row would stay without it.
  await app.openModal('addMatchOffer');
  await app.back();
  await app.press('Continue');
  await app.press(/^Location/);
  await app.press('Add');
  await app.type('Name', 'Dock ground');
  await app.press('SAVE');
  await screen.findByRole('button', { name: /^Location.*Dock ground/ });
});

test('a place that is added by "Retry" is picked for the offer, unless another one was picked meanwhile', async () => {
  const { teamId } = store.add('locations', { teamId: joinOffers().id, name: 'Harbor field' });
  const app = await openApp();
  await app.openModal('addMatchOffer');
  // Starts in the offer form and ends in the list of places, with the failed request waiting for
  // "Retry".
  const addPlace = async (name: string) => {
    await app.press(/^Location/);
    await app.press('Add');
    await app.type('Name', name);
    standIn.failNext(/POST .*locations/, 'offline');
    await app.press('SAVE');
    await screen.findByText('Retry');
    await app.back();
  };
  await addPlace('Dock ground');
  // Back in the offer form with no place picked, so the one that "Retry" creates should fill the
  // row.
  await app.back();
  await app.press('Retry');
  await screen.findByRole('button', { name: /^Location.*Dock ground/ });

  await addPlace('Mill field');
  // This time another place is picked before "Retry". The late one must be created without taking
  // over the choice.
  await app.press('Harbor field');
  await app.press('Retry');
  await waitFor(() => expect(store.where('locations', { teamId, name: 'Mill field' })).toHaveLength(1));
  // The message shows that the app has dealt with the new place. Checking the row earlier could
  // pass before a wrong change had happened.
  await screen.findByText('Location successfully created');
  screen.getByRole('button', { name: /^Location.*Harbor field/ });
});

test('if the session ends before the photos of a stored offer are sent, the form can be continued with them', async () => {
  joinOffers();
  const app = await openApp();
  await app.openModal('addMatchOffer');
  await app.type('Title', 'Friendly');
  await app.attach('pitch.png');
  // Holds back the reply while the server has already stored the offer, which leaves a gap in
  // which the session can end.
  const reply = standIn.holdNext(/createMatchOffer/);
  await app.press('SAVE');
  // The session may end only after the offer is stored. Otherwise the test would cover a request
  // that never arrived.
  await waitFor(() => expect(store.rows('matchOffers')).toHaveLength(1));
  await act(async () => app.actions.endSession());
  // The reply comes when nobody is signed in any more, so the photo can't follow and the app
  // reports the offer as not saved.
  await act(async () => reply());
  await screen.findByText('The match offer “Friendly” was not saved.');
  standIn.signIn('ann@example.com');
  await act(() => app.actions.fetchMe());
  await app.press('Continue');
  await screen.findByText('pitch.png');
  await app.press('SAVE');
  const { id } = store.rows('matchOffers')[0]!;
  await waitFor(() => expect(storedFiles(id)).toEqual([['pitch.png', true]]));
  // The continued form saves the offer that exists already. A second row would mean that it was
  // created again.
  expect(store.rows('matchOffers')).toHaveLength(1);
});

test('an edit changes the photos and closes the offer', async () => {
  const team = joinOffers();
  const userId = store.find('users', { email: 'ann@example.com' })!.id;
  // The offer belongs to the user's own team and starts open, so that the switch below closes it.
  const { id } = store.add('matchOffers', { teamId: team.id, userId, title: 'Friendly', maxTeams: 1, isOpen: true });
  store.add('matchOfferFiles', {
    matchOfferId: id,
    name: 'old.png',
    fileType: 'image/png',
    url: '/old.png',
    sent: true,
  });
  const app = await openApp();
  // Route parameters are strings, while the store's ids are numbers.
  await app.openModal('editMatchOffer', { matchOfferId: String(id) });
  await app.press('Remove: old.png');
  await app.attach('new.png');
  await app.user.press(screen.getByRole('switch', { name: 'Open match offer' }));
  // Somebody else changes the text meanwhile. The edit undoes that, and is sent again with it.
  standIn.afterNext(/getMatchOffer/, () =>
    store.update('matchOffers', store.get('matchOffers', id)!, { content: 'Hi' }),
  );
  await app.press('SAVE');
  // Counts the update requests. One alone would leave the other person's text overwritten.
  const saves = () => standIn.calls.filter((call) => call.endsWith('updateMatchOffer'));
  await waitFor(() => expect(saves()).toHaveLength(2));
  await waitFor(() => expect(storedFiles(id)).toEqual([['new.png', true]]));
  // Both changes survive: the offer is closed by this edit and has the text from the other one.
  expect(store.get('matchOffers', id)).toMatchObject({ title: 'Friendly', isOpen: false, content: 'Hi' });
  await waitFor(() => expect(app.getState().route.names).toEqual(['feed']));
});

test('a title that somebody else puts back after an edit stays so', async () => {
  const team = joinOffers();
  const userId = store.find('users', { email: 'ann@example.com' })!.id;
  const { id } = store.add('matchOffers', { teamId: team.id, userId, title: 'Friendly', maxTeams: 1, isOpen: true });
  const app = await openApp();
  await app.openModal('editMatchOffer', { matchOfferId: String(id) });
  await app.type('Title', ' in May');
  // Runs right after the update reaches the server and restores the title from before the edit.
  // This looks like an update that had no effect, but the app must not send its title again.
  const putBack = jest.fn(() => store.update('matchOffers', store.get('matchOffers', id)!, { title: 'Friendly' }));
  standIn.afterNext(/updateMatchOffer/, putBack);
  await app.press('SAVE');
  await waitFor(() => expect(app.getState().route.names).toEqual(['feed']));
  // Gives a wrong second update half a second to arrive. Without the pause the test would end
  // before one could show up.
  await act(() => new Promise((done) => setTimeout(done, 500)));
  // Makes sure that the title was really put back, since the last check means nothing otherwise.
  expect(putBack).toHaveBeenCalled();
  expect(store.get('matchOffers', id)).toMatchObject({ title: 'Friendly' });
});

// Times are written as day and time in May 2026. The columns are the dates so far, the side that
// is picked, the picked time, and the start and end that should result. A game from 10:00 to 12:00
// on the 3rd whose start moves to the 4th ends at 12:00 on the 4th: its two hours are kept.
test.each([
  ['the first date sets both, two hours apart', {}, 'from', '03T10:00', '03T10:00', '03T12:00'],
  ['the first date may be the end', {}, 'to', '03T12:00', '03T10:00', '03T12:00'],
  ['an all-day game starts with one day', { allDay: true }, 'from', '03T23:00', '03T23:00', '03T23:00'],
  [
    'an all-day game can be cut to its first day',
    { allDay: true, from: '03T22:00', to: '04T01:00' },
    'to',
    '03T01:00',
    '03T22:00',
    '03T22:00',
  ],
  [
    'an end on the first day leaves the start',
    { from: '03T18:00', to: '04T10:00' },
    'to',
    '03T10:00',
    '03T18:00',
    '03T18:00',
  ],
  ['the end moves with the start', { from: '03T10:00', to: '03T12:00' }, 'from', '04T10:00', '04T10:00', '04T12:00'],
  ['the start moves with the end', { from: '03T10:00', to: '03T12:00' }, 'to', '02T12:00', '02T10:00', '02T12:00'],
  ['a start alone gets its end', { from: '03T10:00' }, 'from', '04T10:00', '04T10:00', '04T12:00'],
  ['an end alone gets its start', { to: '03T12:00' }, 'from', '03T09:00', '03T09:00', '03T12:00'],
] as const)('%s', (_, form: { allDay?: true; from?: string; to?: string }, side, picked, start, end) => {
  // Turns '03T10:00' into '2026-05-03T10:00:00', which has no zone and is therefore read as local
  // time. A missing date stays undefined.
  const at = (time?: string) => time && `2026-05-${time}:00`;
  const dates = { allDay: form.allDay, eventStartsAt: at(form.from), eventEndsAt: at(form.to) };
  const { eventStartsAt, eventEndsAt } = pickGameDate(dates, side, new Date(at(picked)!), 'date');
  // Characters 8 to 15 are the day, hour and minute, so '2026-05-03T10:00:00' becomes '03T10:00'
  // and a zone at the end is ignored.
  expect([eventStartsAt, eventEndsAt].map((time) => time.slice(8, 16))).toEqual([start, end]);
});

// A due date equal to the start is still allowed. For an all-day game only the day counts: 23:00
// on the same day passes, and midnight after it is too late. Without a start there is no limit.
test.each([
  [false, '2026-05-05T10:00:00', '2026-05-05T10:15:00', true],
  [false, '2026-05-05T10:00:00', '2026-05-05T10:00:00', false],
  [true, '2026-05-05T10:00:00', '2026-05-05T23:00:00', false],
  [true, '2026-05-05T10:00:00', '2026-05-06T00:00:00', true],
  [false, undefined, '2026-05-05T10:00:00', false],
])('due date (all day: %s, start: %s, due: %s) is too late: %s', (allDay, eventStartsAt, offerEndsAt, expected) => {
  expect(isDueTooLate({ allDay, eventStartsAt, offerEndsAt })).toBe(expected);
});
