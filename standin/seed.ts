/** The demo team, told relative to `now`. */
import type { State, Tables } from './store.ts';

/**
 * Builds the starting state around one baseball team, with event and post times reckoned from
 * `now`. `demo` expands the two compact lists into rows and links them by position: person i is
 * user 101 + i and member 201 + i, and event i is 301 + i. The order of lines therefore matters,
 * since the posts name their authors as 101 and 112, the first person and the first coach.
 * Continuation lines in the text stay unindented, as leading spaces would become part of a name.
 */
const MEMBERS =
  `Ann Baker,player,7,Shortstop,female|Bob Cole,player,12,Catcher,male|Cy Diaz,player,3,Pitcher,male|Dee Evans,player,21,First base,female
Eve Ford,player,5,Centre field,female|Fay Green,player,9,Left field,female|Gus Hall,player,14,Right field,male|Hal Ito,player,1,Second base,male
Ida Jones,player,18,Third base,female|Jay Kim,player,22,Pitcher,male|Kit Lopez,player,30,Catcher,male|Lee Moore,coach,,,male
Max Nolan,coach,,,male|Nia Owen,staff,,,female|Oli Price,family,,,male`.split(/[|\n]/);
// days from today, start, hours, type, title, place
const EVENTS: [number, string, number, string, string, number][] = [
  [0, '18:30', 2, 'event', 'Evening practice', 1],
  [2, '10:00', 3, 'game', 'League game: Harbour Hawks', 2],
  [4, '18:30', 2, 'event', 'Batting practice', 1],
  [9, '13:00', 3, 'game', 'Friendly: River Foxes', 1],
  [16, '', 0, 'event', 'Team outing', 3],
  [-1, '18:30', 2, 'event', 'Fielding practice', 1],
  [-5, '10:00', 3, 'game', 'League game: Hill Bears', 2],
  ...Array.from({ length: 23 }, (_, i): [number, string, number, string, string, number] => [
    -7 - i * 4,
    '18:30',
    2,
    i % 4 ? 'event' : 'game',
    i % 4 ? 'Practice' : 'Practice game',
    1,
  ]),
];

export function demo(now = new Date()): State {
  // Takes a local wall-clock time on a day counted from today. An empty `clock` has no minutes and
  // would make `toISOString` throw, so the events pass '00:00' and '23:59' for an all-day entry.
  const at = (days: number, clock = '12:00') => {
    const [h, m] = clock.split(':').map(Number);
    // `Date` carries days outside the month: on 3 March, -5 gives day -2, which is 26 February in
    // a common year.
    return new Date(now.getFullYear(), now.getMonth(), now.getDate() + days, h, m).toISOString();
  };
  const ago = (minutes: number) => new Date(now.getTime() - minutes * 60_000).toISOString();
  // The index is kept with each person because the attendances filter this list, and ids must
  // still follow the original position.
  const people = MEMBERS.map((line, i) => ({ i, parts: line.split(',') }));
  const teamId = 100;
  // An attendance exists only if i isn't 0 and (i + e) % 4 isn't 0. For event 0, person 4 has no
  // row, while person 3 has one with `going` false, as 3 % 3 is 0. The step of 20 between events
  // keeps these ids unique for up to 20 people.
  const tables: Tables = {
    users: people.map(({ i, parts: [name, , , , gender] }) => ({
      id: 101 + i,
      name,
      gender,
      email: `${name.split(' ')[0].toLowerCase()}@example.com`,
      password: 'demo',
      birthday: '1995-04-01',
      profileImage: `demo/person-${i}.png`,
    })),
    teams: [
      {
        id: teamId,
        name: 'Harbour City Comets',
        sportId: 6,
        sportName: 'Baseball',
        teamType: 'private',
        logo: 'demo/logo-1.png',
      },
    ],
    members: people.map(({ i, parts: [, memberType, number, position] }) => ({
      id: 201 + i,
      teamId,
      userId: 101 + i,
      memberType,
      number,
      position,
      role: i ? 'member' : 'administrator',
    })),
    locations: ['Harbour Park', 'City Stadium', 'Hill Lake'].map((name, i) => ({
      id: i + 1,
      teamId,
      name,
      latitude: 35.6 + i / 50,
      longitude: 139.7,
    })),
    events: EVENTS.map(([day, clock, hours, eventType, title, locationId], i) => ({
      id: 301 + i,
      teamId,
      userId: 101,
      eventType,
      title,
      locationId,
      allDay: !clock,
      publishLevel: 'fan',
      createdAt: ago(60 * 24 * 9),
      startsAt: at(day, clock || '00:00'),
      endsAt: at(day, clock ? `${Number(clock.slice(0, 2)) + hours}:${clock.slice(3)}` : '23:59'),
    })),
    attendances: EVENTS.flatMap((_, e) =>
      people
        .filter(({ i }) => i && (i + e) % 4)
        .map(({ i }) => ({ id: 1000 + e * 20 + i, teamId, eventId: 301 + e, userId: 101 + i, going: (i + e) % 3 > 0 })),
    ),
    posts: [
      {
        id: 401,
        teamId,
        userId: 112,
        postType: 'post',
        title: 'Great win!',
        content: 'Well played, everyone. Photos are in the album.',
        files: ['demo/photo-1.png', 'demo/photo-2.png'],
        createdAt: ago(90),
      },
      {
        id: 402,
        teamId,
        userId: 101,
        postType: 'poll',
        title: 'New jersey colour?',
        content: '',
        choices: [
          { id: 1, title: 'Blue' },
          { id: 2, title: 'Green' },
        ],
        createdAt: ago(60 * 26),
      },
    ],
  };
  // Lies above every id used here, the highest being attendance 1000 + 29 * 20 + 14 = 1594.
  return { lastId: 10_000, tables, sessions: {}, chat: null, files: [] };
}
