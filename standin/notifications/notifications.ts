// A member's notifications and to-dos.
import type { Badge, Notification, Todo } from '../../src/api/records/index.ts';
import { isUnanswered } from '../events/event.ts';
import { flag, isRecord, readFields } from '../kit/fieldTypes.ts';
import { orNotFound } from '../kit/httpError.ts';
import { applyListQuery } from '../kit/resource.ts';
import type { RequestContext, RestCall, Router } from '../kit/router.ts';
import { toZonedTime } from '../kit/timeZone.ts';
import type { Row } from '../tables.ts';
import { getOwnRole } from '../teams/memberQueries.ts';
import { parseLanguage, translate } from '../texts.ts';

const TEAM_PATH = 'teams/:teamId';

const toNotificationRecord = (row: Row<'notifications'>): Notification => ({
  id: row.id,
  content: row.content,
  destinationObject: row.destinationObject,
  destinationId: row.destinationId,
  destinationStrId: row.destinationStrId,
  createdAt: row.createdAt,
  isSeen: row.isSeen,
  isRead: row.isRead,
});

/** Unanswered events and, for administrators, pending applications. */
function getTodos(context: RequestContext): Todo[] {
  const { store, teamId, user } = context;
  // To-dos follow the locale of the account, as the texts made by notify do, and not the language
  // of the request.
  const language = parseLanguage(user.locale);
  const inTeam = { teamId };
  // The id is that of the event or application itself, so an event and an application may share
  // one. Only together with destinationObject does it identify a to-do.
  const todo = (id: number, object: Todo['destinationObject'], content: string): Todo => ({
    id,
    content,
    destinationObject: object,
    destinationId: id,
    destinationStrId: '',
  });
  const events = store
    .where('events', inTeam)
    .filter((event) => isUnanswered(event, context))
    .sort((a, b) => b.startsAt.localeCompare(a.startsAt)); // the app asks for the reverse order
  const { timeZone } = orNotFound(store.get('teams', teamId));
  // Turns a time into a short date in the team's time zone. From "2031-03-07T19:00" the slice
  // takes "03-07", and Number drops the zeros, which gives "3/7".
  const dayOf = (time: string) => toZonedTime(time, timeZone).slice(5, 10).split('-').map(Number).join('/');
  // Members who aren't administrators get an empty list here, so their to-dos consist of events
  // alone.
  const applications = getOwnRole(context) === 'administrator' ? store.where('applications', inTeam) : [];
  return [
    ...events.map(({ id, title, startsAt }) =>
      todo(id, 'event', translate(language, 'answerEvent', `${title} (${dayOf(startsAt)})`)),
    ),
    ...applications.map(({ id, userId }) =>
      todo(id, 'team_member_application', translate(language, 'newApplication', store.get('users', userId)?.name)),
    ),
  ];
}

export function notificationRoutes({ route }: Router) {
  // Filters by team and by user. The three notification routes start from this list, which keeps
  // members from reading or changing each other's rows.
  const getOwnNotifications = ({ store, user, teamId }: RequestContext) =>
    store.where('notifications', { teamId, userId: user.id });
  const listNotifications = (call: RestCall) =>
    applyListQuery(getOwnNotifications(call), call.query).map(toNotificationRecord);
  route('GET', `${TEAM_PATH}/notifications`, listNotifications);
  route('PUT', `${TEAM_PATH}/notifications`, (call) => {
    // Collects the ids of entries with a truthy isSeen. A body that isn't an array counts as
    // empty, and entries that aren't objects are dropped. An entry with isSeen false changes
    // nothing, so this route can't make a notification unseen again.
    const seen = new Set(
      (Array.isArray(call.body) ? call.body : []).filter(isRecord).flatMap(({ id, isSeen }) => (isSeen ? [id] : [])),
    );
    // Goes through the member's own rows instead of the ids sent, so unknown ids and those of
    // others are ignored without an error. Rows already seen aren't written again.
    for (const row of getOwnNotifications(call))
      if (seen.has(row.id) && !row.isSeen) call.store.update('notifications', row, { isSeen: true });
    // Reads the rows anew after the updates, with the query of this call, so the answer shows the
    // new state.
    return listNotifications(call);
  });
  route('PUT', `${TEAM_PATH}/notifications/:id`, (call) => {
    // A notification of somebody else gives the same answer as one that doesn't exist.
    const row = orNotFound(getOwnNotifications(call).find(({ id }) => id === call.params.id));
    return toNotificationRecord(
      call.store.update('notifications', row, readFields({ isSeen: flag, isRead: flag }, call.body)),
    );
  });
  route('GET', `${TEAM_PATH}/todos`, (call) => applyListQuery(getTodos(call), call.query));

  // The times are computed on each request and lie in the past: "coupon" one day ago,
  // "membersShop" two, and so on to four days for "teamOrder".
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
