import { AndroidHaptics, ImpactFeedbackStyle, impactAsync, performAndroidHapticsAsync } from 'expo-haptics';
import { Platform } from 'react-native';

/** The slight knock of a long press. Android gives it only if its touch feedback is switched on. */
export function longPressImpulse() {
  const impulse =
    Platform.OS === 'android'
      ? performAndroidHapticsAsync(AndroidHaptics.Long_Press)
      : impactAsync(ImpactFeedbackStyle.Soft);
  impulse.catch(() => {});
}
