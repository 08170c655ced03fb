/*
 * Measures its own button in a browser, so that the dropdown can be anchored to it, and passes the
 * items straight to `openMenu` on phones.
 */
import { type ComponentRef, useRef } from 'react';
import { Platform, View } from 'react-native';
import { t } from '@/i18n/t';
import { IconButton } from '../buttons/IconButton';
import { useNameOnCard } from '../cards/cardTitle';
import { type MenuItem, openMenu } from './menu';

interface MoreMenuProps {
  items?: readonly MenuItem[];
  color?: string;
}

/** A three-dot menu button. Renders nothing without items. */
export function MoreMenu({ items, color }: MoreMenuProps) {
  const button = useRef<ComponentRef<typeof View>>(null);
  const name = useNameOnCard(t('label.more'));
  if (!items?.length) return null;
  const open = () => {
    if (Platform.OS !== 'web') return openMenu(items); // phones use a sheet, which needs no anchor
    // The anchor is the button's bottom right corner: a 40 by 40 button at (300, 10) gives (340,
    // 50).
    button.current?.measureInWindow((x, y, width, height) => openMenu(items, { x: x + width, y: y + height }));
  };
  return (
    <View ref={button} collapsable={false}>
      <IconButton icon="more-vert" name={name} color={color} onPress={open} />
    </View>
  );
}
