import { slice } from '../kit/slice';
import { initial, reminderCalls, reminderRows } from './reminderTimes';

export const equipmentReminderSettingSlice = slice('equipmentReminderSetting', initial, reminderRows);
export const {
  fetch: fetchEquipmentReminderSettings,
  update: updateEquipmentReminderSettings,
  change: changeEquipmentReminderSetting,
  add: addEquipmentReminderSetting,
  remove: deleteEquipmentReminderSetting,
  edit: setEquipmentReminderFormData,
} = reminderCalls(equipmentReminderSettingSlice, 'equipment');
