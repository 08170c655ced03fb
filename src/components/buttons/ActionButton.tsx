/*
 * Draws a floating button that either calls `onPress` or opens a menu of actions above itself.
 * Opening measures the button first, so that the menu's own close button lands on the same spot.
 * Choosing an item stores it and starts the closing; the item runs when the overlay reports that
 * it has closed. Cancelling goes the same way with nothing stored, and notes the time so that a
 * quick second tap doesn't open the menu again.
 */
import { type ComponentRef, useRef, useState } from 'react';
import { Pressable, type PressableInstance, Text, useWindowDimensions, View } from 'react-native';
import { appConstants } from '@/config/appConstants';
import { t } from '@/i18n/t';
import { Animated, type SharedValue, useAnimatedStyle } from '@/platform/animated';
import { readableIconColor, readableTextColor } from '@/theme/contrast';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { type Colors, styles, useTheme } from '@/theme/theme';
import { Backdrop } from '../dialogs/Backdrop';
import { Overlay } from '../dialogs/Overlay';
import { useEdgeControl } from '../feedback/snackbar';
import { Icon, type IconName } from '../icons/Icon';
import { useIsKeyboardOpen } from '../layout/useIsKeyboardOpen';
import { useSheetTop } from '../layout/useSheetTop';
import { type DisplayText, resolveText } from '../text/displayText';

export interface ActionItem {
  title: DisplayText;
  /** Shown in the item's circle. */
  letter: string;
  /** Selects the theme colour `actionButtonItem1` to `actionButtonItem6`. */
  color: 1 | 2 | 3 | 4 | 5 | 6;
  /** Called after the menu has closed. */
  run: () => unknown;
}

interface ActionButtonProps {
  /** Lets a coach mark target the button. */
  ref?: (view: ComponentRef<typeof View> | null) => void;
  /** The accessibility label. */
  name?: DisplayText;
  icon?: IconName;
  /**
   * The button stays in sight in its disabled colours, whereas `hidden` makes it invisible.
   */
  disabled?: boolean;
  /** While it would cover something that the user needs. */
  hidden?: boolean;
  /**
   * Not called when `items` is given, not even for an empty list, since an empty array is truthy.
   */
  onPress?: () => void;
  /** Makes the button open a speed-dial menu instead of calling `onPress`. */
  items?: readonly ActionItem[];
}

/** The floating action button in the bottom right corner. */
export function ActionButton({
  ref,
  name = 'label.add',
  icon = 'add',
  disabled,
  hidden: isHidden,
  onPress,
  items,
}: ActionButtonProps) {
  const s = useStyles();
  const colors = useTheme();
  const button = useRef<PressableInstance>(null);
  const [isOpen, setOpen] = useState(false);
  const [top, setTop] = useState(0); // the button's window position, where the menu is anchored
  const sheetTop = useSheetTop();
  // Carries the choice from `close` to the overlay's `onClosed`. Nothing drawn depends on it, so
  // it is a ref and not state.
  const chosen = useRef<ActionItem>(undefined);
  // Starts at 0, long past, so the first tap is never taken for a second one.
  const cancelledAt = useRef(0);
  const isTyping = useIsKeyboardOpen(); // then there is room for little more than the field
  // A hidden button stays mounted and keeps its place, so the caller's ref remains set. It is also
  // disabled and hidden from screen readers, since opacity alone would leave it usable.
  const hidden = isHidden || isTyping;
  useEdgeControl();
  const open = () => {
    // The second tap on the menu's "Close", which lies over this button.
    if (Date.now() - cancelledAt.current < appConstants.DOUBLE_TAP_DELAY) return;
    // Measured at each opening, as the button may have moved since the last one. The result comes
    // in a callback, so the menu opens in there, together with its position.
    button.current?.measureInWindow((_x, y) => {
      setTop(sheetTop + y);
      setOpen(true);
    });
  };
  // Without an item this is a cancel, used by the backdrop, the close button and the overlay
  // itself. Storing undefined then matters: otherwise `onClosed` would run the choice of an
  // earlier opening again.
  const close = (item?: ActionItem) => {
    // A choice doesn't set the time, so the button can be tapped again right after an item was
    // picked.
    if (!item) cancelledAt.current = Date.now();
    chosen.current = item;
    setOpen(false);
  };
  return (
    <>
      <Pressable
        ref={(view) => {
          // The view is needed here for measuring and by the caller too, so both get it, and both
          // get null when it unmounts.
          button.current = view;
          ref?.(view);
        }}
        accessibilityRole="button"
        accessibilityLabel={resolveText(name)}
        aria-expanded={items && isOpen}
        disabled={disabled || hidden}
        aria-hidden={hidden}
        style={({ pressed }) => [s.button, pressed && s.pressed, disabled && s.disabled, hidden && s.hidden]}
        onPress={items ? open : onPress}
      >
        <Icon name={icon} size={28} color={disabled ? colors.actionButtonIconDisabled : iconColorOf(colors)} />
      </Pressable>
      {items && (
        <Overlay open={isOpen} name={resolveText(name)} onClose={() => close()} onClosed={() => chosen.current?.run()}>
          {(progress) => (
            <>
              <Backdrop progress={progress} onPress={() => close()} />
              <Items progress={progress} items={items} top={top} onChoose={close} />
            </>
          )}
        </Overlay>
      )}
    </>
  );
}

