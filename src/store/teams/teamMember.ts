import { isInputRefused } from '@/api/errors';
import { UpdatePushNotificationDocument, type UpdatePushNotificationMutation } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { multipart } from '@/api/multipart';
import type { CreatedTeamMember, MemberSeasonStats, TeamMemberRecord } from '@/api/records';
import { del, get, post, put } from '@/api/rest';
import { t } from '@/i18n/t';
import { editRecord, hasFileChanges } from '../kit/editRecord';
import { ignoreNotFound } from '../kit/ignoreNotFound';
import { type Failed, type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import type { ReadReply } from '../kit/request';
import { type Subject, set, slice, storeError } from '../kit/slice';
import type { Actions, RootState, Thunk } from '../kit/types';
import { type ResendInfo, type WriteThunk, write } from '../kit/write';
import { findSentRecord } from '../shared/findSentRecord';
import { hasGeneralStats, refreshLoadedMember, userSubject } from '../shared/loadedMember';
import { currentTeamId, teamPath } from '../shared/paths';
import type { MemberGroups } from './memberGroups';
import type { NamedTeam } from './team';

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
export type Member = ReturnType<typeof blank> & Partial<CreatedTeamMember>;

export type MemberForm = Member & {
  /** Typed for a member who has no account yet. */
  email?: string;
  /** What kind of member is being added; it decides which fields the form shows. */
  addAs?: 'player' | 'family' | 'guest';
};

interface TeamMember extends LoadState<Member> {
  creating: boolean;
  /** Stays true until the next registration begins. */
  created: boolean;
  updating?: boolean;
  updated?: boolean;
  formData: MemberForm;
  /** A row for each season, then the totals. */
  careerStatsDataSource: MemberSeasonStats[];
  subject?: Subject;
  /** Where the profile was opened from. */
  from?: 'family' | '';
  /** A save has just given an e-mail address to a member who had none. */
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
const storeMember =
  (fields: Partial<TeamMember>) =>
  (s: TeamMember, { data }: { data: TeamMemberRecord }) =>
    set(s, { ...fields, updatedAt: Date.now(), subject: data.id, data, careerStatsDataSource: career(data) });
/** A new form doesn't show the field errors of the last one. */
const withForm = (s: TeamMember, formData: MemberForm) =>
  set(s, { formData, error: isInputRefused(s.error) ? undefined : s.error });

const teamMember = slice('teamMember', initial, {
  ...loadReducers<TeamMember>(),
  LOAD_SUCCESS: storeMember({ loading: false, loaded: true }),
  CREATE: { created: false, creating: true, error: undefined },
  CREATE_SUCCESS: storeMember({ creating: false, created: true }),
  CREATE_FAIL: storeError({ creating: false, created: false }),
  UPDATE: { updating: true, updated: false, error: undefined },
  UPDATE_SUCCESS: storeMember({ updating: false, updated: true }),
  UPDATE_FAIL: storeError({ updating: false, updated: false }),
  DELETE: { loading: true, error: undefined },
  DELETE_SUCCESS: (s) => set(s, { loading: false, loaded: true, updatedAt: Date.now() }),
  DELETE_FAIL: storeError({ loading: false }),
  UPDATE_PUSH_NOTIFICATION_SUCCESS: (s, { data }: { data: UpdatePushNotificationMutation }) =>
    set(s, { data: { ...s.data, pushNotification: data.updatePushNotification.pushNotification } }),
  UPDATE_EMAIL_NOTIFICATION_SUCCESS: (s, { data }: { data: TeamMemberRecord }) =>
    set(s, { data: { ...s.data, emailNotification: data.emailNotification } }),
  UPDATE_NOTIFICATION_FAIL: (s, { error }: Failed) => set(s, { error }),
  SET_FORMDATA: (s) => withForm(s, s.data),
  CLEAR_FORMDATA: (s) => withForm(s, blank()),
  CLEAR: initial,
  SET_FROM: (s, { from }: { from: TeamMember['from'] }) => set(s, { from }),
  UPDATE_IS_REGISTER_EMAIL: (s, { isRegisterEmail }: { isRegisterEmail: boolean }) => set(s, { isRegisterEmail }),
});

export { teamMember as teamMemberSlice };

export const clearTeamMember = () => teamMember.CLEAR();
/** Fills the form with the loaded member. */
export const setTeamMemberFormData = () => teamMember.SET_FORMDATA();
export const clearTeamMemberFormData = () => teamMember.CLEAR_FORMDATA();
export const setTeamMemberFrom = (from: TeamMember['from']) => teamMember.SET_FROM({ from });
export const updateIsRegisterEmail = (isRegisterEmail: boolean) =>
  teamMember.UPDATE_IS_REGISTER_EMAIL({ isRegisterEmail });

const load = (path: string, subject: Subject): Thunk =>
  read(teamMember, {
    subject: () => subject,
    begin: 'LOAD',
    need: (s) => currentTeamId(s) && subject,
    send: (s) => get(teamPath(s, `${path}?withoutStats=${hasGeneralStats(s)}`)),
  });
export const fetchTeamMember = (id = 0) => load(`teamMembers/${id}`, id);
export const fetchTeamMemberByUserId = (userId: number) => load(`users/${userId}/teamMember`, userSubject(userId));

function formBody({ teamMember: { formData }, files }: RootState) {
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

const formInput = (s: RootState) => [s.teamMember.formData, s.files.data];
const formFailureText = ({ teamMember }: RootState) => t('notSaved.member', { name: teamMember.formData.userName });

function reloadLists(actions: Actions) {
  actions.setStatsOutdated(); // they name the members
  return Promise.all([
    actions.fetchTeamMembers(),
    actions.fetchMyTeams(),
    actions.refreshMyFamilyMembers(),
    actions.fetchGuests(),
  ]);
}

const sendMember = (s: RootState) => post(teamPath(s, 'teamMembers'), multipart(formBody(s)));

/** The form's member, if the server has registered them and only the reply was lost. */
async function findSentMember(
  s: RootState,
  readReply: ReadReply,
  info: ResendInfo,
): Promise<CreatedTeamMember | undefined> {
  const { userName, number, role } = s.teamMember.formData;
  const groups = await readReply<MemberGroups>(get(teamPath(s, 'teamMembersAndGuestsByTypes')));
  const { loaded, data } = s.teamMembers;
  const known = role === 'guest' ? s.guests : { loaded, data: Object.values(data).flat() };
  const isSame = (row: TeamMemberRecord) => row.userName === userName && row.number === number && row.role === role;
  const sent = findSentRecord(Object.values(groups).flat(), known, info, isSame);
  return sent && { ...sent, name: userName, profileImage: sent.userProfileImage.String };
}

/** Registers somebody without an invitation. */
export const createTeamMember = (): WriteThunk<TeamMemberRecord> =>
  write(teamMember, {
    input: formInput,
    failureText: formFailureText,
    begin: 'CREATE',
    need: currentTeamId,
    send: sendMember,
    resend: async (s, ...about) => (await findSentMember(s, ...about)) ?? sendMember(s),
    clearForm: (actions) => actions.clearFiles(),
    then: (created, actions, dispatch, before) => {
      dispatch(refreshLoadedMember(before, created.id));
      return reloadLists(actions);
    },
  });

const aboutMember = (id: number | undefined) => ({ subject: () => id, overwrites: () => `teamMember/${id}` });

/** Saves the form, which must have been filled with the member of this id. */
export const updateTeamMember =
  (id: number): WriteThunk<TeamMemberRecord> =>
  (dispatch, getState) =>
    dispatch(
      write(teamMember, {
        subject: () => id,
        input: formInput,
        failureText: formFailureText,
        begin: 'UPDATE',
        need: (s) => currentTeamId(s) && s.teamMember.formData.id === id,
        ...editRecord({
          record: () => `teamMember/${id}`,
          form: 'teamMember.formData',
          original: (s) => s.teamMember.data,
          hasOtherChanges: hasFileChanges,
          load: (s, readReply) => readReply<TeamMemberRecord>(get(teamPath(s, `teamMembers/${id}?withoutStats=true`))),
          send: (s) => {
            const { email = '' } = s.teamMember.formData;
            return put(teamPath(s, `teamMembers/${id}`), multipart({ email, ...formBody(s) }));
          },
        }),
        then: (saved, actions, _dispatch, { teamMember: { formData } }) => {
          if (!formData.userEmail && formData.email) actions.updateIsRegisterEmail(true);
          // The profile was left and opened again during the save, so the reply was not stored.
          const { subject, data } = getState().teamMember;
          if (subject === id && data !== saved) actions.fetchTeamMember(id);
          return reloadLists(actions);
        },
      }),
    );

async function afterLeaving(member: Member, { auth, currentTeam }: RootState, actions: Actions) {
  if (member.userId === auth.user?.id) await actions.deleteRecentActiveTeam(currentTeam.id!);
  await reloadLists(actions);
}

/** Removes the member; the team may keep them as a follower. */
export function deleteTeamMember(member: Member, addFollower: boolean): WriteThunk {
  const send = (s: RootState) => del(teamPath(s, `teamMembers/${member.id}?addFollower=${addFollower}`));
  return write(teamMember, {
    ...aboutMember(member.id),
    input: () => [addFollower],
    failureText: () => t('notDeleted.member', { name: member.userName }),
    begin: 'DELETE',
    need: (s) => currentTeamId(s) && member.id,
    send,
    resend: (s) => ignoreNotFound(send(s)),
    then: (_, actions, _dispatch, before) => afterLeaving(member, before, actions),
  });
}

/** Marks the member as having left the team, which keeps their records. */
export const teamMemberHasLeft = (member: Member, addFollower: boolean): WriteThunk =>
  write(teamMember, {
    ...aboutMember(member.id),
    input: () => [addFollower],
    failureText: () => t('notSaved.memberLeft', { name: member.userName }),
    begin: 'UPDATE',
    need: (s) => currentTeamId(s) && member.id,
    send: (s) =>
      put(teamPath(s, `teamMembers/${member.id}?addFollower=${addFollower}`), {
        ...member,
        leftAt: new Date().toISOString(),
      }),
    then: (_, actions, _dispatch, before) => afterLeaving(member, before, actions),
  });

/** A demo team is joined at once, without an application. */
export const joinDemoTeam = ({ id, name }: NamedTeam): WriteThunk =>
  write(teamMember, {
    input: () => [id],
    failureText: () => t('notSaved.joinTeam', { name }),
    begin: 'CREATE',
    need: (s) => id && s.auth.user,
    send: ({ auth }) => post(`teams/${id}/teamMembers`, { teamId: id, userId: auth.user?.id }),
    then: async (created, actions, dispatch, before) => {
      dispatch(refreshLoadedMember(before, created.id));
      await Promise.all([actions.fetchTeamMembers(), actions.fetchMyTeams()]);
      actions.toggleAuthScene(false);
    },
  });

/** The user's own setting for the current team. When it can't be saved, the switch goes back. */
export const updatePushNotification = (on: boolean, deviceToken?: string): WriteThunk =>
  write(teamMember, {
    input: () => [on, deviceToken],
    failureText: 'notSaved.teamPush',
    queue: () => 'pushNotification',
    overwrites: () => 'pushNotification',
    ok: 'UPDATE_PUSH_NOTIFICATION_SUCCESS',
    fail: 'UPDATE_NOTIFICATION_FAIL',
    need: currentTeamId,
    send: (s) => request(UpdatePushNotificationDocument, { on, deviceToken }, currentTeamId(s)),
    then: ({ updatePushNotification: { pushNotification } }, actions) => {
      actions.change('notificationSetting.allPush', pushNotification);
      return actions.fetchMyTeams();
    },
    otherwise: (_, actions) => actions.change('notificationSetting.allPush', !on),
  });
export const updateEmailNotification = (emailNotification: boolean): WriteThunk =>
  write(teamMember, {
    input: () => [emailNotification],
    failureText: 'notSaved.teamEmail',
    queue: () => 'emailNotification',
    overwrites: () => 'emailNotification',
    ok: 'UPDATE_EMAIL_NOTIFICATION_SUCCESS',
    fail: 'UPDATE_NOTIFICATION_FAIL',
    need: currentTeamId,
    send: (s) => put(teamPath(s, 'emailNotification'), { emailNotification }),
    then: (_, actions) => {
      actions.change('notificationSetting.allEmail', emailNotification); // a failure before a retry had put it back
      return actions.fetchMyTeams();
    },
    otherwise: (_, actions) => actions.change('notificationSetting.allEmail', !emailNotification),
  });
