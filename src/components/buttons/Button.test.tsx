/*
 * These tests cover two things about the button: what screen readers get while it is busy, and how
 * its width follows the system text size. The width test changes the global window dimensions,
 * which the mounted button reads through a hook, and puts them back at the end.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Dimensions } from 'react-native';
import { Button } from './Button';

test('a busy button keeps its accessible name while the spinner replaces its text', async () => {
  await render(<Button text="retry" busy onPress={() => {}} />);
  expect(screen.getByRole('button', { name: 'Retry' })).toBeBusy();
});

test('a button gets wider with the text size, as far as the screen allows', async () => {
  // Kept so that the last step can restore it: `Dimensions` is shared by the tests in this file.
  const window = Dimensions.get('window');
  await render(<Button text="retry" onPress={() => {}} />);
  // From the default width of 280: 0.8 would give 224, but a button never shrinks below its base;
  // 1.1 gives 308; 2 would give 560, but 375 less the side margins leaves 343.
  for (const [fontScale, width] of [
    [0.8, 280],
    [1.1, 308],
    [2, 343],
  ] as const) {
    await act(async () => Dimensions.set({ window: { ...window, width: 375, fontScale } }));
    expect(screen.getByRole('button')).toHaveStyle({ width });
  }
  await act(async () => Dimensions.set({ window }));
});
