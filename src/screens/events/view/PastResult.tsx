import dayjs from 'dayjs';
import type { EventRecord } from '@/api/records';
import { Card } from '@/components/cards/Card';
import { ItemRow } from '@/components/rows/ItemRow';
import { openOpponent } from '@/navigation/openers/openOpponent';
import { openScore } from '@/navigation/openers/openScore';
import type { ScreenContext } from '@/navigation/screen';
import { pointsOf } from '@/screens/shared/scores/pointsOf';
import { useStore } from '@/store/kit/hooks';
import { formatEventDay } from '@/utils/eventDates';

/** The result of the last game against this opponent. */
export function PastResult({ event, ...context }: { event: EventRecord } & ScreenContext) {
  const last = useStore(({ opponentRecentMatchScore: { loaded, data } }) => (loaded ? data : undefined));
  if (!last || !event.opponent || !dayjs().isBefore(event.endsAt)) return null;
  const { gameId, gameTitle, startsAt, finalScore } = last;
  return (
    <Card title="pastResults" action={{ text: 'viewAll', run: () => openOpponent(context, event.opponent) }}>
      <ItemRow
        title={gameTitle}
        subtitle={formatEventDay({ startsAt, endsAt: startsAt })}
        detail={finalScore ? pointsOf(finalScore).join(' - ') : ''}
        onPress={() => {
          context.actions.fetchEvent(gameId);
          void openScore(context, { gameId });
        }}
      />
    </Card>
  );
}
