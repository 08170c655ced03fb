/*
 * Shows a ticket's public comments with the reply input below and a full-screen viewer for their
 * pictures. The store has a single slot for the open ticket, so the page first makes sure that the
 * slot belongs to its own `ticketId` and shows a spinner until then. The same `load` serves the
 * first fetch and each retry. Comments that have been loaded stay visible during a reload or after
 * a failed one, with the error added to them.
 */
import { useState } from 'react';
import type { SupportComment } from '@/api/records';
import { CommentThread } from '@/components/comments/CommentThread';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { ImageViewer } from '@/components/media/ImageViewer';
import type { Screen } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import { Reply } from './Reply';
import { TicketComment } from './TicketComment';

/** One ticket's conversation with the support staff. */
export const TicketDetail: Screen<{ ticketId: number }> = ({ actions, route: { ticketId } }) => {
  const load = () => actions.fetchZendeskTicketComment(ticketId);
  const isOwn = useOwnRecord('zendeskTicket', ticketId, { load });
  const { data, loading, loaded, error } = useStore((state) => state.zendeskTicket);
  // The title comes from the ticket list, not from the conversation. If the list doesn't hold this
  // ticket, there is no subject and the title is left undefined.
  const subject = useStore(
    ({ zendeskTickets }) => zendeskTickets.data.tickets.find(({ id }) => id === ticketId)?.subject,
  );
  // Closing only clears `isOpen`. The comment and index stay, so the viewer remains mounted and
  // keeps its files while it goes away.
  const [viewed, setViewed] = useState<{ comment: SupportComment; index: number; isOpen: boolean }>();
  useTopBar({ title: subject || undefined });

  // The spinner is for a slot that isn't this ticket's or a first load. A reload with comments at
  // hand passes this line and keeps them on screen.
  if (!isOwn || (loading && !data.comments)) return <LoadingSpinner />;
  // Comments not marked public are left out here, before anything is drawn or counted. No data
  // gives an empty list.
  const comments = data.comments?.filter((comment) => comment.public) ?? [];
  // An error counts only when nothing has been loaded and no load is running, so a retry hides the
  // old message at once.
  const loadError = loaded || loading ? undefined : error;
  return (
    <>
      {!!loadError && comments.length > 0 && <LoadFailedNotice error={loadError} onRetry={load} />}
      <CommentThread
        comments={comments}
        error={loadError}
        onRetry={load}
        row={(comment) => (
          <TicketComment
            comment={comment}
            author={data.users?.find(({ id }) => id === comment.author_id)}
            onPressPicture={(index) => setViewed({ comment, index, isOpen: true })}
          />
        )}
      >
        {/* Without the earlier comments, nobody could tell whether a reply without an answer has arrived. */}
        {data.comments && <Reply ticketId={ticketId} />}
      </CommentThread>
      {viewed && (
        <ImageViewer
          visible={viewed.isOpen}
          files={viewed.comment.attachments.map(({ content_url }) => toViewedFile(content_url))}
          selectImageIndex={viewed.index}
          getImageUrl={({ url }) => url.String}
          disableDownload
          onRequestClose={() => setViewed({ ...viewed, isOpen: false })}
        />
      )}
    </>
  );
};

/**
 * The viewer's files carry each text as a `String` with a `Valid` flag. This one stands for a text
 * that isn't there.
 */
const missing = { String: '', Valid: false };
/**
 * Wraps a plain address in that form. `getImageUrl` above takes it out again through `url.String`,
 * so the two must change together.
 */
const toViewedFile = (url: string) => ({ url: { String: url, Valid: true }, name: missing, fileType: missing });
