/*
 * Tests how the store behaves when teams are switched, created, renamed, deleted, searched and
 * loaded at start-up. The stores talk to the global `standIn`, which can slow, hold, refuse or
 * lose a reply, so that a test decides what is still under way when the next action comes. It also
 * records the calls and keeps the server's rows, which the tests compare with the state. Signing
 * in again within a test gives a new store over the same server rows, as at the next start of the
 * app.
 */
import { waitFor } from '@testing-library/react-native';
import type { TeamRecord } from '@/api/records';
import { storage } from '@/api/storage';
import { settled, signedIn } from '../../../test/signedIn';
import { type AppStore, configureStore } from '..';
import type { Actions } from '../kit/types';

const { standIn } = globalThis;

/** The user is in these teams as well. */
async function alsoIn(store: AppStore, ...names: string[]) {
  // Each creation also makes the new team the current one, so the last name given is current
  // afterwards. The form is cleared before each, or the next team would count as a change to the
  // former one.
  const { actions, getState } = store;
  for (const name of names) {
    actions.clearTeam();
    actions.change('team.data.name', name);
    await actions.createTeam();
    await settled(store);
  }
  // Looks the team up at the time of the call, not now. After a deletion it therefore gives
  // undefined in spite of the type.
  return (name: string) => getState().myTeams.data.find((team) => team.name === name)!;
}
const current = ({ getState }: AppStore) => getState().currentTeam.name;
const recent = ({ getState }: AppStore) => getState().recentActiveTeams.data.map(({ name }) => name);

test('a team switch leaves nothing of the former team, whatever was on its way', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  const comets = getState().currentTeam as TeamRecord;
  const team = await alsoIn(store, 'Owls');
  // Creating the Owls has made them current, so the test first goes back to the Comets.
  await actions.setCurrentTeamIfNeeded(comets);

  actions.selectTeam(comets);
  actions.change('event.formData.title', 'Comets training');
  actions.change('teamMember.formData.userName', 'Newcomer of the Comets');
  standIn.slowNext(/GET .*teamMembersByTypes/, 30);
  standIn.slowNext(/GET .*upcomingEvents/, 30);
  standIn.slowNext(/POST .*teamMembers/, 30);
  const underWay = [actions.fetchTeamMembers(), actions.fetchUpcomingEvents(), actions.createTeamMember()];
  // After 5 ms the requests have been sent, but their replies, slowed by 30 ms, are still to come
  // when the switch happens.
  await new Promise((done) => setTimeout(done, 5));
  const before = standIn.calls.length;
  // Not awaited: the state must be that of the new team at once, before any reply.
  const switched = actions.setCurrentTeamIfNeeded(team('Owls'));
  expect(getState()).toMatchObject({
    currentTeam: { name: 'Owls' },
    teamMembers: { loaded: false },
    upcomingEvents: { data: [] },
  });
  await Promise.all([...underWay, switched]);
  await settled(store);

  // These two lists name the Comets rightly, as the user is still in that team. Everywhere else a
  // late reply would show up by a name.
  const { myTeams, recentActiveTeams, ...rest } = getState();
  expect(JSON.stringify(rest)).not.toMatch(/Comets|Bob/);
  expect(rest.teamMembers.data.player).toEqual([]);
  // From the switch on, nothing may be asked of the former team.
  expect(standIn.calls.slice(before).filter((call) => call.includes(`teams/${comets.id}/`))).toEqual([]);
  // The registration was sent before the switch, so it still counts, and for the team it was meant
  // for.
  expect(standIn.store.find('members', { name: 'Newcomer of the Comets' })).toMatchObject({ teamId: comets.id });
});

test('the app begins with the team that was last in use, or with one that the user is still in', async () => {
  const first = await signedIn();
  const team = await alsoIn(first, 'Owls', 'Foxes', 'Bears');
  expect(current(first)).toBe('Bears');
  await first.actions.setCurrentTeamIfNeeded(team('Owls'));
  // The latest used comes first. The teams were created as Owls, Foxes, Bears; going back to the
  // Owls moves them ahead of the Bears.
  expect(recent(first)).toEqual(['Owls', 'Bears', 'Foxes']);

  const second = await signedIn();
  expect(current(second)).toBe('Owls');
  await second.actions.deleteTeam(team('Owls'));
  expect(current(second)).toBe('Bears');
  // Removed on the server alone, so the running app doesn't hear of it. The next start has to pass
  // over the Bears and take the Foxes, the next in the list.
  standIn.store.remove('members', { teamId: team('Bears').id });
  const third = await signedIn();
  expect([current(third), ...recent(third)]).toEqual(['Foxes', 'Foxes', 'Alder Park Comets']);
});

