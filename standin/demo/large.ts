// A very large team for benchmarks: `createStandIn({ seed: large })`, or `standIn.reset(seedLargeTeam)` in a test.
import { seededRandom } from '../kit/random.ts';
import { DAY } from './calendar.ts';
import type { SeedContext } from './demoTeam.ts';
import { addUser } from './people.ts';

const MEMBERS = 1000;
const EVENTS = 600;
const POSTS = 500;
/** The scored games of its one season. */
const SEASON_GAMES = 200;
const ALBUM_FILES = 2000;
/** How many members answer each event and like each post. */
const RESPONDENTS = 60;
const firstNames = 'Ann Bob Cy Dee Eve Fay Gus Hal Ida Jay Kit Lee Max Nia Oli Pat Rex Sam Tess Vic'.split(' ');
const lastNames =
  'Baker Cole Diaz Evans Ford Green Hall Ito Jones Kim Lopez Moore Nolan Owen Price Quinn Reed Stone'.split(' ');
/**
 * Repeating a type gives it more weight: three of every seven consecutive members are players, and
 * one each is a coach, ob, family and staff.
 */
const memberTypes = ['player', 'player', 'player', 'coach', 'ob', 'family', 'staff'] as const;

/**
 * Builds one team whose rows are derived from loop indexes and dated relative to now. Members come
 * first because events, posts and album files take their userId from them, and opponents, the
 * location, the season and the tournament must exist before the games that refer to them. The
 * scores of the first event loop are counted to decide how many earlier games to add.
 */
