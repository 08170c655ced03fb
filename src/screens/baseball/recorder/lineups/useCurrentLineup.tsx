import { useState } from 'react';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { useOnFocus } from '@/navigation/focus';
import type { ScreenContext } from '@/navigation/screen';
import type { LineupSide } from '@/store/baseball/lineups';
import { useLineup } from '../../useLineup';

/** The lineup as the server has it now. It is sent whole, so an older one would undo what has changed since. */
export function useCurrentLineup(context: Pick<ScreenContext, 'actions'>, side: LineupSide, gameId: number) {
  const lineup = useLineup(context, side, gameId);
  const [isLoaded, setLoaded] = useState(false);
  useOnFocus(async () => {
    await context.actions.fetchBaseballLineups(side, gameId);
    setLoaded(true);
  });
  return isLoaded ? lineup : { ...lineup, placeholder: lineup.placeholder ?? <LoadingSpinner /> };
}
