import { UpdatePushNotificationDocument, type UpdatePushNotificationMutation } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { multipart } from '@/api/multipart';
import type { CreatedTeamMember, MemberSeasonStats, TeamMemberRecord } from '@/api/records';
import { del, get, post, put } from '@/api/rest';
import { t } from '@/i18n/t';
import { type Failed, type Loads, loads } from '../kit/loads';
import { once } from '../kit/once';
import { read } from '../kit/read';
import { set, slice, storeError } from '../kit/slice';
import type { Actions, RootState, Thunk } from '../kit/types';
import { write } from '../kit/write';
import { team, teamPath } from '../shared/subjects';
import { hasGeneralStats, refreshHeldMember } from './heldMember';

const blank = () => ({
  userId: 0,
  userName: '',
  userEmail: '',
  userProfileImage: { String: '', Valid: false },
  role: 'member' as TeamMemberRecord['role'],
  number: '',
  position: '',
  bio: '',
  memberType: 'player' as TeamMemberRecord['memberType'],
  pushNotification: true,
  emailNotification: true,
  isMyFamily: false,
});
type Member = ReturnType<typeof blank> & Partial<CreatedTeamMember>;

export type MemberForm = Member & {
  /** Typed for a member who has no account yet. */
  email?: string;
  /** Which way of adding opened the form; it decides what is asked. */
  addAs?: 'player' | 'family' | 'guest';
};

type Asked = { teamMemberId: number } | { userId: number };

interface TeamMember extends Loads<Member> {
  creating: boolean;
  /** Until the next registration begins. */
  created: boolean;
  updating?: boolean;
  updated?: boolean;
  formData: MemberForm;
  /** The seasons of the career, and all of them together. */
  careerStatsDataSource: MemberSeasonStats[];
  /** Whom the last load asked for: by the member's id, or by that of the account. */
  asked?: Asked;
  /** Where the profile was opened from. */
  from?: 'family' | '';
  /** A save has just given an address to a member without one. */
  isRegisterEmail: boolean;
}
const initial = (): TeamMember => ({
  loaded: false,
  creating: false,
  created: false,
  data: blank(),
  formData: blank(),
  careerStatsDataSource: [],
  isRegisterEmail: false,
});

const career = ({ careerStats, totalStats }: Member) =>
  careerStats ? [...careerStats, ...(totalStats ? [{ ...totalStats, name: t('totalStats') }] : [])] : [];
const holds =
  (fields: Partial<TeamMember>) =>
  (s: TeamMember, { data }: { data: TeamMemberRecord }) =>
    set(s, { ...fields, updatedAt: Date.now(), data, careerStatsDataSource: career(data) });

const teamMember = slice('teamMember', initial, {
  ...loads<TeamMember>(),
  LOAD: (s, { asked }: { asked: Asked }) => set(s, { loading: true, error: undefined, asked }),
  LOAD_SUCCESS: holds({ loading: false, loaded: true }),
  CREATE: { created: false, creating: true, error: undefined },
  CREATE_SUCCESS: holds({ creating: false, created: true }),
  CREATE_FAIL: storeError({ creating: false, created: false }),
  UPDATE: { updating: true, updated: false, error: undefined },
  UPDATE_SUCCESS: holds({ updating: false, updated: true }),
  UPDATE_FAIL: storeError({ updating: false, updated: false }),
  DELETE: { loading: true, error: undefined },
  DELETE_SUCCESS: (s) => set(s, { loading: false, loaded: true, updatedAt: Date.now() }),
  DELETE_FAIL: storeError({ loading: false }),
  UPDATE_PUSH_NOTIFICATION_SUCCESS: (s, { data }: { data: UpdatePushNotificationMutation }) =>
    set(s, { data: { ...s.data, pushNotification: data.updatePushNotification.pushNotification } }),
  UPDATE_EMAIL_NOTIFICATION_SUCCESS: (s, { data }: { data: TeamMemberRecord }) =>
    set(s, { data: { ...s.data, emailNotification: data.emailNotification } }),
  UPDATE_NOTIFICATION_FAIL: (s, { error }: Failed) => set(s, { error }),
  SET_FORMDATA: (s) => set(s, { formData: s.data }),
  CLEAR_FORMDATA: (s) => set(s, { formData: blank() }),
  CLEAR: initial,
  SET_FROM: (s, { from }: { from: TeamMember['from'] }) => set(s, { from }),
  UPDATE_IS_REGISTER_EMAIL: (s, { isRegisterEmail }: { isRegisterEmail: boolean }) => set(s, { isRegisterEmail }),
});

export { teamMember as teamMemberSlice };

export const clearTeamMember = () => teamMember.CLEAR();
/** The editor begins with the member as loaded. */
export const setTeamMemberFormData = () => teamMember.SET_FORMDATA();
export const clearTeamMemberFormData = () => teamMember.CLEAR_FORMDATA();
export const setTeamMemberFrom = (from: TeamMember['from']) => teamMember.SET_FROM({ from });
export const updateIsRegisterEmail = (isRegisterEmail: boolean) =>
  teamMember.UPDATE_IS_REGISTER_EMAIL({ isRegisterEmail });

const load = (path: string, id: number, asked: Asked): Thunk =>
  read(teamMember, {
    begin: 'LOAD',
    with: { asked },
    need: (s) => team(s) && id,
    send: (s) => get(teamPath(s, `${path}?withoutStats=${hasGeneralStats(s)}`)),
  });
