import { useState } from 'react';
import { View } from 'react-native';
import { AppearContext } from '@/screens/kit/appear';
import { BarContext } from '@/screens/kit/topBar';
import { SightContext } from '@/store/kit/use';
import type { Shown } from './host/createHost';
import { useHost } from './host/HostContext';
import { topOf } from './host/layers';
import { navigatorOf } from './host/navigator';
import type { Opened } from './host/open';
import { useSight } from './host/useSight';
import { LoadedScreen } from './LoadedScreen';

/** Draws what was opened, and gives it all it works with. */
export function ScreenHost({ screen }: { screen: Opened }) {
  const host = useHost();
  const [navigator] = useState(() => navigatorOf(host, screen));
  const sight = useSight(host, screen);
  const [onAppear] = useState(() => (react: () => void) => {
    const isInView = ({ layers }: Shown) => topOf(layers) === screen;
    if (isInView(host.get())) react();
    return host.watch((before, after) => !isInView(before) && isInView(after) && react());
  });
  const { component, route, props } = screen;
  const { actions, getState } = host.store;
  return (
    <BarContext value={screen.bar}>
      <SightContext value={sight}>
        <AppearContext value={onAppear}>
          <View style={{ flex: 1 }} pointerEvents="box-none">
            <LoadedScreen {...props} {...{ component, route, navigator, actions, getState }} />
          </View>
        </AppearContext>
      </SightContext>
    </BarContext>
  );
}
