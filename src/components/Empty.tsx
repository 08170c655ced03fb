/*
 * Fills the space of a list or page that has nothing to show with a large icon, a title and, if
 * given, an explanation and a button. The texts come as keys and are translated here. The handler
 * comes apart from the texts, so these can be constants.
 */
import { Text, View } from 'react-native';
import { type TextKey, t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';
import { Button } from './Button';
import { Icon } from './Icon';

export interface EmptyTexts {
  title: TextKey;
  content?: TextKey;
  /**
   * Shows only if `onPress` is given too.
   */
  button?: TextKey;
}

// What stands where there is nothing yet, with a way on.
export function Empty({ title, content, button, onPress }: EmptyTexts & { onPress?: () => void }) {
  const s = useStyles();
  const colors = useTheme();
  return (
    <View style={s.box}>
      <Icon name="sports" size={80} color={colors.emptyLogo} />
      <Text style={s.title}>{t(title)}</Text>
      {content && <Text style={s.content}>{t(content)}</Text>}
      {button && onPress && <Button text={button} onPress={onPress} />}
    </View>
  );
}

/**
 * The 72 below moves the centred content up by half of that, 36, from the middle.
 */
const useStyles = styles((colors) => ({
  box: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    paddingHorizontal: 32,
    paddingBottom: 72,
    backgroundColor: colors.background,
  },
  title: { fontSize: 16, fontWeight: '600', color: colors.primaryText, textAlign: 'center', marginTop: 16 },
  content: { fontSize: 14, lineHeight: 21, color: colors.secondaryText, textAlign: 'center' },
}));
