/*
 * Drives the mounted app through the posts board, the editors, polls, votes and comments, and
 * checks the screen as well as the records in the store of `standIn`, which answers the app's
 * requests. Tests seed posts with `write`, open the board with `openBoard`, then press and type by
 * label. To get a failed, refused, slow or held reply, a test arms `standIn` before the action
 * that sends the request. The app reacts some time after a press, so most checks wait for their
 * result.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { PostRecord } from '@/api/records';
import { clock } from '@/utils/useTimeDependent';
import { mountApp } from '../../../test/app';
import { untilQuiet } from '../../../test/faults/faultTable';
import { tapPush } from '../../../test/pushAndLinkMocks';
import { scrollList } from '../../../test/scrollList';

const { standIn } = globalThis;
const { store } = standIn;

/**
 * A function, so that the team's id is looked up when a test asks for it and not while the module
 * loads.
 */
const posts = () => `teams/${store.find('teams', { name: 'Alder Park Comets' })!.id}/posts`;
/** Creates a post as that user. */
const write = async (as: string, post: object) => {
  const { id } = (await standIn.as(`${as}@example.com`, 'POST', posts(), post)) as { id: number };
  return id;
};

/**
 * Mounts the app for that user, opens the board and returns the app with helpers for it. Posts
 * written before the call are there when the board first loads. `press` takes the last match
 * unless `at` says otherwise, because covered screens stay in the tree.
 */
async function openBoard(as = 'ann') {
  const app = await mountApp({ as: `${as}@example.com` });
  /** The screen in view comes last in the tree. */
  const press = async (name: string | RegExp, at = -1) =>
    app.user.press((await screen.findAllByRole('button', { name })).at(at)!);
  /** Presses a dialog's button and waits until it has closed. */
  const answer = async (name: string) => {
    await press(name);
    await waitFor(() => expect(screen.queryByRole('button', { name })).toBeNull());
  };
  // Clears the field first, so the text replaces what was there instead of being appended to it.
  const type = async (label: string, text: string) => {
    const field = (await screen.findAllByLabelText(label)).at(-1)!;
    await app.user.clear(field);
    await app.user.type(field, text);
  };
  // A heading that is gone tells that its screen has closed. The limit is longer than the
  // library's default of one second, which leaves room for a slow save or transition.
  const isGone = (name: string | RegExp) =>
    waitFor(() => expect(screen.queryByRole('heading', { name })).toBeNull(), { timeout: 5000 });
  await app.open('posts');
  return { ...app, press, answer, type, isGone };
}
const postCalled = (title: string) => store.find('posts', { title });
/**
 * Keeps the order of the store, by which the tests see that a renamed choice keeps its place and a
 * new one comes last.
 */
const titles = (postId: number) => store.where('choices', { postId }).map(({ title }) => title);

test('a poll needs two choices; later one is renamed, one goes and one is added', async () => {
  const { press, answer, type, isGone } = await openBoard();
  await press('Add');
  await press(/^Poll/);
  await type('Title', 'Pizza?');
  // "Choice 1" stays empty, so this is one choice and the first POST is refused. "Choice 3" makes
  // it two, and the empty field is not stored: the titles are "Yes" and "Of course".
  await type('Choice 2', 'Yes');
  await press('POST');
  await screen.findByText('Please create at least two choices');
  await type('Choice 3', 'Of course');
  await press('POST');
  await isGone('Add Poll');
  await press('Pizza?');
  const { id } = postCalled('Pizza?')!;
  expect(titles(id)).toEqual(['Yes', 'Of course']);

  await press('More actions');
  await press('Edit');
  await screen.findByRole('heading', { name: 'Edit Poll' });
  await press('More actions: Of course');
  await press('Edit');
  await type('Choice', 'Always');
  await press('SAVE');
  await isGone('Edit Choice');
  // The rename is stored by the choice's own SAVE, before the poll is saved. The same holds for
  // the deletion below.
  await waitFor(() => expect(titles(id)).toEqual(['Yes', 'Always']));
  await press('More actions: Always');
  await press('Delete');
  await answer('OK');
  await waitFor(() => expect(titles(id)).toEqual(['Yes']));
  await screen.findByLabelText('Add Choice');
  // One stored choice is left, and the editor asks for two just as the form for a new poll does.
  // "No" then brings the count back to two.
  await press('SAVE');
  await screen.findByText('Please create at least two choices');
  await type('Add Choice', 'No');
  await press('SAVE');
  await isGone('Edit Poll');
  await waitFor(() => expect(titles(id)).toEqual(['Yes', 'No']));
});

