/*
 * Puts content on a black page inside a cover, which supplies the shared value that fades the
 * page. The bar is separate, so the content decides where it goes and what stands at its right.
 */
import type { ReactNode } from 'react';
import { t } from '@/i18n/t';
import { Animated, type SharedValue, useAnimatedStyle } from '@/platform/animated';
import { Cover } from '../dialogs/Cover';
import { IconButton } from '../IconButton';
import { NavigationBar } from '../NavigationBar';

interface ViewerProps {
  open: boolean;
  name: string;
  onClose: () => void;
  children: ReactNode;
}

/** A black page over the whole screen, for what is looked at: pictures, documents. */
export const Viewer = ({ open, name, onClose, children }: ViewerProps) => (
  <Cover open={open} name={name} onClose={onClose}>
    {(shown) => <Page shown={shown}>{children}</Page>}
  </Cover>
);

/**
 * A component of its own, because `shown` exists only inside the cover's render callback, where
 * calling a hook would break the rules of hooks.
 */
function Page({ shown, children }: { shown: SharedValue<number>; children: ReactNode }) {
  // Reading the shared value in the animated style fades the page without rendering it again.
  const fade = useAnimatedStyle(() => ({ opacity: shown.get() }));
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
