import { type ComponentRef, createContext, useContext, useEffect, useId, useRef, useState } from 'react';
import { AccessibilityInfo, Platform, Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { type TextKey, t, translateDynamic } from '@/i18n/t';
import { Animated, useReducedMotion } from '@/platform/animated';
import { readableTextColor } from '@/theme/contrast';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { styles, useTheme } from '@/theme/theme';
import { shortId } from '@/utils/ids';
import { createObservable, useObservable } from '@/utils/observable';
import { IconButton } from '../buttons/IconButton';
import { useHeldTaps } from '../layout/lateContent';
import { ScrollView } from '../layout/ScrollView';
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
  order: number;
  shownAt: number;
}

const SHORT_MS = 3500;
const LONG_MS = 10000;
/** Of the messages that float over a page. Older ones wait until there is room. */
const MAX_VISIBLE = 3;
/** How much of the next message that stays is in view at least, so that one sees that there are more. */
const EDGE = 24;

const messages = createObservable<readonly SnackbarMessage[]>([]);
let messageCount = 0;
/** The last message that stays, for its first seconds. Of those that stay, an overlay shows only this one. */
const latestStaying = createObservable<SnackbarMessage | undefined>(undefined);

/**
 * Shows a short message at the lower edge: the key of a text, or a server's message. A plain message replaces the last
 * plain one; one that has an action or stays is never replaced or merged. Returns a function that hides it.
 */
export function showSnackbar(text: TextKey | (string & {}), options: SnackbarOptions = {}) {
  messageCount += 1;
  const message = {
    ...options,
    id: shortId(),
    order: messageCount,
    shownAt: Date.now(),
    text: translateDynamic(text, text),
  };
  if (isPlain(message)) messages.get().filter(isPlain).forEach(dismiss);
  messages.set([...messages.get(), message]);
  if (message.stays) {
    latestStaying.set(message);
    setTimeout(() => latestStaying.get() === message && latestStaying.set(undefined), LONG_MS);
  } else setTimeout(dismiss, message.duration ?? (message.action || message.detail ? LONG_MS : SHORT_MS), message);
  if (Platform.OS === 'ios') AccessibilityInfo.announceForAccessibility([message.text, message.detail].join(' ')); // other platforms announce it through its role
  return () => void remove(message);
}

