import { render, screen } from '@testing-library/react-native';
import { act } from 'react';
import { type FormHost, FormHostContext } from '@/navigation/useOwnForm';
import { formatDay } from '@/utils/dates';
import { DateInput } from './DateInput.web';

const host = {
  whenInView: (run) => run(),
  getInput: () => undefined,
  setInput() {},
  addCheck: () => () => {},
} as Partial<FormHost> as FormHost;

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
  const input = () => screen.getByLabelText('From').props;
  await act(async () => {
    input().onKeyDown({ key: '9' });
    input().onChange({ target: { value: typed } });
  });
  expect(onPick).not.toHaveBeenCalled();
  await act(async () => input().onBlur({ currentTarget: { validity: { badInput: false } } }));
  expect(onPick.mock.calls.map(([date]) => formatDay(date))).toEqual(picked ? [picked] : []);
  expect(input()['aria-invalid']).toBe(!picked);
});
