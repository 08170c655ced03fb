/*
 * Renders the weather recorded for an event, either as a section or as a card with its own
 * background and borders. The record goes straight into the heading, icon, figures and closing
 * note, without state or a check for missing values.
 */
import { View } from 'react-native';
import type { WeatherObservation } from '@/api/records';
import { t, textOf } from '@/i18n/t';
import { styles } from '@/theme/theme';
import { observationIcon } from '@/utils/weather';
import { Figure, Figures, Head, Remark, Temperature, windText } from './parts';

interface ObservationProps {
  of: WeatherObservation;
  /** Renders a standalone card instead of a section of the event page. */
  isCard?: boolean;
}

/** The observed weather of a past event. */
export function Observation({ of: observation, isCard }: ObservationProps) {
  const s = useStyles();
  // `isForecast` is a field of the record here, not the function of that name in
  // `@/utils/weather`. It only selects the closing note; the figures are shown the same way in
  // both cases.
  const { locationName: city, temp, weatherCode, humidity, isForecast } = observation;
  return (
    <View style={[s.weather, isCard && s.card]}>
      <Head>
        {isCard ? `${t('weather')} ${t('weatherLocation', { city })}` : t('weatherObservationTitle', { city })}
      </Head>
      <Figures icon={observationIcon(weatherCode)}>
        <Temperature temp={temp} text={textOf(`weatherCodeText.${weatherCode}`)} />
        <Figure isFirst name={t('humidity')} value={`${humidity}%`} />
        <Figure name={t('wind')} value={windText(observation)} />
      </Figures>
      <Remark>{t(isForecast ? 'isForecastPastWeatherAnnounceText' : 'pastWeatherAnnounceText')}</Remark>
    </View>
  );
}

const useStyles = styles((colors) => ({
  weather: { padding: 16, gap: 8 },
  card: { backgroundColor: colors.content, borderTopWidth: 1, borderBottomWidth: 1, borderColor: colors.divider },
}));
