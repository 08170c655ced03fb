/**
 * Records of the server's REST interface, spelt as the server spells them.
 *
 * An optional field may be absent; `null` stands only where the server writes it.
 * Ids are integers, date-times are ISO 8601 texts with their offset, texts may be empty unless a comment says more.
 */

// Nullable forms: `Valid` false means null, and the value is then empty, 0 or false.

export interface NullString {
  Valid: boolean;
  String: string;
}

export interface NullInt64 {
  Valid: boolean;
  Int64: number;
}

export interface NullFloat64 {
  Valid: boolean;
  Float64: number;
}

export interface NullBool {
  Valid: boolean;
  Bool: boolean;
}

// Refusals

/** Body of a refused request; some screens compare `message` literally. */
export interface Refusal {
  message?: string;
  code?: number;
}

/** One validation error; account requests refused with 422 answer a list of them. */
export interface FieldError {
  fieldNames: string[];
  message: string;
}

/** A text to show to the user. */
export interface Message {
  message: string;
}

// Accounts

export interface User {
  id: number;
  name: string;
  email: string;
  birthday: string | null;
  gender: Gender;
  /** "ja" or an ending "-jp" marks a Japanese user. */
  locale: string;
  profileImage: NullString;
}

export type Gender = 'male' | 'female' | '';

/** Answer to a social sign-in of a person without an account. */
export interface UnknownUser {
  id: 0;
  email: string;
  name: string;
}

/** Sign-in token of the chat's realtime database. */
export interface ChatToken {
  token: string;
}

/** The device as the server registered it for push messages. */
export interface Installation {
  deviceToken: string;
}

/** A menu entry whose content has changed. */
export interface Badge {
  /** The app knows "coupon", "membersShop", "campaigns" and "teamOrder". */
  position: string;
  /** From then on the change counts as new. */
  displayAt: string;
}

// Teams

export interface TeamRecord {
  id: number;
  name: string;
  /** 1 is a team of another sport, without scores. */
  sportId: number;
  sportName: string;
  sportType: 'team' | 'individual';
  /** Anybody may join a demo team at once. */
  teamType: 'public' | 'private' | 'demo';
  /** The signed-in user's role in the team. */
  role: MemberRole;
  /** "ja" or an ending "-jp" marks a Japanese team. */
  locale: string;
  /** 1: none chosen. */
  levelId: number;
  gender: Gender | 'coed';
  ageGroup: 'under13' | '13-18' | 'college' | 'adult' | '';
  city: string;
  /** Empty unless `city` was picked from the suggestions. */
  placeId: string;
  timeZone: string;
  locationCountryCode: string;
  /** Decimal degrees as text. */
  locationLatitude: string;
  locationLongitude: string;
  logo: NullString;
  photo: NullString;
  foundedAt: string | null;
  description: string;
  autoApproveFollow: boolean;
  feedLink: string;
  facebookUsername: string;
  twitterUsername: string;
  instagramUsername: string;
  contactAdmin: boolean;
  showMemberProfileImage: boolean;
  profileMembersCount: number;
  /** Who may manage chat rooms. */
  manageChatRoom: 'member' | 'administrator';
  referralCode: string;
  /** Code of the team that invited this one; empty when none did. */
  inviterCode: string;
  /** null: never set; the app then switches it on. */
  pushNotification: boolean | null;
  emailNotification: boolean;
  membersCount: number;
  /** The signed-in user's own family members in the team. */
  familyMembersCount: number;
  guestsCount: number;
  equipmentsCount: number;
  followersCount: number;
  followerApplicationsCount: number;
  followerInvitationsCount: number;
  applicationsCount: NullInt64;
  locationsCount: NullInt64;
  opponentsCount: NullInt64;
  seasonsCount: NullInt64;
  tournamentsCount: NullInt64;
  hasCreatedEvent: boolean;
  hasCreatedPost: boolean;
}

export interface CitySuggestion {
  description: string;
  place_id: string;
}

export interface SportRecord {
  id: number;
  name: string;
}

// Members

export type MemberRole = 'administrator' | 'member' | 'guest';
export type MemberType = 'player' | 'coach' | 'ob' | 'family' | 'staff';

/** Rows by member type. Types without rows may be left out; {} means nobody. */
export type ByMemberType<Row> = Partial<Record<MemberType, Row[]>>;

/** The same with the team's guests. */
export type ByMemberTypeAndGuest<Row> = Partial<Record<MemberType | 'guest', Row[]>>;

export interface TeamMemberRecord {
  id: number;
  /** 0: registered without an account. */
  userId: number;
  userName: string;
  userEmail: string;
  userProfileImage: NullString;
  role: MemberRole | '';
  memberType: MemberType | '';
  number: string;
  position: string;
  bio: string;
  isMyFamily: boolean;
  familyMembersCount: number;
  pushNotification: boolean;
  emailNotification: boolean;
  /** The latest season. Absent, like the next two, when asked for without stats. */
  stats?: MemberSeasonStats;
  careerStats?: MemberSeasonStats[];
  totalStats?: MemberSeasonStats;
  /** Set once the member has left. */
  leftAt?: string;
}

/** Answer to a registration: the lists of players and rosters read the plain name and picture. */
export interface CreatedTeamMember extends TeamMemberRecord {
  name: string;
  profileImage: string;
}

/** Figures depend on the sport. Rates are percentages (.333 is 33.3), ERA and WHIP plain numbers, IP innings.outs. */
export interface MemberSeasonStats {
  /** In the latest season's record. */
  season?: { name: string };
  /** The season's name in a career row. */
  name?: string;
  attendances?: number;
  gameMvps?: number;
  // Other sports
  posts?: number;
  comments?: number;
  // Football, futsal, lacrosse
  goals?: number;
  assists?: number;
  // Baseball and softball: batting
  PA?: number;
  AB?: number;
  H?: number;
  '1B'?: number;
  '2B'?: number;
  '3B'?: number;
  HR?: number;
  RBI?: number;
  R?: number;
  BB?: number;
  SO?: number;
  HBP?: number;
  SB?: number;
  CS?: number;
  SAC?: number;
  SF?: number;
  AVG?: number;
  OBP?: number;
  SLG?: number;
  OPS?: number;
  BARISP?: number;
  // Pitching
  IP?: number;
  BF?: number;
  '#P'?: number;
  HA?: number;
  RA?: number;
  ER?: number;
  BBA?: number;
  K?: number;
  HB?: number;
  WP?: number;
  HRA?: number;
  ERA?: number;
  WHIP?: number;
  BAA?: number;
  // Fielding
  E?: number;
  PB?: number;
  CSC?: number;
  FPCT?: number;
  'CS%'?: number;
}

export interface TeamMemberApplicationRecord {
  id: number;
  teamId: number;
  userId: number;
  userName: string;
  userEmail: string;
  userProfileImage: NullString;
  userEmailVerified: boolean;
  userLoginCount: number;
}

/** A row of the team's open applications. */
export interface Applicant {
  /** The user's id, not the application's. */
  id: number;
  name: string;
  email: string;
  profileImage: NullString;
}

// Events and attendance

