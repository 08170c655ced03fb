/*
 * Shows the team and its opponent as two rows, each with a name and the points as text. Matchup
 * decides for both rows together whether extra points appear, pointsOf writes the text and Side
 * draws a row.
 */
import { Text, View } from 'react-native';
import type { EventRecord, NullInt64 } from '@/api/records';
import { t } from '@/i18n/t';
import { styles } from '@/theme/theme';

interface MatchupProps {
  event: EventRecord;
  onPressOpponent?: () => unknown;
}

/** Both sides of a game, one below the other, with their points. */
export function Matchup({ event, onPressOpponent }: MatchupProps) {
  const { teamName, opponent, scoreUs, scoreOpponent, extraScoreUs: us, extraScoreOpponent: them } = event;
  // One side above zero is enough for brackets on both, so after a 1-1 an extra score of 4 against
  // 0 reads "1 (4)" and "1 (0)" if both values are valid. With 0 and 0 neither row gets them.
  const hasExtra = us.Int64 > 0 || them.Int64 > 0;
  return (
    <View style={{ gap: 8 }}>
      <Side name={teamName} points={pointsOf(scoreUs, hasExtra ? us : undefined)} />
      <Side
        name={opponent?.name ?? t('tbd')}
        points={pointsOf(scoreOpponent, hasExtra ? them : undefined)}
        onPress={opponent && onPressOpponent}
      />
    </View>
  );
}

/** "3 (4)": the result of extra time or a shoot-out is in brackets. */
const pointsOf = (score: NullInt64, extra?: NullInt64) =>
  `${score.Valid ? score.Int64 : '-'}${extra?.Valid ? ` (${extra.Int64})` : ''}`;

/**
 * Without onPress the name is plain text with no button role, as for the team itself or while
 * there is no opponent. A name of two lines becomes two Text elements in the smaller pair style,
 * and either can be pressed.
 */
function Side({ name, points, onPress }: { name: string; points: string; onPress?: () => unknown }) {
  const s = useStyles();
  const names = name.split(/\r?\n/); // doubles partners
  return (
    <View style={s.side}>
      <View style={s.names}>
        {names.map((one) => (
          <Text
            key={one}
            numberOfLines={2}
            role={onPress && 'button'}
            onPress={onPress && (() => onPress())}
            style={[s.name, names.length > 1 && s.pair]}
          >
            {one}
          </Text>
        ))}
      </View>
      <Text style={s.points}>{points}</Text>
    </View>
  );
}

const useStyles = styles((colors) => ({
  side: { flexDirection: 'row', alignItems: 'center', gap: 16, minHeight: 36 },
  names: { flex: 1, gap: 4 },
  name: { fontSize: 22, lineHeight: 30, color: colors.primaryText },
  pair: { fontSize: 18, lineHeight: 24 },
  points: { fontSize: 24, lineHeight: 32, fontWeight: '700', color: colors.primaryText },
}));