test('a poll whose closing time passes while it is being written isn’t posted, as nobody could vote', async () => {
  const { actions, press, type, isGone, user } = await openBoard();
  await press('Add');
  await press(/^Poll/);
  for (const [label, text] of Object.entries({ Title: 'Pizza?', 'Choice 1': 'Yes', 'Choice 2': 'No' }))
    await type(label, text);
  const end = () => screen.getByRole('switch', { name: 'Set closing time' });
  await user.press(end());
  // Writes the end straight into the form, so that it has passed by the time POST is pressed and
  // the test need not wait for one to run out.
  await act(async () => actions.change('post.formData.pollEndsAt', '2026-01-02T10:00:00Z'));
  await press('POST');
  await screen.findByText('The closing time has already passed');
  expect(postCalled('Pizza?')).toBeUndefined();
  // The second press on the switch takes the closing time away again. The same form can then be
  // posted, and is stored with `pollEndsAt` null.
  await user.press(end());
  await press('POST');
  await isGone('Add Poll');
  await waitFor(() => expect(postCalled('Pizza?')).toMatchObject({ pollEndsAt: null }));
});

test('after a push message about another post, a poll’s editor still shows what is changed in it', async () => {
  await write('ann', { title: 'Socks?', postType: 'poll', choiceType: 'text', choices: ['Navy', 'Gold'] });
  const { press, answer, back } = await openBoard();
  for (const name of ['Socks?', 'More actions', 'Edit']) await press(name);
  await screen.findByRole('heading', { name: 'Edit Poll' });
  const { id, teamId } = postCalled('Dues for the summer')!;
  // The other post is loaded while the editor stays mounted underneath. After `back` the editor
  // must work on its own poll again, or the deletion of "Gold" would not show in it.
  await act(async () => tapPush({ teamId: `${teamId}`, type: 'posts', id: `${id}` }));
  await screen.findByRole('heading', { name: 'Dues for the summer' });
  await back();
  await press('More actions: Gold');
  await press('Delete');
  await answer('OK');
  await waitFor(() => expect(screen.queryByText('Gold')).toBeNull());
});

test('a date that is picked for an event stays so after a push message about a post', async () => {
  const { open, press, back } = await openBoard();
  const poll = { postType: 'poll', choiceType: 'schedule', choices: ['2027-01-20T10:00:00Z'] };
  const id = await write('ann', { title: 'When?', ...poll });
  const post = await standIn.as('ann@example.com', 'GET', `${posts()}/${id}`);
  // The screen gets the dates through its route, so the pick made here has to outlast another post
  // being opened on top. The dot in the patterns accepts any separator between month and day.
  await open('selectEventDate', { postId: id, choices: (post as PostRecord).choices });
  await press(/01.20/);
  const { id: other, teamId } = postCalled('Dues for the summer')!;
  await act(async () => tapPush({ teamId: `${teamId}`, type: 'posts', id: `${other}` }));
  await screen.findByRole('heading', { name: 'Dues for the summer' });
  await back();
  await screen.findByRole('button', { name: /01.20/, selected: true });
});

test('whoever closes a vote on dates picks by the votes that were cast since its page loaded', async () => {
  const choices = ['2027-06-20T10:00:00Z', '2027-06-27T10:00:00Z'];
  const id = await write('ann', { title: 'When?', postType: 'poll', choiceType: 'schedule', choices });
  const { press, answer } = await openBoard();
  await press('When?');
  await screen.findAllByRole('checkbox');
  const voted = store.where('choices', { postId: id })[1]!;
  await standIn.as('bob@example.com', 'POST', `${posts()}/${id}/choices/${voted.id}/votes`);
  // Bob's vote for the second date is stored after the page has loaded, and the next reply is held
  // back, so 06.20 is picked while the old numbers are shown. Once the reply is released, the
  // button for 06.27 ends in 1 and 06.20 is still selected: new counts must not undo the pick.
  const reply = standIn.holdNext(/GET .*posts/);
  await press('CLOSE');
  await answer('OK');
  await press(/06.20/);
  await act(async () => reply());
  await screen.findByRole('button', { name: /06.27.*1$/ });
  await screen.findByRole('button', { name: /06.20/, selected: true });
});

