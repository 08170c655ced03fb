/*
 * Shows the open game from the store as a page: a shareable picture of the result on top, then one
 * comparison row per stat for the selected period. The game comes without an id from the route, so
 * the page stays empty until there is one, and the id handed to the openers and pushed screens is
 * read from the loaded score. `figuresOf` turns the score's nested arrays into what one side of a
 * row displays.
 */
import { useContext } from 'react';
import { View } from 'react-native';
import { ActionButton } from '@/components/buttons/ActionButton';
import { Button } from '@/components/buttons/Button';
import { ScrollPage } from '@/components/layout/ScrollPage';
import { t } from '@/i18n/t';
import { openFinalScore } from '@/navigation/openers/openFinalScore';
import { openMvpForm } from '@/navigation/openers/openMvpForm';
import type { Screen } from '@/navigation/screen';
import { ComparisonRow, percentText } from '@/screens/shared/scoreEntries/ComparisonRow';
import { FirstEntryHint } from '@/screens/shared/scoreEntries/FirstEntryHint';
import { PeriodTabs, usePeriod } from '@/screens/shared/scoreEntries/PeriodTabs';
import { SavingNotice } from '@/screens/shared/scoreEntries/SavingNotice';
import { useOpenGame } from '@/screens/shared/scoreEntries/useGame';
import { GameMatchupCard } from '@/screens/shared/scores/GameMatchupCard';
import { GameMvpPlayers } from '@/screens/shared/scores/GameMvpPlayers';
import { ScorePicture, ScorePictureContext } from '@/screens/shared/scores/ScorePicture';
import { onPressShareScore } from '@/screens/shared/sharing/share';
import { formatDuration } from '@/sports/scoreHelpers';
import type { LoadedScore } from '@/store/scores/scoreSlice';
import { periodLabelOf, periodsOf } from './periods';
import { type StatName, statNamesOf, stats } from './stats';

interface LacrosseScoreParams {
  /**
   * When true, the matchup card gets no press handler, so a tap on the score can't lead to the
   * final score form from here.
   */
  isNotEditableFinalScore?: boolean;
  isHiddenReactionBoard?: boolean;
}

/**
 * Rates and totals are both indexed by period, then by side. A missing rate counts as 0, whereas a
 * missing total stays undefined. A total that is a number is formatted as a duration; a list is
 * joined, so [3, 8] becomes "3 / 8".
 */
function figuresOf(score: LoadedScore, stat: StatName, period: number, side: 0 | 1) {
  const value = score[stats[stat].rates]?.[period]?.[side] ?? 0;
  const totals = score[stats[stat].totals];
  const total = Array.isArray(totals) ? totals[period]?.[side] : undefined;
  return {
    value,
    text: percentText(value),
    total: typeof total === 'number' ? formatDuration(total) : total?.join(' / '),
  };
}

/** The matchup page of a lacrosse game: the result, its MVPs and both sides' stats, period by period. */
export const LacrosseScore: Screen<LacrosseScoreParams> = (props) => {
  const { navigator, route } = props;
  const game = useOpenGame();
  // Hooks have to run in the same order on every render, so this one comes before the early return
  // and counts 0 periods while no game is there.
  const period = usePeriod(game?.score.scores.length ?? 0);
  const picture = useContext(ScorePictureContext);
  if (!game) return null;

  const { score, event } = game;
  const { gameId } = score;
  const share = () => {
    const tap = { screen: 'score', component: 'components/scores/lacrosse/index/Button' };
    // The picture function is looked up when the callback runs, not when the page renders, and
    // nothing is called if the ref is empty by then.
    onPressShareScore(event, score, () => picture.current?.(), tap);
  };
  return (
    <>
      <ScrollPage>
        <ScorePicture>
          <GameMatchupCard
            {...props}
            {...periodsOf(score)}
            score={score}
            isHiddenReactionBoard={route.isHiddenReactionBoard}
            onPressScore={route.isNotEditableFinalScore ? undefined : () => openFinalScore(props, gameId)}
          />
        </ScorePicture>
        <GameMvpPlayers navigator={navigator}>
          <View style={{ marginVertical: 16 }}>
            <PeriodTabs count={score.scores.length} label={periodLabelOf(score)} />
            <FirstEntryHint game={game} />
            {statNamesOf(score).map((stat, index) => (
              <ComparisonRow
                key={stat}
                index={index}
                title={t(stats[stat].label)}
                sides={[figuresOf(score, stat, period, 0), figuresOf(score, stat, period, 1)]}
                onPressDetails={() => navigator.push(stats[stat].list, { gameId })}
              />
            ))}
          </View>
          <Button text="shareScoreOnSns" onPress={share} />
        </GameMvpPlayers>
      </ScrollPage>
      <SavingNotice />
      <ActionButton
        items={[
          { title: 'addMvp', letter: 'M', color: 2, run: () => openMvpForm(props, gameId) },
          { title: 'editScore', letter: 'P', color: 1, run: () => navigator.push('selectTeam', { gameId }) },
        ]}
      />
    </>
  );
};
