/*
 * Lists the game's MVPs from the store in a card, with an add button where the host allows it. It
 * starts no load by itself: it fetches only when the user retries from the failure notice.
 */
import { Card } from '@/components/cards/Card';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { useLateContent } from '@/components/layout/lateContent';
import { openMvpForm } from '@/navigation/openers/openMvpForm';
import { GameMvpPlayerCard } from '@/screens/shared/scores/GameMvpPlayers';
import { useStore } from '@/store/kit/hooks';
import type { SectionProps } from './entries/sections';

export function GameMvp({ game, canAdd, ...context }: SectionProps) {
  const { gameId } = game.score;
  const { data, loaded, error } = useStore(({ gameMvp }) => gameMvp);
  useLateContent(data.length);
  const add = () => openMvpForm(context, gameId);
  // The notice needs both an error and a list that isn't loaded, so while `loaded` stays true an
  // error adds no notice above the rows.
  return (
    <Card title="mvp" action={canAdd ? { text: 'keepScoreAddSubstitution', icon: 'add', run: add } : undefined}>
      {!loaded && !!error && <LoadFailedNotice error={error} onRetry={() => context.actions.fetchGameMvps(gameId)} />}
      {data.map((mvp) => (
        <GameMvpPlayerCard key={mvp.id} item={mvp} navigator={context.navigator} />
      ))}
    </Card>
  );
}
