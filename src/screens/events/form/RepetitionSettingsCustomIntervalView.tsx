/*
 * Two screens for a repetition with its own interval or several weekdays. Both work on
 * `eventRepetitionSettings.formData`, which serves as a draft: the first sets the type and the
 * period, the second switches weekdays on and off. Only SAVE on the first screen hands the draft
 * to `setEventRepetitionSettings`.
 */
import { ChoiceRow } from '@/components/fields';
import { WeekdaysSelect } from '@/components/fields/WeekdaysSelect';
import { Form, Section } from '@/components/layout/Form';
import { SelectRow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { RepetitionType, weekdayOf, withOwnDay } from '@/store/events/repetition';
import { useStore } from '@/store/kit/hooks';
import { weekdaysString } from '@/utils/dates';

const { Day, Week } = RepetitionType;
/**
 * Both the choices on the screen and `fitPeriod` read this table, so a period that can't be shown
 * isn't kept either.
 */
const periods = { [Day]: [1, 2, 3, 4, 5, 6], [Week]: [1, 2] };
/**
 * The inner text is translated first and then put into the outer one, so the order of words is
 * left to each language.
 */
const periodOf = (type: 'daily' | 'weekly' | 'dayOfWeek') => ({
  text: t('eventRepetitionSettings.custom.period', { type: t(`eventRepetitionSettings.custom.${type}`) }),
});

/** Repeats every few days or weeks, and weekly on several days. It takes effect with SAVE. */
export const RepetitionSettingsCustomIntervalView: Screen = ({ actions, getState, navigator }) => {
  const { repetitionType, weekdays } = useStore((state) => state.eventRepetitionSettings.formData);
  const startsAt = useStore(({ event }) => event.formData.startsAt);
  const isWeekly = repetitionType === Week;

  useTopBar({
    onPressAction() {
      // Read from the store at the press, so it includes the weekdays set on the second screen.
      const { formData } = getState().eventRepetitionSettings;
      actions.setEventRepetitionSettings(formData.repetitionType, formData.weekdays, formData.period);
      const isCustom = formData.period > 1 || formData.weekdays.length > 1;
      actions.change('eventRepetitionSettings.isCustomSetting', isCustom);
      // Goes past the list of simple intervals, straight back to the form.
      return navigator.popToRoute('addEvent');
    },
  });

  // Runs after the type has changed. Days allow 1 to 6 and weeks 1 or 2, so going from every 5
  // days to weeks sets the period to 1, while a period of 2 is kept.
  const fitPeriod = (type: RepetitionType) => {
    const { period } = getState().eventRepetitionSettings.formData;
    if (!periods[type].includes(period)) actions.change('eventRepetitionSettings.formData.period', 1);
  };
  const chooseDays = () => {
    // Written before the next screen opens, as that screen locks the first weekday of the stored
    // list. With no weekdays yet, the list starts from the day on which the event starts.
    const days = withOwnDay(weekdays.length ? weekdays : [weekdayOf(startsAt)], startsAt);
    actions.change('eventRepetitionSettings.formData.weekdays', days);
    return navigator.push('repetitionSettingsDayOfWeek');
  };
  return (
    <Form>
      <Section>
        <ChoiceRow
          model="eventRepetitionSettings.formData.repetitionType"
          label="eventRepetitionSettings.custom.type"
          choices={[
            [Day, t('eventRepetitionSettings.custom.day')],
            [Week, t('eventRepetitionSettings.custom.week')],
          ]}
          onChanged={fitPeriod}
        />
        <ChoiceRow
          model="eventRepetitionSettings.formData.period"
          label={periodOf(isWeekly ? 'weekly' : 'daily')}
          choices={periods[repetitionType].map((count) => [
            count,
            t(`eventRepetitionSettings.custom.count${isWeekly ? 'Weekly' : 'Daily'}`, { count }),
          ])}
        />
        {isWeekly && (
          <SelectRow
            label={periodOf('dayOfWeek')}
            value={weekdaysString(withOwnDay(weekdays, startsAt).sort(), 'mediumName').join(t('comma'))}
            onPress={chooseDays}
          />
        )}
      </Section>
    </Form>
  );
};

/** Picks the weekdays. The event's own is always among them. */
export const RepetitionSettingsDayOfWeekView: Screen = ({ actions }) => {
  // The first entry is the locked one, so the order matters: a day switched on goes to the end.
  // From [3, 5], switching on 1 gives [3, 5, 1], and 3 stays locked.
  const weekdays = useStore((state) => state.eventRepetitionSettings.formData.weekdays);
  return (
    <Form>
      <WeekdaysSelect
        selected={weekdays}
        fixed={weekdays.slice(0, 1)}
        onToggle={(day, isOn) =>
          actions.change(
            'eventRepetitionSettings.formData.weekdays',
            isOn ? [...weekdays, day] : weekdays.filter((it) => it !== day),
          )
        }
      />
    </Form>
  );
};
