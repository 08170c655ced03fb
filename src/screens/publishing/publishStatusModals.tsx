/*
 * Shows and edits the publish level and the message to followers of an event, with the score
 * modals working on the same record under other texts. The full editor prepares its form for the
 * event in the route, writes each change to event.formData and saves through updateEventPrivacy.
 * The simple modal serves a form that is already open: it changes the level there and leaves the
 * saving to that form.
 */
import type { ContentPublicLevel } from '@/api/records';
import type { Screen } from '@/navigation/screen';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';
import { EditPublishStatusModal } from '@/screens/shared/publishing/EditPublishStatusModal';
import { PublishStatusModal } from '@/screens/shared/publishing/PublishStatusModal';
import { useStore } from '@/store/kit/hooks';
import { formatEventDay } from '@/utils/eventDates';
import { type SharedContent, sharingOptions } from './SharingOptionSpec';

const sheetOf =
  (of: SharedContent): Screen =>
  ({ navigator }) => {
    // Takes the loaded event and not formData, so unsaved input from an editor does not appear in
    // this sheet.
    const { publishLevel, messageToFollowers } = useStore(({ event }) => event.data);
    return (
      <PublishStatusModal
        title={`publishStatus.${of}.title`}
        about={sharingOptions(of)}
        level={publishLevel}
        message={messageToFollowers}
        onClosed={navigator.dismissOverlay}
      />
    );
  };

/** Changes the level and the message to followers of the event `route.eventId`. */
const editorOf =
  (of: SharedContent): Screen<{ eventId: number }> =>
  ({ actions, navigator, route }) => {
    const { eventId } = route;
    // Filling and loading both use the id from the route, so the form does not depend on which
    // event the store held before.
    useRecordForm('event', eventId, {
      fill: () => actions.setEventFormData(eventId),
      load: () => actions.fetchEvent(eventId),
    });
    // Only the id is passed on sending. The level and message are already in event.formData by
    // then, because onChange and onType write them there as the user edits.
    const { save } = useSave({
      keys: ['event'],
      closes: 'byItself',
      send: () => actions.updateEventPrivacy(eventId),
    });
    // Selects the whole form and not just the three fields below, because formatEventDay needs the
    // record for the heading.
    const event = useStore(({ event }) => event.formData);
    const { title, publishLevel, messageToFollowers } = event;
    return (
      <EditPublishStatusModal
        title={`editPublishStatusModal.${of}.title`}
        record={`${formatEventDay(event)}・${title}`}
        about={sharingOptions(of)}
        level={publishLevel}
        message={messageToFollowers}
        messageModel="event.formData.messageToFollowers"
        onChange={(level) => actions.change('event.formData.publishLevel', level)}
        onType={(text) => actions.change('event.formData.messageToFollowers', text)}
        onSave={save}
        onClosed={navigator.dismissOverlay}
      />
    );
  };

export const EventPublishStatusModal = sheetOf('event');
export const ScorePublishStatusModal = sheetOf('score');
export const EditEventPublishStatusModal = editorOf('event');
export const EditScorePublishStatusModal = editorOf('score');

/** Chooses the level for a form that is open. */
export const EditEventPublishStatusSimpleModal: Screen = ({ actions, navigator }) => {
  const level = useStore(({ event }) => event.formData.publishLevel);
  const choose = (next: ContentPublicLevel) => {
    // A notifyTeam that was switched on earlier in the form does not outlast a choice of level.
    actions.change('event.notifyTeam', false);
    actions.change('event.formData.publishLevel', next);
  };
  // Without onSave, the choice stays in event.formData until the open form is saved; no
  // explanations are passed either.
  return (
    <EditPublishStatusModal
      title="editPublishStatusModal.event.title"
      level={level}
      onChange={choose}
      onClosed={navigator.dismissOverlay}
    />
  );
};
