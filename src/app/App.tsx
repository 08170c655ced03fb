import { hide, preventAutoHideAsync } from 'expo-splash-screen';
import { useEffect, useState } from 'react';
import { StatusBar } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Questions } from '@/components/ask';
import { Menus } from '@/components/menus/menu';
import { useAwaited } from '@/components/useAwaited';
import { GestureRoot } from '@/platform/GestureRoot';
import { StoreContext, useStore } from '@/store/kit/use';
import { ThemeContext } from '@/theme/theme';
import type { Host } from './host/createHost';
import { HostContext } from './host/HostContext';
import { HostView } from './host/HostView';
import { RootErrorBoundary } from './RootErrorBoundary';
import { start } from './start';

void preventAutoHideAsync(); // the splash screen stays until the first screen can be drawn

export function App() {
  const [started] = useState(start);
  const host = useAwaited(started);
  useEffect(() => {
    if (host) hide();
  }, [host]);
  return host && <Running host={host} />;
}

/** The providers and the navigation around all screens. */
export function Running({ host }: { host: Host }) {
  return (
    <GestureRoot style={{ flex: 1 }}>
      <SafeAreaProvider>
        <StoreContext value={host.store}>
          <HostContext value={host}>
            <Themed />
          </HostContext>
        </StoreContext>
      </SafeAreaProvider>
    </GestureRoot>
  );
}

function Themed() {
  return (
    <ThemeContext value={useStore(({ styles }) => styles.theme)}>
      <StatusBar barStyle="light-content" />
      <RootErrorBoundary>
        <HostView />
        <Menus />
        <Questions />
      </RootErrorBoundary>
    </ThemeContext>
  );
}
