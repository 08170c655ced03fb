/*
 * Assembles what an event's menu offers and what each entry does when pressed. Rights are looked
 * up through mayChange while the list is built, so a list that is kept doesn't follow a later
 * change of rights. Delete leads to a confirmation or, for an event with a score, to a choice
 * between two deletions, and the full one ends in the remove callback. Export needs nothing but
 * the event and the place of the tap.
 */
import type { EventRecord } from '@/api/records';
import { choose, confirm } from '@/components/ask';
import type { MenuItem } from '@/components/menus/menu';
import { appConfig } from '@/config/appConfig';
import { t } from '@/i18n/t';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { exportToCalendar } from '@/platform/calendarExport';
import { mayChange } from '@/screens/kit/mayChange';
import type { Tap } from '@/screens/kit/roads/share';
import type { Walker } from '@/screens/kit/screen';
import { duplicateEvent, editEvent, editPrivacy } from './openForm';

/** The event's menu, on its card and its page. `index` is its index in the list that shows it. */
export function menuOf(
  walker: Walker,
  event: EventRecord,
  { tap, index, onDeleted }: MenuOptions,
): readonly MenuItem[] {
  // Wraps a permitted entry in a list and turns a forbidden one into an empty list, which the
  // spread below drops.
  const mine = (item: MenuItem) => (mayChange(walker.getState(), event) ? [item] : []);
  const remove = () => {
    walker.actions.deleteEvent(event, index);
    // Runs right after the deletion is started, without waiting for its outcome.
    onDeleted?.();
  };
  return [
    ...mine({ label: 'edit', icon: 'edit', action: () => editEvent(walker, event) }),
    { label: 'duplicate', icon: 'library-add', action: () => duplicateEvent(walker, event) },
    ...mine({ label: 'delete', icon: 'delete', danger: true, action: () => askToDelete(walker, event, remove) }),
    { label: 'exportEvent', icon: 'calendar-export', action: () => exportEvent(event, tap) },
    ...mine({ label: 'editPrivacy', icon: 'lock', action: () => editPrivacy(walker, event) }),
  ];
}
interface MenuOptions {
  tap: Tap;
  index?: number;
  onDeleted?: () => unknown;
}

/** For a game with a score, the user can delete the score alone. */
function askToDelete({ actions }: Walker, event: EventRecord, remove: () => unknown) {
  // A score id of 0 means that there is no score, and then one plain confirmation is enough.
  if (!event.scoreId.Int64) return confirm(t('deleteEventConfirmation'), remove, { danger: true });
  return choose(
    t('deleteEvent'),
    [
      { text: t('deleteOnlyScore'), danger: true, run: () => actions.deleteScore(event) },
      { text: t('deleteEventWithScore'), danger: true, run: remove },
    ],
    t('cannotUndo'),
  );
}

function exportEvent({ id, teamId, title, startsAt, endsAt, allDay, location, content }: EventRecord, tap: Tap) {
  void addUserActivity(tap.screen, tap.component, 'ExportToCalendar', ActionType.Tap);
  const notes = `${content}\n ${appConfig.shareURL}${teamId}/events/${id}`;
  const uid = `event-${id}@${appConfig.domain}`;
  // An event without a location is exported with an empty one.
  return exportToCalendar({ uid, title, startsAt, endsAt, allDay, location: location?.name ?? '', notes });
}
