import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { mountApp } from '../../../test/app';

const { standIn } = globalThis;
const { store } = standIn;
type Gift = ReturnType<typeof store.rows<'gifts'>>[number];

/**
 * The user must already be in the server's data; the assertion hides a miss from the type checker,
 * and reading id would then throw.
 */
const userId = (name: string) => store.find('users', { email: `${name}@example.com` })!.id;
const product = (title: string) => ({ title, detail: `About ${title}`, quantity: 2, images: [] });
/**
 * What the server should hold after fillAddress. Names, postcode, address1 and phone number are
 * typed, province and city come from the search, address2 stays empty, and country is expected
 * although the form has no field for it.
 */
const address = {
  lastName: 'Baker',
  firstName: 'Ann',
  country: '日本',
  zip: '2310001',
  province: '神奈川県',
  city: '横浜市中区港町',
  address1: '1-2',
  address2: '',
  phoneNumber: '045',
};

/**
 * Adds a gift to the first team, from its existing follower or a new one called walt. The given
 * fields are spread last and win over the defaults. A second gift needs its own productsId, since
 * 900 is the default.
 */
function addGift(fields: Partial<Gift> = {}) {
  const teamId = store.rows('teams')[0]!.id;
  const follower = store.find('followers', { teamId }) ?? store.add('followers', { teamId, username: 'walt' });
  const gift = { teamId, followerId: follower.id, content: 'For you', productsId: 900, products: [product('Balls')] };
  // Noon UTC keeps the deadline on 6 May for local times from twelve hours behind UTC to eleven
  // ahead, so the expected 2020/05/06 doesn't hang on the usual time zones.
  return store.add('gifts', { ...gift, approvalDeadline: '2020-05-06T12:00:00Z', ...fields });
}
/**
 * Looks the gift up anew on each call, so it sees what the server changed in the meantime. It
 * finds only gifts with the default productsId.
 */
const storedGift = () => store.find('gifts', { productsId: 900 })!;
/**
 * Returns null when there is no such button, so it also serves to check for absence.
 */
const button = (name: string | RegExp) => screen.queryByRole('button', { name });

async function start(as?: string) {
  const app = await mountApp({ as });
  const { press } = app;
  const type = async (label: string, text: string) => fireEvent.changeText(await screen.findByLabelText(label), text);
  // Starts from a screen that shows a gift waiting for its answer, and ends with a complete form
  // that isn't saved yet.
  async function fillAddress() {
    await press('Confirm the Gift Request');
    await press('Accept');
    await type('Last Name', 'Baker');
    await type('First Name', 'Ann');
    await type('Postcode', '2310001');
    await type('Address', '1-2');
    await press('Search');
    await screen.findByDisplayValue('横浜市中区港町');
    // At this point only the phone number is missing. A single space must not complete the form,
    // so SAVE stays away until 045 is typed.
    await type('Phone no.', ' ');
    expect(button('SAVE')).toBeNull();
    await type('Phone no.', '045');
  }
  return { ...app, type, fillAddress };
}
async function openList(as?: string) {
  const app = await start(as);
  await app.open('giftMessages');
  await screen.findAllByText('walt');
  return app;
}

test('a gift is accepted with a looked-up address, and confirmed when it has arrived', async () => {
  addGift();
  const { press, fillAddress, back } = await openList();
  expect(screen.getByText('Approval date: 2020/05/06')).toBeOnTheScreen();
  await press('For you');
  await fillAddress();
  await press('SAVE');
  // This is the address dialog's own button text. The dialog for the receipt further down uses the
  // general OK, and the two differ in case.
  await press('Ok');
  await press('Shipping Address');
  await screen.findByText('〒2310001\n神奈川県 横浜市中区港町 1-2');
  expect(storedGift().shippingInfo).toEqual(address);
  await back();
  await press('Received the Gift');
  await press('OK');
  await press('Delivered');
  await screen.findByText('The delivery of the gift has been completed.');
  expect(storedGift().status).toBe('DELIVERED');
});

