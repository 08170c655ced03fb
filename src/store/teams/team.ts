import { getErrorMessage } from '@/api/errors';
import { multipart } from '@/api/multipart';
import type { CitySuggestion, NullString, TeamForm as SentTeam, TeamRecord } from '@/api/records';
import { del, get, post, put } from '@/api/rest';
import { t } from '@/i18n/t';
import { trackAttribution } from '@/platform/attribution';
import { logEvent } from '@/platform/logEvent';
import { isOtherSport } from '@/sports/sports';
import { type FormFile, teamPictureOf } from '@/utils/files';
import { editRecord } from '../kit/editRecord';
import { tellUser } from '../kit/failures';
import { loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { refillForm } from '../kit/recordForm';
import type { ReadReply } from '../kit/request';
import { type Subject, set, slice, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type SendInfo, type WriteThunk, write } from '../kit/write';
import { createRecord, deleteRecord } from '../kit/writeRecipes';
import { findSentRecord, knownOrNone } from '../shared/findSentRecord';

/** A team in a form. A new one lacks the server's fields. */
type TeamForm = Omit<SentTeam, 'timeZone' | 'logo' | 'photo'> &
  Pick<TeamRecord, 'timeZone' | 'logo' | 'photo'> &
  Partial<TeamRecord>;

export type NamedTeam = Pick<TeamForm, 'id' | 'name'>;

/** The team that a screen creates, views or edits. */
interface TeamState {
  loading: boolean;
  loaded: boolean;
  creating?: boolean;
  created?: boolean;
  updating: boolean;
  updated: boolean;
  updatedAt?: number;
  subject?: Subject;
  /** What is created, viewed or edited: the forms write into it. */
  data: TeamForm;
  /** What the form was filled from. */
  formOriginal?: TeamForm;
  /** The team as it is stored. */
  record?: TeamForm;
  /** Suggestions for the city that is being typed. */
  cities: CitySuggestion[];
  /** The form has unsaved changes. */
  underEditing: boolean;
  error?: unknown;
}

const noPicture: NullString = { String: '', Valid: false };
const initial = (): TeamState => ({
  loading: false,
  loaded: false,
  updating: false,
  updated: false,
  data: {
    sportId: 1,
    levelId: 1,
    name: '',
    city: '',
    placeId: '',
    timeZone: '',
    logo: noPicture,
    photo: noPicture,
    gender: '',
    ageGroup: '',
    foundedAt: null,
    description: '',
    teamType: 'public',
    autoApproveFollow: true,
    feedLink: '',
    facebookUsername: '',
    twitterUsername: '',
    instagramUsername: '',
    contactAdmin: true,
    showMemberProfileImage: true,
    profileMembersCount: 1,
    manageChatRoom: 'member',
  },
  cities: [],
  underEditing: false,
});

/** The editable fields, in the order in which they are sent. The pictures are files. */
const { logo: _logo, photo: _photo, ...typed } = initial().data;
const fields = Object.keys(typed) as (keyof typeof typed)[];

interface Files {
  data: FormFile[];
}
/** Pictures picked for the team; their names say which is which. */
const picked = ({ data }: Files, kind: 'logo' | 'photo') =>
  data.filter(({ id, fileName }) => !id && fileName?.startsWith(kind));

/** The slice with a newer copy of its team. The form takes over what the user hasn't changed in it. */
function withStored(s: TeamState, record: TeamForm) {
  const { formData = record } = refillForm({ formData: s.data, formOriginal: s.formOriginal }, record);
  return set(s, { loaded: true, updatedAt: Date.now(), data: formData, formOriginal: record, record });
}

const team = slice('team', initial, {
  ...loadReducers<TeamState>(),
  LOAD_SUCCESS: (s, { data }: { data: TeamRecord }) => set(withStored(s, data), { loading: false }),
  SELECT: (s, { data }: { data: TeamForm }) =>
    set(s, {
      loaded: true,
      data,
      formOriginal: data,
      record: data,
      cities: [],
      underEditing: false,
      error: undefined,
    }),
  CREATE: { creating: true, error: undefined },
  CREATE_SUCCESS: (s, { data }: { data: TeamRecord }) =>
    set(withStored(s, data), { creating: false, created: true, subject: data.id }),
  CREATE_FAIL: storeError({ creating: false, created: false }),
  UPDATE: { updating: true, error: undefined },
  /** A deletion has no reply. */
  UPDATE_SUCCESS: (s, { data }: { data: TeamRecord | undefined }) =>
    set(data ? withStored(s, data) : s, { updating: false, updated: true }),
  UPDATE_FAIL: storeError({ updating: false, updated: false }),
  CLEAR: initial,
  LOAD_CITIES_SUCCESS: (s, { data }: { data: CitySuggestion[] }) => set(s, { cities: data }),
  LOAD_CITIES_FAIL: storeError({}),
  SELECT_CITY: (s, { city }: { city: CitySuggestion }) =>
    set(s, { data: { ...s.data, city: city.description, placeId: city.place_id }, cities: [] }),
  CHECK_EDITED: (s, { saved, files }: { saved: Partial<TeamForm>; files: Files }) =>
    set(s, {
      underEditing:
        fields.some((field) => saved[field] !== s.data[field]) ||
        picked(files, 'logo').length + picked(files, 'photo').length > 0,
    }),
  CHECK_NAME: (s) => set(s, { underEditing: !!s.data.name?.trim() }),
});

export { team as teamSlice };

export const selectTeam = (data: TeamForm) => team.SELECT({ data, subject: data.id });
export const clearTeam = () => team.CLEAR();
export const selectCity = (city: CitySuggestion) => team.SELECT_CITY({ city });
/** Whether the form differs from the record that it began with. */
export const checkTeamEdited = (saved: Partial<TeamForm>, files: Files) => team.CHECK_EDITED({ saved, files });
/** Whether a team can be saved at all: it needs a name. */
export const checkTeamName = () => team.CHECK_NAME();

export const fetchTeam = (): Thunk =>
  read(team, {
    subject: (s) => s.team.data.id,
    begin: 'LOAD',
    need: (s) => s.team.loaded,
    send: (s) => get(`teams/${s.team.data.id}`),
  });

export const fetchCities = (): Thunk =>
  read(team, {
    ok: 'LOAD_CITIES_SUCCESS',
    fail: 'LOAD_CITIES_FAIL',
    send: (s) => get(`cities?name=${encodeURIComponent(s.team.data.city)}`),
  });

function body({ team: { data }, files }: RootState) {
  const sent = Object.fromEntries(fields.map((field) => [field, data[field]]));
  return {
    ...sent,
    // A picked place has its own time zone.
    timeZone: data.placeId ? undefined : data.timeZone || Intl.DateTimeFormat().resolvedOptions().timeZone,
    foundedAt: data.foundedAt ?? 'null',
    profileMembersCount: Math.max(Number(data.profileMembersCount) || 1, 1),
    logo: picked(files, 'logo'),
    photo: picked(files, 'photo'),
  };
}

/** Saves the form over this team. Its sport stays once it has been chosen, also if that is only known to the server. */
function putTeam(s: RootState, { id, sportId }: Pick<TeamRecord, 'id' | 'sportId'>, fromType?: 'coupon') {
  const form = { ...body(s), ...(!isOtherSport(sportId) && { sportId }), fromType };
  return put(`teams/${id}`, multipart(form));
}
/** For a user who has chosen another sport than the team has. */
const tellSport =
  ({ sportId, sportName: sport }: TeamRecord, { team: { data, formOriginal } }: RootState): Thunk<void> =>
  (dispatch) => {
    if (data.sportId !== formOriginal?.sportId && data.sportId !== sportId)
      dispatch(tellUser(t('notSaved.sport'), t('notSaved.chosenSport', { sport })));
  };

/** The team that an earlier attempt created although its reply was lost, if there is one. */
async function findCreatedTeam({ team: { data } }: RootState, readReply: ReadReply, info: SendInfo) {
  const teams = await readReply<TeamRecord[]>(get('myteams'));
  const { name, sportId, city, levelId, ageGroup, gender, teamType } = data;
  const typed = { name, sportId, city, levelId, ageGroup, gender, teamType };
  // Another coach may have created the same one and invited this user.
  const own = teams.filter(({ role }) => role === 'administrator');
  return findSentRecord(own, ({ myTeams }) => knownOrNone(myTeams, info), info, typed);
}

async function postTeam(s: RootState, readReply: ReadReply) {
  const form = multipart({ ...body(s), referral: s.referral.data.referralCode ?? '', ...s.attribution });
  try {
    return await readReply.last<TeamRecord>(post('teams', form));
  } catch (error) {
    // The server sends this message in English only.
    if (getErrorMessage(error) !== 'Invalid referral code') throw error;
    throw [{ fieldNames: ['referralCode'], message: t('invalidReferralCode') }];
  }
}

/** The new team becomes the current one. */
export const createTeam = (): WriteThunk<TeamRecord> =>
  write(team, {
    input: (s) => [s.team.data, s.referral.data],
    failureText: (s) => t('notSaved.newTeam', { name: s.team.data.name }),
    changes: 'team',
    begin: 'CREATE',
    ...createRecord({
      form: 'team.data',
      find: findCreatedTeam,
      send: postTeam,
      update: (s, stored, readReply) => readReply.last<TeamRecord>(putTeam(s, stored)),
    }),
    // The team stays in the form, whose steps may go on with it.
    clearForm: (actions) => {
      actions.clearReferral();
      actions.clearFiles();
    },
    then: (created, actions, dispatch, sent) => {
      logEvent('create_team', { team_id: created.id, user_id: sent.auth.user?.id });
      trackAttribution('CREATE_TEAM');
      dispatch(tellSport(created, sent));
      actions.setCurrentTeamIfNeeded(created);
      actions.setShownCoachMarks();
    },
  });

/** Saves the team in the form. */
export const updateTeam = (fromType?: 'coupon'): WriteThunk =>
  write(team, {
    subject: (s) => s.team.data.id,
    input: (s) => [s.team.data, s.files.data, fromType],
    failureText: 'teamProfile.updateFailToast',
    changes: 'team',
    begin: 'UPDATE',
    need: (s) => s.currentTeam.id && s.team.data.id,
    ...editRecord({
      record: (s) => `team/${s.team.data.id}`,
      form: 'team.data',
      pictureOf: teamPictureOf,
      load: (s, readReply) => readReply<TeamRecord>(get(`teams/${s.team.data.id}`)),
      send: (s, { stored }) => putTeam(s, stored, fromType),
    }),
    clearForm(actions) {
      actions.clearFileByName('photo');
      actions.clearFileByName('logo');
    },
    then(saved, actions, dispatch, sent) {
      dispatch(tellSport(saved!, sent));
      return actions.setCurrentTeamIfNeeded(saved!);
    },
  });

/** If the team is still the current one when it is gone, another of the user's teams becomes current. */
export const deleteTeam =
  ({ id, name }: Pick<TeamRecord, 'id' | 'name'>): WriteThunk =>
  (dispatch, getState) =>
    dispatch(
      write(team, {
        subject: () => id,
        failureText: () => t('notDeleted.team', { name }),
        ...deleteRecord('team', `team/${id}`),
        begin: 'UPDATE',
        send: () => del(`teams/${id}`),
        then: async (_, actions) => {
          if (getState().currentTeam.id === id) {
            actions.clearTeam();
            actions.clearFiles();
            actions.unsetCurrentTeam();
          }
          await actions.deleteRecentActiveTeam(id);
          await actions.fetchMyTeams();
        },
      }),
    );
