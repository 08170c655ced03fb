export interface Like {
  liked: boolean;
  count: number;
}
/** A record that is shown as liked, or not liked, already keeps its number: it comes from a newer load. */
export const withLike = <T extends { liked?: boolean }>(record: T, { liked, count }: Like): T =>
  record.liked === liked ? record : { ...record, liked, likesCount: count };

/** An event's new like state, to apply to every list that shows the event. */
export interface LikeState extends Like {
  id: number;
}
export const withRowLike = <Row extends { id: unknown; liked?: boolean }>(rows: Row[], like: LikeState): Row[] =>
  rows.map((row) => (row.id === like.id ? withLike(row, like) : row));
