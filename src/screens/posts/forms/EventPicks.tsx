import { View } from 'react-native';
import type { EventRecord } from '@/api/records';
import { Button } from '@/components/buttons/Button';
import { IconButton } from '@/components/buttons/IconButton';
import { Label, Row } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import type { ScreenProps } from '@/navigation/screen';

interface EventPicksProps extends Pick<ScreenProps, 'actions' | 'getState' | 'navigator'> {
  events: readonly EventRecord[];
  lineOf: (event: EventRecord) => string;
}

/** The events of an attendance call, with a button to pick more. */
export function EventPicks({ events, lineOf, actions, getState, navigator }: EventPicksProps) {
  const pick = () => {
    actions.fetchUpcomingEvents();
    return navigator.showModal('selectPostEvents');
  };
  const remove = (event: EventRecord) => actions.deletePostEvent(getState().postEvents.data.indexOf(event));
  return (
    <>
      <View style={{ paddingVertical: 16 }}>
        <Button type="secondary" text="selectEventsForAttendance" onPress={pick} />
      </View>
      <View style={{ overflow: 'hidden' }}>
        {events.map((event) => (
          <Row key={event.id} height={48}>
            <View style={{ flex: 1 }}>
              <Label text={lineOf(event)} />
            </View>
            <IconButton icon="clear" name={`${t('label.remove')}: ${event.title}`} onPress={() => remove(event)} />
          </Row>
        ))}
      </View>
    </>
  );
}
