export interface ReminderSetting {
  /** Hours before the event. */
  interval: number;
}
