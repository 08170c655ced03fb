/*
 * Draws a bar with the batter and the pitcher side by side, each half a button that hands its
 * player to the parent's callback. A half without a real player shows a button that asks for one
 * instead and calls the same callback, so the parent must cope with both kinds. Both halves are
 * built first and then ordered by `next.half`. What they show comes from `next`, except the pitch
 * count, which is read through `useFieldStore` and so holds still while a play is animated.
 */
import { type ReactNode, useState } from 'react';
import { Pressable, Text, useWindowDimensions, View } from 'react-native';
import type { BaseballSituation, SituationPlayer } from '@/api/records';
import { Button } from '@/components/buttons/Button';
import { Avatar } from '@/components/icons/Avatar';
import { FittedText } from '@/components/text/FittedText';
import { t } from '@/i18n/t';
import { positionLabel } from '@/sports/baseball';
import { selectSituation } from '@/store/baseball/recorder/selectors';
import { styles } from '@/theme/theme';
import { thumbnail } from '@/utils/images';
import { isPlayer } from './PlayerBadge';
import { useFieldStore } from './useFieldStore';

interface MatchupBarProps {
  next: BaseballSituation;
  isSoftball: boolean;
  onPressBatter: (batter: SituationPlayer) => void;
  onPressPitcher: (pitcher: SituationPlayer) => void;
}

/** Half the bar is narrow for a name in large text, and a taller bar would take room from the field. */
const fitting = { numberOfLines: 1, adjustsFontSizeToFit: true, minimumFontScale: 0.65 };

/** The batter and the pitcher, on the sides where the bar above the field has their teams. */
export function MatchupBar({ next, isSoftball, onPressBatter, onPressPitcher }: MatchupBarProps) {
  const s = useStyles();
  const { batter, pitcher, battingOrder } = next;
  // The detail line joins only the parts that have a value: batting order 3 and number 18 give
  // "3", the position and "#18", while a batter without a number gets no stray "#" or extra space.
  const batterPanel = isPlayer(batter) ? (
    <Panel label={t('baseballAtBat')} player={batter} onPress={() => onPressBatter(batter)}>
      <Name text={batter.playerName} />
      <Text {...fitting} style={s.detail}>
        {[battingOrder, positionLabel(batter.position, isSoftball), batter.number && `#${batter.number}`]
          .filter(Boolean)
          .join(' ')}
      </Text>
    </Panel>
  ) : (
    <EmptyPanel text="setBatter" onPress={() => onPressBatter(batter)} />
  );
  const pitcherPanel = isPlayer(pitcher) ? (
    <Panel label={t('baseballPosition1')} player={pitcher} onPress={() => onPressPitcher(pitcher)}>
      <Name text={pitcher.playerName} />
      <PitcherDetail number={pitcher.number} />
    </Panel>
  ) : (
    <EmptyPanel text="setPitcher" onPress={() => onPressPitcher(pitcher)} />
  );
  // A truthy `half` puts the batter on the left, where `ScoringStatusBar` shows the team that bats
  // in the top of the inning.
  return (
    <View style={s.bar}>
      {next.half ? batterPanel : pitcherPanel}
      <View style={s.line} />
      {next.half ? pitcherPanel : batterPanel}
    </View>
  );
}

/** Its smallest letters are the same in any text size. */
function Name({ text }: { text: string }) {
  const s = useStyles();
  // Takes the place of the 0.65 in `fitting`. At font scale 1 the 14 point name may shrink to 0.8
  // of its size, 11.2 points; at scale 2 it may shrink to 0.4 of 28, again 11.2. `Math.max` keeps
  // the factor from rising above 0.8 when the scale is below 1.
  const minimumFontScale = 0.8 / Math.max(1, useWindowDimensions().fontScale);
  return (
    <Text {...fitting} minimumFontScale={minimumFontScale} style={s.name}>
      {text}
    </Text>
  );
}

/**
 * A component of its own, so that the store is read only while there is a pitcher, and a new pitch
 * count renders just this line again.
 */
function PitcherDetail({ number }: { number: string }) {
  const s = useStyles();
  const pitchCount = useFieldStore((state) => selectSituation(state).pitchCount);
  // Stays 0 until the first layout event tells how much room the line has.
  const [width, setWidth] = useState(0);
  // The count is made a string before the filter, because the number 0 would be dropped by
  // `filter(Boolean)` and the string "0" is not.
  const detail = [number && `#${number}`, t('pitches'), `${pitchCount}`].filter(Boolean).join(' ');
  return (
    <View onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <FittedText width={width} numberOfLines={1} style={s.detail}>
        {detail}
      </FittedText>
    </View>
  );
}

interface PanelProps {
  label: string;
  player: { playerProfileImage: string };
  onPress: () => void;
  children: ReactNode;
}

function Panel({ label, player: { playerProfileImage }, onPress, children }: PanelProps) {
  const s = useStyles();
  const { width, fontScale } = useWindowDimensions();
  // At font scale 1 the window must be 280 wide, at 1.5 it must be 420.
  const hasPicture = width >= 280 * fontScale; // in larger text the name needs its room
  return (
    <Pressable role="button" style={({ pressed }) => [s.panel, pressed && s.pressed]} onPress={onPress}>
      <Text style={s.label}>{label}</Text>
      {hasPicture && <Avatar size={40} picture={playerProfileImage ? thumbnail(playerProfileImage) : undefined} />}
      <View style={s.texts}>{children}</View>
    </Pressable>
  );
}

/**
 * Shares `s.panel` with the filled half, so both take equal room and the dividing line stays in
 * the middle.
 */
function EmptyPanel({ text, onPress }: { text: 'setBatter' | 'setPitcher'; onPress: () => void }) {
  const s = useStyles();
  return (
    <View style={[s.panel, s.empty]}>
      <Button text={text} onPress={onPress} />
    </View>
  );
}

const useStyles = styles((colors) => ({
  bar: {
    flexDirection: 'row',
    minHeight: 60,
    backgroundColor: colors.content,
    borderTopWidth: 1,
    borderTopColor: colors.divider,
  },
  line: { width: 1, backgroundColor: colors.divider },
  panel: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8, padding: 8, outlineOffset: -3 },
  empty: { justifyContent: 'center' },
  pressed: { backgroundColor: colors.selectedRow },
  label: { minWidth: 22, fontSize: 13, lineHeight: 18, textAlign: 'center', color: colors.secondaryText },
  texts: { flex: 1 },
  name: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: colors.primaryText },
  detail: { fontSize: 13, lineHeight: 18, color: colors.secondaryText },
}));
