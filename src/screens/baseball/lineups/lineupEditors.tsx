// The editors of a saved game's lineups and positions: of one team, or of both at once.
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { confirm } from '@/components/dialogs/dialogs';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { TabPages } from '@/components/tabs/TabPages';
import { t } from '@/i18n/t';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { SavingNotice } from '@/screens/shared/scoreEntries/SavingNotice';
import { useOwnScore } from '@/screens/shared/scores/useOwnScore';
import { hasChangedSavedEntries } from '@/store/baseball/lineupRows';
import { hasUnsavedRows, type LineupSide, lineupKeys, selectLineup } from '@/store/baseball/lineups';
import { sendTogether } from '@/store/kit/failures';
import { useStore } from '@/store/kit/hooks';
import { Positions } from '../setUp/Positions';
import { LineupList } from './LineupList';
import { useHasPlays } from './useHasPlays';

interface LineupEditorProps extends ScreenContext {
  gameId: number;
  sides: readonly [LineupSide, ...LineupSide[]];
  first?: number;
  pages: readonly { title: string; content: ReactNode }[];
}

/** Saves the lineups that its pages edit. If recorded plays no longer fit, it asks before they are reset. */
function LineupEditor({ gameId, sides, first, pages, ...context }: LineupEditorProps) {
  const { actions, getState } = context;
  const { score, placeholder } = useOwnScore(context, gameId);
  const hasPlays = useHasPlays(context, gameId);
  const isReady = useFreshLineups(context, gameId, sides);
  const isLoaded = useStore((state) => sides.every((side) => selectLineup(state, side).loaded));

  const resetsPlays = useRef(false);
  const [firstSide, ...otherSides] = sides;
  const { save, isSaving } = useSave({
    keys: [lineupKeys[firstSide], ...otherSides.map((side) => lineupKeys[side])],
    send: () =>
      sendTogether(() => sides.map((side) => actions.updateBaseballLineups(side, gameId, resetsPlays.current))),
  });
  function confirmAndSave() {
    const hasResults = [score?.win, score?.loss, score?.save, score?.gameWinningRBI].some((player) => player?.Valid);
    const hasChanged = sides.some((side) => {
      const { data, backupData } = selectLineup(getState(), side);
      return hasChangedSavedEntries(data, backupData);
    });
    resetsPlays.current = hasChanged && (hasPlays || hasResults);
    return resetsPlays.current ? confirm(t('confirmChangingBaseballLineup'), save, { danger: true }) : save();
  }
  useTopBar({
    right: [{ text: 'saveNavButton', disabled: isSaving || !isReady || !isLoaded || !!placeholder }],
    onPressAction: confirmAndSave,
  });
  if (placeholder) return placeholder;
  if (!isReady) return <LoadingSpinner />;
  return (
    <View style={{ flex: 1 }} pointerEvents={isSaving ? 'none' : 'auto'}>
      <TabPages isLocked first={first} pages={pages} />
      <SavingNotice isSaving={isSaving} />
    </View>
  );
}

/**
 * Loads the lineups when the editor opens, so that what others have saved isn't overwritten, and drops what was edited
 * but not saved when it closes. False until they are there.
 */
function useFreshLineups({ actions, getState }: ScreenContext, gameId: number, sides: readonly LineupSide[]) {
  const [isReady, setReady] = useState(false);
  const [opened] = useState({ gameId, sides });
  useEffect(() => {
    const { gameId: id } = opened;
    /** A refused save opens the editor again with its edits. */
    const isEdited = (side: LineupSide) => {
      const lineup = selectLineup(getState(), side);
      return lineup.subject === id && hasUnsavedRows(lineup);
    };
    const loads = opened.sides.map((side) => isEdited(side) || actions.fetchBaseballLineups(side, id));
    void Promise.all(loads).then(() => setReady(true));
    return () => {
      for (const side of opened.sides)
        if (isEdited(side)) actions.setBaseballLineups(side, selectLineup(getState(), side).backupData);
    };
  }, [actions, getState, opened]);
  return isReady;
}

type TeamEditor = Screen<{ gameId: number; tab?: 'lineups' | 'positions' }>;

const teamEditorOf =
  (side: LineupSide): TeamEditor =>
  ({ route: { gameId, tab }, ...context }) => {
    const props = { ...context, side, gameId };
    return (
      <LineupEditor
        {...context}
        gameId={gameId}
        sides={[side]}
        first={tab === 'positions' ? 1 : 0}
        pages={[
          { title: t('baseballLineups'), content: <LineupList {...props} /> },
          { title: t('baseballPositions'), content: <Positions {...props} /> },
        ]}
      />
    );
  };
export const BaseballLineupsPositions = teamEditorOf('us');
export const BaseballOpponentLineupsPositions = teamEditorOf('opponent');

const bothSides = ['us', 'opponent'] as const;
type GameEditor = Screen<{ gameId: number }>;

const gameEditorOf =
  (pageOf: (props: ScreenContext & { side: LineupSide; gameId: number }) => ReactNode): GameEditor =>
  ({ route: { gameId }, ...context }) => {
    const { teamName, opponent } = useStore(({ event }) => event.data);
    const titles = { us: teamName, opponent: opponent?.name ?? t('tbd') };
    return (
      <LineupEditor
        {...context}
        gameId={gameId}
        sides={bothSides}
        pages={bothSides.map((side) => ({ title: titles[side], content: pageOf({ ...context, side, gameId }) }))}
      />
    );
  };
export const EditBaseballLineups = gameEditorOf((props) => <LineupList {...props} />);
export const EditBaseballPositions = gameEditorOf((props) => (
  <Positions {...props} emptyButton={{ text: 'back', onPress: () => props.navigator.pop() }} />
));
