/*
 * Shows the mode choice for a new score, and for any other the teams, the line score, the
 * reactions and the credited players. The saved score gives the runs and the batting order, while
 * the store's plays tell whether the game is recorded play by play and whether its last half was
 * played. The action button leads to the three ways of editing. Going to the recorder may first
 * need a confirmation, because recorded plays replace a typed result.
 */
import { Pressable, Text, View } from 'react-native';
import type { Pair } from '@/api/records';
import { ActionButton } from '@/components/buttons/ActionButton';
import { Avatar, avatarURL } from '@/components/icons/Avatar';
import { ScrollView } from '@/components/layout/ScrollView';
import { t } from '@/i18n/t';
import { openBaseballRecorder } from '@/navigation/openers/openBaseballRecorder';
import { openFinalScore } from '@/navigation/openers/openFinalScore';
import { openOpponent } from '@/navigation/openers/openOpponent';
import type { Screen, ScreenContext } from '@/navigation/screen';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { useOpenGame } from '@/screens/shared/scoreEntries/useGame';
import { GameMvpPlayers } from '@/screens/shared/scores/GameMvpPlayers';
import { confirmLosses } from '@/screens/shared/scores/losses';
import { ReactionBoard } from '@/screens/shared/scores/ReactionBoard';
import { ScorePicture } from '@/screens/shared/scores/ScorePicture';
import { ScorePublishStatusChip } from '@/screens/shared/scores/ScorePublishStatusChip';
import { getSportIconName } from '@/sports/sports';
import { agreeToLose, resultText } from '@/store/baseball/typedResult';
import { useStore } from '@/store/kit/hooks';
import { resultPlayerSlots } from '@/store/scores/scoreForm';
import { hasRuns } from '@/store/shared/keptRuns';
import { playsOfGame } from '@/store/shared/selectors';
import { column, layoutMetrics } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import { formatDay } from '@/utils/dates';
import { useToday } from '@/utils/useTimeDependent';
import { selectHasPlays } from '../useLineupForm';
import { LineScore } from './LineScore';
import { isResultOnly, withLastHalfMarked } from './lineScore';
import { ResultPlayers } from './ResultPlayers';
import { SelectScoreMode } from './SelectScoreMode';
import { useUnsentPlay } from './useUnsentPlay';

/** The matchup page of a baseball or softball game: how to keep its score, and then its result. */
export const BaseballScore: Screen = (props) => {
  const game = useOpenGame();
  // Runs before the early return because hooks must be called on every render; the game id is
  // undefined while no game is open.
  useUnsentPlay(props, game?.score.gameId);
  if (!game) return null;
  return game.score.new ? (
    <SelectScoreMode {...props} gameId={game.score.gameId} />
  ) : (
    <GameResult {...props} game={game} />
  );
};

/**
 * Gets a game whose score is no longer new, so it can read the runs and innings straight from it.
 * Missing run totals count as 0.
 */
