/*
 * Puts a stage into the phone's storage, builds a fresh store over it and checks which hints it
 * decides to show. The stored stage is what carries progress from one call to the next, so each
 * test first sets or deletes its key.
 */
import { storage } from '@/api/storage';
import { configureStore } from '..';

const inAnHour = new Date(Date.now() + 3_600_000).toISOString();
const anHourAgo = new Date(Date.now() - 3_600_000).toISOString();
const unanswered = { nonrespondentsCount: 2, endsAt: inAnHour };

// Attendee hints need an event with nonrespondents that isn't over. The stage `true` yields
// 'media_upload' even then, because only that hint is left.
test.each([
  [undefined, unanswered, 'both'],
  [undefined, { ...unanswered, endsAt: anHourAgo }, 'media_upload'],
  [undefined, { nonrespondentsCount: 0 }, 'media_upload'],
  [undefined, undefined, 'media_upload'],
  ['MEDIA_UPLOAD_SHOWN', unanswered, 'attendee'],
  ['MEDIA_UPLOAD_SHOWN', undefined, 'none'],
  [true, unanswered, 'media_upload'],
  ['ALL_SHOWN', unanswered, 'none'],
])('after %j, the event %j is explained by: %s', async (stage, event, marks) => {
  await storage.save('isShownEventCoachMarks', stage);
  const { actions, getState } = configureStore();
  const shown = actions.getShownEventCoachMarks(event);
  // Checked before awaiting: loading is set synchronously, ahead of the storage read.
  expect(getState().coachmarks.loading).toBe(true);
  await shown;
  expect(getState().coachmarks).toMatchObject({ loading: false, loaded: true, displayEventCoachMarks: marks });
});

test('the hints of events go one after the other, then never again', async () => {
  await storage.delete('isShownEventCoachMarks');
  const { actions, getState } = configureStore();
  const next = async () => {
    await actions.getShownEventCoachMarks(unanswered);
    return getState().coachmarks.displayEventCoachMarks;
  };
  expect(await next()).toBe('both');
  await actions.setShownUploadMediaCoachMarks();
  expect(await next()).toBe('attendee');
  actions.setShownAttendeeCoachMarks();
  expect(await next()).toBe('none');
});

test('the tour of the home screen begins once on each phone, but not for a team that could not be created', async () => {
  await storage.delete('isShownCoachMarks');
  const { actions, getState } = configureStore();
  // A failed creation returns before the flag is saved, so the tour is still due afterwards.
  actions.change('team.created', false);
  await actions.setShownCoachMarks();
  expect(getState().coachmarks.isCoachMarks).toBe(false);
  actions.clearTeam();
  await actions.setShownCoachMarks();
  expect(getState().coachmarks.isCoachMarks).toBe(true);
  // The flag saved by the previous call now turns the tour off.
  await actions.setShownCoachMarks();
  expect(getState().coachmarks.isCoachMarks).toBe(false);
});
