// The stand-in's schema: every table with its fields. Each row also has `id`, `createdAt` and `updatedAt`.

import type { DestinationObject } from '../src/api/records/index.ts';
import {
  dateTime,
  type FieldTypes,
  type FieldValues,
  flag,
  json,
  list,
  nullable,
  number,
  oneOf,
  text,
} from './kit/fieldTypes.ts';
import type { StoredFile } from './kit/uploads.ts';
import { scoreTables } from './scores/tables.ts';

/**
 * Another name for the number type, to show which fields point to a row. The schema does not say
 * which table a link leads to, nor does it check that the row is there.
 */
const id = number;
/**
 * The list is readonly, so code that adds a file to a row has to give it a new list instead of
 * pushing to the one it has.
 */
const files = json<readonly StoredFile[]>([]);
const role = oneOf('member', 'administrator', 'guest');
const memberType = oneOf('player', 'coach', 'ob', 'family', 'staff');
/**
 * Shared by events and albumFiles, so both take the same two values and a new level has to suit
 * both.
 */
const publishLevel = oneOf('private', 'fan');
/** What a comment or like is on. An event has two threads: 'event' for members, 'openEvent' with followers. */
const targetType = oneOf('event', 'openEvent', 'score', 'post', 'file', 'gift');

/**
 * The shape of one entry in the `products` field of a gift. Products are no table: they have no
 * id, and a gift holds them as one JSON value that is read and replaced as a whole.
 */
interface Product {
  title: string;
  detail: string;
  quantity: number;
  images: string[];
}

/**
 * The one source for both the types and the values at run time: the keys become Table, the field
 * types become Row, and defaultRow reads each field's defaultValue. `satisfies` checks the entries
 * but keeps their exact names; a plain annotation as a Record would turn Table into any string.
 * scoreTables is spread last, so a table of the same name there would take the place of one above.
 * A field added here thus shows up in Row and in defaultRow without further work, while a renamed
 * one breaks the code that reads the old name when types are checked.
 */
