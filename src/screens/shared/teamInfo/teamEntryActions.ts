/*
 * Gives the actions of one kind of team entry under the same ten keys whatever the kind, so that a
 * list, picker or form can be written once for all of them. `teamEntryActions` looks the kind up
 * in `byKind` and runs its function on the `Actions` it is given. Each call builds a new object,
 * but the actions in it are the ones passed in.
 */
import type { Actions } from '@/store/kit/types';
import type { TeamEntryKind } from './teamEntries';

/**
 * A new key has to be added to all four kinds, or callers can't read it from the union that
 * `byKind[kind]` returns. The names are spelled out because they don't follow one pattern: a
 * location's `select` is `selectedLocation`.
 */
const byKind = {
  Location: (it: Actions) => ({
    fetchAll: it.fetchLocations,
    search: it.searchLocations,
    select: it.selectedLocation,
    toggle: it.selectLocationAllowUnselected,
    fetch: it.fetchLocation,
    fillForm: it.setLocationFormData,
    create: it.createLocation,
    update: it.updateLocation,
    remove: it.deleteLocation,
    clear: it.clearLocation,
  }),
  Opponent: (it: Actions) => ({
    fetchAll: it.fetchOpponents,
    search: it.searchOpponents,
    select: it.selectOpponent,
    toggle: it.selectOpponentAllowUnselected,
    fetch: it.fetchOpponent,
    fillForm: it.setOpponentFormData,
    create: it.createOpponent,
    update: it.updateOpponent,
    remove: it.deleteOpponent,
    clear: it.clearOpponent,
  }),
  Season: (it: Actions) => ({
    fetchAll: it.fetchSeasons,
    search: it.searchSeasons,
    select: it.selectSeason,
    toggle: it.selectSeasonAllowUnselected,
    fetch: it.fetchSeason,
    fillForm: it.setSeasonFormData,
    create: it.createSeason,
    update: it.updateSeason,
    remove: it.deleteSeason,
    clear: it.clearSeason,
  }),
  Tournament: (it: Actions) => ({
    fetchAll: it.fetchTournaments,
    search: it.searchTournaments,
    select: it.selectTournament,
    toggle: it.selectTournamentAllowUnselected,
    fetch: it.fetchTournament,
    fillForm: it.setTournamentFormData,
    create: it.createTournament,
    update: it.updateTournament,
    remove: it.deleteTournament,
    clear: it.clearTournament,
  }),
};

/** The actions of one kind of team entry: `teamEntryActions('Season', actions).create` is `actions.createSeason`. */
export const teamEntryActions = (kind: TeamEntryKind, actions: Actions) => byKind[kind](actions);
