/** In a browser the page's path is the link: /teams/12/events/34. It is used once, not again after a reload. */
export function onLink(take: (url: string) => void) {
  const { pathname, search } = location;
  if (pathname !== '/') {
    history.replaceState(history.state, '', `/${search}`);
    // The page that frames the app (public/phone.html) has the link in its address too.
    if (window.frameElement) parent.history.replaceState(null, '', `#/${search}`);
    take(`zorpa:/${pathname}`);
  }
  return () => {};
}