test('choices that are being added stay while a stored one is deleted', async () => {
  const poll = { postType: 'poll', choiceType: 'text', choices: ['Navy', 'Gold'] };
  const id = await write('ann', { title: 'Socks?', ...poll });
  const { press, answer, type, isGone } = await openBoard();
  for (const name of ['Socks?', 'More actions', 'Edit']) await press(name);
  // `type` clears the last field it finds. "Blue" leaves "Red" alone only because a filled field
  // is followed by a new empty one.
  for (const title of ['Red', 'Blue']) await type('Add Choice', title);
  await press('More actions: Gold');
  await press('Delete');
  const load = standIn.holdNext(/GET .*posts/); // the choice goes before the poll has loaded again
  await answer('OK');
  await waitFor(() => expect(screen.queryByText('Gold')).toBeNull());
  load();
  await press('SAVE');
  await isGone('Edit Poll');
  // "Red" and "Blue" were only in the form when "Gold" went. Neither the deletion nor the load
  // after it may drop them, and they are stored behind "Navy" in the order they were typed.
  await waitFor(() => expect(titles(id)).toEqual(['Navy', 'Red', 'Blue']));
});

test('a vote on dates gets new dates after its last one was deleted', async () => {
  const id = await write('ann', {
    title: 'When?',
    postType: 'poll',
    choiceType: 'schedule',
    choices: ['2027-06-20T10:00:00Z'],
  });
  const { press, answer } = await openBoard();
  for (const name of ['When?', 'More actions', 'Edit', /^More actions: 2027/, 'Delete']) await press(name);
  await answer('OK');
  await waitFor(() => expect(store.where('choices', { postId: id })).toEqual([]));
  // No choice is left from which the editor could tell the kind of poll, yet it must offer dates
  // and not a text field. The stored record proves it with `schedule`.
  await press('Add Choice');
  await press('Next');
  await press(/^Sunday/);
  await press('SAVE');
  await waitFor(() => expect(store.where('choices', { postId: id })).toMatchObject([{ choiceType: 'schedule' }]));
});

test('a poll whose new choice was sent without a reply can be saved after another one was changed', async () => {
  const id = await write('ann', { title: 'Socks?', postType: 'poll', choiceType: 'text', choices: ['Navy', 'Gold'] });
  const { press, type, isGone } = await openBoard();
  for (const name of ['Socks?', 'More actions', 'Edit']) await press(name);
  await type('Add Choice', 'Red');
  // The app gets no reply to this request, so it cannot know whether "Red" was stored, and reports
  // the poll as not saved.
  standIn.failNext(/PUT .*posts/, 'replyLost');
  await press('SAVE');
  await screen.findByText('“Socks?” was not saved.', { exact: false });
  for (const name of ['More actions', 'Edit', 'More actions: Gold', 'Edit']) await press(name);
  await type('Choice', 'Golden');
  await press('SAVE');
  await isGone('Edit Choice');
  await screen.findByText('Golden');
  await press('SAVE');
  await isGone('Edit Poll');
  // "Red" is there once, although the poll was sent twice, and "Golden" has kept the place of
  // "Gold". Adding the choice blindly on the second save could give four titles.
  expect(titles(id)).toEqual(['Navy', 'Golden', 'Red']);
});

