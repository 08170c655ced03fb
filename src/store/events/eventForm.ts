import type { ContentPublicLevel, EventInput, EventRecord, EventType } from '@/api/records';
import type { FormFile } from '@/utils/files';
import { wholeDays } from '@/utils/wholeDays';
import type { RootState } from '../kit/types';
import { nextHour } from '../shared/eventTimes';
import { repetitionFields, repetitionOf } from './repetition';

/** An event as its forms hold it: in the server's own shape. */
export interface EventForm extends EventRecord {
  /** The new-event form's switch. In a duplicated or stored event it is unset, and `eventType` decides. */
  isGame?: boolean;
}

const noText = { Valid: false, String: '' };
const noNumber = { Valid: false, Int64: 0 };
export const blankEvent = (publishLevel: ContentPublicLevel = 'fan'): EventForm => ({
  id: 0,
  teamId: 0,
  teamName: '',
  teamSportId: 0,
  teamLogo: noText,
  userId: noNumber,
  userName: noText,
  userProfileImage: noText,
  eventType: 'event',
  isGame: false,
  title: '',
  content: '',
  ...nextHour(),
  files: [],
  commentsCount: 0,
  openCommentsCount: 0,
  attendeesCount: 0,
  absenteesCount: 0,
  nonrespondentsCount: 0,
  readyCount: 0,
  notReadyCount: 0,
  unconfirmedCount: 0,
  scoreId: noNumber,
  scoreUs: noNumber,
  scoreOpponent: noNumber,
  extraScoreUs: noNumber,
  extraScoreOpponent: noNumber,
  latter: false,
  equipmentNotReady: false,
  equipment: true,
  publishLevel,
  messageToFollowers: '',
  fenwixTeamEventDetailURL: '',
  liked: false,
  likesCount: 0,
  createdAt: '',
});

/** The record as its form holds it. It names every link, so that one which somebody has taken out goes here too. */
export const toEventForm = (record: EventRecord): EventForm => ({
  location: undefined,
  opponent: undefined,
  season: undefined,
  tournament: undefined,
  ...record,
});

// The request bodies, as arguments for `multipart`. The order of the fields is the order on the wire.

/** The players' ids, in a game of an individual sport. */
export interface PlayerFields {
  teamMembers: number[];
  opponentMembers: number[];
}

export const newEventType = ({ isGame, eventType }: EventForm): EventType =>
  (isGame ?? eventType === 'game') ? 'game' : 'event';

export function newEvent(s: RootState): object[] {
  const { formData: form, notifyTeam, equipment } = s.event;
  const eventType = newEventType(form);
  return [
    {
      eventType,
      ...basicFields(s, form),
      ...sharingFields({ ...form, equipment }, notifyTeam),
    },
    eventType === 'game' ? gameFields(form, pickedPlayers(s)) : {},
    ...s.files.data.map(fileFields),
    { ...repetitionFields(repetitionOf(s)) },
  ];
}

export function newGame(s: RootState): object[] {
  const { formData: form, notifyTeam, equipment } = s.event;
  return [
    { eventType: 'game', ...basicFields(s, form), ...gameFields(form, pickedPlayers(s)) },
    sharingFields({ ...form, equipment }, notifyTeam),
  ];
}

export const changedEvent = (s: RootState, players = pickedPlayers(s)): object[] => [
  storedFields(s, s.event.formData, s.event.notifyTeam, players),
  ...s.files.data.filter(({ id }) => id === undefined).map(fileFields),
  { deleteFiles: s.files.deleteFiles.join() },
];

/** An update that changes no attachments and notifies nobody. */
export const quietlyChangedEvent = (s: RootState, record: EventForm, players?: PlayerFields): object[] => [
  storedFields(s, record, false, players),
  { deleteFiles: '' },
];

const storedFields = (s: RootState, form: EventForm, notifyTeam: boolean, players?: PlayerFields) => ({
  ...basicFields(s, form),
  ...sharingFields(form, notifyTeam),
  ...(form.eventType === 'game' && gameFields(form, players)),
});

function basicFields({ currentTeam }: RootState, form: EventForm): EventInput & { locationId?: number } {
  const { title, content, startsAt, endsAt, allDay, location } = form;
  const [from, to] = allDay ? wholeDays(startsAt, endsAt, currentTeam.timeZone) : [startsAt, endsAt];
  return { title, content, startsAt: from, endsAt: to, allDay, locationId: location?.id };
}

const sharingFields = ({ equipment, publishLevel, messageToFollowers }: EventForm, notifyTeam: boolean) => ({
  notifyTeam,
  equipment,
  publishLevel,
  messageToFollowers,
});

const gameFields = ({ opponent, season, tournament }: EventForm, players?: PlayerFields) => ({
  opponentId: opponent?.id,
  ...players,
  seasonId: season?.id,
  tournamentId: tournament?.id,
});

export function pickedPlayers({ currentTeam, teamMembers, opponentMembers }: RootState): PlayerFields | undefined {
  if (currentTeam.sportType !== 'individual') return undefined;
  return {
    teamMembers: teamMembers.players.map(({ id }) => id),
    opponentMembers: opponentMembers.players.map(({ id }) => id),
  };
}

/** A document has no size or date; empty fields keep the groups in step. */
const fileFields = (file: FormFile) => ({
  files: file,
  imageWidth: file.width ?? '',
  imageHeight: file.height ?? '',
  creationDate: file.creationDate ?? '',
});
