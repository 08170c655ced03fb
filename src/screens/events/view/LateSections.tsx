import type { ReactNode } from 'react';
import type { EventRecord } from '@/api/records';
import { useSteadyBlocks } from '@/components/layout/lateContent';
import type { ScreenContext } from '@/navigation/screen';
import { AdBanner } from '@/screens/shared/ads/adViews';
import { useStore } from '@/store/kit/hooks';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { EventMedia } from './EventMedia';
import { PastResult } from './PastResult';
import { Weather } from './Weather';

/** The sections at the end of an event's page, whose data isn't part of the event. */
export function LateSections({ event, ...context }: { event: EventRecord } & ScreenContext) {
  const isKnown = useStore((s) => ({
    media: s.eventAlbumFiles.data.length > 0 || !!s.eventAlbumFiles.error,
    weather: !!event.weatherObservation || (s.eventDayWeather.loaded && !s.eventHourWeather.loading),
    pastResult: s.opponentRecentMatchScore.loaded,
    ad: s.ads.loaded,
  }));
  const sections: Record<keyof typeof isKnown, ReactNode> = {
    media: <EventMedia key="media" {...context} />,
    weather: <Weather key="weather" event={event} />,
    pastResult: <PastResult key="pastResult" event={event} {...context} />,
    ad: <AdBanner key="ad" place="eventDetailBanner" margin={{ top: layoutMetrics.marginSizeL }} />,
  };
  return useSteadyBlocks(isKnown).map((name) => sections[name]);
}
