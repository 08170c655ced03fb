/*
 * Checks what a list shows and which callbacks it runs for a given load state, set of rows and
 * search. The load state goes in as the plain object `of`, so no test needs a server. Most tests
 * look for texts and buttons as a user would. Those about a change over time use `rerender`, which
 * keeps the mounted list and what it remembers.
 */
import { fireEvent, render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { appConstants } from '@/config/appConstants';
import { renderComponent } from '../../../test/renderComponent';
import { scrollList, takesSwipes } from '../../../test/scrollList';
import { List } from './List';

const user = userEvent.setup();
const row = ({ id }: { id: number }) => <Text>{`Row ${id}`}</Text>;
/**
 * These are keys, while the tests look for the texts they resolve to, such as "Add" for
 * `label.add`.
 */
const empty = { title: 'emptySeasonsTitle', button: 'label.add' } as const;

test('a load that failed says why and offers another try', async () => {
  const again = jest.fn();
  const of = { loading: false, loaded: false, error: { message: 'The server is busy.' } };
  await renderComponent(<List of={of} rows={[]} row={row} empty={empty} onRefresh={again} />);
  expect(screen.getByText('The server is busy.')).toBeOnTheScreen();
  await user.press(screen.getByRole('button', { name: 'Retry' }));
  expect(again).toHaveBeenCalledTimes(1);
});

// `loaded` may be true or false while a load is running: the row has to stay in both cases.
test.each([true, false])('rows that were read before stay until the next load has its reply', async (loaded) => {
  const of = { loaded, loading: true };
  await renderComponent(<List of={of} rows={[{ id: 1 }]} row={row} empty={empty} />);
  expect(screen.getByText('Row 1')).toBeOnTheScreen();
});

test('a search without a find keeps its field and the add button, an empty list offers to begin', async () => {
  const add = jest.fn();
  // With a search text, the title comes from `nothing` and not from `empty`.
  const search = {
    text: 'zzz',
    placeholder: 'label.search',
    nothing: { title: 'searchSeasonEmptyTitle' },
    onChange: () => {},
  } as const;
  const of = { loaded: true };
  await renderComponent(<List of={of} rows={[]} row={row} empty={empty} search={search} onAdd={add} />);
  expect(screen.getByText('You have no season to select')).toBeOnTheScreen();
  expect(screen.getByLabelText('Search')).toHaveDisplayValue('zzz');
  await user.press(screen.getByRole('button', { name: 'Add' }));
  expect(add).toHaveBeenCalledTimes(1);

  // Without a search text, the button goes to the same `onAdd`. `getByRole` fails on two matches,
  // so each press also shows that there is just one "Add" button.
  await renderComponent(
    <List of={of} rows={[]} row={row} empty={empty} search={{ ...search, text: '' }} onAdd={add} />,
  );
  await user.press(screen.getByRole('button', { name: 'Add' }));
  expect(add).toHaveBeenCalledTimes(2);

  // The button doesn't depend on `empty`: it is there with a title alone and with no texts at all.
  // These two presses bring the count from 2 to 4.
  for (const texts of [{ title: empty.title }, undefined]) {
    await renderComponent(<List of={of} rows={[]} row={row} empty={texts} onAdd={add} />);
    await user.press(screen.getByRole('button', { name: 'Add' }));
  }
  expect(add).toHaveBeenCalledTimes(4);
});

function Searched() {
  const [text, setText] = useState<string>();
  const search = { text: text ?? '', placeholder: 'label.search', nothing: empty, onChange: setText } as const;
  // `text` is undefined only until the first input. Erasing makes it an empty string, so the list
  // goes on loading then too.
  const of = { loaded: true, loading: text !== undefined };
  return <List of={of} rows={[{ id: 1 }]} row={row} empty={empty} search={search} />;
}

test('whoever searches goes on typing while the rows are loading, also after erasing all', async () => {
  await renderComponent(<Searched />);
  const field = screen.getByLabelText('Search');
  for (const text of ['fox', '']) {
    await (text ? user.type(field, text) : user.clear(field));
    expect(screen.getByLabelText('Loading')).toBeOnTheScreen();
    // It must be the same element: a field mounted anew would lose the focus in the middle of
    // typing.
    expect(screen.getByLabelText('Search')).toBe(field);
    expect(field).toHaveDisplayValue(text);
  }
});

test('the last rows ask for more, pulling down asks anew, and "Retry" repeats the load that failed', async () => {
  const [more, refresh] = [jest.fn(), jest.fn()];
  const rows = [{ id: 1 }, { id: 2 }];
  const list = (of: object) => <List of={of} rows={rows} row={row} empty={empty} onRefresh={refresh} onEnd={more} />;
  await renderComponent(list({ loaded: true }));
  // Two rows leave the end within reach, so the list asks for more without a scroll.
  await waitFor(() => expect(more).toHaveBeenCalledTimes(1));
  expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
  // The event goes up from the row to the nearest ancestor that handles a refresh.
  await fireEvent(screen.getByText('Row 1'), 'refresh');
  expect(refresh).toHaveBeenCalledTimes(1);

  const error = { message: 'The server is busy.' };
  // With a `moreError`, "Retry" has to call `onEnd`. With only `error`, it has to call
  // `onRefresh`.
  for (const [moreError, repeated, other] of [
    [error, more, refresh],
    [undefined, refresh, more],
  ] as const) {
    await renderComponent(list({ loaded: false, error, moreError }));
    expect(screen.getByText('Row 2')).toBeOnTheScreen();
    // Rendering may have asked for more already. Clearing the counts here leaves only what the
    // press does.
    jest.clearAllMocks();
    await user.press(screen.getByRole('button', { name: 'Retry' }));
    expect([repeated.mock.calls.length, other.mock.calls.length]).toEqual([1, 0]);
  }
});

test('what was asked for during a refresh is asked for again after it', async () => {
  const more = jest.fn();
  const rows = [{ id: 1 }];
  // `rows` is the same array each time, so the end of the refresh is the only change that can lead
  // to the new request.
  const list = (refreshing: boolean) => <List of={{ loaded: true, refreshing }} rows={rows} row={row} onEnd={more} />;
  const { rerender } = await render(list(true));
  await waitFor(() => expect(more).toHaveBeenCalled());
  // The request made during the refresh is dropped from the count. Another render while still
  // refreshing must not repeat it, but the end of the refresh must, once.
  more.mockClear();
  await rerender(list(true));
  expect(more).not.toHaveBeenCalled();
  await rerender(list(false));
  await waitFor(() => expect(more).toHaveBeenCalledTimes(1));
});

test.each([
  ['finds nothing', { loaded: true }],
  ['fails', { loaded: false, error: { message: 'The server is busy.' } }],
])('a filter that %s can be changed again', async (_, of) => {
  // The search text is empty, so only `isFiltered` tells that something narrows the rows.
  const search = { text: '', placeholder: 'label.search', nothing: empty, onChange() {}, isFiltered: true } as const;
  await renderComponent(<List of={of} rows={[]} row={row} empty={empty} search={{ ...search, onFilter() {} }} />);
  expect(screen.getByRole('button', { name: 'Filter' })).toBeOnTheScreen();
});

test('a row that comes late and moves others makes the rows ignore taps for a moment, but neither swipes nor the add button', async () => {
  const [open, add] = [jest.fn(), jest.fn()];
  const button = ({ id }: { id: number }) => <Text role="button" onPress={open}>{`Row ${id}`}</Text>;
  const withRows = (...ids: number[]) => (
    <List of={{ loaded: true }} rows={ids.map((id) => ({ id }))} row={button} onAdd={add} />
  );
  const { rerender } = await render(withRows(1, 2));
  // Read after rendering, so the list opened no later than this. 61 s on, the 60 s delay has
  // passed and a hold can start.
  const openedAt = Date.now();
  jest.replaceProperty(appConstants, 'DOUBLE_TAP_DELAY', 60_000 as 300);
  jest.spyOn(Date, 'now').mockReturnValue(openedAt + 61_000);

  // Row 3 comes at the end, and rows 1 and 2 keep their places, so the press gets through.
  await rerender(withRows(1, 2, 3));
  await user.press(screen.getByText('Row 2'));
  expect(open).toHaveBeenCalledTimes(1);

  // Row 4 comes first and moves the others down. The press on row 2 is ignored and `open` stays at
  // 1, while the add button still works.
  await rerender(withRows(4, 1, 2, 3));
  await user.press(screen.getByText('Row 2'));
  await user.press(screen.getByRole('button', { name: 'Add' }));
  expect([open.mock.calls.length, add.mock.calls.length]).toEqual([1, 1]);
  expect(takesSwipes(screen.getByText('Row 2'))).toBe(true);
});

test('on phones, the list follows rows that come above those in view, but not those that come at its top, also not later', async () => {
  // The ids are consecutive: `rowsFrom(10)` gives 10 to 39, and `rowsFrom(9)` puts 9 in front and
  // drops 39.
  const rowsFrom = (first: number) => Array.from({ length: 30 }, (_, i) => ({ id: first + i }));
  const list = (first: number) => <List of={{ loaded: true }} rows={rowsFrom(first)} row={row} />;
  const { rerender } = await render(list(10));
  /** The list scrolls by moving a view without a height, which the phone keeps in its place. */
  const place = () => {
    const styles = screen.root!.queryAll(() => true).map(({ props }) => StyleSheet.flatten(props.style));
    // If no such view is found, this is NaN, and the comparisons below fail instead of passing by
    // chance.
    return Number(styles.find((style) => style?.height === 0)?.top);
  };
  const start = place();
  await scrollList(screen.getByText('Row 10'), 500);
  await rerender(list(9));
  // One row has come above those in view, and the list has moved by 100 to keep them where they
  // were.
  expect(place() - start).toBe(100);
  await scrollList(screen.getByText('Row 15'), 0);
  await rerender(list(5));
  // Rows 5 to 8 come while the list is at its top, so the place stays at 100.
  expect(place() - start).toBe(100);
  await scrollList(screen.getByText('Row 5'), 700);
  // Scrolling away from the top must not make up for those four rows afterwards.
  expect(place() - start).toBe(100);
});
