// The writes that the score entries of all sports share, tried on lacrosse.
import { act, screen, waitFor } from '@testing-library/react-native';
import { appConstants } from '@/config/appConstants';
import { type LacrosseApp, MEN, openLacrosseGame, WOMEN } from '../lacrosse';
import { tapPush } from '../pushAndLinkMocks';
import { untilQuiet } from './faultTable';

const { standIn } = globalThis;
const { store } = standIn;

/** How an entry whose write has failed is looked for: at once, and before it is sent once more by itself. */
const read = /GET .*score$/;
/**
 * To be spread into failNext. With both look-ups dead the app can't find out what became of the
 * entry, which leaves it to the Retry button.
 */
const reads = [read, read];

const player = (app: LacrosseApp) => app.pick('Player', 'Bob Cole');
/**
 * Returns a step for the table below that picks the player before it types.
 */
const withPlayer = (label: string, text: string) => async (app: LacrosseApp) => {
  await player(app);
  await app.type(label, text);
};
const fromOpponentList = 'opponent';

// Some texts are typed otherwise than a server would keep them, such as ' 12 ' with blanks and
// '007' with zeros. A retry that compared them as typed wouldn't find the stored entry and would
// add a second.
test.each([
  ['Shot', 'shots', WOMEN, 'our', (app: LacrosseApp) => app.pick('Shot', 'Bob Cole')],
  ['Shot', 'shots', MEN, fromOpponentList, (app: LacrosseApp) => app.pick('Goalie', 'Bob Cole')],
  ['Draw', 'draws', WOMEN, fromOpponentList, withPlayer('Time, Sec', '75')],
  ['Face-Off', 'faceOffs', MEN, 'our', withPlayer('Opponent', ' 12 ')],
  ['Ground Ball', 'groundBalls', MEN, 'our', withPlayer('Count', '007')],
  ['Possession', 'possessions', WOMEN, fromOpponentList, (app: LacrosseApp) => app.type('Ends At, Min', '03')],
  ['Intercept', 'intercepts', WOMEN, 'our', player],
  ['Clear', 'clears', MEN, fromOpponentList, (app: LacrosseApp) => app.type('Failure', '1')],
  ['Foul', 'fouls', MEN, 'our', (app: LacrosseApp) => app.pick('Foul Type', 'Offside')],
] as const)(
  '%s (%s, sport %i, %s side): stored once if its reply is lost and it is retried',
  async (stat, table, sportId, side, fill) => {
    const app = await openLacrosseGame(sportId);
    await app.openList(stat);
    // Has to come before Add, so that the form is opened for the opponent's side.
    if (side === fromOpponentList) await app.press('Switch Team');
    await app.press('Add');
    await fill(app);
    standIn.failNext(new RegExp(`POST .*${table}`), 'replyLost', ...reads);
    await app.press('SAVE');
    await app.press('Retry');
    await untilQuiet();
    expect(store.rows(table)).toHaveLength(1);
    // The score in the app must hold the entry under the id that the server gave it, not just a
    // local copy.
    expect(app.getState().score.data?.[table]).toContainEqual(
      expect.objectContaining({ id: store.rows(table)[0]!.id }),
    );
    expect(screen.queryByText('Retry')).toBeNull();
  },
);

const call = /POST .*groundBalls/;
/**
 * In the order in which the entries were stored, which many expectations below rely on.
 */
const counts = () => store.rows('groundBalls').map(({ count }) => count);
async function openGroundBalls() {
  const app = await openLacrosseGame(MEN);
  await app.openList('Ground Ball');
  const begin = async (count: string) => {
    await app.press('Add');
    await app.type('Count', count);
  };
  // Returns after the press on SAVE without waiting for the request, so several entries can be
  // queued up behind a slow one.
  const enter = async (count: string) => {
    await begin(count);
    await app.press('SAVE');
  };
  return { ...app, begin, enter };
}

