/** The stand-in calculates and refuses the same things as the server. */
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { createStandIn } from '../standin';

const { standIn } = globalThis;
const { store } = standIn;
/**
 * A function, so the team's id is read from the store at each call and not once while the module
 * loads.
 */
const T = () => `teams/${store.rows('teams')[0]!.id}`;
const as = standIn.as;

/**
 * Returns the HTTP status alone, so refusals can be listed in a table. Without an e-mail address
 * the cookie is empty, which is how a visitor who isn't signed in is tried. A GET gets no body,
 * because `Request` throws on one.
 */
async function status(email: string | undefined, method: string, path: string, body: object = {}) {
  const cookie = email ? standIn.openSession(email) : '';
  const sent = method === 'GET' ? {} : { body: JSON.stringify(body) };
  const request = new Request(`http://localhost/1/${path}`, { method, headers: { cookie }, ...sent });
  return (await standIn.fetch(request))?.status;
}

test('who may do what', async () => {
  const team = T();
  const event = store.rows('events').find(({ title }) => title.startsWith('League'))!.id;
  const post = store.rows('posts').find(({ title }) => title === 'New caps: which colour?')!.id;
  const [ann, bob, pat, ida] = ['ann', 'bob', 'pat', 'ida'].map((name) => `${name}@example.com`);
  // The order matters: Bob's refused DELETE needs the event to exist, Ann's then removes it, and
  // the last GET expects 404 because of that. A new case that uses the event belongs before Ann's
  // DELETE.
  const cases: [string | undefined, string, string, number][] = [
    [undefined, 'GET', 'users/me', 401],
    [pat, 'GET', `${team}/events`, 403],
    [bob, 'GET', `${team}/events/999999`, 404],
    [bob, 'GET', `${team}/teamMemberApplications`, 403],
    [bob, 'DELETE', `${team}/events/${event}`, 403],
    [bob, 'PUT', `${team}/posts/${post}`, 403],
    [ida, 'PUT', `${team}/posts/${post}`, 200],
    [bob, 'DELETE', team, 403],
    [ann, 'DELETE', `${team}/events/${event}`, 204],
    [ann, 'GET', `${team}/events/${event}`, 404],
  ];
  // The case itself stands on both sides of the comparison, so a failure shows who asked for what
  // and not just two numbers.
  for (const [email, method, path, expected] of cases)
    expect([email, method, path, await status(email, method, path)]).toEqual([email, method, path, expected]);
});

test('members look after themselves and their family, administrators after all', async () => {
  const team = T();
  // A person with an account is found through the user's id, one without an account by the name on
  // the member row. Either way the result is the member's id, not the user's.
  const idOf = (name: string) => {
    const user = store.find('users', { name });
    return store.find('members', user ? { userId: user.id } : { name })!.id;
  };
  const [bobs, cys, theos, applied] = [
    idOf('Bob Cole'),
    idOf('Cy Diaz'),
    idOf('Theo Baker'),
    store.rows('applications')[0]!.id,
  ];
  const [ann, bob, pat] = ['ann@example.com', 'bob@example.com', 'pat@example.com'];
  // The cases share one state and run from top to bottom. Cy is deleted last because two earlier
  // cases still address that row. A status of 200 doesn't mean that the whole body was taken over:
  // Bob's two accepted requests also contain fields that he may not set, which the checks after
  // the loop cover.
  const cases: [string, string, string, object, number][] = [
    [pat, 'GET', `${team}/teamMembersByTypes`, {}, 403],
    [pat, 'POST', `${team}/teamMembers`, { name: 'Me' }, 403],
    [pat, 'GET', `${team}/teamMemberApplications/${applied}/approve`, {}, 403],
    [bob, 'GET', `${team}/teamMemberApplications/${applied}/approve`, {}, 403],
    [bob, 'PUT', `${team}/teamMembers`, [{ email: 'friend@example.com' }], 403],
    [bob, 'PUT', `${team}/teamMembers/${cys}`, { number: '8' }, 403],
    [bob, 'PUT', `${team}/teamMembers/${theos}`, { number: '8' }, 403],
    [bob, 'DELETE', `${team}/teamMembers/${cys}`, {}, 403],
    [bob, 'POST', 'chats/room', { files: { url: 'https://example.com/not-uploaded' } }, 400],
    [bob, 'PUT', `${team}/teamMembers/${bobs}`, { number: '8', role: 'administrator' }, 200],
    [bob, 'PUT', team, { name: 'Comets', teamType: 'private', manageChatRoom: 'administrator' }, 200],
    [ann, 'PUT', `${team}/teamMembers/${theos}`, { number: '8' }, 200],
    [ann, 'DELETE', `${team}/teamMembers/${cys}`, {}, 204],
  ];
  // Read before the loop, since Bob's PUT on the team tries to change both.
  const { teamType, manageChatRoom } = store.rows('teams')[0]!;
  for (const [email, method, path, body, expected] of cases)
    expect([email, method, path, await status(email, method, path, body)]).toEqual([email, method, path, expected]);
  // Of Bob's body only the number arrives; the role he asked for is dropped without an error.
  expect(store.get('members', bobs)).toMatchObject({ number: '8', role: 'member' });
  // The new name is stored, while the other two fields keep the values from before the loop.
  expect(store.rows('teams')[0]).toMatchObject({ name: 'Comets', teamType, manageChatRoom });
});