export const tables = {
  users: {
    name: text,
    email: text,
    password: text,
    birthday: nullable(dateTime),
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
    foundedAt: nullable(dateTime),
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
  /** A person in a team. `userId` is 0 for a member without an account. */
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
    pushNotification: nullable(flag),
    emailNotification: flag,
    leftAt: text,
  },
  /** Links a user to a family member in the team, for whom the user may answer. */
  families: { teamId: id, userId: id, teamMemberId: id },
  applications: { teamId: id, userId: id },
  /** E-mail invitations. With `teamMemberId`, the invitee takes over that member, who has no account yet. */
  invitations: { teamId: id, email: text, name: text, teamMemberId: id },
  mails: { to: text, kind: oneOf('confirm', 'email', 'password', 'invitation'), userId: id, key: text },

  events: {
    teamId: id,
    userId: id,
    eventType: oneOf('event', 'game'),
    title: text,
    content: text,
    startsAt: dateTime,
    endsAt: dateTime,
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

  comments: { teamId: id, about: targetType, aboutId: id, userId: id, followerId: id, content: text },
  likes: { teamId: id, about: targetType, aboutId: id, userId: id, followerId: id },

  posts: {
    teamId: id,
    userId: id,
    title: text,
    content: text,
    postType: oneOf('post', 'attendance', 'poll', 'info'),
    multipleChoice: flag,
    choiceAddable: flag,
    pollEndsAt: nullable(dateTime),
    files,
    events: list(id),
  },
  choices: {
    postId: id,
    title: text,
    choiceType: oneOf('text', 'schedule'),
    date: text,
    startsAt: nullable(dateTime),
    endsAt: nullable(dateTime),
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
    latitude: nullable(number),
    longitude: nullable(number),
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
    deletedAt: text,
  },
  seasons: { teamId: id, name: text, description: text, startsAt: dateTime, endsAt: dateTime },
  tournaments: { teamId: id, name: text, description: text },

  uploads: { name: text, fileType: text },

  notifications: {
    teamId: id,
    userId: id,
    content: text,
    destinationObject: json<DestinationObject>('event'),
    destinationId: id,
    destinationStrId: text,
    isSeen: flag,
    isRead: flag,
  },
  /** Notification settings; `value` is a number or a boolean as text. */
  settings: { teamMemberId: id, notificationType: text, value: text },

  followers: { teamId: id, userId: id, email: text, name: text, username: text, bio: text, avatar: text },
  /** People who have applied to follow, were invited, or are suggested. */
  followerCandidates: {
    teamId: id,
    kind: oneOf('application', 'invitation', 'suggestion'),
    label: nullable(text),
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
    /** The id that acceptGift, rejectGift and receivedGift take; it differs from the message's id. */
    productsId: id,
    products: json<readonly Product[]>([]),
    status: oneOf('SENDED', 'ACCEPTED', 'IN_DELIVERY', 'DELIVERED', 'CANCELED', 'REJECTED'),
    approvalDeadline: nullable(dateTime),
    shippingInfo: json<object | null>(null),
  },
  pointCards: { teamId: id, barcode: text, points: number, expiresAt: nullable(dateTime), used: flag },

  matchOffers: {
    teamId: id,
    userId: id,
    title: text,
    allDay: flag,
    eventStartsAt: nullable(dateTime),
    eventEndsAt: nullable(dateTime),
    offerEndsAt: nullable(dateTime),
    locationId: id,
    fee: text,
    maxTeams: number,
    sportId: id,
    level: id,
    content: text,
    isOpen: flag,
    deletedAt: nullable(dateTime),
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
    recordedAt: nullable(dateTime),
    eventId: id,
    /** Shared by the files of one upload batch. */
    uploadId: text,
    /** When the bytes arrived. A video shows as encoding for a while after that. */
    sentAt: nullable(dateTime),
  },

  /** This and the next two tables belong to the help desk. */
  deskUsers: { email: text, name: text },
  tickets: { userId: id, subject: text, description: text },
  ticketComments: { ticketId: id, authorId: id, body: text, files: list(text) },
  ...scoreTables,
} satisfies Record<string, FieldTypes>;

/**
 * The names as a union, those of scoreTables included, so a misspelt table name fails in type
 * checking and not at run time.
 */
export type Table = keyof typeof tables;
/**
 * The fields that each row has without being listed in `tables`. The times are text, not Date
 * objects, and the empty string is a legal value, which defaultRow uses.
 */
interface BaseRow {
  id: number;
  createdAt: string;
  updatedAt: string;
}
/**
 * Worked out from the entry in `tables`, so Row<'comments'>['about'] is the union of the six
 * targets named in targetType. The row is readonly: code that wants to change one goes through the
 * store, as the PUT path for comments does with store.change.
 */
export type Row<Name extends Table> = Readonly<BaseRow & FieldValues<(typeof tables)[Name]>>;
/**
 * The intersection with string leaves only text keys, so a Field can be used directly as a
 * property name or inside a template text. It covers `id` and the two times as well as the listed
 * fields.
 */
export type Field<Name extends Table> = keyof Row<Name> & string;

/**
 * Builds a complete row from the schema alone, so each listed field has a value even if the caller
 * sets only some. For 'sessions' that is id 0, two empty times, and the defaults of `userId` and
 * `key`.
 */
export function defaultRow<Name extends Table>(table: Name): Row<Name> {
  // The wider type gives the entries one common shape with a `defaultValue`; without it the type
  // would still depend on which table Name stands for.
  const types: FieldTypes = tables[table];
  // Takes each defaultValue as it is, without a copy. Two rows made for 'events' hold the same
  // default list in `files`, so a default list or object must not be changed in place.
  const fields = Object.fromEntries(Object.entries(types).map(([field, { defaultValue }]) => [field, defaultValue]));
  // The cast is needed because Object.fromEntries forgets the field names. The id stays 0 and the
  // times stay empty until the caller puts real ones in their place.
  return { id: 0, createdAt: '', updatedAt: '', ...fields } as Row<Name>;
}
