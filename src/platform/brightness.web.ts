/** A web page can't change the screen's brightness. */
export const raiseBrightness = () => () => {};
