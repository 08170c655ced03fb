import type { EventRecord } from '@/api/records';
import { Button } from '@/components/buttons/Button';
import { editEvent } from '@/navigation/openers/editEvent';
import { openScore } from '@/navigation/openers/openScore';
import type { ScreenContext } from '@/navigation/screen';
import { canEditEvent } from '@/screens/shared/events/canEditEvent';
import { awaitsResult } from '@/store/events/awaitedResults';
import { useStore } from '@/store/kit/hooks';
import { isEventOver } from '@/utils/eventDates';
import { useTimeDependent } from '@/utils/useTimeDependent';

/** The button for a game's next step: choosing an opponent, or once it is over, entering the score. */
export function ScoreButton({ event, ...context }: { event: EventRecord } & ScreenContext) {
  const isMine = useStore((s) => canEditEvent(s, event));
  // The event may not have loaded again since its score was saved.
  const hasScore = useStore(
    (s) => awaitsResult(s, event.id) || (s.score.data?.gameId === event.id && !s.score.data.new),
  );
  const isOver = useTimeDependent(() => isEventOver(event));
  if (event.eventType !== 'game') return null;
  if (!event.opponent)
    return isMine && <Button type="secondary" text="selectOpponentBtntxt" onPress={() => editEvent(context, event)} />;
  if (!isOver) return null;
  return (
    <Button
      text={event.scoreId.Int64 || hasScore ? 'showScoreBtnTxt' : 'keepNewScoreBtnTxt'}
      onPress={() => openScore(context, { gameId: event.id })}
    />
  );
}
