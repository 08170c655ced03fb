/*
 * Draws a like switch whose state belongs to the parent: a press calls one of two handlers, and
 * colour and checked state follow `liked`. The only local state is a count of taps, which drives
 * the bounce of the icon.
 */
import { useState } from 'react';
import { Pressable, Text } from 'react-native';
import { t } from '@/i18n/t';
import { Animated, BounceIn } from '@/platform/animated';
import { styles, useTheme } from '@/theme/theme';
import { useNameOnCard } from '../cards/cardTitle';
import { Icon } from '../icons/Icon';

interface LikeButtonProps {
  liked?: boolean;
  handleLike: () => void;
  handleUnlike: () => void;
}

/** Controlled: it only changes when `liked` does. */
export function LikeButton({ liked = false, handleLike, handleUnlike }: LikeButtonProps) {
  const s = useStyles();
  const { mainText, secondaryText } = useTheme();
  const color = liked ? mainText : secondaryText;
  const name = useNameOnCard(t('like'));
  // Not the number of likes. Zero means that the icon hasn't been tapped since mounting, so an
  // item that is already liked appears without a bounce.
  const [taps, setTaps] = useState(0);
  const press = () => {
    // Decides by the `liked` of the current render, so until the parent updates it, another press
    // calls the same handler again.
    if (liked) handleUnlike();
    else handleLike();
    // The count is the key of the animated view, so each new value mounts a new view and plays the
    // entering animation again, for likes and unlikes alike.
    setTaps(taps + 1);
  };
  const icon = <Icon name="thumb-up" color={color} />;
  return (
    <Pressable role="switch" aria-checked={liked} aria-label={name} style={s.button} onPress={press}>
      {taps ? (
        <Animated.View key={taps} entering={BounceIn}>
          {icon}
        </Animated.View>
      ) : (
        icon // no animated view until the first tap, to keep long lists cheap
      )}
      <Text style={{ fontSize: 14, color }}>{t('like')}</Text>
    </Pressable>
  );
}

const useStyles = styles(() => ({
  button: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, paddingRight: 16 },
}));