test('an entry that never arrived isn’t mistaken for an equal one before or after it', async () => {
  const app = await openGroundBalls();
  await app.enter('1');
  await untilQuiet();
  // The second pattern is for the automatic repeat. The first of the next two entries thus fails
  // twice, while the second gets through.
  standIn.failNext(call, 'offline', call);
  await app.enter('1');
  await app.enter('1');
  // These are the entry from the start and the third one; the second is still waiting for its
  // retry.
  await waitFor(() => expect(counts()).toEqual([1, 1]));
  // Equal entries now exist from before and after the failure, and the retry must take neither for
  // its own.
  await app.press('Retry');
  await waitFor(() => expect(counts()).toEqual([1, 1, 1]));
});

test('nor for one that somebody else enters before the retry', async () => {
  const app = await openGroundBalls();
  // One refusal for the first try and one for the automatic repeat, after which the entry is left
  // to the Retry button.
  for (const _ of [1, 2]) standIn.refuseNext(call, 503);
  await app.enter('1');
  await screen.findByText('Retry');
  const path = `teams/${store.rows('teams')[0]!.id}/events/${app.gameId}/groundBalls`;
  // Equal to the failed entry in period and count, and stored between the failure and the retry.
  await standIn.as('bob@example.com', 'POST', path, { period: 1, count: 1 });
  await app.press('Retry');
  await waitFor(() => expect(counts()).toEqual([1, 1]));
});

test('one that may be somebody else’s, as the connection stayed dead, is named', async () => {
  const app = await openGroundBalls();
  // The cast is needed because the property has the literal type 2000.
  const time = jest.replaceProperty(appConstants, 'SAME_PLAY_TIME', 0 as 2000);
  const path = `teams/${store.rows('teams')[0]!.id}/events/${app.gameId}/groundBalls`;
  const enterOther = () => standIn.as('bob@example.com', 'POST', path, { period: 1, count: 1 });
  // Bob enters an equal one before the failure and another after it. As the look-ups fail as well,
  // the app has no list from in between to tell whose the second is.
  await enterOther();
  standIn.failNext(call, 'offline', ...reads);
  await app.enter('1');
  await screen.findByText('Retry');
  await enterOther();
  await app.press('Retry');
  await screen.findByText(/one may be missing/);
  // The message alone wouldn't help the user, so the entry that may be missing must be named too.
  await screen.findByText(/^Ground Ball · /);
  time.restore();
});

test('nor for one that somebody else has entered for another of the opponent’s players', async () => {
  const app = await openGroundBalls();
  await app.press('Switch Team');
  await app.begin('1');
  await app.type('Player', '7');
  standIn.failNext(call, 'offline', call);
  await app.press('SAVE');
  const path = `teams/${store.rows('teams')[0]!.id}/events/${app.gameId}/groundBalls`;
  // Same side, period and count as the failed entry; only the player's number, 9 instead of 7,
  // sets it apart.
  await standIn.as('bob@example.com', 'POST', path, {
    period: 1,
    count: 1,
    opponentId: app.opponentId,
    opponentPlayer: '9',
  });
  await app.press('Retry');
  // Bob's comes first, as the failed entry is stored only with the retry.
  await waitFor(() => expect(store.rows('groundBalls').map((it) => it.opponentPlayer)).toEqual(['9', '7']));
});

test('nor for an older one that has been corrected to the same values since', async () => {
  const app = await openGroundBalls();
  // Put straight into the store, so the app learns of it only by the refresh that follows.
  store.add('groundBalls', { teamId: store.rows('teams')[0]!.id, eventId: app.gameId, period: 1, count: 2 });
  await act(() => app.actions.refreshScore(app.gameId));
  await app.press('1Q', 'tab');
  standIn.failNext(call, 'offline', call);
  await app.enter('1');
  await app.press(/^Unspecified/);
  await app.press('Edit');
  // Turns the older entry's 2 into a 1, which makes it equal to the failed one. Its id was known
  // before the failure, so it can't be the missing entry.
  await app.type('Count', '1');
  await app.press('SAVE');
  await screen.findByText('Count: 1');
  await app.press('Retry');
  await waitFor(() => expect(counts()).toEqual([1, 1]));
});

