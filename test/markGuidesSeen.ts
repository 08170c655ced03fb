import { storage } from '@/api/storage';

/** Marks the tabs' welcome slides and the schedule's coach marks as seen, so that they don't cover the screens. */
export const markGuidesSeen = () =>
  Promise.all([
    storage.save('WELCOME_EVENTS', 1),
    storage.save('WELCOME_SCORES', 1),
    storage.save('WELCOME_ALBUM', 1),
    storage.save('isShownMatchOfferTutorial', 1),
    storage.save('isShownEventCoachMarks', 'ALL_SHOWN'),
  ]);
