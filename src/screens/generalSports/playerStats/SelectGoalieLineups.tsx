/*
 * Holds ticks as changes over the goalies already recorded, and saving sends them to
 * createGoaliePlayers. Afterwards the store's data shows who is now a goalie, and ticked people
 * missing from it are named in a snackbar. The screen then pops itself together with the ones that
 * led to it.
 */
import type { LineupEntry } from '@/api/records';
import { showSnackbar } from '@/components/feedback/snackbar';
import { List } from '@/components/lists/List';
import { toMemberGroups } from '@/components/lists/toMemberGroups';
import { PersonRow } from '@/components/rows/ItemRow';
import type { Screen } from '@/navigation/screen';
import { useInput } from '@/navigation/useInput';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useAppStore } from '@/store/kit/hooks';
import { findUnansweredWrites } from '@/store/kit/otherWrites';
import { isTicked, type Tick, toggleTick } from '@/store/kit/ticks';
import { playersOf } from '@/store/scores/playerStatsForm';
import { playerStatsRecord } from '@/store/shared/recordNames';
import { useOwnPlayerStats } from './useOwnPlayerStats';

/** Ticks who of the lineup played as goalie. It closes with the goalie stats editor that has led here. */
export const SelectGoalieLineups: Screen<{ gameId: number }> = (context) => {
  const { actions, getState, navigator, route } = context;
  const { score, rows, placeholder } = useOwnPlayerStats(context, route.gameId);
  const [ticks, setTicks] = useInput<readonly Tick<LineupEntry>[]>('goalies', []);
  const isGoalie = (id: number) => playersOf(rows, 'goalieStats').some(({ player }) => player.id === id);

  const { requests } = useAppStore();
  const unanswered = findUnansweredWrites(requests, `${playerStatsRecord(route.gameId)}/goalies`);
  // True while a goalie write for this game that includes the id is still unanswered, so what is
  // recorded for that person may yet change.
  const isInDoubt = (id: number) => unanswered.some(({ identity }) => identity.input.includes(id));

  const { save } = useSave({
    keys: ['playerGeneralStats.formData'],
    isSingle: true,
    closes: 'never',
    send: () => actions.createGoaliePlayers(route.gameId, ticks),
    onSaved() {
      // Read from the store again, because rows still holds what the render saw before the save.
      const goalies = playersOf(getState().playerGeneralStats.data, 'goalieStats').map(({ player }) => player.id);
      // If 7 and 9 were ticked and the data now has only 7 as a goalie, 9 is reported. People who
      // were unticked are not.
      const lost = ticks.filter(({ id, selected }) => selected && !goalies.includes(id));
      const detail = lost.map(({ userName }) => userName).join('\n');
      if (detail) showSnackbar('notSaved.leftLineup', { detail, stays: true });
      // Since closes is 'never', this does the closing. It pops two screens, this one and the
      // editor, or three when selectLineups lies between them.
      return navigator.popN(navigator.getCurrentRoutes().at(-2)?.name === 'selectLineups' ? 3 : 2);
    },
  });
  useTopBar({ right: [{ text: 'doneNavButton', disabled: !score }], onPressAction: save });

  return (
    placeholder ?? (
      <List
        of={{ loaded: true }}
        groups={toMemberGroups(score?.lineupsByTypes)}
        row={(entry) => (
          <PersonRow
            person={entry}
            selected={isTicked(ticks, entry.id, isGoalie(entry.id))}
            onPress={() => setTicks(toggleTick(ticks, entry, isGoalie(entry.id), isInDoubt(entry.id)))}
          />
        )}
      />
    )
  );
};
