/*
 * Turns a touch, a key press or a screen reader action into a whole number within the range. The
 * knob is drawn from the `value` prop alone, so the parent must feed what `onChange` reports back
 * into it for the knob to follow the finger. A grab measures where the track begins on the page,
 * and later moves are computed from that, so the grab has to come first. If the drag is ended from
 * outside, the current `value` is released.
 */
import { useRef, useState } from 'react';
import { type GestureResponderEvent, View } from 'react-native';
import { styles } from '@/theme/theme';

export interface SliderProps {
  /** The accessibility label. */
  name: string;
  value: number;
  min: number;
  max: number;
  disabled?: boolean;
  /** Called while the knob moves. */
  onChange: (value: number) => void;
  /** Called when the knob is let go, and after each step by key or screen reader. */
  onRelease: (value: number) => void;
}

const KNOB_SIZE = 24;

/** Picks a whole number from `min` to `max`. */
export function Slider({ name, value, min, max, disabled, onChange, onRelease }: SliderProps) {
  const s = useStyles();
  // The distance the knob can travel: the slider's width less one knob. It is 0 until the first
  // layout, and `valueAt` then returns the value unchanged.
  const [trackWidth, setTrackWidth] = useState(0);
  const trackPageX = useRef(0);
  const clamp = (number: number) => Math.min(max, Math.max(min, Math.round(number)));
  // With a range of 0 to 10, a track 200 wide that begins at 50 and a touch at 150, this gives 10
  // * 100 / 200 = 5. Touches beyond either end are clamped.
  const valueAt = ({ nativeEvent }: GestureResponderEvent) =>
    trackWidth > 0 ? clamp(min + ((max - min) * (nativeEvent.pageX - trackPageX.current)) / trackWidth) : value;
  const grab = (event: GestureResponderEvent) => {
    // Page position less local position is the slider's left edge, and half a knob further the
    // track begins: 130 - 30 + 12 = 112. It's measured at each grab, because the slider may have
    // moved on the page since.
    trackPageX.current = event.nativeEvent.pageX - event.nativeEvent.locationX + KNOB_SIZE / 2;
    onChange(valueAt(event));
    return true; // keeps Android's scroll view from taking the drag over
  };
  // Steps skip `onChange` and go straight to `onRelease`. At the maximum, a step up releases the
  // maximum again.
  const step = (by: number) => !disabled && onRelease(clamp(value + by));
  // The width of the filled part and the left offset of the knob. The check avoids dividing by
  // zero when the range is a single number.
  const filled = max > min ? (trackWidth * (clamp(value) - min)) / (max - min) : 0;
  return (
    <View
      accessible
      tabIndex={disabled ? -1 : 0}
      role="slider"
      aria-label={name}
      aria-disabled={disabled}
      aria-valuemin={min}
      aria-valuemax={max}
      aria-valuenow={clamp(value)}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) => step(nativeEvent.actionName === 'increment' ? 1 : -1)}
      onKeyDown={({ nativeEvent: { key } }) => {
        if (key === 'ArrowRight') step(1);
        if (key === 'ArrowLeft') step(-1);
      }}
      style={[s.slider, disabled && s.disabled]}
      onLayout={({ nativeEvent }) => setTrackWidth(nativeEvent.layout.width - KNOB_SIZE)}
      onStartShouldSetResponder={() => !disabled}
      onResponderTerminationRequest={() => false}
      onResponderGrant={grab}
      onResponderMove={(event) => onChange(valueAt(event))}
      onResponderRelease={(event) => onRelease(valueAt(event))}
      onResponderTerminate={() => onRelease(value)}
    >
      <View style={s.track}>
        <View style={[s.filled, { width: filled }]} />
      </View>
      <View style={[s.knob, { left: filled }]} />
    </View>
  );
}

// The track and the knob take no touches, so that `locationX` is always measured in the slider itself.
const useStyles = styles((colors) => ({
  slider: { height: 44, justifyContent: 'center', userSelect: 'none' },
  disabled: { opacity: 0.38 },
  track: {
    height: 4,
    marginHorizontal: KNOB_SIZE / 2,
    borderRadius: 2,
    backgroundColor: colors.divider,
    pointerEvents: 'none',
  },
  filled: { height: 4, borderRadius: 2, backgroundColor: colors.mainColor },
  knob: {
    position: 'absolute',
    width: KNOB_SIZE,
    height: KNOB_SIZE,
    borderRadius: KNOB_SIZE / 2,
    backgroundColor: colors.mainColor,
    pointerEvents: 'none',
  },
}));