test('a new choice that was renamed since isn’t added again when its poll is sent again', async () => {
  const id = await write('ann', { title: 'Socks?', postType: 'poll', choiceType: 'text', choices: ['Navy', 'Gold'] });
  const { press, type } = await openBoard();
  for (const name of ['Socks?', 'More actions', 'Edit']) await press(name);
  await type('Title', 'Caps?');
  await type('Add Choice', 'Red');
  standIn.slowNext(/PUT .*posts/, 500);
  await press('SAVE');
  // The store has the new title while the reply is still under way. In that gap "Red" is renamed
  // and the post gets its old title back along with a new content. The app then has to send its
  // title again and leave "Vote!" as it is.
  await waitFor(() => expect(postCalled('Caps?')).toBeDefined());
  store.update('choices', store.find('choices', { postId: id, title: 'Red' })!, { title: 'Crimson' });
  store.update('posts', store.get('posts', id)!, { title: 'Socks?', content: 'Vote!' }); // from an older copy
  await waitFor(() => expect(store.get('posts', id)).toMatchObject({ title: 'Caps?', content: 'Vote!' }), {
    timeout: 5000,
  });
  // Compared by title alone, "Red" would seem to be missing and be added a second time next to
  // "Crimson".
  expect(titles(id)).toEqual(['Navy', 'Gold', 'Crimson']);
});

test('a choice whose editor was closed unsaved does not fill the page’s "Add Choice"', async () => {
  const poll = { postType: 'poll', choiceType: 'text', choices: ['Navy', 'Gold'], choiceAddable: true };
  await write('ann', { title: 'Socks?', ...poll });
  const { press, isGone } = await openBoard();
  for (const name of ['Socks?', 'More actions', 'Edit']) await press(name);
  await press('More actions: Gold');
  await press('Edit');
  // Waits until the editor has filled its field. If it were closed earlier, there might be no text
  // yet that could be left behind.
  await screen.findByDisplayValue('Gold');
  await press('Close');
  await isGone('Edit Choice');
  await press('Close');
  await isGone('Edit Poll');
  // With `choiceAddable` the poll's page has an "Add Choice" field of its own. It must be empty
  // here, not hold the "Gold" of the editor that was closed.
  expect(screen.getByLabelText('Add Choice')).toHaveDisplayValue('');
});

test('a half-written choice can be continued after each push, and is added then', async () => {
  const poll = { postType: 'poll', choiceType: 'text', choices: ['Navy', 'Gold'], choiceAddable: true };
  const id = await write('ann', { title: 'Socks?', ...poll });
  const { press, type } = await openBoard();
  await press('Socks?');
  await type('Add Choice', 'Red');
  // The push names a team but no post, so it leads away from the poll, and "Continue" leads back
  // to the draft. The second round matters because a draft that is used up on being continued
  // would survive the first push only.
  for (const _ of ['once', 'again']) {
    await act(async () => tapPush({ teamId: String(store.get('posts', id)!.teamId) }));
    await press('Continue');
    await screen.findByDisplayValue('Red');
  }
  fireEvent(screen.getByDisplayValue('Red'), 'submitEditing');
  await waitFor(() => expect(titles(id)).toEqual(['Navy', 'Gold', 'Red']));
  expect(screen.getByLabelText('Add Choice')).toHaveDisplayValue('');
});

test('a new choice that is refused comes back, to be changed', async () => {
  const poll = { postType: 'poll', choiceType: 'text', choices: ['Navy', 'Gold'], choiceAddable: true };
  const id = await write('ann', { title: 'Socks?', ...poll });
  const { press, type } = await openBoard();
  await press('Socks?');
  await type('Add Choice', 'Red');
  standIn.refuseNext(/POST .*choices/, 422, [{ fieldNames: ['title'], message: 'That will not do' }]);
  // The refusal is armed first and its reply then held back, so that "Saving…" can be seen while
  // the request is out. After the release "Red" is back in the field, and the store still has its
  // two choices.
  const release = standIn.holdNext(/POST .*choices/);
  fireEvent(screen.getByDisplayValue('Red'), 'submitEditing');
  await waitFor(() => expect(screen.getByLabelText('Add Choice')).toHaveProp('placeholder', 'Saving…'));
  release();
  await screen.findByText('That will not do');
  expect(screen.getByLabelText('Add Choice')).toHaveDisplayValue('Red');
  expect(titles(id)).toEqual(['Navy', 'Gold']);
});

