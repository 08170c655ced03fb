import { useState } from 'react';
import { Text, View } from 'react-native';
import type { NullString } from '@/api/records';
import { styles, useTheme } from '@/theme/theme';
import { thumbnail } from '@/utils/images';
import { Icon, type IconName } from './Icon';
import { FastImage } from './media/FastImage';

const SIZE = 40;

interface AvatarProps {
  /** Where the picture is. Without one, or when it doesn't load, what comes next here stands on a disc. */
  picture?: string;
  icon?: IconName;
  /** A name, of which the first letter is shown. */
  text?: string;
  number?: number;
  /** Small, on the corner: what is special about it. */
  mark?: IconName;
  /** In lists to choose from: true or false, never left out. */
  selected?: boolean;
  size?: number;
  color?: string;
  ground?: string;
}

/** A person, a team or a thing as a round picture. The row or button that holds it has the name. */
export function Avatar({ picture, icon, text, number, mark, selected, size = SIZE, color, ground }: AvatarProps) {
  const s = useStyles();
  const colors = useTheme();
  const [broken, setBroken] = useState<string>();
  const state = selected === undefined ? 'usual' : selected ? 'selected' : 'open';
  const ink = { usual: color ?? colors.icon, selected: colors.selectedIcon, open: colors.unselectedIcon }[state];
  const round = size !== SIZE && { width: size, height: size, borderRadius: size / 2 };
  const letters = text === undefined ? number || undefined : String.fromCodePoint(text.codePointAt(0) ?? 0x20);
  const disc =
    picture && !selected && picture !== broken ? (
      <FastImage uri={picture} style={[s.picture, round]} onError={() => setBroken(picture)} />
    ) : (
      <View aria-hidden style={[s.disc, s[state], round, ground && state === 'usual' && { backgroundColor: ground }]}>
        {selected || icon || letters === undefined ? (
          <Icon name={selected ? 'check' : (icon ?? 'person')} size={size * 0.6} color={ink} allowFontScaling={false} />
        ) : (
          <Text allowFontScaling={false} style={{ fontSize: size * 0.5, fontWeight: '600', color: ink }}>
            {letters}
          </Text>
        )}
      </View>
    );
  if (!mark) return disc;
  return (
    <View>
      {disc}
      <Mark icon={mark} />
    </View>
  );
}

/** The small sign on the lower corner of a picture. */
export function Mark({ icon, ground, color }: { icon: IconName; ground?: string; color?: string }) {
  const s = useStyles();
  const colors = useTheme();
  return (
    <View aria-hidden style={[s.mark, ground ? { backgroundColor: ground } : null]}>
      <Icon name={icon} size={11} color={color ?? colors.buttonText} allowFontScaling={false} />
    </View>
  );
}

/** A stored picture as an avatar shows it. */
export const pictureOf = (image?: NullString) => (image?.Valid && image.String ? thumbnail(image.String) : undefined);

const useStyles = styles((colors) => {
  const round = { width: SIZE, height: SIZE, borderRadius: SIZE / 2 };
  return {
    picture: { ...round, backgroundColor: colors.divider },
    disc: { ...round, alignItems: 'center', justifyContent: 'center', borderWidth: 1 },
    usual: { backgroundColor: colors.iconBackground, borderColor: colors.avatarBorderColor },
    selected: { backgroundColor: colors.selectedIconBackground, borderColor: 'transparent' },
    open: { backgroundColor: colors.unselectedIconBackground, borderColor: colors.unselectedIconBorder },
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
