/*
 * Edits a team's event and equipment reminders on one screen and saves both lists together. The
 * forms are filled from the store and the settings fetched through useRecordForm, and each
 * ReminderRows then works on the list of its own kind. A tap on a row records its index and opens
 * the picker, which changes that entry of the form. Nothing is sent until the action in the top
 * bar runs `save`.
 */
import { Pressable, Text, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { IconButton } from '@/components/buttons/IconButton';
import { Icon } from '@/components/icons/Icon';
import { Form, Note, Section } from '@/components/layout/Form';
import { Labelled, Row } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { animateNext } from '@/platform/animateNext';
import { sendTogether } from '@/store/kit/failures';
import { useStore } from '@/store/kit/hooks';
import { MAX_REMINDERS } from '@/store/reminders/reminderTimes';
import { isJPTeam } from '@/store/shared/selectors';
import { styles, useTheme } from '@/theme/theme';
import { reminderText } from '@/utils/reminders';
import { type ReminderKind, reminderKinds } from './reminderKinds';

/**
 * Shared by the form and the save, so that both cover the same two parts of the store.
 */
const keys = ['eventReminderSetting', 'equipmentReminderSetting'] as const;

/** The team's reminder settings. */
export const ReminderSetting: Screen = (context) => {
  const { actions } = context;
  const s = useStyles();
  const hasWeather = useStore(isJPTeam);
  // No id is passed, because these settings belong to the team and not to a single record.
  useRecordForm(keys, undefined, {
    fill() {
      actions.setEventReminderFormData();
      actions.setEquipmentReminderFormData();
    },
    load() {
      void actions.fetchEventReminderSettings();
      void actions.fetchEquipmentReminderSettings();
    },
  });
  const { save } = useSave({
    keys,
    isSingle: true,
    // Both updates are started inside the function given to sendTogether, so neither runs before
    // the save calls it.
    send: () => sendTogether(() => [actions.updateEventReminderSettings(), actions.updateEquipmentReminderSettings()]),
    closes: 'atOnce',
  });
  useTopBar({ onPressAction: save });
  return (
    <Form>
      <View style={s.about}>
        <Text style={s.text}>{t('teamReminderSettingsBody')}</Text>
        <Note>{t('teamReminderSettingsBodySub')}</Note>
      </View>
      <Section
        title="eventReminderSubTitle"
        note={hasWeather ? 'eventReminderSettingsBody' : 'eventReminderSettingsBodyForeign'}
      >
        <ReminderRows of="event" {...context} />
      </Section>
      <Section title="equipmentReminderSubTitle" note="equipmentReminderSettingsBody">
        <ReminderRows of="equipment" {...context} />
      </Section>
    </Form>
  );
};

/**
 * The rows of one kind of reminder, with the buttons to remove and add. Changes go to the form of
 * that kind alone, so the two sections do not affect each other.
 */
function ReminderRows({ of, actions, navigator }: { of: ReminderKind } & ScreenContext) {
  const s = useStyles();
  const { hintText } = useTheme();
  const { key, picker, actionsOf } = reminderKinds[of];
  const { add, remove } = actionsOf(actions);
  const times = useStore((state) => state[key].formData);
  const { length } = times;
  // The index must be in the store before the picker opens, since the picker finds the reminder to
  // change by it.
  const open = (index: number) => {
    actions.change(`${key}.selectedIndex`, index);
    return navigator.push(picker);
  };
  // The animation is requested before the list changes, so that it is ready when the rows are laid
  // out again.
  const change = (run: () => unknown) => {
    animateNext();
    run();
  };
  // An empty list still gives one row, made from the empty object, and a tap on it opens the
  // picker with index 0. Remove buttons need at least two reminders; a lone one is cleared in the
  // picker. The add button shows from one reminder up to one below MAX_REMINDERS, at the limit
  // there is neither button nor note, and beyond it the note appears.
  return (
    <>
      {(length ? times : [{}]).map(({ interval }: { interval?: number }, i) => {
        // Numbers start at 1 for real reminders, while the row of an empty list has the bare name.
        const label = length ? `${t('reminderName')} ${i + 1}` : t('reminderName');
        // A reminder that was added but has no interval asks for a choice in faint text; an empty
        // list reads as not set, in the normal colour.
        const value = interval ? reminderText(interval) : t(length ? 'pleaseSelect' : 'reminderNotSetting');
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: a time is known by its place alone
          <Row key={i}>
            <Pressable role="button" style={s.time} onPress={() => open(i)}>
              <Labelled text={label}>
                <Text style={[s.value, !interval && length > 0 && s.faint]}>{value}</Text>
              </Labelled>
              <Icon name="chevron-right" color={hintText} style={s.arrow} />
            </Pressable>
            {length > 1 && (
              <IconButton
                icon="clear"
                name={`${t('label.remove')}: ${label}`}
                onPress={() => change(() => remove(i))}
              />
            )}
          </Row>
        );
      })}
      {length > 0 && length < MAX_REMINDERS && <Button type="flat" text="reminderAdd" onPress={() => change(add)} />}
      {length > MAX_REMINDERS && <Note>{t('notSaved.fullReminders', { limit: MAX_REMINDERS })}</Note>}
    </>
  );
}

/**
 * `faint` has only a colour and comes after `value` in the style array, so it replaces that colour
 * and keeps the rest.
 */
const useStyles = styles((colors) => ({
  about: { paddingTop: 16 },
  text: { marginHorizontal: 16, fontSize: 14, lineHeight: 20, color: colors.primaryText },
  time: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48 },
  value: {
    flexShrink: 1,
    marginLeft: 'auto',
    textAlign: 'right',
    fontSize: 16,
    lineHeight: 22,
    color: colors.secondaryText,
  },
  faint: { color: colors.hintText },
  arrow: { marginHorizontal: -8 },
}));
