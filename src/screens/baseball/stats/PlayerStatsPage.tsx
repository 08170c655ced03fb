/*
 * Draws the inputs for one player's stats of one type, with a switch to catching stats if the
 * player is a catcher. The `row` prop supplies the heading, while the inputs work on the form in
 * the store, where the player is looked up by id. The page is drawn in two steps, so that the
 * screen opens sooner: first the heading and a few inputs, then the rest and the remove button.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';
import { Avatar } from '@/components/icons/Avatar';
import { Form, Section } from '@/components/layout/Form';
import { useHasPainted } from '@/components/layout/screenOpening';
import { ItemRow } from '@/components/rows/ItemRow';
import { positionsLabel } from '@/sports/baseball';
import { useStore } from '@/store/kit/hooks';
import type { StatRow, StatsType } from '@/store/scores/boxScoreRows';
import { isSoftballTeam } from '@/store/shared/selectors';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import { thumbnail } from '@/utils/images';
import { CatchingSwitch } from './CatchingSwitch';
import { RemovePlayerButton } from './RemovePlayerButton';
import { BaseballEditStatsTextInput, InningsInput } from './statInputs';
import { getStatSet, isCatcher } from './statKinds';

interface PlayerStatsPageProps {
  type: StatsType;
  row: StatRow;
  /**
   * Counts only at the first render, and only for the fielding stats of a catcher.
   */
  opensOnCatching?: boolean;
}

/** As many as a phone has room for. */
const INPUTS_IN_SIGHT = 10;

/** One player's page of the stats editor. */
export function PlayerStatsPage({ type, row, opensOnCatching = false }: PlayerStatsPageProps) {
  const s = useStyles();
  const isSoftball = useStore(isSoftballTeam);
  const hasCatching = type === 'fielding' && isCatcher(row);
  // `hasCatching` is checked too, because without it no switch is drawn and the page would be
  // stuck on catching stats.
  const [isCatching, setCatching] = useState(hasCatching && opensOnCatching);
  const toggle = () => setCatching(!isCatching);
  // Follows the switch, so a toggle changes the list of inputs but not the row that they edit.
  const { inputs } = getStatSet(type, isCatching);
  // While a save is under way, the form can still have rows that the loaded score no longer has.
  const index = useStore(({ scoreForm }) => {
    const rows: readonly StatRow[] = scoreForm.data.stats?.[type] ?? [];
    // The inputs address their row by its position in the form: among players 4, 9 and 12, player
    // 9 has index 1. A player who isn't there gives -1, and then no inputs are drawn, as they
    // would have no row to write to.
    return rows.findIndex(({ playerId }) => playerId === row.playerId);
  });
  // False for the first drawing. Of 14 inputs, 10 are drawn then, and all 14 once this turns true.
  const isWhole = useHasPainted();
  return (
    <Form isFlush>
      <Section>
        <ItemRow
          title={row.playerName}
          subtitle={positionsLabel(row.positions, isSoftball)}
          detail={row.number && `#${row.number}`}
          avatar={
            <>
              {row.battingOrder > 0 && <Text style={s.battingOrder}>{row.battingOrder}</Text>}
              <Avatar icon="person" size={60} picture={row.playerProfileImage && thumbnail(row.playerProfileImage)} />
            </>
          }
        />
        {hasCatching && (
          <View style={s.segments}>
            <CatchingSwitch isCatching={isCatching} onToggle={toggle} />
          </View>
        )}
        {(index < 0 ? [] : inputs).slice(0, isWhole ? undefined : INPUTS_IN_SIGHT).map((stat) => {
          // Chosen by the stat's name. As that is also the key, a stat found in both fielding sets
          // keeps its mounted input when the switch is toggled.
          const Input = stat === 'IP' || stat === 'INN' ? InningsInput : BaseballEditStatsTextInput;
          return <Input key={stat} type={type} index={index} stat={stat} />;
        })}
      </Section>
      {isWhole && (
        <View style={s.remove}>
          <RemovePlayerButton type={type} row={row} />
        </View>
      )}
    </Form>
  );
}

const useStyles = styles((colors) => ({
  battingOrder: { minWidth: 20, fontSize: 18, textAlign: 'center', color: colors.primaryText },
  segments: { paddingHorizontal: 16, paddingVertical: 12, backgroundColor: colors.content },
  remove: { padding: 16, paddingBottom: layoutMetrics.actionButtonPaddingBottom },
}));
