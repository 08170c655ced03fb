/*
 * Provides the frame and the rows that the recorder's questions share. The box lies in an overlay
 * whose progress drives both the backdrop and the way the box grows in, and it has a bar with a
 * title, a scrolling list and an optional footer. Presses on rows and on the backdrop first pass a
 * check for second taps, since the overlay accepts quick ones. The height of the box is worked out
 * from the height of a row, so the constants serve the styles and the calculation alike.
 */
import { type ReactNode, useContext } from 'react';
import { ActivityIndicator, Pressable, Text, useWindowDimensions, View } from 'react-native';
import { IconButton } from '@/components/buttons/IconButton';
import { Backdrop } from '@/components/dialogs/Backdrop';
import { Overlay } from '@/components/dialogs/Overlay';
import { Icon } from '@/components/icons/Icon';
import { ScrollView } from '@/components/layout/ScrollView';
import { type TextKey, t } from '@/i18n/t';
import { Animated, type SharedValue, useAnimatedStyle } from '@/platform/animated';
import { styles, useTheme } from '@/theme/theme';
import { FieldInViewContext } from '../field/FieldInViewContext';
import { isSecondTap } from './isSecondTap';

interface PickerBoxProps {
  isOpen: boolean;
  title: string;
  titleColor?: string;
  /** Shows a spinner in place of the buttons. */
  isBusy: boolean;
  /**
   * Without it there is no back button; while busy, the spinner takes its place.
   */
  onBack?: () => void;
  /**
   * Without it, or while busy, there is no undo button.
   */
  onUndo?: () => void;
  /** Lies over the title. */
  animation?: ReactNode;
  footer?: ReactNode;
  /**
   * A press on the backdrop calls this while busy too, so the caller has to ignore it then.
   */
  onClose: () => void;
  /** After the closing animation. */
  onClosed?: () => void;
  children: ReactNode;
}

/** The box over the field in which the scorer says what happened. */
export function PickerBox({ isOpen, title, onClose, onClosed, ...rest }: PickerBoxProps) {
  // The box is shown only while the field is in view. The caller's `isOpen` isn't changed by that,
  // so the box comes back together with the field.
  const isInView = useContext(FieldInViewContext);
  return (
    <Overlay takesQuickTaps keepsInput open={isOpen && isInView} name={title} onClose={onClose} onClosed={onClosed}>
      {(progress) => (
        <>
          <Backdrop progress={progress} onPress={(event) => isSecondTap('backdrop', event) || onClose()} />
          <Box progress={progress} title={title} {...rest} />
        </>
      )}
    </Overlay>
  );
}

/**
 * The overlay deals with opening and closing; the box itself only needs to know how far that has
 * got.
 */
type BoxProps = Omit<PickerBoxProps, 'isOpen' | 'onClose' | 'onClosed'> & { progress: SharedValue<number> };

function Box({ progress, title, titleColor, isBusy, onBack, onUndo, animation, footer, children }: BoxProps) {
  const s = useStyles();
  const colors = useTheme();
  const { height } = useWindowDimensions();
  // Runs from 0 to 1 as the box opens: halfway it is half transparent and at 0.95 of its size.
  const appear = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ scale: 0.9 + 0.1 * progress.get() }],
  }));
  return (
    <View style={s.container} pointerEvents="box-none">
      <Animated.View style={[s.box, { maxHeight: maxHeightIn(height) }, appear]}>
        <View style={s.bar}>
          <View style={s.side}>
            {isBusy ? (
              <ActivityIndicator color={colors.mainText} />
            ) : (
              onBack && <IconButton icon="keyboard-backspace" name={t('label.back')} onPress={onBack} />
            )}
          </View>
          <Text role="heading" numberOfLines={2} style={[s.title, titleColor ? { color: titleColor } : null]}>
            {title}
          </Text>
          <View style={[s.side, s.right]}>
            {onUndo && !isBusy && (
              <Pressable role="button" style={({ pressed }) => [s.undo, pressed && s.pressed]} onPress={onUndo}>
                <Text numberOfLines={1} adjustsFontSizeToFit style={s.undoText}>
                  {t('undo')}
                </Text>
              </Pressable>
            )}
          </View>
          {animation}
        </View>
        <ScrollView alwaysBounceVertical={false}>{children}</ScrollView>
        {footer}
      </Animated.View>
    </View>
  );
}

