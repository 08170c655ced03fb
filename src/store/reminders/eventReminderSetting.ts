import { slice } from '../kit/slice';
import { initial, reminderCalls, reminderRows } from './reminderTimes';

export const eventReminderSettingSlice = slice('eventReminderSetting', initial, reminderRows);
export const {
  fetch: fetchEventReminderSettings,
  update: updateEventReminderSettings,
  change: changeEventReminderSetting,
  add: addEventReminderSetting,
  remove: deleteEventReminderSetting,
  edit: setEventReminderFormData,
} = reminderCalls(eventReminderSettingSlice, 'event');
