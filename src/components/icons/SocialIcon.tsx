/*
 * Draws one icon from a fixed table in a circle of 40, with a background that depends on both the
 * theme and the icon's colour.
 */
import { View } from 'react-native';
import { readableIconColor } from '@/theme/contrast';
import { useTheme } from '@/theme/theme';
import { Icon } from './Icon';

/**
 * The keys are also the type of the `name` prop, so a new entry here is accepted there at once.
 */
const icons = {
  facebook: 'FontAwesome:facebook',
  twitter: 'MaterialCommunityIcons:twitter',
  instagram: 'MaterialCommunityIcons:instagram',
  web: 'MaterialCommunityIcons:web',
} as const;

/**
 * Drawn with and passed to `readableIconColor`, so that the background is worked out for the very
 * colour that is shown.
 */
const ICON_COLOR = 'rgba(239, 239, 239, 1)';

/** The round icon of a social network or a website. */
export function SocialIcon({ name }: { name: keyof typeof icons }) {
  const { snsIconBackgroundColor } = useTheme();
  return (
    <View
      style={{
        width: 40,
        height: 40,
        borderRadius: 20,
        alignItems: 'center',
        justifyContent: 'center',
        backgroundColor: readableIconColor(snsIconBackgroundColor, ICON_COLOR),
      }}
    >
      <Icon name={icons[name]} size={20} color={ICON_COLOR} style={{ textAlign: 'center' }} />
    </View>
  );
}
