// What the match offers' writes do on a bad network. Their screens are tested in screens/matchOffers.

import { addOffer, joinOffers } from '../../../test/seedOffers';
import { settled, signedIn } from '../../../test/signedIn';
import type { AppStore } from '..';
import { reload } from '../kit/reload';
import { ApplyStatus } from './offerModel';

const { standIn } = globalThis;
const { store } = standIn;

/** Sends `write`, whose reply is lost, and then its retry. */
async function sendTwice(call: RegExp, write: () => Promise<unknown>) {
  // The fault is armed before the first call, so that one loses its reply although the server has
  // acted on it. The second call then meets a server that already holds the result.
  standIn.failNext(call, 'replyLost');
  await write();
  return write();
}

// An empty list lets the look-up after the lost reply work, so the first call already reports
// success. With `getMatchOffers` failing as well, the first call can't tell whether the offer was
// stored and has to report a failure, and a second call follows.
test.each([
  ['whose reply was lost counts as stored', []],
  ['that couldn’t be found after a lost reply is not made twice', [/getMatchOffers\b/]],
])('an offer %s, and gets its photo', async (_, lookUps) => {
  joinOffers();
  const app = await signedIn();
  const { actions } = app;
  actions.change('matchOffer.formData', { title: 'Friendly', maxTeams: 2 });
  actions.readFile({ path: 'data:image/png,pitch', filename: 'pitch.png', mime: 'image/png' });
  standIn.failNext(/createMatchOffer/, 'replyLost', ...lookUps);
  expect(await actions.createMatchOffer()).toMatchObject({ ok: !lookUps.length });
  if (lookUps.length) await actions.createMatchOffer();
  // A save starts its uploads without waiting for them, so the file rows can be checked only once
  // the app has settled.
  await settled(app);
  const [offer, ...others] = store.rows('matchOffers');
  expect(offer).toMatchObject({ title: 'Friendly', maxTeams: 2 });
  expect(others).toEqual([]);
  // A retry that finds the stored offer turns into an update, which deletes the file entries of
  // the earlier attempt. One row is left, and it is the uploaded one.
  expect(store.rows('matchOfferFiles').map(({ name, sent }) => [name, sent])).toEqual([['pitch.png', true]]);
});

// The stored offer bears the first title, while the form has the second by the time of the retry.
// `findSentOffer` therefore compares rows with the values of each attempt, not just with the
// latest form.
test('an offer that is corrected after a lost reply is stored once, as corrected', async () => {
  joinOffers();
  const { actions } = await signedIn();
  actions.change('matchOffer.formData', { maxTeams: 2 });
  for (const title of ['Freindly', 'Friendly']) {
    actions.change('matchOffer.formData.title', title);
    // Only the first pass fails. Its look-up fails too, so the app goes into the second pass
    // without knowing that the offer exists.
    if (title === 'Freindly') standIn.failNext(/createMatchOffer/, 'replyLost', /getMatchOffers\b/);
    await actions.createMatchOffer();
  }
  expect(store.rows('matchOffers').map(({ title }) => title)).toEqual(['Friendly']);
});

// Both offers agree in every value that `comparableValues` looks at, and have the same author.
// Values alone would take the first for the lost second one, and the retry would then update it
// instead of creating another.
test('an offer that is made once more is a second one, though it needed a retry before the first was listed', async () => {
  joinOffers();
  const { actions } = await signedIn();
  // The first pass succeeds and clears the form, which is why each pass fills it in again. The
  // second fails, and the call after the loop is its retry.
  for (const fault of [undefined, 'offline'] as const) {
    actions.change('matchOffer.formData', { title: 'Friendly', maxTeams: 2 });
    if (fault) standIn.failNext(/createMatchOffer/, fault);
    await actions.createMatchOffer();
  }
  await actions.createMatchOffer();
  expect(store.rows('matchOffers')).toHaveLength(2);
});

