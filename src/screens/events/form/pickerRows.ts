import type { TextKey } from '@/i18n/t';
import type { PlainTarget } from '@/navigation/routes';
import type { Actions, RootState } from '@/store/kit/types';

/** A row of the event form that opens a picker. The picker writes its choice into the form. */
interface PickerRow {
  label: TextKey;
  value: (state: RootState) => string | undefined;
  load: (actions: Actions) => void;
  to: PlainTarget;
}

export const pickerRows = {
  location: {
    label: 'location',
    value: ({ event }) => event.formData.location?.name,
    load(actions) {
      actions.fetchLocations();
      actions.change('locations.query', '');
    },
    to: { name: 'selectLocation', component: 'SelectLocation' },
  },
  players: {
    label: 'players',
    value: ({ teamMembers }) => teamMembers.players.map(({ userName }) => userName).join('\n'),
    load(actions) {
      actions.fetchTeamMembers();
      actions.change('teamMembers.query', '');
    },
    to: { name: 'selectPlayers', component: 'SelectPlayers' },
  },
  opponentPlayers: {
    label: 'opponent',
    value: ({ opponentMembers }) => opponentMembers.players.map(({ name }) => name).join('\n'),
    load(actions) {
      actions.fetchOpponentMembers();
      actions.change('opponentMembers.query', '');
    },
    to: { name: 'selectOpponentPlayers', component: 'SelectOpponentPlayers' },
  },
  opponent: {
    label: 'opponent',
    value: ({ event }) => event.formData.opponent?.name,
    load: (actions) => void actions.fetchOpponents(),
    to: { name: 'selectOpponent', component: 'SelectOpponent' },
  },
  season: {
    label: 'season',
    value: ({ event }) => event.formData.season?.name,
    load: (actions) => void actions.fetchSeasons(),
    to: { name: 'selectSeason', component: 'SelectSeason' },
  },
  tournament: {
    label: 'tournament',
    value: ({ event }) => event.formData.tournament?.name,
    load: (actions) => void actions.fetchTournaments(),
    to: { name: 'selectTournament', component: 'SelectTournament' },
  },
} satisfies Record<string, PickerRow>;
