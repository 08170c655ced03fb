/**
 * Every request of the server's contract, with plausible values: the stand-in answers each of them.
 * contract.txt has a line for each REST request: method, path, and whether the body is a record or a list.
 */
import { readFileSync } from 'node:fs';
import {
  buildSchema,
  type GraphQLInputType,
  isEnumType,
  isInputObjectType,
  isListType,
  isNonNullType,
  type OperationDefinitionNode,
  parse,
  typeFromAST,
} from 'graphql';
import * as operations from '@/api/graphql/operations';
import { tables } from '../standin/tables';

const { standIn } = globalThis;
const { store } = standIn;

/** What the requests are about: a team with its last game, as its administrator. */
function placeOf(team: string) {
  // The demo data must give each team used here an administrator, a score whose event exists, and
  // a poll. If one is missing, reading its fields throws and the test fails at this point.
  const { id: teamId } = store.rows('teams').find(({ name }) => name === team)!;
  const admin = store.where('members', { teamId }).find(({ role }) => role === 'administrator')!;
  const game = store.where('scores', { teamId }).at(-1)!;
  const { opponentId } = store.get('events', game.eventId)!;
  const postId = store.where('posts', { teamId }).findLast(({ postType }) => postType === 'poll')!.id;
  return {
    teamId,
    eventId: game.eventId,
    scoreId: game.id,
    postId,
    opponentId,
    userId: admin.userId,
    memberId: admin.id,
  };
}
type Place = ReturnType<typeof placeOf>;

/** The path segments whose table has a different name. */
const tableOf: Record<string, string> = {
  teamMembers: 'members',
  myFamilyMembers: 'members',
  teamMemberApplications: 'applications',
  followerApplications: 'followerCandidates',
  plays: 'baseballMoves',
  lineups: 'baseballLineups',
};
/** The newest row that belongs to the team, the game and so on. */
function newest(word: string, place: Place): number {
  const table = tableOf[word] ?? word;
  // A word that names no table gives an empty list, so the result is 0 and the path still gets a
  // number.
  const rows = table in tables ? store.rows(table as 'events') : [];
  // Compares only the four columns named in the pattern, and an empty one counts as a match. A row
  // of another team is out, while a row without any of these columns fits every place.
  const fits = (row: object) =>
    Object.entries(row).every(
      ([name, value]) => !/^(team|event|post|opponent)Id$/.test(name) || !value || value === place[name as 'teamId'],
    );
  return rows.findLast(fits)?.id ?? 0;
}

/** One body for all requests: each handler reads the fields that it knows. */
const bodyOf = ({ teamId, eventId, opponentId, userId, memberId }: Place) => ({
  ...{
    name: 'A name',
    playerName: 'A player',
    title: 'A title',
    content: 'Words',
    description: 'More words',
    message: 'Hello',
  },
  ...{ period: 1, time: 90, count: 2, point: 1, attempts: 1, number: '7', us: 3, opponent: 2, interval: 24 },
  ...{ teamId, eventId, opponentId, userId, id: memberId, teamMemberId: memberId, player: memberId, userIds: [userId] },
  ...{ email: 'new@example.com', password: 'long enough', idStr: 'new', deviceToken: 'token' },
  ...{
    startsAt: '2026-03-07T10:00:00+09:00',
    endsAt: '2026-03-07T12:00:00+09:00',
    going: true,
    success: true,
    half: true,
  },
  ...{ postType: 'post', eventType: 'event', type: 'event', reminderSettings: [{ interval: 24 }] },
  files: [{ id: 1, name: 'a.png', url: 'media:1/a.png', fileType: 'image/png' }],
  ...{ battings: [{ batter: 1, result: 12 }], pitchings: [{ pitcher: 1, result: 17 }] },
  placements: [{ divName: 'homePremium', count: 0 }],
  user: { email: 'b@example.com', name: 'B' },
  ticket: { requester: { email: 'a@example.com' }, subject: 'Help', comment: { body: 'Please', author_id: 1 } },
});

/**
 * A line has two words, or three if the request has a body. Without the trim, the line break at
 * the end of the file would add an empty request.
 */
const requests = readFileSync('test/contract.txt', 'utf8')
  .trim()
  .split('\n')
  .map((line) => line.split(' ') as [method: string, path: string, body?: string]);

async function ask([method, path, body]: (typeof requests)[number], place: Place) {
  const words = path.split('/');
  const filled = words.map((word, i) =>
    word.replace(/:(\w+)/, (_, name: string) => {
      // The segment before a parameter tells what it means. After "users" it is the administrator.
      // Otherwise a name that the place knows, such as teamId, is taken from there; a plain ":id"
      // after "teams" is the team, and after "lineups" it is the newest fitting row of
      // `baseballLineups`.
      const before = words[i - 1] ?? '';
      if (before === 'users') return String(place.userId);
      return String(place[name as 'teamId'] ?? (before === 'teams' ? place.teamId : newest(before, place)));
    }),
  );
  const content = bodyOf(place);
  // Without a third word this is undefined, and spreading it adds nothing. That matters for GET,
  // because `fetch` throws if such a request has a body.
  const sent = body && {
    body: JSON.stringify(body === 'list' ? [content] : content),
    headers: { 'content-type': 'application/json' },
  };
  return fetch(`http://localhost${filled.join('/')}`, { method, ...sent });
}

