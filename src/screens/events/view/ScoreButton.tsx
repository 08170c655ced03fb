import dayjs from 'dayjs';
import type { EventRecord } from '@/api/records';
import { Button } from '@/components/Button';
import { mayChange } from '@/screens/kit/mayChange';
import type { Walker } from '@/screens/kit/screen';
import { useStore } from '@/store/kit/use';
import { openScore } from './open';
import { editEvent } from './openForm';

/** The button for a game's next step: choosing an opponent, or once it is over, entering the score. */
export function ScoreButton({ event, ...walker }: { event: EventRecord } & Walker) {
  const isMine = useStore((s) => mayChange(s, event));
  if (event.eventType !== 'game') return null;
  if (!event.opponent)
    return isMine && <Button type="secondary" text="selectOpponentBtntxt" onPress={() => editEvent(walker, event)} />;
  if (!dayjs().isAfter(event.endsAt)) return null;
  return (
    <Button
      text={event.scoreId.Int64 ? 'showScoreBtnTxt' : 'keepNewScoreBtnTxt'}
      onPress={() => openScore(walker, event)}
    />
  );
}
