// A demo team's events, with their attendance, results and pictures.
import { createRandom } from '../kit/random.ts';
import type { Row } from '../tables.ts';
import { DAY, MINUTE } from './calendar.ts';
import { addComments, addLikes, type DemoTeam, drawnPictures } from './demoTeam.ts';
import { addResult } from './games.ts';
import { addOpponents, createIdLookup } from './people.ts';
import type { Day, EventPlan } from './plan.ts';
import { randomForMember } from './randomFor.ts';

/** Adds places, opponents, seasons, tournaments and equipment. Returns functions that find their ids by name. */
function addTeamInfo({ store, teamId, plan, dateAt, memberIdByName }: DemoTeam) {
  // The plan names the owner; the row needs a member id, so the name is taken out and looked up.
  for (const { owner, ...item } of plan.equipments)
    store.add('equipments', { teamId, ...item, teamMemberId: memberIdByName(owner) });
  // Hour 24 rolls over to midnight of the next day, and one second less gives 23:59:59 of the day
  // itself. A season thus includes its last day without touching the next.
  const lastSecondOf = (day: Day) => new Date(Date.parse(dateAt(day, '24:00')) - 1000).toISOString();
  const seasons = plan.seasons.map(({ name, from, to }) =>
    store.add('seasons', { teamId, name, startsAt: dateAt(from), endsAt: lastSecondOf(to) }),
  );
  return {
    place: createIdLookup(
      'place',
      plan.places.map((row) => store.add('locations', { teamId, ...row })),
    ),
    opponent: createIdLookup('opponent', addOpponents(store, teamId, plan)),
    season: createIdLookup('season', seasons),
    tournament: createIdLookup(
      'tournament',
      plan.tournaments.map((name) => store.add('tournaments', { teamId, name })),
    ),
  };
}

/**
 * The further ahead an event is, the fewer members have answered. Who comments on it is coming. The administrator has
 * answered no future event.
 */
function addAttendances(
  { store, teamId, members, admin, now }: DemoTeam,
  event: Row<'events'>,
  { day, comments = [] }: EventPlan,
) {
  const { id: eventId, title, startsAt, createdAt } = event;
  // "next" has no number to parse, so it counts as a quarter of a week, and past weeks count as 0.
  // The chance of an answer below is then 0.93 for a past event, 0.93 / 1.2 = 0.775 for "next",
  // and 0.93 / 2.6, about 0.36, two weeks ahead.
  const weeksAhead = day.startsWith('next') ? 0.25 : Math.max(0, Number.parseInt(day, 10));
  for (const member of members.values()) {
    const { id, userId, role } = member;
    const late = id === admin.id && Date.parse(startsAt) > now.getTime();
    const random = randomForMember(member, `attend ${day} ${title}`);
    const comes = comments.some(([name]) => name === member.name);
    if (role === 'guest' || late || !(comes || random.chance(0.93 / (1 + weeksAhead * 0.8)))) continue;
    // A row means the member answered, and `going` holds yes or no; having no row means no answer.
    // Members who comment skip both draws and are always going. For others at a past event, about
    // 73 in 100 are going (0.93 × 0.78).
    const going = comes || random.chance(0.78);
    store.add('attendances', { teamId, eventId, teamMemberId: id, userId, going, createdAt });
  }
}

function addPlayers({ store, teamId, memberIdByName }: DemoTeam, event: Row<'events'>, names: string[] = []) {
  const { id: eventId, opponentId } = event;
  for (const [i, name] of names.entries()) {
    // Pairs by position: the first named member faces the opponent's first stored player, and so
    // on. More names than stored opponent players throws here.
    const opponentPlayer = store.where('opponentMembers', { opponentId })[i]!.id;
    store.add('players', { teamId, eventId, player: memberIdByName(name) });
    store.add('opponentPlayers', { teamId, eventId, opponentPlayer });
  }
}

