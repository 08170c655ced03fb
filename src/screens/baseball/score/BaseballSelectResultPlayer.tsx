/*
 * Lists the lineup that can be credited for one slot and lets the user choose one player or
 * nobody. The game's settings and both lineups are requested first, and a placeholder stands in
 * until they are there. A tap changes only this screen's input; the top bar action writes it to
 * the score form and goes back.
 */
import { View } from 'react-native';
import { Avatar, avatarURL } from '@/components/icons/Avatar';
import { Note } from '@/components/layout/Form';
import { List } from '@/components/lists/List';
import { PersonRow } from '@/components/rows/ItemRow';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useInput } from '@/navigation/useInput';
import { useTopBar } from '@/navigation/useTopBar';
import { positionLabel } from '@/sports/baseball';
import type { LineupRow } from '@/store/baseball/lineupRows';
import { selectLineup } from '@/store/baseball/lineups';
import { useStore } from '@/store/kit/hooks';
import type { ResultPlayer, ResultPlayerSlot } from '@/store/scores/scoreForm';
import { isSoftballTeam } from '@/store/shared/selectors';
import { BattingOrder } from '../BattingOrder';
import { useGameRecord } from '../useLineup';
import type { OurResult } from './formTotals';

/**
 * `result` is seen from our side, and together with `slot` it decides whose lineup is offered.
 */
interface SelectResultPlayerParams {
  gameId: number;
  slot: ResultPlayerSlot;
  result: OurResult;
}

/**
 * Wraps the plain image string in the `Valid`/`String` pair that a result player carries; a row
 * without an image gets `Valid: false`.
 */
const pictureOf = ({ playerProfileImage: image }: LineupRow) => ({ Valid: !!image, String: image });
const toResultPlayer = (row: LineupRow): ResultPlayer => ({
  Valid: true,
  Int64: row.id,
  playerName: row.playerName,
  playerProfileImage: pictureOf(row),
});
/**
 * Stands for an empty choice, with -1 as an id that can be compared like that of a player.
 */
const nobody: ResultPlayer = { Valid: false, Int64: -1 };

/** Picks one of the score form's result players from the lineup that won or, for the loss, that lost. */
export const BaseballSelectResultPlayer: Screen<SelectResultPlayerParams> = ({ route, actions, navigator }) => {
  const { gameId, slot, result } = route;
  // All three hooks run on every render, and the first placeholder among their results is the one
  // shown.
  const placeholders = [
    useGameRecord('baseballGameSettings', gameId, () => actions.fetchBaseballGameSettings(gameId)),
    useGameRecord('baseballLineups', gameId, () => actions.fetchBaseballLineups('us', gameId)),
    useGameRecord('baseballOpponentLineups', gameId, () => actions.fetchBaseballLineups('opponent', gameId)),
  ];
  const isSoftball = useStore(isSoftballTeam);
  const us = useStore((s) => selectLineup(s, 'us').backupData);
  const opponent = useStore((s) => selectLineup(s, 'opponent').backupData);
  const inForm = useStore(({ scoreForm }) => scoreForm.baseballResultPlayer[slot]);
  // An empty slot may hold another id, such as the 0 that `dropMissingPlayers` writes. Turning it
  // into `nobody` lets the comparison in `onPressAction` see an untouched empty slot as unchanged.
  const credited = inForm.Valid ? inForm : nobody;
  const [chosen, setChosen] = useInput('player', credited);
  const isChosen = ({ id }: LineupRow) => id === chosen.Int64;

  const isTie = result === 'draw';
  // The two tests differ exactly when the slot belongs to our team. After our win, the 'loss' slot
  // gives true !== true, so the opponent's lineup is shown; after our loss it gives false !==
  // true, so ours is. For the other slots a win selects us and a loss the opponent.
  const isOurs = (result === 'win') !== (slot === 'loss');
  const lineup = isTie ? [] : isOurs ? us : opponent;
  // Somebody who was credited before the runs were corrected can still be taken back.
  const others = [...us, ...opponent].filter((row) => row.id === credited.Int64 && !lineup.includes(row));
  // The extra row comes first, which is why the batting order below subtracts `others.length`:
  // with one extra row, the first of the lineup has row index 1 and order index 0. The extra row
  // depends on the credited player, not the chosen one, so it stays in the list after being
  // deselected.
  const rows = [...others, ...lineup];

  function onPressAction() {
    // Writes only a real change. Deselecting the credited player stores `nobody`, which empties
    // the slot.
    if (chosen.Int64 !== credited.Int64) actions.change(`scoreForm.baseballResultPlayer.${slot}`, chosen);
    return navigator.pop();
  }
  useTopBar({ onPressAction });

  return (
    placeholders.find((it) => !!it) ?? (
      <List
        of={{ loaded: true }}
        rows={rows}
        row={(row, index) => (
          <PersonRow
            person={{
              userName: row.playerName,
              number: row.number,
              position: positionLabel(row.position, isSoftball),
            }}
            avatar={
              <>
                <BattingOrder player={row} index={index - others.length} />
                <Avatar icon="person" picture={avatarURL(pictureOf(row))} selected={isChosen(row)} />
              </>
            }
            selected={isChosen(row)}
            onPress={() => setChosen(isChosen(row) ? nobody : toResultPlayer(row))}
          />
        )}
        top={
          others.length > 0 &&
          isTie && (
            <View style={{ marginBottom: 8 }}>
              <Note>{t('cannotSelectResultPlayer')}</Note>
            </View>
          )
        }
        empty={{ title: isTie ? 'cannotSelectResultPlayer' : 'emptyBaseballLineupsTitle' }}
      />
    )
  );
};
