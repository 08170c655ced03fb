/*
 * Sets up the equipment reminders' slice from the shared reducers and names its actions;
 * 'equipment' also selects the state key and the type sent to the server.
 */
import { slice } from '../kit/slice';
import { initial, reminderActionCreators, reminderReducers } from './reminderTimes';

export const equipmentReminderSettingSlice = slice('equipmentReminderSetting', initial, reminderReducers);
export const {
  fetch: fetchEquipmentReminderSettings,
  update: updateEquipmentReminderSettings,
  change: changeEquipmentReminderSetting,
  add: addEquipmentReminderSetting,
  remove: deleteEquipmentReminderSetting,
  edit: setEquipmentReminderFormData,
} = reminderActionCreators(equipmentReminderSettingSlice, 'equipment');
