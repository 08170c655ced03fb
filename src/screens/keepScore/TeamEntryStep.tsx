import { useEffect } from 'react';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { PageHeader } from '@/components/layout/PageHeader';
import { getProgress } from '@/navigation/keepScoreSteps';
import type { ScreenProps } from '@/navigation/screen';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useNextButton } from '@/screens/shared/scores/wizardSteps';
import { WeatherHint } from '@/screens/shared/teamInfo/hints';
import { TeamEntryPickerList } from '@/screens/shared/teamInfo/TeamEntryPickerList';
import {
  addEntryRoutes,
  type TeamEntry,
  type TeamEntryKind,
  teamEntryKeyOf,
} from '@/screens/shared/teamInfo/teamEntries';
import { teamEntryActions } from '@/screens/shared/teamInfo/teamEntryActions';
import { useCreatedEntry } from '@/screens/shared/teamInfo/useCreatedEntry';
import { useEntries } from '@/screens/shared/teamInfo/useEntries';
import { useStore, useTurnedTrue } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';

/** The first row; for seasons, that of the tournament whose scores were opened last. */
function getDefaultEntry(kind: TeamEntryKind, state: RootState): TeamEntry | undefined {
  const rows = state[`${teamEntryKeyOf(kind)}s`].data;
  const seasonId = kind === 'Season' && state.tournamentScores.selectedSeasonId;
  return seasonId ? rows.find(({ id }) => id === seasonId) : rows[0];
}

interface TeamEntryStepProps extends ScreenProps {
  kind: TeamEntryKind;
  onNext: () => unknown;
  /** Shows a spinner in place of the list. */
  busy?: boolean;
}

/** Picks the game's location, opponent, season or tournament. A second tap deselects, except for the opponent. */
export function TeamEntryStep({ kind, onNext, busy, route, ...context }: TeamEntryStepProps) {
  const { actions, getState } = context;
  const { fill, whenInView } = useOwnForm(['event']);
  const key = teamEntryKeyOf(kind);
  const choose = (entry: TeamEntry | undefined) => actions.change(`event.formData.${key}`, entry);

  const entries = useEntries(kind);

  // The form has the field, even if undefined, once a choice was made. So "none" stays when the user comes back.
  // A saved game gets no default: this step is still open while "Edit Game Details" loads the same list.
  function checkChoice() {
    const state = getState();
    const { formData } = state.event;
    const { data, query } = state[`${key}s`];
    if (formData.id || query) return;
    const chosen = formData[key];
    const entry = key in formData ? undefined : getDefaultEntry(kind, state);
    if (entry) fill(() => choose(entry));
    if (chosen && !data.some(({ id }) => id === chosen.id)) choose(undefined); // deleted in the meantime
  }
  useTurnedTrue(
    (state) => state[`${key}s`].loaded && !state[`${key}s`].loading,
    () => whenInView(checkChoice), // a link's page over this one has the event slice to itself
  );
  useCreatedEntry(kind, {
    picked: ({ event }) => event.formData[key]?.id,
    select(state) {
      const { names } = state.route;
      const next = names[names.lastIndexOf(route.name) + 1];
      // Else it was added in another form, which a link has opened over this step.
      if (!next || next === addEntryRoutes[kind]) whenInView(() => choose(state[key].data as TeamEntry));
    },
  });

  const { isLoading, chosenId, markedId } = useStore((state) => ({
    isLoading: !!state[`${key}s`].loading,
    chosenId: state.event.formData[key]?.id,
    markedId: state[`${key}s`].data.find(({ selected }) => selected)?.id,
  }));
  useEffect(() => {
    if (markedId !== chosenId) teamEntryActions(kind, actions).select(chosenId);
  }, [actions, kind, chosenId, markedId]);

  // Before the list has loaded, the user hasn't seen the default that they would agree to.
  useNextButton(onNext, isLoading || busy || (kind === 'Opponent' && !chosenId));

  const pick = (entry: TeamEntry) =>
    choose(kind !== 'Opponent' && getState().event.formData[key]?.id === entry.id ? undefined : entry);
  return (
    <>
      <PageHeader title={`select${kind}`} step={getProgress(route.name)} />
      {busy ? (
        <LoadingSpinner />
      ) : (
        <TeamEntryPickerList
          {...context}
          kind={kind}
          Hint={kind === 'Location' ? WeatherHint : undefined}
          entries={entries}
          pickedId={chosenId}
          onPick={pick}
        />
      )}
    </>
  );
}
