import { createTicket, deleteUpload, listComments, replyToTicket, uploadFile } from '@/api/helpDesk';
import type { SupportAuthor, SupportComment, SupportTicket } from '@/api/records';
import { t } from '@/i18n/t';
import type { Picture } from '@/platform/pictures';
import type { LoadState } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type Outcome, type WriteThunk, write } from '../kit/write';
import { type AttachFile, type TicketRequest, tokensOf, toSupportTicket } from './ticketRequest';

type OpenTicket = Partial<SupportTicket & { comments: SupportComment[]; users: SupportAuthor[] }>;

/** The ticket that is being read, and the attachments of the ticket or reply that is being written. */
interface ZendeskTicketState extends LoadState<OpenTicket> {
  attachLoading: boolean;
  attachLoaded: boolean;
  ticketParam: { attachFiles?: AttachFile[] };
}
const initial = (): ZendeskTicketState => ({
  loading: false,
  loaded: false,
  attachLoading: false,
  attachLoaded: false,
  data: {},
  ticketParam: {},
});

const started = { loading: true };
const succeeded = { loading: false, loaded: true, error: undefined };
const failed = storeError<ZendeskTicketState>({ loading: false, loaded: false });
const attachStarted = { attachLoading: true, attachLoaded: false };
const attachFailed = storeError<ZendeskTicketState>({ attachLoading: false, attachLoaded: false });
const withAttachments = (s: ZendeskTicketState, change: (files: AttachFile[]) => AttachFile[]) =>
  set(s, {
    attachLoading: false,
    attachLoaded: true,
    error: undefined,
    ticketParam: { attachFiles: change(s.ticketParam.attachFiles ?? []) },
  });

const ticket = slice(
  'zendeskTicket',
  initial,
  {
    CREATE_TICKET: started,
    CREATE_TICKET_SUCCESS: succeeded,
    CREATE_TICKET_FAIL: failed,
    REPLY_TICKET: started,
    REPLY_TICKET_SUCCESS: succeeded,
    // The comments are still good; the failure is reported with its own "Retry".
    REPLY_TICKET_FAIL: storeError<ZendeskTicketState>({ loading: false }),
    SELECT_TICKET: (s, { data }: { data: SupportTicket }) => set(s, { data }),
    LOAD: started,
    LOAD_SUCCESS: (s, { data }: { data: OpenTicket }) => set(s, { ...succeeded, data: { ...s.data, ...data } }),
    LOAD_FAIL: failed,
    UPLOAD_ATTACH: attachStarted,
    UPLOAD_ATTACH_SUCCESS: (s, { data }: { data: AttachFile }) => withAttachments(s, (files) => [...files, data]),
    UPLOAD_ATTACH_FAIL: attachFailed,
    DELETE_ATTACH: attachStarted,
    DELETE_ATTACH_SUCCESS: (s, { data }: { data: AttachFile }) =>
      withAttachments(s, (files) => files.filter(({ token }) => token !== data.token)),
    DELETE_ATTACH_FAIL: attachFailed,
    CLEAR_TICKET: initial,
    // Those that were picked meanwhile belong to another ticket, and stay.
    CLEAR_TICKET_PARAMS: (s, { files = [] }: { files?: readonly AttachFile[] }) => {
      const attachFiles = s.ticketParam.attachFiles?.filter(({ token }) => !files.some((it) => it.token === token));
      return set(s, { ticketParam: attachFiles?.length ? { attachFiles } : {} });
    },
    CLEAR_TICKET_ERROR: { error: undefined },
  },
  {
    LOAD: 'kolvane/zendeskTicket/FETCH_TICKET',
    LOAD_SUCCESS: 'kolvane/zendeskTicket/FETCH_TICKET_SUCCESS',
    LOAD_FAIL: 'kolvane/zendeskTicket/FETCH_TICKET_FAIL',
  },
);

export { ticket as zendeskTicketSlice };

export const selectZendeskTicket = (data: SupportTicket) => ticket.SELECT_TICKET({ data, subject: data.id });
export const clearZendeskTicket = () => ticket.CLEAR_TICKET();
/** Takes pictures out of what is being written, as they were sent or given up with it. */
export const clearAttachFiles = (files?: readonly AttachFile[]) => ticket.CLEAR_TICKET_PARAMS({ files });
export const clearZendeskTicketError = () => ticket.CLEAR_TICKET_ERROR();

export const fetchZendeskTicketComment = (id: number): Thunk =>
  read(ticket, {
    subject: () => id,
    begin: 'LOAD',
    send: async () => ({ ...(await listComments(id)), id }),
  });

export const createZendeskTicket = (request: TicketRequest): WriteThunk =>
  write(ticket, {
    input: () => [request.subject, request.content],
    failureText: () => t('notSaved.ticket', { subject: request.subject }),
    changes: 'ticket',
    begin: 'CREATE_TICKET',
    send: async () => void (await createTicket(toSupportTicket(request))),
    then: (_, actions) => actions.clearAttachFiles(request.attachFiles),
  });

interface TicketReply {
  id: number;
  content: string;
  attachFiles?: readonly AttachFile[];
}

export const replyZendeskTicket = ({ id, content, attachFiles }: TicketReply): WriteThunk =>
  write(ticket, {
    subject: () => id,
    input: () => [content],
    failureText: 'notSaved.ticketReply',
    changes: 'ticket',
    begin: 'REPLY_TICKET',
    // Without an author the help desk would post the reply in the name of the credential's owner.
    need: ({ zendeskUser }) => id && zendeskUser.data.id,
    async send({ zendeskUser }) {
      const comment = { body: content, author_id: zendeskUser.data.id!, uploads: tokensOf(attachFiles) };
      await replyToTicket(id, { comment, status: 'open' });
      return undefined;
    },
    then: (_, actions) => actions.clearAttachFiles(attachFiles),
  });

type PickedPicture = Pick<Picture, 'path' | 'mime' | 'filename' | 'modificationDate'>;

function uploadPicture({
  path,
  mime = 'image/jpeg',
  filename,
  modificationDate,
}: PickedPicture): WriteThunk<AttachFile> {
  const name = filename || `${modificationDate}.${mime.split('/').at(-1)}`;
  return write(ticket, {
    input: () => [path],
    failureText: () => t('notSaved.attachment', { name }),
    begin: 'UPLOAD_ATTACH',
    async send() {
      const { token, attachment } = (await uploadFile(path, name, mime)).upload;
      return {
        token: token ?? '',
        fileName: attachment?.file_name ?? '',
        url: attachment?.content_url ?? '',
        thumbnail: attachment?.thumbnails?.[0]?.content_url ?? '',
        localPath: path,
      };
    },
  });
}

/** Uploads the pictures side by side. One that fails doesn't stop the others. */
export const uploadZendeskAttachFile =
  (pictures: readonly PickedPicture[]): Thunk<Promise<Outcome<AttachFile>[]>> =>
  (dispatch) =>
    Promise.all(pictures.map((picture) => dispatch(uploadPicture(picture))));

export const deleteAttachFile = (file: AttachFile): WriteThunk =>
  write(ticket, {
    input: () => [file.token],
    failureText: () => t('notSaved.attachmentRemoval', { name: file.fileName }),
    begin: 'DELETE_ATTACH',
    send: () => deleteUpload(file.token).then(() => file),
  });
