import { useState } from 'react';
import { View } from 'react-native';
import { type Appearance, AppearContext } from '@/screens/kit/appear';
import { OthersContext } from '@/screens/kit/Embedded';
import { BarContext } from '@/screens/kit/topBar';
import { FormHostContext } from '@/screens/kit/useOwnForm';
import { SightContext } from '@/store/kit/use';
import type { Shown } from './host/createHost';
import { createFormHost } from './host/formHost';
import { useHost } from './host/HostContext';
import { topOf } from './host/layers';
import { navigatorOf } from './host/navigator';
import type { Opened } from './host/open';
import { useSight } from './host/useSight';
import { LoadedScreen } from './LoadedScreen';
import { loadSoon } from './screens';

const others = { Screen: LoadedScreen, load: loadSoon };

/** Renders a screen instance with its props and the contexts that its hooks need. */
export function ScreenHost({ screen }: { screen: Opened }) {
  const host = useHost();
  const [navigator] = useState(() => navigatorOf(host, screen));
  const sight = useSight(host, screen);
  const [onAppear] = useState(() => ({ appears, leaves, onOverlaysClosed }: Appearance) => {
    const isInView = ({ layers, hasDrawer }: Shown) => topOf(layers) === screen && !hasDrawer;
    if (isInView(host.get())) appears?.();
    return host.watch((before, after) => {
      if (!isInView(before) && isInView(after)) appears?.();
      else if (isInView(after) && before.overlays.length && !after.overlays.length) onOverlaysClosed?.();
      if (isInView(before) && (!isInView(after) || after.overlays.length > before.overlays.length)) leaves?.();
    });
  });
  const [formHost] = useState(() => createFormHost(host, screen));
  const { component, route } = screen;
  const { actions, getState } = host.store;
  return (
    <BarContext value={screen.bar}>
      <SightContext value={sight}>
        <AppearContext value={onAppear}>
          <OthersContext value={others}>
            <FormHostContext value={formHost}>
              <View style={{ flex: 1 }} pointerEvents="box-none">
                <LoadedScreen {...{ component, route, navigator, actions, getState }} />
              </View>
            </FormHostContext>
          </OthersContext>
        </AppearContext>
      </SightContext>
    </BarContext>
  );
}