interface PickerRowProps {
  text: TextKey;
  /** One or two letters, as scorers write it. */
  badge?: string;
  /** Red for an out, blue for what leads on to a ball in play. */
  tone?: 'out' | 'main';
  /** It leads to another page. */
  leads?: boolean;
  /**
   * Set while a play is being sent, so that a row can't be pressed meanwhile.
   */
  disabled?: boolean;
  onPress: () => void;
}

/**
 * A row hands its text to the second-tap check as its name, along with whether it leads on, and
 * calls `onPress` only if the check says no. The badge is hidden from screen readers, which get
 * the text alone.
 */
export function PickerRow({ text, badge, tone, leads, disabled, onPress }: PickerRowProps) {
  const s = useStyles();
  const colors = useTheme();
  return (
    <Pressable
      role="button"
      aria-label={t(text)}
      disabled={disabled}
      style={({ pressed }) => [s.row, pressed && s.rowPressed]}
      onPress={(event) => isSecondTap(text, event, leads) || onPress()}
    >
      {badge && (
        <View aria-hidden style={s.badge}>
          <Text allowFontScaling={false} style={[s.badgeText, badge.length > 1 && s.longBadgeText]}>
            {badge}
          </Text>
        </View>
      )}
      <Text style={[s.text, tone && s[tone]]}>{t(text)}</Text>
      {leads && <Icon name="chevron-right" color={colors.secondaryText} />}
    </Pressable>
  );
}

/**
 * Used for the styles and for the greatest height of the box. A row with a height of its own would
 * spoil the half row at the bottom.
 */
const ROW_HEIGHT = 44;
const GAP_HEIGHT = 8;
/** The first page has two gaps. Where it doesn't fit, half a row shows that there are more. */
function maxHeightIn(windowHeight: number) {
  // What is shown besides whole rows: two gaps and half a row, 2 * 8 + 22 = 38.
  const rest = 2 * GAP_HEIGHT + ROW_HEIGHT / 2;
  // Takes about 74% of the window, rounded down to whole rows. A window of 800 gives 592 - 38 =
  // 554, which holds 12 rows, so 12 * 44 + 38 = 566. The bar is as high as a row and counts as one
  // of them.
  return Math.floor((windowHeight * 0.74 - rest) / ROW_HEIGHT) * ROW_HEIGHT + rest;
}

/**
 * Sets groups of rows apart; its height is the one that the greatest height of the box allows for.
 */
export const PickerGap = () => <View style={useStyles().gap} />;

/**
 * Both sides of the bar have the same width, which keeps the title centred whichever buttons are
 * shown. `out` and `main` are looked up by a row's `tone`, so their names have to match its
 * values.
 */
const useStyles = styles((colors) => ({
  container: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingTop: 56 },
  box: { width: 270, borderRadius: 12, overflow: 'hidden', backgroundColor: colors.content },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: ROW_HEIGHT,
    borderBottomWidth: 1,
    borderBottomColor: colors.divider,
  },
  side: { width: 76, alignItems: 'center' },
  right: { alignItems: 'flex-end' },
  title: { flex: 1, fontSize: 15, lineHeight: 20, fontWeight: '700', textAlign: 'center', color: colors.primaryText },
  undo: { minHeight: 44, justifyContent: 'center', paddingRight: 16 },
  undoText: { fontSize: 15, fontWeight: '700', color: colors.textLink },
  pressed: { opacity: 0.6 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: ROW_HEIGHT,
    gap: 8,
    paddingHorizontal: 10,
    paddingVertical: 6,
    borderBottomWidth: 1,
    borderBottomColor: colors.divider,
    outlineOffset: -3,
  },
  rowPressed: { backgroundColor: colors.selectedRow },
  badge: {
    width: 26,
    height: 26,
    borderRadius: 7,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderColor: colors.baseballIconBorder,
    backgroundColor: colors.baseballIconBackground,
  },
  badgeText: { fontSize: 16, fontWeight: '700', color: colors.baseballIconText },
  longBadgeText: { fontSize: 13 },
  text: { flex: 1, fontSize: 16, lineHeight: 21, fontWeight: '700', color: colors.primaryText },
  out: { color: colors.outText },
  main: { color: colors.textLink },
  gap: { height: GAP_HEIGHT, backgroundColor: colors.background },
}));
