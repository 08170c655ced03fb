import type { ContentPublicLevel, EventRecord } from '@/api/records';
import { checkStatus, get } from '@/api/rest';
import { formatEventDate } from '@/utils/eventDates';
import { inTime } from '@/utils/waitAtMost';
import { hint } from '../kit/hint';
import { read } from '../kit/read';
import type { Thunk } from '../kit/types';
import type { VotedDate } from '../shared/eventTimes';
import { currentEventId, eventPath, eventRequest } from '../shared/paths';
import { tellIfMoved } from '../shared/tellMoved';
import { event } from './eventSlice';
import { storedPublishLevel } from './publishLevel';

export { event as eventSlice };

const loadRecord = (id: number, coachMarks = false): Thunk<Promise<void>> =>
  read(event, {
    begin: 'LOAD',
    ...eventRequest('', id),
    then(record, actions, dispatch, before) {
      dispatch(tellIfMoved(record, before.event.data, formatEventDate));
      actions.receiveResult(id);
      if (coachMarks) actions.getShownEventCoachMarks(record);
    },
  });

/** Opens an event that a list or the calendar has loaded. Its page shows that copy until the newest one comes. */
export const selectEvent =
  (data: EventRecord): Thunk<void> =>
  (dispatch, _getState, actions) => {
    const { id } = data;
    dispatch(event.SELECT({ data, subject: id }));
    void dispatch(loadRecord(id));
    actions.fetchEventAlbumFiles({ eventId: id });
  };
export const clearEvent = () => event.CLEAR();
export const clearEventForm = () => event.CLEAR_FORM();
export const createEventFromSchedule = (selectedDate: VotedDate) => event.FROM_SCHEDULE({ selectedDate });
export const createEventFromEvents = (selectedDate: string) => event.FROM_EVENTS_CALENDAR({ selectedDate });
/** Fills the edit form with the event of this id, as far as it is loaded, or with the open one. */
export const setEventFormData = (id?: number) => event.SET_FORMDATA({ id });
export const updateEventFormData = () => event.UPDATE_FORMDATA();
export const setPublishSettingModalVisible = (visible: boolean) => event.SET_PUBLISH_SETTING_MODAL_VISIBLE({ visible });
export const onPressAttendanceStatus = (index: number) => event.PRESS_ATTENDANCE_STATUS({ index });
export const onPressEquipmentAttendanceStatus = (index: number) => event.PRESS_EQUIPMENT_ATTENDANCE_STATUS({ index });
export const showRemind = () => event.SHOW_REMIND();
export const hideRemind = () => event.HIDE_REMIND();
/** Without an id it is about the open event. */
export const changeEventLikeState = (count: number, liked: boolean, id?: number) =>
  event.CHANGE_EVENT_LIKE_STATE({ data: { liked, count }, forSubject: id });

/** Shown once before an event for followers is saved. */
export const [getIsShowedEventPublishSettingPop, setIsShowedEventPublishSettingPop] = hint(
  'isShowedEventPublishSettingPop',
  {
    show: event.NOT_SHOWED_PUBLISH_SETTING_POP,
    hide: event.SHOWED_PUBLISH_SETTING_POP,
    close: event.SET_SHOWED_PUBLISH_SETTING_POP,
  },
);

export const setDefaultPublishLevel = (publishLevel: ContentPublicLevel) =>
  event.SET_DEFAULT_PUBLISH_LEVEL({ publishLevel });
export const getDefaultPublishLevel =
  (teamId: number, userId: number): Thunk =>
  async (dispatch) => {
    dispatch(setDefaultPublishLevel(await storedPublishLevel.get(teamId, userId)));
  };
/** Loads the event with this id, or the current one again, and its album files. */
export const fetchEvent =
  (id?: number, coachMarks = false): Thunk =>
  (dispatch, getState, actions) => {
    const eventId = id || currentEventId(getState());
    const loaded = dispatch(loadRecord(eventId, coachMarks));
    if (getState().currentTeam.id && eventId) actions.fetchEventAlbumFiles({ eventId });
    return loaded;
  };
/** If the event isn't at the time any more that is `shown`, it says so, and whatever shows the event follows. */
export const checkEventTime =
  (shown: EventRecord): Thunk =>
  async (dispatch, getState, _actions, { freshness }) => {
    const now = await inTime(get(eventPath(getState(), '', shown.id)).then(checkStatus) as Promise<EventRecord>);
    if (!now || formatEventDate(now) === formatEventDate(shown)) return;
    dispatch(tellIfMoved(now, shown, formatEventDate));
    freshness.changed(['event'], { subject: now.id, reply: now });
  };
/** Loads the current event again without a spinner. Does nothing if `id` is another event's. */
export const refreshEvent = (id?: number): Thunk =>
  read(event, {
    when: (s) => !id || id === currentEventId(s),
    begin: 'REFRESH',
    ...eventRequest('', id),
    then: (record, actions) => actions.receiveResult(record.id),
  });
