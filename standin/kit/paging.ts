// Lists of the GraphQL interface: pages that go on from a cursor.

export interface PageParams {
  cursor?: string | null;
  /** Newest first, each page older than its cursor. */
  before: boolean;
  /** 0 asks for the count alone. */
  size: number;
}

/** A page of rows that are in order of time, the oldest first. */
export function toConnection<Item extends { id: number | string }, Node>(
  rows: readonly Item[],
  { cursor, before, size }: PageParams,
  toNode: (item: Item) => Node,
) {
  const sorted = before ? rows.toReversed() : rows;
  const start = cursor ? sorted.findIndex(({ id }) => String(id) === cursor) + 1 : 0;
  const edges = sorted.slice(start, start + size).map((item) => ({ cursor: String(item.id), node: toNode(item) }));
  return {
    total: rows.length,
    edges,
    pageInfo: {
      hasNextPage: start + size < rows.length,
      hasPreviousPage: start > 0,
      startCursor: edges[0]?.cursor ?? '',
      endCursor: edges.at(-1)?.cursor ?? '',
    },
  };
}
