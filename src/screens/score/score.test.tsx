/*
 * Runs the score screens against standIn's server and checks both what is visible and what ends up
 * stored there. Most cases open a scored game through openGame, act as a user would, and then
 * disturb things with a refused, lost or delayed reply or with a change made directly in standIn's
 * store. Such a change stands for another scorer, as the app learns of it only by fetching again.
 * Expectations on store concern the server side, those on getState the app's own state, and the
 * two may differ until a reply has arrived.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { openMvpForm } from '@/navigation/openers/openMvpForm';
import { untilQuiet } from '../../../test/faults/faultTable';
import { tapPush } from '../../../test/pushAndLinkMocks';
import { mountSmallTeam } from '../../../test/smallTeam';

const { standIn } = globalThis;
const { store } = standIn;

const FUTSAL = 2;
const RUGBY = 46;
/**
 * The labels of both inputs also serve to tell whether a form is still open.
 */
const RECAP_INPUT = 'Wrap up how the game went';
const NOTE_INPUT = 'Explain the reasons for selection';

/**
 * Opens the first scored game of a small team and adds helpers bound to it. The second scored game
 * is there for cases in which something else comes between.
 */
async function openGame(sportId: number, options?: { person: number }) {
  const app = await mountSmallTeam(sportId, options);
  const [gameId = 0, otherId = 0] = app.scoredGameIds;
  await app.openScore(gameId);
  // Looks the score up at each call, so it reflects what the server holds at that moment. After a
  // deletion the result is undefined despite the assertion.
  const stored = (eventId = gameId) => store.find('scores', { eventId })!;
  const push = (type: string, eventId: number) =>
    act(async () => tapPush({ type, id: String(stored(eventId).id), teamId: String(stored(eventId).teamId) }));
  return { ...app, gameId, otherId, stored, push };
}

// Covers two ways in which saving a recap could damage a score: sending outdated counts along with
// it, and writing to whichever game the store holds by then.
test('a recap changes only the recap, also when the result changed while it was typed and a link opened another game', async () => {
  const { gameId, otherId, stored, push, press, pressTab, user, back, getState } = await openGame(FUTSAL);
  await pressTab('Recap');
  await press('Edit Recap');
  await user.type(await screen.findByLabelText(RECAP_INPUT), ' Late winner.');
  // Typing stays in the form; the loaded score must not change before the save.
  expect(getState().score.data!.recap).not.toContain('Late winner');

  // The app isn't told of this shootout. A save built from the score as it was loaded would erase
  // the 4 and the 2.
  store.update('scores', stored(), { penaltyShootout: true, usPenaltyShootout: 4, opponentPenaltyShootout: 2 });
  await push('scores', otherId);
  // The store has to hold the other game before going back, or the case would not be tested.
  await waitFor(() => expect(getState().score.data?.gameId).toBe(otherId));
  await back();
  await press('SAVE');
  expect(await screen.findByText(/fitter after it\. Late winner\./)).toBeVisible();
  expect(stored(gameId)).toMatchObject({ penaltyShootout: true, usPenaltyShootout: 4, opponentPenaltyShootout: 2 });
  expect(stored(otherId).recap).toBe('');
});

// Mounts the team directly, since openGame starts from a game that has a score.
test('a game without a score gets no recap, with which it would be stored as 0–0', async () => {
  const { games, openScore, press, pressTab } = await mountSmallTeam(FUTSAL);
  await openScore(games.unscored);
  await pressTab('Recap');
  await press('Edit Recap');
  expect(await screen.findByText('Enter the score first. Then you can write the recap.')).toBeVisible();
  expect(screen.queryByLabelText(RECAP_INPUT)).toBeNull();
});