test('an editor saves its own post after a link has opened another over it', async () => {
  const event = store.find('events', { title: 'League game: River Foxes' })!;
  // This post differs from the edited one in type and events. If the editor saved fields of the
  // wrong post, `postType` and `events` would show it below.
  const other = await write('ann', { title: 'Who comes?', postType: 'attendance', events: [event.id] });
  const id = await write('ann', { title: 'Bring water', postType: 'post' });
  const { press, type } = await openBoard();
  for (const name of ['Bring water', 'More actions', 'Edit']) await press(name);
  await type('Title', 'Bring ice');
  await act(async () => tapPush({ teamId: String(event.teamId), type: 'posts', id: String(other) }));
  await screen.findByRole('heading', { name: 'Who comes?' });
  // The event's title shows that the other post has really loaded. Going back earlier would not
  // test whether its data gets into the editor.
  await screen.findAllByText(event.title);
  await press('Back');
  await press('SAVE');
  await waitFor(() =>
    expect(store.get('posts', id)).toMatchObject({ title: 'Bring ice', postType: 'post', events: [] }),
  );
  expect(store.get('posts', other)!.title).toBe('Who comes?');
});

test('an edit that has failed twice leaves one "Retry"', async () => {
  const id = await write('ann', { title: 'Meet at six', postType: 'post' });
  const { press, type, isGone } = await openBoard();
  for (const [label, text] of [
    ['Title', 'Meet at seven'],
    ['Content', 'Bring water'],
  ] as const) {
    // Index 0 is the first such button in the tree, that of the first post on the board, which is
    // the one just written. Its page need not be opened.
    await press(/^More actions/, 0);
    await press('Edit');
    await type(label, text);
    // Both saves fail: the first carries the new title, the second the content. The single "Retry"
    // has to store both, so the second edit must build on the first one although that was never
    // saved. The message names "Meet at seven" both times for the same reason.
    standIn.failNext(/PUT .*posts/, 'offline');
    await press('SAVE');
    await isGone('Edit Post');
    await screen.findByText('The post “Meet at seven” was not saved.');
  }
  await press('Retry');
  await waitFor(() => expect(store.get('posts', id)).toMatchObject({ title: 'Meet at seven', content: 'Bring water' }));
  expect(screen.queryByText('Retry')).toBeNull();
});

test('an editor that is opened again during a slow edit waits for that', async () => {
  const id = await write('ann', { title: 'Meet at six', postType: 'post' });
  const { press, type, isGone } = await openBoard();
  await press('Meet at six');
  await press('More actions');
  await press('Edit');
  await type('Title', 'Meet at seven');
  // The save is held while the editor is closed and opened again, so it has to show "Saving…" and
  // not a form. A form filled at that moment could still have the old title, and the second save
  // would then put "Meet at six" back.
  const answer = standIn.holdNext(/PUT .*posts/);
  await press('SAVE');
  await isGone('Edit Post');
  await press('More actions');
  await press('Edit');
  await screen.findByText('Saving…');
  answer();
  await screen.findByDisplayValue('Meet at seven');
  await type('Content', 'Bring water');
  await press('SAVE');
  await isGone('Edit Post');
  await screen.findByRole('heading', { name: 'Meet at seven' });
  await waitFor(() => expect(store.get('posts', id)).toMatchObject({ title: 'Meet at seven', content: 'Bring water' }));
});

test('a comment that is opened again while it is being saved shows what was stored', async () => {
  const id = await write('ann', { title: 'Who has a car?' });
  await standIn.as('ann@example.com', 'POST', `${posts()}/${id}/comments`, { content: 'Five seats' });
  const { press, type, isGone } = await openBoard();
  const edit = async () => {
    await press('More actions: Ann Baker');
    await press('Edit');
  };
  await press('Who has a car?');
  await press('Comments: 1');
  await edit();
  await type('Content', 'Four seats');
  const answer = standIn.holdNext(/PUT .*comments/);
  await press('SAVE');
  await isGone('Edit Comment');
  // Opened again before the reply, while the stored comment may not have reached the thread yet.
  // The field must then show "Four seats", not the "Five seats" that the thread was loaded with.
  await edit();
  await screen.findByText('Saving…');
  await act(async () => answer());
  expect(await screen.findByLabelText('Content')).toHaveDisplayValue('Four seats');
});

