/*
 * Lets the user pick a player and writes the choice to the store path named in the route, then
 * goes back. The flag for the opponent's side selects the slice, the texts and the route for
 * adding players, while useGamePlayers loads the matching list. The row that is already chosen is
 * found by reading the same path that a pick writes to.
 */
import type { GamePlayer } from '@/api/records';
import { List } from '@/components/lists/List';
import { PersonRow } from '@/components/rows/ItemRow';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import type { GamePlayerChoice, MemberChoice } from '@/screens/shared/scoreEntries/entryKind';
import { useGamePlayers } from '@/screens/shared/scores/useGamePlayers';
import { useOwnScore } from '@/screens/shared/scores/useOwnScore';
import { useField } from '@/store/kit/hooks';
import type { FormPath } from '@/store/kit/types';

/**
 * What differs between the two sides is kept together. As const preserves the literal names, so
 * slices, routes and text keys stay checked by type.
 */
const sides = {
  own: {
    slice: 'players',
    addRoute: 'individualSportsAddPlayers',
    empty: { title: 'emptyPlayersTitle', content: 'emptyPlayersContent', button: 'emptyPlayersButtonText' },
  },
  opponent: {
    slice: 'opponentPlayers',
    addRoute: 'individualSportsAddOpponentPlayers',
    empty: {
      title: 'emptyOpponentPlayersTitle',
      content: 'emptyOpponentPlayersContent',
      button: 'emptyOpponentPlayersButtonText',
    },
  },
} as const;

interface SelectMemberParams {
  gameId: number;
  /** The store path that receives the chosen `GamePlayer`. One of ours is also a `MemberChoice`. */
  model: FormPath;
  /**
   * Missing counts as false, which offers our own players.
   */
  isSelectOpponentPlayer?: boolean;
}

/** Picks one of the players of an individual sport's game, ours or the opponent's. */
export const NetSportsSelectMember: Screen<SelectMemberParams> = ({ route, ...context }) => {
  const { gameId, model, isSelectOpponentPlayer = false } = route;
  const side = sides[isSelectOpponentPlayer ? 'opponent' : 'own'];
  const { placeholder } = useOwnScore(context, gameId);
  const { players, isLoaded, error, load } = useGamePlayers(gameId, isSelectOpponentPlayer);
  useOwnRecord(side.slice, gameId, { load });
  const [chosen, choose] = useField<Partial<GamePlayerChoice & MemberChoice> | undefined>(model);
  if (placeholder) return placeholder;

  // The path may hold either kind of choice. A value without playerId is recognised by its
  // teamMemberId.
  const chosenId = chosen?.playerId ?? chosen?.teamMemberId;
  function pick(player: GamePlayer) {
    const member = { teamMemberId: player.playerId, userName: player.playerName };
    // One of ours is stored under both sets of names: player 12 gets playerId 12 and teamMemberId
    // 12. An opponent's player is stored as it came.
    choose(isSelectOpponentPlayer ? player : { ...player, ...member });
    void context.navigator.pop();
  }
  // Loading is claimed only while there is nothing else to show: no finished load, no error and no
  // players.
  return (
    <List
      of={{ loaded: isLoaded, loading: !isLoaded && !error && !players.length, error }}
      groups={[{ title: t('player'), rows: players }]}
      row={(player) => (
        <PersonRow
          person={{
            ...player,
            userName: player.playerName,
            userProfileImage: { Valid: true, String: player.playerProfileImage },
          }}
          selected={player.playerId === chosenId}
          onPress={() => pick(player)}
        />
      )}
      empty={side.empty}
      onAdd={() => context.navigator.push(side.addRoute, { gameId })}
      onRefresh={load}
    />
  );
};
