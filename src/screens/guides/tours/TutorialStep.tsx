/*
 * Draws the dimming as an SVG with a hole over the target, and places the tooltip box beside that
 * hole. Geometry flows one way: `target` becomes `hole`, which then determines the radius, the
 * outline, the pressable area and the side for the tooltip. The optional handlers decide which
 * controls appear, so a caller has to pass at least one for the user to be able to go on.
 */
import { Pressable, Text, useWindowDimensions, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { Button } from '@/components/buttons/Button';
import { type TextKey, t } from '@/i18n/t';
import type { Frame } from '@/screens/shared/guides/coachMarkTarget';
import { styles, useTheme } from '@/theme/theme';
import { SkipButton } from './SkipButton';

interface TutorialStepProps {
  tooltip: TextKey;
  /** The frame that is left undimmed. */
  target: Frame;
  /** A rectangle, not a circle. */
  isRow?: boolean;
  /** Shows an "OK" button. */
  onPressOK?: () => void;
  /** Makes the target pressable. */
  onPressMark?: () => void;
  /** Shows a button that ends the tour. */
  onSkip?: () => void;
}

/** A coach mark: dims the screen except for its target. */
export function TutorialStep({ tooltip, target, isRow, onPressOK, onPressMark, onSkip }: TutorialStepProps) {
  const s = useStyles();
  const colors = useTheme();
  const { width, height } = useWindowDimensions();
  const hole = isRow ? target : around(target);
  // Half the side turns the rounded outline into a full circle.
  const radius = isRow ? 4 : hole.height / 2;
  const isAbove = hole.y + hole.height / 2 < height / 2;
  // The box goes where there is more room. `bottom` counts from the lower edge, hence `height -
  // hole.y`. In a window 800 high, a hole at y 86 and 68 high has its middle at 120, so the box
  // starts below it, at 86 + 68 + 16 = 170.
  const beside = isAbove ? { top: hole.y + hole.height + 16 } : { bottom: height - hole.y + 16 };
  return (
    <>
      <Svg aria-hidden width={width} height={height} style={s.dark}>
        <Path
          d={`M0 0H${width}V${height}H0Z${outline(hole, radius)}`}
          fillRule="evenodd"
          fill={colors.coachmarksOverlay}
        />
        <Path d={outline(hole, radius)} fill="none" stroke={colors.coachmarksBorder} strokeWidth={2} />
      </Svg>
      {onPressMark && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t(tooltip)}
          onPress={onPressMark}
          style={{ position: 'absolute', left: hole.x, top: hole.y, width: hole.width, height: hole.height }}
        />
      )}
      <View style={[s.beside, beside]} pointerEvents="box-none">
        <View style={s.box}>
          <Text style={s.text}>{t(tooltip)}</Text>
          {onPressOK && <Button type="flat" text="ok" onPress={onPressOK} />}
        </View>
        {onSkip && <SkipButton text="skipAction" onPress={onSkip} />}
      </View>
    </>
  );
}

/** The circle around a small target. */
function around({ x, y, width, height }: Frame): Frame {
  // A square around the same centre: a target of 60 × 40 at (10, 100) gives a side of 68 at (6,
  // 86).
  const side = Math.max(width, height) + 8;
  return { x: x + width / 2 - side / 2, y: y + height / 2 - side / 2, width: side, height: side };
}

/**
 * Traces a rounded rectangle clockwise with four quarter arcs. Inside the window's rectangle, the
 * even-odd rule makes it a hole. For a circle, `across` and `down` are 0 and only the arcs remain.
 */
function outline({ x, y, width, height }: Frame, r: number) {
  const corner = (dx: number, dy: number) => `a${r} ${r} 0 0 1 ${dx} ${dy}`;
  const [across, down] = [width - 2 * r, height - 2 * r];
  return [
    `M${x + r} ${y}h${across}${corner(r, r)}v${down}${corner(-r, r)}`,
    `h${-across}${corner(-r, -r)}v${-down}${corner(r, -r)}Z`,
  ].join('');
}

const useStyles = styles((colors) => ({
  dark: { position: 'absolute', top: 0, left: 0 },
  beside: { position: 'absolute', left: 16, right: 16, alignItems: 'center', gap: 8 },
  box: {
    width: '100%',
    maxWidth: 300,
    borderRadius: 8,
    paddingHorizontal: 16,
    paddingTop: 16,
    paddingBottom: 8,
    backgroundColor: colors.content,
  },
  text: { marginBottom: 8, fontSize: 15, lineHeight: 22, textAlign: 'center', color: colors.primaryText },
}));
