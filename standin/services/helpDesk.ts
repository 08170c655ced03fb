// The external help desk: users, tickets and comments. An agent replies to every new ticket at once.
import type {
  SupportAuthor,
  SupportComment,
  SupportTicket,
  SupportUpload,
  SupportUser,
} from '../../src/api/records/index.ts';
import { orNotFound } from '../kit/httpError.ts';
import type { Store } from '../kit/store.ts';
import type { Uploads } from '../kit/uploads.ts';
import type { Row } from '../tables.ts';

/**
 * Answers help desk calls from the store's users, tickets, comments and uploads. `handleHelpDesk`
 * runs the first route that fits, and its result becomes the JSON reply. A file is uploaded before
 * the message it belongs to, and the returned token is then listed in a new ticket or a reply. The
 * agent is told apart by having no `deskUsers` row: a comment author who isn't found there is
 * presented as the agent, so no user may have the agent's id.
 */
export const agent: SupportAuthor = { id: 1, role: 'admin', alias: 'Robin', name: 'Support', photo: null };

const toSupportUser = ({ id, email, name }: Row<'deskUsers'>): SupportUser => ({ id, email, name });
const toSupportTicket = ({ id, subject, description }: Row<'tickets'>): SupportTicket => ({ id, subject, description });
/**
 * Reads `files` as a list even for comments that were added without one, so the table has to
 * supply an empty list by default.
 */
const toSupportComment = ({ id, authorId, body, createdAt, files }: Row<'ticketComments'>): SupportComment => ({
  id,
  public: true,
  author_id: authorId,
  body,
  created_at: createdAt,
  attachments: files.map((url) => ({ content_url: url })),
});

/**
 * `body` and `bytes` are functions because a request's body can be read only once, and each route
 * needs it in its own form or not at all.
 */
interface HelpDeskContext {
  store: Store;
  uploads: Uploads;
  url: URL;
  body: () => Promise<unknown>;
  bytes: () => Promise<Blob>;
  /**
   * The number captured from the path; NaN for routes whose pattern has no group.
   */
  id: number;
}
/**
 * Turns upload tokens, which are row ids as text, into file URLs: token `12` for `my photo.png`
 * gives `media:12/my%20photo.png`. Tokens without a row are left out silently.
 */
const getUploadUrls = (store: Store, tokens: string[] = []) =>
  tokens.flatMap((token) => {
    const upload = store.get('uploads', Number(token));
    return upload ? [`media:${upload.id}/${encodeURIComponent(upload.name)}`] : [];
  });

/**
 * The patterns are tied to the end of the path only, so any prefix before it is accepted.
 */
