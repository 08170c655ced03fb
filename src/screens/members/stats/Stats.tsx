/*
 * Shows the statistics of the member in the store and chooses the layout by the number of columns.
 * Sports with general statistics are held back until their own request has delivered this member's
 * record, while the others render at once. Both ways end in the same component, which derives the
 * tables from three slices and passes the chosen one on whole.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { MAX_NAMED_COLUMNS } from '@/components/lists/DataTable';
import { SegmentControl } from '@/components/tabs/SegmentControl';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { subjectOf } from '@/store/kit/slice';
import { hasGeneralStats, userSubject } from '@/store/shared/loadedMember';
import { BigFigures, SeasonsTable } from './figures';
import { tablesOf } from './tables';

/** The loaded member's statistics: of the latest season, or season by season. */
export function Stats({ isCareer = false }) {
  // `hasGeneralStats` picks the component, not a branch inside one, so the request's hooks never
  // run for the other sports.
  return useStore(hasGeneralStats) ? <GeneralStats isCareer={isCareer} /> : <StatsTables isCareer={isCareer} />;
}

/** For the sports whose statistics have a request of their own. */
function GeneralStats({ isCareer }: { isCareer: boolean }) {
  const { actions } = useAppStore();
  const { id = 0, userId } = useStore(({ teamMember }) => teamMember.data);
  const stats = useStore(({ teamMemberGeneralStats }) => teamMemberGeneralStats);
  const load = () => actions.fetchTeamMemberGeneralStats(id);
  // Tells which key the stored record goes by: the user's subject if it matches, else the member's
  // id. Comparing with the wrong key would make a record that is already there look like someone
  // else's.
  const isByUser = subjectOf(stats) === userSubject(userId);
  const isOwn = useOwnRecord('teamMemberGeneralStats', isByUser ? userSubject(userId) : id, { load });
  // A record that isn't this member's counts as still loading. Only after that does `stats.error`
  // surely concern this member.
  if (!isOwn || stats.loading) return <LoadingSpinner />;
  if (stats.error) return <LoadFailedNotice error={stats.error} onRetry={load} />;
  return <StatsTables isCareer={isCareer} />;
}

/**
 * Large figures are for a single season with at most `MAX_NAMED_COLUMNS` columns. A career goes
 * into the table however few its columns are, since the large figures show one row only.
 */
function StatsTables({ isCareer }: { isCareer: boolean }) {
  const state = useStore(({ currentTeam, teamMember, teamMemberGeneralStats }) => ({
    currentTeam,
    teamMember,
    teamMemberGeneralStats,
  }));
  const [chosen, setChosen] = useState(0);
  const tables = tablesOf(state, isCareer);
  // Falls back to the first table if the chosen index no longer exists, for example index 2 after
  // a change from three tables to one.
  const table = tables[chosen] ?? tables[0];
  // No tables means that no season has any statistics; nothing is drawn then, not even a note.
  if (!table) return null;
  return (
    <>
      {tables.length > 1 && (
        <View style={{ paddingHorizontal: 16, paddingTop: 16 }}>
          <SegmentControl
            items={tables.map(({ tab = '' }, i) => ({
              title: { text: tab },
              selected: i === chosen,
              onPress: () => setChosen(i),
            }))}
          />
        </View>
      )}
      {!isCareer && table.columns.length <= MAX_NAMED_COLUMNS ? (
        <BigFigures {...table} />
      ) : (
        <SeasonsTable {...table} hasSeasons={isCareer} />
      )}
    </>
  );
}