test('two equal entries whose replies were lost stay two, in whatever order the score lists them', async () => {
  const app = await openGroundBalls();
  for (const _ of [1, 2]) {
    standIn.failNext(call, 'replyLost', ...reads);
    await app.enter('1');
    await untilQuiet();
    // Brings the stored rows into the app while their entries still count as failed, so each retry
    // has two equal rows to choose from.
    await act(() => app.actions.refreshScore(app.gameId));
  }
  // Keeps the real method, bound to the store. Calling store.where inside the mock would call the
  // mock itself without end.
  const where = store.where.bind(store);
  const newestFirst = jest.spyOn(store, 'where').mockImplementation((table, fields) => {
    const rows = where(table, fields);
    // toReversed makes a copy, so the store's own order isn't touched.
    return table === 'groundBalls' ? rows.toReversed() : rows;
  });
  // Each retry must claim a row of its own: if both took the same one, or either found none, the
  // result would no longer be two rows.
  for (const _ of [1, 2]) {
    await app.user.press(screen.getAllByRole('button', { name: 'Retry' })[0]!);
    await untilQuiet();
  }
  newestFirst.mockRestore();
  expect(counts()).toEqual([1, 1]);
});

test.each([
  ['as it was', '1'],
  ['after a change', '3'],
])(
  'an entry whose reply is lost after the session has ended is stored once if its form is sent again %s',
  async (_, count) => {
    const app = await openGroundBalls();
    await app.begin('1');
    const reply = standIn.holdNext(call);
    // Works together with the hold above: the entry is stored at once, its reply is kept back, and
    // when it is let go it is lost.
    standIn.failNext(call, 'replyLost');
    await app.press('SAVE');
    // Makes sure that the entry has been stored before the session ends.
    await waitFor(() => expect(counts()).toEqual([1]));
    await act(async () => app.actions.endSession());
    await act(async () => reply());
    await screen.findByText('“Ground Ball · 1Q” was not saved.');
    standIn.signIn('ann@example.com');
    await act(() => app.actions.fetchMe());
    await app.press('Continue');
    await app.type('Count', count);
    await app.press('SAVE');
    await untilQuiet();
    // There is one row either way. With '3' the row stored as 1 must have been changed, not joined
    // by a second.
    expect(counts()).toEqual([Number(count)]);
  },
);

test('an entry that was stored as the session ended isn’t said to be lost, and isn’t offered again', async () => {
  const app = await openGroundBalls();
  // Here the reply is only late, not lost, so once it arrives the app knows that the entry was
  // stored.
  const reply = standIn.holdNext(call);
  await app.enter('1');
  await waitFor(() => expect(counts()).toEqual([1]));
  await act(async () => app.actions.endSession());
  await act(async () => reply());
  await untilQuiet();
  expect(screen.queryByText(/was not saved/)).toBeNull();
  standIn.signIn('ann@example.com');
  await act(() => app.actions.fetchMe());
  await untilQuiet();
  // Signing in again must not bring the form back, as sending it would store the entry twice.
  expect(screen.queryByText('Continue')).toBeNull();
  expect(counts()).toEqual([1]);
});

test('an entry of a score that somebody has deleted waits until a new score is begun', async () => {
  const app = await openGroundBalls();
  await app.begin('4');
  const teamId = store.rows('teams')[0]!.id;
  // Deleted behind the app's back while the form is open, so SAVE is pressed for a score that no
  // longer exists.
  await standIn.as('bob@example.com', 'DELETE', `teams/${teamId}/events/${app.gameId}/score`);
  await app.press('SAVE');
  await screen.findByText('“Ground Ball · 1Q” was not saved.');
  // The late entry must neither bring the score back nor be stored without one.
  expect([store.rows('scores'), counts()]).toEqual([[], []]);
  await app.press('Start New Score');
  await waitFor(() => expect(screen.queryByText('Start New Score')).toBeNull());
  await app.press('Edit');
  // The value typed before the score was deleted is still in the form.
  expect(await screen.findByLabelText('Count')).toHaveDisplayValue('4');
  await app.press('SAVE');
  await waitFor(() => expect(counts()).toEqual([4]));
  // Beginning a new score has to store its line-ups as well, not just the score.
  expect(store.rows('lineups').length).toBeGreaterThan(0);
});