test('the retry of a new offer leaves an older one of the same title alone', async () => {
  const { id: teamId } = joinOffers();
  const userId = store.find('users', { email: 'ann@example.com' })!.id;
  // It shares its title, author and open state with the new offer, but allows 1 team where the
  // form says 2.
  const former = store.add('matchOffers', { teamId, userId, title: 'Friendly', maxTeams: 1, isOpen: true });
  store.add('matchOfferFiles', { matchOfferId: former.id, name: 'old.png', url: '/old.png', sent: true });
  standIn.failNext(/getMatchOffers\b/, 'offline'); // so the app doesn't know the former offer
  const { actions, getState } = await signedIn();
  // The test depends on this. With no list loaded there is no known row to stop at, so
  // `findSentOffer` considers each row of the reply at the retry, the former offer included.
  expect(getState().currentTeamMatchOffers.loaded).toBe(false);
  actions.change('matchOffer.formData', { title: 'Friendly', maxTeams: 2 });
  standIn.failNext(/createMatchOffer/, 'offline');
  await actions.createMatchOffer();
  await actions.createMatchOffer();
  expect(store.rows('matchOffers').map(({ maxTeams }) => maxTeams)).toEqual([1, 2]);
  // Had the retry taken the former offer for its own, it would have sent the ids of that offer's
  // files for deletion, and this row would be gone.
  expect(store.rows('matchOfferFiles')).toHaveLength(1);
});

test('an edit whose reply was lost adds its photo once, and spares another’s of the same name that is under way', async () => {
  const { id: teamId } = joinOffers();
  const userId = store.find('users', { email: 'ann@example.com' })!.id;
  const offer = store.add('matchOffers', { teamId, userId, title: 'Friendly', maxTeams: 1, isOpen: true });
  const app = await signedIn();
  const { actions } = app;
  await actions.fetchMatchOffer(`${offer.id}`);
  actions.setMatchOfferFormData(`${offer.id}`);
  actions.change('matchOffer.formData.title', 'Friendly at night');
  actions.readFile({ path: 'data:image/png,pitch', filename: 'pitch.png', mime: 'image/png' });
  // The row is added after the offer was fetched, so the app's copy lacks it. It has the name of
  // the photo that was just picked and isn't uploaded yet, so it looks much like an entry that a
  // lost first attempt would leave behind.
  store.add('matchOfferFiles', { matchOfferId: offer.id, name: 'pitch.png', url: '/pitch.png', sent: false });
  await sendTwice(/updateMatchOffer/, () => actions.updateMatchOffer(`${offer.id}`));
  await settled(app);
  expect(store.get('matchOffers', offer.id)).toMatchObject({ title: 'Friendly at night' });
  // The first row is the other person's upload, still waiting. The second is this edit's photo. A
  // third would mean that the lost attempt's entry had stayed, and a single one that the other's
  // had been deleted.
  expect(store.rows('matchOfferFiles').map(({ name, sent }) => [name, sent])).toEqual([
    ['pitch.png', false],
    ['pitch.png', true],
  ]);
});

test('closing an offer changes nothing else of it, and leaves an open form’s photos alone', async () => {
  const { id: teamId } = joinOffers();
  const userId = store.find('users', { email: 'ann@example.com' })!.id;
  const offer = store.add('matchOffers', { teamId, userId, title: 'Friendly', maxTeams: 1, isOpen: true });
  const { actions, getState } = await signedIn();
  // Taken before the title changes on the server, so the form that is filled from it holds the old
  // title. Sending that form as it stands would undo the other person's change.
  const [listed] = getState().currentTeamMatchOffers.data;
  store.update('matchOffers', offer, { title: 'Friendly at night' }); // by somebody else
  actions.readFile({ path: 'data:image/png,pitch', filename: 'pitch.png', mime: 'image/png' });
  actions.selectMatchOffer(listed!);
  // The form has to hold this offer, because `updateMatchOfferStatus` needs `formData.id` to equal
  // the id it is given.
  actions.setMatchOfferFormData(listed!.id);
  actions.change('matchOffer.formData.isOpen', false);
  await actions.updateMatchOfferStatus(listed!);
  expect(store.get('matchOffers', offer.id)).toMatchObject({ title: 'Friendly at night', isOpen: false });
  expect(store.rows('matchOfferFiles')).toEqual([]);
  // The picked photo still waits for its own form: the status is sent without photos, so the offer
  // got no file row either.
  expect(getState().files.data).toHaveLength(1);
});

