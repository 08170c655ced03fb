/*
 * Checks where blocks stand that come late, and how long an opening page holds them back. A small
 * page draws its keys in the steady order and marks a late ad, so one line of text shows both
 * results. The tests play the navigation host: they emit focus by hand through a shared emitter
 * and rerender with other keys as data comes and goes.
 */
import { act, render, screen } from '@testing-library/react-native';
import { AppState, Text } from 'react-native';
import { createEmitter } from '@/utils/observable';
import { FocusContext } from './focus';
import { OPENING_MS, useIsLate, useIsOpening, useSteadyOrder } from './latePlaces';

const focus = createEmitter();
/**
 * Passes on the focus event alone, as nothing under test listens for blur or closed overlays.
 */
const subscribe = ({ onFocus }: { onFocus?: () => void }) => focus.subscribe(() => onFocus?.());

function Blocks({ there, isRefreshing }: { there: readonly string[]; isRefreshing: boolean }) {
  const isAdLate = useIsLate(there.includes('ad'));
  return <Text>{`${useSteadyOrder(there, isRefreshing).join()}${isAdLate ? ' late' : ''}`}</Text>;
}
const page = (there: string[], isRefreshing = false) => (
  <FocusContext value={subscribe}>
    <Blocks there={there} isRefreshing={isRefreshing} />
  </FocusContext>
);

test('a block that comes while its page opens stands below the others, until the page is seen again', async () => {
  const { rerender } = await render(page(['weather']));
  // The first visit: the count of visits becomes 1, and the order is still held.
  await act(async () => focus.emit());
  await rerender(page(['media', 'weather', 'ad']));
  expect(screen.getByText('weather,media,ad late')).toBeOnTheScreen();
  // The order remembers a key that is gone, so the weather gets its old place back instead of
  // moving the media.
  await rerender(page(['media', 'ad'])); // the weather is loading again
  expect(screen.getByText('weather,media,ad late')).toBeOnTheScreen();
  // The second visit ends the holding, and the ad, which is there by now, no longer counts as
  // late.
  await act(async () => focus.emit());
  await rerender(page(['result', 'media', 'weather', 'ad'])); // loaded again by the visit
  expect(screen.getByText('result,media,weather,ad')).toBeOnTheScreen();
});

test('what a refresh brings takes its usual place, also if it comes later than the rest', async () => {
  const { rerender } = await render(page(['ad']));
  await rerender(page(['ad'], true));
  await rerender(page(['result', 'ad']));
  expect(screen.getByText('result,ad')).toBeOnTheScreen();
});

test('what is new after a while in another app takes its usual place', async () => {
  // The spy must be in place before the page renders, or the listener it registers wouldn't be
  // recorded.
  const listen = jest.spyOn(AppState, 'addEventListener');
  const { rerender } = await render(page(['ad']));
  await act(async () => {
    for (const [, listener] of listen.mock.calls) listener('background');
  });
  await rerender(page(['result', 'ad']));
  expect(screen.getByText('result,ad')).toBeOnTheScreen();
});

const Opening = ({ isLoading }: { isLoading: boolean }) => <Text>{useIsOpening(isLoading) ? 'waits' : 'open'}</Text>;

test('a page that opens waits for what decides the places of its blocks, but not for long', async () => {
  const { rerender } = await render(<Opening isLoading />);
  expect(screen.getByText('waits')).toBeOnTheScreen();
  await rerender(<Opening isLoading={false} />);
  // Once open, a page stays open, even if loading starts again.
  await rerender(<Opening isLoading />); // loaded again
  expect(screen.getByText('open')).toBeOnTheScreen();
  await screen.unmount();

  await render(<Opening isLoading />);
  // Waits in real time, 450 ms, so that the timer of 400 ms has fired; `act` lets its state change
  // be drawn.
  await act(() => new Promise((done) => setTimeout(done, OPENING_MS + 50)));
  expect(screen.getByText('open')).toBeOnTheScreen();
});
