// What the chat database's rules refuse. That they allow what the app writes is seen by the chat's own tests.
import { createRoom } from '../standin/chat/rooms';
import type { Tree } from '../standin/chat/tree';

const { store, chat } = globalThis.standIn;
/**
 * A function, so that the id is read from the data as it is when a test starts.
 */
const teamId = () => store.rows('teams')[0]!.id;
/**
 * These ids are read once, when the file loads, and used after every reset, so the seeding has to
 * give these users the same ids each time.
 */
const [ann, bob, cy] = ['ann', 'bob', 'cy'].map((name) => store.find('users', { email: `${name}@example.com` })!.id);
const by = (id: number | undefined) => ({ _id: id!, name: 'Somebody' });
const ROOM = 'Carpool';

// Runs after the reset in the shared setup, which would otherwise wipe the room. Ann and Bob are
// members; Cy isn't.
beforeEach(() => {
  const context = { store, chat, teamId: teamId() };
  createRoom(context, ROOM, ROOM, [ann!, bob!], [{ from: ann, text: 'Hi', at: 1 }]);
});

/**
 * The message's key exists only once the room has been made, so the path is looked up when a test
 * asks for it.
 */
const annsMessage = () => `messages/${ROOM}/${Object.keys(chat.get(`messages/${ROOM}`)!)[0]}`;
const entry = { _id: '-new', name: 'Snack rota' };
/**
 * Valid as it stands when Bob sends it, so a case that changes one field is refused for that
 * field.
 */
const message = { text: 'Yes', createdAt: 1, user: by(bob) };
const place = { latitude: 35, longitude: 139, accuracy: 5 };
/**
 * A room with Bob as its only member, made in the same write that tries to put it into Ann's list.
 */
const ownRoom = { 'rooms/-new': { ...entry, members: { [bob!]: by(bob) } } };

// The changes are functions because paths and times must be worked out after `beforeEach`. Their
// keys are paths from the root, and null deletes what is there.
test.each<[string, () => Record<string, Tree>]>([
  ['puts a room that isn’t there into another’s list', () => ({ [`users/${ann}/rooms/-new`]: entry })],
  ['… or one that the other isn’t in', () => ({ ...ownRoom, [`users/${ann}/rooms/-new`]: entry })],
  [
    'gives another’s entry the id of something else',
    () => ({ [`users/${ann}/rooms/${ROOM}/_id`]: 'x/%2e%2e/teams/1?' }),
  ],
  ['gives a room a name that isn’t a text', () => ({ [`users/${ann}/rooms/${ROOM}/name`]: { a: 1 } })],
  ['… or such a last message', () => ({ [`users/${ann}/rooms/${ROOM}/lastMessage`]: { a: 1 } })],
  ['renames another user', () => ({ [`users/${ann}/name`]: 'Bob’s friend' })],
  ['sets another’s counter', () => ({ [`users/${ann}/badge`]: 99 })],
  ['writes as somebody else', () => ({ [`messages/${ROOM}/-m`]: { text: 'Yes', createdAt: 1, user: by(ann) } })],
  ['writes as nobody', () => ({ [`messages/${ROOM}/-m`]: { text: 'Yes', createdAt: 1 } })],
  ['sends a text that isn’t one', () => ({ [`messages/${ROOM}/-m`]: { text: { a: 1 }, createdAt: 1, user: by(bob) } })],
  ['… or one without end', () => ({ [`messages/${ROOM}/-m`]: { ...message, text: 'a'.repeat(10_001) } })],
  ['sends nothing', () => ({ [`messages/${ROOM}/-m`]: { createdAt: 1, user: by(bob) } })],
  ['sends from the future', () => ({ [`messages/${ROOM}/-m`]: { ...message, createdAt: Date.now() + 60_000 } })],
  ['sends under a key that no app reads', () => ({ [`messages/${ROOM}/~m`]: message })],
  ['adds unknown fields to a message', () => ({ [`messages/${ROOM}/-m`]: { ...message, more: 'a' } })],
  ['… or to a place', () => ({ [`messages/${ROOM}/-m`]: { ...message, location: { ...place, more: 'a' } } })],
  ['… or to another’s list of rooms', () => ({ [`users/${ann}/rooms/${ROOM}/more`]: 'a' })],
  ['… or to the room', () => ({ [`rooms/${ROOM}/more`]: 'a' })],
  ['changes another’s message', () => ({ [`${annsMessage()}/text`]: 'No' })],
  ['deletes another’s message', () => ({ [annsMessage()]: null })],
  ['… or all of them', () => ({ [`messages/${ROOM}`]: null })],
  ['marks a message that isn’t there', () => ({ [`messages/${ROOM}/-m/received`]: true })],
])('refused: a member %s', (_, changes) => {
  // Each case is written as Bob, who is in the room, so being a stranger is not the reason for a
  // refusal.
  expect(chat.merge(String(bob), '', changes())).toBe(false);
});

test('allowed: a place with all that a phone measures', () => {
  // These four fields are accepted beside the required ones, and a place needs no text with it.
  const location = { ...place, altitude: 3, altitudeAccuracy: 1, heading: 90, speed: 0 };
  const changes = { [`messages/${ROOM}/-m`]: { createdAt: 1, user: by(bob), location } };
  expect(chat.merge(String(bob), '', changes)).toBe(true);
});

test('nobody reads or enters a room that they aren’t in', () => {
  // Joining takes two entries in one write: the member in the room and the room in the member's
  // own list.
  const joined = { [`rooms/${ROOM}/members/${cy}`]: by(cy), [`users/${cy}/rooms/${ROOM}`]: { _id: ROOM, name: ROOM } };
  expect(chat.merge(String(cy), '', joined)).toBe(false);
  expect(chat.merge(String(bob), '', joined)).toBe(true); // a member lets them in
  const paths = [`rooms/${ROOM}/members`, `messages/${ROOM}`, `users/${ann}`];
  const dee = String(store.find('users', { email: 'dee@example.com' })!.id);
  // Two readers, Dee and somebody not signed in, times three paths make the six refused reads.
  expect([dee, undefined].flatMap((user) => paths.map((path) => chat.read(user, path)))).toEqual(
    Array(6).fill(undefined),
  );
});
