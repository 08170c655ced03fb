// A demo team's feed: posts, polls with their votes, and attendance requests.
import type { Row } from '../tables.ts';
import { addComments, addLikes, type DemoTeam, drawnPictures } from './demoTeam.ts';
import type { PostPlan } from './plan.ts';
import { randomForMember } from './randomFor.ts';

/**
 * Adds the plan's posts to the feed, each with its choices, votes, likes and comments. addPosts
 * stores the post first because the rest refer to its id, and addVotes then needs the stored
 * choices. Attendance posts look up their events in the store, so the events must be added before.
 */
function addChoices({ store, dateAt }: DemoTeam, postId: number, { choices = [], dates = [] }: PostPlan) {
  return [
    ...choices.map((title) => store.add('choices', { postId, title })),
    ...dates.map(([day, time]) => {
      const times = { date: dateAt(day), startsAt: dateAt(day, time), endsAt: dateAt(day, time, 120) };
      return store.add('choices', { postId, choiceType: 'schedule', ...times });
    }),
  ];
}

/** Each voter picks a favourite, biased towards the first choice, and maybe others in a multiple-choice poll. */
function addVotes(
  { store, members, admin }: DemoTeam,
  post: Row<'posts'>,
  choices: Row<'choices'>[],
  thing: string,
  probability: number,
) {
  for (const member of members.values()) {
    const { id, userId, role } = member;
    // Each member has a generator of their own for each post, so adding a member to the plan
    // leaves the others' votes alone.
    const random = randomForMember(member, `vote ${thing}`);
    if (!userId || role === 'guest' || id === admin.id || !random.chance(probability)) continue;
    // The exponent pulls draws towards 0: with three choices, 0.7 becomes about 0.61 and picks
    // index 1 instead of 2.
    const favourite = choices[Math.floor(random.next() ** 1.4 * choices.length)];
    for (const choice of choices)
      if (choice === favourite || (post.multipleChoice && random.chance(0.5)))
        store.add('votes', { postId: post.id, choiceId: choice.id, userId });
  }
}

export function addPosts(demoTeam: DemoTeam) {
  const { store, teamId, plan, dateAt, userIdByName } = demoTeam;
  for (const post of plan.posts) {
    const createdAt = dateAt(post.day, post.at);
    // Weekly events share a title, so those already over when the post was written are dropped
    // before the search by title. A title without a match is left out of the post.
    const upcomingEvents = store.where('events', { teamId }).filter(({ endsAt }) => endsAt > createdAt);
    const row = store.add('posts', {
      teamId,
      userId: userIdByName(post.by),
      title: post.title,
      content: post.content,
      postType: post.choices || post.dates ? 'poll' : post.events ? 'attendance' : 'post',
      multipleChoice: post.multiple ?? !!post.dates,
      files: drawnPictures(demoTeam, post.at.replace(':', ''), post.pictures),
      events: post.events?.flatMap((title) => upcomingEvents.find((event) => event.title === title)?.id ?? []),
      createdAt,
    });
    const { responseRate = 0.5 } = post;
    const thing = `post ${post.day} ${post.at}`;
    const choices = addChoices(demoTeam, row.id, post);
    // Without choices there would be no favourite to vote for.
    if (choices.length) addVotes(demoTeam, row, choices, thing, responseRate);
    addLikes(demoTeam, 'post', row.id, thing, responseRate);
    addComments(demoTeam, 'post', row.id, createdAt, post.comments);
  }
}
