import { Text, View } from 'react-native';
import { type TextKey, t } from '@/i18n/t';
import { styles } from '@/theme/theme';

interface Count {
  of: TextKey;
  count: number;
  /** Shows who they are, or what they say. */
  onPress: () => unknown;
  /** At the other end of the line, with those that follow. */
  apart?: boolean;
}

/** "Likes: 7   Comments: 3", at the foot of a card. */
export function Counts({ items }: { items: readonly Count[] }) {
  const s = useStyles();
  return (
    <View style={s.row}>
      {items.map(({ of, count, onPress, apart }) => (
        <Text key={of} role="button" style={[s.count, apart && s.apart]} onPress={() => onPress()}>
          {`${t(of)}: ${count}`}
        </Text>
      ))}
    </View>
  );
}

const useStyles = styles((colors) => ({
  row: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 10 },
  count: { paddingVertical: 13, paddingHorizontal: 6, fontSize: 13, lineHeight: 18, color: colors.secondaryText },
  apart: { marginLeft: 'auto' },
}));
