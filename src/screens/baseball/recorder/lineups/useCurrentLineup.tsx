/*
 * Joins the lineup form with the lists of players for the recorded moment, and gives one
 * placeholder that covers the loading of both. A screen has to return the placeholder while there
 * is one, before it relies on the rows.
 */
import { useState } from 'react';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { useOnFocus } from '@/navigation/focus';
import type { ScreenContext } from '@/navigation/screen';
import { type LineupSide, selectLineup } from '@/store/baseball/lineups';
import { toRecordedMoment } from '@/store/baseball/substitutions';
import { only, useStore } from '@/store/kit/hooks';
import { useLineupForm } from '../../useLineupForm';

/**
 * The lineup with which the game began. Also who is in the game at this moment (`replaceable`), and who can come in
 * (`substitution`).
 */
export function useCurrentLineup(
  { actions, getState }: Pick<ScreenContext, 'actions' | 'getState'>,
  side: LineupSide,
  gameId: number,
) {
  const lineup = useLineupForm({ actions }, side, gameId);
  const players = useStore((state) => only(selectLineup(state, side), 'replaceable', 'substitution'));
  // It is never set back to false, so a later focus fetches again without bringing back the
  // spinner.
  const [isLoaded, setLoaded] = useState(false);
  useOnFocus(async () => {
    // Read on each focus, as the game may have moved on to another play in the meantime.
    const { playId } = toRecordedMoment(getState());
    await Promise.all([
      actions.fetchBaseballReplaceablePlayers(side, gameId, playId),
      actions.fetchBaseballSubstitutionMembers(side, gameId, playId),
    ]);
    setLoaded(true);
  });
  // The form's own placeholder comes first; the spinner covers the time until both lists have been
  // fetched.
  const placeholder = lineup.placeholder ?? (isLoaded ? undefined : <LoadingSpinner />);
  return { ...lineup, ...players, placeholder };
}
