import { FlatList, Text, View } from 'react-native';
import { messageOf } from '@/api/errors';
import { Button } from '@/components/Button';
import { PointAddButton } from '@/components/PointAddButton';
import { t } from '@/i18n/t';
import { UpcomingBanner } from '@/screens/kit/ads/adViews';
import type { Walker } from '@/screens/kit/screen';
import { spot } from '@/screens/kit/spots';
import { useStore } from '@/store/kit/use';
import { styles } from '@/theme/theme';
import { addEvent } from '../addEvent';
import { ReminderBanner } from './ReminderBanner';
import { UpcomingEventsCard } from './UpcomingEventsCard';
import { WidgetHead } from './Widget';

/** The upcoming events, in a horizontal list. */
export function Upcoming(walker: Walker) {
  const s = useStyles();
  const { actions, navigator } = walker;
  const { data, error, loaded } = useStore(({ upcomings }) => upcomings);
  const isDue = useStore(({ currentTeam, upcomings }) => !currentTeam.hasCreatedEvent && upcomings.showReminder);
  const hasFailed = !!error && !loaded && !data.length;
  return (
    <View style={s.block}>
      <View style={s.head}>
        <WidgetHead title="upcomingEvents" onSeeAll={data.length > 2 ? () => navigator.resetTo('events') : undefined}>
          <View ref={spot('addEventButton')} collapsable={false} style={s.add}>
            <PointAddButton text="addEventPointAddBtnTxt" onPress={() => addEvent(walker, 'PointAddButton')} />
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
            onPress={() => addEvent(walker, 'CreateEventReminderWidget')}
            onClose={actions.setShowCreateEventReminderWidget}
          />
        </View>
      )}
      {hasFailed && (
        <View>
          <Text style={s.none}>{messageOf(error)}</Text>
          <Button type="flat" text="retry" onPress={() => actions.fetchFeedUpcomingEvents()} />
        </View>
      )}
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
              <UpcomingEventsCard event={item} {...walker} />
            </>
          )}
        />
      )}
    </View>
  );
}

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