test('a gift that was turned down shows that also if the line drops right then', async () => {
  addGift();
  const { press } = await openList();
  await press('Confirm the Gift Request');
  // Set only after the sheet is open, so the line goes down with the rejection itself. The server
  // has taken it by then, and the app must show it without being able to load anything more.
  standIn.cutLine(/rejectGift/);
  await press('Reject');
  await screen.findByText('Canceled');
  expect(storedGift().status).toBe('REJECTED');
  expect(button('Confirm the Gift Request')).toBeNull();
});

test('while a gift’s answer is being sent, its button is busy and no other’s, also if another one is opened', async () => {
  addGift();
  addGift({ content: 'Hello', productsId: 901 });
  const { press, user, back } = await openList();
  const answerButtons = () => screen.getAllByRole('button', { name: 'Confirm the Gift Request' });
  // Keeps the request pending until release is called, which gives the test time to look at the
  // busy state and move between screens.
  const release = standIn.holdNext(/rejectGift/);
  await user.press((await waitFor(answerButtons))[0]!);
  await press('Reject');
  await waitFor(() => expect(answerButtons()[0]).toBeBusy());
  // Opening the second message selects it in the store. The busy mark must still belong to the
  // first one when the list is back.
  await press('Hello');
  await screen.findByRole('heading', { name: 'Message Detail' });
  await back();
  await screen.findByRole('button', { name: 'For you' });
  const [own, other] = answerButtons();
  expect(own).toBeBusy();
  expect(other).not.toBeBusy();
  await act(async () => release());
  await screen.findAllByText('Canceled');
});

test('a refused address stays in the form; a gift whose acceptance lost its reply counts as accepted', async () => {
  addGift();
  const { press, fillAddress } = await openList();
  await fillAddress();
  const save = async () => {
    await press('SAVE');
    await press('Ok');
  };
  // A refusal here is a reply with status 200 and an errors list, so the app can't go by the HTTP
  // status alone.
  standIn.refuseNext(/acceptGift/, 200, { errors: [{ message: 'We don’t deliver there' }] });
  await save();
  await screen.findByText('We don’t deliver there');
  expect(screen.getByDisplayValue('1-2')).toBeOnTheScreen();
  expect(button('Retry')).toBeNull();
  // This time the server accepts the gift and only its reply is lost. The card must move on to the
  // next step and not report the answer as unsent.
  standIn.failNext(/acceptGift/, 'replyLost');
  await save();
  await screen.findByRole('button', { name: 'Received the Gift' });
  expect(screen.queryByText(/was not sent/)).toBeNull();
});

test('a failed lookup says so, a late one leaves what was typed since, and a form that was left starts empty', async () => {
  addGift();
  const { press, type } = await openList();
  await press('Confirm the Gift Request');
  await press('Accept');
  await type('Postcode', '12');
  await press('Search');
  await screen.findByText(/No address could be looked up/);
  await type('Postcode', '2310001');
  // The search for 2310001 is still under way when the field changes to 5300001, so its late
  // result no longer fits and City has to stay empty.
  const release = standIn.holdNext(/getAddressFromZipCode/);
  await press('Search');
  await type('Postcode', '5300001');
  await act(async () => release());
  await waitFor(() => expect(button('Search')).not.toBeBusy());
  expect(screen.getByLabelText('City')).toHaveDisplayValue('');
  // Now the postcode stays and State is typed during the search. The result may fill City, which
  // is still empty, but must leave Osaka alone.
  const answer = standIn.holdNext(/getAddressFromZipCode/);
  await press('Search');
  await type('State', 'Osaka');
  await act(async () => answer());
  await waitFor(() => expect(screen.getByLabelText('City')).not.toHaveDisplayValue(''));
  expect(screen.getByLabelText('State')).toHaveDisplayValue('Osaka');
  await press('Close');
  // Agrees to leave the form. Opening it again for the same gift must then show an empty postcode,
  // not 5300001.
  await press('Continue');
  await press('Confirm the Gift Request');
  await press('Accept');
  expect(await screen.findByLabelText('Postcode')).toHaveDisplayValue('');
});

