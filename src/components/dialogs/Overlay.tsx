import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard, Modal, Platform, StyleSheet, View } from 'react-native';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { FullWindowOverlay } from 'react-native-screens';
import type { SharedValue } from '@/platform/animated';
import { GestureRoot } from '@/platform/GestureRoot';
import { createEmitter } from '@/utils/observable';
import { OverlaySnackbarHost } from '../feedback/snackbar';
import { AreTapsHeldContext } from '../layout/lateContent';
import { useAcceptsTaps } from './useAcceptsTaps';
import { usePresence } from './usePresence';

interface OverlayProps {
  open: boolean;
  /** The accessibility label. */
  name?: string;
  /** Called on Escape or the back button. The parent must set `open` to false. */
  onClose: () => void;
  /** A link over its screen doesn't close it. The caller hides it until the screen is back in view. */
  keepsInput?: boolean;
  /** Called after the closing animation. Open the next overlay here: phones can't show two at once. */
  onClosed?: () => void;
  /** It takes taps from the start, and its content tells double taps from quick ones. */
  takesQuickTaps?: boolean;
  /** `progress` animates from 0 to 1 on opening, and back on closing. */
  children: (progress: SharedValue<number>) => ReactNode;
}

const closeRequests = createEmitter();

/** Asks every open overlay to close, as the back button would. This reaches those that a screen draws itself. */
export const closeOverlays = () => closeRequests.emit();

/** A full-screen layer above all screens and earlier overlays. It traps the focus. */
export function Overlay(props: OverlayProps) {
  const [hasOpened, setHasOpened] = useState(props.open);
  if (props.open && !hasOpened) setHasOpened(true);
  return hasOpened && <OverlayContent {...props} />; // most overlays never open, so their hooks are mounted lazily
}

function OverlayContent({ open, name, keepsInput, onClose, onClosed, takesQuickTaps, children }: OverlayProps) {
  const { isMounted, progress } = usePresence(open);
  const acceptsTaps = useAcceptsTaps(open) || takesQuickTaps;
  const wasMounted = useRef(isMounted);
  useEffect(() => {
    if (open) Keyboard.dismiss();
  }, [open]);
  useEffect(() => {
    if (wasMounted.current && !isMounted) onClosed?.();
    wasMounted.current = isMounted;
  }, [isMounted, onClosed]);

  const closeIfOpen = useEffectEvent(() => open && !keepsInput && onClose());
  useEffect(() => closeRequests.subscribe(() => closeIfOpen()), []);

  if (!isMounted) return null;
  /** While it closes, what was chosen in it is still to be done. */
  function goBack() {
    if (open) onClose();
  }
  const content = (
    <GestureRoot style={styles.fill}>
      <AreTapsHeldContext value={false}>{children(progress)}</AreTapsHeldContext>
      {!acceptsTaps && <View collapsable={false} style={StyleSheet.absoluteFill} />}
    </GestureRoot>
  );
  // On iOS a Modal in the root view can't open over a presented screen. The overlay covers the whole window, so it must
  // not take over the safe area of the sheet that it is opened from.
  if (Platform.OS === 'ios')
    return (
      <FullWindowOverlay>
        <SafeAreaProvider initialMetrics={initialWindowMetrics}>
          <View style={styles.fill} accessibilityLabel={name} onAccessibilityEscape={goBack}>
            {content}
            {open && <OverlaySnackbarHost />}
          </View>
        </SafeAreaProvider>
      </FullWindowOverlay>
    );
  return (
    <Modal transparent statusBarTranslucent navigationBarTranslucent onRequestClose={goBack} aria-label={name}>
      {content}
      {open && <OverlaySnackbarHost />}
    </Modal>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
