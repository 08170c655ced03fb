import { showSnackbar } from '@/components/feedback/snackbar';

/** A light snackbar, for the dark sign-in page. */
export const showLoginSnackbar = (message: string) =>
  showSnackbar(message, { backgroundColor: '#ffffff', textColor: 'rgba(0, 0, 0, 0.87)' });