test('an answer counts for everybody, and the same answer again takes it back', async () => {
  // An event that is still to come, whichever date the test runs on.
  const event = store.rows('events').find(({ startsAt }) => Date.parse(startsAt) > Date.now())!;
  const path = `${T()}/events/${event.id}`;
  // Bob reads the counts while Ann answers, so a change shows that the answer isn't visible to its
  // author alone.
  const counts = async () => {
    const seen = (await as('bob@example.com', 'GET', path)) as Record<string, number>;
    return [seen.attendeesCount!, seen.nonrespondentsCount!];
  };
  const names = async (list: string) =>
    JSON.stringify(await as('bob@example.com', 'GET', `${path}/${list}`)).includes('Ann Baker');
  // Taken before the first answer. The sums below need Ann to be among those who haven't answered
  // yet.
  const [going, open] = (await counts()) as [number, number];
  await as('ann@example.com', 'POST', `${path}/attendances`, { going: true });
  expect(await counts()).toEqual([going + 1, open - 1]);
  expect([await names('attendeesByTypes'), await names('nonrespondentsByTypes')]).toEqual([true, false]);
  // The identical request works as a switch, not as a repetition. With 3 going and 5 open, the
  // first one gives 4 and 4, this one 3 and 5 again.
  await as('ann@example.com', 'POST', `${path}/attendances`, { going: true });
  expect(await counts()).toEqual([going, open]);
});

test('a sign-up is checked in the user’s language, confirmed by e-mail, and joins the team that invited', async () => {
  // The invitation comes before the account exists, so only the e-mail address can connect the two
  // later.
  await as('ann@example.com', 'PUT', `${T()}/teamMembers`, [{ email: 'new@example.com' }]);
  // Goes through the global `fetch` and passes no cookie. The request for `myteams` at the end
  // therefore depends on the session that the successful login has left behind.
  const send = (path: string, body: object) =>
    fetch(`http://localhost/1/${path}`, {
      method: 'POST',
      headers: { 'accept-language': 'ja' },
      body: JSON.stringify(body),
    });
  const account = { name: 'New', email: 'new@example.com', password: 'long enough' };
  // Two fields are wrong at once, a taken address and a password of 5 characters where 8 are
  // needed. Both must be reported in one answer, in the order email, password.
  const refused = await send('confirmEmail', { ...account, email: 'ann@example.com', password: 'short' });
  expect([refused.status, await refused.json()]).toEqual([
    422,
    [
      { fieldNames: ['email'], message: 'このメールアドレスは既に登録されています。' },
      { fieldNames: ['password'], message: 'パスワードは8文字以上で入力してください。' },
    ],
  ]);
  expect((await send('confirmEmail', account)).status).toBe(200);
  // The account is accepted but not confirmed, so even the right password gets 401 until the link
  // has been opened.
  expect((await send('login', account)).status).toBe(401);
  // The newest mail to this address is the one that holds the confirmation key; `at(-1)` passes
  // over earlier ones.
  const mail = store.where('mails', { to: 'new@example.com' }).at(-1)!;
  await fetch(`http://localhost/mails/${mail.key}`);
  expect((await send('login', account)).status).toBe(200);
  const teams = (await (await fetch('http://localhost/1/myteams')).json()) as { name: string }[];
  // Nobody has accepted anything by hand: the invitation to the address has become a membership.
  expect(teams.map(({ name }) => name)).toEqual(['Alder Park Comets']);
});

