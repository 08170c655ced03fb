import { LayoutAnimation } from 'react-native';

/** Props that mark a view for `animateNext`. Only browsers need any. */
export const movable = {};

/** Animates the layout change of the next render, such as rows appearing or disappearing. */
export const animateNext = () => LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