export interface EventRecord {
  id: number;
  teamId: number;
  /** May hold line breaks. */
  teamName: string;
  teamSportId: number;
  teamLogo: NullString;
  /** Not valid for an event without an author. */
  userId: NullInt64;
  userName: NullString;
  userProfileImage: NullString;
  eventType: EventType;
  title: string;
  content: string;
  allDay: boolean;
  startsAt: string;
  endsAt: string;
  location?: LocationRecord;
  opponent?: OpponentRecord;
  season?: SeasonRecord;
  tournament?: TournamentRecord;
  files: Attachment[];
  /** Members' comments. */
  commentsCount: number;
  /** Comments that followers see. */
  openCommentsCount: number;
  attendeesCount: number;
  absenteesCount: number;
  nonrespondentsCount: number;
  readyCount: number;
  notReadyCount: number;
  unconfirmedCount: number;
  /** 0: no score yet. */
  scoreId: NullInt64;
  scoreUs: NullInt64;
  scoreOpponent: NullInt64;
  extraScoreUs: NullInt64;
  extraScoreOpponent: NullInt64;
  /** Our team is the second side of the score. */
  latter: boolean;
  equipmentNotReady: boolean;
  /** Readiness of the equipment is asked for. */
  equipment: boolean;
  publishLevel: PublishLevel;
  messageToFollowers: string;
  fenwixTeamEventDetailURL: string;
  liked: boolean;
  likesCount: number;
  weatherObservation?: WeatherObservation;
  createdAt: string;
}

export type EventType = 'event' | 'game';

/** Team members only, or followers too. */
export type PublishLevel = 'private' | 'fan';

export interface Attachment {
  id: NullInt64;
  name: NullString;
  url: NullString;
  /** MIME type; without one the file is not shown. */
  fileType: NullString;
}

export interface Attendance {
  /** 0: not answered; the next three are filled all the same. */
  id: number;
  eventId: number;
  userId: number;
  teamMemberId: NullInt64;
  going: boolean;
  createdAt: string;
  requiredEquipments: RequiredEquipment[];
}

export interface FamilyAttendance {
  /** 0: not answered. */
  id: number;
  eventId: number;
  userId: number;
  /** A plain number here, unlike in the user's own answer. */
  teamMemberId: number;
  userName: string;
  userProfileImage: NullString;
  going: NullBool;
  createdAt: string;
  requiredEquipments: RequiredEquipment[];
}

/** What the member is to bring. */
export interface RequiredEquipment {
  name: string;
}

/** A member who answered an event, or did not answer an event or poll. */
export interface Respondent {
  id: number;
  userId: number;
  teamMemberId: number;
  userName: string;
  userProfileImage: NullString;
  number: string;
  position: string;
}

/** A member's comment on a post or an event. */
export interface CommentRecord {
  id: number;
  content: string;
  createdAt: string;
  userId: number;
  userName: string;
  userProfileImage: NullString;
  /** One of the two is set. */
  postId?: number;
  eventId?: number;
}

// Weather: °C, %, m/s. Codes 1 sunny, 2 cloudy, 3 rain, 4 snow, 5 sleet.

export interface WeatherObservation {
  locationName: string;
  temp: number;
  weatherCode: number;
  humidity: number;
  /** 0 calm, 1 to 16 from north-north-east clockwise to north. */
  windDirection: number;
  windSpeed: number;
  /** Estimated from a forecast. */
  isForecast: boolean;
}

export interface EventDayWeather {
  eventId: number;
  pointName: string;
  initialTime: string;
  /** Forecast code, 100 to 414. */
  weatherTelop: number;
  maxTemp: number;
  minTemp: number;
  probPrecip: number;
  /** Empty: no forecast. The elements are never read. */
  forecasts: unknown[];
}

export interface EventHourWeather {
  pointName: string;
  initialTime: string;
  /** At the event's start, like the next five. */
  weatherCode: number;
  temp: number;
  probPrecip: number;
  humidity: number;
  windDirection: number;
  windSpeed: number;
  /** By the hour, in time order; empty: no forecast. */
  forecasts: HourForecast[];
}

export interface HourForecast {
  forecastTime: string;
  temp: number;
  weatherCode: number;
  probPrecip: number;
}

// Equipment and reminders

export interface EquipmentRecord {
  id: number;
  name: string;
  description: string;
  required: boolean;
  /** The owner; 0: none. */
  teamMemberId: number;
  memberName: string;
  memberProfileImage: string;
}

export interface ReminderSetting {
  /** Hours before the event. */
  interval: number;
}

// Posts and polls

export interface PostRecord {
  id: number;
  /** Not valid for a post without a member as author. */
  userId: NullInt64;
  userName: NullString;
  userProfileImage: NullString;
  title: string;
  content: string;
  /** A vote on dates is a poll with "schedule" choices. */
  postType: 'post' | 'attendance' | 'poll' | 'info';
  multipleChoice: boolean;
  choiceAddable: boolean;
  pollEndsAt: string | null;
  choices: PostChoice[];
  votersCount: number;
  nonvotersCount: number;
  /** The signed-in user's own. */
  reaction: '' | 'like';
  reactionsCount: number;
  commentsCount: number;
  files: Attachment[];
  events: PostEvent[];
  createdAt: string;
}

export interface PostChoice {
  id: NullInt64;
  title: NullString;
  /** "text" or "schedule" */
  choiceType: NullString;
  /** The day of a "schedule" choice. */
  date: string;
  startsAt: string | null;
  endsAt: string | null;
  votes: PostVote[];
}

export interface PostVote {
  id: NullInt64;
  userId: NullInt64;
  name: NullString;
  profileImage: NullString;
}

/** An event inside a post; the post's own list of events holds plain `EventRecord`s. */
export interface PostEvent {
  id: NullInt64;
  title: NullString;
  eventType: NullString;
  allDay: NullBool;
  startsAt: string;
  endsAt: string;
  nonrespondentsCount: NullInt64;
}

/** A single choice as its own paths carry it: plain values, unlike `PostChoice`. */
export interface ChoiceRecord {
  id: number;
  postId: number;
  title: string;
  choiceType: 'text' | 'schedule';
  date?: string;
  startsAt?: string | null;
  endsAt?: string | null;
}

export interface PostReaction {
  id: number;
  teamMemberId: number;
  userName: string;
  userProfileImage: NullString;
  number: string;
  position: string;
}

// Places, opponents, seasons, tournaments

export interface LocationRecord {
  id: number;
  teamId: number;
  name: string;
  description: string;
  address: string;
  website: string;
  /** "Japan" offers a parking search. */
  country: string;
  placeId: NullString;
  latitude: NullFloat64;
  longitude: NullFloat64;
}

export interface PlaceSuggestion {
  name: string;
  address: string;
  placeId: string;
}

export interface PlaceDetails {
  address?: string;
  website?: string;
  phoneNumber?: string;
  location?: { lat: number; lng: number };
}

export interface OpponentRecord {
  id: number;
  name: string;
  description: string;
  /** "individual" for a single player; anything else is a team. */
  opponentType: string;
  deletedAt?: string;
}

export interface OpponentMemberRecord {
  id: number;
  name: string;
  number: string;
  position: string;
  bio: string;
  profileImage: string;
  opponentId: number;
  opponentName: string;
}

export interface SeasonRecord {
  id: number;
  name: string;
  description: string;
  startsAt: string;
  endsAt: string;
}

export interface TournamentRecord {
  id: number;
  name: string;
  description: string;
}

// Score of one game. Every pair is [ours, the opponent's], in baseball's `scores` [top half, bottom half].

/** null: not played or not entered. */
export type ScorePair = [number | null, number | null];
export type Pair = [number, number];
/** Per side: [made, tried], [won, taken], [saved, faced] and so on. */
export type PairOfPairs = [Pair, Pair];

/**
 * The score of any game. Which of the sports' fields are present follows from `sportId`;
 * the sports' own records name them as required.
 */
