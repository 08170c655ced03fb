/*
 * Tests the feed's posts, polls, votes, likes and comments through a real store and a simulated
 * server. Each test signs in, often through `openPoll`, and works with the store's actions, while
 * other members act directly on the server. `standIn` delays, holds or fails the next matching
 * request, which fixes the order in which replies arrive. Promises are therefore often left
 * unawaited until the disturbance has happened. The checks look at the state behind the screens,
 * at what the server has stored, or at both.
 */
import { waitFor } from '@testing-library/react-native';
import dayjs from 'dayjs';
import { multipart } from '@/api/multipart';
import type { PostRecord } from '@/api/records';
import { toTeamTime } from '@/utils/teamClock';
import { settled, signedIn } from '../../../test/signedIn';
import { type AppStore, configureStore } from '..';
import type { WriteFailure } from '../kit/failures';
import { newPost } from './postForm';

const { standIn } = globalThis;

/**
 * Goes straight to the server, so the store doesn't know of the poll until it fetches or selects
 * it. By default the author is somebody other than the signed-in user.
 */
const addPoll = ({ getState }: AppStore, title: string, author = 'bob') =>
  standIn.as(`${author}@example.com`, 'POST', `teams/${getState().currentTeam.id}/posts`, {
    title,
    postType: 'poll',
    choiceType: 'text',
    choices: ['Navy', 'Gold'],
    choiceAddable: true,
  }) as Promise<PostRecord>;
const asked = (call: RegExp) => standIn.calls.filter((one) => call.test(one)).length;

test('board and home screen take one first page; a search is the board’s alone', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  await addPoll(store, 'New caps & shirts');
  await actions.fetchPosts(true);
  const titles = (key: 'posts' | 'homePosts') => getState()[key].data.map(({ title }) => title);
  const all = titles('homePosts');
  expect(all[0]).toBe('New caps & shirts');
  expect(titles('posts')).toEqual(all);
  // A refresh fills both lists with one request, so the count goes up by one, not two.
  const before = asked(/posts$/);
  await actions.refreshPosts();
  expect(asked(/posts$/) - before).toBe(1);

  actions.change('posts.showSearch', true);
  // The ampersand separates parameters in an address, so this query finds its post only if it is
  // escaped.
  actions.change('posts.query', 'caps &');
  await actions.fetchPosts();
  expect([titles('posts'), titles('homePosts')]).toEqual([['New caps & shirts'], all]);
  // Doesn't match the search, so this post may appear on the home screen but not on the board.
  actions.change('post.formData.title', 'Bring water');
  await actions.createPost();
  await settled(store);
  expect([titles('posts'), titles('homePosts')]).toEqual([['New caps & shirts'], ['Bring water', ...all]]);
  // Position 1 is the caps post, since the new one stands before it. It is in both lists and has
  // to leave both.
  await actions.deletePost(getState().homePosts.data[1]!);
  await settled(store);
  expect([titles('posts'), titles('homePosts')]).toEqual([[], ['Bring water', ...all.slice(1)]]);
});

test('a vote on dates is sent with its times', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  const day = dayjs().add(3, 'day').format('YYYY-MM-DD');
  actions.clearPost();
  actions.clearSchedule();
  actions.change('post.formData.title', 'When?');
  actions.change('post.formData.postType', 'poll');
  actions.change('post.choiceType', 'schedule');
  actions.selectScheduleDate(dayjs().subtract(1, 'day').format());
  actions.selectScheduleDate(day);
  actions.selectScheduleDate(day);
  actions.change('schedule.dates[1].startsAt', `${day}T10:30`);
  actions.change('schedule.dates[1].startsAtFormat', '10:30');
  expect(getState().schedule.dates).toHaveLength(2);
  const form = await multipart(...newPost(getState()));
  const dateParts = [...form.keys()].filter((name) => /^(choices|startsAt|endsAt)$/.test(name));
  // Parts of equal name can be matched by position only. The first date therefore sends its two
  // empty times too: without them the second one's 10:30 would be the first `startsAt`.
  expect(dateParts).toEqual(['choices', 'startsAt', 'endsAt', 'choices', 'startsAt', 'endsAt']);
  await actions.createPost();
  await settled(store);
  const [post] = getState().posts.data;
  expect(post).toMatchObject({ title: 'When?', postType: 'poll', pollEndsAt: null });
  const times = post!.choices.map(({ startsAt, endsAt }) => [
    startsAt && dayjs(startsAt).format('YYYY-MM-DD HH:mm'),
    endsAt,
  ]);
  expect(times).toEqual([
    [null, null],
    [`${day} 10:30`, null],
  ]);
  expect(getState().schedule.dates).toEqual([]);
});

