import { isStrayTap } from '@/utils/strayTaps';

/** Browsers need no root view, which keeps the gesture code out of the first bundle. */
export { View as GestureRoot } from 'react-native';

globalThis.window?.addEventListener?.(
  'click',
  (event) => {
    const isByKey = !event.detail;
    if (isByKey || !isStrayTap(event.timeStamp, event.pageX, event.pageY)) return;
    event.preventDefault();
    event.stopPropagation();
  },
  true,
);
