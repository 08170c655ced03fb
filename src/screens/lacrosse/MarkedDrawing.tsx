import { type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { Animated, type GestureResponderEvent, PanResponder, Text, useWindowDimensions, View } from 'react-native';
import Svg, { G } from 'react-native-svg';
import { Icon } from '@/components/icons/Icon';
import { draggable } from '@/components/layout/draggable';
import { useScrollLock } from '@/components/layout/Form';
import { type TextKey, t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';
import type { Drawing, Point } from './drawings';

interface MarkedDrawingProps {
  drawing: Drawing;
  /** For screen readers. */
  name: string;
  /** The mark's stored coordinates, which don't depend on the screen's size. */
  value: Point;
  /** With it, a tap places the mark and a drag moves it. It is called once, when the finger lifts. */
  onChange?: (stored: Point) => void;
}

const MARK_SIZE = 44;
const STROKE = 2;
const SIDE_MARGINS = 100;
const MAX_WIDTH = 400;

/** A field or goal with a star on it. */
export function MarkedDrawing({ drawing, name, value, onChange }: MarkedDrawingProps) {
  const s = useStyles();
  const colors = useTheme();
  const lockScrolling = useScrollLock();
  const width = Math.min(useWindowDimensions().width - SIDE_MARGINS, MAX_WIDTH);
  const scale = width / drawing.width;
  const height = drawing.height * scale;
  const [left = 0, top = 0] = drawing.toPlace(value).map((metres) => metres * scale);

  const place = (x: number, y: number) => onChange?.(drawing.toStored([x / scale, y / scale]));
  const [drag] = useState(() => new Animated.ValueXY());
  const endDrag = useRef((_dx: number, _dy: number) => {});
  useLayoutEffect(() => {
    endDrag.current = (dx, dy) => {
      lockScrolling(false);
      drag.setValue({ x: 0, y: 0 });
      place(left + dx, top + dy);
    };
  });
  const [{ panHandlers }] = useState(() =>
    PanResponder.create({
      onStartShouldSetPanResponder: () => true,
      onPanResponderTerminationRequest: () => false,
      onPanResponderGrant: () => lockScrolling(true),
      onPanResponderMove: (_, { dx, dy }) => drag.setValue({ x: dx, y: dy }),
      onPanResponderRelease: (_, { dx, dy }) => endDrag.current(dx, dy),
      onPanResponderTerminate: (_, { dx, dy }) => endDrag.current(dx, dy),
    }),
  );
  // The drawing's corner on the page. At a release, Android's `locationX` is relative to whatever is under the finger.
  const corner = useRef({ x: 0, y: 0 });
  // Scrolling takes the touch away, so it doesn't move the mark.
  const tapHandlers = {
    onStartShouldSetResponder: () => true,
    onResponderGrant: ({ nativeEvent: { pageX, pageY, locationX, locationY } }: GestureResponderEvent) => {
      corner.current = { x: pageX - locationX, y: pageY - locationY };
    },
    onResponderRelease: ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) => {
      const [x, y] = [pageX - corner.current.x, pageY - corner.current.y];
      // The place is stored at once, so that a save needn't wait for the star to get there.
      place(x, y);
      drag.setValue({ x: left - x, y: top - y });
      Animated.spring(drag, { toValue: { x: 0, y: 0 }, speed: 24, useNativeDriver: false }).start();
    },
  };

  const margin = STROKE / scale;
  const viewBox = `${-margin} ${-margin} ${drawing.width + 2 * margin} ${drawing.height + 2 * margin}`;
  return (
    <View accessible role="img" aria-label={name} style={[s.drawing, { width, height }]} {...(onChange && tapHandlers)}>
      <View pointerEvents="none" style={{ margin: -STROKE }}>
        <Svg width={width + 2 * STROKE} height={height + 2 * STROKE} viewBox={viewBox}>
          <G fill="none" stroke={colors.hintText} strokeWidth={margin}>
            {drawing.lines(margin)}
          </G>
        </Svg>
      </View>
      <Animated.View
        testID="mark"
        {...(onChange && panHandlers)}
        style={[s.mark, onChange && draggable, { left, top, transform: drag.getTranslateTransform() }]}
      >
        <Icon name="star" size={36} color={colors.mainColor} allowFontScaling={false} />
      </Animated.View>
    </View>
  );
}

/** The background of an entry's drawings. In a form, `hint` asks for the marks. */
export function DrawingPanel({ hint, children }: { hint?: TextKey; children: ReactNode }) {
  const s = useStyles();
  return (
    <View style={hint && s.panel}>
      {hint && <Text style={s.hint}>{t(hint)}</Text>}
      {children}
    </View>
  );
}

const useStyles = styles((colors) => ({
  panel: { backgroundColor: colors.content },
  hint: {
    marginTop: 16,
    marginHorizontal: 16,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
    color: colors.secondaryText,
  },
  drawing: { alignSelf: 'center', marginVertical: 16 },
  mark: {
    position: 'absolute',
    width: MARK_SIZE,
    height: MARK_SIZE,
    margin: -MARK_SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
}));
