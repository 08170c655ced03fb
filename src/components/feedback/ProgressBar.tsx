import { View } from 'react-native';
import { useTheme } from '@/theme/theme';

interface ProgressBarProps {
  /** The total. */
  denominator: number;
  /** The completed part. */
  molecule: number;
  completedColor?: string;
  remainingColor?: string;
}

export function ProgressBar({ denominator, molecule, completedColor, remainingColor }: ProgressBarProps) {
  const colors = useTheme();
  const done = denominator ? Math.min(1, Math.max(0, molecule / denominator)) : 0;
  return (
    <View
      accessibilityRole="progressbar"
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