test('a poll leaves out what stayed empty; closing it keeps its choices', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  actions.clearPost();
  actions.change('post.formData.title', 'Pizza?');
  actions.change('post.formData.postType', 'poll');
  // Choice 0 stays empty, and 1 and 2 are filled, so two of three choices are stored.
  actions.change('post.formData.choices[1].title.String', 'Yes');
  actions.addChoice();
  actions.change('post.formData.choices[2].title.String', 'Of course');
  await actions.createPost();
  await settled(store);
  const post = getState().posts.data[0]!;
  const choices = () => getState().posts.data[0]!.choices.map(({ title }) => title.String);
  expect(choices()).toEqual(['Yes', 'Of course']);
  actions.selectPost(post);
  actions.setPostFormData(post.id);
  // Closing comes after the form is filled, as it is a change to the form that the update then
  // sends.
  actions.closePoll();
  await actions.updatePost(post.id);
  await settled(store);
  expect(choices()).toEqual(['Yes', 'Of course']);
  expect(dayjs(getState().posts.data[0]!.pollEndsAt).isAfter(dayjs())).toBe(false);
});

test('a vote shows at once, and can be withdrawn while it is still on its way', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  const poll = await addPoll(store, 'New caps');
  actions.selectPost(poll);
  // A choice without the signed-in user's vote, so that her name among the voters can only come
  // from the tap.
  const choice = poll.choices.find(
    ({ votes }) => !votes.some(({ userId }) => userId.Int64 === getState().auth.user!.id),
  )!;
  const voters = () => {
    const { votes } = getState().post.data.choices.find(({ id }) => id.Int64 === choice.id.Int64)!;
    return votes.map(({ name }) => name.String);
  };
  standIn.slowNext(/POST .*votes/, 30);
  // Not awaited: the name has to appear before the slow reply, and the withdrawal has to start
  // before it as well.
  const cast = actions.selectChoice(poll.id, choice.id.Int64);
  expect(voters()).toContain('Ann Baker');
  const withdrawn = actions.unselectChoice(poll.id, choice.id.Int64);
  expect(voters()).not.toContain('Ann Baker');
  await Promise.all([cast, withdrawn]);
  // The withdrawal addresses the vote by its id, which is known only from the first reply. It must
  // wait for that and not go out with 0.
  expect(standIn.calls.filter((call) => /votes\/0$/.test(call))).toEqual([]);
  await actions.fetchPost(poll.id);
  expect(voters()).not.toContain('Ann Baker');
});

test('two equal comments are two, though the second had to be sent again before the first showed', async () => {
  const store = await signedIn();
  const { actions } = store;
  const { id } = await addPoll(store, 'Who brings water?');
  await actions.fetchPostComments(id);
  // With the list held back, the first comment is stored but can't show up on the screen yet.
  const showComments = standIn.holdNext(/GET .*comments/);
  actions.change('comment.data.content', 'Me');
  void actions.createPostComment(id);
  // An empty input tells that the first comment has been sent; only then is the same text typed
  // again.
  await waitFor(() => expect(store.getState().comment.data.content).toBe(''));
  actions.change('comment.data.content', 'Me');
  // When the second one is sent again, the equal first one is already on the server and must not
  // be taken for it.
  standIn.failNext(/POST .*comments/, 'offline');
  await actions.createPostComment(id);
  showComments();
  expect(standIn.store.where('comments', { content: 'Me' })).toHaveLength(2);
});

