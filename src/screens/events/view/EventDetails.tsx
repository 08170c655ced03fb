import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';
import type { EventRecord } from '@/api/records';
import { Icon, type IconName } from '@/components/icons/Icon';
import { styles, useTheme } from '@/theme/theme';
import { formatEventDate } from '@/utils/eventDates';

interface EventDetailsProps {
  event: EventRecord;
  /** Makes the rows pressable, on the event's page. */
  open?: { location: () => unknown; season: () => unknown; tournament: () => unknown };
  /** Further `DetailRow`s. */
  children?: ReactNode;
}

/** The event's page has one at its right edge, which would cover the end of the time. */
const ROUND_BUTTON_SIZE = 56;

/** An event's time and location, and a game's season and tournament. */
export function EventDetails({ event, open, children }: EventDetailsProps) {
  const { location, season, tournament } = event;
  const isGame = event.eventType === 'game';
  return (
    <View style={{ gap: 4, paddingRight: open && ROUND_BUTTON_SIZE }}>
      <DetailRow icon="schedule" text={formatEventDate(event)} isTall={!!open} />
      {location && <DetailRow icon="place" text={location.name} onPress={open?.location} />}
      {isGame && season && <DetailRow icon="date-range" text={season.name} onPress={open?.season} />}
      {isGame && tournament && <DetailRow icon="emoji-events" text={tournament.name} onPress={open?.tournament} />}
      {children}
    </View>
  );
}

interface DetailRowProps {
  icon: IconName | undefined;
  text: string;
  /** As high as the pressable rows. */
  isTall?: boolean;
  onPress?: () => unknown;
}

/** One line about an event. */
export function DetailRow({ icon, text, isTall, onPress }: DetailRowProps) {
  const s = useStyles();
  const { secondaryText } = useTheme();
  const content = (
    <>
      <Icon name={icon} size={18} color={secondaryText} />
      <Text numberOfLines={3} style={[s.text, onPress && s.link]}>
        {text}
      </Text>
    </>
  );
  if (!onPress) return <View style={[s.fact, isTall && s.pressable]}>{content}</View>;
  return (
    <Pressable accessibilityRole="button" style={[s.fact, s.pressable]} onPress={() => onPress()}>
      {content}
    </Pressable>
  );
}

const useStyles = styles((colors) => ({
  fact: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 24 },
  pressable: { minHeight: 44 },
  text: { flexShrink: 1, fontSize: 15, lineHeight: 21, color: colors.secondaryText },
  link: { color: colors.textLink },
}));
