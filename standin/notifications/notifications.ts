// What a member should know of, and what is left to do.
import type { Badge, Notification, Todo } from '../../src/api/records/index.ts';
import { isUnanswered } from '../events/event.ts';
import { isUnvoted } from '../feed/posts.ts';
import { fields, flag, isRecord } from '../kit/kinds.ts';
import { found } from '../kit/refusal.ts';
import { listed } from '../kit/resource.ts';
import type { Asking, Call, Router } from '../kit/router.ts';
import type { Row } from '../tables.ts';
import { myRole } from '../teams/people.ts';
import { say } from '../texts.ts';

const T = 'teams/:teamId';

const show = (row: Row<'notifications'>): Notification => ({
  id: row.id,
  content: row.content,
  destinationObject: row.destinationObject,
  destinationId: row.destinationId,
  destinationStrId: row.destinationStrId,
  createdAt: row.createdAt,
  isSeen: row.isSeen,
  isRead: row.isRead,
});

/** Events to answer, polls to vote in, and for administrators people to let in. */
function todos(asking: Asking): Todo[] {
  const { store, teamId, language } = asking;
  const inTeam = { teamId };
  const todo = (id: number, object: Todo['destinationObject'], content: string): Todo => ({
    id,
    content,
    destinationObject: object,
    destinationId: id,
    destinationStrId: '',
  });
  const events = store.where('events', inTeam).filter((event) => isUnanswered(event, asking));
  const polls = store.where('posts', inTeam).filter((post) => isUnvoted(post, asking));
  const applications = myRole(asking) === 'administrator' ? store.where('applications', inTeam) : [];
  return [
    ...events.map(({ id, title }) => todo(id, 'event', say(language, 'answerEvent', title))),
    ...polls.map(({ id, title }) => todo(id, 'post', say(language, 'answerPoll', title))),
    ...applications.map(({ id, userId }) =>
      todo(id, 'team_member_application', say(language, 'newApplication', store.get('users', userId)?.name)),
    ),
  ];
}

export function notificationPaths({ route }: Router) {
  const mine = ({ store, user, teamId }: Asking) => store.where('notifications', { teamId, userId: user.id });
  const page = (call: Call) => listed(mine(call), call.query).map(show);
  route('GET', `${T}/notifications`, page);
  route('PUT', `${T}/notifications`, (call) => {
    const seen = new Set(
      (Array.isArray(call.body) ? call.body : []).filter(isRecord).flatMap(({ id, isSeen }) => (isSeen ? [id] : [])),
    );
    for (const row of mine(call))
      if (seen.has(row.id) && !row.isSeen) call.store.change('notifications', row, { isSeen: true });
    return page(call);
  });
  route('PUT', `${T}/notifications/:id`, (call) => {
    const row = found(mine(call).find(({ id }) => id === call.params.id));
    return show(call.store.change('notifications', row, fields({ isSeen: flag, isRead: flag }, call.body)));
  });
  route('GET', `${T}/todos`, (call) => listed(todos(call), call.query));

  route(
    'GET',
    'badges',
    (): Badge[] =>
      ['coupon', 'membersShop', 'campaigns', 'teamOrder'].map((position, i) => ({
        position,
        displayAt: new Date(Date.now() - (i + 1) * 86_400_000).toISOString(),
      })),
    'anyone',
  );
}
