import type { Host } from './createHost';

/** Phones have a back button of their own. */
export const followBrowser = (_host: Host) => () => {};