function addPictures(demoTeam: DemoTeam, event: Row<'events'>, day: Day, count: number) {
  const { store, teamId, members, plan } = demoTeam;
  // Each picture needs an uploader, so members without a user are left out before the pick.
  const people = [...members.values()].filter(({ userId }) => userId);
  // Spread over the fifth file of a baseball event, where it replaces the picture's url and
  // originType and adds a thumbnail and duration. With fewer than five pictures it goes unused.
  const clip = {
    url: 'media:drawn/clip.mp4',
    thumbnail: 'media:drawn/field-baseball-10.png',
    originType: 'video/mp4',
    duration: 4,
  };
  for (let i = 0; i < count; i++) {
    // One key serves both the choice of uploader and the likes. It includes the day because weekly
    // events repeat the same title.
    const thing = `picture ${i} ${day} ${event.title}`;
    const at = new Date(Date.parse(event.startsAt) + (i + 1) * 17 * MINUTE).toISOString();
    const file = store.add('albumFiles', {
      teamId,
      userId: createRandom(thing).pick(people).userId,
      tags: i % 3 ? [] : [event.title.split(/[:：]/)[0]!],
      publishLevel: i % 2 ? 'private' : 'fan',
      url: `media:drawn/field-${plan.scene}-${event.id}-${i}.png`,
      width: 640,
      height: 480,
      originType: 'image',
      recordedAt: at,
      eventId: event.id,
      sentAt: at,
      createdAt: event.endsAt,
      ...(i === 4 && plan.scene === 'baseball' && clip),
      ...(i === 0 && count >= 8 && { sentAt: null }), // an upload that never finished
    });
    addLikes(demoTeam, 'file', file.id, thing, 0.25);
  }
}

function attachedFiles(
  demoTeam: DemoTeam,
  { title, pictures = 0, document }: Pick<EventPlan, 'title' | 'pictures' | 'document'>,
) {
  const files = drawnPictures(demoTeam, title.replace(/\W/g, ''), pictures);
  // Drawn pictures have ids 1 to `pictures`, so the document takes the next one: after two
  // pictures it is 3.
  return document
    ? [...files, { id: pictures + 1, name: document, url: `media:drawn/${document}`, fileType: 'application/pdf' }]
    : files;
}

export function addEvents(demoTeam: DemoTeam) {
  const { store, teamId, plan, dateAt, now, userIdByName, members } = demoTeam;
  // Places, opponents, seasons and tournaments must be stored first, since the event rows below
  // refer to them by id.
  const { place, opponent, season, tournament } = addTeamInfo(demoTeam);
  // Repeats each weekly event from ten weeks back to eight weeks ahead: `i` 0 gives "-10 tue", 10
  // gives "0 tue" for this week, and 18 gives "8 tue".
  const weekly = plan.weekly.flatMap(({ weekday, ...event }) =>
    Array.from({ length: 19 }, (_, i): EventPlan => ({ ...event, day: `${i - 10} ${weekday}` })),
  );
  // Events are stored by start date, so weekly and single ones mix in order. dateAt returns ISO
  // text in UTC, which sorts by time as plain strings. The duration after the time in `at` does no
  // harm, as parsing the minutes stops at the space.
  const planned = [...weekly, ...plan.events].sort((a, b) => (dateAt(a.day, a.at) < dateAt(b.day, b.at) ? -1 : 1));
  for (const { day, at = '', days = 1, result, ...event } of planned) {
    const [time, hours] = (at || '00:00').split(' ');
    const startsAt = dateAt(day, time);
    // With "19:30 1.5" in `at`, the event ends 90 minutes after 19:30. Without `at` it lasts whole
    // days: two days add 2880 minutes, less one second.
    const endsAt = at
      ? dateAt(day, time, Number(hours) * 60)
      : new Date(Date.parse(dateAt(day, time, days * 24 * 60)) - 1000).toISOString(); // the last second of its days
    // Created three weeks before the start, but at least an hour ago. An event two weeks ahead was
    // created a week ago; one eight weeks ahead, an hour ago.
    const createdAt = Math.min(Date.parse(startsAt) - 21 * DAY, now.getTime() - 60 * MINUTE);
    const row = store.add('events', {
      teamId,
      userId: userIdByName(event.by),
      eventType: event.opponentName ? 'game' : 'event',
      title: event.title,
      content: event.content,
      startsAt,
      endsAt,
      allDay: !at,
      locationId: place(event.place),
      opponentId: opponent(event.opponentName),
      seasonId: season(event.season),
      tournamentId: tournament(event.tournament),
      equipment: event.equipment,
      publishLevel: event.opponentName ? 'fan' : 'private',
      files: attachedFiles(demoTeam, event),
      createdAt: new Date(createdAt).toISOString(),
    });
    addPlayers(demoTeam, row, event.players);
    // Has to come before addResult, which reads these answers to choose who played.
    addAttendances(demoTeam, row, { day, ...event });
    addComments(demoTeam, 'event', row.id, row.createdAt, event.comments);
    // A weekly event carries its result into all its copies, so those that haven't ended yet stop
    // here without a score, pictures or score comments.
    if (!result || Date.parse(row.endsAt) > now.getTime()) continue;
    addResult(store, row, result, members);
    addPictures(demoTeam, row, day, result.pictures ?? 0);
    addComments(demoTeam, 'score', row.id, row.endsAt, result.comments);
    addLikes(demoTeam, 'score', row.id, `score ${day} ${event.title}`, 0.5);
  }
}
