/*
 * Tests the browser's date field by calling its handlers with made-up events, inside a stub of the
 * form host. The cases cover when a typed date reaches `onPick`: on leaving the field, or earlier
 * if no other date depends on it. They also cover how an incomplete or emptied field is marked as
 * wrong or cleared. Fake timers are used where the field may act with a delay.
 */
import { render, screen } from '@testing-library/react-native';
import { act } from 'react';
import { type FormHost, FormHostContext } from '@/navigation/useOwnForm';
import { formatDay } from '@/utils/dates';
import { DateInput } from './DateInput.web';

/**
 * Only the members listed here exist, hence the double cast. `whenInView` runs its callback at
 * once, and no earlier input is remembered.
 */
const host = {
  whenInView: (run) => run(),
  getInput: () => undefined,
  setInput() {},
  addCheck: () => () => {},
  isOpen: () => false,
} as Partial<FormHost> as FormHost;

// Short years are completed to a nearby century: 0027 becomes 2027 and 0085 becomes 1985. The year
// 0202 is still unfinished, so nothing is picked.
test.each([
  ['2027-01-09', '2027-01-09'],
  ['0027-01-09', '2027-01-09'],
  ['0085-05-03', '1985-05-03'],
  ['0020-01-09', undefined], // half of 2027
  ['0202-01-09', undefined],
  ['', undefined], // emptied, or 02/31
])('typing "%s" and leaving the field picks %s, or marks it as wrong', async (typed, picked) => {
  const onPick = jest.fn();
  await render(
    <FormHostContext.Provider value={host}>
      <DateInput mode="date" id="from" name="From" value={new Date('2026-12-28T19:00:00')} onPick={onPick}>
        {null}
      </DateInput>
    </FormHostContext.Provider>,
  );
  // Read anew at each use, since a render replaces the handlers and `aria-invalid`.
  const input = () => screen.getByLabelText('From').props;
  await act(async () => {
    input().onKeyDown({ key: '9' });
    input().onChange({ target: { value: typed, validity: { badInput: false } } });
  });
  // Without `isAlone`, a change by itself must not be reported.
  expect(onPick).not.toHaveBeenCalled();
  await act(async () => input().onBlur({ currentTarget: { validity: { badInput: false } } }));
  // Comparing the whole list of calls also proves that a date is picked just once, and a wrong one
  // not at all.
  expect(onPick.mock.calls.map(([date]) => formatDay(date))).toEqual(picked ? [picked] : []);
  expect(input()['aria-invalid']).toBe(!picked);
});

test('an optional date is removed once its field has been emptied, but not while a part of it may be left', async () => {
  jest.useFakeTimers();
  const onClear = jest.fn();
  // `typed` plays the text that the host has kept from before an interruption.
  const openForm = (typed?: string) =>
    render(
      <FormHostContext.Provider value={{ ...host, getInput: () => typed }}>
        <DateInput
          mode="date"
          id="born"
          name="Born"
          value={new Date('1990-05-03')}
          onPick={jest.fn()}
          onClear={onClear}
        >
          {null}
        </DateInput>
      </FormHostContext.Provider>,
    );
  const input = () => screen.getByLabelText('Born').props;
  // Runs the timers first, so that a delayed call of `onClear` would be counted too.
  const state = async () => {
    await act(async () => jest.runAllTimers());
    return [input()['aria-invalid'], onClear.mock.calls.length];
  };
  const { unmount } = await openForm();
  // With `badInput`, the browser reports an empty value although parts of a date are still in the
  // field.
  await act(async () => input().onChange({ target: { value: '', validity: { badInput: true } } }));
  expect(await state()).toEqual([true, 0]);
  await unmount();
  await openForm(''); // again, after an interruption
  expect(await state()).toEqual([true, 0]);
  // Now the field is really empty, so leaving it clears the date once and lifts the mark.
  await act(async () => input().onBlur({ currentTarget: { validity: { badInput: false } } }));
  expect(await state()).toEqual([false, 1]);
  jest.useRealTimers();
});

test('a date that moves no other counts while its field still has the focus, as the form’s button may wait for it', async () => {
  jest.useFakeTimers();
  const onPick = jest.fn();
  await render(
    <FormHostContext.Provider value={host}>
      <DateInput
        mode="date"
        id="founded"
        name="Founded"
        value={new Date('2014-03-08T00:00:00')}
        isAlone
        onPick={onPick}
      >
        {null}
      </DateInput>
    </FormHostContext.Provider>,
  );
  const { onKeyDown, onChange } = screen.getByLabelText('Founded').props;
  await act(async () => {
    onKeyDown({ key: '5' });
    onChange({ target: { value: '2014-05-08', validity: { badInput: false } } });
  });
  // There is no blur in this test: the timers alone must bring the pick.
  await act(async () => jest.runAllTimers());
  expect(onPick.mock.calls.map(([date]) => formatDay(date))).toEqual(['2014-05-08']);
  jest.useRealTimers();
});
