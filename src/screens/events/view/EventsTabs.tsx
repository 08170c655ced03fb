/*
 * Shows a segment bar and, below it, the event list or the match offers that the chosen segment
 * stands for. The choice is an index in the store, activeEventTab, so it outlives this component;
 * pressing a segment stores its position, and the new value picks the content.
 */
import { View } from 'react-native';
import { SegmentControl } from '@/components/tabs/SegmentControl';
import type { TextKey } from '@/i18n/t';
import { Embedded } from '@/navigation/Embedded';
import type { ScreenProps } from '@/navigation/screen';
import type { EventListKey } from '@/screens/shared/events/useEventList';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { isAdministrator, isJPTeam } from '@/store/shared/selectors';
import { styles } from '@/theme/theme';
import { EventCards } from './EventCards';

type Segment = readonly [title: TextKey, list?: EventListKey];
const segments = [
  ['upcoming', 'upcomingEvents'],
  ['unresponded', 'unrespondedEvents'],
  ['past', 'pastEvents'],
] as const satisfies Segment[];
/** Teams that can make match offers get a segment for them. */
const withOffers: readonly Segment[] = [segments[0], ['matchmaking.offers'], segments[2]];
/**
 * Only if both conditions hold do the offers take the place of the unresponded segment.
 */
const hasOffers = (state: RootState) => isJPTeam(state) && isAdministrator(state);

/** The upcoming, unanswered and past events. */
export function EventsTabs(props: ScreenProps) {
  const s = useStyles();
  const { actions } = props;
  const tab = useStore(({ activeEventTab }) => activeEventTab);
  const shown = useStore(hasOffers) ? withOffers : segments;
  // The middle entry of withOffers names no list, so index 1 gives undefined there and
  // MatchOfferList is drawn; with the plain segments it gives 'unrespondedEvents'. The key on
  // EventCards mounts a fresh one when the list changes.
  const list = shown[tab]?.[1];
  return (
    <View style={s.page}>
      <View style={s.bar}>
        <SegmentControl
          items={shown.map(([title], i) => ({
            title,
            selected: i === tab,
            onPress: () => actions.change('activeEventTab', i),
          }))}
        />
      </View>
      {list ? <EventCards key={list} of={list} {...props} /> : <Embedded {...props} component="MatchOfferList" />}
    </View>
  );
}

const useStyles = styles((colors) => ({
  page: { flex: 1 },
  bar: { paddingHorizontal: 16, paddingVertical: 10, backgroundColor: colors.content },
}));
