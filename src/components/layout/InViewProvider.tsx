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
import { createEmitter } from '@/utils/observable';

type ViewInstance = ComponentRef<typeof View>;

interface Viewport {
  view: RefObject<ViewInstance | null>;
  onIdle: (listener: () => void) => () => void;
}
const ViewportContext = createContext<Viewport | undefined>(undefined);

const SCROLL_IDLE_MS = 150;

interface InViewProviderProps {
  /** Renders the scroll view, which must call `onMove` when it scrolls and when its content changes. */
  children: (onMove: () => void) => ReactNode;
}

/** Wraps a scroll view or list so that its children can use `useInView`. */
export function InViewProvider({ children }: InViewProviderProps) {
  const view = useRef<ViewInstance>(null);
  const [{ onMove, onIdle, cancel }] = useState(createIdleDetector); // a stable `onMove` doesn't re-render the list
  useEffect(() => cancel, [cancel]);
  return (
    <ViewportContext value={{ view, onIdle }}>
      <View ref={view} collapsable={false} style={{ flex: 1 }} onLayout={onMove}>
        {children(onMove)}
      </View>
    </ViewportContext>
  );
}

function createIdleDetector() {
  const idle = createEmitter();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const cancel = () => clearTimeout(timer);
  const onMove = () => {
    cancel();
    timer = setTimeout(() => idle.emit(), SCROLL_IDLE_MS);
  };
  /** A child that is drawn once all is still is looked at too, without a scroll. */
  function onIdle(listener: () => void) {
    onMove();
    return idle.subscribe(listener);
  }
  return { cancel, onMove, onIdle };
}

/** Reports whether the centre of `view` is visible, each time scrolling stops. */
export function useInView(view: RefObject<ViewInstance | null>, report: (isVisible: boolean) => void) {
  const viewport = useContext(ViewportContext);
  const check = useEffectEvent(async () => {
    const [own, outer] = await Promise.all([measure(view.current), measure(viewport?.view.current)]);
    if (!own || !outer) return;
    const centre = (own.top + own.bottom) / 2;
    report(centre > outer.top && centre < outer.bottom);
  });
  const onIdle = viewport?.onIdle;
  useEffect(() => onIdle?.(() => void check()), [onIdle]);
}

const measure = (view?: ViewInstance | null) =>
  new Promise<{ top: number; bottom: number } | undefined>((resolve) => {
    if (view) view.measureInWindow((_x, y, _width, height) => resolve({ top: y, bottom: y + height }));
    else resolve(undefined);
  });
