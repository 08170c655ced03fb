import { render, screen, userEvent } from '@testing-library/react-native';
import { Text } from 'react-native';
import { appConstants } from '@/config/appConstants';
import { takesSwipes } from '../../../test/scrollList';
import { Form } from './Form';
import { useLateContent } from './lateContent';
import { ScrollPage } from './ScrollPage';

const user = userEvent.setup();

function LateBlock({ content }: { content: string }) {
  useLateContent(content);
  return <Text>{content}</Text>;
}

test.each([
  ['form', Form],
  ['page', ScrollPage],
])('what comes late in a %s makes it ignore taps for a moment, but not swipes', async (_, Page) => {
  const open = jest.fn();
  const withBlock = (content: string) => (
    <Page>
      <LateBlock content={content} />
      <Text role="button" onPress={open}>
        Open
      </Text>
    </Page>
  );
  const { rerender } = await render(withBlock(''));
  jest.replaceProperty(appConstants, 'DOUBLE_TAP_DELAY', 60_000 as 300);
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 61_000);
  await user.press(screen.getByText('Open'));
  await rerender(withBlock('Late'));
  await user.press(screen.getByText('Open'));
  expect(open).toHaveBeenCalledTimes(1);
  expect(takesSwipes(screen.getByText('Open'))).toBe(true);
});
