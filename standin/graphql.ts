/** The GraphQL interface: one resolver a field, over the same store. */
import { buildSchema, GraphQLError, graphql as run } from 'graphql';
import { schema as source } from './schema.ts';
import type { Row, Store } from './store.ts';

/**
 * Answers GraphQL requests from the store with graphql-js. buildSchema gives types without
 * resolvers, so the root object supplies a function for each field served here, called with the
 * arguments and the context. likes and comments make such functions for a table and its key
 * column, and page turns their rows into a connection. The exported function requires a user, runs
 * the request and then saves the store.
 */
type Context = { store: Store; user: Row; teamId: number };
type Page = { cursor?: string | null; before?: boolean; size: number };
const schema = buildSchema(source);

/** A page of rows; the cursor is the row's id. `before`: newest first, older than the cursor. */
function page(rows: Row[], { cursor, before, size }: Page, node: (row: Row) => unknown) {
  // Sorts a copy, so the caller's array keeps its order. With ids 1 to 5, `before` set, cursor '4'
  // and size 2, the order is 5, 4, 3, 2, 1, start is 2 and the page holds 3 and 2, with more on
  // both sides.
  const sorted = [...rows].sort((a, b) => (before ? b.id - a.id : a.id - b.id));
  // A cursor that matches no row gives -1 + 1 = 0, the first page.
  const start = cursor ? sorted.findIndex((r) => String(r.id) === cursor) + 1 : 0;
  const shown = sorted.slice(start, start + size);
  const edges = shown.map((row) => ({ cursor: String(row.id), node: node(row) }));
  return {
    total: rows.length,
    edges,
    pageInfo: {
      hasNextPage: start + size < sorted.length,
      hasPreviousPage: start > 0,
      startCursor: edges[0]?.cursor,
      endCursor: edges.at(-1)?.cursor,
    },
  };
}
const author = (store: Store, userId: number) => {
  // The user row must exist; `!` is a promise to the compiler and checks nothing at run time.
  const u = store.find('users', { id: userId })!;
  return { id: u.id, name: u.name, avatar: u.profileImage, userName: u.name };
};

/** A kind of like and a kind of comment, each kept in its table: events, scores, files and gifts differ in names only. */
const likes = (table: string, key: string) => ({
  // The id argument's name differs by field, so its value is taken by position, which is why
  // pageParam is split off first.
  list: ({ pageParam, ...by }: any, { store }: Context) =>
    page(store.where(table, { [key]: Number(Object.values(by)[0]) }), pageParam, (r) => ({
      ...r,
      contentId: r[key],
      userType: 'member',
      user: author(store, r.userId),
    })),
  add: (by: any, { store, user }: Context) => {
    const at = { [key]: Number(Object.values(by)[0]), userId: user.id };
    const r = store.find(table, at) ?? store.add(table, at);
    return { ...r, contentId: r[key] };
  },
  drop: (by: any, { store, user }: Context) => {
    const at = { [key]: Number(Object.values(by)[0]), userId: user.id };
    // Looked up before removing, since the reply needs its id; with no like to remove, the id is
    // 0.
    const r = store.find(table, at);
    store.remove(table, at);
    return { id: r?.id ?? 0, contentId: at[key], createdAt: r?.createdAt ?? '' };
  },
});
const comments = (table: string, key: string) => {
  const node = (store: Store) => (r: Row) => ({
    ...r,
    contentId: r[key],
    userType: 'member',
    user: author(store, r.userId),
  });
  return {
    list: ({ pageParam, ...by }: any, { store }: Context) =>
      page(store.where(table, { [key]: Number(Object.values(by)[0]) }), pageParam, node(store)),
    add: ({ input }: any, { store, user }: Context) =>
      node(store)(store.add(table, { [key]: Number(input.contentId), userId: user.id, content: input.content })),
    drop: ({ id }: any, { store, user }: Context) => {
      // Matches the author as well as the id, so another user's comment gives the same error as a
      // missing one.
      if (!store.find(table, { id: Number(id), userId: user.id })) throw new GraphQLError('Not found');
      store.remove(table, { id: Number(id) });
      return { id };
    },
  };
};
const eventLikes = likes('eventLikes', 'eventId');
const openComments = comments('openComments', 'eventId');
const root: Record<string, (args: any, context: Context) => unknown> = {
  getEventLikes: eventLikes.list,
  likeEvent: eventLikes.add,
  unlikeEvent: eventLikes.drop,
  getOpenEventComments: openComments.list,
  createOpenEventComment: openComments.add,
  deleteOpenEventComment: openComments.drop,
  getGameFinalScore: ({ gameId }, { store }) => {
    const s = store.find('scores', { eventId: gameId });
    // `__typename` is how graphql-js finds the concrete type of an interface or union value.
    return s && { __typename: 'BaseballScore', id: s.id, usRun: s.us, opponentRun: s.opponent, latter: s.latter };
  },
};

export async function graphql(store: Store, user: Row | undefined, request: Request) {
  if (!user) return Response.json({ message: 'Sign in first' }, { status: 401 });
  const { query, variables, operationName } = (await request.json()) as any;
  const reply = await run({
    schema,
    source: query,
    variableValues: variables,
    operationName,
    rootValue: root,
    contextValue: { store, user, teamId: Number(request.headers.get('kv-teamid')) },
  });
  // Queries and mutations both come through here, so either one saves. An error thrown in a
  // resolver lands in reply and does not skip this.
  store.save();
  return Response.json(reply);
}
