/*
 * Plays the dealings between teams through the mounted app: applying, withdrawing, approving,
 * chatting and commenting. The tests seed rows in `standIn.store`, open a screen, press buttons by
 * their text and check what is shown or stored. Many of them lose a reply or change a row while a
 * page is open; such a step has to come right before the press or navigation that it should
 * affect.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { appConstants } from '@/config/appConstants';
import { ApplyStatus } from '@/store/matchOffers/offerModel';
import { mountApp } from '../../../test/app';
import { addOffer, joinOffers } from '../../../test/seedOffers';

/**
 * Read from the global object when this module loads, so whatever sets up `standIn` has to run
 * earlier. Writing to `store` directly plays what other people do in the meantime.
 */
const { standIn } = globalThis;
const { store } = standIn;

async function openApp(as?: string) {
  const app = await mountApp({ as });
  return { ...app, press: app.pressEnabled };
}
/**
 * Retries until the text is gone, because right after a press the old content may still be on
 * screen.
 */
const isGone = (text: string | RegExp) => waitFor(() => expect(screen.queryByText(text)).toBeNull());

/** Our team's offer, to which that of Lee has applied. */
function addOwnOffer() {
  // "Cup" serves only to supply a second team with its user, who then apply for "Friendly", the
  // offer under test. That is why the tests look for a row beginning with "Cup team".
  const { teamId, userId } = addOffer('Cup');
  const ann = store.find('users', { email: 'ann@example.com' })!;
  const offer = addOffer('Friendly', {}, { teamId: store.rows('teams')[0]!.id, userId: ann.id });
  const applyStatus = ApplyStatus.UNAPPROVED;
  const application = store.add('matchOfferApplications', { matchOfferId: offer.id, teamId, userId, applyStatus });
  return { matchOfferId: `${offer.id}`, application };
}

test('a team applies and withdraws, also if the replies are lost', async () => {
  joinOffers();
  const offer = addOffer('Friendly');
  const { open, press } = await openApp();
  await open('matchOfferDetail', { matchOfferId: `${offer.id}` });
  // Set right before the press whose request it should hit. The success message is expected all
  // the same, and again for the withdrawal further down.
  standIn.failNext(/applyMatchOffer/, 'replyLost');
  await press('Apply');
  await press('OK');
  await screen.findByText('Your application has been successfully submitted.');
  await press('Close');
  standIn.failNext(/withdrawMatchOfferApplication/, 'replyLost');
  await press('Already Applied');
  await press('Cancel Your Application');
  await screen.findByRole('button', { name: 'Apply' });
  // Compares the whole list, so a second row from a repeated application would fail the test just
  // as a wrong status would.
  expect(store.rows('matchOfferApplications').map(({ applyStatus }) => applyStatus)).toEqual([
    ApplyStatus.CANCELED_BY_APPLICANT,
  ]);
});

test('a team that applies for a game that has just been moved reads its new time', async () => {
  joinOffers();
  const offer = addOffer('Friendly');
  const { open, press } = await openApp();
  await open('matchOfferDetail', { matchOfferId: `${offer.id}` });
  await screen.findByRole('button', { name: 'Apply' });
  // Moved only after the page has shown its button, so that the page still holds the old time when
  // Apply is pressed. Moved earlier, the page would open with the new time and have no change to
  // report.
  store.update('matchOffers', offer, { eventStartsAt: '2027-06-05T10:00:00Z', eventEndsAt: '2027-06-05T12:00:00Z' });
  await press('Apply');
  await press('OK');
  await screen.findByText('The time of “Friendly” has changed.');
});

// Each row holds the word for the test's name, the change to the offer, the expected message and
// the buttons that remain. A full offer keeps Apply, a closed one has "No Longer Available" in its
// place, and a deleted one has neither.
test.each([
  ['closed', { isOpen: false }, 'This match offer is closed.', ['No Longer Available']],
  ['full', { maxTeams: 0 }, 'This match offer has found all its opponents.', ['Apply']],
  ['deleted', { deletedAt: '2026-01-01T00:00:00Z' }, 'This match offer no longer exists.', []],
])('a team learns that the offer is %s by now', async (_, changes, message, buttons) => {
  joinOffers();
  const offer = addOffer('Friendly');
  const { open, press } = await openApp();
  await open('matchOfferDetail', { matchOfferId: `${offer.id}` });
  await screen.findByRole('button', { name: 'Apply' });
  store.update('matchOffers', offer, changes);
  await press('Apply');
  await press('OK');
  // The message may stand in more than one place; findByText would fail on a second match.
  await screen.findAllByText(message);
  expect(screen.queryByText('Retry')).toBeNull();
  // A function, so that each round of waitFor queries afresh. The anchored pattern leaves out
  // longer texts that merely contain one of the labels.
  const shown = () => screen.queryAllByText(/^(Apply|No Longer Available)$/).map(({ props }) => props.children);
  await waitFor(() => expect(shown()).toEqual(buttons));
});

test('an old offer says that it could not be reloaded', async () => {
  joinOffers();
  const matchOfferId = `${addOffer('Friendly').id}`;
  const { open, press, back } = await openApp();
  await open('matchOfferDetail', { matchOfferId });
  await open('matchOfferComments', { matchOfferId });
  // The \b keeps the pattern from matching longer names such as getMatchOfferComments, so it is
  // the offer's own request that fails when the detail page comes back into view.
  standIn.failNext(/getMatchOffer\b/, 'offline');
  await back();
  await screen.findByText('Network request failed');
  await press('Retry');
  await isGone('Network request failed');
  await screen.findByRole('button', { name: 'Apply' });
});

