/*
 * Builds the first score page of football and futsal with one factory, whose argument changes only
 * what the shared picture contains. The page takes the open game, wraps its final score card in
 * ScorePicture and lists the score board, entries, MVPs, summary and share button below it. A tap
 * on the final score and the button for an unscored game both lead to the same editor.
 */
import { useContext } from 'react';
import { View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { Form } from '@/components/layout/Form';
import { WeatherObservationView } from '@/components/weather/WeatherObservationView';
import { useIsLate } from '@/navigation/latePlaces';
import { openFinalScore } from '@/navigation/openers/openFinalScore';
import type { Screen } from '@/navigation/screen';
import { SavingNotice } from '@/screens/shared/scoreEntries/SavingNotice';
import { useOpenGame } from '@/screens/shared/scoreEntries/useGame';
import { KeepScoreButton } from '@/screens/shared/scores/KeepScoreButton';
import { ScorePicture, ScorePictureContext } from '@/screens/shared/scores/ScorePicture';
import { onPressShareScore } from '@/screens/shared/sharing/share';
import { useStore } from '@/store/kit/hooks';
import { EntrySections } from './entries/sections';
import { FinalScoreCard } from './FinalScoreCard';
import { GameMvp } from './GameMvp';
import { GameSummary } from './GameSummary';
import { ScoreBoard } from './ScoreBoard';

const SHARE_TAP = { screen: 'score', component: 'components/scores/score/Button' };

/** The score screen's first page. `shared` says how much of it the shared picture shows. */
const matchupPageOf =
  (shared: 'card' | 'cardAndDetails'): Screen =>
  (props) => {
    const game = useOpenGame();
    const picture = useContext(ScorePictureContext);
    // Asks whether the list has been loaded, not whether it has rows: a loaded but empty list goes
    // into the futsal picture too.
    const hasMvps = useStore(({ gameMvp }) => gameMvp.loaded);
    // Picks one of the two places for the MVPs below: before the summary, or at the very end. The
    // conditions are opposites, so the section stands on the page once.
    const areMvpsLast = useIsLate(hasMvps);
    // The hooks stand above this return because React needs the same hooks on each render, with or
    // without a game.
    if (!game) return null;
    const { score, event } = game;
    const editFinalScore = () => openFinalScore(props, score.gameId);
    // The ref is read at the tap, not while rendering, and gives undefined if no picture function
    // has been set by then.
    const share = () => onPressShareScore(event, score, () => picture.current?.(), SHARE_TAP);
    const mvps = <GameMvp {...props} game={game} />;
    const details = (
      <>
        <ScoreBoard {...props} game={game} />
        <EntrySections {...props} game={game} />
      </>
    );
    return (
      <>
        <Form>
          <ScorePicture
            more={
              shared === 'cardAndDetails' && (
                <>
                  {details}
                  {hasMvps && mvps}
                </>
              )
            }
          >
            <FinalScoreCard {...props} game={game} onPressFinalScore={editFinalScore} />
          </ScorePicture>
          {score.new && <KeepScoreButton onPress={editFinalScore} />}
          {details}
          {!areMvpsLast && mvps}
          <GameSummary {...props} game={game} />
          <View style={{ marginTop: 16, gap: 16 }}>
            {event.weatherObservation && <WeatherObservationView isCard of={event.weatherObservation} />}
            <View style={{ marginHorizontal: 16 }}>
              <Button text="shareScoreOnSns" onPress={share} />
            </View>
          </View>
          {areMvpsLast && mvps}
        </Form>
        <SavingNotice />
      </>
    );
  };

/**
 * The factory is called at module level so that each page keeps one component type. A call during
 * a render would make a new type and remount the page.
 */
export const FootballScore = matchupPageOf('card');
export const FutsalScore = matchupPageOf('cardAndDetails');
