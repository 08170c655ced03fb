import type { Actions } from '../kit/types';

/** Reloads everything that shows the team's events with their counts. */
export const reloadEvents = (actions: Actions) =>
  Promise.all([
    actions.fetchEvent(),
    actions.fetchEvents(),
    actions.fetchUpcomingEvents(),
    actions.fetchUnrespondedEvents(),
    actions.fetchPastEvents(),
  ]);
