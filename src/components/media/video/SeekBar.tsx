/*
 * Draws a thin line whose filled part is the share of the duration already played; 30 of 120 fills
 * 25%, and a duration of zero draws nothing.
 */
import { View } from 'react-native';
import { styles } from '@/theme/theme';

interface SeekBarProps {
  currentTime: number;
  duration: number;
}

/** A read-only progress line. */
export const SeekBar = ({ currentTime, duration }: SeekBarProps) =>
  duration > 0 ? <SeekTrack played={`${(100 * currentTime) / duration}%`} /> : null;

/**
 * The track hides its overflow, so a share above 100% looks just full.
 */
export function SeekTrack({ played }: { played: number | `${number}%` }) {
  const s = useStyles();
  return (
    <View style={s.line}>
      <View style={[s.played, { width: played }]} />
    </View>
  );
}

const useStyles = styles((colors) => ({
  line: { width: '100%', height: 2, borderRadius: 3, overflow: 'hidden', backgroundColor: '#A5A5A5' },
  played: { height: 2, backgroundColor: colors.mainColor },
}));
