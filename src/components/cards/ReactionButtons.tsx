/*
 * Puts a like button, a comment button and any further buttons in one wrapping row under a divider
 * line. It keeps no state of its own: the caller owns `liked` and supplies the callbacks.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { styles } from '@/theme/theme';
import { CardActionButton } from '../buttons/CardActionButton';
import { LikeButton } from '../buttons/LikeButton';

interface ReactionButtonsProps {
  /**
   * Nothing here changes it; a new value has to come in from the caller.
   */
  liked: boolean;
  onLike: () => unknown;
  onUnlike: () => unknown;
  onComment: () => unknown;
  /** Further buttons. */
  children?: ReactNode;
}

/** The Like and Comment buttons at the foot of a card. */
export function ReactionButtons({ liked, onLike, onUnlike, onComment, children }: ReactionButtonsProps) {
  const s = useStyles();
  return (
    <View style={s.buttons}>
      <LikeButton liked={liked} handleLike={onLike} handleUnlike={onUnlike} />
      <CardActionButton icon="comment" text="comment" onPress={onComment} />
      {children}
    </View>
  );
}

const useStyles = styles((colors) => ({
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap', // with larger text
    paddingLeft: 16,
    borderTopWidth: 1,
    borderTopColor: colors.divider,
  },
}));
