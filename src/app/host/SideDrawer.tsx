import { type ReactNode, useEffect, useState } from 'react';
import { PanResponder, Platform, View, type ViewStyle } from 'react-native';
import { Drawer } from 'react-native-drawer-layout';
import { t } from '@/i18n/t';
import { useTheme } from '@/theme/theme';
import { SideMenu } from '../menu/SideMenu';
import { useHost, useHostState } from './HostContext';
import { pathOf } from './layers';

/** Longer than the browser's transition. */
const CLOSING_MS = 600;

/** The drawer that holds the side menu. It opens over the first screen of each tab. */
export function SideDrawer({ children }: { children: ReactNode }) {
  const { openDrawer, closeDrawer } = useHost();
  const { drawerInActiveCell } = useTheme();
  const isOpen = useHostState(({ isDrawerOpen }) => isDrawerOpen);
  const hasMenu = useHostState(({ layers }) => pathOf(layers).length === 1 && layers.tabs[0]?.name !== 'root');
  const [isFullyClosed, setFullyClosed] = useState(true);
  if (isOpen && isFullyClosed) setFullyClosed(false);
  useEffect(() => {
    if (Platform.OS !== 'web' || isOpen || isFullyClosed) return;
    // A menu that is closed before it has moved makes no transition that could end.
    const timer = setTimeout(() => setFullyClosed(true), CLOSING_MS);
    return () => clearTimeout(timer);
  }, [isOpen, isFullyClosed]);
  return (
    <Drawer
      open={isOpen}
      onOpen={openDrawer}
      onClose={closeDrawer}
      onGestureStart={() => setFullyClosed(false)}
      onTransitionEnd={(isClosing) => setFullyClosed(isClosing)}
      drawerType="front"
      drawerStyle={{ width: 300, backgroundColor: drawerInActiveCell }}
      overlayStyle={{ backgroundColor: 'rgba(0, 0, 0, 0.6)' }}
      overlayAccessibilityLabel={t('label.close')}
      swipeEnabled={hasMenu}
      renderDrawerContent={() => (isFullyClosed ? null : <ClosableMenu isOpen={isOpen} onClose={closeDrawer} />)}
    >
      {children}
      {Platform.OS === 'web' && hasMenu && !isOpen && <SwipeEdge onSwipeOpen={openDrawer} />}
    </Drawer>
  );
}

/** Dragging with a mouse would otherwise select text. */
const unselectable = { userSelect: 'none' } as ViewStyle;

interface MenuProps {
  isOpen: boolean;
  onClose: () => void;
}

/**
 * In browsers the drawer package closes only by a press beside it, so this adds a swipe to the left and the Escape key.
 * `SwipeEdge` opens it.
 */
function ClosableMenu({ isOpen, onClose }: MenuProps) {
  const [swipe] = useState(() =>
    PanResponder.create({
      onMoveShouldSetPanResponderCapture: (_, { dx, dy }) => dx < -24 && Math.abs(dy) < -dx,
      onPanResponderGrant: onClose,
    }),
  );
  useEffect(() => {
    if (Platform.OS !== 'web' || !isOpen) return;
    const closeByKey = ({ key }: KeyboardEvent) => key === 'Escape' && onClose();
    document.addEventListener('keyup', closeByKey);
    return () => document.removeEventListener('keyup', closeByKey);
  }, [isOpen, onClose]);
  if (Platform.OS !== 'web') return <SideMenu />;
  return (
    // Ignores presses while it closes, because a swipe with the mouse ends in a click.
    <View
      role="navigation"
      style={{ flex: 1, ...unselectable }}
      pointerEvents={isOpen ? 'auto' : 'none'}
      {...swipe.panHandlers}
    >
      <SideMenu />
    </View>
  );
}

const SwipeEdge = ({ onSwipeOpen }: { onSwipeOpen: () => void }) => (
  <View
    style={{ position: 'absolute', left: 0, top: 56, bottom: 56, width: 16, ...unselectable }}
    onStartShouldSetResponder={() => true}
    onResponderMove={({ nativeEvent }) => {
      if (nativeEvent.pageX > 48) onSwipeOpen();
    }}
  />
);
