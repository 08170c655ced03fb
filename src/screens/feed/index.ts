import type { ScreenRows } from '../kit/screen';

export const screens: ScreenRows = {
  Feed: () => import('./Feed').then((m) => m.Feed),
};
