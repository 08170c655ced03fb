// Posts, attendance requests, polls and date polls.
import type { ChoiceRecord, PostChoice, PostRecord } from '../../src/api/records/index.ts';
import { commentRoutes, countComments, getLikeSummary, removeCommentsAndLikes } from '../commentsAndLikes.ts';
import { groupMembersByAttendance } from '../events/attendance.ts';
import { applyFileChanges, toAttachment, toEventRecord } from '../events/event.ts';
import { dateTime, flag, json, list, nullable, number, oneOf, readFields, text } from '../kit/fieldTypes.ts';
import { HttpError, orNotFound, refuse } from '../kit/httpError.ts';
import { nullBool, nullId, nullInt, nullString } from '../kit/nullable.ts';
import { readTableFields, resource } from '../kit/resource.ts';
import type { RequestContext, RestCall, Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { notify } from '../notifications/notify.ts';
import type { Row } from '../tables.ts';
import {
  findMemberOrFormer,
  getAuthorFields,
  getMembers,
  getOwnRole,
  getUserProfile,
  groupByMemberType,
  toMemberListItem,
} from '../teams/memberQueries.ts';
import { translate } from '../texts.ts';

/**
 * Serves a team's posts and the polls inside them, over rows in the posts, choices and votes
 * tables. resource handles the basic post routes with the hooks given here, and the other routes
 * cover choices, votes, likes, reminders and linked events. requirePost ties the post in the path
 * to the call's team, and isAuthor and isPollOpen decide whether a change may go ahead. Replies
 * are put together from the store each time, so voter counts are derived from vote rows and not
 * kept on the post.
 */
type Post = Row<'posts'>;
type Choice = Row<'choices'>;
const TEAM_PATH = 'teams/:teamId';
const POST_PATH = `${TEAM_PATH}/posts/:postId` as const;
type PostCall = RestCall<{ postId: number }>;

/**
 * A set, because a user may have a vote row for each of several choices: three votes by one user
 * make one voter.
 */
const getVoterIds = (store: Store, postId: number) =>
  new Set(store.where('votes', { postId }).map(({ userId }) => userId));
/** Members with an account who have not voted. */
const getNonvoters = (context: RequestContext, post: Post) => {
  // Members without a userId are left out, as they have no account to vote with.
  const voted = getVoterIds(context.store, post.id);
  return getMembers({ store: context.store, teamId: post.teamId }).filter(({ userId }) => userId && !voted.has(userId));
};
/**
 * Without an end time the poll stays open. The comparison is strict, so the poll is closed from
 * the very millisecond it ends.
 */
const isPollOpen = ({ pollEndsAt }: Post) => !pollEndsAt || Date.parse(pollEndsAt) > Date.now();

const toPostChoice = (choice: Choice, { store, teamId }: RequestContext): PostChoice => ({
  id: nullId(choice.id),
  title: nullString(choice.title),
  choiceType: nullString(choice.choiceType),
  date: choice.date,
  startsAt: choice.startsAt,
  endsAt: choice.endsAt,
  votes: store.where('votes', { choiceId: choice.id }).map(({ id, userId }) => {
    const voter = getUserProfile({ store, teamId }, userId);
    return {
      id: nullId(id),
      userId: nullId(userId),
      name: nullString(voter.name),
      profileImage: nullString(voter.picture),
    };
  }),
});

function toPostRecord(post: Post, context: RequestContext): PostRecord {
  const { store } = context;
  const { userName, userProfileImage } = getAuthorFields(context, post.userId);
  const { liked, likesCount } = getLikeSummary(context, 'post', post.id);
  // Nonvoters are worked out for polls alone; other posts report 0. With 12 account holders in the
  // team, 5 of whom voted, the counts are 5 and 7. They need not add up to the team's size, since
  // votersCount reads vote rows and keeps a voter whom getMembers no longer returns.
  const isPoll = post.postType === 'poll';
  return {
    id: post.id,
    userId: nullId(store.get('users', post.userId)?.id),
    userName: nullString(userName),
    userProfileImage,
    title: post.title,
    content: post.content,
    postType: post.postType,
    multipleChoice: post.multipleChoice,
    choiceAddable: post.choiceAddable,
    pollEndsAt: post.pollEndsAt,
    choices: store.where('choices', { postId: post.id }).map((choice) => toPostChoice(choice, context)),
    votersCount: getVoterIds(store, post.id).size,
    nonvotersCount: isPoll ? getNonvoters(context, post).length : 0,
    reaction: liked ? 'like' : '',
    reactionsCount: likesCount,
    commentsCount: countComments(store, 'post', post.id),
    files: post.files.map(toAttachment),
    events: getPostEvents(store, post).map((event) => ({
      id: nullId(event.id),
      title: nullString(event.title),
      eventType: nullString(event.eventType),
      allDay: nullBool(event.allDay),
      startsAt: event.startsAt,
      endsAt: event.endsAt,
      nonrespondentsCount: nullInt(groupMembersByAttendance(context, event).nonrespondents.length),
    })),
    createdAt: post.createdAt,
  };
}
/**
 * The post holds event ids, so one whose event is gone comes back undefined and is dropped.
 */
const getPostEvents = (store: Store, { events }: Post) =>
  events.map((id) => store.get('events', id)).filter((event) => event !== undefined);

/**
 * The flat form for the single-choice routes; toPostChoice is the one that nests votes and voter
 * profiles.
 */
const toChoiceRecord = ({ id, postId, title, choiceType, date, startsAt, endsAt }: Choice): ChoiceRecord => ({
  id,
  postId,
  title,
  choiceType,
  date,
  startsAt,
  endsAt,
});

/** The form sends `choices` as titles or, in a date poll, as days with parallel lists of start and end times. */
const choiceFields = { choiceType: oneOf('text', 'schedule'), choices: list(text) };
/**
 * nullable lets a missing time keep its place, so that position i still belongs to choice i.
 */
const choiceTimeFields = { startsAt: list(nullable(dateTime)), endsAt: list(nullable(dateTime)) };
/**
 * Adds rows and leaves the post's existing choices alone. An empty entry is skipped but still uses
 * up its index: with days A, '' and C, C takes startsAt[2] and endsAt[2]. Filtering the list
 * beforehand would shift the times.
 */
function addChoices(store: Store, postId: number, body: unknown) {
  const { choiceType, choices } = readFields(choiceFields, body);
  const { startsAt, endsAt } = readFields(choiceTimeFields, body);
  choices.forEach((choice, i) => {
    if (!choice) return;
    const values =
      choiceType === 'text' ? { title: choice } : { date: choice, startsAt: startsAt[i], endsAt: endsAt[i] };
    store.add('choices', { postId, choiceType, ...values });
  });
}

const isAuthor = (post: Post, { user }: RequestContext) => post.userId === user.id;

export function postRoutes(router: Router) {
  const { route } = router;
  resource(router, `${TEAM_PATH}/posts`, {
    table: 'posts',
    computedFields: ['userId', 'files', 'events'],
    search: ['title', 'content'],
    toRecord: toPostRecord,
    mayChange: isAuthor,
    // Wider than mayChange: an administrator may delete another member's post but not edit it.
    mayRemove: (post, context) => isAuthor(post, context) || getOwnRole(context) === 'administrator',
    // userId is set when there is no old row, so an edit does not hand the post to another author.
    beforeSave: (_, { body, user }, old) => ({
      ...readFields({ events: list(number) }, body),
      files: applyFileChanges(body, old?.files),
      ...(!old && { userId: user.id }),
    }),
    // Runs after saving because the choices need the post's id. A new post always notifies, an
    // edit only with notifyTeam set. An empty title falls back to the content.
    afterSave: (post, call, old) => {
      addChoices(call.store, post.id, call.body);
      if (old && !readFields({ notifyTeam: flag }, call.body).notifyTeam) return;
      notify(call, post.postType === 'poll' ? 'newPoll' : 'newPost', post.title || post.content, 'post', post.id);
    },
    // These rows point to the post by id and would be left behind without it.
    afterRemove: ({ id }, { store }) => {
      store.remove('choices', { postId: id });
      store.remove('votes', { postId: id });
      removeCommentsAndLikes(store, 'post', id);
    },
  });
  // Searches by team and id together, so another team's post counts as not found.
  const requirePost = ({ store, teamId, params }: PostCall) =>
    orNotFound(store.find('posts', { teamId, id: params.postId }));
  commentRoutes(router, 'post');

  // Reversed on purpose: the app must sort them itself.
  route('GET', `${POST_PATH}/events`, (call) =>
    getPostEvents(call.store, requirePost(call))
      .map((event) => toEventRecord(event, call))
      .reverse(),
  );
  route('GET', `${POST_PATH}/nonvotersByTypes`, (call) =>
    groupByMemberType(getNonvoters(call, requirePost(call)), (member) => toMemberListItem(call.store, member)),
  );
  route('POST', `${POST_PATH}/reminders`, (call) => {
    const post = requirePost(call);
    if (!isAuthor(post, call)) refuse(403);
    // One list serves both as the recipients and as the count in the reply, so the two agree.
    const to = getNonvoters(call, post).map(({ userId }) => userId);
    notify({ ...call, to }, 'answerPoll', post.title, 'post', post.id);
    return { message: translate(call.language, 'reminded', to.length) };
  });
  route('GET', `${POST_PATH}/reactions`, (call) =>
    call.store.where('likes', { about: 'post', aboutId: requirePost(call).id }).flatMap(({ id, userId }) => {
      // A like whose user is neither a member nor a former one is dropped. The spread comes first
      // so that id ends up as the like's id, not the member's.
      const member = findMemberOrFormer(call, userId);
      return member ? [{ ...toMemberListItem(call.store, member), id }] : [];
    }),
  );
  /** Toggles the user's like. */
  route('POST', `${POST_PATH}/reactions`, (call) => {
    const { store, teamId, user } = call;
    const like = { about: 'post', userId: user.id, aboutId: requirePost(call).id } as const;
    // remove returns the rows it deleted; none means the user had not liked the post yet, so the
    // like is added.
    if (!store.remove('likes', like).length) store.add('likes', { ...like, teamId });
  });

  route('POST', `${POST_PATH}/choices`, (call) => {
    const post = requirePost(call);
    if (!post.choiceAddable && !isAuthor(post, call)) refuse(403);
    const choices = list(json({}))
      .read(call.body)
      .map((choice) => readTableFields('choices', ['title', 'choiceType', 'date', 'startsAt', 'endsAt'], choice));
    // Checks the whole list before adding anything, so a 422 for the third choice does not leave
    // the first two stored.
    for (const choice of choices) {
      const field = choice.choiceType === 'schedule' ? 'date' : 'title';
      if (!choice[field])
        throw new HttpError(422, [{ fieldNames: [field], message: translate(call.language, 'empty') }]);
    }
    for (const choice of choices) call.store.add('choices', { ...choice, postId: post.id });
  });
  // Goes through requirePost, so the choice must belong to this post and the post to this team.
  const requireChoice = (call: RestCall<{ postId: number; id: number }>) =>
    orNotFound(call.store.find('choices', { postId: requirePost(call).id, id: call.params.id }));
  route('GET', `${POST_PATH}/choices/:id`, (call) => toChoiceRecord(requireChoice(call)));
  route('PUT', `${POST_PATH}/choices/:id`, (call) => {
    if (!isAuthor(requirePost(call), call)) refuse(403);
    // choiceType is not read, so a text choice cannot become a schedule one here.
    const change = readTableFields('choices', ['title', 'date', 'startsAt', 'endsAt'], call.body);
    return toChoiceRecord(call.store.update('choices', requireChoice(call), change));
  });
  route('DELETE', `${POST_PATH}/choices/:id`, (call) => {
    if (!isAuthor(requirePost(call), call)) refuse(403);
    const { id } = requireChoice(call);
    call.store.remove('choices', { id });
    // Left in place, these votes would keep their users among the voters of getVoterIds.
    call.store.remove('votes', { choiceId: id });
  });
  route('POST', `${POST_PATH}/choices/:choiceId/votes`, (call) => {
    const { store, user, params } = call;
    const post = requirePost(call);
    const choice = orNotFound(store.find('choices', { postId: post.id, id: params.choiceId }));
    if (!isPollOpen(post)) refuse(403);
    // In a single-choice text poll the user's earlier vote goes first: after a vote for choice 3,
    // voting for 4 leaves just 4. Schedule choices skip this, so several days can be picked
    // whatever multipleChoice says.
    if (!post.multipleChoice && choice.choiceType === 'text')
      store.remove('votes', { userId: user.id, postId: post.id });
    const vote = { postId: post.id, userId: user.id, choiceId: choice.id };
    // Voting again for the same choice does not add a second row.
    if (!store.find('votes', vote)) store.add('votes', vote);
  });
  route('DELETE', `${POST_PATH}/choices/:choiceId/votes/:id`, (call) => {
    const { store, user, params } = call;
    const vote = orNotFound(store.find('votes', { choiceId: params.choiceId, id: params.id }));
    // Not even the post's author can withdraw another user's vote.
    if (vote.userId !== user.id) refuse(403);
    if (isPollOpen(requirePost(call))) store.remove('votes', { id: vote.id });
    else refuse(403);
  });
}
