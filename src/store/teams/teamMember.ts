/*
 * Keeps one member of the current team: the loaded record, a form with the copy that it was filled
 * from, and the rows of the career table. Loads, registrations and saves put their reply into all
 * of these at once, while a removal leaves the record as it was. Writes build their request from
 * the form or from a freshly read record, and can recover when an earlier attempt was stored but
 * its reply was lost. The user's own notification switches go through here too, but show their
 * value in the current team's settings and reload the teams afterwards.
 */
import { errors, isPassing } from '@/api/errors';
import { UpdatePushNotificationDocument, type UpdatePushNotificationMutation } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { multipart } from '@/api/multipart';
import type { CreatedTeamMember, MemberInput, MemberSeasonStats, TeamMemberRecord, TeamRecord } from '@/api/records';
import { del, get, post, put } from '@/api/rest';
import { t } from '@/i18n/t';
import { editRecord } from '../kit/editRecord';
import { type Failed, type LoadState, recordReducers } from '../kit/loads';
import { read } from '../kit/read';
import { fillForm, refillForm } from '../kit/recordForm';
import type { ReadReply } from '../kit/request';
import { sendMerged } from '../kit/sendMerged';
import { type Subject, set, slice, storeError, subjectOf } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type SendInfo, type WriteThunk, write } from '../kit/write';
import { createRecord, deleteRecord } from '../kit/writeRecipes';
import { findSentRecord, knownOrNone } from '../shared/findSentRecord';
import { hasGeneralStats, subjectForUser } from '../shared/loadedMember';
import { optimisticToggle, type ToggleOptions } from '../shared/optimisticToggle';
import { currentTeamId, teamPath } from '../shared/paths';
import type { MemberGroups } from './memberGroups';
import type { NamedTeam } from './team';

/**
 * These keys are the ones that a `Member` is sure to have. The server's other fields, the id among
 * them, are missing until a record is loaded.
 */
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

/** What kind of member is being added; it decides which fields the form shows. */
export type AddAs = 'player' | 'family' | 'guest';
type MemberForm = Member & {
  /** Typed for a member who has no account yet. */
  email?: string;
  addAs?: AddAs;
};
/**
 * A family member is an ordinary 'member' with `isMyFamily` set; a guest differs by role.
 * `memberType` starts as 'player' for all three.
 */
const newMember = (addAs?: AddAs): MemberForm => ({
  ...blank(),
  role: addAs === 'guest' ? 'guest' : 'member',
  isMyFamily: addAs === 'family',
  addAs,
});

