import { View } from 'react-native';
import { Note } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Game } from './entryKind';

/** Above the stats of a game that has no score yet: says how one is entered. */
export const FirstEntryHint = ({ game }: { game: Game }) =>
  game.score.new && (
    <View style={{ paddingBottom: 8 }}>
      <Note>{t('label.firstEntry')}</Note>
    </View>
  );
