/** The browser shows places on a page of its own, which their address opens. */
export const PlaceMap = () => null;
