/*
 * Draws the media, weather, past result and ad of an event, each once its own data is known. The
 * outer component watches whether requests are still running and holds everything back while
 * useIsOpening says so; the inner one picks the known sections and passes their names through
 * useSteadyOrder, which settles their places.
 */
import type { ComponentRef, ReactNode, Ref } from 'react';
import type { View } from 'react-native';
import type { EventRecord } from '@/api/records';
import { useIsOpening, useSteadyOrder } from '@/navigation/latePlaces';
import type { ScreenContext } from '@/navigation/screen';
import { AdBanner } from '@/screens/shared/ads/adViews';
import { useStore } from '@/store/kit/hooks';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { EventMedia } from './EventMedia';
import { PastResult } from './PastResult';
import { Weather } from './Weather';

interface LateSectionsProps extends ScreenContext {
  event: EventRecord;
  weather: Ref<ComponentRef<typeof View>>;
}

/** The sections at the end of an event's page, whose data isn't part of the event. */
export function LateSections(props: LateSectionsProps) {
  const isLoading = useStore((s) =>
    [s.eventAlbumFiles, s.eventDayWeather, s.eventHourWeather, s.opponentRecentMatchScore].some((it) => it.loading),
  );
  return !useIsOpening(isLoading) && <Sections {...props} />;
}

function Sections({ event, weather, ...context }: LateSectionsProps) {
  // Media counts as known with files or with an error, so an album that is empty without an error
  // gets no section. Weather needs either an observation or a loaded day forecast with no hourly
  // request running.
  const isKnown = useStore((s) => ({
    media: s.eventAlbumFiles.data.length > 0 || !!s.eventAlbumFiles.error,
    weather: !!event.weatherObservation || (s.eventDayWeather.loaded && !s.eventHourWeather.loading),
    pastResult: s.opponentRecentMatchScore.loaded,
    ad: s.ads.loaded,
  }));
  const sections: Record<keyof typeof isKnown, ReactNode> = {
    media: <EventMedia key="media" {...context} />,
    weather: <Weather key="weather" ref={weather} event={event} />,
    pastResult: <PastResult key="pastResult" event={event} {...context} />,
    ad: <AdBanner key="ad" place="eventDetailBanner" margin={{ top: layoutMetrics.marginSizeL }} />,
  };
  // Object.keys follows the order written in isKnown: with only ad and weather known, this gives
  // ['weather', 'ad'].
  const known = (Object.keys(isKnown) as (keyof typeof isKnown)[]).filter((name) => isKnown[name]);
  return useSteadyOrder(known).map((name) => sections[name]);
}
