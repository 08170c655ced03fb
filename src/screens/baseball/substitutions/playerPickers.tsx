/*
 * Lets the user pick the players for the substitution form. Each picker loads the lineup of one
 * side, lists the candidates from the store, writes the tapped row into the form's out or in field
 * and goes back. They also read the form, to mark the current choice and to work out who may be
 * listed, so it has to be open before a picker is pushed.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { AddButton } from '@/components/buttons/ActionButton';
import { Avatar } from '@/components/icons/Avatar';
import { List } from '@/components/lists/List';
import { ItemRow } from '@/components/rows/ItemRow';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { DESIGNATED_HITTER, positionLabel } from '@/sports/baseball';
import type { LineupRow } from '@/store/baseball/lineupRows';
import { type LineupSide, lineupKeys, selectLineup } from '@/store/baseball/lineups';
import { substitutionTypes } from '@/store/baseball/substitutions';
import { useStore } from '@/store/kit/hooks';
import { isSoftballTeam } from '@/store/shared/selectors';
import { thumbnail } from '@/utils/images';
import { BattingOrder } from '../BattingOrder';
import { useGameRecord } from '../useLineup';

interface PickerParams {
  gameId: number;
  side: LineupSide;
  /** An earlier play, after which the change was made. */
  playId?: number;
}

/** Who is in the game and who can come in, loaded again each time the picker comes into view. */
function useAvailablePlayers({ actions }: ScreenContext, { gameId, side, playId }: PickerParams) {
  // Starts as true so that the first render shows loading and not an empty list.
  const [isLoading, setLoading] = useState(true);
  async function load() {
    setLoading(true);
    // The requests run side by side, and loading ends once all have resolved, so the list is not
    // shown half filled. The lineup itself is fetched without playId; who can go out or come in is
    // asked for as of that play.
    await Promise.all([
      actions.fetchBaseballLineups(side, gameId),
      actions.fetchBaseballReplaceablePlayers(side, gameId, playId),
      actions.fetchBaseballSubstitutionMembers(side, gameId, playId),
    ]);
    setLoading(false);
  }
  const isOwn = useOwnRecord(lineupKeys[side], gameId, { load, refresh: load });
  const { replaceable, substitution, error } = useStore((state) => selectLineup(state, side));
  // Counts as loading until the requests are done and the stored lineup is this game's; an error
  // marks it as not loaded.
  return { replaceable, substitution, load, of: { loading: isLoading || !isOwn, loaded: !error, error } };
}

interface PlayerRowProps {
  player: LineupRow;
  index?: number;
  detail?: string;
  selected: boolean;
  onPress: () => void;
}
/**
 * The rest of the props go on to ItemRow unchanged, while selected is also read here so that the
 * avatar matches the row.
 */
const PlayerRow = ({ player, index, ...row }: PlayerRowProps) => (
  <ItemRow
    {...row}
    title={player.playerName}
    avatar={
      <>
        <BattingOrder player={player} index={index} />
        <Avatar selected={row.selected} picture={thumbnail(player.playerProfileImage)} />
      </>
    }
  />
);

/** Picks one of the players who are in the game, without the one whom the form's other row names. */
export const BaseballSelectReplaceableMember: Screen<PickerParams & { field: 'out' | 'in' }> = (props) => {
  const { route, actions, navigator } = props;
  const { gameId, field } = route;
  const settings = useGameRecord('baseballGameSettings', gameId, () => actions.fetchBaseballGameSettings(gameId));
  const { replaceable, load, of } = useAvailablePlayers(props, route);
  const { useDH } = useStore(({ baseballGameSettings }) => baseballGameSettings.data);
  const isSoftball = useStore(isSoftballTeam);
  const form = useStore(({ substitution }) => substitution.formData);
  // The player in the opposite field, who must not be offered, or somebody could change places
  // with themselves.
  const other = form[field === 'out' ? 'in' : 'out'];
  // Stands in for the list as long as the settings hook returns something to show. It comes after
  // the other hooks because they must run in the same order at each render.
  if (settings) return settings;
  // Stores the whole row and not just its id, since the form shows the name and position from it.
  const choose = (player: LineupRow) => {
    actions.change(`substitution.formData.${field}`, player);
    void navigator.pop();
  };
  // With a designated hitter in use, players without a position are left out too. If the other row
  // names id 8, then id 8 is dropped, id 5 at position 0 is dropped, and id 5 at position 6 stays.
  // Without one, only id 8 goes.
  return (
    <List
      of={of}
      rows={replaceable.filter(({ id, position }) => id !== other?.id && (!useDH || position > 0))}
      row={(player, index) => (
        <PlayerRow
          player={player}
          index={index}
          detail={positionLabel(player.position, isSoftball)}
          selected={player.id === form[field]?.id}
          onPress={() => choose(player)}
        />
      )}
      empty={{ title: 'emptyReplaceableMember', content: 'emptyReplaceableMemberContent' }}
      onRefresh={load}
    />
  );
};

/** Picks who comes in: somebody from the bench, or the fielder for whom the designated hitter bats. */
export const BaseballSelectSubstitutionIn: Screen<PickerParams> = (props) => {
  const { route, actions, navigator } = props;
  const { gameId, side } = route;
  const { replaceable, substitution, load, of } = useAvailablePlayers(props, route);
  const form = useStore((state) => state.substitution.formData);
  const { out, substitutionType } = form;
  // Relies on the numbers of the types: those up to and including pinchRunner count as offensive,
  // so a new type's number decides which group it joins.
  const isOffensive = substitutionType <= substitutionTypes.pinchRunner;
  // The player going out must both have a place in the batting order and be listed as the
  // designated hitter.
  const replacesDH = isOffensive && !!out?.battingOrder && out.position === DESIGNATED_HITTER;
  // The first player in the game who fields but does not bat: battingOrder 0 at position 1
  // matches, battingOrder 4 at position 6 does not. The result is false or undefined when there is
  // nobody to add, and the rows are then the bench alone.
  const fielder = replacesDH && replaceable.find(({ battingOrder, position }) => !battingOrder && position > 0);
  const choose = (player: LineupRow) => {
    actions.change('substitution.formData.in', player);
    void navigator.pop();
  };
  // Each side has its own screen for adding to the bench. The new players show up on return,
  // because the picker loads again when it comes into view.
  const addBench = () =>
    navigator.push(side === 'us' ? 'addBaseballBenchMembers' : 'addBaseballOpponentBenchMembers', { gameId });
  return (
    <View style={{ flex: 1 }}>
      <List
        of={of}
        rows={fielder ? [...substitution, fielder] : substitution}
        row={(player) => (
          <PlayerRow player={player} selected={player.id === form.in?.id} onPress={() => choose(player)} />
        )}
        empty={{ title: 'emptySubstitutionIn', content: 'emptySubstitutionInContent' }}
        onRefresh={load}
        hasActionButton
      />
      <AddButton onPress={addBench} />
    </View>
  );
};