/** Some of these values are rightly refused, as an unknown address or somebody else's poll. */
const MOST_REFUSED = 30;

test.each([
  ['Alder Park Comets', 6],
  ['Eastbank Rovers', 3],
  ['Willow Creek Foxes', 10],
  ['みなとシーガルズ', 10000],
  ['Willow Creek Foxes', 4], // lacrosse, volleyball, tennis, kendo
  ['Willow Creek Foxes', 1000],
  ['Willow Creek Foxes', 2025],
  ['Willow Creek Foxes', 3000],
])('REST, as the administrator of %s, sport %i', async (team, sportId) => {
  const refused: string[] = [];
  for (const request of requests) {
    // The data is loaded again for each request, so that what an earlier one deleted or changed
    // doesn't decide this answer. The place is looked up afterwards, because its ids must belong
    // to the fresh rows.
    standIn.loadDemo();
    const place = placeOf(team);
    store.update('teams', { id: place.teamId }, { sportId });
    standIn.signIn(store.get('users', place.userId)!.email);
    const [method, path] = request;
    // Create the record before changing or deleting it.
    const creation = requests.find(([verb, at]) => verb === 'POST' && `${at}/:id` === path);
    // For a PUT on "x/:id" this sends the POST on "x" first. `ask` then picks the last fitting
    // row, which is the new one if it was added. The answer isn't checked here, since the POST has
    // its own turn in the loop.
    if (creation && method !== 'GET') await ask(creation, place);
    const { ok, status } = await ask(request, place);
    if (!ok) refused.push(`${status} ${method} ${path}`);
  }
  // Each line starts with its status and is compared as text: "500 GET" sorts after "5", "404 GET"
  // before it. So no server error is accepted, while other refusals only count towards the limit
  // below.
  expect(refused.filter((line) => line >= '5')).toEqual([]);
  expect(refused.length).toBeLessThan(MOST_REFUSED);
});

const schema = buildSchema(readFileSync('src/api/graphql/schema.graphql', 'utf8'));

/** Which record an operation means by an ambiguous variable such as "id". */
const subjects: [operation: RegExp, id: (place: Place, operation: string) => number | undefined][] = [
  [/deleteMatchOfferComment/, ({ userId }) => store.where('matchOfferComments', { userId }).at(-1)?.id],
  [/^delete.*Comment/, ownComment],
  [/(Event|Score)Comment/, ({ eventId }) => eventId],
  [/File|Video/, ({ teamId }) => store.where('albumFiles', { teamId }).at(-1)?.id],
  [/withdraw/, ({ teamId }) => store.where('matchOfferApplications', { teamId, applyStatus: 1 })[0]?.id],
  [/OfferApplication/, ({ teamId }, operation) => receivedApplication(teamId, /cancel/.test(operation) ? 10 : 1)],
  [/applyMatchOffer/, () => store.find('matchOffers', { isOpen: true, title: '日曜の朝、もう1試合できます' })?.id],
  [/MatchOffer/, ({ teamId }) => store.where('matchOffers', { teamId }).at(-1)?.id],
  [/MostValuable/, ({ teamId }) => store.where('mvps', { teamId }).at(-1)?.id],
  [/Follower/, ({ teamId }) => store.where('followers', { teamId }).at(-1)?.id],
  [/Gift$/, ({ teamId }) => store.where('gifts', { teamId }).find(({ products }) => products.length)?.productsId],
  [/essage|omment/, ({ teamId }) => store.where('gifts', { teamId }).at(-1)?.id],
  [/PlayerGeneralStats|Goalie/, ({ eventId }) => store.where('lineups', { eventId })[0]?.id],
];
/**
 * The application's own teamId is the team that applied, as the withdraw entry uses it. The team
 * that received it is found through the offer.
 */
const receivedApplication = (teamId: number, applyStatus: number) =>
  store
    .where('matchOfferApplications', { applyStatus })
    .find(({ matchOfferId }) => store.get('matchOffers', matchOfferId)?.teamId === teamId)?.id;
/**
 * Adds a comment by the current user, so that there is one of their own to delete. It has to be a
 * function declaration: `subjects` refers to it directly while the module loads, and a constant
 * defined down here couldn't be read yet.
 */
function ownComment({ teamId, userId }: Place, operation: string) {
  const kinds = { Event: 'openEvent', Score: 'score', File: 'file', Video: 'file' } as const;
  // The first word found in the operation's name decides; with none of them, the default makes it
  // a comment on a gift.
  const [, about = 'gift'] = Object.entries(kinds).find(([word]) => operation.includes(word)) ?? [];
  return store.add('comments', { teamId, userId, about, aboutId: 1, content: 'Mine' }).id;
}

