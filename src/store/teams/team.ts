import { errors } from '@/api/errors';
import { multipart } from '@/api/multipart';
import type { CitySuggestion, NullString, TeamForm as SentTeam, TeamRecord } from '@/api/records';
import { del, get, post, put } from '@/api/rest';
import type { FormFile } from '@/utils/files';
import { loads } from '../kit/loads';
import { once } from '../kit/once';
import { read } from '../kit/read';
import { cancelsRequests, set, slice, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { write } from '../kit/write';

/** A team as a form holds it; one that is still to come lacks the server's fields. */
export type TeamForm = Omit<SentTeam, 'timeZone' | 'logo' | 'photo'> &
  Pick<TeamRecord, 'timeZone' | 'logo' | 'photo'> &
  Partial<TeamRecord>;

/** The team that a screen creates, views or edits. */
interface TeamState {
  loading: boolean;
  loaded: boolean;
  creating?: boolean;
  created?: boolean;
  updating: boolean;
  updated: boolean;
  updatedAt?: number;
  data: TeamForm;
  /** Suggestions for the city that is being typed. */
  cities: CitySuggestion[];
  /** There is something to save. */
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

/** What a form changes, in the order in which it is sent. */
const fields = [
  'sportId',
  'levelId',
  'name',
  'city',
  'placeId',
  'timeZone',
  'gender',
  'ageGroup',
  'foundedAt',
  'description',
  'teamType',
  'autoApproveFollow',
  'feedLink',
  'facebookUsername',
  'twitterUsername',
  'instagramUsername',
  'contactAdmin',
  'showMemberProfileImage',
  'profileMembersCount',
  'manageChatRoom',
] as const;

interface Files {
  data: FormFile[];
}
/** Pictures picked for the team; their names say which is which. */
const picked = ({ data }: Files, kind: 'logo' | 'photo') =>
  data.filter(({ id, fileName }) => !id && fileName?.startsWith(kind));

const team = slice('team', initial, {
  ...loads<TeamState>(),
  SELECT: cancelsRequests((_, { data }: { data: TeamForm }): TeamState => ({ ...initial(), loaded: true, data })),
  CREATE: { creating: true, error: undefined },
  CREATE_SUCCESS: (s, { data }: { data: TeamRecord }) =>
    set(s, { creating: false, created: true, updatedAt: Date.now(), data }),
  CREATE_FAIL: storeError({ creating: false, created: false }),
  UPDATE: { updating: true, error: undefined },
  UPDATE_SUCCESS: (s, { data }: { data: TeamRecord | undefined }) =>
    set(s, { updating: false, updated: true, updatedAt: Date.now(), data: data ?? s.data }),
  UPDATE_FAIL: storeError({ updating: false, updated: false }),
  CLEAR: initial,
  LOAD_CITIES_SUCCESS: (s, { data }: { data: CitySuggestion[] }) => set(s, { cities: data }),
  LOAD_CITIES_FAIL: storeError({}),
  SELECT_CITY: (s, { city }: { city: CitySuggestion }) =>
    set(s, { data: { ...s.data, city: city.description, placeId: city.place_id }, cities: [] }),
  CHECK_EDITED: (s, { held, files }: { held: Partial<TeamForm>; files: Files }) =>
    set(s, {
      underEditing:
        fields.some((field) => held[field] !== s.data[field]) ||
        picked(files, 'logo').length + picked(files, 'photo').length > 0,
    }),
  CHECK_NAME: (s) => set(s, { underEditing: !!s.data.name }),
});

export { team as teamSlice };

export const selectTeam = (data: TeamForm) => team.SELECT({ data });
export const clearTeam = () => team.CLEAR();
export const selectCity = (city: CitySuggestion) => team.SELECT_CITY({ city });
/** Whether the form differs from the record that it began with. */
export const checkTeamEdited = (held: Partial<TeamForm>, files: Files) => team.CHECK_EDITED({ held, files });
/** Whether a team can be saved at all: it needs a name. */
export const checkTeamName = () => team.CHECK_NAME();

export const fetchTeam = (): Thunk =>
  read(team, { begin: 'LOAD', need: (s) => s.team.loaded, send: (s) => get(`teams/${s.team.data.id}`) });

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

/** What the server refuses about single fields comes as a list; the form shows it beside them. */
async function refusing(sent: Promise<Response>) {
  const reply = await sent;
  if (reply.status !== 422) return reply;
  const refusal: unknown = await reply.json();
  throw Array.isArray(refusal) || (refusal as { message?: string } | null)?.message ? refusal : errors(422);
}

/** The new team becomes the current one. */
export const createTeam = (): Thunk =>
  once(
    (s) => ['createTeam', s.team.data],
    write(team, {
      begin: 'CREATE',
      send: (s) =>
        refusing(
          post('teams', multipart({ ...body(s), referral: s.referral.data.referralCode ?? '', ...s.attribution })),
        ),
      clearForm: (actions) => {
        actions.clearTeam();
        actions.clearReferral();
        actions.clearFiles();
      },
      then: (created, actions) => {
        actions.setCurrentTeamIfNeeded(created);
        actions.setShownCoachMarks();
        return actions.fetchMyTeams();
      },
    }),
  );

/** The form then holds the saved record. */
export const updateTeam =
  (fromType?: 'coupon'): Thunk =>
  (dispatch, getState) =>
    dispatch(
      once(
        (s) => ['updateTeam', s.team.data, s.files.data],
        write(team, {
          begin: 'UPDATE',
          need: (s) => s.team.data.id,
          send: (s) => refusing(put(`teams/${s.team.data.id}`, multipart({ ...body(s), fromType }))),
          clearForm: (actions) => {
            actions.selectTeam(getState().team.data);
            actions.clearFileByName('photo');
            actions.clearFileByName('logo');
          },
          then: (_, actions, _dispatch, { team: { data } }) =>
            Promise.all([actions.fetchTeamProfile(data.id!, true), actions.fetchMyTeams()]),
        }),
      ),
    );

/** Deletes the current team; another one of the user's becomes the current one. */
export const deleteTeam = (): Thunk =>
  once(
    (s) => ['deleteTeam', s.currentTeam.id],
    write(team, {
      begin: 'UPDATE',
      need: (s) => s.currentTeam.id,
      send: (s) => del(`teams/${s.currentTeam.id}`),
      clearForm: (actions) => {
        actions.clearTeam();
        actions.clearFiles();
      },
      then: async (_, actions, _dispatch, { currentTeam }) => {
        actions.unsetCurrentTeam();
        await actions.deleteRecentActiveTeam(currentTeam.id!);
        await actions.fetchMyTeams();
      },
    }),
  );
