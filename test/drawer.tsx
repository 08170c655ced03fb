import type { ComponentProps } from 'react';
import { View } from 'react-native';
import type { Drawer as RealDrawer } from 'react-native-drawer-layout';

/** Without animations, which stand still in tests: the drawer is there, or it isn't. */
export const Drawer = ({ open, renderDrawerContent, children }: ComponentProps<typeof RealDrawer>) => (
  <>
    <View style={{ flex: 1 }} aria-hidden={open}>
      {children}
    </View>
    {open && renderDrawerContent()}
  </>
);
