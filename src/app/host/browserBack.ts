import type { Host } from './createHost';

/** Does nothing on phones, which have their own back button. */
export const handleBrowserBack = (_host: Host) => () => {};
