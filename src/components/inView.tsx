import {
  type ComponentRef,
  createContext,
  type ReactNode,
  type RefObject,
  useContext,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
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
  const [{ moved, onRest, end }] = useState(watchForRest); // the same for good: what is given `moved` isn't drawn anew
  useEffect(() => end, [end]);
  return (
    <WindowContext value={{ view, onRest }}>
      <View ref={view} collapsable={false} style={{ flex: 1 }} onLayout={moved}>
        {children(moved)}
      </View>
    </WindowContext>
  );
}

/** Lets those who wait look round when nothing has moved for a while. */
function watchForRest() {
  const looks = new Set<() => void>();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const end = () => clearTimeout(timer);
  return {
    end,
    moved: () => {
      end();
      timer = setTimeout(() => {
        for (const look of looks) look();
      }, REST);
    },
    onRest: (look: () => void) => {
      looks.add(look);
      return () => void looks.delete(look);
    },
  };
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
