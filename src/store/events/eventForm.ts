import type { EventRecord, PublishLevel } from '@/api/records';
import type { FormFile } from '@/utils/files';
import type { RootState } from '../kit/types';
import { repetitionFields } from './repetition';
import { nextHour } from './times';

/** An event as its forms hold it: in the server's own shape. */
export interface EventForm extends EventRecord {
  /** The switch of the form for a new event. A copy of another event has none, and is what that one is. */
  isGame?: boolean;
}

const noText = { Valid: false, String: '' };
const noNumber = { Valid: false, Int64: 0 };
export const blankEvent = (publishLevel: PublishLevel = 'fan'): EventForm => ({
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

// What is sent. Absent fields stay out of the request.

export const newEvent = (s: RootState) => ({
  ...newGame(s, s.event.formData.isGame ?? s.event.formData.eventType === 'game'),
  ...fileFields(s.files.data),
  ...repetitionFields(s.eventRepetitionSettings.data),
});

export const newGame = (s: RootState, isGame = true) => ({
  eventType: isGame ? 'game' : 'event',
  ...common(s),
  equipment: s.event.equipment,
  ...(isGame && gameFields(s)),
});

export const changedEvent = (s: RootState) => ({
  ...common(s),
  equipment: s.event.formData.equipment,
  ...(s.event.formData.eventType === 'game' && gameFields(s)),
  ...fileFields(s.files.data.filter(({ id }) => id === undefined)),
  deleteFiles: s.files.deleteFiles.join(),
});

function common({ event: { formData: form, notifyTeam } }: RootState) {
  const { title, content, startsAt, endsAt, allDay, publishLevel, messageToFollowers, location } = form;
  return {
    title,
    content,
    startsAt,
    endsAt,
    allDay,
    locationId: location?.id,
    notifyTeam,
    publishLevel,
    messageToFollowers,
  };
}

function gameFields({ event: { formData: form }, currentTeam, teamMembers, opponentMembers }: RootState) {
  const ids = (players: readonly { id: number }[]) => players.map(({ id }) => id);
  return {
    opponentId: form.opponent?.id,
    ...(currentTeam.sportType === 'individual' && {
      teamMembers: ids(teamMembers.players),
      opponentMembers: ids(opponentMembers.players),
    }),
    seasonId: form.season?.id,
    tournamentId: form.tournament?.id,
  };
}

/** What the server wants to know of each file stands beside it; a document has none of it. */
const fileFields = (files: readonly FormFile[]) => ({
  files,
  imageWidth: files.map(({ width }) => width),
  imageHeight: files.map(({ height }) => height),
  creationDate: files.map(({ creationDate }) => creationDate),
});
