// What the search and the team's own offers have in common.
import { type CursorList, cursorReducers, pageParam, toPage } from '../kit/cursorList';
import { type MatchOfferSummary, withoutDeletedAuthors } from './offerModel';

export interface OfferList<Offer extends MatchOfferSummary> extends CursorList<Offer> {
  /**
   * Apart from `loading`, so that a refresh can be told from a first load while the rows stay on
   * show.
   */
  refreshing: boolean;
}
export const emptyOfferList = { loading: false, loaded: false, refreshing: false, data: [], pageInfo: {} };

export const offerListReducers = <Offer extends MatchOfferSummary, S extends OfferList<Offer>>() => ({
  ...cursorReducers<Offer, S>(),
  // Rows and `pageInfo` stay during a refresh. Only the former error goes.
  REFRESH: (s: S): S => ({ ...s, refreshing: true, error: undefined }),
  REFRESH_DONE: (s: S): S => ({ ...s, refreshing: false }),
});

/** The server lists the newest first, and pages forwards. */
export const offerPageParam = (...after: Parameters<typeof pageParam>) => ({ ...pageParam(...after), before: false });

type Connection<Node> = Parameters<typeof toPage<Node, Node>>[0];
/**
 * Rows are dropped after `toPage` has read the connection, so the paging data still describes the
 * server's whole page. A page may therefore have fewer rows than the server sent, or none.
 */
export function toOfferPage<Node extends { team: { id: number }; user: { id: number } }>(connection: Connection<Node>) {
  const page = toPage(connection, (node) => node);
  return { ...page, rows: withoutDeletedAuthors(page.rows) };
}
