// The session ends while the reply to a save is on its way: the user is told of nothing that the server has stored.
import { act, screen, waitFor } from '@testing-library/react-native';
import { openFootballGame } from '../football';
import { HANDBALL, openGoalGame, THEM } from '../goalGame';
import { measureViews } from '../measureViews';
import { addCandidate } from '../seedFollowers';
import { mountSmallTeam } from '../smallTeam';
import { type FaultApp, openApp, untilQuiet } from './faultTable';

const { standIn } = globalThis;
const { store } = standIn;

const FUTSAL = 2;
const RUGBY = 46;

/**
 * Only what the test body uses itself, so `prepare` may return any of the app helpers, whichever
 * team or game they open.
 */
type App = Pick<FaultApp, 'actions' | 'user'>;

/**
 * One row of the table below. The test runs `prepare`, holds the reply to the request that matches
 * `call`, presses `button`, and then polls `stored` until it is 1.
 */
interface Save {
  call: RegExp;
  /** Goes to just before the last press. */
  prepare: () => Promise<App>;
  button: string | RegExp;
  /**
   * Left out, the test looks for a button. A like is a switch, so it has to say so.
   */
  role?: 'switch';
  /** How many times the server has it. */
  stored: () => number;
  email?: string;
}

/**
 * Takes the last event of type "game" and gives it three lineup rows. `place` serves as both
 * batting order and position: Kim gets 1, Lee 2 and Sub 0. The cases call it before they open the
 * app, so the rows are on the server when the app starts to load.
 */
const baseballGame = () => {
  const { id: eventId, teamId } = store.rows('events').findLast(({ eventType }) => eventType === 'game')!;
  const add = (playerName: string, place: number) =>
    store.add('baseballLineups', { teamId, eventId, ours: true, playerName, battingOrder: place, position: place });
  return { gameId: eventId, teamId, players: [add('Kim', 1), add('Lee', 2), add('Sub', 0)] as const };
};

/**
 * Each key becomes the name of a test. `prepare` has to leave `stored` at 0, because the test
 * takes a count of 1 as the sign that the save has arrived; a row that matched beforehand would
 * end that wait too early.
 */
const saves: Record<string, Save> = {
  'players’ stats': {
    call: /PUT .*boxScoreBattings/,
    async prepare() {
      const { gameId, teamId } = baseballGame();
      store.add('scores', { eventId: gameId, teamId, new: false });
      // In tests, views don't answer a measurement until this has run, and a floating button waits
      // for that answer before it unfolds.
      measureViews();
      const app = await openApp();
      await app.open('baseballAddStats', { gameId });
      await app.press(/Kim/);
      await app.type('AB', '4');
      return app;
    },
    button: 'DONE',
    // The figure is typed as the text "4" but compared with the number 4, so a row that kept the
    // string would not count.
    stored: () => store.where('boxScoreRows', { list: 'batting' }).filter(({ figures }) => figures.AB === 4).length,
  },
  'a formation': {
    call: /PUT .*formations/,
    email: 'futsal@example.com',
    async prepare() {
      // This runs after the server's data is rebuilt and before the app mounts, so the app never
      // sees the demo's formation and the count starts at 0.
      const app = await openFootballGame({ prepare: ({ id }) => store.remove('formations', { eventId: id }) });
      await app.open('editFormation', { gameId: app.game.id });
      await app.press('Add: Ken Abe');
      return app;
    },
    button: 'SAVE',
    stored: () => store.where('formations', { eventId: store.rows('events')[0]!.id }).length,
  },
  'an answer to a follower': {
    call: /approveFollowerApplication/,
    async prepare() {
      // An application is a row of `followerCandidates`, not of `followers`, so `stored` stays at
      // 0 until the approval makes Vic Stone a follower.
      addCandidate('application', 'Vic Stone');
      const app = await openApp();
      await app.open('followerCandidates');
      await app.press(/^Vic Stone/);
      return app;
    },
    button: 'Approve',
    stored: () => store.where('followers', { name: 'Vic Stone' }).length,
  },
  'an answer to a follower from a notification': {
    call: /GET .*approve/,
    // This approval travels as a GET, so the pattern names the method and the path rather than a
    // PUT or POST.
    async prepare() {
      const { id } = addCandidate('application', 'Vic Stone');
      const app = await openApp();
      await app.open('followerApplication', { applicationId: id });
      return app;
    },
    button: 'Approve',
    stored: () => store.where('followers', { name: 'Vic Stone' }).length,
  },
  'a like': {
    call: /POST .*reactions/,
    async prepare() {
      const { id: postId } = store.rows('posts')[0]!;
      // `stored` counts the likes of all posts, so a single one left from the seed would make it 2
      // after the press.
      store.remove('likes', {});
      const app = await openApp();
      await app.open('post', { postId });
      return app;
    },
    button: /^Like/,
    role: 'switch',
    stored: () => store.rows('likes').length,
  },
  'a lineup': {
    call: /PUT .*lineups/,
    email: 'rugby@example.com',
    async prepare() {
      const app = await mountSmallTeam(RUGBY);
      const [eventId] = app.scoredGameIds;
      store.remove('lineups', { eventId });
      await app.openModal('selectLineups', { gameId: eventId!, isModal: true, isSaveButton: true });
      // One player is enough, and more would break the count: a lineup has a row for each member,
      // so two players would give 2 instead of 1.
      await app.press(/Tama Reid/);
      return app;
    },
    button: 'SAVE',
    // Finds the game through the first score, which has to be the game that `prepare` took from
    // `scoredGameIds`.
    stored: () => store.where('lineups', { eventId: store.rows('scores')[0]!.eventId }).length,
  },
  'a recap': {
    call: /PUT .*scores/,
    email: 'futsal@example.com',
    async prepare() {
      const app = await mountSmallTeam(FUTSAL);
      await app.openScore(app.scoredGameIds[0]!);
      await app.pressTab('Recap');
      await app.press('Edit Recap');
      await app.type('Wrap up how the game went', 'Sent once');
      return app;
    },
    button: 'SAVE',
    stored: () => store.where('scores', { recap: 'Sent once' }).length,
  },
  'who bats first': {
    call: /PUT .*baseballGameSettings/,
    async prepare() {
      const { gameId, teamId } = baseballGame();
      // The half starts as true and choosing "Bottom" makes it false, so the rows with false go
      // from 0 to 1 when the save arrives.
      store.add('baseballGameSettings', { eventId: gameId, teamId, half: true });
      const app = await openApp();
      await app.open('baseballSetSelectHalf', { gameId, mode: 'BoxScore' });
      await app.user.press(await screen.findByRole('radio', { name: /, Bottom$/ }));
      // This press doesn't send the save yet. It leads to the "OK" that the test presses once the
      // reply is held.
      await app.press('NEXT');
      return app;
    },
    button: 'OK',
    stored: () => store.where('baseballGameSettings', { half: false }).length,
  },
  'who bats first, beside a final score': {
    call: /PUT .*scores/,
    async prepare() {
      const { gameId, teamId } = baseballGame();
      store.add('baseballGameSettings', { eventId: gameId, teamId, half: true });
      store.add('scores', { eventId: gameId, teamId, new: false, us: 2, opponent: 5 });
      const app = await openApp();
      await app.open('editBaseballFinalScore', { gameId });
      await app.user.press(await screen.findByRole('radio', { name: /, Bottom$/ }));
      await app.press('SAVE');
      return app;
    },
    button: 'OK',
    // The 2–5 score is there from the start, so counting it alone would give 1 before any press.
    // While the half is still true the result is 0; once a false half is stored, the score is
    // counted and the result is 1.
    stored: () =>
      store.find('baseballGameSettings', { half: false }) ? store.where('scores', { us: 2, opponent: 5 }).length : 0,
  },
  'an answer to an applicant': {
    call: /GET .*approve/,
    async prepare() {
      const app = await openApp();
      await app.open('teamMemberApplications');
      await app.press(/Pat Quinn/);
      await app.press('Approve');
      return app;
    },
    button: 'OK',
    stored: () => store.where('members', { userId: store.find('users', { name: 'Pat Quinn' })!.id }).length,
  },
};

