import { useEffect, useId } from 'react';
import { AccessibilityInfo, Platform, Pressable, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FullWindowOverlay } from 'react-native-screens';
import { type TextKey, t, translateDynamic } from '@/i18n/t';
import { Animated } from '@/platform/animated';
import { readableTextColor } from '@/theme/contrast';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { styles, useTheme } from '@/theme/theme';
import { shortId } from '@/utils/ids';
import { createObservable, useObservable } from '@/utils/observable';
import { IconButton } from '../buttons/IconButton';
import { type DisplayText, resolveText } from '../text/displayText';

export interface SnackbarAction {
  text: DisplayText;
  run: () => unknown;
}
interface SnackbarOptions {
  /** A second line in smaller print. */
  detail?: string;
  /** In milliseconds. */
  duration?: number;
  /** It has a close button instead of a time limit, and outlasts a team switch. */
  stays?: boolean;
  action?: SnackbarAction;
  /** It went away without its action being used. */
  onHide?: () => void;
  backgroundColor?: string;
  textColor?: string;
}
interface SnackbarMessage extends SnackbarOptions {
  id: string;
  text: string;
}

const SHORT_MS = 3500;
const LONG_MS = 10000;
/** Older messages wait until there is room. */
const MAX_VISIBLE = 3;

const messages = createObservable<readonly SnackbarMessage[]>([]);

/**
 * Shows a short message at the lower edge: the key of a text, or a server's message. A plain message replaces the last
 * plain one; one that has an action or stays is never replaced or merged. Returns a function that hides it.
 */
export function showSnackbar(text: TextKey | (string & {}), options: SnackbarOptions = {}) {
  const message = { ...options, id: shortId(), text: translateDynamic(text, text) };
  if (isPlain(message)) messages.get().filter(isPlain).forEach(dismiss);
  messages.set([...messages.get(), message]);
  if (!message.stays) setTimeout(dismiss, message.duration ?? (message.action ? LONG_MS : SHORT_MS), message);
  if (Platform.OS === 'ios') AccessibilityInfo.announceForAccessibility([message.text, message.detail].join(' ')); // other platforms announce it through its role
  return () => void remove(message);
}

/** Hides the messages that have a time limit, and with `all` the others too. */
export function hideSnackbars({ all = false } = {}) {
  for (const message of messages.get()) if (all || !message.stays) dismiss(message);
}

const isPlain = ({ action, stays }: SnackbarMessage) => !action && !stays;

/** False if it was gone already. */
function remove(message: SnackbarMessage) {
  const isShown = messages.get().includes(message);
  if (isShown) messages.set(messages.get().filter((it) => it !== message));
  return isShown;
}

function dismiss(message: SnackbarMessage) {
  if (remove(message)) message.onHide?.();
}

/** The ids of the mounted hosts. Only the last one, which is on top, renders. */
const hosts = createObservable<readonly string[]>([]);

/**
 * Renders the snackbars. The app has one host, and so has each overlay, since it is a separate window. In an overlay
 * they appear at the top, so as not to cover a sheet's rows.
 */
export function SnackbarHost({ isInOverlay = false }) {
  const s = useStyles();
  const id = useId();
  const { top, bottom } = useSafeAreaInsets();
  const visible = useObservable(messages).slice(-MAX_VISIBLE);
  const isOnTop = useObservable(hosts).at(-1) === id;
  useEffect(() => {
    hosts.set(isInOverlay ? [...hosts.get(), id] : [id, ...hosts.get()]);
    return () => hosts.set(hosts.get().filter((it) => it !== id));
  }, [id, isInOverlay]);
  if (!visible.length || !isOnTop) return null;

  const edge = isInOverlay
    ? ({ justifyContent: 'flex-start', paddingTop: top + layoutMetrics.marginSizeL } as const)
    : { paddingBottom: bottom + layoutMetrics.marginSizeL + ABOVE_ADD_BUTTON };
  const stack = (
    <View pointerEvents="box-none" style={[s.container, edge]}>
      {visible.map((message) => (
        <Snackbar key={message.id} message={message} />
      ))}
    </View>
  );
  if (Platform.OS !== 'ios' || isInOverlay) return stack;
  // As a modal, which is the default, it would lock VoiceOver out of the page.
  return <FullWindowOverlay unstable_accessibilityContainerViewIsModal={false}>{stack}</FullWindowOverlay>;
}

/** Clears the tab bar and the floating action button. */
const ABOVE_ADD_BUTTON = 120;

function Snackbar({ message }: { message: SnackbarMessage }) {
  const { text, detail, action, stays, backgroundColor, textColor } = message;
  const s = useStyles();
  const colors = useTheme();
  const maxWidth = Math.min(useWindowDimensions().width - 32, 560);
  const background = backgroundColor ?? colors.toastBackgroundColor;
  const color = textColor ?? colors.toastTextColor;
  return (
    <Animated.View style={[s.bar, { backgroundColor: background, maxWidth }, appear]}>
      <View accessible role="status" accessibilityLiveRegion="polite" style={s.texts}>
        <Text numberOfLines={6} style={[s.text, { color }]}>
          {text}
        </Text>
        {detail ? <Text style={[s.detail, { color }]}>{detail}</Text> : null}
      </View>
      {action && (
        <Pressable
          accessibilityRole="button"
          style={({ pressed }) => [s.action, pressed && s.pressed]}
          onPress={() => remove(message) && action.run()}
        >
          <Text style={[s.actionText, { color: readableTextColor(colors.mainColor, background) }]}>
            {resolveText(action.text)}
          </Text>
        </Pressable>
      )}
      {stays && (
        <View style={s.dismiss}>
          <IconButton icon="close" size={20} color={color} name={t('label.dismiss')} onPress={() => dismiss(message)} />
        </View>
      )}
    </Animated.View>
  );
}

const appear = {
  animationName: { from: { opacity: 0, transform: [{ translateY: 16 }] } },
  animationDuration: '150ms',
} as const;

const useStyles = styles(() => ({
  container: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    justifyContent: 'flex-end',
    gap: 8,
    zIndex: 1,
  },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    borderRadius: 8,
    paddingHorizontal: 16,
    boxShadow: '0 2px 8px rgba(0, 0, 0, 0.35)',
  },
  texts: { flexShrink: 1, paddingVertical: 14 },
  text: { fontSize: 14, lineHeight: 20 },
  detail: { fontSize: 12, lineHeight: 17 },
  dismiss: { marginLeft: 4, marginRight: -12 },
  action: {
    minWidth: 64,
    minHeight: 48,
    justifyContent: 'center',
    alignItems: 'center',
    marginLeft: 8,
    marginRight: -8,
  },
  actionText: { fontSize: 14, fontWeight: '700' },
  pressed: { opacity: 0.6 },
}));
