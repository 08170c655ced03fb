/*
 * Maps each picker row of the event form to its label, the route it opens and a selector that
 * reads the row's text from the store. Single choices come from `event.formData`, the two player
 * rows from their own member slices. `satisfies` checks the entries but keeps their literal keys.
 */
import type { TextKey } from '@/i18n/t';
import type { PlainRoute } from '@/navigation/routes';
import type { RootState } from '@/store/kit/types';

/** A row of the event form that opens a picker. The picker writes its choice into the form. */
interface PickerRow {
  label: TextKey;
  value: (state: RootState) => string | undefined;
  to: PlainRoute;
}

export const pickerRows = {
  location: {
    label: 'location',
    value: ({ event }) => event.formData.location?.name,
    to: 'selectLocation',
  },
  players: {
    label: 'players',
    // Two players give "Cy Diaz\nEve Ford"; with nobody picked the result is an empty string, not
    // undefined.
    value: ({ teamMembers }) => teamMembers.players.map(({ userName }) => userName).join('\n'),
    to: 'selectPlayers',
  },
  opponentPlayers: {
    label: 'opponent',
    value: ({ opponentMembers }) => opponentMembers.players.map(({ name }) => name).join('\n'),
    to: 'selectOpponentPlayers',
  },
  opponent: {
    label: 'opponent',
    value: ({ event }) => event.formData.opponent?.name,
    to: 'selectOpponent',
  },
  season: {
    label: 'season',
    value: ({ event }) => event.formData.season?.name,
    to: 'selectSeason',
  },
  tournament: {
    label: 'tournament',
    value: ({ event }) => event.formData.tournament?.name,
    to: 'selectTournament',
  },
} satisfies Record<string, PickerRow>;
