// What a push message of `npm run push` is about, where its sender doesn't say.
import type { TargetType } from '../src/navigation/linkTargets.ts';
import type { StandIn } from './index.ts';
import type { Store } from './kit/store.ts';

type Records = readonly { id: number | string }[];
type FindRecords = (store: Store, teamId: number) => Records;

const ownTeam: FindRecords = (_store, id) => [{ id }];
const scores: FindRecords = (store, teamId) => store.where('scores', { teamId });
const gifts: FindRecords = (store, teamId) => store.where('gifts', { teamId });
/** Those of all teams: anybody may look at them. */
const matchOffers: FindRecords = (store) => store.where('matchOffers', { deletedAt: null });

/** A team's records of each type, the oldest first. Undefined for a type that names no record. */
const findRecords: Record<Exclude<TargetType, 'chats'>, FindRecords | undefined> = {
  posts: (store, teamId) => store.where('posts', { teamId }),
  events: (store, teamId) => store.where('events', { teamId }),
  scores,
  scoreReport: scores,
  teamMembers: (store, teamId) => store.where('members', { teamId }),
  teamMemberApplications: (store, teamId) => store.where('applications', { teamId }),
  referrals: ownTeam,
  equipments: (store, teamId) => store.where('equipments', { teamId }),
  messages: gifts,
  messageReplies: gifts,
  followerApplications: (store, teamId) => store.where('followerCandidates', { kind: 'application', teamId }),
  followers: (store, teamId) => store.where('followers', { teamId }),
  matchOffersList: undefined,
  matchOffers,
  matchOfferComments: matchOffers,
  teams: ownTeam,
  videos: (store, teamId) => store.where('albumFiles', { teamId }),
  videosList: undefined,
  campaigns: undefined,
  coupons: undefined,
  membersShop: undefined,
};

/** The newest such record in the team of whoever has signed in last. Throws if there is none. */
export function findPushTarget({ store, chat }: StandIn, type: string, team?: string) {
  const userId = store.rows('sessions').at(-1)?.userId;
  const teamId = Number(team) || store.find('members', { userId })?.teamId || store.rows('teams')[0]!.id;
  const rooms = () => Object.keys(chat.get(`users/${userId}/rooms`) ?? {}).map((id) => ({ id }));
  const types = { ...findRecords, chats: rooms };
  if (!Object.hasOwn(types, type)) throw new Error(`The types are ${Object.keys(types).sort().join(', ')}.`);
  const records = types[type as TargetType]?.(store, teamId);
  const newest = records?.at(-1);
  if (records && !newest) throw new Error(`Team ${teamId} has no ${type}.`);
  return { teamId: String(teamId), type, id: newest?.id.toString() };
}
