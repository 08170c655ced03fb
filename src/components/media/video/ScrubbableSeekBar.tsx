/*
 * Turns drags, arrow keys and screen reader actions into seek positions in percent. A drag is
 * measured from where the finger went down and added to the position shown then, so touching the
 * bar doesn't make it jump. While the finger moves only the knob follows; the seek happens once,
 * on release. The position shown comes from the drag or from `currentTime`, and all geometry
 * depends on the measured width.
 */
import { useRef, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { t } from '@/i18n/t';
import { formatVideoDuration } from '@/utils/dates';
import { SeekTrack } from './SeekBar';

interface ScrubbableSeekBarProps {
  currentTime: number;
  duration: number;
  /** The bar is rotated by 90°, so drags run from top to bottom. */
  isRotated?: boolean;
  /** Called when a drag starts and when it ends. */
  toggleScrubbing: (isScrubbing: boolean) => void;
  /** Where the drag ended, in percent of the video. */
  handleSeek: (percent: number) => void;
}

const KNOB_SIZE = 16;
const STEP = 10; // seconds, for keys and screen readers

/** A draggable seek bar. The knob's right edge marks the position. */
export function ScrubbableSeekBar({
  currentTime,
  duration,
  isRotated,
  toggleScrubbing,
  handleSeek,
}: ScrubbableSeekBarProps) {
  const [width, setWidth] = useState(0);
  // The dragged position. It is kept after release until `currentTime` changes, so the knob doesn't jump back.
  const [drag, setDrag] = useState<{ fraction: number; until?: number }>();
  // A ref, because it is only read by later touch events and needs no render.
  const start = useRef({ finger: 0, fraction: 0 });

  // The check avoids dividing by zero before the duration is known.
  const played = duration > 0 ? clamp(currentTime / duration) : 0;
  // `until` is missing while the finger is down, so the drag wins. After a release at 0.6 with
  // `currentTime` at 300, 0.6 is shown until the time is no longer 300; then the played part takes
  // over.
  const fraction = drag && (drag.until === undefined || drag.until === currentTime) ? drag.fraction : played;
  // Halfway along a bar of 330, the knob starts at 165 - 16 = 149 and its right edge is at 165.
  // The minimum of 1 keeps it inside the bar at the start.
  const left = Math.max(1, fraction * width - KNOB_SIZE);

  const finger = ({ nativeEvent }: GestureResponderEvent) => (isRotated ? nativeEvent.pageY : nativeEvent.pageX);
  // From a start of 0.5, moving 33 points on a bar of 330 gives 0.6. Drags past either end stay at
  // 0 or 1, and without a width the result is 0.
  const fractionAt = (event: GestureResponderEvent) =>
    width ? clamp(start.current.fraction + (finger(event) - start.current.finger) / width) : 0;
  // Starts from the fraction on screen, which can still be that of the last drag if `currentTime`
  // hasn't changed since.
  const begin = (event: GestureResponderEvent) => {
    start.current = { finger: finger(event), fraction };
    setDrag({ fraction });
    toggleScrubbing(true);
  };
  // Reads the position from the release event itself, as the finger may have moved since the last
  // move event. The seek comes before the end of scrubbing, so the parent resumes playing after
  // it.
  const release = (event: GestureResponderEvent) => {
    const place = fractionAt(event);
    setDrag({ fraction: place, until: currentTime });
    handleSeek(100 * place);
    toggleScrubbing(false);
  };
  // For a touch that the system takes away: the knob returns to the playing position without a
  // seek, but scrubbing must still end or the video would stay paused.
  const cancelDrag = () => {
    setDrag(undefined);
    toggleScrubbing(false);
  };
  // At 300 of 600 seconds a step forward seeks to about 51.7 percent; at 595 it stops at 100. With
  // no duration it does nothing.
  const step = (seconds: number) => duration > 0 && handleSeek(100 * clamp((currentTime + seconds) / duration));

  // The capture handlers claim a touch before the track or the knob can. Requests to give it up
  // are refused, so a scrolling parent can't end a drag by asking.
  return (
    <View
      tabIndex={0}
      role="slider"
      aria-label={t('label.videoPosition')}
      aria-valuemin={0}
      aria-valuemax={Math.round(duration)}
      aria-valuenow={Math.round(fraction * duration)}
      aria-valuetext={formatVideoDuration(fraction * duration)}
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
      onResponderMove={(event) => setDrag({ fraction: fractionAt(event) })}
      onResponderRelease={release}
      onResponderTerminate={cancelDrag}
    >
      <SeekTrack played={left + KNOB_SIZE / 2} />
      <View style={[styles.knob, { left }]} />
    </View>
  );
}

const clamp = (fraction: number) => Math.min(1, Math.max(0, fraction));

const styles = StyleSheet.create({
  bar: { flex: 1, height: 50, justifyContent: 'center' },
  knob: {
    position: 'absolute',
    width: KNOB_SIZE,
    height: KNOB_SIZE,
    borderRadius: KNOB_SIZE / 2,
    backgroundColor: '#ffffff',
  },
});
