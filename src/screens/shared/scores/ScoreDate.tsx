import { Text, View } from 'react-native';
import { Icon } from '@/components/icons/Icon';
import { styles, useTheme } from '@/theme/theme';
import { formatEventDateWithoutEnd } from '@/utils/eventDates';
import { observationIcon } from '@/utils/weather';

interface ScoreDateProps {
  startsAt?: string;
  weather?: { weatherCode: number; temp: number } | null;
}

/** A game's day with the weather that was observed. */
export function ScoreDate({ startsAt, weather }: ScoreDateProps) {
  const s = useStyles();
  const { secondaryText } = useTheme();
  return (
    <View style={s.line}>
      <Text style={s.text}>{startsAt ? formatEventDateWithoutEnd({ startsAt, allDay: true }) : ''}</Text>
      {weather && (
        <View style={s.weather}>
          <Icon name={observationIcon(weather.weatherCode)} size={16} color={secondaryText} />
          <Text style={s.text}>{`${weather.temp}°`}</Text>
        </View>
      )}
    </View>
  );
}

/** A line of details on a score card, such as the tournament. Nothing is rendered for an empty text. */
export function ScoreDetail({ text }: { text?: string | null }) {
  const s = useStyles();
  return text ? (
    <Text numberOfLines={1} style={s.text}>
      {text}
    </Text>
  ) : null;
}

const useStyles = styles((colors) => ({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
  text: { flexShrink: 1, maxWidth: '100%', fontSize: 13, lineHeight: 18, color: colors.secondaryText },
  weather: { flexDirection: 'row', alignItems: 'center', gap: 6 },
}));