test.each([
  ['SENDED', 'Canceled'],
  // Another administrator was faster.
  ['REJECTED', 'Canceled'],
  ['ACCEPTED', 'Preparing and delivering'],
] as const)('rejecting a gift that the server has as %s shows it as “%s”', async (status, chip) => {
  const gift = addGift();
  const { press } = await openList();
  // Changes the gift on the server after the list has loaded, so the app still offers an answer
  // that the server may no longer take.
  store.update('gifts', gift, { status });
  await press('Confirm the Gift Request');
  await press('Reject');
  await screen.findByRole('button', { name: chip });
  // Only an accepted gift contradicts the rejection, so only then is the user told that it wasn't
  // sent. A gift that was already rejected has the wanted result and needs no notice.
  expect(!!screen.queryByText('Your answer to the gift from walt was not sent.')).toBe(status === 'ACCEPTED');
  expect(button('Retry')).toBeNull();
});

test('a member sees the products, but neither the address nor the buttons', async () => {
  // Of three products the last one, Caps, stays hidden until See More is pressed, which the first
  // check relies on.
  addGift({ status: 'ACCEPTED', shippingInfo: address, products: ['Balls', 'Bats', 'Caps'].map(product) });
  // This gift still waits for an answer. Without it, the missing Confirm button would prove
  // nothing about the member's rights.
  addGift({ productsId: 901, products: [product('Tea')] });
  const { press } = await openList('bob@example.com');
  expect(button(/Shipping Address|Received the Gift|Confirm the Gift|Caps/)).toBeNull();
  await press('See More');
  await press(/^Caps/);
  await screen.findByText('About Caps');
});

