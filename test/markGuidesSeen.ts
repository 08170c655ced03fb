import { storage } from '@/api/storage';

/** Marks as seen what covers a screen once: welcome slides, coach marks, the question before a first event is saved. */
export const markGuidesSeen = () =>
  Promise.all([
    storage.save('WELCOME_EVENTS', 1),
    storage.save('WELCOME_SCORES', 1),
    storage.save('WELCOME_ALBUM', 1),
    storage.save('isShownMatchOfferTutorial', 1),
    storage.save('isShownEventCoachMarks', 'ALL_SHOWN'),
    storage.save('isShowedEventPublishSettingPop', true),
  ]);