test('more failures than there is room for are all offered for a retry', async () => {
  const app = await openGroundBalls();
  // The two lost replies belong to entries that are stored, while the three offline ones never
  // arrive. The five retries thus have to add three rows and recognise two.
  const faults = ['replyLost', 'offline', 'replyLost', 'offline', 'offline'] as const;
  for (const fault of faults) {
    standIn.failNext(call, fault, ...reads);
    await app.enter('1');
    await untilQuiet();
  }
  // One press for each fault; the expectation after the loop shows that no failure was dropped and
  // none is left over.
  for (const _ of faults) {
    await app.press('Retry');
    await untilQuiet();
  }
  expect(counts()).toEqual([1, 1, 1, 1, 1]);
  expect(screen.queryByText('Retry')).toBeNull();
});

test('pages that lack a saved entry because the reload failed say so until they have it', async () => {
  const app = await openGroundBalls();
  await untilQuiet();
  const reply = standIn.holdNext(call);
  await app.enter('4');
  await untilQuiet();
  // Set while the reply is held, so it hits the reload that follows the save, and one more read
  // after it.
  standIn.failNext(read, 'offline', read);
  await act(async () => reply());
  await untilQuiet();
  // Uses getByText, which doesn't wait, so the notice must be on each page as soon as it is shown.
  const isToldSaved = () => expect(screen.getByText(/^Saved changes/)).toBeOnTheScreen();
  isToldSaved();
  await app.back();
  isToldSaved();
  await app.open('finalScore', { gameId: app.gameId });
  isToldSaved();
  await app.back();
  await app.openList('Ground Ball');
  // Keeps the reload open, to check that the notice stays until the entry has really come and not
  // just until Retry is pressed.
  const release = standIn.holdNext(read);
  await app.press('Retry');
  isToldSaved();
  await act(async () => release());
  await screen.findByRole('button', { name: /^Unspecified\s*4/ });
  expect(screen.queryByText('Retry')).toBeNull();
});

test('neither a failed entry nor a slow one brings a deleted score back', async () => {
  const app = await openGroundBalls();
  standIn.failNext(call, 'offline', call);
  await app.enter('1');
  await screen.findByText('Retry');
  // Entry 2 is held on its way and entry 3 waits behind it, so the deletion meets a failed, a slow
  // and a waiting entry.
  const release = standIn.holdNext(call);
  await app.enter('2');
  await app.enter('3');
  await app.goHome();
  // The void keeps act from waiting for the deletion, which has to begin while entry 2 is still
  // held.
  await act(async () => void app.actions.deleteScore({ id: app.gameId, title: 'Derby' }));
  await act(async () => release());
  await untilQuiet();
  expect(counts()).toEqual([]);
  expect(screen.queryByText('Retry')).toBeNull();
});

