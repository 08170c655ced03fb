import { Dimensions, Platform } from 'react-native';

const shared = {
  marginSizeXL: 24,
  marginSizeL: 16,
  marginSizeM: 8,
  marginSizeS: 4,
  headLineTextSize: 20,
  primaryTextSize: 15,
  secondaryTextSize: 12,
  navigationHeight: 56,
  /** The floating action button's distance from the right and bottom edges. */
  actionButtonOffsetX: 16,
  actionButtonOffsetY: 16,
  modalsheetActionButtonOffsetY: 32,
  baseballStatActionButtonOffsetY: 16,
  /** Bottom padding that lets a list's last row scroll clear of the floating action button. */
  actionButtonPaddingBottom: 88,
  textareaMinHeight: 128,
  popWidth: 340,
  popBorderRadius: 8,
};

/** The width of a page's content. On a tablet it is narrower than the window, so that a row's ends stay close together. */
export const column = { width: '100%', maxWidth: 640, alignSelf: 'center' } as const;

/** How far outside the view lists draw their rows. As on phones: browsers would draw twice as many. */
export const DRAW_DISTANCE = 250;

/** A list that opens draws so many rows at once until its view is full. By itself it takes two, and measures after each two. */
export const FIRST_ROWS = { initialDrawBatchSize: 10 };

const standard = {
  ...shared,
  statusBarHeight: 20,
  tabBarHeight: 48,
  tabBarPaddingBottom: 0,
  baseballTabBarHeight: 48,
  baseballTabBarPaddingBottom: 0,
  homeIndicator: 0,
  modalSheetMarginTop: 38,
  couponModalBarcodeTop: 116,
  couponModalCardTop: 4,
};

const android = { ...standard, statusBarHeight: 24, couponModalBarcodeTop: 96, couponModalCardTop: -16 };

/** Phones with a notch and a home indicator. */
const tallPhone = {
  ...standard,
  statusBarHeight: 44,
  tabBarHeight: 83,
  tabBarPaddingBottom: 35,
  baseballTabBarHeight: 83,
  baseballTabBarPaddingBottom: 35,
  homeIndicator: 35,
  modalSheetMarginTop: 54,
  couponModalBarcodeTop: 140,
  couponModalCardTop: 29,
};

export function metricsOf(platform: string, height: number): typeof standard {
  if (platform === 'ios' && height > 800 && height < 1000) return tallPhone;
  return platform === 'android' ? android : standard;
}

/** Shared sizes in points, chosen once at start-up. */
export const layoutMetrics = metricsOf(Platform.OS, Dimensions.get('window').height);
