/*
 * Lists the events in `post.formData.events` by start, each with a button that removes it, below a
 * button that opens the `selectPostEvents` modal. The rows are read from the store, so they follow
 * its changes.
 */
import { View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { IconButton } from '@/components/buttons/IconButton';
import { Label, Row } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { byStart } from '@/utils/eventDates';
import { type EventLine, lineOf } from '../view/EventRows';

interface EventPicksProps extends ScreenContext {
  /**
   * Lets the caller decide what a row says about its event.
   */
  textOf: (event: EventLine) => string;
}

/** The events of an attendance call, with a button to pick more. */
export function EventPicks({ textOf, actions, navigator }: EventPicksProps) {
  // Keeps the store's order, which `deletePostEvent` needs: it takes a position in this array, not
  // in the sorted copy on screen. With [B, A] stored and A shown first, clearing A sends 1.
  // Sorting without the copy would reorder the store's own array.
  const events = useStore(({ post }) => post.formData.events);
  return (
    <>
      <View style={{ paddingVertical: 16 }}>
        <Button
          type="secondary"
          text="selectEventsForAttendance"
          onPress={() => navigator.showModal('selectPostEvents')}
        />
      </View>
      <View style={{ overflow: 'hidden' }}>
        {[...events].sort(byStart).map((event) => (
          <Row key={event.id.Int64} height={48}>
            <View style={{ flex: 1 }}>
              <Label text={textOf(lineOf(event))} />
            </View>
            <IconButton
              icon="clear"
              name={`${t('label.remove')}: ${event.title.String}`}
              onPress={() => actions.deletePostEvent(events.indexOf(event))}
            />
          </Row>
        ))}
      </View>
    </>
  );
}
