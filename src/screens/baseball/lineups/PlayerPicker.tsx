/*
 * Lists the people who can join a lineup and lets the user tick them. Ticks are kept with
 * `useInput`, and each render works out anew which batting place each one gets, because the lineup
 * may have changed since. Finishing merges the picks into the rows, and then either saves them on
 * the server or puts them in the store and goes back. Somebody who isn't listed can be created
 * through a `NameSheet`, but still has to be ticked.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import { AddButton } from '@/components/buttons/ActionButton';
import type { EmptyTexts } from '@/components/feedback/Empty';
import { showSnackbar } from '@/components/feedback/snackbar';
import { Avatar } from '@/components/icons/Avatar';
import { type Group, List } from '@/components/lists/List';
import { latestPicks } from '@/components/lists/latestPicks';
import { ItemRow } from '@/components/rows/ItemRow';
import { type TextKey, t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { useInput } from '@/navigation/useInput';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { addBench, addPlayers, isInLineup, type NameAndNumber, nextBattingOrder } from '@/store/baseball/lineupRows';
import { type LineupSide, lineupKeys } from '@/store/baseball/lineups';
import type { Outcome } from '@/store/kit/outcome';
import { useTheme } from '@/theme/theme';
import { thumbnail } from '@/utils/images';
import { useLineup } from '../useLineup';
import { NameSheet } from './NameSheet';

export interface PickerParams {
  gameId: number;
  /** Adds substitutes instead of batters. */
  bench?: boolean;
  /** Adds one batter, during a game. */
  single?: boolean;
  /** Saves the lineup at once. Otherwise the screen below does. */
  saves?: boolean;
}

/** A member, or an opponent's member. */
interface Candidate {
  id: number;
  name: string;
  profileImage: string;
  number: string;
  position: string;
}
/**
 * `order` is the place given at the tick. The place in force is the one in `orders`.
 */
interface PickedPlayer extends Candidate {
  order: number;
}

interface PlayerPickerProps extends ScreenContext, PickerParams {
  side: LineupSide;
  of: { loading?: boolean; loaded: boolean; updatedAt?: number; error?: unknown };
  /** A single group is shown without its title. */
  groups: readonly Group<Candidate>[];
  empty: EmptyTexts;
  reload: () => unknown;
  addTitle: TextKey;
  /** Saves somebody who isn't listed yet. */
  create: (player: NameAndNumber) => Promise<Outcome<unknown>>;
}

