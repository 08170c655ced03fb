/*
 * Edits one team's lineup in the store: players can be moved, renamed, removed, added or replaced
 * all together. Small edits go through `edit`, which writes to the store without a request. Edits
 * that replace the whole lineup first ask about what would be lost. Restoring the previous lineup
 * is the exception that saves on the server at once, so it covers the form while it works and then
 * marks the form as saved.
 */
import { type ReactNode, useCallback, useContext } from 'react';
import { View } from 'react-native';
import { ActionButton, type ActionItem } from '@/components/buttons/ActionButton';
import { Button } from '@/components/buttons/Button';
import { Empty } from '@/components/feedback/Empty';
import { showSnackbar } from '@/components/feedback/snackbar';
import { ReorderList } from '@/components/lists/ReorderList';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { useInput } from '@/navigation/useInput';
import { FormHostContext } from '@/navigation/useOwnForm';
import { confirmLosses } from '@/screens/shared/scores/losses';
import {
  addGuest,
  createPlaceholders,
  type LineupRow,
  moveRow,
  removeRow,
  renameRow,
} from '@/store/baseball/lineupRows';
import { selectLineup } from '@/store/baseball/lineups';
import { isStored } from '@/store/kit/outcome';
import { findLostWithPlaces, findUnsavedLineup } from '../losses';
import type { OwnLineup } from '../useLineup';
import { selectHasPlays } from '../useLineupForm';
import { BaseballLineupRow, nameWithNumber } from './BaseballLineupRow';
import { NameSheet } from './NameSheet';

interface LineupListProps extends ScreenContext {
  lineup: OwnLineup;
  gameId: number;
  /** Stands above the players, and scrolls with them. */
  top?: ReactNode;
}

/**
 * Texts and picker route by side. `lineup.side` is the key, so a new side needs an entry here.
 */
const sides = {
  us: {
    empty: {
      title: 'emptyBaseballLineupsTitle',
      content: 'emptyBaseballLineupsContent',
      button: 'selectTeamMember',
    },
    picker: 'baseballSelectLineups',
  },
  opponent: {
    empty: {
      title: 'emptyBaseballOpponentLineupsTitle',
      content: 'emptyBaseballOpponentLineupsContent',
      button: 'selectOpponentMember',
    },
    picker: 'baseballSelectOpponentLineups',
  },
} as const;

