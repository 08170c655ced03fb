import { showSnackbar } from '@/components/feedback/snackbar';
import { avatarURL } from '@/components/icons/Avatar';
import { List } from '@/components/lists/List';
import { ItemRow } from '@/components/rows/ItemRow';
import type { TextKey } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { sportFamily } from '@/sports/families';
import { useStore, useTurnedTrue } from '@/store/kit/hooks';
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
  reload: () => unknown;
  /** Toggles the row's selection. */
  toggle: (row: number) => unknown;
  unpick: (id: number) => unknown;
  add: () => unknown;
}

/** Picks a game's players. Searching keeps the selection. */
function PlayerPicker(props: PickerProps) {
  const { texts, placeholder, of, rows, players, search, reload, toggle, unpick, add } = props;
  const limit = useStore(({ currentTeam }) => sportFamily(currentTeam).maxPlayers);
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
      onAdd={() => void add()}
      onRefresh={reload}
    />
  );
}

/** Picks into `teamMembers.players`. */
export const OwnPlayerPicker = ({ actions, navigator }: ScreenContext) => {
  const { data, players, ...of } = useStore(({ teamMembers }) => teamMembers);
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
      reload={actions.fetchTeamMembers}
      toggle={(row) => actions.selectTeamMember(row, 'player')}
      unpick={(id) => actions.unselectTeamMember(id, 'player')}
      add={() => {
        actions.clearFiles();
        actions.clearTeamMemberFormData();
        actions.change('teamMember.formData.memberType', 'player');
        actions.change('teamMember.formData.addAs', 'player');
        return navigator.showModal('addTeamMember');
      }}
    />
  );
};

/** Picks into `opponentMembers.players`. */
export const OpponentPlayerPicker = ({ actions, navigator }: ScreenContext) => {
  const { data, players, ...of } = useStore(({ opponentMembers }) => opponentMembers);
  const shown = ({ id, name, opponentName, profileImage, selected }: (typeof players)[number]): Player => ({
    id,
    name,
    about: opponentName,
    picture: profileImage && thumbnail(profileImage),
    selected,
  });
  useTurnedTrue(
    ({ opponentMember }) => opponentMember.created,
    () => showSnackbar('opponentMemberCreated'),
  );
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
      reload={actions.fetchOpponentMembers}
      toggle={actions.selectOpponentMembers}
      unpick={actions.unselectOpponentMembers}
      add={() => {
        actions.clearFiles();
        actions.clearOpponentMember();
        actions.clearSeletedOpponents();
        return navigator.showModal('addOpponentMember');
      }}
    />
  );
};
