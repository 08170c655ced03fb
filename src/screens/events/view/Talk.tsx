/*
 * Shows an event's counts and, under them, a row with the like button, the comment button and
 * whatever the caller adds. Tapping a count opens the matching screen, while likes go through
 * walker.actions; the component keeps no state and draws what the event prop says.
 */
import { View } from 'react-native';
import type { EventRecord } from '@/api/records';
import { Counts } from '@/components/Counts';
import { LikeButton } from '@/components/LikeButton';
import { QuietButton } from '@/components/QuietButton';
import type { Walker } from '@/screens/kit/screen';
import { styles } from '@/theme/theme';
import { openAttendees, openComments, openLikes } from './open';

interface TalkProps extends Walker {
  event: EventRecord;
  /** On cards, which have no attendance summary. */
  hasAttendees?: boolean;
  /** Further buttons beside Like and Comment. */
  further?: React.ReactNode;
}

/** An event's counts and its Like and Comment buttons. */
export function Talk({ event, hasAttendees, further, ...walker }: TalkProps) {
  const s = useStyles();
  // commentsCount and openCommentsCount are added up for display: 2 and 1 show as 3.
  const { likesCount, commentsCount, openCommentsCount, attendeesCount, liked } = event;
  // Shared by the comment count and the comment button, so both open the same place.
  const comment = () => openComments(walker, event);
  // Joins the counts only with hasAttendees; as const keeps 'going' a literal type.
  const attendees = { of: 'going', count: attendeesCount, onPress: () => openAttendees(walker, event) } as const;
  return (
    <>
      <Counts
        items={[
          { of: 'likes', count: likesCount, onPress: () => openLikes(walker, event) },
          { of: 'comments', count: commentsCount + openCommentsCount, onPress: comment },
          ...(hasAttendees ? [attendees] : []),
        ]}
      />
      <View style={s.buttons}>
        <LikeButton
          liked={liked}
          handleLike={() => walker.actions.likeEvent(event)}
          handleUnlike={() => walker.actions.unlikeEvent(event)}
        />
        <QuietButton icon="comment" text="comment" onPress={comment} />
        {further}
      </View>
    </>
  );
}

const useStyles = styles((colors) => ({
  buttons: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingLeft: 16,
    borderTopWidth: 1,
    borderTopColor: colors.divider,
  },
}));
