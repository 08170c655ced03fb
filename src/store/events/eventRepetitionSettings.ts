/*
 * Holds the repetition chosen for a new event, a working copy for the screens that edit it, and a
 * badge that points to the setting. The choice and the copy are separate: choosing replaces only
 * the first, and the copy follows when it is asked to.
 */
import { hint } from '../kit/hint';
import { set, slice } from '../kit/slice';
import { type RepetitionSettings, RepetitionType } from './repetition';

/** How the new event of the open form repeats. */
interface EventRepetitionSettingsState {
  /** Marks the form's row as new. */
  showBadge: boolean;
  /** Set on the custom screen, and different from "every day" and "every week". */
  isCustomSetting: boolean;
  /**
   * The chosen settings. `createEvent` compares them between attempts to tell whether its input
   * has changed.
   */
  data: RepetitionSettings;
  /** What the repetition screens edit. */
  formData: RepetitionSettings;
}
/**
 * `data` and `formData` both start as this one object, so neither may be changed in place.
 */
const once: RepetitionSettings = { isRepetition: false, repetitionType: RepetitionType.Day, weekdays: [], period: 1 };
const initial = (): EventRepetitionSettingsState => ({
  showBadge: false,
  isCustomSetting: false,
  data: once,
  formData: once,
});

const settings = slice('eventRepetitionSettings', initial, {
  SHOW_REPETITION_SETTINGS_BADGE: { showBadge: true },
  HIDE_REPETITION_SETTINGS_BADGE: { showBadge: false },
  SET_REPETITION_SETTINGS_BADGE: { showBadge: false },
  SET_REPETITION_SETTINGS: (s, { data }: { data: RepetitionSettings }) => set(s, { data }),
  // Copies one way, from the choice to the working copy, and so discards edits that weren't
  // chosen.
  SET_REPETITION_SETTINGS_FORM_DATA: (s) => set(s, { formData: s.data }),
  RESET_REPETITION_SETTINGS: initial,
});

export { settings as eventRepetitionSettingsSlice };

export const [getShownRepetitionSettingsBadge, setShownRepetitionSettingsBadge] = hint(
  'isShownRepetitionSettingsBadge',
  {
    show: settings.SHOW_REPETITION_SETTINGS_BADGE,
    hide: settings.HIDE_REPETITION_SETTINGS_BADGE,
    close: settings.SET_REPETITION_SETTINGS_BADGE,
  },
);
/**
 * Sets `isRepetition` whatever the arguments are: Day, [] and 3 give a repetition with a period of
 * 3. This can't turn repetition off.
 */
export const setEventRepetitionSettings = (repetitionType: RepetitionType, weekdays: number[], period: number) =>
  settings.SET_REPETITION_SETTINGS({ data: { isRepetition: true, repetitionType, weekdays, period } });
export const setEventRepetitionSettingsFormData = () => settings.SET_REPETITION_SETTINGS_FORM_DATA();
/**
 * The way back to an event that happens once. It also clears the working copy and the badge.
 */
export const resetEventRepetitionSettings = () => settings.RESET_REPETITION_SETTINGS();
