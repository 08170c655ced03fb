import type { ScoreSetting } from '@/api/records';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { teamRequest } from '../shared/paths';

/** How the team's sport counts its points. */
type ScoreSettingState = LoadState<Partial<ScoreSetting>>;
const initial = (): ScoreSettingState => ({ loaded: false, loading: false, data: {} });
const scoreSetting = slice('scoreSetting', initial, { ...loadReducers<ScoreSettingState>(), CLEAR: initial });

export { scoreSetting as scoreSettingSlice };
export const clearScoreSetting = () => scoreSetting.CLEAR();

/** The load under way. Callers wait for it: a second request would drop its reply, and leave them without a setting. */
const pendingLoads = new WeakMap<ScoreSettingState, Promise<unknown>>();

/** Loads the setting unless it is loaded. In a sport that is scored by bouts it also loads that game's settings. */
export const fetchScoreSettingIfNeeded =
  (gameId?: number): Thunk =>
  async (dispatch, getState, actions) => {
    const { scoreSetting: before, currentTeam } = getState();
    if (!before.loaded || before.data.sportId !== currentTeam.sportId) {
      const loading =
        pendingLoads.get(before) ?? dispatch(read(scoreSetting, { begin: 'LOAD', ...teamRequest('scoreSettings') }));
      if (getState().scoreSetting.loading) pendingLoads.set(getState().scoreSetting, loading);
      await loading;
    }
    const { scoreType, periodName } = getState().scoreSetting.data;
    if (gameId && scoreType === 'matchups' && periodName === 'position' && getState().currentTeam.id === currentTeam.id)
      await actions.fetchGameSettingsByGameId(gameId);
  };
