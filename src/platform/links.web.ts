/** In a browser the page's own path is the link: /teams/12/events/34. It is taken once, not again at each reload. */
export function onLink(take: (url: string) => void) {
  const { pathname, search } = location;
  if (pathname !== '/') {
    history.replaceState(history.state, '', `/${search}`);
    // The page around the phone's frame keeps the link as well (public/phone.html).
    if (window.frameElement) parent.history.replaceState(null, '', `#/${search}`);
    take(`zorpa:/${pathname}`);
  }
  return () => {};
}
