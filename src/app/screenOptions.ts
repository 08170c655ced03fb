// Screen options by route name: the title and buttons that a screen has until its `useTopBar` overrides them.
import type { TextKey } from '@/i18n/t';
import type { TopBarOptions } from '@/navigation/useTopBar';
import type { ModalOptions } from './host/layers';

/**
 * Joins what the top bar takes with the options of a modal, so that one row can set both. `title`
 * is taken out of the bar's options first, because an interface can't redeclare an inherited
 * property with a type that doesn't fit the inherited one. Here it is a key of the texts or an
 * empty string, so the compiler catches a misspelt key.
 */
export interface ScreenOptions extends Omit<TopBarOptions, 'title'>, ModalOptions {
  /** Default: the text whose key is the route's name. */
  title?: TextKey | '';
}
/**
 * Each row gives one options object to a list of routes. byRoute() stores that same object for
 * each of them, so it must not be changed at run time: a change made for one route would show in
 * its whole row. The routes are plain strings, which means that the compiler accepts a misspelt
 * name; the screen it was meant for then simply goes without these options.
 */
type OptionRows = readonly { options: ScreenOptions; routes: readonly string[] }[];

/** The forms that have a SAVE button whether they are pushed or shown as a modal. */
const saveForms = [
  'baseballEditScoreSettings',
  'baseballLineupsPositions',
  'baseballOpponentLineupsPositions',
  'teamInfoSetting',
  'updateEmail',
  'changePassword',
  'editProfile',
  'addTeamMember',
  'editTeamMember',
  'addLocation',
  'editLocation',
  'addOpponent',
  'addOpponentTeam',
  'editOpponent',
  'editOpponentTeam',
  'addOpponentMember',
  'editOpponentMember',
  'reminderSetting',
  'addSeason',
  'editSeason',
  'addTournament',
  'editTournament',
  'statsSettings',
  'chatSettings',
  'addEquipment',
  'editEquipment',
  'selectGameMvp',
  'editGameMvp',
];

/**
 * The order of the rows counts, since a later row replaces an earlier one for the same route.
 * 'baseballLineupsPositions' and 'baseballOpponentLineupsPositions' come in through `saveForms`
 * and again in the row with `isFixed` further down. That row has to stay below and has to repeat
 * the SAVE button: placed above, it would be overridden and the two screens would lose `isFixed`;
 * without `right`, they would lose the button. A route added to `saveForms` enters the modal table
 * as well.
 */
