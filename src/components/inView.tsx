import {
  type ComponentRef,
  createContext,
  type ReactNode,
  type RefObject,
  useContext,
  useEffect,
  useEffectEvent,
  useRef,
} from 'react';
import { View } from 'react-native';

type Shown = ComponentRef<typeof View>;

interface Window {
  view: RefObject<Shown | null>;
  onRest: (look: () => void) => () => void;
}
const WindowContext = createContext<Window | undefined>(undefined);

/** Milliseconds without a move that make a rest. */
const REST = 150;

interface InViewProps {
  /** The scroll view, which calls `moved` when it scrolls and when its content changes. */
  children: (moved: () => void) => ReactNode;
}

/** Round a scroll view or list: what `useInView` watches in it learns whether it can be seen. */
export function InView({ children }: InViewProps) {
  const view = useRef<Shown>(null);
  const looks = useRef(new Set<() => void>());
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const moved = () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      for (const look of looks.current) look();
    }, REST);
  };
  const onRest = (look: () => void) => {
    looks.current.add(look);
    return () => void looks.current.delete(look);
  };
  useEffect(() => () => clearTimeout(timer.current), []);
  return (
    <WindowContext value={{ view, onRest }}>
      <View ref={view} collapsable={false} style={{ flex: 1 }} onLayout={moved}>
        {children(moved)}
      </View>
    </WindowContext>
  );
}

/** Tells whether the middle of a view can be seen, each time that the scroll view has come to rest. */
export function useInView(view: RefObject<Shown | null>, tell: (isSeen: boolean) => void) {
  const around = useContext(WindowContext);
  const look = useEffectEvent(async () => {
    const [own, window] = await Promise.all([spanOf(view.current), spanOf(around?.view.current)]);
    if (!own || !window) return;
    const middle = (own.top + own.bottom) / 2;
    tell(middle > window.top && middle < window.bottom);
  });
  const onRest = around?.onRest;
  useEffect(() => onRest?.(() => void look()), [onRest]);
}

const spanOf = (view?: Shown | null) =>
  new Promise<{ top: number; bottom: number } | undefined>((done) => {
    if (view) view.measureInWindow((_x, y, _width, height) => done({ top: y, bottom: y + height }));
    else done(undefined);
  });
