/*
 * Drives one screen through a failed load and a retry. The mocked loader first rejects, which must
 * end in an alert and a single crash report, and then resolves with a component that "Retry" has
 * to bring up.
 */
import { screen, userEvent } from '@testing-library/react-native';
import { Text } from 'react-native';
import type { ScreenProps } from '@/navigation/screen';
import { reportCrash } from '@/platform/reportCrash';
import { renderComponent } from '../../test/renderComponent';
import { LoadedScreen } from './LoadedScreen';

jest.mock('@/platform/reportCrash');
const mockLoad = jest.fn();
// Jest hoists this call above the const, so the loader is wrapped in an arrow that reads
// `mockLoad` only when a load starts.
jest.mock('@/screens/appearance', () => ({ screens: { Theme: () => mockLoad() } }));

test('a screen that does not load says so, is reported, and is asked for again when somebody wants it', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {}); // React logs caught errors
  mockLoad.mockImplementation(() => Promise.reject(new Error('No network')));
  await renderComponent(<LoadedScreen {...({} as ScreenProps)} component="Theme" />);
  expect(await screen.findByRole('alert')).toHaveTextContent('An error occurred, please try again later.');
  expect(mockLoad).toHaveBeenCalledTimes(1);
  expect(jest.mocked(reportCrash).mock.calls).toEqual([[new Error('No network')]]);
  // Has to come before the press, because the retry calls the loader again.
  mockLoad.mockResolvedValue(() => <Text>Here it is</Text>);
  await userEvent.press(screen.getByRole('button', { name: 'Retry' }));
  await screen.findByText('Here it is');
});
