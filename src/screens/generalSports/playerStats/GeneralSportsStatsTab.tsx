/*
 * Shows a game's player stats from the store as a table, under a heading for the team or the
 * individual side. When there are goalie stats, a segment control switches between the field and
 * goalie lists, and the list in force decides the columns, the rows and the editor that opens.
 * Pressing a row opens that editor on the player's tab, while the action button opens it with no
 * player chosen.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';
import { ActionButton } from '@/components/buttons/ActionButton';
import { TeamLogo } from '@/components/icons/TeamLogo';
import { ScrollView } from '@/components/layout/ScrollView';
import { DataTable, tableColumn } from '@/components/lists/DataTable';
import { SegmentControl } from '@/components/tabs/SegmentControl';
import type { Screen } from '@/navigation/screen';
import { useOpenGame } from '@/screens/shared/scoreEntries/useGame';
import { GameSide } from '@/screens/shared/scores/GameSide';
import { formatStat, toStatColumn } from '@/sports/statColumns';
import { only, useStore } from '@/store/kit/hooks';
import { type PlayerGeneralStats, playersOf, type StatList } from '@/store/scores/playerStatsForm';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import { getStatsWording } from './getStatsWording';

const tabs = [
  { list: 'stats', title: 'fieldTab' },
  { list: 'goalieStats', title: 'goalieTab' },
] as const;

/**
 * Stats marked onlyEdit stay out of the table. With no row, as when the data is empty, the result
 * is an empty array, so there are no stat columns.
 */
const shownStats = (list: StatList, row?: PlayerGeneralStats) => row?.[list].filter(({ onlyEdit }) => !onlyEdit) ?? [];

/** The score screen's page of each player's stats. That screen loads them, and reports a load that has failed. */
export const GeneralSportsStatsTab: Screen = ({ navigator }) => {
  const s = useStyles();
  const { data: rows, subject: gameId = 0 } = useStore((it) => only(it.playerGeneralStats, 'data', 'subject'));
  const game = useOpenGame();
  const { editorRoute } = useStore(getStatsWording);
  const [chosen, setChosen] = useState<StatList>('stats');
  // The first row stands for the rest: its goalieStats decide whether the tabs appear.
  const hasGoalies = !!rows[0]?.goalieStats.length;
  // The choice stays in state but is ignored while there are no goalie stats, so losing the last
  // of them can't leave the page on a list without a tab.
  const list = hasGoalies ? chosen : 'stats';
  const hasPlayers = playersOf(rows, list).length > 0;

  // With no players the action button still comes here, and the editor then offers to add a
  // lineup.
  const onPressEdit = (playerId?: number) =>
    navigator.push(list === 'stats' ? editorRoute : 'goalieEditIndividualStats', { gameId, playerId });
  return (
    <View style={s.page}>
      <ScrollView contentContainerStyle={[tableColumn(shownStats(list, rows[0]).length), s.content]}>
        {hasGoalies && (
          <View style={s.tabs}>
            <SegmentControl
              items={tabs.map((tab) => ({
                title: tab.title,
                selected: tab.list === list,
                onPress: () => setChosen(tab.list),
              }))}
            />
          </View>
        )}
        <View style={s.team}>
          {game?.isIndividual ? (
            <GameSide game={game} isOpponent={false} size={40} />
          ) : (
            <>
              <TeamLogo logo={game?.event.teamLogo} name={game?.event.teamName} size={40} />
              <Text role="heading" style={s.teamName}>
                {game?.event.teamName}
              </Text>
            </>
          )}
        </View>
        <GeneralSportsStats key={list} rows={rows} list={list} onPressEdit={onPressEdit} />
      </ScrollView>
      <ActionButton {...(hasPlayers && { icon: 'edit', name: 'edit' })} onPress={() => onPressEdit()} />
    </View>
  );
};

interface GeneralSportsStatsProps {
  rows: readonly PlayerGeneralStats[];
  list: StatList;
  onPressEdit: (playerId: number) => void;
}

/**
 * Column titles come from the first row and cells from each player's own row, so the rows need the
 * same shown stats in the same order to line up. The footnote looks at the rows before playersOf
 * and shownStats filter them, so an edited stat that is not shown still brings it up.
 */
function GeneralSportsStats({ rows, list, onPressEdit }: GeneralSportsStatsProps) {
  return (
    <DataTable
      nameTitle="playerName"
      columns={shownStats(list, rows[0]).map(({ name }) => toStatColumn(name))}
      rows={playersOf(rows, list).map((row) => ({
        id: row.player.id,
        name: row.player.name,
        getValues: () => shownStats(list, row).map(formatStat),
        onPress: () => onPressEdit(row.player.id),
      }))}
      footnote={rows.some((row) => row[list].some(({ edited }) => edited)) ? 'editedLabel' : undefined}
    />
  );
}

const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  content: { paddingBottom: layoutMetrics.actionButtonPaddingBottom },
  tabs: { paddingHorizontal: 16, paddingTop: 12 },
  team: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingVertical: 12 },
  teamName: { flex: 1, fontSize: 16, lineHeight: 22, fontWeight: '700', color: colors.primaryText },
}));
