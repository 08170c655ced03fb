import { LayoutAnimation } from 'react-native';

/** Marks what may move; only browsers need to know. */
export const movable = {};

/** Lets the rows glide to their new places when the change that follows shows or hides some. */
export const animateNext = () => LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
