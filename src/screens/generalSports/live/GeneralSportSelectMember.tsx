/*
 * Completes a tapped play with a player and a result. The chosen player lives in the store's entry
 * form, where the member list writes it, while the choice to assign one later is kept as the play
 * it was made for. Picking a player and assigning later exclude each other, and one of them is
 * required before our own play can be confirmed. An opponent's play needs neither. The finished
 * copy goes to onRecord, whose owner then hides the picker by clearing the play.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { Hideable } from '@/components/layout/Hideable';
import { ItemRow } from '@/components/rows/ItemRow';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { useInput } from '@/navigation/useInput';
import type { Game, MemberChoice } from '@/screens/shared/scoreEntries/entryKind';
import { SelectMember } from '@/screens/shared/scores/SelectMember';
import { useField } from '@/store/kit/hooks';
import { column } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import type { Play } from './plays';

interface SelectMemberProps extends ScreenContext {
  game: Game;
  /** The play that was tapped. Without one the picker is hidden. */
  play: Play | undefined;
  /**
   * Receives a copy of the play with isMade and the player set.
   */
  onRecord: (play: Play) => void;
}

/**
 * The store path of the chosen player. The counter names it as its own form data, so both must use
 * the same path.
 */
export const PLAYER_PATH = 'scoreEntry.formData.player';

/**
 * Asks who made the play that was tapped on the live counter, and whether it scored. It covers the counter and stays
 * mounted between plays: opening a screen for each would take more than twice as long.
 */
export function GeneralSportSelectMember({ game, play, onRecord, actions, getState, navigator }: SelectMemberProps) {
  const s = useStyles();
  const [chosen, choose] = useField<MemberChoice | undefined>(PLAYER_PATH);
  // "Add Lineups" can take the chosen player out of the lineup.
  const player = game.score.lineupsByTypes?.player?.find(({ teamMemberId }) => teamMemberId === chosen?.teamMemberId);
  const [playAssignedLater, assignLater] = useInput<Play | undefined>('playAssignedLater', undefined);
  // Compares objects, not contents. A new tap on the same button makes a new play, so the choice
  // doesn't carry over to it.
  const isAssignedLater = !!playAssignedLater && playAssignedLater === play;
  // A ref, because it must change at once: state would still hold the old value for a second tap
  // that comes before the next render.
  const lastRecorded = useRef<Play>(undefined);

  // A second press undoes the choice. The player is cleared either way, just as picking a member
  // clears this choice.
  function onPressAssignLater() {
    assignLater(isAssignedLater ? undefined : play);
    choose(undefined);
  }
  function record(isMade: boolean) {
    if (!play || lastRecorded.current === play) return; // a second tap can arrive before the picker is hidden
    lastRecorded.current = play;
    // The player found in the lineup may still be set from the form, so it is left out explicitly
    // for an opponent or a later assignment.
    onRecord({ ...play, isMade, player: play.isOpponent || isAssignedLater ? undefined : player });
  }

  // Set for scoring methods alone. A method with 3 points shows "+3P", and a miss button too if it
  // has success set; a stat shows one confirm button, which records it as made.
  const method = play?.item.type === 'scoreMethods' ? play.item : undefined;
  const disabled = !play?.isOpponent && !isAssignedLater && !player;
  const assignLaterRow = { title: t('assignLaterButtonText'), icon: 'person' } as const;
  const { gameId } = game.score;
  const onPressAddLineups = () => navigator.showModal('selectLineups', { gameId, isModal: true, isSaveButton: true });
  // For an opponent the member list is hidden, not unmounted, so it needn't be built again for our
  // next play.
  return (
    <Hideable isHidden={!play} style={StyleSheet.absoluteFill}>
      <View style={s.members}>
        {play?.isOpponent && <ItemRow {...assignLaterRow} selected />}
        <Hideable isHidden={!!play?.isOpponent} style={StyleSheet.absoluteFill}>
          <SelectMember
            {...{ actions, getState, navigator, gameId }}
            isModal
            model={PLAYER_PATH}
            onPressSelectMember={() => assignLater(undefined)}
            footer={
              <View style={column}>
                <ItemRow {...assignLaterRow} selected={isAssignedLater} onPress={onPressAssignLater} />
                <Button type="flat" text="addLineupsButtonText" onPress={onPressAddLineups} />
              </View>
            }
          />
        </Hideable>
      </View>
      <View style={s.results}>
        {method?.success && (
          <Button fills type="secondary" text="missButtonText" disabled={disabled} onPress={() => record(false)} />
        )}
        <Button
          fills
          text={method ? { text: `+${method.point}P` } : 'confirmButtonText'}
          disabled={disabled}
          onPress={() => record(true)}
        />
      </View>
    </Hideable>
  );
}

const useStyles = styles((colors) => ({
  members: { flex: 1, backgroundColor: colors.background },
  results: {
    ...column,
    flexDirection: 'row',
    gap: 16,
    paddingHorizontal: 16,
    paddingVertical: 12,
    backgroundColor: colors.content,
  },
}));
