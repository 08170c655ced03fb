/*
 * Draws one tappable spot of the field, centred on a point that the caller gives. A held position
 * shows the player's picture and name, a free one its label and a moving arrow. The marker has no
 * state: the caller decides who holds the position, who is selected and what a tap does.
 */
import { Animated, Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { Avatar } from '@/components/icons/Avatar';
import { positionLabel, spokenPosition } from '@/sports/baseball';
import type { LineupRow } from '@/store/baseball/lineupRows';
import { thumbnail } from '@/utils/images';
import { FIELD_HEIGHT } from '../field/fieldPlaces';

interface PositionMarkerProps {
  /** The avatar's centre, as fractions of the field's width. */
  x: number;
  /**
   * Also measured in widths of the field, not in heights.
   */
  y: number;
  position: number;
  isSoftball: boolean;
  /** Whoever holds the position. */
  player?: LineupRow;
  /**
   * Matters for a held position, whose picture gets a white ring. A free one looks the same either
   * way.
   */
  isSelected: boolean;
  /**
   * Moves the arrow up and down. The markers of a field share one value, so their arrows move in
   * step.
   */
  hintMotion: Animated.Value;
  onPress: () => void;
}

/** A position on the field: its player, or its label with an arrow that asks for one. */
export function PositionMarker({ x, y, position, isSoftball, player, ...rest }: PositionMarkerProps) {
  const { isSelected, hintMotion, onPress } = rest;
  const name = spokenPosition(position, isSoftball);
  const isNarrow = useWindowDimensions().width <= 320;
  const size = isNarrow ? 40 : 50;
  // The marker is wider than the picture to give the name room. Its negative margins put the
  // picture's centre on the point, not the corner of the marker: with a width of 90 and a size of
  // 50 they are -45 and -25.
  const width = isNarrow ? 80 : 90;
  const round = { width: size, height: size, borderRadius: size / 2 };
  // A percentage for top refers to the field's height, so y is converted first. With a
  // FIELD_HEIGHT of 0.8, a y of 0.4 would become 50%.
  const place = { left: `${x * 100}%`, top: `${(y / FIELD_HEIGHT) * 100}%` } as const;
  return (
    <Pressable
      role="button"
      aria-label={player ? `${name}, ${player.playerName}` : name}
      style={({ pressed }) => [
        s.marker,
        place,
        { width, marginLeft: -width / 2, marginTop: -size / 2 },
        pressed && s.pressed,
      ]}
      onPress={onPress}
    >
      {player ? (
        <>
          <View style={isSelected && [s.selected, { borderRadius: size / 2 + 3 }]}>
            <Avatar size={size} picture={thumbnail(player.playerProfileImage)} />
          </View>
          <Text numberOfLines={1} allowFontScaling={false} style={[s.name, isNarrow && s.narrowName]}>
            {player.playerName}
          </Text>
        </>
      ) : (
        <>
          <View style={[s.label, round]}>
            <Text allowFontScaling={false} style={s.labelText}>
              {positionLabel(position, isSoftball)}
            </Text>
          </View>
          <Animated.View style={[s.arrow, { transform: [{ translateY: hintMotion }] }]} />
        </>
      )}
    </Pressable>
  );
}

/**
 * The selected ring's margin of -3 makes up for its border of 3, so the picture doesn't move when
 * it is selected. The arrow is a view without content: its bottom border between two transparent
 * sides forms a triangle that points up, 14 wide and 10 high.
 */
const s = StyleSheet.create({
  marker: { position: 'absolute', alignItems: 'center' },
  pressed: { opacity: 0.6 },
  selected: { margin: -3, borderWidth: 3, borderColor: 'white' },
  name: {
    maxWidth: '100%',
    paddingHorizontal: 4,
    fontSize: 12,
    lineHeight: 18,
    fontWeight: '700',
    textAlign: 'center',
    color: 'white',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  narrowName: { fontSize: 10, lineHeight: 15 },
  label: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  labelText: { fontSize: 22, fontWeight: '700', color: 'white' },
  arrow: {
    marginTop: 6,
    borderLeftWidth: 7,
    borderRightWidth: 7,
    borderBottomWidth: 10,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
    borderBottomColor: 'white',
  },
});
