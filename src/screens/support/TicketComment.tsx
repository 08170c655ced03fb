/*
 * Renders one message of a ticket: who wrote it, its text, its age and its pictures. The author's
 * role decides whether name and picture come from the help desk's record or from the signed-in
 * user in the store. Pictures don't open here; a tap reports the picture's position to the parent,
 * which owns the viewer.
 */
import { Pressable, Text, View } from 'react-native';
import type { SupportAuthor, SupportComment } from '@/api/records';
import { Avatar, avatarURL } from '@/components/icons/Avatar';
import { FastImage } from '@/components/media/FastImage';
import { LinkedText } from '@/components/text/LinkedText';
import { t } from '@/i18n/t';
import { useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';
import { fromNow } from '@/utils/dates';
import { useTimeDependent } from '@/utils/useTimeDependent';

const CommentUserRole = { ADMIN: 'admin', ENDUSER: 'end-user' } as const;

interface TicketCommentProps {
  comment: SupportComment;
  /**
   * May be absent when the ticket's users don't include the author. The comment then counts as the
   * signed-in user's.
   */
  author?: SupportAuthor;
  /**
   * Gets the zero-based position in `comment.attachments`, so the parent must use that list in the
   * same order.
   */
  onPressPicture: (index: number) => void;
}

/** The help desk's administrators appear under their own name, everybody else as the signed-in user. */
export function TicketComment({ comment, author, onPressPicture }: TicketCommentProps) {
  const s = useStyles();
  const user = useStore(({ auth }) => auth.user);
  const { body, created_at, attachments } = comment;
  // An administrator's alias goes before the real name, and `||` makes an empty alias fall back to
  // it too. For the user, both values are undefined while nobody is signed in.
  const { name, picture } =
    author?.role === CommentUserRole.ADMIN
      ? { name: author.alias || author.name, picture: author.photo?.content_url }
      : { name: user?.name, picture: avatarURL(user?.profileImage) };
  // Handed over as a function, so that the hook can work out the relative time anew instead of
  // keeping the first text.
  const time = useTimeDependent(() => fromNow(created_at));
  // An empty body leaves out the text but not the pictures, so a message may consist of pictures
  // alone. Their spoken labels count from 1 while the callback counts from 0: the first of three
  // is "1" of 3 and reports 0.
  return (
    <View style={s.comment}>
      <View style={s.header}>
        <Avatar picture={picture} />
        <Text numberOfLines={1} style={s.name}>
          {name}
        </Text>
      </View>
      {body ? <LinkedText style={s.body}>{body}</LinkedText> : null}
      <Text style={s.time}>{time}</Text>
      {attachments.map(({ content_url }, index) => (
        <Pressable
          key={content_url}
          role="button"
          aria-label={t('label.picture', { number: index + 1, count: attachments.length })}
          style={s.picture}
          onPress={() => onPressPicture(index)}
        >
          <FastImage uri={content_url} />
        </Pressable>
      ))}
    </View>
  );
}

/**
 * The picture's frame is a square as wide as the comment allows. It hides overflow so that the
 * image follows the rounded corners, and its colour fills the space until the image is drawn.
 */
const useStyles = styles((colors) => ({
  comment: {
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 12,
    backgroundColor: colors.content,
    borderBottomWidth: 1,
    borderBottomColor: colors.divider,
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  name: { flex: 1, fontSize: 16, lineHeight: 22, color: colors.primaryText },
  body: { fontSize: 15, lineHeight: 21, color: colors.primaryText },
  time: { fontSize: 12, lineHeight: 17, color: colors.hintText },
  picture: { aspectRatio: 1, borderRadius: 4, overflow: 'hidden', backgroundColor: colors.divider },
}));
