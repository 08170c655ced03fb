/*
 * Draws a player's badge and offers the helpers that tell a real player from an unfilled place and
 * put a player into words. The badge takes the full width of its parent, while `size` sets only
 * the picture or the shirt, so the parent decides how much room a name has.
 */
import { StyleSheet, Text, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import type { BaseballLineup, SituationPlayer } from '@/api/records';
import { Avatar } from '@/components/icons/Avatar';
import { thumbnail } from '@/utils/images';

/**
 * As a type guard it also gives callers access to the name, number and picture, which they may
 * read only after this check.
 */
export const isPlayer = (player: SituationPlayer): player is BaseballLineup => player.id > 0;

/** "Sato, #18" */
export const describePlayer = ({ playerName, number }: BaseballLineup) =>
  [playerName, number && `#${number}`].filter(Boolean).join(', ');

interface PlayerBadgeProps {
  player: BaseballLineup;
  isOurs: boolean;
  size: number;
}

/** A player on the field: ours with picture and name, the opponent's as a shirt with its number. */
export function PlayerBadge({ player, isOurs, size }: PlayerBadgeProps) {
  const { playerName, number, playerProfileImage } = player;
  // Shared by both kinds of badge: an opponent without a number shows it below the shirt.
  const name = (
    <Text allowFontScaling={false} numberOfLines={1} style={[s.name, size < 40 && s.smallName]}>
      {playerName}
    </Text>
  );
  if (isOurs)
    return (
      <View style={s.badge}>
        <Avatar size={size} picture={playerProfileImage ? thumbnail(playerProfileImage) : undefined} />
        {name}
      </View>
    );
  // The number's font follows the shirt: at size 44 two characters get 16.7 points, and three get
  // 12.3 so that they still fit on it.
  return (
    <View style={s.badge}>
      <Svg width={size} height={size} viewBox="0 0 44 44">
        <Path d={SHIRT} fill="#37474F" stroke="#FFFFFF" strokeWidth={1.5} strokeLinejoin="round" />
      </Svg>
      {number ? (
        <View style={[s.numberBox, { height: size }]}>
          <Text allowFontScaling={false} style={[s.number, { fontSize: size * (number.length > 2 ? 0.28 : 0.38) }]}>
            {number}
          </Text>
        </View>
      ) : (
        name
      )}
    </View>
  );
}

/**
 * In the units of the 44 by 44 view box, so it scales with `size`.
 */
const SHIRT = 'M15 4C17 8 27 8 29 4L42 11 37 21 32 18V41H12V18L7 21 2 11Z';

const s = StyleSheet.create({
  badge: { alignItems: 'center', width: '100%' },
  name: {
    maxWidth: '100%',
    paddingHorizontal: 4,
    fontSize: 12,
    lineHeight: 17,
    fontWeight: '700',
    textAlign: 'center',
    color: 'white',
    backgroundColor: 'rgba(0, 0, 0, 0.55)',
  },
  smallName: { fontSize: 10, lineHeight: 14 },
  numberBox: { position: 'absolute', top: 1, alignItems: 'center', justifyContent: 'center' },
  number: { fontWeight: '700', color: 'white' },
});
