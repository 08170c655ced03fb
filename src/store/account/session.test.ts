import { waitFor } from '@testing-library/react-native';
import { storage } from '@/api/storage';
import { settled } from '../../../test/signedIn';
import { configureStore } from '..';

const { standIn } = globalThis;
/**
 * Clearing the cache makes the new store depend on what was really saved, as after a restart of
 * the app.
 */
const start = () => {
  storage.clearCache();
  return configureStore();
};
type Store = ReturnType<typeof start>;

async function signIn({ actions }: Store, email = 'ann@example.com', password = 'demo') {
  actions.change('credentials', { email, password });
  await actions.postLogin();
}
const asked = (call: RegExp) => standIn.calls.filter((one) => call.test(one)).length;

test('a session is opened, found again at the next start, and closed', async () => {
  const first = start();
  await first.actions.fetchMeIfNeeded();
  // Finding nobody signed in is no error: the slice equals that of an untouched store.
  expect(first.getState().auth).toEqual(configureStore().getState().auth);

  await signIn(first, 'ann@example.com', 'wrong');
  expect(first.getState().auth).toMatchObject({ loaded: false, error: { code: 401, message: expect.any(String) } });
  // The form is reset only after a success, so a wrong password can be corrected.
  expect(first.getState().credentials.password).toBe('wrong');

  await Promise.all([signIn(first), signIn(first)]);
  // One request was the refused attempt, so the two simultaneous sign-ins sent only one between
  // them.
  expect(asked(/POST .*login/)).toBe(2);
  expect(first.getState()).toMatchObject({
    auth: { loaded: true, user: { name: 'Ann Baker' }, token: expect.any(String) },
    currentTeam: { name: 'Alder Park Comets' },
    credentials: { email: '', password: '' },
  });

  const second = start();
  await second.actions.fetchMeIfNeeded();
  expect(second.getState()).toMatchObject({
    auth: { user: { name: 'Ann Baker' } },
    currentTeam: { role: 'administrator' },
  });
  await second.actions.logout();
  const third = start();
  await third.actions.fetchMeIfNeeded();
  expect(third.getState().auth.user).toBeNull();
});

test('whoever closes the app while it is signing them out is signed out at its next start', async () => {
  const first = start();
  await signIn(first);
  await settled(first);
  // With this reply held, the save stays pending and the sign-out waits for it, so the server
  // isn't asked to end the session yet.
  const answer = standIn.holdNext(/createFollowers/);
  void first.actions.createFollowers([{ email: 'max@example.com', name: 'Max' }]);
  const leaving = first.actions.logout();
  // The note is written before the wait for saves begins. Replacing its value then makes it look
  // like one left by another run.
  await waitFor(() => expect(storage.get('loggingOut')).resolves.toBeDefined());
  await storage.save('loggingOut', 'an earlier run of the app');
  const second = start();
  // Offline, the unfinished sign-out can't be sent either, so its note has to survive this start
  // for the next check to complete it.
  const reconnect = standIn.cutLine();
  await second.actions.fetchMeIfNeeded();
  reconnect();
  await second.actions.fetchMeIfNeeded();
  expect(second.getState().auth).toEqual(configureStore().getState().auth);
  // A new sign-in drops the old note. Otherwise the third start would sign this session out as
  // well.
  await signIn(second);
  const third = start();
  await third.actions.fetchMeIfNeeded();
  expect(third.getState().auth.user).toMatchObject({ name: 'Ann Baker' });
  // Releases the held save, so that the first store's sign-out ends within this test.
  answer();
  await leaving;
});

