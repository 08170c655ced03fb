/*
 * Tests what users see after a picture fails to load, by firing the image's own error and load
 * events instead of using a network.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderComponent } from '../../../test/renderComponent';
import { Avatar } from '../icons/Avatar';
import { FastImage } from './FastImage';

// Keeps the first test's fake clock from reaching the next one.
afterEach(() => jest.useRealTimers());

const uri = 'https://pictures.example/a.png';
/**
 * Finds elements by their source, so the result is empty while a failed picture has its source
 * taken away.
 */
const pictures = () => screen.root!.queryAll(({ props }) => props.source?.[0]?.uri === uri, { includeSelf: true });
const fail = () => fireEvent(pictures()[0]!, 'error', { nativeEvent: { error: 'offline' } });

test('a picture that a bad connection has kept from loading is tried again', async () => {
  jest.useFakeTimers();
  await renderComponent(<FastImage uri={uri} />);
  // The wait doubles: the picture is back 2 seconds after the first failure and 4 seconds after
  // the second.
  for (const seconds of [2, 4]) {
    await fail();
    expect(pictures()).toHaveLength(0);
    await act(async () => jest.advanceTimersByTime(seconds * 1000));
    expect(pictures()).toHaveLength(1);
  }
});

test('a portrait that can’t load leaves its letter in view until it has loaded', async () => {
  await renderComponent(<Avatar picture={uri} text="Ann" />);
  expect(screen.queryByText('A', { includeHiddenElements: true })).toBeNull();
  await fail();
  expect(screen.getByText('A', { includeHiddenElements: true })).toBeOnTheScreen();
  await fireEvent(pictures()[0]!, 'load', { nativeEvent: { source: { url: uri, width: 1, height: 1 } } });
  expect(screen.queryByText('A', { includeHiddenElements: true })).toBeNull();
});
