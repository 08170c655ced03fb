// The help desk, an outside service: its users, tickets and comments. An agent answers every ticket at once.
import type {
  SupportAuthor,
  SupportComment,
  SupportTicket,
  SupportUpload,
  SupportUser,
} from '../../src/api/records/index.ts';
import { found } from '../kit/refusal.ts';
import type { Store } from '../kit/store.ts';
import type { Uploads } from '../kit/uploads.ts';
import type { Row } from '../tables.ts';

const agent: SupportAuthor = { id: 1, role: 'admin', alias: 'Robin', name: 'Support', photo: null };

const user = ({ id, email, name }: Row<'deskUsers'>): SupportUser => ({ id, email, name });
const ticket = ({ id, subject, description }: Row<'tickets'>): SupportTicket => ({ id, subject, description });
const comment = ({ id, authorId, body, createdAt, files }: Row<'ticketComments'>): SupportComment => ({
  id,
  public: true,
  author_id: authorId,
  body,
  created_at: createdAt,
  attachments: files.map((url) => ({ content_url: url })),
});

interface Asked {
  store: Store;
  uploads: Uploads;
  url: URL;
  body: () => Promise<unknown>;
  bytes: () => Promise<Blob>;
  id: number;
}
const filesOf = (store: Store, tokens: string[] = []) =>
  tokens.flatMap((token) => {
    const upload = store.get('uploads', Number(token));
    return upload ? [`media:${upload.id}/${encodeURIComponent(upload.name)}`] : [];
  });

const calls: [string, RegExp, (asked: Asked) => unknown][] = [
  [
    'GET',
    /users\/search\.json$/,
    ({ store, url }) => {
      const email = (url.searchParams.get('query') ?? '').replace('email:', '');
      return { users: store.where('deskUsers', { email }).map(user) };
    },
  ],
  [
    'POST',
    /users\.json$/,
    async ({ store, body }) => {
      const { email, name } = ((await body()) as { user: SupportUser }).user;
      return { user: user(store.find('deskUsers', { email }) ?? store.add('deskUsers', { email, name })) };
    },
  ],
  [
    'GET',
    /users\/(\d+)\/requests\.json$/,
    ({ store, id }) => ({
      requests: store
        .where('tickets', { userId: id })
        .sort((a, b) => (a.updatedAt < b.updatedAt ? 1 : -1))
        .map(ticket),
    }),
  ],
  [
    'POST',
    /tickets\.json$/,
    async ({ store, body }) => {
      const sent = ((await body()) as { ticket: NewTicket }).ticket;
      const { email, name } = sent.requester;
      const author = store.find('deskUsers', { email }) ?? store.add('deskUsers', { email, name });
      const text = sent.comment.body;
      const made = store.add('tickets', { userId: author.id, subject: sent.subject, description: text });
      const files = filesOf(store, sent.comment.uploads);
      store.add('ticketComments', { ticketId: made.id, authorId: author.id, body: text, files });
      const thanks = `Hello ${name || 'there'}, thank you for writing. We are looking into it and will answer soon.`;
      store.add('ticketComments', { ticketId: made.id, authorId: agent.id, body: thanks });
      return { ticket: ticket(made) };
    },
  ],
  [
    'PUT',
    /tickets\/(\d+)\.json$/,
    async ({ store, id, body }) => {
      const { body: text, author_id, uploads } = ((await body()) as { ticket: Reply }).ticket.comment;
      const old = found(store.get('tickets', id));
      store.add('ticketComments', { ticketId: id, authorId: author_id, body: text, files: filesOf(store, uploads) });
      return { ticket: ticket(store.change('tickets', old, {})) };
    },
  ],
  [
    'GET',
    /tickets\/(\d+)\/comments\.json$/,
    ({ store, id, url }) => {
      const rows = store.where('ticketComments', { ticketId: id });
      if (url.searchParams.get('sort_order') === 'desc') rows.reverse();
      const people = [...new Set(rows.map(({ authorId }) => authorId))].flatMap((authorId): SupportAuthor[] => {
        const known = store.get('deskUsers', authorId);
        return known ? [{ id: known.id, role: 'end-user', alias: '', name: known.name, photo: null }] : [agent];
      });
      return { comments: rows.map(comment), users: people };
    },
  ],
  [
    'POST',
    /uploads\.json$/,
    async ({ uploads, url, bytes }): Promise<{ upload: SupportUpload }> => {
      const name = url.searchParams.get('filename') ?? 'file';
      const file = await uploads.keep(await bytes(), name);
      const address = { content_url: file.url };
      return { upload: { token: String(file.id), attachment: { file_name: name, ...address, thumbnails: [address] } } };
    },
  ],
  [
    'DELETE',
    /uploads\/(\d+)\.json$/,
    ({ store, id }) => {
      store.remove('uploads', { id });
    },
  ],
];
interface NewTicket {
  requester: { email: string; name: string };
  subject: string;
  comment: { body: string; uploads?: string[] };
}
interface Reply {
  comment: { body: string; author_id: number; uploads?: string[] };
}

export async function helpDesk(store: Store, uploads: Uploads, request: Request): Promise<Response | undefined> {
  const url = new URL(request.url);
  for (const [method, path, answer] of calls) {
    const hit = method === request.method && path.exec(url.pathname);
    if (!hit) continue;
    const body = () => request.json();
    const reply = await answer({ store, uploads, url, body, bytes: () => request.blob(), id: Number(hit[1]) });
    return reply === undefined ? new Response(null, { status: 204 }) : Response.json(reply);
  }
  return undefined;
}
