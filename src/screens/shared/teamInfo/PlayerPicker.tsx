/*
 * One generic picker draws the list, the search and the strip of picked players, and two thin
 * components connect it to the team's own members and to the opponent's. They turn store rows into
 * a common `Player` and pass in the actions. Picks live in the store slice, apart from the rows,
 * so a search can replace the rows without losing them. On focus the picks are ticked again in the
 * rows.
 */
import { useContext } from 'react';
import { showSnackbar } from '@/components/feedback/snackbar';
import { avatarURL } from '@/components/icons/Avatar';
import { useLateContent } from '@/components/layout/lateContent';
import { List } from '@/components/lists/List';
import { ItemRow } from '@/components/rows/ItemRow';
import { type TextKey, t } from '@/i18n/t';
import { useOnFocus } from '@/navigation/focus';
import type { ScreenContext } from '@/navigation/screen';
import { FormHostContext } from '@/navigation/useOwnForm';
import { sportFamily } from '@/sports/families';
import { only, useAppStore, useStore, useTurnedTrue } from '@/store/kit/hooks';
import { reload } from '@/store/kit/reload';
import { thumbnail } from '@/utils/images';
import { PickedPlayers } from './PickedPlayers';
import { useSharedList } from './useSharedList';

/**
 * The common shape that both kinds of store rows are turned into for drawing.
 */
interface Player {
  id: number;
  name: string;
  about?: string;
  picture?: string;
  selected?: boolean;
}
type PlayerRow = Pick<Player, 'id' | 'selected'>;
interface PickerProps<Row extends PlayerRow> {
  /**
   * Part of the text keys: "Players" gives `emptyPlayersTitle`, for example.
   */
  texts: 'Players' | 'OpponentPlayers';
  placeholder: TextKey;
  /** The slice of the rows. */
  members: 'teamMembers' | 'opponentMembers';
  /**
   * The slice of the add form. When its `created` turns true, the list is loaded again.
   */
  member: 'teamMember' | 'opponentMember';
  /**
   * `rows` are what the list shows now, while `players` are the picks, which may include some that
   * the search has filtered out.
   */
  rows: readonly Row[];
  players: readonly Row[];
  /** Called for each row that is drawn, so that the list can tell which have changed. */
  toPlayer: (row: Row) => Player;
  search: (text: string) => unknown;
  refresh: () => unknown;
  /** Ticks the rows of those who are picked here. Another form's picker may have ticked its own. */
  tickPicked: () => unknown;
  /** Toggles the row's selection. */
  toggle: (row: number) => unknown;
  /**
   * Takes an id where `toggle` takes a row index, because a picked player may have no row in the
   * current search.
   */
  unpick: (id: number) => unknown;
  add: () => unknown;
}

/** Picks a game's players. Searching keeps the selection. */
function PlayerPicker<Row extends PlayerRow>(props: PickerProps<Row>) {
  const { texts, placeholder, members, member, rows, players, toPlayer, tickPicked, toggle, unpick, add } = props;
  const { dispatch } = useAppStore();
  // The `!` relies on a provider above. Rendered outside a form host, this line throws.
  const { openOver } = useContext(FormHostContext)!;
  const of = useStore((state) => only(state[members], 'loading', 'loaded', 'error'));
  const { text, search, refresh } = useSharedList(members, props.refresh, props.search);
  useOnFocus(tickPicked);
  // The list doesn't follow by itself while an event form is open beneath, whose picks it holds.
  useTurnedTrue(
    (state) => state[member].created,
    () => void dispatch(reload(refresh)),
  );
  // The limit follows the sport of the current team, for the opponent's players as well.
  const limit = useStore(({ currentTeam }) => sportFamily(currentTeam).maxPlayers);
  useLateContent(players.length > 0); // the first pick's strip moves the rows
  const empty = {
    title: `empty${texts}Title`,
    content: `empty${texts}Content`,
    button: `empty${texts}ButtonText`,
  } as const;
  // `>=` also covers a selection that is already over the limit.
  const isFull = players.length >= limit;
  const pick = ({ name, selected }: Player, row: number) => {
    // A selected row can be toggled even when the side is full, or nobody could be swapped. With a
    // limit of 15 and 15 picked, tapping a picked player removes him, and tapping another shows
    // the message instead.
    if (selected || !isFull) toggle(row);
    else showSnackbar(t('label.sideIsFull', { limit, names: name }));
  };
  return (
    <List
      of={of}
      rows={rows}
      row={(row, i) => {
        // Converted once per drawn row. The same `player` then gives `pick` the name and the
        // selection that the row shows.
        const player = toPlayer(row);
        const { name, about, picture, selected } = player;
        return (
          <ItemRow
            title={name}
            subtitle={about}
            icon="person"
            picture={picture}
            selected={!!selected}
            onPress={() => pick(player, i)}
          />
        );
      }}
      empty={empty}
      search={{ text, placeholder, nothing: { title: 'noResultsFound' }, onChange: search, autoFocus: true }}
      top={players.length > 0 && <PickedPlayers players={players.map(toPlayer)} onRemove={unpick} />}
      onAdd={() => openOver(add, ['files'])} // an event form beneath keeps its attachments
      onRefresh={refresh}
    />
  );
}

