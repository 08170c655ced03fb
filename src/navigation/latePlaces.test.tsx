import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { createEmitter } from '@/utils/observable';
import { FocusContext } from './focus';
import { OPENING_MS, useIsLate, useIsOpening, useSteadyOrder } from './latePlaces';

const focus = createEmitter();
const subscribe = ({ onFocus }: { onFocus?: () => void }) => focus.subscribe(() => onFocus?.());

function Blocks({ there }: { there: readonly string[] }) {
  const isAdLate = useIsLate(there.includes('ad'));
  return <Text>{`${useSteadyOrder(there).join()}${isAdLate ? ' late' : ''}`}</Text>;
}
const page = (...there: string[]) => (
  <FocusContext value={subscribe}>
    <Blocks there={there} />
  </FocusContext>
);

test('a block that comes while its page is in view stands below the others, until the page is seen again', async () => {
  const { rerender } = await render(page('weather'));
  await rerender(page('media', 'weather', 'ad'));
  expect(screen.getByText('weather,media,ad late')).toBeOnTheScreen();
  await rerender(page('result', 'media', 'ad')); // the weather is loading again
  expect(screen.getByText('weather,media,ad,result late')).toBeOnTheScreen();
  await rerender(page('result', 'media', 'weather', 'ad'));
  await act(async () => focus.emit());
  expect(screen.getByText('result,media,weather,ad')).toBeOnTheScreen();
});

const Opening = ({ isLoading }: { isLoading: boolean }) => <Text>{useIsOpening(isLoading) ? 'waits' : 'open'}</Text>;

test('a page that opens waits for what decides the places of its blocks, but not for long', async () => {
  const { rerender } = await render(<Opening isLoading />);
  expect(screen.getByText('waits')).toBeOnTheScreen();
  await rerender(<Opening isLoading={false} />);
  await rerender(<Opening isLoading />); // loaded again
  expect(screen.getByText('open')).toBeOnTheScreen();
  await screen.unmount();

  await render(<Opening isLoading />);
  await act(() => new Promise((done) => setTimeout(done, OPENING_MS + 50)));
  expect(screen.getByText('open')).toBeOnTheScreen();
});