test('a deletion that ends after a team switch leaves the new team and its forms alone', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  const team = await alsoIn(store, 'Owls');
  // The deletion stays unanswered until `release` is called, which leaves time to switch teams and
  // fill in a form.
  const release = standIn.holdNext(/DELETE .*teams/);
  const deleted = actions.deleteTeam(team('Owls'));
  await actions.setCurrentTeamIfNeeded(team('Alder Park Comets'));
  actions.change('event.formData.title', 'Comets training');
  release();
  await deleted;
  expect(getState().event.formData.title).toBe('Comets training');
  // The deleted team has gone from both lists, and the team switched to is still the current one.
  expect([current(store), team('Owls'), ...recent(store)]).toEqual([
    'Alder Park Comets',
    undefined,
    'Alder Park Comets',
  ]);
});

test('a team whose creation lost its reply is not created twice, and keeps its sport', async () => {
  const store = await signedIn();
  store.actions.change('team.data.name', 'Owls');
  store.actions.change('team.data.sportId', 6);
  // The server creates the team, but the app never learns of it and takes the attempt as failed.
  standIn.failNext(/POST .*teams$/, 'replyLost', /GET .*myteams/);
  await store.actions.createTeam();
  store.actions.change('team.data.sportId', 28);
  await store.actions.createTeam();
  expect(current(store)).toBe('Owls');
  // One row, with the sport of the first attempt: the second found the team that was already there
  // instead of sending 28.
  expect(standIn.store.where('teams', { name: 'Owls' })).toMatchObject([{ sportId: 6 }]);
});

test('a creation that failed is no longer offered once the team exists, under whatever name', async () => {
  const { actions, requests } = await signedIn();
  actions.change('team.data.name', 'Owlz');
  standIn.failNext(/POST .*teams$/, 'offline');
  await actions.createTeam();
  expect(requests.openFailures.size).toBe(1);
  // The same form with its name corrected, so this attempt takes the place of the failed one. In
  // the next test the form is cleared first.
  actions.change('team.data.name', 'Owls');
  await actions.createTeam();
  expect(requests.openFailures.size).toBe(0);
});

test('a creation that failed can still be sent again once another team exists', async () => {
  const { actions, requests } = await signedIn();
  actions.change('team.data.name', 'Owls');
  standIn.failNext(/POST .*teams$/, 'offline');
  await actions.createTeam();
  // Clearing begins another team, so the failed attempt for the Owls stays open beside it.
  actions.clearTeam();
  actions.change('team.data.name', 'Larks');
  await actions.createTeam();
  await [...requests.openFailures.values()][0]!.retry();
  // The Owls come last because their retry was sent after the Larks existed.
  expect(standIn.store.rows('teams').slice(-2)).toMatchObject([{ name: 'Larks' }, { name: 'Owls' }]);
});

test('a renamed team has its new name in every list, also if the user has gone to another team meanwhile', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  const comets = getState().currentTeam as TeamRecord;
  const team = await alsoIn(store, 'Owls');
  await actions.setCurrentTeamIfNeeded(comets);
  actions.selectTeam(comets);
  actions.change('team.data.name', 'Park Comets');
  // Holds the save, so that its reply comes when the renamed team is no longer the current one.
  const release = standIn.holdNext(/PUT .*teams/);
  const saved = actions.updateTeam();
  await actions.setCurrentTeamIfNeeded(team('Owls'));
  release();
  await saved;
  expect(getState().myTeams.data.map(({ name }) => name)).toEqual(['Park Comets', 'Owls']);
  expect(recent(store)).toEqual(['Owls', 'Park Comets']);
});

test('fresh records of the current team replace the old ones, and empty nothing', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  await actions.fetchTeamMembers();
  actions.selectTeam(getState().currentTeam as TeamRecord);
  // Nothing has been typed yet, so a form filled from the current team must not count as edited.
  actions.checkTeamEdited(getState().currentTeam, getState().files);
  expect(getState().team.underEditing).toBe(false);
  actions.change('team.data.name', 'Comets & Co');
  actions.readFile({ path: 'data:image/png;base64,aGk=', filename: 'logo.png', mime: 'image/png' });
  actions.checkTeamEdited(getState().currentTeam, getState().files);
  expect(getState().team.underEditing).toBe(true);

  standIn.refuseNext(/PUT .*teams/, 500, { message: 'Not today' });
  await actions.updateTeam();
  // A refused save keeps what was typed, ready for another attempt.
  expect(getState().team).toMatchObject({
    updated: false,
    error: { message: 'Not today' },
    data: { name: 'Comets & Co' },
  });
  // Two saves at once make one request. With the refused one before, that is two PUT calls in all.
  await Promise.all([actions.updateTeam(), actions.updateTeam()]);
  expect(standIn.calls.filter((call) => /PUT .*teams/.test(call))).toHaveLength(2);
  // The rename must not cost the team its other fields or its loaded members. The chosen logo has
  // been sent, so it leaves `files`.
  expect(getState()).toMatchObject({
    currentTeam: { name: 'Comets & Co', foundedAt: expect.anything(), logo: { Valid: true } },
    team: { loaded: true, data: { name: 'Comets & Co' } },
    teamMembers: { loaded: true },
    files: { data: [] },
  });
});