const pushed: OptionRows = [
  { options: { right: ['kebabMenu', 'share'] }, routes: ['event'] },
  { options: { right: ['kebabMenu'] }, routes: ['equipmentDetail', 'mvp', 'opponent'] },
  { options: { title: 'postsNavbarTitle' }, routes: ['posts'] },
  { options: { title: '', noTabs: true }, routes: ['chatMessages'] },
  {
    options: { title: '' },
    routes: ['post', 'generalView', 'detailGeneralScore', 'generalNetSportsView', 'folderAlbumFiles', 'tagAlbumFiles'],
  },
  {
    options: { title: '', right: ['meatballsMenu'], isBlack: true, noTabs: true },
    routes: ['albumFileDetail', 'albumFileSwiper'],
  },
  { options: { right: [{ text: 'postNavButton' }] }, routes: ['addSchedule'] },
  {
    options: { right: [{ text: 'nextNavButton' }] },
    routes: [
      'keepScoreSelectDate',
      'baseballKeepScoreSelectDate',
      'generalSportsKeepScoreSelectDate',
      'generalSportsKeepScoreSelectDateForPbp',
      'keepScoreSelectLocation',
      'baseballKeepScoreSelectLocation',
      'generalSportsKeepScoreSelectLocation',
      'generalSportsKeepScoreSelectLocationForPbp',
      'keepScoreSelectOpponent',
      'baseballKeepScoreSelectOpponent',
      'generalSportsKeepScoreSelectOpponent',
      'generalSportsKeepScoreSelectOpponentForPbp',
      'keepScoreSelectSeason',
      'baseballKeepScoreSelectSeason',
      'generalSportsKeepScoreSelectSeason',
      'generalSportsKeepScoreSelectSeasonForPbp',
      'individualSportsKeepScoreSelectSeason',
      'keepScoreSelectTournament',
      'baseballKeepScoreSelectTournament',
      'generalSportsKeepScoreSelectTournament',
      'generalSportsKeepScoreSelectTournamentForPbp',
      'individualSportsKeepScoreSelectTournament',
      'keepScoreWriteRecap',
      'generalSportsKeepScoreWriteRecap',
      'keepScoreConfirm',
      'baseballKeepScoreSharingOption',
      'generalSportsKeepScoreSharingOptionForPbp',
      'baseballSetUpScoreSelectHalf',
      'baseballAddStats',
      'baseballScoreBoard',
      'keepScore',
      'generalSportsKeepScore',
      'individualSportsKeepScore',
      'keepScoreSelectLineups',
      'generalSportsKeepScoreSelectLineups',
    ],
  },
  { options: { left: ['close'] }, routes: ['generalSportsModeSelectScore'] },
  {
    options: { right: [{ text: 'doneNavButton' }] },
    routes: [
      'playByPlay',
      'editIndividualStats',
      'goalieEditIndividualStats',
      'basketballEditIndividualStats',
      'selectGoalieLineups',
      'keepScoreSharingOption',
      'generalSportsKeepScoreSharingOption',
      'addBaseballBenchMembers',
      'addBaseballOpponentBenchMembers',
      'baseballAddOpponentStats',
      'baseballEditBattingStats',
      'baseballEditPitchingStats',
      'baseballEditFieldingStats',
      'baseballSelectResultPlayer',
      'eventReminderCustomInterval',
      'reminderCustomInterval',
      'finalScore',
    ],
  },
  {
    options: { right: [{ text: 'saveNavButton' }] },
    routes: [
      ...saveForms,
      'editComment',
      'editRecap',
      'addGoal',
      'addCard',
      'addSubstitution',
      'editGoal',
      'editCard',
      'editSubstitution',
      'extraTime',
      'penaltyShootout',
      'generalPenaltyShootout',
      'addShot',
      'editShot',
      'addDraw',
      'editDraw',
      'addFaceOff',
      'editFaceOff',
      'addGroundBall',
      'editGroundBall',
      'addIntercept',
      'editIntercept',
      'addClear',
      'editClear',
      'addFoul',
      'editFoul',
      'editSetScore',
      'addGeneralCombatSportsScore',
      'editGeneralCombatSportsScore',
      'addGeneralCombatSportsMatchup',
      'editGeneralCombatSportsMatchup',
      'baseballChangePosition',
      'baseballPlayerSubstitution',
      'editBaseballScoreBoard',
      'repetitionSettingsCustomInterval',
      'teamProfile.editStepByStep.step2.navbarTitle',
    ],
  },
  {
    options: { title: '', right: [{ text: 'saveNavButton' }] },
    routes: ['addGeneralScore', 'editGeneralScore', 'addGeneralNetSportsGameStats', 'editGeneralNetSportsGameStats'],
  },
  { options: { right: ['settings'] }, routes: ['inviteFollowers'] },
  { options: { right: ['teamLogo'] }, routes: ['matchmaking.matchOffer.title'] },
  // From iOS 26 a swipe to the right goes back from anywhere on a screen, and so would a player's drag.
  {
    options: { right: [{ text: 'saveNavButton' }], isFixed: true },
    routes: [
      'editFormation',
      'baseballLineupsPositions',
      'baseballOpponentLineupsPositions',
      'baseballEditLineups',
      'editBaseballPositions',
    ],
  },
  { options: { isFixed: true }, routes: ['baseballSetUpScoreLineups', 'baseballSetUpScorePositions'] },
  {
    options: { right: [{ text: 'nextNavButton' }], isFixed: true },
    routes: ['baseballSetUpScoreOpponentLineups', 'baseballSetUpScoreOpponentPositions'],
  },
];

