import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderComponent } from '../../../test/renderComponent';
import { Avatar } from '../icons/Avatar';
import { FastImage } from './FastImage';

afterEach(() => jest.useRealTimers());

const uri = 'https://pictures.example/a.png';
test.each([
  ['picture', <FastImage key="picture" uri={uri} />],
  ['portrait', <Avatar key="portrait" picture={uri} />],
])('a %s that a bad connection has kept from loading is tried again', async (_, element) => {
  jest.useFakeTimers();
  await renderComponent(element);
  const pictures = () => screen.root!.queryAll(({ props }) => props.source?.[0]?.uri === uri, { includeSelf: true });
  for (const seconds of [2, 4]) {
    await fireEvent(pictures()[0]!, 'error', { nativeEvent: { error: 'offline' } });
    expect(pictures()).toHaveLength(0);
    await act(async () => jest.advanceTimersByTime(seconds * 1000));
    expect(pictures()).toHaveLength(1);
  }
});
