import { render, screen } from '@testing-library/react-native';
import { Button } from './Button';

test('a busy button keeps its accessible name while the spinner replaces its text', async () => {
  await render(<Button text="retry" busy onPress={() => {}} />);
  expect(screen.getByRole('button', { name: 'Retry' })).toBeBusy();
});