/** A team's batting order and bench. The caller saves them. */
export function LineupList({ lineup, gameId, top, ...context }: LineupListProps) {
  const { actions, getState, navigator } = context;
  const { side, rows, rules, placeholder } = lineup;
  const { isOpen, keepSaved, setCover } = useContext(FormHostContext)!;
  // Holds the row as it was when pressed. The rename goes by its `key`, not by its index, so it
  // still finds the player after the list has been reordered.
  const [renamed, setRenamed] = useInput<LineupRow | undefined>('renamed', undefined);
  const [isAddingGuest, setAddingGuest] = useInput('isAddingGuest', false);

  // Reads the rows from the store at the moment of the edit, not from the last render. Two edits
  // in quick succession therefore build on each other, and `edit` stays the same function while
  // the rows change.
  const edit = useCallback(
    (change: (rows: LineupRow[]) => LineupRow[]) =>
      actions.setBaseballLineups(side, change(selectLineup(getState(), side).data)),
    [actions, getState, side],
  );
  // Kept stable for `ReorderList`: its dependencies leave out the rows, so editing one player
  // doesn't make a new `row` function.
  const row = useCallback(
    (player: LineupRow, index: number) => (
      <BaseballLineupRow
        player={player}
        index={index}
        isSoftball={rules.isSoftball}
        onPress={() => setRenamed(player)}
        onDelete={() => edit((all) => removeRow(all, player.key))}
      />
    ),
    [rules.isSoftball, edit, setRenamed],
  );
  // Stands below the hooks, since React needs them to run in the same order on each render.
  if (placeholder) return placeholder;

  const { empty, picker } = sides[side];
  const pickPlayers = () => navigator.push(picker, { gameId });
  // Used for the reset and the placeholders. `edit` gets a function that ignores the current rows,
  // and it runs after `confirmLosses` has let it.
  const replace = (newRows: LineupRow[]) =>
    confirmLosses(findUnsavedLineup(getState(), side), () => edit(() => newRows));
  /** The server saves the restored lineup at once, and drops the recorded plays. */
  async function restore() {
    const state = getState();
    // The cover lies over the form during the fetch and is taken off before the question, then put
    // back for the save itself.
    setCover('saving');
    await actions.fetchBaseballPlaysByGameId(gameId); // another scorer may have begun to record
    setCover(undefined);
    // Read from the store again, because `state` was taken before the fetch. Anything but a plain
    // `false` counts as having plays, so if it isn't known, the user is warned.
    const hasPlays = selectHasPlays(getState(), gameId) !== false;
    // The empty list stands for a lineup without anybody, so this finds what would be lost if none
    // of the players came back. That is why the labels say "unless in lineup".
    const [credits, stats] = findLostWithPlaces(state, gameId, side, []);
    const toLoss = (what: string) => t('label.unlessInLineup', { what }); // the server tells whom it has only afterwards
    const losses = [...findUnsavedLineup(state, side), ...credits.map(toLoss)];
    // Stats that are counted from plays go with these.
    losses.push(...(hasPlays ? [...stats, t('label.recordedPlays')] : stats.map(toLoss)));
    if (losses.length && !isOpen()) return showSnackbar('notSaved.restoredLineup'); // too late to ask
    // The form counts as saved only if the outcome says that the lineup was stored. Otherwise the
    // edits still count as unsaved.
    return confirmLosses(losses, async () => {
      setCover('saving');
      if (isStored(await actions.restoreBaseballLineups(side, gameId))) keepSaved();
      setCover(undefined);
    });
  }
  const isOpponent = side === 'opponent';
  // Shared by the menu and the button of the empty list, both for the opponent alone. With a DH
  // there are 10 players, as the pitcher fields without batting; without one there are 9.
  const setPlaceholders = {
    title: { text: t('setPlaceholderPlayer', { count: rules.useDH ? 10 : 9 }) },
    run: () => replace(createPlaceholders(rules.useDH)),
  };
  // Entries that don't apply become `false` and are filtered out before the menu is shown. With no
  // rows the entry for picking players is missing, because the empty list has that button itself.
  const menu: (ActionItem | false)[] = [
    { title: 'reset', letter: 'R', color: 5, run: () => replace([]) },
    isOpponent && { ...setPlaceholders, letter: 'P', color: 6 },
    { title: 'restorePreviousLineups', letter: 'P', color: 4, run: restore },
    { title: 'addBench', letter: 'B', color: 3, run: () => navigator.push(picker, { gameId, bench: true }) },
    isOpponent && { title: 'addOpponentPlayer', letter: 'G', color: 2, run: () => setAddingGuest(true) },
    rows.length > 0 && { title: empty.button, letter: 'A', color: 1, run: pickPlayers },
  ];
  return (
    <View style={{ flex: 1 }}>
      {rows.length ? (
        <ReorderList
          items={rows}
          row={row}
          nameOf={nameWithNumber}
          onMove={(from, to) => edit((all) => moveRow(all, from, to, rules))}
          top={top}
          hasActionButton
        />
      ) : (
        <Empty {...empty} top={top} onPress={pickPlayers}>
          {isOpponent && <Button type="secondary" text={setPlaceholders.title} onPress={setPlaceholders.run} />}
        </Empty>
      )}
      <ActionButton items={menu.filter((item) => !!item)} />
      <NameSheet
        title="editPlayer"
        isOpen={!!renamed}
        player={renamed && { name: renamed.playerName, number: renamed.number }}
        onClose={() => setRenamed(undefined)}
        onSubmit={(player) => renamed && edit((all) => renameRow(all, renamed.key, player))}
      />
      <NameSheet
        title="addOpponentPlayer"
        isOpen={isAddingGuest}
        onClose={() => setAddingGuest(false)}
        onSubmit={(player) => edit((all) => addGuest(all, player, rules))}
      />
    </View>
  );
}
