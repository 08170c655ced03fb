/*
 * Runs the whole app through navigation: tabs, opened screens, modals, the side menu and both ways
 * back. The names in `route` serve as the measure, listing the open screens from the tab's first
 * one to the top. The last two tests set the time in which a second tap is ignored.
 */
import { act, screen } from '@testing-library/react-native';
import { mountApp } from '../../test/app';
import { markGuidesSeen } from '../../test/markGuidesSeen';

const heading = (name: string) => screen.queryByRole('heading', { name });

test('a signed-in user sees the tabs, opens a screen and goes back', async () => {
  await markGuidesSeen();
  const app = await mountApp();
  await app.user.press(screen.getByRole('tab', { name: 'Events' }));
  await app.open('teamSettings');
  expect(heading('Team Settings')).toBeOnTheScreen();
  expect(app.getState().route.names).toEqual(['events', 'teamSettings']);
  await app.user.press(screen.getByRole('button', { name: 'Back' }));
  expect(heading('Team Settings')).toBeNull();
  expect(app.getState().route.names).toEqual(['events']);
});

test('the phone’s back button closes what came last, and leaves the app only from a tab’s first screen', async () => {
  const app = await mountApp();
  const names = () => app.getState().route.names;
  await app.open('settings');
  await app.openModal('support');
  await app.openModal('settings');
  expect(names()).toEqual(['feed', 'settings', 'support', 'settings']);
  // Each entry is what one more step back leaves: from four names to three, two and one.
  for (const left of [['feed', 'settings', 'support'], ['feed', 'settings'], ['feed']]) {
    expect(await app.back()).toBe(true);
    expect(names()).toEqual(left);
  }
  await app.user.press(screen.getByRole('button', { name: 'Menu' }));
  // The open menu takes this step, so the next one finds nothing to close and gives false.
  expect(await app.back()).toBe(true);
  expect(screen.queryByRole('button', { name: 'Logout' })).toBeNull();
  expect(await app.back()).toBe(false);
});

test('a double tap opens one screen, and goes back by one', async () => {
  // Ten seconds, so that both taps fall within the window however slowly the test runs. Menu,
  // Settings and the row are different buttons, and their first taps all count.
  const app = await mountApp({ doubleTap: 10_000 });
  await app.user.press(screen.getByRole('button', { name: 'Menu' }));
  await app.user.press(screen.getByRole('button', { name: 'Settings' }));
  const row = screen.getByRole('button', { name: /^Team Settings/ });
  await app.user.press(row);
  await app.user.press(row);
  expect(app.getState().route.names).toEqual(['feed', 'settings', 'teamSettings']);
  const back = screen.getByRole('button', { name: 'Back' });
  await app.user.press(back);
  // If this tap counted, only "feed" would be left.
  await app.user.press(back);
  expect(app.getState().route.names).toEqual(['feed', 'settings']);
});

test('the second tap of a double tap isn’t for the screen that the first has opened', async () => {
  const app = await mountApp({ doubleTap: 300 });
  await app.open('teamSettings');
  // Lets the 300 ms from opening the screen run out, so that the press on Members counts as a
  // first tap.
  await act(() => new Promise((done) => setTimeout(done, 300)));
  await app.press(/^Members/);
  const row = await screen.findByRole('button', { name: /^Guest/ });
  // Comes too soon after the press on Members, so it is ignored although it hits another button on
  // a new screen.
  await app.user.press(row);
  expect(screen.queryByRole('heading', { name: 'Guests' })).toBeNull();
  await act(() => new Promise((done) => setTimeout(done, 300)));
  // The same row works once the time is over.
  await app.user.press(row);
  await screen.findByRole('heading', { name: 'Guests' });
});