export interface ScoreRecord
  extends ScoreCommon,
    Partial<BaseballScoreFields>,
    Partial<FootballScoreFields>,
    Partial<Omit<LacrosseScoreFields, 'savesTotal'>>,
    Partial<Omit<GeneralScoreFields, 'savesTotal'>>,
    Partial<CombatScoreFields> {
  savesTotal?: LacrosseScoreFields['savesTotal'] | GeneralScoreFields['savesTotal'];
}

export interface BaseballScoreRecord extends ScoreCommon, BaseballScoreFields {}
export interface FootballScoreRecord extends ScoreCommon, FootballScoreFields {}
export interface LacrosseScoreRecord extends ScoreCommon, LacrosseScoreFields {}
export interface GeneralScoreRecord extends ScoreCommon, GeneralScoreFields {}
export interface CombatScoreRecord extends ScoreCommon, CombatScoreFields {}

export interface ScoreCommon {
  /** 0: the game has no score yet and none was created. */
  id: number;
  /** The event's id. */
  gameId: number;
  sportId: number;
  /** Nothing saved yet. */
  new: boolean;
  gameStartsAt: string;
  us: number;
  opponent: number;
  /** The whole game first, then one pair per period, inning, set or bout, also while they are empty. */
  scores: ScorePair[];
  recap: string;
  extraTime: boolean;
  penaltyShootout: boolean;
  usPenaltyShootout: number;
  opponentPenaltyShootout: number;
  lineups: LineupEntry[];
  lineupsByTypes: ByMemberType<LineupEntry>;
  liked: boolean;
  likesCount: number;
  commentsCount: number;
  openCommentsCount: number;
}

export interface LineupEntry {
  id: number;
  teamMemberId: number;
  /** Goals, cards and lacrosse entries name people by it. */
  userId: number;
  userName: string;
  userProfileImage: NullString;
  number: string;
  position: string;
}

export interface BaseballScoreFields {
  /** Our team bats second. */
  latter: boolean;
  usRun: number;
  opponentRun: number;
  stats: BoxScores;
  /** Credited players: ids of lineup entries of either side. */
  win: NullInt64;
  loss: NullInt64;
  save: NullInt64;
  gameWinningRBI: NullInt64;
  winName: string;
  lossName: string;
  saveName: string;
  gameWinningRBIName: string;
  /** Spelt so. */
  winProfilelImage: NullString;
  lossProfileImage: NullString;
  saveProfileImage: NullString;
  gameWinningRBIProfileImage: NullString;
}

/** Rows of both sides in one list each. */
export interface BoxScores {
  batting: BoxScoreBatting[];
  pitching: BoxScorePitching[];
  fielding: BoxScoreFielding[];
}

export interface BoxScoreRow {
  id: number;
  /** The lineup entry's id; it also stands in the path of a player's position changes. */
  playerId: number;
  playerName: string;
  playerProfileImage: string;
  number: string;
  battingOrder: number;
  /** Fielding positions held, in order: 0 none, 1 to 9, 10 designated hitter. */
  positions: number[];
  /** Valid for an own player. */
  teamId: NullInt64;
  /** Valid for an opponent's player. */
  opponentId: NullInt64;
}

/** Rates are fractions here. */
export interface BoxScoreBatting extends BoxScoreRow {
  PA: number;
  AB: number;
  H: number;
  '1B': number;
  '2B': number;
  '3B': number;
  HR: number;
  RBI: number;
  R: number;
  BB: number;
  SO: number;
  HBP: number;
  ROE: number;
  FC: number;
  CI: number;
  SB: number;
  CS: number;
  PIK: number;
  SAC: number;
  SF: number;
  LOB: number;
  'AB/RISP': number;
  'H/RISP': number;
  AVG: number;
  OBP: number;
  SLG: number;
  OPS: number;
  'BA/RISP': number;
}

export interface BoxScorePitching extends BoxScoreRow {
  /** Innings.outs: 5.2 is five innings and two outs. */
  IP: number;
  BF: number;
  '#P': number;
  TB: number;
  TS: number;
  H: number;
  R: number;
  ER: number;
  BB: number;
  K: number;
  HBP: number;
  LOB: number;
  BK: number;
  PIK: number;
  CS: number;
  SB: number;
  WP: number;
  HR: number;
  SH: number;
  SF: number;
  CI: number;
  ERA: number;
  WHIP: number;
  BAA: number;
}

export interface BoxScoreFielding extends BoxScoreRow {
  /** Innings.outs, as `IP`. */
  INN: number;
  TC: number;
  A: number;
  PO: number;
  E: number;
  DP: number;
  TP: number;
  PB: number;
  SB: number;
  SBATT: number;
  CS: number;
  PIK: number;
  CI: number;
  FPCT: number;
  'CS%': number;
}

/** Periods of goals, cards and substitutions: 0 and 1 the halves, 2 and 3 those of extra time. */
export interface FootballScoreFields {
  usFirstHalf: number;
  opponentFirstHalf: number;
  usSecondHalf: number;
  opponentSecondHalf: number;
  usExtraTimeFirstHalf: number;
  opponentExtraTimeFirstHalf: number;
  usExtraTimeSecondHalf: number;
  opponentExtraTimeSecondHalf: number;
  usFullTime: number;
  opponentFullTime: number;
  goals: FootballGoal[];
  cards: FootballCard[];
  substitutions: FootballSubstitution[];
}

export interface FootballGoal {
  id: number;
  period: number;
  /** Minute of play. */
  time: number;
  /** Valid for a goal of the opponent. */
  opponentId: NullInt64;
  goalUserId: NullInt64;
  goalTeamMemberId: NullInt64;
  goalUserName: NullString;
  goalUserProfileImage: NullString;
  assistUserId: NullInt64;
  assistTeamMemberId: NullInt64;
  assistUserName: NullString;
  assistUserProfileImage: NullString;
  ownGoal: boolean;
  penaltyKick: boolean;
  description: string;
  createdAt: string;
  updatedAt: string;
}

export interface FootballCard {
  id: number;
  period: number;
  time: number;
  opponentId: NullInt64;
  userId: NullInt64;
  teamMemberId: NullInt64;
  userName: NullString;
  userProfileImage: NullString;
  cardType: 'yellow' | 'red';
  description: string;
  createdAt: string;
  updatedAt: string;
}

export interface FootballSubstitution {
  id: number;
  period: number;
  time: number;
  opponentId: NullInt64;
  outUserId: NullInt64;
  outTeamMemberId: NullInt64;
  outUserName: NullString;
  outUserProfileImage: NullString;
  inUserId: NullInt64;
  inTeamMemberId: NullInt64;
  inUserName: NullString;
  inUserProfileImage: NullString;
  description: string;
  createdAt: string;
  updatedAt: string;
}

export interface Formation {
  gameId: number;
  /** A member's id, not a lineup entry's. */
  playerId: number;
  /** Fractions of the pitch's width and height. */
  pointX: number;
  pointY: number;
  playerName: string;
  playerProfileImage: string;
  /** Goals in this game. */
  goals: number;
}

