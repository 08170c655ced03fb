// The pickers of both teams, for the batting order and for the bench.
import type { RosterMember, Rosters } from '@/api/records';
import { Empty } from '@/components/feedback/Empty';
import type { Group } from '@/components/lists/List';
import { t } from '@/i18n/t';
import type { Screen, ScreenProps } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { only, useStore } from '@/store/kit/hooks';
import { useGameRecord } from '../useLineup';
import { type PickerParams, PlayerPicker } from './PlayerPicker';

/**
 * Passed to RosterPicker as a prop, so the batting order and the bench share one picker and differ
 * only in how they group the same rosters.
 */
type RosterGroups = (rosters: Rosters) => Group<RosterMember>[];

const groupByAttendance: RosterGroups = ({ attendees, members, guests }) => [
  { title: t('attendees'), rows: attendees },
  { title: t('members'), rows: members },
  { title: t('guests'), rows: guests },
];
/** Within each group, those who attend the game come first. */
const groupByType: RosterGroups = ({ attendees, members, guests }) => {
  // The order of this spread matters: `filter` keeps it, so a coach from `attendees` is listed
  // above a coach from `members`.
  const all = [...attendees, ...members, ...guests];
  // The guest role wins over the member type: a row with role 'guest' and memberType 'player' goes
  // under 'guest' only. A row whose type isn't in this list appears in no group, so a new member
  // type has to be added here.
  return (['player', 'guest', 'coach', 'ob', 'family', 'staff'] as const).map((type) => ({
    title: t(type),
    rows: all.filter(({ role, memberType }) => (role === 'guest' ? 'guest' : memberType) === type),
  }));
};

interface RosterPickerProps extends ScreenProps<PickerParams> {
  groupRosters: RosterGroups;
}

function RosterPicker({ route, groupRosters, ...context }: RosterPickerProps) {
  const { actions } = context;
  const { gameId } = route;
  const load = () => actions.fetchBaseballRosters(gameId);
  // The `rosters` slice is read without a game id, so `isOwn` has to tell whether it belongs to
  // this game. While it is false, the picker is told that it is loading and gets no `updatedAt`.
  const isOwn = useOwnRecord('rosters', gameId, { load, refresh: load });
  const { data, loaded, loading, updatedAt, error } = useStore(({ rosters }) => rosters);
  return (
    <PlayerPicker
      {...context}
      {...only(route, 'gameId', 'bench', 'single', 'saves')}
      side="us"
      of={{ loaded, loading: loading || !isOwn, updatedAt: isOwn ? updatedAt : undefined, error }}
      groups={groupRosters(data)}
      empty={{ title: 'emptyRosterTitle', content: 'emptyRosterContent' }}
      reload={load}
      addTitle="addGuestToTeamMember"
      create={(guest) => actions.createGuestTeamMember(gameId, guest)}
    />
  );
}

/**
 * The opponent's id comes from the game record, and hooks can't follow an early return. The hooks
 * that need the id therefore live in OpponentMemberPicker, which is rendered only once there is
 * one.
 */
function OpponentPicker({ route, ...context }: ScreenProps<PickerParams>) {
  const { gameId } = route;
  const placeholder = useGameRecord('event', gameId, () => context.actions.fetchGameWithDetails(gameId));
  const opponentId = useStore(({ event }) => event.data.opponent?.id);
  // Has to come before the check below, or a game that isn't ready yet would be shown as having no
  // opponent.
  if (placeholder) return placeholder;
  if (!opponentId) return <Empty title="label.gameHasNoOpponent" />;
  return <OpponentMemberPicker {...context} route={route} opponentId={opponentId} />;
}

function OpponentMemberPicker({ route, opponentId, ...context }: ScreenProps<PickerParams> & { opponentId: number }) {
  const { actions } = context;
  const load = () => actions.fetchOpponentMembers(opponentId);
  // Keyed by the opponent, not the game: `gameId` is only handed on to PlayerPicker through the
  // route.
  const isOwn = useOwnRecord('opponentMembers', opponentId, { load, refresh: load });
  const { data, loaded, loading, updatedAt, error } = useStore(({ opponentMembers }) => opponentMembers);
  return (
    <PlayerPicker
      {...context}
      {...only(route, 'gameId', 'bench', 'single', 'saves')}
      side="opponent"
      of={{ loaded, loading: loading || !isOwn, updatedAt: isOwn ? updatedAt : undefined, error }}
      groups={[{ title: t('members'), rows: data }]}
      empty={{ title: 'emptyOpponentMemberTitle', content: 'emptyOpponentMemberContent' }}
      reload={load}
      addTitle="addBaseballOpponentMember"
      create={(player) => actions.createBaseballOpponentMember(opponentId, player)}
    />
  );
}

export const SelectBaseballLineups: Screen<PickerParams> = (props) => (
  <RosterPicker {...props} groupRosters={groupByType} />
);
export const SelectBaseballOpponentLineups: Screen<PickerParams> = OpponentPicker;

/**
 * The flags come after the spread, so they override fields of the same name in the route.
 */
const benchRoute = <R extends { gameId: number }>(route: R) => ({ ...route, bench: true, saves: true });
export const AddBaseballBenchMembers: Screen<{ gameId: number }> = ({ route, ...context }) => (
  <RosterPicker {...context} route={benchRoute(route)} groupRosters={groupByAttendance} />
);
export const AddBaseballOpponentBenchMembers: Screen<{ gameId: number }> = ({ route, ...context }) => (
  <OpponentPicker {...context} route={benchRoute(route)} />
);
