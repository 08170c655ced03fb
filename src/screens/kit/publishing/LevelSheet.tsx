/*
 * Shows a publish level in a bottom sheet, for reading only: the title and explanation, the level
 * itself and, where it applies, the message to followers. It keeps no state and changes nothing in
 * the store; the caller learns of the closing through `onClosed`.
 */
import { Text, View } from 'react-native';
import type { PublishLevel } from '@/api/records';
import { BottomModal } from '@/components/dialogs/BottomModal';
import { Row } from '@/components/Row';
import { type TextKey, t } from '@/i18n/t';
import { styles } from '@/theme/theme';
import { Level } from './Level';
import { Question } from './Question';

interface LevelSheetProps {
  title: TextKey;
  about: readonly string[];
  level: PublishLevel;
  /** The message to followers. */
  message?: string;
  onClosed: () => unknown;
}

/** A sheet that shows a publish level. */
export function LevelSheet({ title, about, level, message, onClosed }: LevelSheetProps) {
  const s = useStyles();
  // The message appears only at level 'fan' and when it isn't empty, so one given with another
  // level stays hidden. The `null` branch keeps an empty string from being rendered outside a
  // `Text`.
  return (
    <BottomModal name={t(title)} onClosed={onClosed}>
      <Question title={title} about={about}>
        <Row>
          <Level level={level} />
        </Row>
        {level === 'fan' && message ? (
          <View style={s.box}>
            <Text style={s.message}>{message}</Text>
          </View>
        ) : null}
      </Question>
    </BottomModal>
  );
}

const useStyles = styles((colors) => ({
  box: { margin: 16, padding: 12, borderRadius: 4, borderWidth: 1, borderColor: colors.divider },
  message: { fontSize: 15, lineHeight: 21, color: colors.primaryText },
}));
