/*
 * Lets the scorer tap a place on the field for a player who has none, and saves it in one of two
 * ways. The choice is kept as a position number and shown at once, with the player drawn in the
 * chosen place instead of whoever is there. If somebody else in the game holds that position,
 * saving records a change between the two at the current moment of the game; if it is free, the
 * position is written into the lineup. Everything waits until the lineup and the players in the
 * game have loaded.
 */
import { Text, View } from 'react-native';
import { Avatar } from '@/components/icons/Avatar';
import { Form } from '@/components/layout/Form';
import type { Screen } from '@/navigation/screen';
import { useInput } from '@/navigation/useInput';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { DESIGNATED_HITTER, positionLabel } from '@/sports/baseball';
import { givePosition } from '@/store/baseball/lineupRows';
import { type LineupSide, lineupKeys } from '@/store/baseball/lineups';
import { substitutionKeys, toRecordedMoment } from '@/store/baseball/substitutions';
import { styles } from '@/theme/theme';
import { thumbnail } from '@/utils/images';
import { BaseballField } from '../../field/BaseballField';
import { fieldPlaces } from '../../field/fieldPlaces';
import { ResetButton } from '../../field/ResetButton';
import { nameWithNumber } from '../../lineups/BaseballLineupRow';
import { PositionMarker } from '../../setUp/PositionMarker';
import { useHintMotion } from '../../setUp/useHintMotion';
import { useCurrentLineup } from './useCurrentLineup';

interface SelectPositionParams {
  gameId: number;
  side: LineupSide;
  /** The lineup entry of who came in to bat or run. */
  playerId: number;
}

/** Gives a player who has come in to bat or run a position in the field. */
export const BaseballSelectPosition: Screen<SelectPositionParams> = ({ route, actions, getState }) => {
  const { gameId, side, playerId } = route;
  const s = useStyles();
  const hintMotion = useHintMotion();
  const { rows, rules, replaceable: inGame, placeholder } = useCurrentLineup({ actions, getState }, side, gameId);
  // 0 means that nothing is chosen yet: the save button and the reset button are then both hidden.
  const [position, setPosition] = useInput('position', 0);
  const player = rows.find(({ id }) => id === playerId);
  // Somebody else who has the chosen position now. It is looked up among the players in the game
  // and not in the starting lineup, whose positions may have changed since.
  const holder = inGame.find((it) => it.position === position && it.id !== playerId);
  // The keys cover both ways of saving, the lineup as well as the substitution.
  const { save } = useSave({
    keys: [lineupKeys[side], ...substitutionKeys],
    // Runs on save, and takes the way that fits the chosen position: held by another player, or
    // free.
    send() {
      if (player && holder) {
        // The moment is split: the inning and the outs go into the form, and the rest goes with
        // the request.
        const { inning, outCount, ...moment } = toRecordedMoment(getState());
        // The form has to be opened before the request, which is given only the game and the
        // moment, not the two players. The inning is text in the form.
        actions.openSubstitutionForm(route, { out: player, in: holder, inning: String(inning), outCount });
        return actions.createBaseballChangePosition(gameId, moment);
      }
      // Nobody has to give way here, so no change is recorded and only the lineup is saved with
      // the new position.
      return actions.saveBaseballLineup(side, gameId, givePosition(rows, player?.key ?? '', position));
    },
  });
  // Saving is offered only with a position chosen and the player found in the lineup, so neither
  // the 0 nor the empty key gets as far as `givePosition`.
  useTopBar({
    right: position && player ? [{ text: 'saveNavButton' }] : [],
    onPressAction: save,
  });
  if (placeholder) return placeholder;
  // The lineup has loaded but has no such entry, so there is nobody to place.
  if (!player) return null;
  return (
    <Form isFlush>
      <View style={s.player}>
        <Avatar size={44} picture={player.playerProfileImage ? thumbnail(player.playerProfileImage) : undefined} />
        <Text numberOfLines={2} style={s.name}>
          {nameWithNumber(player)}
        </Text>
        <Text style={s.position}>{positionLabel(position, rules.isSoftball)}</Text>
      </View>
      <BaseballField>
        {fieldPlaces
          .filter((place) => place.position !== DESIGNATED_HITTER || rules.useDH)
          .map((place) => {
            // The chosen place shows the new player, which hides its holder until the choice is
            // changed. A second tap on it goes back to 0.
            const isChosen = place.position === position;
            return (
              <PositionMarker
                key={place.position}
                {...place}
                isSoftball={rules.isSoftball}
                player={isChosen ? player : inGame.find((it) => it.position === place.position)}
                isSelected={isChosen}
                hintMotion={hintMotion}
                onPress={() => setPosition(isChosen ? 0 : place.position)}
              />
            );
          })}
        {position > 0 && <ResetButton onPress={() => setPosition(0)} />}
      </BaseballField>
    </Form>
  );
};

const useStyles = styles((colors) => ({
  player: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 60,
    paddingHorizontal: 16,
    backgroundColor: colors.content,
  },
  name: { flex: 1, fontSize: 17, lineHeight: 23, color: colors.primaryText },
  position: { fontSize: 17, lineHeight: 23, color: colors.secondaryText },
}));
