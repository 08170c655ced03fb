import { View } from 'react-native';
import { useTheme } from '@/theme/theme';
import { IconButton } from '../buttons/IconButton';
import { resolveText } from '../text/displayText';
import type { SwipeRowProps } from './SwipeRow';

/** A mouse can't swipe, so the button is always visible beside the row. */
export function SwipeRow({ name, icon = 'delete', onPress, disabled, children }: SwipeRowProps) {
  const colors = useTheme();
  if (disabled) return children;
  return (
    <View style={{ flexDirection: 'row', alignItems: 'center', backgroundColor: colors.content }}>
      <View style={{ flex: 1 }}>{children}</View>
      <IconButton
        icon={icon}
        name={resolveText(name)}
        color={icon === 'delete' ? colors.errorText : undefined}
        onPress={onPress}
      />
    </View>
  );
}
