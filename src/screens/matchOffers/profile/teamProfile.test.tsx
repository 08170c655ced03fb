/*
 * Opens team profiles in the mounted app and makes chosen requests fail, to check what stays
 * visible and what a retry brings back. The tests differ in whose team is shown and in which
 * request fails; offers and applications are put into the store before the app starts.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { mountApp } from '../../../../test/app';
import { addOffer, joinOffers } from '../../../../test/seedOffers';

const { standIn } = globalThis;
const { store } = standIn;

/** The request `fails` once, when the profile sends it. */
async function openProfile(teamId: number, fails: RegExp) {
  // The failure is set up after the app has mounted and before the profile opens, so that it is
  // there when the profile sends its request.
  const app = await mountApp();
  standIn.failNext(fails, 'offline');
  await app.open('matchmakingTeamProfile', { teamId });
  return app;
}

test('the own team can be edited, and shows its offers and where it has applied', async () => {
  const team = joinOffers();
  const applied = addOffer('Friendly');
  store.add('matchOfferApplications', { matchOfferId: applied.id, teamId: team.id, userId: 1, applyStatus: 1 });
  // With no team loaded yet, the failure fills the screen, and the tabs can be pressed only after
  // the retry.
  const { press } = await openProfile(team.id, /getTeamProfile/);
  await press('Retry');
  await press('Applied (1)', 'tab');
  await screen.findByText('Friendly');
  await press('Offer (0)', 'tab');
  // This button belongs to the empty page, so it is there because the team has no offers of its
  // own.
  await press('Create Match Offer');
  await screen.findByLabelText('Title');
  await press('Close');
  await press('Edit Team Profile');
  await screen.findByLabelText('Name');
});

test('an offer that is deleted on its page leaves the profile below', async () => {
  const { id: teamId } = joinOffers();
  const userId = store.find('users', { email: 'ann@example.com' })!.id;
  addOffer('Friendly', {}, { teamId, userId });
  // The pattern is meant to match no request, so this profile loads without a retry.
  const { press } = await openProfile(teamId, /nothing/);
  await press('Offer (1)', 'tab');
  await press(/Friendly/);
  await press('More actions');
  await press('Delete');
  await press('OK');
  // The count in the tab falls from 1 to 0 without the profile being opened again.
  await screen.findByRole('tab', { name: 'Offer (0)' });
});

test('of another team only what it says and offers can be seen; a failed load of its offers is no empty list', async () => {
  joinOffers();
  const { teamId } = addOffer('Friendly', { name: 'Harbor Hawks', description: 'We play on Sundays.' });
  const { press } = await openProfile(teamId, /getMatchOffers/);
  await screen.findByText('We play on Sundays.');
  // The dash stays because the offers never loaded; a 0 would claim that the team has none.
  await press('Offers (–)', 'tab');
  await press('Retry');
  await screen.findByText('Friendly');
  await waitFor(() => expect(screen.getAllByRole('tab', { name: /About|Offer/ })).toHaveLength(2));
  expect(screen.queryByRole('tab', { name: /Applied/ })).toBeNull();
  expect(screen.queryByRole('button', { name: 'Edit Team Profile' })).toBeNull();
  // It isn't enough that the tab is missing: the applications must not even have been requested.
  expect(standIn.calls.filter((call) => /getAppliedMatchOffers/.test(call))).toEqual([]);
});

test('a profile that can’t be loaded again says so, and stays', async () => {
  const { id: teamId } = joinOffers();
  const { open, back, press } = await openProfile(teamId, /getTeamProfile/);
  await press('Retry');
  await screen.findByText('Number of Members');
  await back();
  // Set only after the first profile has loaded and been left, so it hits the second visit. The
  // member row must then show before the retry, from the team loaded earlier.
  standIn.failNext(/getTeamProfile/, 'offline');
  await open('matchmakingTeamProfile', { teamId });
  await screen.findByText('Number of Members');
  await press('Retry');
  // The notice goes away once the retry has succeeded, which takes a moment, hence the wait.
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull());
});
