/*
 * Draws the section of coming events: a heading with an add button, then whichever of the
 * reminder, error, empty text and card list apply. The `upcomings` state decides between them,
 * together with a flag of the current team. The reminder can stand above a filled list, while the
 * empty text needs the other three to be absent. The add button and the reminder both go through
 * `addEventFromFeed`, each under its own source name.
 */
import { FlatList, Text, View } from 'react-native';
import { PointAddButton } from '@/components/buttons/PointAddButton';
import { useLateContent } from '@/components/layout/lateContent';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { UpcomingBanner } from '@/screens/shared/ads/adViews';
import { coachMarkTarget } from '@/screens/shared/guides/coachMarkTarget';
import { useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';
import { addEventFromFeed } from '../addEventFromFeed';
import { ReminderBanner } from './ReminderBanner';
import { UpcomingEventsCard } from './UpcomingEventsCard';
import { WidgetError, WidgetHead } from './Widget';

/** The upcoming events, in a horizontal list. */
export function Upcoming(context: ScreenContext) {
  const s = useStyles();
  const { actions, navigator } = context;
  const { data, error, loaded, loading } = useStore(({ upcomings }) => upcomings);
  // Joining the ids gives a value that changes only when events are added, removed or reordered.
  // Events 4 and 9 give "4,9", even if the array itself is a new one.
  useLateContent(data.map(({ id }) => id).join());
  const isDue = useStore(({ currentTeam, upcomings }) => !currentTeam.hasCreatedEvent && upcomings.showReminder);
  // An error counts only when there is nothing else to show. If a refresh fails after a first
  // load, the cards stay, or the empty text if that load brought no events.
  const hasFailed = !!error && !loaded && !data.length;
  // The "See All" link needs at least three events; with two, `onSeeAll` is undefined and no link
  // is drawn. The ad banner comes before the second card, at index 1, so a single event has no
  // banner.
  return (
    <View style={s.block}>
      <View style={s.head}>
        <WidgetHead title="upcomingEvents" onSeeAll={data.length > 2 ? () => navigator.resetTo('events') : undefined}>
          <View ref={coachMarkTarget('addEventButton')} collapsable={false} style={s.add}>
            <PointAddButton
              text="addEventPointAddBtnTxt"
              of="upcomingEvents"
              onPress={() => addEventFromFeed(context, 'PointAddButton')}
            />
          </View>
        </WidgetHead>
      </View>
      {isDue && (
        <View style={s.inset}>
          <ReminderBanner
            isCard
            icon="MaterialCommunityIcons:calendar-check"
            title="createEventReminderWidget.title"
            text="createEventReminderWidget.description"
            button="createEventReminderWidget.createButton"
            tips="posts/event/"
            onPress={() => addEventFromFeed(context, 'CreateEventReminderWidget')}
            onClose={actions.setShowCreateEventReminderWidget}
          />
        </View>
      )}
      {hasFailed && <WidgetError error={error} isBusy={loading} />}
      {!isDue && !hasFailed && !data.length && <Text style={s.none}>{t('emptyUpcomingEvents')}</Text>}
      {data.length > 0 && (
        <FlatList
          horizontal
          showsHorizontalScrollIndicator={false}
          style={s.strip}
          contentContainerStyle={s.cards}
          data={data}
          initialNumToRender={3}
          keyExtractor={({ id }) => String(id)}
          renderItem={({ item, index }) => (
            <>
              {index === 1 && <UpcomingBanner place="homeUpcomingBanner" />}
              <UpcomingEventsCard event={item} {...context} />
            </>
          )}
        />
      )}
    </View>
  );
}

/**
 * The block has no side padding, so the cards can scroll to the screen's edges, and the other
 * parts bring their own 16. The margin of -8 in `strip` and the top padding of 8 in `cards` cancel
 * out, so change them together.
 */
const useStyles = styles((colors) => ({
  block: { gap: 8 },
  head: { paddingHorizontal: 16 },
  add: { maxWidth: 130 },
  inset: { marginHorizontal: 16 },
  none: { padding: 16, fontSize: 14, lineHeight: 20, textAlign: 'center', color: colors.secondaryText },
  /** Room for the badges that overlap the cards' corners. */
  strip: { flexGrow: 0, marginTop: -8 },
  cards: { gap: 8, paddingTop: 8, paddingHorizontal: 16 },
}));
