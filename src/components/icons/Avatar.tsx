/*
 * Draws a round avatar from the best thing at hand: the picture, else a circle with an icon, a
 * letter or a number. A selected avatar shows a check mark in place of all of these. The URL that
 * failed last is kept as state. While it is the current picture, the circle is shown and the same
 * URL is tried again out of sight, and a successful load brings the picture back.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';
import type { NullString } from '@/api/records';
import { styles, useTheme } from '@/theme/theme';
import { thumbnail } from '@/utils/images';
import { FastImage } from '../media/FastImage';
import { Icon, type IconName } from './Icon';

/**
 * The styles below are built for this size. Other sizes override width, height and radius when
 * drawn.
 */
const SIZE = 40;

interface AvatarProps {
  /** Image URL. If it is missing or fails to load, `icon`, `text` or `number` is shown instead. */
  picture?: string;
  /**
   * Wins over `text` and `number`. If all three are missing, a person is shown.
   */
  icon?: IconName;
  /** Only its first letter is shown. */
  text?: string;
  /**
   * Used only without `text`. 0 counts as missing.
   */
  number?: number;
  /** A badge icon in the corner. */
  mark?: IconName;
  /** Pass a boolean in selection lists; undefined means not selectable. */
  selected?: boolean;
  /**
   * The icon takes 0.6 of it and the letter 0.5, but the badge keeps its own size.
   */
  size?: number;
  /**
   * This and `backgroundColor` count only while `selected` is undefined. In selection lists the
   * theme's colours apply.
   */
  color?: string;
  backgroundColor?: string;
}

/** Hidden from screen readers: the parent must provide the label. */
export function Avatar({
  picture,
  icon,
  text,
  number,
  mark,
  selected,
  size = SIZE,
  color,
  backgroundColor,
}: AvatarProps) {
  const s = useStyles();
  const colors = useTheme();
  // Holds the URL and not a flag, so a new `picture` is tried at once without a reset.
  const [failedUri, setFailedUri] = useState<string>();
  const state = selected === undefined ? 'plain' : selected ? 'selected' : 'unselected';
  const foreground = { plain: color ?? colors.icon, selected: colors.selectedIcon, unselected: colors.unselectedIcon }[
    state
  ];
  // False at the default size, which a style list ignores. A size of 80 gives a radius of 40.
  const round = size !== SIZE && { width: size, height: size, borderRadius: size / 2 };
  // Reads a whole code point, so an emoji isn't cut in half. Blank text becomes a space, which
  // leaves the circle empty and doesn't bring up the person icon.
  const letters = text === undefined ? number || undefined : String.fromCodePoint(text.trim().codePointAt(0) ?? 0x20);
  // In the second branch an unselected avatar with a picture can only be one whose URL has failed.
  // The tiny transparent image there loads it again and clears `failedUri` on success.
  const circle =
    picture && !selected && picture !== failedUri ? (
      <FastImage uri={picture} style={[s.picture, round]} onError={() => setFailedUri(picture)} />
    ) : (
      <View
        aria-hidden
        style={[s.circle, s[state], round, backgroundColor && state === 'plain' && { backgroundColor }]}
      >
        {selected || icon || letters === undefined ? (
          <Icon
            name={selected ? 'check' : (icon ?? 'person')}
            size={size * 0.6}
            color={foreground}
            allowFontScaling={false}
          />
        ) : (
          <Text allowFontScaling={false} style={{ fontSize: size * 0.5, fontWeight: '600', color: foreground }}>
            {letters}
          </Text>
        )}
        {picture && !selected && (
          <FastImage uri={picture} style={s.triedAgain} onLoad={() => setFailedUri(undefined)} />
        )}
      </View>
    );
  // The badge is placed absolutely, so it needs a parent that is as large as the circle.
  if (!mark) return circle;
  return (
    <View>
      {circle}
      <AvatarBadge icon={mark} />
    </View>
  );
}

/** The badge in the bottom right corner of an avatar. */
export function AvatarBadge({
  icon,
  backgroundColor,
  color,
}: {
  icon: IconName;
  backgroundColor?: string;
  color?: string;
}) {
  const s = useStyles();
  const colors = useTheme();
  return (
    <View aria-hidden style={[s.mark, backgroundColor ? { backgroundColor } : null]}>
      <Icon name={icon} size={11} color={color ?? colors.buttonText} allowFontScaling={false} />
    </View>
  );
}

/** The thumbnail URL of a server image, if there is one. */
export const avatarURL = (image?: NullString) => (image?.Valid && image.String ? thumbnail(image.String) : undefined);

/**
 * The badge's border has the colour of the content behind it and so looks like a gap between badge
 * and avatar. It leaves 14 of the 18 for the icon of 11.
 */
const useStyles = styles((colors) => {
  const round = { width: SIZE, height: SIZE, borderRadius: SIZE / 2 };
  return {
    picture: { ...round, backgroundColor: colors.divider },
    circle: { ...round, alignItems: 'center', justifyContent: 'center', borderWidth: 1 },
    triedAgain: { position: 'absolute', width: 1, height: 1, opacity: 0 },
    plain: { backgroundColor: colors.iconBackground, borderColor: colors.avatarBorderColor },
    selected: { backgroundColor: colors.selectedIconBackground, borderColor: 'transparent' },
    unselected: { backgroundColor: colors.unselectedIconBackground, borderColor: colors.unselectedIconBorder },
    mark: {
      position: 'absolute',
      right: -3,
      bottom: -3,
      width: 18,
      height: 18,
      borderRadius: 9,
      borderWidth: 2,
      borderColor: colors.content,
      backgroundColor: colors.mainColor,
      alignItems: 'center',
      justifyContent: 'center',
    },
  };
});
