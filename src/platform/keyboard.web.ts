import { type ComponentRef, useEffect, useRef } from 'react';
import type { View } from 'react-native';
import { afterPaint } from '@/utils/afterPaint';

const PRESSED_BY_SPACE = '[role=switch], [role=checkbox], [role=radio], [role=tab]';

/** Makes the keyboard work as in any web page. Returns a function that stops it. */
export function listenToKeyboard() {
  document.addEventListener('keydown', pressWithSpace);
  document.addEventListener('keydown', skipWhatIsHidden);
  return () => {
    document.removeEventListener('keydown', pressWithSpace);
    document.removeEventListener('keydown', skipWhatIsHidden);
  };
}

/** Otherwise the space bar would scroll. */
function pressWithSpace(event: KeyboardEvent) {
  const control = (event.target as HTMLElement).closest?.<HTMLElement>(PRESSED_BY_SPACE);
  if (event.key !== ' ' || control !== event.target) return;
  event.preventDefault();
  if (!event.repeat) control?.click();
}

/**
 * What screen readers skip, such as the pages beside the tab on show, the Tab key skips too. Long lists also mount rows
 * above and below those in view: who comes to a list by the Tab key starts with one in view.
 */
function skipWhatIsHidden({ key }: KeyboardEvent) {
  if (key !== 'Tab') return;
  const { activeElement } = document;
  const skipped = [
    ...[...document.querySelectorAll<HTMLElement>('[aria-hidden=true]')].filter(
      (part) => part.childElementCount && !part.contains(activeElement),
    ),
    ...[...document.querySelectorAll<HTMLElement>('[data-cell]')].filter(
      (row) => !row.parentElement?.contains(activeElement) && isOutOfView(row),
    ),
  ].filter((part) => !part.inert);
  for (const part of skipped) part.inert = true;
  setTimeout(() => {
    for (const part of skipped) part.inert = false;
  });
}

function isOutOfView(row: HTMLElement) {
  const view = scrollerOf(row).getBoundingClientRect();
  const { top, bottom } = row.getBoundingClientRect();
  return bottom <= view.top || top >= view.bottom;
}

function scrollerOf(element: HTMLElement): HTMLElement {
  const { parentElement: parent } = element;
  return !parent || /auto|scroll/.test(getComputedStyle(element).overflowY) ? element : scrollerOf(parent);
}

/**
 * Keeps the keyboard's place when screens change: on the title of a new one, and on what led away from one that is in view
 * again. Returns the ref of the screen's view.
 */
export function useScreenFocus(isCovered: boolean) {
  const view = useRef<ComponentRef<typeof View>>(null);
  const last = useRef<HTMLElement>(undefined);
  useEffect(() => {
    const screen = view.current as unknown as HTMLElement;
    const remember = ({ target }: FocusEvent) => {
      last.current = target as HTMLElement;
    };
    screen?.addEventListener('focusin', remember);
    return () => screen?.removeEventListener('focusin', remember);
  }, []);
  useEffect(() => {
    const screen = view.current as unknown as HTMLElement;
    if (isCovered || !screen) return;
    // A browser lays out the whole page to move the focus.
    return afterPaint(() => {
      if (screen.contains(document.activeElement)) return;
      const isField = last.current?.matches('input, textarea'); // a phone would open its keyboard
      const title = screen.querySelector<HTMLElement>('[role=heading]');
      title?.setAttribute('tabindex', '-1');
      title?.style.setProperty('outline', 'none'); // it can't be pressed
      const target = last.current?.isConnected && !isField ? last.current : title;
      target?.focus({ preventScroll: true });
    });
  }, [isCovered]);
  return view;
}
