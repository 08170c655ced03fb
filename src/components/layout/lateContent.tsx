import {
  type ComponentRef,
  createContext,
  type Ref,
  useCallback,
  useContext,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { Platform, View, type ViewProps } from 'react-native';
import { appConstants } from '@/config/appConstants';

/** Makes the nearest `ScrollView` or `LateArea` ignore taps for a moment. */
export const HoldTapsContext = createContext(() => {});

/** Whether an area around this ignores taps. On phones its scroll views see to that: see ScrollView.tsx. */
export const AreTapsHeldContext = createContext(false);

/** Marks an element for the rule in public/index.html. */
const heldInBrowser: object | false = Platform.OS === 'web' && { dataSet: { held: '' } };

interface LateAreaProps extends ViewProps {
  /** Around a list: its rows' keys. Those that come or go at its end leave the others in their places. */
  rows?: readonly string[];
  /** What the user has just typed: what it finds at once isn't late. */
  search?: string;
  ref?: Ref<ComponentRef<typeof View>>;
}

/**
 * Around several scroll views, or a list: they all ignore taps for a moment when something between them comes late, or a
 * row. A press that has begun goes on, and swipes still scroll.
 */
export function LateArea({ rows, search = '', children, ...view }: LateAreaProps) {
  const { isHeld, holdTaps } = useHeldTaps();
  const isHeldAround = useContext(AreTapsHeldContext);
  const shown = useRef({ rows, search });
  useLayoutEffect(() => {
    const before = shown.current;
    shown.current = { rows, search };
    const hasMoved = before.rows?.some((key, i) => key !== (rows?.[i] ?? key));
    if (hasMoved && search === before.search) holdTaps();
  });
  return (
    <View style={{ flex: 1 }} pointerEvents="box-none" {...view} {...(isHeld && heldInBrowser)}>
      <AreTapsHeldContext value={isHeld || isHeldAround}>
        <HoldTapsContext value={holdTaps}>{children}</HoldTapsContext>
      </AreTapsHeldContext>
    </View>
  );
}

/** While an area opens, all its content is new, and nothing has been aimed at yet. */
export function useHeldTaps() {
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
