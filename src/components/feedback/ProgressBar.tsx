/*
 * Draws a thin bar whose filled part is `molecule` out of `denominator`, and tells screen readers
 * the same values.
 */
import { View } from 'react-native';
import { type TextKey, t } from '@/i18n/t';
import { useTheme } from '@/theme/theme';

interface ProgressBarProps {
  /** For screen readers. By default it says which step of how many this is. */
  name?: TextKey;
  /** The total. */
  denominator: number;
  /** The completed part. */
  molecule: number;
  /**
   * Both colours fall back to those of the theme.
   */
  completedColor?: string;
  remainingColor?: string;
}

export function ProgressBar({ name, denominator, molecule, completedColor, remainingColor }: ProgressBarProps) {
  const colors = useTheme();
  // Limits the share to 0 through 1, and a total of 0 counts as nothing done instead of dividing
  // by it. So 1 of 4 fills 25%, and 5 of 4 stays at 100%.
  const done = denominator ? Math.min(1, Math.max(0, molecule / denominator)) : 0;
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      aria-label={name ? t(name) : t('label.step', { number: molecule, count: denominator })}
      aria-valuemin={0}
      aria-valuemax={denominator}
      aria-valuenow={molecule}
      style={{ height: 4, backgroundColor: remainingColor ?? colors.progressBarInComplete }}
    >
      <View
        style={{ height: 4, width: `${done * 100}%`, backgroundColor: completedColor ?? colors.progressBarComplete }}
      />
    </View>
  );
}
