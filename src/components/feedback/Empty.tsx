import { ScrollView, Text, View } from 'react-native';
import { styles, useTheme } from '@/theme/theme';
import { Button } from '../buttons/Button';
import { Icon, type IconName } from '../icons/Icon';
import { useRefreshControl } from '../lists/useRefreshControl';
import { type DisplayText, resolveText } from '../text/displayText';

export interface EmptyTexts {
  title: DisplayText;
  content?: DisplayText;
  button?: DisplayText;
  icon?: IconName;
}
interface EmptyProps extends EmptyTexts {
  onPress?: () => void;
  disabled?: boolean;
  refreshing?: boolean;
  onRefresh?: () => void;
}

/** The empty state of a list or page, with an optional button. */
export function Empty({ title, content, button, icon = 'KolvaneLogo', onPress, disabled, ...refresh }: EmptyProps) {
  const s = useStyles();
  const colors = useTheme();
  const refreshControl = useRefreshControl(refresh.refreshing, refresh.onRefresh);
  return (
    <ScrollView style={s.page} contentContainerStyle={s.content} refreshControl={refreshControl}>
      <Icon name={icon} size={80} color={colors.emptyLogo} />
      <View style={s.texts}>
        <Text role="heading" style={s.title}>
          {resolveText(title)}
        </Text>
        {content && <Text style={s.text}>{resolveText(content)}</Text>}
      </View>
      {button && onPress && <Button text={button} disabled={disabled} onPress={onPress} />}
    </ScrollView>
  );
}

const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 24,
    paddingHorizontal: 32,
    paddingTop: 24,
    paddingBottom: 72,
  },
  texts: { gap: 12, maxWidth: 420 },
  title: { fontSize: 17, lineHeight: 24, fontWeight: '600', color: colors.primaryText, textAlign: 'center' },
  text: { fontSize: 15, lineHeight: 22, color: colors.secondaryText, textAlign: 'center' },
}));
