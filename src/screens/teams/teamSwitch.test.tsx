/*
 * Switches teams while something of the old team is still open or under way: a save, a load or a
 * question. openAnn prepares a user with two teams, and switchTo changes the team as the app does
 * on its own, without a press. The tests then check that nothing of the old team shows in the new
 * one, and that requests still go to the team they were made for.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { storage } from '@/api/storage';
import { mountApp } from '../../../test/app';

const { standIn } = globalThis;
const { store } = standIn;

/** Ann is in a second team, which has only her. */
async function openAnn() {
  await standIn.as('ann@example.com', 'POST', 'teams', { name: 'Night Owls', sportId: 2 });
  // Removes the remembered teams from the device's storage, so the app doesn't start from an
  // earlier choice.
  await Promise.all(['currentTeam', 'recentActiveTeams'].map((key) => storage.delete(key)));
  const app = await mountApp();
  const [comets, owls] = ['Alder Park Comets', 'Night Owls'].map((name) => store.find('teams', { name })!.id);
  /** As a notification of another team does it, over whatever is open. */
  const switchTo = (id: number) =>
    act(
      async () => void app.actions.setCurrentTeamIfNeeded(app.getState().myTeams.data.find((team) => team.id === id)!),
    );
  return { ...app, switchTo, comets: comets!, owls: owls! };
}
/**
 * The whole screen as text, to search it for names wherever they might appear.
 */
const seen = () => JSON.stringify(screen.toJSON());

test('a save that is under way at a team switch ends in its own team, and is sent there again', async () => {
  const { press, user, actions, open, switchTo, comets, owls } = await openAnn();
  await act(async () => void actions.fetchTeamMembers());
  await open('teamMembers');
  await press(/Bob Cole/);
  await press('Edit');
  const number = await screen.findByLabelText('Number');
  await user.clear(number);
  await user.type(number, '88');
  // The delay lets the switch happen first, so the refusal arrives when the other team is already
  // open.
  standIn.slowNext(/PUT .*teamMembers/, 80);
  standIn.refuseNext(/PUT .*teamMembers/, 503, { message: 'Back in a minute' });
  await press('SAVE');
  await switchTo(owls);
  await screen.findByText('Back in a minute');
  // The notice may name the member it is about. Any other trace of the old team counts as a leak.
  expect(seen().replace('The member “Bob Cole” was not saved.', '')).not.toMatch(/Bob Cole|Alder Park/);

  const before = standIn.calls.length;
  await press('Retry');
  await waitFor(() => expect(store.where('members', { number: '88' })).toMatchObject([{ teamId: comets }]));
  // Looks only at the requests since "Retry": none may go to the members of the new team.
  expect(standIn.calls.slice(before).join()).not.toMatch(`teams/${owls}/teamMembers`);
  expect(seen()).not.toMatch(/Bob Cole|Alder Park/);
});

test('what loads at a team switch never shows in the next team, and its forms close', async () => {
  const { press, getState, actions, openModal, open, switchTo, comets, owls } = await openAnn();
  standIn.slowNext(/GET .*teamMembersByTypes/, 80);
  await act(async () => void actions.fetchTeamMembers());
  await open('teamMembers');
  await openModal('editTeamProfile');
  await screen.findByLabelText('Name');
  await switchTo(owls);
  await waitFor(() => expect(screen.queryByLabelText('Name')).toBeNull());

  await press(/^Menu/);
  await press(/^Team Members/);
  await screen.findByText('Ann Baker');
  // Waits longer than the 80 ms delay, so the old team's answer has surely come in before the
  // check.
  await act(() => new Promise((done) => setTimeout(done, 100)));
  expect(screen.queryByText('Bob Cole')).toBeNull();
  // The closed form must not leave the old team's data behind.
  expect(getState().team.data.id).toBeUndefined();

  // There and back again: the first answer is not mixed up with the second.
  await switchTo(comets);
  await press(/^Menu/);
  await press(/^Team Members/);
  await screen.findByText('Bob Cole');
});

test('the question whether to delete the team goes when a link switches the team', async () => {
  const { press, actions, open, getState, owls } = await openAnn();
  await open('teamSettings');
  await press('Delete Your Team');
  await screen.findByText('Are you sure you want to delete this team?');
  await act(async () => void actions.setInitialURL(`zorpa://teams/${owls}`));
  await waitFor(() => expect(getState().currentTeam.id).toBe(owls));
  await waitFor(() => expect(screen.queryByRole('button', { name: 'OK' })).toBeNull());
  // The question has gone without being taken for a yes.
  expect(standIn.calls.filter((call) => call.startsWith('DELETE'))).toEqual([]);
});
