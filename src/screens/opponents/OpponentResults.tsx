/*
 * Joins two separately loaded slices, the summary and the scores of one opponent, into a single
 * list with one loading, refreshing and error state. `load` and `refresh` each start both
 * requests, so the two halves stay in step. A spinner stands in until the scores slice belongs to
 * this opponent.
 */
import type { OpponentRecord } from '@/api/records';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { List } from '@/components/lists/List';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { OpponentScoreCard } from '@/screens/shared/scores/OpponentScoreCard';
import { useStore } from '@/store/kit/hooks';
import { OpponentMatchSummary } from './OpponentMatchSummary';

/** The team's record against an opponent, and the games that it comes from. */
export function OpponentResults({ opponent, ...context }: { opponent: OpponentRecord } & ScreenContext) {
  const { actions } = context;
  const { id, name } = opponent;
  const load = () => {
    void actions.fetchOpponentMatchSummary(id);
    void actions.fetchOpponentMatchScores(id);
  };
  const refresh = () => {
    void actions.refreshOpponentMatchSummary(id);
    // Passes the number of games now listed, so a refresh after scrolling can cover more than the
    // first page.
    void actions.refreshOpponentMatchScores(id, scores.data.length);
  };
  const isOwn = useOwnRecord('opponentMatchScores', id, { load });
  const summary = useStore((state) => state.opponentMatchSummary);
  const scores = useStore((state) => state.opponentMatchScores);
  if (!isOwn) return <LoadingSpinner />;
  // Both halves must be there: if either has failed, the list's refresh handler is `load`, which
  // asks for both again.
  const loaded = summary.loaded && scores.loaded;
  const hasGames = summary.data.totalGames > 0;
  // A loaded summary with `totalGames` 0 forces an empty list, whatever the scores hold; while the
  // summary is still missing, the scores are passed on as they are.
  const rows = summary.loaded && !hasGames ? [] : scores.data;
  return (
    <List
      of={{
        loading: summary.loading || scores.loading,
        loaded,
        refreshing: summary.refreshing || scores.refreshing,
        error: summary.error ?? scores.error,
        moreError: scores.moreError,
      }}
      top={hasGames && <OpponentMatchSummary summary={summary.data} />}
      groups={[{ title: t('listResults'), rows }]}
      row={(game, index) => <OpponentScoreCard game={game} opponentName={name} hasGap={index > 0} {...context} />}
      empty={{ title: { text: t('emptyOpponentMatch', { opponent: name }) } }}
      onRefresh={loaded ? refresh : load}
      onEnd={() => actions.fetchMoreOpponentMatchScores(id)}
    />
  );
}
