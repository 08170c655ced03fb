import { appConstants } from '@/config/appConstants';
import { signedIn } from '../../../test/signedIn';

const { standIn } = globalThis;
const { store } = standIn;
const RUGBY = 46;

test('a late "Retry" of a lineup changes only those whom no later save has put in, taken out or swapped', async () => {
  jest.replaceProperty(appConstants, 'REPEAT_TIME', 0 as 40_000);
  const { id: teamId } = store.update('teams', store.rows('teams')[0]!, { sportId: RUGBY });
  const { id: gameId } = store.find('events', { teamId, eventType: 'game' })!;
  const members = store.where('members', { teamId }).slice(0, 5);
  const { actions, requests } = await signedIn();
  const retries: (() => unknown)[] = [];
  requests.failures.subscribe(({ retry }) => void retries.push(retry));
  /** Ticks the members at these places, and unticks those at the negative ones. */
  const save = (...places: number[]) =>
    actions.updateLineups(
      { id: 0, gameId },
      places.map((place) => ({ id: members[Math.abs(place) - 1]!.id, userName: '', selected: place > 0 })),
    );
  const lineup = () =>
    store
      .where('lineups', { eventId: gameId })
      .map((row) => members.findIndex(({ id }) => id === row.teamMemberId) + 1);
  await save(1, 2, 3);
  standIn.failNext(/PUT .*lineups/, 'offline', /PUT .*lineups/);
  await save(-1, 4, -2, -3);
  await save(-1, 5);
  await save(-2);
  await save(2);
  expect(lineup()).toEqual([3, 5, 2]);
  await retries[0]!();
  expect(lineup()).toEqual([5, 2]);
});
