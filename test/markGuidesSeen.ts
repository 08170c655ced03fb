import { storage } from '@/api/storage';

/** Marks the schedule's welcome page and coach marks as seen, so that they don't cover the screens. */
export const markGuidesSeen = () =>
  Promise.all([storage.save('WELCOME_EVENTS', 1), storage.save('isShownEventCoachMarks', 'ALL_SHOWN')]);
