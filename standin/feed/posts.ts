// Posts, calls for attendance, polls and votes on dates.
import type { ChoiceRecord, PostChoice, PostRecord } from '../../src/api/records/index.ts';
import { respondents } from '../events/attendance.ts';
import { attachment, eventRecord, filesAfter } from '../events/event.ts';
import { fields, flag, list, moment, number, oneOf, orNull, text, whole } from '../kit/kinds.ts';
import { found, Refusal, refuse } from '../kit/refusal.ts';
import { given, resource } from '../kit/resource.ts';
import type { Asking, Call, Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { nullFlag, nullId, nullNumber, nullText } from '../kit/wire.ts';
import { tell } from '../notifications/tell.ts';
import type { Row } from '../tables.ts';
import { commentPaths, countComments, forget, likesOf } from '../talk.ts';
import { author, byType, memberOf, members, myRole, person, respondent } from '../teams/people.ts';
import { say } from '../texts.ts';

type Post = Row<'posts'>;
type Choice = Row<'choices'>;
const T = 'teams/:teamId';
const P = `${T}/posts/:postId` as const;
type PostCall = Call<{ postId: number }>;

const voters = (store: Store, postId: number) => new Set(store.where('votes', { postId }).map(({ userId }) => userId));
/** Members with an account who have not voted. */
const nonvoters = (asking: Asking, post: Post) => {
  const voted = voters(asking.store, post.id);
  return members({ store: asking.store, teamId: post.teamId }).filter(({ userId }) => userId && !voted.has(userId));
};
const isOpen = ({ pollEndsAt }: Post) => !pollEndsAt || Date.parse(pollEndsAt) > Date.now();
export const isUnvoted = (post: Post, { store, user }: Asking) =>
  post.postType === 'poll' && isOpen(post) && !voters(store, post.id).has(user.id);

const postChoice = (choice: Choice, { store, teamId }: Asking): PostChoice => ({
  id: nullId(choice.id),
  title: nullText(choice.title),
  choiceType: nullText(choice.choiceType),
  date: choice.date,
  startsAt: choice.startsAt,
  endsAt: choice.endsAt,
  votes: store.where('votes', { choiceId: choice.id }).map(({ id, userId }) => {
    const voter = person({ store, teamId }, userId);
    return {
      id: nullId(id),
      userId: nullId(userId),
      name: nullText(voter.name),
      profileImage: nullText(voter.picture),
    };
  }),
});

function postRecord(post: Post, asking: Asking): PostRecord {
  const { store } = asking;
  const { userName, userProfileImage } = author(asking, post.userId);
  const { liked, likesCount } = likesOf(asking, 'post', post.id);
  const poll = post.postType === 'poll';
  return {
    id: post.id,
    userId: nullId(store.get('users', post.userId)?.id),
    userName: nullText(userName),
    userProfileImage,
    title: post.title,
    content: post.content,
    postType: post.postType,
    multipleChoice: post.multipleChoice,
    choiceAddable: post.choiceAddable,
    pollEndsAt: post.pollEndsAt,
    choices: store.where('choices', { postId: post.id }).map((choice) => postChoice(choice, asking)),
    votersCount: voters(store, post.id).size,
    nonvotersCount: poll ? nonvoters(asking, post).length : 0,
    reaction: liked ? 'like' : '',
    reactionsCount: likesCount,
    commentsCount: countComments(store, 'post', post.id),
    files: post.files.map(attachment),
    events: eventsOf(store, post).map((event) => ({
      id: nullId(event.id),
      title: nullText(event.title),
      eventType: nullText(event.eventType),
      allDay: nullFlag(event.allDay),
      startsAt: event.startsAt,
      endsAt: event.endsAt,
      nonrespondentsCount: nullNumber(respondents(asking, event).nonrespondents.length),
    })),
    createdAt: post.createdAt,
  };
}
const eventsOf = (store: Store, { events }: Post) =>
  events.map((id) => store.get('events', id)).filter((event) => event !== undefined);

const choiceRecord = ({ id, postId, title, choiceType, date, startsAt, endsAt }: Choice): ChoiceRecord => ({
  id,
  postId,
  title,
  choiceType,
  date,
  startsAt,
  endsAt,
});

/** A form lists the choices by their titles, or by their days, each with its own two times. */
const sentChoices = { choiceType: oneOf('text', 'schedule'), choices: list(text) };
const times = { startsAt: list(orNull(moment)), endsAt: list(orNull(moment)) };
function addChoices(store: Store, postId: number, body: unknown) {
  const { choiceType, choices } = fields(sentChoices, body);
  const { startsAt, endsAt } = fields(times, body);
  choices.forEach((choice, i) => {
    if (!choice) return;
    const one = choiceType === 'text' ? { title: choice } : { date: choice, startsAt: startsAt[i], endsAt: endsAt[i] };
    store.add('choices', { postId, choiceType, ...one });
  });
}

const isAuthor = (post: Post, { user }: Asking) => post.userId === user.id;

export function postPaths(router: Router) {
  const { route } = router;
  resource(router, `${T}/posts`, {
    table: 'posts',
    takes: ['title', 'content', 'postType', 'multipleChoice', 'choiceAddable', 'pollEndsAt'],
    search: ['title', 'content'],
    show: postRecord,
    mayChange: isAuthor,
    mayRemove: (post, asking) => isAuthor(post, asking) || myRole(asking) === 'administrator',
    saving: (_, { body, user }, old) => ({
      ...fields({ events: list(number) }, body),
      files: filesAfter(body, old?.files),
      ...(!old && { userId: user.id }),
    }),
    saved: (post, call, old) => {
      addChoices(call.store, post.id, call.body);
      if (old && !fields({ notifyTeam: flag }, call.body).notifyTeam) return;
      tell(call, post.postType === 'poll' ? 'newPoll' : 'newPost', post.title || post.content, 'post', post.id);
    },
    removed: ({ id }, { store }) => {
      store.remove('choices', { postId: id });
      store.remove('votes', { postId: id });
      forget(store, 'post', id);
    },
  });
  const postOf = ({ store, teamId, params }: PostCall) => found(store.find('posts', { teamId, id: params.postId }));
  commentPaths(router, 'post');

  // In no useful order: the app has to sort them.
  route('GET', `${P}/events`, (call) =>
    eventsOf(call.store, postOf(call))
      .map((event) => eventRecord(event, call))
      .reverse(),
  );
  route('GET', `${P}/nonvotersByTypes`, (call) =>
    byType(nonvoters(call, postOf(call)), (member) => respondent(call.store, member)),
  );
  route('POST', `${P}/reminders`, (call) => {
    const post = postOf(call);
    if (!isAuthor(post, call)) refuse(403);
    const to = nonvoters(call, post).map(({ userId }) => userId);
    tell({ ...call, to }, 'answerPoll', post.title, 'post', post.id);
    return { message: say(call.language, 'reminded', to.length) };
  });
  route('GET', `${P}/reactions`, (call) =>
    call.store.where('likes', { about: 'post', aboutId: postOf(call).id }).flatMap(({ id, userId }) => {
      const member = memberOf(call, userId);
      return member ? [{ ...respondent(call.store, member), id }] : [];
    }),
  );
  /** The same reaction again takes it back. */
  route('POST', `${P}/reactions`, (call) => {
    const { store, teamId, user } = call;
    const like = { about: 'post', userId: user.id, aboutId: postOf(call).id } as const;
    if (!store.remove('likes', like).length) store.add('likes', { ...like, teamId });
  });

  route('POST', `${P}/choices`, (call) => {
    const post = postOf(call);
    if (!post.choiceAddable && !isAuthor(post, call)) refuse(403);
    const choices = list(whole({}))
      .read(call.body)
      .map((choice) => given('choices', ['title', 'choiceType', 'date', 'startsAt', 'endsAt'], choice));
    for (const choice of choices) {
      const field = choice.choiceType === 'schedule' ? 'date' : 'title';
      if (!choice[field]) throw new Refusal(422, [{ fieldNames: [field], message: say(call.language, 'empty') }]);
    }
    for (const choice of choices) call.store.add('choices', { ...choice, postId: post.id });
  });
  const choiceOf = (call: Call<{ postId: number; id: number }>) =>
    found(call.store.find('choices', { postId: postOf(call).id, id: call.params.id }));
  route('GET', `${P}/choices/:id`, (call) => choiceRecord(choiceOf(call)));
  route('PUT', `${P}/choices/:id`, (call) => {
    if (!isAuthor(postOf(call), call)) refuse(403);
    const change = given('choices', ['title', 'date', 'startsAt', 'endsAt'], call.body);
    return choiceRecord(call.store.change('choices', choiceOf(call), change));
  });
  route('DELETE', `${P}/choices/:id`, (call) => {
    if (!isAuthor(postOf(call), call)) refuse(403);
    const { id } = choiceOf(call);
    call.store.remove('choices', { id });
    call.store.remove('votes', { choiceId: id });
  });
  route('POST', `${P}/choices/:choiceId/votes`, (call) => {
    const { store, user, params } = call;
    const post = postOf(call);
    const choice = found(store.find('choices', { postId: post.id, id: params.choiceId }));
    if (!isOpen(post)) refuse(403);
    if (!post.multipleChoice && choice.choiceType === 'text')
      store.remove('votes', { userId: user.id, postId: post.id });
    const vote = { postId: post.id, userId: user.id, choiceId: choice.id };
    if (!store.find('votes', vote)) store.add('votes', vote);
  });
  route('DELETE', `${P}/choices/:choiceId/votes/:id`, (call) => {
    const { store, user, params } = call;
    const vote = found(store.find('votes', { choiceId: params.choiceId, id: params.id }));
    if (vote.userId !== user.id) refuse(403);
    if (isOpen(postOf(call))) store.remove('votes', { id: vote.id });
    else refuse(403);
  });
}
