/*
 * Renders form fields against a store and drives them as a user would, by label, role and text.
 * Most checks compare what the store holds after an action with what the screen shows. Store
 * values are also changed directly through `actions`, inside `act`, so that the fields have
 * rendered again before the next check.
 */
import { act, fireEvent, screen, userEvent, waitFor } from '@testing-library/react-native';
import { Dimensions } from 'react-native';
import type { RootState } from '@/store/kit/types';
import { renderComponent } from '../../../test/renderComponent';
import { ChoiceRow, CountInput, SwitchRow, TextRow, TimeInput } from '.';

const user = userEvent.setup();

/**
 * Passed as `errors`, this makes the rows read their errors from the store, so the test needs no
 * field host.
 */
const refusals = (state: RootState) => state.event.error;

test('a text is written as it is typed, and what the server refused stands below its own row', async () => {
  const { actions, getState } = await renderComponent(
    <>
      <TextRow model="event.formData.title" placeholder="title" errors={refusals} />
      <TextRow model="event.formData.content" placeholder="description" errors={refusals} />
    </>,
  );
  await user.type(screen.getByLabelText('Title'), 'A');
  expect(getState().event.formData).toMatchObject({ title: 'A', content: '' });
  expect(screen.queryByRole('alert')).toBeNull();
  // No row here is called 'startsAt', so its message must not appear. `getByRole` below fails on
  // more than one alert, which proves that only the title's is shown.
  const refused = [
    { fieldNames: ['title'], message: 'Too short.' },
    { fieldNames: ['startsAt'], message: 'In the past.' },
  ];
  await act(async () => actions.change('event.error', refused));
  expect(screen.getByRole('alert')).toHaveTextContent('Too short.');
  // The title is now 'AB', no longer the 'A' that was noted with the error, so the message goes
  // although the store still holds the error.
  await user.type(screen.getByLabelText('Title'), 'B');
  expect(screen.queryByRole('alert')).toBeNull();
  // The clone has the same content but another identity, which is how `FieldErrors` tells a new
  // refusal from the old one. It notes 'AB' as the refused value and shows the message again.
  await act(async () => actions.change('event.error', structuredClone(refused)));
  expect(screen.getByRole('alert')).toHaveTextContent('Too short.');
});

test('a placeholder that large text would cut wraps until something is typed', async () => {
  const window = Dimensions.get('window');
  await renderComponent(<TextRow model="event.formData.title" label="player" placeholder="playerNameOrNumber" />);
  // The wrapped hint is hidden from screen readers, so the query has to include hidden elements.
  // The input's own placeholder is no text element and isn't found by it.
  const hint = () => screen.queryByText('Player name or number', { includeHiddenElements: true });
  expect(hint()).toBeNull();
  // Beside a label, a width of 375 leaves (375 - 32) * 0.65, or about 223, for a placeholder that
  // doubled text makes twice as wide.
  await act(async () => Dimensions.set({ window: { ...window, width: 375, fontScale: 2 } }));
  expect(hint()).toBeOnTheScreen();
  await user.type(screen.getByLabelText('Player'), '9');
  expect(hint()).toBeNull();
  // The dimensions are shared by the whole module, so later tests would otherwise run with the
  // enlarged text.
  await act(async () => Dimensions.set({ window }));
});

test('a count keeps its digits alone', async () => {
  const { actions, getState } = await renderComponent(<CountInput model="scoreForm.data.us" label="goals" />);
  // The store is given a number here, while typing writes strings; the input has to show both.
  await act(async () => actions.change('scoreForm.data.us', 3));
  expect(screen.getByLabelText('Goals')).toHaveDisplayValue('3');
  // Signs, letters and decimal points are dropped and the digits around them joined, so '2.5'
  // becomes '25'. An emptied input writes '' and not 0.
  for (const [typed, kept] of [
    ['12a3', '123'],
    ['-5', '5'],
    ['2.5', '25'],
    ['', ''],
  ] as const) {
    await fireEvent.changeText(screen.getByLabelText('Goals'), typed);
    expect(getState().scoreForm.data.us).toBe(kept);
  }
  // The first digit is a full-width one. The store gets the plain '25', while the input keeps the
  // typed form because it stands for the same digits.
  await fireEvent.changeText(screen.getByLabelText('Goals'), '２5');
  expect(getState().scoreForm.data.us).toBe('25');
  expect(screen.getByLabelText('Goals')).toHaveDisplayValue('２5'); // which a Japanese keyboard is still composing
});

test('two digits of the minutes lead on to the seconds', async () => {
  // Any two string paths will do for the inputs, so the player's name and number serve here.
  const { getState } = await renderComponent(<TimeInput minutes="player.name" seconds="player.number" label="time" />);
  await user.type(screen.getByLabelText('Time, Min'), '07');
  await user.type(screen.getByLabelText('Time, Sec'), '5');
  expect(getState().player).toMatchObject({ name: '07', number: '5' });
});

test('a choice opens a sheet and writes what was picked', async () => {
  const onChanged = jest.fn();
  const { getState } = await renderComponent(
    <ChoiceRow
      model="event.formData.publishLevel"
      label="followers"
      choices={[
        ['private', 'Members'],
        ['fan', 'Everybody'],
      ]}
      onChanged={onChanged}
    />,
  );
  expect(screen.getByText('Everybody')).toBeOnTheScreen();
  await user.press(screen.getByText('Everybody'));
  // The row showed the current choice and opened the sheet, where the same choice is now marked as
  // selected.
  expect(screen.getByRole('button', { name: 'Everybody', selected: true })).toBeOnTheScreen();
  await user.press(screen.getByText('Members'));
  // Polled, because the write need not have happened yet when the press resolves.
  await waitFor(() => expect(getState().event.formData.publishLevel).toBe('private'));
  expect(onChanged).toHaveBeenCalledWith('private');
  expect(screen.getByText('Members')).toBeOnTheScreen();
});

test('a switch flips the form, unless it is locked', async () => {
  const { getState } = await renderComponent(
    <>
      <SwitchRow model="event.formData.isGame" label="game" />
      <SwitchRow model="event.formData.allDay" label="allDay" disabled />
    </>,
  );
  // Read before the presses, so that the test holds whatever the form's initial value is.
  const { allDay } = getState().event.formData;
  await user.press(screen.getByRole('switch', { name: 'Game' }));
  await user.press(screen.getByRole('switch', { name: 'All Day' }));
  expect(getState().event.formData).toMatchObject({ isGame: true, allDay });
  expect(screen.getByRole('switch', { name: 'Game' })).toBeChecked();
});
