/*
 * Lists events as rows with a coloured edge, a title and a date, each opening its event. Rows are
 * drawn from a small common shape, into which lineOf converts the events that come inside a post,
 * where fields are wrapped with their nullability. Whoever renders the rows decides on their order
 * and number.
 */
import { Pressable, Text, View } from 'react-native';
import type { EventRecord, PostEvent } from '@/api/records';
import { openEvent } from '@/navigation/openers/openEvent';
import type { ScreenContext } from '@/navigation/screen';
import { styles } from '@/theme/theme';
import { formatEventDate } from '@/utils/eventDates';

/**
 * Just the fields a row needs, so that full event records fit as they are and those in a post fit
 * after lineOf.
 */
export type EventLine = Pick<EventRecord, 'id' | 'title' | 'eventType' | 'allDay' | 'startsAt' | 'endsAt'>;

/** Unwraps the nullable fields of an event in a post record. */
export const lineOf = ({ id, title, eventType, allDay, startsAt, endsAt }: PostEvent): EventLine => ({
  id: id.Int64,
  title: title.String,
  eventType: eventType.String as EventLine['eventType'],
  allDay: allDay.Bool,
  startsAt,
  endsAt,
});

interface EventRowsProps extends ScreenContext {
  events: readonly EventLine[];
  /**
   * Passed to openEvent with each event, to tell it which screen the tap came from.
   */
  from: string;
}

/** The events that a post is about. */
export function EventRows({ events, from, ...context }: EventRowsProps) {
  const s = useStyles();
  // Without events nothing is rendered, not even the margin that the container would add.
  if (!events.length) return null;
  return (
    <View style={s.rows}>
      {events.map((event) => (
        <Pressable key={event.id} role="button" style={s.row} onPress={() => openEvent(context, event.id, { from })}>
          <View style={[s.side, event.eventType === 'event' && s.event]} />
          <View style={s.texts}>
            <Text numberOfLines={2} style={s.title}>
              {event.title}
            </Text>
            <Text numberOfLines={2} style={s.date}>
              {formatEventDate(event)}
            </Text>
          </View>
        </Pressable>
      ))}
    </View>
  );
}

/**
 * The edge has the game colour unless the type is exactly 'event', which overrides it. The row's
 * hidden overflow clips that edge to the rounded corners.
 */
const useStyles = styles((colors) => ({
  rows: { gap: 4, marginHorizontal: 16, marginBottom: 12 },
  row: {
    flexDirection: 'row',
    minHeight: 48,
    borderRadius: 4,
    overflow: 'hidden',
    backgroundColor: colors.post.itemBackgroundColor,
  },
  side: { width: 8, backgroundColor: colors.gameColor },
  event: { backgroundColor: colors.eventColor },
  texts: { flex: 1, justifyContent: 'center', paddingHorizontal: 12, paddingVertical: 4 },
  title: { fontSize: 16, lineHeight: 22, color: colors.primaryText },
  date: { fontSize: 13, lineHeight: 18, color: colors.secondaryText },
}));
