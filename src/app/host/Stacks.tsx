// The React Navigation navigators: tabs with their stacks, and modals with theirs. They render the host's state.
import { createNavigatorFactory, useNavigation } from '@react-navigation/native';
import {
  createNativeStackNavigator,
  type NativeStackNavigationOptions,
  type NativeStackScreenProps,
} from '@react-navigation/native-stack';
import { useEffect, useState, useSyncExternalStore } from 'react';
import { Platform, View } from 'react-native';
import { SafeAreaProvider, useSafeAreaInsets } from 'react-native-safe-area-context';
import { ProgressToast } from '@/components/feedback/ProgressToast';
import { EdgeControlsContext, PageMessages } from '@/components/feedback/snackbar';
import type { ComponentName } from '@/navigation/screenParams';
import { useScreenFocus } from '@/platform/keyboard';
import { useStore } from '@/store/kit/hooks';
import { useTheme } from '@/theme/theme';
import { createObservable } from '@/utils/observable';
import { TabBar } from '../bars/TabBar';
import { TopBar } from '../bars/TopBar';
import { preloadAllScreens, preloadScreen } from '../loadScreen';
import { ScreenHost } from '../ScreenHost';
import { useHost, useHostState } from './HostContext';
import { type ModalOptions, topOf } from './layers';
import type { ScreenInstance } from './screenInstance';
import { TabNavigator } from './TabNavigator';

/**
 * A browser forgets a page's scroll position once it is no longer laid out, and long lists lose their row heights. So
 * covered screens stay laid out, but are invisible and hidden from the keyboard and screen readers. What changes in them
 * is drawn once they are in view again.
 */
const isBrowser = Platform.OS === 'web';
const keepLaidOut: NativeStackNavigationOptions = isBrowser ? { presentation: 'transparentModal' } : {};
const coveredStyle = isBrowser && ({ visibility: 'hidden', contentVisibility: 'hidden' } as object);

const stackOptions: NativeStackNavigationOptions = {
  headerShown: false,
  // On iOS each native screen decides the status bar's style, whatever `<StatusBar>` says.
  statusBarStyle: 'light',
  // From iOS 26 a swipe to the right goes back from anywhere on the screen, also while something is dragged on a field.
  fullScreenGestureEnabled: false,
};

/** The screens that show the upload progress toast. */
const screensWithUploadToast = new Set<ComponentName>(['Feed', 'Events', 'Scores', 'Stats', 'Album', 'AlbumFiles']);

type AnyRoutes = Record<string, ModalOptions | undefined>;
const Layers = createNativeStackNavigator<AnyRoutes>();
const Tabs = createNavigatorFactory(TabNavigator)();
const Screens = createNativeStackNavigator<AnyRoutes>();

export const LayerStack = () => (
  <Layers.Navigator screenOptions={stackOptions}>
    <Layers.Screen name="tabs" component={TabStacks} />
    <Layers.Screen name="modal" component={ModalStack} options={({ route }) => modalOptions(route.params)} />
  </Layers.Navigator>
);

const modalOptions = ({ isFull, isFixed }: ModalOptions = {}): NativeStackNavigationOptions => ({
  presentation: isFull ? 'fullScreenModal' : 'pageSheet',
  gestureEnabled: !isFixed,
  ...keepLaidOut,
});

/** Milliseconds after the first tab's render, when the user is no longer waiting for anything. */
const IDLE_DELAY_MS = 1000;
/** Preloaded after the tabs' screens: the agenda is part of the Events tab, and the feed mostly leads to an event. */
const likelyScreens: ComponentName[] = ['AgendaScreen', 'Event', 'Settings'];
/** A browser fetches each screen's code. That of the others follows later, so that they open without a connection too. */
const fetchesCode = Platform.OS === 'web' && !__DEV__;
const OTHERS_DELAY_MS = 15_000;

