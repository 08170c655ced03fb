// Teams in Japan have two forms in the window for a new event, each on a tab of its own.
import { act, screen, waitFor } from '@testing-library/react-native';
import { storage } from '@/api/storage';
import { appConstants } from '@/config/appConstants';
import { pickPictures } from '@/platform/pictures';
import { openApp, untilQuiet } from '../../../../test/faults/faultTable';
import { markGuidesSeen } from '../../../../test/markGuidesSeen';
import { tapPush } from '../../../../test/pushAndLinkMocks';
import { joinOffers } from '../../../../test/seedOffers';

// Jest moves this above the imports, so the app gets the mock too, and a test decides when a photo
// arrives.
jest.mock('@/platform/pictures', () => ({ pickPictures: jest.fn() }));

const { standIn } = globalThis;
const { store } = standIn;

type Tab = 'Event' | 'Match Offer';

/**
 * Throws unless exactly one such field is found, so it also checks that the form of the other tab
 * isn't found.
 */
const title = () => screen.getByLabelText('Title').props.value;

/** The app with an event and a match offer typed, and this tab in view. */
async function typeOnBothTabs(last: Tab) {
  await markGuidesSeen();
  await storage.save('isShowedEventPublishSettingPop', true);
  joinOffers();
  const app = await openApp();
  async function openTab(name: Tab) {
    // More than one tab can have this name, so the last match is taken.
    await app.user.press(screen.getAllByRole('tab', { name }).at(-1)!);
    await untilQuiet();
  }
  async function press(name: string) {
    await app.press(name);
    await untilQuiet();
  }
  async function typedOn(tab: Tab) {
    await openTab(tab);
    return title();
  }
  await app.openModal('addEvent');
  await app.type('Title', 'Practice');
  // The first title went to the event, whose tab is in view when the window opens.
  await openTab('Match Offer');
  await app.type('Title', 'Friendly');
  await openTab(last);
  return { ...app, press, openTab, typedOn };
}
async function pushOf(name: string) {
  // The push is for a team looked up by its name, which has to exist in the store.
  await act(async () => tapPush({ teamId: `${store.find('teams', { name })!.id}` }));
  await untilQuiet();
}
/**
 * Counts the event first, then the offer: [1, 0] means that only the event was saved.
 */
const stored = () => [
  store.where('events', { title: 'Practice' }).length,
  store.where('matchOffers', { title: 'Friendly' }).length,
];

// Runs once for each tab, as the form out of view has to survive as well as the visible one. A
// single "Continue" must bring back both.
test.each(['Event', 'Match Offer'] as const)(
  'with "%s" in view, a push closes both, and both are continued',
  async (tab) => {
    const { press, typedOn } = await typeOnBothTabs(tab);
    await pushOf('Night Owls');
    await press('Continue');
    expect([await typedOn('Event'), await typedOn('Match Offer')]).toEqual(['Practice', 'Friendly']);
  },
);

/** Opens the photo library. The photo comes with `choose`. */
async function openLibrary(press: (name: string) => unknown) {
  // The promise stays open until the test settles it, so tabs can change and saves can run while
  // the photo is on its way.
  const { promise, resolve } = Promise.withResolvers<Awaited<ReturnType<typeof pickPictures>>>();
  // The reset forgets calls from earlier tests; otherwise the `waitFor` below could pass on an old
  // one.
  const open = jest.mocked(pickPictures).mockReset().mockReturnValueOnce(promise);
  await press('Attach File');
  await press('Choose Photo');
  await waitFor(() => expect(open).toHaveBeenCalled());
  const photo = { path: 'file:///pitch.png', filename: 'pitch.png', width: 4, height: 3, modificationDate: '' };
  // An empty list is how the picker reports that nothing was chosen.
  return { choose: () => act(async () => resolve([photo])), cancel: () => act(async () => resolve([])) };
}

/** The form waits for a photo, but not for ever. */
async function saveWithoutPhoto(press: (name: string) => unknown) {
  // The first press starts the wait for the photo. The second comes when the clock stands a full
  // TIMEOUT later, and the form then saves without it.
  await press('SAVE');
  // The argument is worked out while the spy still passes calls on to the real clock, so the
  // result is the present time plus TIMEOUT.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + appConstants.TIMEOUT);
  await press('SAVE');
  clock.mockRestore();
}

test('a photo that comes after its event was saved isn’t taken for the next one', async () => {
  const { press, openTab } = await typeOnBothTabs('Event');
  const { choose } = await openLibrary(press);
  await saveWithoutPhoto(press);
  expect(stored()).toEqual([1, 0]);
  await press('Continue');
  await openTab('Event');
  // The photo arrives while a new, empty event form is in view. It was picked for the saved event,
  // so it mustn't appear here.
  await choose();
  expect(screen.queryByText('pitch.png')).toBeNull();
});

test('a photo goes to the tab on which it was picked, also if it comes while the other is in view', async () => {
  const { press, openTab } = await typeOnBothTabs('Event');
  const { choose } = await openLibrary(press);
  await openTab('Match Offer');
  await choose();
  // The offer is in view, and the photo belongs to the event. It shows up only after the change of
  // tab below.
  expect(screen.queryByText('pitch.png')).toBeNull();
  await openTab('Event');
  await screen.findByText('pitch.png');
});

