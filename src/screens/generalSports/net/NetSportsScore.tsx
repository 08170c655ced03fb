/*
 * Lays out the matchup page under one of two heads. A team game with stats criteria gets
 * GameMatchupCard, any other SetScoreCard, and the stats figures follow below. Corrections leave
 * by two ways: the head's score opens the final score, the action button the set editor.
 */
import { View } from 'react-native';
import { ActionButton } from '@/components/buttons/ActionButton';
import { ScrollPage } from '@/components/layout/ScrollPage';
import { openFinalScore } from '@/navigation/openers/openFinalScore';
import { openMvpForm } from '@/navigation/openers/openMvpForm';
import type { Screen } from '@/navigation/screen';
import { SavingNotice } from '@/screens/shared/scoreEntries/SavingNotice';
import { useOpenGame } from '@/screens/shared/scoreEntries/useGame';
import { GameMatchupCard } from '@/screens/shared/scores/GameMatchupCard';
import { GameMvpPlayers } from '@/screens/shared/scores/GameMvpPlayers';
import { KeepScoreButton } from '@/screens/shared/scores/KeepScoreButton';
import { ScorePicture } from '@/screens/shared/scores/ScorePicture';
import { ScorePublishStatusChip } from '@/screens/shared/scores/ScorePublishStatusChip';
import { styles } from '@/theme/theme';
import { periodsOf } from '../entries/generalEntry';
import { GameStats } from './GameStats';
import { SetScoreCard } from './SetScoreCard';

/** The keep-score wizard sets both. */
interface NetSportsScoreParams {
  /**
   * Takes the press handler away from the score, whichever head is shown.
   */
  isNotEditableFinalScore?: boolean;
  isHiddenReactionBoard?: boolean;
}

/** The matchup page of a net or racket sport. */
export const NetSportsScore: Screen<NetSportsScoreParams> = (props) => {
  const { navigator, route } = props;
  const s = useStyles();
  const game = useOpenGame();
  // This return has to stay below the hooks, which must run on every render.
  if (!game) return null;

  const { score, scoreSetting, isIndividual } = game;
  const { gameId } = score;
  // Undefined instead of a function that does nothing, because SetScoreCard tells by it whether
  // its totals are a button.
  const editFinalScore = route.isNotEditableFinalScore ? undefined : () => openFinalScore(props, gameId);
  const editSets = () => navigator.push('editSetScore', { gameId });
  // An empty list counts as no criteria. An individual game gets SetScoreCard even if it has
  // criteria.
  const hasMatchupCard = !isIndividual && !!scoreSetting.statsCriteria?.length;
  const head = { ...props, isHiddenReactionBoard: route.isHiddenReactionBoard };
  const figures = (
    <View style={{ marginTop: 16 }}>
      <GameStats game={game} navigator={navigator} />
    </View>
  );
  // Of the games that get SetScoreCard, only individual ones can open the final score from it. A
  // score that is still new also offers the set editor under the picture's head. MVPs belong to
  // team games: there the figures stand inside GameMvpPlayers and the action button has two items,
  // while in an individual game it goes straight to the sets.
  return (
    <>
      <ScrollPage>
        {!hasMatchupCard && (
          <View style={s.chip}>
            <ScorePublishStatusChip navigator={navigator} />
          </View>
        )}
        <ScorePicture>
          {hasMatchupCard ? (
            <GameMatchupCard {...head} {...periodsOf(game)} score={score} onPressScore={editFinalScore} />
          ) : (
            <SetScoreCard {...head} game={game} onPressFinalScore={isIndividual ? editFinalScore : undefined} />
          )}
          {score.new && <KeepScoreButton onPress={editSets} />}
          {isIndividual ? figures : <GameMvpPlayers navigator={navigator}>{figures}</GameMvpPlayers>}
        </ScorePicture>
      </ScrollPage>
      <SavingNotice />
      {isIndividual ? (
        <ActionButton icon="edit" name="editScore" onPress={editSets} />
      ) : (
        <ActionButton
          items={[
            { title: 'addMvp', letter: 'M', color: 1, run: () => openMvpForm(props, gameId) },
            { title: 'editScore', letter: 'P', color: 2, run: editSets },
          ]}
        />
      )}
    </>
  );
};

const useStyles = styles((colors) => ({
  chip: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    paddingTop: 8,
    paddingHorizontal: 8,
    backgroundColor: colors.content,
  },
}));