test('the host approves, although the reply is lost, chats, and takes the approval back', async () => {
  const { matchOfferId } = addOwnOffer();
  const { open, press, goHome } = await openApp();
  await open('matchOfferDetail', { matchOfferId });
  await press(/^Unconfirmed/);
  await press(/^Cup team/);
  standIn.failNext(/approveMatchOfferApplication/, 'replyLost');
  await press('Approve Match');
  await press('OK');
  await screen.findByText('Opponent Matched!');
  await press('Chat with Opponent');
  await screen.findByLabelText('Type a message...');

  await goHome();
  // Tabs count from 0, so 1 is the approved list. Once the approval is cancelled the form closes,
  // and this tab is left with its empty text.
  await open('application', { matchOfferId, tab: 1 });
  await press(/^Cup team/);
  await press('Cancel');
  await press('OK');
  await screen.findByText('There is no approved application');
});

// In both cases the application changes after the page has offered its buttons. Approving a
// withdrawn one ends in a message, while one that a colleague has already approved counts as a
// success and opens the matching modal.
test.each([
  ['the team has withdrawn', ApplyStatus.CANCELED_BY_APPLICANT, 'This application has changed in the meantime.'],
  ['another administrator has approved it', ApplyStatus.APPROVED, 'Opponent Matched!'],
])('the host approves an application after %s', async (_, applyStatus, message) => {
  const { matchOfferId, application } = addOwnOffer();
  const { open, press } = await openApp();
  await open('matchOfferApplicationDetail', { matchOfferId, applicationId: `${application.id}` });
  await screen.findByText('Approve Match');
  store.update('matchOfferApplications', application, { applyStatus });
  await press('Approve Match');
  await press('OK');
  await screen.findByText(message);
  await isGone('Approve Match');
  expect(screen.queryByText('Retry')).toBeNull();
});

test('an approval whose chat room doesn’t come ends with a message', async () => {
  const { matchOfferId, application } = addOwnOffer();
  const { open, press } = await openApp();
  // Cuts the wait to 50 ms. MatchingModal reads the constant when its chat button mounts, so
  // replacing it before the approval is early enough.
  jest.replaceProperty(appConstants, 'CHAT_ROOM_TIMEOUT', 50 as never);
  // With `put` doing nothing, the approval goes through but its room never arrives, which leads to
  // the notice.
  jest.spyOn(standIn.chat, 'put').mockReturnValue(undefined);
  await open('matchOfferApplicationDetail', { matchOfferId, applicationId: `${application.id}` });
  await press('Approve Match');
  await press('OK');
  await screen.findByText(/its chat room isn't ready yet/);
  await press('Close');
  // Close runs onLeave and with it host.close, so the detail page has to go too, not just the
  // modal.
  await isGone('Application Details');
});

test('a member sees an application, but doesn’t decide on it', async () => {
  const { matchOfferId, application } = addOwnOffer();
  const { open } = await openApp('bob@example.com');
  await open('matchOfferApplicationDetail', { matchOfferId, applicationId: `${application.id}` });
  // Waiting for the applicant's name gives the next check its meaning: before the page has loaded,
  // the button would be absent for everybody.
  await screen.findByText('Lee Moore');
  expect(screen.queryByText('Approve Match')).toBeNull();
});

test('a look at a team’s profile keeps the question that is being written', async () => {
  const offer = addOffer('Friendly');
  const { teamId, userId } = offer;
  store.add('matchOfferComments', {
    matchOfferId: offer.id,
    teamId,
    userId,
    isHost: true,
    content: 'We have a pitch.',
  });
  const { open, press, back } = await openApp();
  // The profile is opened before the comments, so the later press on the team asks for a screen
  // that already lies further down. The draft would be lost if that press went back to it and
  // dropped the comments page.
  await open('matchmakingTeamProfile', { teamId });
  await open('matchOfferComments', { matchOfferId: `${offer.id}` });
  await fireEvent.changeText(screen.getByLabelText('Write a comment...'), 'Grass or turf?');
  await press(/^Friendly team/);
  await back();
  expect(screen.getByLabelText('Write a comment...')).toHaveDisplayValue('Grass or turf?');
});

test('the comments of a deleted offer say that it is gone, and take none', async () => {
  const { id } = addOffer('Friendly', {}, { deletedAt: '2026-01-01T00:00:00Z' });
  const { open } = await openApp();
  await open('matchOfferComments', { matchOfferId: `${id}` });
  await screen.findByText('This match offer no longer exists.');
  expect(screen.queryByLabelText('Write a comment...')).toBeNull();
});

test('a question that wasn’t sent comes back into the input; once sent, others’ new comments show too', async () => {
  const { id, teamId, userId } = addOffer('Friendly');
  const { open, press } = await openApp();
  await open('matchOfferComments', { matchOfferId: `${id}` });
  await screen.findByText('There is no comment');
  // This one element is checked to the end, so the input also has to stay mounted through the
  // failure and the retry.
  const input = screen.getByLabelText('Write a comment...');
  await fireEvent.changeText(input, 'Grass or turf?');
  standIn.failNext(/createMatchOfferComment/, 'offline', /getMatchOfferComments/);
  await press('Send');
  await screen.findByText('Retry');
  expect(input).toHaveDisplayValue('Grass or turf?');
  // Added between the failure and the retry. It has to appear next to our own comment, so showing
  // just the comment that was sent wouldn't be enough.
  store.add('matchOfferComments', { matchOfferId: id, teamId, userId, isHost: true, content: 'We have turf.' });
  await press('Retry');
  await waitFor(() => expect(input).toHaveDisplayValue(''));
  await screen.findByText('Grass or turf?');
  await screen.findByText('We have turf.');
});
