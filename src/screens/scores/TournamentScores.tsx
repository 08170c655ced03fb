/*
 * Lists the games of one tournament in one season, with its name and a button that starts a score
 * for it. The store holds one such list at a time, so the page first makes sure that the list is
 * its own and shows a spinner until then. The route tells which tournament is meant, while the
 * store may know a newer name for it.
 */
import { Text, View } from 'react-native';
import type { SeasonScoreGroup } from '@/api/records';
import { PointAddButton } from '@/components/buttons/PointAddButton';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { List } from '@/components/lists/List';
import { startKeepScore } from '@/navigation/openers/startKeepScore';
import type { Screen } from '@/navigation/screen';
import { useLoadedRecord } from '@/navigation/useOwnRecord';
import { useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';
import { ScoreCard } from './ScoreCard';

interface Params {
  seasonId: number;
  tournament: SeasonScoreGroup['tournaments'][number];
}

/** The games of one tournament in one season. */
export const TournamentScores: Screen<Params> = ({ actions, getState, navigator, route }) => {
  const s = useStyles();
  const context = { actions, getState, navigator };
  const { seasonId } = route;
  const list = useStore((state) => state.tournamentScores);
  const { selectedTournament } = list; // it may have been renamed since the page was opened
  // The ids must match: if the route asks for tournament 7 and the store still holds number 4, the
  // route's own copy is used, so the heading never shows the wrong name.
  const tournament = selectedTournament?.id === route.tournament.id ? selectedTournament : route.tournament;
  const load = () => actions.fetchTournamentScores(seasonId, tournament);
  // The key joins both ids, such as `3/7`, because the same tournament in another season is
  // another list.
  const isOwn = useLoadedRecord('tournamentScores', `${seasonId}/${tournament.id}`, load);

  if (!isOwn) return <LoadingSpinner />;
  // The empty description comes before the spread, so a tournament that has its own keeps it. A
  // pull on an empty list runs the full load again, as there may be no earlier result to refresh.
  return (
    <List
      of={list}
      rows={list.scores}
      row={(score) => <ScoreCard byTournament score={score} context={context} />}
      top={
        <View style={s.header}>
          <Text role="heading" style={s.name}>
            {tournament.name}
          </Text>
          <PointAddButton text="addScore" onPress={() => startKeepScore(context, { description: '', ...tournament })} />
        </View>
      }
      onRefresh={list.scores.length ? actions.refreshTournamentScores : load}
      onEnd={actions.fetchMoreTournamentScores}
    />
  );
};

const useStyles = styles((colors) => ({
  header: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8, padding: 16, paddingBottom: 10 },
  name: { flexGrow: 1, flexShrink: 1, fontSize: 20, lineHeight: 27, fontWeight: '700', color: colors.stepByStepTitle },
}));
