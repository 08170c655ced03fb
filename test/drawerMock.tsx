import type { ComponentProps } from 'react';
import { View } from 'react-native';
import type { Drawer as RealDrawer } from 'react-native-drawer-layout';

/** A mock of the drawer without animations, which don't run in tests. */
export const Drawer = ({ open, renderDrawerContent, children }: ComponentProps<typeof RealDrawer>) => (
  <>
    <View style={{ flex: 1 }} aria-hidden={open}>
      {children}
    </View>
    {open && renderDrawerContent()}
  </>
);
