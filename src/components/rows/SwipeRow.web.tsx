import { StyleSheet, View } from 'react-native';
import { styles, useTheme } from '@/theme/theme';
import { IconButton } from '../buttons/IconButton';
import { resolveText } from '../text/displayText';
import type { SwipeRowProps } from './SwipeRow';

/** A mouse can't swipe, so the button is always visible beside the row. */
export function SwipeRow({ name, of, icon = 'delete', onPress, disabled, children }: SwipeRowProps) {
  const s = useStyles();
  const { errorText } = useTheme();
  if (disabled) return children;
  return (
    <View style={s.row}>
      <View style={{ flex: 1 }}>{children}</View>
      <IconButton
        icon={icon}
        name={`${resolveText(name)}: ${of}`}
        color={icon === 'delete' ? errorText : undefined}
        onPress={onPress}
      />
    </View>
  );
}

const useStyles = styles((colors) => ({
  // Its border continues that of the `Row` inside, which ends at the button.
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: colors.content,
    borderTopWidth: StyleSheet.hairlineWidth,
    marginTop: -StyleSheet.hairlineWidth,
    borderTopColor: colors.divider,
  },
}));
