/*
 * Offers preset intervals, a custom one and, for a lone reminder, no reminder at all. The row that
 * matches the stored interval is marked as selected. A tap changes or removes the reminder through
 * the kind's actions and goes back; the link opens the custom screen instead.
 */
import { Form, Section } from '@/components/layout/Form';
import { ActionRow, LinkRow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { reminderText } from '@/utils/reminders';
import { type ReminderKind, reminderKinds } from './reminderKinds';

const presetHours = [2, 24, 168];

/** Picks the interval of the reminder that was tapped. */
const intervalOf =
  (of: ReminderKind): Screen =>
  ({ actions, getState, navigator }) => {
    const { key, custom, actionsOf } = reminderKinds[of];
    const { change, remove } = actionsOf(actions);
    // True for an empty list as well as for one reminder, so remove(0) can only concern the first
    // place.
    const isOnly = useStore((state) => state[key].formData.length <= 1);
    // Undefined if there is no reminder at the index or it has no interval yet. An interval of 72
    // hours equals no preset, so no row is marked then.
    const current = useStore((state) => state[key].formData[state[key].selectedIndex]?.interval);
    // Runs the change first and then leaves the screen, without waiting for either to finish.
    const then = (run: () => unknown) => () => {
      run();
      void navigator.pop();
    };
    return (
      <Form>
        <Section>
          {isOnly && <ActionRow label="reminderNotSetting" selected={!current} onPress={then(() => remove(0))} />}
          {presetHours.map((hours) => (
            <ActionRow
              key={hours}
              label={{ text: reminderText(hours) }}
              selected={hours === current}
              onPress={then(() => change(getState()[key].selectedIndex, hours))}
            />
          ))}
          <LinkRow label={{ text: `${t('reminderCustomInterval')}...` }} onPress={() => navigator.push(custom)} />
        </Section>
      </Form>
    );
  };

export const EventReminderIntervalSelect = intervalOf('event');
export const EquipmentReminderIntervalSelect = intervalOf('equipment');
