import { Text, View } from 'react-native';
import { Icon } from '@/components/icons/Icon';
import { styles, useTheme } from '@/theme/theme';

interface CheckViewProps {
  selected: boolean;
  /** For use over a picture: an empty white ring until it is selected. */
  hiddenIcon?: boolean;
  /** Shown in place of the tick. */
  number?: number;
}

/** The round mark of a selection. Its parent takes the press. */
export function CheckView({ selected, hiddenIcon, number }: CheckViewProps) {
  const s = useStyles();
  const colors = useTheme();
  return (
    <View style={[s.circle, hiddenIcon && s.overPicture, selected && s.selected]}>
      {number ? (
        <Text allowFontScaling={false} style={s.number}>
          {number}
        </Text>
      ) : (
        (selected || !hiddenIcon) && (
          <Icon name="check" size={16} color={selected ? colors.buttonText : colors.secondaryText} />
        )
      )}
    </View>
  );
}

const useStyles = styles((colors) => ({
  circle: {
    minWidth: 22,
    height: 22,
    borderRadius: 11,
    borderWidth: 2,
    borderColor: colors.secondaryText,
    alignItems: 'center',
    justifyContent: 'center',
  },
  overPicture: {
    position: 'absolute',
    top: 8,
    right: 8,
    pointerEvents: 'none',
    borderColor: '#ffffff',
    boxShadow: '0 0 2px rgba(0, 0, 0, 0.5)',
  },
  selected: { borderColor: colors.mainColor, backgroundColor: colors.mainColor },
  number: { paddingHorizontal: 2, fontSize: 12, fontWeight: '700', color: colors.buttonText },
}));
