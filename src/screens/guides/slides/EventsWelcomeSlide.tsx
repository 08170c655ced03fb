/*
 * Introduces events in four pages shown by the shared `WelcomeSlide`: attendance, equipment,
 * reminders and sharing. The store's `isJPTeam` decides the wording of the first two pages and
 * whether the attendance picture includes the weather. The other pages are the same for every
 * team.
 */
import { WelcomeSlide } from '@/components/slides/WelcomeSlide';
import { Attendance, Equipment, Reminder, Share } from '@/img/scenes/events';
import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { isJPTeam } from '@/store/shared/selectors';

export const EventsWelcomeSlide: Screen = ({ navigator, route }) => {
  const isJapanese = useStore(isJPTeam);
  // Title and message are chosen as a pair, so that they can't get mixed. `as const` keeps the
  // keys as literal types, which would otherwise widen to `string`.
  const attendance = isJapanese // forecasts exist only for Japan
    ? ({
        title: 'eventsWelcomeSlide.attendance.titleForJa',
        message: 'eventsWelcomeSlide.attendance.messageForJa',
      } as const)
    : ({
        title: 'eventsWelcomeSlide.attendance.title',
        message: 'eventsWelcomeSlide.attendance.message',
      } as const);
  return (
    <WelcomeSlide
      screen={route.component}
      cancelHandler={navigator.dismissModal}
      slidePages={[
        { ...attendance, content: <Attendance weather={isJapanese} /> },
        {
          title: 'eventsWelcomeSlide.equipment.title',
          message: isJapanese ? 'eventsWelcomeSlide.equipment.messageForJa' : 'eventsWelcomeSlide.equipment.message',
          content: <Equipment />,
        },
        {
          title: 'eventsWelcomeSlide.reminder.title',
          message: 'eventsWelcomeSlide.reminder.message',
          content: <Reminder />,
        },
        { title: 'eventsWelcomeSlide.share.title', message: 'eventsWelcomeSlide.share.message', content: <Share /> },
      ]}
    />
  );
};
