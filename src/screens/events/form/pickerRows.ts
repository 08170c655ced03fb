import type { TextKey } from '@/i18n/t';
import type { PlainRoute } from '@/navigation/routes';
import type { Actions, RootState } from '@/store/kit/types';

/** A row of the event form that opens a picker. The picker writes its choice into the form. */
interface PickerRow {
  label: TextKey;
  value: (state: RootState) => string | undefined;
  load: (actions: Actions) => void;
  to: PlainRoute;
}

export const pickerRows = {
  location: {
    label: 'location',
    value: ({ event }) => event.formData.location?.name,
    load(actions) {
      actions.fetchLocations();
      actions.change('locations.query', '');
    },
    to: 'selectLocation',
  },
  players: {
    label: 'players',
    value: ({ teamMembers }) => teamMembers.players.map(({ userName }) => userName).join('\n'),
    load(actions) {
      actions.fetchTeamMembers();
      actions.change('teamMembers.query', '');
    },
    to: 'selectPlayers',
  },
  opponentPlayers: {
    label: 'opponent',
    value: ({ opponentMembers }) => opponentMembers.players.map(({ name }) => name).join('\n'),
    load(actions) {
      actions.fetchOpponentMembers();
      actions.change('opponentMembers.query', '');
    },
    to: 'selectOpponentPlayers',
  },
  opponent: {
    label: 'opponent',
    value: ({ event }) => event.formData.opponent?.name,
    load: (actions) => void actions.fetchOpponents(),
    to: 'selectOpponent',
  },
  season: {
    label: 'season',
    value: ({ event }) => event.formData.season?.name,
    load: (actions) => void actions.fetchSeasons(),
    to: 'selectSeason',
  },
  tournament: {
    label: 'tournament',
    value: ({ event }) => event.formData.tournament?.name,
    load: (actions) => void actions.fetchTournaments(),
    to: 'selectTournament',
  },
} satisfies Record<string, PickerRow>;
