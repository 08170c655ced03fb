import { Platform } from 'react-native';

/** For a scroll view with nothing focusable inside: lets a browser's keyboard focus it and scroll it. */
export const keyboardScrollProps = Platform.OS === 'web' ? ({ tabIndex: 0 } as const) : undefined;
