// The editors of a saved game's lineups and positions: of one team, or of both at once.
import { type ReactNode, useRef } from 'react';
import { TabPages } from '@/components/tabs/TabPages';
import { t } from '@/i18n/t';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { useOnClosed } from '@/navigation/useOnClosed';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { confirmLosses } from '@/screens/shared/scores/losses';
import { useOwnScore } from '@/screens/shared/scores/useOwnScore';
import { hasChangedSavedEntries } from '@/store/baseball/lineupRows';
import { type LineupSide, lineupKeys, restOfLineups, selectLineup } from '@/store/baseball/lineups';
import { sendTogether } from '@/store/kit/failures';
import { useStore } from '@/store/kit/hooks';
import { findLostWithPlaces } from '../losses';
import { Positions } from '../setUp/Positions';
import { type OwnLineup, useGameRecord } from '../useLineup';
import { selectHasPlays, useLineupForm } from '../useLineupForm';
import { useRowsPutBack } from '../useRowsPutBack';
import { LineupList } from './LineupList';

/**
 * The type asks for at least one lineup, as the first one supplies the first key for saving.
 * `first` is the index of the tab to open.
 */
interface LineupEditorProps extends ScreenContext {
  gameId: number;
  lineups: readonly [OwnLineup, ...OwnLineup[]];
  first?: number;
  pages: readonly { title: string; content: ReactNode }[];
}

/** Saves the lineups that its pages edit. Recorded plays that no longer fit are reset. */
function LineupEditor({ gameId, lineups, first, pages, ...context }: LineupEditorProps) {
  const { actions, getState } = context;
  // Nobody waits for the plays: there may be many, and until they are there, SAVE asks as if there were some.
  useGameRecord('baseballPlays', gameId, () => actions.fetchBaseballPlaysByGameId(gameId), { refreshes: true });
  // The score's own placeholder comes first; if it has none, that of the first lineup that isn't
  // ready is used. SAVE stays disabled as long as there is one.
  const { placeholder = lineups.find((it) => it.placeholder)?.placeholder } = useOwnScore(context, gameId);
  // `map` loses the knowledge that the list isn't empty, so the cast restores it. It holds because
  // `lineups` has at least one entry.
  const [firstSide, ...otherSides] = lineups.map(({ side }) => side) as [LineupSide, ...LineupSide[]];
  const sides = [firstSide, ...otherSides];
  useDroppedEdits(context, gameId, sides);
  useRowsPutBack(gameId, sides);

  // A ref and not state: `confirmAndSave` sets it right before `save` may run, and `send` must
  // read the new value without waiting for a render.
  const resetsPlays = useRef(false);
  const { save } = useSave({
    keys: [lineupKeys[firstSide], ...otherSides.map((side) => lineupKeys[side])],
    isSingle: true,
    restOf: restOfLineups(sides),
    // Makes one request for each side, all with the same flag. If only our order has changed and
    // there are plays, the opponent's update is sent with `true` as well.
    send: () =>
      sendTogether(() => sides.map((side) => actions.updateBaseballLineups(side, gameId, resetsPlays.current))),
  });
  function confirmAndSave() {
    // Compares the edited rows with `backupData`, the copy that the store keeps beside them.
    const isReordered = (side: LineupSide) => {
      const { data, backupData } = selectLineup(getState(), side);
      return hasChangedSavedEntries(data, backupData);
    };
    const state = getState();
    // Plays that were recorded since they were loaded stay.
    resetsPlays.current = sides.some(isReordered) && selectHasPlays(state, gameId) !== false;
    // Asks about the plays first, if they are to be reset, and then about what the edited rows of
    // each side would lose. `save` is passed as a callback, so that it waits for the answer.
    return confirmLosses(
      [
        ...(resetsPlays.current ? [t('label.recordedPlays')] : []),
        ...sides.flatMap((side) => findLostWithPlaces(state, gameId, side, selectLineup(state, side).data).flat()),
      ],
      save,
    );
  }
  // The button leads to the question and not straight to `save`, which would send the flag of an
  // earlier attempt.
  useTopBar({ right: [{ text: 'saveNavButton', disabled: !!placeholder }], onPressAction: confirmAndSave });
  return placeholder ?? <TabPages isLocked first={first} pages={pages} />;
}

/** Drops what was edited but not saved when the editor closes. */
function useDroppedEdits({ actions }: ScreenContext, gameId: number, sides: readonly LineupSide[]) {
  // Runs for each side the editor was given, so an editor of one team leaves the other team's
  // edits alone.
  useOnClosed(() => {
    for (const side of sides) actions.dropBaseballLineupEdits(side, gameId);
  });
}

type TeamEditor = Screen<{ gameId: number; tab?: 'lineups' | 'positions' }>;

/**
 * Called once for each side when the module loads. Calling it during a render would make a new
 * component type each time, and React would mount the editor afresh and lose its state.
 */
const teamEditorOf =
  (side: LineupSide): TeamEditor =>
  ({ route: { gameId, tab }, ...context }) => {
    // Both tabs get this same lineup, so a player removed in one is gone in the other, and one
    // save covers both.
    const lineup = useLineupForm(context, side, gameId);
    return (
      <LineupEditor
        {...context}
        gameId={gameId}
        lineups={[lineup]}
        first={tab === 'positions' ? 1 : 0}
        pages={[
          { title: t('baseballLineups'), content: <LineupList {...context} gameId={gameId} lineup={lineup} /> },
          { title: t('baseballPositions'), content: <Positions {...context} lineup={lineup} /> },
        ]}
      />
    );
  };
export const BaseballLineupsPositions = teamEditorOf('us');
export const BaseballOpponentLineupsPositions = teamEditorOf('opponent');

type GameEditor = Screen<{ gameId: number }>;

/**
 * `pageOf` is called as a plain function and not rendered as a component, so it mustn't use hooks
 * itself. It returns an element whose component may.
 */
const gameEditorOf =
  (pageOf: (props: ScreenContext & { lineup: OwnLineup; gameId: number }) => ReactNode): GameEditor =>
  ({ route: { gameId }, ...context }) => {
    // Both sides are loaded whichever tab is open, because SAVE sends both.
    const ours = useLineupForm(context, 'us', gameId);
    const theirs = useLineupForm(context, 'opponent', gameId);
    const { teamName, opponent } = useStore(({ event }) => event.data);
    // Our tab is named after the team. The opponent's falls back to a general text while no
    // opponent is set.
    const pageFor = (title: string, lineup: OwnLineup) => ({ title, content: pageOf({ ...context, lineup, gameId }) });
    return (
      <LineupEditor
        {...context}
        gameId={gameId}
        lineups={[ours, theirs]}
        pages={[pageFor(teamName, ours), pageFor(opponent?.name ?? t('tbd'), theirs)]}
      />
    );
  };
export const EditBaseballLineups = gameEditorOf((props) => <LineupList {...props} />);
/**
 * There is no picker in this editor, so with an empty lineup the button leads back instead.
 */
export const EditBaseballPositions = gameEditorOf((props) => (
  <Positions {...props} emptyButton={{ text: 'back', onPress: () => props.navigator.pop() }} />
));