function TabStacks() {
  // Fixed at mount, so that a root that is being replaced keeps its own tabs during the transition.
  const [tabs] = useState(useHost().get().layers.tabs);
  useEffect(() => {
    const components = [...tabs.map(({ screens }) => screens[0]!.component), ...likelyScreens];
    const preload = () => components.forEach(preloadScreen);
    const timer = setTimeout(preload, IDLE_DELAY_MS);
    return () => clearTimeout(timer);
  }, [tabs]);
  useEffect(() => {
    if (!fetchesCode) return;
    const timer = setTimeout(preloadAllScreens, OTHERS_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
  const isCovered = useHostState(({ layers }) => layers.modals.some(({ closing }) => !closing));
  return (
    <View style={[{ flex: 1 }, isCovered && coveredStyle]}>
      <Tabs.Navigator>
        {tabs.map(({ name }) => (
          <Tabs.Screen key={name} name={name} component={ScreenStack} />
        ))}
      </Tabs.Navigator>
      <TabBar />
    </View>
  );
}

const ModalStack = () => (
  <SafeAreaProvider>
    <ScreenStack />
  </SafeAreaProvider>
);

function ScreenStack() {
  const statusBarHidden = useStore(({ route }) => route.statusBarHidden);
  return (
    <Screens.Navigator screenOptions={{ ...stackOptions, ...keepLaidOut, statusBarHidden }}>
      <Screens.Screen name="screen" component={StackedScreen} />
    </Screens.Navigator>
  );
}

function StackedScreen({ route: { key } }: NativeStackScreenProps<AnyRoutes>) {
  const found = useHostState(({ layers }) =>
    [...layers.tabs, ...layers.modals].flatMap(({ screens }) => screens).find((it) => it.key === key),
  );
  const colors = useTheme();
  const [screen] = useState(found); // kept during the closing transition
  const isFirst = useHostState(({ layers }) =>
    [...layers.tabs, ...layers.modals].some((it) => it.screens[0] === screen),
  );
  const isCovered = useHostState(({ layers }) => topOf(layers) !== screen);
  const view = useScreenFocus(isCovered);
  const [edgeControls] = useState(() => createObservable(0));
  if (!screen) return null;
  return (
    <View ref={view} style={[{ flex: 1, backgroundColor: colors.background }, isCovered && coveredStyle]}>
      <TopBar screen={screen} hasBack={!isFirst} />
      <EdgeControlsContext value={edgeControls}>
        <View role="main" style={{ flex: 1 }}>
          {screensWithUploadToast.has(screen.component) && <ProgressToast />}
          <ScreenHost screen={screen} />
        </View>
        <LowerEdge screen={screen} hasMessages={!isCovered} />
      </EdgeControlsContext>
      {Platform.OS === 'ios' && <SwipeBackLock screen={screen} />}
    </View>
  );
}

/**
 * Keeps a screen and its messages clear of the home indicator and Android's navigation buttons where no tab bar does. A
 * screen without a top bar draws edge to edge and handles its own insets.
 */
function LowerEdge({ screen, hasMessages }: { screen: ScreenInstance; hasMessages: boolean }) {
  const { bottom } = useSafeAreaInsets();
  const { hidden, noTabs, isBlack } = useSyncExternalStore(screen.bar.watch, screen.bar.get);
  const { tabs } = useHost().get().layers;
  // Decided once: a screen that is animating out is no longer in its stack.
  const [isInTabs] = useState(tabs.length > 1 && tabs.some(({ screens }) => screens.includes(screen)));
  const inset = isInTabs && !noTabs ? 0 : bottom;
  return (
    <>
      {hasMessages && <PageMessages inset={hidden ? inset : 0} />}
      {!hidden && <View style={[{ height: inset }, isBlack && { backgroundColor: '#000000' }]} />}
    </>
  );
}

/** A swipe doesn't close a pushed screen that `isFixed`, nor one whose own back button closes only a part of it. */
function SwipeBackLock({ screen }: { screen: ScreenInstance }) {
  const navigation = useNavigation();
  const hasOwnBack = useSyncExternalStore(screen.bar.watch, () => !!screen.bar.get().left?.includes('back'));
  const isLocked = hasOwnBack || !!screen.options.isFixed;
  useEffect(() => {
    if (!isLocked) return;
    navigation.setOptions({ gestureEnabled: false });
    return () => navigation.setOptions({ gestureEnabled: true });
  }, [isLocked, navigation]);
  return null;
}
