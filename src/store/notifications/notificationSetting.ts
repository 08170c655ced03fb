import { isPassing } from '@/api/errors';
import {
  GetTeamMemberNotificationSettingDocument,
  type GetTeamMemberNotificationSettingQuery,
  UpdateTeamMemberNotificationSettingDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { storage } from '@/api/storage';
import type { TextKey } from '@/i18n/t';
import type { LoadState } from '../kit/loads';
import { read } from '../kit/read';
import { reload } from '../kit/reload';
import { set, slice, storeData, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { replaceValues } from '../kit/writeRecipes';
import { currentTeamId } from '../shared/paths';
import { isJPTeam } from '../shared/selectors';

type ServerSetting = GetTeamMemberNotificationSettingQuery['getTeamMemberNotificationSetting'][number];
export type NotificationType = ServerSetting['notificationType'];
interface NotificationSetting extends Omit<ServerSetting, 'value'> {
  value: boolean | number | undefined;
}

const DEFAULTS = [
  ['MatchOfferRecommendedPush', true],
  ['MatchOfferRecommendedEmail', true],
  ['MatchOfferRecommendedDistance', 50],
] as const;

interface NotificationSettingState extends LoadState<NotificationSetting[]> {
  updated: boolean;
  updating: boolean;
  /** The main switches for push and e-mail notifications, which the server keeps on the team record. */
  allPush: boolean;
  allEmail: boolean;
  /** What the user has chosen, until it is saved. It is kept here because they may leave the page meanwhile. */
  chosen: { [Type in NotificationType]?: { value: boolean | number } };
  setNotificationModalVisible: boolean;
}
const initial = (): NotificationSettingState => ({
  loaded: false,
  loading: false,
  updated: false,
  updating: false,
  allPush: false,
  allEmail: false,
  chosen: {},
  data: [],
  setNotificationModalVisible: false,
});

const settings = slice('notificationSetting', initial, {
  LOAD_NOTIFICATION_SETTING: { loading: true, loaded: false },
  LOAD_NOTIFICATION_SETTING_SUCCESS: storeData<NotificationSettingState>({ loading: false, loaded: true }),
  LOAD_NOTIFICATION_SETTING_FAIL: storeError<NotificationSettingState>({ loading: false, loaded: false }),
  UPDATE_NOTIFICATION_SETTING: { updating: true, updated: false },
  UPDATE_NOTIFICATION_SETTING_SUCCESS: (s, { data: saved }: { data: NotificationSetting }) =>
    set(s, {
      updating: false,
      updated: true,
      data: s.data.some(({ id }) => id === saved.id)
        ? s.data.map((old) => (old.id === saved.id ? saved : old))
        : [...s.data, saved],
    }),
  UPDATE_NOTIFICATION_SETTING_FAIL: storeError<NotificationSettingState>({ updating: false, updated: false }),
  SHOW_SET_NOTIFICATION_MODAL: { setNotificationModalVisible: true },
  HIDE_SET_NOTIFICATION_MODAL: { setNotificationModalVisible: false },
  CLEAR_NOTIFICATION_SETTING: initial,
});

export { settings as notificationSettingSlice };

export const clearNotificationSetting = () => settings.CLEAR_NOTIFICATION_SETTING();

function withPlainValue(setting: ServerSetting): NotificationSetting {
  const { valueBoolean, valueInt } = (setting.value ?? {}) as { valueBoolean?: boolean; valueInt?: number };
  return { ...setting, value: valueBoolean ?? valueInt };
}

/** Loads the member's match offer settings. In a Japanese team an incomplete set is completed with the defaults. */
export const fetchNotificationSetting = (): Thunk =>
  read(settings, {
    begin: 'LOAD_NOTIFICATION_SETTING',
    need: currentTeamId,
    async send(s) {
      const reply = await request(GetTeamMemberNotificationSettingDocument, {}, currentTeamId(s));
      return reply.getTeamMemberNotificationSetting.map(withPlainValue);
    },
    then: (loaded, actions, _, before) =>
      loaded.length < DEFAULTS.length && isJPTeam(before) && actions.initNotificationSetting(),
  });

const saveSetting = (
  failureText: TextKey | null,
  notificationType: NotificationType,
  value: boolean | number,
  id?: NotificationSetting['id'],
): WriteThunk =>
  write(settings, {
    input: () => [notificationType, value],
    failureText,
    ...replaceValues(({ currentTeam }) => `teams/${currentTeam.id}/${notificationType}`),
    canRepeat: 'once',
    begin: 'UPDATE_NOTIFICATION_SETTING',
    need: currentTeamId,
    async send(s) {
      const variables = { id, input: { notificationType, value: String(value) } };
      const reply = await request(UpdateTeamMemberNotificationSettingDocument, variables, currentTeamId(s));
      return withPlainValue(reply.updateTeamMemberNotificationSetting);
    },
    /** Only the replies may be lost. The defaults are sent after a load. */
    otherwise: (error, actions, dispatch) =>
      failureText && isPassing(error) && void dispatch(reload(actions.fetchNotificationSetting)),
  });

/** `id` is that of the member's setting of this type, if there is one yet. */
export const updateNotificationSetting = (
  notificationType: NotificationType,
  value: boolean | number,
  id?: NotificationSetting['id'],
) => saveSetting('notSaved.matchOfferNotification', notificationType, value, id);

/** Saves the defaults of those settings that the member has not made yet. */
export const initNotificationSetting = (): Thunk => (dispatch, getState) => {
  const { data } = getState().notificationSetting;
  const missing = DEFAULTS.filter(([type]) => data.every(({ notificationType }) => notificationType !== type));
  return Promise.all(missing.map(([type, value]) => dispatch(saveSetting(null, type, value))));
};

const PROMPT_KEY = 'isShownSetNotificationModal';

/** Shows the prompt to set match offer notifications: once per device, in a Japanese team, after the home tour. */
export const getShownSetNotificationModal = (): Thunk => async (dispatch, getState) => {
  const [wasShown, hasTourStarted] = await Promise.all([storage.get(PROMPT_KEY), storage.get('isShownCoachMarks')]);
  if (!isJPTeam(getState()) || !hasTourStarted || getState().coachmarks.isCoachMarks) return;
  dispatch(wasShown ? settings.HIDE_SET_NOTIFICATION_MODAL() : settings.SHOW_SET_NOTIFICATION_MODAL());
  if (!wasShown) await storage.save(PROMPT_KEY, true);
};
