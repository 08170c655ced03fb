import { act, screen, waitFor } from '@testing-library/react-native';
import { Linking } from 'react-native';
import { storage } from '@/api/storage';
import { appConfig } from '@/config/appConfig';
import { mountApp } from '../../test/app';
import { untilQuiet } from '../../test/faults/faultTable';
import { clearIconBadge, openLink, tapPush } from '../../test/pushAndLinkMocks';

const { standIn } = globalThis;
const { store } = standIn;
/**
 * Looked up anew on each call, so that the id comes from the store as it is when a test runs, not
 * when the module loads.
 */
const comets = () => store.find('teams', { name: 'Alder Park Comets' })!.id;
/** Links and pushes are handled on the next tick. */
const arrive = (come: () => void) =>
  act(async () => {
    come();
    // `followStoredLink` defers its work with a `setTimeout`, so `act` has to stay open across
    // timers, not only promises. Replies that take longer than these 20 ms need `waitFor`, a
    // `find` query or `untilQuiet` in the test.
    await new Promise((done) => setTimeout(done, 20));
  });

test('a push message of each type opens what it names', async () => {
  const app = await mountApp();
  const top = () => app.getState().route.names.at(-1);
  // A row without an id is a type that `needsId` exempts; for others `hasTarget` would be false
  // and the push would just go home. `asked` is given where opening the screen must also request
  // the record or list.
  const cases: [type: string, id: string | undefined, route: string, asked?: RegExp][] = [
    ['posts', '1', 'post', /GET .*posts\/1$/],
    ['events', '1', 'event', /GET .*events\/1$/],
    ['scores', '1', 'score'],
    ['scoreReport', '1', 'score'],
    ['teamMembers', '1', 'memberProfile', /GET .*teamMembers\/1/],
    ['teamMemberApplications', '1', 'teamMemberApplication', /GET .*teamMemberApplications\/1$/],
    ['referrals', '1', 'referralList', /GET .*referrals$/],
    ['equipments', '1', 'equipmentDetail', /GET .*equipments\/1$/],
    ['messages', 'm-1', 'gift.messageDetail.title'],
    ['messageReplies', 'm-1', 'gift.comments.title'],
    ['followerApplications', '1', 'followerApplication'],
    ['followers', '1', 'followerProfile'],
    ['campaigns', undefined, 'campaigns.title'],
    ['coupons', undefined, 'coupon'],
    ['matchOffersList', undefined, 'matchmaking.matchOffer.title'],
    ['matchOffers', '1', 'matchmaking.matchOffer.detail'],
    ['matchOfferComments', '1', 'matchmaking.comments.title'],
    ['teams', '1', 'teamProfile.title'],
    ['videos', '1', 'albumFileDetail', /fetchFileDetail/],
    ['videosList', undefined, 'albumFiles', /fetchFiles/],
  ];
  for (const [type, id, route, asked] of cases) {
    // Otherwise a request of an earlier row, or of the mount, could satisfy `asked`.
    standIn.calls.length = 0;
    await arrive(() => tapPush({ teamId: String(comets()), type, id }));
    // The type is compared along with the route so that a failure names its row.
    expect([type, top()]).toEqual([type, route]);
    if (asked) expect(standIn.calls).toContainEqual(expect.stringMatching(asked));
    await app.back();
  }
  expect(clearIconBadge).not.toHaveBeenCalled();
});

test.each(['push message', 'notification'])('what a %s has told of is in the lists afterwards', async (by) => {
  const app = await mountApp();
  // The lists have to be loaded before the post exists. If they loaded later, they would contain
  // it anyway and the test would pass without any reload.
  await untilQuiet();
  const teamId = `${comets()}`;
  const snacks = { title: 'Snacks', content: 'Who brings them?', postType: 'post' };
  const { id } = (await standIn.as('lee@example.com', 'POST', `teams/${teamId}/posts`, snacks)) as { id: number };
  // The push is for the current team, so `switchTeam` changes nothing and `handlePushNotification`
  // marks the loaded lists as outdated instead.
  if (by === 'push message') await arrive(() => tapPush({ teamId, type: 'posts', id: `${id}` }));
  else {
    await app.user.press(screen.getByRole('button', { name: /^Notifications/ }));
    await app.user.press(await screen.findByText(/Snacks/));
  }
  await screen.findByText('Who brings them?');
  await app.goHome();
  await screen.findByRole('button', { name: /Snacks/ });
});

