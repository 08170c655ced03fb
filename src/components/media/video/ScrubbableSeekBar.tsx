import { useRef, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { t } from '@/i18n/t';
import { formatVideoDuration } from '@/utils/dates';
import { Line } from './SeekBar';

interface ScrubbableSeekBarProps {
  currentTime: number;
  duration: number;
  /** Drawn with a quarter turn: the finger moves along it from top to bottom. */
  isTurned?: boolean;
  /** A drag begins or ends. */
  toggleScrubbing: (isScrubbing: boolean) => void;
  /** Where the drag ended, in percent of the video. */
  handleSeek: (percent: number) => void;
}

const KNOB = 16;
const STEP = 10; // seconds, for keys and screen readers

/** How far a video has played, with a knob to drag. The knob's right edge marks the place. */
export function ScrubbableSeekBar({
  currentTime,
  duration,
  isTurned,
  toggleScrubbing,
  handleSeek,
}: ScrubbableSeekBarProps) {
  const [width, setWidth] = useState(0);
  // Where the finger has the knob. Once let go it stays there until the video has followed.
  const [held, setHeld] = useState<{ share: number; until?: number }>();
  const start = useRef({ finger: 0, share: 0 });

  const played = duration > 0 ? within(currentTime / duration) : 0;
  const share = held && (held.until === undefined || held.until === currentTime) ? held.share : played;
  const left = Math.max(1, share * width - KNOB);

  const finger = ({ nativeEvent }: GestureResponderEvent) => (isTurned ? nativeEvent.pageY : nativeEvent.pageX);
  const placeOf = (event: GestureResponderEvent) =>
    width ? within(start.current.share + (finger(event) - start.current.finger) / width) : 0;
  const begin = (event: GestureResponderEvent) => {
    start.current = { finger: finger(event), share };
    setHeld({ share });
    toggleScrubbing(true);
  };
  const release = (event: GestureResponderEvent) => {
    const place = placeOf(event);
    setHeld({ share: place, until: currentTime });
    handleSeek(100 * place);
    toggleScrubbing(false);
  };
  const abandon = () => {
    setHeld(undefined);
    toggleScrubbing(false);
  };
  const step = (seconds: number) => duration > 0 && handleSeek(100 * within((currentTime + seconds) / duration));

  return (
    <View
      tabIndex={0}
      role="slider"
      aria-label={t('label.videoPosition')}
      aria-valuemin={0}
      aria-valuemax={Math.round(duration)}
      aria-valuenow={Math.round(share * duration)}
      aria-valuetext={formatVideoDuration(share * duration)}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) => step(nativeEvent.actionName === 'increment' ? STEP : -STEP)}
      onKeyDown={({ nativeEvent: { key } }) => {
        if (key === 'ArrowRight') step(STEP);
        if (key === 'ArrowLeft') step(-STEP);
      }}
      style={styles.bar}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      onStartShouldSetResponderCapture={() => true}
      onMoveShouldSetResponderCapture={() => true}
      onResponderTerminationRequest={() => false}
      onResponderGrant={begin}
      onResponderMove={(event) => setHeld({ share: placeOf(event) })}
      onResponderRelease={release}
      onResponderTerminate={abandon}
    >
      <Line played={left + KNOB / 2} />
      <View style={[styles.knob, { left }]} />
    </View>
  );
}

const within = (share: number) => Math.min(1, Math.max(0, share));

const styles = StyleSheet.create({
  bar: { flex: 1, height: 50, justifyContent: 'center' },
  knob: { position: 'absolute', width: KNOB, height: KNOB, borderRadius: KNOB / 2, backgroundColor: '#ffffff' },
});
