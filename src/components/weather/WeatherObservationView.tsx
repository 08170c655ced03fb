/*
 * Shows the temperature, humidity and wind of one observation under a heading that names the
 * place. It holds no state: the weather code is turned into an icon and a translated text, and
 * `isCard` changes the heading and the frame but not the figures.
 */
import { View } from 'react-native';
import type { WeatherObservation } from '@/api/records';
import { t, translateDynamic } from '@/i18n/t';
import { styles } from '@/theme/theme';
import { observationIcon } from '@/utils/weather';
import { Temperature, WeatherHeader, WeatherNote, WeatherValue, WeatherValues, windText } from './WeatherValues';

interface WeatherObservationViewProps {
  of: WeatherObservation;
  /** Renders a standalone card instead of a section of the event page. */
  isCard?: boolean;
}

/** The observed weather of a past event. */
export function WeatherObservationView({ of: observation, isCard }: WeatherObservationViewProps) {
  const s = useStyles();
  // `isForecast` affects nothing but the wording of the closing note.
  const { locationName: city, temp, weatherCode, humidity, isForecast } = observation;
  // Humidity is marked `isFirst` because the temperature stands in a group of its own, so the row
  // of values must not open with a divider.
  return (
    <View style={[s.weather, isCard && s.card]}>
      <WeatherHeader>
        {isCard ? `${t('weather')} ${t('weatherLocation', { city })}` : t('weatherObservationTitle', { city })}
      </WeatherHeader>
      <WeatherValues
        icon={observationIcon(weatherCode)}
        temperature={<Temperature temp={temp} text={translateDynamic(`weatherCodeText.${weatherCode}`)} />}
      >
        <WeatherValue isFirst name={t('humidity')} value={`${humidity}%`} />
        <WeatherValue name={t('wind')} value={windText(observation)} />
      </WeatherValues>
      <WeatherNote>{t(isForecast ? 'isForecastPastWeatherAnnounceText' : 'pastWeatherAnnounceText')}</WeatherNote>
    </View>
  );
}

/**
 * The card adds lines above and below only, so its left and right sides stay without a border.
 */
const useStyles = styles((colors) => ({
  weather: { padding: 16, gap: 8 },
  card: { backgroundColor: colors.content, borderTopWidth: 1, borderBottomWidth: 1, borderColor: colors.divider },
}));
