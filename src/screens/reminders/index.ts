export const screens = {
  ReminderSetting: () => import('./ReminderSetting').then((m) => m.ReminderSetting),
  EventReminderIntervalSelect: () => import('./Interval').then((m) => m.EventInterval),
  EquipmentReminderIntervalSelect: () => import('./Interval').then((m) => m.EquipmentInterval),
  EventReminderCustomInterval: () => import('./CustomInterval').then((m) => m.EventCustomInterval),
  EquipmentReminderCustomInterval: () => import('./CustomInterval').then((m) => m.EquipmentCustomInterval),
};