test('a search for teams goes on page by page, and asks again for a page that failed', async () => {
  const { actions, getState } = await signedIn();
  // 23 teams make two full pages of 10 and one of 3. The "&" in the name checks that the query is
  // encoded.
  for (let i = 1; i <= 23; i++) standIn.store.add('teams', { name: `Reds & Blues ${i}`, sportId: 3 });
  actions.change('teams.query', 'Reds & Blues');
  await actions.fetchTeams();
  // The second call comes while the first is under way and must not ask for a page of its own: 10
  // and 10 are 20 rows.
  await Promise.all([actions.fetchMoreTeams(), actions.fetchMoreTeams()]);
  expect(getState().teams.data).toHaveLength(20);
  standIn.refuseNext(/GET .*teams/);
  // The first call is refused, the second asks for the same page again and gets the last 3, and
  // the third finds no further page.
  await actions.fetchMoreTeams();
  await actions.fetchMoreTeams();
  await actions.fetchMoreTeams();
  expect(new Set(getState().teams.data.map(({ name }) => name)).size).toBe(23);
  await actions.refreshTeams();
  expect(getState().teams).toMatchObject({ refreshing: false, data: { length: 23 } });
});

// The counts follow from the 20 rows loaded before. A refresh brings all 20 back and the next page
// adds 3; a new search brings 10 and the next page adds 10.
test.each([
  ['a refresh', 23, (actions: Actions) => actions.refreshTeams()],
  ['a new search', 20, (actions: Actions) => actions.fetchTeams()],
])('scrolling on during %s neither repeats nor loses a team', async (_, count, begin) => {
  const { actions, getState } = await signedIn();
  for (let i = 1; i <= 23; i++) standIn.store.add('teams', { name: `Reds ${i}`, sportId: 3 });
  actions.change('teams.query', 'Reds');
  await actions.fetchTeams();
  await actions.fetchMoreTeams();
  standIn.slowNext(/GET .*teams/, 50);
  const begun = begin(actions);
  // Scrolling on while the reply is slow must not append a page to rows that are about to be
  // replaced.
  await actions.fetchMoreTeams();
  expect(getState().teams.data).toHaveLength(20);
  await begun;
  await actions.fetchMoreTeams();
  const names = getState().teams.data.map(({ name }) => name);
  expect(names).toHaveLength(count);
  expect(new Set(names).size).toBe(count);
});

test('the picker finds sports by name, and always the other one', async () => {
  const { actions, getState } = await signedIn();
  const shown = () => getState().sports.filteredData.map(({ name }) => name);
  // Chosen in the team's form before the sports are loaded, so the load itself has to mark it.
  actions.change('team.data.sportId', 6);
  await actions.fetchSportsIfNeeded();
  expect(
    getState()
      .sports.data.filter(({ selected }) => selected)
      .map(({ id }) => id),
  ).toEqual([6]);
  actions.filteringSport('BASEB');
  expect(shown()).toContain('Baseball');
  expect(shown().length).toBeLessThan(6);
  // The sport with id 1 stays on offer whatever is typed.
  expect(getState().sports.filteredData.some(({ id }) => id === 1)).toBe(true);
  actions.selectSport(3);
  actions.filteringSport('');
  expect(getState().sports.filteredData.find(({ selected }) => selected)?.id).toBe(3);
});

test("a team's other calls wait for the feed's, but not for a feed that hangs", async () => {
  // The feed's request hangs until the end of the test, as on a bad connection.
  const release = standIn.holdNext(/GET .*posts/);
  storage.clearCache();
  // Built by hand rather than with `signedIn`, to look at the state while the start is still going
  // on.
  const { actions, getState } = configureStore();
  standIn.signIn('ann@example.com');
  await actions.fetchMeIfNeeded();
  await waitFor(() => expect(getState()).toMatchObject({ upcomings: { loaded: true }, ads: { loaded: true } }));
  expect(getState().calendar.loading).toBe(true);
  expect(standIn.calls.filter((call) => /pastEvents|todos/.test(call))).toEqual([]);

  // Now the calendar has loaded although the feed is still loading, so the wait has an end.
  await waitFor(() => expect(getState()).toMatchObject({ homePosts: { loading: true }, calendar: { loaded: true } }));
  release();
});