test('without a network the session check says so, and a sign-out that fails signs nobody out', async () => {
  const store = start();
  // Opens the session at the server only; the store has yet to find it.
  standIn.signIn('ann@example.com');
  const reconnect = standIn.cutLine();
  await store.actions.fetchMeIfNeeded();
  reconnect();
  expect(store.getState().auth).toMatchObject({ loaded: false, error: { message: 'Network request failed' } });
  await store.actions.fetchMeIfNeeded();
  // Only 204 and 401 count as signed out. After a 500 the user and team stay, because they are
  // reset only once the sign-out has succeeded.
  standIn.refuseNext(/logout/, 500);
  await store.actions.logout();
  expect(store.getState()).toMatchObject({
    auth: { user: { name: 'Ann Baker' }, error: { code: 500 } },
    currentTeam: { sportId: 6 },
  });
});

/** What somebody leaves behind in the store: drafts, lists, the held team. */
async function work({ actions, getState }: Store) {
  await actions.fetchTeamMembers();
  actions.selectTeamMember(0, 'player');
  actions.change('event.formData.title', 'Secret training');
  actions.change('signupForm.password', 'secret');
  return JSON.stringify(getState());
}
const traces = /Comets|Secret|secret|Ann|Bob/;

test.each([
  ['signs out', (store: Store) => store.actions.logout()],
  [
    'is signed out by the server',
    async (store: Store) => {
      // An ordinary request that meets a 401 ends the session too, without the sign-out flow.
      standIn.refuseNext(/GET .*teamMembersByTypes/, 401);
      await store.actions.fetchTeamMembers();
    },
  ],
])('nothing of a user who %s is left to the next one', async (_, leave) => {
  const store = start();
  await signIn(store);
  // Proves that the traces are there to begin with; without this, their absence at the end would
  // mean nothing.
  expect(await work(store)).toMatch(traces);
  store.actions.showCoachMarks(); // of the phone, not of the user
  await leave(store);
  expect(store.getState().auth.user).toBeNull();
  await signIn(store, 'pat@example.com');
  expect(store.getState()).toMatchObject({
    auth: { user: { name: 'Pat Quinn' } },
    currentTeam: {},
    coachmarks: { isCoachMarks: true },
  });
  expect(JSON.stringify(store.getState())).not.toMatch(traces);
  // Absent values are filtered out, but an empty list would remain and fail, so both keys must
  // really be gone.
  expect([await storage.get('currentTeam'), await storage.get('recentActiveTeams')].filter(Boolean)).toEqual([]);
});

test('who signs in again, after the server ended the session, gets their team loaded afresh', async () => {
  const store = start();
  await signIn(store);
  store.actions.change('event.formData.title', 'Half a title');
  // The same user returns here, so the check for a different user clears nothing. The reset has to
  // come from the 401 itself, and it takes the half-typed title along.
  standIn.refuseNext(/GET .*upcomingEvents/, 401);
  await store.actions.fetchUpcomingEvents();
  expect(store.getState()).toMatchObject({ auth: { user: null }, upcomingEvents: { loaded: false } });
  await signIn(store);
  await settled(store);
  expect(store.getState()).toMatchObject({
    upcomingEvents: { loaded: true },
    event: { formData: { title: '' } },
  });
});

test('a sign-up tells what is wrong with which field, and keeps what was typed', async () => {
  const { actions, getState } = start();
  actions.change('signupForm', { ...getState().signupForm, email: 'ann@example.com', password: 'short', name: 'Zoe' });
  await actions.signup();
  // A 422 whose body is a list rejects with that list, which becomes `auth.error` unchanged.
  expect(getState().auth.error).toEqual([
    { fieldNames: ['email'], message: expect.any(String) },
    { fieldNames: ['password'], message: expect.any(String) },
  ]);
  expect(getState().signupForm.name).toBe('Zoe');
  actions.change('signupForm.email', 'zoe@example.com');
  actions.change('signupForm.password', 'long enough');
  await Promise.all([actions.signup(), actions.signup()]);
  // One refused sign-up plus one for the double tap. No session starts yet, as the address has to
  // be confirmed first.
  expect(asked(/confirmEmail/)).toBe(2);
  expect(getState()).toMatchObject({
    auth: { loaded: false, scene: 'confirmEmail' },
    signupForm: { email: '', password: '' },
  });
});