const candidate = (teamId: number, operation: string) => {
  const kind = /Invitation/.test(operation) ? 'invitation' : /Suggest/.test(operation) ? 'suggestion' : 'application';
  return store.where('followerCandidates', { teamId }).find((row) => row.kind === kind)?.email;
};

/**
 * Builds a value from the GraphQL type, going down through wrappers, lists and input objects. The
 * operation's name is passed along unchanged, because a name such as "id" means a different record
 * in each operation. A list gets one element.
 */
function sample(type: GraphQLInputType, name: string, operation: string, place: Place): unknown {
  if (isNonNullType(type)) return sample(type.ofType, name, operation, place);
  if (isListType(type)) return [sample(type.ofType, name, operation, place)];
  if (isEnumType(type)) return type.getValues()[0]!.name;
  // Optional fields are filled as well. Nothing limits the depth, so an input type that contains
  // itself would never end.
  if (isInputObjectType(type))
    return Object.fromEntries(
      Object.values(type.getFields()).map((field) => [field.name, sample(field.type, field.name, operation, place)]),
    );
  const { eventId, teamId, userId, memberId, opponentId } = place;
  const named: Record<string, unknown> = {
    ...{ cursor: null, before: true, size: 10, count: 0, limit: 1, publishLevel: 'fan', userType: 'member' },
    ...{ teamId, userId, teamMemberId: memberId, opponentId, eventId, eventID: eventId, gameId: eventId },
    ...{
      playerId: store.where('lineups', { eventId })[0]?.id,
      locationId: newest('locations', place),
      zipcode: '2310023',
    },
    ...{ email: candidate(teamId, operation), targetUserEmail: candidate(teamId, operation) },
  };
  // Tests for the key and not for the value, so that the null cursor and the count of 0 are used
  // as they are. The same id is sent as text for an ID or String, and as a number for an Int; null
  // stays null.
  if (name in named)
    return type.name === 'ID' || type.name === 'String' ? named[name] && String(named[name]) : named[name];
  if (type.name === 'Boolean') return true;
  if (type.name === 'Time') return '2026-03-07T10:00:00+09:00';
  if (type.name === 'Float' || type.name === 'StatValue') return 1;
  if (type.name === 'ID' || /Id$|^id$/.test(name)) {
    // The first matching pattern wins, so the order of `subjects` matters:
    // "deleteMatchOfferComment" must meet its own entry before the general one for deleted
    // comments. If no entry matches or no row is found, the event's id is used.
    const id = subjects.find(([words]) => words.test(operation))?.[1](place, operation) ?? eventId;
    return type.name === 'Int' ? id : String(id);
  }
  return type.name === 'Int' ? 1 : 'words';
}

/** Rightly refused: a gift must be accepted first, and the offer's file has another id. */
const rightlyRefused = [
  'receivedGift: This gift has already been answered',
  'uploadMatchOfferFilesCompleted: Not found',
];

test('GraphQL, as the administrator of a Japanese team', async () => {
  const refused: string[] = [];
  // Exports that aren't objects, such as functions, are left out. The others are turned into query
  // text.
  const texts = Object.values(operations)
    .filter((one) => typeof one === 'object')
    .map(String);
  // An operation that dropped out of the filter above would otherwise go unnoticed. The number has
  // to change whenever an operation is added or removed.
  expect(texts).toHaveLength(116);
  for (const query of texts) {
    standIn.loadDemo();
    const place = placeOf('みなとシーガルズ');
    standIn.signIn(store.get('users', place.userId)!.email);
    // Only the first definition is read, so the operation must come before any fragments in its
    // text.
    const definition = parse(query).definitions[0] as OperationDefinitionNode;
    const operationName = definition.name!.value;
    const variables = (definition.variableDefinitions ?? []).map(({ variable, type }) => {
      const { value: name } = variable.name;
      return [name, sample(typeFromAST(schema, type as never) as GraphQLInputType, name, operationName, place)];
    });
    const reply = await fetch('http://localhost/2/query', {
      method: 'POST',
      headers: { 'content-type': 'application/json', 'kv-teamid': String(place.teamId) },
      body: JSON.stringify({ operationName, query, variables: Object.fromEntries(variables) }),
    });
    // Failures are read from the body, where GraphQL lists them; the HTTP status isn't looked at.
    const { errors = [] } = (await reply.json()) as { errors?: { message: string }[] };
    for (const { message } of errors) refused.push(`${operationName}: ${message}`);
  }
  // The whole list must match: a new refusal fails the test, and so does an expected one that no
  // longer happens. Because of the sorting, `rightlyRefused` has to stay in alphabetical order.
  expect(refused.sort()).toEqual(rightlyRefused);
});
