/*
 * Keeps the help desk ticket that is open, with its comments, and beside it the drafts of tickets
 * and replies. Pictures are uploaded before anything is sent, and their tokens gather in the
 * draft. Creating a ticket or replying then sends the text with those tokens and takes only the
 * sent parts out of the draft. Both sends also supply a search for a record that has already
 * arrived, which compares the help desk's list with the one in the store. A reply's draft is keyed
 * by the ticket's id as a string.
 */
import { createTicket, deleteUpload, listComments, listTickets, replyToTicket, uploadFile } from '@/api/helpDesk';
import type { SupportAuthor, SupportComment, SupportTicket } from '@/api/records';
import { t } from '@/i18n/t';
import type { Picture } from '@/platform/pictures';
import type { LoadState } from '../kit/loads';
import type { Outcome } from '../kit/outcome';
import { read } from '../kit/read';
import { cancelsRequests, set, slice, storeError } from '../kit/slice';
import type { Actions, RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { sendOnce } from '../kit/writeRecipes';
import { findSentRecord } from '../shared/findSentRecord';
import { type AttachFile, type TicketRequest, tokensOf, toSupportTicket } from './ticketRequest';

type PickedPicture = Pick<Picture, 'path' | 'mime' | 'filename' | 'modificationDate'>;
/**
 * Everything is optional because the parts come separately: the ticket's own fields with
 * SELECT_TICKET, the comments with LOAD_SUCCESS.
 */
type OpenTicket = Partial<SupportTicket & { comments: SupportComment[]; users: SupportAuthor[] }>;

/** What is typed and attached for a ticket or a reply. */
export interface TicketDraft {
  email?: string;
  subject?: string;
  content?: string;
  attachFiles?: readonly AttachFile[];
  /** The pictures that are being uploaded for it. It waits for them, also on a page that was opened meanwhile. */
  uploads?: readonly PickedPicture[];
}

/** The ticket that is being read, and what is being written. */
interface ZendeskTicketState extends LoadState<OpenTicket> {
  /**
   * Shared by all uploads and removals, so it tells of the last one that started or ended. Which
   * pictures are still on their way is in the draft's `uploads`.
   */
  attachLoading: boolean;
  attachLoaded: boolean;
  /** By what it is about. A draft stays until the help desk has it, also when its page closes. */
  ticketParam: Readonly<Record<string, TicketDraft>>;
}
const initial = (): ZendeskTicketState => ({
  loading: false,
  loaded: false,
  attachLoading: false,
  attachLoaded: false,
  data: {},
  ticketParam: {},
});

/**
 * Leaves `loaded` alone, so comments that are already there still count as loaded while a reply is
 * sent or they are fetched again.
 */
const started = { loading: true };
const succeeded = { loading: false, loaded: true, error: undefined };
const failed = storeError<ZendeskTicketState>({ loading: false, loaded: false });
const attachStarted = { attachLoading: true, attachLoaded: false };
const attachFailed = storeError<ZendeskTicketState>({ attachLoading: false, attachLoaded: false });
const attachSucceeded = { attachLoading: false, attachLoaded: true, error: undefined };
/**
 * Replaces one draft in a copy of the map, so the other drafts keep their identity. A draft that
 * doesn't exist yet starts as an empty object.
 */
const withDraft = (s: ZendeskTicketState, draftId: string, change: (draft: TicketDraft) => TicketDraft) =>
  set(s, { ticketParam: { ...s.ticketParam, [draftId]: change(s.ticketParam[draftId] ?? {}) } });

const ticket = slice(
  'zendeskTicket',
  initial,
  {
    CREATE_TICKET: started,
    // The new ticket isn't stored as the open one; only the flags change.
    CREATE_TICKET_SUCCESS: (s, _: { data: Partial<SupportTicket> }) => set(s, succeeded),
    CREATE_TICKET_FAIL: failed,
    REPLY_TICKET: started,
    REPLY_TICKET_SUCCESS: succeeded,
    // The comments are still good; the failure is reported with its own "Retry".
    REPLY_TICKET_FAIL: storeError<ZendeskTicketState>({ loading: false }),
    SELECT_TICKET: (s, { data }: { data: SupportTicket }) => set(s, { data: { ...s.data, ...data } }), // of the same ticket
    LOAD: started,
    // Merged, so the fields that SELECT_TICKET brought stay when the comments arrive.
    LOAD_SUCCESS: (s, { data }: { data: OpenTicket }) => set(s, { ...succeeded, data: { ...s.data, ...data } }),
    LOAD_FAIL: failed,
    UPLOAD_ATTACH: attachStarted,
    // The file isn't added to a draft here, as this action doesn't say which one; uploadPicture
    // does that with ADD_ATTACH.
    UPLOAD_ATTACH_SUCCESS: (s, _: { data: AttachFile }) => set(s, attachSucceeded),
    UPLOAD_ATTACH_FAIL: attachFailed,
    DELETE_ATTACH: attachStarted,
    DELETE_ATTACH_SUCCESS: attachSucceeded,
    DELETE_ATTACH_FAIL: attachFailed,
    CLEAR_TICKET: cancelsRequests((s) => ({ ...initial(), ticketParam: s.ticketParam })),
    // Merged over the draft: giving only `content` keeps the subject and the pictures. A key that
    // is given as undefined does overwrite.
    SET_TICKET_PARAM: (s, { draftId, draft }: { draftId: string; draft: TicketDraft }) =>
      withDraft(s, draftId, (before) => ({ ...before, ...draft })),
    ADD_ATTACH: (s, { draftId, file }: { draftId: string; file: AttachFile }) =>
      withDraft(s, draftId, (draft) => ({ ...draft, attachFiles: [...(draft.attachFiles ?? []), file] })),
    ADD_UPLOAD: (s, { draftId, picture }: { draftId: string; picture: PickedPicture }) =>
      withDraft(s, draftId, (draft) => ({ ...draft, uploads: [...(draft.uploads ?? []), picture] })),
    // What was typed or picked meanwhile stays.
    CLEAR_TICKET_PARAMS: (s, { draftId, sent = {} }: { draftId: string; sent?: TicketDraft }) =>
      withDraft(s, draftId, ({ email, subject, content, attachFiles, uploads }) => ({
        email: email === sent.email ? undefined : email,
        subject: subject === sent.subject ? undefined : subject,
        content: content === sent.content ? undefined : content,
        attachFiles: attachFiles?.filter(({ token }) => !sent.attachFiles?.some((it) => it.token === token)),
        uploads: uploads?.filter(({ path }) => !sent.uploads?.some((it) => it.path === path)),
      })),
    CLEAR_TICKET_ERROR: { error: undefined },
  },
  {
    LOAD: 'kolvane/zendeskTicket/FETCH_TICKET',
    LOAD_SUCCESS: 'kolvane/zendeskTicket/FETCH_TICKET_SUCCESS',
    LOAD_FAIL: 'kolvane/zendeskTicket/FETCH_TICKET_FAIL',
  },
);

export { ticket as zendeskTicketSlice };

/**
 * The subject is the ticket's id, the same value that loading its comments and replying to it
 * name.
 */
export const selectZendeskTicket = (data: SupportTicket) => ticket.SELECT_TICKET({ data, subject: data.id });
export const clearZendeskTicket = () => ticket.CLEAR_TICKET();
export const setTicketDraft = (draftId: string, draft: TicketDraft) => ticket.SET_TICKET_PARAM({ draftId, draft });
export const addAttachFile = (draftId: string, file: AttachFile) => ticket.ADD_ATTACH({ draftId, file });
export const addTicketUpload = (draftId: string, picture: PickedPicture) => ticket.ADD_UPLOAD({ draftId, picture });
/** Takes out of the draft what has been sent. */
export const clearTicketDraft = (draftId: string, sent?: TicketDraft) => ticket.CLEAR_TICKET_PARAMS({ draftId, sent });
export const clearZendeskTicketError = () => ticket.CLEAR_TICKET_ERROR();

export const fetchZendeskTicketComment = (id: number): Thunk =>
  read(ticket, {
    subject: () => id,
    begin: 'LOAD',
    // The id is added so that `data` says which ticket it holds even if none was selected before.
    send: async () => ({ ...(await listComments(id)), id }),
  });

export const createZendeskTicket = (draftId: string, request: TicketRequest): WriteThunk =>
  write(ticket, {
    input: () => [draftId, request.subject, request.content], // two posts may be reported with the same words
    failureText: () => t('notSaved.ticket', { subject: request.subject }),
    // A repeat needs the account's id and a loaded ticket list, because the search below looks in
    // the first's tickets and compares them with the second.
    canRepeat: ({ zendeskUser, zendeskTickets }) => !!zendeskUser.data.id && zendeskTickets.loaded && 'once',
    changes: 'ticket',
    begin: 'CREATE_TICKET',
    ...sendOnce({
      // Looks at the help desk for a ticket with the same subject and content, in case an earlier
      // attempt got through although its answer didn't.
      async find({ zendeskUser }, readReply, info) {
        if (!zendeskUser.data.id) return undefined;
        const { requests } = await readReply(listTickets(zendeskUser.data.id));
        // The tickets already in the store go along, so that an older one with the same words can
        // be told from the one just sent.
        const getKnown = ({ zendeskTickets: { loaded, data } }: RootState) => ({ loaded, data: data.tickets });
        return findSentRecord(requests, getKnown, info, { subject: request.subject, description: request.content });
      },
      // An answer without a ticket still counts as a success, with an empty object as its data.
      send: async () => (await createTicket(toSupportTicket(request)))?.ticket ?? {},
    }),
    // The draft is taken from `before`. Compared with itself as it is now, it would be emptied
    // altogether, including words typed while the ticket was on its way.
    then: (_, actions, _dispatch, before) =>
      actions.clearTicketDraft(draftId, before.zendeskTicket.ticketParam[draftId]),
  });

interface TicketReply {
  id: number;
  content: string;
  attachFiles?: readonly AttachFile[];
}

/**
 * The outer thunk is there for `actions`: both the search and the send need requireZendeskUser.
 */
export const replyZendeskTicket =
  ({ id, content, attachFiles }: TicketReply): WriteThunk =>
  (dispatch, _getState, actions) =>
    dispatch(
      write(ticket, {
        subject: () => id,
        input: () => [content],
        failureText: 'notSaved.ticketReply',
        canRepeat: (s) => !!s.zendeskTicket.data.comments && 'once', // or it can't be told from an earlier equal one
        changes: 'ticket',
        begin: 'REPLY_TICKET',
        ...sendOnce({
          // A match needs the same author, text and number of pictures. A reply with two pictures
          // isn't taken for an equal text without any.
          async find(_, readReply, info) {
            const author_id = await readReply(actions.requireZendeskUser());
            const { comments } = await readReply(listComments(id));
            // Whether comments are known is read from the data and not from `loaded`, which
            // creating a ticket also sets to true.
            const getKnown = ({ zendeskTicket: { data } }: RootState) => ({
              loaded: !!data.comments,
              data: data.comments ?? [],
            });
            // A picture may have been added since.
            const alike = comments.filter(({ attachments }) => attachments.length === (attachFiles?.length ?? 0));
            return findSentRecord(alike, getKnown, info, { author_id, body: content });
          },
          async send(_, readReply) {
            // Without an author the help desk would post the reply in the name of the credential's owner.
            const author_id = await readReply(actions.requireZendeskUser());
            const comment = { body: content, author_id, uploads: tokensOf(attachFiles) };
            // The status goes along with every reply, so the ticket becomes open whatever it was
            // before.
            await replyToTicket(id, { comment, status: 'open' });
          },
        }),
        // Only the named parts are compared. If "Hello" was sent and the draft now says "Hello
        // again", the text stays, while the sent pictures leave by their tokens. Pictures still
        // uploading aren't named, so they stay too.
        then: (_, scoped) => scoped.clearTicketDraft(String(id), { content, attachFiles }),
      }),
    );

/**
 * Moves a picture through the draft: into `uploads` when the request starts, then into
 * `attachFiles` once the help desk has given its token, or out again if it fails.
 */
function uploadPicture(draftId: string, picture: PickedPicture, { addTicketUpload }: Actions): WriteThunk<AttachFile> {
  const { path, mime = 'image/jpeg', filename, modificationDate } = picture;
  // Without a file name one is made from the date and the type: modificationDate 1700 and
  // image/png give "1700.png". Without a type it ends in ".jpeg".
  const name = filename || `${modificationDate}.${mime.split('/').at(-1)}`;
  return write(ticket, {
    input: () => [draftId, path],
    failureText: () => t('notSaved.attachment', { name }),
    begin: 'UPLOAD_ATTACH',
    async send() {
      // Comes before the request, so the draft knows that it has to wait for this picture.
      addTicketUpload(draftId, picture);
      const { token, attachment } = (await uploadFile(path, name, mime)).upload;
      // AttachFile has no optional fields, so whatever the answer leaves out becomes an empty
      // string.
      return {
        token: token ?? '',
        fileName: attachment?.file_name ?? '',
        url: attachment?.content_url ?? '',
        thumbnail: attachment?.thumbnails?.[0]?.content_url ?? '',
        localPath: path,
      };
    },
    // Not with the reply, which is dropped once another ticket has been opened.
    then(file, actions) {
      // The file is added before the upload is taken out, so there is no moment when the draft has
      // the picture in neither list.
      actions.addAttachFile(draftId, file);
      actions.clearTicketDraft(draftId, { uploads: [picture] });
    },
    // Without this a failed picture would stay in `uploads`, and the draft would go on waiting for
    // it.
    otherwise: (_, actions) => actions.clearTicketDraft(draftId, { uploads: [picture] }),
  });
}

/** Uploads the pictures side by side. One that fails doesn't stop the others. */
export const uploadZendeskAttachFile =
  (draftId: string, pictures: readonly PickedPicture[]): Thunk<Promise<Outcome<AttachFile>[]>> =>
  (dispatch, _getState, actions) =>
    Promise.all(pictures.map((picture) => dispatch(uploadPicture(draftId, picture, actions))));

/**
 * The file leaves the draft only after the help desk has deleted it, so a failed removal keeps it
 * attached. Only `attachFiles` is named as sent, so the typed text isn't touched.
 */
export const deleteAttachFile = (draftId: string, file: AttachFile): WriteThunk =>
  write(ticket, {
    input: () => [file.token],
    failureText: () => t('notSaved.attachmentRemoval', { name: file.fileName }),
    begin: 'DELETE_ATTACH',
    deletes: true,
    send: () => deleteUpload(file.token).then(() => undefined),
    then: (_, actions) => actions.clearTicketDraft(draftId, { attachFiles: [file] }),
  });
