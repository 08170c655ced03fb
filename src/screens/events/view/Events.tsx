import { View } from 'react-native';
import { ActionButton } from '@/components/ActionButton';
import { snackbar } from '@/components/ask';
import { ActionType, addUserActivity } from '@/platform/analytics';
import type { ScreenProps } from '@/screens/kit/screen';
import { useTurnedTrue } from '@/store/kit/use';
import { EventsTabs } from './EventsTabs';
import { addEvent } from './openForm';

/** The team's schedule. */
export function Events({ actions, getState, navigator, route }: ScreenProps) {
  const walker = { actions, getState, navigator };
  useTurnedTrue(
    ({ matchOffer }) => matchOffer.createSuccess,
    () => {
      snackbar('matchmaking.form.createdToast');
      actions.change('matchOffer.createSuccess', false);
    },
  );
  const add = () => {
    const { eventsViewMode, selectedAgendaDay } = getState().calendar;
    void addUserActivity(route.name, 'events/index/ActionButton', 'AddEvent', ActionType.Tap);
    addEvent(walker, eventsViewMode === 'calendar' ? selectedAgendaDay : undefined);
  };
  return (
    <View style={{ flex: 1 }}>
      <EventsTabs {...walker} />
      <ActionButton name="addEvent" onPress={add} />
    </View>
  );
}
