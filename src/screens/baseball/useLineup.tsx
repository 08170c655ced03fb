import type { ReactElement } from 'react';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import type { ScreenContext } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import type { LineupRow, LineupRules } from '@/store/baseball/lineupRows';
import { type LineupSide, lineupKeys, selectLineup } from '@/store/baseball/lineups';
import { only, useStore } from '@/store/kit/hooks';
import { isSoftballTeam } from '@/store/shared/selectors';

type LoadedKey = 'event' | 'baseballGameSettings' | 'baseballPlays' | (typeof lineupKeys)[LineupSide];

interface Freshness {
  /** Takes over what others have saved since the record was loaded, whenever the screen comes into view. */
  refreshes?: boolean;
}

/** Loads a slice's record of this game. Returns the spinner or error view to show until it is there. */
export function useGameRecord(
  key: LoadedKey,
  gameId: number,
  load: () => unknown,
  { refreshes }: Freshness = {},
): ReactElement | undefined {
  const isOwn = useOwnRecord(key, gameId, { load, refresh: refreshes ? load : undefined });
  const { loaded, loading, error } = useStore((state) => only(state[key], 'loaded', 'loading', 'error'));
  if (isOwn && loaded) return undefined;
  if (isOwn && error && !loading) return <ErrorView error={error} buttonText="retry" handleOnPress={load} />;
  return <LoadingSpinner />;
}

export interface OwnLineup {
  side: LineupSide;
  rows: LineupRow[];
  rules: LineupRules;
  /** Shown until the lineup and the game's settings have loaded. */
  placeholder?: ReactElement;
}

/** One team's lineup as it is being edited. Rows that a previous screen has left unsaved are still there. */
export function useLineup(
  { actions }: Pick<ScreenContext, 'actions'>,
  side: LineupSide,
  gameId: number,
  freshness?: Freshness,
): OwnLineup {
  const placeholders = [
    useGameRecord('baseballGameSettings', gameId, () => actions.fetchBaseballGameSettings(gameId), freshness),
    useGameRecord(lineupKeys[side], gameId, () => actions.fetchBaseballLineups(side, gameId), freshness),
  ];
  const rows = useStore((state) => selectLineup(state, side).data);
  const rules = useStore((state) => ({
    useDH: state.baseballGameSettings.data.useDH,
    isSoftball: isSoftballTeam(state),
  }));
  return { side, rows, rules, placeholder: placeholders.find((it) => !!it) };
}
