import type { Actions } from '../kit/types';

/** Loads all again that shows events of the team with their counts. */
export const reloadEvents = (actions: Actions) =>
  Promise.all([
    actions.fetchEvent(),
    actions.fetchEvents(),
    actions.fetchUpcomingEvents(),
    actions.fetchUnrespondedEvents(),
    actions.fetchPastEvents(),
  ]);
