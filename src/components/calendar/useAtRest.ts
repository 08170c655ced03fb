import { useEffect, useRef, useState } from 'react';

const REST = 150;

/** What a list shows of a value that changes: the new one waits until nobody is scrolling, as drawing it takes a while. */
export function useAtRest<T>(value: T): [T, onScroll: () => void] {
  const [shown, setShown] = useState(() => value);
  const movedAt = useRef(0);
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    const show = () => {
      const wait = movedAt.current + REST - Date.now();
      if (wait > 0) timer = setTimeout(show, wait);
      else setShown(() => value);
    };
    show();
    return () => clearTimeout(timer);
  }, [value]);
  return [
    shown,
    () => {
      movedAt.current = Date.now();
    },
  ];
}
