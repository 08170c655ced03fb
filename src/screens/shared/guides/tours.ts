// Coach mark tours. A screen marks the targets with `ref={coachMarkTarget(…)}` and passes their tap handlers here.
import { useEffect, useEffectEvent } from 'react';
import type { ScreenProps } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import type { Frame } from './coachMarkTarget';

type WithNavigator = Pick<ScreenProps, 'navigator'>;

/**
 * The home screen's tour, shown after a user's first team is set up. It points at `addEventButton`, if there is one.
 */
export function useHomeTour({ navigator }: WithNavigator, onPressAddEvent?: () => unknown) {
  const isDue = useStore(({ coachmarks }) => coachmarks.isCoachMarks);
  useShowWhenDue(isDue, () => navigator.showOverlay('HomeCoachMarks', { onPressAddEvent }));
}

export interface EventTour {
  onPressAddMedia: () => unknown;
  onPressNonRespondents: () => unknown;
  /** Scrolls the page so that this frame is visible. */
  scrollTo: (frame: Frame) => unknown;
}

/** The event page's tour. It points at `nonrespondents` and `addMediaButton`. Returns whether it is running. */
export function useEventTour({ navigator }: WithNavigator, tour: EventTour) {
  const isDue = useStore(
    ({ coachmarks }) => coachmarks.displayEventCoachMarks !== 'none' && !coachmarks.eventWelcomeTutorialOpening,
  );
  useShowWhenDue(isDue, () => navigator.isInView() && navigator.showOverlay('EventCoachMarks', tour));
  return isDue;
}

function useShowWhenDue(isDue: boolean, show: () => unknown) {
  const open = useEffectEvent(() => void show());
  useEffect(() => {
    if (isDue) open();
  }, [isDue]);
}