test('a form that a link to another game has covered saves its own entry to its own game', async () => {
  const app = await openGroundBalls();
  const { teamId, startsAt, endsAt } = store.get('events', app.gameId)!;
  // The other game has the same team and times, so only its id tells the two apart.
  const other = store.add('events', { teamId, startsAt, endsAt, eventType: 'game', title: 'Cup' });
  const { id } = store.add('scores', { teamId, eventId: other.id });
  await app.begin('7');
  // Leaves the list of players open on top of the form, so the link covers both.
  await app.press(/^Player/);
  await act(async () => tapPush({ teamId: `${teamId}`, type: 'scores', id: `${id}` }));
  await untilQuiet();
  await app.openList('Shot');
  await app.press('Add');
  await app.press('SAVE');
  await untilQuiet();
  // Goes back twice from the other game, to the list of players that was left open.
  await app.back();
  await app.back();
  await app.press(/Bob Cole/);
  await app.press('SAVE');
  await untilQuiet();
  // The entry made in the other game must go there, although the first form is still open beneath
  // it.
  expect(store.rows('shots')).toMatchObject([{ eventId: other.id }]);
  expect(store.rows('groundBalls')).toMatchObject([{ eventId: app.gameId, count: 7 }]);
  // The player picked after the return must have reached the covered form, not the one opened
  // last.
  expect(store.rows('groundBalls')[0]!.teamMemberId).toBeTruthy();
});

test('entries that failed or were waiting at a team switch go to their own team, once', async () => {
  const app = await openGroundBalls();
  const teamId = app.getState().currentTeam.id;
  await standIn.as('ann@example.com', 'POST', 'teams', { name: 'Night Owls', sportId: 2 });
  await act(() => app.actions.fetchMyTeams());
  // Entry 1 is stored but counts as failed, entry 2 is held on its way, and entry 3 waits behind
  // it. All three are open when the team is switched.
  standIn.failNext(call, 'replyLost', ...reads);
  await app.enter('1');
  await untilQuiet();
  const release = standIn.holdNext(call);
  await app.enter('2');
  await app.enter('3');
  const owls = app.getState().myTeams.data.find(({ name }) => name === 'Night Owls')!;
  await act(() => app.actions.setCurrentTeamIfNeeded(owls));
  await act(async () => release());
  await app.press('Retry');
  await untilQuiet();
  // Each row has the id of the team that was current when it was entered, and entry 1 is there
  // once despite its retry.
  expect(store.rows('groundBalls')).toMatchObject([1, 2, 3].map((count) => ({ teamId, count })));
  // Nothing may be left in the queue after the switch.
  expect(app.getState().scoreEntry.saving).toEqual([]);
});

test('signing out waits for entries that are still to be sent', async () => {
  const app = await openGroundBalls();
  const release = standIn.holdNext(call);
  await app.enter('1');
  await app.begin('2');
  await player(app);
  await app.press('SAVE');
  // Not awaited, as the logout can't finish before the held entry is released further down.
  await act(async () => void app.actions.logout());
  await screen.findByText(/^You will be logged out/);
  await act(async () => release());
  await waitFor(() => expect(app.getState().auth.user).toBeNull());
  // Entry 2 was still waiting when the logout was asked for, and must be sent as well.
  expect(counts()).toEqual([1, 2]);
});

test('the next entry can be started while the last is being sent', async () => {
  const app = await openGroundBalls();
  const release = standIn.holdNext(call);
  await app.enter('1');
  await screen.findByText(/^Saving/);
  await app.enter('2');
  await app.begin('3');
  await act(async () => release());
  await untilQuiet();
  // The replies to entries 1 and 2 must not close or empty the form that was begun in the
  // meantime.
  expect(screen.getByLabelText('Count')).toHaveDisplayValue('3');
  await app.press('SAVE');
  await untilQuiet();
  expect(counts()).toEqual([1, 2, 3]);
  expect(screen.queryByText(/^Saving/)).toBeNull();
});

