/*
 * Builds the event reminders' own slice and actions from the shared code; its name must be 'event'
 * plus 'ReminderSetting', the key they read.
 */
import { slice } from '../kit/slice';
import { initial, reminderActionCreators, reminderReducers } from './reminderTimes';

export const eventReminderSettingSlice = slice('eventReminderSetting', initial, reminderReducers);
export const {
  fetch: fetchEventReminderSettings,
  update: updateEventReminderSettings,
  change: changeEventReminderSetting,
  add: addEventReminderSetting,
  remove: deleteEventReminderSetting,
  edit: setEventReminderFormData,
} = reminderActionCreators(eventReminderSettingSlice, 'event');
