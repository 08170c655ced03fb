import { storage } from '@/api/storage';

/** Somebody who knows the schedule: its introduction and hints would lie over the pages. */
export const introduced = () =>
  Promise.all([storage.save('WELCOME_EVENTS', 1), storage.save('isShownEventCoachMarks', 'ALL_SHOWN')]);
