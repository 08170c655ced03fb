/** An event's new like state, to apply to every list that shows the event. */
export interface LikeState {
  id: number;
  liked: boolean;
  count: number;
}
export const withLike = <Row extends { id: unknown }>(rows: Row[], { id, liked, count }: LikeState): Row[] =>
  rows.map((row) => (row.id === id ? { ...row, liked, likesCount: count } : row));
