/*
 * Builds the menu of one event as data with callbacks, so nothing runs until an entry is pressed.
 * canEditEvent decides from the current state whether the entries that change the event exist,
 * while copying and exporting are offered regardless. Deleting asks first, in words that depend on
 * whether the event has a score, and reaches the remove callback only after that.
 */
import type { EventRecord } from '@/api/records';
import { confirm, showActionSheet } from '@/components/dialogs/dialogs';
import type { MenuItem } from '@/components/menus/menu';
import { appConfig } from '@/config/appConfig';
import { t } from '@/i18n/t';
import { editEvent, editPrivacy } from '@/navigation/openers/editEvent';
import type { ScreenContext } from '@/navigation/screen';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { exportToCalendar } from '@/platform/calendarExport';
import { canEditEvent } from '@/screens/shared/events/canEditEvent';
import type { TapOrigin } from '@/screens/shared/sharing/share';
import { duplicateEvent } from './duplicateEvent';

/** The event's menu, on its card and its page. */
export function eventMenuItems(
  context: ScreenContext,
  event: EventRecord,
  { tap, onDeleted }: MenuOptions,
): readonly MenuItem[] {
  // Returns a list of one or none, so that spreading it below leaves no gap in the menu.
  const mine = (item: MenuItem) => (canEditEvent(context.getState(), event) ? [item] : []);
  const remove = () => {
    // The option is the negated score id. With 0 it is true, since the user was asked about an
    // event without a score; with 12 it is false, since they chose to delete the score too.
    context.actions.deleteEvent(event, { keepsIfScored: !event.scoreId.Int64 });
    onDeleted?.();
  };
  return [
    ...mine({ label: 'edit', icon: 'edit', action: () => editEvent(context, event) }),
    { label: 'duplicate', icon: 'library-add', action: () => duplicateEvent(context, event) },
    ...mine({ label: 'delete', icon: 'delete', danger: true, action: () => askToDelete(context, event, remove) }),
    { label: 'exportEvent', icon: 'calendar-export', action: () => exportEvent(context, event, tap) },
    ...mine({ label: 'editPrivacy', icon: 'lock', action: () => editPrivacy(context, event) }),
  ];
}
interface MenuOptions {
  tap: TapOrigin;
  onDeleted?: () => unknown;
}

/** For a game with a score, the user can delete the score alone. */
function askToDelete({ actions }: ScreenContext, event: EventRecord, remove: () => unknown) {
  if (!event.scoreId.Int64) return confirm(t('deleteEventConfirmation'), remove, { danger: true });
  return showActionSheet(
    t('deleteEvent'),
    [
      { text: t('deleteOnlyScore'), danger: true, run: () => actions.deleteScore(event, event.scoreId.Int64) },
      { text: t('deleteEventWithScore'), danger: true, run: remove },
    ],
    t('cannotUndo'),
  );
}

function exportEvent({ actions }: ScreenContext, event: EventRecord, tap: TapOrigin) {
  const { id, teamId, title, startsAt, endsAt, allDay, location, content } = event;
  void addUserActivity(tap.screen, tap.component, 'ExportToCalendar', ActionType.Tap);
  // Not awaited, so the export below uses the times read from the event above. A newer time that
  // the check brings in serves the next export.
  void actions.checkEventTime(event);
  const notes = `${content}\n ${appConfig.shareURL}${teamId}/events/${id}`;
  // Built from the id alone, so event 7 keeps the same uid however its title or time changes.
  const uid = `event-${id}@${appConfig.domain}`;
  return exportToCalendar({ uid, title, startsAt, endsAt, allDay, location: location?.name ?? '', notes });
}
