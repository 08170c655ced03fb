import { Text, View } from 'react-native';
import { Icon } from '@/components/icons/Icon';
import { t } from '@/i18n/t';
import { PITCHER } from '@/sports/baseball';
import type { LineupRow } from '@/store/baseball/lineupRows';
import { useStore } from '@/store/kit/hooks';
import { isSoftballTeam } from '@/store/shared/selectors';
import { styles, useTheme } from '@/theme/theme';

interface BattingOrderProps {
  player: Pick<LineupRow, 'battingOrder' | 'position' | 'isFP'>;
  /** The row's index in a whole lineup. Who fields without batting stands first there, even before having a position. */
  index?: number;
}

/** A player's place in the batting order at the head of a row: a number, "P" or "F" for who doesn't bat, or the bench. */
export function BattingOrder({ player, index }: BattingOrderProps) {
  const s = useStyles();
  const { secondaryText } = useTheme();
  const { battingOrder, position, isFP } = player;
  const useDH = useStore(({ baseballGameSettings }) => baseballGameSettings.data.useDH);
  const isSoftball = useStore(isSoftballTeam);
  const fieldsOnly = useDH && (isFP || position > 0 || index === 0);
  const letter = fieldsOnly && (position === PITCHER && !isSoftball ? 'P' : 'F');
  if (!battingOrder && !position && !fieldsOnly)
    return (
      <View role="img" aria-label={t('label.bench')} style={s.badge}>
        <Icon name="bench" size={22} color={secondaryText} />
      </View>
    );
  return <Text style={[s.badge, s.text]}>{battingOrder || letter}</Text>;
}

const useStyles = styles((colors) => ({
  badge: { minWidth: 26, alignItems: 'center' },
  text: { fontSize: 20, lineHeight: 26, textAlign: 'center', color: colors.primaryText },
}));