describe('a comment', () => {
  const start = async () => {
    const store = await signedIn();
    store.actions.selectPost(store.getState().posts.data[0]!);
    const { id } = store.getState().post.data;
    await store.actions.fetchPostComments(id);
    return { ...store, store, id };
  };

  test('that fails stays in its input; once sent it is gone from there and counts', async () => {
    const { actions, getState, store, id } = await start();
    const { commentsCount } = getState().post.data;
    actions.change('comment.data.content', 'Count me in');
    // Two refusals are queued so that a single automatic repeat can't make this attempt succeed.
    for (let attempt = 0; attempt < 2; attempt++) standIn.refuseNext(/POST .*comments/, 503);
    await actions.createPostComment(id);
    expect(getState().comment).toMatchObject({ data: { content: 'Count me in' }, error: { code: 503 } });
    await actions.createPostComment(id);
    await settled(store);
    expect(getState().comment.data.content).toBe('');
    expect(getState().postComments.data[0]).toMatchObject({ content: 'Count me in', user: { userName: 'Ann Baker' } });
    expect(getState().homePosts.data.find((post) => post.id === id)?.commentsCount).toBe(commentsCount + 1);
  });

  test('after an edit that was given up is a new one', async () => {
    const { actions, getState, store, id } = await start();
    actions.change('comment.data.content', 'Old');
    await actions.createPostComment(id);
    await settled(store);
    const old = getState().postComments.data[0]!;
    actions.selectComment(old);
    actions.change('comment.data.content', 'New');
    // The form was filled from the selected comment, yet sending must create a comment and not
    // overwrite that one.
    await actions.createPostComment(id);
    await settled(store);
    expect(
      getState()
        .postComments.data.slice(0, 2)
        .map(({ content }) => content),
    ).toEqual(['New', 'Old']);
    actions.selectComment(old);
    actions.change('comment.data.content', 'Mended');
    await actions.updatePostComment(id, old.id);
    await settled(store);
    expect(getState().postComments.data[1]).toMatchObject({ id: old.id, content: 'Mended' });
  });
});

/** A signed-in store with a new poll of Ann's open, and the failures that it reports. */
async function openPoll() {
  const store = await signedIn();
  const failures: WriteFailure[] = [];
  // `void` drops the number that `push` returns. The list grows as failures are reported, so
  // `failures[0]` is the oldest.
  store.requests.failures.subscribe((failure) => void failures.push(failure));
  const poll = await addPoll(store, 'New caps', 'ann');
  await store.actions.fetchPosts(true);
  store.actions.selectPost(poll);
  return { ...store, store, poll, failures };
}
const storedChoices = (postId: number) => standIn.store.where('choices', { postId }).map(({ title }) => title);

test('a choice whose reply was lost, or that somebody else has just added, is neither doubled nor called unsaved', async () => {
  const { actions, poll, failures } = await openPoll();
  standIn.store.add('choices', { postId: poll.id, choiceType: 'text', title: 'Red' });
  actions.change('choice.data.title', 'Red');
  await actions.createChoice(poll.id);
  actions.change('choice.data.title', 'Pink');
  // The server stores the choice, but the app sees a failure.
  standIn.failNext(/POST .*choices/, 'replyLost');
  await actions.createChoice(poll.id);
  expect([storedChoices(poll.id), failures]).toEqual([['Navy', 'Gold', 'Red', 'Pink'], []]);
});

