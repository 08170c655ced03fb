/*
 * Renders one player for the pitch and words the same player for screen readers. The layout gives
 * the sizes; the name is first split into one or two lines, and that count then decides the font
 * size, the line limit and the overlap with the picture. Fixed sizes depend on font scaling being
 * off throughout, so a larger system font doesn't push the marker out of its slot.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { Formation } from '@/api/records';
import { Avatar } from '@/components/icons/Avatar';
import { Icon } from '@/components/icons/Icon';
import { FittedText } from '@/components/text/FittedText';
import { t } from '@/i18n/t';
import { thumbnail } from '@/utils/images';
import { textWidth } from '@/utils/text';
import type { FormationLayout } from './formationLayout';

/** What screen readers say for a player on the pitch. */
export const describePlayer = ({ playerName, goals }: Formation) =>
  goals ? `${playerName}, ${t('goals')}: ${goals}` : playerName;

/**
 * Passed to FittedText with the size chosen below, so for two lines it counts from the font size
 * that is already reduced.
 */
const MIN_SCALE = 0.5;
/** Rather than becoming smaller than this, a name has two lines. */
const MIN_ONE_LINE_SCALE = 0.75;
/**
 * `textWidth` is measured per unit of font size; comparing two lines of the same size needs no
 * multiplication.
 */
const widestOf = (lines: string[]) => Math.max(...lines.map(textWidth));

/** Two lines break at the blank that leaves the longer one shortest. */
function toLines(name: string, { fontSize, labelWidth }: FormationLayout) {
  // With a font size of 14 and a label 70 wide, a name stays on one line up to a text width of 70
  // / (0.75 × 14), about 6.7.
  if (textWidth(name) * MIN_ONE_LINE_SCALE * fontSize <= labelWidth) return [name];
  // One candidate for each run of blanks. `trim` drops the blanks themselves from the start of the
  // second line.
  const pairs = [...name.matchAll(/\s+/g)].map(({ index }) => [name.slice(0, index), name.slice(index).trim()]);
  // Were all characters equally wide, "Ana de la Cruz" would give longest lines of 10, 7 and 9, so
  // "Ana de" stands over "la Cruz". A name without blanks has no pairs and stays whole.
  return pairs.sort((a, b) => widestOf(a) - widestOf(b))[0] ?? [name];
}

/** A player on the pitch: picture, goals and name. */
export function PlayerMarker({ player, layout }: { player: Formation; layout: FormationLayout }) {
  const { playerName, playerProfileImage, goals } = player;
  const { width, avatarSize, labelWidth } = layout;
  // Trimmed first: a blank at either end would otherwise count as a place to break and could leave
  // an empty line.
  const lines = toLines(playerName.trim(), layout);
  const fontSize = lines.length > 1 ? 0.8 * layout.fontSize : layout.fontSize;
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
      <FittedText
        width={labelWidth}
        numberOfLines={lines.length}
        minimumFontScale={MIN_SCALE}
        allowFontScaling={false}
        style={[s.name, { fontSize }, lines.length > 1 && s.twoLines]}
      >
        {lines.join('\n')}
      </FittedText>
    </View>
  );
}

/**
 * `goals` is positioned absolutely so that the badge doesn't widen the box around the picture and
 * move it off centre.
 */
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
