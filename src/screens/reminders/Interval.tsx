/*
 * Lists three usual intervals and a link to the custom one for the reminder at selectedIndex. A
 * tap on an interval changes that reminder through the action named after the kind and goes back
 * one screen, while the link goes on to the custom screen.
 */
import { Form, Section } from '@/components/Form';
import { ActionRow, LinkRow } from '@/components/Row';
import { t } from '@/i18n/t';
import type { Screen } from '@/screens/kit/screen';
import { useStore } from '@/store/kit/use';
import { reminderText } from '@/utils/reminders';
import { type Kind, kinds } from './kinds';

/**
 * In hours: two hours, one day and one week.
 */
const usual = [2, 24, 168];

/** Picks the interval of the reminder that was tapped. */
const intervalOf =
  (of: Kind): Screen =>
  ({ actions, getState, navigator }) => {
    const { Name, key, custom } = kinds[of];
    // Also true for an empty list. The row that clears the reminder needs no selectedIndex,
    // because index 0 is the only place there can be.
    const isOnly = useStore((state) => state[key].formData.length <= 1);
    // Wraps a row's action so that the change is made before the screen is left.
    const then = (run: () => unknown) => () => {
      run();
      void navigator.pop();
    };
    return (
      <Form>
        <Section>
          {isOnly && (
            <ActionRow label="reminderNotSetting" onPress={then(() => actions[`delete${Name}ReminderSetting`](0))} />
          )}
          {usual.map((hours) => (
            <ActionRow
              key={hours}
              label={{ text: reminderText(hours) }}
              onPress={then(() => actions[`change${Name}ReminderSetting`](getState()[key].selectedIndex, hours))}
            />
          ))}
          <LinkRow label={{ text: `${t('reminderCustomInterval')}...` }} onPress={() => navigator.push(custom)} />
        </Section>
      </Form>
    );
  };

export const EventInterval = intervalOf('event');
export const EquipmentInterval = intervalOf('equipment');
