/*
 * Ties each kind of reminder to its string keys and to a function that picks its add, change and
 * remove actions, so one piece of code can serve both kinds.
 */
import type { Actions } from '@/store/kit/types';

/** The two kinds of reminder: of an event, and of the equipment to bring. */
export const reminderKinds = {
  event: {
    key: 'eventReminderSetting',
    picker: 'eventReminderIntervalSelect',
    custom: 'eventReminderCustomInterval',
    actionsOf: (it: Actions) => ({
      add: it.addEventReminderSetting,
      change: it.changeEventReminderSetting,
      remove: it.deleteEventReminderSetting,
    }),
  },
  equipment: {
    key: 'equipmentReminderSetting',
    picker: 'equipmentReminderIntervalSelect',
    custom: 'reminderCustomInterval',
    actionsOf: (it: Actions) => ({
      add: it.addEquipmentReminderSetting,
      change: it.changeEquipmentReminderSetting,
      remove: it.deleteEquipmentReminderSetting,
    }),
  },
} as const;
/**
 * Follows the object's keys, so a new entry above widens this type too.
 */
export type ReminderKind = keyof typeof reminderKinds;