test('another time of a day to vote on is added once, also if the vote isn’t loaded at the retry', async () => {
  const { actions, getState, poll, failures } = await openPoll();
  const day = dayjs().add(3, 'day').format('YYYY-MM-DDTHH:mm');
  const { id: postId } = poll;
  const date = toTeamTime(day, getState().currentTeam.timeZone);
  // The same day without a time. The new date gets 10:30 below, so it is a different choice and
  // must be added: two in the end.
  standIn.store.add('choices', { postId, choiceType: 'schedule', date, startsAt: null, endsAt: null });
  actions.clearPost();
  actions.clearSchedule();
  actions.selectScheduleDate(day);
  actions.change('schedule.dates[0].startsAtFormat', '10:30');
  actions.setChoicesBySchedule(getState().schedule.dates, postId);
  // The second pattern makes the look at the stored poll fail too, so the app can't settle the
  // matter by itself and reports a failure.
  standIn.failNext(/POST .*choices/, 'offline', /GET .*posts/);
  await actions.createChoices(postId);
  // This time the date is stored and only the reply is lost, so the retry has to find it rather
  // than add it twice.
  standIn.failNext(/POST .*choices/, 'replyLost');
  await failures[0]!.retry();
  expect(failures).toHaveLength(1);
  expect(standIn.store.where('choices', { postId, choiceType: 'schedule' })).toHaveLength(2);
});

test('of two new dates, a retry adds only the one that nobody else has added since', async () => {
  const { actions, getState, poll, failures } = await openPoll();
  const { id: postId } = poll;
  const [first, second] = [3, 4].map((days) => dayjs().add(days, 'day').format('YYYY-MM-DDTHH:mm')) as [string, string];
  actions.clearSchedule();
  actions.selectScheduleDate(first);
  actions.selectScheduleDate(second);
  actions.setChoicesBySchedule(getState().schedule.dates, postId);
  standIn.failNext(/POST .*choices/, 'offline', /GET .*posts/);
  await actions.createChoices(postId);
  const date = { postId, choiceType: 'schedule', startsAt: null, endsAt: null } as const;
  standIn.store.add('choices', { ...date, date: toTeamTime(first, getState().currentTeam.timeZone) });
  await failures[0]!.retry();
  const stored = standIn.store.where('choices', { postId, choiceType: 'schedule' });
  // Had both been sent again, the first would be there twice. The stored value is cut to the
  // length of `first`, as it may carry more than minutes.
  expect(stored.map((it) => it.date?.slice(0, first.length))).toEqual([first, second]);
});

test('a choice that failed is retried for its own poll, and leaves the one that is open by then', async () => {
  const { actions, getState, store, poll, failures } = await openPoll();
  actions.change('choice.data.title', 'Pink');
  standIn.failNext(/POST .*choices/, 'offline', /GET .*posts/);
  const sent = actions.createChoice(poll.id);
  actions.clearChoice(); // as its screen does
  await sent;
  const other = await addPoll(store, 'New socks');
  actions.selectPost(other);
  await failures[0]!.retry();
  await settled(store);
  // 'Gold' is the last choice that the other poll began with, so nothing was added to it.
  expect([storedChoices(poll.id).at(-1), storedChoices(other.id).at(-1)]).toEqual(['Pink', 'Gold']);
  expect([getState().post.data.id, getState().choice.data.title]).toEqual([other.id, '']);
});

test.each(['Retry', 'SAVE'])('an edit whose reply was lost adds its new choice once, also after %s', async (button) => {
  const { actions, poll, failures } = await openPoll();
  actions.setPostFormData(poll.id);
  // Choice 0 of a stored poll's form is a new one, not 'Navy', as the result shows: 'Pink' comes
  // third.
  actions.change('post.formData.choices[0].title.String', 'Pink');
  standIn.failNext(/PUT .*posts/, 'replyLost');
  await actions.updatePost(poll.id);
  // The load brings the stored 'Pink' into the poll while the form may still hold it as new: the
  // point at which it could be doubled.
  await actions.fetchPost(poll.id); // by the form that was opened again
  await (button === 'Retry' ? failures[0]!.retry() : actions.updatePost(poll.id));
  expect(storedChoices(poll.id)).toEqual(['Navy', 'Gold', 'Pink']);
});