test.each(['choose', 'cancel', 'continue and cancel'])(
  'an event that holds nothing but a photo on its way can be continued once the offer is saved (%s)',
  async (outcome) => {
    const { press, openTab, user, back } = await typeOnBothTabs('Event');
    // Without its title, the event has nothing left but the photo that is still to come.
    await user.clear(screen.getByLabelText('Title'));
    const photo = await openLibrary(press);
    await openTab('Match Offer');
    await saveWithoutPhoto(press);
    expect(stored()).toEqual([0, 1]);
    await screen.findByRole('button', { name: 'Continue' });
    // In both cancelled cases no input remains, so "Continue" must be gone. One gives up the photo
    // while the window is closed, the other reopens the window first and leaves it afterwards.
    if (outcome !== 'choose') {
      if (outcome !== 'cancel') await press('Continue');
      await photo.cancel();
      if (outcome !== 'cancel') await back();
      return expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
    }
    await photo.choose();
    await press('Continue');
    await screen.findByText('pitch.png');
    await openTab('Match Offer');
    // The offer was saved, so its form has to come back empty.
    expect(title()).toBeFalsy();
  },
);

test.each([
  ['Event', 'Match Offer', [1, 0]],
  ['Match Offer', 'Event', [0, 1]],
] as const)('once "%s" is saved, the window closes, and "%s" can be continued', async (first, second, storedFirst) => {
  // The tab to be saved second is in view first, so the photo read below belongs to that one.
  const { actions, press, openTab, typedOn } = await typeOnBothTabs(second);
  const hasPhoto = () => !!screen.queryByText('pitch.png');
  await act(async () => actions.readFile({ path: 'file:///pitch.png', filename: 'pitch.png', mime: 'image/png' }));
  await openTab(first);
  expect(hasPhoto()).toBe(false);
  await press('SAVE');
  expect(stored()).toEqual(storedFirst);
  expect(screen.queryByLabelText('Title')).toBeNull();
  await press('Continue');
  expect([title(), hasPhoto()]).toEqual([second === 'Event' ? 'Practice' : 'Friendly', true]);
  // The form that was saved is empty again and hasn't taken over the other tab's photo. `|| ''`
  // lets a missing title count as empty.
  expect([(await typedOn(first)) || '', hasPhoto()]).toEqual(['', false]);
  await openTab(second);
  expect(hasPhoto()).toBe(true);
  await press('SAVE');
  expect(stored()).toEqual([1, 1]);
  expect(screen.queryByLabelText('Title')).toBeNull();
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test.each([
  ['is saved', 1],
  ['fails, and its user dismisses that', 0],
])('after a push has closed the window, the offer %s: the event can still be continued', async (_, count) => {
  const { press, typedOn } = await typeOnBothTabs('Match Offer');
  // The reply is held back, so the push closes the window while the offer is still being saved.
  const reply = standIn.holdNext(/createMatchOffer/);
  if (!count) standIn.refuseNext(/createMatchOffer/, 500);
  await press('SAVE');
  await pushOf('Night Owls');
  await act(async () => reply());
  await untilQuiet();
  if (!count) await press('Dismiss');
  // The event is still unsaved in both cases. A refused offer isn't stored, and once its error is
  // dismissed its form is empty too.
  expect(stored()).toEqual([0, count]);
  await press('Continue');
  expect(title()).toBe('Practice');
  expect(await typedOn('Match Offer')).toBeFalsy();
});

test.each(['Event', 'Match Offer'] as const)(
  'an event that was left with "%s" in view, then typed anew and saved, is stored once, and the offer can be continued',
  async (last) => {
    const { back, openModal, type, press } = await typeOnBothTabs(last);
    await back();
    await openModal('addEvent');
    await type('Title', 'Practice');
    // The first SAVE stores the event typed anew, "Continue" brings back the offer, and the second
    // SAVE stores that. A count of 1 for the event shows that the input left earlier wasn't stored
    // as well.
    for (const name of ['SAVE', 'Continue', 'SAVE']) await press(name);
    expect(stored()).toEqual([1, 1]);
    expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  },
);

test('a place that is added for an event goes there, also if a match offer’s form was open meanwhile', async () => {
  await markGuidesSeen();
  joinOffers();
  const app = await openApp();
  // The edited event is left unsaved, then the offer's form opens and closes over it. The new
  // place must still reach the event that is continued.
  await app.openModal('editEvent', { eventId: store.find('events', { title: 'Season picnic' })!.id });
  await app.type('Content', 'Bring cake');
  await app.back();
  await app.openModal('addMatchOffer');
  await untilQuiet();
  await app.press('Close');
  // The place is added from within the continued form, by way of its location row.
  for (const button of ['Continue', /^Location/, 'Add']) await app.press(button);
  await app.type('Name', 'Dock ground');
  await app.press('SAVE');
  await screen.findByRole('button', { name: /^Location.*Dock ground/ });
});
