/*
 * Mounts the app with a menu host that throws while rendering, to check that the error is reported
 * once and that the app recovers on "Retry".
 */
import { screen } from '@testing-library/react-native';
import { reportCrash } from '@/platform/reportCrash';
import { mountApp } from '../../test/app';

/**
 * Renders nothing until the test makes it throw.
 */
const mockMenus = jest.fn(() => null);
jest.mock('@/components/menus/menu', () => ({
  ...jest.requireActual('@/components/menus/menu'),
  MenuHost: () => mockMenus(),
}));
jest.mock('@/platform/reportCrash', () => ({
  ...jest.requireActual('@/platform/reportCrash'),
  reportCrash: jest.fn(),
}));

test('a render error outside the screens is reported, and "Retry" brings the app back', async () => {
  jest.spyOn(console, 'error').mockImplementation(); // React's own report
  const error = new Error('Broken menu');
  mockMenus.mockImplementation(() => {
    throw error;
  });
  globalThis.standIn.signIn('ann@example.com');
  const { user } = await mountApp({ as: null });
  const retry = await screen.findByRole('button', { name: 'Retry' });
  expect(jest.mocked(reportCrash).mock.calls).toEqual([[error]]);
  // Mended before the press: retrying renders the children again, and a menu that still threw
  // would bring the error view straight back.
  mockMenus.mockImplementation(() => null);
  await user.press(retry);
  await screen.findByRole('tab', { name: 'Events' });
});
