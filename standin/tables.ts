// All that the server keeps: every table with its fields. Each row also has an id and its two dates.

import type { DestinationObject } from '../src/api/records/index.ts';
import { flag, type Kinds, list, moment, number, oneOf, orNull, text, type Values, whole } from './kit/kinds.ts';
import type { KeptFile } from './kit/uploads.ts';
import { scoreTables } from './scores/tables.ts';

const id = number;
const files = whole<readonly KeptFile[]>([]);
const role = oneOf('member', 'administrator', 'guest');
const memberType = oneOf('player', 'coach', 'ob', 'family', 'staff');
const publishLevel = oneOf('private', 'fan');
/** What can be commented on or liked. Members and followers talk about an event in two places. */
const subject = oneOf('event', 'openEvent', 'score', 'post', 'file', 'gift');

interface Product {
  title: string;
  detail: string;
  quantity: number;
  images: string[];
}

export const tables = {
  users: {
    name: text,
    email: text,
    password: text,
    birthday: orNull(moment),
    gender: oneOf('', 'male', 'female'),
    locale: text,
    profileImage: text,
    confirmed: flag,
    loginCount: number,
    facebook: text,
    apple: text,
    twitter: text,
  },
  sessions: { userId: id, key: text },
  devices: { userId: id, deviceToken: text, deviceType: text },

  teams: {
    name: text,
    sportId: id,
    teamType: oneOf('public', 'private', 'demo'),
    locale: text,
    levelId: id,
    gender: oneOf('', 'male', 'female', 'coed'),
    ageGroup: oneOf('', 'under13', '13-18', 'college', 'adult'),
    city: text,
    placeId: text,
    timeZone: text,
    locationCountryCode: text,
    locationLatitude: text,
    locationLongitude: text,
    logo: text,
    photo: text,
    foundedAt: orNull(moment),
    description: text,
    autoApproveFollow: flag,
    feedLink: text,
    facebookUsername: text,
    twitterUsername: text,
    instagramUsername: text,
    contactAdmin: flag,
    showMemberProfileImage: flag,
    profileMembersCount: number,
    manageChatRoom: oneOf('administrator', 'member'),
    referralCode: text,
    inviterCode: text,
  },
  /** A person in a team. Without a user's account the member has only what stands here. */
  members: {
    teamId: id,
    userId: id,
    name: text,
    email: text,
    profileImage: text,
    role,
    memberType,
    number: text,
    position: text,
    bio: text,
    pushNotification: orNull(flag),
    emailNotification: flag,
    leftAt: text,
  },
  /** Whom a user counts as family in a team, and may answer for. */
  families: { teamId: id, userId: id, teamMemberId: id },
  applications: { teamId: id, userId: id },
  /** Invited by e-mail; with a member's id, to take over a place that is kept without an account. */
  invitations: { teamId: id, email: text, name: text, teamMemberId: id },
  mails: { to: text, kind: oneOf('confirm', 'email', 'password', 'invitation'), userId: id, key: text },

  events: {
    teamId: id,
    userId: id,
    eventType: oneOf('event', 'game'),
    title: text,
    content: text,
    startsAt: moment,
    endsAt: moment,
    allDay: flag,
    locationId: id,
    opponentId: id,
    seasonId: id,
    tournamentId: id,
    equipment: flag,
    publishLevel,
    messageToFollowers: text,
    files,
  },
  attendances: { teamId: id, eventId: id, teamMemberId: id, userId: id, going: flag },
  equipments: { teamId: id, name: text, description: text, required: flag, teamMemberId: id },
  reminders: { teamId: id, type: oneOf('event', 'equipment'), interval: number },

  comments: { teamId: id, about: subject, aboutId: id, userId: id, followerId: id, content: text },
  likes: { teamId: id, about: subject, aboutId: id, userId: id, followerId: id },

  posts: {
    teamId: id,
    userId: id,
    title: text,
    content: text,
    postType: oneOf('post', 'attendance', 'poll', 'info'),
    multipleChoice: flag,
    choiceAddable: flag,
    pollEndsAt: orNull(moment),
    files,
    events: list(id),
  },
  choices: {
    postId: id,
    title: text,
    choiceType: oneOf('text', 'schedule'),
    date: text,
    startsAt: orNull(moment),
    endsAt: orNull(moment),
  },
  votes: { postId: id, choiceId: id, userId: id },

  locations: {
    teamId: id,
    name: text,
    description: text,
    address: text,
    website: text,
    country: text,
    placeId: text,
    latitude: orNull(number),
    longitude: orNull(number),
  },
  opponents: { teamId: id, name: text, description: text, opponentType: text, deletedAt: text },
  opponentMembers: {
    opponentId: id,
    teamId: id,
    name: text,
    number: text,
    position: text,
    bio: text,
    profileImage: text,
  },
  seasons: { teamId: id, name: text, description: text, startsAt: moment, endsAt: moment },
  tournaments: { teamId: id, name: text, description: text },

  uploads: { name: text, fileType: text },

  notifications: {
    teamId: id,
    userId: id,
    content: text,
    destinationObject: whole<DestinationObject>('event'),
    destinationId: id,
    destinationStrId: text,
    isSeen: flag,
    isRead: flag,
  },
  /** The app's own switches, as text. */
  settings: { teamMemberId: id, notificationType: text, value: text },

  followers: { teamId: id, userId: id, email: text, name: text, username: text, bio: text, avatar: text },
  /** Who has applied, was invited, or may be worth asking. */
  followerCandidates: {
    teamId: id,
    kind: oneOf('application', 'invitation', 'suggestion'),
    label: orNull(text),
    email: text,
    name: text,
    username: text,
    bio: text,
    avatar: text,
  },
  gifts: {
    teamId: id,
    followerId: id,
    content: text,
    images: list(text),
    /** What comes with the message; its own id is the one that answers take. */
    productsId: id,
    products: whole<readonly Product[]>([]),
    status: oneOf('SENDED', 'ACCEPTED', 'IN_DELIVERY', 'DELIVERED', 'CANCELED', 'REJECTED'),
    approvalDeadline: orNull(moment),
    shippingInfo: whole<object | null>(null),
  },
  pointCards: { teamId: id, barcode: text, points: number, expiresAt: orNull(moment), used: flag },

  matchOffers: {
    teamId: id,
    userId: id,
    title: text,
    allDay: flag,
    eventStartsAt: orNull(moment),
    eventEndsAt: orNull(moment),
    offerEndsAt: orNull(moment),
    locationId: id,
    fee: text,
    maxTeams: number,
    sportId: id,
    level: id,
    content: text,
    isOpen: flag,
    deletedAt: orNull(moment),
  },
  matchOfferFiles: { matchOfferId: id, name: text, fileType: text, url: text, sent: flag },
  matchOfferComments: { matchOfferId: id, userId: id, teamId: id, isHost: flag, content: text },
  matchOfferApplications: { matchOfferId: id, userId: id, teamId: id, applyStatus: number, chatRoomId: text },

  albumFiles: {
    teamId: id,
    userId: id,
    title: text,
    tags: list(text),
    description: text,
    duration: number,
    publishLevel,
    url: text,
    thumbnail: text,
    width: number,
    height: number,
    originType: text,
    recordedAt: orNull(moment),
    eventId: id,
    /** The batch that it was announced in. */
    uploadId: text,
    /** Videos are converted for a while once they have arrived. */
    sentAt: orNull(moment),
  },

  /** The help desk's own records. */
  deskUsers: { email: text, name: text },
  tickets: { userId: id, subject: text, description: text },
  ticketComments: { ticketId: id, authorId: id, body: text, files: list(text) },
  ...scoreTables,
} satisfies Record<string, Kinds>;

export type Table = keyof typeof tables;
interface Kept {
  id: number;
  createdAt: string;
  updatedAt: string;
}
export type Row<Name extends Table> = Readonly<Kept & Values<(typeof tables)[Name]>>;
export type Field<Name extends Table> = keyof Row<Name> & string;

/** A row that holds nothing yet. */
export function blank<Name extends Table>(table: Name): Row<Name> {
  const kinds: Kinds = tables[table];
  const fields = Object.fromEntries(Object.entries(kinds).map(([field, { empty }]) => [field, empty]));
  return { id: 0, createdAt: '', updatedAt: '', ...fields } as Row<Name>;
}
