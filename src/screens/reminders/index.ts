/**
 * Maps screen names to functions that import the screen's module when called, so its code is not
 * loaded with this table. The event and equipment variants share their modules.
 */
export const screens = {
  ReminderSetting: () => import('./ReminderSetting').then((m) => m.ReminderSetting),
  EventReminderIntervalSelect: () => import('./ReminderIntervalSelect').then((m) => m.EventReminderIntervalSelect),
  EquipmentReminderIntervalSelect: () =>
    import('./ReminderIntervalSelect').then((m) => m.EquipmentReminderIntervalSelect),
  EventReminderCustomInterval: () => import('./ReminderCustomInterval').then((m) => m.EventReminderCustomInterval),
  EquipmentReminderCustomInterval: () =>
    import('./ReminderCustomInterval').then((m) => m.EquipmentReminderCustomInterval),
};
