/*
 * Mounts the list with thirty days of one entry each, scrolls it, and checks which day it reports.
 * It runs on real timers, so the pauses have to outlast the list's own delays.
 */
import { act, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { renderComponent } from '../../../test/renderComponent';
import { scrollList } from '../../../test/scrollList';
import { type AgendaEntry, AgendaList } from './AgendaList';

test('the first day in view is reported, but not one of which less than a point is left', async () => {
  // Gives "2026-06-01" to "2026-06-30", in the date order that the list expects.
  const days = Array.from({ length: 30 }, (_, i) => `2026-06-${String(i + 1).padStart(2, '0')}`);
  const items = Object.fromEntries(days.map((day) => [day, [{ id: day, eventType: 'event' }]]));
  const onDay = jest.fn();
  const row = ({ id }: AgendaEntry) => <Text>{id}</Text>;
  await renderComponent(
    <AgendaList ref={null} items={items} row={row} initialDay="2026-06-01" onDay={onDay} onMonth={() => {}} />,
  );
  const pause = (ms: number) => act(() => new Promise((done) => setTimeout(done, ms)));
  // The list ignores scroll events for its first 500 ms.
  await pause(600); // until then, scrolling counts as the list's own
  // Each row has 100 points.
  for (const [y, day] of [
    [99.6, '2026-06-02'],
    [98, '2026-06-01'],
  ] as const) {
    // At 99.6 only 0.4 points of the first row are left, so the second day counts; at 98 there are
    // 2 points left, so the first does. This order matters: the list starts with the first day as
    // reported, and reports only changes.
    await scrollList(screen.getByText('2026-06-02'), y);
    // The list checks its position 100 ms after a scroll event. Both moves are under 150 points,
    // so neither counts as a fling, which would delay the report.
    await pause(150);
    expect(onDay).toHaveBeenLastCalledWith(day);
  }
});
