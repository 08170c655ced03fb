import { SelectRow, ValueRow } from '@/components/Row';
import type { Walker } from '@/screens/kit/screen';
import { isIndividual } from '@/sports/team';
import { useStore } from '@/store/kit/use';
import { picks } from './picks';

interface PickRowProps extends Walker {
  of: keyof typeof picks;
  /** Read-only. */
  isFixed?: boolean;
}

export function PickRow({ of, isFixed, actions, navigator }: PickRowProps) {
  const { label, value, load, to } = picks[of];
  const text = useStore(value);
  if (isFixed) return <ValueRow label={label} value={text} />;
  const open = () => {
    load(actions);
    return navigator.push(to);
  };
  return <SelectRow label={label} value={text} onPress={open} />;
}

/** A game's opponent, players, season and tournament. */
export function GameRows({ hasScore, ...walker }: { hasScore: boolean } & Walker) {
  const individual = useStore(({ currentTeam }) => isIndividual(currentTeam));
  return (
    <>
      {individual && <PickRow of="players" {...walker} />}
      <PickRow of={individual ? 'opponentPlayers' : 'opponent'} isFixed={hasScore} {...walker} />
      <PickRow of="season" {...walker} />
      <PickRow of="tournament" {...walker} />
    </>
  );
}
