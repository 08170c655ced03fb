/*
 * Offers the events as a calendar page and a list page, with a button to add one. Showing a page
 * writes its mode to the store, and the add button reads that mode back to decide whether the new
 * event starts from the selected day.
 */
import { View } from 'react-native';
import { ActionButton } from '@/components/buttons/ActionButton';
import { TabPages } from '@/components/tabs/TabPages';
import { t } from '@/i18n/t';
import { Embedded, usePreload } from '@/navigation/Embedded';
import { useWelcome } from '@/navigation/focus';
import type { ScreenProps } from '@/navigation/screen';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { EventsTabs } from './EventsTabs';
import { showInSchedule } from './showInSchedule';

/** The events tab. */
export function Events(props: ScreenProps) {
  const { actions, getState, navigator, route } = props;
  useWelcome('WELCOME_EVENTS', () => {
    actions.eventWelcomeTutorialOpening(true);
    void navigator.showModal('eventsWelcomeSlide');
  });
  usePreload('Event');
  const add = () => {
    // Read through getState at the tap, so a change of mode or day doesn't render this screen
    // again.
    const { eventsViewMode, selectedAgendaDay } = getState().calendar;
    void addUserActivity(route.name, 'events/index/ActionButton', 'AddEvent', ActionType.Tap);
    // Falsy in list mode or with no day selected; fill then does nothing.
    const day = eventsViewMode === 'calendar' && selectedAgendaDay;
    void navigator.showModal('addEvent', {
      fill: () => day && actions.createEventFromEvents(day),
      onSaved: (event) => showInSchedule(props, event),
    });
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
