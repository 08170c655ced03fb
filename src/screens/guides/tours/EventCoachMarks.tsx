import { useState } from 'react';
import type { Screen } from '@/navigation/screen';
import type { EventTour } from '@/screens/shared/guides/tours';
import { type CoachMark, CoachMarks } from './CoachMarks';

/** The event page's coach marks. Each is shown until the user has closed it once. */
export const EventCoachMarks: Screen<EventTour> = ({ actions, navigator, getState, route: page }) => {
  const [due] = useState(() => getState().coachmarks.displayEventCoachMarks); // the store's value changes when the first mark is closed
  const addMedia = () => {
    // The other mark is shown at the next event.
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