test('a refused entry can be edited again, without the loss of the next one that was begun', async () => {
  const app = await openGroundBalls();
  await app.begin('9999');
  await player(app);
  // The refusal names a field, so its message should be shown in the form when the entry is edited
  // again.
  standIn.refuseNext(call, 422, [{ fieldNames: ['count'], message: 'Too many' }]);
  await app.press('SAVE');
  await screen.findByText(/Ground Ball · Bob Cole · 1Q/);
  // Opened before the refused entry is edited, so there are two forms whose values could get mixed
  // up.
  await app.begin('2');

  await app.press('Edit');
  await screen.findByDisplayValue('9999');
  await screen.findByText('Too many');
  await app.type('Count', '9');
  await app.press('SAVE');
  // Once the refused entry is sent, the form that was put aside must come back with its own value.
  await screen.findByDisplayValue('2');
  await app.press('SAVE');
  await waitFor(() => expect(counts()).toEqual([9, 2]));
  // The player stays with the refused entry and doesn't slip into the next, which was begun
  // without one.
  expect(store.rows('groundBalls').map(({ teamMemberId }) => !!teamMemberId)).toEqual([true, false]);
});

test('a failed edit isn’t lost, and a failed deletion keeps its entry, until they are retried', async () => {
  const app = await openGroundBalls();
  await app.press('1Q', 'tab');
  await app.enter('1');
  await app.press(/^Unspecified/);
  await app.press('Edit');
  await app.type('Count', '4');
  // The second pattern makes the automatic repeat fail too, so that the change has to wait for
  // Retry.
  standIn.failNext(/PUT .*groundBalls/, 'offline', /PUT .*groundBalls/);
  await app.press('SAVE');
  await app.press('Retry');
  await screen.findByText('Count: 4');

  standIn.failNext(/DELETE .*groundBalls/, 'offline', /DELETE .*groundBalls/);
  await app.press('Delete');
  await app.press('OK');
  // After the failed deletion the entry must be listed again, as the server still has it.
  await screen.findByRole('button', { name: /^Unspecified/ });
  await app.press('Retry');
  await waitFor(() => expect(screen.queryByText('Unspecified')).toBeNull());
  expect(counts()).toEqual([]);
});

test('an entry can be corrected while another is being sent: its form closes at once, and opens with the correction', async () => {
  const app = await openGroundBalls();
  await app.press('1Q', 'tab');
  await app.enter('1');
  await untilQuiet();
  // Holds the sending of entry 5, so the corrections below have to wait behind it.
  const release = standIn.holdNext(call);
  await app.enter('5');
  const correct = async (shown: string, next: string) => {
    await app.press('Edit');
    // The form must show the latest correction even though it hasn't been sent: first 1, then 2.
    expect(await screen.findByLabelText('Count')).toHaveDisplayValue(shown);
    await app.type('Count', next);
    await app.press('SAVE');
    // The form closes while the request is still waiting, so it can be opened for the next
    // correction.
    await waitFor(() => expect(screen.queryByLabelText('Count')).toBeNull());
    await screen.findByText(/^Saving/);
  };
  await app.press(/^Unspecified/);
  await correct('1', '2');
  await correct('2', '1'); // it was right after all
  await act(async () => release());
  // Both corrections are sent, although the second restores the value that the server already has.
  // Leaving it out after the first had gone would keep a 2 there.
  await waitFor(() => expect(standIn.calls.filter((it) => /PUT .*groundBalls/.test(it))).toHaveLength(2));
  await untilQuiet();
  expect(counts()).toEqual([1, 5]);
});

test('an entry that was corrected while its own reply was missing isn’t sent once more by a late retry', async () => {
  const app = await openGroundBalls();
  await app.press('1Q', 'tab');
  // The entry is stored, but neither its reply nor the look-ups get through, so Retry is offered
  // for something that exists.
  standIn.failNext(call, 'replyLost', ...reads);
  await app.enter('1');
  await screen.findByText('Retry');
  // Shows the stored entry in the list, where it can be corrected while its Retry is still open.
  await act(() => app.actions.refreshScore(app.gameId));
  await app.press(/^Unspecified/);
  await app.press('Edit');
  await app.type('Count', '4');
  await app.press('SAVE');
  await screen.findByText('Count: 4');
  // The stored row now has a 4, so looking for a 1 finds nothing. The retry must still know that
  // the row is its own, or a second entry would be added.
  await app.press('Retry');
  await untilQuiet();
  expect(counts()).toEqual([4]);
});