test('an edit of a comment keeps the line that was added to it on another phone meanwhile', async () => {
  const id = await write('ann', { title: 'Who has a car?' });
  await standIn.as('ann@example.com', 'POST', `${posts()}/${id}/comments`, { content: 'Five seats' });
  const { press, type, isGone } = await openBoard();
  await press('Who has a car?');
  await press('Comments: 1');
  await press('More actions: Ann Baker');
  await press('Edit');
  await type('Content', 'Five seats\nI leave at nine');
  const comment = store.find('comments', { aboutId: id, about: 'post' })!;
  // Both sides started from "Five seats": the editor added one line, and the store now gets
  // another. The save has to merge them into three lines; plain overwriting would leave two and
  // lose "One child seat".
  store.update('comments', comment, { content: 'Five seats\nOne child seat' });
  await press('SAVE');
  await isGone('Edit Comment');
  for (const line of ['I leave at nine', 'One child seat']) await screen.findByText(new RegExp(line));
  expect(store.get('comments', comment.id)!.content.split('\n')).toHaveLength(3);
});

test('a vote far down the board, or one that fails half-way, leaves the board and the numbers right', async () => {
  const poll = { postType: 'poll', choiceType: 'text', choices: ['Navy', 'Gold'] };
  const id = await write('bob', { title: 'Socks?', ...poll });
  // Twelve newer posts put "Socks?" far down the board, and more posts are fetched before it is
  // opened. `count` is the full length, which must be the same at the end: a vote may not cut the
  // board back to its first page.
  for (let i = 0; i < 12; i++) await write('bob', { title: `News ${i}` });
  const { actions, getState, press, user } = await openBoard();
  await act(() => actions.fetchMorePosts());
  const count = getState().posts.data.length;
  await press('Socks?');
  const choose = async (name: string) => user.press(await screen.findByRole('checkbox', { name }));
  await choose('Navy');
  await screen.findAllByRole('button', { name: 'Voters: 1' });
  // Moving a vote takes it from "Navy" before it is cast for "Gold". With the second step failing,
  // the right number is 0 until "Retry" makes it 1. Two failures are armed, so that a repeated
  // attempt by the app fails too.
  for (let i = 0; i < 2; i++) standIn.failNext(/POST .*votes/, 'offline');
  await choose('Gold');
  await screen.findByText('Your vote in “Socks?” was not saved.');
  await screen.findAllByRole('button', { name: 'Voters: 0' });
  await press('Retry');
  await screen.findAllByRole('button', { name: 'Voters: 1' });
  expect(store.where('votes', { postId: id })).toHaveLength(1);
  await press('Back');
  await screen.findByRole('button', { name: 'Socks?' });
  expect(getState().posts.data).toHaveLength(count);
});

test('a vote that is moved to another day on a dead line has one "Retry", and is one vote', async () => {
  const choices = ['2027-03-06', '2027-03-07'].map((day) => `${day}T00:00:00Z`);
  const id = await write('bob', { title: 'When?', postType: 'poll', choiceType: 'schedule', choices });
  const [first, second] = store.where('choices', { postId: id });
  await standIn.as('ann@example.com', 'POST', `${posts()}/${id}/choices/${first!.id}/votes`);
  const { press, user } = await openBoard();
  await press('When?');
  const reconnect = standIn.cutLine();
  await user.press((await screen.findAllByRole('checkbox'))[1]!);
  // Waits until the app's attempts on the dead line are over, so that the vote is not saved by a
  // late attempt once the line is back, and "Retry" has something to do.
  await untilQuiet();
  reconnect();
  await press('Retry');
  // The one "Retry" has to take away the vote for the first day and cast the one for the second.
  // `toMatchObject` also compares the length of an array, so a leftover first vote would fail
  // here.
  await waitFor(() => expect(store.where('votes', { postId: id })).toMatchObject([{ choiceId: second!.id }]));
  expect(screen.queryByText('Your vote in “When?” was not saved.')).toBeNull();
});

