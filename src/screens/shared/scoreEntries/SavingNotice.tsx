import { ActivityIndicator, Text, View } from 'react-native';
import { t } from '@/i18n/t';
import { useStore } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';

/** Floats over a page while entries are on their way. A scorer who doesn't see an entry yet won't enter it again. */
export function SavingNotice() {
  const s = useStyles();
  const { mainColor } = useTheme();
  const isSaving = useStore(({ scoreEntry, gameSettings }) => scoreEntry.saving.length > 0 || !!gameSettings.updating);
  if (!isSaving) return null;
  return (
    <View role="status" pointerEvents="none" style={s.notice}>
      <ActivityIndicator color={mainColor} />
      <Text style={s.text}>{t('label.saving')}</Text>
    </View>
  );
}

const useStyles = styles((colors) => ({
  notice: {
    position: 'absolute',
    left: 16,
    bottom: 24,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: colors.divider,
    backgroundColor: colors.content,
  },
  text: { fontSize: 14, lineHeight: 20, color: colors.primaryText },
}));