test('an offer that is being closed is left alone once its author has signed out', async () => {
  const { id: teamId } = joinOffers();
  const userId = store.find('users', { email: 'ann@example.com' })!.id;
  store.add('matchOffers', { teamId, userId, title: 'Friendly', maxTeams: 1, isOpen: true });
  const { actions, getState } = await signedIn();
  // An edit reads the stored offer before it sends anything. Holding that read leaves time to end
  // the session between the two steps.
  const release = standIn.holdNext(/getMatchOffer\b/);
  const [listed] = getState().currentTeamMatchOffers.data;
  actions.selectMatchOffer(listed!);
  actions.setMatchOfferFormData(listed!.id);
  const closing = actions.updateMatchOfferStatus(listed!);
  actions.endSession();
  // Somebody else is signed in when the read is released, so an update sent now would go out under
  // the wrong user.
  standIn.signIn('bob@example.com');
  release();
  await closing;
  expect(standIn.calls.filter((call) => /updateMatchOffer/.test(call))).toEqual([]);
});

test('an edit leaves what another administrator has changed since, except the game’s dates, which belong together', async () => {
  const { id: teamId } = joinOffers();
  const userId = store.find('users', { email: 'ann@example.com' })!.id;
  // The month counts from 0, so 4 is May. The hour is in the zone of the machine that runs the
  // test, and the ISO text is in UTC.
  const at = (hour: number) => new Date(2026, 4, 3, hour).toISOString();
  const dates = { allDay: false, eventStartsAt: at(10), eventEndsAt: at(12) };
  const offer = store.add('matchOffers', { teamId, userId, title: 'Friendly', maxTeams: 1, isOpen: true, ...dates });
  const { actions } = await signedIn();
  const id = `${offer.id}`;
  await actions.fetchMatchOffer(id);
  actions.setMatchOfferFormData(id);
  // Somebody else closes the offer and moves its end from 12 to 20 while the form still says open
  // and 12.
  store.update('matchOffers', offer, { isOpen: false, eventEndsAt: at(20) });
  actions.change('matchOffer.formData.eventStartsAt', at(11));
  await actions.updateMatchOffer(id);
  // The form left `isOpen` alone, so the other's false stays. It moved the start from 10 to 11,
  // and so its end of 12 goes along. Merging date by date would give 11 to 20, a game that neither
  // of them entered.
  expect(store.get('matchOffers', offer.id)).toMatchObject({
    title: 'Friendly',
    isOpen: false,
    eventStartsAt: at(11),
    eventEndsAt: at(12),
  });
});

test('an offer that another administrator has deleted is gone for this one too', async () => {
  const { id: teamId } = joinOffers();
  const userId = store.find('users', { email: 'ann@example.com' })!.id;
  const offer = store.add('matchOffers', { teamId, userId, title: 'Friendly', maxTeams: 1, isOpen: true });
  const app = await signedIn();
  const [listed] = app.getState().currentTeamMatchOffers.data;
  // The app's list was loaded before this, so it still shows the offer. The refusal of the
  // deletion counts as success because a further read finds the offer gone.
  store.update('matchOffers', offer, { deletedAt: '2026-01-01T00:00:00Z' });
  expect(await app.actions.deleteMatchOffer(listed!)).toMatchObject({ ok: true });
  await settled(app);
  expect(app.getState().currentTeamMatchOffers.data).toEqual([]);
});

test('a team for which another administrator has just applied, or withdrawn, has done so for this one too', async () => {
  const { id: teamId } = joinOffers();
  const offer = addOffer('Friendly');
  const { actions } = await signedIn();
  // Stored after sign-in, behind the app's back. Applying must then give the id of this
  // application instead of an error.
  const application = store.add('matchOfferApplications', {
    matchOfferId: offer.id,
    teamId,
    applyStatus: ApplyStatus.UNAPPROVED,
  });
  const [id, offerId] = [`${application.id}`, `${offer.id}`];
  expect(await actions.applyMatchOffer(offerId)).toMatchObject({ ok: true, data: { id } });
  // Sets the status on the server first, so each withdrawal meets a state that the app hasn't
  // seen.
  const withdrawAfter = (applyStatus: number) => {
    store.update('matchOfferApplications', application, { applyStatus });
    return actions.withdrawMatchOfferApplication(id, offerId);
  };
  expect(await withdrawAfter(ApplyStatus.CANCELED_BY_APPLICANT)).toMatchObject({ ok: true });
  // A cancelled application is already what the withdrawal wants, but an approved one is not, so
  // here the refusal has to reach the caller.
  expect(await withdrawAfter(ApplyStatus.APPROVED)).toMatchObject({ ok: false });
});