test('closing a poll changes nothing else, and says so if it fails', async () => {
  const id = await write('ann', { title: 'Socks?', postType: 'poll', choiceType: 'text', choices: ['Navy', 'Gold'] });
  const { press, answer } = await openBoard();
  await press('Socks?');
  // Changes the title behind the app's back. Closing must send nothing but the end of the poll, or
  // "Socks?" would overwrite "New socks?". The failure message still has the old title, as the app
  // has not loaded the new one.
  store.update('posts', store.get('posts', id)!, { title: 'New socks?' });
  standIn.failNext(/PUT .*posts/, 'offline');
  await press('CLOSE');
  await answer('OK');
  await screen.findByText('The poll “Socks?” was not closed.');
  await press('Retry');
  await screen.findByText('Poll closed');
  expect(store.get('posts', id)).toMatchObject({ title: 'New socks?', pollEndsAt: expect.any(String) });
  await screen.findByRole('heading', { name: 'New socks?' });
});

test('a poll that ends while its page is open can’t be closed any more', async () => {
  const pollEndsAt = new Date(Date.now() + 60_000).toISOString();
  await write('ann', { title: 'Caps?', postType: 'poll', choiceType: 'text', choices: ['Navy', 'Gold'], pollEndsAt });
  const { press } = await openBoard();
  await press('Caps?');
  await screen.findByRole('button', { name: 'CLOSE' });
  // The poll ends 60 seconds from now and the time jumps 120 seconds ahead. `advanceTimers` keeps
  // the fake timers running along with real time, so that waiting code does not hang. The jump
  // alone redraws nothing, hence the `clock.emit()`.
  jest.useFakeTimers({ now: Date.now() + 120_000, advanceTimers: true });
  await act(async () => clock.emit());
  expect(screen.queryByRole('button', { name: 'CLOSE' })).toBeNull();
  jest.useRealTimers();
});

test('whoever picks its events can end a filter of the events tab, which holds there too', async () => {
  const { actions, press } = await openBoard();
  // The page for picking events shares this filter with the events tab, so only games are offered
  // there at first.
  await act(() => actions.change('upcomingEvents.eventType', 'game'));
  for (const button of ['Add', /^Attendance/, 'Select Events']) await press(button);
  await screen.findByRole('button', { name: /^League game: River Foxes/ });
  // Checked only after a game has appeared; on a list that is still empty this would pass without
  // proving anything.
  expect(screen.queryByRole('button', { name: /^Season picnic/ })).toBeNull();
  for (const button of ['Filter', 'All']) await press(button);
  await screen.findByRole('button', { name: /^Season picnic/ });
});

test('a call for attendance has its events; they are the ones that are saved', async () => {
  const { press, type, isGone } = await openBoard();
  await press('Add');
  await press(/^Attendance/);
  await type('Title', 'Who comes?');
  await press('Select Events');
  await screen.findByRole('heading', { name: 'Select Events' });
  // DONE is absent as long as no event is picked, so a call for attendance can't come back from
  // here with an empty choice.
  expect(screen.queryByRole('button', { name: 'DONE' })).toBeNull();
  // The events are pressed in the opposite order of the one expected below: the order of picking
  // does not decide the order in which they are saved.
  await press(/^Rose Cup, second round/);
  await press(/^League game: River Foxes/);
  await press('DONE');
  await isGone('Select Events');
  await press('POST');
  await isGone('Ask for Attendance');
  // Reads the store anew at each call, since the same check is made after posting and again after
  // the edit.
  const events = () => postCalled('Who comes?')!.events.map((id) => store.get('events', id)!.title);
  await press('Who comes?');
  expect(events()).toEqual(['League game: River Foxes', 'Rose Cup, second round: Harbor Hawks']);

  await press('More actions');
  await press('Edit');
  await press(/^Remove: League game/);
  await press('SAVE');
  await isGone('Ask for Attendance');
  await waitFor(() => expect(events()).toEqual(['Rose Cup, second round: Harbor Hawks']));
});