test('a recap that failed to save stays in its form and can be sent again', async () => {
  const { stored, press, pressTab, user } = await openGame(FUTSAL);
  await pressTab('Recap');
  await press('Edit Recap');
  await user.type(await screen.findByLabelText(RECAP_INPUT), '!');
  // Refuses just the next matching request, so the retry below gets through.
  standIn.refuseNext(/PUT .*scores/, 503);
  await press('SAVE');
  expect(await screen.findByText('The recap was not saved.')).toBeVisible();
  await press(/Retry/i);
  // The text ends with one exclamation mark after the original full stop, so the retry sent the
  // typed text and didn't append it twice.
  await waitFor(() => expect(stored().recap).toMatch(/it\.!$/));
});

test('a recap whose reply was lost isn’t offered with “Continue” once it was opened again and saved', async () => {
  const { back, press, pressTab, user } = await openGame(FUTSAL);
  await pressTab('Recap');
  await press('Edit Recap');
  await user.type(await screen.findByLabelText(RECAP_INPUT), '!');
  // With replyLost the server carries out the request and only its answer fails to arrive. The app
  // reports a failure although the recap is stored.
  standIn.failNext(/PUT .*scores/, 'replyLost');
  await press('SAVE');
  await screen.findByText('The recap was not saved.');
  await back();
  await press('Edit Recap');
  await untilQuiet();
  await press('SAVE');
  await untilQuiet();
  // The form has closed, so the second save was accepted, and nothing is left over that "Continue"
  // could offer.
  expect(screen.queryByLabelText(RECAP_INPUT)).toBeNull();
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

// The editor is opened while the recap's request is still held, so its form starts from data that
// is about to change. That must not pass for a change made by the user.
test('an editor that is opened while a recap is being saved has no changes of its own to go on with', async () => {
  const { back, gameId, open, press, pressTab, stored, user } = await openGame(FUTSAL);
  await pressTab('Recap');
  await press('Edit Recap');
  await user.type(await screen.findByLabelText(RECAP_INPUT), '!');
  // Holds the next matching request until the returned function is called.
  const release = standIn.holdNext(/PUT .*scores/);
  await press('SAVE');
  await back();
  await open('editScoreFromScoreTop', { gameId });
  await screen.findByText('Extra Time');
  await untilQuiet();
  // Counted before the release, so that the wait below notices a request made as a result of it.
  const callCount = standIn.calls.length;
  release();
  await waitFor(() => expect(standIn.calls.length).toBeGreaterThan(callCount)); // it looks whether the recap is still there
  await untilQuiet();
  await back();
  expect(stored().recap).toMatch(/!$/);
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

// The push leads to the recap, yet the first load of the score fails. The retry must still end on
// the Recap tab and not on the usual first page.
test('a push about a recap opens on it; a score that fails to load offers a retry', async () => {
  const app = await mountSmallTeam(FUTSAL);
  const { id, teamId } = store.find('scores', { eventId: app.scoredGameIds[0] })!;
  standIn.refuseNext(/GET .*scores\/\d+/, 503);
  await act(async () => tapPush({ type: 'scoreReport', id: String(id), teamId: String(teamId) }));
  await app.press(/Retry/i);
  expect(await screen.findByText(/Level at the break/)).toBeVisible();
  expect(screen.getByRole('tab', { name: 'Recap' })).toBeSelected();
});

test('marked lineup entries are deleted together, and DELETE is offered only on their page', async () => {
  const { gameId, press, pressTab, goHome } = await openGame(FUTSAL);
  // Counts the entries on the server, not the rows on screen.
  const lineup = () => store.where('lineups', { eventId: gameId }).length;
  await pressTab('Lineups');
  const before = lineup();
  await press(/^Jon Weller/);
  await press(/^Ken Abe/);
  await pressTab('Recap');
  // The marks themselves survive the change of tab: DELETE works again below without marking
  // anybody anew.
  expect(screen.queryByText('DELETE')).toBeNull();
  await pressTab('Lineups');
  await press('DELETE');
  await waitFor(() => expect(screen.queryByText('DELETE')).toBeNull());
  // Exactly the two marked entries are gone, which also rules out a deletion of the whole lineup.
  expect(lineup()).toBe(before - 2);
  expect(screen.queryByText('Jon Weller')).toBeNull();
  await goHome();
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

// The question has to name the MVPs that would be lost, and to appear as well when the app can't
// find out whether there are any. Nothing may be deleted before it is answered with OK.
test('an MVP is taken out of the lineup only after a question', async () => {
  const { gameId, press, pressTab, navigator } = await openGame(FUTSAL);
  const mvps = () => store.where('mvps', { eventId: gameId }).length;
  await pressTab('Lineups');
  await press(/^Ken Abe/);
  standIn.failNext(/getGameMostValuablePlayers/, 'offline'); // so he may be one
  await press('DELETE');
  // The pattern wants white space right after MVP, so it matches the wording without a name, used
  // when the MVPs couldn't be fetched.
  await screen.findByText(/will be lost:\s+• MVP\s/);
  await press('Cancel');
  // Ken Abe is still marked after the cancel, so this tap takes his mark away and leaves Dani
  // Ortega as the only one.
  await press(/^Ken Abe/);
  await press(/^Dani Ortega/);
  await press('DELETE');
  await screen.findByText(/will be lost:\s+• MVP: Dani Ortega/);
  await press('Cancel');
  await act(async () => navigator.push('selectLineups', { gameId }));
  await press(/^Dani Ortega/);
  await press(/^Ken Abe/);
  const entry = { eventId: gameId, teamMemberId: store.find('members', { name: 'Ken Abe' })!.id };
  // Added after the picker was opened. The question can name Ken Abe only if the MVPs are fetched
  // again at DONE.
  store.add('mvps', { eventId: gameId, playerId: store.find('lineups', entry)!.id }); // by somebody else
  await press('DONE');
  await screen.findByText(/will be lost:\s+• MVP: Dani Ortega, Ken Abe/);
  // One MVP from the start and one just added: neither is lost while the question is open.
  expect(mvps()).toBe(2);
  await press('OK');
  await waitFor(() => expect(mvps()).toBe(0));
});

// Follows one MVP through creation, change and deletion. The reload and the lost reply both tempt
// the app to forget or repeat what was entered.
test('an MVP is named once although its reply was lost and the score reloaded meanwhile, then changed and deleted', async () => {
  const app = await openGame(FUTSAL);
  const { gameId, press, pressTab, user, actions, getState } = app;
  const mvps = () => getState().gameMvp.data.map(({ player, note }) => `${player.name}: ${note}`);
  await pressTab('Lineups');
  await act(async () => openMvpForm(app, gameId));
  await press(/^MVP/);
  await press(/^Ken Abe/);
  await user.type(await screen.findByLabelText(NOTE_INPUT), 'Assist');
  // The reload happens while the form is open, and the typed note has to outlast it.
  await act(async () => void (await actions.reloadScore(gameId)));
  standIn.failNext(/createGameMostValuablePlayers/, 'replyLost', /getGameMostValuablePlayers/);
  await press('SAVE');
  await press(/Retry/i);
  // Ken Abe is listed once although creating him was tried twice.
  await waitFor(() => expect(mvps()).toEqual(['Dani Ortega: Two goals', 'Ken Abe: Assist']));

  const { id: mvpId, player } = getState().gameMvp.data[1]!;
  await act(async () => app.navigator.push('mvp', { gameId, mvpId, playerId: player.id }));
  await press('More actions');
  await user.press(await screen.findByText('Edit'));
  await press(/^MVP/);
  await press(/^Leo Brandt/);
  await press('SAVE');
  // Only the player changed; the note "Assist" was kept from the earlier save.
  await waitFor(() => expect(mvps()).toEqual(['Dani Ortega: Two goals', 'Leo Brandt: Assist']));
  await press('More actions');
  await user.press(await screen.findByText('Delete'));
  await press('OK');
  await waitFor(() => expect(mvps()).toEqual(['Dani Ortega: Two goals']));
});

test('an MVP whose reply was lost isn’t replaced by the next one', async () => {
  const app = await openGame(FUTSAL);
  const name = async (player: RegExp) => {
    await act(async () => openMvpForm(app, app.gameId));
    await app.press(/^MVP/);
    await app.press(player);
    await app.press('SAVE');
    await untilQuiet();
    // A failed save leaves the form open. It is closed here so that the next call starts from the
    // same screen.
    if (screen.queryByLabelText(NOTE_INPUT)) await app.back();
  };
  await app.openModal('editScoreFromScoreTop', { gameId: app.gameId });
  standIn.failNext(/createGameMostValuablePlayers/, 'replyLost');
  await name(/^Ken Abe/);
  await name(/^Leo Brandt/);
  // Three are expected: the one from the start, Ken Abe whose reply was lost, and Leo Brandt. Two
  // would mean that Leo Brandt had overwritten Ken Abe.
  expect(store.where('mvps', { eventId: app.gameId })).toHaveLength(3);
});

test('an open MVP is still found, and deleted, after others have saved the scoreboard', async () => {
  const { gameId, press, pressTab, user, actions } = await openGame(FUTSAL);
  // Replaces the MVP by a copy without its id, for which the store assigns another. Player and
  // note stay the same.
  const giveNewId = () => {
    const { id, ...mvp } = store.find('mvps', { eventId: gameId })!;
    store.remove('mvps', { id });
    store.add('mvps', mvp);
  };
  await pressTab('Lineups');
  await user.press(screen.getAllByRole('button', { name: /Dani Ortega/ })[0]!);
  giveNewId();
  // After this fetch the app knows the new id, while the open page's route still has the old one.
  await act(async () => void (await actions.fetchGameMvps(gameId)));
  expect(await screen.findByText('Two goals')).toBeVisible();
  // This time nothing is fetched, so the deletion starts from an id that the server no longer has.
  giveNewId();
  await press('More actions');
  await user.press(await screen.findByText('Delete'));
  await press('OK');
  await untilQuiet();
  expect(store.where('mvps', { eventId: gameId })).toEqual([]);
});

test('whoever names an MVP is told what another coach has deleted meanwhile, and picks from the lineup as it is now', async () => {
  const app = await openGame(FUTSAL);
  const { gameId, press } = app;
  const { teamId } = store.get('events', gameId)!;
  // Sends a real request under another account, so the server applies its own rules, unlike a
  // direct change to the store.
  const deleteElsewhere = (path: string, body?: object) =>
    standIn.as('sal@example.com', 'DELETE', `teams/${teamId}/events/${gameId}/${path}`, body);
  await act(async () => openMvpForm(app, gameId));
  await press(/^MVP/);
  await press(/^Ken Abe/);
  const { id } = store.find('lineups', {
    eventId: gameId,
    teamMemberId: store.find('members', { name: 'Ken Abe' })!.id,
  })!;
  // Ken Abe leaves the lineup after being chosen, which makes the save refer to an entry that no
  // longer exists.
  await deleteElsewhere(`scores/${store.find('scores', { eventId: gameId })!.id}/lineups`, [{ id }]);
  await press('SAVE');
  await screen.findByText('The MVP was not saved.');
  // The lineup has to be reloaded by now, as the picker must offer Leo Brandt and no longer Ken
  // Abe.
  await untilQuiet();
  await press(/^MVP/);
  await screen.findByRole('button', { name: /^Leo Brandt/ });
  expect(screen.queryByRole('button', { name: /^Ken Abe/ })).toBeNull();
  await press(/^Leo Brandt/);
  // Now the whole score goes. The message must say so instead of repeating that the MVP was not
  // saved.
  await deleteElsewhere('score');
  await press('SAVE');
  await screen.findByText('This game’s score has been deleted.');
});

test('MVPs that are refused, as one has left the lineup, leave the game’s MVPs as they were', async () => {
  const { gameId, actions, getState } = await openGame(FUTSAL);
  const before = store.where('mvps', { eventId: gameId });
  // Makes sure that there is something to lose; comparing two empty lists at the end would prove
  // nothing.
  expect(before).toHaveLength(1);
  const saved = getState().gameMvp.data;
  // The row keeps the player's other data but carries an entry id outside the lineup. It stands
  // before the valid row, so a partial save would show.
  const left = { player: { ...saved[0]!.player, id: 9999 }, note: '' };
  await act(async () => actions.setMvpFormData([left, ...saved], saved));
  // A refusal is reported in the result and not thrown.
  await act(async () => expect(await actions.updateGameMvps(gameId)).toMatchObject({ ok: false }));
  expect(store.where('mvps', { eventId: gameId })).toEqual(before);
});

test('an MVP whom two scorers delete at the same moment is gone for both', async () => {
  const { gameId, actions, getState } = await openGame(FUTSAL);
  const [mvp] = getState().gameMvp.data;
  const release = standIn.holdNext(/getGameMostValuablePlayers/);
  // Cleared so that the single call awaited below is the one made by the deletion.
  standIn.calls.length = 0;
  const deleted = actions.deleteGameMvp(mvp!);
  await waitFor(() => expect(standIn.calls).toHaveLength(1));
  // The other scorer's deletion falls between this scorer's request for the MVPs and its answer.
  store.remove('mvps', { eventId: gameId });
  release();
  // Finding the MVP already gone counts as success, because the outcome is what was wanted.
  expect(await deleted).toMatchObject({ ok: true });
});

// Both scorers start from "Two goals". One adds "Fast and fair" below it in two attempts, the
// other puts "Calm" above it, and the merged note must hold each line once.
test('who goes on with an MVP’s note after a lost reply keeps the line that another scorer has added', async () => {
  const app = await openGame(FUTSAL);
  const { gameId, press, user } = app;
  const mvp = () => store.find('mvps', { eventId: gameId })!;
  await act(async () => openMvpForm(app, gameId, mvp().id));
  await user.type(await screen.findByLabelText(NOTE_INPUT), '\nFast');
  standIn.failNext(/updateGameMostValuablePlayer/, 'replyLost');
  await press('SAVE');
  await untilQuiet();
  // Continues the line whose first half is already stored, so the second save must replace "Fast"
  // and not add another line beside it.
  await user.type(screen.getByLabelText(NOTE_INPUT), ' and fair');
  const { id, ...stored } = mvp();
  store.remove('mvps', { id }); // a scoreboard that is saved gives its MVPs new ids
  store.add('mvps', { ...stored, note: `Calm\n${stored.note}` });
  await press('SAVE');
  await waitFor(() => expect(mvp().note).toBe('Calm\nTwo goals\nFast and fair'));
});

// Runs once with a normal reply and once with a lost one; either way the first save is carried out
// on the server. The form that is opened again has to show that result and be able to undo it.
test.each([undefined, 'replyLost'] as const)(
  'an MVP’s form that is opened again while it is being saved waits for that, and can put it back (%s)',
  async (fault) => {
    const app = await openGame(FUTSAL);
    const { gameId, press, user, back } = app;
    const mvp = () => store.find('mvps', { eventId: gameId })!;
    // Remembers the original player and note, to which the second save returns.
    const { id, playerId, note } = mvp();
    await act(async () => openMvpForm(app, gameId, id));
    await user.type(await screen.findByLabelText(NOTE_INPUT), '!');
    await press(/^MVP/);
    await press(/^Ken Abe/);
    if (fault) standIn.failNext(/updateGameMostValuablePlayer/, fault);
    // Holding this request keeps the save unfinished while the form is closed and opened again.
    const release = standIn.holdNext(/getGameMostValuablePlayers/); // the save's own
    await press('SAVE');
    await back();
    await act(async () => openMvpForm(app, gameId, id));
    await screen.findByText('Saving…');
    await act(async () => release());
    await untilQuiet();
    // The first save did reach the server, so putting the old values back is a real second change.
    expect(mvp().note).toBe(`${note}!`);
    expect(await screen.findByRole('button', { name: /Ken Abe/ })).toBeVisible();
    const input = screen.getByDisplayValue(`${note}!`);
    await user.clear(input);
    await user.type(input, note);
    await press(/^MVP/);
    await press(/^Dani Ortega/);
    await press('SAVE');
    await waitFor(() => expect(mvp()).toMatchObject({ playerId, note }));
  },
);

// Like the case before, but the form of another game is opened in between. The wait must belong to
// the MVP being saved, not to whichever form came last.
test.each([undefined, 'offline', 'replyLost'] as const)(
  'an MVP’s form that is opened again while it is being saved waits also after another game’s (%s)',
  async (fault) => {
    const app = await openGame(FUTSAL);
    const { gameId, otherId, press, user, back } = app;
    const mvp = () => store.find('mvps', { eventId: gameId })!;
    const { id, note } = mvp();
    const edit = () => act(async () => openMvpForm(app, gameId, id));
    await edit();
    await user.type(await screen.findByLabelText(NOTE_INPUT), '!');
    if (fault) standIn.failNext(/updateGameMostValuablePlayer/, fault);
    const release = standIn.holdNext(/getGameMostValuablePlayers/); // the save's own
    await press('SAVE');
    await back();
    await act(async () => openMvpForm(app, otherId));
    await untilQuiet();
    await back();
    await edit();
    await act(async () => release());
    // The typed "!" is there again in all three cases, even offline, where the first save never
    // reached the server.
    await user.type(await screen.findByDisplayValue(`${note}!`), ' Fast');
    await press('SAVE');
    // The note contains one "!", so the text that was brought back was not merged with itself.
    await waitFor(() => expect(mvp().note).toBe(`${note}! Fast`));
    expect(screen.queryByText('Retry')).toBeNull();
  },
);

// In the first case the server already has Ken Abe, and the next save must turn him into Leo
// Brandt. In the second another scorer has named him, and both notes are joined: "Fast" and
// "Assist" become two lines.
test.each([
  ['whose reply was lost is changed with what is entered next', 'replyLost', 'Leo Brandt', 'Assist'],
  ['that somebody else has added meanwhile keeps both notes', 'offline', 'Ken Abe', 'Fast\nAssist'],
] as const)('a new MVP %s', async (_, fault, name, note) => {
  const app = await openGame(FUTSAL);
  const { gameId, press, user } = app;
  const entryOf = (member: string) =>
    store.find('lineups', { eventId: gameId, teamMemberId: store.find('members', { name: member })!.id })!;
  await act(async () => openMvpForm(app, gameId));
  await press(/^MVP/);
  await press(/^Ken Abe/);
  standIn.failNext(/createGameMostValuablePlayers/, fault, /getGameMostValuablePlayers/);
  await press('SAVE');
  await untilQuiet();
  const { id: playerId, teamId } = entryOf('Ken Abe');
  // Needed only offline, where the app's own request stored nothing. After a lost reply the MVP is
  // there already.
  if (fault === 'offline') store.add('mvps', { teamId, eventId: gameId, playerId, note: 'Fast' });
  await user.type(await screen.findByLabelText(NOTE_INPUT), 'Assist');
  await press(/^MVP/);
  await press(new RegExp(`^${name}`));
  await press('SAVE');
  await untilQuiet();
  // Skips the MVP that was there from the start. The comparison also checks the length, so a
  // second added MVP would fail it.
  const [, ...added] = store.where('mvps', { eventId: gameId });
  expect(added).toMatchObject([{ playerId: entryOf(name).id, note }]);
});

// Another scorer names the same player twice: first beside a new MVP, then beside a change of an
// existing one. Each time a single MVP remains, with the other scorer's note.
test('an MVP is named only once beside another scorer, and keeps the newer note', async () => {
  const app = await openGame(FUTSAL);
  const { gameId, press, type, back } = app;
  // An MVP's playerId refers to a lineup entry, so the member's own id would not match.
  const idOf = (name: string) =>
    store.find('lineups', { eventId: gameId, teamMemberId: store.find('members', { name })!.id })!.id;
  const mvps = () => store.where('mvps', { eventId: gameId }).map(({ playerId, note }) => [playerId, note]);
  const [ken, leo] = [idOf('Ken Abe'), idOf('Leo Brandt')];
  const { id: danisId, teamId } = store.find('mvps', { eventId: gameId })!;
  const addAsOther = (playerId: number) => store.add('mvps', { teamId, eventId: gameId, playerId, note: 'Fast' });
  const choose = async (name: RegExp, mvpId?: number) => {
    await act(async () => openMvpForm(app, gameId, mvpId));
    await press(/^MVP/);
    await press(name);
  };

  await choose(/^Ken Abe/);
  await type(NOTE_INPUT, 'Old');
  standIn.failNext(/createGameMostValuablePlayers/, 'offline');
  await press('SAVE');
  await screen.findByText('Retry');
  await back();
  // The earlier attempt stored nothing, so the "Old" note exists only in the app when the other
  // scorer's "Fast" arrives.
  await choose(/^Ken Abe/);
  addAsOther(ken);
  await press('SAVE');
  await app.isGone('Retry');
  // Dani Ortega's MVP is to become Leo Brandt, whom the other scorer names at the same time.
  await choose(/^Leo Brandt/, danisId);
  addAsOther(leo);
  await press('SAVE');
  await untilQuiet();
  // Leo Brandt comes first because he took over the existing MVP's place; the other scorer's
  // separate MVP for him is gone.
  expect(mvps()).toEqual([
    [leo, 'Fast'],
    [ken, 'Fast'],
  ]);
  expect(store.get('mvps', danisId)).toMatchObject({ playerId: leo }); // so its open page shows the new player
});

// The two choices differ in what happens to the event: OK deletes the score alone, the longer one
// takes the event with it.
test.each([
  { who: 'a member', person: -1, choice: 'OK', keepsEvent: true },
  { who: 'an administrator', person: 0, choice: 'Delete Event with the Score', keepsEvent: false },
])('$who deletes a score from its menu', async ({ person, choice, keepsEvent }) => {
  const { gameId, stored, press, user } = await openGame(RUGBY, { person });
  await press('More actions');
  const item = await screen.findByText('Delete Score');
  // The item for editing the game is visible just to the administrator, the same person who may
  // delete the event.
  expect(!!screen.queryByText('Edit Game Details')).toBe(!keepsEvent);
  await user.press(item);
  await user.press(await screen.findByText(choice));
  await waitFor(() => expect(stored()).toBeUndefined());
  expect(!!store.get('events', gameId)).toBe(keepsEvent);
  expect(screen.queryByRole('tab', { name: 'Recap' })).toBeNull();
});

test('a like changes only its own game, and is taken back when it fails; a comment is counted', async () => {
  const { gameId, otherId, actions, getState, user, press, back, navigator } = await openGame(RUGBY);
  const shown = () => getState().score.data!;
  await waitFor(() => expect(shown()).toBeDefined());
  const { likesCount, commentsCount } = shown();
  // The 7 belongs to the other game and must not show up in the score on screen.
  await act(async () => void (await actions.likeScore({ gameId: otherId, likesCount: 7 })));
  // Two refusals are queued, so a repeated request would fail as well.
  for (let i = 0; i < 2; i++) standIn.refuseNext(/likeScore/, 503);
  await act(async () => void (await actions.likeScore(shown())));
  // Neither like may leave a trace: the first was for another game, the second failed and was
  // taken back.
  expect(shown()).toMatchObject({ liked: false, likesCount });

  await act(async () => navigator.push('scoreComments', { gameId }));
  await user.type(await screen.findByLabelText(/Write a comment/i), 'What a game');
  await press('Send');
  expect(await screen.findByText('What a game')).toBeVisible();
  await back();
  // Compared with the count from before the comment, so the score's own count must have followed.
  await waitFor(() => expect(shown().commentsCount).toBe(commentsCount + 1));
});
