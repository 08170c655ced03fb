import { SelectRow } from '@/components/rows/Row';
import type { ScreenProps } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';

/** The row that shows the form's sport and opens its picker. */
export function ChosenSport({ actions, navigator }: Pick<ScreenProps, 'actions' | 'navigator'>) {
  const name = useStore(({ team }) => team.data.sportName);
  const pick = () => {
    void actions.fetchSportsIfNeeded();
    return navigator.push('selectSport');
  };
  return <SelectRow label="sport" value={name} onPress={pick} />;
}
