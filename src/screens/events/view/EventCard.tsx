/*
 * Draws one event of a list as a card: author and menu, pictures, title and details, then
 * reactions and sharing. A press on the card or on its title opens the event, while the inner
 * buttons handle their own presses. Most parts depend on the record: the header needs a valid
 * author, the media need previewable files, and the matchup needs a game. The weather rows combine
 * the record's own observation with a forecast from the store.
 */
import { type ComponentRef, useRef } from 'react';
import { Pressable, Text, View } from 'react-native';
import type { EventRecord } from '@/api/records';
import { CardActionButton } from '@/components/buttons/CardActionButton';
import { CardHeader } from '@/components/cards/CardHeader';
import { avatarURL } from '@/components/icons/Avatar';
import { Icon } from '@/components/icons/Icon';
import { CardMedia } from '@/components/media/CardMedia';
import { isPdf } from '@/components/media/DocumentList';
import { previewableFiles } from '@/components/media/useImageViewer';
import { LinkedText } from '@/components/text/LinkedText';
import { openEvent } from '@/navigation/openers/openEvent';
import type { ScreenContext } from '@/navigation/screen';
import { publishLevelIcon } from '@/screens/shared/publishing/PublishLevelText';
import { useStore } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';
import { fromNow } from '@/utils/dates';
import { useTimeDependent } from '@/utils/useTimeDependent';
import { forecastLine, getWeatherIcon } from '@/utils/weather';
import { DetailRow, EventDetails } from './EventDetails';
import { EventReactionBar } from './EventReactionBar';
import { shareEvent } from './eventActions';
import { eventMenuItems } from './eventMenuItems';
import { Matchup } from './Matchup';

interface EventCardProps extends ScreenContext {
  event: EventRecord;
  /**
   * Receives the position of the pressed picture among the event's previewable files, not among
   * all of `files`.
   */
  onPicture: (index: number) => void;
}

const menuTap = { screen: 'events', component: 'events/list/MenuOption' };
const shareTap = { screen: 'events', component: 'components/events/list/eventCard/Button' };

/** An event in a list. A tap outside its buttons opens it. */
export function EventCard({ event, onPicture, ...context }: EventCardProps) {
  const s = useStyles();
  const { hintText } = useTheme();
  // Handed to `shareEvent` together with the event. The view it points to sets
  // `collapsable={false}`, as Android may otherwise flatten it away and leave no native view
  // behind the ref.
  const card = useRef<ComponentRef<typeof View>>(null);
  // `userId` and `userName` are wrappers with a `Valid` flag. Without a valid `userId` the whole
  // header is left out, and with it the menu, the time and the publish level.
  const { userId, userName, userProfileImage, title, content, eventType, createdAt, publishLevel, files } = event;
  const time = useTimeDependent(() => fromNow(createdAt));
  // Decides two things: whether the media appear, and whether the title below is shown. With
  // pictures, `CardMedia` receives the title, and the text shrinks to a transparent single point
  // that screen readers can still find and press.
  const pictures = previewableFiles(event);
  // Shared by the card and the title, so that both ways of opening the event pass the same `from`.
  const open = () => openEvent(context, event, { from: 'EventsList.android' });
  return (
    // The card holds other buttons, so for screen readers only the title opens it.
    <Pressable accessible={false} tabIndex={-1} onPress={open}>
      <View ref={card} collapsable={false} style={[s.card, eventType === 'game' && s.game]}>
        {userId.Valid && (
          <CardHeader
            name={userName.String}
            picture={avatarURL(userProfileImage)}
            accessory={files.some(isPdf) && <Icon name="attach-file" color={hintText} />}
            menu={eventMenuItems(context, event, { tap: menuTap })}
          >
            <Text style={s.time}>{`${time} ·`}</Text>
            <Icon name={publishLevelIcon(publishLevel)} size={14} color={hintText} />
          </CardHeader>
        )}
        {pictures.length > 0 && (
          <View style={s.pictures}>
            <CardMedia files={pictures} title={title} onPress={onPicture} />
          </View>
        )}
        <View style={s.part}>
          <Text role="button" style={[s.title, pictures.length > 0 && s.unseen]} onPress={open}>
            {title}
          </Text>
          {eventType === 'game' && <Matchup event={event} />}
          <EventDetails event={event}>
            <Weather event={event} />
          </EventDetails>
          {content ? (
            <LinkedText numberOfLines={4} style={s.content}>
              {content}
            </LinkedText>
          ) : null}
        </View>
        <EventReactionBar
          hasAttendees
          event={event}
          extraButtons={
            <CardActionButton icon="share" text="share" onPress={() => shareEvent(context, event, card, shareTap)} />
          }
          {...context}
        />
      </View>
    </Pressable>
  );
}

/**
 * The forecast and the observation are independent, so there may be two rows, one or none. The
 * rows go into `EventDetails` as children and so follow the time, the place and a game's season
 * and tournament.
 */
function Weather({ event }: { event: EventRecord }) {
  const forecast = useStore(({ eventDayWeathers }) => forecastLine(eventDayWeathers, event));
  // Tested as an object, so an observed temperature of 0 still gets its row, as "0°".
  const seen = event.weatherObservation;
  return (
    <>
      {forecast && <DetailRow icon={forecast.iconName} text={forecast.weatherInfoText} />}
      {seen && <DetailRow icon={getWeatherIcon(event)} text={`${seen.temp}°`} />}
    </>
  );
}

/**
 * `game` and `unseen` come after `card` and `title` in the style arrays and override only what
 * they name: a game keeps the card's border width and changes its colour.
 */
const useStyles = styles((colors) => ({
  card: { marginVertical: 4, borderLeftWidth: 8, borderLeftColor: colors.eventColor, backgroundColor: colors.content },
  game: { borderLeftColor: colors.gameColor },
  time: { fontSize: 13, lineHeight: 18, color: colors.secondaryText },
  pictures: { marginTop: 16 },
  part: { gap: 12, paddingHorizontal: 16, paddingTop: 16 },
  title: { fontSize: 20, lineHeight: 27, color: colors.primaryText },
  /** Text for screen readers that the avatars show visually. */
  unseen: { position: 'absolute', width: 1, height: 1, opacity: 0 },
  content: { fontSize: 15, lineHeight: 21 },
}));
