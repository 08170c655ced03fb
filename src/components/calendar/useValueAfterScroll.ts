import { useEffect, useRef, useState } from 'react';

const SCROLL_IDLE_MS = 150;

/** Delays updates of `value` until scrolling has stopped, because re-rendering the list would drop frames. */
export function useValueAfterScroll<T>(value: T): [T, onScroll: () => void] {
  const [shown, setShown] = useState(() => value);
  const scrolledAt = useRef(0);
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    const show = () => {
      const wait = scrolledAt.current + SCROLL_IDLE_MS - Date.now();
      if (wait > 0) timer = setTimeout(show, wait);
      else setShown(() => value);
    };
    show();
    return () => clearTimeout(timer);
  }, [value]);
  return [
    shown,
    () => {
      scrolledAt.current = Date.now();
    },
  ];
}
