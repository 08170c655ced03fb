/*
 * Defines which publish levels are offered and how one looks in a list: an icon beside a name and
 * a description. The selection sheet builds its options from the array, and the read-only sheet
 * shows a single level with the same component. The chip shares the icon function.
 */
import { Text, View } from 'react-native';
import type { ContentPublicLevel } from '@/api/records';
import { Icon } from '@/components/icons/Icon';
import { t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';

/** In the order in which they are offered. */
export const publishLevels = ['fan', 'private'] as const satisfies readonly ContentPublicLevel[];
/**
 * Anything but `fan`, including a missing level, gets the lock, so an unknown level never looks
 * visible to followers.
 */
export const publishLevelIcon = (level?: ContentPublicLevel) => (level === 'fan' ? 'follower' : 'lock');

/** A publish level's name and description. */
export function PublishLevelText({ level }: { level: ContentPublicLevel }) {
  const s = useStyles();
  const { hintText } = useTheme();
  return (
    <View style={s.line}>
      <Icon name={publishLevelIcon(level)} color={hintText} />
      <View style={s.texts}>
        <Text style={s.name}>{t(`publishStatus.${level}.name`)}</Text>
        <Text style={s.about}>{t(`publishStatus.${level}.desc`)}</Text>
      </View>
    </View>
  );
}

/**
 * Growing and shrinking lets the line fill the room beside a radio button or in a row, and long
 * descriptions wrap.
 */
const useStyles = styles((colors) => ({
  line: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 16 },
  texts: { flex: 1 },
  name: { fontSize: 16, lineHeight: 22, color: colors.primaryText },
  about: { fontSize: 13, lineHeight: 18, color: colors.secondaryText },
}));