test('an invitation brings back who has left, with their records; a corrected address takes the place of the wrong one', async () => {
  const { id: theo } = store.find('members', { name: 'Theo Baker' })!;
  for (const email of ['teo@example.com', 'Pat@example.com'])
    await as('ann@example.com', 'PUT', `${T()}/teamMembers/${theo}`, { email });
  expect(store.rows('invitations')).toMatchObject([{ email: 'pat@example.com', teamMemberId: theo }]);

  const cy = store.find('members', { name: 'Cy Diaz' })!;
  await as('ann@example.com', 'PUT', `${T()}/teamMembers/${cy.id}`, { leftAt: new Date().toISOString() });
  expect(await as('cy@example.com', 'GET', 'myteams')).toEqual([]);
  // The first pass invites somebody who has left, the second somebody who is a member again.
  // Neither may lead to a second team in the list.
  for (const _ of ['invited', 'in the team already']) {
    await as('ann@example.com', 'PUT', `${T()}/teamMembers`, [{ email: 'cy@example.com' }]);
    expect(await as('cy@example.com', 'GET', 'myteams')).toHaveLength(1);
  }
  // The row has its old id, so whatever refers to the member still fits; an empty `leftAt` marks a
  // member who is in the team.
  expect(store.where('members', { userId: cy.userId })).toMatchObject([{ id: cy.id, leftAt: '' }]);
});

test('who has left the team keeps their records, and isn’t expected any more', async () => {
  standIn.loadDemo();
  const { id, teamId, userId } = store.find('members', { name: 'Cy Diaz' })!;
  const team = `teams/${teamId}`;
  // Starts from a like of Cy's, so that the reactions fetched below include a trace of the person
  // who leaves.
  const { aboutId: postId } = store.find('likes', { about: 'post', teamId, userId })!;
  const getRecords = () =>
    Promise.all(
      ['stats', 'pastEvents', `posts/${postId}/reactions`].map((path) =>
        as('ann@example.com', 'GET', `${team}/${path}`),
      ),
    );
  const { id: eventId } = store.where('events', { teamId }).find(({ startsAt }) => Date.parse(startsAt) > Date.now())!;
  const answer = { teamId, eventId, teamMemberId: id };
  // Cy must start without an answer to this event; otherwise the first `isExpected` would already
  // be false.
  store.remove('attendances', answer);
  const isExpected = async () => {
    const people = await as('ann@example.com', 'GET', `${team}/events/${eventId}/nonrespondentsByTypes`);
    return JSON.stringify(people).includes('Cy Diaz');
  };
  // Taken while Cy is a member and before the answer below is added. That answer is gone again
  // when the records are compared.
  const before = await getRecords();
  expect(await isExpected()).toBe(true);
  store.add('attendances', { ...answer, going: true });
  await as('ann@example.com', 'PUT', `${team}/teamMembers/${id}`, { leftAt: new Date().toISOString() });
  expect(await getRecords()).toEqual(before);
  // Leaving deletes the answer to an event that is still to come, whereas the statistics and past
  // events stay equal.
  expect(store.where('attendances', answer)).toEqual([]);
  expect(await isExpected()).toBe(false);
  // The member can still be looked up by user after leaving, so old entries can be traced to a
  // person.
  expect(await as('ann@example.com', 'GET', `${team}/users/${userId}/teamMember`)).toMatchObject({ id });
});

test('an invitation ends with its team or member, and gives nobody a second place in a team', async () => {
  const getTeams = async (email: string) =>
    ((await as(email, 'GET', 'myteams')) as { name: string }[]).map(({ name }) => name);
  const { id: owls } = (await as('bob@example.com', 'POST', 'teams', { name: 'Owls', sportId: 2 })) as { id: number };
  await as('bob@example.com', 'PUT', `teams/${owls}/teamMembers`, [{ email: 'cy@example.com' }]);
  // The team goes while Cy's invitation is still open, so Cy's next visit must not show the Owls.
  await as('bob@example.com', 'DELETE', `teams/${owls}`);
  expect(await getTeams('cy@example.com')).toEqual(['Alder Park Comets']);

  const theo = `${T()}/teamMembers/${store.find('members', { name: 'Theo Baker' })!.id}`;
  // Ann gives Theo's entry her own address. She has a place in this team already, so the
  // invitation must not list it twice.
  await as('ann@example.com', 'PUT', theo, { email: 'ann@example.com' });
  expect(await getTeams('ann@example.com')).toEqual(['Alder Park Comets']);

  await as('ann@example.com', 'PUT', theo, { email: 'pat@example.com' });
  // Theo leaves before Pat has come in, which ends the invitation that was tied to his entry.
  await as('ann@example.com', 'PUT', theo, { leftAt: new Date().toISOString() });
  expect(await getTeams('pat@example.com')).toEqual([]);
  // A fresh invitation to the same address works, so it was the earlier invitation that ended and
  // not Pat's right to join.
  await as('ann@example.com', 'PUT', `${T()}/teamMembers`, [{ email: 'pat@example.com' }]);
  expect(await getTeams('pat@example.com')).toEqual(['Alder Park Comets']);
});

