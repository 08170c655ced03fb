/*
 * Draws a wrapping grid of icons, each above its name, in the colours of the current theme. The
 * hand-picked names come first, followed by each key of the glyph file, so a glyph added there
 * shows up without a change here.
 */
import { Text, View } from 'react-native';
import { Icon, type IconName } from '@/components/icons/Icon';
import { ScrollView } from '@/components/layout/ScrollView';
import glyphs from '@/img/icons/glyphs.json';
import { useTheme } from '@/theme/theme';

/**
 * A prefix before the colon names the icon set; "person" has none. Names serve as React keys in
 * the grid, so one listed here shouldn't be a key of the glyph file too.
 */
const others: readonly IconName[] = [
  'person',
  'Ionicons:trophy',
  'Entypo:controller-play',
  'MaterialCommunityIcons:robot',
  'FontAwesome:caret-right',
  'Feather:cloud',
];

/** The app's own icons by name, and one from each icon set. */
export function Icons() {
  const colors = useTheme();
  return (
    <ScrollView style={{ backgroundColor: colors.background }}>
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', padding: 8 }}>
        {[...others, ...(Object.keys(glyphs) as IconName[])].map((name) => (
          <View key={name} style={{ width: 124, height: 60, alignItems: 'center', gap: 4 }}>
            <Icon name={name} color={colors.primaryText} />
            <Text numberOfLines={1} style={{ fontSize: 11, color: colors.secondaryText }}>
              {name}
            </Text>
          </View>
        ))}
      </View>
    </ScrollView>
  );
}
