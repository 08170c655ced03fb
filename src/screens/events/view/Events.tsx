import { View } from 'react-native';
import { ActionButton } from '@/components/ActionButton';
import { TabPages } from '@/components/TabPages';
import { t } from '@/i18n/t';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { useWelcome } from '@/screens/kit/appear';
import { Embedded, useSoon } from '@/screens/kit/Embedded';
import type { ScreenProps } from '@/screens/kit/screen';
import { useOfferToast } from '@/screens/kit/useOfferToast';
import { EventsTabs } from './EventsTabs';
import { addEvent } from './openForm';

/** The events tab. */
export function Events(props: ScreenProps) {
  const { actions, getState, navigator, route } = props;
  const walker = { actions, getState, navigator };
  useWelcome('WELCOME_EVENTS', () => {
    actions.eventWelcomeTutorialOpening(true);
    void navigator.showModal({ name: 'eventsWelcomeSlide', component: 'EventsWelcomeSlide' });
  });
  useOfferToast(walker);
  useSoon('Event');
  const add = () => {
    const { eventsViewMode, selectedAgendaDay } = getState().calendar;
    void addUserActivity(route.name, 'events/index/ActionButton', 'AddEvent', ActionType.Tap);
    addEvent(walker, eventsViewMode === 'calendar' ? selectedAgendaDay : undefined);
  };
  return (
    <View style={{ flex: 1 }}>
      <TabPages
        onShow={(page) => actions.setEventsViewMode(page === 0 ? 'calendar' : 'list')}
        pages={[
          { title: t('calendar'), content: <Embedded {...props} component="AgendaScreen" /> },
          { title: t('eventList'), content: <EventsTabs {...props} /> },
        ]}
      />
      <ActionButton name="addEvent" onPress={add} />
    </View>
  );
}
