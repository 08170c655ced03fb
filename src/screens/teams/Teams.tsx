/*
 * Searches for teams while the user types and opens the tapped one on a screen for joining. The
 * text lives in the store, where the fetching actions find it, so it has to be written before they
 * are called.
 */
import { Keyboard } from 'react-native';
import type { TeamRecord } from '@/api/records';
import { Empty } from '@/components/feedback/Empty';
import { TeamLogo } from '@/components/icons/TeamLogo';
import { List } from '@/components/lists/List';
import { SearchBar } from '@/components/lists/SearchBar';
import { ItemRow } from '@/components/rows/ItemRow';
import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';

/** Searches all teams by number or name. */
export const Teams: Screen = ({ actions, navigator, getState }) => {
  const teams = useStore((state) => state.teams);
  // False until a first search has started, finished or failed; until then a prompt stands in
  // place of the list.
  const hasBegun = teams.loading || teams.loaded || !!teams.error;
  // Reads the store at the time of the call, so refreshing and loading more do nothing once the
  // field is empty.
  const isAsking = () => !!getState().teams.query;
  // Emptying the field updates the text but sends no request.
  const search = (text: string) => {
    actions.change('teams.query', text);
    if (text) void actions.fetchTeams();
  };
  const open = (team: TeamRecord) => {
    Keyboard.dismiss();
    // Both routes get the team; the demo route is chosen by its type.
    return navigator.push(team.teamType === 'demo' ? 'joinDemoTeam' : 'joinTeam', { team });
  };
  return (
    <>
      <SearchBar autoFocus text={teams.query} placeholder="enterTeamIdOrName" onChange={search} />
      {hasBegun ? (
        <List
          of={{ ...teams, loading: teams.loading && !teams.data.length }}
          rows={teams.data}
          row={(team) => (
            <ItemRow
              title={team.name}
              subtitle={team.city}
              detail={`#${team.id}`}
              avatar={<TeamLogo logo={team.logo} name={team.name} />}
              onPress={() => open(team)}
            />
          )}
          empty={{ title: 'noResultsFound', content: 'createTeamDescription', icon: 'search' }}
          onRefresh={() => isAsking() && void actions.refreshTeams()}
          onEnd={() => isAsking() && void actions.fetchMoreTeams()}
        />
      ) : (
        <Empty title="searchTeams" content="searchTeamsDescription" icon="search" />
      )}
    </>
  );
};
// Drops the results of an earlier search, so the screen starts with the prompt.
Teams.prepare = ({ actions }) => actions.clearTeams();
