/*
 * Builds the sheets that show or edit an event's publish level and its message to followers. The
 * score sheets use the same event record and differ only in their title and explanations. The
 * editor puts its input into event.formData, from where `send` takes it on its way to
 * updateEventPrivacy. ChooseEventLevel sends nothing and leaves its choice in the open form.
 */
import { useState } from 'react';
import { isInputRefused } from '@/api/errors';
import type { PublishLevel } from '@/api/records';
import { LevelEditor } from '@/screens/kit/publishing/LevelEditor';
import { LevelSheet } from '@/screens/kit/publishing/LevelSheet';
import type { Screen } from '@/screens/kit/screen';
import { useSave } from '@/screens/kit/useSave';
import { useStore } from '@/store/kit/use';
import { type Subject, sharingOptions } from './SharingOptions';

const sheetOf =
  (of: Subject): Screen =>
  ({ navigator }) => {
    // Reads the loaded record and not the form, so a level that is still being edited does not
    // show here.
    const { publishLevel, messageToFollowers } = useStore(({ event }) => event.data);
    return (
      <LevelSheet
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
  (of: Subject): Screen =>
  ({ actions, getState, navigator }) => {
    // useState keeps the value of the first render, so later changes to the event in the store
    // alter neither `stored` nor the input that the sheet starts from.
    const [{ data: stored, formData, error }] = useState(getState().event);
    // The snackbar's "Edit" opens the sheet again with the input that the server refused.
    const initial = isInputRefused(error) && formData.id === stored.id ? formData : stored;
    const { save } = useSave({
      keys: ['event'],
      closes: 'never', // the sheet closes itself
      // Reads the form at the time of sending, because onSave fills it after the render that
      // created this function.
      send() {
        const { publishLevel, messageToFollowers } = getState().event.formData;
        return actions.updateEventPrivacy(stored, { publishLevel, messageToFollowers });
      },
    });
    return (
      <LevelEditor
        title={`editPublishStatusModal.${of}.title`}
        about={sharingOptions(of)}
        level={initial.publishLevel}
        message={initial.messageToFollowers ?? ''}
        messageModel="event.formData.messageToFollowers"
        onChange={(level) => actions.change('event.formData.publishLevel', level)}
        onSave={(publishLevel, messageToFollowers) => {
          // Replaces the whole form with the stored event plus the two new values, so edits left
          // from another form are dropped. This must come before save(), since `send` reads the
          // form.
          actions.change('event.formData', { ...stored, publishLevel, messageToFollowers });
          actions.change('event.notifyTeam', false);
          return save();
        }}
        onClosed={navigator.dismissOverlay}
      />
    );
  };

export const EventLevel = sheetOf('event');
export const ScoreLevel = sheetOf('score');
export const EditEventLevel = editorOf('event');
export const EditScoreLevel = editorOf('score');

/** Chooses the level for a form that is open. Unless `isEditFormData` is set, the loaded event is copied into it first. */
export const ChooseEventLevel: Screen = ({ actions, getState, navigator }) => {
  const level = useStore(({ event }) => event.formData.publishLevel);
  const choose = (next: PublishLevel) => {
    const { data, isEditFormData } = getState().event;
    // Copying after the level is set would overwrite the choice with the loaded event's level.
    // With an id of 0 there is no loaded event to copy, and the form stays as it is.
    if (data.id > 0 && !isEditFormData) actions.change('event.formData', data);
    actions.change('event.notifyTeam', false);
    actions.change('event.formData.publishLevel', next);
  };
  return (
    <LevelEditor
      title="editPublishStatusModal.event.title"
      level={level}
      onChange={choose}
      onClosed={navigator.dismissOverlay}
    />
  );
};
