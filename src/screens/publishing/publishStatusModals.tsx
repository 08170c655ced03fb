import { useState } from 'react';
import { isInputRefused } from '@/api/errors';
import type { ContentPublicLevel } from '@/api/records';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { EditPublishStatusModal } from '@/screens/shared/publishing/EditPublishStatusModal';
import { PublishStatusModal } from '@/screens/shared/publishing/PublishStatusModal';
import { useStore } from '@/store/kit/hooks';
import { type SharedContent, sharingOptions } from './SharingOptions';

const sheetOf =
  (of: SharedContent): Screen =>
  ({ navigator }) => {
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

/** Changes the level and the message to followers of the event that was loaded when the sheet opened. */
const editorOf =
  (of: SharedContent): Screen =>
  ({ actions, getState, navigator }) => {
    const [{ data: stored, formData, error }] = useState(getState().event);
    // The snackbar's "Edit" opens the sheet again with the input that the server refused.
    const initial = isInputRefused(error) && formData.id === stored.id ? formData : stored;
    const { save } = useSave({
      keys: ['event'],
      closes: 'never', // the sheet closes itself
      send() {
        const { publishLevel, messageToFollowers } = getState().event.formData;
        return actions.updateEventPrivacy(stored, { publishLevel, messageToFollowers });
      },
    });
    return (
      <EditPublishStatusModal
        title={`editPublishStatusModal.${of}.title`}
        about={sharingOptions(of)}
        level={initial.publishLevel}
        message={initial.messageToFollowers ?? ''}
        messageModel="event.formData.messageToFollowers"
        onChange={(level) => actions.change('event.formData.publishLevel', level)}
        onSave={(publishLevel, messageToFollowers) => {
          actions.change('event.formData', { ...stored, publishLevel, messageToFollowers });
          actions.change('event.notifyTeam', false);
          return save();
        }}
        onClosed={navigator.dismissOverlay}
      />
    );
  };

export const EventPublishStatusModal = sheetOf('event');
export const ScorePublishStatusModal = sheetOf('score');
export const EditEventPublishStatusModal = editorOf('event');
export const EditScorePublishStatusModal = editorOf('score');

/** Chooses the level for a form that is open. Unless `isEditFormData` is set, the loaded event is copied into it first. */
export const EditEventPublishStatusSimpleModal: Screen = ({ actions, getState, navigator }) => {
  const level = useStore(({ event }) => event.formData.publishLevel);
  const choose = (next: ContentPublicLevel) => {
    const { data, isEditFormData } = getState().event;
    if (data.id > 0 && !isEditFormData) actions.change('event.formData', data);
    actions.change('event.notifyTeam', false);
    actions.change('event.formData.publishLevel', next);
  };
  return (
    <EditPublishStatusModal
      title="editPublishStatusModal.event.title"
      level={level}
      onChange={choose}
      onClosed={navigator.dismissOverlay}
    />
  );
};
