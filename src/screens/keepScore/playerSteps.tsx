// The players of an individual sport's game: two steps of the wizard, which also add players to a saved game.
import type { CreatedTeamMember, OpponentMemberRecord } from '@/api/records';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { PageHeader } from '@/components/layout/PageHeader';
import { useOnFirstFocus } from '@/navigation/focus';
import { getProgress } from '@/navigation/keepScoreSteps';
import type { Screen, ScreenProps } from '@/navigation/screen';
import { hasFailed, useOnRetry } from '@/navigation/useOwnRecord';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useLineupQuestion } from '@/screens/shared/scores/useLineupQuestion';
import { pushNextStep } from '@/screens/shared/scores/wizardSteps';
import { OpponentPlayerPicker, OwnPlayerPicker } from '@/screens/shared/teamInfo/PlayerPicker';
import { usePickedPlayers } from '@/screens/shared/teamInfo/usePickedPlayers';
import { useStore, useTurnedTrue } from '@/store/kit/hooks';
import type { Actions, RootState } from '@/store/kit/types';
import { takenOutPlayers } from '@/store/shared/playersSaves';

/**
 * Whatever differs between the two sides is kept here as slice, step and action names, so one set
 * of components serves both. `as const` keeps the names literal, which lets `state[side.members]`
 * and `actions[side.fetchMembers]` type-check.
 */
const sides = {
  own: {
    step: 'players',
    title: 'selectPlayers',
    Picker: OwnPlayerPicker,
    members: 'teamMembers',
    member: 'teamMember',
    fetchMembers: 'fetchTeamMembers',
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
  onNext: () => unknown;
}

/** Loads and shows one side's members. NEXT appears once somebody is picked. */
function PlayerList({ side, onNext, route, ...context }: PlayerListProps) {
  const { actions } = context;
  const { Picker, members } = side;
  useOnFirstFocus(actions[side.fetchMembers]);
  useOnRetry((state) => hasFailed(state[members]), actions[side.fetchMembers]);
  // The limit is compared with the picks at the moment `created` turns true: with one player
  // picked, 1 < 2 holds and the new one is picked too; with two, nothing is picked automatically.
  useTurnedTrue(
    (state) => state[side.member].created,
    (state) => state[members].players.length < AUTO_PICK_LIMIT && side.pickCreated(actions, state),
  );
  const hasPicks = useStore((state) => state[members].players.length > 0);
  useTopBar({ right: hasPicks ? [{ text: 'nextNavButton' }] : [], onPressAction: onNext });
  return (
    <>
      <PageHeader title={side.title} step={getProgress(route.name)} />
      <Picker {...context} />
    </>
  );
}

/** The picks replace the game's players, so they begin as those. */
function AddPlayers({ side, gameId, ...context }: ScreenProps & { side: Side; gameId: number }) {
  const { actions, getState } = context;
  const isBeingSaved = usePickedPlayers(gameId);
  // `fill` does nothing because the picks live in the members slice, not in form fields; only the
  // loading of the game's players is needed here.
  useRecordForm(side.step, gameId, { fill() {}, load: () => actions.fetchGamePlayers(gameId) });
  // For the own side the keys come out as `teamMembers.players` and `players`, for the opponent as
  // `opponentMembers.players` and `opponentPlayers`.
  const { save } = useSave({
    keys: [`${side.members}.players`, side.step],
    isSingle: true,
    send: () => actions[side.addPlayers](gameId),
  });
  const askAboutLosses = useLineupQuestion(context, gameId);
  // The state is read when NEXT is pressed, so the question covers the picks as they are then.
  // Only the own side can report players taken out; the opponent's side passes an empty list. The
  // comparison is by identity, so `side` must be the object from `sides`, not a copy.
  const askAndSave = () => askAboutLosses(side === sides.own ? takenOutPlayers(getState(), gameId) : [], save);
  // The spinner replaces the whole list, which unmounts it along with its NEXT handler, and its
  // hooks start afresh when it returns.
  return isBeingSaved ? <LoadingSpinner /> : <PlayerList {...context} side={side} onNext={askAndSave} />;
}

interface PlayersParams {
  /** A saved game, to which players are added. Without it, the screen is a step of the wizard. */
  gameId?: number;
}

/**
 * Call this at module level only: each call makes a new component type, so calling it during a
 * render would remount the screen and lose its local state.
 */
const screenOf =
  (side: Side): Screen<PlayersParams> =>
  (context) => {
    const { gameId } = context.route;
    // The saved-game hooks sit in a component of their own, so they run only when there is an id
    // and no hook is called conditionally. An id of 0 counts as no game.
    return gameId ? (
      <AddPlayers {...context} side={side} gameId={gameId} />
    ) : (
      <PlayerList {...context} side={side} onNext={() => pushNextStep(context, side.step)} />
    );
  };

export const KeepScoreSelectPlayers = screenOf(sides.own);
export const KeepScoreSelectOpponentMembers = screenOf(sides.opponent);
