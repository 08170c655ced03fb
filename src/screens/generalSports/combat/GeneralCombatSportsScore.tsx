/*
 * Shows a game's result card with the list of its bouts beneath, and a button that adds the next
 * bout while there are places left. The open game is read once and handed down, so the card, the
 * rows and the button agree on its score and settings. The number of bouts follows from the
 * settings, which are opened from the competition row. Where that row stands depends on whether
 * the score is new, and on whether the picked players need a team match.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { ActionButton } from '@/components/buttons/ActionButton';
import { Note } from '@/components/layout/Form';
import { ScrollPage } from '@/components/layout/ScrollPage';
import { LinkRow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import { openFinalScore } from '@/navigation/openers/openFinalScore';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { ComparisonRow } from '@/screens/shared/scoreEntries/ComparisonRow';
import { openEntry, openEntryForm } from '@/screens/shared/scoreEntries/entryActions';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { SavingNotice } from '@/screens/shared/scoreEntries/SavingNotice';
import { useOpenGame } from '@/screens/shared/scoreEntries/useGame';
import { GameMatchupCard } from '@/screens/shared/scores/GameMatchupCard';
import { ScorePicture } from '@/screens/shared/scores/ScorePicture';
import { boutCount, combatSportPosition } from '@/sports/periods';
import { combatSportMatchupResult, combatSportScoreText } from '@/sports/scoreHelpers';
import { useStore } from '@/store/kit/hooks';
import { boutKind, boutPlayers, boutPoints } from './boutKind';
import { PlayersFailedNotice } from './PlayersFailedNotice';

/** The matchup page of a combat sport: the result, and the bouts, which are added one by one. */
export const GeneralCombatSportsScore: Screen<{ isHiddenReactionBoard?: boolean }> = (props) => {
  const { route, ...context } = props;
  const game = useOpenGame();
  if (!game) return null;
  const { score, scoreSetting, gameSettings } = game;
  // Under another route name, as in the wizard, the page counts as new however old the score is,
  // so the competition row stays within reach there.
  const isNew = score.new || route.name !== 'score';
  return (
    <>
      <PlayersFailedNotice gameId={score.gameId} />
      <ScrollPage>
        <ScorePicture>
          <GameMatchupCard
            {...props}
            score={score}
            periodName={scoreSetting.periodName ?? ''}
            periodNum={boutCount(gameSettings)}
            isHiddenReactionBoard={route.isHiddenReactionBoard}
            onPressScore={() => openFinalScore(context, score.gameId)}
          />
          {/* Later it is in the score's menu. */}
          {isNew && <CompetitionRow {...context} game={game} />}
          <View style={{ marginTop: 16 }}>
            <GeneralCombatSportsMatchups {...context} game={game} />
          </View>
        </ScorePicture>
        {!isNew && needsTeamMatch(game) && <CompetitionRow {...context} game={game} />}
      </ScrollPage>
      <SavingNotice />
      <AddBoutButton {...context} game={game} />
    </>
  );
};

type GameProps = ScreenContext & { game: Game };

/** A scorer who has picked several players needs a team match, which has a bout for each. */
const needsTeamMatch = ({ gameSettings, players, opponentPlayers }: Game) =>
  gameSettings.competition === 'individual' && Math.max(players.length, opponentPlayers.length) > 1;

/**
 * The note depends on the larger side, so two players against one are enough to show it. It goes
 * away once the game is a team match.
 */
function CompetitionRow({ game, navigator }: GameProps) {
  const { score, gameSettings } = game;
  return (
    <>
      <LinkRow
        label="competitionType"
        value={t(gameSettings.competition === 'team' ? 'teamCompetition' : 'individualCompetition')}
        onPress={() => navigator.showModal('editGeneralCombatSportsGameSettings', { gameId: score.gameId })}
      />
      {needsTeamMatch(game) && <Note>{t('label.chooseTeamCompetition')}</Note>}
    </>
  );
}

function GeneralCombatSportsMatchups({ game, ...context }: GameProps) {
  const { sportId, matchups } = game.score;
  return matchups?.map((bout, index) => {
    // Points and players are looked up by the bout's number and not by its index, since the listed
    // bouts may have gaps between their numbers.
    const [ours, theirs] = boutPoints(game.score, bout.period);
    const result = combatSportMatchupResult(ours, theirs);
    const { player, opponentPlayer } = boutPlayers(game, bout.period);
    // The winner's side gets the value 1 and the other 0. In a level bout both get 0, as the
    // result is then neither a win nor a loss.
    const side = (name: string | undefined, entries: typeof ours, hasWon: boolean) => ({
      value: Number(hasWon),
      text: name ?? '',
      total: combatSportScoreText(sportId, entries),
    });
    return (
      <ComparisonRow
        key={bout.id}
        hasNames
        index={index}
        title={combatSportPosition(bout.period, game.gameSettings)}
        sides={[
          side(player?.playerName, ours, result === 'win'),
          side(opponentPlayer?.playerName, theirs, result === 'loss'),
        ]}
        onPressDetails={() => openEntry(context, game, boutKind(game), bout)}
      />
    );
  });
}

function AddBoutButton({ game, ...context }: GameProps) {
  const bouts = game.score.matchups ?? [];
  const count = boutCount(game.gameSettings);
  const left = count - bouts.length;
  // The number of free places when the button was last pressed. With five places and two bouts
  // listed it becomes 3, and the button waits if three entries are being saved. Once one of them
  // is listed, 2 are left, which no longer matches. The initial 0 matches no number at which the
  // button is shown.
  const [lastLeft, setLastLeft] = useState(0);
  // Until the bouts that are being saved are listed, there may be none left to add.
  const isWaiting = useStore(({ scoreEntry }) => lastLeft === left && scoreEntry.saving.length >= left);
  // This has to stay below the hooks, as React needs the same hooks to run on every render.
  if (left <= 0) return null;
  function add() {
    const kind = boutKind(game);
    const place = { gameId: game.score.gameId, resource: kind.resource };
    // The numbers are passed rather than their count: with bouts 1 and 3 listed, counting on would
    // give 3, which is taken.
    const taken = bouts.map(({ period }) => period);
    setLastLeft(left);
    openEntryForm(context, game, kind, kind.newForm(context.actions.findFreePeriod(place, taken, count), false));
  }
  return <ActionButton name="addGeneralCombatSportsMatchup" disabled={isWaiting} onPress={add} />;
}
