// Comments and likes: the same for events, scores, posts, album files and gift messages, but for what they are about.
import type { CommentRecord } from '../src/api/records/index.ts';
import { fields, number, text } from './kit/kinds.ts';
import { connection, type Page } from './kit/paging.ts';
import { found, refuse } from './kit/refusal.ts';
import { listed } from './kit/resource.ts';
import type { Asking, Call, Router } from './kit/router.ts';
import type { Store } from './kit/store.ts';
import { tell } from './notifications/tell.ts';
import type { Row } from './tables.ts';
import { author, memberOf, person } from './teams/people.ts';

export type Subject = Row<'comments'>['about'];
type Words = Row<'comments'>;

/**
 * Kind and id are needed together: the two threads of an event, 'event' and 'openEvent', have the
 * same aboutId and are counted apart.
 */
export const countComments = (store: Store, about: Subject, aboutId: number) =>
  store.where('comments', { about, aboutId }).length;
export function likesOf({ store, user }: Asking, about: Subject, aboutId: number) {
  const likes = store.where('likes', { about, aboutId });
  return { likesCount: likes.length, liked: likes.some(({ userId }) => userId === user.id) };
}
/** What was said about something goes with it. */
export function forget(store: Store, about: Subject, aboutId: number) {
  store.remove('comments', { about, aboutId });
  store.remove('likes', { about, aboutId });
}

/** The members' comments on an event or a post. */
export function commentPaths({ route }: Router, about: 'event' | 'post') {
  const path = `teams/:teamId/${about}s/:aboutId/comments` as const;
  // The team is part of the search, so the id of another team's event or post counts as not found.
  const subject = ({ store, teamId, params }: Call<{ aboutId: number }>): Row<'events' | 'posts'> =>
    found(store.find(`${about}s`, { teamId, id: params.aboutId }));
  // The subject's id goes out under a key made from the kind: `eventId` or `postId`.
  const show = ({ id, content, createdAt, userId, aboutId }: Words, call: Call): CommentRecord => ({
    id,
    content,
    createdAt,
    ...author(call, userId),
    [`${about}Id`]: aboutId,
  });
  // Text of blanks only becomes empty after the trim and is refused with 400.
  const content = ({ body }: Call) =>
    fields({ content: text }, body).content.trim() || refuse(400, '"content" is missing');
  // Looks for the comment under the subject in the path first, so a wrong pair of ids is not
  // found; a comment by someone else is refused with 403.
  const mine = ({ store, user, params }: Call<{ aboutId: number; id: number }>) => {
    const comment = found(store.find('comments', { about, aboutId: params.aboutId, id: params.id }));
    return comment.userId === user.id ? comment : refuse(403);
  };

  route('GET', path, (call) =>
    listed(call.store.where('comments', { about, aboutId: subject(call).id }), call.query).map((row) =>
      show(row, call),
    ),
  );
  route('POST', path, (call) => {
    const { store, teamId, user } = call;
    const { id: aboutId, userId: writer } = subject(call);
    // Read before the new comment is added, so its author is in the list only through earlier
    // comments. Someone who wrote several times is in it several times.
    const others = store.where('comments', { about, aboutId }).map(({ userId }) => userId);
    // The content is checked while the arguments are worked out, so an empty text is refused
    // before anything is stored or told.
    const words = store.add('comments', { teamId, about, aboutId, userId: user.id, content: content(call) });
    tell({ ...call, to: [writer, ...others] }, 'newComment', person(call, user.id).name, about, aboutId);
    return show(words, call);
  });
  // The owner is checked before the text: a stranger gets 403 even when the content is missing.
  route('PUT', `${path}/:id`, (call) =>
    show(call.store.change('comments', mine(call), { content: content(call) }), call),
  );
  route('DELETE', `${path}/:id`, (call) => {
    call.store.remove('comments', { id: mine(call).id });
  });
}

/** The author of a comment or like over GraphQL. */
export function contentUser(asking: Asking, { userId, followerId }: { userId: number; followerId: number }) {
  // The follower comes first. A follower's reply has id 0 and the real id as text in `followerId`;
  // a member's has the user's id and null there.
  const follower = asking.store.get('followers', followerId);
  if (follower) {
    const { id, name, username, bio, avatar } = follower;
    return { id: 0, followerId: String(id), userName: username, name, avatar, bio, number: null, position: null };
  }
  // The member may be missing. Then bio, number and position are undefined, while name and picture
  // still come from person.
  const member = memberOf(asking, userId);
  const { name, picture } = person(asking, userId);
  return {
    id: userId,
    followerId: null,
    userName: name,
    name,
    avatar: picture,
    bio: member?.bio,
    number: member?.number,
    position: member?.position,
  };
}
/**
 * Takes the request first and gives back a function for one row, as connection needs for its list.
 */
const node = (asking: Asking) => (row: Words | Row<'likes'>) => ({
  ...row,
  contentId: row.aboutId,
  userType: row.followerId ? 'follower' : 'member',
  user: contentUser(asking, row),
});

type Input = { input: { contentId?: string; messageId: string; content: string } };
/** Resolvers of one kind of comment; each operation spells its argument in its own way. */
export const comments = (about: Subject) => ({
  // What remains beside `pageParam` must be the id alone, because idIn reads the first value
  // whatever its name.
  list: ({ pageParam, ...of }: { pageParam: Page }, asking: Asking) =>
    connection(asking.store.where('comments', { about, aboutId: idIn(of) }), pageParam, node(asking)),
  add: ({ input }: Input, asking: Asking) => {
    const { store, teamId, user } = asking;
    // An empty or absent contentId falls back to messageId.
    const aboutId = number.read(input.contentId || input.messageId);
    const content = input.content.trim() || refuse(400, '"content" is missing');
    return node(asking)(store.add('comments', { teamId, about, aboutId, userId: user.id, content }));
  },
  remove: ({ id }: { id: string }, asking: Asking) => {
    const words = found(asking.store.find('comments', { about, id: Number(id) }));
    if (words.userId !== asking.user.id) refuse(403);
    asking.store.remove('comments', { id: words.id });
    return node(asking)(words);
  },
});
export const likes = (about: Subject) => ({
  list: ({ pageParam, ...of }: { pageParam: Page }, asking: Asking) =>
    connection(asking.store.where('likes', { about, aboutId: idIn(of) }), pageParam, node(asking)),
  add: (of: object, asking: Asking) => {
    const { store, teamId, user } = asking;
    const like = { about, userId: user.id, aboutId: idIn(of) };
    // A second like by the same user gives back the first, so the count does not go up twice.
    return node(asking)(store.find('likes', like) ?? store.add('likes', { ...like, teamId }));
  },
  // Taking back a like that is not there is no error: the reply then is a made-up like with id 0,
  // in the same form as a real one.
  remove: (of: object, asking: Asking) => {
    const like = { about, userId: asking.user.id, aboutId: idIn(of) };
    const [old] = asking.store.remove('likes', like);
    return node(asking)(
      old ?? { ...like, id: 0, teamId: 0, followerId: 0, createdAt: new Date().toISOString(), updatedAt: '' },
    );
  },
});
/** {fileId: "3"}, {eventID: "3"} and so on. */
const idIn = (of: object) => Number(Object.values(of)[0]);
