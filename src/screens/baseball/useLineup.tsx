import { type ReactElement, useContext, useEffect, useEffectEvent } from 'react';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import type { ScreenContext } from '@/navigation/screen';
import { FormHostContext } from '@/navigation/useOwnForm';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { isSoftball } from '@/sports/sports';
import { type LineupRow, type LineupRules, withoutDesignatedHitter } from '@/store/baseball/lineupRows';
import { type LineupSide, lineupKeys, selectLineup } from '@/store/baseball/lineups';
import { only, useAppStore, useStore } from '@/store/kit/hooks';
import { reload } from '@/store/kit/reload';
import type { RootState } from '@/store/kit/types';

type LoadedKey = 'event' | 'baseballGameSettings' | (typeof lineupKeys)[LineupSide];

/**
 * Loads a slice's record of this game. Returns the spinner or error view to show until it is there. `refresh` runs when
 * the screen comes into view and the record is there already.
 */
export function useGameRecord(
  key: LoadedKey,
  gameId: number,
  load: () => unknown,
  refresh?: () => unknown,
): ReactElement | undefined {
  const isOwn = useOwnRecord(key, gameId, { load, refresh });
  const { loaded, loading, error } = useStore((state) => only(state[key], 'loaded', 'loading', 'error'));
  if (isOwn && loaded) return undefined;
  if (isOwn && error && !loading) return <ErrorView error={error} buttonText="retry" handleOnPress={load} />;
  return <LoadingSpinner />;
}

export interface OwnLineup {
  side: LineupSide;
  rows: LineupRow[];
  rules: LineupRules;
  /**
   * Whether the game has recorded plays, which some changes of its lineups reset. Another scorer may have begun to record,
   * so it asks the server. Undefined if the form has closed meanwhile.
   */
  findPlays: () => Promise<boolean | undefined>;
  /** Shown until the lineup and the game's settings have loaded. */
  placeholder?: ReactElement;
}

/**
 * One team's lineup as it is being edited. Rows that a previous screen has left unsaved are still there. With `isForm` it
 * takes over what others have saved since it was loaded.
 */
export function useLineup(
  { actions }: Pick<ScreenContext, 'actions'>,
  side: LineupSide,
  gameId: number,
  { isForm = false } = {},
): OwnLineup {
  const { dispatch, getState } = useAppStore();
  const loadSettings = () => actions.fetchBaseballGameSettings(gameId);
  const load = () => actions.fetchBaseballLineups(side, gameId);
  const refresher = (begin: () => unknown) => (isForm ? () => dispatch(reload(begin)) : undefined);
  const placeholders = [
    useGameRecord('baseballGameSettings', gameId, loadSettings, refresher(loadSettings)),
    useGameRecord(lineupKeys[side], gameId, load, refresher(load)),
  ];
  const rows = useStore((state) => selectLineup(state, side).data);
  const rules = useStore(({ baseballGameSettings, currentTeam }) => ({
    useDH: baseballGameSettings.data.useDH,
    isSoftball: isSoftball(currentTeam.sportId ?? 0),
  }));
  const placeholder = placeholders.find((it) => !!it);
  const loadPlays = () => actions.fetchBaseballPlaysByGameId(gameId);
  useOwnRecord('baseballPlays', gameId, { load: loadPlays });
  const mayHavePlays = ({ baseballPlays: { subject, loaded, data } }: RootState) =>
    subject !== gameId || !loaded || data.length > 0;
  const hasPlays = useStore(mayHavePlays);
  const { fill, isOpen, setCover } = useContext(FormHostContext)!;
  async function findPlays() {
    setCover('saving');
    await dispatch(reload(loadPlays));
    setCover(undefined);
    return isOpen() ? mayHavePlays(getState()) : undefined;
  }
  // "Restore from Previous Lineups" was cut off before it had adapted that game's lineup to this one.
  const fielderOnly = isForm && !placeholder && !hasPlays && !rules.useDH && rows[0]?.isFP ? rows[0] : undefined;
  const adapt = useEffectEvent(async () => {
    await dispatch(reload(loadSettings)); // or else another coach has given this game a designated hitter
    const { [lineupKeys[side]]: lineup, baseballGameSettings } = getState();
    if (isOpen() && lineup.subject === gameId && !baseballGameSettings.data.useDH)
      fill(() => actions.setBaseballLineups(side, withoutDesignatedHitter(lineup.data)));
  });
  useEffect(() => {
    if (fielderOnly) void adapt();
  }, [fielderOnly]);
  return { side, rows, rules, findPlays, placeholder: fielderOnly ? <LoadingSpinner /> : placeholder };
}
