/*
 * Lists the active theme's colours with a swatch, the path of names and the raw value, taking them
 * from the theme table in the store.
 */
import { Text, View } from 'react-native';
import { ScrollView } from '@/components/layout/ScrollView';
import { useStore } from '@/store/kit/hooks';
import { materialColor } from '@/theme/palette';
import { useTheme } from '@/theme/theme';

type Colour = readonly [name: string, value: string];
/**
 * Turns nested groups into one flat list with dotted names: { a: { b: 'red' } } becomes [['a.b',
 * 'red']]. The path makes names from different groups distinct, which matters because they serve
 * as the row keys.
 */
const flat = (colours: object, path = ''): Colour[] =>
  Object.entries(colours).flatMap(([name, value]) =>
    typeof value === 'object' ? flat(value, `${path}${name}.`) : [[path + name, value] as Colour],
  );

/** The theme's colours. */
export function Colours() {
  const colors = useTheme();
  // The list walks the stored theme, while useTheme colours the page around it.
  const table = useStore((state) => state.styles.theme);
  return (
    <ScrollView style={{ backgroundColor: colors.background }}>
      {flat(table).map(([name, value]) => (
        <View key={name} style={{ flexDirection: 'row', alignItems: 'center', gap: 12, padding: 6 }}>
          <View
            style={{
              width: 48,
              height: 28,
              borderWidth: 1,
              borderColor: '#888888',
              backgroundColor: materialColor(value),
            }}
          />
          <Text style={{ flex: 1, fontSize: 13, color: colors.primaryText }}>{name}</Text>
          <Text style={{ fontSize: 12, color: colors.secondaryText }}>{value}</Text>
        </View>
      ))}
    </ScrollView>
  );
}
