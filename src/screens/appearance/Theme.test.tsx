/*
 * Picks Light while Dark is checked, then expects the picker to be gone, home to be the only
 * route, and the choice to be both in the state and in storage.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { storage } from '@/api/storage';
import { lightTheme } from '@/theme/colors';
import { mountApp } from '../../../test/app';

test('a chosen theme is kept, and the app goes on at home in it', async () => {
  const app = await mountApp();
  await app.open('theme');
  expect(screen.queryByText('vira')).toBeNull();
  expect(screen.getByRole('radio', { name: 'Dark' })).toBeChecked();
  await app.user.press(screen.getByRole('radio', { name: 'Light' }));
  await waitFor(() => expect(app.getState().route.names).toEqual(['feed']));
  expect(screen.queryByRole('radio')).toBeNull();
  expect(app.getState().styles.theme).toBe(lightTheme);
  expect(await storage.get('theme')).toBe('kolvane-light');
});
