import dayjs from 'dayjs';
import type { PostRecord } from '@/api/records';
import { settled, signedIn } from '../../../test/signedIn';
import { type AppStore, configureStore } from '..';

const { standIn } = globalThis;

/** Somebody else of the team writes a poll. */
const addPoll = ({ getState }: AppStore, title: string) =>
  standIn.as('bob@example.com', 'POST', `teams/${getState().currentTeam.id}/posts`, {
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
  const before = asked(/posts$/);
  await actions.refreshPosts();
  expect(asked(/posts$/) - before).toBe(1);

  actions.change('posts.showSearch', true);
  actions.change('posts.query', 'caps &');
  await actions.fetchPosts(true);
  expect([titles('posts'), titles('homePosts')]).toEqual([['New caps & shirts'], all]);
  // Opened from the home screen, where it is the second.
  const post = getState().homePosts.data[1]!;
  actions.selectPost(post, 1);
  await actions.deletePost(post, 1);
  expect([titles('posts'), titles('homePosts')]).toEqual([['New caps & shirts'], all.toSpliced(1, 1)]);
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
  actions.change('schedule.dates[1].startsAtFormat', '10:30');
  expect(getState().schedule.dates).toHaveLength(2);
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
  actions.change('post.formData.choices[1].title.String', 'Yes');
  actions.addChoice();
  actions.change('post.formData.choices[2].title.String', 'Of course');
  await actions.createPost();
  await settled(store);
  const post = getState().posts.data[0]!;
  const choices = () => getState().posts.data[0]!.choices.map(({ title }) => title.String);
  expect(choices()).toEqual(['Yes', 'Of course']);
  actions.selectPost(post, 0);
  actions.setPostFormData();
  actions.closePoll();
  await actions.updatePost();
  await settled(store);
  expect(choices()).toEqual(['Yes', 'Of course']);
  expect(dayjs(getState().posts.data[0]!.pollEndsAt).isAfter(dayjs())).toBe(false);
});

test('a vote shows at once, and can be withdrawn while it is still on its way', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  const poll = await addPoll(store, 'New caps');
  actions.selectPost(poll, 0);
  const choice = poll.choices.find(
    ({ votes }) => !votes.some(({ userId }) => userId.Int64 === getState().auth.user!.id),
  )!;
  const voters = () => {
    const { votes } = getState().post.data.choices.find(({ id }) => id.Int64 === choice.id.Int64)!;
    return votes.map(({ name }) => name.String);
  };
  standIn.slowNext(/POST .*votes/, 30);
  const cast = actions.selectChoice(choice.id.Int64);
  expect(voters()).toContain('Ann Baker');
  const withdrawn = actions.unselectChoice(choice.id.Int64);
  expect(voters()).not.toContain('Ann Baker');
  await Promise.all([cast, withdrawn]);
  expect(standIn.calls.filter((call) => /votes\/0$/.test(call))).toEqual([]);
  await actions.fetchPost(poll.id);
  expect(voters()).not.toContain('Ann Baker');
});

describe('a comment', () => {
  const start = async () => {
    const store = await signedIn();
    store.actions.selectPost(store.getState().posts.data[0]!, 0);
    return store;
  };

  test('that fails stays in its input; once sent it is gone from there and counts', async () => {
    const { actions, getState } = await start();
    const { id, commentsCount } = getState().post.data;
    actions.change('comment.data.content', 'Count me in');
    standIn.refuseNext(/POST .*comments/, 503);
    await actions.createPostComment();
    expect(getState().comment).toMatchObject({ data: { content: 'Count me in' }, error: { code: 503 } });
    await actions.createPostComment();
    expect(getState().comment.data.content).toBe('');
    expect(getState().postComments.data[0]).toMatchObject({ content: 'Count me in', user: { userName: 'Ann Baker' } });
    expect(getState().homePosts.data.find((post) => post.id === id)?.commentsCount).toBe(commentsCount + 1);
  });

  test('that arrives late leaves what has been typed since', async () => {
    const { actions, getState } = await start();
    actions.change('comment.data.content', 'First');
    standIn.slowNext(/POST .*comments/, 30);
    const late = actions.createPostComment();
    actions.change('comment.data.content', 'Sec');
    await late;
    expect(getState().comment.data.content).toBe('Sec');
  });

  test('after an edit that was given up is a new one', async () => {
    const { actions, getState } = await start();
    actions.change('comment.data.content', 'Old');
    await actions.createPostComment();
    const old = getState().postComments.data[0]!;
    actions.selectComment(old);
    actions.change('comment.data.content', 'New');
    await actions.createPostComment();
    expect(
      getState()
        .postComments.data.slice(0, 2)
        .map(({ content }) => content),
    ).toEqual(['New', 'Old']);
    actions.selectComment(old);
    actions.change('comment.data.content', 'Mended');
    await actions.updatePostComment();
    expect(getState().postComments.data[1]).toMatchObject({ id: old.id, content: 'Mended' });
  });
});

test('a choice that couldn’t be added stands in its input again', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  const poll = await addPoll(store, 'New caps');
  actions.selectPost(poll);
  actions.change('choice.data.title', 'Pink');
  standIn.refuseNext(/POST .*choices/, 503);
  const sent = actions.createChoice();
  actions.clearChoice(); // as its screen does
  await sent;
  expect(getState().choice.data.title).toBe('Pink');
  await actions.createChoice();
  await actions.fetchPost();
  expect(getState().post.data.choices.map(({ title }) => title.String)).toContain('Pink');
});

test('a hint that was closed never comes back on this phone', async () => {
  const { actions, getState } = await signedIn();
  await actions.getShowCreatePostReminderBanner();
  expect(getState().homePosts.showReminder).toBe(true);
  actions.setShowCreatePostReminderBanner();
  expect(getState().homePosts.showReminder).toBe(false);
  const restarted = configureStore();
  await restarted.actions.getShowCreatePostReminderBanner();
  expect(restarted.getState().homePosts.showReminder).toBe(false);
});

test('what others did to an open post shows in the lists too, but for what was tapped on meanwhile', async () => {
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
  const rows = () => [getState().post.data, getState().posts.data[0]!, getState().homePosts.data[0]!];
  actions.selectPost(rows()[1]!);
  await vote('bob');
  await actions.renewPost();
  expect(rows().map(({ votersCount }) => votersCount)).toEqual([1, 1, 1]);

  await vote('cy');
  const news = actions.renewPost();
  actions.togglePostReaction('like');
  await news;
  expect(rows().map(({ votersCount, reaction }) => [votersCount, reaction])).toEqual([
    [1, 'like'],
    [2, ''],
    [2, ''],
  ]);
});
