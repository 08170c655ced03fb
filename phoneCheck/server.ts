// The stand-in that the phones talk to. Loading this file fixes the date and the time zone of the process.
import { createStandIn } from '../standin/index.ts';
import { appConfig } from './app.ts';
import { START_TIME, TIME_ZONE, withCurrentTime } from './date.ts';

let currentTime = START_TIME;
process.env.TZ = TIME_ZONE;
globalThis.Date = withCurrentTime(Date, () => currentTime);

export const standIn = createStandIn();

/** The server's time follows the phone's clock. */
export function setServerTime(time: number) {
  currentTime = time;
}

export function resetServer() {
  setServerTime(START_TIME);
  standIn.reset();
}

/** This person as a member of their first team, if they have one. */
function memberOf(email: string) {
  const user = standIn.store.find('users', { email });
  if (!user) throw new Error(`Nobody in the demo has the address ${email}`);
  return standIn.store.find('members', { userId: user.id });
}

const linkTo = (type: string, { teamId, id }: { teamId: number; id: number }) =>
  `${appConfig.scheme}://teams/${teamId}/${type}/${id}`;

export const ownProfileLink = (email: string) => linkTo('teamMembers', memberOf(email)!);

export function ownProfilePush(email: string) {
  const { teamId, id } = memberOf(email)!;
  return { messageId: email, data: { teamId: String(teamId), type: 'teamMembers', id: String(id) } };
}

/** A game whose plays were recorded. */
export function recordedGameLink(email: string) {
  const { teamId } = memberOf(email)!;
  const isRecorded = ({ eventId }: { eventId: number }) =>
    !!standIn.store.find('baseballMoves', { eventId, box: false });
  return linkTo('scores', standIn.store.where('scores', { teamId }).find(isRecorded)!);
}

/** By the type in a link, the stand-in's table of those records. */
const LINKED_TABLES = {
  posts: 'posts',
  events: 'events',
  teamMembers: 'members',
  equipments: 'equipments',
  matchOffers: 'matchOffers',
} as const;

/** For each type of link, the links to all such records in this person's first team. */
export function linksByType(email: string): string[][] {
  const teamId = memberOf(email)?.teamId;
  if (!teamId) return [];
  return Object.entries(LINKED_TABLES)
    .map(([type, table]) => standIn.store.where(table, { teamId }).map((row) => linkTo(type, row)))
    .filter((links) => links.length);
}
