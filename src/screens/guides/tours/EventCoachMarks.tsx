import { useState } from 'react';
import type { Screen } from '@/screens/kit/screen';
import { type CoachMark, CoachMarks } from './CoachMarks';

interface Presses {
  onPressAddMedia: () => unknown;
  onPressNonRespondents: () => unknown;
}

/** What can be done on an event's page and isn't found at once. Each hint comes until it has been read. */
export const EventCoachMarks: Screen<Presses> = ({ actions, navigator, getState, ...presses }) => {
  const [due] = useState(() => getState().coachmarks.displayEventCoachMarks); // it changes with the first that is read
  const addMedia = () => {
    // The other hint waits for the next event.
    actions.hideEventCoachMarks();
    void navigator.dismissOverlay();
    presses.onPressAddMedia();
  };
  const marks: CoachMark[] = [];
  if (due === 'both' || due === 'media_upload')
    marks.push({
      tooltip: 'addMediaToEventExplain',
      target: 'addMediaButton',
      onPressOK: actions.setShownUploadMediaCoachMarks,
      onPressMark: addMedia,
    });
  if (due === 'both' || due === 'attendee')
    marks.push({
      tooltip: 'remindExplain',
      target: 'nonrespondents',
      onPressOK: actions.setShownAttendeeCoachMarks,
      onPressMark: presses.onPressNonRespondents,
    });
  return <CoachMarks coachMarks={marks} onClose={actions.hideEventCoachMarks} onClosed={navigator.dismissOverlay} />;
};
