// The players of an individual sport's game: two steps of the wizard, which also add players to a saved game.
import { useEffectEvent, useLayoutEffect, useState } from 'react';
import type { CreatedTeamMember, OpponentMemberRecord } from '@/api/records';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { PageHeader } from '@/components/layout/PageHeader';
import { useOnFocus } from '@/navigation/focus';
import { getProgress } from '@/navigation/keepScoreSteps';
import type { Screen, ScreenProps } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { OpponentPlayerPicker, OwnPlayerPicker } from '@/screens/shared/teamInfo/PlayerPicker';
import { useStore, useTurnedTrue } from '@/store/kit/hooks';
import type { Actions, RootState } from '@/store/kit/types';
import { pushNextStep } from './steps';

const sides = {
  own: {
    step: 'players',
    title: 'selectPlayers',
    Picker: OwnPlayerPicker,
    members: 'teamMembers',
    member: 'teamMember',
    fetchMembers: 'fetchTeamMembers',
    fetchPlayers: 'fetchPlayers',
    addPlayers: 'addGamePlayers',
    pickCreated: (actions: Actions, { teamMember }: RootState) =>
      actions.selectPlayerAfterCreated(teamMember.data as CreatedTeamMember),
  },
  opponent: {
    step: 'opponentPlayers',
    title: 'selectOpponent',
    Picker: OpponentPlayerPicker,
    members: 'opponentMembers',
    member: 'opponentMember',
    fetchMembers: 'fetchOpponentMembers',
    fetchPlayers: 'fetchOpponentPlayers',
    addPlayers: 'addGameOpponentPlayers',
    pickCreated: (actions: Actions, { opponentMember }: RootState) =>
      actions.selectOpponentPlayerAfterCreated(opponentMember.data as OpponentMemberRecord),
  },
} as const;
type Side = (typeof sides)[keyof typeof sides];

/** A newly created person is picked while fewer than this many are. */
const AUTO_PICK_LIMIT = 2;

interface PlayerListProps extends ScreenProps {
  side: Side;
  busy?: boolean;
  onNext: () => unknown;
}

/** Loads and shows one side's members. NEXT appears once somebody is picked. */
function PlayerList({ side, busy, onNext, route, ...context }: PlayerListProps) {
  const { actions, getState } = context;
  const { Picker, members } = side;
  const load = useEffectEvent(() => {
    actions.change(`${members}.query`, '');
    void actions[side.fetchMembers]();
  });
  useLayoutEffect(() => load(), []);
  // Saving the game again empties the list.
  useOnFocus(() => getState()[members].loaded || getState()[members].loading || actions[side.fetchMembers]());
  useTurnedTrue(
    (state) => state[side.member].created,
    (state) => state[members].players.length < AUTO_PICK_LIMIT && side.pickCreated(actions, state),
  );
  const hasPicks = useStore((state) => state[members].players.length > 0);
  useTopBar({ right: hasPicks ? [{ text: 'nextNavButton', disabled: busy }] : [], onPressAction: onNext });
  return (
    <>
      <PageHeader title={side.title} step={getProgress(route.name)} />
      {busy ? <LoadingSpinner /> : <Picker {...context} />}
    </>
  );
}

/** The picks replace the current game's players, so they begin as those. */
function AddPlayers({ side, ...context }: ScreenProps & { side: Side }) {
  const { actions, getState } = context;
  const [gameId] = useState(() => getState().event.data.id);
  const [status, setStatus] = useState<{ isLoaded?: boolean; error?: unknown }>({});
  async function load() {
    setStatus({});
    await actions[side.fetchPlayers]();
    const { loaded, error } = getState()[side.step];
    setStatus({ isLoaded: loaded, error });
  }
  useOnFocus(() => status.isLoaded || load());
  const { save, isSaving } = useSave({
    keys: [`${side.members}.players`],
    send: () => actions[side.addPlayers](gameId),
  });
  if (!status.isLoaded && status.error)
    return <ErrorView error={status.error} buttonText="retry" handleOnPress={load} />;
  if (!status.isLoaded) return <LoadingSpinner />;
  return <PlayerList {...context} side={side} busy={isSaving} onNext={save} />;
}

const screenOf =
  (side: Side): Screen =>
  (context) =>
    getProgress(context.route.name) ? (
      <PlayerList {...context} side={side} onNext={() => pushNextStep(context, side.step)} />
    ) : (
      <AddPlayers {...context} side={side} />
    );

export const KeepScoreSelectPlayers = screenOf(sides.own);
export const KeepScoreSelectOpponentMembers = screenOf(sides.opponent);
