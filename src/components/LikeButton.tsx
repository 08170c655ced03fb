/*
 * Draws a thumb with its label, coloured by `liked`, and passes a tap on to one of two handlers.
 * The colour changes only when the caller hands in a new `liked`. The bounce is apart from that:
 * it starts with the tap and runs on a shared value, without rendering again.
 */
import { Pressable, Text } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSequence, withTiming } from 'react-native-reanimated';
import { t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';
import { Icon } from './Icon';

interface LikeButtonProps {
  liked?: boolean;
  handleLike: () => void;
  handleUnlike: () => void;
}

/** Shows what the record says: a tap changes the record, not the button. */
export function LikeButton({ liked = false, handleLike, handleUnlike }: LikeButtonProps) {
  const s = useStyles();
  const { mainText, secondaryText } = useTheme();
  const color = liked ? mainText : secondaryText;
  const scale = useSharedValue(1);
  const bounce = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  const press = () => {
    if (liked) handleUnlike();
    else handleLike();
    // Shrinks to 0.4 in 80 ms, grows to 1.2 in the default 300 ms and settles at 1 in 120 ms: half
    // a second in all. It has to end at 1, the size at rest.
    scale.set(withSequence(withTiming(0.4, { duration: 80 }), withTiming(1.2), withTiming(1, { duration: 120 })));
  };
  return (
    <Pressable role="switch" aria-checked={liked} aria-label={t('like')} style={s.button} onPress={press}>
      <Animated.View style={bounce}>
        <Icon name="thumb-up" color={color} />
      </Animated.View>
      <Text style={{ fontSize: 14, color }}>{t('like')}</Text>
    </Pressable>
  );
}

const useStyles = styles(() => ({
  button: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, paddingRight: 16 },
}));
