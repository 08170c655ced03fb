/*
 * Turns pinches, drags and double taps into one shared zoom value, which the animated style
 * applies to the image. Gesture callbacks are worklets that change this value directly, without a
 * React render. Whether the image is zoomed is also kept as React state, since it switches panning
 * on and is passed to the parent. That state is updated when a pinch ends or a double tap happens,
 * not during the movement.
 */
import { Image } from 'expo-image';
import { useState } from 'react';
import { View } from 'react-native';
import { Animated, scheduleOnRN, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animated';
import {
  GestureDetector,
  usePanGesture,
  usePinchGesture,
  useSimultaneousGestures,
  useTapGesture,
} from '@/platform/gestures';
import { applyZoom, type Zoom } from './zoom';

interface ZoomImageProps {
  uri: string;
  /** A small version, shown until the image has loaded. */
  placeholder?: string;
  name: string;
  maxScale?: number;
  /** A zoomed image pans on drag, so the parent should stop paging. */
  onZoom: (isZoomed: boolean) => void;
  onError?: () => void;
}

const INITIAL_ZOOM: Zoom = { scale: 1, x: 0, y: 0 };

/** An image with pinch and double-tap zoom. */
export function ZoomImage({ uri, placeholder, name, maxScale, onZoom, onError }: ZoomImageProps) {
  // The size of the visible area, which `applyZoom` needs with every gesture. It is zero until the
  // first layout.
  const [frame, setFrame] = useState({ width: 0, height: 0 });
  const [isZoomed, setZoomed] = useState(false);
  const zoom = useSharedValue(INITIAL_ZOOM);
  // Keeps the local flag and the parent's in step: this one enables panning, the parent's can stop
  // paging.
  const reportZoom = (now: boolean) => {
    setZoomed(now);
    onZoom(now);
  };
  const finishPinch = () => {
    'worklet';
    // React state can't be set from a worklet directly, so the call is scheduled on the React
    // Native thread.
    scheduleOnRN(reportZoom, zoom.get().scale > 1);
  };

  const pinch = usePinchGesture({
    onUpdate: ({ scaleChange, focalX, focalY }) => {
      'worklet';
      // Applies the change since the last update to the current zoom, so a second pinch goes on
      // from where the first ended.
      zoom.set(applyZoom(zoom.get(), frame, { by: scaleChange, at: { x: focalX, y: focalY }, maxScale }));
    },
    onDeactivate: finishPinch,
  });
  const pan = usePanGesture({
    enabled: isZoomed,
    onUpdate: ({ changeX, changeY }) => {
      'worklet';
      zoom.set(applyZoom(zoom.get(), frame, { move: { x: changeX, y: changeY } }));
    },
  });
  const doubleTap = useTapGesture({
    numberOfTaps: 2,
    onActivate: ({ x, y }) => {
      'worklet';
      // Toggles: any zoom above 1 goes back to the initial one, otherwise the tapped point is
      // enlarged 2.5 times.
      const next = zoom.get().scale > 1 ? INITIAL_ZOOM : applyZoom(INITIAL_ZOOM, frame, { by: 2.5, at: { x, y } });
      zoom.set(withTiming(next));
      // Uses `next`, because the animation has only just begun and `zoom` doesn't hold the final
      // scale yet.
      scheduleOnRN(reportZoom, next.scale > 1);
    },
  });
  // Lets two fingers pinch and move the image at once, instead of the first gesture shutting out
  // the others.
  const gesture = useSimultaneousGestures(pinch, pan, doubleTap);
  const transformStyle = useAnimatedStyle(() => {
    const { scale, x, y } = zoom.get();
    // Translation comes before scale, so `x` and `y` are in screen points: at scale 2, an `x` of
    // 10 moves the image by 10 points, not 20.
    return { transform: [{ translateX: x }, { translateY: y }, { scale }] };
  });

  return (
    <GestureDetector gesture={gesture} touchAction={isZoomed ? 'none' : 'pan-x'}>
      <View
        style={{ flex: 1, overflow: 'hidden' }}
        collapsable={false}
        onLayout={({ nativeEvent }) => setFrame(nativeEvent.layout)}
      >
        <Animated.View style={[{ flex: 1 }, transformStyle]}>
          <Image
            source={uri}
            placeholder={placeholder}
            placeholderContentFit="contain"
            onError={onError}
            contentFit="contain"
            accessibilityLabel={name}
            style={{ flex: 1 }}
          />
        </Animated.View>
      </View>
    </GestureDetector>
  );
}
