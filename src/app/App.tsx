import { Suspense, use, useState } from 'react';
import { StatusBar } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Questions } from '@/components/ask';
import { Menus } from '@/components/menus/menu';
import { StoreContext, useStore } from '@/store/kit/use';
import { ThemeContext } from '@/theme/theme';
import type { Host } from './host/createHost';
import { HostContext } from './host/HostContext';
import { HostView } from './host/HostView';
import { start } from './start';

export function App() {
  const [started] = useState(start);
  return (
    <Suspense>
      <Started started={started} />
    </Suspense>
  );
}
const Started = ({ started }: { started: Promise<Host> }) => <Running host={use(started)} />;

/** The app as it stands around its screens. */
export function Running({ host }: { host: Host }) {
  return (
    <GestureHandlerRootView style={{ flex: 1 }}>
      <SafeAreaProvider>
        <StoreContext value={host.store}>
          <HostContext value={host}>
            <Themed />
          </HostContext>
        </StoreContext>
      </SafeAreaProvider>
    </GestureHandlerRootView>
  );
}

function Themed() {
  return (
    <ThemeContext value={useStore(({ styles }) => styles.theme)}>
      <StatusBar barStyle="light-content" />
      <HostView />
      <Menus />
      <Questions />
    </ThemeContext>
  );
}
