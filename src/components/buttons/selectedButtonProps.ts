import { Platform } from 'react-native';

/** Tells screen readers that a button is selected. ARIA doesn't allow `aria-selected` on a button; phones expect it. */
export const selectedButtonProps = (selected: boolean | undefined) =>
  Platform.OS === 'web' ? { 'aria-pressed': selected } : { 'aria-selected': selected };
