import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard, Modal, Platform, StyleSheet, View } from 'react-native';
import { FullWindowOverlay } from 'react-native-screens';
import type { SharedValue } from '@/platform/animated';
import { GestureRoot } from '@/platform/GestureRoot';
import { createEmitter } from '@/utils/observable';
import { SnackbarHost } from '../snackbar';
import { usePresence } from '../usePresence';

interface CoverProps {
  open: boolean;
  /** What a screen reader calls it. */
  name?: string;
  /** Escape or the phone's back button was pressed: the owner closes it. */
  onClose: () => void;
  /** It has left the screen. Whatever opens next starts here: a phone can't show two at once. */
  onClosed?: () => void;
  /** `shown` runs from 0 to 1 while it comes and back while it goes. */
  children: (shown: SharedValue<number>) => ReactNode;
}

const closeRequests = createEmitter();

/** Asks every open overlay to close, as the back button would. This reaches those that a screen draws itself. */
export const closeOverlays = () => closeRequests.emit();

/** Lies over everything on the screen, open pages and other covers included, and holds the focus. */
export function Cover(props: CoverProps) {
  const [isUsed, setUsed] = useState(props.open);
  if (props.open && !isUsed) setUsed(true);
  return isUsed && <Used {...props} />; // most never open: they cost nothing
}

function Used({ open, name, onClose, onClosed, children }: CoverProps) {
  const { there, shown } = usePresence(open);
  const wasThere = useRef(there);
  useEffect(() => {
    if (open) Keyboard.dismiss();
  }, [open]);
  useEffect(() => {
    if (wasThere.current && !there) onClosed?.();
    wasThere.current = there;
  }, [there, onClosed]);

  const closeIfOpen = useEffectEvent(() => open && onClose());
  useEffect(() => closeRequests.subscribe(() => closeIfOpen()), []);

  if (!there) return null;
  const content = <GestureRoot style={styles.fill}>{children(shown)}</GestureRoot>;
  // A Modal of the root can't open over a page that iOS presents.
  if (Platform.OS === 'ios')
    return (
      <FullWindowOverlay>
        <View style={styles.fill} accessibilityLabel={name} onAccessibilityEscape={onClose}>
          {content}
          {open && <SnackbarHost isInOverlay />}
        </View>
      </FullWindowOverlay>
    );
  return (
    <Modal transparent statusBarTranslucent navigationBarTranslucent onRequestClose={onClose} aria-label={name}>
      {content}
      {open && <SnackbarHost isInOverlay />}
    </Modal>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
