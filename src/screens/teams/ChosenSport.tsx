import { SelectRow } from '@/components/rows/Row';
import type { Navigator } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';

/** The row that shows the form's sport and opens its picker. */
export function ChosenSport({ navigator }: { navigator: Navigator }) {
  const name = useStore(({ team }) => team.data.sportName);
  return <SelectRow label="sport" value={name} onPress={() => navigator.push('selectSport')} />;
}
