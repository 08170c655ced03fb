import { type Failed, type Loads, loads } from './loads';
import { merge } from './offsetList';

/** A list of the GraphQL interface, newest first. Each page tells where the next begins. */
export interface CursorList<Row> extends Loads<Row[]> {
  pageInfo: PageInfo;
  total?: number;
}
interface PageInfo {
  hasNextPage?: boolean;
  endCursor?: string;
}
interface Page<Row> {
  rows: Row[];
  pageInfo: PageInfo;
  total?: number;
}
export interface PageReply<Row> {
  data: Page<Row>;
}

/** What asks for the page behind the given one, or for the first. */
export const pageParam = ({ endCursor }: PageInfo = {}, size = 10) => ({
  cursor: endCursor ?? null,
  before: true,
  size,
});

/** A page as the slices take it, each of its rows made by `toRow`. */
export const page = <Node, Row>(
  { edges, pageInfo, total }: { edges: { node: Node }[]; pageInfo: PageInfo; total?: number },
  toRow: (node: Node) => Row,
): Page<Row> => ({ rows: edges.map(({ node }) => toRow(node)), pageInfo, total });

export const cursorRows = <Row extends { id: unknown }, S extends CursorList<Row>>() => {
  const { LOAD, LOAD_SUCCESS, LOAD_FAIL } = loads<S>();
  const take = (s: S, data: Row[], { pageInfo, total }: Page<Row>): S => ({
    ...LOAD_SUCCESS(s, { data }),
    pageInfo,
    total,
  });
  return {
    LOAD: (s: S): S => ({ ...LOAD(s), loaded: false }),
    /** `of` are fields of the slice that say whose rows these are: `with: { of: { eventId } }`. */
    LOAD_SUCCESS: (s: S, { data, of }: PageReply<Row> & { of?: Partial<S> }): S => ({
      ...take(s, data.rows, data),
      ...of,
    }),
    LOAD_FAIL,
    LOAD_MORE: (s: S): S => ({ ...s, error: undefined }),
    LOAD_MORE_SUCCESS: (s: S, { data }: PageReply<Row>): S => take(s, merge(s.data, data.rows), data),
    LOAD_MORE_FAIL: (s: S, { error }: Failed): S => ({ ...s, error }),
  };
};