/** Lists by period hold as many elements as `scores`. */
export interface LacrosseScoreFields {
  shots: Shot[];
  draws: Draw[];
  faceOffs: FaceOff[];
  groundBalls: GroundBall[];
  possessions: Possession[];
  intercepts: Intercept[];
  clears: Clear[];
  fouls: Foul[];
  saves: Save[];
  shootingPercentage: Pair[];
  drawPercentage: Pair[];
  faceOffPercentage: Pair[];
  groundBallPercentage: Pair[];
  possessionPercentage: Pair[];
  interceptPercentage: Pair[];
  clearPercentage: Pair[];
  foulPercentage: Pair[];
  savingPercentage: Pair[];
  shotsTotal: PairOfPairs[];
  drawsTotal: PairOfPairs[];
  faceOffsTotal: PairOfPairs[];
  groundBallsTotal: PairOfPairs[];
  /** Seconds. */
  possessionsTotal: Pair[];
  interceptsTotal: PairOfPairs[];
  clearsTotal: PairOfPairs[];
  foulsTotal: PairOfPairs[];
  savesTotal: PairOfPairs[];
}

/** An entry of one side; period 0 is the whole game. */
export interface LacrosseEntry {
  id: number;
  period: number;
  /** Valid for an entry of our team. */
  teamId: NullInt64;
  /** Valid for an entry of the opponent. */
  opponentId: NullInt64;
  description: string;
  createdAt: string;
  updatedAt: string;
}

export interface LacrossePlayerEntry extends LacrosseEntry {
  userId: NullInt64;
  teamMemberId: NullInt64;
  userName: NullString;
  userProfileImage: NullString;
  /** Name or number as typed. */
  opponentPlayer: NullString;
}

export interface Shot extends LacrosseEntry {
  /** Seconds. */
  time: number;
  shootUserId: NullInt64;
  shootTeamMemberId: NullInt64;
  shootUserName: NullString;
  shootUserProfileImage: NullString;
  assist1UserId: NullInt64;
  assist1TeamMemberId: NullInt64;
  assist1UserName: NullString;
  assist1UserProfileImage: NullString;
  assist2UserId: NullInt64;
  assist2TeamMemberId: NullInt64;
  assist2UserName: NullString;
  assist2UserProfileImage: NullString;
  /** Ours, facing an opponent's shot. */
  goalieUserId: NullInt64;
  goalieTeamMemberId: NullInt64;
  goalieUserName: NullString;
  goalieUserProfileImage: NullString;
  opponentShoot: NullString;
  opponentAssist1: NullString;
  opponentAssist2: NullString;
  point: number;
  success: boolean;
  onTarget: boolean;
  extraMan: boolean;
  pointX: NullFloat64;
  pointY: NullFloat64;
  targetX?: NullFloat64;
  targetY?: NullFloat64;
  /** Shown behind a made shot. */
  goalCount: number;
}

/** Belongs to both sides. */
export interface FaceOff {
  id: number;
  period: number;
  time: number;
  won: boolean;
  userId: NullInt64;
  teamMemberId: NullInt64;
  userName: NullString;
  userProfileImage: NullString;
  pickupUserId: NullInt64;
  pickupTeamMemberId: NullInt64;
  pickupUserName: NullString;
  pickupUserProfileImage: NullString;
  opponentPlayer: NullString;
  opponentPickup: NullString;
  description: string;
  createdAt: string;
  updatedAt: string;
}

export interface Draw extends FaceOff {
  pointX: NullFloat64;
  pointY: NullFloat64;
}

export interface GroundBall extends LacrossePlayerEntry {
  count: number;
}

export interface Possession extends LacrosseEntry {
  /** Seconds into the period. */
  startsAt: number;
  endsAt: number;
}

export interface Intercept extends LacrossePlayerEntry {
  successCount: number;
  failureCount: number;
}

export type Clear = Intercept;

export interface Foul extends LacrossePlayerEntry {
  time: number;
  /** Id of a `FoulType`. */
  foulType: NullInt64;
  foulName: NullString;
  penalty: number;
}

/** Counted by the server. */
export interface Save {
  id: number;
  period: number;
  /** Valid for saves of the opponent's goalkeeper. */
  teamId: NullInt64;
  /** Valid for saves of ours. */
  opponentId: NullInt64;
  userName: NullString;
  count: number;
}

export interface FoulType {
  id: number;
  name: string;
  /** The first three are the women's, the other two the men's. */
  foulType: 'minor' | 'major' | 'goalcircle' | 'technical' | 'personal';
}

/** Goal sports; net and racket sports have the `gameStats` fields alone. Keys are names of methods and criteria. */
export interface GeneralScoreFields {
  /** Points per period as typed on the board, the whole game first. */
  boxScores: ScorePair[];
  scoreViews: Record<string, GeneralScore[]>;
  /** Per period. */
  successRate: Record<string, Pair[]>;
  attempts: Record<string, PairOfPairs[]>;
  cardViews: GeneralCard[];
  cardPercentage: Pair[];
  cardsTotal: PairOfPairs[];
  gameStatsViews: Record<string, GameStat[]>;
  gameStatsPercentage: Record<string, Pair[]>;
  gameStatsTotal: Record<string, PairOfPairs[]>;
  /** Its keys become buttons of the live counter; elsewhere lacrosse holds pairs by period under this name. */
  savesTotal?: Record<string, unknown>;
}

export interface GeneralScore {
  id: number;
  teamId: NullInt64;
  opponentId: NullInt64;
  scoreMethodId: number;
  scoreMethodName: string;
  scoreMethodPoint: number;
  /** From 1; the bout in combat sports. */
  period: number;
  /** Seconds. */
  time: NullInt64;
  point: number;
  attempts: number;
  success: boolean;
  onTarget: boolean;
  extraMan: boolean;
  /** A member's id, like those of the assists and the goalkeeper. */
  playerId: NullInt64;
  playerName: NullString;
  playerProfileImage: NullString;
  assist1Id: NullInt64;
  assist1Name: NullString;
  assist2Id: NullInt64;
  assist2Name: NullString;
  goalieId: NullInt64;
  goalieName: NullString;
  opponentPlayer: NullString;
  /** Combat sports. */
  opponentPlayerProfileImage: NullString;
  opponentAssist1: NullString;
  opponentAssist2: NullString;
  description: string;
}

export interface GeneralCard {
  id: number;
  teamId: NullInt64;
  opponentId: NullInt64;
  /** Id of a `CardType`. */
  cardType: number;
  count: NullInt64;
  period: number;
  time: NullInt64;
  playerId: NullInt64;
  playerName: NullString;
  playerProfileImage: NullString;
  opponentPlayer: NullString;
  description: string;
}

export interface GameStat {
  id: number;
  criterionName: string;
  teamId: NullInt64;
  opponentId: NullInt64;
  playerId: NullInt64;
  playerName: NullString;
  playerProfileImage: NullString;
  /** Individual sports. */
  opponentPlayerId: NullInt64;
  opponentPlayer: NullString;
  opponentPlayerProfileImage: NullString;
  success: NullInt64;
  /** For "save": goals conceded. */
  failure: NullInt64;
  period: number;
  time: NullInt64;
  description: string;
}

export interface CombatScoreFields {
  matchups: CombatSportsMatchup[];
  /** By bout number. */
  scoreViewsByPeriods: Record<number, { us?: GeneralScore[]; opponent?: GeneralScore[] }>;
}

export interface CombatSportsMatchup {
  id: number;
  /** The bout's number, from 1. */
  period: number;
  extraPeriod: boolean;
  us: number;
  opponent: number;
  result: string;
  /** `playerId` of a `GamePlayer`. */
  player: number;
  /** `playerId` of a `GameOpponentPlayer`. */
  opponentPlayer: number;
}

// Lists of scores

export interface SeasonScoreGroup {
  /** 0: scores without a season. */
  seasonId: number;
  seasonName: string;
  tournaments: Pick<TournamentRecord, 'id' | 'name'>[];
  scores: ScoreListItem[];
}

