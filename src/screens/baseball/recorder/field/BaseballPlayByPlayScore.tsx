/*
 * Puts the field together and decides what lies on it. The store's layer selects the step or
 * animation to show, and while no layer and no guide is open, the scorer can pitch, undo and press
 * players. A pitch opens the play picker. When a runner animation ends, the guide may follow.
 * Separate effects tell the scorer about an interrupted entry and about a last play undone
 * elsewhere.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import type { BaseballLineup, SituationPlayer } from '@/api/records';
import { showSnackbar } from '@/components/feedback/snackbar';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { countRunners } from '@/store/baseball/recorder/situation';
import { useStore } from '@/store/kit/hooks';
import { isSoftballTeam } from '@/store/shared/selectors';
import { BaseballBaserunningOption } from '../layers/BaseballBaserunningOption';
import { BaseballPlayByPlayBaserunningGuideAnimation } from '../layers/BaseballPlayByPlayBaserunningGuideAnimation';
import { BaseballPlayByPlayRunnerAnimation } from '../layers/BaseballPlayByPlayRunnerAnimation';
import { BaseballPlayByPlayRunnerOperation } from '../layers/BaseballPlayByPlayRunnerOperation';
import { BaseballSelectHomeRunDirection } from '../layers/BaseballSelectHomeRunDirection';
import { FieldingStep } from '../layers/FieldingStep';
import { BaseballSelectBaserunningsModal } from '../picker/BaseballSelectBaserunningsModal';
import { BaseballSelectPlayModal } from '../picker/BaseballSelectPlayModal';
import { isSecondTap } from '../picker/isSecondTap';
import { fielderActions, openPlayerActions, type PlayerActions } from '../playerActions';
import { useEditPlayer } from '../useEditPlayer';
import { Fielders } from './Fielders';
import { MatchupBar } from './MatchupBar';
import { PitchButton } from './PitchButton';
import { isPlayer } from './PlayerBadge';
import { RecorderField } from './RecorderField';
import { ScoringStatusBar } from './ScoringStatusBar';
import { UndoButtons } from './UndoButtons';
import { useFieldStore } from './useFieldStore';
import { useHasDH } from './useHasDH';

interface FieldProps extends ScreenContext {
  gameId: number;
}

/** The field, on which a game is recorded pitch by pitch. */
export function BaseballPlayByPlayScore({ gameId, ...context }: FieldProps) {
  const { actions, navigator, getState } = context;
  const next = useFieldStore(({ baseballPlays }) => baseballPlays.lastPlay.next); // stays the same while pitches are counted
  const { layer, hasPlays, isOurTop, teamName, opponentName, isSoftball } = useStore((state) => ({
    layer: state.baseballPlays.layer,
    hasPlays: state.baseballPlays.lastPlay.current.prevPlay.Valid,
    isOurTop: state.baseballGameSettings.data.half,
    teamName: state.event.data.teamName,
    opponentName: state.event.data.opponent?.name ?? t('opponent'),
    isSoftball: isSoftballTeam(state),
  }));
  const [isPicking, setPicking] = useState(false);
  const interruption = useStore(({ baseballPlays }) => baseballPlays.interruption);
  // An effect event sees the current isPicking without being a dependency. Otherwise opening or
  // closing the picker would run the effect again and repeat the message of an old interruption.
  const leaveAtBat = useEffectEvent(({ isAlwaysTold, isReset, isOwn }: NonNullable<typeof interruption>) => {
    // A reset is told in any case and its message stays. Other interruptions are told if the
    // picker was open or isAlwaysTold is set. The picker is closed last, after isPicking has been
    // read.
    if (isReset) showSnackbar('label.playsReset', { stays: true });
    else if (isPicking || isAlwaysTold) showSnackbar(isOwn ? 'notSaved.afterOwnPlay' : 'notSaved.outdatedPlay');
    setPicking(false);
  });
  useEffect(() => {
    if (interruption) leaveAtBat(interruption);
  }, [interruption]);
  const { id: lastId, nextPlay } = useStore(({ baseballPlays }) => baseballPlays.lastPlay.current);
  // Valid has to be checked first, as Int64 alone does not say whether there is a next play.
  const isUndoneByOthers = useStore(
    ({ baseballPlays }) => nextPlay.Valid && nextPlay.Int64 === baseballPlays.droppedPlay,
  );
  // The id of the last play as of the previous run of the effect. It starts at 0, so the first id
  // to arrive is not taken for a step back.
  const shownId = useRef(0);
  useEffect(() => {
    // The message needs a step back as well as the match. If play 12 was shown, and now 11 is last
    // with 12 as its next and dropped play, it appears. The ref is updated afterwards, or the
    // comparison would be with the new id itself.
    if (isUndoneByOthers && lastId < shownId.current) showSnackbar('label.lastPlayUndone');
    shownId.current = lastId;
  }, [lastId, isUndoneByOthers]);
  const [editForm, edit] = useEditPlayer('field', gameId);
  const [hasGuide, setGuide] = useState(false);

  // The two flags are equal when we bat: both true in the top half of a game where we bat first,
  // both false in the bottom half of one where we bat second.
  const isBatting = next.half === isOurTop;
  const battingSide = isBatting ? 'us' : 'opponent';
  const fieldingSide = isBatting ? 'opponent' : 'us';
  const hasDH = useHasDH(gameId, fieldingSide, next);

  // The offered actions are spread last, so each caller adds what suits the role, such as the kind
  // of substitution, to the same basic call.
  const openActions = (player: BaseballLineup, side: 'us' | 'opponent', offered: PlayerActions) =>
    openPlayerActions({ navigator, getState, gameId, side, player, edit: () => edit(player, side), ...offered });
  const fillPosition = (position: number) =>
    navigator.push('baseballSelectSetPositionIn', { gameId, side: fieldingSide, position });
  // An empty place can be pressed too. It leads to filling that position, whereas a player opens
  // the menu of actions.
  const onPressFielder = (position: number, player: SituationPlayer) =>
    isPlayer(player) ? openActions(player, fieldingSide, fielderActions(position)) : fillPosition(position);
  // The pitcher in the matchup bar has no position passed along, so an empty one is filled as
  // position 1.
  const onPressPitcher = (pitcher: SituationPlayer) =>
    isPlayer(pitcher) ? openActions(pitcher, fieldingSide, { substitution: 'reliefPitcher' }) : fillPosition(1);
  // With no batter there is no position to fill, so the batting side's lineup screen opens to pick
  // a single player.
  const onPressBatter = (batter: SituationPlayer) =>
    isPlayer(batter)
      ? openActions(batter, battingSide, { substitution: 'pinchHitter' })
      : navigator.push(battingSide === 'us' ? 'baseballSelectLineups' : 'baseballSelectOpponentLineups', {
          gameId,
          single: true,
          saves: true,
        });
  // The second tap of a quick pair is dropped. A pitch needs both a batter and a pitcher, and
  // without either a message appears in place of the picker.
  function pitch(event: GestureResponderEvent) {
    if (isSecondTap('pitch', event)) return;
    if (next.batter.id && next.pitcher.id) setPicking(true);
    else showSnackbar('errorSetBatterOrPitcher');
  }

  /** The demonstration of dragging a runner follows each play that leaves one on base, until the scorer turns it off. */
  function endAnimation() {
    // Read before the closing action runs, while the layer and the last play are read after it.
    // getState is used because values from the render would still be those from before the action.
    const wasDragged = !!getState().baseballPlays.baserunningsOperation;
    actions.closeBaseballRunningAnimation();
    const { layer: nextLayer, lastPlay, baseballBaserunningGuideStorage: isOff } = getState().baseballPlays;
    // The guide opens only if no other layer follows, the runners were not dragged in this play,
    // the scorer has not turned it off and a runner is on base.
    if (!nextLayer && !wasDragged && !isOff && countRunners(lastPlay.next)) setGuide(true);
  }
  function closeGuide(isNeverShownAgain: boolean) {
    if (isNeverShownAgain) actions.setBaseballBaserunningGuide();
    setGuide(false);
  }

  const us = { name: teamName, runs: next.totalRunsUs };
  const opponent = { name: opponentName, runs: next.totalRunsOpponent };
  // While this is false the pitch and undo buttons are gone and the matchup bar is dimmed and
  // ignores touches. Runners stay on the field in the home run layer as well, where the direction
  // is still being chosen.
  const isFree = !layer && !hasGuide;
  return (
    <View style={s.page}>
      <ScoringStatusBar teams={isOurTop ? [us, opponent] : [opponent, us]} isTop={next.half} />
      <RecorderField>
        {(layout) => (
          <>
            {layer !== 'fielding' && (
              <Fielders
                layout={layout}
                next={next}
                isOurs={!isBatting}
                isSoftball={isSoftball}
                hasDH={hasDH}
                onPress={onPressFielder}
              />
            )}
            {isFree && (
              <>
                <PitchButton layout={layout} isSoftball={isSoftball} isPulsing={!hasPlays} onPress={pitch} />
                <UndoButtons />
              </>
            )}
            {(isFree || layer === 'homeRun') && (
              <BaseballPlayByPlayRunnerOperation
                layout={layout}
                next={next}
                isOurs={isBatting}
                onPressRunner={(runner) => openActions(runner, battingSide, { substitution: 'pinchRunner' })}
              />
            )}
            {(layer === 'runners' || layer === 'runnerOptions') && (
              <BaseballPlayByPlayRunnerAnimation
                layout={layout}
                isOurs={isBatting}
                isSoftball={isSoftball}
                onEnd={endAnimation}
              />
            )}
            {layer === 'fielding' && <FieldingStep layout={layout} next={next} isSoftball={isSoftball} />}
            {layer === 'runnerOptions' && <BaseballBaserunningOption layout={layout} isOurs={isBatting} />}
            {layer === 'homeRun' && <BaseballSelectHomeRunDirection layout={layout} />}
            {hasGuide && <BaseballPlayByPlayBaserunningGuideAnimation layout={layout} onClose={closeGuide} />}
          </>
        )}
      </RecorderField>
      <View pointerEvents={isFree ? 'auto' : 'none'} style={!isFree && s.inactive}>
        <MatchupBar next={next} isSoftball={isSoftball} onPressBatter={onPressBatter} onPressPitcher={onPressPitcher} />
      </View>
      <BaseballSelectPlayModal isOpen={isPicking} isSoftball={isSoftball} onClose={() => setPicking(false)} />
      <BaseballSelectBaserunningsModal />
      {editForm}
    </View>
  );
}

/**
 * Only the look of the inactive bar is set here. The touches are blocked by pointerEvents in the
 * markup.
 */
const s = StyleSheet.create({
  page: { flex: 1 },
  inactive: { opacity: 0.5 },
});
