/**
 * Remembers on which page each draft is shown, or was last. A draft outlasts its page: whoever opens its record again goes
 * on with it there, and the closed page no longer has to be offered.
 */
export function createDraftPages<Page>() {
  const pages = new WeakMap<object, Map<string, Page>>();
  return function pagesOf(store: object) {
    const known = pages.get(store) ?? new Map<string, Page>();
    pages.set(store, known);
    return known;
  };
}
