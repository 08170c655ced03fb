import { useSyncExternalStore } from 'react';
import { AccessibilityInfo, Platform, Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FullWindowOverlay } from 'react-native-screens';
import { type TextKey, textOf } from '@/i18n/t';
import { Animated } from '@/platform/animated';
import { legible } from '@/theme/contrast';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { styles, useTheme } from '@/theme/theme';
import { say, type Words } from './words';

interface Options {
  /** How long it stays, in milliseconds. */
  duration?: number;
  /** What the user can do about it. The message then stays longer, and no other pushes it away. */
  action?: { text: Words; run: () => unknown };
  /** It went away, and the user did nothing about it. */
  onHide?: () => void;
  backgroundColor?: string;
  textColor?: string;
}
interface Said extends Options {
  text: string;
}

const SHORT = 3500;
const LONG = 10000;

let shown: Said | undefined;
let waiting: Said[] = [];
let timer: ReturnType<typeof setTimeout> | undefined;
const watchers = new Set<() => void>();

/**
 * A short message at the lower edge, over whatever is shown: the key of a text, or a server's message. One at a time:
 * a new one takes the place of the old, unless the old one offers something to do. Gives what takes it back, where there
 * is no more to do about it.
 */
export function snackbar(message: TextKey | (string & {}), options: Options = {}) {
  const said = { ...options, text: textOf(message, message) };
  if (!shown?.action) show(said);
  else if (![shown, ...waiting].some(({ text }) => text === said.text)) waiting.push(said);
  return () => {
    if (shown === said) showNext(true);
    else waiting = waiting.filter((it) => it !== said);
  };
}

function show(next?: Said, isDone = false) {
  clearTimeout(timer);
  if (!isDone) shown?.onHide?.();
  shown = next;
  if (next) {
    timer = setTimeout(showNext, next.duration ?? (next.action ? LONG : SHORT));
    if (Platform.OS === 'ios') AccessibilityInfo.announceForAccessibility(next.text); // elsewhere its role does it
  }
  for (const watcher of watchers) watcher();
}

function showNext(isDone?: boolean) {
  const [next, ...rest] = waiting;
  waiting = rest;
  show(next, isDone);
}

const watch = (watcher: () => void) => {
  watchers.add(watcher);
  return () => void watchers.delete(watcher);
};

/** Where the messages appear. The app has one, and so has all that lies over the app in a window of its own. */
export function Snackbar() {
  const said = useSyncExternalStore(
    watch,
    () => shown,
    () => undefined,
  );
  if (!said) return null;
  const message = <Message key={said.text} {...said} />;
  return Platform.OS === 'ios' ? <FullWindowOverlay>{message}</FullWindowOverlay> : message;
}

function Message({ text, action, backgroundColor, textColor }: Said) {
  const s = useStyles();
  const colors = useTheme();
  const { bottom } = useSafeAreaInsets();
  const ground = backgroundColor ?? colors.toastBackgroundColor;
  return (
    <View pointerEvents="box-none" style={[s.place, { paddingBottom: bottom + layoutMetrics.marginSizeL + 48 }]}>
      <Animated.View style={[s.bar, { backgroundColor: ground }, appear]}>
        <Text role="status" accessibilityLiveRegion="polite" style={[s.text, textColor ? { color: textColor } : null]}>
          {text}
        </Text>
        {action && (
          <Pressable
            accessibilityRole="button"
            style={({ pressed }) => [s.action, pressed && s.pressed]}
            onPress={() => {
              showNext(true);
              action.run();
            }}
          >
            <Text style={[s.actionText, { color: legible(colors.mainColor, ground) }]}>{say(action.text)}</Text>
          </Pressable>
        )}
      </Animated.View>
    </View>
  );
}

const appear = {
  animationName: { from: { opacity: 0, transform: [{ translateY: 16 }] } },
  animationDuration: '150ms',
} as const;

const useStyles = styles((colors) => ({
  place: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, justifyContent: 'flex-end', zIndex: 1 },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    maxWidth: 560,
    marginHorizontal: 16,
    borderRadius: 8,
    paddingHorizontal: 16,
    boxShadow: '0 2px 8px rgba(0, 0, 0, 0.35)',
  },
  text: { flexShrink: 1, fontSize: 14, lineHeight: 20, paddingVertical: 14, color: colors.toastTextColor },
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
