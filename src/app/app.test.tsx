import { screen } from '@testing-library/react-native';
import { mountApp } from '../../test/app';

test('a signed-in user sees the tabs, opens a screen and goes back', async () => {
  const app = await mountApp();
  await app.user.press(screen.getByRole('tab', { name: 'Events' }));
  await app.open('teamSettings');
  expect(screen.getByRole('heading', { name: 'Team Settings' })).toBeOnTheScreen();
  expect(app.getState().route.names).toEqual(['events', 'teamSettings']);
  await app.user.press(screen.getByRole('button', { name: 'Back' }));
  expect(screen.queryByRole('heading', { name: 'Team Settings' })).toBeNull();
  expect(app.getState().route.names).toEqual(['events']);
});
