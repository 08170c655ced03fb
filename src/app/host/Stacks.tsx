// The navigators: tabs with their stacks, and modals with theirs. They draw what the host holds.
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { createNativeStackNavigator, type NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { useEffect, useState } from 'react';
import { Platform, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { ProgressToast } from '@/components/ProgressToast';
import { useTheme } from '@/theme/theme';
import { TabBar } from '../bars/TabBar';
import { TopBar } from '../bars/TopBar';
import { ScreenHost } from '../ScreenHost';
import { loadSoon } from '../screens';
import { useHost, useShown } from './HostContext';
import { type ModalLook, topOf } from './layers';

/**
 * A browser forgets how far a page was scrolled once it no longer lays it out, and long lists lose the heights of their
 * rows. So what is covered is laid out all the same, but neither drawn nor reached by the keyboard or a screen reader.
 */
const isBrowser = Platform.OS === 'web';
const isLaidOut: NativeStackNavigationOptions = isBrowser ? { presentation: 'transparentModal' } : {};
const unseen = (isCovered: boolean) => isBrowser && isCovered && ({ visibility: 'hidden' } as object);

/** The screens that show how an upload is getting on. */
const uploads = new Set(['Feed', 'Events', 'Scores', 'Stats', 'Album', 'AlbumFiles']);

type AnyRoutes = Record<string, ModalLook | undefined>;
const Layers = createNativeStackNavigator<AnyRoutes>();
const Tabs = createBottomTabNavigator<AnyRoutes>();
const Screens = createNativeStackNavigator<AnyRoutes>();

export const LayerStack = () => (
  <Layers.Navigator screenOptions={{ headerShown: false }}>
    <Layers.Screen name="tabs" component={TabStacks} />
    <Layers.Screen name="modal" component={ModalStack} options={({ route }) => modalOptions(route.params)} />
  </Layers.Navigator>
);

const modalOptions = ({ isFull, isFixed }: ModalLook = {}): NativeStackNavigationOptions => ({
  presentation: isFull ? 'fullScreenModal' : 'pageSheet',
  gestureEnabled: !isFixed,
  ...isLaidOut,
});

/** When the first tab has been drawn, and nobody waits for anything. */
const AT_REST = 1000;
/** Preloaded with the tabs' screens: the agenda is part of the Events tab, and the feed mostly leads to an event. */
const likelyScreens = ['AgendaScreen', 'Event'];

function TabStacks() {
  // Those of this very root: while the next one takes its place, it keeps its own.
  const [tabs] = useState(useHost().get().layers.tabs);
  useEffect(() => {
    const soon = [...tabs.map(({ screens }) => screens[0]!.component), ...likelyScreens];
    const loadOthers = () => soon.forEach(loadSoon);
    const timer = setTimeout(loadOthers, AT_REST);
    return () => clearTimeout(timer);
  }, [tabs]);
  const isCovered = useShown(({ layers }) => layers.modals.some(({ closing }) => !closing));
  return (
    <View style={[{ flex: 1 }, unseen(isCovered)]}>
      <Tabs.Navigator backBehavior="none" tabBar={() => <TabBar />} screenOptions={{ headerShown: false }}>
        {tabs.map(({ name }) => (
          <Tabs.Screen key={name} name={name} component={ScreenStack} />
        ))}
      </Tabs.Navigator>
    </View>
  );
}

const ModalStack = () => (
  <SafeAreaProvider>
    <ScreenStack />
  </SafeAreaProvider>
);

const ScreenStack = () => (
  <Screens.Navigator screenOptions={{ headerShown: false, ...isLaidOut }}>
    <Screens.Screen name="screen" component={StackedScreen} />
  </Screens.Navigator>
);

function StackedScreen({ route: { key } }: { route: { key: string } }) {
  const found = useShown(({ layers }) =>
    [...layers.tabs, ...layers.modals].flatMap(({ screens }) => screens).find((it) => it.key === key),
  );
  const colors = useTheme();
  const [screen] = useState(found); // kept while it glides away
  const isFirst = useShown(({ layers }) => [...layers.tabs, ...layers.modals].some((it) => it.screens[0] === screen));
  const isCovered = useShown(({ layers }) => topOf(layers) !== screen);
  if (!screen) return null;
  return (
    <View style={[{ flex: 1, backgroundColor: colors.background }, unseen(isCovered)]}>
      <TopBar screen={screen} hasBack={!isFirst} />
      {uploads.has(screen.component) && <ProgressToast />}
      <ScreenHost screen={screen} />
    </View>
  );
}
