/** The team is reminded of its events, and whoever has equipment to bring of that. */
export const kinds = {
  event: { Name: 'Event', key: 'eventReminderSetting', custom: 'eventReminderCustomInterval' },
  equipment: { Name: 'Equipment', key: 'equipmentReminderSetting', custom: 'reminderCustomInterval' },
} as const;
export type Kind = keyof typeof kinds;
