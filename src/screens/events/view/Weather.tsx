/*
 * Draws the weather graph once the daily forecast has loaded and no hourly request is running, and
 * the observed weather when the event carries one. The two conditions are separate, so both can
 * show. The outer View is drawn in either case, which gives the ref something to measure even
 * before there is content.
 */
import type { ComponentRef, Ref } from 'react';
import { View } from 'react-native';
import type { EventRecord } from '@/api/records';
import { Card } from '@/components/cards/Card';
import { useLateContent } from '@/components/layout/lateContent';
import { EventWeatherGraph } from '@/components/weather/EventWeatherGraph';
import { WeatherObservationView } from '@/components/weather/WeatherObservationView';
import { useStore } from '@/store/kit/hooks';

/** The event's forecast or, once it is over, its observed weather. */
export function Weather({ ref, event }: { ref: Ref<ComponentRef<typeof View>>; event: EventRecord }) {
  const { isKnown, day, hours } = useStore(({ eventDayWeather, eventHourWeather }) => ({
    isKnown: eventDayWeather.loaded && !eventHourWeather.loading,
    day: eventDayWeather.data,
    hours: eventHourWeather.data,
  }));
  useLateContent(isKnown);
  const seen = event.weatherObservation;
  return (
    <View ref={ref} collapsable={false}>
      {isKnown && <EventWeatherGraph event={event} day={day} hours={hours} />}
      {seen && (
        <Card>
          <WeatherObservationView of={seen} />
        </Card>
      )}
    </View>
  );
}
