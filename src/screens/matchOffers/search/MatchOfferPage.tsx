/*
 * Lists the offers found with the applied filter, under a filter bar that hides while the user
 * scrolls down. The store holds the rows together with their loading, error and paging state, and
 * the list asks for more only while pageInfo says that there is a next page. Scroll positions go
 * from the list to useHidingBar, whose animated style moves the bar and the list as one block.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { AddButton } from '@/components/buttons/ActionButton';
import { List } from '@/components/lists/List';
import { useOnFirstFocus, useWelcome } from '@/navigation/focus';
import { openTeamProfile } from '@/navigation/openers/openTeamProfile';
import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { Animated, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animated';
import { only, useAppStore, useStore } from '@/store/kit/hooks';
import { reload } from '@/store/kit/reload';
import { useTheme } from '@/theme/theme';
import { MatchOfferCard } from '../shared/MatchOfferCard';
import { FILTER_BAR_HEIGHT, FilterBar } from './FilterBar';

/** The offers of other teams that match the filter. */
export const MatchOfferPage: Screen = (context) => {
  // Kept whole as well as taken apart, because the filter bar, the cards and openTeamProfile all
  // need the full context.
  const { actions, getState, navigator, route } = context;
  const { background } = useTheme();
  const { dispatch } = useAppStore();
  const offers = useStore(({ matchOffers }) =>
    only(matchOffers, 'data', 'loading', 'loaded', 'refreshing', 'error', 'moreError', 'pageInfo'),
  );
  const { onScroll, slide } = useHidingBar(!offers.data.length);
  useWelcome('isShownMatchOfferTutorial', () => navigator.showModal('matchMakingWelcomeSlide'));
  // The team is read when the button is pressed, so it is the one that is current then, not the
  // one at the time of rendering.
  useTopBar({ onPressAction: () => openTeamProfile(context, getState().currentTeam.id!) });
  useOnFirstFocus(() => dispatch(reload(actions.fetchMatchOffers)));

  const add = () => {
    void addUserActivity(route.name, 'matchmaking/index/ActionButton', 'AddMatchOffer', ActionType.Tap);
    return context.navigator.showModal('addMatchOffer');
  };
  return (
    <View style={[styles.page, { backgroundColor: background }]}>
      <Animated.View style={[styles.slider, slide]}>
        <FilterBar {...context} />
        <List
          of={offers}
          rows={offers.data}
          row={(offer) => <MatchOfferCard offer={offer} {...context} />}
          empty={{
            title: 'matchmaking.matchOfferList.emptyTitle',
            content: 'matchmaking.matchOfferList.emptyContent',
          }}
          hasActionButton
          bottom={<View style={styles.belowPage} />}
          onScroll={onScroll}
          onRefresh={actions.refreshMatchOffers}
          onEnd={offers.pageInfo.hasNextPage ? () => actions.fetchMoreMatchOffers() : undefined}
        />
      </Animated.View>
      <AddButton onPress={add} />
    </View>
  );
};

/** Slides the filter bar out of view while the list moves down, and back while it moves up or has nothing to move. */
function useHidingBar(isEmpty: boolean) {
  // The vertical shift of the block: 0 with the bar in view, minus FILTER_BAR_HEIGHT with it
  // hidden.
  const offset = useSharedValue(0);
  // The last position and the state that was decided for it. A ref is enough, since nothing
  // rendered depends on it and scrolling shouldn't cause renders.
  const last = useRef({ y: 0, isHidden: false });
  const slide = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }));
  const onScroll = (y: number) => {
    const { isHidden, y: before } = last.current;
    // Going from 40 to 50 keeps the bar, as 50 isn't beyond its height of 56. Going on to 70 hides
    // it, and back to 65 shows it again.
    const hides = y > before && y > FILTER_BAR_HEIGHT;
    // An event that repeats the same position has no direction, so the earlier state is kept;
    // otherwise it would bring a hidden bar back.
    last.current = { y, isHidden: y === before ? isHidden : hides };
    // Starts an animation only when the state flips. Further events in the same direction leave a
    // running one alone.
    if (last.current.isHidden !== isHidden) offset.set(withTiming(hides ? -FILTER_BAR_HEIGHT : 0, { duration: 300 }));
  };
  // An empty list may have nothing to scroll, so no event would bring a hidden bar back. The reset
  // is immediate, and clears the remembered position for the rows that come next.
  useEffect(() => {
    if (!isEmpty) return;
    last.current = { y: 0, isHidden: false };
    offset.set(0);
  }, [isEmpty, offset]);
  return { onScroll, slide };
}

/**
 * The block is one bar height taller than the page, so its lower edge still reaches the bottom
 * when it has moved up by 56. While the bar is in view that extra part is cut off, and belowPage
 * adds the same height after the last row so that it can be scrolled into view.
 */
const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden' },
  // Reaches below the page by what slides out at its top.
  slider: { flex: 1, marginBottom: -FILTER_BAR_HEIGHT },
  belowPage: { height: FILTER_BAR_HEIGHT },
});
