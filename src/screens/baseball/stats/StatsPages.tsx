/*
 * Lays out a game's stats as one tab for each type, and in each tab one table for each side. The
 * caller's props decide what can be done: callbacks make the tables editable or offer to add
 * players, and `savedStats` lets typed rows be told apart from saved ones. Each tab filters the
 * same `stats` down to its own type and side, and reports a press together with what was on show.
 * Drawing is spread over the opening of the screen, with the space for the team names held from
 * the start.
 */
import { useState } from 'react';
import { Text, useWindowDimensions, View } from 'react-native';
import { IconButton } from '@/components/buttons/IconButton';
import { ScrollView } from '@/components/layout/ScrollView';
import { useHasPainted, useHasSlidIn } from '@/components/layout/screenOpening';
import { tableColumn } from '@/components/lists/DataTable';
import { TabPages } from '@/components/tabs/TabPages';
import { t } from '@/i18n/t';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { GameSide, teamNameOf } from '@/screens/shared/scores/GameSide';
import type { LineupSide } from '@/store/baseball/lineups';
import { findTypedRows, type StatRows, type StatsType, statsTypes } from '@/store/scores/boxScoreRows';
import { styles } from '@/theme/theme';
import { CatchingSwitch } from './CatchingSwitch';
import { StatsTable } from './StatsTable';
import { getSideRows, getStatSet, isCatcher, statKinds } from './statKinds';

/**
 * Tells a callback which table was pressed, so that the editor can open on the same type, side and
 * catching view.
 */
export interface ShownStats {
  type: StatsType;
  side: LineupSide;
  /** Of fielding stats, those of catchers. */
  isCatching: boolean;
}
interface StatsPagesProps {
  game: Game;
  /**
   * Rows of all types and sides together; each table picks its own.
   */
  stats: StatRows;
  /** What the server has of `stats`, if these are a form's. */
  savedStats?: StatRows;
  /**
   * In the order in which they are drawn. The first one is on show before the others.
   */
  sides: readonly LineupSide[];
  /** Opens a player's page of the editor. Without this, the stats are read-only. */
  onPressEdit?: (shown: ShownStats, playerId: number) => void;
  /** For a side without rows. */
  onPressAdd?: (shown: ShownStats) => void;
  /**
   * Puts the guide text above the tables, on every tab.
   */
  hasGuide?: boolean;
  /** The index of the tab on which it opens. */
  first?: number;
  /**
   * Gets an index in the order of `statsTypes`, which can be passed back as `first`.
   */
  onShow?: (tab: number) => void;
}

/** A game's batting, pitching and fielding stats, with a tab for each. */
export const StatsPages = ({ first, onShow, ...props }: StatsPagesProps) => (
  <TabPages
    first={first}
    onShow={onShow}
    isLocked // the tables scroll sideways
    pages={statsTypes.map((type) => ({
      title: t(statKinds[type].title),
      content: <StatsPage {...props} type={type} />,
    }))}
  />
);

function StatsPage({
  game,
  stats,
  savedStats,
  sides,
  onPressEdit,
  onPressAdd,
  hasGuide,
  type,
}: StatsPagesProps & { type: StatsType }) {
  const s = useStyles();
  const { fontScale } = useWindowDimensions();
  // Holds the place of a name of two lines, so that the table doesn't move when the team is drawn.
  const teamHeight = 2 * TEAM_PADDING + 2 * NAME_LINE_HEIGHT * Math.max(1, fontScale);
  // Each tab has its own state. The switch is drawn for fielding only, so this stays false on the
  // other tabs.
  const [isCatching, setCatching] = useState(false);
  const toggle = () => setCatching(!isCatching);
  // Undefined without `savedStats`, as there is nothing to compare with.
  const typedRows = savedStats && findTypedRows(type, stats, savedStats);
  // Holds back the team's name and buttons, but not the tables, until the first drawing is done.
  const hasPainted = useHasPainted();
  const shownSides = useHasSlidIn() ? sides : sides.slice(0, 1); // the second team's table is below the fold
  return (
    <>
      {type === 'fielding' && (
        <View style={s.segments}>
          <CatchingSwitch isCatching={isCatching} onToggle={toggle} />
        </View>
      )}
      <ScrollView contentContainerStyle={[tableColumn(getStatSet(type, isCatching).columns.length), s.content]}>
        {hasGuide && <Text style={s.guide}>{t('addStatsGuide')}</Text>}
        {shownSides.map((side) => {
          const shown = { type, side, isCatching };
          // On the catching view, a side with fielders but no catcher ends up empty, and is then
          // treated like a side without rows.
          const rows = getSideRows(stats, type, side).filter((row) => !isCatching || isCatcher(row));
          // Decides between the two buttons, so they never show together: with a row, edit opens
          // on that first player; without one, add is offered.
          const [first] = rows;
          const teamName = teamNameOf(game, side === 'opponent');
          return (
            <View key={side}>
              <View style={[s.team, { minHeight: teamHeight }]}>
                {hasPainted && (
                  <>
                    <GameSide game={game} isOpponent={side === 'opponent'} size={40} />
                    {onPressEdit && first && (
                      <IconButton
                        icon="edit"
                        name={`${t('edit')}: ${teamName}`}
                        onPress={() => onPressEdit(shown, first.playerId)}
                      />
                    )}
                    {onPressAdd && !first && (
                      <IconButton
                        icon="add"
                        name={`${t('label.add')}: ${teamName}`}
                        onPress={() => onPressAdd(shown)}
                      />
                    )}
                  </>
                )}
              </View>
              <StatsTable
                type={type}
                isCatching={isCatching}
                rows={rows}
                typedRows={typedRows}
                onPressPlayer={onPressEdit && ((playerId) => onPressEdit(shown, playerId))}
              />
            </View>
          );
        })}
      </ScrollView>
    </>
  );
}

/**
 * Used both for the padding in `useStyles` and for the height held in `StatsPage`, which have to
 * agree.
 */
const TEAM_PADDING = 12;
/**
 * For one line at normal font size. The height held is 24 + 2 × 22 = 68 at a font scale of 1 or
 * less, and 24 + 66 = 90 at 1.5.
 */
const NAME_LINE_HEIGHT = 22;

const useStyles = styles((colors) => ({
  segments: { paddingHorizontal: 16, paddingTop: 12 },
  content: { paddingBottom: 48 },
  guide: {
    paddingTop: 16,
    paddingHorizontal: 16,
    textAlign: 'center',
    fontSize: 14,
    lineHeight: 20,
    color: colors.secondaryText,
  },
  team: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16, paddingVertical: TEAM_PADDING },
}));
