import dayjs from 'dayjs';
import type { EventRecord } from '@/api/records';
import { Card } from '@/components/Card';
import { ItemRow } from '@/components/ItemRow';
import { pointsOf } from '@/screens/kit/pointsOf';
import type { Walker } from '@/screens/kit/screen';
import { useStore } from '@/store/kit/use';
import { formatEventDay } from '@/utils/eventDates';
import { openOpponent, openScore } from './open';

/** The result of the last game against this opponent. */
export function PastResult({ event, ...walker }: { event: EventRecord } & Walker) {
  const last = useStore(({ opponentRecentMatchScore: { loaded, data } }) => (loaded ? data : undefined));
  if (!last || !event.opponent || !dayjs().isBefore(event.endsAt)) return null;
  const { gameId, gameTitle, startsAt, finalScore } = last;
  return (
    <Card title="pastResults" action={{ text: 'viewAll', run: () => openOpponent(walker, event) }}>
      <ItemRow
        title={gameTitle}
        subtitle={formatEventDay({ startsAt, endsAt: startsAt })}
        detail={finalScore ? pointsOf(finalScore).join(' - ') : ''}
        onPress={() => {
          walker.actions.fetchEvent(gameId);
          void openScore(walker, { id: gameId });
        }}
      />
    </Card>
  );
}
