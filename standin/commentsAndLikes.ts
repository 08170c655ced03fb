// Comments and likes, shared by events, scores, posts, album files and gift messages.
import type { CommentRecord } from '../src/api/records/index.ts';
import { number, readFields, text } from './kit/fieldTypes.ts';
import { orNotFound, refuse } from './kit/httpError.ts';
import { type PageParams, toConnection } from './kit/paging.ts';
import { applyListQuery } from './kit/resource.ts';
import type { RequestContext, RestCall, Router } from './kit/router.ts';
import type { Store } from './kit/store.ts';
import { notify } from './notifications/notify.ts';
import type { Row } from './tables.ts';
import { findMember, getAuthorFields, getUserProfile } from './teams/memberQueries.ts';
import { translate } from './texts.ts';

export type TargetType = Row<'comments'>['about'];
type Comment = Row<'comments'>;

export const countComments = (store: Store, about: TargetType, aboutId: number) =>
  store.where('comments', { about, aboutId }).length;
/**
 * `likesCount` includes the likes of followers, while `liked` looks only for the current user's id
 * among them.
 */
export function getLikeSummary({ store, user }: RequestContext, about: TargetType, aboutId: number) {
  const likes = store.where('likes', { about, aboutId });
  return { likesCount: likes.length, liked: likes.some(({ userId }) => userId === user.id) };
}
/**
 * Removes rows for one `about` value only. An event's own comments and those on its score share an
 * id but differ in `about`, so each kind needs its own call.
 */
export function removeCommentsAndLikes(store: Store, about: TargetType, aboutId: number) {
  store.remove('comments', { about, aboutId });
  store.remove('likes', { about, aboutId });
}

/** The REST routes for members' comments on an event or a post. */
export function commentRoutes({ route }: Router, about: 'event' | 'post') {
  const path = `teams/:teamId/${about}s/:aboutId/comments` as const;
  // Searching by team and id together makes another team's event or post count as not found. The
  // handlers take the target's id from the row returned here, so the check cannot be skipped by
  // accident.
  const requireTarget = ({ store, teamId, params }: RestCall<{ aboutId: number }>): Row<'events' | 'posts'> =>
    orNotFound(store.find(`${about}s`, { teamId, id: params.aboutId }));
  const toCommentRecord = ({ id, content, createdAt, userId, aboutId }: Comment, call: RestCall): CommentRecord => ({
    id,
    content,
    createdAt,
    ...getAuthorFields(call, userId),
    [`${about}Id`]: aboutId,
  });
  // Text of only spaces trims to an empty string, which is falsy and so is refused with 400, in
  // the caller's language.
  const readContent = ({ body, language }: RestCall) =>
    readFields({ content: text }, body).content.trim() || refuse(400, translate(language, 'empty'));
  // The comment must belong to the target named in the path, or it is not found. Someone else's
  // comment gives 403, also to an administrator.
  const requireOwnComment = ({ store, user, params }: RestCall<{ aboutId: number; id: number }>) => {
    const comment = orNotFound(store.find('comments', { about, aboutId: params.aboutId, id: params.id }));
    return comment.userId === user.id ? comment : refuse(403);
  };

  // The target is looked up before the comments, so an unknown event or post is reported as not
  // found instead of as an empty list.
  route('GET', path, (call) =>
    applyListQuery(call.store.where('comments', { about, aboutId: requireTarget(call).id }), call.query).map((row) =>
      toCommentRecord(row, call),
    ),
  );
  route('POST', path, (call) => {
    const { store, teamId, user } = call;
    const { id: aboutId, userId: authorId } = requireTarget(call);
    // Read before the new comment is added, so the current user is among these ids only after an
    // earlier comment. A member who commented twice appears twice.
    const commenterIds = store.where('comments', { about, aboutId }).map(({ userId }) => userId);
    // `readContent` runs while the arguments are built. Empty text is therefore refused before a
    // row is stored or anyone is notified.
    const comment = store.add('comments', { teamId, about, aboutId, userId: user.id, content: readContent(call) });
    notify(
      { ...call, to: [authorId, ...commenterIds] },
      'newComment',
      getUserProfile(call, user.id).name,
      about,
      aboutId,
    );
    return toCommentRecord(comment, call);
  });
  // Arguments are evaluated from left to right: ownership is checked first, so another member's
  // comment gives 403 even when the new text is empty.
  route('PUT', `${path}/:id`, (call) =>
    toCommentRecord(call.store.update('comments', requireOwnComment(call), { content: readContent(call) }), call),
  );
  route('DELETE', `${path}/:id`, (call) => {
    call.store.remove('comments', { id: requireOwnComment(call).id });
  });
}

