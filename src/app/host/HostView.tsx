/*
 * Puts the navigation container inside the side drawer and keeps it in step with the host, which
 * holds the layers. The container starts from the host's layers, catches up once it is ready, and
 * from then on reports its own changes back through `syncFromContainer`. Overlays are drawn after
 * the container and outside it, so they lie above its screens.
 */
import { DefaultTheme, NavigationContainer } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { BackHandler, View } from 'react-native';
import { SheetNameContext } from '@/components/dialogs/BottomModal';
import { useTheme } from '@/theme/theme';
import { ScreenHost } from '../ScreenHost';
import { handleBrowserBack } from './browserBack';
import { useHost, useHostState } from './HostContext';
import { navigationState } from './navigationState';
import { SideDrawer } from './SideDrawer';
import { LayerStack } from './Stacks';

export function HostView() {
  const host = useHost();
  const colors = useTheme();
  // Computed once, because the container reads its initial state only when it mounts.
  const [initialState] = useState(() => navigationState(host.get().layers));
  const [isReady, setReady] = useState(false);
  const theme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: colors.background } };
  useEffect(() => {
    // `onReady` sets this after the first sync, so back presses are handled only once container
    // and host agree.
    if (!isReady) return;
    // Registered after the container's own listener, which would pop by itself: the last listener is asked first.
    const hardwareBack = BackHandler.addEventListener('hardwareBackPress', host.back);
    const stopBrowserBack = handleBrowserBack(host);
    return () => {
      hardwareBack.remove();
      stopBrowserBack();
    };
  }, [isReady, host]);
  return (
    <SideDrawer>
      <NavigationContainer
        ref={host.container}
        initialState={initialState}
        theme={theme}
        documentTitle={{ enabled: false }}
        onReady={() => {
          host.syncToContainer(); // applies what has changed since the first render
          setReady(true);
        }}
        onStateChange={host.syncFromContainer}
      >
        <LayerStack />
      </NavigationContainer>
      <Overlays />
    </SideDrawer>
  );
}

const noHandlers = { current: {} };
/**
 * Later overlays cover earlier ones, and `box-none` lets touches through wherever an overlay draws
 * nothing.
 */
const Overlays = () =>
  useHostState(({ overlays }) => overlays).map((overlay) => (
    <View key={overlay.key} style={{ position: 'absolute', inset: 0 }} pointerEvents="box-none">
      <SheetNameContext value={(title) => overlay.bar.set(noHandlers, { title })}>
        <ScreenHost screen={overlay} />
      </SheetNameContext>
    </View>
  ));
