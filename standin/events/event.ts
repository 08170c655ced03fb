// Events and games of a team.
import type { Attachment, EventRecord } from '../../src/api/records/index.ts';
import { locationRecord, opponentRecord, seasonRecord, tournamentRecord } from '../directory/directory.ts';
import { fields, flag, list, moment, number, oneOf, text } from '../kit/kinds.ts';
import { Refusal } from '../kit/refusal.ts';
import { listed, resource } from '../kit/resource.ts';
import type { Asking, Call, Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { filesIn, type KeptFile } from '../kit/uploads.ts';
import { nullId, nullNumber, nullText } from '../kit/wire.ts';
import { tell } from '../notifications/tell.ts';
import { removeScore } from '../scores/score.ts';
import { resultOf } from '../scores/scoreboard.ts';
import type { Row } from '../tables.ts';
import { commentPaths, countComments, forget, likesOf } from '../talk.ts';
import { author, memberOf, myRole } from '../teams/people.ts';
import { readiness, respondents } from './attendance.ts';
import { repeated } from './repetition.ts';
import { observation } from './weather.ts';

type Event = Row<'events'>;
const T = 'teams/:teamId';

export const attachment = ({ id, name, url, fileType }: KeptFile): Attachment => ({
  id: nullId(id),
  name: nullText(name),
  url: nullText(url),
  fileType: nullText(fileType),
});
/** The files of an edited record: without the removed ones, with the new ones. */
export function filesAfter(body: unknown, old: readonly KeptFile[] = []): KeptFile[] {
  const { deleteFiles, files } = body as { deleteFiles?: unknown; files?: unknown };
  const gone = text.read(deleteFiles).split(',').map(Number);
  return [...old.filter(({ id }) => !gone.includes(id)), ...filesIn(files)];
}

export function eventRecord(event: Event, asking: Asking): EventRecord {
  const { store } = asking;
  const team = store.get('teams', event.teamId);
  const { userName, userProfileImage } = author({ store, teamId: event.teamId }, event.userId);
  const answers = respondents(asking, event);
  const equipment = readiness(asking, event);
  const result = resultOf(store, event);
  const { locationId, opponentId, seasonId, tournamentId, userId, ...own } = event;
  const show = <Kept, Shown>(row: Kept | undefined, record: (row: Kept) => Shown) => (row ? record(row) : undefined);
  return {
    ...own,
    teamName: team?.name ?? '',
    teamSportId: team?.sportId ?? 1,
    teamLogo: nullText(team?.logo),
    userId: nullId(store.get('users', userId)?.id),
    userName: nullText(userName),
    userProfileImage,
    location: show(store.get('locations', locationId), locationRecord),
    opponent: show(store.get('opponents', opponentId), opponentRecord),
    season: show(store.get('seasons', seasonId), seasonRecord),
    tournament: show(store.get('tournaments', tournamentId), tournamentRecord),
    files: event.files.map(attachment),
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
    scoreId: nullNumber(result?.id),
    scoreUs: nullNumber(result?.us),
    scoreOpponent: nullNumber(result?.opponent),
    extraScoreUs: nullNumber(result?.shootout?.[0]),
    extraScoreOpponent: nullNumber(result?.shootout?.[1]),
    latter: result?.latter ?? false,
    fenwixTeamEventDetailURL: '',
    ...likesOf(asking, 'event', event.id),
    weatherObservation: observation(store, event),
  };
}

/** A game of an individual sport names its players; a form that doesn't leaves them as they are. */
function setPlayers({ store, teamId, body }: Call, { id: eventId }: Event) {
  const sent = body as { teamMembers?: unknown; opponentMembers?: unknown };
  if (sent.teamMembers !== undefined) {
    store.remove('players', { eventId });
    for (const player of list(number).read(sent.teamMembers)) store.add('players', { teamId, eventId, player });
  }
  if (sent.opponentMembers !== undefined) {
    store.remove('opponentPlayers', { eventId });
    for (const opponentPlayer of list(number).read(sent.opponentMembers))
      store.add('opponentPlayers', { teamId, eventId, opponentPlayer });
  }
}

export function removeEvent(store: Store, { id }: Event) {
  store.remove('attendances', { eventId: id });
  store.remove('players', { eventId: id });
  store.remove('opponentPlayers', { eventId: id });
  removeScore(store, id);
  for (const subject of ['event', 'openEvent', 'score'] as const) forget(store, subject, id);
  for (const file of store.where('albumFiles', { eventId: id })) store.change('albumFiles', file, { eventId: 0 });
}

const links = { locationId: number, opponentId: number, seasonId: number, tournamentId: number };
const authorOrAdministrator = (event: Event, asking: Asking) =>
  event.userId === asking.user.id || myRole(asking) === 'administrator';

export function eventPaths(router: Router) {
  const { route } = router;
  resource(router, `${T}/events`, {
    table: 'events',
    takes: [
      'eventType',
      'title',
      'content',
      'startsAt',
      'endsAt',
      'allDay',
      'equipment',
      'publishLevel',
      'messageToFollowers',
    ],
    need: ['title', 'startsAt', 'endsAt'],
    order: 'startsAt',
    search: ['title', 'content'],
    show: eventRecord,
    where: ({ eventType, startsAt, endsAt }, { query }) => {
      const wanted = fields({ eventType: text, from: moment, to: moment }, Object.fromEntries(query));
      return (
        (!wanted.eventType || eventType === wanted.eventType) &&
        (!wanted.from || endsAt >= wanted.from) &&
        (!wanted.to || startsAt <= wanted.to)
      );
    },
    mayChange: authorOrAdministrator,
    saving: (event, { body, user }, old) => {
      if ((event.endsAt ?? old!.endsAt) < (event.startsAt ?? old!.startsAt))
        throw new Refusal(422, [{ fieldNames: ['endsAt'], message: 'The event ends before it starts' }]);
      // What the form leaves out is none: it is always sent whole.
      return { ...fields(links, body), files: filesAfter(body, old?.files), ...(!old && { userId: user.id }) };
    },
    saved: (event, call, old) => {
      setPlayers(call, event);
      const { repetition, notifyTeam } = fields({ repetition: flag, notifyTeam: flag }, call.body);
      const { id: _, ...again } = event;
      if (!old && repetition)
        for (const span of repeated(event, call.body, call.store.get('teams', event.teamId)?.timeZone))
          call.store.add('events', { ...again, ...span });
      if (notifyTeam) tell(call, old ? 'changedEvent' : 'newEvent', event.title, 'event', event.id);
    },
    removed: (event, { store }) => removeEvent(store, event),
  });

  const kind = { eventType: oneOf('', 'event', 'game') };
  const lists = {
    upcomingEvents: ({ endsAt }: Event) => Date.parse(endsAt) >= Date.now(),
    pastEvents: ({ endsAt }: Event) => Date.parse(endsAt) < Date.now(),
    unrespondedEvents: (event: Event, call: Asking) => isUnanswered(event, call),
  };
  for (const [name, wanted] of Object.entries(lists))
    route('GET', `${T}/${name}`, (call) => {
      const { eventType } = fields(kind, Object.fromEntries(call.query));
      const events = call.store
        .where('events', { teamId: call.teamId })
        .filter((event) => (!eventType || event.eventType === eventType) && wanted(event, call));
      return listed(events, call.query, { order: 'startsAt', search: ['title', 'content'] }).map((event) =>
        eventRecord(event, call),
      );
    });

  commentPaths(router, 'event');
}

/** Still to come, and the user has not answered. */
export function isUnanswered(event: Event, asking: Asking) {
  const me = memberOf({ ...asking, teamId: event.teamId }, asking.user.id);
  return (
    !!me &&
    Date.parse(event.endsAt) >= Date.now() &&
    !asking.store.find('attendances', { teamMemberId: me.id, eventId: event.id })
  );
}
