/*
 * Builds a menu of the current team's counts, whose rows lead on to the lists behind them. The
 * rows are constant data, and MenuRows applies them to the team of the moment. Until the current
 * team has an id, the form is busy.
 */
import type { TeamRecord } from '@/api/records';
import { Form } from '@/components/layout/Form';
import type { Screen } from '@/navigation/screen';
import { isOtherSport } from '@/sports/sports';
import { isIndividual } from '@/sports/team';
import { useStore } from '@/store/kit/hooks';
import { type MenuRow, MenuRows } from './MenuRows';

/** The menu of the team's equipment, locations, opponents, seasons and tournaments. */
export const Information: Screen = ({ navigator }) => {
  const hasTeam = useStore(({ currentTeam }) => !!currentTeam.id);
  return (
    <Form busy={!hasTeam}>
      <MenuRows rows={rows} navigator={navigator} />
    </Form>
  );
};

/**
 * Teams of an "other" sport keep only the rows for equipments and locations.
 */
const hasGames = ({ sportId }: TeamRecord) => !isOtherSport(sportId);

const rows: readonly MenuRow[] = [
  {
    label: 'equipments',
    value: ({ equipmentsCount }) => equipmentsCount,
    open: 'equipments',
  },
  {
    label: 'locations',
    // Unlike equipmentsCount, this count is an object that holds its number in Int64.
    value: ({ locationsCount }) => locationsCount.Int64,
    open: 'locations',
  },
  {
    label: 'opponents',
    value: ({ opponentsCount }) => opponentsCount.Int64,
    isFor: hasGames,
    // A function, because the route depends on the team.
    open: (navigator, team) => navigator.push(isIndividual(team) ? 'opponentTeams' : 'opponents'),
  },
  {
    label: 'seasons',
    value: ({ seasonsCount }) => seasonsCount.Int64,
    isFor: hasGames,
    open: 'seasons',
  },
  {
    label: 'tournaments',
    value: ({ tournamentsCount }) => tournamentsCount.Int64,
    isFor: hasGames,
    open: 'tournaments',
  },
];
