/** The two kinds of reminder: of an event, and of the equipment to bring. */
export const kinds = {
  event: { Name: 'Event', key: 'eventReminderSetting', custom: 'eventReminderCustomInterval' },
  equipment: { Name: 'Equipment', key: 'equipmentReminderSetting', custom: 'reminderCustomInterval' },
} as const;
export type Kind = keyof typeof kinds;
