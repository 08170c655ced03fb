// Cursor pagination for GraphQL lists.

export interface PageParams {
  cursor?: string | null;
  /** True pages backwards: newest first, starting with the row before the cursor. */
  before: boolean;
  /** 0 requests only the total. */
  size: number;
}

/** `rows` must be sorted oldest first. */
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
