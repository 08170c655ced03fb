import { snackbar } from '@/components/snackbar';

/** Light on the dark page. */
export const say = (message: string) =>
  snackbar(message, { backgroundColor: '#ffffff', textColor: 'rgba(0, 0, 0, 0.87)' });
