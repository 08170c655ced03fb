import type { ContentPublicLevel, EventRecord } from '@/api/records';
import type { Failed } from '../kit/loads';
import { fillForm, refillForm } from '../kit/recordForm';
import { cancelsRequests, set, slice, storeError } from '../kit/slice';
import { hourOfDay, type Times, timesOfVotedDate, type VotedDate } from '../shared/eventTimes';
import { type Like, withLike } from '../shared/likes';
import { blankEvent, type EventForm, toEventForm } from './eventForm';

/** The event that was opened last, the add or edit form, and which of their dialogs are open. */
interface EventState {
  subject?: number;
  loading: boolean;
  loaded: boolean;
  data: EventRecord;
  formData: EventForm;
  formOriginal?: EventForm;
  /** The document that is being viewed. */
  pdfFile: { url?: string; fileName?: string };
  /** Whether saving notifies the team. */
  notifyTeam: boolean;
  /** The new-event form's equipment switch. */
  equipment: boolean;
  /** The publish level is being chosen for the open form, not for the stored event. */
  isEditFormData: boolean;
  publishSettingModalVisible: boolean;
  updatedAt: number;
  updated: boolean;
  updating: boolean;
  error?: unknown;
  isShowedPublishSettingPop: boolean;
  /** What new events start with: the user's last choice in this team. */
  defaultPublishLevel: ContentPublicLevel;
  refresh?: boolean;
  /** Which tab of the answers opens first: 0 going, 1 not going, 2 no reply. */
  pressedStatus?: number;
  /** The same for the equipment: 0 ready, 1 not ready, 2 unconfirmed. */
  pressedEquipmentStatus?: number;
  showingRemind?: boolean;
  /** The view of which a screenshot is shared. */
  viewShot?: unknown;
}

const initial = (): EventState => {
  const blank = blankEvent();
  return {
    loading: false,
    loaded: false,
    data: blank,
    formData: blank,
    pdfFile: {},
    notifyTeam: true,
    equipment: true,
    isEditFormData: false,
    publishSettingModalVisible: false,
    updatedAt: 0,
    updated: false,
    updating: false,
    isShowedPublishSettingPop: false,
    defaultPublishLevel: 'fan',
  };
};
/** The initial state, with the settings that outlive an event. */
const cleared = ({ defaultPublishLevel, isShowedPublishSettingPop }: EventState): EventState =>
  set(initial(), { defaultPublishLevel, isShowedPublishSettingPop });
const formWith = (s: EventState, times: Times) => set(cleared(s), { formData: { ...s.formData, ...times } });

const done = { loading: false, loaded: true };
const withRecord = (s: EventState, data: EventRecord) => {
  // The form keeps the files of its first copy. By them it knows which picked ones an earlier attempt has stored.
  const files = (s.loaded && s.formOriginal?.files) || data.files;
  return set(s, { data, updatedAt: Date.now(), ...refillForm(s, toEventForm({ ...data, files })) });
};
/** A loaded event stays on the screen if only the network failed. */
const loadFailed = (s: EventState, { error }: Failed): EventState =>
  set(s, { loading: false, refresh: false, loaded: s.loaded && error instanceof Error, error });

export const event = slice('event', initial, {
  SELECT: cancelsRequests((s, { data }: { data: EventRecord }) =>
    set(s, { ...done, refresh: false, updating: false, error: undefined, data }),
  ),
  LOAD: { loading: true, error: undefined },
  LOAD_SUCCESS: (s, { data }: { data: EventRecord }) => set(withRecord(s, data), done),
  LOAD_FAIL: loadFailed,
  REFRESH: { refresh: true, error: undefined },
  REFRESH_SUCCESS: (s, { data }: { data: EventRecord }) => set(withRecord(s, data), { refresh: false, loaded: true }),
  REFRESH_FAIL: loadFailed,
  CREATE: { loading: true, error: undefined },
  /**
   * With `keepsOpenEvent` the new event doesn't replace one that a page may be showing. With `sentForm`, what was sent,
   * the form goes on as the new event's, so that its next save is an update.
   */
  CREATE_SUCCESS: (s, a: { data: EventRecord; sentForm?: EventForm; keepsOpenEvent?: boolean }) => {
    const { data } = a;
    const { id } = data;
    if (a.keepsOpenEvent && s.subject) return set(s, { loading: false });
    const sent = a.sentForm && { formData: { ...s.formData, id }, formOriginal: { ...a.sentForm, id } };
    const form = sent && refillForm(sent, toEventForm(data));
    return set(s, { ...done, ...form, data, subject: data.id, updatedAt: Date.now() });
  },
  CREATE_FAIL: storeError({ loading: false }),
  UPDATE: { loading: true, updating: true, updated: false, error: undefined },
  UPDATE_SUCCESS: (s, { data }: { data: EventRecord }) =>
    set(withRecord(s, data), { ...done, updating: false, updated: true }),
  UPDATE_FAIL: storeError({ loading: false, updating: false }),
  DELETE_SUCCESS: (s) => set(s, { loading: false, updatedAt: Date.now() }),
  DELETE_FAIL: storeError({ loading: false }),
  CLEAR: cancelsRequests((s) =>
    set(cleared(s), {
      data: blankEvent(s.defaultPublishLevel),
      formData: s.formData,
      formOriginal: s.formOriginal,
    }),
  ),
  CLEAR_FORM: (s) =>
    set(cleared(s), {
      loading: s.loading,
      loaded: s.loaded,
      data: s.data,
      error: s.error,
      formData: blankEvent(s.defaultPublishLevel),
    }),
  FROM_SCHEDULE: cancelsRequests((s, a: { selectedDate: VotedDate }) => formWith(s, timesOfVotedDate(a.selectedDate))),
  FROM_EVENTS_CALENDAR: cancelsRequests((s, a: { selectedDate: string }) => formWith(s, hourOfDay(a.selectedDate))),
  SET_FORMDATA: (s, { id = s.data.id }: { id?: number }) =>
    set(s, {
      ...fillForm({ ...toEventForm(id === s.data.id ? s.data : { ...blankEvent(), id }), isGame: undefined }),
      notifyTeam: true,
      error: undefined,
    }),
  UPDATE_FORMDATA: { isEditFormData: false },
  SET_PUBLISH_SETTING_MODAL_VISIBLE: (s, { visible }: { visible: boolean }) =>
    set(s, { publishSettingModalVisible: visible }),
  PRESS_ATTENDANCE_STATUS: (s, { index }: { index: number }) => set(s, { pressedStatus: index }),
  PRESS_EQUIPMENT_ATTENDANCE_STATUS: (s, { index }: { index: number }) => set(s, { pressedEquipmentStatus: index }),
  SHOW_REMIND: { showingRemind: true },
  HIDE_REMIND: { showingRemind: false },
  CHANGE_EVENT_LIKE_STATE: (s, { data }: { data: Like }) => set(s, { data: withLike(s.data, data) }),
  SHOWED_PUBLISH_SETTING_POP: { isShowedPublishSettingPop: true },
  NOT_SHOWED_PUBLISH_SETTING_POP: { isShowedPublishSettingPop: false },
  SET_SHOWED_PUBLISH_SETTING_POP: { isShowedPublishSettingPop: true },
  SET_DEFAULT_PUBLISH_LEVEL: (s, { publishLevel }: { publishLevel: ContentPublicLevel }) =>
    set(s, { defaultPublishLevel: publishLevel }),
});
