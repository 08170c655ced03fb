/*
 * Offers the lineup picker in two places: as a step of the score wizard, and as a screen of its
 * own that changes a game's lineup. Both read the ticks from the store, let `LineupPicker` change
 * and save them, and clear them afterwards. They differ in where the score comes from and where
 * they go next. Until there is a score, both show a placeholder and no button.
 */
import { type ReactNode, useLayoutEffect } from 'react';
import { PageHeader } from '@/components/layout/PageHeader';
import { getProgress } from '@/navigation/keepScoreSteps';
import type { Screen } from '@/navigation/screen';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useTopBar } from '@/navigation/useTopBar';
import { useOwnScore } from '@/screens/shared/scores/useOwnScore';
import { pushNextStep } from '@/screens/shared/scores/wizardSteps';
import { useStore } from '@/store/kit/hooks';
import { LineupPicker } from './LineupPicker';
import { type SavedGameParams, useSavedGame } from './useSavedGame';

/** Unsaved ticks are kept in `teamMembers.players`, so that they outlast going back and other interruptions. */
const useTicks = () => useStore(({ teamMembers }) => teamMembers.players).map((it) => ({ selected: true, ...it }));

/** The wizard's step. */
export const KeepScoreSelectLineups: Screen<SavedGameParams> = (context) => {
  const { actions, route } = context;
  const { gameId, score, placeholder } = useSavedGame(context);
  const ticks = useTicks();
  return (
    <>
      <PageHeader title="selectLineups" step={getProgress(route.name)} />
      {score ? (
        <LineupPicker
          {...context}
          score={score}
          button="nextNavButton"
          ticks={ticks}
          onChange={actions.setSelectedPlayers}
          isStep
          onSaved={() => {
            // The ticks are part of the saved lineup by now. Left in the store, they would be laid
            // over the lineup of whichever game is picked for next.
            actions.setSelectedPlayers([]);
            return pushNextStep(context, 'lineups', gameId);
          }}
        />
      ) : (
        <WithoutButton>{placeholder}</WithoutButton>
      )}
    </>
  );
};

interface SelectLineupsParams {
  gameId: number;
  /** Opened as a modal, which goes on to the play-by-play. */
  isModal?: boolean;
  /** With `isModal`: closes after saving instead. */
  isSaveButton?: boolean;
  /** Goes on to the goalies' picker. */
  selectGoalieLineups?: boolean;
}

/** A stats editor that has opened the picker lists the old lineup, so it closes too. */
const statsEditors = ['editIndividualStats', 'basketballEditIndividualStats'];

/** Changes the lineup of a game. */
export const SelectLineups: Screen<SelectLineupsParams> = (context) => {
  const { actions, navigator, route } = context;
  const { gameId, isModal, isSaveButton, selectGoalieLineups } = route;
  const { score, placeholder } = useOwnScore(context, gameId);
  const ticks = useTicks();
  const { isRestored } = useOwnForm(['teamMembers.players']);
  // A layout effect runs before the screen is painted, so ticks left by another picker don't flash
  // up. Restored ones are the user's own and stay.
  useLayoutEffect(() => {
    if (!isRestored()) actions.setSelectedPlayers([]);
  }, [actions, isRestored]);

  function leave() {
    actions.setSelectedPlayers([]);
    if (isModal && isSaveButton) return navigator.dismissModal();
    if (isModal) return navigator.push('playByPlay', { gameId, isModal });
    if (selectGoalieLineups) return navigator.push('selectGoalieLineups', { gameId });
    // `at(-2)` is the route below this one; without one, `''` matches no editor. From `score`,
    // `editIndividualStats`, `selectLineups`, two are popped and `score` is left.
    const isInEditor = statsEditors.includes(navigator.getCurrentRoutes().at(-2)?.name ?? '');
    return isInEditor ? navigator.popN(2) : navigator.pop();
  }
  // Has to follow the same order of cases as `leave`, so that the label fits what happens after
  // saving.
  const button =
    isModal && isSaveButton ? 'saveNavButton' : isModal || selectGoalieLineups ? 'nextNavButton' : 'doneNavButton';

  if (!score) return <WithoutButton>{placeholder}</WithoutButton>;
  return (
    <LineupPicker
      {...context}
      score={score}
      button={button}
      ticks={ticks}
      onChange={actions.setSelectedPlayers}
      onSaved={leave}
    />
  );
};

/**
 * A component of its own, because hooks can't be called conditionally and `LineupPicker` sets the
 * top bar itself once it is shown.
 */
function WithoutButton({ children }: { children: ReactNode }) {
  useTopBar({ right: [] });
  return children;
}
