import { act, screen, waitFor } from '@testing-library/react-native';
import { mountApp } from '../../../test/app';
import { untilQuiet } from '../../../test/faults/faultTable';

const { standIn } = globalThis;
const { store } = standIn;
/**
 * Waits for the button to appear and fails if it doesn't, so a bare `await button(...)` is a check
 * too.
 */
const button = (name: string | RegExp) => screen.findByRole('button', { name });

/** Pat has an account and no team. In the tests' team she would wait to be let in. */
function openAsPat() {
  // With no applications left over, the first row is the one Pat sends, which the tests below rely
  // on.
  store.remove('applications', {});
  standIn.signIn('pat@example.com');
  return mountApp({ as: null });
}

/** Fills the steps of a new baseball team. The next "NEXT" asks whether to create it. */
async function fillSteps({ press, user }: Awaited<ReturnType<typeof openAsPat>>, name = 'Harbor Gulls') {
  await press('Create Team');
  await user.type(await screen.findByLabelText('Name'), name);
  await press('NEXT');
  await user.press(await screen.findByText('Baseball'));
  // Goes from the sport to the attributes, which stay empty, and on to step 4.
  await press('NEXT');
  await press('NEXT');
}

/**
 * Signs in through the actions instead of typing into the login form. Waiting for the button first
 * makes sure that the end of the session has reached the screen.
 */
async function signInAgain({ actions }: Awaited<ReturnType<typeof openAsPat>>) {
  await button('Log In with Email');
  await act(async () => {
    actions.change('credentials', { email: 'pat@example.com', password: 'demo' });
    await actions.postLogin();
  });
}

test('a new user creates a team in five steps; when that fails, all is there to be sent again', async () => {
  const app = await openAsPat();
  await app.press('Create Team');
  // NEXT is missing until a name has been typed.
  expect(screen.queryByRole('button', { name: 'NEXT' })).toBeNull();
  await app.user.type(await screen.findByLabelText('Name'), 'Harbor Gulls');
  await app.press('NEXT');
  await app.user.type(await screen.findByLabelText('Find your sports...'), 'water p');
  await app.user.press(await screen.findByText('Water Polo'));
  expect(screen.getByText('Additional Sport Request')).toBeOnTheScreen();
  await app.press('NEXT');
  await app.user.type(await screen.findByLabelText('Location'), 'osa');
  await app.user.press(await screen.findByText(/^Osaka/));
  await app.press('NEXT');
  // Turns the switch off. The failures below must leave it off, and the team is finally stored as
  // private.
  await app.user.press(await screen.findByRole('switch', { name: 'Public Team Information' }));

  standIn.refuseNext(/POST .*teams/, 503, { message: 'Closed for today' });
  await app.press('NEXT');
  expect(screen.getByText(/create Water Polo team\?/)).toBeOnTheScreen();
  await app.press('OK');
  await screen.findByText('Closed for today');
  expect(await screen.findByRole('heading', { name: 'Create Team (4/5)' })).toBeOnTheScreen();
  expect(screen.getByRole('switch', { name: 'Public Team Information' })).not.toBeChecked();

  // A failure is also told to a user who has gone back from the spinner.
  standIn.refuseNext(/POST .*teams/, 422, [{ fieldNames: ['city'], message: 'Too far away' }]);
  // The refusal is held back until `release()`, so that it arrives when the user has already left
  // the spinner for step 4.
  const release = standIn.holdNext(/POST .*teams/);
  await app.press('NEXT');
  await app.press('OK');
  await screen.findByRole('heading', { name: 'Create Team (5/5)' });
  await app.press('Back');
  release();
  await screen.findByText('Too far away');
  // Leads from step 4 to 3 and 2, then forward to 3 again. The message about the city has to be
  // there although the page was closed and opened anew.
  for (const button of ['Back', 'Back', 'NEXT']) await app.press(button);
  expect(await screen.findByRole('alert')).toHaveTextContent('Too far away');
  await app.press('NEXT');

  // The delay leaves time to see DONE disabled while the team is still being created.
  standIn.slowNext(/POST .*teams/, 100);
  await app.press('NEXT');
  await app.press('OK');
  await waitFor(() => expect(screen.getByRole('button', { name: 'DONE' })).toBeDisabled());
  await screen.findByText('Please add your team members.');
  // The list must match in length too, so this also shows that the two refused attempts left no
  // team behind.
  expect(store.where('teams', { name: 'Harbor Gulls' })).toMatchObject([
    { sportId: 28, placeId: expect.stringContaining('osaka'), teamType: 'private' },
  ]);

  await app.press(/Invite by\s*Email/);
  await app.press('OK');
  await app.user.type((await screen.findAllByLabelText('Email'))[0]!, 'zoe@example.com');
  // Leaves the page with the address unsent. It has to be there when the page is opened again.
  await app.back();
  await app.press(/Invite by\s*Email/);
  await app.press('OK');
  expect((await screen.findAllByLabelText('Email'))[0]).toHaveDisplayValue('zoe@example.com');
  await app.press('DONE');
  await screen.findByText('Invitations sent: 1');
  expect(await screen.findByRole('heading', { name: 'Create Team (5/5)' })).toBeOnTheScreen();

  // Going back now edits the team that was created.
  await app.press('Back');
  await app.user.press(await screen.findByRole('switch', { name: 'Public Team Information' }));
  // No OK follows, because the server has the team with its sport by now and the sport is no
  // longer asked about.
  await app.press('NEXT');
  // Still a single row, now public: the same team was updated.
  await waitFor(() => expect(store.where('teams', { name: 'Harbor Gulls' })).toMatchObject([{ teamType: 'public' }]));
  await app.press('DONE');
  expect(await screen.findAllByRole('tab')).toHaveLength(5);
  expect(app.getState().currentTeam.name).toBe('Harbor Gulls');
});

