/*
 * Draws the like button and the two counts over a file and fades them along with the page's
 * controls. Visibility comes in as a prop and drives nothing but an opacity, so the buttons stay
 * mounted and keep receiving taps when they can't be seen. Each tap therefore passes through one
 * check, which either runs the button's action or asks the page to show the column.
 */
import { useEffect } from 'react';
import { Pressable, StyleSheet, Text } from 'react-native';
import { Icon } from '@/components/icons/Icon';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { Animated, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animated';
import type { OpenAlbumFile } from '@/store/album/albumFileForm';
import { useTheme } from '@/theme/theme';
import { toggleLike } from './openFile';

const FADE_MS = 200;

interface ReactionColumnProps extends ScreenContext {
  file: OpenAlbumFile;
  /** Clears the seek bar of a portrait video. */
  isRaised: boolean;
  isVisible: boolean;
  /** A tap on the hidden column calls this in place of the button's action. */
  onReveal: () => void;
}

/** The like and comment buttons over a photo or video, with their counts. */
export function ReactionColumn({ file, isRaised, isVisible, onReveal, ...context }: ReactionColumnProps) {
  const { likedButtonColor } = useTheme().video;
  const { id, liked, likesCount, commentsCount } = file;
  // Starts at 1, so a column that mounts visible is there at once; only a later change of
  // isVisible produces a fade.
  const opacity = useSharedValue(1);
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  useEffect(() => opacity.set(withTiming(isVisible ? 1 : 0, { duration: FADE_MS })), [opacity, isVisible]);
  // Builds the press handler for a button. If isVisible is false, a tap on the like button calls
  // onReveal and leaves the like as it was; the next tap, after the page has shown the column,
  // toggles it.
  const ifVisible = (run: () => unknown) => () => void (isVisible ? run() : onReveal());
  return (
    <Animated.View style={[styles.column, isRaised && styles.raised, fade]}>
      <Pressable
        role="switch"
        aria-checked={liked}
        aria-label={t('like')}
        style={styles.button}
        onPress={ifVisible(() => toggleLike(context, file))}
      >
        <Icon
          name="thumb-up"
          size={36}
          color={liked ? likedButtonColor : '#ffffff'}
          style={styles.shadow}
          allowFontScaling={false}
        />
      </Pressable>
      <Pressable
        role="button"
        aria-label={t('albumFile.likesCount', { count: likesCount })}
        style={[styles.button, styles.likesCount]}
        onPress={ifVisible(() => context.navigator.push('albumFileLikes', { fileId: id }))}
      >
        <Text style={[styles.count, styles.shadow]}>{likesCount}</Text>
      </Pressable>
      <Pressable
        role="button"
        aria-label={t('albumFile.commentsCount', { count: commentsCount })}
        style={styles.button}
        onPress={ifVisible(() => context.navigator.push('albumFileComments', { fileId: id }))}
      >
        <Icon name="chat" size={36} color="#ffffff" style={styles.shadow} allowFontScaling={false} />
        <Text style={[styles.count, styles.shadow]}>{commentsCount}</Text>
      </Pressable>
    </Animated.View>
  );
}

/**
 * Both column and raised set bottom, and the later entry in the style array wins, so raised has to
 * follow column. It lifts the buttons from 12 to 72, which is 60 higher.
 */
const styles = StyleSheet.create({
  column: { position: 'absolute', right: 15, bottom: 12 },
  raised: { bottom: 72 },
  button: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center', gap: 4 },
  likesCount: { justifyContent: 'flex-start' },
  count: { fontSize: 14, color: '#ffffff' },
  shadow: { textShadowColor: 'rgba(0, 0, 0, 0.7)', textShadowOffset: { width: 0, height: 1 }, textShadowRadius: 3 },
});
