/*
 * Places a pressable spot on the field for each fielding position, plus one for the designated
 * hitter if the game has one. The players come from the coming situation, and each spot shows
 * either a badge or the label of its empty position. A press reports the position together with
 * whatever stands there, so the parent decides what follows.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { BaseballSituation, SituationPlayer } from '@/api/records';
import { DESIGNATED_HITTER, positionLabel, spokenPosition } from '@/sports/baseball';
import { getFielder } from '@/store/baseball/recorder/situation';
import { type FieldLayout, fielderPlaces, fielderPositions, type Place, playerBox } from './fieldLayout';
import { describePlayer, isPlayer, PlayerBadge } from './PlayerBadge';

/**
 * Given here because the designated hitter is rendered apart from the loop over fielderPositions.
 * It goes through playerBox like the other places.
 */
const designatedHitterPlace: Place = { x: 0.87, y: 0.7 };

interface FieldersProps {
  layout: FieldLayout;
  next: BaseballSituation;
  /**
   * Whether the fielding side is our team. It is passed on to the badges, so an empty place looks
   * the same for both sides.
   */
  isOurs: boolean;
  isSoftball: boolean;
  /** The game has a designated hitter, who is shown beside the field. */
  hasDH: boolean;
  /**
   * Called for an empty place too, so the receiver has to test the player with isPlayer before
   * using it as one.
   */
  onPress: (position: number, player: SituationPlayer) => void;
}

/** The nine players in the field. An empty place shows its position. */
export const Fielders = ({ next, hasDH, ...rest }: FieldersProps) => (
  <>
    {fielderPositions.map((position) => (
      <Fielder
        key={position}
        {...rest}
        position={position}
        at={fielderPlaces[position]!}
        player={getFielder(next, position)}
      />
    ))}
    {hasDH && (
      <Fielder {...rest} position={DESIGNATED_HITTER} at={designatedHitterPlace} player={next.designatedHitter} />
    )}
  </>
);

interface FielderProps extends Pick<FieldersProps, 'layout' | 'isOurs' | 'isSoftball' | 'onPress'> {
  position: number;
  at: Place;
  player: SituationPlayer;
}

function Fielder({ layout, position, at, player, isOurs, isSoftball, onPress }: FielderProps) {
  // The spoken name depends on the sport, as the drawn label does. A filled place adds the
  // player's description to it, and an empty one is announced by its position alone.
  const name = spokenPosition(position, isSoftball);
  // The badge and the empty circle share this size, so a place keeps its dimensions when it is
  // filled. The circle's radius is half of it, for example 24 at a size of 48.
  const { playerSize } = layout;
  return (
    <Pressable
      role="button"
      aria-label={isPlayer(player) ? `${name}, ${describePlayer(player)}` : name}
      style={({ pressed }) => [playerBox(layout, at), s.fielder, pressed && s.pressed]}
      onPress={() => onPress(position, player)}
    >
      {isPlayer(player) ? (
        <PlayerBadge player={player} isOurs={isOurs} size={playerSize} />
      ) : (
        <View style={[s.empty, { width: playerSize, height: playerSize, borderRadius: playerSize / 2 }]}>
          <Text allowFontScaling={false} style={s.label}>
            {positionLabel(position, isSoftball)}
          </Text>
        </View>
      )}
    </Pressable>
  );
}

/**
 * The dark fill and white border keep the label readable on the field behind it. The label does
 * not scale with the system's text size, because the circle around it has a fixed size.
 */
const s = StyleSheet.create({
  fielder: { alignItems: 'center' },
  pressed: { opacity: 0.6 },
  empty: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: 'white',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  label: { fontSize: 18, fontWeight: '700', color: 'white' },
});
