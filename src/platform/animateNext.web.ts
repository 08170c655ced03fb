/**
 * Slides marked views from their old height on the page to the new one, and fades in views that
 * weren't there before. `animateNext` has to run before the change is rendered, because it
 * measures at once and compares in the next animation frame.
 */
export const movable = { dataSet: { movable: '' } } as object;

const timing = { duration: 200, easing: 'ease-in-out' };

export function animateNext() {
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) return;
  const all = () => [...document.querySelectorAll<HTMLElement>('[data-movable]')];
  const before = new Map(all().map((element) => [element, element.getBoundingClientRect().top]));
  requestAnimationFrame(() => {
    const moved = new Map<Element | null, number>();
    for (const element of all()) {
      const old = before.get(element);
      const distance = old === undefined ? 0 : old - element.getBoundingClientRect().top;
      moved.set(element, distance);
      // A marked ancestor carries its children along, so only the remainder is animated: 50px
      // inside one that moved 30px leaves 20px. Document order puts ancestors in the map first.
      const own = distance - (moved.get(element.parentElement?.closest('[data-movable]') ?? null) ?? 0);
      if (old === undefined) element.animate([{ opacity: 0 }, { opacity: 1 }], timing);
      else if (own) element.animate([{ transform: `translateY(${own}px)` }, { transform: 'none' }], timing);
    }
  });
}
