/*
 * Checks that a press right after content has moved doesn't reach its handler. Each test renders
 * once, sets the clock past the opening time, and then changes the page with `rerender`, because
 * the components compare new content with what the same instance showed before.
 */
import { render, screen, userEvent } from '@testing-library/react-native';
import type { ReactElement, ReactNode } from 'react';
import { Text } from 'react-native';
import { appConstants } from '@/config/appConstants';
import { takesSwipes } from '../../../test/scrollList';
import { Form } from './Form';
import { LateArea, useLateContent } from './lateContent';
import { ScrollView } from './ScrollView';

const user = userEvent.setup();

function LateBlock({ content }: { content: string }) {
  useLateContent(content);
  return <Text>{content}</Text>;
}

// In the first layout the block finds the scroll view's own `HoldTapsContext`. In the second it
// finds that of the `LateArea`, which passes the hold down to the scroll view.
test.each<[string, (late: ReactNode, page: ReactNode) => ReactNode]>([
  [
    'in',
    (late, page) => (
      <ScrollView>
        {late}
        {page}
      </ScrollView>
    ),
  ],
  [
    'above',
    (late, page) => (
      <LateArea>
        {late}
        <ScrollView>{page}</ScrollView>
      </LateArea>
    ),
  ],
])('what comes late %s a scroll view makes it ignore taps for a moment, but not swipes', async (_, layOut) => {
  const open = jest.fn();
  const withBlock = (content: string) =>
    layOut(
      <LateBlock content={content} />,
      <Text role="button" onPress={open}>
        Open
      </Text>,
    ) as ReactElement;
  const { rerender } = await render(withBlock(''));
  // The delay is read at each hold, so it can change after rendering. 61 s since opening is more
  // than the 60 s delay, so a hold may start, and it outlasts the test.
  jest.replaceProperty(appConstants, 'DOUBLE_TAP_DELAY', 60_000 as 300);
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 61_000);
  await user.press(screen.getByText('Open'));
  await rerender(withBlock('Late'));
  await user.press(screen.getByText('Open'));
  // Only the press before the late content counts.
  expect(open).toHaveBeenCalledTimes(1);
  expect(takesSwipes(screen.getByText('Open'))).toBe(true);
});

test('the end of a refresh moves the page up, which then ignores taps for a moment', async () => {
  const open = jest.fn();
  const page = (isRefreshing: boolean) => (
    <LateArea>
      <Form refreshing={isRefreshing} onRefresh={jest.fn()}>
        <Text role="button" onPress={open}>
          Open
        </Text>
      </Form>
    </LateArea>
  );
  const { rerender } = await render(page(true));
  jest.replaceProperty(appConstants, 'DOUBLE_TAP_DELAY', 60_000 as 300);
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 61_000);
  await rerender(page(false));
  await user.press(screen.getByText('Open'));
  expect(open).not.toHaveBeenCalled();
});