// With a lost reply the first attempt has stored the post: 1. Offline, it stored nothing, so the
// second attempt adds one to the older post: 2.
test.each([
  ['replyLost', 1],
  ['offline', 2], // an older post says the same
] as const)('a new post that is retried is stored once, also after another was deleted: %s', async (fault, count) => {
  const store = await signedIn();
  const { actions, getState } = store;
  if (count > 1) await addPoll(store, 'Game day', 'ann');
  for (let i = 0; i < 10; i++) await addPoll(store, `Poll ${i}`);
  await actions.fetchPosts(true);
  // Deleting the newest post moves the older ones up a place. An older 'Game day' that thereby
  // comes into view must not be taken for the one being sent.
  await actions.deletePost(getState().posts.data[0]!);
  actions.change('post.formData.title', 'Game day');
  standIn.failNext(/POST .*posts/, fault);
  await actions.createPost();
  await actions.createPost();
  expect(standIn.store.where('posts', { title: 'Game day' })).toHaveLength(count);
});

test('a late reply to an edit leaves the form of a new post alone', async () => {
  const { actions, getState, store } = await openPoll();
  const events = [standIn.store.find('events', { teamId: getState().currentTeam.id })!.id];
  const path = `teams/${getState().currentTeam.id}/posts`;
  const call = (await standIn.as('ann@example.com', 'POST', path, { postType: 'attendance', events })) as PostRecord;
  actions.selectPost(call);
  actions.setPostFormData(call.id);
  const release = standIn.holdNext(/PUT .*posts/);
  const saving = actions.updatePost(call.id);
  // While the reply to the edit is held, the form is emptied and used for a plain post.
  actions.clearPost();
  actions.change('post.formData.title', 'Plain');
  release();
  await saving;
  await settled(store);
  await actions.createPost();
  // Type and events would be those of the attendance call if the late reply had filled the form.
  expect(standIn.store.find('posts', { title: 'Plain' })).toMatchObject({ postType: 'post', events: [] });
});

test('the reply to an older reload doesn’t undo an edit on the screen', async () => {
  const { actions, getState, store, poll } = await openPoll();
  // The pattern ends after the id, so it holds the load of one post and not that of the list.
  const answer = standIn.holdNext(/GET .*posts\/\d+$/);
  const reload = actions.fetchPost(poll.id);
  actions.setPostFormData(poll.id);
  actions.change('post.formData.title', 'Newer caps');
  await actions.updatePost(poll.id);
  answer();
  await reload;
  await settled(store);
  expect(getState().post.data.title).toBe('Newer caps');
});

test('a late deletion leaves the editor of another post alone', async () => {
  const { actions, store, poll } = await openPoll();
  const release = standIn.holdNext(/DELETE .*posts/);
  const deleting = actions.deletePost(await addPoll(store, 'Old caps'));
  actions.setPostFormData(poll.id);
  actions.change('post.formData.title', 'Newer caps');
  release();
  await deleting;
  await actions.updatePost(poll.id);
  expect(standIn.store.get('posts', poll.id)!.title).toBe('Newer caps');
});

test('the home list is not left busy by a load or refresh that was overtaken', async () => {
  const { actions, getState } = await openPoll();
  // First a slow load is overtaken by a refresh that fails, then a slow refresh by a load. Each
  // has its own flag, and both flags must be down at the end.
  standIn.slowNext(/GET .*posts$/, 30);
  const load = actions.fetchPosts(true);
  standIn.failNext(/GET .*posts$/, 'offline');
  await Promise.all([load, actions.refreshPosts()]);
  expect(getState().homePosts).toMatchObject({ loading: false, refreshing: false });
  standIn.slowNext(/GET .*posts$/, 30);
  await Promise.all([actions.refreshPosts(), actions.fetchPosts(true)]);
  expect(getState().homePosts).toMatchObject({ loading: false, refreshing: false });
});

test('a first load that fails late leaves the upcoming events that a refresh has brought meanwhile', async () => {
  const { actions, getState } = await openPoll();
  const release = standIn.holdNext(/GET .*upcomingEvents/);
  // Both settings concern the first load: it waits, and fails when released. The refresh in
  // between succeeds.
  standIn.failNext(/GET .*upcomingEvents/, 'offline');
  const load = actions.fetchFeedUpcomingEvents();
  await actions.refreshFeedUpcomingEvents();
  release();
  await load;
  expect(getState().upcomings).toMatchObject({ loaded: true, loading: false });
});

