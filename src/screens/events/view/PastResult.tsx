/*
 * Shows the score card of the latest game against the event's opponent, taken from the store. It
 * draws nothing unless that game is a different one, the event has an opponent and the event is
 * not over yet.
 */
import type { EventRecord } from '@/api/records';
import { Card } from '@/components/cards/Card';
import { useLateContent } from '@/components/layout/lateContent';
import { openOpponent } from '@/navigation/openers/openOpponent';
import type { ScreenContext } from '@/navigation/screen';
import { OpponentScoreCard } from '@/screens/shared/scores/OpponentScoreCard';
import { useStore } from '@/store/kit/hooks';
import { isEventOver } from '@/utils/eventDates';
import { useTimeDependent } from '@/utils/useTimeDependent';

/** The result of the last game against this opponent. */
export function PastResult({ event, ...context }: { event: EventRecord } & ScreenContext) {
  // Undefined until the score has loaded, which makes isEarlier falsy too and leaves the section
  // out.
  const last = useStore(({ opponentRecentMatchScore: { loaded, data } }) => (loaded ? data : undefined));
  useLateContent(!!last);
  const isOpen = useTimeDependent(() => !isEventOver(event));
  const isEarlier = last && last.gameId !== event.id; // this game may already have a result
  if (!isEarlier || !event.opponent || !isOpen) return null;
  return (
    <Card title="pastResults" action={{ text: 'viewAll', run: () => openOpponent(context, event.opponent) }}>
      <OpponentScoreCard game={last} opponentName={event.opponent.name} {...context} />
    </Card>
  );
}
