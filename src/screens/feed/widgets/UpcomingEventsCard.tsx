/*
 * Draws one event as a narrow card that opens the event when tapped. The title comes first,
 * followed by the day and, where known, the place and the forecast, which share `DetailRow`. The
 * event arrives as a prop, while its forecast is worked out from the weather in the store. A
 * coloured stripe sets games apart from other events, and a badge over the corner marks equipment
 * that isn't ready.
 */
import { Pressable, Text, View } from 'react-native';
import type { EventRecord } from '@/api/records';
import { Icon, type IconName } from '@/components/icons/Icon';
import { openEvent } from '@/navigation/openers/openEvent';
import type { ScreenContext } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles, useTheme } from '@/theme/theme';
import { formatEventDay } from '@/utils/eventDates';
import { forecastLine } from '@/utils/weather';

/**
 * The event and the screen context come in as one flat set of props. The rest pattern gathers the
 * context again for `openEvent`, so the context can't have a member called `event`.
 */
export function UpcomingEventsCard({ event, ...context }: { event: EventRecord } & ScreenContext) {
  const s = useStyles();
  const { notReadyIconColor } = useTheme();
  // A falsy result leaves out the forecast row.
  const forecast = useStore(({ eventDayWeathers }) => forecastLine(eventDayWeathers, event));
  // Later entries in a style array win, so `s.game` must follow `s.side` to replace its background
  // colour.
  return (
    <Pressable
      role="button"
      style={({ pressed }) => [s.card, pressed && s.pressed]}
      onPress={() => openEvent(context, event, { from: 'UpcomingEvents' })}
    >
      <View style={[s.side, event.eventType === 'game' && s.game]} />
      <View style={s.texts}>
        <Text
          numberOfLines={2}
          maxFontSizeMultiplier={maxTextScale.line}
          style={[s.title, event.equipmentNotReady && s.belowWarning]}
        >
          {event.title}
        </Text>
        <DetailRow icon="schedule" text={formatEventDay(event)} lines={2} />
        {event.location && <DetailRow icon="place" text={event.location.name} />}
        {forecast && <DetailRow icon={forecast.iconName} text={forecast.weatherInfoText} />}
      </View>
      {event.equipmentNotReady && (
        <View style={s.warning}>
          <Icon name="FontAwesome:exclamation-triangle" size={10} color={notReadyIconColor} allowFontScaling={false} />
        </View>
      )}
    </Pressable>
  );
}

/**
 * Text is held to one line unless `lines` says otherwise: the day may take two, the place and the
 * forecast one. The icon's type allows undefined, and the name is passed on to `Icon` unchecked.
 */
function DetailRow({ icon, text, lines = 1 }: { icon: IconName | undefined; text: string; lines?: number }) {
  const s = useStyles();
  const { secondaryText } = useTheme();
  return (
    <View style={s.fact}>
      <Icon name={icon} size={14} color={secondaryText} />
      <Text numberOfLines={lines} maxFontSizeMultiplier={maxTextScale.line} ellipsizeMode="clip" style={s.factText}>
        {text}
      </Text>
    </View>
  );
}

/**
 * The automatic bottom margin of `title` pushes the detail rows to the foot of the card when there
 * is height to spare. The badge is a circle, 22 wide with a radius of 11, and its negative offsets
 * put it partly outside the card. Hiding the card's overflow would cut it off.
 */
const useStyles = styles((colors) => ({
  card: {
    width: 150,
    minHeight: 120,
    flexDirection: 'row',
    gap: 6,
    padding: 8,
    paddingRight: 2,
    borderRadius: 8,
    backgroundColor: colors.content,
  },
  pressed: { opacity: 0.7 },
  side: { width: 4, borderRadius: 2, backgroundColor: colors.eventColor },
  game: { backgroundColor: colors.gameColor },
  texts: { flex: 1, gap: 4 },
  title: { marginBottom: 'auto', fontSize: 14, lineHeight: 18, fontWeight: '700', color: colors.primaryText },
  belowWarning: { marginTop: 4 },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  factText: { flex: 1, fontSize: 12, lineHeight: 16, color: colors.secondaryText },
  warning: {
    position: 'absolute',
    top: -8,
    right: -7,
    width: 22,
    height: 22,
    borderRadius: 11,
    borderWidth: 2,
    borderColor: colors.background,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.notReadyIcon,
  },
}));
