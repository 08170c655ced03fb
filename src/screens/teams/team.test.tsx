/*
 * Runs the team screens in the mounted app against a simulated server. `store` holds the server's
 * records, while getState reads what the app itself believes, and several tests compare the two.
 * Failures and delays are queued with standIn for the next request that matches, so they have to
 * be set up before the press that sends it. Results arrive later, which is why they are awaited
 * with findBy queries or waitFor.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import type { TeamRecord } from '@/api/records';
import { appConstants } from '@/config/appConstants';
import { pickPictures } from '@/platform/pictures';
import { mountApp } from '../../../test/app';
import { untilQuiet } from '../../../test/faults/faultTable';
import { openLink } from '../../../test/pushAndLinkMocks';

// Jest moves this above the imports, so the app gets the mock as well. It picks nothing until a
// test gives it a result.
jest.mock('@/platform/pictures', () => ({ pickPictures: jest.fn() }));

const { standIn } = globalThis;
const { store } = standIn;

test('a further team on one page: a wrong referral code keeps the form, a right one leads to the new team', async () => {
  const app = await mountApp();
  const { press, type } = app.user;
  await app.open('addTeam');
  // Nothing has been entered yet, so there is nothing to save.
  expect(screen.queryByRole('button', { name: 'SAVE' })).toBeNull();
  await type(await screen.findByLabelText('Name'), 'Owls');
  await press(screen.getByText('Sport'));
  await press(await screen.findByText('Futsal'));
  await screen.findByText('Futsal');
  // Turns the switch off: the public section goes, and the new team is stored as private.
  await press(screen.getByRole('switch', { name: 'Public Team Information' }));
  expect(screen.queryByText('Website')).toBeNull();
  await type(screen.getByLabelText('Enter Referral Code'), 'NONSENSE');
  await press(screen.getByRole('button', { name: 'SAVE' }));
  await screen.findAllByText('Invalid referral code');
  // The refused form keeps its entries, so the second attempt only has to change the code.
  expect(screen.getByLabelText('Name').props.value).toBe('Owls');

  // `type` appends to what is there, so the wrong code has to go first.
  await app.user.clear(screen.getByLabelText('Enter Referral Code'));
  await type(screen.getByLabelText('Enter Referral Code'), 'COMETS14');
  await press(screen.getByRole('button', { name: 'SAVE' }));
  await waitFor(() => expect(app.getState().currentTeam.name).toBe('Owls'));
  // Compares the whole stack, so the form must be closed and not just covered.
  expect(app.getState().route.names).toEqual(['feed']);
  // An array must match in length too: exactly one team "Owls" exists, and the refused attempt has
  // left none behind.
  expect(store.where('teams', { name: 'Owls' })).toMatchObject([
    { sportId: 2, teamType: 'private', inviterCode: 'COMETS14' },
  ]);
});

test('the settings menu shows what the user may do, and deletes the team only when the server has', async () => {
  const app = await mountApp();
  await app.open('teamSettings');
  const team = app.getState().currentTeam as TeamRecord;
  const everybodys = ['Team Profile', 'Team ID', 'Members', 'Followers', 'Reminder Settings', 'Information'];
  const admins = ['Member Applications', 'Follower Candidates', 'Delete Your Team'];
  const own = ['Public Setting', 'Manage Chat Room'];
  // Fields laid over the loaded team, with the rows expected then. A member loses the
  // administrators' rows. The demo team keeps them but loses `own`, and sport 2 has no innings and
  // so no "Stats".
  const cases: [Partial<TeamRecord>, string[]][] = [
    [{}, [...everybodys, ...admins, ...own, 'Stats']],
    [{ role: 'member' }, [...everybodys, 'Stats']],
    [{ teamType: 'demo', sportId: 2 }, [...everybodys, ...admins]],
  ];
  for (const [differs, labels] of cases) {
    await act(async () => app.actions.setCurrentTeam({ ...team, ...differs }));
    const all = [...everybodys, ...admins, ...own, 'Stats'];
    // The tab bar has a "Stats" too, so that row is found by its role.
    const isShown = (label: string) =>
      (label === 'Stats' ? screen.queryAllByRole('button', { name: label }) : screen.queryAllByText(label)).length;
    // Both sides filter the same list, so their order agrees, and a row that shows without being
    // expected fails as well.
    expect(all.filter(isShown)).toEqual(all.filter((label) => labels.includes(label)));
  }
  // The last case has left a demo team in the state, and the deletion below is about the loaded
  // one.
  await act(async () => app.actions.setCurrentTeam(team));

  const remove = async () => {
    await app.user.press(await screen.findByText('Delete Your Team'));
    await app.user.press(screen.getByRole('button', { name: 'OK' }));
    // The dialog has to be gone before the next round looks for its button again.
    await waitFor(() => expect(screen.queryByRole('button', { name: 'OK' })).toBeNull());
  };
  // Two refusals for one deletion, because the app sends the request once more before it shows the
  // error. The second press then gets through.
  for (const _ of ['sent', 'sent once more']) standIn.refuseNext(/DELETE .*teams/, 503, { message: 'Not today' });
  await remove();
  await screen.findByText('Not today');
  await remove();
  await screen.findByText('Create or Search Teams');
  // Checked on the server, as the title demands: leaving the team's screens alone would not prove
  // the deletion.
  expect(store.get('teams', team.id)).toBeUndefined();
});

test('whoever has deleted a team goes on in another one, and follows links, also if their teams don’t load at first', async () => {
  // Shortens the wait before a reload to 20 ms. The cast only satisfies the constant's literal
  // type.
  const delay = jest.replaceProperty(appConstants, 'RELOAD_DELAY', 20 as 2000);
  // Created on the server before the app starts, so it is there to go on in once the first team is
  // deleted.
  await standIn.as('ann@example.com', 'POST', 'teams', { name: 'Night Owls', sportId: 2 });
  const { id } = store.find('teams', { name: 'Night Owls' })!;
  store.update('members', store.find('members', { teamId: id })!, { pushNotification: true }); // a new team would save that
  const { open, press, getState } = await mountApp();
  await open('teamSettings');
  await press('Delete Your Team');
  // Requests that are still under way could otherwise use up the failures queued next, which are
  // meant for the loads after the deletion.
  await untilQuiet();
  for (let i = 0; i < 2; i++) standIn.failNext(/GET .*myteams/, 'offline');
  await press('OK');
  await waitFor(() => expect(getState().currentTeam.name).toBe('Night Owls'));
  // The tabs are back, so the app isn't stuck on the failed load.
  expect(await screen.findAllByRole('tab')).toHaveLength(5);
  await act(async () => openLink(`zorpa://teams/${id}/teams/${id}`));
  await waitFor(() => expect(getState().route.names.at(-1)).toBe('teamProfile.title'));
  delay.restore();
});

test('the profile is saved once something has changed; a new logo takes the place of the one picked before', async () => {
  const app = await mountApp();
  const { press } = app.user;
  const team = app.getState().currentTeam as TeamRecord;
  await app.openModal('editTeamProfile');
  await screen.findByLabelText('Name');
  // A function, so that each use looks at the screen as it is then.
  const save = () => screen.queryByRole('button', { name: 'SAVE' });
  expect(save()).toBeNull();
  for (const filename of ['first.png', 'second.png']) {
    const picture = { path: 'data:image/png;base64,AAAA', mime: 'image/png', width: 640, height: 640 };
    // Answers one pick only, so each round of the loop gets its own picture.
    jest.mocked(pickPictures).mockResolvedValueOnce([{ ...picture, filename, modificationDate: '' }]);
    await press(screen.getByRole('button', { name: 'Team Logo' }));
    await press(await screen.findByText('Choose Photo'));
    // Both pictures are renamed to logo.png. One entry after the second round means that it has
    // replaced the first.
    await waitFor(() => expect(app.getState().files.data).toMatchObject([{ fileName: 'logo.png' }]));
  }
  expect(save()).toBeOnTheScreen();
  await app.user.clear(screen.getByLabelText('Name'));
  // An empty name can't be saved, although the new logo is a change too.
  expect(save()).toBeNull();
  await app.user.type(screen.getByLabelText('Name'), ' '); // would be saved without it
  expect(save()).toBeNull();
  // Appended to the space typed before, so the field holds " Park Comets". The store has "Park
  // Comets" at the end, without the space.
  await app.user.type(screen.getByLabelText('Name'), 'Park Comets');

  // An error tied to a field: the screen shows the general failure, and the alert gives the
  // server's message.
  standIn.refuseNext(/PUT .*teams/, 422, [{ fieldNames: ['name'], message: 'This name is taken' }]);
  await press(save()!);
  await screen.findByText(/^Failed to update the team profile/);
  expect(screen.getByRole('alert')).toHaveTextContent('This name is taken');
  // Holds the request back until `release` is called, which gives the test time to look at the
  // form during the save.
  const release = standIn.holdNext(/PUT .*teams/);
  await press(save()!);
  expect(screen.queryByLabelText('Name')).toBeNull(); // what was typed now would be lost
  release();
  await waitFor(() => expect(save()).toBeNull());
  await waitFor(() => expect(app.getState().route.names).toEqual(['feed']));
  expect(store.get('teams', team.id)).toMatchObject({ name: 'Park Comets' });
  // The stored logo is a plain value, while the app's record wraps it in an object with String.
  expect(store.get('teams', team.id)!.logo).not.toBe(team.logo.String);
  await waitFor(() => expect(app.getState().currentTeam.name).toBe('Park Comets'));
  // A picture left here could be sent along with the next save that includes files.
  expect(app.getState().files.data).toEqual([]);
});

test('while the levels can’t be loaded, the team’s own doesn’t pass for unselected; a tap on it tries again', async () => {
  const app = await mountApp();
  // Fails one load only, so the tap on "Level Retry" succeeds.
  standIn.failNext(/getTeamLevels/, 'offline');
  await app.openModal('editTeamProfile');
  const retry = await screen.findByRole('button', { name: 'Level Retry' });
  // This text would claim that the team has no level, when it just isn't known yet.
  expect(screen.queryByText('Please Select...')).toBeNull();
  await app.user.press(retry);
  // The row now shows the loaded level, and pressing it opens the choices instead of loading
  // again.
  await app.user.press(await screen.findByRole('button', { name: 'Level Recreational' }));
  await screen.findByRole('button', { name: 'Competitive' });
});

test('a setting shows as another administrator has left it', async () => {
  const { open } = await mountApp();
  // Changed on the server after the app has started, so the app's own copy is out of date when the
  // screen opens.
  store.update('teams', store.rows('teams')[0]!, { manageChatRoom: 'member' });
  await open('chatSettings');
  await screen.findByRole('button', { name: /^Manage Chat Room.*Member/ });
});

test('"Retry" doesn’t bring back the portrait that a newer one has replaced', async () => {
  const app = await mountApp();
  const { press } = app;
  const { id } = store.find('members', { name: 'Cy Diaz' })!;
  // Affects the first save only. It leaves a "Retry" for the older portrait, and the second round
  // then saves a newer one.
  standIn.failNext(/PUT .*teamMembers/, 'replyLost');
  for (const filename of ['older.png', 'newer.png']) {
    const picture = { path: 'data:image/png;base64,AAAA', mime: 'image/png', width: 640, height: 640 };
    jest.mocked(pickPictures).mockResolvedValueOnce([{ ...picture, filename, modificationDate: '' }]);
    await app.openModal('editTeamMember', { teamMemberId: id });
    await press(/Profile Image/);
    await press('Choose Photo');
    await waitFor(() => expect(app.getState().files.data).toMatchObject([{ fileName: filename }]));
    await press('SAVE');
    if (filename === 'older.png') await screen.findByRole('button', { name: 'Retry' });
  }
  await waitFor(() => expect(store.get('members', id)!.profileImage).toMatch(/newer/));
  // The button has to go too, since pressing it would send the older portrait again.
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull());
});

test('of two portraits the one that was picked last counts, also if it comes first', async () => {
  const app = await mountApp();
  await app.openModal('editTeamMember', { teamMemberId: store.find('members', { name: 'Cy Diaz' })!.id });
  const arrivals: (() => void)[] = [];
  for (const filename of ['older.png', 'newer.png']) {
    // The test holds `resolve` itself and so decides when each pick is answered.
    const { promise, resolve } = Promise.withResolvers<Awaited<ReturnType<typeof pickPictures>>>();
    // Clears the calls of the round before, or the wait below would be over before the picker has
    // opened again.
    jest.mocked(pickPictures).mockClear().mockReturnValueOnce(promise);
    for (const name of [/Profile Image/, 'Choose Photo'])
      await app.user.press(await screen.findByRole('button', { name }));
    await waitFor(() => expect(pickPictures).toHaveBeenCalled());
    // Puts the later pick first, so the newer picture arrives before the older one.
    arrivals.unshift(() => resolve([{ path: filename, filename, width: 640, height: 640, modificationDate: '' }]));
  }
  for (const arrive of arrivals) await act(async () => arrive());
  // The older picture came in last and must not replace the newer one.
  expect(app.getState().files.data).toMatchObject([{ fileName: 'newer.png' }]);
});

test('a portrait that was picked for a member does not become the team’s cover photo', async () => {
  const app = await mountApp();
  const { press } = app;
  const { id, photo } = store.find('teams', { name: 'Alder Park Comets' })!;
  const picture = { path: 'data:image/png;base64,AAAA', mime: 'image/png', width: 640, height: 640 };
  jest.mocked(pickPictures).mockResolvedValueOnce([{ ...picture, filename: 'photo_2026.png', modificationDate: '' }]);
  await app.open('teamMember', { userId: app.getState().auth.user!.id });
  await press('Edit');
  await press(/Profile Image/);
  await press('Choose Photo');
  // The portrait now waits in `files`, which the chat settings also name in their save. If it
  // stayed there, it would go to the team.
  await waitFor(() => expect(app.getState().files.data).toHaveLength(1));
  await press('SAVE');
  await app.open('teamSettings');
  await press(/^Manage Chat Room/);
  // The first press opens the screen from the menu, this one opens the choices of the row with the
  // same label.
  await press(/^Manage Chat Room/);
  await press('Administrator');
  // SAVE sends what is in the form, so the choice has to be there first.
  await waitFor(() => expect(app.getState().team.data.manageChatRoom).toBe('administrator'));
  await press('SAVE');
  await waitFor(() => expect(store.get('teams', id)).toMatchObject({ manageChatRoom: 'administrator', photo }));
});

test('a demo team that was joined on a bad line is among the user’s teams without a further tap', async () => {
  // Without `id: undefined` the copy would carry the id of the team it is made from.
  const demo = store.add('teams', { ...store.rows('teams')[0]!, id: undefined, name: 'Demo Club', teamType: 'demo' });
  const { press, open, user, getState } = await mountApp({ as: 'bob@example.com' });
  await open('teams');
  await user.type(await screen.findByLabelText('Find your team name or ID...'), 'demo');
  await user.press(await screen.findByText('Demo Club'));
  // Only the first load of the teams fails. The test presses nothing more after joining, so the
  // app has to repeat it by itself.
  standIn.failNext(/GET .*myteams/, 'offline');
  await press('Join Demo Team');
  await press('OK');
  // The repeated load waits for RELOAD_DELAY, which isn't shortened here and is longer than the
  // second that waitFor allows by default.
  await waitFor(() => expect(getState().myTeams.data).toContainEqual(expect.objectContaining({ id: demo.id })), {
    timeout: 4000,
  });
});

test('a sport that another administrator has chosen meanwhile stays, as it is final; the rest is saved', async () => {
  const team = store.update('teams', store.rows('teams')[0]!, { sportId: 1 });
  const { press, openModal, user } = await mountApp();
  await openModal('editTeamProfile');
  await user.type(await screen.findByLabelText('Name'), ' 2');
  await press(/^Sport/);
  await user.press(await screen.findByText('Futsal'));
  await screen.findByRole('button', { name: /^Sport.*Futsal/ });
  // Changed after Futsal was chosen, so the form and the server now disagree about the sport.
  store.update('teams', team, { sportId: 6 });
  await press('SAVE');
  await screen.findByText(/^Baseball has been chosen meanwhile/);
  // The same save has stored the name, " 2" being appended to the old one, and left the other
  // administrator's sport.
  expect(store.get('teams', team.id)).toMatchObject({ name: 'Alder Park Comets 2', sportId: 6 });
});
