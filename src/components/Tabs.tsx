import { Pressable, Text, View } from 'react-native';
import { styles } from '@/theme/theme';

interface TabsProps {
  items: readonly string[];
  selected: number;
  onSelect: (index: number) => void;
}

// Exclusive pages side by side.
export function Tabs({ items, selected, onSelect }: TabsProps) {
  const s = useStyles();
  return (
    <View role="tablist" style={s.strip}>
      {items.map((text, i) => (
        <Pressable
          key={text}
          role="tab"
          aria-selected={i === selected}
          style={[s.tab, i === selected && s.active]}
          onPress={() => onSelect(i)}
        >
          <Text numberOfLines={1} style={[s.text, i === selected && s.activeText]}>
            {text}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

const useStyles = styles((colors) => ({
  strip: { flexDirection: 'row', backgroundColor: colors.content },
  tab: {
    flex: 1,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderBottomWidth: 3,
    borderBottomColor: 'transparent',
  },
  active: { borderBottomColor: colors.mainColor },
  text: { fontSize: 14, color: colors.secondaryText },
  activeText: { color: colors.primaryText, fontWeight: '700' },
}));
