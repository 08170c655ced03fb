/*
 * Shows the tabs of the current layout below the screens. `TabBar` finds the top screen of the
 * shown tab and draws nothing without one or with fewer than two tabs. `Bar` picks the text size
 * and obeys that screen's wish to hide the tabs, and each `Tab` passes its press to the host.
 */
import { useSyncExternalStore } from 'react';
import { Pressable, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Icon } from '@/components/icons/Icon';
import { t } from '@/i18n/t';
import { coachMarkTarget } from '@/screens/shared/guides/coachMarkTarget';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles, useTheme } from '@/theme/theme';
import { textWidth } from '@/utils/text';
import { useHost, useHostState } from '../host/HostContext';
import type { ScreenInstance } from '../host/screenInstance';
import { tabs } from '../tabs';

export function TabBar() {
  // The `?.` covers a layout in which no tab exists at the shown index.
  const top = useHostState(({ layers }) => layers.tabs[layers.tab]?.screens.at(-1));
  const isSingleTab = useHostState(({ layers }) => layers.tabs.length < 2);
  return top && !isSingleTab ? <Bar top={top} /> : null;
}

function Bar({ top }: { top: ScreenInstance }) {
  const s = useStyles();
  const { bottom } = useSafeAreaInsets();
  const names = useHostState(({ layers }) => layers.tabs.map(({ name }) => name));
  const shown = useHostState(({ layers }) => layers.tab);
  const { width, fontScale } = useWindowDimensions();
  // Keeps the order of `tabs`, which may differ from the layout's. `shown` is an index into
  // `names`, so the selected tab is found by name and not by position.
  const shownTabs = tabs.filter(({ route }) => names.includes(route));
  const longest = Math.max(...shownTabs.map(({ route }) => textWidth(t(route))));
  // Compares the longest name at font size 12 with the width of one tab. With a text width of 6, a
  // scale of 1, and 360 points for 5 tabs, 72 is not above 72 and the size stays; a scale of 1.1,
  // if the cap allows it, gives 79.2 and the small text.
  const isSmall = 12 * longest * Math.min(fontScale, maxTextScale.fixed) > width / shownTabs.length;
  // Follows the bar of the top screen, so the tabs come and go as that screen changes its setting.
  const noTabs = useSyncExternalStore(top.bar.watch, () => top.bar.get().noTabs);
  // Returns only after all the hooks have run, since their number must not change between renders.
  if (noTabs) return null;
  return (
    <View role="navigation">
      <View ref={coachMarkTarget('tabBar')} role="tablist" style={[s.bar, { paddingBottom: bottom }]}>
        {shownTabs.map((tab) => (
          <Tab key={tab.route} tab={tab} isShown={tab.route === names[shown]} isSmall={isSmall} />
        ))}
      </View>
    </View>
  );
}

interface TabProps {
  tab: (typeof tabs)[number];
  isShown: boolean;
  /** So that the longest of the names fits. */
  isSmall: boolean;
}

function Tab({ tab, isShown, isSmall }: TabProps) {
  const s = useStyles();
  const host = useHost();
  const colors = useTheme();
  const color = isShown ? colors.mainText : colors.hintText;
  // Called for the shown tab as well; the host decides what such a press does.
  const show = () => host.pressTab(tab.route);
  return (
    <Pressable role="tab" aria-selected={isShown} aria-label={t(tab.route)} style={s.tab} onPress={show}>
      <Icon name={tab.icons[isShown ? 0 : 1]} color={color} allowFontScaling={false} />
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        maxFontSizeMultiplier={maxTextScale.fixed}
        style={[s.text, isSmall && s.small, { color }]}
      >
        {t(tab.route)}
      </Text>
    </Pressable>
  );
}

const useStyles = styles((colors) => ({
  bar: { flexDirection: 'row', backgroundColor: colors.tabBar },
  tab: { flex: 1, height: 56, alignItems: 'center', justifyContent: 'center', gap: 2 },
  text: { fontSize: 12 },
  small: { fontSize: 10, marginHorizontal: 4 },
}));