/** Picks players for a lineup, who get their places in the batting order at once, or for its bench. */
export function PlayerPicker(props: PlayerPickerProps) {
  const { side, gameId, bench, single, saves, of, groups, empty, reload, addTitle, create, ...context } = props;
  const { actions, navigator } = context;
  const { rows, rules, placeholder } = useLineup(context, side, gameId);
  const [ticked, setTicked] = useInput<readonly PickedPlayer[]>('picked', []);
  const picked = latestPicks(
    ticked,
    of,
    groups.flatMap((group) => group.rows),
    'id',
  );
  const [isAdding, setAdding] = useInput('isAdding', false);

  // The place in force of each pick, by player id. It is filled in the order of the ticks, so an
  // earlier pick chooses first.
  const orders = new Map<number, number>();
  // The places of the lineup's rows and of the picks handled so far. The player's own row is left
  // out, since a pick that has just been saved would otherwise clash with itself and move.
  const takenBesides = (id?: number) => [
    ...rows.filter((row) => isInLineup(row) && row.playerId !== id).map(({ battingOrder }) => battingOrder),
    ...orders.values(),
  ];
  for (const { id, order } of picked) {
    // Say A was ticked for 3 and B for 4, and a row has got 3 since. A needs another place; if
    // that is 4, B finds 4 taken in turn and needs another too. Bench players all have order 0, so
    // they are never compared.
    const taken = takenBesides(id);
    // Since the tick, somebody else may have got that place.
    const isTaken = !bench && taken.includes(order);
    // If no place is left, the pick keeps its old one.
    orders.set(id, isTaken ? (nextBattingOrder(taken, rules.useDH && !single) ?? order) : order);
  }
  const taken = takenBesides();
  // The place for the next tick: a number, 0 for the player who fields without batting, or `null`
  // if the lineup is full. A single batter added during a game is never offered that 0 on account
  // of the DH.
  const nextOrder = bench ? 0 : nextBattingOrder(taken, rules.useDH && !single);
  // True when the next tick would make the pitcher. The effect depends on this flag, so the hint
  // appears when it turns true and not on each render.
  const needsPitcher = !placeholder && !bench && !rules.isSoftball && nextOrder === 0;
  useEffect(() => {
    if (needsPitcher) showSnackbar('baseballDHSelectGuide');
  }, [needsPitcher]);

  function toggle(player: Candidate) {
    if (isPicked(player)) return setTicked(picked.filter(({ id }) => id !== player.id));
    // A second pick isn't swapped for the first: the user has to untick that one.
    if (single && orders.size) return showSnackbar('baseballSingleSelectModeGuide');
    // Compared with `null` because 0 is a valid order. With a full lineup a tap does nothing.
    if (nextOrder !== null) setTicked([...picked, { ...player, order: nextOrder }]);
  }

  const isPicked = ({ id }: Candidate) => orders.has(id);
  const isInRows = ({ id }: Candidate) => rows.some(({ playerId }) => playerId === id);
  // A picked player stays listed while the lineup is saved.
  const isListed = (player: Candidate) => isPicked(player) || !isInRows(player);
  const shown = groups.map((group) => ({ ...group, rows: group.rows.filter(isListed) }));
  // Picks that are in the rows already are left out, so nobody is added twice if the rows gained
  // them in the meantime. Batters take their place from `orders`, which may differ from the
  // `order` of their tick.
  function withPicks() {
    const picks = picked.filter((player) => !isInRows(player));
    const batters = picks.map((player) => ({ ...player, battingOrder: orders.get(player.id) ?? 0 }));
    return bench ? addBench(rows, picks) : addPlayers(rows, batters, rules);
  }
  const { save } = useSave({
    keys: [lineupKeys[side]],
    // The rows are merged when the request is sent, and the store isn't changed here beforehand.
    send: () => actions.saveBaseballLineup(side, gameId, withPicks()),
  });
  /** The new player may be listed further down. */
  async function add(player: NameAndNumber) {
    const { ok } = await create(player);
    if (ok) showSnackbar(t('label.addedNamed', { name: player.name }));
  }
  function finish() {
    // Without `saves` the rows go to the store unsaved, and the screen below shows them and saves
    // them later.
    if (saves) return save();
    actions.setBaseballLineups(side, withPicks());
    return navigator.pop();
  }
  const canFinish = !placeholder && orders.size > 0;
  // A screen that saves shows its button from the start, disabled until somebody is picked. On the
  // others the button appears with the first pick.
  useTopBar({
    right: canFinish || saves ? [{ text: 'doneNavButton', disabled: !canFinish }] : [],
    onPressAction: finish,
  });
  if (placeholder) return placeholder;

  return (
    <View style={{ flex: 1 }}>
      <List
        of={of}
        {...(shown.length > 1 ? { groups: shown } : { rows: shown[0]?.rows })}
        row={(player) => (
          <ItemRow
            title={player.name}
            subtitle={player.position}
            detail={player.number && `#${player.number}`}
            selected={isPicked(player)}
            avatar={
              isPicked(player) && !bench ? (
                <OrderAvatar order={orders.get(player.id) || (rules.isSoftball ? 'F' : 'P')} />
              ) : (
                <Avatar selected={isPicked(player)} picture={thumbnail(player.profileImage)} />
              )
            }
            onPress={() => toggle(player)}
          />
        )}
        empty={empty}
        onRefresh={reload}
        hasActionButton
      />
      <AddButton onPress={() => setAdding(true)} />
      <NameSheet title={addTitle} isOpen={isAdding} onClose={() => setAdding(false)} onSubmit={add} />
    </View>
  );
}

/** A picked batter's place, or the letter of who fields without batting. */
function OrderAvatar({ order }: { order: number | string }) {
  // The wrapper carries the label, so a screen reader gets the place or letter. Callers turn 0
  // into a letter with `||`.
  const { selectedIcon, selectedIconBackground } = useTheme();
  return (
    <View role="img" aria-label={`${order}`}>
      <Avatar
        {...(typeof order === 'number' ? { number: order } : { text: order })}
        color={selectedIcon}
        backgroundColor={selectedIconBackground}
      />
    </View>
  );
}