export function seedLargeTeam({ store }: SeedContext, now: Date) {
  const since = new Date(now.getTime() - 400 * DAY).toISOString();
  const { id: teamId } = store.add('teams', { name: 'Everybody United', sportId: 6, locale: 'en', createdAt: since });
  const members = Array.from({ length: MEMBERS }, (_, i) => {
    const name = `${firstNames[i % firstNames.length]} ${lastNames[i % lastNames.length]}${i < 360 ? '' : ` ${i}`}`;
    // Member 0, the administrator, gets a fixed address; the others get the index in theirs, so no
    // two users share one.
    const email = i ? `member${i}@example.com` : 'ann@example.com';
    // Pictures repeat after 200 members, so five members share each.
    const user = addUser(store, { name, email }, `media:drawn/person-any-any-${i % 200}.png`, 'en', since);
    return store.add('members', {
      teamId,
      userId: user.id,
      name,
      role: i ? 'member' : 'administrator',
      memberType: memberTypes[i % memberTypes.length],
      number: String(i % 100),
      position: i % 3 ? 'Outfield' : 'Pitcher',
      createdAt: since,
    });
  });
  // Picks the same members again for the same seed. Seed 2 starts at index 2 * 7 + 1 = 15 and goes
  // on with 28 and 41, up to 782. The sixty picks span 767 places, fewer than MEMBERS, so nobody
  // is picked twice, even when the index wraps around. Keep that true when changing the constants,
  // or one member could answer an event twice.
  const pickRespondents = (seed: number) =>
    Array.from({ length: RESPONDENTS }, (_, i) => members[(seed * 7 + i * 13 + 1) % MEMBERS]!);

  const opponents = ['Hawks', 'Foxes', 'Bears'].map((name) => store.add('opponents', { teamId, name }).id);
  const place = { teamId, name: 'Alder Park', latitude: 45.5, longitude: -122.6 };
  const locationId = store.add('locations', place).id;
  // The season runs from 400 days ago to 200 days ahead, which covers both the events below and
  // the earlier games.
  const endsAt = new Date(now.getTime() + 200 * DAY).toISOString();
  const seasonId = store.add('seasons', { teamId, name: 'The long season', startsAt: since, endsAt }).id;
  const tournamentId = store.add('tournaments', { teamId, name: 'City League' }).id;
  for (let i = 0; i < EVENTS; i++) {
    // Events lie 0.6 days apart around now: event 0 starts 180 days ago, event 300 starts now and
    // event 599 starts 179.4 days ahead.
    const start = now.getTime() + (i - EVENTS / 2) * 0.6 * DAY;
    const game = i % 5 === 0;
    // Dates the row twenty days before the start, or before now if the event is still to come, so
    // that no event is created in the future.
    const createdAt = new Date(Math.min(start, now.getTime()) - 20 * DAY).toISOString();
    const { id: eventId } = store.add('events', {
      teamId,
      userId: members[i % 20]!.userId,
      eventType: game ? 'game' : 'event',
      title: game ? `League game ${i}` : `Practice ${i}`,
      content: 'Bring water and a jacket.',
      startsAt: new Date(start).toISOString(),
      endsAt: new Date(start + DAY / 12).toISOString(),
      locationId,
      ...(game && { opponentId: opponents[i % 3], seasonId, tournamentId }),
      createdAt,
    });
    for (const { id, userId } of pickRespondents(i))
      store.add('attendances', {
        teamId,
        eventId,
        teamMemberId: id,
        userId,
        going: seededRandom(id + i) < 0.8,
        createdAt,
      });
    // Games that haven't started have no score, and neither does event 300, which starts exactly
    // now. The index gives the result: game 5 ends 5 to 3, as 35 % 8 is 3.
    if (game && start < now.getTime())
      store.add('scores', { teamId, eventId, us: i % 9, opponent: (i * 7) % 8, createdAt });
  }
  // The rest of the season was played before the first of those events.
  for (let i = store.where('scores', { teamId }).length; i < SEASON_GAMES; i++) {
    // The index goes on from the 60 scores made above, so 140 games are added. They fall from 190
    // to 329 days ago, before the first event above at 180 days and still within the season.
    const start = now.getTime() - (i + 130) * DAY;
    const createdAt = new Date(start).toISOString();
    const { id: eventId } = store.add('events', {
      teamId,
      userId: members[0]!.userId,
      eventType: 'game',
      title: `Earlier game ${i}`,
      startsAt: createdAt,
      endsAt: new Date(start + DAY / 12).toISOString(),
      locationId,
      opponentId: opponents[i % 3],
      seasonId,
      tournamentId,
      createdAt,
    });
    store.add('scores', { teamId, eventId, us: i % 9, opponent: (i * 7) % 8, createdAt });
  }
  for (let i = 0; i < POSTS; i++) {
    // Posts are half a day apart, oldest first: post 0 is 250 days old and post 499 is twelve
    // hours old.
    const createdAt = new Date(now.getTime() - (POSTS - i) * 0.5 * DAY).toISOString();
    // Posts cycle through zero, one, two and three pictures, so cards of each kind occur side by
    // side.
    const pictures = Array.from({ length: i % 4 }, (_, n) => {
      const name = `field-baseball-${i}-${n}.png`;
      return { id: n + 1, name, url: `media:drawn/${name}`, fileType: 'image/png' };
    });
    const { id: aboutId } = store.add('posts', {
      teamId,
      userId: members[i % 50]!.userId,
      title: `News number ${i}`,
      content: 'What happened this week, told in two or three lines, so that a card has something to wrap.'.repeat(
        1 + (i % 3),
      ),
      files: pictures,
      createdAt,
    });
    const about = { teamId, about: 'post', aboutId, createdAt } as const;
    for (const { userId } of pickRespondents(i)) store.add('likes', { ...about, userId });
    // The commenters are the first few of the members who liked the post, because the same seed
    // gives the same list. Post 5 gets five comments and post 6 none.
    for (const { userId } of pickRespondents(i).slice(0, i % 6))
      store.add('comments', { ...about, userId, content: 'Well played!' });
  }
  // Files 0 to 24 are dated 240 days ago, files 25 to 49 237 days ago, and the last 25 three days
  // ago. Within a group each file is one second later than the one before, so sorting by date
  // keeps their order.
  for (let i = 0; i < ALBUM_FILES; i++) {
    // Twenty-five files on every third day, every tenth of them a video.
    const at = new Date(now.getTime() - Math.ceil((ALBUM_FILES - i) / 25) * 3 * DAY + (i % 25) * 1000).toISOString();
    const isVideo = i % 10 === 0;
    store.add('albumFiles', {
      teamId,
      userId: members[i % 50]!.userId,
      url: isVideo ? 'media:drawn/clip.mp4' : `media:drawn/field-baseball-full-${i}.png`,
      thumbnail: `media:drawn/field-baseball-thumbnail-${i}.png`,
      width: 640,
      height: 480,
      originType: isVideo ? 'video/mp4' : 'image',
      duration: isVideo ? 4 : 0,
      recordedAt: at,
      sentAt: at,
      createdAt: at,
    });
  }
}
