/*
 * Builds the screen that composes a reminder interval from a count and a unit, for events and for
 * equipment. Its two rows write the count and unit to the kind's part of the store, and the screen
 * shows their product in hours as text. The top bar's action stores that product for the selected
 * reminder.
 */
import { Form, Section } from '@/components/Form';
import { ChoiceRow } from '@/components/fields';
import { ValueRow } from '@/components/Row';
import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useStore } from '@/store/kit/use';
import { getReminderUnits, reminderText } from '@/utils/reminders';
import { type Kind, kinds } from './kinds';

/** Each unit's hours, and its highest count. */
const units = { hour: [1, 23], day: [24, 6], week: [168, 52] } as const;
const names = ['hour', 'day', 'week'] as const;

/** Picks any interval before an event, in hours, days or weeks. */
const customIntervalOf =
  (of: Kind): Screen =>
  ({ actions, getState, navigator }) => {
    const { Name, key } = kinds[of];
    const { customInterval: count, customIntervalUnit: unit } = useStore((state) => state[key]);
    // For 3 days this gives 24 and 6, so the interval is 3 * 24 = 72 hours. A change of unit puts
    // the count back to 1, since 23 hours would otherwise become 23 days, beyond the 6 allowed.
    const [hours, most] = units[unit];
    const texts = getReminderUnits(count);
    useTopBar({
      onPressAction() {
        // `Name` completes the action's name, as in changeEventReminderSetting, so it must match
        // the names in the store.
        actions[`change${Name}ReminderSetting`](getState()[key].selectedIndex, count * hours);
        // Leaves this screen and the interval list that pushed it.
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

export const EventCustomInterval = customIntervalOf('event');
export const EquipmentCustomInterval = customIntervalOf('equipment');
