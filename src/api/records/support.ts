// The help desk, an external service.

export interface SupportUser {
  /**
   * Tickets, comments and authors are tied together by plain numeric ids, so nothing in these
   * types stops one kind of id from being passed for another.
   */
  id: number;
  email: string;
  name: string;
}

export interface SupportTicket {
  id: number;
  subject: string;
  description: string;
}

export interface NewSupportTicket {
  requester: { email: string; name: string };
  tags: string[];
  custom_fields: { id: number; value?: string | number }[];
  subject: string;
  /** `uploads` holds the tokens of uploaded pictures. */
  comment: { body: string; uploads?: string[] };
}

export interface SupportReply {
  comment: { body: string; author_id: number; uploads?: string[] };
  /**
   * The literal type admits no other value, so each reply also states that the ticket is open.
   */
  status: 'open';
}

export interface SupportComment {
  id: number;
  /** Only public comments are shown. */
  public: boolean;
  author_id: number;
  body: string;
  created_at: string;
  attachments: { content_url: string }[];
}

export interface SupportAuthor {
  id: number;
  role: 'admin' | 'agent' | 'end-user';
  alias: string;
  name: string;
  photo: { content_url: string } | null;
}

export interface SupportUpload {
  /**
   * Optional like the rest: check that there is a token before adding it to a comment's `uploads`.
   */
  token?: string;
  attachment?: { file_name?: string; content_url?: string; thumbnails?: { content_url: string }[] };
}