interface TeamMember extends LoadState<Member> {
  creating: boolean;
  /** Stays true until the next registration begins. */
  created: boolean;
  updating?: boolean;
  updated?: boolean;
  /**
   * Kept apart from `data`, so that unsaved typing doesn't change the profile.
   */
  formData: MemberForm;
  /** What the form was filled from. */
  formOriginal?: MemberForm;
  /** A row for each season, then the totals. */
  careerStatsDataSource: MemberSeasonStats[];
  /**
   * Whose record this is. A reply sets it to the id of the member that it brings.
   */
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

/**
 * Two seasons with totals give three rows, the last one under the translated label. Without
 * `careerStats` there are no rows, even if totals are there.
 */
const career = ({ careerStats, totalStats }: Member) =>
  careerStats ? [...careerStats, ...(totalStats ? [{ ...totalStats, name: t('totalStats') }] : [])] : [];
/**
 * Makes the reducer for replies that carry a member; `fields` are the flags that differ between
 * them. `refillForm` gets the slice as it was before the change, since it needs the old
 * `formOriginal` to tell what the user has edited.
 */
const storeMember =
  (fields: Partial<TeamMember>) =>
  // There is no reply if whoever is marked as having left was gone already.
  (s: TeamMember, { data = s.data as TeamMemberRecord }: { data: TeamMemberRecord }) =>
    set(s, {
      ...fields,
      updatedAt: Date.now(),
      subject: data.id,
      data,
      careerStatsDataSource: career(data),
      ...refillForm(s, data),
    });

const teamMember = slice('teamMember', initial, {
  ...recordReducers<TeamMember>(),
  LOAD_SUCCESS: storeMember({ loading: false, loaded: true }),
  CREATE: { created: false, creating: true, error: undefined },
  CREATE_SUCCESS: storeMember({ creating: false, created: true }),
  CREATE_FAIL: storeError({ creating: false, created: false }),
  UPDATE: { updating: true, updated: false, error: undefined },
  UPDATE_SUCCESS: storeMember({ updating: false, updated: true }),
  UPDATE_FAIL: storeError({ updating: false, updated: false }),
  DELETE: { loading: true, error: undefined },
  // Takes nothing from the reply, so the removed member stays in `data` until something replaces
  // or clears it.
  DELETE_SUCCESS: (s) => set(s, { loading: false, loaded: true, updatedAt: Date.now() }),
  DELETE_FAIL: storeError({ loading: false }),
  UPDATE_PUSH_NOTIFICATION_SUCCESS: (s, { data }: { data: UpdatePushNotificationMutation }) =>
    set(s, { data: { ...s.data, pushNotification: data.updatePushNotification.pushNotification } }),
  // The reply is a member's record, but just the setting is taken from it, so the rest of `data`,
  // such as loaded stats, stays.
  UPDATE_EMAIL_NOTIFICATION_SUCCESS: (s, { data }: { data: TeamMemberRecord }) =>
    set(s, { data: { ...s.data, emailNotification: data.emailNotification } }),
  UPDATE_NOTIFICATION_FAIL: (s, { error }: Failed) => set(s, { error }),
  // With member 7 loaded, asking for 9 gives a blank form that has the id 9. The id has to be
  // there, because `updateTeamMember` compares it before it saves; the other fields can follow
  // when the record is loaded.
  SET_FORMDATA: (s, { id }: { id: number }) =>
    set(s, fillForm<MemberForm>(s.data.id === id ? s.data : { ...blank(), id })),
  // A new member's form comes from no record, so the previous original must go too, or the form
  // would be compared with somebody else.
  CLEAR_FORMDATA: (s, { addAs }: { addAs?: AddAs }) => set(s, { formData: newMember(addAs), formOriginal: undefined }),
  CLEAR: initial,
  SET_FROM: (s, { from }: { from: TeamMember['from'] }) => set(s, { from }),
  UPDATE_IS_REGISTER_EMAIL: (s, { isRegisterEmail }: { isRegisterEmail: boolean }) => set(s, { isRegisterEmail }),
});

export { teamMember as teamMemberSlice };

export const clearTeamMember = () => teamMember.CLEAR();
/** Fills the form with the member of this id, as far as they are loaded. */
export const setTeamMemberFormData = (id: number) => teamMember.SET_FORMDATA({ id });
/** Begins a form for a new member. */
export const clearTeamMemberFormData = (addAs?: AddAs) => teamMember.CLEAR_FORMDATA({ addAs });
export const setTeamMemberFrom = (from: TeamMember['from']) => teamMember.SET_FROM({ from });
export const updateIsRegisterEmail = (isRegisterEmail: boolean) =>
  teamMember.UPDATE_IS_REGISTER_EMAIL({ isRegisterEmail });

const load = (subject: (s: RootState) => Subject, path: string): Thunk =>
  read(teamMember, {
    subject,
    begin: 'LOAD',
    // An id of 0 is falsy, so `fetchTeamMember()` without an argument doesn't meet this, and
    // neither does a state without a current team.
    need: (s) => currentTeamId(s) && subject(s),
    send: (s) => get(teamPath(s, `${path}?withoutStats=${hasGeneralStats(s)}`)),
  });
export const fetchTeamMember = (id = 0) => load(() => id, `teamMembers/${id}`);
export const fetchTeamMemberByUserId = (userId: number) =>
  load((s) => subjectForUser(userId, s.teamMember.data) ?? 0, `users/${userId}/teamMember`);

/**
 * The part of the request that registering and saving share. A guest is sent as 'player' whatever
 * type the form holds. Files with an id are left out, which leaves the newly picked ones.
 */
function formBody({ teamMember: { formData }, files }: RootState) {
  const { userName, number, position, bio, role, memberType, isMyFamily } = formData;
  const input: MemberInput = { number, position, bio };
  return {
    name: userName,
    ...input,
    role,
    memberType: role === 'guest' ? 'player' : memberType,
    family: isMyFamily,
    files: files.data.filter(({ id }) => !id),
  };
}

const formInput = (s: RootState) => [s.teamMember.formData, s.files.data];
const formFailureText = ({ teamMember }: RootState) => t('notSaved.member', { name: teamMember.formData.userName });

/** The form's member, if the server has registered them and only the reply was lost. */
async function findSentMember(
  s: RootState,
  readReply: ReadReply,
  info: SendInfo,
): Promise<CreatedTeamMember | undefined> {
  const { userName, number, position, bio, role, memberType, isMyFamily } = s.teamMember.formData;
  const groups = await readReply<MemberGroups>(get(teamPath(s, 'teamMembersAndGuestsByTypes')));
  // A guest is looked up among the guests and anybody else among the members, whose groups are
  // flattened into one list that keeps their `loaded` flag.
  const getKnown = ({ guests, teamMembers: { loaded, data } }: RootState) =>
    knownOrNone(role === 'guest' ? guests : { loaded, data: Object.values(data).flat() }, info);
  // For a guest `memberType` is left out of the comparison: `formBody` sends 'player' for them, so
  // the form's own value may differ from the stored one.
  const typed = { userName, number, position, bio, role, isMyFamily, ...(role !== 'guest' && { memberType }) };
  // If files were picked, a row without a picture can't be the member who was sent with them.
  // Without files, every row stays a candidate.
  const alike = Object.values(groups)
    .flat()
    .filter((row) => row.userProfileImage.String || !s.files.data.length);
  const sent = findSentRecord(alike, getKnown, info, typed);
  // The rows of the groups are shaped differently from the reply to a registration, so its `name`
  // and `profileImage` are added here.
  return sent && { ...sent, name: userName, profileImage: sent.userProfileImage.String };
}

/** Registers somebody without an invitation. */
export const createTeamMember = (): WriteThunk<TeamMemberRecord> => (dispatch, getState) =>
  dispatch(
    write(teamMember, {
      input: formInput,
      failureText: formFailureText,
      changes: 'member',
      begin: 'CREATE',
      need: currentTeamId,
      ...createRecord({
        form: 'teamMember.formData',
        find: findSentMember,
        send: (s) => post(teamPath(s, 'teamMembers'), multipart(formBody(s))),
        // For a member whom `findSentMember` has found: the form is saved over them instead of
        // registering them a second time.
        update: (s, { id }) => put(teamPath(s, `teamMembers/${id}`), multipart(formBody(s))),
      }),
      clearForm: (actions) => actions.clearFiles(),
      // `data` is from the state at sending, thus the earlier member. Say 7 was open and 12 was
      // registered: the reply has made 12 the subject, so 7 is loaded again. If the subject is no
      // longer 12, something else has taken the slice over and is left alone.
      then(created, actions, _dispatch, { teamMember: { data } }) {
        // They have taken the place of the member whose profile may be open.
        if (data.id && subjectOf(getState().teamMember) === created.id) void actions.fetchTeamMember(data.id);
      },
    }),
  );

const memberPath = (s: RootState, id: number | undefined, query: string) => teamPath(s, `teamMembers/${id}?${query}`);
/**
 * The record as the server has it now, without stats. Both saving the form and marking somebody as
 * having left start from it.
 */
const loadStored = (s: RootState, id: number | undefined, readReply: ReadReply) =>
  readReply<TeamMemberRecord>(get(memberPath(s, id, 'withoutStats=true')));

/** Saves the form, which must have been filled with the member of this id. */
export const updateTeamMember = (id: number): WriteThunk<TeamMemberRecord> =>
  write(teamMember, {
    subject: () => id,
    input: formInput,
    failureText: formFailureText,
    changes: 'member',
    begin: 'UPDATE',
    // The path takes its id from the argument and the body comes from the form. Without this
    // comparison, the form of member 7 could be saved over member 9.
    need: (s) => currentTeamId(s) && s.teamMember.formData.id === id,
    ...editRecord({
      record: () => `teamMember/${id}`,
      form: 'teamMember.formData',
      pictureOf: () => 'portrait',
      load: (s, readReply) => loadStored(s, id, readReply),
      send: (s) => {
        // The address is added here and not in `formBody`, because a registration uses that too
        // and sends none.
        const { email = '' } = s.teamMember.formData;
        return put(teamPath(s, `teamMembers/${id}`), multipart({ email, ...formBody(s) }));
      },
    }),
    // Looks at the form as it was sent. The one in the slice may have taken over the address from
    // the reply by now, and `userEmail` would no longer be empty.
    then(_, actions, _dispatch, { teamMember: { formData } }) {
      if (!formData.userEmail && formData.email) actions.updateIsRegisterEmail(true);
    },
  });

/** The options of a write that takes the member out of the team. */
const leaving = (
  { id, userId }: Member,
  addFollower: boolean,
  send: (s: RootState, readReply: ReadReply, info: SendInfo) => Promise<Response | TeamMemberRecord>,
) => ({
  subject: () => id,
  ...deleteRecord('member', `teamMember/${id}`),
  input: () => [addFollower],
  need: (s: RootState) => currentTeamId(s) && id,
  // Sends the request and, if it fails, finds out whether an earlier attempt had already taken the
  // user out of the team.
  async send(s: RootState, readReply: ReadReply, info: SendInfo) {
    try {
      return await readReply.last<TeamMemberRecord>(send(s, readReply, info));
    } catch (error) {
      // The question makes sense just for users who leave by themselves, after an attempt that may
      // have been stored, and with an error that won't pass by itself. Otherwise the error stands.
      if (!info.mayBeStored || userId !== s.auth.user?.id || isPassing(error)) throw error;
      // The team refuses everything to its former members, also to leave it once more after a lost reply.
      const teams = await readReply<TeamRecord[]>(get('myteams'));
      // If the team is still in the user's list, the refusal had another cause and is passed on.
      // If it isn't, the 404 says that the member is gone already.
      throw teams.some((team) => team.id === currentTeamId(s)) ? error : errors(404);
    }
  },
});

/** Removes the member; the team may keep them as a follower. */
export const deleteTeamMember = (member: Member, addFollower: boolean): WriteThunk =>
  write(teamMember, {
    ...leaving(member, addFollower, (s) => del(memberPath(s, member.id, `addFollower=${addFollower}`))),
    failureText: () => t('notDeleted.member', { name: member.userName }),
    begin: 'DELETE',
  });

/** Marks the member as having left the team, which keeps their records. */
export const teamMemberHasLeft = (member: Member, addFollower: boolean): WriteThunk =>
  write(teamMember, {
    ...leaving(member, addFollower, (s, readReply, info) =>
      sendMerged({
        readReply,
        read: () => loadStored(s, member.id, readReply),
        // A date that is already stored wins, so marking the same member again doesn't move the
        // day on which they left.
        merge: (stored) => ({ ...stored, leftAt: stored.leftAt || new Date().toISOString() }),
        // Sends the whole record that was just read, so fields changed elsewhere since the profile
        // was opened aren't set back.
        send: (left) => put(memberPath(s, member.id, `addFollower=${addFollower}`), left),
        unsent: (stored) => stored,
        info,
      }),
    ),
    failureText: () => t('notSaved.memberLeft', { name: member.userName }),
    begin: 'UPDATE',
  });

/** A demo team is joined at once, without an application. */
export const joinDemoTeam = ({ id, name }: NamedTeam): WriteThunk =>
  write(teamMember, {
    input: () => [id],
    failureText: () => t('notSaved.joinTeam', { name }),
    begin: 'CREATE',
    // A `NamedTeam` may come without an id, and the request needs the user's id as well.
    need: (s) => id && s.auth.user,
    send: ({ auth }) => post(`teams/${id}/teamMembers`, { teamId: id, userId: auth.user?.id }),
    then: async (_, actions, _dispatch, { currentTeam }) => {
      // A user without a team waits for this one.
      await (currentTeam.id ? actions.refreshMyTeams() : actions.fetchMyTeams());
      // Comes after the awaited reload, so the scene isn't switched before the team list has been
      // fetched again.
      actions.toggleAuthScene(false);
    },
  });

/** The user's own setting for the current team. When it can't be saved, the switch goes back to what is stored. */
const mainSwitch =
  (field: 'allPush' | 'allEmail', isOn: boolean, send: (options: ToggleOptions) => WriteThunk): WriteThunk =>
  (dispatch, getState) => {
    // The team at the moment of the switch. The user may go to another team while the request is
    // under way.
    const { id } = getState().currentTeam;
    // Runs again when the switch has to go back, so it reads the current team anew: a late result
    // for team 3 must not change the setting shown for team 5.
    const show =
      (value: boolean): Thunk<unknown> =>
      (_dispatch, getNow, actions) =>
        getNow().currentTeam.id === id && actions.change(`notificationSetting.${field}`, value);
    // Keeps the toggle's own `then` and runs it first. The reload that follows also renews the
    // current team's record, which holds the setting.
    const sendAndReload = ({ then, ...options }: ToggleOptions) =>
      send({
        ...options,
        then(reply, actions, scoped) {
          then(reply, actions, scoped);
          return actions.refreshMyTeams();
        },
      });
    // The name tells teams and settings apart: `teams/3/allPush` and `teams/3/allEmail` are
    // separate toggles.
    return dispatch(optimisticToggle({ name: `teams/${id}/${field}`, isOn, show, send: sendAndReload }));
  };
export const updatePushNotification = (on: boolean, deviceToken?: string): WriteThunk =>
  mainSwitch('allPush', on, (options) =>
    write(teamMember, {
      ...options,
      failureText: 'notSaved.teamPush',
      ok: 'UPDATE_PUSH_NOTIFICATION_SUCCESS',
      fail: 'UPDATE_NOTIFICATION_FAIL',
      need: currentTeamId,
      // A GraphQL request has no team in its path, so the team's id is handed over separately.
      send: (s) => request(UpdatePushNotificationDocument, { on, deviceToken }, currentTeamId(s)),
    }),
  );
export const updateEmailNotification = (emailNotification: boolean): WriteThunk =>
  mainSwitch('allEmail', emailNotification, (options) =>
    write(teamMember, {
      ...options,
      failureText: 'notSaved.teamEmail',
      ok: 'UPDATE_EMAIL_NOTIFICATION_SUCCESS',
      fail: 'UPDATE_NOTIFICATION_FAIL',
      need: currentTeamId,
      send: (s) => put(teamPath(s, 'emailNotification'), { emailNotification }),
    }),
  );
