/*
 * Walks through the score wizard in the mounted app as a user would, against a simulated server.
 * `openTeam` seeds the server, mounts the app and returns helpers; the tests then press buttons
 * and compare the screen, the app's state and the server's rows. Failures and held replies are
 * queued on `standIn` before the press that sends the request. The later tests put links, pushes
 * and reopened forms in the middle of a save or load, to show that each game keeps its own data.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { storage } from '@/api/storage';
import { appConstants } from '@/config/appConstants';
import { startKeepScore } from '@/navigation/openers/startKeepScore';
import { buildDemoTeam } from '../../../standin/demo/demoTeam';
import { smallTeams } from '../../../standin/demo/smallTeams';
import { mountApp } from '../../../test/app';
import { untilQuiet } from '../../../test/faults/faultTable';
import { markGuidesSeen } from '../../../test/markGuidesSeen';
import { measureViews } from '../../../test/measureViews';
import { tapPush } from '../../../test/pushAndLinkMocks';

const { standIn } = globalThis;
/**
 * Taken once for the whole file, although `openTeam` resets the server for each test. The helpers
 * below rely on `reset` keeping this same object.
 */
const { store } = standIn;

/**
 * Compared with `team.sportId` of the demo's small teams. A sport that none of them plays is still
 * usable, as `openTeam` then lets the rugby team play it.
 */
const FUTSAL = 2;
const ICE_HOCKEY = 14;
const RUGBY = 46;
const VOLLEYBALL = 1000;
const TENNIS = 2025;
const KENDO = 3000;