const routes: [string, RegExp, (context: HelpDeskContext) => unknown][] = [
  [
    'GET',
    /users\/search\.json$/,
    ({ store, url }) => {
      const email = (url.searchParams.get('query') ?? '').replace('email:', '');
      // Like many a search, it also finds addresses that hold the one in question.
      const found = store.rows('deskUsers').filter((user) => user.email.includes(email));
      return { users: found.map(toSupportUser) };
    },
  ],
  [
    'POST',
    /users\.json$/,
    async ({ store, body }) => {
      const { email, name } = ((await body()) as { user: SupportUser }).user;
      // A known address returns its existing row and the name sent is ignored, so repeating the
      // call adds no second user.
      return { user: toSupportUser(store.find('deskUsers', { email }) ?? store.add('deskUsers', { email, name })) };
    },
  ],
  [
    'GET',
    /users\/(\d+)\/requests\.json$/,
    ({ store, id }) => ({
      requests: store
        .where('tickets', { userId: id })
        .sort((a, b) => (a.updatedAt < b.updatedAt ? 1 : -1))
        .map(toSupportTicket),
    }),
  ],
  [
    'POST',
    /tickets\.json$/,
    async ({ store, body }) => {
      const input = ((await body()) as { ticket: NewTicket }).ticket;
      const { email, name } = input.requester;
      const author = store.find('deskUsers', { email }) ?? store.add('deskUsers', { email, name });
      const text = input.comment.body;
      const ticket = store.add('tickets', { userId: author.id, subject: input.subject, description: text });
      const files = getUploadUrls(store, input.comment.uploads);
      // The opening text is kept twice, as the ticket's description and as its first comment, so
      // that the comment list holds the whole conversation. It is added ahead of the agent's
      // answer to keep them in order.
      store.add('ticketComments', { ticketId: ticket.id, authorId: author.id, body: text, files });
      const thanks = `Hello ${name || 'there'}, thank you for writing. We are looking into it and will answer soon.`;
      store.add('ticketComments', { ticketId: ticket.id, authorId: agent.id, body: thanks });
      return { ticket: toSupportTicket(ticket) };
    },
  ],
  [
    'PUT',
    /tickets\/(\d+)\.json$/,
    async ({ store, id, body }) => {
      const { body: text, author_id, uploads } = ((await body()) as { ticket: TicketReply }).ticket.comment;
      // Looked up before the comment is added, so that a reply to an unknown ticket leaves no
      // comment behind.
      const old = orNotFound(store.get('tickets', id));
      store.add('ticketComments', {
        ticketId: id,
        authorId: author_id,
        body: text,
        files: getUploadUrls(store, uploads),
      });
      return { ticket: toSupportTicket(store.update('tickets', old, {})) };
    },
  ],
  [
    'GET',
    /tickets\/(\d+)\/comments\.json$/,
    ({ store, id, url }) => {
      const rows = store.where('ticketComments', { ticketId: id });
      // Done before the authors are gathered, so they are listed in the order in which they first
      // appear in the reply.
      if (url.searchParams.get('sort_order') === 'desc') rows.reverse();
      const authors = [...new Set(rows.map(({ authorId }) => authorId))].flatMap((authorId): SupportAuthor[] => {
        const user = store.get('deskUsers', authorId);
        return user ? [{ id: user.id, role: 'end-user', alias: '', name: user.name, photo: null }] : [agent];
      });
      return { comments: rows.map(toSupportComment), users: authors };
    },
  ],
  [
    'POST',
    /uploads\.json$/,
    async ({ uploads, url, bytes }): Promise<{ upload: SupportUpload }> => {
      const name = url.searchParams.get('filename') ?? 'file';
      const file = await uploads.save(await bytes(), name);
      const address = { content_url: file.url };
      // The token is the id that `getUploadUrls` later looks up. The full file doubles as its own
      // thumbnail.
      return { upload: { token: String(file.id), attachment: { file_name: name, ...address, thumbnails: [address] } } };
    },
  ],
  [
    'DELETE',
    /uploads\/(\d+)\.json$/,
    ({ store, id }) => {
      // Stands in braces so that the handler returns undefined, which is answered with 204.
      store.remove('uploads', { id });
    },
  ],
];
interface NewTicket {
  requester: { email: string; name: string };
  subject: string;
  comment: { body: string; uploads?: string[] };
}
interface TicketReply {
  comment: { body: string; author_id: number; uploads?: string[] };
}

export async function handleHelpDesk(store: Store, uploads: Uploads, request: Request): Promise<Response | undefined> {
  const url = new URL(request.url);
  for (const [method, path, handler] of routes) {
    // The patterns have no `g` flag, so `exec` keeps no position between requests and they can be
    // shared.
    const match = method === request.method && path.exec(url.pathname);
    if (!match) continue;
    const body = () => request.json();
    const reply = await handler({ store, uploads, url, body, bytes: () => request.blob(), id: Number(match[1]) });
    return reply === undefined ? new Response(null, { status: 204 }) : Response.json(reply);
  }
  // Tells the caller that the request isn't for the help desk, so that it can try the next
  // handler.
  return undefined;
}
