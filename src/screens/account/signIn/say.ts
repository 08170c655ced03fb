import { snackbar } from '@/components/snackbar';

/** A light snackbar, for the dark sign-in page. */
export const say = (message: string) =>
  snackbar(message, { backgroundColor: '#ffffff', textColor: 'rgba(0, 0, 0, 0.87)' });