export interface ScoreListItem {
  id: number;
  gameId: number;
  gameStartsAt: string;
  gameTitle: string;
  teamName: string;
  gameOpponent?: { name: string };
  gameTournament?: { name: string };
  publishLevel: PublishLevel;
  weatherObservation?: Pick<WeatherObservation, 'temp' | 'weatherCode'>;
  us: number;
  opponent: number;
  // Football, futsal
  usFullTime?: number;
  opponentFullTime?: number;
  penaltyShootout: boolean;
  usPenaltyShootout: number;
  opponentPenaltyShootout: number;
  // Baseball, softball
  usRun?: number;
  opponentRun?: number;
  latter?: boolean;
  win?: NullInt64;
  loss?: NullInt64;
  save?: NullInt64;
  gameWinningRBI?: NullInt64;
  liked: boolean;
  likesCount: number;
  commentsCount: number;
  openCommentsCount: number;
}

export interface GamesWithoutScoresGroup {
  /** 0: games without a season. */
  seasonId: number;
  seasonName: string;
  events: EventRecord[];
}

// How a sport is scored, and a game's players

export interface ScoreSetting {
  sportId: number;
  /** "matchups" for sports scored as a series of bouts. */
  scoreType: string;
  /** "half", "quarter", "position" or another unit; also a translation key. */
  periodName: string;
  /** May come as text. */
  periodNum: number | string;
  penaltyShootout: boolean;
  scoreMethods: ScoreMethod[];
  statsCriteria: StatsCriterion[];
  cardTypes: CardType[];
}

export interface ScoreMethod {
  id: number;
  name: string;
  point: number;
  /** Entries are attempts, made or missed. */
  success: boolean;
  /** Entered as totals per period. */
  bulkEdit: boolean;
  /** Players who can assist, 0 to 2. */
  assist: number;
  goalie: boolean;
  onTarget: boolean;
  extraMan: boolean;
  player: boolean;
}

export interface StatsCriterion {
  id: number;
  name: string;
  /** Read by the net sports' score tab alone. */
  type?: string;
  /** Empty: a plain count. */
  unit: string;
  failure: boolean;
  bulkEdit: boolean;
  player: boolean;
}

export interface CardType {
  id: number;
  color: string;
  /** The first type's flag decides for all. */
  bulkEdit: boolean;
}

/** Combat sports. */
export interface GameSettings {
  competition: 'individual' | 'team';
  teamCompetition: 'matchup' | 'tournament';
  playerNum: number;
  extraPeriod: boolean;
}

/** Individual sports: a member who plays a game. */
export interface GamePlayer {
  id: number;
  playerId: number;
  playerName: string;
  playerProfileImage: string;
  position: string;
  number: string;
  createdAt: string;
  updatedAt: string;
}

export interface GameOpponentPlayer extends GamePlayer {
  teamName: string;
}

// Baseball and softball: lineups and settings

export interface BaseballLineup {
  /** Unique over both sides' entries. */
  id: number;
  /** The member's or opponent member's id; 0: entered by name only. */
  playerId: number;
  playerName: string;
  playerProfileImage: string;
  number: string;
  /** 0: does not bat. */
  battingOrder: number;
  /** 0 none, 1 to 9 the fielders, 10 designated hitter. */
  position: number;
}

/** Answer to a change of one entry. */
export interface ChangedBaseballLineup extends Pick<BaseballLineup, 'id' | 'playerName' | 'number'> {
  /** Valid when the entry is the opponent's. */
  opponentPlayer: NullInt64;
}

export interface BaseballGameSettings {
  /** Our team bats in the top halves. */
  half: boolean;
  extraInnings: boolean;
  useDH: boolean;
}

/** Who could play in the game. */
export interface Rosters {
  attendees: RosterMember[];
  members: RosterMember[];
  guests: RosterMember[];
}

export interface RosterMember {
  id: number;
  name: string;
  profileImage: string;
  number: string;
  position: string;
  role: MemberRole;
  memberType: MemberType;
}

export interface PositionChange {
  id: number;
  inName: string;
  inProfileImage: string;
  inning: number;
  /** Top of the inning. */
  half: boolean;
  outCount: number;
  position: number;
}

// Baseball and softball: play by play. Players are whole lineup entries; an empty place is {id: 0}.

export type SituationPlayer = BaseballLineup | { id: 0 };

export interface BaseballPlay {
  id: number;
  inning: number;
  half: boolean;
  batter: SituationPlayer;
  battingOrder?: number;
  battingResult: NullInt64;
  battingContent: string;
  content: string;
  runs: number;
  totalRunsUs: number;
  totalRunsOpponent: number;
  /** Of these four the app reads only whether they hold anything. */
  battings: unknown[];
  baserunnings: unknown[];
  substitutions?: unknown;
  endHalfInning?: unknown;
  firstBase: SituationPlayer;
  secondBase: SituationPlayer;
  thirdBase: SituationPlayer;
  ball: number;
  strike: number;
  out: number;
}

/** The play at the head of the record and the situation after it. */
export interface BaseballLastPlay {
  current: {
    /** 0: nothing recorded. */
    id: number;
    inning: number;
    /** Read by the recorder's toolbar. */
    half: boolean;
    /** Valid: there is a play to undo. */
    prevPlay: NullInt64;
    /** Valid: there is a play to redo. */
    nextPlay: NullInt64;
    battingResult: NullInt64;
    baserunningResult: NullInt64;
    fieldingResult: NullInt64;
  };
  next: BaseballSituation;
}

export interface BaseballSituation {
  totalRunsUs: number;
  totalRunsOpponent: number;
  inning: number;
  half: boolean;
  runs: number;
  out: number;
  ball: number;
  strike: number;
  pitchCount: number;
  battingOrder?: number;
  batter: SituationPlayer;
  firstBase: SituationPlayer;
  secondBase: SituationPlayer;
  thirdBase: SituationPlayer;
  pitcher: SituationPlayer;
  catcher: SituationPlayer;
  firstBaseman: SituationPlayer;
  secondBaseman: SituationPlayer;
  thirdBaseman: SituationPlayer;
  shortstop: SituationPlayer;
  leftFielder: SituationPlayer;
  centerFielder: SituationPlayer;
  rightFielder: SituationPlayer;
  designatedHitter: SituationPlayer;
}

export interface BaseballTiebreaker {
  /** 0: none stored. */
  id: number;
  inning: number;
  out: number;
  ball: number;
  strike: number;
  battingOrderTop: number;
  battingOrderBottom: number;
  firstBase: boolean;
  secondBase: boolean;
  thirdBase: boolean;
}

// Team statistics. Every list of the sport is there, an empty one too; field order is display order.

/** A record of a season, a tournament or all time. */
export interface StatsSummary {
  sportId: number;
  seasonId?: number;
  seasonName?: string;
  tournamentId?: number;
  tournamentName?: string;
  [total: `total${string}`]: number;
  [leaders: `${string}Leaders`]: StatsLeader[];
}

export interface StatsLeader {
  rank: number;
  /** In baseball's lists the member's id, except for attendances and MVPs. */
  userId: number;
  teamMemberId: number;
  userName: string;
  userProfileImage: NullString;
  count: number;
  /** 0: a plain count; above 0 a ratio of `count` to it. */
  total: number;
  /** Percent (.333 is 33.3); ERA, WHIP and IP are themselves. */
  rate: number;
}

type Totals<Name extends string> = { [Key in Name as `total${Key}`]: number };
type Leaders<Name extends string> = { [Key in Name as `${Key}Leaders`]: StatsLeader[] };

