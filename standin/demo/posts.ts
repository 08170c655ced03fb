// The feed of a demo team: posts, polls with their votes, calls for attendance.
import { chance } from '../kit/dice.ts';
import type { Row } from '../tables.ts';
import { type Club, like, say } from './club.ts';
import type { PostPlan } from './plan.ts';

function addChoices({ store, when }: Club, postId: number, { choices = [], dates = [] }: PostPlan) {
  return [
    ...choices.map((title) => store.add('choices', { postId, title })),
    ...dates.map(([day, clock]) => {
      const span = { date: when(day), startsAt: when(day, clock), endsAt: when(day, clock, 120) };
      return store.add('choices', { postId, choiceType: 'schedule', ...span });
    }),
  ];
}

/** Each voter has a favourite, mostly the first; where several may be picked, others beside it. */
function addVotes({ store, members, admin }: Club, post: Row<'posts'>, choices: Row<'choices'>[], likely: number) {
  for (const { id, userId, role } of members.values()) {
    if (!userId || role === 'guest' || id === admin.id || chance(id * 19 + post.id) > likely) continue;
    const favourite = choices[Math.floor(chance(id + post.id) ** 1.4 * choices.length)];
    for (const choice of choices)
      if (choice === favourite || (post.multipleChoice && chance(choice.id + id) < 0.5))
        store.add('votes', { postId: post.id, choiceId: choice.id, userId });
  }
}

export function addPosts(club: Club) {
  const { store, teamId, plan, when, now, userOf } = club;
  for (const post of plan.posts) {
    const createdAt = when(post.day, post.at);
    if (Date.parse(createdAt) > now.getTime()) continue; // not written yet, this early in the week
    const files = Array.from({ length: post.pictures ?? 0 }, (_, i) => {
      const name = `field-${plan.scene}-${teamId}-${post.at.replace(':', '')}-${i}.png`;
      return { id: i + 1, name, url: `media:drawn/${name}`, fileType: 'image/png' };
    });
    const asked = store.where('events', { teamId }).filter(({ endsAt }) => endsAt > createdAt);
    const row = store.add('posts', {
      teamId,
      userId: userOf(post.by),
      title: post.title,
      content: post.content,
      postType: post.choices || post.dates ? 'poll' : post.events ? 'attendance' : 'post',
      multipleChoice: post.multiple ?? !!post.dates,
      files,
      events: post.events?.flatMap((title) => asked.find((event) => event.title === title)?.id ?? []),
      createdAt,
    });
    const { echo = 0.5 } = post;
    const choices = addChoices(club, row.id, post);
    if (choices.length) addVotes(club, row, choices, echo);
    like(club, 'post', row.id, echo);
    say(club, 'post', row.id, createdAt, post.comments);
  }
}
