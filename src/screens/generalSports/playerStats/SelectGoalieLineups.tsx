import { useState } from 'react';
import { List } from '@/components/lists/List';
import { toMemberGroups } from '@/components/lists/toMemberGroups';
import { PersonRow } from '@/components/rows/ItemRow';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { playersOf } from '@/store/scores/playerStatsForm';
import { useOwnPlayerStats } from './useOwnPlayerStats';

/** Ticks who of the lineup played as goalie. It closes with the goalie stats editor that has led here. */
export const SelectGoalieLineups: Screen<{ gameId: number }> = (context) => {
  const { actions, navigator, route } = context;
  const { score, rows, placeholder } = useOwnPlayerStats(context, route.gameId);
  const [ticked, setTicked] = useState<readonly number[]>();
  const ids = ticked ?? playersOf(rows, 'goalieStats').map(({ player }) => player.id);
  const toggle = (id: number) => setTicked(ids.includes(id) ? ids.filter((it) => it !== id) : [...ids, id]);
  const groups = score ? toMemberGroups(score.lineupsByTypes) : [];
  const goalies = groups.flatMap((group) => group.rows).filter(({ id }) => ids.includes(id));

  const { save, isSaving } = useSave({
    keys: ['playerGeneralStats.formData'],
    closes: 'never',
    send: () => actions.createGoaliePlayers(route.gameId, goalies),
    onSaved: () => navigator.popN(navigator.getCurrentRoutes().at(-2)?.name === 'selectLineups' ? 3 : 2),
  });
  useTopBar({ right: [{ text: 'doneNavButton', disabled: !score || isSaving }], onPressAction: save });

  return (
    placeholder ?? (
      <List
        of={{ loaded: true, loading: isSaving }}
        groups={groups}
        row={(entry) => <PersonRow person={entry} selected={ids.includes(entry.id)} onPress={() => toggle(entry.id)} />}
      />
    )
  );
};