export type OtherStatsSummary = StatsSummary &
  Totals<'Events' | 'Posts' | 'Comments'> &
  Leaders<'attendance' | 'post' | 'comment'>;

type GameStatsSummary = StatsSummary & Totals<'Wins' | 'Draws' | 'Losses'> & Leaders<'attendance' | 'gameMvp'>;

export type FootballStatsSummary = GameStatsSummary &
  Totals<'GoalsFor' | 'GoalsAgainst' | 'GoalsByPK'> &
  Leaders<'goal' | 'assist' | 'card'>;

type LacrosseStatsSummary = GameStatsSummary &
  Totals<
    | 'GoalsFor'
    | 'GoalsAgainst'
    | 'ShootingPercentage'
    | 'GroundBallPercentage'
    | 'ClearPercentage'
    | 'FoulPercentage'
    | 'SavingPercentage'
  > &
  Leaders<
    | 'goal'
    | 'assist'
    | 'shotSuccessRate'
    | 'groundBall'
    | 'clear'
    | 'clearSuccessRate'
    | 'foul'
    | 'save'
    | 'savingPercentage'
  >;

export type WomensLacrosseStatsSummary = LacrosseStatsSummary &
  Totals<'DrawPercentage' | 'PossessionPercentage' | 'InterceptPercentage'> &
  Leaders<'draw' | 'intercept' | 'interceptSuccessRate'>;

export type MensLacrosseStatsSummary = LacrosseStatsSummary & Totals<'FaceOffPercentage'> & Leaders<'faceOff'>;

export type BaseballStatsSummary = GameStatsSummary &
  Totals<
    | 'AB'
    | 'H'
    | 'R'
    | 'RBI'
    | '1B'
    | '2B'
    | '3B'
    | 'HR'
    | 'SO'
    | 'BB'
    | 'HBP'
    | 'SB'
    | 'CS'
    | 'SAC'
    | 'SF'
    | 'AVG'
    | 'OBP'
    | 'SLG'
    | 'OPS'
    | 'HA'
    | 'RA'
    | 'ER'
    | 'BBA'
    | 'K'
    | 'HRA'
    | 'ERA'
    | 'WHIP'
    | 'BAA'
    | 'E'
    | 'PB'
    | 'CSC'
    | 'FPCT'
    | 'CSPCT'
  > &
  Leaders<
    | 'AVG'
    | 'HR'
    | 'RBI'
    | 'H'
    | 'Single'
    | 'Double'
    | 'Triple'
    | 'OBP'
    | 'SLG'
    | 'OPS'
    | 'BARISP'
    | 'R'
    | 'BB'
    | 'SO'
    | 'HBP'
    | 'SB'
    | 'SBPCT'
    | 'CS'
    | 'SAC'
    | 'SF'
    | 'IP'
    | 'BF'
    | '#P'
    | 'HA'
    | 'RA'
    | 'ER'
    | 'BBA'
    | 'K'
    | 'HB'
    | 'WHIP'
    | 'ERA'
    | 'W'
    | 'L'
    | 'SV'
    | 'WP'
    | 'BAA'
    | 'HRA'
    | 'FPCT'
    | 'E'
    | 'PB'
    | 'CSC'
    | 'CS%'
  >;

/** Further lists begin with the names of the sport's score methods and stats criteria. */
export type GeneralStatsSummary = GameStatsSummary & Totals<'PointsFor' | 'PointsAgainst'>;

export interface BaseballStatsThresholds {
  minPlateAppearance: number;
  minInningsPitched: number;
  inningsPerGame: number;
}

// Followers, referrals, notifications, chat

export interface FollowerRecord {
  id: string;
}

export interface FollowerApplicationRecord {
  id: number;
  name: string;
  userName: string;
  profileImageUrl: string;
  bio: string;
}

/** Outcome of adding followers; `message` is shown. */
export interface FollowersResult {
  code: number;
  message: string;
}

export interface ReferralProgram {
  isActive: boolean;
  promotionalText: string;
  /** One rule a line. */
  descriptionText: string;
  /** "TeamName" and "ReferralCode" in it are replaced. */
  shareText: string;
  startsAt?: string;
  endsAt?: string;
}

/** A team that the current team brought in. */
export interface Referral {
  id: number;
  name: string;
  logo: NullString;
  membersCount: number;
  /** Set once the goal is reached. */
  achievedAt?: string;
  /** Set once the reward is given. */
  incentivizedAt?: string;
}

export interface Todo {
  id: number;
  content: string;
  destinationObject: DestinationObject;
  destinationId: number;
  /** For the last three kinds, whose ids are texts. */
  destinationStrId: string;
}

export interface Notification extends Todo {
  createdAt: string;
  /** Marked by opening the list. */
  isSeen: boolean;
  /** Marked by opening the notification. */
  isRead: boolean;
}

export type DestinationObject =
  | 'post'
  | 'event'
  | 'football_score'
  | 'futsal_score'
  | 'womens_lacrosse_score'
  | 'mens_lacrosse_score'
  | 'baseball_score'
  | 'final_score'
  | 'team_member'
  | 'team_member_application'
  | 'referrals'
  | 'follower_application'
  | 'follower_message'
  | 'follower_message_comment'
  | 'match_offer';

/** Address of a file sent to a chat room. */
export interface UploadedFile {
  url: string;
}

// Requests. A type whose name ends in `Form` goes as multipart: every value as text ("true", "12"), a list as one field for
// each element. Everything else goes as JSON. An absent value is left out, and fields not named here are to be ignored.

/** A picked file with its name and MIME type. */
export type FilePart = Blob;

// Accounts

export interface Credentials {
  email: string;
  password: string;
}

export interface Signup extends Credentials {
  name: string;
  birthday: string | null;
  gender: Gender;
  canSubmit: boolean;
}

export interface FacebookIdentity {
  idStr: string;
  accessToken: string;
  expirationDate: string;
}

export interface AppleIdentity {
  idStr: string;
  email: string;
  name: string;
  idToken: string;
  authCode: string;
  nonce: string;
}

export interface TwitterIdentity {
  idStr: string;
  email: string;
  screenName: string;
  authToken: string;
  authTokenSecret: string;
}

export interface ProfileForm {
  name: string;
  email: string;
  birthday: string | null;
  gender: Gender;
  /** The new picture. */
  files?: FilePart[];
}

export interface Device {
  deviceToken: string;
  deviceType: 'android' | 'ios';
}

// Teams and members

export interface TeamForm
  extends Pick<
    TeamRecord,
    | 'sportId'
    | 'levelId'
    | 'name'
    | 'city'
    | 'placeId'
    | 'gender'
    | 'ageGroup'
    | 'foundedAt'
    | 'description'
    | 'teamType'
    | 'autoApproveFollow'
    | 'feedLink'
    | 'facebookUsername'
    | 'twitterUsername'
    | 'instagramUsername'
    | 'contactAdmin'
    | 'showMemberProfileImage'
    | 'profileMembersCount'
    | 'manageChatRoom'
  > {
  /** Sent while `placeId` is empty. */
  timeZone?: string;
  logo?: FilePart;
  photo?: FilePart;
}

export interface NewTeamForm extends TeamForm {
  /** Code of the inviting team, or empty. */
  referral: string;
  /** Whatever the attribution service told at the first start. */
  [attribution: string]: unknown;
}

export interface TeamChangeForm extends TeamForm {
  /** The questionnaire that the change comes from. */
  fromType?: 'coupon';
}

