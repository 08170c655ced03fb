/*
 * Shows a goal sport's matchup with its period tabs and figures, or the choice of scoring mode
 * while the score has no id yet. The open game is the single source for all parts: the tabs and
 * the figures both take their period count from its score, and the action button derives its items
 * from the score and its setting. Details and edits open on other screens through the navigator.
 * The final score can be reached from both the matchup card and the action button.
 */
import { View } from 'react-native';
import { ActionButton } from '@/components/buttons/ActionButton';
import { showSnackbar } from '@/components/feedback/snackbar';
import { ScrollPage } from '@/components/layout/ScrollPage';
import { openFinalScore } from '@/navigation/openers/openFinalScore';
import { openMvpForm } from '@/navigation/openers/openMvpForm';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { ComparisonRow } from '@/screens/shared/scoreEntries/ComparisonRow';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { FirstEntryHint } from '@/screens/shared/scoreEntries/FirstEntryHint';
import { PeriodTabs, usePeriod } from '@/screens/shared/scoreEntries/PeriodTabs';
import { SavingNotice } from '@/screens/shared/scoreEntries/SavingNotice';
import { useOpenGame } from '@/screens/shared/scoreEntries/useGame';
import { GameMatchupCard } from '@/screens/shared/scores/GameMatchupCard';
import { GameMvpPlayers } from '@/screens/shared/scores/GameMvpPlayers';
import { ScorePicture } from '@/screens/shared/scores/ScorePicture';
import { generalSportsScoreTitle } from '@/sports/scoreHelpers';
import { canUseGeneralScorePBP, isIndividual } from '@/sports/team';
import { useStore } from '@/store/kit/hooks';
import { periodLabelOf, periodsOf } from '../entries/generalEntry';
import { useLeftPlays } from '../live/useLeftPlays';
import { comparisonRows } from './comparisonRows';
import { GeneralScoreModeSelect } from './GeneralScoreModeSelect';

/** The matchup page of a goal sport, in the score screen and in the keep-score wizard. */
export const GeneralSportsScore: Screen<{ isHiddenReactionBoard?: boolean }> = (props) => {
  // `route` is split off so that `context` can be handed to openers and child components without
  // it; the matchup card still gets the full props.
  const { route, ...context } = props;
  const game = useOpenGame();
  // Nothing is drawn until there is a game, and the code below relies on its score being present.
  if (!game) return null;

  const { score } = game;
  return (
    <>
      {score.id ? (
        <>
          <ScrollPage>
            <ScorePicture>
              <GameMatchupCard
                {...props}
                {...periodsOf(game)}
                score={score}
                isHiddenReactionBoard={route.isHiddenReactionBoard}
                onPressScore={() => openFinalScore(context, score.gameId)}
              />
              <GameMvpPlayers navigator={context.navigator}>
                <View style={{ marginTop: 16 }}>
                  <PeriodTabs count={score.scores.length} label={periodLabelOf(game)} />
                  <FirstEntryHint game={game} />
                  <PeriodFigures game={game} navigator={context.navigator} />
                </View>
              </GameMvpPlayers>
            </ScorePicture>
          </ScrollPage>
          <SavingNotice />
          <ScoreActions {...context} game={game} />
        </>
      ) : (
        <GeneralScoreModeSelect {...context} gameId={score.gameId} />
      )}
    </>
  );
};

/**
 * A component of its own so that `usePeriod` runs only once a score exists, and a change of tab
 * can redraw the figures without the whole page.
 */
function PeriodFigures({ game, navigator }: Pick<ScreenContext, 'navigator'> & { game: Game }) {
  const { gameId, scores } = game.score;
  const period = usePeriod(scores.length);
  // The key joins type and name because a score method and a criterion may share a name. The same
  // `row` is passed to the details screen, which finds its table by these two values.
  return comparisonRows(game, period).map(({ row, sides }, i) => (
    <ComparisonRow
      key={row.type + row.name}
      index={i}
      title={generalSportsScoreTitle(row.name)}
      sides={sides}
      onPressDetails={() => navigator.push('generalView', { gameId, row })}
    />
  ));
}

/**
 * Collects what can be done with an existing score. An item appears when the team, the setting or
 * the score allows it, except for the final score, which is always offered.
 */
function ScoreActions({ game, ...context }: ScreenContext & { game: Game }) {
  const { score, scoreSetting } = game;
  const { navigator } = context;
  const { gameId } = score;
  // Depends on the current team and not on the game, so it is read from the store.
  const hasMvps = useStore(({ currentTeam }) => !isIndividual(currentTeam));
  const hasShootout = !!scoreSetting.penaltyShootout;
  const hasPlayByPlay = canUseGeneralScorePBP(score, scoreSetting);
  const selectGameMvp = () => openMvpForm(context, gameId);
  const onPressPenaltyShootout = () => navigator.push('generalPenaltyShootout', { gameId });
  const onPressFinalScore = () => openFinalScore(context, gameId);
  // Play-by-play needs a lineup. With none, or an empty one, a message says so and the lineup
  // selection opens instead of the counter.
  function onPressEditInPlayByPlay() {
    if (score.lineups?.length) return navigator.showModal('playByPlay', { gameId, isModal: true });
    showSnackbar('emptyLineupsTitle');
    return navigator.showModal('selectLineups', { gameId, isModal: true });
  }
  // Gets the same handler as the menu item, so plays are resumed with the same lineup check. As a
  // hook it has to run on each render, ahead of the items and whether or not play-by-play is
  // offered.
  useLeftPlays(game, onPressEditInPlayByPlay);
  const all = [
    { isOffered: hasMvps, title: 'addMvp', letter: 'M', color: 1, run: selectGameMvp },
    { isOffered: hasShootout, title: 'generalPenaltyShootout', letter: 'P', color: 2, run: onPressPenaltyShootout },
    { isOffered: true, title: 'editFinalScoreButton', letter: 'F', color: 3, run: onPressFinalScore },
    { isOffered: hasPlayByPlay, title: 'editInPlayByPlay', letter: 'P', color: 4, run: onPressEditInPlayByPlay },
  ] as const;
  // The final score is always among these, so the list is never empty.
  const items = all.filter(({ isOffered }) => isOffered);
  // A menu with one item would cost a needless tap. The sole item is then the final score, so no
  // items are passed and the button runs that action directly.
  return <ActionButton items={items.length > 1 ? items : undefined} onPress={onPressFinalScore} />;
}
