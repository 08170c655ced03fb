/*
 * Provides the black page and the top bar for full-screen viewers. FullScreenViewer puts its
 * children on a page inside an Overlay, whose progress value sets the page's opacity. ViewerBar is
 * not added by itself: the content has to render it and pass it onClose.
 */
import type { ReactNode } from 'react';
import { t } from '@/i18n/t';
import { Animated, type SharedValue, useAnimatedStyle } from '@/platform/animated';
import { IconButton } from '../buttons/IconButton';
import { Overlay } from '../dialogs/Overlay';
import { NavigationBar } from '../layout/NavigationBar';

interface FullScreenViewerProps {
  open: boolean;
  name: string;
  onClose: () => void;
  children: ReactNode;
}

/** A black full-screen overlay for pictures and documents. */
export const FullScreenViewer = ({ open, name, onClose, children }: FullScreenViewerProps) => (
  <Overlay open={open} name={name} onClose={onClose}>
    {(progress) => <Page progress={progress}>{children}</Page>}
  </Overlay>
);

/**
 * A component of its own because the animated style is a hook, which can't be called in the
 * function that Overlay calls for its content.
 */
function Page({ progress, children }: { progress: SharedValue<number>; children: ReactNode }) {
  const fade = useAnimatedStyle(() => ({ opacity: progress.get() }));
  return <Animated.View style={[{ flex: 1, backgroundColor: '#000000' }, fade]}>{children}</Animated.View>;
}

interface ViewerBarProps {
  title: string;
  onClose: () => void;
  right?: ReactNode;
}

export const ViewerBar = ({ title, onClose, right }: ViewerBarProps) => (
  <NavigationBar
    isBlack
    title={title}
    left={<IconButton icon="close" name={t('label.close')} color="#ffffff" onPress={onClose} />}
    right={right}
  />
);
