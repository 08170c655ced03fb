import { act } from '@testing-library/react-native';
import type { EventRecord } from '@/api/records';
import { type FaultApp, openApp, testFaults, untilQuiet, type Variant } from './faultTable';

const { standIn } = globalThis;
const { store } = standIn;
const titles = ['Bring water', 'Bring gloves'] as const;
const questions = ['Which caps?', 'Which socks?'] as const;

/**
 * Looked up at each call, as the polls are added before each test and have no id until then.
 */
const pollId = (variant: Variant) => store.find('posts', { title: questions[variant] })!.id;

/** Two polls of Ann's, which are the newest posts on her home screen. */
async function addPolls() {
  const path = `teams/${store.find('teams', { name: 'Alder Park Comets' })!.id}/posts`;
  // One request at a time, so the order in which the two polls are stored is fixed.
  for (const variant of [0, 1] as const) {
    const poll = { title: questions[variant], postType: 'poll', choiceType: 'text', choices: ['Navy', 'Gold'] };
    await standIn.as('ann@example.com', 'POST', path, poll);
  }
}
/**
 * The title serves as a pattern, so its question mark makes the letter before it optional. "Which
 * caps?" still finds that title, as the pattern isn't anchored at its end.
 */
const openPoll = ({ press }: FaultApp, variant: Variant) => press(new RegExp(questions[variant]));

// These begin at the home screen, as the board is a spinner while a post is being saved.
testFaults('a new post', {
  call: /POST .*\/posts$/,
  lookUp: /GET .*\/posts$/,
  async prepare({ press, type }, variant) {
    await press('Add: Posts');
    await press(/^Post/);
    await type('Title', titles[variant]);
    return 'POST';
  },
  // A save that is sent twice would give 2 here, and a lost one 0.
  stored: (variant) => store.where('posts', { title: titles[variant] }).length,
  failureText: /^The post “Bring \w+” was not saved/,
  field: { name: 'title', value: titles[0] },
});

describe('with two polls', () => {
  beforeEach(addPolls);

  testFaults('editing a post', {
    call: /PUT .*\/posts\/\d+$/,
    lookUp: /GET .*\/posts\/\d+$/,
    async prepare(app, variant) {
      await openPoll(app, variant);
      await app.press('More actions');
      await app.press('Edit');
      // Only the content is changed: pollId finds the poll by its title, and the failure text
      // names it by that too.
      await app.type('Content', titles[variant]);
      return 'SAVE';
    },
    stored: (variant) => store.where('posts', { id: pollId(variant), content: titles[variant] }).length,
    failureText: /^The post “Which \w+\?” was not saved/,
    field: { name: 'content', value: titles[0] },
  });

  testFaults('a comment', {
    call: /POST .*\/comments$/,
    async prepare(app, variant) {
      await openPoll(app, variant);
      await app.press(/^Comments: /);
      await app.type('Write a comment...', titles[variant]);
      return 'Send';
    },
    stored: (variant) => store.where('comments', { aboutId: pollId(variant), content: titles[variant] }).length,
    failureText: /^The comment “Bring \w+” was not saved/,
    isRepeated: true,
  });

  testFaults('a vote', {
    call: /POST .*\/votes$/,
    role: 'checkbox',
    async prepare(app, variant) {
      await openPoll(app, variant);
      return 'Navy';
    },
    stored: (variant) => store.where('votes', { postId: pollId(variant) }).length,
    failureText: /^Your vote in “Which \w+\?” was not saved/,
    isRepeated: true,
    toggles: true,
  });
});

test.each([true, false])(
  'an event that is added to a post stays in its form, opened again meanwhile (fails: %s)',
  async (fails) => {
    const path = `teams/${store.find('teams', { name: 'Alder Park Comets' })!.id}`;
    const [first, added] = (await standIn.as('ann@example.com', 'GET', `${path}/events`)) as [EventRecord, EventRecord];
    const body = { title: 'Who comes?', postType: 'attendance', events: [first.id] };
    const { id: postId } = (await standIn.as('ann@example.com', 'POST', `${path}/posts`, body)) as { id: number };
    const { actions, getState, openModal, press } = await openApp();
    const open = async () => {
      await openModal('editAttendance', { postId });
      await untilQuiet();
    };
    await open();
    // This adds to the event that the post has already, giving [first, added], as the expectation
    // below shows.
    await act(async () => actions.selectPostEvents([added]));
    // Holds the post's next load, so that the form is opened again before its answer is there.
    const release = standIn.holdNext(/GET .*posts\/\d+$/);
    if (fails) standIn.failNext(/PUT .*posts/, 'offline');
    await press('SAVE');
    await open();
    await act(async () => release());
    await untilQuiet();
    // Whether the save failed or not, the late answer must not replace the two events in the form.
    expect(getState().post.formData.events.map((it) => it.id.Int64)).toEqual([first.id, added.id]);
    // After a good save the added event, at index 1, is taken out again, so the second save stores
    // only the first. After a failed one, the second save has to store both.
    if (!fails) await act(async () => actions.deletePostEvent(1));
    await press('SAVE');
    await untilQuiet();
    expect(store.get('posts', postId)!.events).toEqual(fails ? [first.id, added.id] : [first.id]);
  },
);
