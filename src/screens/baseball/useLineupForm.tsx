import { useContext, useEffect, useEffectEvent } from 'react';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import type { ScreenContext } from '@/navigation/screen';
import { FormHostContext } from '@/navigation/useOwnForm';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { withoutDesignatedHitter } from '@/store/baseball/lineupRows';
import { type LineupSide, lineupKeys } from '@/store/baseball/lineups';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { reload } from '@/store/kit/reload';
import type { RootState } from '@/store/kit/types';
import { type OwnLineup, useLineup } from './useLineup';

type Context = Pick<ScreenContext, 'actions'>;

interface RecordedPlays {
  /** Whether the game has recorded plays, which some changes of its lineups reset. Undefined while that isn't known. */
  hasPlays?: boolean;
  /**
   * Asks the server, as another scorer may have begun to record. True if it can't be reached and nothing is known.
   * Undefined if the form has closed meanwhile.
   */
  findPlays: () => Promise<boolean | undefined>;
}
export interface LineupForm extends OwnLineup, RecordedPlays {}

/** A lineup for a form that saves it, or leads to one that does. */
export function useLineupForm(context: Context, side: LineupSide, gameId: number): LineupForm {
  const lineup = useLineup(context, side, gameId, { refreshes: true });
  const plays = useRecordedPlays(context, gameId);
  const isAdapting = useCutOffRestore(context, gameId, { ...lineup, ...plays });
  return { ...lineup, ...plays, placeholder: isAdapting ? <LoadingSpinner /> : lineup.placeholder };
}

function useRecordedPlays({ actions }: Context, gameId: number): RecordedPlays {
  const { dispatch, getState } = useAppStore();
  const { isOpen, setCover } = useContext(FormHostContext)!;
  const load = () => actions.fetchBaseballPlaysByGameId(gameId);
  useOwnRecord('baseballPlays', gameId, { load, refresh: () => dispatch(reload(load)) });
  const selectHasPlays = ({ baseballPlays: { subject, loaded, data } }: RootState) =>
    subject === gameId && loaded ? data.length > 0 : undefined;
  async function findPlays() {
    setCover('saving');
    await dispatch(reload(load));
    setCover(undefined);
    return isOpen() ? (selectHasPlays(getState()) ?? true) : undefined;
  }
  return { hasPlays: useStore(selectHasPlays), findPlays };
}

/**
 * "Restore from Previous Lineups" may have been cut off before it had adapted that game's lineup to this one, which has no
 * designated hitter. Returns whether that is being made up for.
 */
function useCutOffRestore(
  { actions }: Context,
  gameId: number,
  { side, rows, rules, hasPlays, placeholder }: LineupForm,
) {
  const { dispatch, getState } = useAppStore();
  const { fill, isOpen } = useContext(FormHostContext)!;
  const fielderOnly = !placeholder && hasPlays === false && !rules.useDH && rows[0]?.isFP ? rows[0] : undefined;
  const adapt = useEffectEvent(async () => {
    // Or else another coach has given this game a designated hitter.
    await dispatch(reload(() => actions.fetchBaseballGameSettings(gameId)));
    const { [lineupKeys[side]]: lineup, baseballGameSettings } = getState();
    if (isOpen() && lineup.subject === gameId && !baseballGameSettings.data.useDH)
      fill(() => actions.setBaseballLineups(side, withoutDesignatedHitter(lineup.data)));
  });
  useEffect(() => {
    if (fielderOnly) void adapt();
  }, [fielderOnly]);
  return !!fielderOnly;
}
