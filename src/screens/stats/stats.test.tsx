import { act, screen } from '@testing-library/react-native';
import { mountApp } from '../../../test/app';
import { markGuidesSeen } from '../../../test/markGuidesSeen';

const { standIn } = globalThis;
const { store } = standIn;
const HOUR = 3_600_000;
/**
 * Negative hours lie in the past: `at(-5)` is five hours ago, `at(999)` about six weeks ahead.
 */
const at = (hours: number) => new Date(Date.now() + hours * HOUR).toISOString();
/**
 * Looked up at each call rather than on import, and throws if the store holds no user of that
 * name.
 */
const ann = () => store.find('users', { name: 'Ann Baker' })!.id;

/** A football team of Ann's with a season, in which somebody has scored `goals`. */
function addTeam(name: string, scorer: string, goals: number) {
  const { id: teamId } = store.add('teams', { name, sportId: 3, locale: 'en', createdAt: at(-9999) });
  store.add('members', { teamId, userId: ann(), name: 'Ann Baker', role: 'administrator', memberType: 'player' });
  const { id: goalTeamMemberId } = store.add('members', { teamId, name: scorer, memberType: 'player' });
  const opponentId = store.add('opponents', { teamId, name: 'Owls' }).id;
  // This season spans the present and takes the game. The one added next ended where this one
  // starts and gets no game, which gives the tests an empty season to open.
  const seasonId = store.add('seasons', { teamId, name: `${name} 1`, startsAt: at(-999), endsAt: at(999) }).id;
  store.add('seasons', { teamId, name: `${name} 0`, startsAt: at(-9999), endsAt: at(-999) });
  const game = { eventType: 'game', title: 'Derby', startsAt: at(-5), endsAt: at(-3), opponentId, seasonId } as const;
  const { id: eventId } = store.add('events', { teamId, ...game });
  // The score and the loop below use the same number, so the team's total agrees with the scorer's
  // count. With `goals` 0 the game ends 0–0 and no goal record is written.
  store.add('scores', { teamId, eventId, us: goals, opponent: 0 });
  for (let i = 0; i < goals; i++) store.add('goals', { teamId, eventId, goalTeamMemberId, period: 1 });
  return store.get('teams', teamId)!;
}

type Team = ReturnType<typeof addTeam>;

async function openStats(team: Team) {
  await markGuidesSeen();
  const app = await mountApp();
  const { press } = app;
  /** A switch leads to the feed. */
  const switchTo = async (next: Team) => {
    // `act` waits for its callback, not for the action's own promise, so callers wait for the
    // result of the switch on the screen.
    await act(async () => void app.actions.setCurrentTeamIfNeeded(next as never));
    await press('Stats', 'tab');
  };
  await switchTo(team);
  return { ...app, switchTo };
}

test('after a team switch nobody of the other team is shown, also when the load fails', async () => {
  // Scorers and goal counts differ (Leo 3, Ben 2), so either one shows whose figures are on
  // screen.
  const [lions, bears] = [addTeam('Lions', 'Leo', 3), addTeam('Bears', 'Ben', 2)];
  const { press, switchTo, actions } = await openStats(lions);
  standIn.refuseNext(/GET .*\/stats$/, 503);
  await act(async () => void actions.refreshStats());
  await screen.findByRole('alert'); // the figures stay
  await press(/Goals.*3.*Leo/);
  await screen.findByRole('heading', { name: 'Goals Leaderboard' });

  standIn.refuseNext(/GET .*\/stats$/, 503);
  await switchTo(bears);
  await screen.findByRole('button', { name: 'Retry' });
  // Checked only after "Retry" has appeared. Earlier, the absence of the name could just mean that
  // the new page was not there yet.
  expect(screen.queryByText('Leo')).toBeNull();
  await press('Retry');
  await screen.findByRole('button', { name: /Goals.*2.*Ben/ });
  expect(screen.queryByText('Leo')).toBeNull();
});

test('a season without games, and a team without tournaments, say how to get stats', async () => {
  const { press } = await openStats(addTeam('Lions', 'Leo', 3));
  await press('Team', 'tab');
  await screen.findByText('Total Goals');
  // The season that ended before the game, hence the one without figures.
  await press('Lions 0', 'tab');
  await screen.findByRole('heading', { name: 'Viewing Stats' });
  await press('Tournament', 'tab');
  await screen.findByRole('heading', { name: 'You have no tournaments' });
  await press('All Time', 'tab');
  await screen.findByText('Total Goals'); // the choice of "Team" holds on every page
});

test('a team without scores has only seasons, with its members’ activity', async () => {
  const team = addTeam('Walkers', 'Wes', 0);
  // With this sport the totals consist of events, posts and comments, which the heading at the end
  // of the test relies on.
  store.update('teams', team, { sportId: 1 });
  store.add('posts', { teamId: team.id, userId: ann(), title: 'Sunday', createdAt: at(-1) });
  const { press } = await openStats(store.get('teams', team.id)!);
  await screen.findByRole('button', { name: /Posts.*1.*Ann Baker/ });
  expect(screen.queryByRole('tab', { name: 'All Time' })).toBeNull();
  await press('Team', 'tab');
  await screen.findByRole('heading', { name: 'Events & Posts' });
});
