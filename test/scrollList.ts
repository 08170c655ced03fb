import { fireEvent, type screen } from '@testing-library/react-native';

/** Scrolls the list that holds the row down to this offset. */
export function scrollList(row: ReturnType<typeof screen.getByRole>, y: number) {
  let list = row;
  while (list.type !== 'RCTScrollView') list = list.parent!;
  return fireEvent.scroll(list, { nativeEvent: { contentOffset: { x: 0, y } } });
}