test('a social identity without an account is linked by the sign-up, and no token stays', async () => {
  const { actions, getState } = start();
  const identity = {
    idStr: '77',
    email: 'zoe@example.com',
    name: 'Zoe',
    idToken: 'TOKEN',
    authCode: 'TOKEN',
    nonce: 'n',
  };
  // The server doesn't know this identity, so the sign-up form opens with its name and e-mail,
  // while the identity waits in `auth` to be linked.
  await actions.appleLogin(identity);
  expect(getState()).toMatchObject({
    auth: { loaded: false, loggingIn: false, scene: 'signupWithEmail' },
    signupForm: { email: 'zoe@example.com', name: 'Zoe' },
  });
  actions.change('signupForm.password', 'long enough');
  await actions.signup();
  expect(getState().auth).toMatchObject({ loaded: true, scene: 'welcome', user: { name: 'Zoe' } });
  // Signing in removes the identity from the slice and the form is reset, so neither tokens nor
  // the password remain anywhere in the state.
  expect(JSON.stringify(getState())).not.toMatch(/TOKEN|long enough/);
  await actions.logout();
  // The same identity now finds the account that the sign-up linked, and signs in directly.
  await actions.appleLogin(identity);
  expect(getState().auth).toMatchObject({ loaded: true, user: { name: 'Zoe' } });
});

test('the account changes, or says which field is wrong', async () => {
  const store = start();
  const { actions, getState } = store;
  await signIn(store);
  actions.setUserFormData();
  actions.change('auth.formData.name', '');
  actions.checkUserEdited(getState().files);
  expect(getState().auth.underEditing).toBe(true);
  // The refused name stays in the form only; `auth.user` changes when the server has accepted an
  // update.
  await actions.updateUser();
  expect(getState().auth).toMatchObject({
    updating: false,
    updated: false,
    error: [{ fieldNames: ['name'] }],
    user: { name: 'Ann Baker' },
  });

  actions.change('auth.formData.name', 'Ann Bakerson');
  actions.change('auth.formData.birthday', null);
  actions.readFile({ path: 'data:image/png;base64,aGk=', filename: 'me.png', mime: 'image/png' });
  await Promise.all([actions.updateUser(), actions.updateUser()]);
  // The refused update was the first request, so the double tap added just one.
  expect(asked(/PUT .*users/)).toBe(2);
  expect(getState()).toMatchObject({
    auth: {
      updated: true,
      error: undefined,
      user: { name: 'Ann Bakerson', birthday: null, profileImage: { Valid: true } },
    },
    files: { data: [] },
  });

  // The new password is typed into `auth.user`, not into the form data, and has to vanish from the
  // state once it is accepted.
  actions.change('auth.user.password', 'short');
  await actions.changePassword();
  expect(getState().auth.error).toMatchObject([{ fieldNames: ['password'] }]);
  actions.change('auth.user.password', 'something new');
  await actions.changePassword();
  expect(JSON.stringify(getState())).not.toContain('something new');

  await actions.deleteAccount();
  expect(getState()).toMatchObject({ auth: { user: null }, currentTeam: {} });
  // Uses the changed password, so that the refusal comes from the deletion and not from an
  // outdated password.
  await signIn(store, 'ann@example.com', 'something new');
  expect(getState().auth.user).toBeNull();
});

test('whoever forgot the password is told what comes next', async () => {
  const { actions, getState } = start();
  // For an unknown address the 404 is accepted as an answer, so its message is shown and the field
  // is cleared as after a success.
  actions.change('credentials.email', 'nobody@example.com');
  await actions.resetPassword();
  expect(getState()).toMatchObject({ auth: { message: expect.any(String) }, credentials: { email: '' } });
  // The address is empty this time. A refusal is stored as a message too, so the user reads
  // something in either case.
  await actions.resetPassword();
  expect(getState().auth.message).not.toBe('');
});
