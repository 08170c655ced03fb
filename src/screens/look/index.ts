/*
 * Maps screen names to loaders that import a screen's module when called.
 */
import type { ScreenRows } from '@/screens/kit/screen';

export const screens: ScreenRows = {
  Theme: () => import('./Theme').then((m) => m.Theme),
  FullScreenOverlay: () => import('./FullScreenOverlay').then((m) => m.FullScreenOverlay),
};
