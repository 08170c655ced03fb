import { appConstants } from '@/config/appConstants';
import { signedIn } from '../../../test/signedIn';

const { standIn } = globalThis;
const { store } = standIn;
const RUGBY = 46;

/** The members are named by their places. */
async function openLineup(...places: number[]) {
  // With no repeat time, tests needn't wait between attempts.
  jest.replaceProperty(appConstants, 'REPEAT_TIME', 0 as 40_000);
  const { id: teamId } = store.update('teams', store.rows('teams')[0]!, { sportId: RUGBY });
  const { id: gameId } = store.find('events', { teamId, eventType: 'game' })!;
  const members = store.where('members', { teamId }).slice(0, 5);
  // The fifth member becomes a coach, which gives the lineup a second type of entry.
  members.push(store.update('members', members.pop()!, { memberType: 'coach' }));
  const { actions, getState, requests } = await signedIn();
  const retries: (() => unknown)[] = [];
  // Retries are collected in the order of the failures, so `retries[0]` belongs to the first
  // failed save.
  requests.failures.subscribe(({ retry }) => void retries.push(retry));
  const placeOf = (row: { teamMemberId: number }) => members.findIndex(({ id }) => id === row.teamMemberId) + 1;
  /** Ticks the members at these places, and unticks those at the negative ones. */
  const save = (...ticks: number[]) =>
    actions.updateLineups(
      getState().score.data ?? { id: 0, gameId },
      ticks.map((tick) => {
        const { id, memberType } = members[Math.abs(tick) - 1]!;
        return { id, memberType, userName: '', selected: tick > 0 };
      }),
    );
  const remove = async (place: number) => {
    // The score is loaded first, so that the rows to delete are those the server has now.
    await actions.reloadScore(gameId);
    const score = getState().score.data!;
    return actions.deleteLineups(
      score,
      score.lineups.filter((row) => placeOf(row) === place),
    );
  };
  await actions.fetchScore(gameId);
  await save(...places);
  return {
    save,
    remove,
    retries,
    // This reads the server's rows, whereas `shown` reads the app's state.
    lineup: () => store.where('lineups', { eventId: gameId }).map(placeOf),
    shown: () => getState().score.data!.lineupsByTypes,
    reload: () => actions.reloadScore(gameId),
  };
}

// Starting from 1 and 2, the save leaves players 2 and 3 and coach 5, hence the lengths 2 and 1.
test('a saved lineup is shown by type although the line dies before the score is loaded again', async () => {
  const { save, shown, reload } = await openLineup(1, 2);
  jest.replaceProperty(appConstants, 'LOOK_UP_TIMEOUT', 0 as 5000);
  const reconnect = standIn.cutLine(/lineups/);
  await save(-1, 3, 5);
  const saved = shown();
  reconnect();
  await reload();
  expect(saved).toEqual(shown());
  expect(Object.values(saved).map((rows) => rows.length)).toEqual([2, 1]);
});

// The later saves swap 1 for 5, take 2 out and put 2 in again. Of the first save just the removal
// of 3 is left, so its retry turns 3, 5, 2 into 5, 2.
test('a late "Retry" of a lineup changes only those whom no later save has put in, taken out or swapped', async () => {
  const { save, retries, lineup } = await openLineup(1, 2, 3);
  standIn.failNext(/PUT .*lineups/, 'offline', /PUT .*lineups/);
  await save(-1, 4, -2, -3);
  await save(-1, 5);
  await save(-2);
  await save(2);
  expect(lineup()).toEqual([3, 5, 2]);
  await retries[0]!();
  expect(lineup()).toEqual([5, 2]);
});

// Both failed saves swap player 1, first for 4 and then for 5. In the first case the retries end
// with 5 in place of 1. In the second, 5 has been added on its own, so the retry of the swap for 4
// changes nothing and 1 stays.
test.each([
  ['the later one counts, also if it is retried last', [], 2, [2, 5]],
  ['none comes back once its new player was added without it', [5], 1, [1, 2, 5]],
])('of two failed swaps of a player %s', async (_, added, retried, after) => {
  const { save, retries, lineup } = await openLineup(1, 2);
  for (const other of [4, 5]) {
    standIn.failNext(/PUT .*lineups/, 'offline', /PUT .*lineups/);
    await save(-1, other);
  }
  for (const place of added) await save(place);
  for (const retry of retries.slice(0, retried)) await retry();
  expect(lineup()).toEqual(after);
});

// The first part retries a swap that never arrived, the second an addition whose reply was lost.
test('who was deleted from a lineup comes back by no "Retry", which still adds the others', async () => {
  const { save, remove, retries, lineup } = await openLineup(1, 2);
  standIn.failNext(/PUT .*lineups/, 'offline', /PUT .*lineups/);
  await save(-1, 4);
  await remove(1);
  await retries[0]!();
  expect(lineup()).toEqual([2, 4]);
  standIn.failNext(/PUT .*lineups/, 'replyLost', /GET .*score/);
  await save(5);
  await remove(5);
  await retries[1]!();
  expect(lineup()).toEqual([2, 4]);
});

// The swap of 1 for 4 is stored without a reply, then adding 1 fails and 4 is deleted. The retries
// must bring back 1 but not 4.
test('who was swapped out and is added again comes by "Retry", also after the other was deleted', async () => {
  const { save, remove, retries, lineup } = await openLineup(1, 2);
  standIn.failNext(/PUT .*lineups/, 'replyLost', /GET .*score/);
  await save(-1, 4);
  standIn.failNext(/PUT .*lineups/, 'offline', /PUT .*lineups/);
  await save(1);
  await remove(4);
  for (const retry of retries) await retry();
  expect(lineup()).toEqual([2, 1]);
});

// Both saves run at once and put in 4. The plain addition must not undo the removal of 1.
test('who is swapped in and credited with a point meanwhile doesn’t bring the other player back', async () => {
  const { save, lineup } = await openLineup(1, 2);
  await Promise.all([save(-1, 4), save(4)]);
  expect(lineup()).toEqual([2, 4]);
});
