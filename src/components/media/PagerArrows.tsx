/*
 * Two buttons that ask the parent for the previous or next page and hold no state. `onMove` gets
 * the target index, not a step. Each button is disabled at its own end, so with 3 pages the right
 * one stops at index 2, and with no pages both are disabled.
 */
import { View } from 'react-native';
import { t } from '@/i18n/t';
import { IconButton } from '../buttons/IconButton';

interface PagerArrowsProps {
  index: number;
  count: number;
  disabled?: boolean;
  onMove: (to: number) => void;
}

/** Below a pager on black, for browsers, where a mouse can't swipe. */
export const PagerArrows = ({ index, count, disabled, onMove }: PagerArrowsProps) => (
  <View style={{ flexDirection: 'row', justifyContent: 'space-between' }}>
    <IconButton
      icon="chevron-left"
      name={t('label.previous')}
      color="#ffffff"
      disabled={disabled || index === 0}
      onPress={() => onMove(index - 1)}
    />
    <IconButton
      icon="chevron-right"
      name={t('label.next')}
      color="#ffffff"
      disabled={disabled || index >= count - 1}
      onPress={() => onMove(index + 1)}
    />
  </View>
);
