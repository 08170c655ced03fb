/*
 * Checks the closing contract of the modal components: callbacks come once, in a fixed order, and
 * after the modal has left the screen. Small stateful wrappers play the part of the owner, because
 * the modals report back to whoever renders them.
 */
import { fireEvent, screen, userEvent, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { renderComponent } from '../../../test/renderComponent';
import { Button } from '../buttons/Button';
import { BottomModal } from './BottomModal';
import { ModalBox } from './ModalBox';
import { TermsModal } from './TermsModal';

const user = userEvent.setup();

/**
 * Keeps the box rendered and just flips `isOpen`, so the box itself has to play its exit and then
 * call `onClosed`.
 */
function Boxed({ onClosed }: { onClosed: () => void }) {
  const [isOpen, setOpen] = useState(true);
  const close = () => setOpen(false);
  return (
    <ModalBox isOpen={isOpen} title="Share it?" onClose={close} onClosed={onClosed}>
      <Button text="ok" onPress={close} />
    </ModalBox>
  );
}

test('a box tells when it has gone, and only then', async () => {
  const closed = jest.fn();
  await renderComponent(<Boxed onClosed={closed} />);
  expect(screen.getByRole('heading', { name: 'Share it?' })).toBeOnTheScreen();
  expect(closed).not.toHaveBeenCalled();
  await user.press(screen.getByRole('button', { name: 'OK' }));
  await waitFor(() => expect(screen.queryByText('Share it?')).toBeNull());
  expect(closed).toHaveBeenCalledTimes(1);
});

/**
 * Takes the sheet out of the tree as soon as it reports `closed`. The chosen callback therefore
 * has to survive the unmounting of its own sheet.
 */
function Sheeted({ tell }: { tell: (what: string) => void }) {
  const [isThere, setThere] = useState(true);
  if (!isThere) return <Text>The page</Text>;
  const closed = () => {
    tell('closed');
    setThere(false);
  };
  return (
    <BottomModal name="Attach" onClosed={closed}>
      {(close) => <Button text="label.add" onPress={() => close(() => tell('chosen'))} />}
    </BottomModal>
  );
}

test('what is chosen in a sheet happens when the sheet has gone, once', async () => {
  const happened: string[] = [];
  await renderComponent(<Sheeted tell={(what) => happened.push(what)} />);
  const add = screen.getByRole('button', { name: 'Add' });
  await user.press(add);
  // A second tap during the closing must not queue the choice again.
  await user.press(add);
  await waitFor(() => expect(screen.getByText('The page')).toBeOnTheScreen());
  // The order matters: the owner hears of the closing first, and the choice runs after that.
  expect(happened).toEqual(['closed', 'chosen']);
});

test('terms are agreed to by their button alone: leaving them any other way is a refusal', async () => {
  const [cancel, agree] = [jest.fn(), jest.fn()];
  const terms = { termsUrl: 'https://www.kolvane.example/terms.html', onPressCancel: cancel, onPressAgree: agree };
  await renderComponent(<TermsModal isOpen {...terms} />);
  await fireEvent(screen.getByLabelText('Terms of Service'), 'accessibilityEscape');
  // Calls are counted as [cancel, agree]. `isOpen` stays true here whatever is called, so the
  // button can still be pressed after the refusal and moves the counts from [1, 0] to [1, 1].
  expect([cancel.mock.calls.length, agree.mock.calls.length]).toEqual([1, 0]);
  await user.press(screen.getByRole('button', { name: 'Agree' }));
  expect([cancel.mock.calls.length, agree.mock.calls.length]).toEqual([1, 1]);
});
