import { View } from 'react-native';
import type { EventRecord } from '@/api/records';
import { CardActionButton } from '@/components/buttons/CardActionButton';
import { LikeButton } from '@/components/buttons/LikeButton';
import { ReactionCounts } from '@/components/cards/ReactionCounts';
import type { ScreenContext } from '@/navigation/screen';
import { styles } from '@/theme/theme';
import { openAttendees, openComments, openLikes } from './openers';

interface EventReactionBarProps extends ScreenContext {
  event: EventRecord;
  /** On cards, which have no attendance summary. */
  hasAttendees?: boolean;
  /** Further buttons beside Like and Comment. */
  extraButtons?: React.ReactNode;
}

/** An event's counts and its Like and Comment buttons. */
export function EventReactionBar({ event, hasAttendees, extraButtons, ...context }: EventReactionBarProps) {
  const s = useStyles();
  const { likesCount, commentsCount, openCommentsCount, attendeesCount, liked } = event;
  const comment = () => openComments(context, event);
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
      <View style={s.buttons}>
        <LikeButton
          liked={liked}
          handleLike={() => context.actions.likeEvent(event)}
          handleUnlike={() => context.actions.unlikeEvent(event)}
        />
        <CardActionButton icon="comment" text="comment" onPress={comment} />
        {extraButtons}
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
