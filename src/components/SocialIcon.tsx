/*
 * Shows one of a fixed set of icons in a light ink, centred on a round disc whose themed colour is
 * passed through `visible` together with that ink.
 */
import { View } from 'react-native';
import { visible } from '@/theme/contrast';
import { useTheme } from '@/theme/theme';
import { Icon } from './Icon';

/**
 * The keys are the names that `SocialIcon` accepts, so a new entry here widens its prop type. `as
 * const` keeps the values as literal types instead of plain strings.
 */
const icons = {
  facebook: 'FontAwesome:facebook',
  twitter: 'MaterialCommunityIcons:twitter',
  instagram: 'MaterialCommunityIcons:instagram',
  web: 'MaterialCommunityIcons:web',
} as const;

const INK = 'rgba(239, 239, 239, 1)';

/** The disc of a link to a social service or the team's own site. */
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
        backgroundColor: visible(snsIconBackgroundColor, INK),
      }}
    >
      <Icon name={icons[name]} size={20} color={INK} style={{ textAlign: 'center' }} />
    </View>
  );
}