test('a baseball game is scored from its plays; undo takes one back, a new play the undone ones', async () => {
  const { teamId, id } = store.rows('events').find(({ eventType }) => eventType === 'game')!;
  const E = `teams/${teamId}/events/${id}`;
  const ann = (method: string, path: string, body?: object) => as('ann@example.com', method, `${E}/${path}`, body);
  // Nine players in batting order 1 to 9; `key` decides whether the rows are for our side or the
  // opponent's.
  const nine = (key: string) =>
    Array.from({ length: 9 }, (_, i) => ({
      [key]: 0,
      playerName: `${key} ${i + 1}`,
      battingOrder: i + 1,
      position: i + 1,
    }));
  await ann('POST', 'baseballGameSettings', { half: true }); // we bat first
  const ours = (await ann('PUT', 'baseballLineups', nine('player'))) as { id: number }[];
  const theirs = (await ann('PUT', 'baseballOpponentLineups', nine('opponentPlayer'))) as { id: number }[];
  // Each call takes the next batter, and after the ninth comes the first again. The opponent's
  // first player pitches throughout.
  const bat = (result: number) => {
    const batter = ours[up++ % 9]!.id;
    const pitchings = [{ pitcher: theirs[0]!.id, result: 17 }];
    return ann('POST', 'plays', { battings: [{ batter, result }], pitchings, fieldings: [], baserunnings: [] });
  };
  let up = 0;
  await bat(12); // single
  await bat(23); // walk: the runner moves up
  expect(await ann('GET', 'score')).toMatchObject({ us: 0 }); // this replay is cached, and must not outlive the next play
  await bat(20); // home run
  const last = (await bat(1)) as { current: { id: number } };
  // The home run brings in the single, the walk and the batter: 3 runs. The fourth batter is then
  // out, which leaves one out and the fifth batter, index 4, next.
  expect(last).toMatchObject({
    next: { totalRunsUs: 3, out: 1, batter: { id: ours[4]!.id }, inning: 1, half: true },
  });
  const undo = () => ann('GET', `plays/${last.current.id}/undo`);
  // Undo answers with the play before, here the home run, and `nextPlay` is valid as long as the
  // undone play can be brought back.
  const { current } = (await undo()) as { current: { id: number; nextPlay: object } };
  expect(current).toMatchObject({ battingResult: { Int64: 20 }, nextPlay: { Valid: true } });
  expect(await undo()).toMatchObject({ current }); // it names a play that isn't the last one any more
  // The undone play was the fourth batter's, so index 3 bats again.
  up = 3;
  for (const result of [22, 22, 22]) await bat(result);
  // The new plays have replaced the undone one, so nothing follows the last play. Three outs end
  // our half, and the count starts again at 0.
  expect(await ann('GET', 'lastPlay')).toMatchObject({
    current: { nextPlay: { Valid: false } },
    next: { half: false, out: 0 },
  });
  const score = (await ann('GET', 'score')) as {
    us: number;
    scores: number[][];
    stats: { batting: object[]; pitching: object[] };
  };
  expect(score).toMatchObject({ us: 3, new: false, latter: false });
  expect(score.scores.slice(0, 2)).toEqual([
    [3, 0],
    [3, 0],
  ]);
  // One plate appearance with one hit gives an average of 1, and the home run counts for all 3
  // runs.
  expect(score.stats.batting[2]).toMatchObject({ PA: 1, HR: 1, RBI: 3, AVG: 1 });
  // Single and home run are the 2 hits, and three outs make 1 inning, so the undone out isn't
  // counted. ERA is 3 runs × 9 / 1 inning = 27.
  expect(score.stats.pitching[1]).toMatchObject({ IP: 1, H: 2, BB: 1, K: 3, R: 3, ERA: 27 });

  // Runs that are corrected by hand stay corrected when later plays add theirs.
  const corrected = [
    [2, 0],
    [2, 0],
  ];
  expect(await ann('PUT', 'boxScores', corrected)).toEqual(corrected);
  await ann('POST', 'plays', { battings: [{ batter: theirs[0]!.id, result: 20 }], fieldings: [], baserunnings: [] });
  // The plays alone would give us 3; the corrected 2 stays, and the opponent's home run is added
  // to their 0.
  expect(await ann('GET', 'score')).toMatchObject({ us: 2, opponent: 1 });
});

