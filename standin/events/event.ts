// Events and games of a team.
import type { Attachment, EventRecord } from '../../src/api/records/index.ts';
import { commentRoutes, countComments, getLikeSummary, removeCommentsAndLikes } from '../commentsAndLikes.ts';
import { dateTime, flag, list, number, oneOf, readFields, text } from '../kit/fieldTypes.ts';
import { HttpError } from '../kit/httpError.ts';
import { nullId, nullInt, nullString } from '../kit/nullable.ts';
import { applyListQuery, resource } from '../kit/resource.ts';
import type { RequestContext, RestCall, Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { toZonedTime } from '../kit/timeZone.ts';
import { readFiles, type StoredFile } from '../kit/uploads.ts';
import { notify } from '../notifications/notify.ts';
import { getSideNames, setPlayers } from '../scores/players.ts';
import { removeScore } from '../scores/score.ts';
import { getGameResult } from '../scores/scoreboard.ts';
import type { Row } from '../tables.ts';
import { toLocationRecord, toOpponentRecord, toSeasonRecord, toTournamentRecord } from '../teamInfo/routes.ts';
import { findMember, getAuthorFields, getOwnRole } from '../teams/memberQueries.ts';
import { groupEquipmentByReadiness, groupMembersByAttendance } from './attendance.ts';
import { getRecurrences } from './repetition.ts';
import { getWeatherObservation } from './weather.ts';

/**
 * Serves a team's events and games, and keeps the rows that hang on them in step. Reading goes
 * through `toEventRecord`, which gathers names, counts, scores and weather from other tables at
 * each call, so none of them is stored with the event. Saving runs in two stages: `beforeSave`
 * checks the times and fills in links, files and author, then `afterSave` handles what needs the
 * saved event's id, namely players, repetitions and notifications. Removal clears the dependent
 * rows afterwards. Three more lists show upcoming, past and unanswered events.
 */
type Event = Row<'events'>;
const TEAM_PATH = 'teams/:teamId';

export const toAttachment = ({ id, name, url, fileType }: StoredFile): Attachment => ({
  id: nullId(id),
  name: nullString(name),
  url: nullString(url),
  fileType: nullString(fileType),
});
/** Removes the files listed in the body's `deleteFiles` and appends the uploaded ones. */
export function applyFileChanges(body: unknown, old: readonly StoredFile[] = []): StoredFile[] {
  // `deleteFiles` is a list of ids in one text: '3,7' removes files 3 and 7. An empty text turns
  // into the single id 0, which removes nothing as long as no file has that id.
  const { deleteFiles, files } = body as { deleteFiles?: unknown; files?: unknown };
  const removedIds = text.read(deleteFiles).split(',').map(Number);
  return [...old.filter(({ id }) => !removedIds.includes(id)), ...readFiles(files)];
}

/**
 * Builds the full record for one event. It makes many lookups, so lists should be filtered before
 * they get here.
 */
export function toEventRecord(event: Event, context: RequestContext): EventRecord {
  const { store } = context;
  const team = store.get('teams', event.teamId);
  const { userName, userProfileImage } = getAuthorFields({ store, teamId: event.teamId }, event.userId);
  const answers = groupMembersByAttendance(context, event);
  const equipment = groupEquipmentByReadiness(context, event);
  const result = getGameResult(store, event);
  const { teamName, opponentName } = getSideNames(store, event);
  // The link ids are taken out so that they aren't sent; the record carries the linked rows
  // themselves instead. `userId` is put back below, but only from a user who still exists.
  const { locationId, opponentId, seasonId, tournamentId, userId, ...ownFields } = event;
  // A link to a row that doesn't exist gives undefined instead of failing in the mapping function.
  const mapOptional = <Value, Mapped>(row: Value | undefined, map: (row: Value) => Mapped) =>
    row ? map(row) : undefined;
  // `ownFields` has to come first: the entries after it replace stored values of the same name,
  // such as the start and end, which are converted to the team's time zone, and the files.
  return {
    ...ownFields,
    startsAt: toZonedTime(event.startsAt, team?.timeZone),
    endsAt: toZonedTime(event.endsAt, team?.timeZone),
    teamName,
    teamSportId: team?.sportId ?? 1,
    teamLogo: nullString(team?.logo),
    userId: nullId(store.get('users', userId)?.id),
    userName: nullString(userName),
    userProfileImage,
    location: mapOptional(store.get('locations', locationId), toLocationRecord),
    opponent: mapOptional(store.get('opponents', opponentId), (row) => ({
      ...toOpponentRecord(row),
      name: opponentName,
    })),
    season: mapOptional(store.get('seasons', seasonId), toSeasonRecord),
    tournament: mapOptional(store.get('tournaments', tournamentId), toTournamentRecord),
    files: event.files.map(toAttachment),
    commentsCount: countComments(store, 'event', event.id),
    openCommentsCount: countComments(store, 'openEvent', event.id),
    attendeesCount: answers.attendees.length,
    absenteesCount: answers.absentees.length,
    nonrespondentsCount: answers.nonrespondents.length,
    readyCount: equipment.ready.length,
    notReadyCount: equipment.notReady.length,
    unconfirmedCount: equipment.unconfirmed.length,
    equipmentNotReady:
      event.equipment && [...equipment.notReady, ...equipment.unconfirmed].some((item) => item.required),
    scoreId: nullInt(result?.id),
    scoreUs: nullInt(result?.us),
    scoreOpponent: nullInt(result?.opponent),
    extraScoreUs: nullInt(result?.shootout?.[0]),
    extraScoreOpponent: nullInt(result?.shootout?.[1]),
    latter: result?.latter ?? false,
    fenwixTeamEventDetailURL: `https://www.fenwix.example/teams/${event.teamId}/events/${event.id}`,
    ...getLikeSummary(context, 'event', event.id),
    weatherObservation: getWeatherObservation(store, event),
  };
}

/**
 * Sets the players of an individual sport's game. A list that the body omits stays unchanged. The form of such a game
 * picks no opponent, so that is the team of the first opposing player.
 */
function savePlayers({ store, teamId, body }: RestCall, event: Event) {
  const eventId = event.id;
  const input = body as { teamMembers?: unknown; opponentMembers?: unknown };
  // Omitted and empty are different: an omitted list changes nothing, while an empty one leaves
  // the game without players.
  if (input.teamMembers !== undefined) {
    const players = list(number).read(input.teamMembers);
    setPlayers(
      store,
      event,
      players.map((player) => ({ player })),
    );
  }
  if (input.opponentMembers !== undefined) {
    // The old rows go first, as saving the same form twice would otherwise list each player twice.
    store.remove('opponentPlayers', { eventId });
    const ids = list(number).read(input.opponentMembers);
    for (const opponentPlayer of ids) store.add('opponentPlayers', { teamId, eventId, opponentPlayer });
    // The first id decides the opponent: with ids 12 and 15 it is the team of player 12. If that
    // player isn't found, or the list is empty, the event keeps the opponent it has.
    const opponentId = store.get('opponentMembers', ids[0] ?? 0)?.opponentId;
    if (opponentId) store.update('events', event, { opponentId });
  }
}

/**
 * Clears what refers to the event, so that no answers, players, scores or comments are left
 * behind. Album files outlive the event: they are just unlinked by setting their `eventId` to 0.
 */
function removeEvent(store: Store, { id }: Event) {
  store.remove('attendances', { eventId: id });
  store.remove('players', { eventId: id });
  store.remove('opponentPlayers', { eventId: id });
  removeScore(store, id);
  for (const subject of ['event', 'openEvent', 'score'] as const) removeCommentsAndLikes(store, subject, id);
  for (const file of store.where('albumFiles', { eventId: id })) store.update('albumFiles', file, { eventId: 0 });
}

const linkFields = { locationId: number, opponentId: number, seasonId: number, tournamentId: number };
/**
 * Members may change their own events, and administrators those of everybody in the team.
 */
const isAuthorOrAdministrator = (event: Event, context: RequestContext) =>
  event.userId === context.user.id || getOwnRole(context) === 'administrator';

export function eventRoutes(router: Router) {
  const { route } = router;
  resource(router, `${TEAM_PATH}/events`, {
    table: 'events',
    computedFields: ['userId', 'locationId', 'opponentId', 'seasonId', 'tournamentId', 'files'],
    requiredFields: ['title', 'startsAt', 'endsAt'],
    order: 'startsAt',
    search: ['title', 'content'],
    toRecord: toEventRecord,
    // Keeps events that overlap the requested span, not just those inside it. With a span from May
    // 10 to 20, an event from May 8 to 12 stays, because it ends after the start and starts before
    // the end. A filter that isn't given lets everything pass.
    where: ({ eventType, startsAt, endsAt }, { query }) => {
      const filter = readFields({ eventType: text, from: dateTime, to: dateTime }, Object.fromEntries(query));
      return (
        (!filter.eventType || eventType === filter.eventType) &&
        (!filter.from || endsAt >= filter.from) &&
        (!filter.to || startsAt <= filter.to)
      );
    },
    mayChange: isAuthorOrAdministrator,
    // An edit may send just one of the two times, so the stored one stands in for the other. A new
    // event has no `old` to fall back on, which is why both times are in `requiredFields`. Equal
    // times are accepted.
    beforeSave: (event, { body, user }, old) => {
      if ((event.endsAt ?? old!.endsAt) < (event.startsAt ?? old!.startsAt))
        throw new HttpError(422, [{ fieldNames: ['endsAt'], message: 'The event ends before it starts' }]);
      // The app always sends the whole form, so an omitted link is cleared.
      return {
        ...readFields(linkFields, body),
        files: applyFileChanges(body, old?.files),
        ...(!old && { userId: user.id }),
      };
    },
    // Runs once the event is stored, because the players' rows and the notification refer to its
    // id.
    afterSave: (event, call, old) => {
      savePlayers(call, event);
      const { repetition, notifyTeam } = readFields({ repetition: flag, notifyTeam: flag }, call.body);
      // The id is dropped so that a repetition doesn't carry the first event's id.
      const { id: _, ...template } = event;
      // Repetitions are made when an event is created, never on an edit. They go straight into the
      // store, so they don't pass through these hooks: they get no players, and the team gets one
      // notification for the whole series, pointing to the first event.
      if (!old && repetition)
        for (const occurrence of getRecurrences(event, call.body, call.store.get('teams', event.teamId)?.timeZone))
          call.store.add('events', { ...template, ...occurrence });
      if (notifyTeam) notify(call, old ? 'changedEvent' : 'newEvent', event.title, 'event', event.id);
    },
    // Other events of a series stay, as each is a row of its own without a link to the first.
    afterRemove: (event, { store }) => removeEvent(store, event),
  });

  const eventTypeFilter = { eventType: oneOf('', 'event', 'game') };
  // An event counts as upcoming until it ends, so one that is under way is still in that list and
  // not yet in the past one.
  const listFilters = {
    upcomingEvents: ({ endsAt }: Event) => Date.parse(endsAt) >= Date.now(),
    pastEvents: ({ endsAt }: Event) => Date.parse(endsAt) < Date.now(),
    unrespondedEvents: (event: Event, call: RequestContext) => isUnanswered(event, call),
  };
  // The keys of `listFilters` are also the last part of the paths, so renaming one changes the
  // route.
  for (const [name, isInList] of Object.entries(listFilters))
    route('GET', `${TEAM_PATH}/${name}`, (call) => {
      const { eventType } = readFields(eventTypeFilter, Object.fromEntries(call.query));
      const events = call.store
        .where('events', { teamId: call.teamId })
        .filter((event) => (!eventType || event.eventType === eventType) && isInList(event, call));
      // Sorting and searching use the stored rows, and only what is left is turned into records.
      return applyListQuery(events, call.query, { order: 'startsAt', search: ['title', 'content'] }).map((event) =>
        toEventRecord(event, call),
      );
    });

  commentRoutes(router, 'event');
}

/** True if the event hasn't ended and the signed-in member hasn't answered. */
export function isUnanswered(event: Event, context: RequestContext) {
  // The event's own team replaces the one in the context, so the check also works for calls that
  // aren't about this team. Users who aren't members of it get false.
  const me = findMember({ ...context, teamId: event.teamId }, context.user.id);
  return (
    !!me &&
    Date.parse(event.endsAt) >= Date.now() &&
    !context.store.find('attendances', { teamMemberId: me.id, eventId: event.id })
  );
}