test('an application, its withdrawal and the answer to it count once when their replies are lost', async () => {
  const team = joinOffers();
  const offer = addOffer('Friendly');
  const { actions, getState } = await signedIn();
  const id = `${offer.id}`;
  const statuses = () => store.rows('matchOfferApplications').map(({ applyStatus }) => applyStatus);
  await actions.fetchMatchOffer(id);
  await sendTwice(/applyMatchOffer/, async () => {
    await actions.refreshMatchOffer(id); // the retry comes after the page has seen the application
    return actions.applyMatchOffer(id);
  });
  expect(statuses()).toEqual([ApplyStatus.UNAPPROVED]);
  // The refresh has already counted the application when the retry succeeds. Counting it again
  // would give 2.
  expect(getState().matchOffer.data).toMatchObject({ appliedTeamsCount: 1 });
  const applicationId = `${store.rows('matchOfferApplications')[0]!.id}`;
  await sendTwice(/withdraw/, () => actions.withdrawMatchOfferApplication(applicationId, id));
  expect(statuses()).toEqual([ApplyStatus.CANCELED_BY_APPLICANT]);

  const own = store.add('matchOffers', { teamId: team.id, title: 'Cup', maxTeams: 1, isOpen: true });
  const { teamId, userId } = offer;
  // The roles change here: the team that made the other offer applies for this team's own one, so
  // that there is an application to approve.
  store.add('matchOfferApplications', { matchOfferId: own.id, teamId, userId, applyStatus: ApplyStatus.UNAPPROVED });
  await actions.fetchMatchOfferApplications(`${own.id}`);
  const approved = await sendTwice(/approve/, async () => {
    // Read at each call, so the retry works with whatever the list holds after the first attempt.
    const [application] = getState().matchOfferApplications.data;
    return actions.approveMatchOfferApplication(application!);
  });
  expect(approved).toMatchObject({ ok: true, data: { chatRoomId: expect.any(String) } });
  expect(statuses()).toEqual([ApplyStatus.CANCELED_BY_APPLICANT, ApplyStatus.APPROVED]);
});

const scrollOn = ({ actions }: AppStore) => actions.fetchMoreMatchOffers();
const loadAgain = ({ dispatch, actions }: AppStore) => dispatch(reload(() => actions.fetchMatchOffers()));
test.each([
  ['during a refresh', 30, [({ actions }: AppStore) => actions.refreshMatchOffers(), scrollOn]],
  ['during a reload', 36, [loadAgain, scrollOn]],
  ['just before a reload', 36, [scrollOn, loadAgain]],
])('scrolling on %s of the search leaves no offer out', async (_, count, requests) => {
  joinOffers();
  for (let i = 0; i < 35; i++) addOffer(`Offer ${i}`);
  const app = await signedIn();
  const { actions, getState } = app;
  await actions.fetchMatchOffers();
  await actions.fetchMoreMatchOffers();
  // The newest offer comes first, so this one moves the 35 others down by one place while two
  // pages of them are loaded.
  addOffer('Offer 35');
  // The first search is answered soon and a second one much later, so their replies arrive apart
  // and the requests overlap.
  for (const delay of [1, 50]) standIn.slowNext(/searchMatchOffers/, delay);
  await Promise.all(requests.map((send) => send(app)));
  await actions.fetchMoreMatchOffers();
  const titles = getState().matchOffers.data.map(({ title }) => title);
  // Row 0 is Offer 35, the one added last. A count of 30 ends at Offer 6 and a count of 36 at
  // Offer 0. A gap or a repeated row would shift the titles after it.
  expect(titles).toEqual(Array.from({ length: count }, (_, i) => `Offer ${35 - i}`));
});
