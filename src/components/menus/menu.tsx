import { useRef, useState } from 'react';
import { Platform, Pressable, type PressableInstance, Text, useWindowDimensions } from 'react-native';
import { t } from '@/i18n/t';
import { Animated, type SharedValue, useAnimatedStyle } from '@/platform/animated';
import { legible } from '@/theme/contrast';
import { styles, useTheme } from '@/theme/theme';
import { createObservable, useObservable } from '@/utils/observable';
import { choose } from '../ask';
import { Cover } from '../dialogs/Cover';
import { Veil } from '../dialogs/Veil';
import { Icon, type IconName } from '../Icon';
import { say, type Words } from '../words';

export interface MenuItem {
  label: Words;
  icon?: IconName;
  /** What it does can't be taken back. */
  danger?: boolean;
  /** Runs when the menu has gone. */
  action: () => unknown;
}
/** The lower right corner of what was pressed, in the window. */
interface Corner {
  x: number;
  y: number;
}
interface Opened {
  items: readonly MenuItem[];
  at?: Corner;
}

const openedMenu = createObservable<Opened | undefined>(undefined);

export const closeMenu = () => openedMenu.set(undefined);

/**
 * Offers what can be done with what is shown: a sheet near the thumb on phones, in the browser a list below the button,
 * or in the upper right corner where the top bar's button stands.
 */
export function openMenu(items: readonly MenuItem[], at?: Corner) {
  if (Platform.OS === 'web') openedMenu.set({ items, at });
  else
    choose(
      '',
      items.map(({ label, action, ...look }) => ({ ...look, text: say(label), run: action })),
    );
}

/** Where the browser's menu appears; the app has one. */
export function Menus() {
  const menu = useObservable(openedMenu);
  return menu && <Menu {...menu} />;
}

function Menu({ items, at }: Opened) {
  const [open, setOpen] = useState(true);
  const chosen = useRef<MenuItem>(undefined);
  const close = (item?: MenuItem) => {
    chosen.current = item;
    setOpen(false);
  };
  const closed = () => {
    closeMenu();
    chosen.current?.action();
  };
  return (
    <Cover open={open} name={t('label.menu')} onClose={() => close()} onClosed={closed}>
      {(shown) => (
        <>
          <Veil clear shown={shown} onPress={() => close()} />
          <List shown={shown} items={items} at={at} onChoose={close} />
        </>
      )}
    </Cover>
  );
}

interface ListProps extends Opened {
  shown: SharedValue<number>;
  onChoose: (item: MenuItem) => void;
}

const EDGE = 8;

function List({ shown, items, at = { x: Number.POSITIVE_INFINITY, y: 0 }, onChoose }: ListProps) {
  const s = useStyles();
  const colors = useTheme();
  const { width, height } = useWindowDimensions();
  const rows = useRef<(PressableInstance | null)[]>([]);
  const grow = useAnimatedStyle(() => ({ opacity: shown.get(), transform: [{ scale: 0.8 + 0.2 * shown.get() }] }));
  const isLow = at.y > height / 2;
  const place = {
    right: Math.max(EDGE, Math.min(width - at.x, width - 200 - EDGE)), // a whole menu, also near the left edge
    ...(isLow ? { bottom: height - at.y + EDGE } : { top: Math.max(EDGE, at.y) }),
    transformOrigin: isLow ? 'bottom right' : 'top right',
  };
  return (
    <Animated.View role="menu" style={[s.list, place, grow]}>
      {items.map((item, i) => (
        <Pressable
          key={say(item.label)}
          ref={(row) => {
            rows.current[i] = row;
          }}
          role="menuitem"
          onPress={() => onChoose(item)}
          onKeyDown={({ nativeEvent: { key } }) => {
            const step = { ArrowDown: 1, ArrowUp: -1 }[key];
            if (step) rows.current[(i + step + items.length) % items.length]?.focus();
          }}
          style={({ pressed }) => [s.row, pressed && s.pressed]}
        >
          {item.icon && (
            <Icon
              name={item.icon}
              color={item.danger ? legible(colors.errorText, colors.menu) : colors.secondaryText}
            />
          )}
          <Text style={[s.text, item.danger && s.danger]}>{say(item.label)}</Text>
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
  danger: { color: legible(colors.errorText, colors.menu) },
}));