test('a push of another team loads that team’s posts once', async () => {
  await mountApp();
  await untilQuiet();
  // Created after the app has loaded its teams, so `switchTeam` doesn't find it at first and must
  // refresh them. The current team then changes, which is the case where `markAll` is skipped.
  const { id } = (await standIn.as('ann@example.com', 'POST', 'teams', { name: 'Night Owls', sportId: 2 })) as {
    id: number;
  };
  standIn.calls.length = 0;
  await arrive(() => tapPush({ teamId: `${id}` }));
  await untilQuiet();
  expect(standIn.calls.filter((call) => call.endsWith(`teams/${id}/posts`))).toHaveLength(1);
});

test('without a target, a link leaves the open screen alone and a push goes home', async () => {
  const app = await mountApp();
  await app.open('teamSettings');
  await arrive(() => openLink(`zorpa://teams/${comets()}`));
  // Events need an id, so this counts as having no target, just like the link above that ends
  // after the team.
  await arrive(() => openLink(`zorpa://teams/${comets()}/events`));
  expect(app.getState().route.names).toEqual(['feed', 'teamSettings']);
  await arrive(() => tapPush({ teamId: String(comets()) }));
  expect(app.getState().route.names).toEqual(['feed']);
});

test.each([false, true])(
  'a push of a team that the user has only just joined opens its page, after "Retry" if the line was dead: %s',
  async (isDead) => {
    const app = await mountApp();
    // The id is left out of the copy so that the store assigns a new one. With the old id, the
    // push would name the current team and nothing would have to be looked up.
    const { id: ownId, ...team } = store.get('teams', comets())!;
    const { id: teamId } = store.add('teams', { ...team, name: 'Night Owls' });
    expect(teamId).not.toBe(ownId);
    const { id: _, ...member } = store.where('members', { userId: app.getState().auth.user!.id })[0]!;
    store.add('members', { ...member, teamId });
    await untilQuiet();
    // Set only after the app is quiet, so that the failure hits the refresh in `switchTeam` and
    // not a load of the mount. `myTeams` then stays the same object, which is how `switchTeam`
    // knows to offer "Retry"; pressing it runs the search again.
    if (isDead) standIn.failNext(/GET .*myteams/, 'offline');
    await arrive(() => tapPush({ teamId: String(teamId), type: 'matchOffersList' }));
    if (isDead) {
      await screen.findByText('Network request failed');
      await app.user.press(screen.getByRole('button', { name: 'Retry' }));
    }
    await waitFor(() =>
      expect(app.getState()).toMatchObject({
        currentTeam: { id: teamId },
        route: { names: ['feed', 'matchmaking.matchOffer.title'] },
      }),
    );
    expect(screen.queryByText('Network request failed')).toBeNull();
  },
);

// Coupons need no team, so neither path calls `switchTeam`. The push handler still requires a
// current team, while the link handler opens the screen regardless.
test('without a current team, coupons open by a link but not by a push', async () => {
  const app = await mountApp();
  await act(async () => void app.actions.unsetCurrentTeam());
  await arrive(() => tapPush({ type: 'coupons' }));
  expect(app.getState().route.names).toEqual(['feed']);
  await arrive(() => openLink('zorpa://coupons'));
  expect(app.getState().route.names).toEqual(['feed', 'coupon']);
});

/**
 * Expects the sign-in screen to be showing, and returns once the tabs are there.
 */
async function signIn({ press, user }: Awaited<ReturnType<typeof mountApp>>, email = 'ann@example.com') {
  await press('Log In with Email');
  await user.type(screen.getByLabelText('Email'), email);
  await user.type(screen.getByLabelText('Password'), 'demo');
  await press('Log In');
  await screen.findAllByRole('tab');
}

test('a link that comes before the sign-in is followed after it, once, in the team that it names', async () => {
  await standIn.as('ann@example.com', 'POST', 'teams', { name: 'Night Owls', sportId: 2 });
  const app = await mountApp({ as: null });
  const owls = store.find('teams', { name: 'Night Owls' })!.id;
  // The app would start in this team, so the event opens in the right one only if the link
  // switches to the team it names.
  await storage.save('currentTeam', { id: owls });
  const event = store.find('events', { teamId: comets() })!;
  await arrive(() => openLink(`https://www.kolvane.example/teams/${comets()}/events/${event.id}`));
  await signIn(app);
  expect(await screen.findByRole('heading', { name: event.title })).toBeOnTheScreen();
  expect(app.getState().currentTeam.id).toBe(comets());
  expect(app.getState().route.names).toEqual(['feed', 'event']);

  // `followStoredLink` clears the stored link before following it, so a second sign-in finds none.
  await act(async () => void (await app.actions.logout()));
  await signIn(app);
  expect(app.getState().route.names).toEqual(['feed']);
});

