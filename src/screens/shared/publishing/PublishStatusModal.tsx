/*
 * Shows the current publish level in a bottom sheet without letting the user change it. It fills
 * the shared sheet body with the level's icon and texts and, for content that followers can see,
 * the message to them. The explanation stays behind the body's help button.
 */
import { Text, View } from 'react-native';
import type { ContentPublicLevel } from '@/api/records';
import { BottomModal } from '@/components/dialogs/BottomModal';
import { Row } from '@/components/rows/Row';
import { type TextKey, t } from '@/i18n/t';
import { styles } from '@/theme/theme';
import { PublishLevelText } from './PublishLevelText';
import { PublishSheetBody } from './PublishSheetBody';

interface PublishStatusModalProps {
  /**
   * Used twice: translated as the sheet's name, and as a key for the heading in the body.
   */
  title: TextKey;
  about: readonly string[];
  level: ContentPublicLevel;
  /** The message to followers. */
  message?: string;
  onClosed: () => unknown;
}

/** A sheet that shows a publish level. */
export function PublishStatusModal({ title, about, level, message, onClosed }: PublishStatusModalProps) {
  const s = useStyles();
  // The message box needs both the `fan` level and a text that isn't empty. A message that is
  // still stored for `private` content is therefore not shown, and an empty one leaves no empty
  // box.
  return (
    <BottomModal name={t(title)} onClosed={onClosed}>
      <PublishSheetBody title={title} about={about}>
        <Row>
          <PublishLevelText level={level} />
        </Row>
        {level === 'fan' && message ? (
          <View style={s.box}>
            <Text style={s.message}>{message}</Text>
          </View>
        ) : null}
      </PublishSheetBody>
    </BottomModal>
  );
}

const useStyles = styles((colors) => ({
  box: { margin: 16, padding: 12, borderRadius: 4, borderWidth: 1, borderColor: colors.divider },
  message: { fontSize: 15, lineHeight: 21, color: colors.primaryText },
}));
