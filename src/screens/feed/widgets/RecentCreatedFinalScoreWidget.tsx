/*
 * Shows one finished game from the store's recentCreatedFinalScore: date, weather and tournament
 * where known, then a line for each side. The component settles the points and the order of the
 * lines, and Side styles each line by comparing its points with the other's. A press opens the
 * game's score.
 */
import dayjs from 'dayjs';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { Avatar } from '@/components/icons/Avatar';
import { Icon } from '@/components/icons/Icon';
import { TeamLogo } from '@/components/icons/TeamLogo';
import { t } from '@/i18n/t';
import { openScore } from '@/navigation/openers/openScore';
import type { ScreenContext } from '@/navigation/screen';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { pointsOf } from '@/screens/shared/scores/pointsOf';
import { getSportIconName } from '@/sports/sports';
import { useStore } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';
import { observationIcon } from '@/utils/weather';
import { Widget } from './Widget';

/** The latest final score. */
export function RecentCreatedFinalScoreWidget(context: ScreenContext) {
  const s = useStyles();
  const { secondaryText } = useTheme();
  const team = useStore(({ currentTeam }) => currentTeam);
  const game = useStore(({ recentCreatedFinalScore }) => recentCreatedFinalScore.data);
  // The fields are read without a check, so data must be an object even when it describes no game.
  const { eventId, startsAt, teamName, opponentName, tournamentName, weatherObservation: weather, finalScore } = game;
  // Without a final score both stay undefined: the lines show names without points, and neither
  // side is marked as ahead.
  const [us, them] = finalScore ? pointsOf(finalScore) : [];
  // Not every kind of score has latter, hence the check with 'in'. A score without it, or with it
  // unset, puts our team on the first line.
  const isFirst = !(finalScore && 'latter' in finalScore && finalScore.latter);
  // Built anew on each render, so reversing the array in place further down is harmless. The keys
  // let React follow each side when the order changes.
  const lines = [
    <Side
      key="us"
      sign={<TeamLogo size={32} logo={team.logo} name={team.name} />}
      name={teamName || team.name}
      points={us}
      others={them}
    />,
    <Side
      key="them"
      sign={<Avatar size={32} icon={getSportIconName(team.sportId ?? 0)} />}
      name={opponentName || t('tbd')}
      points={them}
      others={us}
    />,
  ];
  // Without an event id there is no score to open, so the press does nothing and is not reported.
  const open = () => {
    if (!eventId) return;
    void openScore(context, { gameId: eventId });
    void addUserActivity('feed', 'feed/recentCreatedFinalScoreWidget', 'scoreDetailButton', ActionType.Tap);
  };
  return (
    <Widget onPress={open}>
      <View>
        <View style={s.when}>
          <Text style={s.small}>{dayjs(startsAt).format('YYYY/MM/DD (ddd)')}</Text>
          {weather && (
            <>
              <Icon name={observationIcon(weather.weatherCode)} size={14} color={secondaryText} />
              <Text style={s.degrees}>{`${weather.temperature}°`}</Text>
            </>
          )}
        </View>
        {tournamentName ? <Text style={s.small}>{tournamentName}</Text> : null}
      </View>
      <View style={s.lines}>{isFirst ? lines : lines.reverse()}</View>
    </Widget>
  );
}

/**
 * Both numbers are missing when the game has no final score. The name may wrap to two lines.
 */
interface SideProps {
  sign: ReactNode;
  name?: string;
  points?: number;
  others?: number;
}

function Side({ sign, name, points, others }: SideProps) {
  const s = useStyles();
  // From this side's view: at 3 to 1 our line gets 2 and theirs -2. A missing number counts as 0,
  // so two missing ones make a draw.
  const ahead = (points ?? 0) - (others ?? 0);
  // At a draw this is false, which React Native skips in a style list, so both lines keep the
  // plain look.
  const resultStyle = ahead > 0 ? s.winner : ahead < 0 && s.loser;
  return (
    <View style={s.side}>
      {sign}
      <Text numberOfLines={2} style={[s.name, resultStyle]}>
        {name}
      </Text>
      <Text style={[s.points, resultStyle]}>{points}</Text>
    </View>
  );
}

/**
 * The winner stands out by weight and the loser by a paler colour, so each line changes in one
 * respect only.
 */
const useStyles = styles((colors) => ({
  when: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  small: { fontSize: 14, lineHeight: 20, color: colors.secondaryText },
  degrees: { fontSize: 12, lineHeight: 16, color: colors.secondaryText },
  lines: { gap: 8 },
  side: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  name: { flex: 1, fontSize: 14, lineHeight: 20, color: colors.primaryText },
  points: { fontSize: 24, lineHeight: 32, color: colors.primaryText },
  winner: { fontWeight: '700' },
  loser: { color: colors.secondaryText },
}));
