/*
 * Shows both teams with their runs in two equal halves and marks the one at bat with an arrow and
 * bold text. It keeps no state: the order of `teams` fixes the sides, and `isTop` alone moves the
 * mark.
 */
import { Text, View } from 'react-native';
import { Icon } from '@/components/icons/Icon';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles, useTheme } from '@/theme/theme';

interface Team {
  name: string;
  runs: number;
}
interface ScoringStatusBarProps {
  /** The team that bats in the top of each inning, and the other one. */
  teams: readonly [Team, Team];
  isTop: boolean;
}

/** The runs of both teams, and who is at bat. */
export function ScoringStatusBar({ teams, isTop }: ScoringStatusBarProps) {
  const s = useStyles();
  // In the top, index 0 compares true with true; in the bottom, index 1 compares false with false.
  // So exactly one team is at bat.
  return (
    <View style={s.bar}>
      {teams.map((team, i) => (
        <TeamRuns key={i ? 'bottom' : 'top'} {...team} isAtBat={isTop === (i === 0)} isRight={i === 1} />
      ))}
    </View>
  );
}

/**
 * The right half runs in reverse, which puts the arrows at the outer edges and the runs of both
 * teams next to each other in the middle. The arrow's box keeps its width when empty, so the name
 * doesn't shift between half innings.
 */
function TeamRuns({ name, runs, isAtBat, isRight }: Team & { isAtBat: boolean; isRight: boolean }) {
  const s = useStyles();
  const { primaryText } = useTheme();
  return (
    <View accessible role="group" aria-label={`${name} ${runs}`} style={[s.team, isRight && s.right]}>
      <View style={s.mark}>
        {isAtBat && <Icon name={isRight ? 'arrow-left' : 'arrow-right'} color={primaryText} size={28} />}
      </View>
      <Text numberOfLines={2} maxFontSizeMultiplier={maxTextScale.fixed} style={[s.name, isAtBat && s.atBat]}>
        {name}
      </Text>
      <Text style={[s.runs, isAtBat && s.atBat]}>{runs}</Text>
    </View>
  );
}

const useStyles = styles((colors) => ({
  bar: { flexDirection: 'row', minHeight: 40, backgroundColor: colors.content },
  team: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  right: { flexDirection: 'row-reverse', borderLeftWidth: 1, borderLeftColor: colors.divider },
  mark: { width: 24, alignItems: 'center' },
  name: { flex: 1, fontSize: 14, lineHeight: 18, textAlign: 'center', color: colors.secondaryText },
  runs: { minWidth: 44, fontSize: 24, lineHeight: 30, textAlign: 'center', color: colors.secondaryText },
  atBat: { fontWeight: '700', color: colors.primaryText },
}));
