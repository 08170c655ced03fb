/*
 * Draws one agenda entry as a coloured card that hands its item back when pressed. The item's
 * `eventType` picks the colours and separates match offers, which show their team counts, from
 * events and games, which show a publish level, an equipment warning and the weather. The card is
 * memoized with a comparison by content, so anything that should change its look has to arrive
 * through its props or the theme.
 */
import { memo } from 'react';
import { Pressable, Text, View } from 'react-native';
import { Icon, type IconName } from '@/components/icons/Icon';
import { t } from '@/i18n/t';
import { publishLevelIcon } from '@/screens/shared/publishing/PublishLevelText';
import type { AgendaItem, CalendarOffer } from '@/store/calendar/days';
import { readableTextColor } from '@/theme/contrast';
import { styles } from '@/theme/theme';
import { type DayForecasts, forecastLine, getWeatherIcon } from '@/utils/weather';

interface AgendaCardProps {
  item: AgendaItem;
  forecasts: DayForecasts;
  /**
   * Compared by identity, so passing a new function renders the card again even if its item is
   * unchanged.
   */
  onPress: (item: AgendaItem) => void;
}

/**
 * Every load brings new objects, mostly with the same content. Comparing the content avoids rendering those cards
 * again.
 */
const isSame = (before: AgendaCardProps, after: AgendaCardProps) =>
  before.forecasts === after.forecasts &&
  before.onPress === after.onPress &&
  JSON.stringify(before.item) === JSON.stringify(after.item);

/** An entry of the agenda: an event, a game or a match offer. */
export const AgendaCard = memo(({ item, forecasts, onPress }: AgendaCardProps) => {
  const s = useStyles();
  // `eventType` doubles as the name of a style. The cast hides a missing one from the type
  // checker, so a new type needs an entry in `useStyles`.
  const { backgroundColor, color } = s[item.eventType] as { backgroundColor: string; color: string };
  const isOffer = item.eventType === 'matchOffer';
  // Empty ends are dropped: '13:00' and '' give '13:00', while '18:00' and '19:00' give '18:00 -
  // 19:00'. An all-day entry gets no time line.
  const time = item.allDay ? '' : [item.from, item.to].filter(Boolean).join(' - ');
  // The level icon lies in the top right corner, outside the layout. A time line keeps the title
  // below it; without one, the title starts at the icon's height and needs `besideLevel` to stay
  // clear of it.
  return (
    <Pressable
      role="button"
      style={({ pressed }) => [s.card, { backgroundColor }, pressed && s.pressed]}
      onPress={() => onPress(item)}
    >
      {!isOffer && <Icon name={publishLevelIcon(item.publishLevel)} size={18} color={color} style={s.level} />}
      {time ? <Text style={[s.text, { color }]}>{time}</Text> : null}
      <View style={[s.line, !time && s.besideLevel]}>
        <Text style={[s.title, { color }]}>{item.agendaTitle}</Text>
        {!isOffer && item.equipmentNotReady && <Icon name="FontAwesome:exclamation-triangle" size={14} color={color} />}
      </View>
      {isOffer ? <Offer offer={item} color={color} /> : <Place name={item.location?.name} color={color} />}
      {!isOffer && <Weather event={item} forecast={forecastLine(forecasts, item)} color={color} />}
    </Pressable>
  );
}, isSame);

function Offer({ offer, color }: { offer: CalendarOffer; color: string }) {
  const s = useStyles();
  const { location, appliedTeamsCount, unapprovedTeamsCount, approvedTeamsCount } = offer;
  // The counts are shown even when they are 0.
  const counts = [
    t('matchmaking.matchOffer.appliedCount', { count: appliedTeamsCount }),
    t('matchmaking.matchOffer.unapprovedCount', { count: unapprovedTeamsCount }),
    t('matchmaking.matchOffer.approvedCount', { count: approvedTeamsCount }),
  ];
  // `||` rather than `??`, so that an empty location name also reads as undecided.
  return (
    <>
      <Place name={location?.name || t('matchmaking.matchOffer.locationUndecided')} color={color} />
      <Text style={[s.text, { color }]}>{counts.join('  ')}</Text>
    </>
  );
}

function Place({ name, color }: { name?: string; color: string }) {
  const s = useStyles();
  // Events without a location get no line, not even an empty one.
  if (!name) return null;
  return (
    <Text numberOfLines={1} style={[s.text, { color }]}>
      {name}
    </Text>
  );
}

interface WeatherProps {
  /**
   * Offers are excluded because `weatherObservation` is read from the event.
   */
  event: Exclude<AgendaItem, CalendarOffer>;
  forecast: ReturnType<typeof forecastLine>;
  color: string;
}

/**
 * Forecast and observation are independent: a card may show both lines, one or neither.
 */
function Weather({ event, forecast, color }: WeatherProps) {
  const s = useStyles();
  const seen = event.weatherObservation;
  const line = (icon: IconName | undefined, text: string) => (
    <View style={s.weather}>
      <Icon name={icon} size={14} color={color} />
      <Text numberOfLines={1} style={[s.text, { color }]}>
        {text}
      </Text>
    </View>
  );
  return (
    <>
      {forecast && line(forecast.iconName, forecast.weatherInfoText)}
      {seen && line(getWeatherIcon(event), `${seen.temp}°`)}
    </>
  );
}

const useStyles = styles(({ gameColor, eventColor, matchOfferColor, agendaCardTxtColor }) => {
  // Pairs a background with a text colour worked out from the theme's card text colour and that
  // background, so the two have to be used together.
  const on = (backgroundColor: string) => ({
    backgroundColor,
    color: readableTextColor(agendaCardTxtColor, backgroundColor),
  });
  // The icon is 18 wide and 12 from the card's edge, and the card's own padding is also 12. It
  // therefore covers 18 of the content's width, and the 26 of `besideLevel` leaves a gap of 8.
  return {
    game: on(gameColor),
    event: on(eventColor),
    matchOffer: on(matchOfferColor),
    card: { borderRadius: 6, paddingHorizontal: 12, paddingVertical: 8, gap: 2, outlineOffset: 2 },
    pressed: { opacity: 0.7 },
    level: { position: 'absolute', top: 8, right: 12 },
    besideLevel: { paddingRight: 26 },
    line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    title: { flexShrink: 1, fontSize: 15, lineHeight: 20, fontWeight: '700' },
    weather: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    text: { flexShrink: 1, fontSize: 13, lineHeight: 18 },
  };
});
