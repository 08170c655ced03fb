/*
 * Starts the app, keeps the splash screen up until there is a host, and then draws the providers
 * around the navigation. `App` waits for what `start` returns and renders nothing until then.
 * `AppView` takes a finished host and hands it and its store down through contexts, which
 * `ThemedApp` reads, so the nesting order matters.
 */
import { NavigationBar } from 'expo-navigation-bar';
import { hide, preventAutoHideAsync } from 'expo-splash-screen';
import { useEffect, useState } from 'react';
import { StatusBar } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { DialogHost } from '@/components/dialogs/dialogs';
import { MenuHost } from '@/components/menus/menu';
import { GestureRoot } from '@/platform/GestureRoot';
import { StoreContext, useStore } from '@/store/kit/hooks';
import { ThemeContext } from '@/theme/theme';
import { useAwaited } from '@/utils/useAwaited';
import { DoubleTapGuard } from './DoubleTapGuard';
import type { Host } from './host/createHost';
import { HostContext } from './host/HostContext';
import { HostView } from './host/HostView';
import { listenToSystem } from './listeners';
import { RootErrorBoundary } from './RootErrorBoundary';
import { start } from './start';

void preventAutoHideAsync(); // the splash screen stays until the first screen can be drawn

export function App() {
  // `start` is passed, not called, so React runs it for the first render and not again on later
  // ones.
  const [started] = useState(start);
  const host = useAwaited(started);
  // Effects run after the commit that drew `AppView`, so the splash screen doesn't give way to an
  // empty one.
  useEffect(() => {
    if (host) hide();
  }, [host]);
  return host && <AppView host={host} />;
}

/** The providers and the navigation around all screens. */
export function AppView({ host }: { host: Host }) {
  // What `listenToSystem` returns serves as the effect's cleanup, so another host would get
  // listeners of its own.
  useEffect(() => listenToSystem(host), [host]);
  return (
    <GestureRoot style={{ flex: 1 }}>
      <SafeAreaProvider>
        <StoreContext value={host.store}>
          <HostContext value={host}>
            <ThemedApp />
          </HostContext>
        </StoreContext>
      </SafeAreaProvider>
    </GestureRoot>
  );
}

/**
 * A component of its own because `useStore` needs the `StoreContext` that `AppView` provides above
 * it. The hosts of menus and dialogs lie outside `DoubleTapGuard`, so the taps it holds back
 * through its context don't concern them.
 */
function ThemedApp() {
  const theme = useStore(({ styles }) => styles.theme);
  return (
    <ThemeContext value={theme}>
      <StatusBar barStyle="light-content" />
      <NavigationBar style={theme.drawerTheme === 'dark' ? 'light' : 'dark'} />
      <RootErrorBoundary>
        <DoubleTapGuard>
          <HostView />
        </DoubleTapGuard>
        <MenuHost />
        <DialogHost />
      </RootErrorBoundary>
    </ThemeContext>
  );
}
