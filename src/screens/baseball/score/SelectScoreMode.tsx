/*
 * Offers the three ways to keep a new game's score. Play by play and box score both go through the
 * choice of the half first, while the final score opens directly.
 */
import { Button } from '@/components/buttons/Button';
import { openFinalScore } from '@/navigation/openers/openFinalScore';
import type { ScreenContext } from '@/navigation/screen';
import { ScoreModeChoice } from '@/screens/shared/scores/ScoreModeChoice';

export function SelectScoreMode({ gameId, ...context }: ScreenContext & { gameId: number }) {
  // Returns the press handler instead of navigating, so calling it during rendering is harmless;
  // `mode` tells the next screen what to set up.
  const setUp = (mode: 'PlayByPlay' | 'BoxScore') => () =>
    context.navigator.push('baseballSetSelectHalf', { gameId, mode });
  return (
    <ScoreModeChoice>
      <Button isCard text="playByPlay" description="playByPlayDescription" onPress={setUp('PlayByPlay')} />
      <Button isCard type="secondary" text="boxScore" description="boxScoreDescription" onPress={setUp('BoxScore')} />
      <Button
        isCard
        type="secondary"
        text="baseballFinalScore"
        description="baseballFinalScoreDescription"
        onPress={() => openFinalScore(context, gameId)}
      />
    </ScoreModeChoice>
  );
}