test('a like shows in the detail and the list at once, and is undone when it fails', async () => {
  const { id: aboutId, teamId, followerId } = addGift();
  store.add('likes', { teamId, about: 'gift', aboutId, followerId });
  const { press, user, back } = await openList();
  await press('For you');
  await screen.findByRole('heading', { name: 'Message Detail' });
  // Both failures are set up for the single tap that follows. The count falls back to the one
  // stored like, and the later Retry gets through and makes it 2.
  for (let i = 0; i < 2; i++) standIn.failNext(/likeMessage/, 'offline');
  await user.press(screen.getByRole('switch', { name: 'Like' }));
  await screen.findByText('Your like of the message from walt was not changed.');
  expect(button('Likes: 1')).toBeOnTheScreen();
  await press('Retry');
  await screen.findByText('Likes: 2');
  await back();
  await press('Likes: 2');
  await screen.findByRole('button', { name: /Ann Baker.*Shortstop.*#7/ });
  expect(button('walt')).toBeOnTheScreen();
});

test('comments come three, then two at a time; one is sent once, and only one’s own can be deleted', async () => {
  const { id: aboutId, teamId } = addGift();
  for (const content of ['One', 'Two', 'Three', 'Four'])
    store.add('comments', { teamId, about: 'gift', aboutId, userId: userId('bob'), content });
  const { open, press, type } = await start();
  // The route takes the id as a string, while the server's row has a number.
  await open('giftComments', { messageId: String(aboutId) }); // as a push message does
  await screen.findByText('Two');
  expect(screen.queryByText('One')).toBeNull();
  await press('View Previous Comments');
  await screen.findByText('One');
  // All four comments are now on show, so no earlier ones are offered. They are all by bob, and
  // the user is Ann, so none has a menu for deleting it.
  expect(button(/View Previous Comments|More actions/)).toBeNull();

  await type('Write a comment...', 'Thank you!');
  // The comment is stored although the app reports it as unsent. Retry must notice that: four
  // comments and one new make the 5 expected below, and a second sending would make 6.
  standIn.failNext(/\bcomment$/, 'replyLost', /essageComments/);
  await press('Send');
  await screen.findByText('The comment “Thank you!” was not sent.');
  expect(screen.getByDisplayValue('Thank you!')).toBeOnTheScreen();
  await press('Retry');
  await screen.findByText('Thank you!');
  expect(screen.getByLabelText('Write a comment...')).toHaveDisplayValue('');
  expect(screen.getByText('One')).toBeOnTheScreen();
  expect(store.where('comments', { about: 'gift' })).toHaveLength(5);

  await press('More actions: Ann Baker');
  // The deletion takes effect and only its reply is lost, so the comment has to leave the screen,
  // and the count drops from 5 to 4.
  standIn.failNext(/deleteComment/, 'replyLost');
  await press('Delete');
  await waitFor(() => expect(screen.queryByText('Thank you!')).toBeNull());
  expect(store.where('comments', { about: 'gift' })).toHaveLength(4);
});

test('an older equal comment that wasn’t on show isn’t taken for one that has to be sent again', async () => {
  const { id: aboutId, teamId } = addGift();
  for (const [name, content] of [
    ['ann', 'Thanks!'],
    ['bob', 'One'],
    ['bob', 'Two'],
    ['bob', 'Three'],
  ] as const)
    store.add('comments', { teamId, about: 'gift', aboutId, userId: userId(name), content });
  const { open, press, type } = await start();
  await open('giftComments', { messageId: String(aboutId) });
  await screen.findByText('Three');
  // Three comments show at first, so Ann's older “Thanks!” is out of sight. With one of the three
  // removed, the newest three include it, and it could pass for the comment about to be sent.
  store.remove('comments', { id: store.find('comments', { content: 'Three' })!.id });
  await type('Write a comment...', 'Thanks!');
  // The new comment never reaches the server at first. If the older one were taken for it, nothing
  // would be sent again and the store would keep one “Thanks!” instead of two.
  standIn.failNext(/\bcomment$/, 'offline');
  await press('Send');
  await waitFor(() => expect(store.where('comments', { content: 'Thanks!' })).toHaveLength(2));
});

test('a message that is gone doesn’t show the one that was opened before', async () => {
  addGift();
  const { press, open } = await openList();
  await press('For you');
  // An id that no gift has. The store still knows the message opened just before, which must not
  // show up here.
  await open('giftMessageDetail', { messageId: '999999' });
  await screen.findByText('The requested resource is not available.');
  expect(screen.queryByText('For you')).toBeNull();
});

test('the list comes in pages of ten, and a refresh keeps its length', async () => {
  for (let i = 0; i < 25; i++) addGift({ products: [] });
  const { actions, getState } = await start();
  // Each step builds on the one before: 10, then 20, then a refresh that keeps 20 instead of
  // falling back to the first page, then the last 5 of the 25.
  for (const [load, length] of [
    [actions.fetchGiftMessages, 10],
    [actions.fetchMoreGiftMessages, 20],
    [actions.refreshGiftMessages, 20],
    [actions.fetchMoreGiftMessages, 25],
  ] as const) {
    await act(() => load());
    expect(getState().giftMessages.data).toHaveLength(length);
  }
});

test('a removed follower’s message leaves its page and the list, also if the team’s record fails to reload', async () => {
  addGift();
  const { press, back } = await openList();
  await press('For you');
  await screen.findByRole('heading', { name: 'Message Detail' });
  await press(/^walt/);
  await press('Remove from Follower');
  // Removing the follower succeeds, but reloading the team's record afterwards fails. The message
  // has to vanish all the same.
  standIn.failNext(/myteams/, 'offline');
  await press('OK');
  await screen.findByText('The requested resource is not available.');
  expect(button('Confirm the Gift Request')).toBeNull();
  await back();
  await screen.findByText('There is no message from followers.');
});

test('an inquiry about a message reaches the support desk', async () => {
  addGift();
  const { press } = await openList();
  await press(/^More actions/);
  await press('Inquiry');
  // The ticket is later looked up by this very text, so the test passes only if the typed question
  // arrived on the server.
  await fireEvent.changeText(await screen.findByPlaceholderText(/If you have any question/), 'When does it come?');
  await press(/^send$/i);
  await screen.findByText('Are you sure you want to inquire about this message?');
  await press('OK');
  await waitFor(() => expect(store.find('tickets', { description: 'When does it come?' })).toBeDefined());
});
