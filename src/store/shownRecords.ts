// Which records each part of the store shows. A write names the kinds that it `changes`, and what shows them follows.

export type RecordKind =
  | 'event'
  | 'answer' // to an event
  | 'score'
  | 'mvp' // of a game
  | 'statsThreshold' // of baseball
  | 'post'
  | 'pollChoice' // with its votes
  | 'comment' // in any thread; what shows their number names it too
  | 'member'
  | 'user'
  | 'joinRequest'
  | 'team'
  | 'location'
  | 'opponent'
  | 'opponentMember'
  | 'season'
  | 'tournament'
  | 'equipment'
  | 'albumFile'
  | 'matchOffer'
  | 'matchOfferApplication'
  | 'follower'
  | 'ticket' // at the help desk
  | 'giftMessage';

interface Shown {
  /** The kind of its rows, or of the one record that it holds. They take over a newer copy at once. */
  holds?: RecordKind;
  /** The kind of its rows, if their ids tell nothing elsewhere: those of one thread's comments, or of games with their scores. */
  lists?: RecordKind;
  /** What else it shows something of. */
  names?: readonly RecordKind[];
  /**
   * The keys whose pages and cards say how many rows it has, and lead to them. They load again after it. Lists of posts and
   * events can be long, so a page of their comments or likes loads the one record instead.
   */
  countedIn?: readonly string[];
  /** Lists that have all that its page shows. The page opens with their copy. */
  listedIn?: readonly string[];
  /** The keys that get their records from it. It counts as in view while one of them is. */
  feeds?: readonly string[];
  /** Some pages that lack it don't say so. If it fails to load, it is tried again by itself. */
  isSilent?: boolean;
}
export type ShownRecords = Readonly<Record<string, Shown>>;

const inEvents = ['answer', 'comment', 'score', 'location', 'opponent', 'season', 'tournament', 'equipment'] as const;
const inScores = ['event', 'opponent', 'season', 'tournament', 'team'] as const;
const inStats = [
  'event',
  'answer',
  'score',
  'mvp',
  'post',
  'comment',
  'member',
  'season',
  'tournament',
  'statsThreshold',
] as const;
const event = { holds: 'event', names: inEvents } as const;
const post = { holds: 'post', names: ['event', 'answer', 'pollChoice', 'comment'] } as const;
const score = { holds: 'score', names: [...inScores, 'comment'] } as const;
const ofLineup = { names: ['score', 'member'] } as const;
const summary = { names: ['score', ...inScores] } as const;
const stats = { names: inStats } as const;
const members = { holds: 'member', names: ['user'] } as const;
const answers = { names: ['event', 'answer', 'member', 'user'] } as const;
const readiness = { holds: 'equipment', names: ['answer', 'member'] } as const;
const albumFiles = { holds: 'albumFile', names: ['event'] } as const;
const matchOffer = { holds: 'matchOffer', names: ['matchOfferApplication', 'comment', 'team', 'location'] } as const;
const giftMessage = { holds: 'giftMessage', names: ['comment', 'follower'] } as const;
const inScoreCards = { countedIn: ['score', 'scores', 'tournamentScores'] } as const;
const inGifts = { countedIn: ['giftMessage', 'giftMessages'] } as const;

