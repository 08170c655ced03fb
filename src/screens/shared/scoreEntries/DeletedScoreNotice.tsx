/*
 * Shows an alert in place of nothing once the store's score carries an error that counts as gone
 * while its data is still held. That leftover data is what a restart is built from, so the notice
 * needs both. The error also picks the text and whether the restart button appears.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';
import { isGone } from '@/api/errors';
import { Button } from '@/components/buttons/Button';
import { t } from '@/i18n/t';
import { useAppStore, useStore } from '@/store/kit/hooks';
import type { LoadedScore } from '@/store/scores/scoreSlice';
import { isGameDeleted } from '@/store/shared/storedScore';
import { styles } from '@/theme/theme';

/** Somebody else has deleted the open score. Unless the game is gone too, the scorer decides whether a new one begins. */
export function DeletedScoreNotice({ onRestarted }: { onRestarted?: () => void }) {
  const s = useStyles();
  const { actions } = useAppStore();
  // Undefined for any other error, and also if the score was never loaded, since there would be
  // nothing to restart.
  const deleted = useStore(({ score }) => (isGone(score.error) ? score.data : undefined));
  const hasGame = useStore(({ score }) => !isGameDeleted(score.error));
  const [isRestarting, setRestarting] = useState(false);
  // Has to stay below the hooks, which React needs in the same order on every render.
  if (!deleted) return null;
  async function restart(score: LoadedScore) {
    setRestarting(true);
    await actions.restartScore(score);
    setRestarting(false);
    // Runs only after the restart has been awaited. A caller that has nothing to do then leaves it
    // out.
    onRestarted?.();
  }
  return (
    <View style={s.notice}>
      <Text role="alert" style={s.text}>
        {t(hasGame ? 'label.scoreDeleted' : 'label.gameDeleted')}
      </Text>
      {hasGame && (
        <Button type="flat" text="label.startNewScore" busy={isRestarting} onPress={() => restart(deleted)} />
      )}
    </View>
  );
}

const useStyles = styles((colors) => ({
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 52,
    paddingLeft: 16,
    paddingRight: 4,
    backgroundColor: colors.content,
  },
  text: { flex: 1, paddingVertical: 4, fontSize: 14, lineHeight: 20, color: colors.errorText },
}));
