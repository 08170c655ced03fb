/*
 * Shows one side's players during a game, with those in the game above those who can come in, and
 * opens the actions that fit each player's present role. The store supplies both the lists and the
 * current situation, and whether this side is batting decides nearly everything else: batters and
 * runners are marked while it bats, the next lead-off batter while it is in the field. The lists
 * depend on the recorded moment, so they are fetched again on focus, on refresh and after a player
 * is added by name.
 */
import { useEffect } from 'react';
import { Text, View } from 'react-native';
import { ActionButton } from '@/components/buttons/ActionButton';
import { Avatar } from '@/components/icons/Avatar';
import { List } from '@/components/lists/List';
import { ItemRow } from '@/components/rows/ItemRow';
import { t } from '@/i18n/t';
import { useOnFocus } from '@/navigation/focus';
import type { ScreenContext } from '@/navigation/screen';
import { useInput } from '@/navigation/useInput';
import { DESIGNATED_HITTER, positionLabel } from '@/sports/baseball';
import { addGuest, type LineupRow } from '@/store/baseball/lineupRows';
import { type LineupSide, selectLineup } from '@/store/baseball/lineups';
import { isBattingTurn } from '@/store/baseball/recorder/selectors';
import { toRecordedMoment } from '@/store/baseball/substitutions';
import { useStore } from '@/store/kit/hooks';
import { isSoftballTeam } from '@/store/shared/selectors';
import { styles, useTheme } from '@/theme/theme';
import { thumbnail } from '@/utils/images';
import { BattingOrder } from '../../BattingOrder';
import { nameWithNumber } from '../../lineups/BaseballLineupRow';
import { NameSheet } from '../../lineups/NameSheet';
import { BaseballBaseIcon } from '../BaseballBaseIcon';
import { fielderActions, openPlayerActions, type PlayerActions } from '../playerActions';
import { useEditPlayer } from '../useEditPlayer';
import { findLeadingOff } from './leadingOff';

interface LineupTabProps extends ScreenContext {
  gameId: number;
  side: LineupSide;
}

/**
 * What differs between the two sides: the route of the player picker, and the text keys of the
 * action button's items. `add` is also the title of the sheet for the name.
 */
const sides = {
  us: { picker: 'baseballSelectLineups', select: 'selectTeamMember', add: 'addGuest' },
  opponent: { picker: 'baseballSelectOpponentLineups', select: 'selectOpponentMember', add: 'addOpponentPlayer' },
} as const;

