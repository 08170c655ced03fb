import { useState } from 'react';
import type { Screen } from '@/screens/kit/screen';
import type { EventTour } from '@/screens/kit/tours';
import { type CoachMark, CoachMarks } from './CoachMarks';

/** What can be done on an event's page and isn't found at once. Each hint comes until it has been read. */
export const EventCoachMarks: Screen<EventTour> = ({ actions, navigator, getState, route: page }) => {
  const [due] = useState(() => getState().coachmarks.displayEventCoachMarks); // it changes with the first that is read
  const addMedia = () => {
    // The other hint waits for the next event.
    actions.hideEventCoachMarks();
    void navigator.dismissOverlay();
    page.onPressAddMedia();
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
      scrollTo: page.scrollTo,
      onPressOK: actions.setShownAttendeeCoachMarks,
      onPressMark: page.onPressNonRespondents,
    });
  return <CoachMarks coachMarks={marks} onClose={actions.hideEventCoachMarks} onClosed={navigator.dismissOverlay} />;
};
