import { Text, View } from 'react-native';
import { type TextKey, t } from '@/i18n/t';
import { styles } from '@/theme/theme';

interface Count {
  of: TextKey;
  count: number;
  onPress: () => unknown;
  /** Moves this item and the following ones to the right edge. */
  alignRight?: boolean;
}

/** The "Likes: 7   Comments: 3" line of a card. */
export function ReactionCounts({ items }: { items: readonly Count[] }) {
  const s = useStyles();
  return (
    <View style={s.row}>
      {items.map(({ of, count, onPress, alignRight }) => (
        <Text
          key={of}
          role="button"
          numberOfLines={1} // else phones keep room for a second line when the items wrap
          style={[s.count, alignRight && s.alignRight]}
          onPress={() => onPress()}
        >
          {`${t(of)}: ${count}`}
        </Text>
      ))}
    </View>
  );
}

const useStyles = styles((colors) => ({
  row: { flexDirection: 'row', flexWrap: 'wrap', paddingVertical: 6, paddingHorizontal: 10 },
  count: {
    marginVertical: -6, // the touch targets of two lines overlap, so that the texts don't stand far apart
    paddingVertical: 13,
    paddingHorizontal: 6,
    fontSize: 13,
    lineHeight: 18,
    color: colors.secondaryText,
  },
  alignRight: { marginLeft: 'auto' },
}));