describe.each([
  {
    name: 'a vote',
    call: /(POST|DELETE) .*votes/,
    tap: ({ actions }: AppStore, { id, choices }: PostRecord, isOn: boolean) =>
      (isOn ? actions.selectChoice : actions.unselectChoice)(id, choices[0]!.id.Int64),
    shown: (post: PostRecord) => post.choices[0]!.votes.length,
    stored: (postId: number) => standIn.store.where('votes', { postId }).length,
  },
  {
    name: 'a like',
    call: /POST .*reactions/,
    tap: ({ actions }: AppStore, { id }: PostRecord, isOn: boolean) =>
      actions.createPostReaction(id, isOn ? 'like' : ''),
    shown: (post: PostRecord) => post.reactionsCount,
    stored: (aboutId: number) => standIn.store.where('likes', { about: 'post', aboutId }).length,
  },
])('$name shows what the server has', ({ call, tap, shown, stored }) => {
  // The last two columns are the taps, on or off, and the count expected: on, off, on gives 1,
  // while a lone tap that fails gives 0.
  test.each([
    ['after three taps, the first slow', () => standIn.slowNext(call, 30), [true, false, true], 1],
    ['after a failure', () => standIn.failNext(call, 'offline', /GET .*posts/), [true], 0],
    ['when a failed tap is taken back at once', () => standIn.failNext(call, 'offline'), [true, false], 0],
  ])('%s', async (_, arrange, taps, count) => {
    const { store, getState, poll } = await openPoll();
    arrange();
    // All taps start at once, without waiting for replies, so later ones meet earlier ones still
    // on their way.
    await Promise.all(taps.map((isOn) => tap(store, poll, isOn)));
    await settled(store);
    // The open post, the board and the home screen each hold a copy, and all must agree with the
    // server.
    const copies = [getState().post.data, getState().posts.data[0]!, getState().homePosts.data[0]!];
    expect([stored(poll.id), ...copies.map(shown)]).toEqual([count, count, count, count]);
  });

  test('but the last tap while that waits to be sent, also if the post loads meanwhile', async () => {
    const { store, getState, poll } = await openPoll();
    const answer = standIn.holdNext(call);
    const taps = [true, false].map((isOn) => tap(store, poll, isOn));
    // The first tap has reached the server and the second waits for its reply. Loading the post
    // now brings 1, but the screen must go on showing 0.
    await waitFor(() => expect(stored(poll.id)).toBe(1));
    await store.actions.fetchPost(poll.id);
    expect(shown(getState().post.data)).toBe(0);
    answer();
    await Promise.all(taps);
  });

  test('after a lost reply, and a retry if that is offered', async () => {
    const { store, getState, poll, failures } = await openPoll();
    standIn.failNext(call, 'replyLost');
    await tap(store, poll, true);
    // Optional, as a tap may be settled without a message; the count must be 1 either way.
    await failures[0]?.retry();
    expect([stored(poll.id), shown(getState().post.data)]).toEqual([1, 1]);
  });
});

test('a vote that was taken back and given again in vain isn’t taken back by "Retry"', async () => {
  const { actions, poll, failures } = await openPoll();
  const vote = [poll.id, poll.choices[0]!.id.Int64] as const;
  await actions.selectChoice(...vote);
  const reconnect = standIn.cutLine();
  // Both requests fail, and taken together they change nothing: the vote from before is still
  // stored.
  await Promise.all([actions.unselectChoice(...vote), actions.selectChoice(...vote)]);
  reconnect();
  // The older failure, that of taking the vote back, is retried last and would remove the vote if
  // it were still carried out.
  for (const failure of failures.reverse()) await failure.retry(); // the newest message is on top
  expect(standIn.store.where('votes', { postId: poll.id })).toHaveLength(1);
});

