import { useSyncExternalStore } from 'react';
import { Pressable, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Icon } from '@/components/icons/Icon';
import { t } from '@/i18n/t';
import { coachMarkTarget } from '@/screens/shared/guides/coachMarkTarget';
import { styles, useTheme } from '@/theme/theme';
import { useHost, useHostState } from '../host/HostContext';
import type { ScreenInstance } from '../host/screenInstance';
import { tabs } from '../tabs';

export function TabBar() {
  const top = useHostState(({ layers }) => layers.tabs[layers.tab]?.screens.at(-1));
  const isSingleTab = useHostState(({ layers }) => layers.tabs.length < 2);
  return top && !isSingleTab ? <Bar top={top} /> : null;
}

function Bar({ top }: { top: ScreenInstance }) {
  const s = useStyles();
  const { bottom } = useSafeAreaInsets();
  const names = useHostState(({ layers }) => layers.tabs.map(({ name }) => name));
  const shown = useHostState(({ layers }) => layers.tab);
  const { noTabs } = useSyncExternalStore(top.bar.watch, top.bar.get);
  if (noTabs) return null;
  return (
    <View role="navigation">
      <View ref={coachMarkTarget('tabBar')} role="tablist" style={[s.bar, { paddingBottom: bottom }]}>
        {names.map((name, i) => (
          <Tab key={name} name={name} isShown={i === shown} />
        ))}
      </View>
    </View>
  );
}

function Tab({ name, isShown }: { name: string; isShown: boolean }) {
  const s = useStyles();
  const host = useHost();
  const colors = useTheme();
  const isNarrow = useWindowDimensions().width <= 360;
  const tab = tabs.find(({ route }) => route === name);
  if (!tab) return null;
  const color = isShown ? colors.mainText : colors.hintText;
  const show = () => host.pressTab(name);
  return (
    <Pressable role="tab" aria-selected={isShown} aria-label={t(tab.route)} style={s.tab} onPress={show}>
      <Icon name={tab.icons[isShown ? 0 : 1]} color={color} allowFontScaling={false} />
      <Text numberOfLines={1} maxFontSizeMultiplier={1.2} style={[s.text, isNarrow && s.small, { color }]}>
        {t(tab.route)}
      </Text>
    </Pressable>
  );
}

const useStyles = styles((colors) => ({
  bar: { flexDirection: 'row', backgroundColor: colors.tabBar },
  tab: { flex: 1, height: 56, alignItems: 'center', justifyContent: 'center', gap: 2 },
  text: { fontSize: 12 },
  small: { fontSize: 10 },
}));
