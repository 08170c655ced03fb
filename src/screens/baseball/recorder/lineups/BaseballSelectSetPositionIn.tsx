/*
 * Lists the players who have no position and puts the chosen one into the position given by the
 * route. Saving depends on where he comes from: for a player off the bench who takes over from
 * somebody, a substitution is recorded at the current moment of the game, and otherwise the lineup
 * is saved with the position filled in. The selection is kept by key, so the same value finds the
 * player in the lists and in the lineup.
 */
import { Avatar } from '@/components/icons/Avatar';
import { List } from '@/components/lists/List';
import { ItemRow } from '@/components/rows/ItemRow';
import type { Screen } from '@/navigation/screen';
import { useInput } from '@/navigation/useInput';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { givePosition } from '@/store/baseball/lineupRows';
import { type LineupSide, lineupKeys } from '@/store/baseball/lineups';
import { substitutionKeys, substitutionTypes, toRecordedMoment } from '@/store/baseball/substitutions';
import { thumbnail } from '@/utils/images';
import { BattingOrder } from '../../BattingOrder';
import { nameWithNumber } from '../../lineups/BaseballLineupRow';
import { fielderSubstitution } from '../playerActions';
import { findReplacedBatter } from './replacedBatter';
import { useCurrentLineup } from './useCurrentLineup';

interface SetPositionParams {
  gameId: number;
  side: LineupSide;
  position: number;
}

/** Fills an empty position during a game, with somebody who has none. */
export const BaseballSelectSetPositionIn: Screen<SetPositionParams> = ({ route, actions, getState }) => {
  const { gameId, side, position } = route;
  const { rows, replaceable, substitution, placeholder } = useCurrentLineup({ actions, getState }, side, gameId);
  // The key of a row; empty as long as nobody is chosen, which also hides the save button.
  const [selected, setSelected] = useInput('player', '');
  const { save } = useSave({
    keys: [lineupKeys[side], ...substitutionKeys],
    send() {
      // Undefined if the chosen player is already in the game, for example as a pinch hitter.
      const fromBench = substitution.find(({ key }) => key === selected);
      // The starting lineup tells who held the position, and the players in the game tell who came
      // in for him.
      const replaced = fromBench && findReplacedBatter(rows, replaceable, position);
      // This covers two cases: the player is in the game already, or he is from the bench but
      // nobody has to leave for him.
      if (!replaced) return actions.saveBaseballLineup(side, gameId, givePosition(rows, selected, position));
      const { inning, outCount, ...moment } = toRecordedMoment(getState());
      // The form is filled before the request below, which carries only the game and the rest of
      // the moment. The player who leaves has no position of his own, so he is given the one being
      // filled.
      actions.openSubstitutionForm(route, {
        substitutionType: substitutionTypes[fielderSubstitution(position)],
        out: { ...replaced, position },
        in: fromBench,
        inning: String(inning),
        outCount,
      });
      return actions.createBaseballSubstitution(gameId, moment);
    },
  });
  useTopBar({
    right: selected ? [{ text: 'saveNavButton' }] : [],
    onPressAction: save,
  });
  if (placeholder) return placeholder;
  // The chosen player stays in the list even when a reload shows him with a position, so his row
  // doesn't vanish from under the selection.
  const free = [...replaceable, ...substitution].filter((player) => !player.position || player.key === selected);
  return (
    <List
      of={{ loaded: true }}
      rows={free}
      row={(player) => (
        <ItemRow
          title={nameWithNumber(player)}
          selected={player.key === selected}
          avatar={
            <>
              <BattingOrder player={player} />
              <Avatar
                selected={player.key === selected}
                picture={player.playerProfileImage ? thumbnail(player.playerProfileImage) : undefined}
              />
            </>
          }
          onPress={() => setSelected(player.key)}
        />
      )}
      empty={{ title: 'emptySetPositionIn', content: 'emptySetPositionInContent' }}
    />
  );
};
