/*
 * Opens a list of actions as a sheet on phones and as a dropdown in browsers. In a browser,
 * `openMenu` puts the items into a module-wide observable, from which the mounted `MenuHost`
 * renders the menu. Choosing an item or dismissing the menu first closes the overlay; its
 * `onClosed` then clears the observable and runs the chosen action, if there is one.
 */
import { useRef, useState } from 'react';
import { Platform, Pressable, type PressableInstance, Text, useWindowDimensions } from 'react-native';
import { t } from '@/i18n/t';
import { Animated, type SharedValue, useAnimatedStyle } from '@/platform/animated';
import { readableTextColor } from '@/theme/contrast';
import { styles, useTheme } from '@/theme/theme';
import { createObservable, useObservable } from '@/utils/observable';
import { Backdrop } from '../dialogs/Backdrop';
import { showActionSheet } from '../dialogs/dialogs';
import { Overlay } from '../dialogs/Overlay';
import { Icon, type IconName } from '../icons/Icon';
import { type DisplayText, resolveText } from '../text/displayText';

export interface MenuItem {
  label: DisplayText;
  icon?: IconName;
  /** Styles the item as destructive. */
  danger?: boolean;
  /** Called after the menu has closed. */
  action: () => unknown;
}
/** The bottom right corner of the pressed button, in window coordinates. */
interface Anchor {
  x: number;
  y: number;
}
interface OpenMenu {
  items: readonly MenuItem[];
  at?: Anchor;
}

/**
 * Holds one menu at a time for the whole app; undefined means that none is shown.
 */
const openedMenu = createObservable<OpenMenu | undefined>(undefined);

/**
 * Unmounts the menu at once, without passing through the `open` state in `Menu`.
 */
export const closeMenu = () => openedMenu.set(undefined);

/** Opens an action sheet on phones. Browsers get a dropdown at `at`, by default in the top right corner. */
export function openMenu(items: readonly MenuItem[], at?: Anchor) {
  // The sheet has no use for `at`. Its items keep their icon and danger flag, while labels are
  // resolved to plain text at the moment of opening.
  if (Platform.OS === 'web') openedMenu.set({ items, at });
  else
    showActionSheet(
      '',
      items.map(({ label, action, ...rest }) => ({ ...rest, text: resolveText(label), run: action })),
    );
}

/** Renders the browser's dropdown menu. Mount it once. */
export function MenuHost() {
  const menu = useObservable(openedMenu);
  return menu && <Menu {...menu} />;
}

function Menu({ items, at }: OpenMenu) {
  // Separate from the observable, so that the menu stays mounted while the overlay closes.
  const [open, setOpen] = useState(true);
  const chosen = useRef<MenuItem>(undefined);
  // Called without an item when the user dismisses the menu, which leaves nothing to run in
  // `closed`.
  const close = (item?: MenuItem) => {
    chosen.current = item;
    setOpen(false);
  };
  // The observable is cleared before the action runs. In the other order, an action that opens
  // another menu would have it cleared straight away.
  const closed = () => {
    closeMenu();
    chosen.current?.action();
  };
  return (
    <Overlay open={open} name={t('label.menu')} onClose={() => close()} onClosed={closed}>
      {(progress) => (
        <>
          <Backdrop transparent progress={progress} onPress={() => close()} />
          <Dropdown progress={progress} items={items} at={at} onChoose={close} />
        </>
      )}
    </Overlay>
  );
}

interface DropdownProps extends OpenMenu {
  progress: SharedValue<number>;
  onChoose: (item: MenuItem) => void;
}

const EDGE_MARGIN = 8;

/**
 * Without an anchor, the infinite x makes the right offset fall back to the edge margin, and y 0
 * does the same for the top.
 */
function Dropdown({ progress, items, at = { x: Number.POSITIVE_INFINITY, y: 0 }, onChoose }: DropdownProps) {
  const s = useStyles();
  const colors = useTheme();
  const { width, height } = useWindowDimensions();
  const rows = useRef<(PressableInstance | null)[]>([]);
  const grow = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ scale: 0.8 + 0.2 * progress.get() }],
  }));
  // An anchor in the lower half of the window opens the menu upward: in a window 800 high, y 700
  // does and y 400 doesn't.
  const opensUpward = at.y > height / 2;
  // In a window 1000 wide, an anchor at x 340 gives a right offset of 660. At x 100 it would be
  // 900 but is capped at 792, where a menu 200 wide starts 8 from the left edge. The transform
  // origin is the corner next to the anchor, so the menu grows out of the button.
  const position = {
    right: Math.max(EDGE_MARGIN, Math.min(width - at.x, width - 200 - EDGE_MARGIN)), // keeps the menu inside the window's left edge
    ...(opensUpward ? { bottom: height - at.y + EDGE_MARGIN } : { top: Math.max(EDGE_MARGIN, at.y) }),
    transformOrigin: opensUpward ? 'bottom right' : 'top right',
  };
  return (
    <Animated.View role="menu" style={[s.list, position, grow]}>
      {items.map((item, i) => (
        <Pressable
          key={resolveText(item.label)}
          ref={(row) => {
            rows.current[i] = row;
          }}
          role="menuitem"
          onPress={() => onChoose(item)}
          onKeyDown={({ nativeEvent: { key } }) => {
            const step = { ArrowDown: 1, ArrowUp: -1 }[key];
            // Wraps around at both ends. With three items, ArrowUp on the first gives (0 - 1 + 3)
            // % 3 = 2, the last; adding the length avoids a negative index. Other keys have no
            // step and are left alone.
            if (step) rows.current[(i + step + items.length) % items.length]?.focus();
          }}
          style={({ pressed }) => [s.row, pressed && s.pressed]}
        >
          {item.icon && (
            <Icon
              name={item.icon}
              color={item.danger ? readableTextColor(colors.errorText, colors.menu) : colors.secondaryText}
            />
          )}
          <Text style={[s.text, item.danger && s.danger]}>{resolveText(item.label)}</Text>
        </Pressable>
      ))}
    </Animated.View>
  );
}

const useStyles = styles((colors) => ({
  list: {
    position: 'absolute',
    minWidth: 200,
    maxWidth: 320,
    borderRadius: 8,
    paddingVertical: 8,
    backgroundColor: colors.menu,
    boxShadow: '0 3px 12px rgba(0, 0, 0, 0.3)',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 16, minHeight: 44, paddingHorizontal: 16 },
  pressed: { backgroundColor: colors.selectedRow },
  text: { flexShrink: 1, fontSize: 15, lineHeight: 21, paddingVertical: 8, color: colors.primaryText },
  danger: { color: readableTextColor(colors.errorText, colors.menu) },
}));
