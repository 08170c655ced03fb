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

const MIN_SCALE = 0.6;
/** In letters that are as wide as they are high: the Japanese, M and W. */
const widthOf = (text: string) =>
  [...text].reduce((sum, letter) => sum + (/[mw\u2e80-\uffff]/i.test(letter) ? 1 : 0.7), 0);
const widestOf = (lines: string[]) => Math.max(...lines.map(widthOf));

/** A name that is too long for one line has two, broken at the blank that leaves the longer one shortest. */
function toLines(name: string, { fontSize, labelWidth }: FormationLayout) {
  if (widthOf(name) * MIN_SCALE * fontSize <= labelWidth) return [name];
  const pairs = [...name.matchAll(/\s+/g)].map(({ index }) => [name.slice(0, index), name.slice(index).trim()]);
  return pairs.sort((a, b) => widestOf(a) - widestOf(b))[0] ?? [name];
}

/** A player on the pitch: picture, goals and name. */
export function PlayerMarker({ player, layout }: { player: Formation; layout: FormationLayout }) {
  const { playerName, playerProfileImage, goals } = player;
  const { width, avatarSize, labelWidth } = layout;
  const lines = toLines(playerName.trim(), layout);
  const fontSize = lines.length > 1 ? 0.8 * layout.fontSize : layout.fontSize;
  const fittingSize = Math.max(MIN_SCALE * fontSize, Math.min(fontSize, labelWidth / widestOf(lines)));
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
        numberOfLines={lines.length}
        adjustsFontSizeToFit
        minimumFontScale={MIN_SCALE}
        allowFontScaling={false}
        style={[
          s.name,
          // Browsers don't shrink a text that is too wide.
          { width: labelWidth, fontSize: Platform.OS === 'web' ? fittingSize : fontSize },
          lines.length > 1 && s.twoLines,
        ]}
      >
        {lines.join('\n')}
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
  /** Over the picture's lower edge, so that a player at the pitch's is whole. */
  twoLines: { marginTop: -10 },
});
