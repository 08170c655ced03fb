// Coach mark tours. A screen marks the targets with `ref={coachMarkTarget(…)}`, and passes here what a tap on them
// does.
import { useEffect, useEffectEvent } from 'react';
import { useStore } from '@/store/kit/use';
import type { ScreenProps } from './screen';
import type { Frame } from './spots';

type Shows = Pick<ScreenProps, 'navigator'>;

/**
 * The home screen's tour, shown after a user's first team is set up. It points at `addEventButton`, if there is one.
 */
export function useHomeTour({ navigator }: Shows, onPressAddEvent?: () => unknown) {
  const isDue = useStore(({ coachmarks }) => coachmarks.isCoachMarks);
  useShown(isDue, () => navigator.showOverlay('HomeCoachMarks', { onPressAddEvent }));
}

export interface EventTour {
  onPressAddMedia: () => unknown;
  onPressNonRespondents: () => unknown;
  /** Scrolls the page so that this frame is visible. */
  scrollTo: (frame: Frame) => unknown;
}

/** The event page's tour. It points at `nonrespondents` and `addMediaButton`. */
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
