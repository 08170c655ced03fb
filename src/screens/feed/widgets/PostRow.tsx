/*
 * Draws one post as a pressable row: author and age on the first line, title or content on the
 * second, counts at the end. The row reads nothing from the store; the post and the press handler
 * come from its parent. An icon marks the kind of post unless it is a plain 'post'.
 */
import { Pressable, Text, View } from 'react-native';
import type { PostRecord } from '@/api/records';
import { Icon, type IconName } from '@/components/icons/Icon';
import { useIsNarrow } from '@/components/rows/Row';
import { PostKindIcon, postKindOf } from '@/screens/shared/posts/postKinds';
import { styles, useTheme } from '@/theme/theme';
import { fromNow } from '@/utils/dates';
import { useTimeDependent } from '@/utils/useTimeDependent';

/** A post's author and time, and its title or else its content. */
export function PostRow({ post, onPress }: { post: PostRecord; onPress: () => unknown }) {
  const s = useStyles();
  const { secondaryText } = useTheme();
  // On a narrow screen the first line may wrap, so that icon, name and time need not share one
  // row.
  const isNarrow = useIsNarrow();
  const { userName, createdAt, content, files, reactionsCount } = post;
  // Trimmed so that a title of spaces counts as missing and the content takes its place.
  const title = post.title.trim();
  const kind = postKindOf(post);
  // The title 'Lost glove' is shown in semibold. With the title '  ' and the content 'Bring
  // water', the content is shown in normal weight. When both are empty the second line is left
  // out.
  const text = title || content;
  // The age of a post changes while the row stays on screen, so it is computed through
  // useTimeDependent rather than once.
  const time = useTimeDependent(() => fromNow(createdAt));
  return (
    <Pressable role="button" style={({ pressed }) => [s.row, pressed && s.pressed]} onPress={() => onPress()}>
      <View style={s.texts}>
        <View style={[s.line, isNarrow && s.wrapped]}>
          {kind !== 'post' && (
            <>
              <PostKindIcon kind={kind} size={16} color={secondaryText} />
              <View style={s.dot} />
            </>
          )}
          <Text numberOfLines={1} style={s.name}>
            {userName.String}
          </Text>
          <View style={s.dot} />
          <Text numberOfLines={1} style={s.time}>
            {time}
          </Text>
        </View>
        {text ? (
          <Text numberOfLines={1} style={[s.text, !!title && s.title]}>
            {text}
          </Text>
        ) : null}
      </View>
      {files.length > 0 && <Count icon="image" count={files.length} />}
      <Count icon="thumb-up" count={reactionsCount} />
    </Pressable>
  );
}

/**
 * An icon with its number. It draws a 0 as well: the row hides the image count when there are no
 * files, but shows the reactions even at zero.
 */
function Count({ icon, count }: { icon: IconName; count: number }) {
  const s = useStyles();
  const { hintText } = useTheme();
  return (
    <View style={s.count}>
      <Icon name={icon} size={20} color={hintText} />
      <Text style={s.number}>{count}</Text>
    </View>
  );
}

/**
 * In the first line the name may shrink and the time may not, so a long name is cut short and the
 * time stays whole.
 */
const useStyles = styles((colors) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 60,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 8,
    backgroundColor: colors.postsWidget.itemBackgroundColor,
  },
  pressed: { opacity: 0.7 },
  texts: { flex: 1, gap: 4 },
  line: { flexDirection: 'row', alignItems: 'center', columnGap: 4 },
  wrapped: { flexWrap: 'wrap' },
  dot: { width: 4, height: 4, borderRadius: 2, backgroundColor: colors.hintText },
  name: { flexShrink: 1, fontSize: 12, lineHeight: 16, color: colors.secondaryText },
  time: { flexShrink: 0, fontSize: 12, lineHeight: 16, color: colors.secondaryText },
  text: { fontSize: 15, lineHeight: 21, color: colors.primaryText },
  title: { fontWeight: '600' },
  count: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  number: { fontSize: 14, lineHeight: 20, color: colors.secondaryText },
}));
