/*
 * Shows a fixed-height bar with one chip that opens the filter modal. The chip reads the count of
 * the applied filter from the store and, when it is above zero, adds the number to its title and
 * changes its border. The bar doesn't move by itself: MatchOfferPage slides it, using the height
 * exported here.
 */
import { Pressable, Text, View } from 'react-native';
import { Icon } from '@/components/icons/Icon';
import { t } from '@/i18n/t';
import type { ScreenProps } from '@/navigation/screen';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { useStore } from '@/store/kit/hooks';
import { column } from '@/theme/layoutMetrics';
import { styles, useTheme } from '@/theme/theme';

/**
 * MatchOfferPage builds its slide distance, its scroll threshold, its negative margin and the
 * space below its list on this number, so the bar must really be this high.
 */
export const FILTER_BAR_HEIGHT = 56;

/** Opens the filter, and shows how many of its groups narrow the search. */
export function FilterBar({ navigator, route }: ScreenProps) {
  const s = useStyles();
  const { primaryText } = useTheme();
  // Belongs to the applied filter, not to filtersFormData, so edits in the open modal don't show
  // here until they are applied.
  const count = useStore(({ matchOffers }) => matchOffers.filters.count);
  const open = () => {
    // Not awaited, so the modal opens without waiting for the log.
    void addUserActivity(route.name, 'matchmaking/matchOfferList/FilterButton', 'FilterMatchOffer', ActionType.Tap);
    return navigator.showModal('filter');
  };
  return (
    <View style={s.bar}>
      <Pressable
        role="button"
        hitSlop={6}
        style={({ pressed }) => [s.chip, count > 0 && s.active, pressed && s.pressed]}
        onPress={open}
      >
        <Icon name="filter-list" color={primaryText} />
        <Text style={s.text}>
          {count > 0 ? `${t('matchmaking.filter.title')} ${count}` : t('matchmaking.filter.title')}
        </Text>
      </Pressable>
    </View>
  );
}

/**
 * The active style holds nothing but a border colour. It follows chip in the style array, and
 * later entries win, so it replaces the unfiltered border.
 */
const useStyles = styles((colors) => ({
  bar: {
    ...column,
    height: FILTER_BAR_HEIGHT,
    justifyContent: 'center',
    alignItems: 'flex-start',
    paddingHorizontal: 16,
  },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 32,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: colors.matchmaking.unfilteredButtonBorder,
    paddingLeft: 8,
    paddingRight: 12,
  },
  active: { borderColor: colors.mainColor },
  pressed: { opacity: 0.6 },
  text: { fontSize: 14, color: colors.primaryText },
}));
