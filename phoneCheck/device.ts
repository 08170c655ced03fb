import type { Platform } from './app.ts';

/** A phone's screen, in points. */
export interface Device {
  width: number;
  height: number;
  /** Below the status bar. */
  top: number;
  /** The height of the system's bar at the lower edge. */
  bottom: number;
  /** Where an iPhone's sheets start. Android has none. */
  sheetTop: number;
  keyboardHeight: number;
  /** How high a line is for its font size, if the app doesn't say. */
  lineHeight: number;
  /** The text size that the user has set. */
  fontScale: number;
  language: string;
}

const settings = { fontScale: 1, language: 'en-US' };
const iPhone = { ...settings, lineHeight: 1.2 };
const android = { ...settings, lineHeight: 1.33, sheetTop: 0, bottom: 48 };
export const DEVICES: Record<Platform, Record<'large' | 'small', Device>> = {
  ios: {
    large: { ...iPhone, width: 390, height: 844, top: 47, bottom: 34, sheetTop: 57, keyboardHeight: 336 },
    small: { ...iPhone, width: 375, height: 667, top: 20, bottom: 0, sheetTop: 30, keyboardHeight: 260 },
  },
  android: {
    large: { ...android, width: 390, height: 844, top: 36, keyboardHeight: 300 },
    small: { ...android, width: 360, height: 640, top: 24, keyboardHeight: 260 },
  },
};
export const PIXELS_PER_POINT = 3;

/** A sheet starts below the status bar. */
export const safeArea = ({ width, height, top, bottom }: Device, sheetTop = 0) => ({
  frame: { x: 0, y: 0, width, height: height - sheetTop },
  insets: { top: sheetTop ? 0 : top, bottom, left: 0, right: 0 },
});
