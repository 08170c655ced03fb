import type { EventSearchResult } from '@/store/events/searchEvents';
import { local } from '@/utils/dates';
import type { Walker } from '../screen';

interface Options {
  /** The one that is linked already: it stands first, and can be let go. */
  linked?: EventSearchResult;
  /** For several files at once. */
  isMulti?: boolean;
  /** Without it the choice counts at once, and leads back. */
  onSave?: () => unknown;
}

/** Asks to which event pictures or videos belong. The answer is `searchEvents.selectedEvent`, or none. */
export function chooseEvent({ actions, navigator }: Walker, { linked, isMulti, onSave }: Options) {
  actions.clearSearchEvents();
  actions.initSearchEvents({ to: local(undefined) }, linked);
  void actions.searchEvents();
  if (!onSave) return navigator.push('selectEventInForm');
  const name = isMulti ? 'searchEvents.multiTitle' : 'searchEvents.title';
  return navigator.showModal({ name, component: 'SelectEventModal' }, { onSave });
}
