import type { ReactNode } from 'react';
import { Pressable, Text, useWindowDimensions, View } from 'react-native';
import { Avatar, avatarURL } from '@/components/icons/Avatar';
import { t } from '@/i18n/t';
import { openOpponent } from '@/navigation/openers/openOpponent';
import type { ScreenProps } from '@/navigation/screen';
import { sportFamily } from '@/sports/families';
import { getSportIconName } from '@/sports/sports';
import { isIndividual } from '@/sports/team';
import { only, useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import type { LoadedScore } from '@/store/scores/scoreSlice';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';
import { thumbnail } from '@/utils/images';
import { BOLD_WIDTH, longestWordWidth } from '@/utils/text';
import { matchupRows, type Periods } from './matchupRows';
import { ReactionBoard } from './ReactionBoard';
import { ScorePublishStatusChip } from './ScorePublishStatusChip';
import { ScoreSummary } from './ScoreSummary';

interface GameMatchupCardProps extends ScreenProps, Periods {
  score: LoadedScore;
  /** Opens the editor of the final score. Without it the score can't be tapped. */
  onPressScore?: () => unknown;
  isHiddenReactionBoard?: boolean;
}

/** In a single bout, our side is the fighter rather than the team. */
function ourPicture({ currentTeam, gameSettings, players, event }: RootState) {
  const isSingleBout = sportFamily(currentTeam).matchupRows === 'bouts' && gameSettings.data.competition !== 'team';
  if (!isSingleBout) return avatarURL(event.data.teamLogo);
  const photo = players.data[0]?.playerProfileImage;
  return photo ? thumbnail(photo) : undefined;
}

/** The head of a matchup page: both sides of the open game, the totals, each period's points, likes and comments. */
export function GameMatchupCard(props: GameMatchupCardProps) {
  const { score, periodName, periodNum, onPressScore, isHiddenReactionBoard, route, ...context } = props;
  const avatarSize = avatarSizeOf(score);
  const [us, them] = sportFamily(score).totals;
  const s = useMatchupStyles();
  const { teamName, opponent } = useStore(({ event }) => only(event.data, 'teamName', 'opponent'));
  const settings = useStore(({ gameSettings }) => gameSettings.data);
  const picture = useStore(ourPicture);
  const isOnePerson = useStore(({ currentTeam }) => isIndividual(currentTeam)) && settings.competition !== 'team';
  const opponentName = opponent?.name ?? t('tbd');
  // The wizard's steps lead nowhere else.
  const onPressOpponent = route.name === 'score' && opponent ? () => openOpponent(context, opponent) : undefined;
  return (
    <View style={s.card}>
      <View style={s.chip}>
        <ScorePublishStatusChip navigator={context.navigator} />
      </View>
      <View style={s.sides}>
        <Side name={teamName}>
          <Avatar size={avatarSize} picture={picture} text={teamName} />
        </Side>
        <Pressable
          role={onPressScore && 'button'}
          accessibilityHint={onPressScore && t('finalScore')}
          disabled={!onPressScore}
          style={s.score}
          onPress={() => onPressScore?.()}
        >
          <ScoreSummary isTotal label="-" pair={score.new ? [null, null] : [score[us] ?? null, score[them] ?? null]} />
          {matchupRows(score, settings, { periodName, periodNum }).map((row) => (
            <ScoreSummary key={row.label} {...row} />
          ))}
        </Pressable>
        <Side name={opponentName} onPress={onPressOpponent}>
          <Avatar
            size={avatarSize}
            {...(isOnePerson ? { text: opponentName } : { icon: getSportIconName(score.sportId) })}
          />
        </Side>
      </View>
      {!isHiddenReactionBoard && <ReactionBoard score={score} {...context} />}
    </View>
  );
}

const AVATAR_SIZE = 60;
/** Football and futsal pages have larger ones. */
export const avatarSizeOf = (game: Parameters<typeof sportFamily>[0]) =>
  ['football', 'futsal'].includes(sportFamily(game).name) ? 80 : AVATAR_SIZE;

/** The size of a name, in three lines at most. A word that is too long for one makes it smaller, while it can be read. */
function useNameSize(name: string) {
  const { width, fontScale } = useWindowDimensions();
  const room = ((width - 16) * 3) / 11; // the padding and flex values of `sides`
  const fitting = Math.max(10, room / (BOLD_WIDTH * longestWordWidth(name)));
  const fontSize = Math.min(14 * Math.min(fontScale, maxTextScale.fixed), fitting);
  return { fontSize, lineHeight: Math.round(fontSize * 1.36) };
}

export function Side({ name, onPress, children }: { name: string; onPress?: () => unknown; children: ReactNode }) {
  const s = useMatchupStyles();
  const size = useNameSize(name);
  return (
    <Pressable role={onPress && 'button'} disabled={!onPress} style={s.side} onPress={() => onPress?.()}>
      {children}
      <Text numberOfLines={3} allowFontScaling={false} style={[s.name, size]}>
        {name}
      </Text>
    </Pressable>
  );
}

export const useMatchupStyles = styles((colors) => ({
  card: { backgroundColor: colors.content },
  chip: { flexDirection: 'row', justifyContent: 'flex-end', paddingTop: 8, paddingHorizontal: 8 },
  sides: { flexDirection: 'row', alignItems: 'flex-start', paddingHorizontal: 8, paddingTop: 4, paddingBottom: 16 },
  side: { flex: 3, alignItems: 'center', gap: 8 },
  score: { flex: 5, paddingTop: 8, minHeight: AVATAR_SIZE },
  name: {
    // Browsers cut an ellipsis off that reaches over the line's end.
    paddingHorizontal: 8,
    marginHorizontal: -8,
    alignSelf: 'stretch',
    maxWidth: '150%',
    fontWeight: '600',
    textAlign: 'center',
    color: colors.primaryText,
  },
}));
