import { Platform, StyleSheet, Text, View } from 'react-native';
import type { Formation } from '@/api/records';
import { Avatar } from '@/components/icons/Avatar';
import { Icon } from '@/components/icons/Icon';
import { t } from '@/i18n/t';
import { thumbnail } from '@/utils/images';
import type { FormationLayout } from './formationLayout';

/** What screen readers say for a player on the pitch. */
export const describePlayer = ({ playerName, goals }: Formation) =>
  goals ? `${playerName}, ${t('goals')}: ${goals}` : playerName;

const MIN_SCALE = 0.7;
/** Browsers don't shrink a text that is too wide. Japanese letters are as wide as they are high. */
function nameSize(name: string, { fontSize, labelWidth }: FormationLayout) {
  if (Platform.OS !== 'web') return fontSize;
  const width = [...name].reduce((sum, letter) => sum + (letter < '\u2e80' ? 0.7 : 1), 0);
  return Math.max(MIN_SCALE * fontSize, Math.min(fontSize, labelWidth / width));
}

/** A player on the pitch: picture, goals and name. */
export function PlayerMarker({ player, layout }: { player: Formation; layout: FormationLayout }) {
  const { playerName, playerProfileImage, goals } = player;
  const { width, avatarSize, labelWidth } = layout;
  return (
    <View pointerEvents="none" style={[s.marker, { width: width / 5 }]}>
      <View>
        <Avatar size={avatarSize} picture={thumbnail(playerProfileImage)} />
        {goals > 0 && (
          <View style={[s.goals, { left: avatarSize - 15 }]}>
            <View style={s.ball}>
              <Icon name="sports-soccer" size={20} color="#212121" allowFontScaling={false} />
            </View>
            {goals > 1 && <Text allowFontScaling={false} style={s.count}>{`x${goals}`}</Text>}
          </View>
        )}
      </View>
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={MIN_SCALE}
        allowFontScaling={false}
        style={[s.name, { width: labelWidth, fontSize: nameSize(playerName, layout) }]}
      >
        {playerName}
      </Text>
    </View>
  );
}

const s = StyleSheet.create({
  marker: { alignItems: 'center', gap: 4 },
  goals: { position: 'absolute', top: -5, width: 48, flexDirection: 'row', alignItems: 'center' },
  ball: { width: 20, height: 20, borderRadius: 10, backgroundColor: 'white' },
  count: {
    marginLeft: 2,
    paddingHorizontal: 3,
    borderRadius: 3,
    fontSize: 12,
    fontWeight: '700',
    color: 'white',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  name: { fontWeight: '700', textAlign: 'center', color: 'white', backgroundColor: 'rgba(0, 0, 0, 0.5)' },
});