test.each([
  ['ann', ['feed', 'event']],
  ['bob', ['feed']],
])('a push that Ann taps while her sign-out is sent, once %s has signed in', async (next, names) => {
  const app = await mountApp();
  // Holding the reply keeps the sign-out under way while the push arrives. The link is stored with
  // the user it belongs to: when Ann returns, the ids match and the event opens; for Bob they
  // differ, so it is cleared and not followed.
  const reply = standIn.holdNext(/logout/);
  await app.press('Menu');
  await app.press('Logout');
  await waitFor(() => expect(screen.queryAllByRole('tab')).toHaveLength(0));
  const event = store.find('events', { teamId: comets() })!;
  await arrive(() => tapPush({ teamId: `${comets()}`, type: 'events', id: `${event.id}` }));
  await act(async () => reply());
  await signIn(app, `${next}@example.com`);
  await untilQuiet();
  expect(app.getState().route.names).toEqual(names);
});

test('a push whose team is still being looked for when its user signs out doesn’t move the next one', async () => {
  const app = await mountApp();
  await untilQuiet();
  // It has to be Bob's team. Once he is signed in, it is among his teams, so `switchTeam` could
  // make it current when its wait ends; comparing the user's id from before and after the wait
  // prevents that.
  const { id: teamId } = (await standIn.as('bob@example.com', 'POST', 'teams', { name: 'Night Owls', sportId: 2 })) as {
    id: number;
  };
  const reply = standIn.holdNext(/GET .*myteams/);
  await arrive(() => tapPush({ teamId: `${teamId}` }));
  await app.press('Menu');
  await app.press('Logout');
  await signIn(app, 'bob@example.com');
  const { name } = app.getState().currentTeam;
  // Releases the held reply only now, when Bob is signed in and the name of his team is noted.
  await arrive(reply);
  await untilQuiet();
  expect(app.getState().currentTeam.name).toBe(name);
});

test('what isn’t understood, or isn’t the user’s, is dropped', async () => {
  const app = await mountApp();
  const T = comets();
  // The user gets no membership in it, so it is still not found after the refresh.
  const foreign = store.add('teams', { name: 'Strangers', sportId: 6, teamType: 'private' }).id;
  standIn.calls.length = 0;
  // They fail at different points. Another host or scheme matches no prefix, so `parseLink`
  // returns undefined. An address without a team gives an empty `teamId`, which parses to NaN and
  // matches no team, without a request. Those with the user's own team pass `switchTeam` and must
  // be dropped by their type or id; `constructor` and `__proto__` are names that plain objects
  // inherit, so a careless lookup would find them.
  for (const url of [
    `zorpa://teams/${foreign}/events/1`,
    `https://elsewhere.example/teams/${T}/events/1`,
    `zorpa://teams/${T}/events/zero`,
    `zorpa://teams/${T}/nothing/1`,
    `zorpa://teams/${T}/constructor/1`,
    `zorpa://teams/${T}/messages/..%2F..%2Flogout`,
    'zorpa://__proto__',
    'zorpa://',
    'javascript:alert(1)',
  ]) {
    await arrive(() => openLink(url));
    // The user may have joined that team a moment ago.
    const asked = url.includes(String(foreign)) ? ['GET /1/myteams'] : [];
    const sent = standIn.calls.filter((call) => !call.includes('/media/')); // the feed's ads may only now be in view
    expect([url, app.getState().route.names, sent]).toEqual([url, ['feed'], asked]);
    standIn.calls.length = 0;
  }
});

test('a link in a post leads to the event that it names; another team’s page opens in the browser', async () => {
  // Replaced so that nothing is really opened and the calls can be counted.
  const browser = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  const event = store.find('events', { teamId: comets() })!;
  // 999 stands for a team that isn't among the user's, so `leadsIntoApp` is false for the second
  // address although it has the same form as the first.
  const [own, foreign] = [comets(), 999].map((team) => `${appConfig.shareURL}${team}/events/${event.id}`);
  const post = { title: 'Who drives?', content: `${own} or ${foreign}`, postType: 'post' };
  const { id: postId } = (await standIn.as('lee@example.com', 'POST', `teams/${comets()}/posts`, post)) as {
    id: number;
  };
  const app = await mountApp();
  await app.open('post', { postId });
  await app.user.press(await screen.findByRole('link', { name: foreign }));
  expect(browser.mock.calls).toEqual([[foreign]]);
  await app.user.press(screen.getByRole('link', { name: own }));
  expect(await screen.findByRole('heading', { name: event.title })).toBeOnTheScreen();
  // Still the one call from the foreign link, so the own link didn't go to the browser as well.
  expect(browser).toHaveBeenCalledTimes(1);
});