export const fetchTeamMember = (id = 0) => load(`teamMembers/${id}`, id, { teamMemberId: id });
export const fetchTeamMemberByUserId = (userId: number) => load(`users/${userId}/teamMember`, userId, { userId });

function form({ teamMember: { formData }, files }: RootState) {
  const { userName, number, position, bio, role, memberType, isMyFamily } = formData;
  return {
    name: userName,
    number,
    position,
    bio,
    role,
    memberType: role === 'guest' ? 'player' : memberType,
    family: isMyFamily,
    files: files.data.filter(({ id }) => !id),
  };
}

const reloadLists = (actions: Actions) =>
  Promise.all([
    actions.fetchTeamMembers(),
    actions.fetchMyTeams(),
    actions.fetchMyFamilyMembers(),
    actions.fetchGuests(),
  ]);

/** Registers somebody without an invitation. */
export const createTeamMember = (): Thunk =>
  once(
    (s) => ['createTeamMember', team(s), s.teamMember.formData],
    write(teamMember, {
      begin: 'CREATE',
      need: team,
      send: (s) => post(teamPath(s, 'teamMembers'), multipart(form(s))),
      input: (s) => [s.files.data],
      clearForm: (actions) => actions.clearFiles(),
      then: (_, actions, dispatch, before) => {
        dispatch(refreshHeldMember(before));
        return reloadLists(actions);
      },
    }),
  );

const heldMember = (s: RootState) => team(s) && s.teamMember.loaded;

export const updateTeamMember = (): Thunk =>
  once(
    (s) => ['updateTeamMember', team(s), s.teamMember.formData, s.files.data],
    write(teamMember, {
      begin: 'UPDATE',
      need: heldMember,
      send: (s) => {
        const { id, email = '' } = s.teamMember.formData;
        return put(teamPath(s, `teamMembers/${id}`), multipart({ email, ...form(s) }));
      },
      then: (_, actions, _dispatch, { teamMember: { data, formData } }) => {
        if (!data.userEmail && formData.email) actions.updateIsRegisterEmail(true);
        return reloadLists(actions);
      },
    }),
  );

/** Without the user in it, a team is no longer one of theirs. */
async function afterLeaving({ teamMember: { data }, auth, currentTeam }: RootState, actions: Actions) {
  if (data.userId === auth.user?.id) await actions.deleteRecentActiveTeam(currentTeam.id!);
  await reloadLists(actions);
}

/** Removes the held member; the team may keep them as a follower. */
export const deleteTeamMember = (addFollower: boolean): Thunk =>
  once(
    (s) => ['deleteTeamMember', team(s), s.teamMember.data.id],
    write(teamMember, {
      begin: 'DELETE',
      need: heldMember,
      send: (s) => del(teamPath(s, `teamMembers/${s.teamMember.data.id}?addFollower=${addFollower}`)),
      then: (_, actions, _dispatch, before) => afterLeaving(before, actions),
    }),
  );

/** The held member has left the team, which keeps their records. */
export const teamMemberHasLeft = (addFollower: boolean): Thunk =>
  once(
    (s) => ['teamMemberHasLeft', team(s), s.teamMember.data.id],
    write(teamMember, {
      begin: 'UPDATE',
      need: heldMember,
      send: (s) => {
        const { data } = s.teamMember;
        const path = teamPath(s, `teamMembers/${data.id}?addFollower=${addFollower}`);
        return put(path, { ...data, leftAt: new Date().toISOString() });
      },
      then: (_, actions, _dispatch, before) => afterLeaving(before, actions),
    }),
  );

/** The user joins the demo team that they are looking at. */
export const joinDemoTeam = (): Thunk =>
  once(
    (s) => ['joinDemoTeam', s.team.data.id],
    write(teamMember, {
      begin: 'CREATE',
      need: (s) => s.team.loaded && s.auth.user,
      send: ({ team: { data }, auth }) =>
        post(`teams/${data.id}/teamMembers`, { teamId: data.id, userId: auth.user?.id }),
      then: (_, actions) => Promise.all([actions.fetchTeamMembers(), actions.fetchMyTeams()]),
    }),
  );

/** The user's own setting for the current team. When it can't be saved, the switch goes back. */
export const updatePushNotification = (on: boolean, deviceToken?: string): Thunk =>
  read(teamMember, {
    ok: 'UPDATE_PUSH_NOTIFICATION_SUCCESS',
    fail: 'UPDATE_NOTIFICATION_FAIL',
    need: team,
    send: (s) => request(UpdatePushNotificationDocument, { on, deviceToken }, team(s)),
    then: ({ updatePushNotification: { pushNotification } }, actions) => {
      actions.change('notificationSetting.allPush', pushNotification);
      return actions.fetchMyTeams();
    },
    otherwise: (_, actions) => actions.change('notificationSetting.allPush', !on),
  });
export const updateEmailNotification = (emailNotification: boolean): Thunk =>
  read(teamMember, {
    ok: 'UPDATE_EMAIL_NOTIFICATION_SUCCESS',
    fail: 'UPDATE_NOTIFICATION_FAIL',
    need: team,
    send: (s) => put(teamPath(s, 'emailNotification'), { emailNotification }),
    then: (_, actions) => actions.fetchMyTeams(),
    otherwise: (_, actions) => actions.change('notificationSetting.allEmail', !emailNotification),
  });
