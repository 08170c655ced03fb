/*
 * Shows the statistics of the member in the store, as one season's figures or as a table of all
 * seasons. Sports with general statistics first pass through a step that requests them and shows a
 * spinner or an error until they belong to this member; the others go straight to the tables. The
 * tables are derived from the store on each render by `tablesOf`, and the only state kept here is
 * the index of the chosen tab.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';
import { EmptyNote } from '@/components/feedback/Empty';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { DataTable, MAX_NAMED_COLUMNS } from '@/components/lists/DataTable';
import { SegmentControl } from '@/components/tabs/SegmentControl';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { BigFigures } from '@/screens/shared/stats/BigFigures';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { subjectOf } from '@/store/kit/slice';
import { hasGeneralStats, userSubject } from '@/store/shared/loadedMember';
import { styles } from '@/theme/theme';
import { type MemberStatsTable, tablesOf } from './tables';

/** The loaded member's statistics: of the latest season, or season by season. */
export function MemberStats({ isCareer = false }) {
  // The two ways are separate components so that the hooks that load general statistics run just
  // for the sports that have them.
  return useStore(hasGeneralStats) ? <GeneralStats isCareer={isCareer} /> : <StatsTables isCareer={isCareer} />;
}

/** For the sports whose statistics have a request of their own. */
function GeneralStats({ isCareer }: { isCareer: boolean }) {
  // Waits for the record of this member and only then renders the tables, so `StatsTables` needs
  // no loading or error state of its own.
  const { actions } = useAppStore();
  const { id = 0, userId } = useStore(({ teamMember }) => teamMember.data);
  const stats = useStore(({ teamMemberGeneralStats }) => teamMemberGeneralStats);
  const load = () => actions.fetchTeamMemberGeneralStats(id);
  // The slice may hold its record under the user or under the member's id. When it is the user's,
  // the check below has to expect that subject; otherwise it expects the member's id. A new
  // request goes by the member's id in both cases.
  const isByUser = subjectOf(stats) === userSubject(userId);
  const isOwn = useOwnRecord('teamMemberGeneralStats', isByUser ? userSubject(userId) : id, { load });
  // Ownership is checked before the error, so that neither the figures nor the failure of another
  // member's request appear here.
  if (!isOwn || stats.loading) return <LoadingSpinner />;
  if (stats.error) return <LoadFailedNotice error={stats.error} onRetry={load} />;
  return <StatsTables isCareer={isCareer} />;
}

function StatsTables({ isCareer }: { isCareer: boolean }) {
  const s = useStyles();
  const state = useStore(({ currentTeam, teamMember, teamMemberGeneralStats }) => ({
    currentTeam,
    teamMember,
    teamMemberGeneralStats,
  }));
  // An index into `tables`, not a tab's name, so it stays at the same position when the tables
  // change.
  const [chosen, setChosen] = useState(0);
  const tables = tablesOf(state, isCareer);
  // After a change to fewer tables the chosen index may point past the end, and then the first
  // table is shown. `table` is undefined only when there are no tables at all.
  const table = tables[chosen] ?? tables[0];
  if (!table) return <EmptyNote text="emptyBaseballStats" />;
  return (
    <>
      {tables.length > 1 && (
        <View style={s.tabs}>
          <SegmentControl
            items={tables.map(({ tab = '' }, i) => ({
              title: { text: tab },
              selected: i === chosen,
              onPress: () => setChosen(i),
            }))}
          />
        </View>
      )}
      {isCareer ? <CareerTable {...table} /> : <SeasonFigures {...table} />}
    </>
  );
}

/**
 * The index serves as the row's id, so two seasons of the same name remain separate rows. The
 * totals, where there are any, are simply the last row.
 */
function CareerTable({ columns, rows }: MemberStatsTable) {
  return (
    <View style={{ marginTop: 16 }}>
      <DataTable
        nameTitle="season"
        columns={columns}
        rows={rows.map(({ season, values }, id) => ({ id, name: season, getValues: () => values }))}
      />
    </View>
  );
}

/**
 * Takes the first row alone. Up to `MAX_NAMED_COLUMNS` columns appear as large figures under their
 * full names, falling back to the short title; more than that go into a table with a single row.
 */
function SeasonFigures({ columns, rows }: MemberStatsTable) {
  const s = useStyles();
  // The default keeps the destructuring from failing on empty rows; the figures then fall back to
  // empty strings below.
  const [{ season, values } = { season: '', values: [] }] = rows;
  return (
    <>
      <Text role="heading" style={s.season}>
        {season}
      </Text>
      {columns.length <= MAX_NAMED_COLUMNS ? (
        <BigFigures figures={columns.map(({ name, title }, i) => ({ label: name ?? title, value: values[i] ?? '' }))} />
      ) : (
        <DataTable columns={columns} rows={[{ id: 0, name: season, getValues: () => values }]} />
      )}
    </>
  );
}

const useStyles = styles((colors) => ({
  tabs: { paddingHorizontal: 16, paddingTop: 16 },
  season: { padding: 16, fontSize: 14, lineHeight: 20, fontWeight: '700', color: colors.secondaryText },
}));