/**
 * Relies on the defaults of `ActionButton` for the icon and the label.
 */
export const AddButton = ({ onPress }: { onPress: () => void }) => <ActionButton onPress={onPress} />;

interface ItemsProps {
  progress: SharedValue<number>;
  items: readonly ActionItem[];
  top: number;
  onChoose: (item?: ActionItem) => void;
}

function Items({ progress, items, top, onChoose }: ItemsProps) {
  const s = useStyles();
  const colors = useTheme();
  const { height } = useWindowDimensions();
  // At a progress of 0 the menu is transparent and 24 points too low, at 0.5 half visible and 12
  // too low, at 1 in place.
  const slideUp = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ translateY: 24 * (1 - progress.get()) }],
  }));
  // The column hangs by its lower edge, and its last child is the close button. In a window 800
  // high with the button at 700, `bottom` is 800 - 700 - 56 = 44, which puts the close button over
  // the button. `box-none` lets taps between the items through to the backdrop.
  return (
    <Animated.View style={[s.items, { bottom: height - top - SIZE }, slideUp]} pointerEvents="box-none">
      {items.map((item) => {
        // Color 3 reads `actionButtonItem3`. The union type of `color` keeps the built key among
        // the theme's colours.
        const background = colors[`actionButtonItem${item.color}`];
        return (
          <Pressable
            key={item.letter + resolveText(item.title)}
            accessibilityRole="button"
            accessibilityLabel={resolveText(item.title)}
            style={({ pressed }) => [s.item, pressed && s.pressed]}
            onPress={() => onChoose(item)}
          >
            <Text style={s.title}>{resolveText(item.title)}</Text>
            <View style={[s.circle, { backgroundColor: background }]}>
              <Text
                allowFontScaling={false}
                style={[s.letter, { color: readableTextColor(colors.actionButtonText, background) }]}
              >
                {item.letter}
              </Text>
            </View>
          </Pressable>
        );
      })}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('label.close')}
        style={s.close}
        onPress={() => onChoose()}
      >
        <Icon name="close" size={28} color={iconColorOf(colors)} />
      </Pressable>
    </Animated.View>
  );
}

/**
 * Shared by the button and the menu's close button, so that both icons match as one covers the
 * other.
 */
const iconColorOf = ({ actionButtonIcon, actionButton }: Colors) => readableIconColor(actionButtonIcon, actionButton);

/**
 * Used for the round buttons and for the menu's position; the two fit together because they share
 * this number.
 */
const SIZE = 56;
const { actionButtonOffsetX: right, actionButtonOffsetY: offsetY } = layoutMetrics;

const useStyles = styles((colors) => {
  const round = {
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.actionButton,
  } as const;
  const shadow = '0 2px 6px rgba(0, 0, 0, 0.3)';
  // The right padding of 6 on an item centres its circle of 44 over the button of 56: (56 - 44) /
  // 2 = 6. The menu uses the button's right inset on both sides, so long titles shrink before they
  // reach the left edge.
  return {
    button: { ...round, position: 'absolute', right, bottom: offsetY, boxShadow: shadow, outlineOffset: 2 },
    pressed: { opacity: 0.7 },
    disabled: { backgroundColor: colors.actionButtonDisabled, boxShadow: 'none' },
    hidden: { opacity: 0, pointerEvents: 'none' },
    items: { position: 'absolute', left: right, right, alignItems: 'flex-end', gap: 12 },
    item: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 44, paddingRight: 6 },
    title: {
      flexShrink: 1,
      overflow: 'hidden',
      borderRadius: 6,
      paddingHorizontal: 10,
      paddingVertical: 6,
      fontSize: 14,
      lineHeight: 20,
      color: colors.primaryText,
      backgroundColor: colors.content,
    },
    circle: {
      width: 44,
      height: 44,
      borderRadius: 22,
      alignItems: 'center',
      justifyContent: 'center',
      boxShadow: shadow,
    },
    letter: { fontSize: 20, fontWeight: 'bold' },
    close: round,
  };
});
