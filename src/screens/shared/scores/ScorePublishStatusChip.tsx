import type { ScreenContext } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { PublishStatusChip } from '../publishing/PublishStatusChip';

/** Who can see the open game's score; a tap explains it. Cards use `PublishStatusChip` with `iconOnly`. */
export function ScorePublishStatusChip({ navigator }: Pick<ScreenContext, 'navigator'>) {
  const level = useStore(({ event }) => event.data.publishLevel);
  return (
    <PublishStatusChip transparent level={level} onPress={() => navigator.showBottomModal('ScorePublishStatusModal')} />
  );
}