/** Picks into `teamMembers.players`. */
export const OwnPlayerPicker = ({ actions, getState, navigator }: ScreenContext) => {
  // `data.player` holds the rows of the group "player", and `players` holds the picks.
  const { data, players } = useStore(({ teamMembers }) => teamMembers);
  const toPlayer = ({ id, userName, position, userProfileImage, selected }: (typeof players)[number]): Player => ({
    id,
    name: userName,
    about: position,
    picture: avatarURL(userProfileImage),
    selected,
  });
  // `tickPicked` reads the picks through `getState` when it runs, so it doesn't depend on those of
  // an earlier render.
  return (
    <PlayerPicker
      texts="Players"
      placeholder="searchTeamMemberNamePlaceholder"
      members="teamMembers"
      member="teamMember"
      rows={data.player}
      players={players}
      toPlayer={toPlayer}
      search={actions.searchTeamMembers}
      refresh={actions.fetchTeamMembers}
      tickPicked={() => actions.setSelectedPlayers(getState().teamMembers.players)}
      toggle={(row) => actions.selectTeamMember(row, 'player')}
      unpick={(id) => actions.unselectTeamMember(id, 'player')}
      add={() => navigator.showModal('addTeamMember', { addAs: 'player' })}
    />
  );
};

/** Picks into `opponentMembers.players`. */
export const OpponentPlayerPicker = ({ actions, getState, navigator }: ScreenContext) => {
  // Here `data` is itself the list of rows, without groups as in `teamMembers`.
  const { data, players } = useStore(({ opponentMembers }) => opponentMembers);
  // An empty `profileImage` is passed on as it is, so no thumbnail address is made from nothing.
  const toPlayer = ({ id, name, opponentName, profileImage, selected }: (typeof players)[number]): Player => ({
    id,
    name,
    about: opponentName === name ? '' : opponentName, // a player without a team counts as one
    picture: profileImage && thumbnail(profileImage),
    selected,
  });
  // Adds a message to the reload that `PlayerPicker` already does on the same change.
  useTurnedTrue(
    ({ opponentMember }) => opponentMember.created,
    () => showSnackbar('opponentMemberCreated'),
  );
  // The select and unselect actions need no group name here, so they are passed on directly.
  return (
    <PlayerPicker
      texts="OpponentPlayers"
      placeholder="searchOpponentMemberNamePlaceholder"
      members="opponentMembers"
      member="opponentMember"
      rows={data}
      players={players}
      toPlayer={toPlayer}
      search={actions.searchOpponentMembers}
      refresh={actions.fetchOpponentMembers}
      tickPicked={() => actions.setSelectedOpponentPlayers(getState().opponentMembers.players)}
      toggle={actions.selectOpponentMembers}
      unpick={actions.unselectOpponentMembers}
      add={() => navigator.showModal('addOpponentMember')}
    />
  );
};
