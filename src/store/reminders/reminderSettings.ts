/*
 * Holds one flag for a badge and passes its three actions to `hint`: only the one for showing sets
 * the flag, while those for hiding and closing both clear it.
 */
import { hint } from '../kit/hint';
import { slice } from '../kit/slice';

/** Whether the event forms mark their reminder row as new. */
const initial = () => ({ showBadge: false });
const settings = slice('reminderSettings', initial, {
  SHOW_REMINDER_SETTINGS_BADGE: { showBadge: true },
  HIDE_REMINDER_SETTINGS_BADGE: { showBadge: false },
  SET_REMINDER_SETTINGS_BADGE: { showBadge: false },
});

export { settings as reminderSettingsSlice };

export const [getShownReminderSettingsBadge, setShownReminderSettingsBadge] = hint('isShownReminderSettingsBadge', {
  show: settings.SHOW_REMINDER_SETTINGS_BADGE,
  hide: settings.HIDE_REMINDER_SETTINGS_BADGE,
  close: settings.SET_REMINDER_SETTINGS_BADGE,
});
