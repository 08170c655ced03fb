/** Browsers show no map; the location's address opens one in a new tab. */
export const PlaceMap = () => null;
export const MapThumbnail = () => null;