/** Somebody to invite by e-mail. */
export interface Invitee {
  email: string;
  name?: string;
}

/** A member without an account. */
export interface MemberForm extends Pick<TeamMemberRecord, 'number' | 'position' | 'bio' | 'role' | 'memberType'> {
  name: string;
  /** Belongs to the signed-in user's family. */
  family: boolean;
  /** The new picture. */
  files?: FilePart[];
}

export interface MemberChangeForm extends MemberForm {
  /** Invites a member who has no account yet; empty otherwise. */
  email: string;
}

/** The signed-in user joins a demo team, or applies to any other. */
export interface Joining {
  teamId: number;
  userId: number;
}

/** A player entered by name while a baseball lineup is filled. */
export interface NewPlayer {
  /** Always -1. */
  index: number;
  name: string;
  number: string;
}

export interface NewGuest extends NewPlayer {
  role: 'guest';
}

// Events, posts, equipment

export interface EventForm
  extends Pick<
    EventRecord,
    'title' | 'content' | 'startsAt' | 'endsAt' | 'allDay' | 'equipment' | 'publishLevel' | 'messageToFollowers'
  > {
  locationId?: number;
  notifyTeam: boolean;
  /** The next five: games alone. */
  opponentId?: number;
  seasonId?: number;
  tournamentId?: number;
  /** Individual sports: who plays. Absent, like the next one, leaves the game's players as they are. */
  teamMembers?: number[];
  opponentMembers?: number[];
  /** New files. Each is followed by its own three fields below, which a document sends without a real value. */
  files?: FilePart[];
  imageWidth?: number[];
  imageHeight?: number[];
  creationDate?: string[];
}

export interface NewEventForm extends EventForm {
  eventType: EventType;
  /** The next four: repeated events alone. */
  repetition?: true;
  repetitionType?: 'repetitionDay' | 'repetitionWeek';
  /** Every how many days or weeks. */
  period?: number;
  /** A JSON list; Sunday is 0. */
  weekDays?: string;
}

export interface EventChangeForm extends EventForm {
  /** Ids of removed files, joined by commas. */
  deleteFiles: string;
}

/** `id` and `createdAt` come with a change. Sending the answer that is already stored withdraws it. */
export interface AttendanceAnswer {
  id?: number;
  eventId: number;
  userId: number;
  teamMemberId: NullInt64;
  going: boolean;
  createdAt?: string;
}

export interface PostForm {
  title: string;
  content: string;
  postType: 'post' | 'attendance' | 'poll';
  /** The next seven: polls alone. */
  multipleChoice?: boolean;
  choiceAddable?: boolean;
  /** Empty removes the closing time. */
  pollEndsAt?: string;
  choiceType?: 'text' | 'schedule';
  /** Titles, or the days of a new vote on dates; each day is followed by its own two times, which may be empty. */
  choices?: string[];
  startsAt?: string[];
  endsAt?: string[];
  /** New files. */
  files?: FilePart[];
  /** Ids of the events that a call for attendance asks about. */
  events?: number[];
}

export interface PostChangeForm extends PostForm {
  notifyTeam: boolean;
  /** Ids of removed files, joined by commas. */
  deleteFiles: string;
}

export type NewChoice =
  | { title: string; choiceType: 'text' }
  | { postId: number; choiceType: 'schedule'; date: string; startsAt: string | null; endsAt: string | null };

/** An event whose place has coordinates. */
export interface DayWeatherRequestItem {
  /** Spelt so, unlike in the answer. */
  eventid: number;
  startsAt: string;
  endsAt: string;
  allDay: boolean;
  longitude: number;
  latitude: number;
}

/** A change sends the whole record. Without `teamMemberId` nobody owns the piece. */
export interface EquipmentChange extends Omit<EquipmentRecord, 'id' | 'teamMemberId'> {
  id?: number;
  teamMemberId?: number;
}

// Places and opponents

export type NewLocation = Pick<LocationRecord, 'name' | 'description' | 'address' | 'website'> &
  Partial<Pick<LocationRecord, 'placeId' | 'latitude' | 'longitude'>>;

export interface OpponentMemberForm {
  name: string;
  number: string;
  position: string;
  bio: string;
  /** Changes only: moves the member to another opponent. */
  opponentId?: number;
  /** The new picture. */
  files?: FilePart[];
}

// Scores

/** null: left empty. */
export interface ScoreTotals {
  us: number | null;
  opponent: number | null;
  penaltyShootout: boolean;
  usPenaltyShootout: number | null;
  opponentPenaltyShootout: number | null;
  extraTime: boolean;
  recap: string;
  /** Ids of lineup entries; 0 never chosen, -1 removed. */
  win: number;
  loss: number;
  save: number;
  gameWinningRBI: number;
  /** The totals hold as sent, whatever the entries add up to. */
  withoutScoreCalculation: true;
  /** Tells the team about the recap. */
  recapPushNotification: boolean;
}

/** The final score as typed; which totals it holds follows from the sport. */
export interface FinalScoreForm {
  /** 0: the game has no final score yet. */
  id: number;
  us?: number;
  opponent?: number;
  usRun?: number;
  opponentRun?: number;
  usFullTime?: number;
  opponentFullTime?: number;
  usPenaltyShootout?: number;
  opponentPenaltyShootout?: number;
  penaltyShootout?: boolean;
  /** The first time only. */
  withoutScoreCalculation?: true;
}

/** A member who is in the lineup. */
export interface LineupMember {
  /** The member's user id. */
  id: number;
  teamMemberId: number;
}

/** A whole box score list is sent; what an input holds besides the row's own fields is to be ignored. */
export type BoxScoreChange<Row extends BoxScoreRow> = Row & { player: number };

export interface NewGamePlayer {
  player: NullInt64;
  gameId: number;
  position: string;
  number: string;
}

export interface NewGameOpponentPlayer extends Omit<NewGamePlayer, 'player'> {
  opponentPlayer: NullInt64;
}

// Football and futsal. People are named by user id and member id; an opponent's entry names nobody but the opponent.

export interface GoalEntry {
  period: number;
  time: number;
  opponentGoal: boolean;
  ownGoal: boolean;
  penaltyKick: boolean;
  description: string;
  /** The scorer. */
  goal?: number;
  goalTeamMemberId?: number;
  assist?: number;
  assistTeamMemberId?: number;
  opponentId?: number;
}

export interface CardEntry {
  period: number;
  time: number;
  cardType: 'yellow' | 'red';
  opponentCard?: boolean;
  description: string;
  user?: number;
  teamMemberId?: number;
  opponentId?: number;
}

export interface SubstitutionEntry {
  substitutionType: 1;
  period: number;
  time: number;
  opponentSubstitution: boolean;
  description: string;
  out?: number;
  outTeamMemberId?: number;
  in?: number;
  inTeamMemberId?: number;
  opponentId?: number;
}

export type FormationEntry = Pick<Formation, 'gameId' | 'playerId' | 'pointX' | 'pointY'>;

// Lacrosse. `opponentId` marks an entry of the opponent.

export interface ShotEntry {
  period: number;
  time: number;
  opponentId?: number;
  shoot?: number;
  shootTeamMemberId?: number;
  assist1?: number;
  assist1TeamMemberId?: number;
  assist2?: number;
  assist2TeamMemberId?: number;
  goalie?: number;
  goalieTeamMemberId?: number;
  opponentShoot?: string;
  opponentAssist1?: string;
  opponentAssist2?: string;
  point: number;
  /** Absent, like the next two: false. */
  success?: boolean;
  onTarget?: boolean;
  extraMan?: boolean;
  pointX?: number;
  pointY?: number;
  targetX?: number;
  targetY?: number;
  description: string;
}

