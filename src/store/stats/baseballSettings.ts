import type { BaseballStatsThresholds } from '@/api/records';
import { get, put } from '@/api/rest';
import { editRecord } from '../kit/editRecord';
import type { LoadState } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentTeamId, teamPath, teamRequest } from '../shared/paths';

/** The thresholds of the current team's baseball stats. */
interface BaseballSettings extends LoadState<BaseballStatsThresholds> {
  formData: BaseballStatsThresholds;
  updating?: boolean;
}
const defaults: BaseballStatsThresholds = { minPlateAppearance: 0, minInningsPitched: 0, inningsPerGame: 9 };
const initial = (): BaseballSettings => ({ loaded: false, data: defaults, formData: defaults });

type Reply = { data: BaseballStatsThresholds };
/** The form follows, unless it has been edited. */
const storeThresholds =
  (flags: Partial<BaseballSettings>) =>
  (s: BaseballSettings, { data }: Reply) =>
    set(s, { ...flags, data, formData: s.formData === s.data ? data : s.formData });

const settings = slice('baseballSettings', initial, {
  LOAD: { loading: true, loaded: false, error: undefined },
  LOAD_SUCCESS: storeThresholds({ loading: false, loaded: true }),
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
  UPDATE: { updating: true, error: undefined },
  UPDATE_SUCCESS: storeThresholds({ updating: false }),
  UPDATE_FAIL: storeError({ updating: false }),
  RESET_FORM_DATA: (s) => set(s, { formData: s.data }),
});

export { settings as baseballSettingsSlice };

export const fetchBaseballSettings = (): Thunk => read(settings, { begin: 'LOAD', ...teamRequest('baseballSettings') });

export const resetBaseballSettingsFormData = () => settings.RESET_FORM_DATA();

/** Saves the form. */
export const updateBaseballSettings = (): WriteThunk<BaseballStatsThresholds> =>
  write(settings, {
    input: (s) => [s.baseballSettings.formData],
    failureText: 'notSaved.baseballSettings',
    begin: 'UPDATE',
    need: currentTeamId,
    ...editRecord({
      record: () => 'baseballSettings',
      form: 'baseballSettings.formData',
      original: (s) => s.baseballSettings.data,
      load: (s, readReply) => readReply<BaseballStatsThresholds>(get(teamPath(s, 'baseballSettings'))),
      send: (s) => put(teamPath(s, 'baseballSettings'), s.baseballSettings.formData),
    }),
    then: (_, actions) => actions.reloadStats(),
  });
