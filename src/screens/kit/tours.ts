// Hints over a screen. The screen marks what they point at with `ref={spot(…)}`, and says here what a tap on it does.
import { useEffect, useEffectEvent } from 'react';
import { useStore } from '@/store/kit/use';
import type { ScreenProps } from './screen';
import type { Frame } from './spots';

type Shows = Pick<ScreenProps, 'navigator'>;

/** For the home screen: the tour that follows somebody's first team. It points at `addEventButton`, where there is one. */
export function useHomeTour({ navigator }: Shows, onPressAddEvent?: () => unknown) {
  const isDue = useStore(({ coachmarks }) => coachmarks.isCoachMarks);
  useShown(isDue, () => navigator.showOverlay('HomeCoachMarks', { onPressAddEvent }));
}

export interface EventTour {
  onPressAddMedia: () => unknown;
  onPressNonRespondents: () => unknown;
  /** Scrolls the page so that what lies there now can be seen. */
  scrollTo: (frame: Frame) => unknown;
}

/** For an event's page. It points at `nonrespondents` and `addMediaButton`. */
export function useEventTour({ navigator }: Shows, tour: EventTour) {
  const isDue = useStore(
    ({ coachmarks }) => coachmarks.displayEventCoachMarks !== 'none' && !coachmarks.eventWelcomeTutorialOpening,
  );
  useShown(isDue, () => navigator.isInView() && navigator.showOverlay('EventCoachMarks', tour));
}

function useShown(isDue: boolean, show: () => unknown) {
  const open = useEffectEvent(() => void show());
  useEffect(() => {
    if (isDue) open();
  }, [isDue]);
}