/** Mounts the app for the demo's small team of that sport, or for the rugby team playing it. */
async function openTeam(sportId: number) {
  const planOf = (id: number) => smallTeams.find(({ team }) => team.sportId === id);
  // The borrowed rugby team brings its people but not its events, which were made for another
  // sport.
  const plan = planOf(sportId) ?? { ...planOf(RUGBY)!, events: [] };
  standIn.reset((seeding, now) => void buildDemoTeam(seeding, now, { ...plan, team: { ...plan.team, sportId } }));
  const app = await mountApp({ as: plan.people[0]!.email });
  // The events that exist before a test does anything. `newGames` leaves them out, so a game made
  // twice by the wizard shows up as two rows.
  const seeded = store.rows('events').map(({ id }) => id);
  const press = app.pressEnabled;
  const sees = (text: string | RegExp) => screen.findAllByText(text);
  return {
    ...app,
    press,
    sees,
    start: (tournament?: Parameters<typeof startKeepScore>[1]) => act(async () => startKeepScore(app, tournament)),
    /** Presses NEXT until the title shows this step. */
    async goTo(step: number) {
      // Reads the step out of the title: "Add Score (7/9)" gives 7. `getByRole` throws unless
      // exactly one heading has such a counter.
      const current = () =>
        Number(/\((\d+)\//.exec(screen.getByRole('heading', { name: /\(\d+\/\d+\)/ }).props.children)![1]);
      // `current` throws while no title is there, so the first one has to be awaited before the
      // loop.
      await sees(/\(\d+\/\d+\)/);
      while (current() < step) {
        // The step is remembered before the press, and the title has to reach the number after it.
        // Going back isn't possible with this: at step 4, `goTo(2)` presses nothing.
        const before = current();
        await waitFor(() => expect(screen.queryByLabelText('Loading')).toBeNull());
        await press('NEXT');
        await waitFor(() => expect(current()).toBe(before + 1));
      }
      // The step that was reached has to finish loading as well, so that the caller can go on with
      // its rows.
      await waitFor(() => expect(screen.queryByLabelText('Loading')).toBeNull());
    },
    /** After the start has loaded it, so that only the wizard's own load is left. */
    async clearScoreSetting() {
      await waitFor(() => expect(app.getState().scoreSetting.loaded).toBe(true));
      await act(async () => app.actions.clearScoreSetting());
    },
    newGames: () => store.rows('events').filter(({ id }) => !seeded.includes(id)),
  };
}
/**
 * A game without a choice holds 0, which is also the default here. With no row of that id the name
 * is undefined, so a comparison fails instead of throwing.
 */
const nameOf = (table: 'locations' | 'opponents' | 'seasons' | 'tournaments' | 'members' | 'opponentMembers', id = 0) =>
  store.get(table, id)?.name;
/**
 * The names come in the order of the rows, so `toEqual` on them checks the order too.
 */
const lineupOf = (eventId: number) =>
  store.where('lineups', { eventId }).map(({ teamMemberId }) => nameOf('members', teamMemberId));
/**
 * False both for an unselected row and for one that isn't on the screen yet. Where a row may come
 * late, wait for true.
 */
const isSelected = (name: RegExp) => !!screen.queryByRole('button', { name, selected: true });

test('a game goes from its date to its score; success is told only after the server has everything', async () => {
  const { actions, start, goTo, press, sees, user, back, getState, newGames } = await openTeam(RUGBY);
  await start();
  // Nothing is picked on the way, so the location, season and tournament checked below are what
  // the steps proposed by themselves. The press at step 5 creates the game.
  await goTo(6);
  const [game] = newGames();
  expect(game).toMatchObject({ eventType: 'game', title: `vs ${nameOf('opponents', game!.opponentId)}` });
  expect(nameOf('locations', game!.locationId)).toBe('Quarry Meadow');
  expect(nameOf('seasons', game!.seasonId)).toBe('This season');
  expect(nameOf('tournaments', game!.tournamentId)).toBe('City League');
  expect(store.rows('notifications')).toEqual([]);
  // The lineup picker has no button while nobody is ticked.
  expect(screen.queryByText('NEXT')).toBeNull();

  await press(/Tama Reid/);
  await press(/Sal Romero/);
  await goTo(7);
  await sees('Add Score (7/9)');
  expect(lineupOf(game!.id)).toEqual(['Tama Reid', 'Sal Romero']);
  await goTo(8);
  // The game has no result yet, so a typed recap must not get past this step. With an empty field,
  // NEXT would go on.
  await user.type(screen.getByLabelText('Wrap up how the game went'), 'Muddy');
  await press('NEXT');
  await sees(/^Enter the score first/);
  await back();
  // Changes the row on the server behind the app's back. The app has the new result only after a
  // refresh, which the second call below leaves out on purpose.
  const setResult = (us: number, opponent: number) =>
    store.update('scores', store.find('scores', { eventId: game!.id })!, { us, opponent, new: false });
  setResult(10, 12);
  await act(() => actions.refreshScore(game!.id));
  await goTo(8);
  setResult(15, 12); // while the form holds the old result
  // Both refusals have to be used up by the one press that follows, since `goTo(9)` presses NEXT
  // once more and must get through.
  for (const _ of [1, 2]) standIn.refuseNext(/PUT .*scores/, 503, { message: 'Back in a minute' });
  await press('NEXT');
  await sees('Back in a minute');
  await sees('Add Score (8/9)');
  await goTo(9);
  // The form was filled with 10–12, while the server has had 15–12 since. The recap has to arrive
  // without writing the old result back.
  expect(store.find('scores', { eventId: game!.id })).toMatchObject({ recap: 'Muddy', us: 15, opponent: 12 });

  await user.type(screen.getByLabelText(/^Message to followers/), 'Come along');
  await press(/Privacy/);
  await user.press(await screen.findByRole('radio', { name: /^Team/ }));
  await waitFor(() => expect(screen.queryByLabelText(/^Message to followers/)).toBeNull());
  standIn.failNext(/PUT .*events/, 'offline');
  await press('DONE');
  // The change of privacy fails at this press, so the success message must not appear. A second
  // DONE sends it again.
  await sees(/The privacy of .* was not changed/);
  expect(screen.queryByText('Score successfully added')).toBeNull();
  await press('DONE');
  await sees('Score successfully added');
  // The message was typed before the privacy hid its field, and it is still saved. Matching
  // against a list of one also proves that there is no second game.
  expect(newGames()).toMatchObject([{ publishLevel: 'private', messageToFollowers: 'Come along', title: game!.title }]);
  await press('View Score');
  await sees('Recap');
  // The finished wizard is gone from the routes, so going back from the score leads to the list of
  // scores.
  expect(getState().route.names).toEqual(['scores', 'score']);
});

test('a game whose wizard is finished without a score has no result', async () => {
  const { start, goTo, press, sees, newGames } = await openTeam(RUGBY);
  await start();
  await goTo(6);
  await press(/Tama Reid/);
  await goTo(9);
  await press('DONE');
  await sees('The game was added. It has no score yet.');
  // `new: true` is how a row without a result looks; the test above sets it to false when it
  // enters one.
  expect(store.find('scores', { eventId: newGames()[0]!.id })).toMatchObject({ new: true });
});

test.each([
  ['baseball', 6, 'baseballScore'],
  ['a sport with play-by-play', 10, 'generalSportsModeSelectScore'],
])('%s creates the game in six steps and ends on its score', async (_, sportId, lastRoute) => {
  const { start, goTo, press, sees, getState, newGames } = await openTeam(sportId);
  await start();
  await sees('Create Game (1/6)');
  await goTo(6);
  await press('NEXT');
  await waitFor(() => expect(getState().route.names.at(-1)).toBe(lastRoute));
  expect(newGames()).toHaveLength(1);
  // Compares two booleans: sport 6 must have a score row by now, and sport 10 must have none.
  expect(!!store.find('scores', { eventId: newGames()[0]!.id })).toBe(sportId === 6);
  expect(screen.queryByText('Score successfully added')).toBeNull();
  if (sportId === 6) return;
  await press('Close');
  expect(getState().route.names).toEqual(['feed']); // the tab that it was started from
});

test('a score setting that comes late still decides the number of steps', async () => {
  const { clearScoreSetting, start, goTo, sees } = await openTeam(10);
  await clearScoreSetting();
  // Has to be held before the start, which sends the request. Without the setting the wizard
  // counts nine steps, and the answer turns them into six under another title.
  const answer = standIn.holdNext(/GET .*scoreSettings/);
  await start();
  await sees('Add Score (1/9)');
  await act(async () => answer());
  await sees('Create Game (1/6)');
  await goTo(2);
});

test('lacrosse takes entries at its editor step, which has no likes', async () => {
  const { start, goTo, press, sees, newGames } = await openTeam(4);
  await start();
  await goTo(6);
  await press(/Tess Nolan/);
  await goTo(7);
  await press(/Ground Ball\s*Details/);
  await press('Add');
  await press('SAVE');
  await sees('Unspecified');
  await press('Back');
  expect(screen.queryByRole('button', { name: 'Like' })).toBeNull();
  // The entry is already on the server while the wizard is still at its editor step.
  expect(store.where('groundBalls', { eventId: newGames()[0]!.id })).toHaveLength(1);
  await goTo(8);
});

test('football saves an entered result at the editor, and the recap or an untouched 0–0 at the confirmation', async () => {
  const { start, goTo, press, sees, back, user, newGames } = await openTeam(FUTSAL);
  const score = () => store.find('scores', { eventId: newGames()[0]!.id });
  await start();
  await goTo(6);
  await press(/Ken Abe/);
  await goTo(9);
  expect(score()).toMatchObject({ new: true });
  // The confirmation shows 0–0 although the row is still `new`: getting here has saved no result.
  await screen.findByLabelText('FT 0 - 0');
  await back();
  await back();
  // Two steps back from 9 is the editor at 7. Extra time alone makes the result an entered one, so
  // leaving the editor saves it even at 0–0.
  await user.press(screen.getByRole('switch', { name: 'Extra Time' }));
  await goTo(8);
  expect(score()).toMatchObject({ new: false, extraTime: true });
  // Empties the log right before the press, so that the check below sees just what this NEXT
  // sends. It must hold no PUT, as the recap waits for the confirmation.
  standIn.calls.length = 0;
  await press('NEXT');
  await sees('Add Score (9/10)');
  expect(standIn.calls.filter((call) => call.startsWith('PUT'))).toEqual([]);
});

test('going back and forth keeps every choice, also "none", and never makes a second game', async () => {
  const { start, goTo, press, sees, back, user, newGames } = await openTeam(RUGBY);
  await start();
  await goTo(2);
  // The first location was proposed and is selected, so this tap clears it. Passing the step again
  // later must not propose it anew, which `locationId: 0` proves at the end.
  await press(/Quarry Meadow/);
  await goTo(3);
  await press('Add');
  await user.type(await screen.findByLabelText('Name'), 'Zebras');
  await press('SAVE');
  await waitFor(() => expect(isSelected(/Zebras/)).toBe(true));
  await press(/Zebras/); // the opponent can't be cleared
  await back();
  await back();
  await goTo(5);

  // The user goes back and changes the season while the game is being saved.
  const release = standIn.holdNext(/POST .*events/);
  await press('NEXT');
  await back();
  // Clears the proposed season while the request that carries it is still held. The change has to
  // reach the game afterwards, although it came too late for that request.
  await press(/This season/);
  await press('NEXT');
  await sees('Add Score (5/9)');
  // A second NEXT while the first save is unanswered. It must neither leave the step nor create
  // another game.
  await user.press(screen.getByText('NEXT'));
  await act(async () => release());
  await goTo(6);
  await press(/Sal Romero/);
  await back();
  await goTo(6);
  expect(isSelected(/Sal Romero/)).toBe(true);
  expect(newGames()).toMatchObject([{ title: 'vs Zebras', locationId: 0, seasonId: 0 }]);
});

test('a step waits for its list, whose first row it proposes, also if a link covers it meanwhile', async () => {
  await markGuidesSeen();
  const { start, goTo, press, sees, user, back, newGames } = await openTeam(RUGBY);
  await start();
  await goTo(3);
  // While the list of seasons is held, the user presses NEXT without having seen a proposal, and
  // the step has to stay.
  const release = standIn.holdNext(/GET .*seasons$/);
  await press('NEXT');
  await sees('Add Score (4/9)');
  await user.press(screen.getByText('NEXT'));
  const { id, teamId } = store.rows('events')[0]!;
  // The event's page now uses the event slice for itself, and the seasons arrive underneath it.
  // The proposal has to wait until the step is in view again, or the new game would end up without
  // a season.
  await act(async () => tapPush({ teamId: String(teamId), type: 'events', id: String(id) }));
  await act(async () => release());
  await untilQuiet();
  await back();
  await sees('Add Score (4/9)');
  await goTo(6);
  expect(nameOf('seasons', newGames()[0]!.seasonId)).toBe('This season');
});

test('a failed load or save in a step can be tried again', async () => {
  const { clearScoreSetting, start, goTo, press, sees, newGames } = await openTeam(RUGBY);
  await clearScoreSetting();
  standIn.failNext(/GET .*scoreSettings/, 'offline');
  await start();
  await press(/^retry$/i);
  standIn.failNext(/GET .*locations/, 'offline');
  await goTo(2);
  await press(/^retry$/i);
  await waitFor(() => expect(isSelected(/Quarry Meadow/)).toBe(true));
  await goTo(5);
  // Each failure is queued just before the step that sends the request: the setting at the start,
  // the locations at step 2, the game at 5 and its score at 6. The one game at the end shows that
  // repeating the save adds no second row.
  standIn.refuseNext(/POST .*events/, 503);
  await press('NEXT');
  await sees(/Failed to create event/);
  standIn.failNext(/GET .*\/score$/, 'offline');
  await goTo(6);
  await press(/^retry$/i);
  await sees('Tama Reid');
  expect(newGames()).toHaveLength(1);
});

test('after a lost reply, the game that the server has is taken and given the later changes', async () => {
  const { start, goTo, press, sees, back, newGames } = await openTeam(RUGBY);
  await start();
  await goTo(5);
  // The server stores the game, but the app sees a failure. After the opponent was changed, the
  // next save has to find that game and update it; posting again would leave two.
  standIn.failNext(/POST .*events/, 'replyLost', /GET .*events/);
  await press('NEXT');
  await sees(/Failed to create event/);
  await back();
  await back();
  await press(/Valley Rams/);
  await goTo(6);
  expect(newGames()).toMatchObject([{ title: 'vs Valley Rams' }]);
});

test('a retry never takes an earlier game that looks the same', async () => {
  const { start, goTo, press, sees, goHome, newGames } = await openTeam(RUGBY);
  await start();
  await goTo(6);
  await goHome();
  await start();
  await goTo(5);
  // This request never arrives, while the first round has left a game with the very same
  // proposals. Taking that one for the lost game would leave a count of 1 where 2 is expected.
  standIn.failNext(/POST .*events/, 'offline');
  await press('NEXT');
  await press(/^retry$/i);
  await sees('Add Score (6/9)');
  expect(newGames()).toHaveLength(2);
});

test.each([5, 4])(
  'an event that a link opens at step %i, during the save, gets no score; one game is made',
  async (step) => {
    await markGuidesSeen();
    const { start, goTo, press, back, sees, getState, newGames } = await openTeam(RUGBY);
    const other = store.rows('events').at(-1)!;
    await start();
    await goTo(5);
    const release = standIn.holdNext(/POST .*events/);
    await press('NEXT');
    // In this case the link opens over the season step, after the step that sent the save was
    // left.
    if (step === 4) await back();
    await act(async () => tapPush({ teamId: String(other.teamId), type: 'events', id: String(other.id) }));
    await waitFor(() => expect(getState().event.data.id).toBe(other.id));
    // The reply for the new game comes while the event slice holds the link's event. Work that
    // goes on from the reply must use the id in it, not whatever the slice holds.
    await act(async () => release());
    await untilQuiet();
    await back();
    await goTo(6);
    await sees('Tama Reid');
    expect(newGames()).toMatchObject([{ id: getState().score.data?.gameId }]);
    expect(store.find('scores', { eventId: other.id })).toBeUndefined();
  },
);

test('a step whose code is still loading when a link opens another game belongs to its own game', async () => {
  await markGuidesSeen();
  const { open, press, sees, user } = await openTeam(RUGBY);
  // The page of `other` is opened first, so its score is what the store holds when the wizard for
  // `own` begins.
  const [other, own] = store.rows('scores');
  await open('score', { gameId: other!.eventId });
  await sees('Lineups');
  await open('generalSportsKeepScore', { gameId: own!.eventId });
  await press('NEXT');
  await user.type(await screen.findByLabelText('Wrap up how the game went'), 'Muddy');
  await press('NEXT');
  await press(/^Privacy/);
  await user.press(await screen.findByRole('radio', { name: /^Followers/ }));
  await press('DONE');
  await sees('Score successfully added');
  // The typed word is expected at the end of the text, as the game may have had a recap before.
  expect(store.get('scores', own!.id)?.recap).toMatch(/Muddy$/);
  expect(store.get('events', own!.eventId)?.publishLevel).toBe('fan');
  expect(store.get('scores', other!.id)).toEqual(other);
});

test('the confirmation shows its own game, also if another one was opened before its code had loaded', async () => {
  const { open } = await openTeam(FUTSAL);
  const [other, own] = store.rows('scores');
  await open('score', { gameId: other!.eventId });
  await screen.findByLabelText('FT 3 - 1');
  // The score 3–1 of the first game is still loaded here, and the confirmation must not show it as
  // its own.
  await open('keepScoreConfirm', { gameId: own!.eventId });
  await screen.findByLabelText('FT 1 - 2');
});

test('"Edit Game Details" keeps a game without a tournament as it is', async () => {
  const { start, goTo, press, sees, back, getState } = await openTeam(FUTSAL);
  await start();
  await goTo(5);
  // The tournament was proposed, so this tap clears it.
  await press(/City League/);
  await goTo(6);
  await press(/Ken Abe/);
  await goTo(9);
  await press('Edit Game Details');
  await press(/^Tournament/);
  await sees('City League');
  await back();
  // Opening the list from the edit form loads the tournaments again. A proposal at that moment
  // would give the game a tournament that its user had cleared.
  expect(getState().event.formData.tournament).toBeUndefined();
});

test('a link to another game over the wizard leaves both games as they are', async () => {
  const { start, goTo, press, back, sees, newGames } = await openTeam(RUGBY);
  const other = store.rows('events')[0]!;
  const scoreId = store.find('scores', { eventId: other.id })!.id;
  const otherLineup = lineupOf(other.id);
  await start();
  await goTo(6);
  await press(/Rob Ellis/);
  await act(async () => tapPush({ teamId: String(other.teamId), type: 'scores', id: String(scoreId) }));
  await sees('Lineups');
  await back();
  // The tick set before the link is still unsaved here and has to be stored for the wizard's game.
  // Going back to step 5 and on again then repeats the saves, which must not touch the other game
  // either.
  await goTo(7);
  await back();
  await back();
  await goTo(6);
  expect(newGames().map(({ id }) => lineupOf(id))).toEqual([['Rob Ellis']]);
  expect(lineupOf(other.id)).toEqual(otherLineup);
  expect(store.get('events', other.id)).toEqual(other);
});

test('an opponent that is added for another game over the wizard isn’t chosen in it', async () => {
  const { start, goTo, press, user, back, getState, openModal } = await openTeam(RUGBY);
  await start();
  await goTo(3);
  await press(/Valley Rams/);
  // Takes an event that has an opponent, so that its edit form already has a choice that the new
  // one replaces.
  const { id, teamId } = store.rows('events').findLast(({ opponentId }) => opponentId)!;
  await act(async () => tapPush({ teamId: String(teamId), type: 'events', id: String(id) }));
  await openModal('editEvent', { eventId: id });
  await press(/^Opponent/);
  await press('Add');
  await user.type(await screen.findByLabelText('Name'), 'Zebras');
  await press('SAVE');
  // The new opponent belongs to the form opened over the wizard. The step underneath watches for
  // added entries as well and must leave this one alone.
  await waitFor(() => expect(getState().event.formData.opponent?.name).toBe('Zebras'));
  await back();
  await back();
  await screen.findByText(/\(3\/9\)/);
  await untilQuiet();
  expect(getState().event.formData.opponent?.name).toBe('Valley Rams');
});

test.each([
  ['is stored', 6, () => {}],
  ['is stored while another team is open', 6, () => {}],
  ['can’t be stored yet', 5, () => standIn.failNext(/POST .*events$/, 'offline')],
])('a wizard that a push closes while its game %s goes on with that game', async (name, step, arrange) => {
  const { actions, getState, goTo, newGames, press, sees, start } = await openTeam(RUGBY);
  await standIn.as(getState().auth.user!.email, 'POST', 'teams', { name: 'Night Owls', sportId: 2 });
  const pushFrom = (teamId: number) => act(async () => tapPush({ teamId: `${teamId}` }));
  // The second team was added on the server directly, so the app has to read its teams again
  // before a push can open it.
  await act(() => actions.refreshMyTeams());
  const ownTeam = getState().currentTeam.id!;
  await start();
  await goTo(5);
  arrange();
  // With the reply held, the push closes the wizard in the middle of its save. "Continue" may be
  // offered only once the outcome is known, as the place to go on from depends on it.
  const release = standIn.holdNext(/POST .*events$/);
  await press('NEXT');
  await pushFrom(name.includes('another') ? store.find('teams', { name: 'Night Owls' })!.id : ownTeam);
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  release();
  await press('Continue');
  // A stored game goes on at the lineup, step 6. If the request failed, the wizard returns to step
  // 5, where `goTo(6)` sends it again.
  await sees(`Add Score (${step}/9)`);
  await goTo(6);
  await press(/Tama Reid/);
  await goTo(7);
  await pushFrom(ownTeam);
  await press('Continue');
  await sees('Add Score (7/9)');
  await goTo(9);
  await press('DONE');
  await sees(/^The game was added/);
  await pushFrom(ownTeam);
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  expect(newGames()).toHaveLength(1);
});

test.each([
  ['its user', true],
  ['somebody else', false],
])('a wizard whose game %s has deleted can’t be continued', async (_, isOwn) => {
  const { actions, goTo, newGames, press, sees, start, user } = await openTeam(RUGBY);
  await start();
  await goTo(6);
  await press(/Tama Reid/);
  await goTo(7);
  await user.press(screen.getByRole('tab', { name: 'Events' }));

  await screen.findByText('“Add Score (7/9)” was closed. You can go on where you were.');
  const game = newGames()[0]!;
  // The app deletes the game itself and so knows at once that there is nothing to continue.
  if (isOwn) await act(() => actions.deleteEvent({ id: game.id, title: game.title }));
  else {
    // Removed behind the app's back, so the offer is still there. Pressing it has to find out that
    // the game is gone and withdraw it.
    store.remove('events', { id: game.id });
    await press('Continue');
    await untilQuiet();
    await sees(/has been deleted meanwhile/);
    expect(screen.queryByText('Add Score (7/9)')).toBeNull();
  }
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('a wizard that was left is over once its user has begun anew and created the game', async () => {
  const { getState, goTo, press, sees, start } = await openTeam(RUGBY);
  // The first round is closed at step 4, before a game exists. The second gets to step 6 and has
  // created one.
  for (const step of [4, 6]) {
    await start();
    await goTo(3);
    await press(/Valley Rams/);
    await goTo(step);
    if (step === 4) await act(async () => tapPush({ teamId: `${getState().currentTeam.id}` }));
  }
  await act(async () => tapPush({ teamId: `${getState().currentTeam.id}` }));
  // Step 6 is where the second round was left; the first would come back at step 4.
  await press('Continue');
  await sees('Add Score (6/9)');
  await press(/Tama Reid/);
  await goTo(9);
  await press('DONE');
  await sees(/^The game was added/);
  await act(async () => tapPush({ teamId: `${getState().currentTeam.id}` }));
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

/** The form for a point of a bout, over the wizard's seventh step. */
async function openPointOfBout() {
  const app = await openTeam(KENDO);
  const { goTo, press, start } = app;
  await start();
  await goTo(3);
  await press(/Ian Frost/);
  await goTo(4);
  await press(/Jun Oda/);
  await goTo(7);
  // A point belongs to a saved matchup, so one has to be added and saved before its details offer
  // "Add Score".
  await press('Add Matchup');
  await press('SAVE');
  await press(/Details/);
  await press('Add Score');
  return app;
}

test('a form that was open over a wizard step goes on with its own first values', async () => {
  const { getState, press, sees } = await openPointOfBout();
  await sees('Method');
  // Waits in real time, twice as long as the app allows for drawing, so that the form has settled
  // before the push closes it.
  await act(() => new Promise((resolve) => setTimeout(resolve, 2 * appConstants.DRAWING_TIME)));
  await act(async () => tapPush({ teamId: `${getState().currentTeam.id}` }));
  await press('Continue');
  await sees('Method');
  // Nobody has picked a method here, so this is the form's own first value, which has to be there
  // again after "Continue".
  expect(getState().scoreEntry.formData).toMatchObject({ method: { name: 'men' } });
});

test.each([
  ['a set', VOLLEYBALL, ['Keep Score'], 'Sunset Volleyball'],
  ['a shoot-out', ICE_HOCKEY, ['Add', 'Penalty Shootout'], 'Old Quarry Rugby'],
] as const)('%s that was typed before the back button is there again, with the recap typed since', async (...row) => {
  const [, sportId, buttons, side] = row;
  measureViews(); // the "Add" menu opens beside its button
  const { start, goTo, press, user, back } = await openTeam(sportId);
  const open = async () => {
    for (const button of buttons) await press(button);
    return screen.findByLabelText(side);
  };
  await start();
  await goTo(6);
  // Either name will do, so one pattern serves the member lists of both teams. `\W*` skips signs
  // in front of the name.
  await press(/^\W*(Kim Larsen|Tama Reid)/);
  await goTo(7);
  await user.paste(await open(), '3');
  await back();
  await goTo(8);
  await user.paste(screen.getByLabelText('Wrap up how the game went'), 'Muddy');
  await back();
  // The value was never saved, so it can come only from what the app kept when the form was left.
  expect(await open()).toHaveDisplayValue('3');
  await press('SAVE');
  await goTo(8);
  // Saving the set or shoot-out changes the same score that the recap belongs to, and the text
  // typed in between must survive that.
  expect(screen.getByLabelText('Wrap up how the game went')).toHaveDisplayValue('Muddy');
});

test('a bout’s point that was left with the back button is there again, whatever its method', async () => {
  const { back, press, user } = await openPointOfBout();
  await press(/^Method/);
  await press(/Kote$/);
  await user.paste(await screen.findByLabelText('Notes'), 'Late');
  await back();
  await press('Add Score');
  // A new form starts with another method than the one picked here, as the test of the first
  // values shows. So what was typed has to be found without comparing methods.
  expect(await screen.findByLabelText('Notes')).toHaveDisplayValue('Late');
});

test("a tournament's list starts the wizard with that tournament and its season, unless it was deleted", async () => {
  const { start, goTo, goHome, actions, newGames } = await openTeam(RUGBY);
  const { teamId } = store.rows('events')[0]!;
  const [season, cup] = [
    store.add('seasons', { teamId, name: 'Winter' }),
    store.add('tournaments', { teamId, name: 'Zed Cup' }),
  ];
  // Added after the two that are expected, and the demo's own rows come before them. Neither the
  // first nor the last row would pass by chance.
  store.add('tournaments', { teamId, name: 'Another' });
  store.add('seasons', { teamId, name: 'Another' });
  // The season is the one chosen in the list of tournament scores, which the season step prefers
  // to the first row.
  await act(async () => actions.change('tournamentScores.selectedSeasonId', season.id));
  await start(cup);
  await goTo(6);
  expect(newGames()).toMatchObject([{ seasonId: season.id, tournamentId: cup.id }]);

  // The wizard is started with a tournament that no longer exists. The game must get none, rather
  // than the first row of the list.
  store.remove('tournaments', { id: cup.id });
  await goHome();
  await start(cup);
  await goTo(6);
  expect(newGames().at(-1)).toMatchObject({ tournamentId: 0 });
});

describe('individual sports', () => {
  // The team's own players come first and the opponent's after them, whatever the order in which
  // they were picked.
  const playersOf = (eventId: number) => [
    ...store.where('players', { eventId }).map(({ player }) => nameOf('members', player)),
    ...store.where('opponentPlayers', { eventId }).map((row) => nameOf('opponentMembers', row.opponentPlayer)),
  ];

  test('both sides are picked, at most two each, and they outlast every later save', async () => {
    const { start, goTo, press, sees, back, user, newGames } = await openTeam(TENNIS);
    await start();
    await goTo(3);
    expect(screen.queryByText('NEXT')).toBeNull();
    // The third tap goes over the limit of two, and the message names the player who was left out.
    for (const name of [/^Beth Okafor/, /^Cara Lind/, /^Dora Weiss/]) await press(name);
    await sees(/^Only 2 can play on one side.*Dora Weiss/);
    await goTo(4);
    await press('Add');
    await user.type(await screen.findByLabelText('Nickname'), 'Lone Wolf');
    await press('SAVE');
    await waitFor(() => expect(isSelected(/^Lone Wolf/)).toBe(true));
    await goTo(7);
    await back();
    await goTo(7);
    // Four steps back from 7 is step 3, where the picks must still be shown after the game was
    // saved.
    for (let i = 0; i < 4; i++) await back();
    await waitFor(() => expect(isSelected(/^Cara Lind/)).toBe(true));
    await goTo(9);
    await press('DONE');
    await sees(/^The game was added/);
    expect(newGames()).toMatchObject([{ title: 'vs Lone Wolf' }]);
    expect(playersOf(newGames()[0]!.id)).toEqual(['Beth Okafor', 'Cara Lind', 'Lone Wolf']);
  });

  test('going back and forth changes only what the user changes, however late the players are loaded', async () => {
    const { start, goTo, press, back, newGames } = await openTeam(TENNIS);
    const backTo = async (step: number) => {
      while (!screen.queryByText(`Add Score (${step}/9)`)) await back();
    };
    await start();
    await goTo(3);
    await press(/^Alice Moreau/);
    await goTo(4);
    await press(/^Alex Reed/);
    await goTo(7);
    expect(newGames()).toMatchObject([{ title: 'vs Riverside Tennis Club' }]);
    // Stands for a change made elsewhere. Passing step 6 again must not send the title that the
    // wizard had made from the opponent's name.
    store.update('events', newGames()[0]!, { title: 'Club final' });
    for (let i = 0; i < 2; i++) {
      await backTo(6);
      await goTo(7);
    }
    await backTo(6);
    // Both lists are held while the user returns to step 3 and swaps a player. Their replies bring
    // the old pair, which must not undo the swap.
    const release = standIn.holdNext(/GET .*\/players$/);
    const releaseOpponents = standIn.holdNext(/GET .*\/opponentPlayers$/);
    await press('NEXT');
    await backTo(3);
    await press(/^Alice Moreau/);
    await press(/^Beth Okafor/);
    await act(async () => {
      release();
      releaseOpponents();
    });
    await untilQuiet();
    expect(isSelected(/^Beth Okafor/)).toBe(true);
    await goTo(7);
    expect(newGames()).toMatchObject([{ title: 'Club final' }]);
    expect(playersOf(newGames()[0]!.id)).toEqual(['Beth Okafor', 'Alex Reed']);
  });

  test("adding a player to a saved game keeps those it has, also when they can't be loaded at first", async () => {
    const { press, open } = await openTeam(TENNIS);
    const { id } = store.rows('events')[0]!;
    standIn.failNext(/GET .*\/players/, 'offline');
    await open('individualSportsAddPlayers', { gameId: id });
    await press(/^retry$/i);
    await press(/^Dora Weiss/);
    await press('NEXT');
    await waitFor(() => expect(screen.queryByText('Add Players')).toBeNull());
    // Just one player was tapped. The other two were unknown until the retry, and a save made from
    // the taps alone would have dropped them.
    expect(playersOf(id)).toEqual(['Alice Moreau', 'Dora Weiss', 'Alex Reed']);
  });

  test('a player who is still being added to a saved game can be taken out again', async () => {
    const { press, open, back } = await openTeam(TENNIS);
    const { id } = store.rows('events')[0]!;
    await open('individualSportsAddPlayers', { gameId: id });
    await press(/^Dora Weiss/);
    const release = standIn.holdNext(/GET .*\/players$/); // the save's own
    await press('NEXT');
    await back();
    await open('individualSportsAddPlayers', { gameId: id });
    // The first save is still waiting for its load, so the reopened form shows no players that may
    // be out of date.
    await screen.findByLabelText('Loading');
    await act(async () => release());
    await screen.findByRole('button', { name: /^Dora Weiss/ });
    expect(isSelected(/^Dora Weiss/)).toBe(true);
    await press(/^Dora Weiss/);
    await press('NEXT');
    await waitFor(() => expect(playersOf(id)).toEqual(['Alice Moreau', 'Alex Reed']));
  });

  test('a player who was not saved is picked when the form is opened again', async () => {
    const { press, open, back, sees } = await openTeam(TENNIS);
    const { id } = store.rows('events')[0]!;
    await open('individualSportsAddPlayers', { gameId: id });
    await press(/^Dora Weiss/);
    standIn.failNext(/POST .*\/players$/, 'offline');
    await press('NEXT');
    await sees(/^The players of the game were not saved/);
    await back();
    await open('individualSportsAddPlayers', { gameId: id });
    // The server doesn't have this player, so the app has kept the pick from the failed save. The
    // next save has to send it together with the new change.
    expect(isSelected(/^Dora Weiss/)).toBe(true);
    await press(/^Alice Moreau/); // takes her out
    await press('NEXT');
    await waitFor(() => expect(playersOf(id)).toEqual(['Dora Weiss', 'Alex Reed']));
  });

  test('a game’s form that is opened again during its save shows the saved players, however slowly they load', async () => {
    // Makes the app's look-up time out almost at once, so that the held loads count as slow. The
    // cast is there for the constant's literal type.
    jest.replaceProperty(appConstants, 'LOOK_UP_TIMEOUT', 10 as 5000);
    await storage.save('isShowedEventPublishSettingPop', true);
    const { press, open, back } = await openTeam(TENNIS);
    const { id: eventId } = store.rows('events')[0]!;
    await open('editEvent', { eventId });
    await press(/^Players/);
    await press(/^Dora/);
    await press('Back');
    const release = standIn.holdNext(/GET .*\/players$/); // the save's own
    await press('SAVE');
    await back();
    await open('editEvent', { eventId });
    await untilQuiet();
    // The save's looks and its follow-up, and the form's own.
    const loads = [1, 2, 3, 4].map(() => standIn.holdNext(/GET .*\/players$/));
    // Frees the first load of the save while the later ones are held. Until those arrive the form
    // has to keep loading, rather than show the players from before the save.
    await act(async () => release());
    await untilQuiet();
    expect(screen.getByLabelText('Loading')).toBeOnTheScreen();
    for (const load of loads) await act(async () => load());
    await screen.findByRole('button', { name: /^Players.*Alice Moreau\sDora Weiss/ });
  });

  test.each([
    ['individualSportsAddPlayers', 'replyLost'],
    ['individualSportsAddPlayers', 'offline'],
    ['editEvent', 'replyLost'],
  ] as const)('%s: who was swapped in a failed save (%s) can be swapped back', async (form, fault) => {
    await storage.save('isShowedEventPublishSettingPop', true);
    const { press, open, back } = await openTeam(TENNIS);
    const { id } = store.rows('events')[0]!;
    const isEvent = form === 'editEvent';
    const openForm = async () => {
      // Both ids are passed because one form takes `gameId` and the other `eventId`.
      await open(form, { gameId: id, eventId: id });
      await untilQuiet();
    };
    async function swap(...names: RegExp[]) {
      if (isEvent) await press(/^Players/);
      for (const name of names) await press(name);
      if (isEvent) await press('Back');
    }
    await openForm();
    await swap(isEvent ? /^Remove: Alice/ : /^Alice/, /^Dora/);
    // One pattern covers both forms, of which one posts the players and the other puts the event.
    // With `replyLost` the server has the swap, with `offline` it doesn't, and the app can't tell
    // which.
    standIn.failNext(/(POST .*\/players|PUT .*events\/\d+)$/, fault);
    const release = standIn.holdNext(/GET .*\/players$/); // the save's own
    await press(isEvent ? 'SAVE' : 'NEXT');
    await back();
    await openForm();
    // The load after the failed save fails as well, so the doubt remains while the user swaps
    // back. The original players must be the result in either case.
    standIn.failNext(/GET .*\/players$/, 'offline');
    await act(async () => release());
    await untilQuiet();
    await swap(isEvent ? /^Remove: Dora/ : /^Dora/, /^Alice/);
    await press(isEvent ? 'SAVE' : 'NEXT');
    await untilQuiet();
    expect(playersOf(id)).toEqual(['Alice Moreau', 'Alex Reed']);
    expect(screen.queryByText('Retry')).toBeNull();
  });

  test.each(['individualSportsAddPlayers', 'editEvent'] as const)(
    '%s: a player who was not saved is added with what is changed in a form opened anew',
    async (form) => {
      await storage.save('isShowedEventPublishSettingPop', true);
      const { press, open, back, sees, user } = await openTeam(TENNIS);
      const { id } = store.rows('events')[0]!;
      const isEvent = form === 'editEvent';
      const openForm = async () => {
        await open(form, { gameId: id, eventId: id });
        await untilQuiet();
      };
      await openForm();
      if (isEvent) await press(/^Players/);
      await press(/^Dora/);
      if (isEvent) await press('Back');
      standIn.failNext(/(POST .*\/players|PUT .*events\/\d+)$/, 'offline');
      await press(isEvent ? 'SAVE' : 'NEXT');
      await sees('Retry');
      await back();
      await openForm();
      // An unrelated change in the event's form, and a swap in the other one. Both have to carry
      // the unsaved player along.
      if (isEvent) await user.type(await screen.findByLabelText(/^Title/), '!');
      else for (const name of [/^Alice/, /^Beth/]) await press(name);
      await press(isEvent ? 'SAVE' : 'NEXT');
      await waitFor(() => expect(playersOf(id)).toContain('Dora Weiss'));
      // The event's form adds one player to the two it had. In the other form one is added and
      // another swapped, which makes three as well.
      expect(playersOf(id)).toHaveLength(3);
    },
  );

  test.each([
    ['individualSportsAddPlayers', 'offline'],
    ['individualSportsAddPlayers', 'replyLost'],
    ['editEvent', 'offline'],
  ] as const)('%s (%s): no "Retry" brings a player back who was swapped in a form opened anew', async (form, fault) => {
    await storage.save('isShowedEventPublishSettingPop', true);
    const { press, open, back } = await openTeam(TENNIS);
    const [id, other] = store.rows('events').map((it) => it.id) as [number, number];
    async function swap(...names: RegExp[]) {
      await open(form, { gameId: id, eventId: id });
      await untilQuiet();
      // The event's form picks players on a page of its own, so its list of presses begins and
      // ends with the way there and back.
      const buttons = form === 'editEvent' ? [/^Players/, ...names, 'Back', 'SAVE'] : [...names, 'NEXT'];
      for (const button of buttons) await press(button);
      await untilQuiet();
    }
    standIn.failNext(/(POST .*\/players|PUT .*events\/\d+)$/, fault);
    await swap(/^Alice/, /^Dora/);
    await screen.findByText('Retry');
    await back();
    // Opening another game's form in between makes sure that the next swap doesn't continue in the
    // form that failed.
    await open(form, { gameId: other, eventId: other });
    await untilQuiet();
    await back();
    await swap(/^Dora/, /^Beth/);
    // The failed save would put back the player who has been swapped out since, so its "Retry" has
    // to be gone by now.
    expect(screen.queryByText('Retry')).toBeNull();
    expect(playersOf(id).sort()).toEqual(['Alex Reed', 'Beth Okafor']);
  });
});

test.each([
  ['pushed', undefined, 'DONE', 'feed'],
  ['as a saving modal', { isModal: true, isSaveButton: true }, 'SAVE', 'feed'],
  ['before the play-by-play', { isModal: true }, 'NEXT', 'playByPlay'],
  ['before the goalies', { selectGoalieLineups: true }, 'NEXT', 'selectGoalieLineups'],
])("the lineup picker, %s, starts from the game's lineup", async (_, params, button, lastRoute) => {
  const app = await openTeam(RUGBY);
  const { id } = store.rows('events')[0]!;
  const before = lineupOf(id);
  await act(async () => app.actions.fetchEvent(id));
  // The two cases with `isModal` are opened as a modal, since their way out differs from that of a
  // pushed screen.
  await (params && 'isModal' in params ? app.openModal : app.open)('selectLineups', { gameId: id, ...params });
  await app.press(/Sal Romero/);
  await app.press(/Huw Bevan/);
  await app.press(button);
  await waitFor(() => expect(app.navigator.getCurrentRoutes().at(-1)?.name).toBe(lastRoute));
  // Two taps take one member out and add another at the end. Everybody else stays in without being
  // tapped, as the picker lays the ticks over the saved lineup.
  expect(lineupOf(id)).toEqual([...before.filter((name) => name !== 'Huw Bevan'), 'Sal Romero']);
});

test('a lineup can be changed on a dead line once its members were read', async () => {
  const app = await openTeam(RUGBY);
  const { id } = store.rows('events')[0]!;
  await app.open('selectLineups', { gameId: id });
  await screen.findByRole('button', { name: /Sal Romero/ });
  await app.back();
  // The first visit has read the members, so the list can still be shown without a connection. The
  // save fails, and its "Retry" has to work once the line is back.
  const reconnect = standIn.cutLine();
  await app.open('selectLineups', { gameId: id });
  await app.press(/Sal Romero/);
  await app.press('DONE');
  await screen.findByText(/not saved/);
  reconnect();
  await app.press('Retry');
  await waitFor(() => expect(lineupOf(id)).toContain('Sal Romero'));
});