test('uploads are served where they were announced, and all is there after a restart, moved on by whole weeks', async () => {
  const folder = mkdtempSync(`${tmpdir()}/standin-`);
  const DAY = 86_400_000;
  // Asks the given server directly, since two of them share the folder here. Headers in `init`
  // would replace the cookie.
  const ask = (server: ReturnType<typeof createStandIn>, path: string, init: RequestInit = {}) =>
    server.fetch(new Request(path, { headers: { cookie: server.openSession('ann@example.com') }, ...init }));
  try {
    const before = createStandIn({ folder });
    const { url } = before.store.rows('albumFiles')[0]!;
    expect(url).toMatch(/^media:/);
    const form = new FormData();
    form.append('files', new File(['bytes'], 'note.pdf', { type: 'application/pdf' }));
    const sent = await ask(before, 'http://localhost/1/chats/room', { method: 'POST', body: form });
    const address = ((await sent!.json()) as { url: string }).url;
    const { startsAt } = before.store.rows('events')[0]!;
    await new Promise((done) => setTimeout(done, 400));

    // Freezes the clock 15 days ahead; the real time is still read for the sum, because the spy
    // calls through until it has a return value.
    jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 15 * DAY);
    const after = createStandIn({ folder });
    // 15 days hold two whole weeks, so dates move by 14 days and each event keeps its weekday.
    expect(Date.parse(after.store.rows('events')[0]!.startsAt) - Date.parse(startsAt)).toBe(14 * DAY);
    expect(await (await ask(after, address))!.text()).toBe('bytes');
  } finally {
    // The clock must be given back even after a failure, or later tests would run in the future.
    jest.restoreAllMocks();
    rmSync(folder, { recursive: true });
  }
});

test('what was changed outlasts new tables and fields, and a file that is unusable is replaced with a word', async () => {
  const folder = mkdtempSync(`${tmpdir()}/standin-`);
  const file = `${folder}/data.json`;
  const log = jest.spyOn(console, 'log').mockImplementation(() => {});
  try {
    const before = createStandIn({ folder });
    const { id } = before.store.add('posts', { title: 'Bus at eight' });
    await new Promise((done) => setTimeout(done, 400));

    // Turns the saved file into one of another version: the `gifts` list is missing, and so is one
    // field in every post.
    const saved = JSON.parse(readFileSync(file, 'utf8'));
    const { gifts: _, ...lists } = saved.state.lists;
    const posts = lists.posts.map(({ choiceAddable: _, ...post }: { choiceAddable: boolean }) => post);
    writeFileSync(
      file,
      JSON.stringify({ ...saved, version: 'old', state: { ...saved.state, lists: { ...lists, posts } } }),
    );
    const { store: kept } = createStandIn({ folder });
    // The added post survives, and its missing field is filled in with false.
    expect(kept.get('posts', id)).toMatchObject({ title: 'Bus at eight', choiceAddable: false });
    expect(kept.rows('gifts')).toEqual([]);
    expect(log).toHaveBeenLastCalledWith(expect.stringContaining('Yours is kept'));

    // JSON that breaks off in the middle can't be read, so the post is lost and the log has to say
    // so.
    writeFileSync(file, '{"version":');
    expect(createStandIn({ folder }).store.find('posts', { title: 'Bus at eight' })).toBeUndefined();
    expect(log).toHaveBeenLastCalledWith(expect.stringContaining('starts afresh'));
  } finally {
    log.mockRestore();
    rmSync(folder, { recursive: true, force: true });
  }
});