test('the board is searched from further down; a like counts at once', async () => {
  await write('bob', { title: 'Lost: one glove' });
  const { user } = await openBoard();
  const found = () =>
    ['Lost: one glove', 'New caps: which colour?'].map(
      (title) => screen.queryByRole('button', { name: title }) !== null,
    );
  const scrollTo = (y: number) => scrollList(screen.getByRole('button', { name: 'Lost: one glove' }), y);
  // The search field appears from an offset of 100 on: at 99 it is still missing, at 100 it is
  // there.
  await scrollTo(99);
  expect(screen.queryByLabelText('Search')).toBeNull();
  await scrollTo(100);
  const search = screen.getByLabelText('Search');
  await user.type(search, 'caps');
  await waitFor(() => expect(found()).toEqual([false, true]));
  // Typing adds to what is in the field, so the search is now for "caps?!", which no title
  // contains.
  await user.type(search, '?!');
  await screen.findByText('No results found');
  await user.press(screen.getByRole('button', { name: 'Clear' }));
  await waitFor(() => expect(found()).toEqual([true, true]));

  // The number is checked right after the press without waiting, as it must change before the like
  // is stored. Only the check of the store waits.
  await user.press(screen.getByRole('switch', { name: 'Like: Lost: one glove' }));
  expect(screen.getByRole('button', { name: 'Likes: 1' })).toBeOnTheScreen();
  const about = { about: 'post', aboutId: postCalled('Lost: one glove')!.id } as const;
  await waitFor(() => expect(store.where('likes', about)).toHaveLength(1));
});

test.each([
  ['the author', 'bob', ['Edit', 'Delete']],
  ['an administrator', 'ann', ['Delete', 'Report an issue']],
  ['anybody else', 'cy', ['Report an issue']],
])('%s may do this with a post: %j', async (_, who, items) => {
  await write('bob', { title: 'Lost: one glove' });
  const { press, answer } = await openBoard(who);
  await press('More actions: Lost: one glove');
  // The filter keeps the order of this list, so the comparison tells which buttons there are and
  // not how they are arranged.
  const shown = ['Edit', 'Delete', 'Report an issue'].filter((name) => screen.queryByRole('button', { name }));
  expect(shown).toEqual(items);
  // Bob and Cy close the menu again. Only Ann goes on, to show that an administrator can really
  // delete a post that Bob wrote.
  if (who !== 'ann') return answer('Cancel');
  await press('Delete');
  await answer('OK');
  await waitFor(() => expect(screen.queryByText('Lost: one glove')).toBeNull());
  expect(postCalled('Lost: one glove')).toBeUndefined();
});

test('comments are written, changed and deleted; those of others are reported', async () => {
  const id = await write('ann', { title: 'Who has a car?' });
  await standIn.as('bob@example.com', 'POST', `${posts()}/${id}/comments`, { content: 'Not me' });
  const { press, answer, type, isGone } = await openBoard();
  await press('Who has a car?');
  await press('Comments: 1');
  await press('More actions: Bob Cole');
  await press('Report an issue');
  await press('Close');

  expect(await screen.findByRole('button', { name: 'Send' })).toBeDisabled();
  await type('Write a comment...', 'Five seats');
  // Two refusals are armed, so that a repeated attempt by the app is refused as well and the
  // message shows. The second press on "Send" then works without typing again, which means that
  // the field has kept "Five seats".
  for (let attempt = 0; attempt < 2; attempt++)
    standIn.refuseNext(/POST .*comments/, 503, { message: 'Back in a minute' });
  await press('Send');
  await screen.findByText('Back in a minute');
  await press('Send');
  await screen.findByText('Five seats');

  await press('More actions: Ann Baker');
  await press('Edit');
  await type('Content', 'Four seats');
  await press('SAVE');
  await isGone('Edit Comment');
  await screen.findByText('Four seats');
  const contents = () => store.where('comments', { aboutId: id, about: 'post' }).map(({ content }) => content);
  expect(contents()).toEqual(['Not me', 'Four seats']);
  // The editor's text must not end up in the field for new comments, and what was sent must not
  // come back to it.
  expect(screen.getByLabelText('Write a comment...')).toHaveDisplayValue('');

  await press('More actions: Ann Baker');
  await press('Delete');
  standIn.holdNext(/GET .*comments/); // it goes before the thread has loaded again
  await answer('OK');
  // The held load is never released in this test, so the comment has to leave the thread through
  // the deletion itself.
  await waitFor(() => expect(screen.queryByText('Four seats')).toBeNull());
  expect(contents()).toEqual(['Not me']);
  await press('Back');
  // The post had one comment, then two, and has one again. Several matches are allowed, as the
  // board underneath may show the same count.
  await screen.findAllByText('Comments: 1');
});
