import type { NewSupportTicket } from '@/api/records';

/** A picture that has been uploaded to the help desk. */
export interface AttachFile {
  token: string;
  fileName: string;
  url: string;
  thumbnail: string;
  /** The picked file, for the preview. */
  localPath: string;
}

/** A fact about what a ticket concerns, such as a post's id. */
export interface TicketOption {
  key: string;
  value: unknown;
}

export interface TicketRequest {
  subject: string;
  content: string;
  category?: string;
  options?: readonly TicketOption[];
  attachFiles?: readonly AttachFile[];
  email: string;
  name: string;
  userId?: number;
  teamId?: number;
  teamName?: string;
  teamPrefectures?: string;
  role?: string;
  device: string;
  netInfo: string;
  appVersion: string;
  appType: string;
}

/** The ids of our help desk account's ticket fields. */
const FACT_FIELDS = [
  [360029166112, 'appVersion'],
  [360029166132, 'category'],
  [360029234711, 'userId'],
  [360029234731, 'teamId'],
  [360029165872, 'teamName'],
  [360029197392, 'teamPrefectures'],
  [360029166032, 'role'],
  [360029166072, 'device'],
  [360029166092, 'netInfo'],
] as const;
const OPTIONS_FIELD = 360029270911;

export const tokensOf = (files?: readonly AttachFile[]) => files?.map(({ token }) => token);

export function toSupportTicket(request: TicketRequest): NewSupportTicket {
  const { email, name, appType, subject, content, attachFiles, options = [] } = request;
  return {
    requester: { email, name },
    tags: [appType],
    custom_fields: [
      ...FACT_FIELDS.map(([id, fact]) => ({ id, value: request[fact] })),
      { id: OPTIONS_FIELD, value: options.map(({ key, value }) => `${key} : ${value}`).join('\n') },
    ],
    subject,
    comment: { body: content, uploads: tokensOf(attachFiles) },
  };
}