function GameResult({ game, ...context }: ScreenContext & { game: Game }) {
  const s = useStyles();
  const { score, event } = game;
  const { gameId, usRun = 0, opponentRun = 0 } = score;
  // `latter` means that the opponent batted first. With usRun 3 and opponentRun 5 the pair is [5,
  // 3] if it is set and [3, 5] if not, which is the order of the team rows too.
  const totals: Pair = score.latter ? [opponentRun, usRun] : [usRun, opponentRun];
  // Index 0 of `scores` is not an inning, so inning n sits at index n. Without that entry, the
  // length of `innings` equals the number of the last inning: 10 entries leave 9 innings.
  const innings = score.scores.slice(1);
  const today = useToday();
  // The plays in the store belong to one game, named by `subject`. Those of another game must not
  // count for this one, so they are left out as undefined.
  const plays = useStore(({ baseballPlays: { subject, data } }) => (subject === gameId ? data : undefined));
  // Either source is enough: plays loaded for this game, or a last play with an id that the store
  // keeps for it.
  const isRecorded = useStore((s) => !!plays?.length || !!playsOfGame(s, gameId)?.lastPlay.current.id);
  // A game that is recorded play by play is still on until its players are credited, or the day is over.
  const isOver =
    !isRecorded || resultPlayerSlots.some((slot) => score[slot]?.Valid) || formatDay(event.startsAt) !== today;
  // A play with a false `half` belongs to the second half of its inning. In a game of 9 innings,
  // one such play with inning 9 makes this true. It matters only when the game is over and has
  // more than a bare result: the last half is then passed through `withLastHalfMarked`, while a
  // game that is still on shows its innings as they are.
  const isLastHalfPlayed = !!plays?.some(({ half, inning }) => !half && inning === innings.length);
  // Both rows carry keys because they are rendered from an array whose order depends on `latter`.
  const us = <TeamRow key="us" name={event.teamName} picture={avatarURL(event.teamLogo)} runs={usRun} />;
  const opponent = (
    <TeamRow
      key="opponent"
      name={event.opponent?.name ?? ''}
      icon={getSportIconName(score.sportId)}
      runs={opponentRun}
      onPress={event.opponent ? () => openOpponent(context, event.opponent) : undefined}
    />
  );
  /** The first play that is recorded replaces a typed result. */
  function record() {
    const open = () => openBaseballRecorder(context, gameId);
    // Opens the recorder at once if plays are known, if `selectHasPlays` gives anything but false,
    // or if the score has no runs to lose. What remains is a game without plays but with typed
    // runs, and that one needs the user's consent.
    if (isRecorded || selectHasPlays(context.getState(), gameId) !== false || !hasRuns(score)) return open();
    function agree() {
      // The agreement is stored before the recorder opens, together with the very score whose
      // result the confirmation showed.
      agreeToLose(gameId, score);
      return open();
    }
    return confirmLosses([`${t('result')}: ${resultText(score)}`], agree);
  }
  return (
    <>
      <ScrollView style={s.page} contentContainerStyle={s.content} showsVerticalScrollIndicator={false}>
        <View style={s.chip}>
          <ScorePublishStatusChip navigator={context.navigator} />
        </View>
        <ScorePicture>
          <View style={s.card}>
            <Text role="heading" numberOfLines={2} style={s.title}>
              {event.title}
            </Text>
            {score.latter ? [opponent, us] : [us, opponent]}
            <LineScore
              innings={
                isResultOnly(innings, totals)
                  ? []
                  : isOver
                    ? withLastHalfMarked(innings, totals, isLastHalfPlayed)
                    : innings
              }
              totals={totals}
            />
            <ReactionBoard score={score} {...context} />
          </View>
          <GameMvpPlayers navigator={context.navigator}>
            <ResultPlayers game={game} />
          </GameMvpPlayers>
        </ScorePicture>
      </ScrollView>
      <ActionButton
        icon="edit"
        name="edit"
        items={[
          { title: 'editFinalScoreButton', letter: 'F', color: 3, run: () => openFinalScore(context, gameId) },
          {
            title: 'editScoreBoard',
            letter: 'S',
            color: 2,
            run: () => context.navigator.push('editBaseballScoreBoard', { gameId }),
          },
          { title: 'editInPlayByPlay', letter: 'P', color: 1, run: record },
        ]}
      />
    </>
  );
}

/**
 * Our row gets a `picture`, the opponent's an `icon`. `onPress` is left out when there is nothing
 * to open.
 */
interface TeamRowProps {
  name: string;
  picture?: string;
  icon?: ReturnType<typeof getSportIconName>;
  runs: number;
  onPress?: () => unknown;
}

/**
 * Without `onPress` the name is disabled and has no button role, so assistive technology doesn't
 * announce a control that does nothing.
 */
function TeamRow({ name, picture, icon, runs, onPress }: TeamRowProps) {
  const s = useStyles();
  return (
    <View style={s.team}>
      <Avatar size={50} picture={picture} icon={icon} text={name} />
      <Pressable role={onPress && 'button'} disabled={!onPress} style={s.nameArea} onPress={() => onPress?.()}>
        <Text numberOfLines={2} style={s.name}>
          {name}
        </Text>
      </Pressable>
      <Text style={s.runs}>{runs}</Text>
    </View>
  );
}

/**
 * The bottom padding of `content` leaves room for the action button, which is rendered outside the
 * scroll view. `nameArea` takes the free width, so the runs stay at the end of the row.
 */
const useStyles = styles((colors) => ({
  page: { backgroundColor: colors.background },
  content: { ...column, paddingBottom: layoutMetrics.actionButtonPaddingBottom },
  chip: { flexDirection: 'row', justifyContent: 'flex-end', padding: 8 },
  card: { backgroundColor: colors.content },
  title: {
    // In browsers, what is cut off would show in the padding.
    marginHorizontal: 16,
    marginTop: 16,
    marginBottom: 8,
    fontSize: 18,
    lineHeight: 25,
    fontWeight: '700',
    color: colors.primaryText,
  },
  team: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingBottom: 12 },
  nameArea: { flex: 1, minHeight: 44, justifyContent: 'center' },
  name: { fontSize: 16, lineHeight: 22, fontWeight: '600', color: colors.primaryText },
  runs: { fontSize: 34, lineHeight: 44, fontWeight: '700', color: colors.primaryText },
}));
