/*
 * Drives a four-row `ReorderList` with touches, accessibility actions and arrow keys, and checks
 * the order that ends up on screen. `Batters` keeps that order in state, while two mocks record
 * its renders and its moves. Timers are fake, so each test has to pass the hold and slide times
 * itself.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { renderComponent } from '../../../test/renderComponent';
import { touch } from '../../../test/touch';
import { ReorderList } from './ReorderList';

/**
 * Equal to the height that `rowDrag` assumes for a row that hasn't been measured.
 */
const ROW_HEIGHT = 60;
const moved = jest.fn();
const rendered = jest.fn();

function Batters() {
  const [items, setItems] = useState(() => ['Ann', 'Ben', 'Cy', 'Dee'].map((name) => ({ key: name, name })));
  function move(from: number, to: number) {
    moved(from, to);
    // `to` counts in the list without the moved item, so removing comes first: (0, 2) leaves Ben,
    // Cy, Dee and puts Ann after Cy.
    setItems(items.toSpliced(from, 1).toSpliced(to, 0, items[from]!));
  }
  rendered();
  return (
    <ReorderList items={items} nameOf={({ name }) => name} onMove={move} row={({ name }) => <Text>{name}</Text>} />
  );
}
const order = () => screen.getAllByText(/^(Ann|Ben|Cy|Dee)$/).map(({ props }) => props.children);

const pass = (ms: number) => act(async () => void jest.advanceTimersByTime(ms));

beforeEach(async () => {
  jest.useFakeTimers();
  await renderComponent(<Batters />);
  // Cleared after mounting, so that the first render doesn't count.
  moved.mockClear();
  rendered.mockClear();
});

afterEach(async () => {
  await pass(1000); // ends the animations
  jest.useRealTimers();
});

/** Holds the row's handle until the row is lifted. */
async function take(name: string) {
  const finger = await touch(new RegExp(`^Move ${name}`));
  // Longer than the 100 ms after which a touch lifts the row.
  await pass(150);
  return finger;
}

test('a row is dropped where it was dragged, and nothing else renders before that', async () => {
  const finger = await take('Ann');
  for (const y of [20, 90, 2.4 * ROW_HEIGHT]) await finger.moveTo(0, y);
  // Only the finger that lifted the row may move it. If this one counted, Ann would go back to the
  // top and nothing would move.
  await finger.moveSecondFingerTo(0, -500);
  expect(rendered).not.toHaveBeenCalled();
  await finger.lift();
  expect(order()).toEqual(['Ben', 'Cy', 'Ann', 'Dee']);
  expect(moved.mock.calls).toEqual([[0, 2]]);
});

test.each([
  ['the system takes the touch away', 'takeAway', true],
  ['the touch is too short to be meant for the row', 'lift', false],
] as const)('no row moves when %s', async (_, end, isHeld) => {
  // Without the wait, the hold timer is still running when the finger lifts, and letting go clears
  // it.
  const finger = isHeld ? await take('Dee') : await touch(/^Move Dee/);
  await finger.moveTo(0, -2 * ROW_HEIGHT);
  await finger[end]();
  expect(moved).not.toHaveBeenCalled();
  // Outlasts the 150 ms slide back.
  await pass(200);
  await (await take('Dee')).lift(); // it is back in its place
  expect(order()).toEqual(['Ann', 'Ben', 'Cy', 'Dee']);
});

test('a screen reader and a keyboard move a row by one place, and not past the ends', async () => {
  const handle = (name: string) => screen.getByRole('button', { name: `Move ${name}` });
  const actionsOf = (name: string) =>
    handle(name).props.accessibilityActions.map(({ label }: { label: string }) => label);
  expect([actionsOf('Ann'), actionsOf('Ben')]).toEqual([['Move down'], ['Move up', 'Move down']]);
  await fireEvent(handle('Ben'), 'accessibilityAction', { nativeEvent: { actionName: 'up' } });
  expect(order()).toEqual(['Ben', 'Ann', 'Cy', 'Dee']);
  // Ben is first by now, so ArrowUp does nothing. The two ArrowDowns take him to the third place,
  // and Tab is ignored.
  for (const key of ['ArrowUp', 'ArrowDown', 'ArrowDown', 'Tab'])
    await fireEvent(handle('Ben'), 'keyDown', { key, preventDefault() {} });
  expect(order()).toEqual(['Ann', 'Cy', 'Ben', 'Dee']);
});
