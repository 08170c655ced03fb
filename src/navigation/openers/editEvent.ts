import type { EventRecord } from '@/api/records';
import { currentEventId } from '@/store/shared/paths';
import type { ScreenContext } from '../screen';

export const editEvent = ({ navigator }: Pick<ScreenContext, 'navigator'>, { id }: Pick<EventRecord, 'id'>) =>
  navigator.showModal('editEvent', { eventId: id });

/** A score has the publish level of its game; `of` only chooses the sheet's texts. */
export function editPrivacy(
  { actions, getState, navigator }: ScreenContext,
  event: EventRecord,
  of: 'Event' | 'Score' = 'Event',
) {
  if (currentEventId(getState()) !== event.id) actions.selectEvent(event); // a sheet has no room for a spinner
  return navigator.showBottomModal(`Edit${of}PublishStatusModal`, { eventId: event.id });
}
