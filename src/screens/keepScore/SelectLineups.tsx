import { type ReactNode, useState } from 'react';
import { PageHeader } from '@/components/layout/PageHeader';
import { getProgress } from '@/navigation/keepScoreSteps';
import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { useOwnScore } from '@/screens/shared/scores/useOwnScore';
import { useStore } from '@/store/kit/hooks';
import { currentEventId } from '@/store/shared/paths';
import type { ChosenPlayer } from '@/store/teams/teamMembers';
import { LineupPicker } from './LineupPicker';
import { pushNextStep } from './steps';
import { useSavedGame } from './useSavedGame';

/** The wizard's step. Unsaved ticks are kept in `teamMembers.players`, so that they outlast going back. */
export const KeepScoreSelectLineups: Screen = (context) => {
  const { actions, route } = context;
  const { score, placeholder } = useSavedGame(context);
  const kept = useStore(({ teamMembers }) => teamMembers.players);
  const [ticked, setTicked] = useState<readonly ChosenPlayer[] | undefined>(kept.length ? kept : undefined);
  const change = (next?: ChosenPlayer[]) => {
    setTicked(next);
    actions.setSelectedPlayers(next ?? []);
  };
  return (
    <>
      <PageHeader title="selectLineups" step={getProgress(route.name)} />
      {score ? (
        <LineupPicker
          {...context}
          score={score}
          button="nextNavButton"
          ticked={ticked}
          onChange={change}
          onSaved={() => {
            change(undefined);
            return pushNextStep(context, 'lineups');
          }}
        />
      ) : (
        <WithoutButton>{placeholder}</WithoutButton>
      )}
    </>
  );
};

interface SelectLineupsParams {
  /** Opened as a modal, which goes on to the play-by-play. */
  isModal?: boolean;
  /** With `isModal`: closes after saving instead. */
  isSaveButton?: boolean;
  /** Goes on to the goalies' picker. */
  selectGoalieLineups?: boolean;
}

/** A stats editor that has opened the picker lists the old lineup, so it closes too. */
const statsEditors = ['editIndividualStats', 'basketballEditIndividualStats'];

/** Changes the lineup of the current game. */
export const SelectLineups: Screen<SelectLineupsParams> = (context) => {
  const { navigator, route } = context;
  const { isModal, isSaveButton, selectGoalieLineups } = route;
  const [gameId] = useState(() => currentEventId(context.getState()));
  const { score, placeholder } = useOwnScore(context, gameId);
  const [ticked, setTicked] = useState<ChosenPlayer[]>();

  function leave() {
    setTicked(undefined);
    if (isModal && isSaveButton) return navigator.dismissModal();
    if (isModal) return navigator.push('playByPlay', { gameId, isModal });
    if (selectGoalieLineups) return navigator.push('selectGoalieLineups', { gameId });
    const isInEditor = statsEditors.includes(navigator.getCurrentRoutes().at(-2)?.name ?? '');
    return isInEditor ? navigator.popN(2) : navigator.pop();
  }
  const button =
    isModal && isSaveButton ? 'saveNavButton' : isModal || selectGoalieLineups ? 'nextNavButton' : 'doneNavButton';

  if (!score) return <WithoutButton>{placeholder}</WithoutButton>;
  return (
    <LineupPicker {...context} score={score} button={button} ticked={ticked} onChange={setTicked} onSaved={leave} />
  );
};

function WithoutButton({ children }: { children: ReactNode }) {
  useTopBar({ right: [] });
  return children;
}
