/*
 * Checks that the action of a swipe row can be reached without swiping, in the native and in the
 * browser variant. Both tests wrap a pressable `LinkRow` and count the calls of two mocks, to tell
 * the row's own press from the swipe action.
 */
import { fireEvent, screen, userEvent } from '@testing-library/react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { renderComponent } from '../../../test/renderComponent';
import { LinkRow } from './Row';
import { SwipeRow } from './SwipeRow';
import { SwipeRow as SwipeRowInBrowser } from './SwipeRow.web';

const user = userEvent.setup();

test('a screen reader finds the button of a swipe among the actions of the row', async () => {
  const [open, remove] = [jest.fn(), jest.fn()];
  await renderComponent(
    <GestureHandlerRootView>
      <SwipeRow name="delete" of="Riverside Park" onPress={remove}>
        <LinkRow label={{ text: 'Riverside Park' }} onPress={open} />
      </SwipeRow>
    </GestureHandlerRootView>,
  );
  const row = screen.getByRole('button', { name: /^Riverside Park/ });
  // The label is the resolved name alone, since the row already says what it applies to.
  expect(row.props.accessibilityActions).toEqual([{ name: 'action', label: 'Delete' }]);
  await fireEvent(row, 'accessibilityAction', { nativeEvent: { actionName: 'action' } });
  // The order is open, then remove: the action must not also press the row.
  expect([open.mock.calls.length, remove.mock.calls.length]).toEqual([0, 1]);
});

test('in a browser the button stands beside the row, where the user may use it', async () => {
  const [open, remove] = [jest.fn(), jest.fn()];
  const row = (disabled: boolean) => (
    <SwipeRowInBrowser name="delete" of="Riverside Park" onPress={remove} disabled={disabled}>
      <LinkRow label={{ text: 'Riverside Park' }} onPress={open} />
    </SwipeRowInBrowser>
  );
  await renderComponent(row(false));
  await user.press(screen.getByRole('button', { name: 'Delete: Riverside Park' }));
  expect([open.mock.calls.length, remove.mock.calls.length]).toEqual([0, 1]);
  // A disabled swipe row renders just its children, so the link must still work while the button
  // is gone.
  await renderComponent(row(true));
  await user.press(screen.getByText('Riverside Park'));
  // One call in total also proves that pressing the button earlier didn't open the row.
  expect(open).toHaveBeenCalledTimes(1);
  expect(screen.queryByRole('button', { name: 'Delete: Riverside Park' })).toBeNull();
});
