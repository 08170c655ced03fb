import { fireEvent, type screen } from '@testing-library/react-native';

type Row = ReturnType<typeof screen.getByRole>;

function scrollViewOf(row: Row) {
  let list = row;
  while (list.type !== 'RCTScrollView') list = list.parent!;
  return list;
}

/** Scrolls the list that holds the row down to this offset. */
export const scrollList = (row: Row, y: number) =>
  fireEvent.scroll(scrollViewOf(row), { nativeEvent: { contentOffset: { x: 0, y } } });

/** Whether a swipe over the row would scroll its list: that gets touches, whether or not the row does. */
export function takesSwipes(row: Row) {
  let view: Row | null = scrollViewOf(row);
  while (view && view.props.pointerEvents !== 'none') view = view.parent;
  return !view;
}