/** Hides the messages that have a time limit, and with `all` the others too, but for what was only told after `readUntil`. */
export function hideSnackbars({ all = false, readUntil = Number.POSITIVE_INFINITY } = {}) {
  const isNews = ({ stays, action, shownAt }: SnackbarMessage) => stays && !action && shownAt > readUntil;
  for (const message of messages.get()) if (!message.stays || (all && !isNews(message))) dismiss(message);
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

/** The open overlays, which are separate windows, and how many messages there had been when each opened. */
const overlays = createObservable<readonly { id: string; openedAt: number }[]>([]);

/** The messages that belong into this place: an overlay shows those that have come since it opened. */
function useMessages(place: 'page' | 'passing' | { overlay: string }) {
  const all = useObservable(messages);
  const top = useObservable(overlays).at(-1);
  const isInOverlay = ({ order }: SnackbarMessage) => !!top && order > top.openedAt;
  if (typeof place === 'object') return top?.id === place.overlay ? all.filter(isInOverlay) : [];
  return all.filter((message) => !isInOverlay(message) && !!message.stays === (place === 'page'));
}

/** How many floating buttons and inputs stand at the page's lower edge. */
export const EdgeControlsContext = createContext(createObservable(0));
/** For such a button or input: the messages that float over the page keep clear of it. */
export function useEdgeControl() {
  const controls = useContext(EdgeControlsContext);
  useEffect(() => {
    controls.set(controls.get() + 1);
    return () => controls.set(controls.get() - 1);
  }, [controls]);
}

/**
 * A message goes as soon as it is tapped. The second tap of a double tap must not dismiss the next one, nor press what comes
 * up on the page: `shield` takes it.
 */
function useShield() {
  const { isHeld, holdTaps } = useHeldTaps();
  return { holdTaps, shield: isHeld && <View collapsable={false} style={[StyleSheet.absoluteFill, { zIndex: 2 }]} /> };
}

/**
 * Renders the messages at the lower edge of the page in view. Those that stay have a place of their own below it, so that
 * they cover no button. It scrolls, with the newest on top. Those with a time limit float above its edge. `inset` is what
 * the system draws over that edge.
 */
export function PageMessages({ inset = 0 }: { inset?: number }) {
  const s = useStyles();
  const staying = useMessages('page').toReversed();
  const passing = useMessages('passing').slice(-MAX_VISIBLE);
  const hasEdgeControl = useObservable(useContext(EdgeControlsContext)) > 0;
  const { holdTaps, shield } = useShield();
  return (
    <>
      {passing.length > 0 && (
        <View style={[s.edge, { bottom: inset }]}>
          <View pointerEvents="box-none" style={[s.passing, hasEdgeControl && s.aboveControl]}>
            {passing.map((message) => (
              <Snackbar key={message.id} message={message} onTap={holdTaps} />
            ))}
          </View>
        </View>
      )}
      {staying.length > 0 && <StayingMessages messages={staying} inset={inset} onTap={holdTaps} />}
      {shield}
    </>
  );
}

interface StayingMessagesProps {
  messages: readonly SnackbarMessage[];
  inset: number;
  onTap: () => void;
}
/** They take a third of the page, so that a form keeps its room, and more on a page so low that the first wouldn't fit. */
function StayingMessages({ messages, inset, onTap }: StayingMessagesProps) {
  const s = useStyles();
  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  const [heights, setHeights] = useState<Readonly<Record<string, number>>>({}); // a browser doesn't tell who has moved up
  const paddingBottom = 8 + inset;
  const below = messages.length > 1 ? EDGE : paddingBottom;
  const newest = messages[0]!.id;
  const minHeight = Math.min(8 + (heights[newest] ?? 0) + below, useWindowDimensions().height * 0.45);
  // biome-ignore lint/correctness/useExhaustiveDependencies: it is out of sight if the older ones were scrolled to
  useEffect(() => list.current?.scrollTo({ y: 0 }), [newest]);
  return (
    <ScrollView
      ref={list}
      keyboardShouldPersistTaps="handled"
      style={[s.staying, { minHeight }]}
      contentContainerStyle={[s.stayingRows, { paddingBottom }]}
    >
      {messages.map((message) => (
        <View
          key={message.id}
          onLayout={({ nativeEvent: { layout } }) => setHeights((all) => ({ ...all, [message.id]: layout.height }))}
        >
          <Snackbar message={message} onTap={onTap} />
        </View>
      ))}
    </ScrollView>
  );
}

/**
 * Renders the messages that come while an overlay is open, at its top. Those that stay make way for the next one, and for
 * the overlay's rows after some seconds. They stand on the page once the overlay has closed.
 */
export function OverlaySnackbarHost() {
  const s = useStyles();
  const id = useId();
  const { top } = useSafeAreaInsets();
  const latest = useObservable(latestStaying);
  const shown = useMessages({ overlay: id })
    .filter((message) => !message.stays || message === latest)
    .slice(-MAX_VISIBLE);
  useEffect(() => {
    overlays.set([...overlays.get(), { id, openedAt: messageCount }]);
    return () => overlays.set(overlays.get().filter((it) => it.id !== id));
  }, [id]);
  const { holdTaps, shield } = useShield();
  return (
    <>
      {shown.length > 0 && (
        <View pointerEvents="box-none" style={[s.atTop, { paddingTop: top + layoutMetrics.marginSizeL }]}>
          {shown.map((message) => (
            <Snackbar key={message.id} message={message} onTap={holdTaps} />
          ))}
        </View>
      )}
      {shield}
    </>
  );
}

function Snackbar({ message, onTap }: { message: SnackbarMessage; onTap: () => void }) {
  const { text, detail, action, stays, backgroundColor, textColor } = message;
  const s = useStyles();
  const colors = useTheme();
  const isStill = useReducedMotion();
  const maxWidth = Math.min(useWindowDimensions().width - 32, 560);
  const background = backgroundColor ?? colors.toastBackgroundColor;
  const color = textColor ?? colors.toastTextColor;
  return (
    <Animated.View style={[s.bar, { backgroundColor: background, maxWidth }, !isStill && appear]}>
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
          onPress={() => {
            onTap();
            if (remove(message)) action.run();
          }}
        >
          <Text style={[s.actionText, { color: readableTextColor(colors.mainColor, background) }]}>
            {resolveText(action.text)}
          </Text>
        </Pressable>
      )}
      {stays && (
        <View style={s.dismiss}>
          <IconButton
            icon="close"
            size={20}
            color={color}
            name={t('label.dismiss')}
            onPress={() => {
              onTap();
              dismiss(message);
            }}
          />
        </View>
      )}
    </Animated.View>
  );
}

const appear = {
  animationName: { from: { opacity: 0, transform: [{ translateY: 16 }] } },
  animationDuration: '150ms',
} as const;

const useStyles = styles((colors) => ({
  atTop: { position: 'absolute', top: 0, right: 0, left: 0, gap: 8, zIndex: 1 },
  edge: { height: 0, zIndex: 1 },
  passing: { position: 'absolute', right: 0, bottom: layoutMetrics.marginSizeL, left: 0, gap: 8 },
  aboveControl: { bottom: layoutMetrics.actionButtonPaddingBottom },
  staying: { flexGrow: 0, flexShrink: 0, maxHeight: '33%', backgroundColor: colors.background },
  stayingRows: { gap: 8, paddingVertical: 8 },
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
