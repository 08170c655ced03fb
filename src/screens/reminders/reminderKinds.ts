/** The two kinds of reminder: of an event, and of the equipment to bring. */
export const reminderKinds = {
  event: { Name: 'Event', key: 'eventReminderSetting', custom: 'eventReminderCustomInterval' },
  equipment: { Name: 'Equipment', key: 'equipmentReminderSetting', custom: 'reminderCustomInterval' },
} as const;
export type ReminderKind = keyof typeof reminderKinds;
