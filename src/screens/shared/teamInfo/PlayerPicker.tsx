import { useContext } from 'react';
import { showSnackbar } from '@/components/feedback/snackbar';
import { avatarURL } from '@/components/icons/Avatar';
import { useLateContent } from '@/components/layout/lateContent';
import { List } from '@/components/lists/List';
import { ItemRow } from '@/components/rows/ItemRow';
import type { TextKey } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { FormHostContext } from '@/navigation/useOwnForm';
import { sportFamily } from '@/sports/families';
import { useAppStore, useStore, useTurnedTrue } from '@/store/kit/hooks';
import { reload } from '@/store/kit/reload';
import type { RootState } from '@/store/kit/types';
import { thumbnail } from '@/utils/images';
import { PickedPlayers } from './PickedPlayers';

interface Player {
  id: number;
  name: string;
  about?: string;
  picture?: string;
  selected?: boolean;
}
interface PickerProps {
  texts: 'Players' | 'OpponentPlayers';
  placeholder: TextKey;
  of: { loading?: boolean; loaded: boolean; error?: unknown; query?: string };
  rows: readonly Player[];
  players: readonly Player[];
  search: (text: string) => void;
  refresh: () => unknown;
  /** Toggles the row's selection. */
  toggle: (row: number) => unknown;
  unpick: (id: number) => unknown;
  add: () => unknown;
}

/** Picks a game's players. Searching keeps the selection. */
function PlayerPicker(props: PickerProps) {
  const { texts, placeholder, of, rows, players, search, refresh, toggle, unpick, add } = props;
  const { openOver } = useContext(FormHostContext)!;
  const limit = useStore(({ currentTeam }) => sportFamily(currentTeam).maxPlayers);
  useLateContent(players.length > 0); // the first pick's strip moves the rows
  const text = of.query ?? '';
  const empty = {
    title: `empty${texts}Title`,
    content: `empty${texts}Content`,
    button: `empty${texts}ButtonText`,
  } as const;
  const pick = (player: Player, row: number) => {
    if (player.selected || players.length < limit) toggle(row);
  };
  return (
    <List
      of={of}
      rows={rows}
      row={(player, i) => (
        <ItemRow
          title={player.name}
          subtitle={player.about}
          icon="person"
          picture={player.picture}
          selected={!!player.selected}
          onPress={() => pick(player, i)}
        />
      )}
      empty={empty}
      search={{ text, placeholder, nothing: { title: 'noResultsFound' }, onChange: search, autoFocus: true }}
      top={players.length > 0 && <PickedPlayers players={players} onRemove={unpick} />}
      onAdd={() => openOver(add, ['files'])} // an event form beneath keeps its attachments
      onRefresh={() => (text ? search(text) : refresh())}
    />
  );
}

/** The list doesn't follow by itself while an event form is open beneath, whose picks it holds. */
function useReloadAfter(isCreated: (state: RootState) => boolean, load: () => unknown) {
  const { dispatch } = useAppStore();
  useTurnedTrue(isCreated, () => void dispatch(reload(load)));
}

/** Picks into `teamMembers.players`. */
export const OwnPlayerPicker = ({ actions, navigator }: ScreenContext) => {
  const { data, players, ...of } = useStore(({ teamMembers }) => teamMembers);
  useReloadAfter(({ teamMember }) => teamMember.created, actions.fetchTeamMembers);
  const shown = ({ id, userName, position, userProfileImage, selected }: (typeof players)[number]): Player => ({
    id,
    name: userName,
    about: position,
    picture: avatarURL(userProfileImage),
    selected,
  });
  return (
    <PlayerPicker
      texts="Players"
      placeholder="searchTeamMemberNamePlaceholder"
      of={of}
      rows={data.player.map(shown)}
      players={players.map(shown)}
      search={(text) => {
        actions.change('teamMembers.query', text);
        void actions.searchTeamMembers(text);
      }}
      refresh={actions.fetchTeamMembers}
      toggle={(row) => actions.selectTeamMember(row, 'player')}
      unpick={(id) => actions.unselectTeamMember(id, 'player')}
      add={() => navigator.showModal('addTeamMember', { addAs: 'player' })}
    />
  );
};

/** Picks into `opponentMembers.players`. */
export const OpponentPlayerPicker = ({ actions, navigator }: ScreenContext) => {
  const { data, players, ...of } = useStore(({ opponentMembers }) => opponentMembers);
  const shown = ({ id, name, opponentName, profileImage, selected }: (typeof players)[number]): Player => ({
    id,
    name,
    about: opponentName === name ? '' : opponentName, // a player without a team counts as one
    picture: profileImage && thumbnail(profileImage),
    selected,
  });
  useTurnedTrue(
    ({ opponentMember }) => opponentMember.created,
    () => showSnackbar('opponentMemberCreated'),
  );
  useReloadAfter(({ opponentMember }) => opponentMember.created, actions.fetchOpponentMembers);
  return (
    <PlayerPicker
      texts="OpponentPlayers"
      placeholder="searchOpponentMemberNamePlaceholder"
      of={of}
      rows={data.map(shown)}
      players={players.map(shown)}
      search={(text) => {
        actions.change('opponentMembers.query', text);
        void actions.searchOpponentMembers(text);
      }}
      refresh={actions.fetchOpponentMembers}
      toggle={actions.selectOpponentMembers}
      unpick={actions.unselectOpponentMembers}
      add={() => navigator.showModal('addOpponentMember')}
    />
  );
};
