/*
 * Loads the current team's thresholds, keeps an editable copy beside them and saves that copy. The
 * replies to a load and to a save both set the data and pass through refillForm, so the form is
 * brought in line with the server's answer in the same step. A save declares the change
 * 'statsThreshold', the kind that the stats rows in shownRecords name, so figures computed with
 * the old thresholds follow it.
 */
import type { BaseballStatsThresholds } from '@/api/records';
import { get, put } from '@/api/rest';
import { editRecord } from '../kit/editRecord';
import type { LoadState } from '../kit/loads';
import { read } from '../kit/read';
import { fillForm, refillForm } from '../kit/recordForm';
import { set, slice, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentTeamId, teamPath, teamRequest } from '../shared/paths';

/** The thresholds of the current team's baseball stats. */
interface BaseballSettings extends LoadState<BaseballStatsThresholds> {
  formData: BaseballStatsThresholds;
  formOriginal?: BaseballStatsThresholds;
  updating?: boolean;
}
const defaults: BaseballStatsThresholds = { minPlateAppearance: 0, minInningsPitched: 0, inningsPerGame: 9 };
/**
 * Data and form start as the same object, so an edit has to replace the form's object; changing it
 * in place would alter the defaults too.
 */
const initial = (): BaseballSettings => ({ loaded: false, data: defaults, formData: defaults });

type Reply = { data: BaseballStatsThresholds };
const settings = slice('baseballSettings', initial, {
  LOAD: { loading: true, error: undefined },
  LOAD_SUCCESS: (s, { data }: Reply) => set(s, { loading: false, loaded: true, data, ...refillForm(s, data) }),
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
  // Starts the form again from the loaded data, dropping unsaved edits and the last error.
  SET_FORM_DATA: (s) => set(s, { ...fillForm(s.data), error: undefined }),
  UPDATE: { updating: true, error: undefined },
  UPDATE_SUCCESS: (s, { data }: Reply) => set(s, { updating: false, data, ...refillForm(s, data) }),
  UPDATE_FAIL: storeError({ updating: false }),
});

export { settings as baseballSettingsSlice };

export const fetchBaseballSettings = (): Thunk => read(settings, { begin: 'LOAD', ...teamRequest('baseballSettings') });

export const setBaseballSettingsFormData = () => settings.SET_FORM_DATA();

/** Saves the form. */
export const updateBaseballSettings = (): WriteThunk<BaseballStatsThresholds> =>
  write(settings, {
    input: (s) => [s.baseballSettings.formData],
    failureText: 'notSaved.baseballSettings',
    changes: 'statsThreshold',
    begin: 'UPDATE',
    need: currentTeamId,
    ...editRecord({
      record: () => 'baseballSettings',
      form: 'baseballSettings.formData',
      // Reads the same path that send writes to.
      load: (s, readReply) => readReply<BaseballStatsThresholds>(get(teamPath(s, 'baseballSettings'))),
      send: (s) => put(teamPath(s, 'baseballSettings'), s.baseballSettings.formData),
    }),
  });
