/*
 * Puts together the parts of a post in a fixed order: header, pictures, texts, poll, events,
 * documents and reactions. Whether onOpen is given decides between card and page, and that choice
 * is passed down to the parts that differ. The same parts are then wrapped in a pressable card or
 * in a plain view.
 */
import { Pressable, Text, View } from 'react-native';
import type { PostRecord } from '@/api/records';
import { DocumentList } from '@/components/media/DocumentList';
import { previewableFiles } from '@/components/media/useImageViewer';
import { LinkedText } from '@/components/text/LinkedText';
import type { ScreenContext } from '@/navigation/screen';
import { styles } from '@/theme/theme';
import { imageURL } from '@/utils/images';
import { type EventLine, EventRows } from './EventRows';
import { PollView } from './PollView';
import { PostCardMedia } from './PostCardMedia';
import { PostHeader } from './PostHeader';
import { PostReactionBar } from './PostReactionBar';

interface PostViewProps extends ScreenContext {
  /**
   * The post's type picks the parts: a picture grid for 'post' and 'poll', choices for 'poll'
   * alone.
   */
  post: PostRecord;
  /** The events of an attendance call. */
  events: readonly EventLine[];
  /** Given on a card: a tap on it opens the post's page. */
  onOpen?: () => unknown;
  /**
   * Gets a position in the previewable files, which can differ from the position in post.files.
   */
  onPicture: (index: number) => unknown;
  /** Called after the user has confirmed. */
  onDelete: () => unknown;
}

/** A post, as a card in a list or in full on its page. */
export function PostView({ post, events, onOpen, onPicture, onDelete, ...context }: PostViewProps) {
  const s = useStyles();
  const { postType, userId } = post;
  // Trimmed first, so a text of nothing but spaces counts as missing and leaves no empty line. If
  // the title is missing on a card, the content takes over the button role.
  const [title, content] = [post.title.trim(), post.content.trim()];
  // The grid gets one URL for each of these, in the same order, and the document list on the page
  // gets the same files.
  const pictures = previewableFiles(post);
  // On a card, title and content have onOpen as their own handler, because the pressable around
  // them is hidden from screen readers. The content is cut to four lines there and shown whole on
  // the page.
  const parts = (
    <>
      {userId.Valid && <PostHeader post={post} isCard={!!onOpen} onDelete={onDelete} {...context} />}
      {pictures.length > 0 && (postType === 'post' || postType === 'poll') && (
        <PostCardMedia files={pictures.map(({ url }) => imageURL(url.String, 640))} onPress={onPicture} />
      )}
      <View style={s.texts}>
        {title ? (
          <Text role={onOpen ? 'button' : 'heading'} style={s.title} onPress={onOpen}>
            {title}
          </Text>
        ) : null}
        {content ? (
          <LinkedText
            role={onOpen && !title ? 'button' : undefined}
            numberOfLines={onOpen ? 4 : undefined}
            style={s.content}
            onPress={onOpen}
          >
            {content}
          </LinkedText>
        ) : null}
      </View>
      {postType === 'poll' && <PollView post={post} onOpen={onOpen} {...context} />}
      <EventRows events={events} from={onOpen ? 'Posts.android' : 'Post'} {...context} />
      {!onOpen && <DocumentList files={pictures} />}
      <PostReactionBar post={post} {...context} />
    </>
  );
  // On the page nothing wraps the parts in a press handler, so a tap beside a control does
  // nothing.
  if (!onOpen) return <View style={s.card}>{parts}</View>;
  return (
    // Screen readers find the title, which does the same.
    <Pressable accessible={false} tabIndex={-1} style={s.card} onPress={onOpen}>
      {parts}
    </Pressable>
  );
}

const useStyles = styles((colors) => ({
  card: { borderRadius: 8, backgroundColor: colors.content },
  texts: { gap: 4, marginVertical: 12, marginHorizontal: 16 },
  title: { fontSize: 18, lineHeight: 25, color: colors.primaryText },
  content: { fontSize: 15, lineHeight: 22 },
}));