/** Who is in the game now, and who can still come in. */
export function BaseballPlayByPlayLineups({ gameId, side, ...context }: LineupTabProps) {
  const { actions, navigator, getState } = context;
  const { picker, select, add } = sides[side];
  // The moment is read from the store at each call and not at render, so that a refresh asks about
  // the play the recorder is at now.
  const load = () => {
    const { playId } = toRecordedMoment(getState());
    void actions.fetchBaseballReplaceablePlayers(side, gameId, playId);
    void actions.fetchBaseballSubstitutionMembers(side, gameId, playId);
  };
  useOnFocus(load);
  const { replaceable, substitution, data, loaded, loading, error } = useStore((state) => selectLineup(state, side));
  // `isBattingTurn` is compared with the side, which turns the answer round for the opponent: when
  // it is false, "us" gets false and "opponent" gets true.
  const { isBatting, isSoftball, useDH, next, plays } = useStore((state) => ({
    isBatting: isBattingTurn(state) === (side === 'us'),
    isSoftball: isSoftballTeam(state),
    useDH: state.baseballGameSettings.data.useDH,
    next: state.baseballPlays.lastPlay.next,
    plays: state.baseballPlays.data,
  }));
  useEffect(() => void actions.fetchBaseballPlays(gameId), [actions, gameId]); // tells who leads off next
  const [editForm, edit] = useEditPlayer(side, gameId);
  const [isAdding, setAdding] = useInput(`${side} isAdding`, false);

  // 0 stands for nobody: while this side bats, the question of who leads off next doesn't arise.
  const leadingOff = isBatting ? 0 : findLeadingOff(plays, next, replaceable);
  // `findIndex` gives -1 for a player who is on no base, so adding 1 turns that into 0, and a
  // runner on second (index 1) into 2. In the field it is 0 for everybody, as the runners are then
  // of the other side.
  const baseOf = ({ id }: LineupRow) =>
    isBatting ? [next.firstBase, next.secondBase, next.thirdBase].findIndex((runner) => runner.id === id) + 1 : 0;

  // Chooses what can be done with a player, by his role at this moment. An empty object adds
  // nothing to the general actions, as for a teammate who is neither at bat nor on base.
  function actionsFor(player: LineupRow): PlayerActions {
    const { id, position, battingOrder } = player;
    if (isBatting) {
      // The batter is matched by id, before the bases are looked at.
      if (next.batter.id === id) return { substitution: 'pinchHitter' };
      return baseOf(player) ? { substitution: 'pinchRunner' } : {};
    }
    // While the side is in the field, players who aren't in the game get no extra action. Of the
    // others, one with a position gets the fielder's actions, and one who has only a batting order
    // must be given a position first.
    if (!replaceable.some((it) => it.id === id)) return {};
    if (position) return fielderActions(position);
    return battingOrder ? { needsPosition: true } : {};
  }
  const onPress = (player: LineupRow) =>
    openPlayerActions({
      navigator,
      getState,
      gameId,
      side,
      player,
      // The role's actions are spread after this, so they would win over a field of the same name.
      edit: () => edit(player, side),
      ...actionsFor(player),
    });

  // Adds a player who is known only by name and number. The whole lineup is saved with the new row
  // in it, and the lists are fetched again only if that succeeded.
  async function addNamed(player: { name: string; number: string }) {
    const rows = addGuest(data, player, { useDH, isSoftball });
    const { ok } = await actions.saveBaseballLineup(side, gameId, rows);
    if (!ok) return;
    load();
    void actions.reloadLastPlay(); // the player may be the batter who was missing
  }

  // An entry that has the designated hitter's position but no place in the batting order is left
  // out. Everybody else in the game stays, followed by those who can come in.
  const players = [
    ...replaceable.filter(({ battingOrder, position }) => battingOrder || position !== DESIGNATED_HITTER),
    ...substitution,
  ];
  return (
    <View style={{ flex: 1 }}>
      <List
        of={{ loaded, loading, error }}
        rows={players}
        row={(player) => (
          <ItemRow
            title={nameWithNumber(player)}
            detail={positionLabel(player.position, isSoftball)}
            avatar={
              <>
                <Status
                  text={
                    isBatting && next.batter.id === player.id
                      ? t('baseballAtBat')
                      : leadingOff && leadingOff === player.battingOrder
                        ? t('baseballLeadingOffNextInning')
                        : undefined
                  }
                  base={baseOf(player)}
                />
                <BattingOrder player={player} />
                <Avatar picture={player.playerProfileImage ? thumbnail(player.playerProfileImage) : undefined} />
              </>
            }
            onPress={() => onPress(player)}
          />
        )}
        empty={{ title: 'emptyBaseballLineupsTitle', content: 'emptyBaseballLineupsContent' }}
        onRefresh={load}
        hasActionButton
      />
      <ActionButton
        icon="add"
        name="label.add"
        items={[
          {
            title: 'addBench',
            letter: 'B',
            color: 3,
            // Both pickers get `saves`; `bench` is what sets this one apart from the item that
            // selects a player.
            run: () => navigator.push(picker, { gameId, bench: true, saves: true }),
          },
          { title: add, letter: 'G', color: 2, run: () => setAdding(true) },
          { title: select, letter: 'A', color: 1, run: () => navigator.push(picker, { gameId, saves: true }) },
        ]}
      />
      <NameSheet title={add} isOpen={isAdding} onClose={() => setAdding(false)} onSubmit={addNamed} />
      {editForm}
    </View>
  );
}

/** "AB" at bat, "LO" leading off next, or the runner's base. */
function Status({ text, base }: { text?: string; base: number }) {
  // A base takes precedence over the text. With neither, the column is still 32 wide, so that the
  // names in all rows line up.
  const s = useStyles();
  const colors = useTheme();
  return (
    <View style={s.status}>
      {base ? (
        <BaseballBaseIcon
          base1={base === 1}
          base2={base === 2}
          base3={base === 3}
          size={32}
          color={colors.baseballBaseState}
          outline={colors.secondaryText}
        />
      ) : (
        <Text numberOfLines={1} adjustsFontSizeToFit style={s.text}>
          {text}
        </Text>
      )}
    </View>
  );
}

/**
 * The text is as wide as the base icon at most: it shrinks to fit the column where a translation
 * is longer.
 */
const useStyles = styles((colors) => ({
  status: { width: 32, alignItems: 'center' },
  text: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: colors.primaryText },
}));
