/*
 * Shows an event's counts above its Like and Comment buttons. The numbers and the liked flag are
 * taken straight from the event prop and no state is kept here, so a like goes out through
 * context.actions and comes back to this component only as a changed event.
 */
import type { EventRecord } from '@/api/records';
import { ReactionButtons } from '@/components/cards/ReactionButtons';
import { ReactionCounts } from '@/components/cards/ReactionCounts';
import type { ScreenContext } from '@/navigation/screen';
import { openAttendees, openComments, openLikes } from './eventActions';

interface EventReactionBarProps extends ScreenContext {
  event: EventRecord;
  /** On cards, which have no attendance summary. */
  hasAttendees?: boolean;
  /** Further buttons beside Like and Comment. */
  extraButtons?: React.ReactNode;
}

/** An event's counts and its Like and Comment buttons. */
export function EventReactionBar({ event, hasAttendees, extraButtons, ...context }: EventReactionBarProps) {
  // Two fields make up the comment count shown: commentsCount 3 and openCommentsCount 2 give 5.
  const { likesCount, commentsCount, openCommentsCount, attendeesCount, liked } = event;
  const comment = () => openComments(context, event);
  // Without as const, 'going' would widen to string in this separate variable and lose its literal
  // type.
  const attendees = { of: 'going', count: attendeesCount, onPress: () => openAttendees(context, event) } as const;
  return (
    <>
      <ReactionCounts
        items={[
          { of: 'likes', count: likesCount, onPress: () => openLikes(context, event) },
          { of: 'comments', count: commentsCount + openCommentsCount, onPress: comment },
          ...(hasAttendees ? [attendees] : []),
        ]}
      />
      <ReactionButtons
        liked={liked}
        onLike={() => context.actions.likeEvent(event)}
        onUnlike={() => context.actions.unlikeEvent(event)}
        onComment={comment}
      >
        {extraButtons}
      </ReactionButtons>
    </>
  );
}