/** All have a close button at the left. */
const modal: OptionRows = [
  { options: { right: [{ text: 'postNavButton' }] }, routes: ['addPost', 'addAttendance', 'addPoll'] },
  {
    options: { right: [{ text: 'saveNavButton' }] },
    routes: [
      ...saveForms,
      'editPost',
      'editAttendance',
      'editPoll',
      'editSchedule',
      'editChoice',
      'selectScheduleToEdit',
      'editScore',
      'editScoreFromScoreTop',
      'editGeneralCombatSportsGameSettings',
      'addChatRoom',
      'editChatRoom',
      'selectChatMembers',
      'albumFile.editTitle.photo',
      'albumFile.editTitle.video',
      'searchEvents.title',
      'searchEvents.multiTitle',
    ],
  },
  { options: { right: [{ text: 'doneNavButton' }] }, routes: ['baseballSelectGameMvp'] },
  { options: { right: [{ text: 'saveNavButton' }], isFixed: true }, routes: ['addEvent', 'editEvent'] },
  {
    options: { title: 'finalScore', right: [{ text: 'saveNavButton' }] },
    routes: [
      'editBaseballFinalScore',
      'editFutsalFinalScore',
      'editFootballFinalScore',
      'editLacrosseFinalScore',
      'editCombatSportsFinalScore',
      'editNetSportsFinalScore',
    ],
  },
  { options: { isFixed: true }, routes: ['gift.shippingAddressInputNavbarTitle'] },
  { options: { right: ['help'], isFixed: true }, routes: ['mediaUploader.galleryTitle'] },
  { options: { isFixed: true }, routes: ['matchmaking.form.createTitle', 'matchmaking.form.editTitle'] },
  { options: { right: [{ text: 'matchmaking.filter.clear' }] }, routes: ['matchmaking.filter.title'] },
  {
    options: { hidden: true, isFixed: true },
    routes: [
      'eventsWelcomeSlide',
      'scoresWelcomeSlide',
      'albumWelcomeSlide',
      'inviteFollowerWelcomeSlide',
      'matchMakingWelcomeSlide',
      'teamCardWelcomeSlide',
      'publishTeam',
      'createTeamMemberIntroductionSlide',
    ],
  },
  { options: { hidden: true, isFull: true }, routes: ['selectAddingTeamModal'] },
  { options: { right: ['kebabMenu'], isFull: true }, routes: ['support'] },
  { options: { title: '', isFull: true }, routes: ['chatMessages'] },
  {
    options: { right: [{ text: 'doneNavButton' }], isFixed: true },
    routes: ['selectLineups', 'playByPlay', 'finalScore'],
  },
  { options: { right: [{ text: 'newTicket' }] }, routes: ['myTickets'] },
];

/** The tabs' first screens, and Root. */
const rootScreens: OptionRows = [
  { options: { hidden: true }, routes: ['root'] },
  {
    options: { left: ['drawer'], right: ['todos', 'notifications', 'chatRooms'] },
    routes: ['feed', 'events', 'scores', 'stats', 'album'],
  },
];
/** The feed of a user without a team. */
const withoutTeam: OptionRows = [{ options: { left: ['drawer'] }, routes: ['feed'] }];

/**
 * Turns rows into a lookup by name: each row becomes pairs of route and options, flatMap joins
 * them into one list, and the Map keeps the last pair of each name. Options are replaced, not
 * merged. In `pushed`, 'baseballLineupsPositions' first yields options with the SAVE button alone
 * and then those with the button and `isFixed`; the second object is what a lookup returns. A
 * route that is in no row gives undefined.
 */
const byRoute = (rows: OptionRows) =>
  new Map(rows.flatMap(({ options, routes }) => routes.map((name) => [name, options])));
/**
 * The tables are separate because one route may need other options in another place: 'playByPlay'
 * has a DONE button in both `push` and `modal` but is fixed in the latter alone; 'chatMessages'
 * has `noTabs` when pushed and `isFull` as a modal; 'feed' has three buttons at the right in
 * `root` and none in `withoutTeam`. No table falls back on another, so a route that is to have
 * options in a further place needs a row there too. All are built once, when the module loads.
 */
export const screenOptions = {
  push: byRoute(pushed),
  modal: byRoute(modal),
  root: byRoute(rootScreens),
  withoutTeam: byRoute(withoutTeam),
};
