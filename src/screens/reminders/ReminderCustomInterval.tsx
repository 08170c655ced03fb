/*
 * Lets the user combine a count with hours, days or weeks into one reminder interval, for events
 * and for equipment. The count and unit live in the kind's part of the store, where the choice
 * rows change them, and the text on top follows their product in hours. The top bar's action
 * passes the product to the kind's `change` action.
 */
import { ChoiceRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { ValueRow } from '@/components/rows/Row';
import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import { getReminderUnits, reminderText } from '@/utils/reminders';
import { type ReminderKind, reminderKinds } from './reminderKinds';

/** Each unit's hours, and its highest count. */
const units = { hour: [1, 23], day: [24, 6], week: [168, 52] } as const;
/**
 * Sets the order of the units in the row, and types them as the keys of `units`.
 */
const names = ['hour', 'day', 'week'] as const;

/** Picks any interval before an event, in hours, days or weeks. */
const customIntervalOf =
  (of: ReminderKind): Screen =>
  ({ actions, getState, navigator }) => {
    const { key, actionsOf } = reminderKinds[of];
    const { customInterval: count, customIntervalUnit: unit } = useStore((state) => state[key]);
    // With 2 weeks the pair is 168 and 52, so the interval is 336 hours. The highest count differs
    // by unit, which is why a change of unit resets the count to 1.
    const [hours, most] = units[unit];
    const texts = getReminderUnits(count);
    useTopBar({
      onPressAction() {
        // The index is read when the action is pressed, and tells which reminder of the list gets
        // the interval.
        actionsOf(actions).change(getState()[key].selectedIndex, count * hours);
        // Two screens are popped, this one and the interval list beneath it.
        return navigator.popN(2);
      },
    });
    return (
      <Form>
        <Section>
          <ValueRow label={{ text: reminderText(count * hours) }} />
        </Section>
        <Section>
          <ChoiceRow
            model={`${key}.customInterval`}
            label="label.interval"
            choices={Array.from({ length: most }, (_, i) => [i + 1, `${i + 1}`])}
          />
          <ChoiceRow
            model={`${key}.customIntervalUnit`}
            label="label.unit"
            choices={names.map((name) => [name, texts[name]])}
            onChanged={() => actions.change(`${key}.customInterval`, 1)}
          />
        </Section>
      </Form>
    );
  };

export const EventReminderCustomInterval = customIntervalOf('event');
export const EquipmentReminderCustomInterval = customIntervalOf('equipment');