export interface FaceOffEntry {
  period: number;
  time: number;
  won: boolean;
  opponentId?: number;
  userId?: number;
  teamMemberId?: number;
  /** Who of us picked the ball up. */
  pickup?: number;
  pickupTeamMemberId?: number;
  opponentPlayer?: string;
  opponentPickup?: string;
  description: string;
}

export interface DrawEntry extends FaceOffEntry {
  pointX: number;
  pointY: number;
}

export interface PossessionEntry {
  period: number;
  startsAt: number;
  endsAt: number;
  opponentId?: number;
  description: string;
}

/** What ground balls, intercepts, clears and fouls share. */
export interface PlayerEntry {
  period: number;
  opponentId?: number;
  userId?: number;
  teamMemberId?: number;
  opponentPlayer?: string;
  description: string;
}

export interface GroundBallEntry extends PlayerEntry {
  count: number | null;
}

/** An intercept or a clear. */
export interface AttemptsEntry extends PlayerEntry {
  successCount: number | null;
  failureCount: number | null;
}

export interface FoulEntry extends PlayerEntry {
  time: number;
  /** Id of a `FoulType`. */
  foulType?: number;
  penalty: number;
}

// Other sports. Own players are named by member id; `opponentId` marks an entry of the opponent.

export interface PointEntry {
  player?: number;
  assist1?: number;
  assist2?: number;
  opponentId?: number;
  opponentPlayer?: string;
  /** Individual sports. */
  opponentPlayerId?: number;
  opponentAssist1?: string;
  opponentAssist2?: string;
  goalie?: number;
  period: number;
  time: number;
  point: number;
  attempts: number;
  /** Id of a `ScoreMethod`. */
  scoreMethod: number;
  success: boolean;
  onTarget?: boolean;
  extraMan?: boolean;
  description?: string;
}

export interface GeneralCardEntry {
  player?: number;
  opponentId?: number;
  opponentPlayer?: string;
  period: number;
  time: number;
  count: number | null;
  /** Id of a `CardType`. */
  cardType: number;
  description?: string;
}

export interface GameStatEntry {
  player?: number;
  opponentId?: number;
  opponentPlayer?: string;
  /** Individual sports. */
  opponentPlayerId?: number;
  success: number | null;
  /** For "save": goals conceded. */
  failure?: number | null;
  /** Id of a `StatsCriterion`. */
  criterion: number;
  description?: string;
  /** Goal sports, like `period`. */
  time?: number;
  period?: number;
}

/** A change sends `id` and the two players and leaves the rest as it is. */
export type MatchupEntry = Partial<
  Pick<CombatSportsMatchup, 'id' | 'period' | 'extraPeriod' | 'player' | 'opponentPlayer'>
>;

// Baseball and softball. Players of both sides are named by the ids of their lineup entries.

/** One entry of a lineup, which is always sent whole. */
export interface BaseballLineupEntry
  extends Pick<BaseballLineup, 'playerName' | 'number' | 'battingOrder' | 'position'> {
  player: NullInt64;
  gameId: number;
}

export interface BaseballOpponentLineupEntry extends Omit<BaseballLineupEntry, 'player'> {
  opponentPlayer: NullInt64;
}

export interface BaseballSubstitutionEntry {
  /** 1 pinch hitter, 2 pinch runner, 3 relief pitcher, 4 defensive substitution, 5 change of positions. */
  substitutionType: 1 | 2 | 3 | 4 | 5;
  out?: number;
  in?: number;
  battingOrder?: number;
  position?: number;
  inning: number | null;
  outCount: number;
  description: string;
  /** The play it follows, when that is not the last one. */
  playId?: number;
  /** Pitches of the unfinished at-bat. */
  pitchings?: BaseballPitchingRecord[];
  /** Entered in the box score, not while recording. */
  scoreType?: 'box';
}

/** What happened in one play. The codes are those of the recorder. */
export interface BaseballPlayEntry {
  battings: BaseballBattingRecord[];
  pitchings: BaseballPitchingRecord[];
  fieldings: BaseballFieldingRecord[];
  baserunnings: BaseballBaserunningRecord[];
}

export interface BaseballBattingRecord {
  batter: number;
  result: number;
  ballType: NullInt64;
  position: NullInt64;
  /** Where a home run left the field: "7", "78", "8", "89" or "9". */
  location: NullString;
}

export interface BaseballPitchingRecord {
  pitcher: number;
  result: number;
}

export interface BaseballFieldingRecord {
  fielder: number;
  position: NullInt64;
  result: number;
  outRunner: NullInt64;
  forcedOut?: boolean;
  doublePlay?: true;
  triplePlay?: true;
}

export interface BaseballBaserunningRecord {
  runner: number;
  /** 0: the batter at home plate. */
  origin: number;
  /** 0: home plate. */
  destination: number;
  safe: boolean;
  result: number;
}

export interface ChatFileForm {
  files: FilePart;
}

/** A push message to members of a chat room. */
export interface ChatNotice {
  userIds: number[];
  title: string;
  message: string;
  destinationObject: 'chats';
  /** The room's id. */
  destinationId: string;
}

// The help desk, an outside service

export interface SupportUser {
  id: number;
  email: string;
  name: string;
}

export interface SupportTicket {
  id: number;
  subject: string;
  description: string;
}

export interface NewSupportTicket {
  requester: { email: string; name: string };
  tags: string[];
  custom_fields: { id: number; value?: string | number }[];
  subject: string;
  /** `uploads` holds the tokens of uploaded pictures. */
  comment: { body: string; uploads?: string[] };
}

export interface SupportReply {
  comment: { body: string; author_id: number; uploads?: string[] };
  status: 'open';
}

export interface SupportComment {
  id: number;
  /** Only public comments are shown. */
  public: boolean;
  author_id: number;
  body: string;
  created_at: string;
  attachments: { content_url: string }[];
}

export interface SupportAuthor {
  id: number;
  role: 'admin' | 'end-user';
  alias: string;
  name: string;
  photo: { content_url: string } | null;
}

export interface SupportUpload {
  token: string;
  attachment: { file_name: string; content_url: string; thumbnails: { content_url: string }[] };
}

// The ad server, an outside service

export interface AdRequest {
  /** A digest of the user's e-mail address. */
  user: { key: string };
  placements: AdPlacement[];
  keywords: string[];
}

export interface AdPlacement {
  divName: string;
  networkId: number;
  siteId: number;
  adTypes: number[];
  zoneIds: number[];
  properties?: { campaign: number };
  /** Asks for a list of at most so many. */
  count?: number;
}

/** By `divName`. */
export interface AdDecisions {
  decisions: Record<string, AdDecision | AdDecision[] | null>;
}

export interface AdDecision {
  adId: number;
  flightId: number;
  clickUrl: string;
  impressionUrl: string;
  /** Only the first is read. */
  contents: { data: AdContent }[];
}

/** A plain picture has `imageUrl` alone. */
export interface AdContent {
  imageUrl?: string;
  ctIconFileURL?: string;
  ctTitle?: string;
  ctSubtitle?: string;
  ctBannerFileURL?: string;
  /** Makes it a video. */
  ctVideoFile?: string;
  ctDescription?: string;
  ctAdTitle?: string;
  /** "cta1" to "cta10" */
  ctCta?: string;
  ctLabel?: 'coupon' | 'shop' | 'campaign';
  /** Smallest first. */
  ctPriority?: number;
}
