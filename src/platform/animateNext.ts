import { AccessibilityInfo, LayoutAnimation } from 'react-native';

/** Props that mark a view for `animateNext`. Only browsers need any. */
export const movable = {};

let isMotionReduced = false;
void AccessibilityInfo.isReduceMotionEnabled().then((isReduced) => {
  isMotionReduced = isReduced;
});

/** Animates the layout change of the next render, such as rows appearing or disappearing. */
export const animateNext = () => {
  if (!isMotionReduced) LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
};
