/*
 * Draws form rows that show a picked value and lead to the screen where it is picked. `PickRow`
 * takes its label, value selector and target from `pickerRows`, and `GameRows` puts together the
 * rows of a game from it.
 */
import { SelectRow, ValueRow } from '@/components/rows/Row';
import type { ScreenContext } from '@/navigation/screen';
import { isIndividual } from '@/sports/team';
import { useStore } from '@/store/kit/hooks';
import { pickerRows } from './pickerRows';

interface PickRowProps extends ScreenContext {
  of: keyof typeof pickerRows;
  /** Read-only. */
  isFixed?: boolean;
}

export function PickRow({ of, isFixed, navigator }: PickRowProps) {
  const { label, value, to } = pickerRows[of];
  const text = useStore(value);
  if (isFixed) return <ValueRow label={label} value={text} />;
  return <SelectRow label={label} value={text} onPress={() => navigator.push(to)} />;
}

/** A game's opponent, players, season and tournament. */
export function GameRows({ hasScore, ...context }: { hasScore: boolean } & ScreenContext) {
  // In individual sports a game is between players, so both sides get a players row. With
  // `hasScore` the opponent's row is fixed, while the others can still be changed.
  const individual = useStore(({ currentTeam }) => isIndividual(currentTeam));
  return (
    <>
      {individual && <PickRow of="players" {...context} />}
      <PickRow of={individual ? 'opponentPlayers' : 'opponent'} isFixed={hasScore} {...context} />
      <PickRow of="season" {...context} />
      <PickRow of="tournament" {...context} />
    </>
  );
}
