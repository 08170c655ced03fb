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
  /** Where a floating button stands, from the right and the lower edge. */
  actionButtonOffsetX: 16,
  actionButtonOffsetY: 16,
  modalsheetActionButtonOffsetY: 32,
  baseballStatActionButtonOffsetY: 16,
  /** What a list leaves free below its last row, so that it can be scrolled clear of the floating button. */
  actionButtonPaddingBottom: 88,
  textareaMinHeight: 128,
  popWidth: 340,
  popBorderRadius: 8,
};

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

/** The sizes that screens share, in points; chosen once for the whole run. */
export const layoutMetrics = metricsOf(Platform.OS, Dimensions.get('window').height);
