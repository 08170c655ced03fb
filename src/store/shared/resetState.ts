import { resetState } from '../kit/rootActions';
import type { RootState } from '../kit/types';

/** `true` preserves a whole key, a list only those fields of it. */
type PreservedKeys = { readonly [K in keyof RootState]?: true | readonly (keyof RootState[K])[] };

/** Preserved when the user changes: device settings and dismissed hints. `auth` resets itself at sign-out. */
const deviceKeys = {
  app: true,
  route: true,
  auth: true,
  styles: true,
  drawer: true,
  badges: true,
  coachmarks: true,
  installation: true,
  attribution: true,
  weatherGuide: true,
  inviteMemberReminder: true,
  upcomings: ['showReminder'],
  event: ['isShowedPublishSettingPop'],
} satisfies PreservedKeys;

/** Preserved at a team switch. Everything else belongs to one team. */
const userKeys = {
  ...deviceKeys,
  currentTeam: true,
  myTeams: true,
  recentActiveTeams: true,
  team: true, // holds the form for a new team
  referral: true,
  teams: true,
  sports: true,
  teamLevels: true,
  credentials: true,
  signupForm: true,
  chat: ['badge'],
  chatOutbox: true,
  chatSession: true,
  // By games, which tell their teams.
  baseballPlays: true,
  unsavedScoreBoards: true,
  knownResults: true,
  activeEventTab: true,
  activeForm: true,
  uploadAlbumFiles: true, // an upload goes on, to the team that it was started in
  progressToast: true,
  zendeskTickets: true,
  zendeskTicket: true,
  zendeskUser: true,
} satisfies PreservedKeys;

/** For a team switch: drops everything that was loaded, selected or typed for the previous team. */
export const resetTeamState = () => resetState(userKeys);
/** For a sign-out or a change of user. */
export const resetUserState = () => resetState(deviceKeys);
/** For a 401: mostly the same user signs in again. `clearPreviousUser` resets the rest for another one. */
export const resetSessionState = () => resetState({ ...deviceKeys, knownResults: true });
