/*
 * Shows a publish level as a coloured chip that can lead to its details. Icon and text follow the
 * exact level, but there are only two kinds of colour: 'fan' takes the follower's, any other level
 * the private one.
 */
import type { PublishLevel } from '@/api/records';
import { StatusChip } from '@/components/StatusChip';
import { t } from '@/i18n/t';
import { useTheme } from '@/theme/theme';
import { iconOf } from './Level';

interface LevelChipProps {
  level: PublishLevel;
  /** The small variant, for cards. */
  iconOnly?: boolean;
  transparent?: boolean;
  /** Opens the sheet with the details. */
  onPress?: () => unknown;
}

/** Shows whether followers can see the content. */
export function LevelChip({ level, iconOnly, transparent, onPress }: LevelChipProps) {
  const { privacyStatusChips: colors } = useTheme();
  const kind = level === 'fan' ? 'follower' : 'private';
  // With `iconOnly`, both text and press handler are dropped, even if `onPress` is given. A
  // transparent chip takes the private text colour at every level.
  return (
    <StatusChip
      icon={iconOf(level)}
      text={iconOnly ? undefined : t(`publishStatus.${level}.name`)}
      color={(transparent ? colors.transparent : colors)[kind]}
      textColor={colors.content[transparent ? 'private' : kind]}
      onPress={iconOnly || !onPress ? undefined : () => onPress()}
    />
  );
}
