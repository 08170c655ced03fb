/*
 * Draws the navigation state kept in `./nav` with React Navigation, a drawer and overlays. An
 * outer stack holds single stacks, tabs and modals, and an inner stack in each of them holds the
 * screens; a route carries only an id and a name, while options and props are looked up by the
 * route's key. Presses go back to `./nav` as events or calls, and the container reports its state
 * there through `N.committed`. Components subscribe to just the part they show, so a change
 * redraws little.
 */
import { type BottomTabBarProps, createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { DefaultTheme, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator, type NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { createElement, memo, type ReactNode, useCallback, useEffect, useMemo, useSyncExternalStore } from 'react';
import { Freeze } from 'react-freeze';
import { BackHandler, Platform, Pressable, StyleSheet, Text, View } from 'react-native';
import { Drawer } from 'react-native-drawer-layout';
import { SafeAreaProvider, useSafeAreaInsets } from 'react-native-safe-area-context';
import { enableScreens, FullWindowOverlay } from 'react-native-screens';
import { browserBack } from './browserBack';
import * as N from './nav';

if (Platform.OS === 'web') enableScreens(); // else the tabs that are not shown stay visible behind the one that is
/**
 * Two levels, because a modal on the outer stack covers the tabs and their bar, while a screen
 * pushed on an inner stack stays within its tab.
 */
const Outer = createNativeStackNavigator<any>();
const Inner = createNativeStackNavigator<any>();
const Tabs = createBottomTabNavigator<any>();
/**
 * The native headers are off at both levels, since `TopBar` draws its own.
 */
const plain: NativeStackNavigationOptions = { headerShown: false };

/**
 * `get` must return the same value until something has changed: React compares snapshots by
 * identity, and a list built anew on each call would make it render without end. `useCallback`
 * keeps the subscription from being renewed on every render.
 */
const useStore = <T,>(type: keyof N.Events, get: () => T) =>
  useSyncExternalStore(
    useCallback((f) => N.on(type, f), [type]),
    get,
    get,
  );
/**
 * Follows the options of one screen. Whoever changes them must put a new object in `options` and
 * then call the listeners; a change inside the old object would go unnoticed. A key without an
 * instance gives `none`.
 */
const useOptions = (key: string): N.Options => {
  const it = N.instance(key);
  return useSyncExternalStore(
    useCallback(
      (f) => {
        it?.listeners.add(f);
        return () => void it?.listeners.delete(f);
      },
      [it],
    ),
    () => it?.options ?? none,
    () => none,
  );
};
/**
 * One shared object, because a new `{}` for each snapshot would count as a change every time.
 */
const none: N.Options = {};

/**
 * A button with a component draws itself and gets only its own props, so `press` isn't called for
 * it. Otherwise the label is the text, else the icon, else the id. Only an explicit `false`
 * disables it; a missing `enabled` leaves it on.
 */
const BarButton = ({ b, press, color }: { b: N.Button; press: (id: string) => void; color: string }) =>
  b.component ? (
    createElement(N.componentOf(b.component.name), b.component.passProps as object)
  ) : (
    <Pressable
      testID={b.id}
      accessibilityRole="button"
      disabled={b.enabled === false}
      onPress={() => press(b.id)}
      style={s.button}
    >
      <Text style={{ color, opacity: b.enabled === false ? 0.4 : 1 }}>{b.text ?? b.icon ?? b.id}</Text>
    </Pressable>
  );

/**
 * Subscribes to the options by itself, so a new title or button redraws the bar and not the
 * screen's body. The back button appears only where there are no left buttons, and its press is an
 * ordinary button event with the id 'back'.
 */
const TopBar = memo(function TopBar({ id, k }: { id: string; k: string }) {
  const bar = useOptions(k).topBar ?? {},
    theme = useStore('theme', N.getTheme),
    top = useSafeAreaInsets().top;
  // This must stay below the hooks: a bar that is hidden and shown again would otherwise change
  // their number between renders.
  if (bar.visible === false) return null;
  const press = (buttonId: string) => N.emit('button', { id, key: k, buttonId });
  const c = bar.title?.component;
  return (
    <View style={[s.bar, { paddingTop: top, backgroundColor: bar.background ?? theme.bar }]}>
      <View style={s.side}>
        {bar.back && !bar.leftButtons?.length ? (
          <BarButton b={{ id: 'back', icon: '‹' }} press={press} color={theme.barText} />
        ) : null}
        {bar.leftButtons?.map((b) => (
          <BarButton key={b.id} b={b} press={press} color={theme.barText} />
        ))}
      </View>
      <View style={s.title}>
        {c ? (
          createElement(N.componentOf(c.name), c.passProps as object)
        ) : (
          <Text testID="title" numberOfLines={1} style={[s.titleText, { color: theme.barText }]}>
            {bar.title?.text}
          </Text>
        )}
      </View>
      <View style={[s.side, s.right]}>
        {bar.rightButtons?.map((b) => (
          <BarButton key={b.id} b={b} press={press} color={theme.barText} />
        ))}
      </View>
    </View>
  );
});

/**
 * `componentId` and `instanceKey` come after the spread props, so props of the same names can't
 * replace them.
 */
const Screen = memo(function Screen({ k, id, name }: { k: string; id: string; name: string }) {
  // Kept between renders because React would unmount the body, and lose its state, if it were
  // given a different component type.
  const Body = useMemo(() => N.componentOf(name), [name]);
  // A covered screen is frozen: it keeps its state but isn't rendered again until it is uncovered,
  // so changes in the store cost nothing there.
  const asleep = useStore('covered', () => N.isCovered(k));
  return (
    <Freeze freeze={asleep}>
      <View style={s.fill}>
        <TopBar id={id} k={k} />
        <View style={s.fill}>
          <Body {...N.instance(k)?.passProps} componentId={id} instanceKey={k} />
        </View>
      </View>
    </Freeze>
  );
});
/**
 * The route's key identifies the instance, so the same screen opened twice has separate props and
 * options.
 */
const ScreenRoute = ({ route }: any) => <Screen k={route.key} id={route.params.id} name={route.params.name} />;
/**
 * All screens share the one route name "screen"; which of them to draw is told by the params. The
 * same component serves single stacks, tabs and modals.
 */
const Stack = () => (
  <Inner.Navigator screenOptions={plain}>
    <Inner.Screen name="screen" component={ScreenRoute} />
  </Inner.Navigator>
);

function TabBar({ state, navigation }: BottomTabBarProps) {
  const theme = useStore('theme', N.getTheme),
    bottom = useSafeAreaInsets().bottom;
  // The state of the stack inside the selected tab.
  const now = state.routes[state.index].state as any;
  // A nested state may lack its `index`; the last route is then the top one, `routes[2]` of three.
  // Without a nested state the key is empty.
  const topKey: string = now?.routes[now.index ?? now.routes.length - 1].key ?? '';
  // The screen on top of the selected tab decides whether the bar is shown, so pushing one that
  // hides it takes the bar away, and going back returns it.
  if (useOptions(topKey).bottomTabs?.visible === false) return null;
  return (
    <View style={[s.tabs, { paddingBottom: bottom, backgroundColor: theme.tabBar }]}>
      {state.routes.map((r, i) => (
        <TabButton
          key={r.key}
          root={(r.state as any).routes[0].key}
          id={r.name}
          selected={i === state.index}
          theme={theme}
          press={() => {
            const previous = state.index;
            // The event follows once the tab has been selected. A press on the third tab while the
            // first is shown gives `selected` 2 and `previous` 0; a press on the current tab is
            // reported too, with both equal.
            void N.selectTab(r.name).then(() => N.emit('tab', { selected: i, previous }));
          }}
        />
      ))}
    </View>
  );
}
const TabButton = ({
  root,
  id,
  selected,
  theme,
  press,
}: {
  /**
   * The key of the tab's first screen, whose options hold the label whatever has been pushed on
   * top. Each tab's route therefore needs a nested state with at least one screen, even before the
   * tab is first opened.
   */
  root: string;
  id: string;
  selected: boolean;
  theme: N.Theme;
  press: () => void;
}) => (
  <Pressable testID={id} accessibilityRole="tab" accessibilityState={{ selected }} onPress={press} style={s.tab}>
    <Text style={{ color: selected ? theme.tabSelected : theme.tab }}>{useOptions(root).bottomTab?.text ?? id}</Text>
  </Pressable>
);
/**
 * The navigator calls this as a plain function. Returning an element makes `TabBar` a component
 * with hooks of its own.
 */
const tabBar = (p: BottomTabBarProps) => <TabBar {...p} />;
/**
 * The tab ids serve as route names, which is why `TabBar` can pass `r.name` to `N.selectTab`. With
 * `backBehavior` "none" the navigator doesn't switch tabs on back.
 */
const TabsRoute = ({ route }: any) => (
  <Tabs.Navigator backBehavior="none" tabBar={tabBar} screenOptions={{ headerShown: false }}>
    {(route.params.tabs as string[]).map((id) => (
      <Tabs.Screen key={id} name={id} component={Stack} />
    ))}
  </Tabs.Navigator>
);
/**
 * A modal may not reach the edges of the window, so its insets are measured anew and not taken
 * from the app's provider.
 */
const ModalRoute = () => (
  <SafeAreaProvider>
    <Stack />
  </SafeAreaProvider>
);
/**
 * Without a `look` a modal is a page sheet that can be swiped away; only an explicit `false` stops
 * the swipe. "overContext" also needs the transparent background, or what lies beneath would not
 * be seen.
 */
const modalOptions = ({ route }: any): NativeStackNavigationOptions => {
  const look = route.params?.look as N.Options['modal'];
  return {
    headerShown: false,
    gestureEnabled: look?.swipeToDismiss !== false,
    presentation:
      look?.presentation === 'fullScreen'
        ? 'fullScreenModal'
        : look?.presentation === 'overContext'
          ? 'transparentModal'
          : 'pageSheet',
    ...(look?.presentation === 'overContext'
      ? { animation: 'fade', contentStyle: { backgroundColor: 'transparent' } }
      : null),
  };
};

/**
 * iOS presents modals above the app's root view, so an ordinary view would end up behind them.
 * With "box-none" touches pass through wherever the overlay itself draws nothing.
 */
const Layer = ({ children }: { children: ReactNode }) =>
  Platform.OS === 'ios' ? (
    <FullWindowOverlay>
      <View style={s.fill} pointerEvents="box-none">
        {children}
      </View>
    </FullWindowOverlay>
  ) : (
    <View style={StyleSheet.absoluteFill} pointerEvents="box-none">
      {children}
    </View>
  );
/**
 * Overlays get the same two identifying props as screens, but no top bar, and they are not frozen.
 */
const Overlays = () =>
  useStore('overlays', N.overlayList).map((o) => (
    <Layer key={o.key}>
      {createElement(N.componentOf(o.name), { ...N.instance(o.key)?.passProps, componentId: o.id, instanceKey: o.key })}
    </Layer>
  ));

/** The drawer library has no swipe on the web: a strip at the left edge opens it. */
const Edge = () => (
  <View
    testID="edge"
    style={s.edge}
    onStartShouldSetResponder={() => true}
    onResponderMove={(e) => {
      // The strip is 16 wide, so a press alone never opens the drawer: the pointer has to be
      // dragged on past 50. Once the drawer is open, `Host` removes the strip.
      if (e.nativeEvent.pageX > 50) N.openDrawer();
    }}
  />
);

/**
 * Draws nothing until `./nav` has a first state. The container reads `initialState` only when it
 * mounts; later changes reach it through its ref.
 */
export function Host() {
  const theme = useStore('theme', N.getTheme),
    open = useStore('drawer', N.drawerOpen),
    menu = useStore('appear', N.drawerOf),
    first = useStore('theme', N.firstState);
  // The same object until the theme changes, so that other renders of `Host` don't redraw all that
  // uses the navigation theme.
  const colors = useMemo(
    () => ({ ...DefaultTheme, colors: { ...DefaultTheme.colors, background: theme.background } }),
    [theme],
  );
  // The container mounts in the render in which this turns true, and effects of children run
  // before those of their parent. With an empty dependency list the effect would run before there
  // is a container, and the container's listener would come last.
  const ready = !!first;
  useEffect(() => {
    if (!ready) return;
    // The result tells React Native whether the press was handled; unless it is true, the
    // listeners that subscribed earlier are asked.
    const sub = BackHandler.addEventListener('hardwareBackPress', () => N.back());
    const off = browserBack();
    return () => {
      sub.remove();
      off();
    };
  }, [ready]); // after the container's own listener, which would pop: the last to subscribe is asked first
  if (!first) return null;
  // `onStateChange` isn't called for the initial state, hence `onReady` as well. The overlays come
  // after the drawer so that they lie over it.
  return (
    <View style={s.fill}>
      <Drawer
        open={open}
        onOpen={N.openDrawer}
        onClose={N.closeDrawer}
        drawerStyle={s.drawer}
        swipeEnabled={!!menu}
        renderDrawerContent={() => (menu ? createElement(N.componentOf(menu.name), menu.passProps as object) : null)}
      >
        <NavigationContainer
          ref={N.container}
          initialState={first as never}
          theme={colors}
          documentTitle={{ enabled: false }}
          onReady={N.committed}
          onStateChange={N.committed}
        >
          <Outer.Navigator screenOptions={plain}>
            <Outer.Screen name="single" component={Stack} />
            <Outer.Screen name="tabs" component={TabsRoute} />
            <Outer.Screen name="modal" component={ModalRoute} options={modalOptions} />
          </Outer.Navigator>
        </NavigationContainer>
        {Platform.OS === 'web' && menu && !open ? <Edge /> : null}
      </Drawer>
      <Overlays />
    </View>
  );
}
/**
 * Both sides of the top bar are at least 56 wide, which centres the title while each has at most
 * one button of 48. Two buttons take at least 96 and push it off centre.
 */
const s = StyleSheet.create({
  fill: { flex: 1 },
  bar: { flexDirection: 'row', alignItems: 'center' },
  side: { flexDirection: 'row', minWidth: 56, height: 56 },
  right: { justifyContent: 'flex-end' },
  title: { flex: 1, alignItems: 'center' },
  titleText: { fontSize: 20, fontWeight: 'bold' },
  button: { minWidth: 48, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 8 },
  tabs: { flexDirection: 'row' },
  tab: { flex: 1, height: 56, alignItems: 'center', justifyContent: 'center' },
  drawer: { width: 300 },
  edge: { position: 'absolute', left: 0, top: 0, bottom: 0, width: 16 },
});
