import type { EventSearchResult } from '@/store/events/searchEvents';
import { toLocalISOString } from '@/utils/dates';
import type { ScreenContext } from '../screen';

interface Options {
  /** The event that is already linked. It is listed first and can be deselected. */
  linked?: EventSearchResult;
  /** Runs when an event is picked or given up, for a page that keeps it with its own input. */
  onPick?: () => unknown;
  /** Without it there is no SAVE button: a tap selects and goes back. */
  onSave?: () => unknown;
}

/** Lets the user pick the event that pictures or videos belong to. The result is `searchEvents.selectedEvent`. */
export function chooseEvent({ actions, navigator }: ScreenContext, { linked, onPick, onSave }: Options) {
  actions.clearSearchEvents();
  actions.initSearchEvents({ to: toLocalISOString(undefined) }, linked);
  void actions.searchEvents();
  if (!onSave) return navigator.push('selectEventInForm', { onPick });
  return navigator.showModal(onPick ? 'selectEventOfFiles' : 'selectEvent', { onSave, onPick });
}
