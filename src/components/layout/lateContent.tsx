import {
  createContext,
  type ReactNode,
  useCallback,
  useContext,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { Platform, View, type ViewProps } from 'react-native';
import { appConstants } from '@/config/appConstants';

/** Makes the nearest `LateArea` ignore taps for a moment. */
export const HoldTapsContext = createContext(() => {});

const AreRowsHeldContext = createContext(false);

const untouchable = { pointerEvents: 'none' } as const;
/** Phones leave out a view that only lays out. If it came and went, a field in it would lose the keyboard. */
const lasting = { collapsable: false };

interface LateAreaProps {
  /** It is the content of a scroll view, not around it. */
  isScrolled?: boolean;
  /** Around a list: its rows' keys. Those that come or go at its end leave the others in their places. */
  rows?: readonly string[];
  /** What the user has just typed: what it finds at once isn't late. */
  search?: string;
  children: ReactNode;
}

/**
 * Around what moves when something in it comes late: for a moment it then ignores taps. What stands beside it, such as a
 * floating button, hasn't moved and takes them all the time.
 *
 * Swipes still scroll, and a press that has begun goes on. In browsers a rule in public/index.html sees to both. On phones
 * a scroll view takes the touches that its content ignores. So an area belongs inside it; around a list it leaves them to
 * the list's `ScrolledPart`s.
 */
export function LateArea({ isScrolled, rows, search = '', children }: LateAreaProps) {
  const { isHeld, holdTaps } = useHeldTaps();
  const shown = useRef({ rows, search });
  useLayoutEffect(() => {
    const before = shown.current;
    shown.current = { rows, search };
    const hasMoved = before.rows?.some((key, i) => key !== (rows?.[i] ?? key));
    if (hasMoved && search === before.search) holdTaps();
  });
  const isBrowser = Platform.OS === 'web';
  const areRowsHeld = isHeld && !!rows && !isBrowser;
  const held: object = isBrowser ? { dataSet: { held: '' } } : untouchable;
  const frame = isScrolled ? lasting : ({ ...lasting, style: { flex: 1 }, pointerEvents: 'box-none' } as const);
  return (
    <View {...frame} {...(isHeld && !areRowsHeld && held)}>
      <AreRowsHeldContext value={areRowsHeld}>
        <HoldTapsContext value={holdTaps}>{children}</HoldTapsContext>
      </AreRowsHeldContext>
    </View>
  );
}

/** A row of a list, or what scrolls above or below the rows. */
export const ScrolledPart = (props: ViewProps) => (
  <View {...lasting} {...props} {...(useContext(AreRowsHeldContext) && untouchable)} />
);

/** While an area opens, all its content is new, and nothing has been aimed at yet. */
function useHeldTaps() {
  const [isHeld, setHeld] = useState(false);
  const [openedAt] = useState(Date.now);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  const holdTaps = useCallback(() => {
    const { DOUBLE_TAP_DELAY: delay } = appConstants;
    if (!delay || Date.now() - openedAt < delay) return;
    clearTimeout(timer.current);
    setHeld(true);
    timer.current = setTimeout(setHeld, delay, false);
  }, [openedAt]);
  return { isHeld, holdTaps };
}

/**
 * For a block that moves what stands below it when its own data arrives. Give it what it shows: whenever that changes, a
 * tap that was meant for what stood there a moment ago is ignored.
 */
export function useLateContent(content: string | number | boolean) {
  const holdTaps = useContext(HoldTapsContext);
  const shown = useRef(content);
  useLayoutEffect(() => {
    if (shown.current === content) return;
    shown.current = content;
    holdTaps();
  }, [content, holdTaps]);
}

/** For so long after a page has opened, nobody has aimed at anything on it. */
export const OPENING_MS = 400;

/**
 * Whether a block's data came when the user may have aimed at what stands in its place. Then the block's place is below
 * what is in view. Undefined until the data is there.
 */
export function useIsLate(isKnown: boolean) {
  const [openedAt] = useState(Date.now);
  const [isLate, setLate] = useState<boolean>();
  if (isKnown && isLate === undefined) setLate(Date.now() - openedAt > OPENING_MS);
  return isLate;
}