/** The author of a comment or like as GraphQL returns it: a follower or a member. */
export function toContentUser(context: RequestContext, { userId, followerId }: { userId: number; followerId: number }) {
  // A row by a member has no matching follower and falls through to the member's profile.
  // Followers get id 0 and their own id as a string; members get `followerId` null.
  const follower = context.store.get('followers', followerId);
  if (follower) {
    const { id, name, username, bio, avatar } = follower;
    return { id: 0, followerId: String(id), userName: username, name, avatar, bio, number: null, position: null };
  }
  // The membership may be absent, hence the optional chaining below: the author then still has a
  // name and picture, but no bio, number or position.
  const member = findMember(context, userId);
  const { name, picture } = getUserProfile(context, userId);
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
 * Takes the context first and returns the row mapper, so that it can be handed to `toConnection`
 * as it is.
 */
const toNode = (context: RequestContext) => (row: Comment | Row<'likes'>) => ({
  ...row,
  contentId: row.aboutId,
  userType: row.followerId ? 'follower' : 'member',
  user: toContentUser(context, row),
});

/** An event's score has the event's id. */
const tableOf = {
  event: 'events',
  openEvent: 'events',
  score: 'events',
  post: 'posts',
  file: 'albumFiles',
  gift: 'gifts',
} as const;
/**
 * The GraphQL counterpart of the check in `commentRoutes`. It covers every target type through
 * `tableOf` and returns just the id.
 */
const requireTarget = (about: TargetType, id: number, { store, teamId }: RequestContext) =>
  orNotFound(store.find(tableOf[about], { teamId, id })).id;

type CreateCommentArgs = { input: { contentId?: string; messageId: string; content: string } };
export const commentResolvers = (about: TargetType) => ({
  // `pageParam` is taken out first because `readTargetId` uses the first argument that remains.
  // The target itself is not looked up, so an unknown id gives an empty list.
  list: ({ pageParam, ...args }: { pageParam: PageParams }, context: RequestContext) =>
    toConnection(context.store.where('comments', { about, aboutId: readTargetId(args) }), pageParam, toNode(context)),
  add: ({ input }: CreateCommentArgs, context: RequestContext) => {
    const { store, teamId, user } = context;
    // An empty `contentId` also falls back to `messageId`, because `||` skips empty strings.
    const aboutId = requireTarget(about, number.read(input.contentId || input.messageId), context);
    const content = input.content.trim() || refuse(400, '"content" is missing');
    return toNode(context)(store.add('comments', { teamId, about, aboutId, userId: user.id, content }));
  },
  remove: ({ id }: { id: string }, context: RequestContext) => {
    const comment = orNotFound(context.store.find('comments', { about, id: Number(id) }));
    // Only on album files may a team administrator remove what others wrote; on other targets it
    // must be the author.
    const isModerator = about === 'file' && findMember(context, context.user.id)?.role === 'administrator';
    if (comment.userId !== context.user.id && !isModerator) refuse(403);
    context.store.remove('comments', { id: comment.id });
    return toNode(context)(comment);
  },
});
export const likeResolvers = (about: TargetType) => ({
  /** `userType` narrows the list to members or to followers. */
  list: ({ pageParam, userType, ...args }: { pageParam: PageParams; userType?: string }, context: RequestContext) => {
    // `userType` is destructured above so that it cannot be mistaken for the target's id. Without
    // it the list has both kinds.
    const likes = context.store
      .where('likes', { about, aboutId: readTargetId(args) })
      .filter(({ followerId }) => !userType || userType === (followerId ? 'follower' : 'member'));
    return toConnection(likes, pageParam, toNode(context));
  },
  add: (args: object, context: RequestContext) => {
    const { store, teamId, user } = context;
    const like = { about, userId: user.id, aboutId: requireTarget(about, readTargetId(args), context) };
    // Liking twice is harmless: the second call finds the first row and returns it, so the count
    // rises by one only.
    return toNode(context)(store.find('likes', like) ?? store.add('likes', { ...like, teamId }));
  },
  remove: (args: object, context: RequestContext) => {
    const like = { about, userId: context.user.id, aboutId: readTargetId(args) };
    const [removed] = context.store.remove('likes', like);
    // Removing a like that does not exist still succeeds. The made-up row with id 0 gives the
    // answer the same shape as a real removal.
    return toNode(context)(
      removed ?? { ...like, id: 0, teamId: 0, followerId: 0, createdAt: new Date().toISOString(), updatedAt: '' },
    );
  },
});
/** Each operation names its id argument differently: {fileId: "3"}, {eventID: "3"} and so on. */
const readTargetId = (args: object) => Number(Object.values(args)[0]);
