/*
 * Lists the team's opponents from the store, with `useEntries` supplying the refresh. Rows, empty
 * texts and opening come from code shared outside this screen; just the choice of the form for a
 * new opponent is made here.
 */
import { List } from '@/components/lists/List';
import { openOpponent } from '@/navigation/openers/openOpponent';
import type { Screen } from '@/navigation/screen';
import { emptyTexts, TeamEntryRow } from '@/screens/shared/teamInfo/teamEntries';
import { useEntries } from '@/screens/shared/teamInfo/useEntries';
import { isIndividual } from '@/sports/team';
import { useStore } from '@/store/kit/hooks';

/** The list of the team's opponents. */
export const Opponents: Screen = (context) => {
  const { getState, navigator } = context;
  const { refresh } = useEntries('Opponent');
  const list = useStore((state) => state.opponents);
  // The team is read at the moment of the tap, so the form fits its current sport.
  const add = () => void navigator.showModal(isIndividual(getState().currentTeam) ? 'addOpponentTeam' : 'addOpponent');
  return (
    <List
      of={list}
      rows={list.data}
      row={(opponent) => (
        <TeamEntryRow kind="Opponent" entry={opponent} onPress={() => openOpponent(context, opponent)} />
      )}
      empty={emptyTexts('Opponent')}
      onAdd={add}
      onRefresh={refresh}
    />
  );
};
