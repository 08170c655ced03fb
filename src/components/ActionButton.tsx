/*
 * Draws a round button that either runs `onPress` or, when given `items`, unfolds a column of
 * choices over the screen. Pressing it then measures its place in the window first, and `Items`
 * uses that to line the column up with it. A choice is only remembered while the cover closes, and
 * runs once the cover reports that it has closed. Icon and letter colours are checked against the
 * ground they stand on.
 */
import { type ComponentRef, useRef, useState } from 'react';
import { Pressable, type PressableInstance, Text, useWindowDimensions, View } from 'react-native';
import { t } from '@/i18n/t';
import { Animated, type SharedValue, useAnimatedStyle } from '@/platform/animated';
import { legible, visible } from '@/theme/contrast';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { type Colors, styles, useTheme } from '@/theme/theme';
import { Cover } from './dialogs/Cover';
import { Veil } from './dialogs/Veil';
import { Icon, type IconName } from './Icon';
import { say, type Words } from './words';

interface ActionItem {
  title: Words;
  /** On its disc: one letter. */
  letter: string;
  /** Which of the theme's colours its disc has. */
  color: 1 | 2 | 3 | 4 | 5 | 6;
  /** Runs when the items have folded up again. */
  run: () => unknown;
}

interface ActionButtonProps {
  /** Where it stands, for a tour that points at it. */
  ref?: (view: ComponentRef<typeof View> | null) => void;
  /** What a screen reader says. */
  name?: Words;
  icon?: IconName;
  disabled?: boolean;
  onPress?: () => void;
  /** In place of `onPress`: unfolds these. */
  items?: readonly ActionItem[];
}

/** The round button over the lower right corner of a screen. */
export function ActionButton({ ref, name = 'label.add', icon = 'add', disabled, onPress, items }: ActionButtonProps) {
  const s = useStyles();
  const colors = useTheme();
  const button = useRef<PressableInstance>(null);
  const [isOpen, setOpen] = useState(false);
  const [top, setTop] = useState(0); // of the button in the window, which the items rise from
  // A ref, since it is read only when the cover has closed and need not render anything.
  const chosen = useRef<ActionItem>(undefined);
  // The measurement arrives in a callback, so the cover opens only once `top` is known. Measuring
  // at each press accounts for a button that has moved since.
  const open = () =>
    button.current?.measureInWindow((_x, y) => {
      setTop(y);
      setOpen(true);
    });
  const close = (item?: ActionItem) => {
    // Closing without an item stores undefined; otherwise dismissing the cover would run the
    // previous choice again.
    chosen.current = item;
    setOpen(false);
  };
  return (
    <>
      <Pressable
        ref={(view) => {
          // The view goes both to the local ref, for measuring, and to the caller's.
          button.current = view;
          ref?.(view);
        }}
        accessibilityRole="button"
        accessibilityLabel={say(name)}
        aria-expanded={items && isOpen}
        disabled={disabled}
        style={({ pressed }) => [s.button, pressed && s.pressed, disabled && s.disabled]}
        onPress={items ? open : onPress}
      >
        <Icon name={icon} size={28} color={disabled ? colors.actionButtonIconDisabled : signOf(colors)} />
      </Pressable>
      {items && (
        <Cover open={isOpen} name={say(name)} onClose={() => close()} onClosed={() => chosen.current?.run()}>
          {(shown) => (
            <>
              <Veil shown={shown} onPress={() => close()} />
              <Items shown={shown} items={items} top={top} onChoose={close} />
            </>
          )}
        </Cover>
      )}
    </>
  );
}

/** The usual one: adds a row to the list below it. */
export const AddButton = ({ onPress }: { onPress: () => void }) => <ActionButton onPress={onPress} />;

interface ItemsProps {
  shown: SharedValue<number>;
  items: readonly ActionItem[];
  /**
   * The upper edge of the round button, counted from the top of the window.
   */
  top: number;
  onChoose: (item?: ActionItem) => void;
}

function Items({ shown, items, top, onChoose }: ItemsProps) {
  const s = useStyles();
  const colors = useTheme();
  const { height } = useWindowDimensions();
  // At 0 the column is transparent and 24 lower, at 0.5 it is 12 lower, and at 1 it stands in
  // place. It follows the shared value without rendering again.
  const rise = useAnimatedStyle(() => ({
    opacity: shown.get(),
    transform: [{ translateY: 24 * (1 - shown.get()) }],
  }));
  // `bottom` counts from the lower edge: in a window 800 high with the button's top at 700, 800 -
  // 700 - 56 = 44. The column thus ends where the button ends, and its close button covers the
  // round one.
  return (
    <Animated.View style={[s.items, { bottom: height - top - SIZE }, rise]} pointerEvents="box-none">
      {items.map((item) => {
        // The item's number completes the name of the theme colour: 3 picks `actionButtonItem3`.
        // The letter's colour is then fitted to this ground.
        const ground = colors[`actionButtonItem${item.color}`];
        return (
          <Pressable
            key={item.letter + say(item.title)}
            accessibilityRole="button"
            accessibilityLabel={say(item.title)}
            style={({ pressed }) => [s.item, pressed && s.pressed]}
            onPress={() => onChoose(item)}
          >
            <Text style={s.title}>{say(item.title)}</Text>
            <View style={[s.disc, { backgroundColor: ground }]}>
              <Text allowFontScaling={false} style={[s.letter, { color: legible(colors.actionButtonText, ground) }]}>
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
        <Icon name="close" size={28} color={signOf(colors)} />
      </Pressable>
    </Animated.View>
  );
}

/**
 * Used for the round button and for the close button, which share the same ground.
 */
const signOf = ({ actionButtonIcon, actionButton }: Colors) => visible(actionButtonIcon, actionButton);

/**
 * Both the drawn size and part of the column's position above, so the two change together.
 */
const SIZE = 56;
const { actionButtonOffsetX: right, actionButtonOffsetY: below } = layoutMetrics;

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
  // An item's right padding of 6 is (56 - 44) / 2, which centres its smaller disc over the round
  // button; it has to change with either size. `items` and `button` share `right` for the same
  // reason.
  return {
    button: { ...round, position: 'absolute', right, bottom: below, boxShadow: shadow, outlineOffset: 2 },
    pressed: { opacity: 0.7 },
    disabled: { backgroundColor: colors.actionButtonDisabled, boxShadow: 'none' },
    items: { position: 'absolute', right, alignItems: 'flex-end', gap: 12 },
    item: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 44, paddingRight: 6 },
    title: {
      overflow: 'hidden',
      borderRadius: 6,
      paddingHorizontal: 10,
      paddingVertical: 6,
      fontSize: 14,
      lineHeight: 20,
      color: colors.primaryText,
      backgroundColor: colors.content,
    },
    disc: {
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
