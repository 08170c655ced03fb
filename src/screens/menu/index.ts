import type { ScreenRows } from '../kit/screen';

export const screens: ScreenRows = {};