test.each<[string, RegExp, boolean]>([
  ['while it is being filled in', /GET .*users/, false],
  ['while the team is being created', /POST .*teams/, true],
])('the steps can be continued after the session has ended %s', async (_, call, isSaving) => {
  const app = await openAsPat();
  await fillSteps(app);
  const create = async () => {
    await app.press('NEXT');
    await app.press('OK');
  };
  // The 401 ends the session, in one case on reading the user and in the other on the creation
  // itself. Neither stores a team, so `create` has to ask and send again after the login.
  standIn.refuseNext(call, 401);
  await (isSaving ? create() : act(() => app.actions.fetchMeOnly()));
  await signInAgain(app);
  await screen.findByText(/^“Create Team \(4\/5\)” was closed/);
  await app.press('Continue');
  await create();
  await screen.findByText('Please add your team members.');
  expect(store.where('teams', { name: 'Harbor Gulls' })).toHaveLength(1);
  await app.press('DONE');
  await screen.findAllByRole('tab');
  // Steps that were finished must not be offered again.
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('a team that is corrected after a lost reply is stored as corrected, although the session ends in between', async () => {
  const app = await openAsPat();
  await fillSteps(app, 'Harbor Gull');
  // The server stores "Harbor Gull", but the app doesn't get the reply and reports the team as not
  // created.
  standIn.failNext(/POST .*teams/, 'replyLost', /GET .*myteams/);
  await app.press('NEXT');
  await app.press('OK');
  await screen.findByText(/was not created/);
  for (const title of ['3/5', '2/5', '1/5']) {
    await app.press('Back');
    await screen.findByRole('heading', { name: `Create Team (${title})` });
  }
  // Typing adds to what the field holds, which turns "Harbor Gull" into "Harbor Gulls".
  await app.user.type(screen.getByLabelText('Name'), 's');
  standIn.refuseNext(/GET .*users/, 401);
  await act(() => app.actions.fetchMeOnly());
  await signInAgain(app);
  await app.press('Continue');
  expect(await screen.findByLabelText('Name')).toHaveDisplayValue('Harbor Gulls');
  // Four presses lead from step 1 through step 4. The last one saves without an OK, since the team
  // that has turned up with its sport is taken for the one sent before.
  for (let step = 1; step < 5; step++) await app.press('NEXT');
  await screen.findByText('Please add your team members.');
  // Filtering by the beginning of the name would catch both spellings. One row proves that the
  // stored team was renamed and no second one added.
  expect(store.rows('teams').filter(({ name }) => name.startsWith('Harbor'))).toMatchObject([{ name: 'Harbor Gulls' }]);
  await app.press('DONE');
  await waitFor(() => expect(app.getState().route.names).toEqual(['feed']));
});

test('a team that is stored as the session ends is there, and its steps can be continued', async () => {
  const app = await openAsPat();
  await fillSteps(app);
  await app.press('NEXT');
  // Holds back only the reply: the team is in the store before the session ends, and the app hears
  // of it afterwards.
  const reply = standIn.holdNext(/POST .*teams/);
  await app.press('OK');
  await waitFor(() => expect(store.where('teams', { name: 'Harbor Gulls' })).toHaveLength(1));
  await act(async () => app.actions.endSession());
  await act(async () => reply());
  // Gives a late failure message the time to show up, without which the next check would prove
  // nothing.
  await untilQuiet();
  expect(screen.queryByText(/was not created/)).toBeNull();
  await signInAgain(app);
  await app.press('Continue');
  // NEXT alone is enough here. The team is found after the login, so the step updates it instead
  // of asking and creating.
  await app.press('NEXT');
  await screen.findByText('Please add your team members.');
  expect(store.where('teams', { name: 'Harbor Gulls' })).toHaveLength(1);
});

test('a new user finds their team, waits to be let in, and is', async () => {
  const app = await openAsPat();
  await app.press(/^Join Team/);
  await app.user.type(await screen.findByLabelText('Find your team name or ID...'), 'comets');
  await app.user.press(await screen.findByText('Alder Park Comets'));
  await app.press('Join');
  await app.press('OK');
  await screen.findByText('Request to join this team has been sent');
  await app.press('Check');
  await screen.findByText('The application has not been approved yet');

  const { id, teamId } = store.rows('applications')[0]!;
  // Ann lets Pat in on the server only. The app learns of it with the next "Check".
  await standIn.as('ann@example.com', 'GET', `teams/${teamId}/teamMemberApplications/${id}/approve`);
  await app.press('Check');
  expect(await screen.findAllByRole('tab')).toHaveLength(5);
  expect(app.getState().currentTeam.name).toBe('Alder Park Comets');
});

test('who was let in while the replies to their request were lost is in the team after "Retry"', async () => {
  const app = await openAsPat();
  await app.press(/^Join Team/);
  await app.user.type(await screen.findByLabelText('Find your team name or ID...'), 'comets');
  await app.user.press(await screen.findByText('Alder Park Comets'));
  standIn.failNext(/POST .*teamMemberApplications/, 'replyLost');
  // The request was stored, but its reply is lost and asking for it fails as well, so the app
  // can't tell and offers "Retry". By then Ann has approved it, and the retry must lead into the
  // team instead of reporting a failure.
  standIn.failNext(/GET .*teamMemberApplication$/, 'offline');
  await app.press('Join');
  await app.press('OK');
  await button('Retry');
  const { id, teamId } = store.rows('applications')[0]!;
  await standIn.as('ann@example.com', 'GET', `teams/${teamId}/teamMemberApplications/${id}/approve`);
  await app.press('Retry');
  expect(await screen.findAllByRole('tab')).toHaveLength(5);
  expect(screen.queryByText(/was not sent/)).toBeNull();
});

test('who was refused, and whose next request isn’t sent, isn’t told to wait for an answer', async () => {
  const app = await openAsPat();
  const ask = async () => {
    await app.user.type(await screen.findByLabelText('Find your team name or ID...'), 'comets');
    await app.user.press(await screen.findByText('Alder Park Comets'));
    await app.press('Join');
    await app.press('OK');
  };
  await app.press(/^Join Team/);
  await ask();
  await button('Check');
  // Removing the application on the server plays the refusal, after which "Check" leads back to
  // the search.
  store.remove('applications', {});
  await app.press('Check');
  await app.press('Search');
  // Both faults must be used up by the one request in `ask`, because the "Retry" further down has
  // to get through.
  for (const fault of ['offline', 'offline'] as const) standIn.failNext(/POST .*teamMemberApplications/, fault);
  await ask();
  await screen.findByText(/was not sent/);
  expect(screen.queryByRole('button', { name: 'Check' })).toBeNull();
  await app.press('Retry');
  await button('Check');
});

test('"Retry" of a team whose steps were left leads into it, and going on with them makes no second one', async () => {
  const app = await openAsPat();
  await fillSteps(app);
  await app.press('NEXT');
  standIn.failNext(/POST .*teams/, 'offline');
  await app.press('OK');
  // The failure itself leads from the spinner back to step 4. The fourth `back` then leaves the
  // steps altogether.
  for (const title of ['4/5', '3/5', '2/5', '1/5']) {
    await screen.findByRole('heading', { name: `Create Team (${title})` });
    await app.back();
  }
  // With no step in view, the retry repeats the failed write as it was instead of going through
  // the checks of step 4.
  await app.press('Retry');
  expect(await screen.findAllByRole('tab')).toHaveLength(5);
  await app.press('Continue');
  // There is no OK after the fourth NEXT: the continued steps recognize the team that the retry
  // created and update it.
  for (let step = 1; step < 5; step++) await app.press('NEXT');
  await screen.findByText('Please add your team members.');
  expect(store.where('teams', { name: 'Harbor Gulls' })).toHaveLength(1);
});

test('whoever is let into a team while they create their own keeps their input, and finds that team after a back button', async () => {
  const app = await openAsPat();
  await app.press('Create Team');
  await app.user.type(await screen.findByLabelText('Name'), 'Harbor Gulls');
  const { id } = store.rows('teams')[0]!;
  await standIn.as('ann@example.com', 'PUT', `teams/${id}/teamMembers`, [{ email: 'pat@example.com' }]);
  // Makes the app notice the membership while step 1 is open. The page must stay, along with the
  // typed name.
  await act(() => app.actions.refreshMyTeams());
  expect(screen.getByLabelText('Name')).toHaveDisplayValue('Harbor Gulls');
  await app.back();
  expect(await screen.findAllByRole('tab')).toHaveLength(5);
  expect(app.getState().currentTeam.id).toBe(id);

  await app.press('Continue');
  // No sport was chosen on the way, so the last NEXT creates the team without a question.
  for (let step = 1; step < 5; step++) await app.press('NEXT');
  await waitFor(() => expect(app.getState().currentTeam.name).toBe('Harbor Gulls'));
  await untilQuiet();
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('older steps make a team of their own, with its own name and sport, although another one was created since', async () => {
  const app = await openAsPat();
  await app.press('Create Team');
  await app.user.type(await screen.findByLabelText('Name'), 'Harbor Gulls');
  // Leaves the first steps unfinished. They are what "Continue" opens after "Night Owls" is done.
  await app.back();
  await fillSteps(app, 'Night Owls');
  for (const name of ['NEXT', 'OK', 'DONE', 'Continue']) await app.press(name);
  await app.user.clear(await screen.findByLabelText('Name'));
  await app.user.type(screen.getByLabelText('Name'), 'River Gulls');
  await app.press('NEXT');
  await app.user.type(await screen.findByLabelText('Find your sports...'), 'water p');
  await app.user.press(await screen.findByText('Water Polo'));
  // The OK is part of the check: "Night Owls" is the current team with a final sport, but these
  // steps must not take it for theirs.
  for (const name of ['NEXT', 'NEXT', 'NEXT', 'OK']) await app.press(name);
  await waitFor(() => expect(app.getState().currentTeam.name).toBe('River Gulls'));
  const sports = store.rows('teams').map(({ name, sportId }) => [name, sportId]);
  // Had the older steps edited the current team, "Night Owls" would be missing here. 6 is the
  // baseball from `fillSteps`, 28 the water polo chosen above.
  expect(sports.slice(-2)).toEqual([
    ['Night Owls', 6],
    ['River Gulls', 28],
  ]);
});

test('a second team that wasn’t created can be corrected in all steps, and "Retry" creates it as they show it', async () => {
  const app = await openAsPat();
  await app.press('Create Team');
  await app.user.type(await screen.findByLabelText('Name'), 'Harbor Gull');
  await app.back();
  // Created past the app, so that Pat already runs a team of her own when the steps go on.
  await standIn.as('pat@example.com', 'POST', 'teams', { name: 'Night Owls', sportId: 6 });
  await act(() => app.actions.refreshMyTeams());
  for (const name of ['Continue', 'NEXT', 'NEXT', 'NEXT']) await app.press(name);
  // Every call fails until `reconnect()`, so the team can't have reached the server.
  const reconnect = standIn.cutLine();
  await app.press('NEXT');
  await screen.findByText('The team “Harbor Gull” was not created.');
  reconnect();
  for (const _ of [4, 3, 2]) await app.press('Back');
  await app.user.type(await screen.findByLabelText('Name'), 's');
  await app.press('NEXT');
  await app.user.type(await screen.findByLabelText('Find your sports...'), 'water p');
  await app.user.press(await screen.findByText('Water Polo'));
  // "Retry" is pressed with a step in view, so it sends the corrected form. The sport differs from
  // the one sent before, hence the OK.
  for (const name of ['Retry', 'OK']) await app.press(name);
  await waitFor(() => expect(app.getState().currentTeam.name).toBe('Harbor Gulls'));
  // The first two rows are the tests' own team and "Night Owls". A "Harbor Gull" stored by the
  // failed attempt would show up here as well.
  expect(store.rows('teams').slice(2)).toMatchObject([{ name: 'Harbor Gulls', sportId: 28 }]);
});
