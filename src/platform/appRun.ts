import { shortId } from '@/utils/ids';
import { holdLock, isHeldByOtherTab } from './tabLock';

/** Names this run of the app. Each tab of a browser is one, as is each start on a phone. */
export const ownRun = shortId();
holdLock(ownRun);

/** False for this run, and for one that is still open in another tab. */
export const hasEnded = async (run: string) => run !== ownRun && !(await isHeldByOtherTab(run));