export const shownRecords = {
  event: { ...event, listedIn: ['upcomingEvents', 'unrespondedEvents', 'pastEvents'] },
  upcomingEvents: { ...event, feeds: ['eventDayWeathers'] },
  unrespondedEvents: event,
  pastEvents: event,
  upcomings: event,
  calendar: { ...event, names: [...inEvents, 'matchOffer', 'matchOfferApplication'] },
  gamesWithoutScores: { names: ['event', ...inEvents] },
  postEvents: { ...event, names: [...inEvents, 'post'] },
  eventComments: { lists: 'comment', names: ['comment', 'user'], countedIn: ['event'] },
  openEventComments: { lists: 'comment', names: ['comment', 'user'], countedIn: ['event'] },
  attendance: answers,
  myFamilyAttendances: answers,
  attendees: { ...answers, isSilent: true },
  absentees: answers,
  nonrespondents: answers,
  players: { names: ['event', 'member'] },
  opponentPlayers: { names: ['event', 'opponentMember'] },
  eventDayWeathers: { isSilent: true },
  eventDayWeather: { names: ['event', 'location'], isSilent: true },
  eventHourWeather: { names: ['event', 'location'], isSilent: true },

  score: { ...score, names: [...score.names, 'member'] },
  scores: score,
  tournamentScores: score,
  scoreComments: { lists: 'comment', names: ['comment', 'user'], ...inScoreCards },
  scoreLikes: inScoreCards,
  gameFinalScore: { names: ['score'] },
  gameMvp: { names: ['mvp', ...ofLineup.names] },
  playerGeneralStats: ofLineup,
  formations: ofLineup,
  gameSettings: { names: ['score'] },
  recentEndGames: { ...summary, lists: 'score', isSilent: true },
  recentCreatedFinalScore: { ...summary, holds: 'score', isSilent: true },
  opponentMatchScores: summary,
  opponentMatchSummary: summary,
  opponentRecentMatchScore: { ...summary, isSilent: true },
  stats: { ...stats, isSilent: true },
  statsByTournament: stats,
  totalStats: stats,
  teamMemberGeneralStats: stats,
  baseballSettings: { names: ['statsThreshold'] },
  baseballPlays: { names: ['score'] },
  baseballLineups: { names: ['member'] },
  baseballOpponentLineups: { names: ['opponentMember'] },

  post: { ...post, listedIn: ['posts', 'homePosts'] },
  posts: post,
  homePosts: post,
  postComments: { lists: 'comment', names: ['comment', 'user'] },
  nonvoters: { names: ['pollChoice', 'member'] },

  teamMember: { holds: 'member', names: ['user', 'score', 'mvp'] },
  teamMembers: members,
  teamMembersWithAccount: members,
  teamMembersWithoutMyFamily: members,
  guests: members,
  membersAndGuests: members,
  myFamilyMembers: members,
  rosters: { names: ['member'] },
  teamMemberApplication: { holds: 'joinRequest' },
  teamMemberApplications: { names: ['joinRequest'] }, // its rows are users
  team: { holds: 'team' },
  recentActiveTeams: { holds: 'team' },
  myTeams: {
    holds: 'team',
    feeds: ['currentTeam'],
    names: [
      'member',
      'joinRequest',
      'event',
      'post',
      'location',
      'opponent',
      'season',
      'tournament',
      'equipment',
      'follower',
    ],
  },
  todos: { names: ['event', 'answer', 'joinRequest'], isSilent: true },
  zendeskTickets: { names: ['ticket'] },
  zendeskTicket: { names: ['ticket'] },
  referralProgram: {},
  notifications: { isSilent: true }, // whoever comes back to the app sees what has arrived

  location: { holds: 'location', listedIn: ['locations'] },
  locations: { holds: 'location' },
  opponent: { holds: 'opponent', listedIn: ['opponents'] },
  opponents: { holds: 'opponent' },
  season: { holds: 'season', listedIn: ['seasons'] },
  seasons: { holds: 'season' },
  tournament: { holds: 'tournament', listedIn: ['tournaments'] },
  tournaments: { holds: 'tournament' },
  opponentMember: { holds: 'opponentMember', names: ['opponent'], listedIn: ['opponentMembers'] },
  opponentMembers: { holds: 'opponentMember', names: ['opponent'] },

  equipment: { holds: 'equipment', names: ['member'] },
  equipments: { holds: 'equipment', names: ['member'] },
  readyEquipments: readiness,
  notReadyEquipments: readiness,
  unconfirmedEquipments: readiness,

  albumFile: { ...albumFiles, names: ['event', 'comment'] },
  albumFiles: { ...albumFiles, isSilent: true },
  folderAlbumFiles: albumFiles,
  eventAlbumFiles: albumFiles,
  tagAlbumFiles: albumFiles,
  albumFileComments: { lists: 'comment', names: ['comment', 'user'], countedIn: ['albumFile'] },
  albumFileMemberLikes: { countedIn: ['albumFile'] },
  albumFileFollowerLikes: { countedIn: ['albumFile'] },
  locationAlbumFileFolders: { names: ['albumFile', 'location', 'event'] },
  opponentAlbumFileFolders: { names: ['albumFile', 'opponent', 'event'] },
  seasonAlbumFileFolders: { names: ['albumFile', 'season', 'event'] },
  tournamentAlbumFileFolders: { names: ['albumFile', 'tournament', 'event'] },

  matchOffer,
  matchOffers: { holds: 'matchOffer', names: ['team', 'location'] },
  currentTeamMatchOffers: matchOffer,
  matchOfferApplications: { holds: 'matchOfferApplication' },
  matchOfferComments: { lists: 'comment', names: ['comment'], countedIn: ['matchOffer', 'currentTeamMatchOffers'] },
  giftMessage,
  giftMessages: giftMessage,
  giftComments: { lists: 'comment', names: ['comment', 'follower'], ...inGifts },
  giftMessageLikes: { names: ['follower'], ...inGifts },
} as const satisfies ShownRecords;

type KindsOf<Row> =
  (Row extends { holds: infer K } ? K : never) | (Row extends { names: readonly (infer K)[] } ? K : never);
/** The kinds that a write can change: those that a row above has, or nothing would follow the write. */
export type ShownKind = KindsOf<(typeof shownRecords)[keyof typeof shownRecords]>;