test('of a single-choice vote on dates, only the last choice is stored, or offered for a retry', async () => {
  const { actions, getState, poll, failures, requests } = await openPoll();
  const { store } = standIn;
  const choices = store.where('choices', { postId: poll.id });
  for (const choice of choices) store.update('choices', choice, { choiceType: 'schedule' });
  const [first, second] = choices.map(({ id }) => id) as [number, number];
  const votes = () => store.where('votes', { postId: poll.id }).map(({ choiceId }) => choiceId);

  const reconnect = standIn.cutLine();
  for (const id of [first, second]) await actions.selectChoice(poll.id, id);
  reconnect();
  // The first choice was overtaken by the second, so its retry stores nothing.
  await failures[0]!.retry();
  expect(votes()).toEqual([]);
  await failures[1]!.retry();
  expect(votes()).toEqual([second]);

  // Even if the old vote can't be deleted, voting for the other date replaces it, and no failure
  // stays open.
  for (let i = 0; i < 2; i++) standIn.failNext(/DELETE .*votes/, 'offline');
  await Promise.all([actions.unselectChoice(poll.id, second), actions.selectChoice(poll.id, first)]);
  expect(votes()).toEqual([first]);
  expect(requests.openFailures.size).toBe(0);

  const restore = standIn.cutLine();
  await Promise.all([actions.unselectChoice(poll.id, first), actions.selectChoice(poll.id, second)]);
  restore();
  // The newest failure stands for the last choice, so its retry moves the vote from the first date
  // to the second.
  await failures.at(-1)!.retry();
  expect(getState().post.data.choices.map((choice) => choice.votes.length)).toEqual([0, 1]); // before it is loaded again
});

test('who has liked a post on another device doesn’t take that back with a tap on "Like"', async () => {
  const store = await signedIn();
  const { id } = await addPoll(store, 'New caps');
  await store.actions.fetchPost(id);
  // Sent past the store, which therefore still believes that there is no like.
  await standIn.as('ann@example.com', 'POST', `teams/${store.getState().currentTeam.id}/posts/${id}/reactions`, {
    reaction: 'like',
  });
  await store.actions.createPostReaction(id, 'like');
  expect(standIn.store.where('likes', { about: 'post', aboutId: id })).toHaveLength(1);
});

test('a hint that was closed never comes back on this phone', async () => {
  const { actions, getState } = await signedIn();
  await actions.getShowCreatePostReminderBanner();
  expect(getState().homePosts.showReminder).toBe(true);
  actions.setShowCreatePostReminderBanner();
  expect(getState().homePosts.showReminder).toBe(false);
  // A second store begins with a state of its own, so the hint can only stay closed because that
  // was kept outside the store.
  const restarted = configureStore();
  await restarted.actions.getShowCreatePostReminderBanner();
  expect(restarted.getState().homePosts.showReminder).toBe(false);
});

test('what others did to an open post shows in the lists too, and what was tapped on meanwhile stays', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  const { id, choices } = await addPoll(store, 'New caps?');
  await actions.fetchPosts(true);
  const vote = (name: string) =>
    standIn.as(
      `${name}@example.com`,
      'POST',
      `teams/${getState().currentTeam.id}/posts/${id}/choices/${choices[0]!.id.Int64}/votes`,
    );
  // '1 ' with nothing after the space means one voter and no reaction; '2 like' means two voters
  // and a like.
  const shown = () =>
    [getState().post.data, getState().posts.data[0]!, getState().homePosts.data[0]!].map(
      ({ votersCount, reaction }) => `${votersCount} ${reaction}`,
    );
  actions.selectPost(getState().posts.data[0]!);
  await vote('bob');
  await actions.fetchPost(id);
  expect(shown()).toEqual(['1 ', '1 ', '1 ']);

  await vote('cy');
  const answer = standIn.holdNext(/GET .*posts\/\d+$/);
  const news = actions.fetchPost(id);
  const confirm = standIn.holdNext(/POST .*reactions/);
  const liking = actions.createPostReaction(id, 'like');
  // The load was asked for before the like, so its reply lacks it. Two voters must come in from it
  // while the like stays.
  answer();
  await news;
  expect(shown()).toEqual(['2 like', '2 like', '2 like']);
  confirm();
  await liking;
  await settled(store);
  expect(shown()).toEqual(['2 like', '2 like', '2 like']);
});