// The order carries the test: hold the reply, press, see the row on the server, end the session,
// and only then let the reply through. The app thus gets the answer to a successful save when its
// session is already over.
test.each(Object.entries(saves))('%s', async (_, { call, prepare, button, role = 'button', stored, email }) => {
  const { actions, user } = await prepare();
  // The last match is taken because screens further down may hold a button of the same name.
  // `findAllByRole` fails if there is none.
  const [last] = (await screen.findAllByRole(role, { name: button })).slice(-1);
  const reply = standIn.holdNext(call);
  await user.press(last!);
  // Without this wait the session could end before the server has the save, and a message that it
  // was not saved would then be true.
  await waitFor(() => expect(stored()).toBe(1));
  await act(async () => actions.endSession());
  await act(async () => reply());
  await untilQuiet();
  await screen.findByText(/Your session has ended/);
  // The spaces make this match wording such as "was not saved" in the middle of a sentence,
  // whatever the thing is called.
  expect(screen.queryByText(/ not /)).toBeNull();
  standIn.signIn(email ?? 'ann@example.com');
  await act(() => actions.fetchMe());
  await untilQuiet();
  expect(screen.queryByText('Continue')).toBeNull();
});

test('each goal that waits for "Retry" as the session ends is told, not only one of them', async () => {
  const { actions, game, openModal, press } = await openGoalGame(HANDBALL);
  await openModal('playByPlay', { gameId: game.id, isModal: true });
  for (let goal = 0; goal < 2; goal++) {
    // Two failures for each goal, set before its press: one for the first attempt and one for the
    // repeat. Over both goals that makes four, and each goal is left waiting for "Retry".
    for (let attempt = 0; attempt < 2; attempt++) standIn.failNext(/POST .*points/, 'offline');
    await press(`Goal: ${THEM}`, '+1P');
    await untilQuiet();
  }
  // Here the server ends the session, by answering 401 to the next GET. `fetchPosts` is called
  // just to send one.
  standIn.refuseNext(/GET/, 401);
  await act(() => actions.fetchPosts());
  // `findAllByText` resolves at the first match, so both messages have to be there by then.
  expect(await screen.findAllByText(/Goal.* not saved/)).toHaveLength(2);
});
