/*
 * Turns a publish level into a coloured chip with an icon and, unless it is the small variant, the
 * level's name. The level selects both the colour and the text, and the press handler is passed on
 * only where the chip can be tapped.
 */
import type { ContentPublicLevel } from '@/api/records';
import { StatusChip } from '@/components/feedback/StatusChip';
import { t } from '@/i18n/t';
import { useTheme } from '@/theme/theme';
import { publishLevelIcon } from './PublishLevelText';

interface PublishStatusChipProps {
  level: ContentPublicLevel;
  /** The small variant, for cards. */
  iconOnly?: boolean;
  transparent?: boolean;
  /** Opens the sheet with the details. */
  onPress?: () => unknown;
}

/** Shows whether followers can see the content. */
export function PublishStatusChip({ level, iconOnly, transparent, onPress }: PublishStatusChipProps) {
  const { privacyStatusChips: colors } = useTheme();
  // The theme and the translations name the same level differently: `fan` takes its colour from
  // `follower` and its text from `publishStatus.fan.name`. Other levels use `private` for both.
  const [kind, name] = level === 'fan' ? (['follower', 'fan'] as const) : (['private', 'private'] as const);
  // A transparent chip takes its background from the `transparent` group and always the `private`
  // text colour. An icon-only chip ignores `onPress`.
  return (
    <StatusChip
      icon={publishLevelIcon(level)}
      text={iconOnly ? undefined : t(`publishStatus.${name}.name`)}
      color={(transparent ? colors.transparent : colors)[kind]}
      textColor={colors.content[transparent ? 'private' : kind]}
      onPress={iconOnly || !onPress ? undefined : () => onPress()}
    />
  );
}
