/*
 * Runs the home and event tours in the mounted app, finding each hint by its text and closing it
 * as a user would. The marks still pass through the real measuring loop, with only `measureTarget`
 * replaced. What was read is checked in the store's state or in `storage`.
 */
import { act, screen } from '@testing-library/react-native';
import { storage } from '@/api/storage';
import { mountApp } from '../../../../test/app';

// There is no layout in tests, so the frames are faked.
jest.mock('@/screens/shared/guides/coachMarkTarget', () => ({
  ...jest.requireActual('@/screens/shared/guides/coachMarkTarget'),
  // The frame must have a width and stay the same, as a target counts as settled once two readings
  // in a row agree.
  measureTarget: async () => ({ x: 10, y: 100, width: 60, height: 40 }),
}));

const { standIn } = globalThis;

function openTeam(sportId = 6) {
  // The sport is set before the app is mounted, so that it starts with it.
  standIn.store.update('teams', standIn.store.rows('teams')[0]!, { sportId });
  return mountApp();
}

test.each([
  [6, ['tasks', 'team schedule', 'past game results', 'leaderboard', 'photos']],
  [1, ['tasks', 'team schedule', 'leaderboard', 'photos']],
])('the tour of a team of sport %d shows its tabs, then the menu, and ends at a new event', async (sportId, hints) => {
  const { actions, getState, press, user } = await openTeam(sportId);
  await act(async () => actions.showCoachMarks());
  await press('Start Tutorial');
  for (const hint of hints) {
    await screen.findByText(new RegExp(hint));
    await press('OK');
  }
  // This mark has no "OK": the target itself is pressed, found by the tooltip as its label.
  await press(/^Access drawer menu/);
  const overMenu = { includeHiddenElements: true }; // the testing library treats it as hidden below the menu
  await screen.findByText(/^Manage your team members/, overMenu);
  await user.press(screen.getByText('OK', overMenu));
  await press(/^Add events by tapping/);
  await screen.findByRole('heading', { name: 'Add Event' });
  expect(getState().coachmarks.isCoachMarks).toBe(false);
});

test('an event’s hints come one after the other, and none that was read comes again', async () => {
  // Without a stored value, both hints are due.
  await storage.delete('isShownEventCoachMarks');
  const { press } = await openTeam();
  await press(/^League game: River Foxes/);
  await screen.findByText(/^You can link photos/);
  await press('OK');
  await screen.findByText(/^Tap "No Reply"/);
  expect(await storage.get('isShownEventCoachMarks')).toBe('MEDIA_UPLOAD_SHOWN');
  // Pressing the target also marks the hint as read.
  await press(/^Tap "No Reply"/);
  await screen.findByRole('button', { name: 'REMIND' });
  expect(await storage.get('isShownEventCoachMarks')).toBe('ALL_SHOWN');
});
