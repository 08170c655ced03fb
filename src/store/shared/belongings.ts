import { resetState } from '../kit/rootActions';
import type { RootState } from '../kit/types';

/** Whole keys, or some fields of them. */
type Kept = { readonly [K in keyof RootState]?: true | readonly (keyof RootState[K])[] };

/** What stays on the phone whoever uses it. The session has its own end, and hints that were seen stay seen. */
const ofPhone = {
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
  matchOffers: ['tutorialHidden'],
} satisfies Kept;

/** What a user takes along from team to team. All else is one team's. */
const ofUser = {
  ...ofPhone,
  currentTeam: true,
  myTeams: true,
  recentActiveTeams: true,
  team: true, // the form of a team that is still to come
  referral: true,
  teams: true,
  sports: true,
  teamLevels: true,
  credentials: true,
  signupForm: true,
  chat: ['badge'],
  activeEventTab: true,
  activeForm: true,
  zendeskTickets: true,
  zendeskTicket: true,
  zendeskUser: true,
} satisfies Kept;

/** For a team switch: nothing that was loaded, chosen or typed for the former team is left. */
export const forgetTeam = () => resetState(ofUser);
/** For the next user of this phone. */
export const forgetUser = () => resetState(ofPhone);
